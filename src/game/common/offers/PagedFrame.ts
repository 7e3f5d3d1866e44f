import type { Node } from "../../../engine/core/Node.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import type { Toggle } from "../../../engine/widgets/Toggle.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView } from "../../../framework/mvc/viewOf.ts";

export const frameFields = { BtnMask: Button, closeBtn: Button };

interface PageProxy {
  Open(): void;
  Close(): void;
}

/** A window with tabs, whose pages are windows of their own (`isPage`) that lie over it. They never outlast it. */
export class PagedFrame<V extends BaseView & { BtnMask: Button; closeBtn: Button }> extends UIController<V> {
  private readonly tabs: Toggle[] = [];
  private shown: PageProxy | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.BtnMask, () => this.Close());
    this.tap(this.view.closeBtn, () => this.Close());
    this.onDispose(() => this.show(undefined));
  }

  override OnStartShow(): void {
    const first = this.tabs.find(({ node }) => node.active);
    if (first) this.selectTab(first);
  }

  /** The first of the tabs that aren't hidden is selected whenever the frame is shown. */
  protected addPage(toggle: Toggle, page: PageProxy, dot?: readonly [node: Node, key: string]): void {
    this.tabs.push(toggle);
    this.addTab(toggle, { onSelect: () => toggle.node.active && this.show(page) });
    if (dot) this.redMark(...dot);
  }

  private show(page: PageProxy | undefined): void {
    if (page === this.shown) return;
    this.shown?.Close();
    this.shown = page;
    page?.Open();
  }
}
