/*
 * Drives normal attacks and target choice in a battle that advances by `step`. The attack tests
 * start watching shots before the first step, then count what the automatic attack let go. The
 * others ask `SkillHelper` directly, about a partner's permission to attack or about the order of
 * targets and the line to them.
 */
import { expect, test } from "vitest";
import { Monster, Partner, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { plainMonster, stillBattle, watchShots } from "../../../sandbox/testkit/stillBattle.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { CtrlType } from "../../config/openEnums.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import { SkillHelper } from "./SkillHelper.ts";

test.each([
  [1, 20],
  [2, 40],
])("at speed %i a hero of two attacks a second makes %i in ten seconds", async (speed, count) => {
  const fight = await stillBattle({ SPEED: 2000 }, { speed });
  // The large health keeps the target alive for all the shots.
  plainMonster(fight, Monster.CAPLING, { HP: 1e6 });
  const shots = watchShots();
  fight.hero.isAutoAttack = true;
  fight.step(10);
  // An exact count needs the cooldown to end on its tick: a remainder within `ROUNDING` counts as
  // 0, or rounding errors could delay a shot by a tick.
  expect(shots).toHaveLength(count);
});

// Each case sets its hindrance with `on` and undoes it without. "Without speed" takes a hair less
// than 1.1 away, so a trace of about 2e-16 is left and must still count as no speed.
test.each<[string, (hero: HeroSolider, on: boolean) => unknown]>([
  ["without permission", (hero, on) => Object.assign(hero, { isAllowAttack: !on })],
  ["in a pause", (hero, on) => Object.assign(hero, { isPause: on })],
  ["at 0 HP", (hero, on) => hero.ResetHp(on ? 0 : 1)],
  ["under a ban", (hero, on) => hero[on ? "addCtrlState" : "removeCtrlState"](CtrlType.BAN_ATK_DEFAULT)],
  ["without speed", (hero, on) => hero.changeProperty(Property.SPEED, (on ? -1 : 1) * (1.1 - 2e-16), true)],
  ["with less than none", (hero, on) => hero.changeProperty(Property.SPEED, on ? -5 : 5, true)],
])("a unit doesn't attack %s, and goes on at once afterwards", async (_case, hinder) => {
  const fight = await stillBattle({ SPEED: 1100 });
  plainMonster(fight, Monster.CAPLING);
  const shots = watchShots();
  fight.hero.isAutoAttack = true;
  hinder(fight.hero, true);
  fight.step(2);
  expect(shots).toHaveLength(0);
  hinder(fight.hero, false);
  fight.step();
  // No shot was fired while hindered, so no cooldown is pending and a single step is enough.
  expect(shots).toHaveLength(1);
});

test("a partner stops with its hero's death", async () => {
  const fight = await stillBattle({}, { hero: { partners: [Partner.OWL] } });
  const owl = fight.hero.linkPartnerSolider[0]!;
  // Shows that the owl could attack before, so the later refusals come from the hero's death.
  expect(SkillHelper.CanDoNormalAttack(owl)).toBe(true);
  fight.hero.toDie();
  expect(SkillHelper.CanDoNormalAttack(owl)).toBe(false);
  fight.step(1);
  expect(SkillHelper.CanDoNormalAttack(owl)).toBe(false);
});

test("the nearest targets are the living ones by their distance from left to right, the earlier first", async () => {
  const fight = await stillBattle();
  const monsters = [100, 400, 200, -100, 10].map((x) => plainMonster(fight, Monster.CAPLING, {}, x));
  monsters[4]!.toDie();
  const nearest = (count: number, within?: number) =>
    SkillHelper.GetNearstSoliders({ x: 0, y: 9999 }, monsters, count, within)?.map(({ node }) => node.x);
  // 100 and -100 are equally far from 0, and the stable sort keeps the earlier one first. The dead
  // monster at 10 is left out, and the height of 9999 doesn't count.
  expect([nearest(1), nearest(9, 300), nearest(0)]).toEqual([[100], [100, -100, 200], [100, -100, 200, 400]]);

  const [first] = SkillHelper.GetSkillTargetsFromData(fight.hero, Skill.ACORN_VOLLEY, 1) ?? [];
  expect(first === monsters[3]).toBe(true);
  // From 100 to -100 the line is dx = -200, dy = 0; divided by its length of 200 it gives -1 and
  // 0, an angle of 180 degrees.
  expect(SkillHelper.GetWaitNearestShootData(monsters[0]!, first!)).toMatchObject({
    dirNormalize: { x: -1, y: 0 },
    rotAngle_jiaodu: 180,
    targetWorldPos: { x: -100 },
  });
});
