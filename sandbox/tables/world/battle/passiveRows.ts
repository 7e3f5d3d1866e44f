// The words in which passives are written.
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  BattleTargetType2,
  BuffTargetType,
  PassiveLogicEnum as Logic,
  PassivePropertyMode,
  type GeneralQuality as Quality,
  PassiveLaunchTimingEnum as When,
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

export const addDamage = (formula: string): Config => ({
  logicId: Logic.CHANGE_ATK_DAMAGE,
  logicParam: { $type: "PassiveLogicParam05", formula },
});

/** The hero has more of an attribute from the start of a battle. Rates and shares count in ten-thousandths. */
export function raise(type: Property, valueFormula: string): Config {
  // Partners fight with attributes of their own, so each of their hits is made harder instead.
  if (type === Property.PARTNER_DAMAGE) {
    return { launchTiming: When.PARTNER_ATTACK_HIT, ...addDamage(`[S@FP_DAMAGE]*(${valueFormula})/10000`) };
  }
  return {
    launchTiming: When.BATTLE_START,
    logicId: Logic.CHANGE_PROPERTY,
    logicParam: {
      $type: "PassiveLogicParam03",
      target: BattleTargetType2.SELF,
      // Each run takes the place of the one before: the idle battle starts the same hero again at every wave.
      mode: PassivePropertyMode.REFRESH,
      // A critical hit goes by the server's final value alone.
      type: type === Property.ATK_CRIT_DAMAGE ? Property.LAST_ATK_CRIT_DAMAGE : type,
      valueFormula,
    },
  };
}
