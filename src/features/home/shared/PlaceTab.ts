import type { CellClass } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, Node, UIController, type VToggle } from "../../../game/kit.ts";

export const tabFields = { blockBg: Node, closeBtn: Button } as const;
type TabView = BaseView & BoundFields<typeof tabFields>;

/** A page behind one of the tabs of the farm or the car park. Those of the farm can also stand alone as windows. */
export abstract class PlaceTab<V extends TabView = TabView> extends UIController<V> {
  /** The place sets it to let go of the tab. */
  leave = (): void => this.Close();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const part of [this.view.blockBg, this.view.closeBtn]) this.tap(part, () => this.leave());
  }

  override OnDispose(): void {
    super.OnDispose();
    this.leave = () => this.Close();
  }
}

type Place<Tab extends string> = UIController<
  BaseView & { readonly midContent: Node } & Readonly<Record<Tab, VToggle>>
>;

/** At most one tab is on, and its page shows over the place. */
export function addTabs<Tab extends string>(
  place: Place<Tab>,
  tabs: readonly (readonly [toggle: Tab, page: CellClass<PlaceTab>])[],
): void {
  const { view } = place;
  let shown: Tab | undefined;
  const show = (): void => {
    const [tab, page] = tabs.find(([toggle]) => view[toggle].isChecked) ?? [];
    if (tab === shown) return;
    shown = tab;
    place.putPage(view.midContent, page, (child) => {
      child.leave = () => tab && (view[tab].isChecked = false);
    });
  };
  for (const [tab] of tabs) {
    // A jump may have closed the window with a page open.
    view[tab].setIsCheckedWithoutNotify(false);
    place.whenToggled(view[tab], show);
  }
}
