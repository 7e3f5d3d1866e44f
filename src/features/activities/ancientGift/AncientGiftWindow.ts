import type { ShopGoods } from "../../../config/records/shop.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import { GiftPage, giftPageFields } from "../../../game/common/offers/GiftPage.ts";
import { Pager, pagerFields } from "../../../game/common/offers/Pager.ts";
import type { Pages } from "../../../game/common/offers/Pages.ts";
import { DateHelper, GameEvent, Label, models, Node, proxyOf, texts, viewOf } from "../../../game/kit.ts";
import { labelText } from "../../offers/shared.ts";
import type {} from "./AncientGiftModel.ts";

const GONE_IN = 900004002;

export class AncientGiftItem extends viewOf("AncientGiftItem", {
  ...giftPageFields,
  levelName: Label,
  titleName: Label,
}) {}

export class AncientGiftItemController extends GiftPage<AncientGiftItem> {
  static override readonly View = AncientGiftItem;
  static readonly ViewPath = `activity/${AncientGiftItem.NAME}`;

  updateView(goods: ShopGoods): void {
    this.showGoods(goods, models.ShopModel.getGoodPriceStr(goods));
    this.view.levelName.string = texts.get(goods.name);
    this.view.titleName.string = labelText(goods);
    this.showCountdown("timeLabel", models.AncientGiftModel.todayMidnightTimestamp, {
      format: (seconds) => texts.fill(GONE_IN, DateHelper.secondsFormatDayHourMinuteNumber(seconds)),
    });
  }

  protected buy(goods: ShopGoods): void {
    models.AncientGiftModel.buy(goods);
  }
}

export class AncientGiftView extends viewOf("AncientGiftView", {
  ...pagerFields,
  /** Where the shine behind the window stands, and how large it is. */
  fullReward: Node,
}) {}

export class AncientGiftController extends Pager<AncientGiftView, ShopGoods> {
  protected readonly pages: Pages<ShopGoods> = models.AncientGiftModel.pages;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.putEffect("fullReward", GameOptimize.DYN_USE_UIEFFECT && "effect/ui_eff_mainactive");
    this.rebuild("last");
    // The gifts last as long as the day on which they were earned.
    this.hear(GameEvent.AncientGiftCloseIcon, () => this.pages.at() ?? this.Close());
  }

  protected showPage(goods: ShopGoods): void {
    this.putPage("contentNode", AncientGiftItemController, (page) => page.updateView(goods));
  }
}

export class ProxyAncientGift extends proxyOf({
  view: AncientGiftView,
  controller: AncientGiftController,
  prefab: "uiprefab/activity/AncientGiftView",
  close: "destroyRelease",
}) {}
