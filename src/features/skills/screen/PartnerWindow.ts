/*
 * Binds the shared collection screen to partners: the engine's Button, the partner side and the
 * partner cells. The proxy describes how the window is loaded, layered and closed; by default a
 * close does not destroy the node.
 */
import { Button, LayerType, proxyOf, UITweenType, viewOf } from "../../../game/kit.ts";
import { ProxyPartnerDetails } from "../details/PartnerDetailsWindow.ts";
import { PartnerPlanTitleItemController } from "../plans/PlanTitleItem.ts";
import { PartnerItemController } from "./CollectionItem.ts";
import { CollectionScreen, screenFields } from "./CollectionScreen.ts";
import { partnerSide } from "./sides.ts";

export class PartnerView extends viewOf("PartnerView", screenFields(Button)) {}

/** The page of the Partner tab. Its node is kept from one opening to the next. */
export class PartnerController extends CollectionScreen<PartnerView> {
  protected readonly side = partnerSide;
  protected readonly ListCell = PartnerItemController;
  protected readonly SlotCell = PartnerPlanTitleItemController;

  override OnDispose(): void {
    super.OnDispose();
    // The details window is a window of its own and would stay open after this page is disposed
    // of.
    ProxyPartnerDetails.Close();
  }
}

export class ProxyPartner extends proxyOf({
  view: PartnerView,
  controller: PartnerController,
  prefab: "uiprefab/partner/PartnerView",
  layer: LayerType.UIMiddle,
  tween: UITweenType.animation,
  close: "destroy",
  closeDefaults: { destroy: false },
}) {
  /**
   * Does nothing when the page is not open, so a caller need not check first. Pass true to have
   * the node destroyed as well.
   */
  static TryClose(destroy = false): void {
    if (ProxyPartner.IsOpened()) ProxyPartner.Close(destroy);
  }
}
