import { ClaimState, hasClaim, trackOf } from "../../../game/common/tracks/ClaimState.ts";
import {
  BaseModel,
  byKey,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type ItemAmount,
  registerModel,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { FundBuyAndStatus, FundPlayerTollgateResult, FundStepStatus } from "../../../net/messages/funds.ts";
import { extraRewardsOf, goodsIdOf, TIERS, type Tier, tiers } from "./funds.ts";

const FIRST_TIER = 4;

/** The fund that follows the idle battle, in three tiers that are sold one by one. */
export class PassCardTollgateFundModel extends BaseModel {
  tollgateFundInfo: FundPlayerTollgateResult | undefined;
  private selected: Tier = FIRST_TIER;

  override AddNetListener(): void {
    const { CMD_29_18, CMD_29_19, CMD_29_20, CMD_29_21, CMD_29_55 } = ProtoCmdData;
    for (const request of [CMD_29_18, CMD_29_19, CMD_29_20, CMD_29_21]) this.RegisterNetListener<unknown>(request);
    this.RegisterNetListener(CMD_29_55, this.S2CTollgateFundPush);
  }

  get curSelectType(): Tier {
    return this.selected;
  }
  set curSelectType(tier: Tier) {
    this.selected = tier;
    vemo.message.dispatchEvent(GameEvent.PassCardTollgateFundChangeSelect);
  }

  isTollgateFundOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.FUND_TOLLGATE);
  }

  /** A tier is offered when the last step of the one before is reached. */
  getFundIsOpen(tier: Tier): boolean {
    if (!this.tierOf(tier - 1)) return true;
    const last = this.statusesOf(tier - 1).at(-1)?.baseStatus;
    return last === ClaimState.CLAIMABLE || last === ClaimState.CLAIMED;
  }

  getRedTabType(): Tier {
    return TIERS.find((tier) => this.statusesOf(tier).some(hasClaim)) ?? FIRST_TIER;
  }

  // The selected tier

  getCurSelectGoodsId(): number {
    return goodsIdOf(tiers[this.selected]);
  }
  getCurSelectIsBuy(): boolean {
    return this.tierOf(this.selected)?.buy ?? false;
  }
  getRewardStatus(stepId: number, isBase: boolean): ClaimState {
    return this.tierOf(this.selected)?.status?.get(stepId)?.[trackOf(isBase)] ?? ClaimState.NOT_YET;
  }
  getActivateRewardsList(): ItemAmount[] {
    return extraRewardsOf(this.selected);
  }
  getAutoScrollIndex(): number {
    return Math.max(0, this.statusesOf(this.selected).findIndex(hasClaim));
  }

  // Requests. Any answer to a claim means that it is paid.

  tollgateFundInfoReq(onDone?: () => void): void {
    if (!this.isTollgateFundOpen()) return;
    ProtoService.C2S_29_18((info) => {
      this.tollgateFundInfo = info;
      this.checkRed();
      onDone?.();
    });
  }
  reload(): void {
    if (this.tollgateFundInfo) this.tollgateFundInfoReq(() => this.tellChange());
  }
  tollgateFundReceiveBaseRewardReq(stepId: number, onDone?: () => void): void {
    ProtoService.C2S_29_19({ value: stepId }, this.markingStep(stepId, true, onDone));
  }
  tollgateFundReceiveExtraRewardReq(stepId: number, onDone?: () => void): void {
    ProtoService.C2S_29_20({ value: stepId }, this.markingStep(stepId, false, onDone));
  }
  tollgateFundReceiveAllRewardReq(tier: Tier, onDone?: () => void): void {
    ProtoService.C2S_29_21({ value: tier }, () => {
      for (const status of this.statusesOf(tier)) {
        if (status.baseStatus === ClaimState.CLAIMABLE) status.baseStatus = ClaimState.CLAIMED;
        if (status.extraStatus === ClaimState.CLAIMABLE) status.extraStatus = ClaimState.CLAIMED;
      }
      this.tellChange();
      onDone?.();
    });
  }

  S2CTollgateFundPush(info: FundPlayerTollgateResult): void {
    this.tollgateFundInfo = info;
    this.tellChange();
  }

  checkRed(): void {
    for (const tier of TIERS) setDot(tiers[tier].redKey, this.statusesOf(tier).some(hasClaim));
  }

  private markingStep(stepId: number, isBase: boolean, onDone: (() => void) | undefined): () => void {
    const tier = this.selected;
    return () => {
      const status = this.tierOf(tier)?.status?.get(stepId);
      if (status) status[trackOf(isBase)] = ClaimState.CLAIMED;
      this.tellChange();
      onDone?.();
    };
  }

  private tellChange(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.PassCardTollgateFundInfoChange);
  }

  private tierOf(tier: number): FundBuyAndStatus | undefined {
    return this.tollgateFundInfo?.buyAndStatus?.get(tier);
  }
  /** By ascending step id. */
  private statusesOf(tier: number): FundStepStatus[] {
    return byKey(this.tierOf(tier)?.status).map(([, status]) => status);
  }
}

registerModel(PassCardTollgateFundModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    PassCardTollgateFundModel: PassCardTollgateFundModel;
  }
}
