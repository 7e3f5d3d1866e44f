/*
 * Tests the role frame with its tabs, a special gear slot, the list of stats and the comparison
 * with another player. For the frame, openFrame swaps the real pages for stubs that note in a set
 * which are open, so only the frame's own choices are tested. Toasts are collected in an array
 * shared by the tests and emptied before each one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { enterGame, isShown, openWindow, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { seen } from "../../engine/testing.ts";
import { modelForTest, plugForTest } from "../../framework/slots/testing.ts";
import { TallEquipmentItemController } from "../../game/common/gear/SpecialEquipmentItem.ts";
import { specialOpeners } from "../../game/common/gear/specialOpeners.ts";
import {
  DataCache,
  FunctionOpenEnum as Feature,
  GameEvent,
  models,
  RedDef,
  RedDotManager,
  TipsManager,
  texts,
  vemo,
} from "../../game/kit.ts";
import { ProxyAttributeCompare } from "./AttributeCompareWindow.ts";
import { ROLE_TABS, rolePages } from "./characterSlots.ts";
import { ProxyRole } from "./RoleWindow.ts";
import { ProxyUserProperty } from "./UserPropertyWindow.ts";

const { FACTION, SKILL_CONFIG, FACTION_RUNE } = Feature;
const [EXPLORER, OAK_MARSHAL] = [1, 17];

let toasts: string[];
beforeEach(() => {
  toasts = [];
  // Has to come before the new spy, which it would otherwise remove at once.
  vi.restoreAllMocks();
  vi.spyOn(TipsManager, "toast").mockImplementation((line) => void toasts.push(line));
});

/** Answers which pages are open. */
async function openFrame({
  level = 60,
  tab = undefined as Feature | undefined,
  canStrengthen = false,
  faction = OAK_MARSHAL,
}) {
  // A set holds each page once, so it tells which pages are open but not how often one was opened.
  const open = new Set<Feature>();
  for (const id of ROLE_TABS)
    plugForTest(rolePages, { [id]: { Open: () => open.add(id), Close: () => open.delete(id) } });
  const frame = await openWindow(ProxyRole, { player: { role: { level } } });
  // The models are replaced before openRoleView, because its default tab is worked out at the
  // moment of the call.
  modelForTest("SkillModel", { canStrengthenOneKey: canStrengthen });
  modelForTest("FactionModel", { getFactionId: () => faction });
  frame.openRoleView(tab);
  // openRoleView selects the tab in the next frame; without this step no page would be open yet.
  await step();
  return () => [...open];
}

// At level 1 the skills are not offered, so canStrengthen has no effect and the first offered tab,
// the class, opens. At level 10 the named awakening is closed, and switchTo then does nothing
// instead of falling back to another tab.
test.each([
  ["the class", {}, [FACTION]],
  ["the skills, when some can be strengthened", { canStrengthen: true }, [SKILL_CONFIG]],
  ["the class, while skills are closed", { canStrengthen: true, level: 1 }, [FACTION]],
  ["the tab that is named", { tab: FACTION_RUNE }, [FACTION_RUNE]],
  ["nothing, if that one is closed", { tab: FACTION_RUNE, level: 10 }, []],
])("the frame opens on %s", async (_, options, pages) => {
  expect((await openFrame(options))()).toEqual(pages);
});

test("one page is open at a time, and none when the frame has closed; its node serves again", async () => {
  const pages = await openFrame({});
  tap("skillToggle");
  // A second tap on the chosen tab must leave its page open. That holds because entering a tab
  // sets allowSwitchOff to false.
  tap("skillToggle");
  expect(pages()).toEqual([SKILL_CONFIG]);
  vemo.message.dispatchEvent(GameEvent.FactionOpenAwakenView);
  expect(pages()).toEqual([FACTION_RUNE]);

  // Kept to compare by identity later: the frame closes without being destroyed, so the reopened
  // one has to show this very node.
  const tab = seen("awakenToggle");
  ProxyRole.Close();
  await step();
  expect(pages()).toEqual([]);
  await openWindow(ProxyRole);
  // This was the chosen tab before closing. It opens its page again only because registering
  // unchecks all the toggles first.
  tap("awakenToggle");
  expect([pages(), seen("awakenToggle") === tab]).toEqual([[FACTION_RUNE], true]);
});

test("before the change of class, the awakening says so once and gives the last tab back", async () => {
  const pages = await openFrame({ tab: SKILL_CONFIG, faction: EXPLORER });
  // From EXPLORER an ordinary change of class still comes first, so enter refuses: it shows the
  // toast, checks the skills toggle without notice and opens that page again.
  tap("awakenToggle");
  expect([pages(), toasts]).toEqual([[SKILL_CONFIG], [texts.get(900000913)]]);
  tap("factionToggle");
  expect(pages()).toEqual([FACTION]);
});

