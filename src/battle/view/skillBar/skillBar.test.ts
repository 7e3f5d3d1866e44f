/*
 * Plays the skill bar inside a battle that advances only when a test steps it, and compares the
 * slots with the hero who does the casting. `withBar` sets up the models, the fight and the bar
 * for one kind of battle; `press` taps a node and returns the requests it raised. The tests then
 * follow masks and cooldowns at different speeds, the differences between kinds, the plot's guide,
 * the auto switch and folding. Times in `step` are real seconds, so battle time passes faster at
 * speed 2.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { Monster, Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import { plainMonster, stillBattle } from "../../../../sandbox/testkit/stillBattle.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { tap } from "../../../engine/testing.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { forgetRole } from "../../../framework/models/atLogout.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import { RedDotManager } from "../../../game/redDots/RedDotManager.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { BattleSkillBoxController } from "./BattleSkillBox.ts";
import { BattleSkillItemController } from "./BattleSkillItem.ts";

const SKILL = Skill.PEPPER_FIRE;
/**
 * Indices in the bar. Index 0 is the closed class skill, so the plan's places begin at 1.
 */
const [FILLED, EMPTY, LOCKED] = [1, 2, 3];

/** The class skill is closed; of the plan's two open places the first holds a skill. */
async function withBar(kind: battleType, { speed = 1, auto = false, recovery = 0 } = {}) {
  // Gives the same card whatever id it is asked for, and reads the table when called, not here.
  const cardOf = () => ({
    cfg: DataCache.tables.TbGenralSkill.getDataList().find((row) => row.skillEffectId === SKILL),
  });
  modelForTest("FactionModel", { factionSkillIsOpen: false, getFactionId: () => 1 });
  modelForTest("SkillModel", {
    indexMax: 1,
    currPlanInfoResult: { planSkills: [7n, 0n] },
    getSkillItemDataById: cardOf,
  });
  const fight = await stillBattle({ ENERGY_RECOVERY: recovery }, { speed, hero: { skills: [SKILL] } });
  // Otherwise the hero could cast by himself and start the masks before a test does.
  fight.hero.setAutoSkill(false);
  plainMonster(fight, Monster.CAPLING, { HP: 1e9 });
  const place = new Node("host");
  fight.scene.addChild(place);
  place.setPosition(360, 640);
  const host = place.addComponent(UIController);
  host.Setup();
  host.putChild(place, BattleSkillBoxController, (made) => made.SetData(kind, auto));
  // Gives the bar and its slots time to come; they are looked up below.
  fight.step(0.2);
  const raised = vi.spyOn(vemo.message, "dispatchEvent");
  onTestFinished(() => {
    raised.mockRestore();
    host.Dispose();
  });
  const slots = place.getComponentsInChildren(BattleSkillItemController);
  /** What a tap there asks of others. */
  const press = (node: Node): unknown[] => {
    // This time passes before the tap, so a state that a test has just waited for is 0.35 seconds
    // older when the tap lands.
    fight.step(0.35);
    raised.mockClear();
    tap(node);
    // `flat` joins each call's event and payload into one list: one cast gives two elements, and
    // an ignored tap gives none.
    return raised.mock.calls.filter(([event]) => /DoSkill|AutoSkill|Jump/.test(event)).flat();
  };
  return { fight, host, slots, press, bar: place.getComponentInChildren(BattleSkillBoxController)! };
}

test.each([1, 2])(
  "at speed %i a tap casts, the two masks follow each other, and taps wait for their end",
  async (speed) => {
    const { fight, host, slots, press } = await withBar(battleType.HANG_UP, { speed });
    const { node, view } = slots[FILLED]!;
    const { playTime, playCdTime } = DataCache.tables.TbActiveSkill.get(SKILL)!;
    const secondsUntil = (condition: () => boolean): number => {
      const start = fight.frame;
      fight.until(condition);
      // Sixty frames make one real second.
      return (fight.frame - start) / 60;
    };
    expect(press(node)).toEqual([BattleEvent.SoliderDoSkillEvent, [fight.hero.uid, SKILL]]);
    expect([view.DoingMask.node.active, view.CdMask.node.active]).toEqual([true, false]);
    expect(secondsUntil(() => view.CdMask.node.active)).toBeCloseTo(playTime / 1000 / speed, 1);
    // The cooldown mask falls evenly from 1 to 0, so reaching 0.25 takes three quarters of its
    // time. It starts after the cast, hence `playCdTime` without `playTime`.
    expect(secondsUntil(() => view.CdMask.progress <= 0.25)).toBeCloseTo((playCdTime / 1000 / speed) * 0.75, 1);
    expect([press(node), view.DoingMask.node.active]).toEqual([[], false]);
    fight.until(() => !view.CdMask.node.active);
    expect(press(node)).toHaveLength(2);
    host.Dispose();
    expect(fight.leave()).toEqual([]);
  },
);

