import { ShopEnum } from "../../../config/enums.ts";
import { LuckyGachaponEnum as Kind } from "../../../config/openEnums.ts";
import type {
  LuckyGachaponCountReward,
  LuckyGachaponMission,
  LuckyGachaponReward,
} from "../../../config/records/lottery.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { planOf } from "../../../game/activities/plans.ts";
import { ItemTraceEnum } from "../../../game/common/itemTrace.ts";
import {
  BaseModel,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  type ItemAmount,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { LuckyGachapon_SelectReward_SubCMD } from "../../../net/commands/activities.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import type { LuckyGachaponDto, LuckyGachaponRollDto } from "../../../net/messages/activities.ts";
import type { MissionItemDto, MissionItemMapDto } from "../../../net/messages/common.ts";
import { goodsOnSale } from "../../offers/shared.ts";
import { isSameAmount, rewardsOf, Winnings } from "../shared/prizes.ts";
import { Ring } from "../shared/WinnerMarquee.ts";
import { LuckyGachaponService as service } from "./LuckyGachaponService.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LuckyGachaponModel: LuckyGachaponModel;
  }
}

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The number of draws. */
    [GameEvent.LuckyGachaponStartAnimation]: number;
  }
}

const { LUCKY_GACHAPON } = FunctionOpenEnum;
const COIN = GeneralItemId.LUCKY_GACHAPON_COIN;
const OPENED_KEY = "LuckyGachaponOpen";
const MOST_ROLLS = 10;

export const isLimited = ({ type }: LuckyGachaponReward): boolean =>
  type === Kind.LIMIT_COUNT || type === Kind.LIMIT_COUNT_1;

const sumOf = <T>(rows: readonly T[], amountOf: (row: T) => number): number =>
  rows.reduce((sum, row) => sum + amountOf(row), 0);

function ofThePlan<T extends { readonly plan: number }>(table: { getDataList(): readonly T[] }): T[] {
  const plan = planOf(LUCKY_GACHAPON, "OPERATE");
  return table.getDataList().filter((row) => row.plan === plan);
}

