/*
 * Sells the goods of the farm shop at prices that depend on how often each has been bought. A row
 * shows the next purchase of its offer, and a tap opens a picker in which the price follows the
 * chosen count. The number already bought is held by the model, not by the rows, so the list is
 * drawn again when the model's events come in.
 */
import type { HomeFarmShop } from "../../../../config/records/farm.ts";
import { ProxyUseProp2 } from "../../../../game/common/pickers/UseProp2Window.ts";
import {
  Button,
  Color,
  DataCache,
  GameEvent,
  GeneralItemId as Id,
  Label,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  Sprite,
  showCurrencies,
  showPrice,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../../game/kit.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";
import { getCurShowCfg, getNeedMoneyByCount } from "../shopPrices.ts";

const MOST_AT_ONCE = 10_000;
const [AFFORDABLE, TOO_DEAR] = [Color.hex("#91654F"), Color.hex("#C84625")];

export class HomeFarmShopItem extends viewOf("HomeFarmShopItem", {
  iconSprite: Sprite,
  countLabel: Label,
  nameLabel: Label,
  buyBtn: Button,
  btnIcon: Sprite,
  btnLabel: Label,
}) {}

class HomeFarmShopItemController extends UIController<HomeFarmShopItem> {
  static override readonly View = HomeFarmShopItem;
  private offer: HomeFarmShop | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // A tap does nothing until initData has given the row its offer.
    this.tap("buyBtn", () => this.offer && askHowMany(this.offer));
  }

  initData(offer: HomeFarmShop): void {
    this.offer = offer;
    // Undefined when no step has been reached yet; the row then shows no name and "X0".
    const { obtain, consume } = nextOf(offer) ?? {};
    const item = DataCache.tables.TbGeneralItem.get(obtain?.itemId ?? 0);
    this.setPicture("iconSprite", item?.icon);
    this.view.nameLabel.string = item ? texts.get(item.nameId) : "";
    this.view.countLabel.string = `X${obtain?.itemCount ?? 0}`;
    showPrice(this, "btnLabel", consume, { icon: "btnIcon" });
  }
}

const boughtOf = ({ id }: HomeFarmShop): number => models.HomeFarmModel.getHasBuyCountByCfgId(id);
/**
 * The step that holds for the next purchase. It is looked up on each call, since the count in the
 * model may have changed.
 */
const nextOf = (offer: HomeFarmShop) => getCurShowCfg(offer.itemMap, boughtOf(offer));

function askHowMany(offer: HomeFarmShop): void {
  const { obtain, consume } = nextOf(offer) ?? {};
  // Without goods or a price there is nothing to ask, and no picker opens.
  if (!obtain || !consume) return;
  // The sum over the steps, not count times the present price. With steps from purchases 1, 2 and
  // 3 at 10, 20 and 30, and one bought, four more cost 20 + 30 + 2 × 30 = 110.
  const priceOf = (count: number): number => getNeedMoneyByCount(offer.itemMap, boughtOf(offer), count);
  ProxyUseProp2.Open((picker) =>
    picker.onData({
      itemId: obtain.itemId,
      count: obtain.itemCount,
      money: consume.itemId,
      nMax: MOST_AT_ONCE,
      showBtn10: true,
      // Runs on a change of the count; the colour tells whether the whole sum is covered, not just
      // the first piece.
      changeCountCallBack: (count, label) => {
        label.string = `${priceOf(count)}`;
        label.color = PlayerHelper.checkEnough(consume.itemId, priceOf(count)) ? AFFORDABLE : TOO_DEAR;
      },
      // The price is worked out and checked once more here, and the purchase is sent only if the
      // check passes.
      suerCallBack: (count) =>
        PlayerHelper.checkEnough(consume.itemId, priceOf(count), true) &&
        models.HomeFarmModel.homeFarmBuy(offer.id, count),
    }),
  );
}

export class HomeFarmShopView extends viewOf("HomeFarmShopView", {
  ...tabFields,
  currencyItemBg: Node,
  listView: VirtualList,
}) {}

/** Seeds and fertilizer, each dearer the more often it has been bought. */
export class HomeFarmShopController extends PlaceTab<HomeFarmShopView> {
  static override View = HomeFarmShopView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    showCurrencies(this, "currencyItemBg", [Id.DIAMOND], { full: true });
    this.hear(GameEvent.HomeFarmUpdateExtInfo, this.draw);
    // The request below is given no callback, so the first drawing after it depends on this event.
    this.hear(GameEvent.HomeFarmInfoReqBack, this.draw);
    // Whoever jumps here in the login in which the farm has opened hasn't been told of it, nor of what he has bought.
    if (models.HomeFarmModel.homeFarmInfo) this.draw();
    else this.askUntilAnswered(() => models.HomeFarmModel.homeFarmInfoReq());
  }

  /**
   * Fills all rows again, as each reads its count bought and its price from the model only in
   * initData.
   */
  private draw(): void {
    this.fillList("listView", DataCache.tables.TbHomeFarmShop.getDataList(), HomeFarmShopItemController, (row, offer) =>
      row.initData(offer),
    );
  }
}

export class ProxyHomeFarmShop extends proxyOf({
  view: HomeFarmShopView,
  controller: HomeFarmShopController,
  prefab: "uiprefab/HomeFarmShopView",
}) {}
