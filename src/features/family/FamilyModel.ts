/*
 * Sends the family's requests, keeps answers and pushes in one FamilyData store and then
 * dispatches the events on which open windows redraw. Membership is settled by
 * C2SFamilyPersonInfo: takeStatus compares the answer with the store, notices a family joined or
 * left, and can go on to ask for the details. A detail in turn leads to the help list and, with
 * the right privilege, to the applicants. The store has to be changed before an event goes out,
 * because listeners read from it. Leaving, disbanding, removal and a changed family id all end in
 * FamilyExit.
 */
import { AssistSysEnum, ChatChannel, type JobTitle } from "../../config/openEnums.ts";
import { output } from "../../engine/base/console.ts";
import { amountsOf } from "../../game/common/itemAmounts.ts";
import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  ProxyRewards,
  registerModel,
  ServerService,
  say,
  TipsManager,
  vemo,
  whenTrue,
} from "../../game/kit.ts";
import { familyCommands } from "../../net/commands/family.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import type {
  FamilyApplyInfoResult,
  FamilyListResult,
  FamilyMemberJoinPush,
  FamilyMemberPositionPush,
  FamilyUserInfoResult,
  GameFamilyResult,
} from "../../net/messages/family.ts";
import { row } from "../../net/services/service.ts";
import { FamilyData } from "./FamilyData.ts";
import { FamilyFlagIndex } from "./FamilyDef.ts";
import { ProxyFamily } from "./FamilyWindow.ts";
import { ProxyFamilyApply } from "./join/FamilyApplyWindow.ts";
import { endFamily } from "./wayOut.ts";

type Done = (() => void) | null;

const Text = {
  allApplied: 900002022,
  noFamily: 900002025,
  nobodyToHelp: 900002033,
  helpedEnough: 900002034,
  helpAsked: 900002035,
  askedAlready: 900002036,
  helpOver: 900002042,
} as const;

const FamilyLog = (...what: unknown[]): void => output.log("kw-->", ...what);

const FIRST_BATCH = 6;
/**
 * C2SFamilyMoveInView sends through reqQuietly and so needs the bare message builder. The entry
 * under 10 has to stay the walking command, or steps would go out as another request.
 */
const move = row(familyCommands[10]).build;
/**
 * Sub-numbers whose listeners are registered without a handler, since the answers are taken by the
 * callbacks given with each request. There is no 15 and nothing between 28 and 45, so a plain
 * range can't replace the list.
 */
const REQUESTS = [
  1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 45, 46,
] as const;

/** The family's requests and pushes. Its bosses have models of their own. */
export class FamilyModel extends BaseModel {
  readonly familyData = new FamilyData();
  /**
   * True from ToOpenFamily until ToCloseFamilyAll. Late answers test it, so that they can't open
   * the hall over another tab.
   */
  private isPageWanted = false;
  // Answers and pushes lead to these two from many sides, and each asker waits for its own callback.
  private readonly details = new RequestLine(ProtoCmdData.CMD_26_6);
  private readonly statuses = new RequestLine(ProtoCmdData.CMD_26_28);
  private readonly conditions = new RequestLine(ProtoCmdData.CMD_26_26);

