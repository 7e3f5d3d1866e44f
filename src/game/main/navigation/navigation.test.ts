import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { pretend } from "../../../../sandbox/testkit/mainScreen.ts";
import { isShown, openWindow, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum as Feature, GeneralItemId } from "../../../config/enums.ts";
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { plugForTest } from "../../../framework/slots/testing.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { EquipElementResult } from "../../../net/messages/equipment.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { RedDotManager } from "../../redDots/RedDotManager.ts";
import { mainModels } from "../mainModels.ts";
import { closedByTabs, navigationPages } from "../mainSlots.ts";
import { ProxyNavigation } from "./NavigationWindow.ts";
import { TAB_NAMES } from "./tabs.ts";

/** The pages have no windows here. These would show, each with the part that was asked for. */
const pages = new Map<string, unknown>();
/**
 * A plain opening is recorded too, with undefined as its part, which is why the expected entries
 * read ["Home", undefined].
 */
const page = (name: string) => ({
  open: (part?: unknown) => void pages.set(name, part),
  close: () => void pages.delete(name),
  leave: () => {},
  isOpen: () => pages.has(name),
});
beforeEach(() => {
  pages.clear();
  // Goes by the keys of `navigationPages`, so every slot listed there gets a page and no tab is
  // locked for want of one.
  plugForTest(navigationPages, Object.fromEntries(Object.keys(navigationPages).map((name) => [name, page(name)])));
});

afterEach(() => void vi.restoreAllMocks());

const raise = (event: string, data?: unknown): void => vemo.message.dispatchEvent(event, data);
const panelShows = (): boolean => mainModels.EquipmentModel.getMainBoxIsShow();

/**
 * The level decides what is unlocked: at 60 the Family tab can be tapped, at 1 it is locked.
 */
async function openBar(level = 60) {
  const { view } = await openWindow(ProxyNavigation, { player: { role: { level } } });
  // A function rather than a value, since the state is read again after each step.
  const state = () => [TAB_NAMES.filter((name) => view[`menuBtnItem${name}`].isChecked), [...pages], panelShows()];
  return { view, state };
}

test("one tab at most is selected, and only its page stays open", async () => {
  const { state } = await openBar();
  const closeShop = vi.fn();
  plugForTest(closedByTabs, { Shop: closeShop });
  tap("menuBtnItemBox");
  expect(state()).toEqual([["Box"], [], true]);
  tap("menuBtnItemHome");
  expect(state()).toEqual([["Home"], [["Home", undefined]], false]);
  tap("menuBtnItemFamily");
  expect(state()).toEqual([["Family"], [["Family", undefined]], false]);
  // Forgets the closings caused by the earlier taps, so that the count of 1 belongs to the
  // deselection alone.
  closeShop.mockClear();
  tap("menuBtnItemFamily");
  expect([...state(), closeShop.mock.calls.length]).toEqual([[], [], false, 1]);

  // No tab is selected any more, so no toggle changes and the shop isn't closed again: the count
  // stays at one.
  raise(GameEvent.NavigationCloseAll);
  expect(closeShop).toHaveBeenCalledOnce();
});

test("a jump leaves the old tab as a tap would, and ignores locks", async () => {
  const { state } = await openBar(1);
  raise(GameEvent.JumpToBox);
  expect(state()).toEqual([["Box"], [], true]);
  raise(GameEvent.JumpToUncharted, CopyTypeEnum.FACTION_TRANSFER);
  expect(state()).toEqual([["Uncharted"], [["Uncharted", CopyTypeEnum.FACTION_TRANSFER]], false]);
  // The first jump opens Role at the skill page. The second finds Role open and does nothing, so
  // SKILL_CONFIG is still the recorded part.
  raise(GameEvent.JumpToSkill, Feature.SKILL_CONFIG);
  raise(GameEvent.FactionOpenAwakenView);
  expect(state()).toEqual([["Role"], [["Role", Feature.SKILL_CONFIG]], false]);

  // MainBoxHide unchecks Box alone and NavigationCloseAll unchecks every tab; with Box selected
  // both must end in the same empty state.
  for (const closing of [GameEvent.MainBoxHide, GameEvent.NavigationCloseAll]) {
    raise(GameEvent.JumpToBox);
    raise(closing);
    expect(state()).toEqual([[], [], false]);
  }
});

