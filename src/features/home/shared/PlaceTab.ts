import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, Node, UIController } from "../../../game/kit.ts";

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
