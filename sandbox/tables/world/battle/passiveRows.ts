// The words in which passives are written.
import type { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  BattleTargetType2,
  BuffTargetType,
  PassiveLogicEnum as Logic,
  PassivePropertyMode,
  type GeneralQuality as Quality,
} from "../../../../src/config/openEnums.ts";
import { type RowOf, rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";
import type { Buff, Passive, Skill } from "./ids.ts";

export type Config = Omit<RowOf<"PassiveSkillConfig">, "id">;
export type Condition = NonNullable<Config["launchConditions"]>[number];

/** The words' "%s" take what the formulas come to at the skill's level, LV. Most passives do one thing. */
export function passive(
  id: Passive,
  quality: Quality,
  icon: string,
  words: [Words, Words],
  descParms: string[],
  config: Config,
) {
  rows("PassiveSkill", [{ id, ...named(...words), descParms, icon: `skill_${icon}`, quality, configs: [id] }]);
  rows("PassiveSkillConfig", [{ id, ...config }]);
}

export const chance = (rate: number): Condition => ({ $type: "PassiveLaunchCon01", rate });
export const ofSkill = (skill: Skill): Condition => ({ $type: "PassiveLaunchCon02", skills: [skill] });
export const pause = (time: number): Condition => ({ $type: "PassiveLaunchCon06", time });
export const once: Condition = { $type: "PassiveLaunchCon13", times: 1 };
export const healthBelow = (value: number, target = BattleTargetType2.SELF): Condition => ({
  $type: "PassiveLaunchCon03",
  target,
  value,
});

export const giveBuff = (buffId: Buff, duration: number, targetType = BuffTargetType.SELF): Config => ({
  logicId: Logic.ADD_BUFF,
  logicParam: { $type: "PassiveLogicParam02", buffId, duration, targetType },
});

/** Each run takes the place of the one before: the idle battle starts the same hero again at every wave. */
export const raise = (type: Property, valueFormula: string): Config => ({
  logicId: Logic.CHANGE_PROPERTY,
  logicParam: {
    $type: "PassiveLogicParam03",
    target: BattleTargetType2.SELF,
    mode: PassivePropertyMode.REFRESH,
    type,
    valueFormula,
  },
});
