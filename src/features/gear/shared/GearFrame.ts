import type { CellClass } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, Node, Toggle, UIController } from "../../../game/kit.ts";

export const gearFrameFields = {
  blockBg: Node,
  frame: Node,
  closeBtn: Button,
  upgradeToggle: Toggle,
  upgradeRedNode: Node,
  seniorToggle: Toggle,
  seniorRedNode: Node,
} as const;

export interface FramePage {
  /** It draws itself when it is set up. */
  readonly page: CellClass<UIController>;
  readonly redKey: string;
}

/** A frame with a level page and a senior page. Each is made when it is first chosen, and then only hidden. */
export abstract class GearFrame<V extends BaseView & BoundFields<typeof gearFrameFields>> extends UIController<V> {
  protected abstract readonly upgrade: FramePage;
  protected abstract readonly senior: FramePage;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.tap(view.closeBtn, () => this.Close());
    this.addPage(view.upgradeToggle, view.upgradeRedNode, this.upgrade);
    this.addPage(view.seniorToggle, view.seniorRedNode, this.senior);
  }

  protected beginWith(toggle: Toggle): void {
    this.inNextFrame(() => this.selectTab(toggle));
  }

  /** On a node of its own, so that a page which arrives after another tab was chosen stays hidden. */
  private addPage(toggle: Toggle, dot: Node, { page, redKey }: FramePage): void {
    const node = new Node(page.View.NAME);
    this.view.frame.addChild(node);
    this.addTab(toggle, { node, page });
    this.redMark(dot, redKey);
  }
}
