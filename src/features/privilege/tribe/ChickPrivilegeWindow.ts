/*
 * Draws one level of the tribe's privilege, with its price or its paid-sum condition, its goods
 * and its perks, and offers the daily gift beside it. Registration wires the taps and events,
 * draws the level once, and then has the model check for red dots. The goods record decides
 * between two ways to the level: with a price above zero it is bought, otherwise it is activated
 * once enough has been paid in total. The outcome of that comparison is kept on the controller,
 * where the tap on the reward button reads it. The window closes itself when the shop reports the
 * goods of this level as bought.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import { inYuan } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  Color,
  GameEvent,
  Label,
  models,
  Node,
  PropItemController,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { cardRow, goodsOfCard, perksOf } from "../cardRows.ts";
import { ProxyChickPrivilegeCheck } from "./ChickPrivilegeCheckWindow.ts";
import { ChickPrivilegePlanItemController } from "./ChickPrivilegePlanItem.ts";

/**
 * These four are ids that texts.get or texts.fill turns into words, while NO_LEVEL is itself a
 * phrase and goes through say.
 */
const LIST_PRICE = 900025212;
const PERKS_AFTER = 900025400;
const ACTIVATE = 900025401;
const YUAN_SIGN = 900010036;
const NO_LEVEL = "未购买特权";

export class ChickPrivilegeView extends viewOf("ChickPrivilegeView", {
  maskBtn: Button,
  closeBtn: Button,
  levelName: Label,
  tips: Node,
  tipsLabel: Label,
  reward: VirtualList,
  newPrivilege: VirtualList,
  rewardButton: Button,
  priceLabel: Label,
  rewardBtn_red: Node,
  chargeTips: Node,
  payMoneySum: Label,
  targetPaySum: Label,
  originalPriceTips: Node,
  originalPrice: Label,
  dailyGiftBtn: Button,
  dailyGiftBtn_Sprite: Sprite,
  dailyGift_red: Node,
  privilegeViewBtn: Button,
  privilegeViewBtn_Sprite: Sprite,
  unlockedAllLevelLabel: Label,
}) {}

/** The tribe's next level with its terms, as they are at the opening, and the gift for who owns a level. */
export class ChickPrivilegeController extends UIController<ChickPrivilegeView> {
  private readonly model = models.ChickPrivilegeModel;
  /**
   * Read once, when the controller is built, so the level drawn, the card bought and the goods
   * waited for stay the same even if the model moves on. It needs the model field above it to be
   * set first.
   */
  private readonly curPrivilegeId = this.model.curPrivilegeId;
  /**
   * Only showPaySum writes this, so a level with a price keeps true and its tap goes straight to
   * the purchase.
   */
  private isAllowActivate = true;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, model } = this;
    this.tap("maskBtn", "Close");
    this.tap("closeBtn", "Close");
    this.tap("rewardButton", () => this.takeLevel());
    // Also when it was paid for in an earlier opening.
    this.hear(GameEvent.ShopGoodsBought, (_event, id) => id === goodsOfCard(this.curPrivilegeId)?.id && this.Close());
    this.tap("dailyGiftBtn", () => this.takeGift());
    this.tap("privilegeViewBtn", () =>
      model.ownsLevel ? ProxyChickPrivilegeCheck.Open() : TipsManager.toast(say(NO_LEVEL)),
    );
    this.hear(GameEvent.ChickPrivilegeCheckRed, (_event, count) => {
      view.rewardBtn_red.active = count > 0;
    });
    // The icon is set again with each of these events, as variant 2 when the gift is taken and
    // variant 1 before that.
    this.hear(GameEvent.ChickPrivilegeCheckGiftRed, (_event, count) => {
      view.dailyGift_red.active = count > 0;
      this.setPicture("dailyGiftBtn_Sprite", ResHelper.getPrivilegeDailyGiftIconPath(model.isGiftTaken ? 2 : 1));
    });
    this.showLevel();
    // Comes after both dot handlers are registered, so that an event raised by this check finds
    // them listening.
    model.checkRewardBtnRed();
  }

  /**
   * Both hints are put out first, and each price branch lights its own. Without goods, or with all
   * levels owned, neither branch runs and the hints stay out.
   */
  private showLevel(): void {
    const { view } = this;
    const row = cardRow(this.curPrivilegeId);
    const goods = goodsOfCard(this.curPrivilegeId);
    const { ownsAllLevels } = this.model;
    view.levelName.string = row ? texts.get(row.cardSummary) : "";
    view.chargeTips.active = view.originalPriceTips.active = false;
    view.unlockedAllLevelLabel.node.active = ownsAllLevels;
    view.rewardButton.node.active = !ownsAllLevels;
    view.tipsLabel.string = texts.fill(PERKS_AFTER, goods?.payPrice ? say("购买") : say("激活"));
    if (goods && !ownsAllLevels) {
      if (goods.payPrice > 0) this.showPrice(goods);
      else this.showPaySum(goods);
    }
    // A level without goods gives an empty list.
    this.fillList("reward", goods?.items ?? [], PropItemController, (cell, item) =>
      cell.onSetData(item, undefined, true),
    );
    const perks = perksOf(row?.cardSimple);
    this.fillList("newPrivilege", perks, ChickPrivilegePlanItemController, (line, perk) => line.updateItem(perk));
  }

  private showPrice({ payPrice, priceView }: ShopGoods): void {
    const { view } = this;
    view.priceLabel.string = texts.get(YUAN_SIGN) + inYuan(payPrice);
    view.originalPriceTips.active = priceView > 0;
    view.originalPrice.string = texts.fill(LIST_PRICE, priceView);
  }

  /**
   * The paid sum is green when it is enough and red when not, and a level without a required sum
   * shows 0. The flag set here also grays the button.
   */
  private showPaySum(goods: ShopGoods): void {
    const { view, model } = this;
    this.isAllowActivate = model.canActivate(goods);
    view.priceLabel.string = texts.get(ACTIVATE);
    view.chargeTips.active = true;
    view.payMoneySum.string = String(inYuan(model.payMoneySum));
    view.payMoneySum.color = Color.hex(this.isAllowActivate ? "#329d6f" : "#c84625");
    view.targetPaySum.string = say("/%s元", inYuan(model.requiredPaySum(goods) ?? 0));
    this.setGray("rewardButton", !this.isAllowActivate);
  }

  /**
   * Checks the flag itself instead of relying on the gray look. Nothing closes here: the window
   * waits for the event of the purchase.
   */
  private takeLevel(): void {
    if (!this.isAllowActivate) return TipsManager.toast(say("请先解锁累充条件"));
    models.PrivilegeCardModel.buyCard(this.curPrivilegeId);
  }

  /**
   * A gift already taken is reported first, so the toast about a missing level comes only while
   * the gift is still open.
   */
  private takeGift(): void {
    const { model } = this;
    if (model.isGiftTaken) TipsManager.toast(say("每日免费礼包已经领取过"));
    else if (model.ownsLevel) model.takeGift();
    else TipsManager.toast(say(NO_LEVEL));
  }
}

export class ProxyChickPrivilege extends proxyOf({
  view: ChickPrivilegeView,
  controller: ChickPrivilegeController,
  prefab: "uiprefab/ChickPrivilegeView",
  close: "destroyRelease",
}) {}
