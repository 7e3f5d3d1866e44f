import { proxyOf, RedDef, viewOf } from "../../../game/kit.ts";
import { PagedFrame, pagedFrameFields } from "../shared/PagedFrame.ts";
import { WingSeniorController } from "./WingSenior.ts";
import { WingUpgradeController } from "./WingUpgrade.ts";

export class WingView extends viewOf("WingView", pagedFrameFields) {}

export class WingController extends PagedFrame<WingView> {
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
