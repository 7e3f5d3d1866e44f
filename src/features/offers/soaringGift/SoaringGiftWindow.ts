import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import { UseLogicType } from "../../../config/enums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import {
  GiftPage,
  giftPageFields,
  nameShowpiece,
  scaleFigure,
  showpieceFields,
} from "../../../game/common/offers/GiftPage.ts";
import { Pager, pagerFields } from "../../../game/common/offers/Pager.ts";
import type { Pages } from "../../../game/common/offers/Pages.ts";
import { DataCache, Label, models, Node, proxyOf, RedDef, setDot, viewOf } from "../../../game/kit.ts";
import { labelText } from "../shared.ts";

export class SoaringGiftItem extends viewOf("SoaringGiftItem", {
  ...giftPageFields,
  ...showpieceFields,
  giftNameLabel: Label,
  talkNode: Node,
  spineContent: Node,
  spineWarCarContent: Node,
  spineSkillContent: Node,
}) {}

export class SoaringGiftItemController extends GiftPage<SoaringGiftItem> {
  static override readonly View = SoaringGiftItem;
  static readonly ViewPath = `activity/${SoaringGiftItem.NAME}`;

  updateView(goods: ShopGoods): void {
    const { view } = this;
    const [itemId, path, scale] = goods.goodsView.split("|");
    if (path === undefined) return;
    this.showGoods(goods, models.ShopModel.getGoodPriceStr(goods));
    view.giftNameLabel.string = labelText(goods);
    const item = DataCache.tables.TbGeneralItem.get(Number(itemId));
    if (!item) return;
    nameShowpiece(view, item, item.descId);
    const logic = item.useLogic?.logic;
    if (logic === UseLogicType.PLAYER_SKILL) this.putEffect("spineSkillContent", path);
    if (logic !== UseLogicType.PARTNER && logic !== UseLogicType.MOUNT) return;
    const host = logic === UseLogicType.PARTNER ? view.spineContent : view.spineWarCarContent;
    scaleFigure(host, Number(scale));
    this.putSkeleton(host, path, { clip: SoliderAnimType.Idle });
  }

  protected buy(goods: ShopGoods): void {
    models.SoaringGiftModel.buy(goods);
  }
}

export class SoaringGiftView extends viewOf("SoaringGiftView", pagerFields) {}

export class SoaringGiftController extends Pager<SoaringGiftView, ShopGoods> {
  protected readonly pages: Pages<ShopGoods> = models.SoaringGiftModel.pages;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.rebuild("last");
  }

  protected showPage(goods: ShopGoods): void {
    this.putPage("contentNode", SoaringGiftItemController, (page) => page.updateView(goods));
  }
}

export class ProxySoaringGift extends proxyOf({
  view: SoaringGiftView,
  controller: SoaringGiftController,
  prefab: "uiprefab/activity/SoaringGiftView",
  close: "destroyRelease",
}) {
  static override Close(...flags: boolean[]): void {
    setDot(RedDef.Red_Soaring_Gift_Icon, false);
    super.Close(...flags);
  }
}
