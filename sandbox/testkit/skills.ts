/** Skills, passives and buffs made for a test. Like all rows they belong at the top of its file. */
import type { VideoTargetState } from "../../src/battle/manager/records.ts";
import { type RowOf, rows } from "../tables/rows.ts";
import { effect } from "../tables/world/battle/assets.ts";
import { SkillTarget } from "../tables/world/battle/ids.ts";

interface SkillPlan extends Omit<RowOf<"ActiveSkill">, "id"> {
  readonly shown?: Omit<RowOf<"ActiveSkillConfig">, "id">;
  readonly area?: Omit<RowOf<"ActiveSkillHit">, "id">;
}

/** Far beyond the sandbox's own rows. */
let lastId = 80_000;

/** What flies, at 1000 a second. */
export const FLYING = { drivingAsset: effect("acorn"), drivingFlyparam: 1000, drivingLifetime: 2000 };

/** Unless told otherwise: one round at once, at one enemy, that shows and does nothing, and 4 s of cooldown. Answers its id. */
export function skillOf({ shown, area, ...row }: SkillPlan = {}): number {
  const id = ++lastId;
  const aim = { targetType: SkillTarget.ENEMY, selTargetRounds: 1, selTargetCount: 1, effectiveTimes: 1 };
  rows("ActiveSkill", [{ id, configId: id, effectFactor: "1", playTime: 1000, playCdTime: 3000, ...aim, ...row }]);
  rows("ActiveSkillConfig", [{ id, drivingInterval: 500, hitterId: area ? id : 0, ...shown }]);
  if (area) rows("ActiveSkillHit", [{ id, ...area }]);
  return id;
}

/** Adds a buff to the tables, by default in a group of its own, and answers its id. */
export function buffOf(row: Omit<RowOf<"BattleBuff">, "id">): number {
  const id = ++lastId;
  rows("BattleBuff", [{ id, classifyNumber: id, ...row }]);
  return id;
}

/** Adds a passive of one effect to the tables, and answers the id of both. */
export function passiveOf(effect: Omit<RowOf<"PassiveSkillConfig">, "id">): number {
  const id = ++lastId;
  rows("PassiveSkillConfig", [{ id, ...effect }]);
  rows("PassiveSkill", [{ id, configs: [id] }]);
  return id;
}

/** What a server would record of a plain hit. */
export function recordedHit(targetId: bigint, damage: number, round = 1): VideoTargetState {
  const plain = { crit: false, dodge: false, dead: false, fly: false, addBuff: [], removeBuff: [] };
  return { targetId, hp: BigInt(-damage), round, ...plain };
}
