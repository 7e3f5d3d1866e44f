/*
 * Keeps the state of the ladder's fund and sends its requests. Answers and pushes of the whole
 * state both go through takeState, which stores the dto and hands statuses and boxes on to the
 * methods inherited from PointsFund. The plan in the dto decides which rewards are listed, and the
 * day of the activity which step is on sale. Each request is held back unless the fund is open.
 */
import type { FundCrossArenaBuy, FundCrossArenaReward } from "../../../config/records/arena.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import {
  DataCache,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  RedDef,
  registerModel,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { ActivityStatusPush } from "../../../net/messages/activities.ts";
import type { FundCrossArenaDto, FundCrossArenaOverflowDto } from "../../../net/messages/funds.ts";
import { type Done, PointsFund } from "./PointsFund.ts";

const { FUND_ARENA_CROSS } = FunctionOpenEnum;

/** The fund of the ladder's knight points: an activity whose rounds have plans, sold in steps from day to day. */
export class ArenaCrossFundModel extends PointsFund<FundCrossArenaReward> {
  readonly changeEvent = GameEvent.ArenaCrossFundChange;
  readonly redKeys = [RedDef.Red_Arena_CrossFundBtn, RedDef.Red_PassCard_CrossArenaFund_GetAll] as const;
  fundDto: FundCrossArenaDto | undefined = undefined;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.ActivityOpenChanged, (_event, id) => {
      // The event tells of other activities too; their changes don't touch this fund's red dots.
      if (id === FUND_ARENA_CROSS) this.checkRed();
    });
    // A new day tells of the activity, which asks.
    this.catchUpBy(() => this.C2SArenaCrossFundInfo(), { daily: false });
  }

  override AddNetListener(): void {
    // The const list keeps the numbers as literal types, so each built name is checked as a key of
    // ProtoCmdData.
    for (const request of [13, 14, 15, 16, 22] as const)
      this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_29_${request}`]);
    this.RegisterNetListener(ProtoCmdData.CMD_29_53, this.takeState);
    this.RegisterNetListener(ProtoCmdData.CMD_29_56, this.takeOverflow);
  }

  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(FUND_ARENA_CROSS, "SELF");
  }
  IsOpen(): boolean {
    // Without an activity the end counts as 0, which lies in the past, so the fund is closed even
    // if its function is unlocked.
    return FunctionManager.instance.IsOpen(FUND_ARENA_CROSS) && (this.activity?.endTime ?? 0n) > DateHelper.getTime();
  }
  /** 1 on the activity's first day. */
  getOpenDay(): number {
    const { activity } = this;
    // 0 stands for no activity, and getAreanBuyConfigId relies on that to offer nothing.
    return activity ? DateHelper.GetOpenServerDay(activity.beginTime) : 0;
  }

  get planId(): number {
    // A missing state and a plan of 0 both count as plan 1, so rewards can be listed before the
    // first answer.
    return this.fundDto?.plan || 1;
  }
  getConfigList(): FundCrossArenaReward[] {
    return DataCache.tables.TbFundCrossArenaReward.getDataList().filter(({ plan }) => plan === this.planId);
  }

  // Steps of the purchase

  isBought(buyId: number): boolean {
    return this.fundDto?.buyIds?.includes(buyId) ?? false;
  }
  /** The first that isn't bought. */
  getAreanBuyConfigId(): number | undefined {
    // Without a running activity there is no next step, whatever buyIds still holds.
    if (this.getOpenDay() <= 0) return undefined;
    const ids = DataCache.tables.TbFundCrossArenaBuy.getDataList().map(({ id }) => id);
    // map has made a new array, so sorting it leaves the table's order alone. With ids 1, 2 and 3
    // and 1 bought, the result is 2.
    return ids.sort((a, b) => a - b).find((id) => !this.isBought(id));
  }
  /** That step, from its day on. */
  get stepOnSale(): FundCrossArenaBuy | undefined {
    const step = DataCache.tables.TbFundCrossArenaBuy.get(this.getAreanBuyConfigId() ?? 0);
    // A step with buyDay 3 isn't offered on day 2 but is from day 3 on. Later steps wait until
    // this one is bought, even when their day has come.
    return step && this.getOpenDay() >= step.buyDay ? step : undefined;
  }

  // Requests

  C2SArenaCrossFundInfo(onDone?: Done): void {
    // While the fund is closed nothing is sent and onDone isn't called, so a caller can't count on
    // it. The same holds for the claims below.
    if (this.IsOpen()) ProtoService.C2S_29_13((state) => this.takeState(state, onDone));
  }
  C2SArenaCrossFundBaseReceive(configId: number, onDone?: Done): void {
    // The answer's content isn't used; claimed gets the id and true for the base reward, false for
    // the extra one.
    if (this.IsOpen()) ProtoService.C2S_29_14({ value: configId }, () => this.claimed(configId, true, onDone));
  }
  C2SArenaCrossFundExtraReceive(configId: number, onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_29_15({ value: configId }, () => this.claimed(configId, false, onDone));
  }
  C2SArenaCrossFundAllReceive(onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_29_16(() => this.claimedAll(onDone));
  }
  C2SArenaCrossFundOverflowReceive(onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_29_22((boxes) => this.takeOverflow(boxes, onDone));
  }

  protected override takeOverflow(boxes: FundCrossArenaOverflowDto, onDone?: Done): void {
    // Boxes may be pushed before any state has come. They are dropped then, and takeState brings
    // them later; onDone is still called so that its caller isn't left waiting.
    if (this.fundDto) super.takeOverflow(boxes, onDone);
    else onDone?.();
  }

  private takeState(state: FundCrossArenaDto, onDone?: Done): void {
    // Read before the new dto is stored, because planId is derived from it and would already give
    // the new plan.
    const before = this.planId;
    this.fundDto = state;
    // What was left unclaimed in another plan would keep the red dot lit.
    if (this.planId !== before) this.arenaFundStatusDic.clear();
    this.takeStatuses(state.statusList);
    // Must come after fundDto is set, or the override above would drop the boxes. As the last step
    // it also takes onDone, so the caller hears when all is stored.
    this.takeOverflow(state, onDone);
  }
}

registerModel(ArenaCrossFundModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ArenaCrossFundModel: ArenaCrossFundModel;
  }
}
