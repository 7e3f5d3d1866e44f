/*
 * Keeps the server's latest answers about the ladder and derives from them the phase, the
 * opponents' zones, the tickets and the red dots. It sends no requests: the update methods are
 * handed the answers, and the getters compute their value on each read. `matchInfoDic` is the
 * exception, as it is filled once per opponents' answer with the dan known at that moment. The
 * info therefore has to be stored before the opponents.
 */
import type { LadderCrossArena } from "../../../config/records/arena.ts";
import { CronHelper } from "../../../framework/time/CronHelper.ts";
import {
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  globalParam,
  models,
  RedDef,
  RedDotManager,
} from "../../../game/kit.ts";
import type {
  LadderArenaBuyInfo,
  LadderArenaChallengeResult,
  LadderArenaInfoResult,
  LadderArenaMatchDto,
  LadderArenaMatchInfoResult,
  LadderArenaRankResult,
} from "../../../net/messages/arena.ts";

export enum LadderSeasonType {
  /** The placement battles. */
  SEASON_CLASSIFICATION = 1,
  /**
   * Placed, but without a ranked season to play: not enrolled, or the season is not open.
   */
  SEASON_OFF,
  /** The ranked season. */
  SEASON_QUALIFYING,
}

/** The zones of a group: who stays, who falls, who rises; and the top dan's group, which has no zones. */
export enum LadderQualifyToggleType {
  TOGGLETYPE_ABIDE = 1,
  TOGGLETYPE_DOWN,
  TOGGLETYPE_UP,
  TOGGLETYPE_TOP,
}

const { SEASON_CLASSIFICATION, SEASON_OFF, SEASON_QUALIFYING } = LadderSeasonType;
const { TOGGLETYPE_ABIDE, TOGGLETYPE_DOWN, TOGGLETYPE_UP, TOGGLETYPE_TOP } = LadderQualifyToggleType;

export type RankedEntry = LadderArenaMatchDto & { readonly rank: number };

/**
 * Both limits are inclusive: with `upRank` 10 and `downRank` 40, rank 10 rises, 11 to 40 stay and
 * 41 falls. In the top dan the rank does not matter.
 */
function bandOf(rank: number, { topDan, upRank, downRank }: LadderCrossArena): LadderQualifyToggleType {
  if (topDan) return TOGGLETYPE_TOP;
  if (rank <= upRank) return TOGGLETYPE_UP;
  return rank <= downRank ? TOGGLETYPE_ABIDE : TOGGLETYPE_DOWN;
}

