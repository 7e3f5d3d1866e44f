import type { BaseView, BoundFields } from "../../../../framework/mvc/viewOf.ts";
import { Button, models, Node, UIController } from "../../../../game/kit.ts";

export const tabFields = { blockBg: Node, closeBtn: Button } as const;
type TabView = BaseView & BoundFields<typeof tabFields>;

/** A page behind one of the farm's tabs, which can also stand alone as a window. */
export abstract class FarmTab<V extends TabView = TabView> extends UIController<V> {
  protected readonly model = models.HomeFarmModel;
  /** The farm sets it to let go of the tab. */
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
