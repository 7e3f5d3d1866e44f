/*
 * Plays the relic windows against the sandbox server. Most tests start with owning, which enters
 * the game with given relics, grants materials and opens the plan window. They then press buttons
 * by name and compare texts, red dots, requests and battle passives. Time moves only by step or
 * within the helpers, so a step after a request lets its answer arrive.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { OLD_MAP, POLISH, TOP_LEVEL } from "../../../sandbox/features/halidom/rows.ts";
import { cardOf, Deed, grantQuietly, item, type Player, rowsOf } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  enterGame,
  faults,
  isShown,
  openWindow,
  press,
  sent,
  step,
  tap,
  tapBeside,
  text,
} from "../../../sandbox/testkit/windows.ts";
import { battleModels } from "../../battle/manager/battleModels.ts";
import { seen } from "../../engine/testing.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { GameEvent, models, RedDef, TipsManager, vemo } from "../../game/kit.ts";
import { ProxyHalidomFindNew } from "./HalidomFindNewWindow.ts";
import { ProxyHalidomHandbook } from "./HalidomHandbookWindow.ts";
import { ProxyHalidomInfo } from "./HalidomInfoWindow.ts";
import { ProxyHalidom } from "./HalidomWindow.ts";

await useFeatures("skills");

const model = () => models.HalidomModel;
/**
 * Read as find, equip, strengthen: [1, 0, 1] means that only the equip dot is out.
 */
const dots = (): number[] =>
  [RedDef.Red_Halidom_Find, RedDef.Red_Halidom_Equip, RedDef.Red_Halidom_Strengthen].map(dotCount);
/**
 * The elements are levels, not ids: relic 2 worn at level 7 gives [7].
 */
const passivesInBattle = () => battleModels.HalidomModel.getPassiveSkillDic().elements;

/**
 * Takes pairs of relic id and level. The materials are granted before the window opens, so it is
 * drawn with them; the player is returned for checks on the server's side.
 */
async function owning(levels: [id: number, level: number][]): Promise<Player> {
  const player = await enterGame({ role: { level: 60 }, relics: { levels: new Map(levels) } });
  grantQuietly(player, [item(OLD_MAP, 24), item(POLISH, 30)], 0);
  await openWindow(ProxyHalidom);
  return player;
}

test("relics are found until the button goes", async () => {
  // Leaving out the table's first two relics makes 33 of 35 owned, so exactly two searches remain.
  await owning(
    rowsOf("Halidom")
      .slice(2)
      .map(({ id }) => [id, 1]),
  );
  expect([text("halidomCountLabel"), dots()[0]]).toEqual(["33/35", 1]);
  for (let finds = 0; finds < 2; finds++) {
    await press("searchButton");
    // Either of the two missing relics may come first, so the pattern accepts both bonuses.
    expect([ProxyHalidomFindNew.IsOpened(), text("descLab")]).toEqual([
      true,
      expect.stringMatching(/提高 (0.66|3.15)%/),
    ]);
    // The find window has to go before the search button is pressed again.
    tapBeside();
    await step(0.5);
  }
  expect([text("halidomCountLabel"), isShown("searchButton"), dots()[0]]).toEqual(["35/35", false, 0]);
});

