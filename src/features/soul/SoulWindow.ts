/*
 * Shows the soul window with three tabs, each backed by a page controller of its own. The window
 * holds no soul data: it wires the close button, the red mark and the tabs, and a page draws
 * itself when its tab is selected.
 */
import { Button, Node, proxyOf, RedDef, Toggle, UIController, viewOf } from "../../game/kit.ts";
import { SoulComposeController } from "./compose/SoulCompose.ts";
import { SoulDecomposeController } from "./SoulDecompose.ts";
import { SoulInlayController } from "./SoulInlay.ts";

export class SoulView extends viewOf("SoulView", {
  blockBg: Node,
  closeBtn: Button,
  inlayToggle: Toggle,
  inlayRedNode: Node,
  composeToggle: Toggle,
  decomposeToggle: Toggle,
  inlayPage: Node,
  composePage: Node,
  decomposePage: Node,
}) {}

/** Wearing, fusing and decomposing, each on its tab. Whoever opens it has asked for the player's souls before. */
export class SoulController extends UIController<SoulView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Runs on each selection, not once per page. The fusing page relies on this to bring back a
    // choice that is still open when the player returns to it.
    const onSelect = (page: { onInitView(): void }): void => page.onInitView();
    this.tap("closeBtn", "Close");
    this.redMark("inlayRedNode", RedDef.Red_Soul_Inlay);
    this.addTab<SoulInlayController>("inlayToggle", { node: "inlayPage", page: SoulInlayController, onSelect });
    this.addTab<SoulComposeController>("composeToggle", { node: "composePage", page: SoulComposeController, onSelect });
    this.addTab<SoulDecomposeController>("decomposeToggle", {
      node: "decomposePage",
      page: SoulDecomposeController,
      onSelect,
    });
    // Comes last, because the tab has to be registered before it can be selected.
    this.selectTab("inlayToggle");
  }
}

export class ProxySoul extends proxyOf({ view: SoulView, controller: SoulController, prefab: "uiprefab/SoulView" }) {}
