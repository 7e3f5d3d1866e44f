/*
 * Keeps one `Pass` for each battle pass and forwards calls to it under separate names for the
 * active and the farm pass. Requests, answers and pushes reach the pass through `passOf`; it holds
 * the record, sets the red dots and dispatches the change events. The model itself adds what
 * concerns both: a reload after a purchase or when catching up, and the clearing at the end of a
 * round.
 */
import { BaseModel, GameEvent, type ItemAmount, models, registerModel } from "../../../game/kit.ts";
import type { MissionItemDto, MissionItemMapDto, PassCardResult } from "../../../net/messages/index.ts";
import { PassCardEnum } from "../PassCardEnum.ts";
import { type GradeRow, Pass } from "./Pass.ts";
import { ProxyPassCardDetailReward } from "./PassCardDetailRewardPage.ts";
import { ProxyPassCardDetailTask } from "./PassCardDetailTaskPage.ts";
import { ProxyPassCardDetail } from "./PassCardDetailWindow.ts";
import { isPass, type PassKind } from "./passes.ts";

const { PASS_CARD_ACTIVE: ACTIVE, PASS_CARD_FARM: FARM } = PassCardEnum;

/** The two battle passes. What either of them does is in `Pass`. */
export class PassCardDetailModel extends BaseModel {
  /**
   * The objects outlast the rounds: a round's end empties the record of a pass but keeps the pass,
   * so what `passOf` returned stays the current one.
   */
  private readonly passes = { [ACTIVE]: new Pass(ACTIVE), [FARM]: new Pass(FARM) };