test("a slot is filled, its type browsed both ways, and only the worn relic lights the strengthen dot", async () => {
  const toast = vi.spyOn(TipsManager, "toastText").mockImplementation(() => {});
  const player = await owning([
    [4, TOP_LEVEL],
    [2, 1],
  ]);
  // No relic for slot 2 is owned, so a toast comes instead of the details. The strengthen dot is
  // dark because nothing is worn yet.
  await press("halidomItem02");
  expect([toast.mock.calls.length, ProxyHalidomInfo.IsOpened(), dots()]).toEqual([1, false, [1, 1, 0]]);

  // Slot 1 opens on an owned relic; the one before it is not owned and offers getBtn instead of
  // equipBtn.
  await press("halidomItem01", "preHalidomBtn");
  expect([text("nameLabel"), isShown("getBtn"), isShown("equipBtn")]).toEqual(["巨人的蜜罐", true, false]);
  await press("nextHalidomBtn", "equipBtn");
  // Wearing the relic puts the equip dot out and lights the strengthen dot.
  expect([text("nameLabel"), text("equipLabel"), dots()]).toEqual(["沾露水的蜜罐", "已装备", [1, 0, 1]]);
  await press("strengthenBtn");
  expect([text("descLabel"), passivesInBattle(), player.deeds.value(Deed.HALIDOM_LV, 2)]).toEqual([
    "装备后，技能伤害提高 3.3%。",
    [2],
    2,
  ]);

  // The next relic is number 4, already at TOP_LEVEL, so strengthening it must send nothing.
  await press("nextHalidomBtn");
  // Drops the requests gathered so far, so the next reading holds only what follows.
  sent();
  await press("strengthenBtn");
  expect([text("strengthenLabel"), sent()]).toEqual(["已满级", []]);
});

test("a second plan is filled and renamed; battle and card follow it only once it is used", async () => {
  const player = await owning([[2, 7]]);
  // Stands for a choice in the plan picker; index 1 is the second plan.
  vemo.message.dispatchEvent(GameEvent.PlanSwitchSuccess, { selectIndex: 1 });
  await press("halidomItem01", "equipBtn");
  ProxyHalidomInfo.Close();
  await step(0.5);
  await press("renameBtn");
  seen("inputEditBox")!.getComponent(EditBox)!.string = "打首领";
  await press("enterBtn");
  // The plan is filled and renamed but not in use, so battle has no passive and the card shows
  // relic 0.
  expect([text("planLabel"), isShown("useing"), passivesInBattle(), cardOf(player).halidomId]).toEqual([
    "打首领",
    false,
    [],
    0,
  ]);
  await press("usePlanButton");
  expect([isShown("useing"), passivesInBattle(), cardOf(player).halidomId]).toEqual([true, [7], 2]);
});

test("a plan without a name of its own has that of the language", async () => {
  await owning([]);
  // Registered before the language changes, so it is restored even if the expectation fails.
  onTestFinished(() => LocalizationManager.instance.ChangeLanguage("cn"));
  LocalizationManager.instance.ChangeLanguage("en");
  // The label was drawn in the earlier language; the switch draws it again.
  vemo.message.dispatchEvent(GameEvent.PlanSwitchSuccess, { selectIndex: 1 });
  expect(text("planLabel")).toMatch(/^[A-Z]/);
});

test("a relic goes into the plan that its request named, and closing returns to the current one, also when that changes later", async () => {
  await owning([
    [1, 1],
    [2, 1],
  ]);
  // The selection moves to plan 3 before the answer comes, yet relic 1 must land in plan 1. Plan 3
  // keeps 0 in that slot.
  model().onPutOnHalidomReq(1, 0);
  model().selectPlanId = 3;
  model().onPutOnHalidomReq(2, 0);
  await step(0.5);
  expect([1, 3].map((plan) => model().planOf(plan)?.halidomConfigId?.[0])).toEqual([1, 0]);
  vemo.message.dispatchEvent(GameEvent.PlanSwitchSuccess, { selectIndex: 2 });
  // The delay outlasts the first half-second step. The window thus closes while plan 1 is still
  // current, and the selection goes to 3 only when the late answer arrives.
  faults().next("13-2", { delay: 800 });
  tap("usePlanButton");
  ProxyHalidom.Close();
  await step(0.5);
  expect(model().selectPlanId).toBe(1);
  await step(0.5);
  expect(model().selectPlanId).toBe(3);
});

test("a group of the handbook folds, and the next moves up", async () => {
  await openWindow(ProxyHalidomHandbook);
  const second = (): number => seen("halidomTypeLabel", 1)!.worldPosition.y;
  const before = second();
  await press("arrowBtn");
  // The y axis points up, so a positive difference means that the second group rose.
  expect([second() - before, text("nameLabel")]).toEqual([755, "长青苔的铃铛"]);
});
