/*
 * Plays the collection screens through taps against the sandbox server and compares what is shown,
 * what the model holds and what the server has stored. The main block runs once for each of the
 * twins, so a test in it must hold for skills and partners alike. Cards are named by their place
 * among the twin's ids, not by cfgId. A last test covers the order of the partner list and
 * browsing in the partner details.
 */
import { describe, expect, test, vi } from "vitest";
import { fragmentOf } from "../../../../sandbox/features/skills/server/Collection.ts";
import { ErrorCode, grant, item } from "../../../../sandbox/server/index.ts";
import { enterWith, twins } from "../../../../sandbox/testkit/collections.ts";
import {
  enterGame,
  expectComplaint,
  faults,
  isShown,
  openWindow,
  press,
  pressAt,
  sent,
  step,
  tap,
  tapBeside,
  text,
} from "../../../../sandbox/testkit/windows.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { seen } from "../../../engine/testing.ts";
import { EditBox } from "../../../engine/widgets/EditBox.ts";
import { plugForTest } from "../../../framework/slots/testing.ts";
import { itemOpeners } from "../../../game/common/itemOpeners.ts";
import { jumpOpeners } from "../../../game/guide/jumpOpeners.ts";
import { DataCache, models, ProxyRewards, TipsManager, type UIController } from "../../../game/kit.ts";
import { PartnerItemController, SkillItemController } from "./CollectionItem.ts";
import { ProxyPartner } from "./PartnerWindow.ts";
import { partnerSide } from "./sides.ts";

/**
 * Returns the live list of calls, so toasts that come after this line appear in it too. mockClear
 * drops those of earlier tests.
 */
const toasts = () => vi.spyOn(TipsManager, "toast").mockClear().mock.calls;
/**
 * Looks at the first 20 nodes of that name, which is also the most it can count.
 */
const count = (name: string): number => [...Array(20).keys()].filter((index) => isShown(name, index)).length;

