/*
 * Checks the collection models of skills and partners in an entered game, mostly with one test
 * body run for both twins. The tests set up owned items, fragments and slots, then call the
 * model's `changeData` methods directly and look at the events, red dots and slots that result.
 * The last test covers what a twin does before and after its first, empty info answer, and where
 * the two differ on items not owned.
 */
import { describe, expect, test, vi } from "vitest";
import { enterWith, twins } from "../../../../sandbox/testkit/collections.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { enterGame } from "../../../../sandbox/testkit/windows.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { GameEvent, models } from "../../../game/kit.ts";

const [skills, partners] = twins;

/** The names of these events as they come, and of the red dots that change. */
function record(events: readonly string[]) {
  // Events and dots share one list so that their order relative to each other can be compared. The
  // pattern is greedy and cuts an event name up to its last dot; dots of other features are left
  // out.
  const heard: string[] = [];
  const listeners = new MessageEventData();
  for (const event of events) listeners.on(event, () => heard.push(event.replace(/.*\./, "")));
  listeners.on(
    GameEvent.OnRedDotNumUpdate,
    (_event, key) => /^(Skill|Partner)_/.test(`${key}`) && heard.push(`${key}`),
  );
  // The live array is handed out, so a test can empty it with `splice` between two steps.
  return { heard, stop: () => listeners.clear() };
}

// Only the put dot changes when the single item goes into the single slot, so `dots` in the
// partner order shows up as Partner_Put alone. Strengthening changes no dot here.
test.each([
  [skills, ["PutOnSuccess", "CurrPlanChange", "SkillCurrPlanChangeAfter", "Skill_Put"], ["Strengthen"]],
  [partners, ["Partner_Put", "CurrPlanChange", "PutOnSuccess"], ["CurrPlanChange", "Strengthen"]],
] as const)("each twin tells of a change in its own order (%#)", async (twin, ofPutOn, ofStrengthen) => {
  await enterWith(twin, { levels: [1], openSlots: 1 });
  const model = twin.model();
  const { putOn, strengthened, planChanged } = model.twin.events;
  const { heard, stop } = record([putOn, strengthened, ...planChanged]);
  const { id } = model.owned[0]!;
  model.changeData_putOn(id, 0);
  expect(heard.splice(0)).toEqual(ofPutOn);
  model.changeData_strengthen(id);
  expect(heard.splice(0)).toEqual(ofStrengthen);
  // An id that isn't owned must pass without any event.
  model.changeData_strengthen(404n);
  expect(heard).toEqual([]);
  stop();
});

describe.each(twins)("$part", (twin) => {
  test("the dots: an empty slot, enough fragments, and three of them at the top level", async () => {
    await enterWith(twin, { levels: [1, 60], fragments: [1, 2], plan: [0] });
    const model = twin.model();
    const lit = () => Object.values(model.twin.dots).map(dotCount);
    // In the order strength, put, compose. The level 1 item has enough fragments, a slot is free,
    // and the level 60 item holds 2 fragments where 3 are needed. Filling slot 1 then puts out the
    // second dot, and the search for a free slot gives -1.
    expect(lit()).toEqual([1, 1, 0]);
    const top = model.byCfgId(twin.ids[1])!;
    expect([top.isMaxLv, top.needCount, top.canStrengthen]).toEqual([true, 3, false]);
    model.changeData_putOn(top.id, 1);
    expect([lit(), model.getFirstEmptyTitleIndex()]).toEqual([[1, 0, 0], -1]);
  });

  test("a plan that the server never sent is empty, and a short list of slots has no holes", async () => {
    await enterWith(twin, { levels: [1], openSlots: 5 });
    const model = twin.model();
    const { id } = model.owned[0]!;
    // Ids go beyond 32 bits, so they have to stay bigint all the way.
    expect(id).toBeGreaterThan(2n ** 32n);
    model.changeData_putOn(id, 2);
    // With slot 2 taken, slot 0 is still the first free one. Id 0 must not match an empty slot,
    // hence -1.
    expect([model.getFirstEmptyTitleIndex(), model.getTitleIndexById(id), model.getTitleIndexById(0n)]).toEqual([
      0, 2, -1,
    ]);
    model.changeData_planSwitch(3);
    // Plan 3 starts out empty, while plan 1 keeps its item in slot 2 after the switch.
    expect([model.currPlanInfoResult.planId, model.fielded, model.inSlot(1, 2)?.id]).toEqual([3, [], id]);
  });
});

test("an absent indexMax opens the first slot, and only a partner is ready to rise without being owned", async () => {
  await enterGame();
  const { SkillModel, PartnerModel, LoginModel } = models;
  expect(SkillModel.indexMax).toBe(-1);
  SkillModel.skillInfoRet({});
  expect(SkillModel.getFirstEmptyTitleIndex()).toBe(0);
  // Five of whatever is asked for, with nothing owned: that alone makes partners ready, following
  // `strengthensUnowned`.
  const backpack = vi.spyOn(LoginModel, "getBackItemById").mockReturnValue(5n);
  expect([SkillModel.canStrengthenOneKey, PartnerModel.canStrengthenOneKey]).toEqual([false, true]);
  backpack.mockRestore();
});
