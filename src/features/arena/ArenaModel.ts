import { PrivilegeEnum } from "../../config/enums.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { privilege } from "../../game/common/privileges.ts";
import {
  BaseModel,
  DataCache,
  DateHelper,
  GameEvent,
  GeneralItemId,
  models,
  type OnError,
  type OnOk,
  RedDef,
  RedDotManager,
  registerModel,
  ServerService,
  vemo,
} from "../../game/kit.ts";
import { Arena_Challenge_CMD, Arena_Complete_CMD } from "../../net/commands/arena.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import type {
  ArenaChallengeResult,
  ArenaCompleteParam,
  ArenaCompleteResult,
  ArenaInfoResult,
  ArenaMatchInfoResult,
  ArenaMatchResult,
  ArenaRecordInfoResult,
  BattlePlayerResult,
  BattleVideo,
  SucceedResponse,
} from "../../net/messages/index.ts";
import { ArenaService } from "./ArenaService.ts";

/** Days and weeks are settled half an hour before they end. */
const SETTLED_EARLY_SECONDS = 1800;
const SETTLEMENT_TIMER = "ArenaModel.remainTimeUpdate";

function untilSettlement(periodEnd: number, days: number): number {
  const left = DateHelper.secondsUntil(periodEnd) - SETTLED_EARLY_SECONDS;
  return left < 0 ? left + days * DateHelper.daySeconds : left;
}

/** The player's standing in the arena. The videos of all fights between players come in here, whoever began them. */
export class ArenaModel extends BaseModel {
  /** None until the arena has been opened. */
  info: ArenaInfoResult | undefined = undefined;
  challengeResult: ArenaChallengeResult | undefined = undefined;
  /** A fight of the ladder has been started. */
  isFought = false;
  /** The opponent who was challenged last. */
  currMatchInfo: ArenaMatchResult | undefined = undefined;
  readonly challengePropertyAutoMaxCount = 3;
  private readonly starts = new RequestLine(Arena_Challenge_CMD.id);
  private readonly reports = new RequestLine(Arena_Complete_CMD.id);

  override Setup(): void {
    vemo.message.on(GameEvent.BackpackDataUpdate, this.onBackpack, this);
    this.onBackpack();
  }

  override Dispose(): void {
    vemo.message.off(GameEvent.BackpackDataUpdate, this.onBackpack, this);
    VTimer.instance.CancelTimer(SETTLEMENT_TIMER);
  }

  // Tickets

  get currChallengePropertyCount(): bigint {
    return models.LoginModel.getBackItemById(GeneralItemId.CHALLENGE);
  }
  get ticketCeiling(): number {
    return this.challengePropertyAutoMaxCount + privilege(PrivilegeEnum.CHALLENGE_LIMIT);
  }
  isChallengePropertyCountMax(): boolean {
    return this.currChallengePropertyCount >= this.ticketCeiling;
  }

  /** The last row's id says how many may be bought, but none is sold without a row for its price. */
  get residueBuyCount(): number {
    const rows = DataCache.tables.TbArenaShop.getDataList();
    return Math.max(0, Math.min(rows.at(-1)?.id ?? 0, rows.length) - (this.info?.buyCount ?? 0));
  }
  /** In diamonds, for the next so many. */
  priceOf(count: number): number {
    const bought = this.info?.buyCount ?? 0;
    const rows = DataCache.tables.TbArenaShop.getDataList().slice(bought, bought + count);
    return rows.reduce((sum, { consume }) => sum + Number(consume.itemCount), 0);
  }
  changeData_buyCount(count: number): void {
    if (this.info) this.info.buyCount = (this.info.buyCount ?? 0) + count;
  }

  CheckRed(key: string): void {
    RedDotManager.instance.SetRedDotNum(key, Number(this.currChallengePropertyCount));
  }
  private onBackpack(): void {
    this.CheckRed(RedDef.Arena_EnterBtn);
  }

  // Seconds until the settlements

  getTodayRewardRemainTime(): number {
    return untilSettlement(DateHelper.getNextDayZeroTime(), 1);
  }
  getSeasonRewardRemainTime(): number {
    return untilSettlement(DateHelper.getNextWeekZeroTime(), 7);
  }

