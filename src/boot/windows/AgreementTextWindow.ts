import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { DelegateComponent } from "../../framework/layers/DelegateComponent.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { agreementOf, openAgreement, type ProtocolType, titleOf } from "./agreements.ts";
import { LongTextController } from "./LongTextController.ts";

export class MainPacketAgeProtocolView extends viewOf("MainPacketAgeProtocolView", {
  BtnMask: Node,
  titleLabel: Label,
  LabelContent: Label,
}) {}

/** Shows one of the agreements, as a window or as a part of another one. */
export class MainPacketAgeProtocolController extends LongTextController<MainPacketAgeProtocolView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onClose");
  }

  onInitView(type: ProtocolType, content = agreementOf(type), title = titleOf(type)): void {
    this.view.titleLabel.string = title;
    this.showText(content);
  }

  /** The window manager doesn't know a part of another window: that hides, until its owner shows it again. */
  onClose(): void {
    if (this.node.getComponent(DelegateComponent)) ProxyMainPacketAgeProtocol.Close();
    else this.node.active = false;
  }
}

export class ProxyMainPacketAgeProtocol extends proxyOf({
  view: MainPacketAgeProtocolView,
  controller: MainPacketAgeProtocolController,
  prefab: "uiprefab/MainPacketAgeProtocolView",
}) {
  /** A link may name an address of its own in place of the agreement's. */
  static openByType(type: ProtocolType, agreement = agreementOf(type)): void {
    openAgreement(agreement, () => ProxyMainPacketAgeProtocol.Open((text) => text.onInitView(type)));
  }
}