test("a battle that is sped up in mid-cast lets no tap through between the two masks", async () => {
  const { fight, slots, press } = await withBar(battleType.HANG_UP);
  const slot = slots[FILLED]!;
  press(slot.node);
  // The cast mask got its length at the tap, at speed 1, while the countdown follows battle time
  // and now runs faster. It may end before the mask does, so the slot has to check both.
  BattleConst.BATTLE_SPEED = 2;
  fight.until(() => slot.view.DoingMask.progress > 0.75);
  const cast = vi.spyOn(fight.hero, "doSkill");
  // Called directly, as `press` would first let 0.35 seconds go by, and the mask might be gone.
  slot.onClickBtnHandler();
  expect([slot.view.DoingMask.node.active, cast.mock.calls]).toEqual([true, []]);
});

// `withBar` takes no `reducedBy` and ignores it; the test body applies it after the tap.
test.each([{ recovery: 10_000 }, { reducedBy: 2 }])(
  "with $recovery $reducedBy a slot is ready when the hero is",
  async (haste) => {
    const { fight, slots, press } = await withBar(battleType.HANG_UP, haste);
    const { node, view } = slots[FILLED]!;
    press(node);
    // Within the cast, as by a passive that answers it.
    if (haste.reducedBy) fight.hero.reduceCd(SKILL, haste.reducedBy);
    fight.until(() => !fight.hero.skillCd(SKILL));
    // Three frames of grace for the mask to end after the hero's own cooldown.
    fight.step(0.05);
    expect([view.CdMask.node.active, press(node).length]).toEqual([false, 2]);
  },
);

test("the same skill in other hands masks nothing", async () => {
  const { fight, slots } = await withBar(battleType.HANG_UP);
  const boss = plainMonster(fight, Monster.PARASOL_KING);
  boss.baseProp.activeSkills = fight.hero.baseProp.activeSkills;
  boss.RefreshSkillMap(false);
  boss.allowSkill = true;
  // A slot compares skill ids and not casters, so the boss's cast must not reach it as the hero's
  // would. The `true` proves that he did cast; without it, a hidden mask would say nothing.
  expect([boss.doSkill(SKILL), slots[FILLED]!.view.DoingMask.node.active]).toEqual([true, false]);
});

test("a slot that opens leaves the others their cooldowns", async () => {
  const { slots, press } = await withBar(battleType.HANG_UP);
  press(slots[FILLED]!.node);
  // Opens one more place, index 3. The other slots' data stays equal, so the bar must leave them
  // alone; a full refill would clear the running mask.
  Object.assign(battleModels.SkillModel, { indexMax: 2 });
  vemo.message.dispatchEvent(GameEvent.SkillFeildUnlock, 2);
  expect([slots[LOCKED]!.data?.isUnlock, slots[FILLED]!.view.DoingMask.node.active]).toEqual([true, true]);
});

test("a cooldown that the hero shortens ends with his", async () => {
  const { fight, slots, press } = await withBar(battleType.HANG_UP, { speed: 2 });
  const { node, view } = slots[FILLED]!;
  press(node);
  fight.until(() => view.CdMask.node.active);
  fight.hero.skillCd(SKILL)!.remainTime = 1;
  vemo.message.dispatchEvent(BattleEvent.SoliderSkillCdRefreshEvent, [1, SKILL]);
  // One battle second is half a real one at speed 2. The mask has just begun near 1, so after 0.25
  // seconds it stands at about 0.5; the next 0.3 take it past the end.
  fight.step(0.25);
  expect(view.CdMask.progress).toBeCloseTo(0.5, 1);
  fight.step(0.3);
  expect([view.CdMask.node.active, press(node).length]).toEqual([false, 2]);
});

test.each([
  { kind: battleType.HANG_UP, slot: EMPTY, raises: [GameEvent.JumpToSkill, FunctionOpenEnum.SKILL_CONFIG] },
  { kind: battleType.COPY3, slot: FILLED, raises: [BattleEvent.SoliderDoSkillEvent3, [SKILL]] },
  { kind: battleType.COPY3, slot: LOCKED, raises: [] },
  { kind: battleType.PVP, slot: FILLED, raises: [] },
])("in kind $kind a tap on slot $slot raises $raises", async ({ kind, slot, raises }) => {
  const { slots, press } = await withBar(kind);
  // `false` is a locked slot, 0 an open one without a skill.
  expect(slots.map(({ data }) => data?.isUnlock && data.skillId)).toEqual([false, SKILL, 0, false, false, false]);
  expect(press(slots[slot]!.node)).toEqual(raises);
});