  /** A buyer's rewards are due at once, whatever window he has bought in. */
  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.ShopGoodsBought, (_event, goodsId) => {
      for (const pass of Object.values(this.passes)) {
        // `goods` follows the running plan: under plan 2 it is the second goods of the pass's
        // shop, and buying the first one reloads nothing.
        if (pass.goods?.id === goodsId) this.askSoon(`Pass${pass.kind}`, () => pass.reload(), 0);
      }
    });
    // A new day tells of their activities, which ask.
    this.catchUpBy(() => this.reload(), { daily: false });
  }

  passOf(kind: PassKind): Pass {
    return this.passes[kind];
  }
  getGoodsId(shopId: number): number[] {
    return models.ShopModel.getGoodsByShopId(shopId, false).map(({ id }) => id);
  }
  /**
   * Undefined stands for a kind that is no battle pass or a mission the record lacks, 0 for a
   * record without missions.
   */
  getMissionStatus(kind: PassCardEnum, missionId: number): MissionItemDto | 0 | undefined {
    return isPass(kind) ? this.passOf(kind).missionStatus(missionId) : undefined;
  }

  /**
   * A pass without a record is passed over, so this doesn't replace the first `infoReq`.
   */
  reload(): void {
    for (const pass of Object.values(this.passes)) pass.reload();
  }

  /** Without a record the pass lights no dot, and the list doesn't open it. */
  endRound(kind: PassKind): void {
    // The windows go first, so that they aren't left open over a pass without a record.
    this.CloseView();
    const pass = this.passOf(kind);
    pass.record = undefined;
    // Must follow the clearing of the record: the dots are worked out from it, and would be lit
    // again by the old one.
    pass.checkAllRed();
  }

  /** Whichever pass they show. */
  CloseView(): void {
    ProxyPassCardDetailTask.Close();
    ProxyPassCardDetailReward.Close();
    ProxyPassCardDetail.Close();
  }

  // The active pass by name

  get passCardActiveInfo(): PassCardResult | undefined {
    // Undefined until the first answer, and again after the round's end.
    return this.passOf(ACTIVE).record;
  }
  isPassCardActiveOpen(): boolean {
    return this.passOf(ACTIVE).isOpen;
  }
  /**
   * Filtered anew at each call by the running plan, which counts as 1 while the activity names
   * none.
   */
  getActiveRewardCfg(): GradeRow[] {
    return this.passOf(ACTIVE).grades;
  }
  /**
   * Covers all grades of the plan, including those not reached.
   */
  getActiveActivateExtraDataList(): ItemAmount[] {
    return this.passOf(ACTIVE).specialRewards;
  }
  getActiveMissionStatus(missionId: number): MissionItemDto | 0 | undefined {
    return this.passOf(ACTIVE).missionStatus(missionId);
  }
  /**
   * True for a mission open to everyone; one kept for buyers needs the shop's count or the
   * record's `buy`.
   */
  getActiveSpecialMissionCanGetById(missionId: number): boolean {
    return this.passOf(ACTIVE).mayClaim(missionId);
  }
  /**
   * While the activity is closed nothing is sent, and `onDone` isn't called.
   */
  passCardActiveInfoReq(onDone?: () => void): void {
    this.passOf(ACTIVE).infoReq(onDone);
  }
  passCardActiveGetTaskReq(missionId: number, onDone?: () => void): void {
    this.passOf(ACTIVE).claimMission(missionId, onDone);
  }
  /**
   * `onDone` runs when the answer is merged, but before the dot and the event follow.
   */
  passCardActiveGetRewardReq(onDone?: () => void): void {
    this.passOf(ACTIVE).claimRewards(onDone);
  }
  passCardActiveGetBoxReq(onDone?: () => void): void {
    this.passOf(ACTIVE).claimBox(onDone);
  }
  /**
   * An answer with a grade replaces the numbers and keeps the maps it leaves out: `{ grade: 4 }`
   * over `{ grade: 3, boxCount: 2 }` drops the box count, which then reads as 0. `{ boxCount: 1 }`
   * alone would keep grade 3.
   */
  updateActiveInfo(answer: PassCardResult): void {
    this.passOf(ACTIVE).merge(answer);
  }
  /**
   * Overwrites the missions by id and keeps the others; a push that comes before the record is
   * dropped.
   */
  PassCardActiveMissionChangeRet(push: MissionItemMapDto): void {
    this.passOf(ACTIVE).onMissionPush(push);
  }
  checkPassCardActiveAllRed(): void {
    this.passOf(ACTIVE).checkAllRed();
  }
  /**
   * Lit by a finished mission only if the player may claim it and the pass's function is open.
   */
  checkPassCardActiveTaskRed(): void {
    this.passOf(ACTIVE).checkTaskRed();
  }
  checkPassCardActiveRewardRed(): void {
    this.passOf(ACTIVE).checkRewardRed();
  }
  checkPassCardActiveBoxRed(): void {
    this.passOf(ACTIVE).checkBoxRed();
  }

  // The farm pass by name

  get passCardFarmInfo(): PassCardResult | undefined {
    return this.passOf(FARM).record;
  }
  isPassCardFarmOpen(): boolean {
    return this.passOf(FARM).isOpen;
  }
  getFarmRewardCfg(): GradeRow[] {
    return this.passOf(FARM).grades;
  }
  getFarmActivateExtraDataList(): ItemAmount[] {
    return this.passOf(FARM).specialRewards;
  }
  getFarmMissionStatus(missionId: number): MissionItemDto | 0 | undefined {
    return this.passOf(FARM).missionStatus(missionId);
  }
  getFarmSpecialMissionCanGetById(missionId: number): boolean {
    return this.passOf(FARM).mayClaim(missionId);
  }
  /**
   * Fills the farm pass's own record; the active one is untouched.
   */
  passCardFarmInfoReq(onDone?: () => void): void {
    this.passOf(FARM).infoReq(onDone);
  }
  passCardFarmGetTaskReq(missionId: number, onDone?: () => void): void {
    this.passOf(FARM).claimMission(missionId, onDone);
  }
  passCardFarmGetRewardReq(onDone?: () => void): void {
    this.passOf(FARM).claimRewards(onDone);
  }
  passCardFarmGetBoxReq(onDone?: () => void): void {
    this.passOf(FARM).claimBox(onDone);
  }
  updateFarmInfo(answer: PassCardResult): void {
    this.passOf(FARM).merge(answer);
  }
  PassCardFarmMissionChangeRet(push: MissionItemMapDto): void {
    this.passOf(FARM).onMissionPush(push);
  }
  checkPassCardFarmAllRed(): void {
    this.passOf(FARM).checkAllRed();
  }
  checkPassCardFarmTaskRed(): void {
    this.passOf(FARM).checkTaskRed();
  }
  checkPassCardFarmRewardRed(): void {
    this.passOf(FARM).checkRewardRed();
  }
  checkPassCardFarmBoxRed(): void {
    this.passOf(FARM).checkBoxRed();
  }
}

registerModel(PassCardDetailModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    PassCardDetailModel: PassCardDetailModel;
  }
}
/**
 * These events carry the kind of pass, which `Pass` hands over when it dispatches them.
 */
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.PassCardActiveMissionChange]: PassKind;
    [GameEvent.PassCardActiveRewardChange]: PassKind;
    [GameEvent.PassCardActiveBoxChange]: PassKind;
    [GameEvent.PassCardFarmMissionChange]: PassKind;
    [GameEvent.PassCardFarmRewardChange]: PassKind;
    [GameEvent.PassCardFarmBoxChange]: PassKind;
  }
}
