/*
 * Shows the frame around the arena and ladder pages and switches between them. A tab that gets
 * chosen first passes its feature gate, then closes the open page, changes the banner and asks the
 * server; its page opens once the answer is there. The chosen tab is the only state kept here, and
 * it decides whether a late answer may still open its page.
 */
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  models,
  Node,
  proxyOf,
  RedDef,
  ResHelper,
  Sprite,
  UIController,
  VToggle,
  viewOf,
} from "../../game/kit.ts";
import { ProxyArenaPage } from "./arena/ArenaPageWindow.ts";
import { type ArenaTabPage, arenaParts } from "./arenaParts.ts";

export class ArenaView extends viewOf("ArenaView", {
  bgSprite: Sprite,
  arenaToggle: VToggle,
  ladderToggle: VToggle,
  RedNode_tab1: Node,
  RedNode_tab2: Node,
  closeBtn: Button,
}) {}

const arenaPage: ArenaTabPage = {
  ask: (onOk) => models.ArenaModel.infoReq(onOk),
  Open: () => ProxyArenaPage.Open(),
  Close: () => ProxyArenaPage.Close(),
};

const tabs = {
  arenaToggle: { gate: FunctionOpenEnum.ARENA, banner: "banner_arena", page: () => arenaPage },
  ladderToggle: {
    gate: FunctionOpenEnum.LADDER_ARENA,
    banner: "banner_ladderArena",
    // Read at the time of use, since the ladder fills in this part from outside. It may be
    // undefined, which is why callers write page()?.
    page: () => arenaParts.ladderPage,
  },
};
type Tab = keyof typeof tabs;

function closePages(): void {
  for (const { page } of Object.values(tabs)) page()?.Close();
}

/** The door to arena and ladder: a banner and two tabs, each of which opens its page above it. */
export class ArenaController extends UIController<ArenaView> {
  private tab: Tab | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "onCloseBtnHandler");
    for (const tab of ["arenaToggle", "ladderToggle"] as const) this.whenToggled(tab, (on) => on && this.choose(tab));
    this.redMark("RedNode_tab1", RedDef.Arena_Tab1);
    this.redMark("RedNode_tab2", RedDef.Red_Ladder_Arena_Tab);
    this.onDispose(closePages);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.view.arenaToggle.select();
  }

  onCloseBtnHandler(): void {
    this.Close();
    const model = models.ArenaModel;
    // The map returns to the idle battle only if a fight was begun from here. Clearing the flag
    // keeps the next closing from changing the map again.
    if (model.isFought) BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
    model.isFought = false;
  }

  private choose(tab: Tab): void {
    if (tab === this.tab) return;
    const { gate, banner, page } = tabs[tab];
    if (!FunctionManager.instance.IsOpen(gate, true)) {
      // The tapped toggle is already checked, so the check goes back to the tab whose page is
      // still shown. Should that report a toggle again, the comparison above ends it. On the first
      // choice there is no tab to go back to.
      if (this.tab) this.view[this.tab].isChecked = true;
      return;
    }
    closePages();
    this.tab = tab;
    this.setPicture("bgSprite", ResHelper.getLadderArenaPath(banner));
    const arrived = this.expectContent();
    const open = this.ifOpen(() => {
      // The player may have changed tabs while the answer was on its way; its page must not open
      // over the other one. The waiting ends in either case.
      if (this.tab === tab) page()?.Open();
      arrived();
    });
    this.askUntilAnswered(() => page()?.ask(open));
  }
}

export class ProxyArena extends proxyOf({
  view: ArenaView,
  controller: ArenaController,
  prefab: "uiprefab/ArenaView",
  close: "destroyRelease",
}) {}