/** A wheel of fifteen slots that is played with coins. All rows are those of the activity's present plan. */
export class LuckyGachaponModel extends BaseModel {
  luckyGachaponInfo: LuckyGachaponDto = {};
  isSkipAnimation = false;
  /** The rows that the last draw has won, in its order. */
  cfgIds: readonly number[] = [];
  readonly winnings = new Winnings();
  /** What the player has picked and the server hasn't answered yet, by the big prize's row. */
  private readonly picks = new Map<number, number>();
  private readonly choices = new RequestLine(LuckyGachapon_SelectReward_SubCMD.id);
  private readonly marquee = new Ring();
  private isFirstCoinCheck = true;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, (_event, change) => {
      if (change?.newData?.has(COIN)) this.checkCoinRed();
    });
  }

  isLuckyGachaponOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(LUCKY_GACHAPON, "OPERATE");
  }

  get endTime(): bigint {
    return ActivityManager.instance.GetActivityInfo(LUCKY_GACHAPON, "OPERATE")?.endTime ?? 0n;
  }

  // The plan

  /** The wheel's slots. The first is the big prize. */
  get rewardCfg(): LuckyGachaponReward[] {
    return ofThePlan(DataCache.tables.TbLuckyGachaponReward);
  }
  get countRewardCfg(): LuckyGachaponCountReward[] {
    return ofThePlan(DataCache.tables.TbLuckyGachaponCountReward);
  }
  get missionCfg(): LuckyGachaponMission[] {
    return ofThePlan(DataCache.tables.TbLuckyGachaponMission);
  }
  get packs(): ShopGoods[] {
    const plan = planOf(LUCKY_GACHAPON, "OPERATE");
    return goodsOnSale(ShopEnum.SHOP_211).filter(({ activityPlan }) => activityPlan === plan);
  }

  getFloorCountByType(kind: Kind): number {
    return this.rowsOf(kind)[0]?.floor ?? 0;
  }

  getRateByType(kind: Kind): number {
    const all = sumOf(this.rewardCfg, ({ weight }) => weight);
    return all && sumOf(this.rowsOf(kind), ({ weight }) => weight) / all;
  }

  /** The row's place on the wheel, from 1 on; 0 when it has none. */
  getIndexById(id: number): number {
    return this.rewardCfg.findIndex((row) => row.id === id) + 1;
  }

  isNeedShake(gained: ItemAmount): boolean {
    const slot = this.rewardCfg.find((row, index) =>
      (index === 0 ? row.selectRewards : [row.reward]).some((item) => item && isSameAmount(item, gained)),
    );
    return slot?.rewardTip === 1;
  }

  // The big prize

  optionalSelectIndex({ id, selectRewards }: LuckyGachaponReward): number {
    const index = this.picks.get(id) ?? this.luckyGachaponInfo.selectIdxMap?.get(id) ?? 0;
    return selectRewards[index] ? index : 0;
  }

  pick({ id }: LuckyGachaponReward, index: number): void {
    this.picks.set(id, index);
  }

  get bigPrize(): ItemAmount | undefined {
    const [row] = this.rewardCfg;
    return row?.selectRewards[this.optionalSelectIndex(row)];
  }

  // The player's round

  get accumulateCount(): number {
    return this.luckyGachaponInfo.accumulateCount ?? 0;
  }

  getReceiveCountById(id: number): number {
    return this.luckyGachaponInfo.countMap?.get(id) ?? 0;
  }

  remainOf({ id, limitCount }: LuckyGachaponReward): number {
    return limitCount - this.getReceiveCountById(id);
  }

  /** Whether a limited prize of that kind can still be won. */
  isLeft(kind: Kind): boolean {
    return sumOf(this.rowsOf(kind), (row) => this.remainOf(row)) > 0;
  }

  /** Until a limited prize is certain; when the lesser ones are used up, until the big one is. */
  get drawsToGuarantee(): number {
    const kind = this.isLeft(Kind.LIMIT_COUNT) ? Kind.LIMIT_COUNT : Kind.LIMIT_COUNT_1;
    return Math.max(1, this.getFloorCountByType(kind) - (this.luckyGachaponInfo.floorCountMap?.get(kind) ?? 0));
  }

  /** Where the light stops for the last draw. A row that isn't on the wheel gets no spin. */
  get targets(): number[] {
    return this.cfgIds.map((id) => this.getIndexById(id)).filter((target) => target > 0);
  }

  getAccumulateRewardHasReceived(id: number): boolean {
    return this.luckyGachaponInfo.accumulateReceived?.includes(id) ?? false;
  }

  getMissionInfoByMissionId(id: number): MissionItemDto | undefined {
    return this.missions.get(id);
  }

  getNewMarquee(): LuckyGachaponRollDto | undefined {
    return this.marquee.next(this.luckyGachaponInfo.rollMsgs);
  }

  // Requests

  infoReq(): void {
    if (!this.isLuckyGachaponOpen()) return;
    ServerService.reqUnique(service.luckyGachaponInfo(), (info) => {
      this.luckyGachaponInfo = info;
      this.checkMissionRed();
      this.checkAccumulateRed();
      if (this.isFirstCoinCheck) this.checkCoinRed();
      this.isFirstCoinCheck = false;
      setDot(RedDef.Red_LuckyGachapon_Open, vemo.storage.getNumber(OPENED_KEY) !== 1);
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponMissionStatusUpdate);
      // The answer to a draw may have been lost.
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponDrawBack);
    });
  }

  /** What is won waits in `winnings`. */
  luckyGachaponDrawReq(count: number, onDone: () => void): void {
    ServerService.reqUnique(service.luckyGachaponDraw({ value: count }), ({ cfgIds = [], propResults, ...info }) => {
      this.updateInfo(info);
      this.cfgIds = cfgIds;
      this.winnings.hold(rewardsOf(propResults, ItemTraceEnum.LUCKY_GACHAPON_DRAW));
      onDone();
      this.checkAccumulateRed();
    });
  }

  /** The wheel shows the pick at once, and what the server pays from its answer on. So that has to come. */
  luckyGachaponSelectRewardReq(bigPrize: LuckyGachaponReward): void {
    const { id } = bigPrize;
    const index = this.optionalSelectIndex(bigPrize);
    const request = service.luckyGachaponSelectReward({ values: [id, index] });
    const forget = (): void => {
      if (this.picks.get(id) === index) this.picks.delete(id);
    };
    const onTaken = (): void => {
      this.updateInfo({ selectIdxMap: new Map(this.luckyGachaponInfo.selectIdxMap).set(id, index) });
      forget();
    };
    const onRefused = (): void => {
      forget();
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponOptionalSelect);
    };
    this.choices.order((...callbacks) => ServerService.reqUnique(request, ...callbacks), onTaken, onRefused);
  }

  luckyGachaponCountReceiveReq(id: number): void {
    ServerService.reqUnique(service.luckyGachaponCountReceive({ value: id }), () => {
      this.updateInfo({ accumulateReceived: [...(this.luckyGachaponInfo.accumulateReceived ?? []), id] });
      this.checkAccumulateRed();
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponGetAccumulateSuccess);
    });
  }

  luckyGachaponMissionReceiveReq(id: number): void {
    ServerService.reqUnique(service.luckyGachaponMissionReceive({ value: id }), () => {
      this.changeMissions([[id, { ...this.missions.get(id), status: "REWARD" }]]);
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponGetMissionSuccess);
    });
  }

  /** From now until the close notice the server tells of limited wins. */
  luckyGachaponOpenReq(): void {
    ServerService.reqUnique(service.luckyGachaponOpen());
  }
  luckyGachaponCloseReq(): void {
    ServerService.reqUnique(service.luckyGachaponClose());
  }

  // Pushes

  luckyGachaponMissionUpdateRet({ itemMap }: MissionItemMapDto): void {
    this.changeMissions(itemMap ?? []);
    vemo.message.dispatchEvent(GameEvent.LuckyGachaponMissionStatusUpdate);
  }

  luckyGachaponMarqueeUpdateRet(roll: LuckyGachaponRollDto): void {
    this.updateInfo({ rollMsgs: [...(this.luckyGachaponInfo.rollMsgs ?? []), roll].slice(-MOST_ROLLS) });
  }

  // Red dots

  markOpened(): void {
    vemo.storage.set(OPENED_KEY, 1);
    setDot(RedDef.Red_LuckyGachapon_Open, false);
    setDot(RedDef.Red_LuckyGachapon_Coin, false);
  }

  private checkCoinRed(): void {
    setDot(RedDef.Red_LuckyGachapon_Coin, PlayerHelper.checkEnough(COIN));
  }

  private checkMissionRed(): void {
    const isFinished = [...this.missions.values()].some(({ status }) => status === "FINISH");
    setDot(RedDef.Red_LuckyGachapon_Mission_Item, isFinished);
  }

  private checkAccumulateRed(): void {
    const isWaiting = ({ id, count }: LuckyGachaponCountReward): boolean =>
      count <= this.accumulateCount && !this.getAccumulateRewardHasReceived(id);
    setDot(RedDef.Red_LuckyGachapon_Accumulate, this.countRewardCfg.some(isWaiting));
  }

  /** What an answer leaves out stays as it was. */
  private updateInfo(changed: LuckyGachaponDto): void {
    const present = Object.entries(changed).filter(([, value]) => value);
    this.luckyGachaponInfo = { ...this.luckyGachaponInfo, ...Object.fromEntries(present) };
  }

  private get missions(): ReadonlyMap<number, MissionItemDto> {
    return this.luckyGachaponInfo.missionItemMapInfo?.itemMap ?? new Map();
  }

  private changeMissions(changed: Iterable<readonly [number, MissionItemDto]>): void {
    this.updateInfo({ missionItemMapInfo: { itemMap: new Map([...this.missions, ...changed]) } });
    this.checkMissionRed();
  }

  private rowsOf(kind: Kind): LuckyGachaponReward[] {
    return this.rewardCfg.filter(({ type }) => type === kind);
  }
}

registerModel(LuckyGachaponModel);