describe.each(twins)("$part", (twin) => {
  const { part, commands, ids } = twin;
  // Turns a cfgId into its place among the ids; one that is not there gives -1.
  const placeOf = (cfgId: number): number => Array.from<number>(ids).indexOf(cfgId);
  const openScreen = () => openWindow<UIController>(twin.proxy);
  const fielded = () => twin.model().fielded.map(({ cfgId }) => placeOf(cfgId));
  /** The places among the `ids` whose cells wear the plan's mark. */
  const marked = (screen: UIController) =>
    screen.node
      .getComponentsInChildren<SkillItemController | PartnerItemController>(
        part === "skills" ? SkillItemController : PartnerItemController,
      )
      .filter(({ view }) => view.isPutOnSprite.node.active)
      .map(({ cfgId }) => placeOf(cfgId))
      .sort();

  test("a new hero has only locks, and is told when the first opens; a card and a slot arrive while he looks", async () => {
    const player = await enterGame();
    await openScreen();
    const told = toasts();
    expect([isShown("putOnBtn"), isShown("addNode"), text("progressLabel")]).toEqual([false, false, "0/1"]);
    tap("slotBtn");
    tap("slotBtn", 1);
    // The two slots have different conditions: the first asks for a level, the second for a stage.
    expect(told).toEqual([["角色等级5级解锁"], [expect.stringMatching(/^通关.+解锁$/)]]);

    const fragment = fragmentOf(player[part].row(ids[0]));
    // A single fragment is enough to unlock the card, which is why its put-on button can be tapped
    // next.
    grant(player, [item(fragment)]);
    await step(0.5);
    tap("putOnBtn");
    tap("putOnOneKeyBtn");
    // The card is owned but no slot is open yet, so both ways of putting on end in the same toast
    // and no choice of slot begins. slice(2) leaves out the two toasts already checked.
    expect([told.slice(2), isShown("maskBtn")]).toEqual([[["角色等级5级解锁"], ["角色等级5级解锁"]], false]);

    player.town.change(() => void (player.role.level = 5));
    grant(player, [item(fragment, 2)]);
    await step(0.5);
    // Reaching level 5 opens one slot. The label counts just the two new fragments, since the
    // first went into the unlock.
    expect([count("addNode"), count("putOnBtn"), text("progressLabel")]).toEqual([1, 1, "2/1"]);
    tap("putOnBtn");
    // The model and the server must agree on the put-on.
    expect([fielded(), player[part].fielded.length]).toEqual([[0], 1]);
  });

  test("with full slots the player picks one, or cancels on the mask", async () => {
    await enterWith(twin, { levels: [1, 1, 1, 1], plan: [0, 1] });
    const screen = await openScreen();
    tap("putOnBtn");
    tap("slotOffBtn");
    // Choosing a slot is local: nothing is sent yet, and the take-off button of a slot does not
    // act while the mask is up.
    expect([isShown("maskBtn"), sent()]).toEqual([true, []]);
    tapBeside();
    expect([isShown("maskBtn"), twin.model().recordSelectId]).toEqual([false, undefined]);

    await pressAt("clickBtn", 3);
    // The cells of places 2 and 3 have put-on buttons 0 and 1, so button 2 is the one in the
    // details window.
    tap("putOnBtn", 2);
    await step(0.3);
    expect([isShown("maskBtn"), isShown("effectLabel")]).toEqual([true, false]);
    tap("slotBtn", 1);
    // The card of place 3 goes into slot 1 and pushes out the card of place 1, whose cell must
    // lose its mark although the tap was not about it.
    expect([fielded(), marked(screen), isShown("maskBtn")]).toEqual([[0, 3], [0, 3], false]);
  });

  test("taking off works from cell, slot and details", async () => {
    const player = await enterWith(twin, { levels: [1, 1, 1], plan: [0, 1, 2], openSlots: 5 });
    const screen = await openScreen();
    tap("putOffBtn");
    expect(fielded()).toEqual([1, 2]);
    tap("slotOffBtn");
    expect(marked(screen)).toEqual([2]);
    // Taking off leaves gaps, so the card of place 2 is still in slot 2 when the first two slots
    // are empty.
    await pressAt("slotBtn", 2);
    // One cell still has a take-off button, at index 0; index 1 is the one in the details.
    tap("putOffBtn", 1);
    // The four put-on buttons are those of three cells and of the details window, which stays
    // open.
    expect([marked(screen), player[part].fielded, count("putOnBtn")]).toEqual([[], [], 4]);
  });

  test("one key puts on the best, moving one between slots, and every cell ends right", async () => {
    await enterWith(twin, { levels: [1, 1, 1, 1, 1, 1, 1], plan: [0, 1] });
    const screen = await openScreen();
    const best = twin
      .model()
      .owned.sort((a, b) => b.quality - a.quality)
      .slice(0, 2);
    const places = best.map(({ cfgId }) => placeOf(cfgId));
    // The second best is put into slot 0 beforehand, so that one key has to move it to slot 1 and
    // not merely fill empty slots.
    twin.model().changeData_putOn(best[1]!.id, 0);
    tap("putOnOneKeyBtn");
    // The slots must hold the best in order of quality, while the marks are compared sorted,
    // because the cells stand in the list's order.
    expect([fielded(), marked(screen)]).toEqual([places, places.toSorted()]);
  });

  test("one is strengthened in its details, then all at once in two rows", async () => {
    await enterWith(twin, { levels: [1, 1, 1, 1, 1, 1], fragments: [4, 1, 1, 1, 1, 1] });
    await openScreen();
    const [bonus, power] = [twin.model().totalAddition, models.LoginModel.fightPower];
    await press("clickBtn");
    tap("strengthenBtn");
    expect(twin.model().byCfgId(ids[0])?.level).toBe(2);
    tapBeside();

    await press("strengthenOneKeyBtn");
    const afters = [...Array(6).keys()].map((index) => text("afterLabel", index));
    // Five cards go from 1 to 2 on one fragment each, and the first, already at 2, reaches 4 with
    // what is left of its four. Six results make two rows, and the template row is not among those
    // shown.
    expect([afters.toSorted(), count("rewardsContentH")]).toEqual([["2", "2", "2", "2", "2", "4"], 2]);
    tap("closeBtn");
    expect(twin.model().totalAddition).toBeGreaterThan(bonus);
    expect(models.LoginModel.fightPower).toBeGreaterThan(power);
    expect(text("planAttrLabel")).toContain(`+${twin.model().totalAddition / 100}%`);
    // With the fragments spent, both the screen's red dot and the marks on the cells must be gone.
    expect([isShown("red_strength"), isShown("strengthenSprite")]).toEqual([false, false]);

    const told = toasts();
    // Reading the requests here discards the earlier ones, so the check below sees just what the
    // next tap sends.
    sent();
    tap("strengthenOneKeyBtn");
    expect([told, sent()]).toEqual([[[expect.stringContaining("没有可以升级的")]], []]);
  });

  test("at the top level fragments are composed, one lot or all", async () => {
    await enterWith(twin, { levels: [60], fragments: [11] });
    await openScreen();
    const shown = vi
      .spyOn(ProxyRewards, "Show")
      .mockClear()
      .mockImplementation(() => {});
    await press("clickBtn");
    tap("composeBtn");
    tapBeside();
    // One lot costs 3 fragments, so 11 become 8.
    expect(text("progressLabel")).toBe("8/3");
    tap("composeOneKeyBtn");
    // All at once takes two more lots, 8 - 6 = 2, and the button hides because 2 are too few for
    // another.
    expect([text("progressLabel"), isShown("composeOneKeyBtn")]).toEqual(["2/3", false]);
    expect(shown.mock.calls.map(([items]) => items.length > 0)).toEqual([true, true]);
    shown.mockRestore();

    const told = toasts();
    await press("clickBtn");
    tap("composeBtn");
    expect(told).toEqual([["最少需要3个碎片"]]);
  });

  test("a refused switch leaves the shown plan as the one that is renamed", async () => {
    const player = await enterWith(twin, { levels: [1], plan: [0] });
    await openScreen();
    const switchTo = (planId: number): void => {
      tap("PlantDropdownBtn_VButton");
      tap(`PlantDropdownItem_${planId}`);
    };
    switchTo(2);
    expect([text("idLabel"), text("CurPlantName"), isShown("infoNode")]).toEqual(["2", "方案2", false]);
    // The fault is set after the switch to plan 2 has succeeded, so it is the switch to plan 3
    // that is refused.
    faults().next(`${twin.main}-3`, { status: ErrorCode.failed });
    expectComplaint(/1002/);
    switchTo(3);
    await press("changeNameBtn");
    seen("inputEditBox")!.getComponent(EditBox)!.string = "<b>夜</b>";
    tap("enterBtn");
    // The rename must reach plan 2, the one still shown, and the tags in the name must come
    // through as plain characters.
    expect([text("CurPlantName"), player[part].plan(2).name, isShown("enterBtn")]).toEqual([
      "<b>夜</b>",
      "<b>夜</b>",
      false,
    ]);
  });

  test("closed and opened again, it starts without a selection, and one tap sends one request", async () => {
    await enterWith(twin, { levels: [1, 1], plan: [0], openSlots: 1 });
    await openScreen();
    // The one open slot is taken, so this tap begins a choice, which is still open when the window
    // closes.
    tap("putOnBtn");
    twin.proxy.Close();
    await step(0.3);
    await openScreen();
    // Five slot buttons, not ten, show that opening again does not add a second set of slots.
    expect([isShown("maskBtn"), count("slotBtn")]).toEqual([false, 5]);
    tap("putOnOneKeyBtn");
    tap("slotOffBtn");
    // One request for each tap: handlers left over from the first opening would send them twice.
    expect(sent()).toEqual([commands[6].label, commands[5].label]);
  });

  test("the screen and the details of one not owned lead to the summon; an item's details have no buttons", async () => {
    const SummonView = vi.fn();
    plugForTest(jumpOpeners, { SummonView });
    await enterWith(twin, { levels: [1] });
    await openScreen();
    tap("JumpToSummon");
    await pressAt("clickBtn", 1);
    tap("gotoBtn");
    // One call comes from the screen and one from the details, which close on the way to the
    // summon.
    expect([SummonView.mock.calls.length, isShown("effectLabel")]).toEqual([2, false]);

    const opener = itemOpeners[part === "skills" ? UseLogicType.PLAYER_SKILL : UseLogicType.PARTNER];
    opener?.(ids[0], DataCache.tables.TbGeneralItem.getDataList()[0]!);
    await step(0.6);
    expect(["effectLabel", "buttons", "rightBtn"].map((name) => isShown(name))).toEqual([true, false, false]);
  });
});

test("partners: the owned first and the lowest quality first, without the retired; their details browse", async () => {
  await enterGame({ partners: { levels: new Map([1, 3, 16].map((id) => [id, 1])) } });
  const listed = partnerSide.listed().map(({ cfgId }) => cfgId);
  // Partner 3 stands before partner 1 because its quality is lower, and 4 is the first that is not
  // owned. Partner 16 is owned but retired, so it is missing from the front.
  expect([listed.slice(0, 3), listed.length]).toEqual([[3, 1, 4], 15]);
  await openWindow(ProxyPartner);
  await pressAt("clickBtn", 1);
  expect([isShown("leftBtn"), text("figureNameLabel")]).toEqual([false, "夜班猫头鹰"]);
  tap("rightBtn");
  expect([text("figureNameLabel"), text("damageLabel"), text("speedLabel")]).toEqual(["不抱抱刺猬", "0.425", "0.60"]);
  // Browsing must replace the figure; a second child would mean that the previous one was left in
  // place.
  expect(seen("spineHolder")?.children.length).toBe(1);
});
