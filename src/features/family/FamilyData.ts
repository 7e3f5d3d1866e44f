/*
 * Stores what arrives about the player's status, family, members, applications, donations and help
 * requests, and answers the windows' questions about them. The status names the family id, the
 * detail map holds the family under that id, and the member map is rebuilt from both, so either
 * may arrive first. Setters that can affect a red dot end in checkRed, which works the dots out
 * from the whole state instead of tracking single changes. Updates to a record that is absent are
 * dropped.
 */
import { FamilyPrivilege, JobTitle } from "../../config/openEnums.ts";
import {
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  globalParam,
  models,
  RedDef,
  say,
  setDot,
  TipsManager,
} from "../../game/kit.ts";
import type {
  FamilyApplyInfoResult,
  FamilyAssistInfo,
  FamilyAssistPeopleResult,
  FamilyFlagAndBadgeParam,
  FamilyLevelPush,
  FamilyMemberInfo,
  FamilyMemberLogResult,
  FamilyUserInfoResult,
  GameFamilyResult,
} from "../../net/messages/family.ts";
import type { SimplePlayerResult } from "../../net/messages/players.ts";
import { DEFAULT_FLAG, type FamilyFlagIndex, FamilyHelpStatus, FLAG_PARTS, type FlagChoice } from "./FamilyDef.ts";
import { jobName } from "./familyTexts.ts";

/** All that the client knows of families. It sends nothing and raises nothing; it only keeps four red dots. */
export class FamilyData {
  private status: FamilyUserInfoResult | undefined;
  /** The own family and every other whose detail was fetched. */
  readonly familyDetailDic = new Map<bigint, GameFamilyResult>();
  /** The records of the own family's member list, by player. */
  readonly myFamilyMemberDic = new Map<bigint, FamilyMemberInfo>();
  /** The members' looks, kept until the logout. */
  readonly myFamilyMemberFigureDic = new Map<bigint, SimplePlayerResult>();
  /** The others' requests that the player can still answer. */
  readonly familyAssistInfoDic = new Map<string, FamilyAssistInfo>();
  familyList: GameFamilyResult[] | undefined;
  familyApplyList: readonly FamilyApplyInfoResult[] = [];
  familyMemberLogList: readonly FamilyMemberLogResult[] = [];
  familyEventLogList: readonly FamilyMemberLogResult[] = [];
  /** Chosen in the flag editor and not yet applied. */
  tempFlagData: FlagChoice = {};

  get userInfo(): FamilyUserInfoResult | undefined {
    return this.status;
  }
  set userInfo(status: FamilyUserInfoResult | undefined) {
    this.status = status;
    // Who joins at once gets the family's detail before the status that names it.
    this.UpdateMyFamilyMemberDic();
    this.checkRed();
  }

  /** 0 without a family. */
  get myFamilyId(): bigint {
    return this.status?.familyId ?? 0n;
  }
  get myFamily(): GameFamilyResult | undefined {
    return this.familyDetailDic.get(this.myFamilyId);
  }
  /** Whether the login's answers have told which family the player is in, if any. */
  get isKnown(): boolean {
    // With a family id the detail must have arrived too; with an id of 0 the status alone is
    // enough.
    return this.status !== undefined && (!this.myFamilyId || this.myFamily !== undefined);
  }
  get myFamilyMemberList(): FamilyMemberInfo[] | undefined {
    return this.myFamily?.baseInfo?.memberInfoList;
  }
  get hasNeverJoined(): boolean {
    // False until the status arrives, so that nobody is taken for a newcomer before it is known.
    return !this.myFamilyId && this.status !== undefined && !this.status.joinFamilyTime;
  }

  // The family and its members

  SetFamilyDetailDic(detail: GameFamilyResult | undefined): void {
    // An id of 0n is dropped like a missing one, because 0 stands for having no family.
    if (!detail?.id) return;
    this.familyDetailDic.set(detail.id, detail);
    if (detail.id === this.myFamilyId) this.UpdateMyFamilyMemberDic();
  }
  SetFamilyMemberList(list: FamilyMemberInfo[] | undefined): void {
    const baseInfo = this.myFamily?.baseInfo;
    // The list is stored inside the own family's detail, so without that detail there is no place
    // for it.
    if (!list || !baseInfo) return;
    baseInfo.memberInfoList = list;
    this.UpdateMyFamilyMemberDic();
  }
  UpdateMyFamilyMemberDic(): void {
    // The map holds the same record objects as memberInfoList. A job or position changed through
    // the map therefore shows in the list as well, which GetMyFamilyShaikhId and
    // GetMyFamilyJobCount rely on.
    this.myFamilyMemberDic.clear();
    for (const member of this.myFamilyMemberList ?? []) this.myFamilyMemberDic.set(member.userId ?? 0n, member);
    this.checkRed();
  }
  UpdateMemberPosition(userId: bigint, x: number, y: number): void {
    change(this.myFamilyMemberDic.get(userId), { x, y });
  }
  UpdateJobTitle(userId: bigint, jobTitleId: number): void {
    change(this.myFamilyMemberDic.get(userId), { jobTitleId });
    // The changed job may be the player's own, and the dot for applications depends on the right
    // that comes with it.
    this.checkRed();
  }
  ChangeNotice(notice: string): void {
    change(this.myFamily, { notice });
  }
  ChangeName(name: string): void {
    change(this.myFamily, { name });
  }
  UpdateFamilyLevel({ familyLevel, exp }: FamilyLevelPush): void {
    // The level is a field of the family itself, while the experience belongs to its baseInfo.
    change(this.myFamily, { familyLevel });
    change(this.myFamily?.baseInfo, { exp });
  }
  UpdateApplyCondition(autoAgreeApply: boolean, applyLevel: number): void {
    change(this.myFamily?.baseInfo, { autoAgreeApply, applyLevel });
  }

