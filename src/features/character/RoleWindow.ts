import { ToggleGroup } from "../../engine/widgets/Toggle.ts";
import { lookModels } from "../../game/common/looks/lookModels.ts";
import {
  at,
  DataCache,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  LayerType,
  models,
  Node,
  proxyOf,
  RedDef,
  TipsManager,
  UIController,
  VToggle,
  viewOf,
} from "../../game/kit.ts";
import { ROLE_TABS, type RoleTab, rolePages } from "./characterSlots.ts";

const CHANGE_CLASS_FIRST = 900000913;

export class RoleView extends viewOf("RoleView", {
  toggleGroup: at("Botton/ToggleGroup", ToggleGroup),
  factionToggle: VToggle,
  skillToggle: VToggle,
  awakenToggle: VToggle,
  RedNode_tab1: Node,
  RedNode_tab2: Node,
  RedNode_tab3: Node,
}) {}

const tabs = {
  [Feature.FACTION]: { toggle: "factionToggle", dot: "RedNode_tab1", redKey: RedDef.Red_Faction },
  [Feature.SKILL_CONFIG]: { toggle: "skillToggle", dot: "RedNode_tab2", redKey: RedDef.Role_Tab2 },
  [Feature.FACTION_RUNE]: { toggle: "awakenToggle", dot: "RedNode_tab3", redKey: RedDef.Red_Faction_Rune },
} as const;

/** The class has no gate here: it is the one that unlocks the frame. */
const isOffered = (tab: RoleTab): boolean =>
  rolePages[tab] !== undefined && (tab === Feature.FACTION || FunctionManager.instance.checkFunctionOpen(tab));

const firstTab = (): RoleTab | undefined =>
  isOffered(Feature.SKILL_CONFIG) && models.SkillModel.canStrengthenOneKey
    ? Feature.SKILL_CONFIG
    : ROLE_TABS.find(isOffered);

/** An ordinary change of class still lies before the awakening. */
function mustTransferFirst(): boolean {
  const { TbFaction } = DataCache.tables;
  const next = TbFaction.get(TbFaction.get(lookModels.FactionModel.getFactionId())?.nextIds[0] ?? 0);
  return next !== undefined && !next.awakenSign;
}

/** The tabs behind the navigation bar's first button. Each opens a window of another feature above itself. */
export class RoleController extends UIController<RoleView> {
  lastSelectToggle: RoleTab | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The node is kept between openings, and its group would otherwise choose a tab by itself.
    this.view.toggleGroup.allowSwitchOff = true;
    for (const tab of ROLE_TABS) {
      const { toggle, dot, redKey } = tabs[tab];
      this.view[toggle].setIsCheckedWithoutNotify(false);
      this.whenToggled(toggle, (on) => (on ? this.enter(tab) : rolePages[tab]?.Close()));
      this.redMark(dot, redKey);
    }
    this.showTabs();
    this.hear(GameEvent.PlayerLvUpdate, this.showTabs);
    this.hear(GameEvent.FunctionOpenChanged, this.showTabs);
    this.hear(GameEvent.FactionOpenAwakenView, () => this.switchTo(Feature.FACTION_RUNE));
  }

  override OnDispose(): void {
    super.OnDispose();
    this.lastSelectToggle = undefined;
    for (const tab of [...ROLE_TABS].reverse()) rolePages[tab]?.Close();
  }

  /** Without a tab: the skills when some can be strengthened, else the first. */
  openRoleView(tab: Feature | undefined = firstTab()): void {
    const wanted = ROLE_TABS.find((other) => other === tab);
    if (wanted) this.inNextFrame(() => this.switchTo(wanted));
  }

  private showTabs(): void {
    for (const tab of ROLE_TABS) this.toggleOf(tab).node.active = isOffered(tab);
  }

  private switchTo(tab: RoleTab): void {
    if (isOffered(tab)) this.toggleOf(tab).select();
  }

  private enter(tab: RoleTab): void {
    if (tab === Feature.FACTION_RUNE && mustTransferFirst()) return this.refuseAwakening();
    this.lastSelectToggle = tab;
    this.view.toggleGroup.allowSwitchOff = false;
    rolePages[tab]?.Open();
  }

  private refuseAwakening(): void {
    TipsManager.toastText(CHANGE_CLASS_FIRST);
    this.view.awakenToggle.setIsCheckedWithoutNotify(false);
    const last = this.lastSelectToggle;
    if (!last) return;
    // Without notice, since this is the middle of another change of tabs.
    this.toggleOf(last).setIsCheckedWithoutNotify(true);
    rolePages[last]?.Open();
  }

  private toggleOf(tab: RoleTab): VToggle {
    return this.view[tabs[tab].toggle];
  }
}

export class ProxyRole extends proxyOf({
  view: RoleView,
  controller: RoleController,
  prefab: "uiprefab/RoleView",
  layer: LayerType.UIMiddle,
  closeDefaults: { destroy: false },
}) {}
