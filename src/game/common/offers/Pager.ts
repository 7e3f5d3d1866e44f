import { instantiate } from "../../../engine/assets/Prefab.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { VToggle } from "../../../framework/widgets/VToggle.ts";
import type { Pages } from "./Pages.ts";

const WIDEST_STRIP = 7;

export const pagerFields = {
  BtnMask: Button,
  contentNode: Node,
  leftBtn: Button,
  rightBtn: Button,
  toggleGroupNode: Node,
  /** Copied once for each page. */
  toggle: VToggle,
} as const;

/** A window that shows one offer at a time, with two arrows and a strip of toggles. */
export abstract class Pager<V extends BaseView & BoundFields<typeof pagerFields>, T> extends UIController<V> {
  protected abstract readonly pages: Pages<T>;
  private readonly toggles = new Map<string | number, VToggle>();
  private current: T | undefined;

  /** Puts the entry's page under `contentNode`, which is empty. */
  protected abstract showPage(entry: T): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.BtnMask, () => this.Close());
    this.tap(this.view.leftBtn, () => this.turn(-1));
    this.tap(this.view.rightBtn, () => this.turn(1));
    this.view.leftBtn.node.active = this.view.rightBtn.node.active = false;
    this.onDispose(() => this.clearStrip());
  }

  /**
   * The page is chosen at once, before the strip's group would choose the first by itself. News leave the player on the current one, as
   * long as that is offered.
   */
  protected rebuild(start: "first" | "last" | "current"): void {
    this.clearStrip();
    const list = [...this.pages.all()];
    const { keyOf } = this.pages;
    const { current } = this;
    const kept = start === "current" && current !== undefined && list.find((entry) => keyOf(entry) === keyOf(current));
    const target = kept || (start === "last" ? list.at(-1) : list[0]);
    if (target === undefined) return;
    if (list.length === 1) return this.selectPage(target);
    for (const entry of list) this.addToggle(entry);
    const { toggleGroupNode, toggle } = this.view;
    toggleGroupNode.transform!.width = Math.min(list.length, WIDEST_STRIP) * toggle.node.transform!.width;
    this.check(target);
  }

  private addToggle(entry: T): void {
    const node = instantiate(this.view.toggle.node);
    const toggle = node.getComponent(VToggle)!;
    node.parent = this.view.toggleGroupNode;
    node.active = true;
    toggle.reg((isChecked) => isChecked && this.selectPage(entry));
    this.toggles.set(this.pages.keyOf(entry), toggle);
  }

  private clearStrip(): void {
    this.toggles.clear();
    for (const node of [...this.view.toggleGroupNode.children]) {
      node.parent = null;
      node.destroy();
    }
  }

  private turn(step: number): void {
    const next = this.pages.at(this.current, step);
    if (next !== undefined) this.check(next);
  }

  private check(entry: T): void {
    this.toggles.get(this.pages.keyOf(entry))?.select();
  }

  private selectPage(entry: T): void {
    const { pages, view } = this;
    this.current = entry;
    this.putPage(view.contentNode, null);
    const offered = pages.at(entry);
    if (offered === undefined) return;
    this.showPage(offered);
    view.leftBtn.node.active = pages.hasNeighbour(entry, false);
    view.rightBtn.node.active = pages.hasNeighbour(entry, true);
  }
}
