/*
 * Shows a row of one or two groceries, with price, limit, lock and first-purchase tag. Both halves
 * run through the same code, which builds the field names from the half's number, so the view must
 * keep its fields in pairs ending in or containing 1 and 2. The row's owner sets the goods with
 * initData; news of the shop then redraws those same goods.
 */
import { BuyEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { UINodeHelper } from "../../../framework/nodes/UINodeHelper.ts";
import { currencyPrice, yuanText } from "../../../game/common/goodsTexts.ts";
import { unitsLeft } from "../../../game/common/offers/unitsLeft.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  say,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { firstPurchaseTip, leftOfLimit } from "../goodsCaptions.ts";
import { HALVES, type Half } from "./ShopPage.ts";

const LIMIT = 900020077;

export class ShopGroceriesItem extends viewOf("ShopGroceriesItem", {
  content1: Node,
  icon1: Sprite,
  count1Label: Label,
  name1Label: Label,
  enter1Btn: Button,
  enter1Icon: Node,
  enter1Label: Label,
  lock1Node: Node,
  lock1Label: Label,
  sales1Node: Node,
  tip1: Node,
  tip1Label: Label,
  content2: Node,
  icon2: Sprite,
  count2Label: Label,
  name2Label: Label,
  enter2Btn: Button,
  enter2Icon: Node,
  enter2Label: Label,
  lock2Node: Node,
  lock2Label: Label,
  sales2Node: Node,
  tip2: Node,
  tip2Label: Label,
}) {}

/** Two groceries. */
export class ShopGroceriesItemController extends UIController<ShopGroceriesItem> {
  static override readonly View = ShopGroceriesItem;
  private goods1: ShopGoods | undefined;
  private goods2: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const half of HALVES) {
      this.tap(`enter${half}Btn`, () => {
        // Looked up on each tap, because initData may have given the row other goods since the
        // listener was registered.
        const goods = this[`goods${half}`];
        if (goods) models.ShopModel.buy(goods);
      });
    }
    this.hear(GameEvent.ShopInfoUpdate, this.updateView);
  }

  initData(goods1: ShopGoods | undefined, goods2?: ShopGoods): void {
    // What the row showed before would stand above the new price until the new picture has come.
    if (goods1 !== this.goods1) this.setPicture("icon1", null);
    // Compared with the goods still held, so this must come before the assignments below. A row
    // that gets the same goods again keeps its picture and does not flicker.
    if (goods2 !== this.goods2) this.setPicture("icon2", null);
    this.goods1 = goods1;
    this.goods2 = goods2;
    this.updateView();
  }

  updateView(): void {
    // The first half decides for the whole row. A missing second one hides just its own content,
    // as happens at the end of an odd list.
    this.node.active = this.goods1 !== undefined;
    for (const half of HALVES) {
      const goods = this[`goods${half}`];
      this.view[`content${half}`].active = goods !== undefined;
      if (!goods) continue;
      this.showGoods(half, goods);
      this.showState(half, goods);
    }
  }

  private showGoods(half: Half, goods: ShopGoods): void {
    const { view } = this;
    const [first] = goods.items;
    // Goods without a picture of their own borrow that of their first item; with no items either,
    // there is no path to pass on.
    const picture = goods.goodsView
      ? ResHelper.getGroceriesShopGoodsIconPath(goods.goodsView)
      : first && ResHelper.getItemPath(first.itemId);
    this.setPicture(`icon${half}`, picture);
    view[`count${half}Label`].string = String(first?.itemCount ?? "");
    view[`enter${half}Icon`].active = goods.buyEnum === BuyEnum.ITEM;
    view[`enter${half}Label`].string = priceOf(goods);
    const tip = firstPurchaseTip(goods);
    view[`tip${half}`].active = tip !== undefined;
    view[`tip${half}Label`].string = tip?.title ?? "";
  }

  /** A limit counts here only for goods with a precondition, whose first one is taken for a level. */
  private showState(half: Half, goods: ShopGoods): void {
    const { view } = this;
    const shop = models.ShopModel;
    const [precondition] = goods.preCondition;
    // For example, a limit of 3 with a precondition and 0 left counts as sold out. The same goods
    // without a precondition are not marked so here, and a limit of 0 means no ration at all.
    const isRationed = precondition !== undefined && goods.limitStatusCount > 0;
    const isSoldOut = isRationed && unitsLeft(goods) <= 0;
    const isLocked = !shop.checkShopGoodsOpen(goods);
    const ration = isRationed
      ? say("%s：%s", shop.getLimitName(goods.buyLimitType) + texts.get(LIMIT), leftOfLimit(goods))
      : "";
    // With a precondition the ration takes the place of the name, and the caption is empty if
    // there is no limit. The name appears just for goods without one.
    view[`name${half}Label`].string = precondition ? ration : texts.get(goods.name);
    view[`sales${half}Node`].active = isSoldOut;
    view[`lock${half}Node`].active = isLocked;
    // The level comes from the first precondition; further ones are not named to the player.
    if (isLocked) view[`lock${half}Label`].string = say("%s级解锁", precondition?.param);
    // Either state greys the button, though the lock and the sold-out mark are switched separately
    // and may show together.
    UINodeHelper.setGray(view[`enter${half}Btn`].node, isLocked || isSoldOut, true);
  }
}

/**
 * Goods paid with an item show the bare amount, since the icon beside it is switched on for the
 * same kind. Real purchases show yuan, and every other kind falls through to the word for an ad.
 */
function priceOf(goods: ShopGoods): string {
  if (goods.buyEnum === BuyEnum.ITEM) return String(currencyPrice(goods).itemCount);
  return goods.buyEnum === BuyEnum.INTER_BUY ? yuanText(goods.payPrice) : say("广告");
}
