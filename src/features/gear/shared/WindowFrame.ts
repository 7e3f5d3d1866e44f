import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Afterimage } from "../../../framework/window/Afterimage.ts";
import { Button, Node, Toggle, UIController } from "../../../game/kit.ts";

export const windowFrameFields = {
  blockBg: Button,
  closeBtn: Button,
  content: Node,
  smithToggle: Toggle,
  seniorToggle: Toggle,
  RedNode_tab1: Node,
  RedNode_tab2: Node,
} as const;

/** The proxy of a page. */
interface PageWindow {
  Open(onOpened: (page: { initData(): void }) => void): void;
  Close(): void;
}

interface GearModel {
  infoReq(onOk: () => void, onErr: () => void): void;
}

export type FrameTab = readonly [toggle: Toggle, page: PageWindow];

/** A frame whose pages are windows of their own above it. One is open at a time, and none outlasts the frame. */
export abstract class WindowFrame<V extends BaseView & BoundFields<typeof windowFrameFields>> extends UIController<V> {
  protected abstract get tabs(): readonly FrameTab[];
  private chosen: Toggle | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const button of [this.view.blockBg, this.view.closeBtn]) this.tap(button, () => this.Close());
    for (const [toggle, page] of this.tabs) {
      this.tap(toggle, () => this.openPage(toggle));
      this.onDispose(() => page.Close());
    }
  }

  /**
   * Opens the first page once fresh information has come, or an error: then what the login has told has to do. One that the
   * player has chosen meanwhile stays, and is drawn again.
   */
  protected beginWith(toggle: Toggle, model: GearModel): void {
    this.chosen = undefined;
    let isAnswered = false;
    const arrived = this.expectContent();
    const show = this.ifOpen(() => {
      isAnswered = true;
      const shown = this.chosen ?? toggle;
      shown.isChecked = true;
      this.openPage(shown);
      arrived();
    });
    // Drawn once more, the page would turn back under the player's finger.
    this.askUntilAnswered(() => isAnswered || model.infoReq(show, show));
  }

  private openPage(chosen: Toggle): void {
    this.chosen = chosen;
    Afterimage.ofAllThat(() => {
      for (const [toggle, page] of this.tabs) if (toggle !== chosen) page.Close();
    });
    this.tabs.find(([toggle]) => toggle === chosen)?.[1].Open((page) => page.initData());
  }
}
