import type { SingleBossBoxType } from "../../../config/openEnums.ts";
import {
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  globalParam,
  models,
  RedDef,
  RedDotManager,
  setDot,
} from "../../../game/kit.ts";
import type {
  FamilySingleBossBoxLog,
  FamilySingleBossInfoResult,
  FamilyUserSingleBossInfo,
} from "../../../net/messages/family.ts";
import type { RankingPlayerResult, RankingPlayersResult } from "../../../net/messages/rankings.ts";

/** The family's boxes, the board and the assistants. The player's own record is part of his status in the family. */
export class FamilySingleBossData {
  /** The player has looked at the boss in this login. */
  isKnown = false;
  /** The family's boxes, by kind. */
  boxMap: ReadonlyMap<SingleBossBoxType, number> = new Map();
  myRank: RankingPlayerResult | undefined;
  rankResult: RankingPlayersResult | undefined;
  /** Chosen for the next fight. */
  assistId: bigint | undefined;
  private logs: readonly FamilySingleBossBoxLog[] = [];
  private assisting = new Set<bigint>();

  /** The newest first. */
  get boxLogs(): FamilySingleBossBoxLog[] {
    return [...this.logs].reverse();
  }

  get own(): FamilyUserSingleBossInfo | undefined {
    return models.FamilyModel.familyData.userInfo?.singleBossInfo;
  }

  /** When the next challenge comes back; in the past while none is on its way. */
  get recoverEnd(): number {
    return Number(this.own?.startRecover ?? 0) + 1000 * globalParam().familySingleBossRecover;
  }

  UpdateInfo({ boxCount = new Map(), boxLogs = [], self, assistPlayer }: FamilySingleBossInfoResult): void {
    this.isKnown = true;
    this.boxMap = boxCount;
    this.logs = boxLogs;
    this.myRank = self;
    this.assisting = new Set(assistPlayer);
    this.CheckRed();
  }

  UpdaterankResult(result: RankingPlayersResult): void {
    this.rankResult = result;
    this.myRank = result.self;
  }

  UpdateAssistingList(ids: readonly bigint[], started: boolean): void {
    for (const id of ids) {
      if (started) this.assisting.add(id);
      else this.assisting.delete(id);
    }
  }

  CheckAssisting(id: bigint): boolean {
    return this.assisting.has(id);
  }

  assistsLeft(id: bigint): number {
    const given = models.FamilyModel.familyData.myFamilyMemberDic.get(id)?.singleBossAssistCount ?? 0;
    return globalParam().familySingleBossAssistFight - given;
  }

  CheckAssistByMemberId(id: bigint): boolean {
    return this.assistsLeft(id) > 0;
  }

  /** Of one kind: what the family holds, what the player has taken of that, and the most that he may take. */
  boxesOf(kind: SingleBossBoxType): { held: number; taken: number; cap: number } {
    const level = models.FamilyModel.familyData.myFamily?.familyLevel || 1;
    return {
      held: this.boxMap.get(kind) ?? 0,
      taken: this.own?.boxRewardCount?.get(kind) ?? 0,
      cap: DataCache.tables.TbFamilyUpGrade.get(level)?.singleBossBox[kind - 1] ?? 0,
    };
  }

  CheckBox(): boolean {
    return [...this.boxMap.keys()].some((kind) => {
      const { held, taken, cap } = this.boxesOf(kind);
      return taken < Math.min(held, cap);
    });
  }

  /** None on the day of joining. */
  CheckChanllengeCount(): number {
    const { singleBossCount = 0, joinFamilyTime = 0n } = this.own ?? {};
    const hasWaited =
      DateHelper.getDayZeroTime(DateHelper.getTime()) > DateHelper.getDayZeroTime(Number(joinFamilyTime));
    return hasWaited ? Math.max(0, singleBossCount) : 0;
  }

  CheckRed(): void {
    const isOpen =
      FunctionManager.instance.IsOpen(FunctionOpenEnum.FAMILY_SINGLE_BOSS, false) &&
      models.FamilyModel.familyData.myFamilyId > 0n;
    setDot(RedDef.Red_Family_SingleBoss_Box, isOpen && this.CheckBox());
    RedDotManager.instance.SetRedDotNum(
      RedDef.Red_Family_SingleBoss_ChallengeCount,
      isOpen ? this.CheckChanllengeCount() : 0,
    );
  }
}
