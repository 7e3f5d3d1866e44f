import { instantiate } from "../../../engine/assets/Prefab.ts";
import { ToggleGroup } from "../../../engine/widgets/Toggle.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Label, Node, Sprite, showCurrencies, UIController, VToggle } from "../../../game/kit.ts";
import "../ShopModel.ts";

export const BANNER = "uiatlas/atlas_shop_ad/banner5";

export const pageFields = { topNode: Node, banner: Sprite, propNode: Node } as const;
/** The template of a sub-tab, and the node under which its copies stand. */
export const subTabFields = { toggleGroupNode: Node, toggle: VToggle } as const;

/** A page with the banner, and the counters of the currencies that it takes. */
export abstract class ShopPage<V extends BaseView & BoundFields<typeof pageFields>> extends UIController<V> {
  protected abstract readonly currencies: readonly number[];

  override OnInit(): void {
    super.OnInit();
    showCurrencies(this, this.view.propNode, this.currencies);
  }

  /** Its tab has been chosen, for the first time or again. */
  UpdateView(): void {
    if (!this.view.banner.spriteFrame) this.setPicture(this.view.banner, BANNER);
  }

  override OnDispose(): void {
    super.OnDispose();
    this.view.banner.spriteFrame = null;
  }
}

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

/** The items two by two; the last may stand alone. */
export const inPairs = <T>(items: readonly T[]): (readonly [T, T | undefined])[] =>
  items.flatMap((item, index) => (index % 2 === 0 ? [[item, items[index + 1]] as const] : []));

/** The two halves of a row, by the numbers in the names of their fields. */
export const HALVES = [1, 2] as const;
export type Half = (typeof HALVES)[number];
