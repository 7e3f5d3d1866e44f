/*
 * Draws a row that holds either a mission with its progress and claim state or a pack with its
 * price and stock. Both show methods fill the same view, turn the other kind's node off and store
 * in take what a tap should do. The buttons are wired once and run whatever take holds at that
 * moment, so a row that is filled again acts on its latest content.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import type { GrownRoad } from "../../../config/records/signIn.ts";
import { readGoodsLabel, yuanText } from "../../../game/common/goodsTexts.ts";
import { claimFields, rewardOfMission, showClaim, showRewards } from "../../../game/common/offers/claims.ts";
import { limitText } from "../../../game/common/offers/PackItem.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  RichText,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type {} from "./GrownRoadModel.ts";

const FREE = 900010022;

/**
 * At 2 of 5 the count stands out from the target in its own colour; from 5 of 5 on, both parts
 * share one colour.
 */
function progressText(count: number, target: number): string {
  const [ofCount, ofTarget] = count < target ? ["#c84625", "#614937"] : ["#339d6f", "#339d6f"];
  return `(<color=${ofCount}>${count}</color><color=${ofTarget}>/${target}</color>)`;
}

export class GrownRoadItem extends viewOf("GrownRoadItem", {
  ...claimFields,
  listView: VirtualList,
  missionNode: Node,
  missionLabel: RichText,
  shopNode: Node,
  nameLabel: Label,
  limitLabel: Label,
  tipNode: Node,
  tipTitleLabel: Label,
  tipLabel: Label,
  buyButton: Button,
  buyLabel: Label,
  buy_redNode: Node,
  salesNode: Node,
}) {}

/** The row of both pages: a mission, or a goods. */
export class GrownRoadItemController extends UIController<GrownRoadItem> {
  static override readonly View = GrownRoadItem;
  /**
   * Undefined until a show method has run; a tap before that does nothing.
   */
  private take: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.take?.());
    this.tap("buyButton", () => this.take?.());
  }

  showMission(row: GrownRoad): void {
    const { view } = this;
    const model = models.GrownRoadModel;
    const status = model.CheckStatus(row);
    // A day's summary row shows its description without a count.
    const progress = model.isSummary(row) ? "" : progressText(model.GetCurValue(row), row.logicParamLimit);
    this.take = () => model.C2SGrownRoadReceive(row.id);
    view.missionNode.active = true;
    view.shopNode.active = false;
    view.missionLabel.string = `<b>${texts.get(row.descId)}${progress}</b>`;
    // NONE, which also stands for a mission the server hasn't reported, is passed on as no claim
    // state at all.
    showClaim(view, status === "NONE" ? undefined : rewardOfMission(status));
    showRewards(this, "listView", [row.reward], status === "FINISH");
  }

  showGoods(goods: ShopGoods): void {
    const { view } = this;
    const shop = models.ShopModel;
    const left = shop.GetRemainCount(goods.id);
    // A label may lack either part; the empty defaults keep undefined out of the texts.
    const { title = "", des = "" } = readGoodsLabel(goods.label);
    // The event makes GrownRoadModel check its red dots again, since a purchase can use up the
    // last free pack.
    this.take = () => shop.buy(goods, () => vemo.message.dispatchEvent(GameEvent.GrownRoadShopChange));
    view.missionNode.active = false;
    view.shopNode.active = true;
    view.nameLabel.string = texts.get(goods.name);
    view.limitLabel.string = limitText(left, goods);
    // The tip needs a label, no purchase so far and some stock: after the first of three purchases
    // it is gone, though two are left.
    view.tipNode.active = goods.label !== "" && shop.getPayCount(goods.id) === 0 && left > 0;
    view.tipTitleLabel.string = title;
    view.tipLabel.string = des;
    // Free packs show a text in place of a price, but are still taken through the shop's buy call.
    view.buyLabel.string = goods.payPrice > 0 ? yuanText(goods.payPrice) : texts.get(FREE);
    view.buy_redNode.active = models.GrownRoadModel.isFreeAndLeft(goods);
    // Button and sold-out mark exclude each other: at 1 left the button shows, at 0 the mark.
    view.buyButton.node.active = left > 0;
    view.salesNode.active = left <= 0;
    showRewards(this, "listView", goods.items);
  }
}
