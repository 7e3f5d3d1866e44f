/*
 * Frames the mission and shop pages, with the time left and the grand prize above them. Each page
 * is registered with its toggle and red dot, while `showTop` draws the upper part at the opening,
 * after a claim, and on `CaughtUp`.
 */
import { frameFields, PagedFrame } from "../../../game/common/offers/PagedFrame.ts";
import { showTimeLeft } from "../../../game/common/offers/showTimeLeft.ts";
import {
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  RedDef,
  Toggle,
  viewOf,
} from "../../../game/kit.ts";
import { ProxyGrownRoadMission, ProxyGrownRoadShop } from "./GrownRoadPages.ts";

export class GrownRoadView extends viewOf("GrownRoadView", {
  ...frameFields,
  timeLabel: Label,
  propItem: Node,
  missionToggle: Toggle,
  missionToggle_RedDot: Node,
  shopToggle: Toggle,
  shopToggle_RedDot: Node,
}) {}

export class GrownRoadController extends PagedFrame<GrownRoadView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.addPage(view.missionToggle, ProxyGrownRoadMission, [
      view.missionToggle_RedDot,
      RedDef.Red_Grown_Road_Mission_Tab,
    ]);
    this.addPage(view.shopToggle, ProxyGrownRoadShop, [view.shopToggle_RedDot, RedDef.Red_Grown_Road_Shop_Tab]);
    // The answer to a claim can get lost with the connection; judging again here withdraws a prize
    // that was already received.
    this.hear(GameEvent.CaughtUp, this.showTop);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.showTop();
  }

  /** The grand prize is judged here alone, not when a mission finishes. */
  private showTop(): void {
    const model = models.GrownRoadModel;
    const canClaim = model.CheckGrandCanReceive();
    // The answer may come after the window was closed, so the redraw is bound to its still being
    // open.
    const claim = (): void => model.C2SGrownRoadReceiveGrand(this.ifOpen(() => this.showTop()));
    const cell = this.nested("propItem", PropItem2Controller);
    showTimeLeft(this, "timeLabel", model.activity);
    // The handler is passed only while the prize is due, so a tap at other times claims nothing.
    cell.onSetData(globalParam().grownRoadGrand, canClaim ? claim : undefined, !canClaim);
    cell.setGlow(canClaim);
  }
}

export class ProxyGrownRoad extends proxyOf({
  view: GrownRoadView,
  controller: GrownRoadController,
  prefab: "uiprefab/activity/GrownRoadView",
}) {}
