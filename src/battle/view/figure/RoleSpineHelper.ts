import type { GenderType } from "../../../config/openEnums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { FigurePrefab, onAddSpine, onDeleteSpine, takeNode } from "./figureNodes.ts";
import type { FigureLooks } from "./looks.ts";
import { RoleSpineWidgetNodeController } from "./RoleSpineWidgetNodeController.ts";

/** Takes heroes from the pools and gives them back. A window has `putHero`, which remembers to do so. */
export const RoleSpineHelper = {
  onAddSpine,
  onDeleteSpine,

  /** `onReady` is called when the widget has its figure, so not without a record. */
  onAddSpineWidget(
    parent: Node,
    onReady: ((widget: RoleSpineWidgetNodeController) => void) | null | undefined,
    figure?: FigureLooks | null,
    gender?: GenderType,
    name?: string,
  ): Promise<void> {
    return takeNode(FigurePrefab.widget, parent, (node) => {
      const widget = node.addComponent(RoleSpineWidgetNodeController);
      widget.onInitWidget(figure, () => onReady?.(widget), gender, name);
    });
  },

  onDeleteSpineWidget(node: Node | null | undefined): void {
    const widget = node?.isValid && node.getComponent(RoleSpineWidgetNodeController);
    if (!widget) return;
    widget.dispose();
    widget.destroy();
    VPoolManager.instance.put(node);
  },
};
