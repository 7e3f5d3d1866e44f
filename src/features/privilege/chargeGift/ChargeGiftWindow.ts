import {
  Button,
  FunctionOpenEnum as Feature,
  FunctionManager,
  isDotLit,
  Node,
  proxyOf,
  RedDef,
  Toggle,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { ProxyPrivilegeCard } from "../cards/PrivilegeCardWindow.ts";
import { ProxyPassCard } from "./PassCardWindow.ts";

export class ChargeGiftView extends viewOf("ChargeGiftView", {
  BtnMask: Button,
  closeBtn: Button,
  battleToggle: Toggle,
  battleToggle_RedDot: Node,
  privilegeToggle: Toggle,
  privilegeToggle_RedDot: Node,
}) {}

/** Among equals the first is selected. */
const tabs = [
  {
    field: "battleToggle",
    gate: Feature.ACTIVITY_PASS_CARD_MAIN,
    redKey: RedDef.Red_BattleToggle_Tab,
    content: ProxyPassCard,
  },
  {
    field: "privilegeToggle",
    gate: Feature.PRIVILEGE_CARD,
    redKey: RedDef.Red_Privilege_Card_Tab,
    content: ProxyPrivilegeCard,
  },
] as const;
type Tab = (typeof tabs)[number];

const isOpen = ({ gate }: Tab): boolean => FunctionManager.instance.IsOpen(gate);
const isLit = ({ redKey }: Tab): boolean => isDotLit(redKey);

/** The frame of the perks. The content of each tab is a window of its own, which lies over it while the tab is selected. */
export class ChargeGiftController extends UIController<ChargeGiftView> {
  private selected: Tab | undefined;
  private askedFor: Toggle | undefined;
  /** The tabs whose windows load or show. One that was closed while it loaded counts until that is reported. */
  private readonly busy = new Set<Tab>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    for (const tab of tabs) {
      this.redMark(`${tab.field}_RedDot`, tab.redKey);
      this.whenToggled(tab.field, (checked) => (checked && isOpen(tab) ? this.enter(tab) : this.leave(tab)));
      this.onDispose(() => this.leave(tab));
    }
  }

  /** The tab to select when the frame is next shown. */
  waitOpenPage(toggle: Toggle): void {
    this.askedFor = toggle;
  }

  override OnStartShow(): void {
    super.OnStartShow();
    const { view } = this;
    for (const tab of tabs) view[tab.field].node.active = isOpen(tab);
    const asked = tabs.find((tab) => view[tab.field] === this.askedFor && isOpen(tab));
    // A dot wins even on a hidden tab, and then none is selected.
    const first = asked ?? tabs.find(isLit) ?? tabs.find(isOpen);
    if (first && isOpen(first)) this.selectTab(first.field);
    else this.allowNoTab(true);
  }

  private enter(tab: Tab): void {
    this.selected = tab;
    this.allowNoTab(false);
    if (this.busy.has(tab)) return;
    this.busy.add(tab);
    tab.content.Open(null, () => {
      this.busy.delete(tab);
      if (this.selected === tab) this.enter(tab);
    });
  }

  private leave(tab: Tab): void {
    if (this.selected === tab) this.selected = undefined;
    if (this.busy.has(tab)) tab.content.Close();
  }

  /** Otherwise the group selects a tab by itself. */
  private allowNoTab(allowed: boolean): void {
    const group = this.view.battleToggle.toggleGroup;
    if (group) group.allowSwitchOff = allowed;
  }
}

export class ProxyChargeGift extends proxyOf({
  view: ChargeGiftView,
  controller: ChargeGiftController,
  prefab: "uiprefab/ChargeGiftView",
}) {}
