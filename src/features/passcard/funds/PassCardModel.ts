import { ClaimState, hasClaim, trackOf } from "../../../game/common/tracks/ClaimState.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  GameEvent,
  type ItemAmount,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type { FundPlayerGradeResult, FundStepStatus, FundTreasureBoxResult } from "../../../net/messages/funds.ts";
import { PassCardEnum } from "../PassCardEnum.ts";
import { extraRewardsOf, type FundKind, funds, isFund } from "./funds.ts";
import { PassCardService } from "./PassCardService.ts";

const { GRADE_FUND, BOX_FUND } = PassCardEnum;

type FundState = FundPlayerGradeResult | FundTreasureBoxResult;

/** The grade fund and the box fund. The server tells their states whole; any answer to a claim means that it is paid. */
export class PassCardModel extends BaseModel {
  private readonly states = new Map<FundKind, FundState>();

  stateOf(kind: FundKind): FundState | undefined {
    return this.states.get(kind);
  }
  getRewardStatusById(stepId: number, kind: FundKind): FundStepStatus | undefined {
    return this.stateOf(kind)?.itemStatus?.find(({ configId }) => configId === stepId);
  }
  getActivateRewardsListByConfId(kind: PassCardEnum): ItemAmount[] {
    return isFund(kind) ? extraRewardsOf(kind) : [];
  }
  getRewardLvById(stepId: number): number {
    return DataCache.tables.TbFundRewardConfig.get(stepId)?.grade ?? 0;
  }

  infoReq(kind: FundKind, onDone?: () => void): void {
    ServerService.reqUnique(PassCardService[`${funds[kind].requests}Info`](), (state) => {
      this.states.set(kind, state);
      onDone?.();
      this.checkRed(kind);
    });
  }

  /** What is known already is asked for anew, and told as a push would be. */
  reload(): void {
    for (const kind of this.states.keys()) {
      this.infoReq(kind, () => vemo.message.dispatchEvent(funds[kind].changed, kind));
    }
  }

  /** Claims one track of a step, whose row tells the fund. */
  passCardFundGetBaseReq(stepId: number, isBase: boolean): void {
    const kind = DataCache.tables.TbFundRewardConfig.get(stepId)?.type ?? 0;
    if (isFund(kind)) this.claim(kind, stepId, isBase);
  }

  passCardFundGetAllReq(kind: PassCardEnum, onDone?: () => void, onNothing?: () => void): void {
    if (!isFund(kind)) return;
    if (!this.checkRed(kind)) return onNothing?.();
    ServerService.reqUnique(PassCardService[`${funds[kind].requests}GetAll`](), () => {
      this.updateFundDataAll(kind === GRADE_FUND);
      onDone?.();
      this.checkRed(kind);
    });
  }

  updateFundDataById(stepId: number, isBase: boolean, isGradeFund: boolean): void {
    const status = this.getRewardStatusById(stepId, isGradeFund ? GRADE_FUND : BOX_FUND);
    if (!status) return;
    status[trackOf(isBase)] = ClaimState.CLAIMED;
    vemo.message.dispatchEvent(GameEvent.PassCardFundRewardStatusChange);
  }

  updateFundDataAll(isGradeFund: boolean): void {
    const kind = isGradeFund ? GRADE_FUND : BOX_FUND;
    const { buy, itemStatus = [] } = this.stateOf(kind) ?? {};
    const progress = funds[kind].progress();
    for (const status of itemStatus) {
      if (this.getRewardLvById(status.configId ?? 0) > progress) continue;
      status.baseStatus = ClaimState.CLAIMED;
      if (buy) status.extraStatus = ClaimState.CLAIMED;
    }
  }

  // The grade fund by name

  get passCardGradeFundData(): FundState | undefined {
    return this.stateOf(GRADE_FUND);
  }
  passCardGradeFundInfoReq(onDone?: () => void): void {
    this.infoReq(GRADE_FUND, onDone);
  }
  passCardGradeFundGetBaseReq(stepId: number, onDone?: () => void): void {
    this.claim(GRADE_FUND, stepId, true, onDone);
  }
  passCardGradeFundGetExtraReq(stepId: number, onDone?: () => void): void {
    this.claim(GRADE_FUND, stepId, false, onDone);
  }
  passCardGradeFundGetAllReq(onDone?: () => void, onNothing?: () => void): void {
    this.passCardFundGetAllReq(GRADE_FUND, onDone, onNothing);
  }
  checkPassCardGradeFundRed(): boolean {
    return this.checkRed(GRADE_FUND);
  }
  PassCardFundPlayerGradeResultRet(state: FundState): void {
    this.onPush(GRADE_FUND, state);
  }

  // The box fund by name

  get passCardBoxFundData(): FundState | undefined {
    return this.stateOf(BOX_FUND);
  }
  passCardBoxFundInfoReq(onDone?: () => void): void {
    this.infoReq(BOX_FUND, onDone);
  }
  passCardBoxFundGetBaseReq(stepId: number, onDone?: () => void): void {
    this.claim(BOX_FUND, stepId, true, onDone);
  }
  passCardBoxFundGetExtraReq(stepId: number, onDone?: () => void): void {
    this.claim(BOX_FUND, stepId, false, onDone);
  }
  passCardBoxFundGetAllReq(onDone?: () => void, onNothing?: () => void): void {
    this.passCardFundGetAllReq(BOX_FUND, onDone, onNothing);
  }
  checkPassCardBoxFundRed(): boolean {
    return this.checkRed(BOX_FUND);
  }
  PassCardFundTreasureBoxResultRet(state: FundState): void {
    this.onPush(BOX_FUND, state);
  }

  private claim(kind: FundKind, stepId: number, isBase: boolean, onDone?: () => void): void {
    const request = PassCardService[`${funds[kind].requests}${isBase ? "GetBase" : "GetExtra"}`];
    ServerService.reqUnique(request({ value: stepId }), () => {
      this.updateFundDataById(stepId, isBase, kind === GRADE_FUND);
      onDone?.();
      this.checkRed(kind);
    });
  }

  private onPush(kind: FundKind, state: FundState): void {
    this.states.set(kind, state);
    this.checkRed(kind);
    vemo.message.dispatchEvent(funds[kind].changed, kind);
  }

  /** Answers whether something can be claimed, also while the closed function keeps the dot dark. */
  private checkRed(kind: FundKind): boolean {
    const { redKey, functionId } = funds[kind];
    const claimable = this.stateOf(kind)?.itemStatus?.some(hasClaim) ?? false;
    setDot(redKey, claimable && FunctionManager.instance.IsOpen(functionId));
    return claimable;
  }
}

registerModel(PassCardModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    PassCardModel: PassCardModel;
  }
}
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.PassCardGradeFundChange]: FundKind;
    [GameEvent.PassCardBoxFundChange]: FundKind;
  }
}
