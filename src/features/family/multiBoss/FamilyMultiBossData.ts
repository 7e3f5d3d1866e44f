import { DailyActivityIdEnum } from "../../../config/openEnums.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { DateHelper, FunctionManager, FunctionOpenEnum, models, RedDef, setDot } from "../../../game/kit.ts";
import type { ActivityStatusPush } from "../../../net/messages/activities.ts";
import type {
  FamilyMultiBossEnterResult,
  FamilyMultiBossInfoResult,
  FamilyMultiBossRankResult,
  FamilyMultiBossViewPush,
} from "../../../net/messages/family.ts";

export enum FamilyMultiBossStatus {
  /** The activity has ended. */
  NONE,
  /** Members register. */
  WAIT_READY,
  /** They gather in the lobby. */
  WAIT_BATTLE,
  BATTING,
  /** The player has fought, and lost. */
  BATTING_FAIL,
  /** The player has fought, and waits for the end. */
  BATTING_WAIT,
}

/** Between two rounds, when members put their names down for the next. */
export const isBetweenRounds = (status: FamilyMultiBossStatus | undefined): boolean =>
  status === FamilyMultiBossStatus.NONE || status === FamilyMultiBossStatus.WAIT_READY;

/** What a push says about a member of the lobby. */
export enum LobbyNews {
  ENTERED = 1,
  MOVED,
  LEFT,
}

/** The present round of the family's multi boss. Its phases and times are the daily activity's. */
export class FamilyMultiBossData {
  infoResult: FamilyMultiBossInfoResult | undefined;
  rankReslut: FamilyMultiBossRankResult | undefined;
  /** Who is in the lobby, and where. */
  readonly familyViewDic = new Map<bigint, FamilyMultiBossViewPush>();
  familyBattleFail = false;

  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(DailyActivityIdEnum.FAMILY_MULTI_BOSS, "DAILY");
  }

  get level(): number {
    return this.infoResult?.level || 1;
  }

  set register(playerId: bigint) {
    const info = this.infoResult;
    if (!info || playerId <= 0n) return;
    info.registerPlayer = [...new Set(info.registerPlayer).add(playerId)];
    this.CheckRed();
  }

  UpdateInfoResult(info: FamilyMultiBossInfoResult): void {
    this.infoResult = info;
    this.CheckRed();
  }

  UpdateRankResult(rank: FamilyMultiBossRankResult): void {
    this.rankReslut = rank;
  }

  UpdateEnterResult({ insidePlayer = [] }: FamilyMultiBossEnterResult): void {
    this.familyViewDic.clear();
    for (const record of insidePlayer) this.familyViewDic.set(record.player ?? 0n, record);
  }

  UpdateView(record: FamilyMultiBossViewPush): void {
    const { player = 0n, type } = record;
    this.familyViewDic.delete(player);
    if (type !== LobbyNews.LEFT) this.familyViewDic.set(player, record);
  }

  IsBossRegister(): boolean {
    return this.infoResult?.registerPlayer?.includes(models.LoginModel.id) ?? false;
  }

  /** Of the present phase, in milliseconds. */
  GetBossTime(): [begin: number, end: number] {
    const { beginTime = 0n, endTime = 0n } = this.activity ?? {};
    return [Number(beginTime), Number(endTime)];
  }

  GetBossTimeStatus(): FamilyMultiBossStatus | undefined {
    const { activity } = this;
    if (!activity) return undefined;
    // The server may leave out what is zero.
    const { status = "NEW" } = activity;
    if (status === "NEW") return FamilyMultiBossStatus.WAIT_READY;
    if (status === "READY") return FamilyMultiBossStatus.WAIT_BATTLE;
    if (status !== "OPEN") return FamilyMultiBossStatus.NONE;
    if (!this.infoResult?.ifBattle) return FamilyMultiBossStatus.BATTING;
    return this.familyBattleFail ? FamilyMultiBossStatus.BATTING_FAIL : FamilyMultiBossStatus.BATTING_WAIT;
  }

  CheckRed(): void {
    const { myFamilyId, userInfo } = models.FamilyModel.familyData;
    const invites =
      FunctionManager.instance.IsOpen(FunctionOpenEnum.FAMILY_MULTI_BOSS, false) &&
      myFamilyId > 0n &&
      !this.IsBossRegister() &&
      DateHelper.isTodayTime(this.GetBossTime()[1]) &&
      !DateHelper.isTodayTime(Number(userInfo?.joinFamilyTime ?? 0));
    setDot(RedDef.Red_Family_MultiBoss_Register, invites);
  }
}
