/*
 * Shows the day's next donation and sends it when the player taps the button. Nothing is kept here
 * between draws: initData reads FamilyData anew at the start, after a catch-up and after an answer
 * that leaves more to give. When the answer leaves nothing, the window closes.
 */
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  Sprite,
  say,
  showPrice,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";

export class FamilyContributeView extends viewOf("FamilyContributeView", {
  blockBg: Node,
  countLabel: Label,
  icon: Sprite,
  numLabel: Label,
  freeLabel: Label,
  sureButton: Button,
  listView: VirtualList,
}) {}

/** The day's next donation: what it costs and what it brings. */
export class FamilyContributeController extends UIController<FamilyContributeView> {
  private readonly data = models.FamilyModel.familyData;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("sureButton", "onSureButtonHandler");
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.hear(GameEvent.CaughtUp, this.initData);
    this.initData();
  }

  onSureButtonHandler(): void {
    if (!this.data.CheckContribute()) return this.Close();
    models.FamilyModel.C2SFamilyContribute(
      this.ifOpen(() => (this.data.CheckContribute() ? this.initData() : this.Close())),
    );
  }

  private initData(): void {
    const { view, data } = this;
    const donation = data.nextDonation;
    // Past the last donation there is no row, and the window keeps what it last drew.
    if (!donation) return;
    const [price] = donation.itemData;
    view.countLabel.string = say("今日剩余次数：%s", data.donationsLeft);
    // An empty itemData means a free donation: price is undefined, so the icon and the number hide
    // and the free label shows. Of several prices only the first is drawn.
    view.icon.node.active = view.numLabel.node.active = price !== undefined;
    view.freeLabel.node.active = !price;
    if (price) showPrice(this, "numLabel", price, { icon: "icon" });
    this.fillList("listView", donation.reward, PropItem2Controller, (cell, reward) => {
      cell.onSetData(reward);
      cell.glowIfPrecious();
    });
  }
}

export class ProxyFamilyContribute extends proxyOf({
  view: FamilyContributeView,
  controller: FamilyContributeController,
  prefab: "uiprefab/Family/FamilyContributeView",
}) {}