  // Requests

  infoReq(onOk?: OnOk<ArenaInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(ArenaService.info(), onOk, onErr);
  }
  buyReq(count: number, onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(ArenaService.buy({ value: count }), onOk, onErr);
  }
  matchReq(onOk?: OnOk<ArenaMatchInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(ArenaService.match(), onOk, onErr);
  }
  /** Without an answer the ticket is spent and the fight is decided, but nothing is left that could be watched. */
  challengeReq(targetId: bigint, onOk: (result?: ArenaChallengeResult) => void, onErr?: OnError): void {
    // A video that an earlier fight has left must not be shown for this one.
    vemo.message.dispatchEvent(GameEvent.ClearPVPBattleVideo);
    const tickets = new Map([[GeneralItemId.CHALLENGE, this.currChallengePropertyCount]]);
    this.starts.start<ArenaChallengeResult>(
      (...callbacks) => ServerService.reqUnique(ArenaService.challenge(targetId), ...callbacks),
      (tell) => models.LoginModel.askIfSpent(tickets, tell),
      onOk,
      onErr,
    );
  }
  /** Who has won a fight that nobody could watch, the server alone knows. */
  completeUnseen(targetId: bigint, onOk: (result: ArenaCompleteResult) => void): void {
    const request = ArenaService.complete(this.getArenaCompleteParam(targetId, false, 0n));
    this.reports.order<ArenaCompleteResult>(
      (...callbacks) => ServerService.reqUnique(request, ...callbacks),
      (result) => result && onOk(result),
    );
  }
  /** The end of a fight. When the answer was lost with the connection, its result has no scores. */
  completeReq(
    targetId: bigint,
    win: boolean,
    damage: bigint,
    onOk: (result: ArenaCompleteResult) => void,
    onRefused?: () => void,
  ): void {
    const request = ArenaService.complete(this.getArenaCompleteParam(targetId, win, damage));
    const player = this.challengeResult?.battlePlayerResult?.briefPlayer;
    this.reports.order<ArenaCompleteResult>(
      (...callbacks) => ServerService.reqUnique(request, ...callbacks),
      (result) => {
        if (result) return onOk(result);
        // Nobody has heard of the end yet, which has changed the scores.
        const seen = { win, player };
        this.completeRet(seen);
        onOk(seen);
      },
      onRefused,
    );
  }
  getArenaCompleteParam(targetId: bigint, win: boolean, damage: bigint): ArenaCompleteParam {
    return { targetId, win, damage };
  }
  recordReq(onOk?: OnOk<ArenaRecordInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(ArenaService.record(), onOk, onErr);
  }
  battlePlayerByIdReq(playerId: bigint, onOk?: OnOk<BattlePlayerResult>, onErr?: OnError): void {
    ServerService.reqUnique(ArenaService.battlePlayerById(playerId), onOk, onErr);
  }
  PKSelf(onOk?: OnOk<SucceedResponse>, onErr?: OnError): void {
    ServerService.reqUnique(ArenaService.PKSelf(), onOk, onErr);
  }

  // Answers

  infoRet(info: ArenaInfoResult): void {
    this.info = info;
    VTimer.instance.SetTimer(SETTLEMENT_TIMER, () =>
      vemo.message.dispatchEvent(GameEvent.ArenaRewardCD, this.getTodayRewardRemainTime()),
    );
  }
  challengeRet(result: ArenaChallengeResult): void {
    this.challengeResult = result;
    vemo.message.dispatchEvent(GameEvent.ArenaChallenge, result);
  }
  completeRet(result: ArenaCompleteResult): void {
    vemo.message.dispatchEvent(GameEvent.ArenaComplete, result);
  }
  PlayPVP(video: BattleVideo): void {
    vemo.message.dispatchEvent(GameEvent.OnReceiveBattleVideo, video);
  }
}

registerModel(ArenaModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    ArenaModel: ArenaModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.ArenaComplete]: ArenaCompleteResult;
    [GameEvent.ArenaRewardCD]: number;
  }
}
