/*
 * Shows the car park's shop: three tabs, each tied to a shop id, over one list of goods. Choosing
 * a tab runs show, which filters the goods table and fills the rows. A row's buy button first goes
 * through the refusal checks and only then asks the shop model. A successful purchase dispatches
 * an event that the controller hears, so the list is drawn again with the shop id it has kept.
 */
import { ShopEnum } from "../../../../config/enums.ts";
import { BuyLimitEnum } from "../../../../config/openEnums.ts";
import type { ShopGoods } from "../../../../config/records/index.ts";
import { currencyPrice } from "../../../../game/common/goodsTexts.ts";
import { unitsLeft } from "../../../../game/common/offers/unitsLeft.ts";
import {
  Button,
  DataCache,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PropItemController,
  Sprite,
  say,
  showCurrencies,
  showPrice,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  VToggle,
  vemo,
  viewOf,
} from "../../../../game/kit.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";

/** The goods with rules of their own. */
export enum ParkGoods {
  /**
   * Only the first id is written out and the others count up from it, so MINE_BUFF is 2031013 and
   * FARM_BUFF is 2031014. A member put in between would shift the ids after it.
   */
  SPEED_UP = 2031012,
  MINE_BUFF,
  FARM_BUFF,
}

const TABS = [
  ["toggle1", ShopEnum.SHOP_2041],
  ["toggle2", ShopEnum.SHOP_2042],
  ["toggle3", ShopEnum.SHOP_2043],
] as const;
const LIMITS: Readonly<Record<number, string>> = {
  [BuyLimitEnum.DAILY]: "每日限购：%s/%s",
  [BuyLimitEnum.WEEK]: "每周限购：%s/%s",
  [BuyLimitEnum.FOREVER]: "限购：%s/%s",
};

function isAnythingUpgrading(): boolean {
  const { boxLevel = 0, boxExpCount = 0, upTime = 0n } = models.EquipmentModel.equipBoxInfo ?? {};
  // Both a start time and enough experience are needed: where the level's row asks for 5, a count
  // of 5 passes and 4 doesn't. A level without a row asks for 0.
  const boxGrows = upTime > 0n && boxExpCount >= (DataCache.tables.TbAutoTreasureBoxCondi.get(boxLevel)?.count ?? 0);
  return (
    boxGrows || models.InstituteModel.isUpgrading || !!models.HomeFarmModel.homeFarmInfo?.buildUpgradeInfo?.buildingId
  );
}

/**
 * The limit type is tested first, so goods without a limit never count as sold out, whatever
 * unitsLeft gives for them.
 */
const isSoldOut = (goods: ShopGoods): boolean => goods.buyLimitType !== BuyLimitEnum.NONE && unitsLeft(goods) <= 0;

/**
 * Gives the text to show when the goods can't be bought now, or undefined when they can. A reached
 * limit is told before the rules of the special goods.
 */
function refusalOf(goods: ShopGoods): string | undefined {
  if (isSoldOut(goods)) return say("该商品已达购买上限");
  if (goods.id === ParkGoods.SPEED_UP) return isAnythingUpgrading() ? undefined : say("当前无升级进程，无法购买使用");
  // For other goods this is false, so the test below refuses nothing. A buff blocks a new purchase
  // only while it has both time and uses left.
  const place =
    goods.id === ParkGoods.MINE_BUFF ? models.MiningModel : goods.id === ParkGoods.FARM_BUFF && models.HomeFarmModel;
  return place && place.getBuffRemainTime() > 0 && place.getBuffRemainCount() > 0
    ? say("状态生效中,请稍后购买")
    : undefined;
}

function buy(goods: ShopGoods): void {
  const refusal = refusalOf(goods);
  if (refusal) return TipsManager.toast(refusal);
  models.ShopModel.buy(goods, () => {
    if (goods.id === ParkGoods.SPEED_UP) TipsManager.toast(say("所有升级进程加速成功"));
    vemo.message.dispatchEvent(GameEvent.HomeParkShopBuySuccess);
  });
}

export class HomeParkShopItem extends viewOf("HomeParkShopItem", {
  propItem: Node,
  nameLabel: Label,
  limitLabel: Label,
  buyBtn: Button,
  btnIcon: Sprite,
  btnLabel: Label,
  sellOutBg: Node,
}) {}

class HomeParkShopItemController extends UIController<HomeParkShopItem> {
  static override readonly View = HomeParkShopItem;
  private shopData: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Registered once and reading shopData at the tap, so initData can give the row other goods
    // without another handler.
    this.tap("buyBtn", () => this.shopData && buy(this.shopData));
  }

  initData(goods: ShopGoods): void {
    const { view } = this;
    const [sold] = goods.items;
    this.shopData = goods;
    if (sold) this.nested("propItem", PropItemController).onSetData(sold, undefined, true);
    // The name of the first item goes before the goods' own, which serves when the table has no
    // row for that item.
    view.nameLabel.string = texts.get(DataCache.tables.TbGeneralItem.get(sold?.itemId ?? 0)?.nameId ?? goods.name);
    showPrice(this, "btnLabel", currencyPrice(goods), { icon: "btnIcon" });
    view.limitLabel.node.active = goods.buyLimitType !== BuyLimitEnum.NONE;
    // The first number is what is left, not what was bought: 2 of 5 bought shows 3/5. A limit type
    // without a text of its own falls back to the bare numbers.
    view.limitLabel.string = say(LIMITS[goods.buyLimitType] ?? "%s/%s", unitsLeft(goods), goods.limitStatusCount);
    view.sellOutBg.active = isSoldOut(goods);
  }
}

export class HomeParkShopView extends viewOf("HomeParkShopView", {
  ...tabFields,
  currencyLayout: Node,
  descTipsNode: Node,
  toggle1: VToggle,
  toggle2: VToggle,
  toggle3: VToggle,
  listView: VirtualList,
}) {}

export class HomeParkShopController extends PlaceTab<HomeParkShopView> {
  static override readonly View = HomeParkShopView;
  private shopId: number = ShopEnum.SHOP_2041;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    showCurrencies(this, "currencyLayout", [GeneralItemId.BIRD_COIN]);
    for (const [toggle, shopId] of TABS) this.addTab(toggle, { onSelect: () => this.show(shopId) });
    for (const event of [GameEvent.HomeParkShopBuySuccess, GameEvent.ShopInfoUpdate])
      this.hear(event, () => this.show(this.shopId));
    this.selectTab("toggle1");
  }

  private show(shopId: number): void {
    this.shopId = shopId;
    this.view.descTipsNode.active = shopId === ShopEnum.SHOP_2042;
    const goodsList = DataCache.tables.TbShopGoods.getDataList().filter(
      ({ belongShopId, ifSale }) => belongShopId === shopId && ifSale,
    );
    this.fillList("listView", goodsList, HomeParkShopItemController, (row, goods) => row.initData(goods));
  }
}
