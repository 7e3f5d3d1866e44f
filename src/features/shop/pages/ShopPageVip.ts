/*
 * Shows the player's VIP progress and lets him leaf through the levels, each with a pack to buy
 * and a daily reward to claim. Two levels are in play: the player's own, read from the welfare
 * model, and the shown one in showVipLv. vipRewardInfo changes the shown level and redraws what
 * hangs on it, while events from the server redraw the experience or the goods without turning the
 * page.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { UINodeHelper } from "../../../framework/nodes/UINodeHelper.ts";
import { currencyPrice } from "../../../game/common/goodsTexts.ts";
import { unitsLeft } from "../../../game/common/offers/unitsLeft.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import {
  Button,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  ProgressBar,
  PropItem2Controller,
  proxyOf,
  RichText,
  Sprite,
  showCurrencies,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { VIP_TOO_LOW } from "../Purchase.ts";

const Text = {
  toNextLevel: 900006101,
  highestLevel: 900006102,
  forLevel: 900006104,
  reachedWith: 900006105,
  rules: 900006106,
  claim: 900010012,
  claimed: 900010013,
  full: 900010016,
  claimedToday: 900010032,
} as const;

export class ShopPageVipView extends viewOf("ShopPageVipView", {
  topNode: Node,
  propNode: Node,
  vipLvLabel: Label,
  tipsBtn: Button,
  nextLvRichText: RichText,
  expBar: ProgressBar,
  expLabel: Label,
  rechargeButton: Button,
  vipGoodsSprite: Sprite,
  buyNode: Node,
  oPriceLabel: Label,
  buyButton: Button,
  priceLabel: Label,
  salesTag: Node,
  goodsDescLabel: Label,
  needExpLabel: Label,
  vipDescLabel: Label,
  vipGoodsListView: VirtualList,
  leftBtn: Button,
  rightBtn: Button,
  dayRewardsListView: VirtualList,
  rewardButton: Button,
  rewardBtnLabel: Label,
  redNode_dayReward: Node,
}) {}

/**
 * Gives undefined for a level without a row, which is how the code below notices the end of the
 * levels.
 */
const levelRow = (level: number) => DataCache.tables.TbVip.get(level);

