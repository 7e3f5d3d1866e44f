import { instantiate } from "../../engine/assets/Prefab.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { ToggleGroup } from "../../engine/widgets/Toggle.ts";
import type { UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { VToggle } from "../../framework/widgets/VToggle.ts";

/** The template of a sub-tab, and the node under which its copies stand. */
export const subTabFields = { toggleGroupNode: Node, toggle: VToggle } as const;

/** Adds a copy of the template for as long as the page lasts. None is on until the page or the player chooses one. */
export function addSubTab<V extends BaseView & BoundFields<typeof subTabFields>>(
  page: UIController<V>,
  name: string,
  onSelect: () => void,
): VToggle {
  const { toggleGroupNode } = page.view;
  const group = toggleGroupNode.getComponent(ToggleGroup)!;
  if (toggleGroupNode.children.length === 0) group.allowSwitchOff = true;
  const node = instantiate(page.view.toggle.node);
  const toggle = node.getComponent(VToggle)!;
  for (const label of node.getComponentsInChildren(Label)) label.string = name;
  node.parent = toggleGroupNode;
  node.active = true;
  page.onDispose(() => {
    node.parent = null;
    node.destroy();
  });
  page.addTab(toggle, {
    onSelect: () => {
      group.allowSwitchOff = false;
      onSelect();
    },
  });
  return toggle;
}
