/*
 * Keeps the state of the arena's fund: whether it is bought, the claim status of its grades and
 * the overflow boxes. Requests go out when the function opens and whenever catchUpBy asks, and
 * nothing is sent while the function is closed. Whole states, answered or pushed, pass through
 * takeState, while claims report to the methods inherited from PointsFund.
 */
import type { FundRewardConfig } from "../../../config/records/shop.ts";
import { ClaimState } from "../../../game/common/tracks/ClaimState.ts";
import { DataCache, FunctionManager, FunctionOpenEnum, GameEvent, RedDef, registerModel } from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { FundArenaResult } from "../../../net/messages/funds.ts";
import { type Done, PointsFund } from "./PointsFund.ts";

/** The `type` of its grades among those of all funds. */
const ARENA_GRADES = 3;

/** The fund of the arena's warrior points, which is bought once. */
export class ArenaFundModel extends PointsFund<FundRewardConfig> {
  readonly changeEvent = GameEvent.ArenaFundChange;
  readonly redKeys = [RedDef.Red_Arena_FundBtn, RedDef.Red_PassCard_ArenaFund_GetAll] as const;
  fundBuy = false;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      // Opening is the moment to ask, since requests made before it were held back by IsOpen.
      if (id === FunctionOpenEnum.FUND_ARENA) this.C2SArenaFundInfo();
    });
    this.catchUpBy(() => this.C2SArenaFundInfo());
  }

  override AddNetListener(): void {
    // The numbers stay literal types, so a built name that ProtoCmdData lacks is an error when
    // compiling.
    for (const request of [9, 10, 11, 12, 17] as const)
      this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_29_${request}`]);
    this.RegisterNetListener(ProtoCmdData.CMD_29_52, this.takeState);
    this.RegisterNetListener(ProtoCmdData.CMD_29_54, this.takeOverflow);
  }

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.FUND_ARENA);
  }

  getConfigList(): FundRewardConfig[] {
    // The table holds the grades of several funds; without the filter, the indexes of GetAutoIndex
    // would not fit this fund's list.
    return DataCache.tables.TbFundRewardConfig.getDataList().filter(({ type }) => type === ARENA_GRADES);
  }

  /** The list's entry to begin at: the first base reward to claim, else the boxes if one is ready. */
  GetAutoIndex(): number {
    const grades = this.getConfigList();
    // A grade without a status is passed over. Extra rewards aren't looked at, so one that waits
    // alone doesn't move the list.
    const first = grades.findIndex(({ id }) => this.arenaFundStatusDic.get(id)?.baseStatus === ClaimState.CLAIMABLE);
    // The test must let 0 through, as the first grade is a valid result; findIndex gives -1 when
    // there is none.
    if (first >= 0) return first;
    // The boxes stand after the last grade: with 30 grades at 0 to 29 their entry is 30. With
    // nothing to claim the result is 0, the top.
    return this.overflowCount > 0 ? grades.length : 0;
  }

  C2SArenaFundInfo(onDone?: Done): void {
    // onDone isn't called when the fund is closed, because the request is then not sent. The
    // claims below keep to the same rule.
    if (this.IsOpen()) ProtoService.C2S_29_9((state) => this.takeState(state, onDone));
  }
  C2SArenaFundBaseReceive(configId: number, onDone?: Done): void {
    // The second argument tells claimed which half of the grade was taken: true for base, false
    // for extra.
    if (this.IsOpen()) ProtoService.C2S_29_10({ value: configId }, () => this.claimed(configId, true, onDone));
  }
  C2SArenaFundExtraReceive(configId: number, onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_29_11({ value: configId }, () => this.claimed(configId, false, onDone));
  }
  C2SArenaFundAllReceive(onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_29_12(() => this.claimedAll(onDone));
  }
  C2SArenaFundOverflowReceive(onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_29_17((boxes) => this.takeOverflow(boxes, onDone));
  }

  private takeState(state: FundArenaResult, onDone?: Done): void {
    // A state without the field means not bought, so an earlier true doesn't survive it.
    this.fundBuy = state.buy ?? false;
    this.takeStatuses(state.itemStatus);
    // onDone goes with the last step, after the purchase and the statuses are stored, so its
    // caller sees them up to date.
    this.takeOverflow(state, onDone);
  }
}

registerModel(ArenaFundModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ArenaFundModel: ArenaFundModel;
  }
}