/** The server's last answers about the ladder, and what follows from them. */
export class LadderArenaData {
  infoResult: LadderArenaInfoResult | undefined;
  buyInfoResult: LadderArenaBuyInfo | undefined;
  matchInfoReslut: (Omit<LadderArenaMatchInfoResult, "matchList"> & { matchList: RankedEntry[] }) | undefined;
  challengeInfoResult: LadderArenaChallengeResult | undefined;
  RankResult: LadderArenaRankResult | undefined;
  readonly matchInfoDic = new Map<LadderQualifyToggleType, RankedEntry[]>();

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.LADDER_ARENA);
  }

  UpdateInfo(info: LadderArenaInfoResult): void {
    this.infoResult = info;
    this.CheckRed();
  }
  UpdateChallengeInfo(result: LadderArenaChallengeResult): void {
    this.challengeInfoResult = result;
    // Counted here so that the fights left and the dot are right at once; the next info answer
    // replaces the whole object.
    if (this.infoResult) this.infoResult.challengeCount = (this.infoResult.challengeCount ?? 0) + 1;
    this.CheckRed();
  }
  UpdateRank(result: LadderArenaRankResult): void {
    this.RankResult = { ...result, ranks: result.ranks ?? [] };
  }

  // The season

  get seasonType(): LadderSeasonType {
    // Before the first answer this is also SEASON_CLASSIFICATION, so a caller that needs the
    // difference has to check `infoResult` too. No phase is 0, which lets callers use the value as
    // a truth test.
    const info = this.infoResult;
    if (!info?.decided) return SEASON_CLASSIFICATION;
    return info.enrolled && info.openStatus === 1 ? SEASON_QUALIFYING : SEASON_OFF;
  }
  get isRegistered(): boolean {
    return Boolean(this.infoResult?.enrolled || this.infoResult?.nextEnrolled);
  }
  get danRow(): LadderCrossArena | undefined {
    // A player without a dan is looked up as 0. The panels take a missing row to mean that he has
    // none.
    return DataCache.tables.TbLadderCrossArena.get(this.infoResult?.dan ?? 0);
  }
  get placementsLeft(): number {
    return globalParam().ladderArenaMaxDecide - (this.infoResult?.challengeCount ?? 0);
  }

  /** When that phase is over: the next end of a season for the ranked one, the next beginning for any other. */
  getEndStamp(seasonType: LadderSeasonType): number | undefined {
    // Each season row gives its next instant after now, and the earliest wins. Rows without one
    // drop out through the empty array; if none is left the result is undefined, since `Math.min`
    // of nothing would be Infinity.
    const now = DateHelper.getTime();
    const instants = DataCache.tables.TbLadderSeason.getDataList().flatMap(
      ({ beginCorn, endCorn }) =>
        CronHelper.getCronTaskNextTime(now, seasonType === SEASON_QUALIFYING ? endCorn : beginCorn) ?? [],
    );
    return instants.length > 0 ? Math.min(...instants) : undefined;
  }

  // Opponents

  UpdateMatchInfo(info: LadderArenaMatchInfoResult): void {
    // Sorts a copy, and ranks count from 1: scores 50, 80, 80 become 80, 80, 50 with ranks 1, 2,
    // 3. Equal scores keep the server's order and still get different ranks.
    const sorted = [...(info.matchList ?? [])].sort((a, b) => (b.score ?? 0) - (a.score ?? 0));
    this.matchInfoReslut = { ...info, matchList: sorted.map((entry, index) => ({ ...entry, rank: index + 1 })) };
    // Every zone is written, even an empty one, so no entries of an earlier answer stay behind.
    for (const band of [TOGGLETYPE_ABIDE, TOGGLETYPE_DOWN, TOGGLETYPE_UP, TOGGLETYPE_TOP]) {
      this.matchInfoDic.set(band, this.CacheToggleMatchInfo(band));
    }
  }
  CacheToggleMatchInfo(band: LadderQualifyToggleType): RankedEntry[] {
    const dan = this.danRow;
    // Without a dan row no entry matches, and all zones are empty.
    return this.matchInfoReslut?.matchList.filter(({ rank }) => dan && bandOf(rank, dan) === band) ?? [];
  }
  checkChallenges(playerId: bigint): boolean {
    return this.matchInfoReslut?.challenges?.includes(playerId) ?? false;
  }

  // Tickets

  get ticketCount(): number {
    return Number(models.LoginModel.getBackItemById(globalParam().ladderArenaChallengeItem));
  }
  get buyCount(): number {
    return this.buyInfoResult?.buyCount ?? 0;
  }
  get residueBuyCount(): number {
    // Each purchase has its own row, so the number of rows is the limit: 10 rows with 3 bought
    // leave 7.
    return DataCache.tables.TbLadderArenaShop.getDataList().length - this.buyCount;
  }
  UpdateBuyInfo(info: LadderArenaBuyInfo): void {
    this.buyInfoResult = info;
  }
  ChangeData_buyCount(amount: number): void {
    this.buyInfoResult = { buyCount: this.buyCount + amount };
  }

  /** The price of the next so many purchases, each of which has a row of its own. */
  getConsume(count: number): [itemId: number | undefined, total: number] {
    // With ids running from 1 in order, 2 bought and a count of 3, the slice starts at id 3 and
    // the filter ends at id 5, so three prices are added up. A count of 0 gives no item and a
    // total of 0.
    const bought = this.buyCount;
    const ahead = DataCache.tables.TbLadderArenaShop.getDataList().slice(bought);
    const prices = ahead.filter(({ id }) => id >= bought && id <= bought + count).map(({ consume }) => consume);
    return [prices.at(-1)?.itemId, prices.reduce((sum, { itemCount }) => sum + Number(itemCount), 0)];
  }

  CheckRed(): void {
    // `false` while the ladder is closed, which matches neither phase, so both dots are set to 0.
    // At most one of them is lit at a time.
    const phase = this.IsOpen() && this.seasonType;
    const dots = RedDotManager.instance;
    dots.SetRedDotNum(
      RedDef.Red_Ladder_Arena_Classification,
      phase === SEASON_CLASSIFICATION ? this.placementsLeft : 0,
    );
    dots.SetRedDotNum(RedDef.Red_Ladder_Arena_Qualifying, phase === SEASON_QUALIFYING ? this.ticketCount : 0);
  }
}