  /** A detail has been asked for, and may still come. */
  get isC2SGameFamilyDetail(): boolean {
    return this.details.isBusy;
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.FAMILY_BASE) this.C2SFamilyPersonInfo(null, true);
    });
    // Who was taken in or removed while the connection was down has had no push.
    this.catchUpBy(() => this.C2SFamilyPersonInfo(() => this.askForBosses(), true));
  }

  override AddNetListener(): void {
    const data = this.familyData;
    for (const sub of REQUESTS) this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_26_${sub}`]);
    this.RegisterNetListener(ProtoCmdData.CMD_26_80, this.S2CFamilyMemberPositionPus);
    this.RegisterNetListener(ProtoCmdData.CMD_26_81, this.S2CFamilyMemberPositionPus);
    this.RegisterNetListener(ProtoCmdData.CMD_26_82, ({ target = 0n, jobTitleId = 0 }) => {
      data.UpdateJobTitle(target, jobTitleId);
      // The new job may be the first that lets him see who wants to join.
      if (target === models.LoginModel.id) this.followApplicants();
      // False leaves out FamilyMemberListUpdate: a new job brings nobody in and takes nobody out,
      // so the hall needn't rebuild its figures.
      this.announceDetail(false);
    });
    this.RegisterNetListener(ProtoCmdData.CMD_26_83, ({ target }) => {
      if (target === models.LoginModel.id) this.FamilyExit();
      else this.refreshOwn();
    });
    this.RegisterNetListener(
      ProtoCmdData.CMD_26_84,
      whenTrue(() => this.FamilyExit()),
    );
    this.RegisterNetListener(ProtoCmdData.CMD_26_85, (level) => {
      data.UpdateFamilyLevel(level);
      vemo.message.dispatchEvent(GameEvent.OnReceiveFamilyDetail);
    });
    this.RegisterNetListener(ProtoCmdData.CMD_26_90, this.S2CFamilyMemberJoinPush);
    this.RegisterNetListener(
      ProtoCmdData.CMD_26_91,
      whenTrue(() => this.followApplicants()),
    );
    this.RegisterNetListener(ProtoCmdData.CMD_26_92, ({ value = 0n }) => {
      data.UpdateUserInfoApplyList(false, value);
      vemo.message.dispatchEvent(GameEvent.OnFamilyListResultUpdate);
    });
    this.RegisterNetListener(ProtoCmdData.CMD_26_95, ({ values = [] }) => {
      data.RemoveFamilyAssistInfo(values);
      vemo.message.dispatchEvent(GameEvent.FamilyHelpUpdate);
    });
    this.RegisterNetListener(ProtoCmdData.CMD_26_96, ({ assistInfoMap }) => {
      data.SetFamilyAssistInfoDic(assistInfoMap, false);
      vemo.message.dispatchEvent(GameEvent.FamilyHelpUpdate);
    });
  }

  IsOpen(): boolean {
    return FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.FAMILY_BASE);
  }

  // The page of the family's tab

  /** The hall for a member, the join window for everybody else. */
  ToOpenFamily(): void {
    // Set before the branch, since a player who only gets the join window now may be accepted
    // later, and takeStatus then takes him to the hall only if the page is still wanted.
    this.isPageWanted = true;
    if (!this.familyData.myFamilyId) {
      ProxyFamilyApply.Open();
      this.C2SFamilyList(0, FIRST_BATCH);
      return;
    }
    FamilyLog("打开家族大厅");
    // With a detail already on its way the hall opens at once and is filled when the detail is
    // announced. Otherwise the detail is fetched first, and the hall opens on data that is already
    // in the store.
    if (this.isC2SGameFamilyDetail) this.openHall();
    else this.refreshOwn(() => this.openHall());
  }

  ToCloseFamilyAll(): void {
    this.isPageWanted = false;
    ProxyFamily.Close();
    ProxyFamilyApply.Close();
  }

  /** For whoever has come into a family while his join window is still open. */
  showNewFamily(): void {
    this.refreshOwn(() => this.openHall());
  }

  /** Unless the player has gone to another tab meanwhile. */
  private openHall(): void {
    ProxyFamilyApply.Close();
    if (this.isPageWanted && !ProxyFamily.IsOpened()) ProxyFamily.Open();
  }

  /** The one way out, whoever has decided it. */
  FamilyExit(): void {
    // The store is changed before the events and the closing, so listeners already see the state
    // after leaving, and the hall's C2SFamilyLeaveView sends nothing once the id is gone. The
    // status is asked for last, and without details, to learn where the player stands now.
    this.familyData.SetFamilyExit();
    models.ChatModel.ChatData.ClearChannel(ChatChannel.FAMILY);
    vemo.message.dispatchEvent(GameEvent.ChatRecorded, ChatChannel.FAMILY);
    vemo.message.dispatchEvent(GameEvent.NavigationCloseAll);
    this.ToCloseFamilyAll();
    endFamily();
    this.C2SFamilyPersonInfo();
  }

  // The player's status and the details

  C2SFamilyPersonInfo(onDone?: Done, withDetail = false): void {
    // While the function is closed nothing is sent and onDone isn't called, so a caller mustn't
    // count on it.
    if (!this.IsOpen()) return;
    this.statuses.lookUp<FamilyUserInfoResult>(ProtoService.C2S_26_28, (status) => {
      this.takeStatus(status, withDetail);
      onDone?.();
    });
  }

  /** Once it is known whether the player is still a member. */
  private askForBosses(): void {
    const single = models.FamilySingleBossModel;
    if (single.familyBossData.isKnown) single.C2SFamilySingleBossInfo();
    models.FamilyMultiBossModel.refresh();
  }

  private takeStatus(status: FamilyUserInfoResult, withDetail: boolean): void {
    const data = this.familyData;
    // A stored id that differs from the answer means that the old family is over, for example 7n
    // here and 9n or none from the server. Its chat and windows are cleared away before the new
    // status is stored.
    if (data.myFamilyId && data.myFamilyId !== status.familyId) this.FamilyExit();
    // Has to be read before userInfo is replaced and after a possible FamilyExit. While userInfo
    // is still unset, as on the first answer, a member who merely logs in doesn't count as newly
    // joined and keeps his chat. With a status held, no family in the store and 9n in the answer,
    // he does.
    const hasJoined = data.userInfo && !data.myFamilyId && status.familyId;
    data.userInfo = status;
    if (status.familyId) {
      if (withDetail) {
        this.refreshOwn();
        this.C2SFamilyAssistInfoList();
      }
      models.FamilySingleBossModel.UpdateRecoverTime();
    }
    if (hasJoined) {
      models.ChatModel.ChatData.ClearChannel(ChatChannel.FAMILY);
      models.ChatModel.InfoReqType(ChatChannel.FAMILY);
      // The detail is here already after joinAtOnce, which stores it before the status is known.
      // Announcing it now as his own lets an open hall draw the members and find the hero's place.
      if (data.myFamily) this.announceDetail(true);
    }
    // Accepted while he was still looking for one, or the login's answer came late.
    if (status.familyId && this.isPageWanted && ProxyFamilyApply.IsOpened()) this.showNewFamily();
    vemo.message.dispatchEvent(GameEvent.FamilyPersonInfoUpdate);
  }

  C2SGameFamilyDetail(familyId: bigint, onDone?: Done): void {
    if (!this.IsOpen()) return;
    this.details.lookUp<GameFamilyResult>(
      (...callbacks) => ProtoService.C2S_26_6({ value: familyId }, ...callbacks),
      (detail) => {
        this.S2CFamilyDetail(detail);
        onDone?.();
      },
    );
  }

  private refreshOwn(onDone?: Done): void {
    const { myFamilyId } = this.familyData;
    if (!myFamilyId) return;
    this.C2SGameFamilyDetail(myFamilyId, () => {
      // The player may have left or changed families while the answer was on its way. A request
      // made for 7n drops its onDone when the store holds 9n by then. Without a family nothing is
      // sent at all.
      if (this.familyData.myFamilyId === myFamilyId) onDone?.();
    });
  }

  /** For a window that shows what another officer may have changed, and doesn't wait for the answer. */
  followOwn(): void {
    this.askSoon("Own", () => this.refreshOwn(), 0);
  }

  S2CFamilyDetail(detail: GameFamilyResult): void {
    this.SetFamilyDetailDic(detail);
    if (this.familyData.CheckMemberApplyPrivilege()) this.C2SFamilyApplyList();
    this.announceDetail(detail.id === this.familyData.myFamilyId);
  }

  SetFamilyDetailDic(detail: GameFamilyResult): void {
    this.familyData.SetFamilyDetailDic(detail);
    this.C2SFamilyAssistInfoList();
  }

  /**
   * The first event makes the hall rebuild its figures. The second goes out in either case, also
   * for another family's detail, so its listeners have to read the family they show from the
   * store.
   */
  private announceDetail(isOwn: boolean): void {
    if (isOwn) vemo.message.dispatchEvent(GameEvent.FamilyMemberListUpdate);
    vemo.message.dispatchEvent(GameEvent.OnReceiveFamilyDetail);
  }

  // Finding a family

  C2SFamilyList(startIndex: number, size: number, onDone?: Done): void {
    ProtoService.C2S_26_2({ startIndex, size }, (list) => this.takeList(list, onDone));
  }
  C2SFamilyNextList(onDone?: Done): void {
    ProtoService.C2S_26_45((list) => this.takeList(list, onDone));
  }
  C2SSearchFamily(name: string): void {
    if (name === "") return TipsManager.toast(say("请输入家族名"));
    ProtoService.C2S_26_3({ value: name }, (found) => {
      if (found.familyResultList?.length) this.takeList(found);
      else TipsManager.toast(say("未搜索到家族"));
    });
  }

  private takeList({ familyResultList = [] }: FamilyListResult, onDone?: Done): void {
    // Replaced, not added to: after C2SFamilyNextList the next batch stands in place of the last
    // one. An answer without a list empties it.
    this.familyData.familyList = familyResultList;
    vemo.message.dispatchEvent(GameEvent.OnFamilyListResultUpdate);
    onDone?.();
  }

  C2SCrearteFamily(name: string, onDone?: Done): void {
    ProtoService.C2S_26_1({ value: name }, () => this.C2SFamilyPersonInfo(onDone));
  }

  C2SApplyJoin(familyId: bigint, onDone?: Done): void {
    if (!this.familyData.CheckCanApplyFamily()) return;
    ProtoService.C2S_26_4({ value: familyId }, (family) => {
      // An answer with baseInfo carries the family that has taken him in at once. Without it he
      // has only applied, and the id is recorded among his applications.
      if (family.baseInfo) this.joinAtOnce(family);
      else {
        TipsManager.toast(say("申请成功"));
        this.familyData.UpdateUserInfoApplyList(true, familyId);
      }
      onDone?.();
    });
  }

  C2SApplyAllJoin(familyIds: bigint[], onDone?: Done): void {
    if (!this.familyData.CheckCanApplyFamily()) return;
    ProtoService.C2S_26_5({ values: familyIds }, (family) => {
      if (family.baseInfo) this.joinAtOnce(family);
      else TipsManager.toastText(Text.allApplied);
      onDone?.();
    });
  }

  private joinAtOnce(family: GameFamilyResult): void {
    FamilyLog("加入成功", family);
    // The answer already holds the detail, so none is requested. It is stored before the hall
    // opens, while the status is still on its way.
    this.SetFamilyDetailDic(family);
    this.C2SFamilyPersonInfo();
    this.openHall();
  }

  S2CFamilyMemberJoinPush({ familyId, memberInfoList }: FamilyMemberJoinPush): void {
    // With a family in the store the push is about its members, and the new list is stored.
    // Otherwise a family id means that the player himself has come in, so the status is fetched
    // together with the details.
    if (this.familyData.myFamily && memberInfoList) {
      this.familyData.SetFamilyMemberList(memberInfoList);
      this.announceDetail(true);
      // Another member may have let him in.
      this.followApplicants();
    } else if (familyId) this.C2SFamilyPersonInfo(null, true);
  }

  C2SFamilyExit(onDone?: Done): void {
    ProtoService.C2S_26_19(ifTrue(() => this.FamilyExit(), onDone));
  }
  C2SFamilyDisband(familyName: string, onDone?: Done): void {
    ProtoService.C2S_26_20(
      { value: familyName },
      ifTrue(() => this.FamilyExit(), onDone),
    );
  }

  // The hall

  C2SFamilyEnterView(onDone?: Done): void {
    ProtoService.C2S_26_9(() => onDone?.());
  }
  /** Without the busy sign, which would keep the next touch from the joystick. */
  C2SFamilyMoveInView(x: number, y: number, onDone?: Done): void {
    const arrive = (): void => this.familyData.UpdateMemberPosition(models.LoginModel.id, x, y);
    ServerService.reqQuietly(move({ values: [x, y] }), ifTrue(arrive, onDone));
  }
  C2SFamilyLeaveView(onDone?: Done): void {
    if (this.familyData.myFamilyId) ProtoService.C2S_26_11(ifTrue(onDone));
  }

  /**
   * Fields missing from the push count as zero, so one with only a userId and y 40 puts the member
   * at (0, 40).
   */
  S2CFamilyMemberPositionPus({ userId = 0n, x = 0, y = 0 }: FamilyMemberPositionPush): void {
    this.familyData.UpdateMemberPosition(userId, x, y);
    vemo.message.dispatchEvent(GameEvent.OnFamilyMemberPositionUpdate, userId);
  }

  /** `onDone` is called after an error too; the store then has no looks for that member. */
  C2SFamilyMemberFigure(userId: bigint, onDone?: Done): void {
    models.VisitPlayerDetailModel.lookUpLater(userId, (card) => {
      if (card) this.familyData.myFamilyMemberFigureDic.set(userId, card);
      onDone?.();
    });
  }

  // Managing

  C2SFamilyMyMemberList(onDone?: Done): void {
    ProtoService.C2S_26_46(({ memberInfoList }) => {
      this.familyData.SetFamilyMemberList(memberInfoList);
      onDone?.();
    });
  }

  C2SFamilyApplyList(onDone?: Done): void {
    ProtoService.C2S_26_7(({ applyInfoResultList }) => this.takeApplicants(applyInfoResultList, onDone));
  }
  /** Applications often come together. */
  private followApplicants(): void {
    if (this.familyData.CheckMemberApplyPrivilege()) this.askSoon("Applicants", () => this.C2SFamilyApplyList());
  }
  C2SFamilyRefuseAgreeApply(userId: bigint, agree: boolean, onDone?: Done): void {
    ProtoService.C2S_26_8(
      { userId, agree },
      ({ applyInfoResultList }) => this.takeApplicants(applyInfoResultList, onDone),
      // Somebody else has answered him, or he has joined another family.
      () => this.followApplicants(),
    );
  }
  private takeApplicants(applicants: readonly FamilyApplyInfoResult[] | undefined, onDone?: Done): void {
    this.familyData.SetFamilyApplyList(applicants);
    vemo.message.dispatchEvent(GameEvent.OnFamilyRefuseApplyUpdate);
    onDone?.();
  }
  /** The window shows the choice at once, also when it is drawn anew meanwhile. So the server has to hear of it. */
  C2SFamilyApplyCondition(autoAgree: boolean, level: number, onDone?: Done): void {
    const choose = (): void => this.familyData.UpdateApplyCondition(autoAgree, level);
    choose();
    // The choice is made a second time when the server agrees, because a detail that came in
    // meanwhile may have put the old condition back.
    const keep = ifTrue(choose, onDone);
    // The switch goes out as a number in front of the level: true and 30 become [1, 30]. A
    // callback without an answer counts as agreement, so the choice and onDone still follow. After
    // an error refreshOwn brings back the condition the server holds.
    this.conditions.order<BoolValue>(
      (...callbacks) => ProtoService.C2S_26_26({ values: [Number(autoAgree), level] }, ...callbacks),
      (answer = { value: true }) => keep(answer),
      () => this.refreshOwn(),
    );
  }

  C2SChangeNoticeFamily(notice: string, onDone?: Done): void {
    const keep = (): void => this.familyData.ChangeNotice(notice);
    ProtoService.C2S_26_12(
      { value: notice },
      ifTrue(keep, onDone, () => this.announceDetail(false)),
    );
  }
  C2SChangeNameFamily(name: string, onDone?: Done): void {
    const keep = (): void => this.familyData.ChangeName(name);
    ProtoService.C2S_26_13(
      { value: name },
      ifTrue(keep, onDone, () => this.announceDetail(false)),
    );
  }

  C2SChangeFlagAndBadge(onDone?: Done): void {
    const data = this.familyData;
    // Read once, before sending. What is stored after the answer is therefore what the server was
    // sent, even if the player has picked something else meanwhile.
    const flag = {
      flagId: data.getFlagValueByIndex(FamilyFlagIndex.FLAGID, true),
      badgeId: data.getFlagValueByIndex(FamilyFlagIndex.BADGEID, true),
      flagDyeId: data.getFlagValueByIndex(FamilyFlagIndex.FLAGDYE, true),
      badgeDyeId: data.getFlagValueByIndex(FamilyFlagIndex.BADGEDYE, true),
    };
    const announce = (): void => vemo.message.dispatchEvent(GameEvent.FamilyFlagChanged);
    ProtoService.C2S_26_14(
      flag,
      ifTrue(() => data.UpdateFamilyFlagAndBadge(flag), onDone, announce),
    );
  }

  C2SFamilyTransferShaikh(userId: bigint, onDone?: Done): void {
    // Nothing is changed in the store directly: the details are fetched again, and onDone waits
    // until they are stored. C2SFamilyAppointJob and C2SFamilyKickOut work in the same way.
    ProtoService.C2S_26_16(
      { value: userId },
      ifTrue(() => this.refreshOwn(onDone)),
    );
  }
  C2SFamilyAppointJob([userId, job]: readonly [bigint, JobTitle], onDone?: Done): void {
    ProtoService.C2S_26_17(
      { values: [userId, BigInt(job)] },
      ifTrue(() => this.refreshOwn(onDone)),
    );
  }
  C2SFamilyKickOut(userId: bigint, onDone?: Done): void {
    ProtoService.C2S_26_18(
      { value: userId },
      ifTrue(() => this.refreshOwn(onDone)),
    );
  }

  C2SFamilyMemberLog(onDone?: Done): void {
    ProtoService.C2S_26_24(({ memberLogList = [] }) => {
      this.familyData.familyMemberLogList = memberLogList;
      onDone?.();
    });
  }
  C2SFamilyEventLog(onDone?: Done): void {
    ProtoService.C2S_26_25(({ memberLogList = [] }) => {
      this.familyData.familyEventLogList = memberLogList;
      onDone?.();
    });
  }

  // Giving and helping

  C2SFamilyContribute(onDone?: Done): void {
    ProtoService.C2S_26_23(({ contributeCount = 0 }) => {
      this.familyData.UpdateContribute(contributeCount);
      onDone?.();
    });
  }

  C2SFamilyAssistInfoList(onDone?: Done): void {
    ProtoService.C2S_26_27(({ assistInfoMap }) => {
      this.familyData.SetFamilyAssistInfoDic(assistInfoMap);
      onDone?.();
    });
  }

  /** `assistId` is what the feature holds for its running upgrade: with one, help was asked for already. */
  C2SFamilyInviteAssist(kind: AssistSysEnum, assistId: string | undefined, onDone?: Done): void {
    if (!this.familyData.myFamilyId) return TipsManager.toastText(Text.noFamily);
    if (assistId) return TipsManager.toastText(Text.askedAlready);
    TipsManager.toastText(Text.helpAsked);
    ProtoService.C2S_26_21({ value: kind }, ({ launchAssistId = "", launchAssistCount = 0 }) => {
      // The feature whose upgrade is helped keeps the id. Passed in as assistId next time, it
      // leads to the refusal above.
      assistKeepers[kind](launchAssistId);
      this.familyData.UpdateLaunchAssistCount(launchAssistCount);
      onDone?.();
    });
  }

  C2SFamilyAssistPeople(assistIds: string[], isFromList: boolean, onDone?: Done): void {
    // The player's own allowance is tested first: with 0 helps left and three ids he hears that he
    // has helped enough, with 5 left and no ids that there is nobody to help or, outside the list,
    // that the help is over. onDone runs in neither case.
    if (this.familyData.helpsLeft <= 0) return TipsManager.toastText(Text.helpedEnough);
    if (assistIds.length === 0) return TipsManager.toastText(isFromList ? Text.nobodyToHelp : Text.helpOver);
    ProtoService.C2S_26_22({ values: assistIds }, (result) => {
      this.familyData.UpdateFamilyAssistInfo(result);
      ProxyRewards.Show(amountsOf(result.reward));
      onDone?.();
    });
  }
}

/** The steps are taken only when the server says that it has done it. */
const ifTrue = (...steps: readonly (Done | undefined)[]) =>
  whenTrue(() => {
    // Steps run in the order given, and missing ones are skipped. Callers that change the store
    // put that step first, so the later ones can read the result.
    for (const step of steps) step?.();
  });

/**
 * The Record type demands an entry for each kind of help, so a new kind doesn't compile until it
 * has a keeper.
 */
const assistKeepers: Record<AssistSysEnum, (assistId: string) => void> = {
  [AssistSysEnum.SCIENCE_PARK]: (assistId) => {
    models.InstituteModel.familyAssistId = assistId;
  },
  [AssistSysEnum.BOX_LEVEL]: (assistId) => models.EquipmentModel.UpdateFamilyAssistId(assistId),
  [AssistSysEnum.FARM_BUILD_LV]: (assistId) => {
    const upgrade = models.HomeFarmModel.homeFarmInfo?.buildUpgradeInfo;
    if (upgrade) upgrade.familyAssistId = assistId;
  },
};

// Comes after ifTrue and assistKeepers, which the methods use and which have no value until their
// own lines have run.
registerModel(FamilyModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    FamilyModel: FamilyModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.OnFamilyMemberPositionUpdate]: bigint;
  }
}
