/*
 * Ties four mount pages into one window: a list pairs a toggle with the proxy of its page, and
 * initView picks the pair to begin with. The proxy class joins view, controller and prefab, and
 * hands on the opening and closing of the preview, so that callers need to know ProxyMount alone.
 */
import {
  FunctionOpenEnum as Feature,
  FunctionManager,
  models,
  Node,
  proxyOf,
  RedDef,
  Toggle,
  viewOf,
} from "../../../game/kit.ts";
import { type FrameTab, WindowFrame, windowFrameFields } from "../shared/WindowFrame.ts";
import { ProxyMountEmpower } from "./MountEmpowerWindow.ts";
import { mountViewType } from "./MountModel.ts";
import { ProxyMountPreview } from "./MountPreviewWindow.ts";
import { ProxyMountRefit } from "./MountRefitWindow.ts";
import { ProxyMountSenior } from "./MountSeniorWindow.ts";
import { ProxyMountSmith } from "./MountSmithWindow.ts";

export class MountView extends viewOf("MountView", {
  ...windowFrameFields,
  empowerToggle: Toggle,
  modifiedToggle: Toggle,
  RedNode_tab3: Node,
}) {}

/** The frame of the four mount pages. A closed gate keeps a page's dot dark, but not the player from looking. */
export class MountController extends WindowFrame<MountView> {
  /**
   * initView looks up a pair by its position, so the order here has to follow the values of
   * mountViewType, counted from smith.
   */
  protected get tabs(): FrameTab[] {
    const { view } = this;
    return [
      [view.smithToggle, ProxyMountSmith],
      [view.empowerToggle, ProxyMountEmpower],
      [view.seniorToggle, ProxyMountSenior],
      [view.modifiedToggle, ProxyMountRefit],
    ];
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.redMark("RedNode_tab1", RedDef.Mount_Tab1);
    this.redMark("RedNode_tab2", RedDef.Mount_Tab2);
    this.redMark("RedNode_tab3", RedDef.Mount_Tab3);
  }

  initView(tab = mountViewType.smith): void {
    this.view.modifiedToggle.node.active = FunctionManager.instance.IsOpen(Feature.MOUNT_REFIT);
    // Smith itself gives index 0 and so the first pair. A number beyond the list would throw here,
    // as undefined can't be destructured.
    const [toggle] = this.tabs[tab - mountViewType.smith]!;
    this.beginWith(toggle, models.MountModel);
  }
}

export class ProxyMount extends proxyOf({
  view: MountView,
  controller: MountController,
  prefab: "uiprefab/MountView",
  close: "release",
}) {
  static readonly PREVIEW_PATH = ProxyMountPreview.PATH;
  /**
   * Bound, because a call through ProxyMount would otherwise run with ProxyMount as its `this` and
   * not with the preview.
   */
  static readonly OpenPreview = ProxyMountPreview.Open.bind(ProxyMountPreview);
  static readonly ClosePreview = ProxyMountPreview.Close.bind(ProxyMountPreview);
}