test.each([
  { kind: battleType.Plot, told: ["nothing", "the slot"] },
  { kind: battleType.HANG_UP, told: [] },
])("in kind $kind a cast and the end of its cooldown point the guide at $told", async ({ kind, told }) => {
  const { fight, slots } = await withBar(kind);
  // A plot's bar starts locked and needs this. The idle bar doesn't listen for it, but has the
  // skill in that slot from the plan.
  vemo.message.dispatchEvent(BattleEvent.AddSkillToSkillBoxEvent, [FILLED, SKILL, true]);
  const { node, view, data } = slots[FILLED]!;
  const pointedAt: string[] = [];
  const hear = (_event: string, ready?: Node | null): void =>
    void pointedAt.push(ready === node ? "the slot" : ready ? "another node" : "nothing");
  vemo.message.on(GameEvent.PlotBattleSkillGuide, hear, fight);
  onTestFinished(() => vemo.message.off(GameEvent.PlotBattleSkillGuide, hear, fight));
  expect([data?.skillId, fight.hero.doSkill(SKILL)]).toEqual([SKILL, true]);
  // The cooldown mask is hidden during the cast, too. Without this wait the next one would be over
  // at once, before the cooldown had begun.
  fight.until(() => view.CdMask.node.active);
  fight.until(() => !view.CdMask.node.active);
  expect(pointedAt).toEqual(told);
});

test("a locked slot names its tollgate", async () => {
  const { slots, press } = await withBar(battleType.HANG_UP);
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  onTestFinished(() => toast.mockRestore());
  const tollgate = DataCache.tables.TbGenralSkillUnlockField.get(LOCKED)?.needUnlockTollgate_ref;
  // A locked slot raises no request: the hint is a toast, which `press` doesn't collect.
  expect(press(slots[LOCKED]!.node)).toEqual([]);
  expect(toast.mock.calls).toEqual([[`通关${PlayerHelper.getTollgateName(tollgate)}解锁`]]);
});

test("the idle battle's auto switch is stored, and its wheel turns while it is on", async () => {
  const { fight, bar, press } = await withBar(battleType.HANG_UP, { auto: true });
  const { autoSkillToggle, AutoSkillBtnEffect: wheel } = bar.view;
  // After the 0.2 seconds in `withBar`; the wheel turns 180 degrees a second.
  expect(wheel.angle).not.toBe(0);
  press(autoSkillToggle.node);
  const { angle } = wheel;
  fight.step(0.3);
  forgetRole();
  // The tap's handler doesn't touch the wheel. It stops when the stored setting comes back to the
  // bar as an event, so the unchanged angle checks that way round as well. The setting is read
  // after `forgetRole` and must survive it.
  expect([wheel.angle, BattleConst.LONGBATTLE_AUTOSKILL]).toEqual([angle, false]);
});

test.each([
  { kind: battleType.COPY1, raises: [BattleEvent.SoliderAutoSkillEvent3, [false]] },
  { kind: battleType.FAMILY_BOSS, raises: [] },
])("in kind $kind the auto switch raises $raises", async ({ kind, raises }) => {
  const { bar, press } = await withBar(kind, { auto: true });
  expect(press(bar.view.autoSkillToggle.node)).toEqual(raises);
});

test("a folded bar is transparent, and its arrow takes over the dot of a slot that could be filled", async () => {
  const { bar, slots, press } = await withBar(battleType.HANG_UP);
  const { FoldArrow, FoldRedPoint, layoutH } = bar.view;
  const count = vi.spyOn(RedDotManager.instance, "GetRedDotNum").mockReturnValue(1);
  onTestFinished(() => count.mockRestore());
  // Makes the slots ask for the count again, now mocked. Of the open slots one has no skill, so it
  // alone lights up.
  vemo.message.dispatchEvent(GameEvent.OnRedDotNumUpdate, RedDef.Skill_Put);
  expect([slots.filter((slot) => slot.IsShowRedPoint()), FoldRedPoint.active]).toEqual([[slots[EMPTY]], false]);
  press(FoldArrow.node);
  // `localOpacity` runs from 0 to 1, where the bar sets 0 to 255.
  expect([layoutH.localOpacity, FoldRedPoint.active]).toEqual([0, true]);
  vemo.message.dispatchEvent(GameEvent.SetSkillBoxFold, false);
  expect([layoutH.localOpacity, FoldRedPoint.active]).toEqual([1, false]);
});
