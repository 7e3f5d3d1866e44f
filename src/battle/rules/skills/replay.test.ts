/*
 * Replays recorded casts between two heroes and compares the HP they lose with the damage written
 * in the states, so a state that is dropped or delivered twice changes the sum. The heroes share
 * their skills and don't cast by themselves, so the sums hold nothing but what a test replays. The
 * tests then step the fight until the casts have landed, or stop in between to look at a single
 * round.
 */
import { expect, test } from "vitest";
import { Summon } from "../../../../sandbox/tables/world/battle/ids.ts";
import { FLYING, recordedHit, skillOf } from "../../../../sandbox/testkit/skills.ts";
import { stillBattle } from "../../../../sandbox/testkit/stillBattle.ts";
import type { VideoTargetState } from "../../manager/records.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { NORMAL_ATTACK, SkillHelper } from "../SkillHelper.ts";
import { BulletManager } from "../shots/BulletManager.ts";

const HP = 1_000_000;
const TWO_TICKS = { waitToHit: 200, hitterLifetime: 1000, consecutiveInterval: 0.3, consecutiveTimes: 2 };
const WIND_UP = { readyWaittime: 300 };

/**
 * With the summon, each round reports twice, so two rounds make up the four reports. The second
 * round therefore counts as the last and must take all the states that are left.
 */
const skills = {
  "three rounds": skillOf({ selTargetRounds: 3, shown: { ...FLYING, ...WIND_UP } }),
  "a projectile and a hit area": skillOf({ shown: { ...FLYING, ...WIND_UP }, area: TWO_TICKS }),
  "two rounds of hit areas": skillOf({ selTargetRounds: 2, shown: WIND_UP, area: TWO_TICKS }),
  "a hit area without ticks": skillOf({ area: { ...TWO_TICKS, consecutiveTimes: 0 } }),
  "a hit area that dies early": skillOf({ area: { ...TWO_TICKS, hitterLifetime: 100 } }),
  "a projectile that falls short": skillOf({ shown: { ...FLYING, drivingLifetime: 50 } }),
  "nothing to show": skillOf(),
  "a summon that ends it early": skillOf({ selTargetRounds: 4, shown: { ...FLYING, summonerId: Summon.BUTTERFLY } }),
};

async function duel(skillIds: readonly number[], speed = 1) {
  const plan = { skills: skillIds };
  const fight = await stillBattle({ HP, ATK_NUM: 3 }, { kind: MapEnum.PVP, speed, hero: plan, opponent: plan });
  const heroes = [fight.hero, fight.units.BTeamSoliderHeroDic.GetValue(0)] as const;
  for (const hero of heroes) hero.AutoSkill = false;
  fight.step();
  return { fight, heroes };
}

/**
 * A cast carries one state only, so the other rounds of a skill with several find nothing recorded
 * for them.
 */
function replayCast(caster: HeroSolider, skillId: number, state: VideoTargetState): void {
  const action = { actionId: caster.uid, skillId, timeShift: 0, isCombo: false, isStrikeBack: false };
  caster.ForceDoSkill({ ...action, targetStates: [state] });
}

test.each(Object.entries(skills))("with %s, each state counts once whatever its round", async (_name, id) => {
  const { fight, heroes } = await duel([id]);
  const [own, other] = heroes;
  // A replay starts a cast for each state, all in one frame.
  for (const round of [0, 1, 2, 3, 9]) replayCast(own, id, recordedHit(other.uid, 2 ** round, round));
  fight.step(5);
  // The damages are different powers of two, so a wrong sum tells which state is missing or
  // doubled.
  expect(HP - other.hp).toBe(1 + 2 + 4 + 8 + 512);
  expect(fight.leave()).toEqual([]);
});

test("a round without states is shown, and hurts nobody", async () => {
  const { fight, heroes } = await duel([skills["three rounds"]]);
  const [own, other] = heroes;
  // The state belongs to the last of three rounds. The first two get an empty list and aim at the
  // recorded target.
  replayCast(own, skills["three rounds"], recordedHit(other.uid, 7, 3));
  // The wind-up takes 0.3, so just the first projectile is in the air.
  fight.step(0.4);
  expect(BulletManager.instance.projectiles.live.size).toBe(1);
  fight.step(0.85);
  expect(other.hp).toBe(HP);
  fight.step(1);
  expect(other.hp).toBe(HP - 7);
});

test.each([
  [1, 60],
  [2, 15],
])("a recorded fight changes HP by the sum of its states, at speed %i and %i frames", async (speed, rate) => {
  const cast = [skills["three rounds"], skills["a projectile and a hit area"]];
  const { fight, heroes } = await duel(cast, speed);
  const lost = [0, 0];
  for (let turn = 0; turn < 40; turn++) {
    const [caster, victim] = [heroes[turn % 2]!, heroes[1 - (turn % 2)]!];
    // Making a state also books its damage, so each one must be replayed exactly once. In turn 1,
    // round 2 costs 100 + 7 + 2 = 109.
    const state = (round: number): VideoTargetState => {
      const damage = 100 + 7 * turn + round;
      lost[1 - (turn % 2)]! += damage;
      return recordedHit(victim.uid, damage, round);
    };
    // Every third attack is a combo: a second one, right after the first.
    for (let i = turn % 3 === 0 ? 2 : 1; i > 0; i--) SkillHelper.DoSkill(NORMAL_ATTACK, caster, [victim], state(0));
    // Since 5 is odd, both heroes get to cast both skills.
    if (turn % 5 < 2) for (const round of [1, 2, 3]) replayCast(caster, cast[turn % 5]!, state(round));
    fight.step(0.2, 1 / rate);
  }
  // The last casts still have to land before the sums are compared.
  fight.step(4, 1 / rate);
  expect(heroes.map(({ hp }) => HP - hp)).toEqual(lost);
  expect(fight.leave()).toEqual([]);
});
