import { ItemPreConditionEnum, PrivilegeCardEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { isSkippedToday, skipToday } from "../../../framework/dialogs/notAgainToday.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  RedDef,
  RedDotManager,
  registerModel,
  vemo,
} from "../../../game/kit.ts";
import type { PrivilegeCardInfoDto, PrivilegeCardItemDto } from "../../../net/messages/index.ts";
import { cardRows, goodsOfCard, isTribalLevel } from "../cardRows.ts";

const GIFT_DAY_KEY = "ChickPrivilege_Key";

/** The tribe's ladder of levels. Each is a card: bought with money, or free once the player has paid enough altogether. */
export class ChickPrivilegeModel extends BaseModel {
  /** All cards as they were at the login, with what was done here since. */
  privilegeData = new Map<number, PrivilegeCardItemDto>();
  /** The levels, from the lowest. */
  privilegeIdList: number[] = [];
  /** In fen. */
  payMoneySum = 0;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.GameNewDay, this.onNewDay);
    this.RegisterMessageListener(GameEvent.ShopGoodsBought, (_event, goodsId) => {
      const level = cardRows().find((row) => isTribalLevel(row) && row.shopGoodsId === goodsId);
      if (!level) return;
      this.setItemMapData(level.id);
      this.checkRewardBtnRed();
    });
  }

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.TRIBAL_PRIVILEGE);
  }

  // Levels

  /** The level on offer; the last one stays so when it is owned. */
  get curPrivilegeId(): number {
    return this.getCurPrivilegeId(this.privilegeIdList);
  }
  /** The record of the owned level. Who has none gets a blank one of the first. */
  get privilegeCardData(): PrivilegeCardItemDto {
    return this.getCurPrivilegeData(this.privilegeIdList);
  }
  get ownsLevel(): boolean {
    return this.highestOwned(this.privilegeIdList) !== undefined;
  }
  get ownsAllLevels(): boolean {
    return this.privilegeData.has(this.privilegeIdList.at(-1) ?? 0);
  }

  getPrivilegeList(): number[] {
    return cardRows()
      .filter(isTribalLevel)
      .map(({ id }) => id);
  }
  getCurPrivilegeId(levels: readonly number[]): number {
    const owned = this.highestOwned(levels) ?? 0;
    return levels.find((id) => id > owned) ?? owned;
  }
  getCurPrivilegeData(levels: readonly number[]): PrivilegeCardItemDto {
    const id = this.highestOwned(levels) ?? PrivilegeCardEnum.TRIBAL_PRIVILEGE_1;
    return this.privilegeData.get(id) ?? { id, received: false };
  }
  private highestOwned(levels: readonly number[]): number | undefined {
    return levels.findLast((id) => this.privilegeData.has(id));
  }

  getPaySumPreConditionIndex({ preCondition }: ShopGoods): number {
    const index = preCondition.findIndex(({ conditionEnum }) => conditionEnum === ItemPreConditionEnum.PAY_MONEY_SUM);
    return Math.max(0, index);
  }
  /** In fen. A goods without any precondition names none, and can't be activated. */
  requiredPaySum(goods: ShopGoods): number | undefined {
    const condition = goods.preCondition[this.getPaySumPreConditionIndex(goods)];
    return condition && Number(condition.param);
  }
  canActivate(goods: ShopGoods | undefined): boolean {
    return goods?.payPrice === 0 && this.payMoneySum >= (this.requiredPaySum(goods) ?? Number.POSITIVE_INFINITY);
  }

  setItemMapData(levelId: number): void {
    this.privilegeData.set(levelId, { id: levelId, received: false });
  }

  // The daily gift

  /** The stored day outlasts a step to the next level, whose record is new. */
  get isGiftTaken(): boolean {
    return Boolean(this.privilegeCardData.received) || this.checkRewardFlag();
  }

  takeGift(): void {
    models.PrivilegeCardModel.privilegeCardReceiveReq(this.privilegeCardData.id ?? 0, () => {
      this.updateRewardFlag();
      this.setdailyReward(true);
      this.checkRewardBtnRed();
    });
  }
  setdailyReward(received: boolean): void {
    this.privilegeCardData.received = received;
  }
  updateRewardFlag(): void {
    skipToday(GIFT_DAY_KEY);
  }
  checkRewardFlag(): boolean {
    return isSkippedToday(GIFT_DAY_KEY);
  }

  private onNewDay(): void {
    // The device's own midnight may be yet to come.
    vemo.storage.remove(GIFT_DAY_KEY);
    this.setdailyReward(false);
    this.checkRewardBtnRed();
  }

  // What the server tells

  setPayMoneySum(fen: bigint | undefined): void {
    this.payMoneySum = Number(fen ?? 0);
    Logger.logModel2(this.payMoneySum, "payMoneySum");
  }
  setPrivilegeCardInfo(info: PrivilegeCardInfoDto | undefined): void {
    this.privilegeData = info?.itemMap ?? new Map();
    this.privilegeIdList = this.getPrivilegeList();
    this.checkRewardBtnRed();
  }
  paySumUpdate(fen: number): void {
    this.payMoneySum += fen;
    Logger.logModel2(this.payMoneySum, "payMoneySum:");
    this.checkRewardBtnRed();
  }

  checkRewardBtnRed(): void {
    const dots = RedDotManager.instance;
    const gift = this.ownsLevel && !this.isGiftTaken ? 1 : 0;
    dots.SetRedDotNum(RedDef.Red_Daily_Gift_Icon, gift);
    vemo.message.dispatchEvent(GameEvent.ChickPrivilegeCheckGiftRed, gift);

    const { ownsAllLevels } = this;
    const activation = !ownsAllLevels && this.canActivate(goodsOfCard(this.curPrivilegeId)) ? 1 : 0;
    dots.SetRedDotNum(RedDef.Red_Privilege_Reward_Btn, activation);
    if (!ownsAllLevels) vemo.message.dispatchEvent(GameEvent.ChickPrivilegeCheckRed, activation);
  }
}

registerModel(ChickPrivilegeModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ChickPrivilegeModel: ChickPrivilegeModel;
  }
}
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.ChickPrivilegeCheckRed]: number;
    [GameEvent.ChickPrivilegeCheckGiftRed]: number;
  }
}
