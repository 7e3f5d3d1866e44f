import { instantiate } from "../../../engine/assets/Prefab.ts";
import {
  Button,
  type FunctionOpenEnum,
  GameEvent,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  UIController,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import type { HostedActivity } from "./LimitTimeActivityModel.ts";

export class LimitTimeActivityView extends viewOf("LimitTimeActivityView", {
  contentNode: Node,
  /** This and the toggle are copied once for each activity. */
  pageHost: Node,
  toggle: VToggle,
  toggleGroupNode: Node,
  exitBtn: Button,
}) {}

class LimitTimeActivityTab extends viewOf("LimitTimeActivityTab", { icon: Sprite, redNode: Node }) {}

/** A tab for each activity that runs. A page is loaded once, and brought up to date whenever its tab is chosen. */
export class LimitTimeActivityController extends UIController<LimitTimeActivityView> {
  private readonly tabs = new Map<FunctionOpenEnum, VToggle>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("exitBtn", "Close");
    for (const activity of models.LimitTimeActivityModel.GetFuncList()) this.host(activity);
    this.hear(GameEvent.ActivityOpenChanged, this.updateTabs);
    this.updateTabs();
  }

  private host({ funId, ctrl, dot }: HostedActivity): void {
    const { view } = this;
    const node = this.copy(view.toggle.node, view.toggleGroupNode);
    const toggle = node.getComponent(VToggle)!;
    const tab = new LimitTimeActivityTab();
    tab.InitElement(node);
    this.setPicture(tab.icon, ResHelper.getAtlasCommonActivityAtlas(`icon_${funId}`));
    this.redMark(tab.redNode, dot);
    const host = this.copy(view.pageHost, view.contentNode);
    this.addTab(toggle, { node: host, page: ctrl, onSelect: (page) => page.UpdateView() });
    this.whenToggled(toggle, () => this.keepChosen(toggle));
    this.tabs.set(funId, toggle);
  }

  /** The group makes no choice of its own, and so lets a second tap switch a tab off: that chooses it anew. */
  private keepChosen(last: VToggle): void {
    if (![...this.tabs.values()].some(({ isChecked }) => isChecked)) this.selectTab(last);
  }

  private copy(template: Node, parent: Node): Node {
    const node = instantiate(template);
    node.parent = parent;
    this.onDispose(() => {
      node.parent = null;
      node.destroy();
    });
    return node;
  }

  /** When the last activity ends, its page stays. */
  private updateTabs(): void {
    for (const [funId, { node }] of this.tabs) node.active = models.LimitTimeActivityModel.isOpen(funId);
    const shown = [...this.tabs.values()].filter(({ node }) => node.active);
    if (!shown.some(({ isChecked }) => isChecked)) shown[0]?.select();
  }
}

export class ProxyLimitTimeActivity extends proxyOf({
  view: LimitTimeActivityView,
  controller: LimitTimeActivityController,
  prefab: "uiprefab/limitTimeActivity/LimitTimeActivityView",
  close: "destroyRelease",
}) {}