  /**
   * The id goes to 0n and the detail map is emptied before the member map is rebuilt. The rebuild
   * then finds no family, leaves the member map empty and puts out the dots that need a
   * membership. The status record itself stays, with its donation and help counts.
   */
  SetFamilyExit(): void {
    change(this.status, { familyId: 0n });
    this.familyMemberLogList = this.familyEventLogList = [];
    this.familyApplyList = [];
    this.familyList = undefined;
    this.familyDetailDic.clear();
    this.familyAssistInfoDic.clear();
    this.UpdateMyFamilyMemberDic();
  }

  GetMemberIdList(): bigint[] {
    return [...this.myFamilyMemberDic.keys()];
  }
  GetOnlineMemberIdList(): bigint[] {
    // A member counts as online while offlineTime is absent or 0.
    return this.GetMemberIdList().filter((id) => !this.myFamilyMemberDic.get(id)?.offlineTime);
  }

  // Jobs and rights

  GetMyJob(): JobTitle | undefined {
    // Undefined until the player's own record is in the member map, so all rights are refused
    // until then.
    return this.myFamilyMemberDic.get(models.LoginModel.id)?.jobTitleId;
  }
  /** Also asked for the report of a new role, before the tables are there. */
  GetMyJobName(): string {
    const job = this.GetMyJob();
    // Without a job jobName isn't called, and the answer is an empty text.
    return job ? jobName(job) : "";
  }
  get myJobRow() {
    const job = this.GetMyJob();
    return job ? DataCache.tables.TbFamilyJobTitle.get(job) : undefined;
  }
  GetMyFamilyShaikhId(): bigint | undefined {
    return this.myFamilyMemberList?.find(({ jobTitleId }) => jobTitleId === JobTitle.SHAIKH)?.userId;
  }
  GetMyFamilyJobCount(job: JobTitle): number {
    return this.myFamilyMemberList?.filter(({ jobTitleId }) => jobTitleId === job).length ?? 0;
  }
  CheckPrivilege(right: FamilyPrivilege): boolean {
    return this.myJobRow?.familyPrivilege.includes(right) ?? false;
  }
  CheckMemberApplyPrivilege(): boolean {
    return this.CheckPrivilege(FamilyPrivilege.MEMBER_APPLY);
  }

  // Applications

  SetFamilyApplyList(list: readonly FamilyApplyInfoResult[] = []): void {
    this.familyApplyList = list;
    this.checkRed();
  }
  CheckMemberApply(): boolean {
    return this.familyApplyList.length > 0;
  }
  UpdateUserInfoApplyList(isApplied: boolean, familyId: bigint): void {
    // The id is taken out first and put back only if applied, so a repeated application isn't
    // listed twice: [5n, 7n] with 7n applied again stays [5n, 7n].
    const others = this.status?.applyList?.filter((id) => id !== familyId) ?? [];
    change(this.status, { applyList: isApplied ? [...others, familyId] : others });
  }
  CheckFamilyApplyIng(familyId: bigint): boolean {
    return this.status?.applyList?.includes(familyId) ?? false;
  }
  /** False, with a toast, for a while after leaving a family. */
  CheckCanApplyFamily(isCreating = false): boolean {
    if (!this.status) return true;
    // The cooldown is in minutes, the times in milliseconds. With a cooldown of 30 and a leave
    // 600_000 ms ago, 1_800_000 - 600_000 leaves 1_200_000 ms, and the toast is given 1200
    // seconds. Who never left counts from 0, which is long past.
    const left = Number(this.status.leaveFamilyTime ?? 0) + 60_000 * globalParam().familyLeaveCd - DateHelper.getTime();
    if (left <= 0) return true;
    const rest = DateHelper.secondsFormatBriefTime(Math.floor(left / 1000), true);
    TipsManager.toast(isCreating ? say("%s后才能创建", rest) : say("%s后才能加入", rest));
    return false;
  }

  // Donations