test("a special slot marks only the player's own skill, hears only its own dot, and gets its picture back", async () => {
  const open = vi.fn();
  plugForTest(specialOpeners, { [Feature.MOUNT_UPGRADE]: open });
  const window = await openWindow(ProxyUserProperty, { player: { role: { level: 60 } } });
  // The test keeps this object and changes it later, so the slot reads the new curIdUseSkill
  // through the model.
  const info = { curId: 1, hasSeniorMountMap: new Map([[2, {}]]), curIdUseSkill: 0 };
  modelForTest("MountModel", { info });
  let slot!: TallEquipmentItemController;
  window.putChild(window.node, TallEquipmentItemController, (made) => (slot = made));
  await step();
  const empty = slot.view.iconSprite.spriteFrame;
  // Answers three things: whether the picture is the empty one, whether the light node shows, and
  // whether the gray node shows. Without an id the slot shows the player's own mount; a named id
  // gets a picture but no marks, and 0 gets the empty picture.
  const state = async (mountId?: number) => {
    slot.onMountRideChange(mountId);
    await step();
    return [slot.view.iconSprite.spriteFrame === empty, isShown("useSkillLightNode"), isShown("useSkillGrayNode")];
  };
  expect(await state()).toEqual([false, true, true]);
  // 2 is a key of hasSeniorMountMap; with it in use the gray node goes and the light one stays.
  info.curIdUseSkill = 2;
  expect(await state()).toEqual([false, true, false]);
  expect(await state(2)).toEqual([false, false, false]);
  expect(await state(0)).toEqual([true, false, false]);

  // Every key now reports one dot, so only the key passed to the slot can make the difference.
  vi.spyOn(RedDotManager.instance, "GetRedDotNum").mockReturnValue(1);
  slot.onRedDotNumUpdate("", RedDef.Red_Main_Soul);
  expect(isShown("redNode")).toBe(false);
  slot.onRedDotNumUpdate("", RedDef.Mount_Main);
  expect(isShown("redNode")).toBe(true);

  tap("iconSprite");
  slot.bTouchEnable = false;
  // The slot is updated after touch is switched off, so the setting has to outlast an update. Of
  // the two taps only the first may reach the opener.
  await state(1);
  tap("iconSprite");
  expect(open).toHaveBeenCalledTimes(1);
  window.putChild(window.node, null);
  expect(slot.view.iconSprite.spriteFrame).toBe(empty);
});

const nameOf = (type: Property): string => texts.get(DataCache.tables.TbBattlePower.get(type)!.nameId);
const all = (name: string): string[] => {
  const found: string[] = [];
  // Counts up until an index is not shown, so the result is empty when there is no such node.
  while (isShown(name, found.length)) found.push(text(name, found.length));
  return found;
};

test("the stats list every shown property once, with the pushed value or 0", async () => {
  await enterGame();
  models.LoginModel.basicPropertyMap = new Map([[Property.ATK_CRIT_RATE, 1250n]]);
  await openWindow(ProxyUserProperty);
  const shown = DataCache.tables.TbBattlePower.getDataList().filter(({ show }) => show);
  const [names, values] = [all("nameLabel"), all("numLabel")];
  // Both sides are sorted, since the order does not matter here. A property listed twice would
  // still fail, because the arrays would differ in length.
  expect(names.toSorted()).toEqual(shown.map(({ id }) => nameOf(id)).toSorted());
  // Names and values are matched by position. The pushed 1250n reads 12.5%, and STUN_RATE, which
  // was not pushed, reads 0%.
  expect([Property.ATK_CRIT_RATE, Property.STUN_RATE].map((type) => values[names.indexOf(nameOf(type))])).toEqual([
    "12.5%",
    "0%",
  ]);
});

test("the comparison lists the player's own properties with arrows, also when it is shown again", async () => {
  await enterGame();
  const { ATK_CRIT_RATE: crit, STUN_RATE: stun, DODGE_RATE: dodge, FIGHTBACK_RATE: counter } = Property;
  // The order here is deliberately not that of the expected rows, crit, stun, dodge, which come
  // out sorted by id.
  models.LoginModel.basicPropertyMap = new Map([
    [dodge, 100n],
    [stun, 0n],
    [crit, 500n],
  ]);
  // Only the other player has counter, so it must not appear. crit is absent here and therefore
  // compares as 0.
  const basicProperty = new Map([
    [dodge, 200n],
    [counter, 900n],
  ]);
  // The first filling has no properties for the other player. The second must replace its rows,
  // not add to them.
  (await openWindow(ProxyAttributeCompare)).setData({});
  ProxyAttributeCompare.Close(false);
  (await openWindow(ProxyAttributeCompare)).setData({ basicProperty });
  await step();
  const rows = all("nameLabel").map((name, index) => {
    // Looks beside the name for an active arrow node; equal values leave none, so the name is
    // undefined.
    const arrow = seen("nameLabel", index)!.parent!.children.find((node) => node.active && node.name.includes("icon_"));
    return [name, text("selfLabel", index), text("otherLabel", index), arrow?.name];
  });
  // One title is enough, as groups without any of the player's properties are left out.
  expect(all("typeLabel")).toEqual([texts.get(900001915)]);
  expect(rows).toEqual([
    [nameOf(crit), "5%", "0%", "Node@icon_up"],
    [nameOf(stun), "0%", "0%", undefined],
    [nameOf(dodge), "1%", "2%", "Node@icon_down"],
  ]);
});
