import { Button, Node, proxyOf, UIController, viewOf } from "../../../game/kit.ts";
import { cardFields } from "../cells/soulCard.ts";

export class SoulObtainResultItem extends viewOf("SoulObtainResultItem", cardFields) {}

export class SoulObtainResultItemController extends UIController<SoulObtainResultItem> {
  static override readonly View = SoulObtainResultItem;
}

export class SoulObtainResult extends viewOf("SoulObtainResult", {
  blockBg: Node,
  currSoulItem: Node,
  newSoulItem: Node,
  sellBtn: Button,
  equipBtn: Button,
}) {}

/** The layout for a new soul beside the worn one. Nothing opens it, and no rule stands behind its buttons. */
export class SoulObtainResultController extends UIController {}

export class ProxySoulObtainResult extends proxyOf({
  view: SoulObtainResult,
  controller: SoulObtainResultController,
  prefab: "uiprefab/SoulObtainResult",
}) {}
