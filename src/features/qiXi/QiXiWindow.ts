/*
 * Shows the feast in two tabs, the sign-in week and the fashion on sale. The model holds the days,
 * the stock and the dots; the window draws from it and sends purchases to the shop. The fashion
 * tab is drawn when it is selected and again at each shop update, so a purchase turns the button
 * into the sold-out tag without reopening.
 */
import { putHero } from "../../battle/view/figure/putHero.ts";
import { GenderType } from "../../config/openEnums.ts";
import { inYuan } from "../../game/common/goodsTexts.ts";
import { fillWeek, weekFields } from "../../game/common/loginDays/DayCell.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  type ItemAmount,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  RedDef,
  texts,
  UIController,
  VirtualList,
  VToggle,
  viewOf,
} from "../../game/kit.ts";
import { MONEY_SIGN } from "../shop/ShopModel.ts";
import { QiXiItem1Controller, QiXiItem2Controller } from "./QiXiItems.ts";

const TIME_LEFT = 900010035;
const ENDED = 900003607;
const NO_WEAPON = -1;

export class QiXiView extends viewOf("QiXiView", {
  BtnMask: Button,
  closeBtn: Button,
  signToggle: VToggle,
  signToggle_RedDot: Node,
  fashionToggle: VToggle,
  fashionToggle_RedDot: Node,
  signNode: Node,
  ...weekFields,
  fashionNode: Node,
  fashionSpine: Node,
  fashionSpine2: Node,
  goodsListView: VirtualList,
  timeLabel: Label,
  buyButton: Button,
  priceLabel: Label,
  salesTag: Node,
}) {}

/** The feast's two tabs: the seven days, and the fashion. */
export class QiXiController extends UIController<QiXiView> {
  private readonly model = models.QiXiModel;
  /**
   * Keeps the two figures from being put a second time, since showFashion runs again with each
   * shop update.
   */
  private hasFigures = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("buyButton", () => this.buy());
    this.addTab("signToggle", { node: "signNode" });
    this.addTab("fashionToggle", {
      node: "fashionNode",
      // Selecting the tab counts as having seen the fashion, which puts its dot out for the day.
      onSelect: () => {
        this.showFashion();
        this.model.updateOpenFlag();
      },
    });
    fillWeek(this, "QiXiItem", QiXiItem1Controller, QiXiItem2Controller);
    this.redMark("signToggle_RedDot", RedDef.Red_QiXi_Sign_Tab);
    this.redMark("fashionToggle_RedDot", RedDef.Red_QiXi_Fashion_Tab);
    this.hear(GameEvent.ShopInfoUpdate, this.showFashion);
    // Comes last, when both tabs are set up. The opening thus starts on the days, and the
    // fashion's dot stays lit until the player goes there.
    this.selectTab("signToggle");
  }

  override OnDispose(): void {
    super.OnDispose();
    // Reset with the disposal, so that a later opening puts the figures again.
    this.hasFigures = false;
  }

  private buy(): void {
    const goods = this.model.getShopGoodsCfg();
    if (goods) models.ShopModel.buy(goods);
  }

  private showFashion(): void {
    const { model, view } = this;
    const goods = model.getShopGoodsCfg();
    if (!goods) return;
    this.fillList("goodsListView", goods.items, PropItem2Controller, (cell, item) => cell.onSetData(item));
    view.priceLabel.string = `${texts.get(MONEY_SIGN)}${inYuan(goods.payPrice)}`;
    // With one unit left the button shows; once it is bought, 0 are left and the tag takes its
    // place.
    const isLeft = model.checkBuyRemainCount() > 0;
    view.buyButton.node.active = isLeft;
    view.salesTag.active = !isLeft;
    this.showFigures(goods.items[0]);
    this.showCountdown("timeLabel", model.activity?.endTime ?? 0, {
      format: (seconds) => texts.get(TIME_LEFT) + DateHelper.secondsFormatDayHourMinuteText(seconds),
      endText: texts.get(ENDED),
    });
  }

  private showFigures(fashion: ItemAmount | undefined): void {
    const use = fashion && DataCache.tables.TbGeneralItem.get(fashion.itemId)?.useLogic;
    // An item without use logic returns before the flag is set, so a later update can still put
    // the figures.
    if (!use?.logic || this.hasFigures) return;
    this.hasFigures = true;
    const looks = { fashionId: Number(use.param), weaponId: NO_WEAPON };
    putHero(this, this.view.fashionSpine, looks, { gender: GenderType.MAN });
    putHero(this, this.view.fashionSpine2, looks, { gender: GenderType.WOMAN });
  }
}

export class ProxyQiXi extends proxyOf({
  view: QiXiView,
  controller: QiXiController,
  prefab: "uiprefab/QiXiView",
  close: "destroyRelease",
}) {}
