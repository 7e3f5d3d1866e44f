/*
 * Runs a window with two tabs, one for the daily missions and one for the handbook.
 * OnRegisterEvent adds the tabs, hides the toggles of functions that aren't open and binds the red
 * marks; onInitView then chooses the first tab. The handbook page is looked up in missionPages
 * instead of being imported, so the window also works without one.
 */
import {
  Button,
  FunctionOpenEnum as Feature,
  FunctionManager,
  Node,
  proxyOf,
  RedDef,
  UIController,
  VToggle,
  viewOf,
} from "../../game/kit.ts";
import { MissionController } from "./MissionPage.ts";
import { missionPages } from "./missionPages.ts";

export class MissionAndHandbookView extends viewOf("MissionAndHandbookView", {
  blockBg: Node,
  closeBtn: Button,
  frame: Node,
  missionNode: Node,
  handbookNode: Node,
  missionToggle: VToggle,
  handbookToggle: VToggle,
  missionRedNode: Node,
  handbookRedNode: Node,
}) {}

const isOpen = (id: Feature): boolean => FunctionManager.instance.checkFunctionOpen(id);

/** The daily missions and the handbook, each on a page that is made when its tab is first chosen. */
export class MissionAndHandbookController extends UIController<MissionAndHandbookView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    // Looked up when the window is set up, so a page registered later gets no tab in it.
    const handbook = missionPages.HandbookController;
    this.addTab("missionToggle", { node: "missionNode", page: MissionController });
    if (handbook) this.addTab("handbookToggle", { node: "handbookNode", page: handbook });
    this.view.missionToggle.node.active = isOpen(Feature.DAILY_MISSION);
    // Without a page no tab was added, so the toggle stays hidden even if the function is open.
    this.view.handbookToggle.node.active = handbook !== undefined && isOpen(Feature.HANDBOOK);
    this.redMark("missionRedNode", RedDef.Red_Mission_DailyMission);
    this.redMark("handbookRedNode", RedDef.Red_Mission_Handbook);
  }

  /** Chooses the tab of that function; without one, the daily missions if they are open. */
  onInitView(functionId?: Feature): void {
    // A given id other than DAILY_MISSION leads to the handbook, and so does a missing id while
    // the daily missions are closed.
    const showsMissions = functionId ? functionId === Feature.DAILY_MISSION : isOpen(Feature.DAILY_MISSION);
    const tab = showsMissions ? "missionToggle" : "handbookToggle";
    this.inNextFrame(() => this.selectTab(tab));
  }
}

export class ProxyMissionAndHandbook extends proxyOf({
  view: MissionAndHandbookView,
  controller: MissionAndHandbookController,
  prefab: "uiprefab/MissionAndHandbookView",
}) {}
