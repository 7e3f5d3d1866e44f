/** For tests of single units: a field on which nobody does anything unasked, and what the units show and shoot there. */
import "./noComplaints.ts";
import { onTestFinished, vi } from "vitest";
import { SoliderType } from "../../src/battle/manager/battleKinds.ts";
import { unitRecord } from "../../src/battle/manager/records.ts";
import { newSoliderUid } from "../../src/battle/manager/uids.ts";
import { IsSummonerSolider } from "../../src/battle/rules/unitKinds.ts";
import type { SummonerSolider } from "../../src/battle/units/SummonerSolider.ts";
import { Volley } from "../../src/battle/units/Volley.ts";
import { type BattleHud, battleView } from "../../src/battle/view/battleView.ts";
import { BattlePropertyType } from "../../src/config/enums.ts";
import { AttackActionType } from "../../src/config/openEnums.ts";
import { fromPlain } from "../../src/config/plain.ts";
import { BattleSummoner } from "../../src/config/records/units.ts";
import { plugForTest } from "../../src/framework/slots/testing.ts";
import type { RowOf } from "../tables/rows.ts";
import { type Battle, type BattleOptions, battle } from "./battle.ts";

/**
 * Keyed by the names of the enum, so that tests can write `{ HP: 500 }` instead of numbers.
 */
export type Attributes = Partial<Record<keyof typeof BattlePropertyType, number>>;

export const byType = (attributes: Attributes): Record<number, number> =>
  Object.fromEntries(
    Object.entries(attributes).map(([name, value]) => [BattlePropertyType[name as keyof Attributes], value]),
  );

/**
 * Object keys are strings, so the types are turned back into numbers here. Values must be whole:
 * `BigInt` throws on a fraction such as 0.5.
 */
export const propertyMapOf = (attributes: Attributes): Map<number, bigint> =>
  new Map(Object.entries(byType(attributes)).map(([type, value]) => [Number(type), BigInt(value)]));

/** Round numbers, and nothing left to chance: a hit takes 100 of 1000 HP. */
export const PLAIN: Attributes = {
  ...{ HP: 1000, ATK: 100, DEF: 0, SPEED: 1000, MOVE: 100, ATK_NUM: 1, ATK_DISTANCE: 2000 },
  ...{ ATK_POWER_FACTOR: 10_000, ATK_CRIT_RATE: 0, ATK_DOUBLE_RATE: 0, FIGHTBACK_RATE: 0, DODGE_RATE: 0, STUN_RATE: 0 },
};

/** The hero has the plain attributes and these, and no others. */
export async function stillBattle(attributes: Attributes = {}, options: BattleOptions = {}): Promise<Battle> {
  const fight = await battle(options);
  // Reaches all units that are on the field by now, not the hero alone. Monsters added later get
  // their attributes from `plainMonster`.
  for (const unit of fight.units.allSoliders) {
    unit.isAutoAttack = false;
    unit.AttackCdDurationTime = 0;
    // What is spread last wins: `{ HP: 500 }` gives 500 HP and leaves the other plain values as
    // they are.
    unit.refreshBattleProp(propertyMapOf({ ...PLAIN, ...attributes }));
  }
  return fight;
}

/**
 * Builds on the plain attributes and not on those given to `stillBattle`. It forbids skills but
 * leaves `isAutoAttack` as `addMonster` set it, and plays one step before handing the monster
 * over.
 */
export function plainMonster(fight: Battle, id: number, attributes: Attributes = {}, x = 100) {
  const monster = fight.addMonster(id, { x });
  monster.allowSkill = false;
  monster.refreshBattleProp(propertyMapOf({ ...PLAIN, ...attributes }));
  fight.step();
  return monster;
}

/** A summon of the hero, of level 3. What its row doesn't say is as he has it. */
export function summonOf(fight: Battle, row: Partial<RowOf<"BattleSummoner">>): SummonerSolider {
  const { modelConfig, baseProp } = fight.hero;
  const asOwner = {
    hpPercAboutbelongFormula: "10000",
    speedPercAboutbelongFormula: "10000",
    atkPercAboutbelongFormula: "10000",
  };
  // `row` comes last, so each formula it names replaces the owner's.
  const config = fromPlain<BattleSummoner>(BattleSummoner, { split: true, ...asOwner, ...row }, "summon");
  const { team, propertyMap } = baseProp;
  const uid = newSoliderUid();
  const record = unitRecord({
    uid,
    type: SoliderType.Summoner,
    team,
    config,
    propertyMap,
    scale: 1,
    modelConfig,
    level: 3,
  });
  fight.units.CreateSummer(record, fight.hero);
  // The summon is looked up by its uid as a string, and the fight plays on until it is found
  // there.
  fight.until(() => fight.units.GetSolider(String(uid)), 1);
  const summon = fight.units.GetSolider(String(uid));
  if (!IsSummonerSolider(summon)) throw new Error("No summon has come");
  // This is set on the unit itself, so it can only follow once the summon has been found.
  summon.isAutoAttack = false;
  return summon;
}

/** A HUD that draws nothing and notes every call. `texts` are its floating texts. */
export function watchHud() {
  const texts: string[] = [];
  const calls: Record<string, unknown[][]> = {};
  const note =
    (name: string) =>
    (...values: unknown[]) => {
      // A list begins with the first call of its name. For a name not called yet `callsOf` answers
      // a fresh empty array that doesn't grow, so ask again after the action.
      calls[name] ??= [];
      calls[name].push(values);
      if (name === "addDamage") texts.push(String(values[0]));
    };
  // Whatever member is read, the proxy answers with a function that notes its arguments and
  // returns nothing. New HUD methods therefore need no change here.
  plugForTest(battleView, { hud: new Proxy({} as BattleHud, { get: (_hud, name: string) => note(name) }) });
  return { texts, callsOf: (name: keyof BattleHud) => calls[name] ?? [] };
}

/** Every fan that leaves from now on, as "ATK x3 after 0.4 at 5000". */
export function watchShots(): string[] {
  const shots: string[] = [];
  // Taken before the spy is in place: calling `Volley.prototype.fan` from inside the spy would
  // call the spy again, without end.
  const { fan } = Volley.prototype;
  // A plain function and not an arrow, because `this` has to be the volley that shoots.
  const spy = vi.spyOn(Volley.prototype, "fan").mockImplementation(function (
    this: Volley,
    kind,
    count,
    delay,
    percent,
  ) {
    // Rounding to three places hides floating-point noise: 0.30000000000000004 is written as 0.3.
    // A delay of 0 still shows as "after 0"; only an undefined one is left out.
    const after = delay === undefined ? "" : ` after ${Number(delay.toFixed(3))}`;
    // A percent of 0 is left out just like a missing one.
    shots.push(`${AttackActionType[kind]} x${count}${after}${percent ? ` at ${percent}` : ""}`);
    // The real fan still leaves, after its line is noted, so the fight goes on as it would
    // unwatched.
    fan.call(this, kind, count, delay, percent);
  });
  // The spy sits on the prototype that all volleys share, so it must go before the next test. This
  // also means that `watchShots` has to be called while a test is running.
  onTestFinished(() => spy.mockRestore());
  return shots;
}
