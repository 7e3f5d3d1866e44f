import type { ShopGoods } from "../../../config/records/shop.ts";
import { yuanText } from "../../../game/common/goodsTexts.ts";
import { ClaimState } from "../../../game/common/tracks/ClaimState.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  TipsManager,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { PassCardEnum } from "../PassCardEnum.ts";
import { bannerPath, buyTrack, emblemPath, tellSupplyChange } from "../tracks.ts";
import { type FundKind, funds, goodsIdOf, stepsOf } from "./funds.ts";
import { PassCardFundRewardItemController } from "./PassCardFundRewardItem.ts";

/** What the windows of all funds have. */
export const fundFields = {
  BtnMask: Button,
  closeBtn: Button,
  titleLabel: Label,
  bannerSprite: Sprite,
  descSprite: Sprite,
  listView: VirtualList,
  getAllBtn: Button,
  getAllBtn_redDot: Node,
  buyBtn: Button,
  priceLabel: Label,
} as const;

export class PassCardFundView extends viewOf("PassCardFundView", fundFields) {}

/** Shows a fund's pictures and its price. Without a buy button the other one stands in the middle. */
export function showFund(
  window: UIController<PassCardFundView>,
  picture: string,
  goods: ShopGoods | undefined,
  bought: boolean,
): void {
  const { priceLabel, buyBtn, getAllBtn } = window.view;
  window.setPicture("bannerSprite", bannerPath(picture));
  window.setPicture("descSprite", emblemPath(picture));
  if (goods) priceLabel.string = yuanText(goods.payPrice);
  buyBtn.node.active = goods !== undefined && !bought;
  getAllBtn.node.setPosition(buyBtn.node.active ? -buyBtn.node.position.x : 0, getAllBtn.node.position.y);
}

/** The grade fund or the box fund. */
export class PassCardFundController extends UIController<PassCardFundView> {
  private readonly model = models.PassCardModel;
  confId: FundKind = PassCardEnum.GRADE_FUND;
  /** Where the list has scrolled by itself. */
  private target = "";

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("buyBtn", () => buyTrack(this.goods, this.bought, tellSupplyChange));
    this.tap("getAllBtn", () => this.claimAll());
    this.hear(GameEvent.PassCardFundRewardStatusChange, () => this.onUpdateView());
    // It may come after the push of the box's fund.
    this.hear(GameEvent.BoxLvUpdate, () => this.onUpdateView());
    for (const { changed } of Object.values(funds)) {
      this.hear(changed, (_event, kind) => kind === this.confId && this.onUpdateView());
    }
  }

  updateView(kind: FundKind): void {
    this.confId = kind;
    const { title, picture, redKey } = funds[kind];
    const { bought } = this;
    const steps = stepsOf(kind);
    this.view.titleLabel.string = say(title);
    showFund(this, picture, this.goods, bought);
    this.redMark("getAllBtn_redDot", redKey);
    this.fillList("listView", steps, PassCardFundRewardItemController, (row, step) =>
      row.updateItem(step, bought, kind),
    );
    const first = steps.findIndex(({ id }) => {
      const { baseStatus, extraStatus } = this.model.getRewardStatusById(id, kind) ?? {};
      return baseStatus === ClaimState.CLAIMABLE || (bought && extraStatus === ClaimState.CLAIMABLE);
    });
    // News that change nothing there leave the list where the player has scrolled it.
    const target = `${kind}: ${first}`;
    if (first >= 0 && target !== this.target) this.view.listView.scrollTo(first);
    this.target = target;
  }

  onUpdateView(): void {
    this.updateView(this.confId);
  }

  private claimAll(): void {
    const redraw = this.ifOpen(() => this.onUpdateView());
    this.model.passCardFundGetAllReq(this.confId, redraw, () => TipsManager.toast(say("没有可领取的奖励")));
  }

  private get goods(): ShopGoods | undefined {
    return DataCache.tables.TbShopGoods.get(goodsIdOf(funds[this.confId]));
  }
  private get bought(): boolean {
    return this.model.stateOf(this.confId)?.buy ?? false;
  }
}

export class ProxyPassCardFund extends proxyOf({
  view: PassCardFundView,
  controller: PassCardFundController,
  prefab: "uiprefab/PassCardFundView",
}) {}
