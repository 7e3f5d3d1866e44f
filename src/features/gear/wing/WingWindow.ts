/*
 * Frames the two wing tabs, normal upgrade and senior, each paired with the red dot shown for it.
 * The switching is left to the shared GearFrame, and the controller only names the pages and
 * starts on the upgrade tab.
 */
import { proxyOf, RedDef, viewOf } from "../../../game/kit.ts";
import { GearFrame, gearFrameFields } from "../shared/GearFrame.ts";
import { WingSeniorController } from "./WingSenior.ts";
import { WingUpgradeController } from "./WingUpgrade.ts";

export class WingView extends viewOf("WingView", gearFrameFields) {}

export class WingController extends GearFrame<WingView> {
  protected readonly upgrade = { page: WingUpgradeController, redKey: RedDef.Red_Back_Strengthen };
  protected readonly senior = { page: WingSeniorController, redKey: RedDef.Red_Back_Senior };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.beginWith(this.view.upgradeToggle);
  }
}

export class ProxyWing extends proxyOf({
  view: WingView,
  controller: WingController,
  prefab: "uiprefab/wing/WingView",
}) {}
