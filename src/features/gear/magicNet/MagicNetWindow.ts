/*
 * Frames the two pages of the net, smithing and senior balls, as tabs. WindowFrame gets each
 * toggle together with the page that it opens. When events are registered, both tabs get their red
 * dots, and the window begins with the smithing toggle.
 */
import { models, proxyOf, RedDef, viewOf } from "../../../game/kit.ts";
import { type FrameTab, WindowFrame, windowFrameFields } from "../shared/WindowFrame.ts";
import { ProxyMagicNetSenior } from "./MagicNetSeniorWindow.ts";
import { ProxyMagicNetSmith } from "./MagicNetSmithWindow.ts";

export class MagicNetView extends viewOf("MagicNetView", windowFrameFields) {}

export class MagicNetController extends WindowFrame<MagicNetView> {
  protected get tabs(): FrameTab[] {
    return [
      [this.view.smithToggle, ProxyMagicNetSmith],
      [this.view.seniorToggle, ProxyMagicNetSenior],
    ];
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.redMark("RedNode_tab1", RedDef.MagicNet_Tab1);
    this.redMark("RedNode_tab2", RedDef.MagicNet_Tab2);
    this.beginWith(this.view.smithToggle, models.MagicNetModel);
  }
}

export class ProxyMagicNet extends proxyOf({
  view: MagicNetView,
  controller: MagicNetController,
  prefab: "uiprefab/MagicNetView",
}) {}