test("a locked tab is grey and tells its conditions until its function opens; one without a page stays locked", async () => {
  // Has to come after the general setup, which would fill the slot again. It leaves Home without a
  // page, so its lock must stay even at level 60.
  plugForTest(navigationPages, { Home: undefined });
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  const { view, state } = await openBar(1);
  const isGrey = () => view.menuBtnItemFamily.node.getComponentInChildren(Sprite)!.grayscale;
  tap("menuBtnItemFamily");
  const conditions = FunctionManager.instance.getFunctionOpenConditionDesc(Feature.FAMILY_BASE);
  // Exactly one toast and an untouched state: the tap met the lock, which stopped at the first
  // closed function, and the toggle was never switched.
  expect([isGrey(), toast.mock.calls, state()]).toEqual([true, [[conditions]], [[], [], false]]);

  // The window stays open while the level rises, so this also proves that locks follow the change
  // by themselves.
  models.LoginModel.onPlayerLevel(60);
  expect([isGrey(), isShown("lockFlagFamily"), isShown("lockFlagHome")]).toEqual([false, false, true]);
  // A forbidden function counts as closed whatever the level, so the lock returns at level 60.
  FunctionManager.instance.SetForBid(Feature.FAMILY_BASE);
  expect(isShown("lockFlagFamily")).toBe(true);
});

test("badges and bubbles tell what waits behind the tabs that aren't selected", async () => {
  const waiting: EquipElementResult[] = [];
  // The test keeps hold of the array it hands over, so the later push and pop change what the
  // bubbles find waiting.
  onTestFinished(pretend("EquipmentModel", { tempEquipList: waiting }));
  const { view } = await openBar();
  const dots = RedDotManager.instance;
  models.LoginModel.backpackItemMap.set(GeneralItemId.RADISH, 100n);
  // Walks down by first children to a dot that has none, because the number is set at the bottom
  // and the Box dot lights through its descendants.
  let leaf = dots.GetRedDot(RedDef.Menum_Box)!;
  while (leaf.Childrens[0]) leaf = leaf.Childrens[0];
  leaf.SetRedDotNum(1);
  // The 100 radishes are shown, cut to "99+", and not the 1 that was set on the dot.
  expect(text("BoxRedNumLabel")).toBe("99+");

  const bubbles = () => (["equipOpen", "familyHelp", "familyJoin"] as const).filter((name) => view[name].opacity > 0);
  expect(bubbles()).toEqual([]);
  dots.SetRedDotNum(RedDef.Red_Family_Help, 1);
  waiting.push({ equipHandbookId: DataCache.tables.TbEquipHandbook.getDataList()[0]!.id });
  raise(GameEvent.EquipOpenSuccess);
  expect(bubbles()).toEqual(["equipOpen", "familyHelp"]);
  // Selecting a tab silences its own bubble: the event that showed equipOpen before no longer does
  // so while Box is open. Moving on to Family swaps the two, hiding familyHelp and bringing
  // equipOpen back.
  tap("menuBtnItemBox");
  raise(GameEvent.EquipOpenSuccess);
  expect(bubbles()).toEqual(["familyHelp"]);
  tap("menuBtnItemFamily");
  expect(bubbles()).toEqual(["equipOpen"]);
  // With nothing left waiting, the sale event has to take the bubble away while Family is still
  // selected.
  waiting.pop();
  raise(GameEvent.EquipSellSuccess);
  expect(bubbles()).toEqual([]);
});