/** The player's VIP level, and all levels to leaf through, each with its pack and its daily reward. */
export class ShopPageVipController extends UIController<ShopPageVipView> {
  static override readonly View = ShopPageVipView;
  /**
   * The level on show, which may be above or below the player's own.
   */
  showVipLv = 1;
  private readonly welfare = models.WelfareModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    showCurrencies(this, "propNode", [GeneralItemId.STAR_DIAMOND, GeneralItemId.DIAMOND]);
    this.hear(GameEvent.VipUpdate, () => this.showExperience());
    this.hear(GameEvent.ShopInfoUpdate, () => {
      this.showPack();
      this.showDailyReward();
    });
    this.tap("tipsBtn", () => ProxyTips2.OpenWithData({ contentText: texts.get(Text.rules), sureCallBack: () => {} }));
    this.tap("rechargeButton", () => GuideManager.instance.onJumpToShop(FunctionOpenEnum.GROCERY_SHOP));
    this.tap("leftBtn", () => this.vipRewardInfo(this.showVipLv - 1));
    this.tap("rightBtn", () => this.vipRewardInfo(this.showVipLv + 1));
    this.tap("buyButton", () => this.buyPack());
    this.tap("rewardButton", () => this.takeDailyReward());
  }

  UpdateView(): void {
    this.showExperience();
    // A player at level 0 is shown level 1.
    this.vipRewardInfo(Math.max(1, this.welfare.vipLevel));
  }

  /**
   * The level isn't checked against a range here. The arrows keep it in bounds by hiding at the
   * ends.
   */
  vipRewardInfo(level: number): void {
    const { view, welfare } = this;
    // A row's exp is the total that ends its level, so what is needed to reach a level stands in
    // the row before it.
    const [before, row, next] = [level - 1, level, level + 1].map(levelRow);
    // Set before showPack and showDailyReward, which find their goods through it.
    this.showVipLv = level;
    if (row) {
      this.setPicture("vipGoodsSprite", row.rewardShow);
      view.vipDescLabel.string = texts.fill(Text.forLevel, level);
      if (before) view.needExpLabel.string = texts.fill(Text.reachedWith, before.exp);
      view.goodsDescLabel.string = row.descId > 0 ? texts.get(row.descId) : "";
    }
    view.leftBtn.node.active = level > 1;
    // The next level must exist, and the player must have reached the level that unlocks the view
    // of it.
    view.rightBtn.node.active = next !== undefined && next.preUnlock <= welfare.vipLevel;
    this.showPack();
    this.showDailyReward();
    welfare.updateVipState();
  }

  private get isOutOfReach(): boolean {
    return this.welfare.vipLevel < this.showVipLv;
  }

  private shownGoods(kind: "unlockGoods" | "dailyGoods"): ShopGoods | undefined {
    // Undefined where the level has no such goods. The callers then show an empty list or skip the
    // purchase.
    return DataCache.tables.TbShopGoods.get(levelRow(this.showVipLv)?.[kind] ?? 0);
  }

  private showExperience(): void {
    const { view } = this;
    const { vipLevel = 0, vipExp = 0 } = this.welfare.vipInfo ?? {};
    // Undefined at the highest level, because there is no next row. At level 4 with 1580
    // experience and a goal of 3000, the label reads 1580/3000, 1420 are still to go and the bar
    // stands at about 0.53.
    const goal = levelRow(vipLevel + 1) && levelRow(vipLevel)?.exp;
    view.vipLvLabel.string = String(vipLevel);
    view.nextLvRichText.string = goal
      ? texts.fill(Text.toNextLevel, goal - vipExp, vipLevel + 1)
      : texts.get(Text.highestLevel);
    view.expLabel.string = goal ? `${vipExp}/${goal}` : texts.get(Text.full);
    view.expBar.progress = goal ? vipExp / goal : 1;
  }

  private showPack(): void {
    const { view } = this;
    const pack = this.shownGoods("unlockGoods");
    this.showItems(view.vipGoodsListView, pack);
    // A level without a pack counts as sold out, so the sales tag takes the place of the buy
    // button.
    const isLeft = pack !== undefined && unitsLeft(pack) > 0;
    view.buyNode.active = isLeft;
    view.salesTag.active = !isLeft;
    view.priceLabel.string = pack ? String(currencyPrice(pack).itemCount) : "";
    view.oPriceLabel.string = String(pack?.priceView ?? "");
    // Grey is just the look here: a tap on a level out of reach still gets to buyPack, which
    // answers with a toast.
    UINodeHelper.setGray(view.buyButton.node, !isLeft || this.isOutOfReach);
  }

  /** The grey button of a higher level still answers, and says why; that of a lower one doesn't. */
  private showDailyReward(): void {
    const { view, welfare, showVipLv } = this;
    this.showItems(view.dayRewardsListView, this.shownGoods("dailyGoods"));
    const waits = welfare.hasVipDailyReward();
    // The model is asked without a level, so the shown level has to be compared too. Otherwise the
    // button would light up on the pages of other levels.
    const canTake = waits && welfare.vipLevel === showVipLv;
    UINodeHelper.setGray(view.rewardButton.node, !canTake);
    // At the player's own level the button stays tappable after the claim, so that takeDailyReward
    // can say that today's reward is gone.
    view.rewardButton.interactable = welfare.vipLevel <= showVipLv;
    view.redNode_dayReward.active = canTake;
    // This goes by the player's state and not by the shown level. At level 0 it reads as
    // claimable, as nothing was claimed yet.
    view.rewardBtnLabel.string = texts.get(welfare.vipLevel > 0 && !waits ? Text.claimed : Text.claim);
  }

  private showItems(list: VirtualList, goods: ShopGoods | undefined): void {
    this.fillList(list, goods?.items ?? [], PropItem2Controller, (cell, item) => cell.onSetData(item));
  }

  private buyPack(): void {
    const pack = this.shownGoods("unlockGoods");
    if (this.isOutOfReach) TipsManager.toastText(VIP_TOO_LOW);
    else if (pack) models.ShopModel.buy(pack);
  }

  private takeDailyReward(): void {
    if (this.isOutOfReach) return TipsManager.toastText(VIP_TOO_LOW);
    const reward = this.shownGoods("dailyGoods");
    if (!reward || !this.welfare.hasVipDailyReward()) return TipsManager.toastText(Text.claimedToday);
    // The reward is a goods like the pack and goes through the same purchase. The event is sent
    // from the callback of buy, not at the tap.
    models.ShopModel.buy(reward, () => vemo.message.dispatchEvent(GameEvent.VipDailyRewardGet));
  }
}

export class ProxyShopPageVip extends proxyOf({
  view: ShopPageVipView,
  controller: ShopPageVipController,
  prefab: "uiprefab/ShopPageVipView",
  close: "destroyRelease",
}) {}
