/*
 * Shows a window that does nothing but close. A tap on the mask and one on the close button are
 * both bound to `Close`, and there is no data to fill in.
 */
import { Button, proxyOf, UIController, viewOf } from "../../game/kit.ts";

export class NobleAmbassadorView extends viewOf("NobleAmbassadorView", { BtnMask: Button, closeBtn: Button }) {}

/** A greeting; all that it says is in its prefab. */
export class NobleAmbassadorController extends UIController<NobleAmbassadorView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
  }
}

export class ProxyNobleAmbassador extends proxyOf({
  view: NobleAmbassadorView,
  controller: NobleAmbassadorController,
  prefab: "uiprefab/nobleAmbassador/NobleAmbassadorView",
}) {}