  UpdateContribute(contributeCount: number): void {
    change(this.status, { contributeCount });
    this.checkRed();
  }
  /**
   * Each table row is one donation. With 3 rows and a contributeCount of 1, 2 are left and
   * nextDonation is row 2; at a count of 3 none is left and row 4 doesn't exist. This needs row
   * ids that run from 1 without gaps.
   */
  get donationsLeft(): number {
    return this.status
      ? DataCache.tables.TbFamilyContribute.getDataList().length - (this.status.contributeCount ?? 0)
      : 0;
  }
  get nextDonation() {
    return DataCache.tables.TbFamilyContribute.get((this.status?.contributeCount ?? 0) + 1);
  }
  CheckContribute(): boolean {
    return this.donationsLeft > 0;
  }
  CheckFreeContribute(): boolean {
    // Before the status arrives nextDonation already names row 1, so the count of what is left has
    // to be asked too. An empty itemData marks a free donation.
    return this.CheckContribute() && this.nextDonation?.itemData.length === 0;
  }

  // Help

  SetFamilyAssistInfoDic(requests: ReadonlyMap<string, FamilyAssistInfo> | undefined, replaces = true): void {
    const { id: me } = models.LoginModel;
    if (replaces) this.familyAssistInfoDic.clear();
    for (const [id, request] of requests ?? []) {
      if (request.launchPlayer?.id !== me && !request.helpers?.includes(me)) this.familyAssistInfoDic.set(id, request);
    }
    this.checkRed();
  }
  UpdateFamilyAssistInfo({ assistCount, assistInfoMap }: FamilyAssistPeopleResult): void {
    if (!this.status) return;
    // The count is set before the requests, because storing them ends in checkRed, which needs the
    // new number of helps left.
    change(this.status, { assistCount });
    this.SetFamilyAssistInfoDic(assistInfoMap);
  }
  RemoveFamilyAssistInfo(ids: readonly string[]): void {
    for (const id of ids) this.familyAssistInfoDic.delete(id);
    this.checkRed();
  }
  UpdateLaunchAssistCount(launchAssistCount: number): void {
    change(this.status, { launchAssistCount });
  }
  get helpsLeft(): number {
    return globalParam().familyAssistPeopleCount - (this.status?.assistCount ?? 0);
  }
  CheckFamilyHelp(): boolean {
    // Without a status this says true, but the dot stays off: checkRed also wants a family id, and
    // that is 0 then.
    return !this.status || (this.helpsLeft > 0 && this.familyAssistInfoDic.size > 0);
  }
  GetFamilyAssistIdList(): string[] {
    return [...this.familyAssistInfoDic.keys()];
  }
  GetFamilyHelpStatus(assistId: string): FamilyHelpStatus {
    // Requests the player can't answer aren't kept, so an unknown id reads as expired, whether it
    // ran out or was already answered.
    return this.familyAssistInfoDic.has(assistId) ? FamilyHelpStatus.CAN_RECEIVE : FamilyHelpStatus.EXPIRE_TIME;
  }

  // The flag

  /** Without values it forgets the choice. */
  UpdateTempFlagData(flagId?: number, badgeId?: number, flagDye?: number, badgeDye?: number): void {
    this.tempFlagData = { flagId, badgeId, flagDye, badgeDye };
  }
  UpdateFamilyFlagAndBadge({ flagId, badgeId, flagDyeId, badgeDyeId }: FamilyFlagAndBadgeParam): void {
    // The message calls the dyes flagDyeId and badgeDyeId; they must be stored as flagDye and
    // badgeDye, the names that FLAG_PARTS looks up.
    change(this.myFamily?.baseInfo, {
      flagId,
      badgeId,
      flagDye: flagDyeId,
      badgeDye: badgeDyeId,
      flagFirstConsume: false,
    });
  }
  getFlagValueByIndex(index: FamilyFlagIndex, isEdited = false): number {
    const part = FLAG_PARTS[index];
    // The edited choice comes first, then the family's value, then the default, and 0 counts as
    // unset. With 103 chosen and 102 applied, an edited flag reads 103 and a plain one 102; with
    // neither it reads 101.
    return (isEdited && this.tempFlagData[part]) || this.myFamily?.baseInfo?.[part] || DEFAULT_FLAG[part];
  }

  private checkRed(): void {
    const isOpen = FunctionManager.instance.IsOpen(FunctionOpenEnum.FAMILY_BASE, false);
    // The first-join dot is for players without a family, the other dots are for members, so at
    // most one side can be lit.
    const isMember = isOpen && this.myFamilyId !== 0n;
    setDot(RedDef.Red_Family_First_Join, isOpen && this.hasNeverJoined);
    setDot(RedDef.Red_Family_Contribute, isMember && this.CheckFreeContribute());
    setDot(RedDef.Red_Family_Member_Apply, isMember && this.CheckMemberApplyPrivilege() && this.CheckMemberApply());
    setDot(RedDef.Red_Family_Help, isMember && this.CheckFamilyHelp());
  }
}

/** What hasn't arrived yet isn't changed: it will carry the news itself. */
function change<Known extends object>(record: Known | undefined, fields: Partial<Known>): void {
  // The record is changed in place, so whoever holds the object sees the news. A field passed as
  // undefined overwrites the old value.
  if (record) Object.assign(record, fields);
}
