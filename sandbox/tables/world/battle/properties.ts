/*
 * Fills the table "BattlePower" with the names of the battle properties, the way their numbers are
 * shown and what a point of each weighs in the fight power. It all happens on import: every call
 * of properties() turns one list into rows that share a group, a display type and a factor. The
 * base values are entered first, then the rates and bonuses, and last the final values. Those
 * weigh 0, so they add nothing to what their parts have already counted.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { BattlePropertyTypeGroup as Group, BattlePropertyDataType as Shown } from "../../../../src/config/openEnums.ts";
import { rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";

/** What a point of the property adds to the fight power. */
type Weighed = readonly [type: Property, weight: number, name: Words, description?: Words];

/**
 * The place in the list becomes groupSort, counted from 1 anew in each call, so moving an entry
 * changes where it is sorted. An entry without a description shows its name in both places.
 */
function properties(groupType: Group, dataType: Shown, dataFactor: number, list: readonly Weighed[]): void {
  rows(
    "BattlePower",
    list.map(([id, dataValue, name, description], index) => ({
      id,
      ...named(name, description ?? name),
      groupType,
      groupSort: index + 1,
      show: true,
      dataType,
      dataFactor,
      dataValue,
    })),
  );
}

/**
 * These four names serve the base rows and the final rows alike, so a change here shows in both
 * groups. The order is simplified Chinese, traditional Chinese, English.
 */
const hp: Words = ["生命", "生命", "Health"];
const atk: Words = ["攻击", "攻擊", "Attack"];
const def: Words = ["防御", "防禦", "Defence"];
const speed: Words = ["速度", "速度", "Speed"];

// Plain numbers, weighed as they are: 200 health adds 20 to the power, 40 attack adds 40.
properties(Group.BASE_TYPE, Shown.NUMBER_TYPE, 1, [
  [Property.HP, 0.1, hp],
  [Property.ATK, 1, atk],
  [Property.DEF, 2, def],
]);
// Speed needs a call of its own because it is kept in thousandths of an attack a second. The
// weight applies to the stored number: 800, which is 0.8 attacks a second, adds 80.
properties(Group.BASE_TYPE, Shown.FRACTION_TYPE, 1000, [[Property.SPEED, 0.1, speed]]);

// Rates are stored in ten-thousandths, so 1% is 100 points, and at a weight of 0.05 that adds 5 to
// the power. Weights look small here only because the stored numbers are large.
properties(Group.SENIOR_TYPE, Shown.PERCENTAGE_TYPE, 10_000, [
  [
    Property.ATK_CRIT_RATE,
    0.05,
    ["暴击", "暴擊", "Critical hits"],
    ["攻击暴击的几率", "攻擊暴擊的機率", "Chance of a critical hit"],
  ],
  [
    Property.ATK_DOUBLE_RATE,
    0.05,
    ["连击", "連擊", "Double attacks"],
    ["攻击后再攻击一次的几率", "攻擊後再攻擊一次的機率", "Chance to attack once more"],
  ],
  [
    Property.FIGHTBACK_RATE,
    0.05,
    ["反击", "反擊", "Counter-attacks"],
    ["受伤时还手的几率", "受傷時還手的機率", "Chance to strike back when hurt"],
  ],
  [
    Property.STUN_RATE,
    0.05,
    ["击晕", "擊暈", "Stuns"],
    ["命中时击晕的几率", "命中時擊暈的機率", "Chance to stun with a hit"],
  ],
  [
    Property.DODGE_RATE,
    0.05,
    ["闪避", "閃避", "Dodges"],
    ["躲开攻击的几率", "躲開攻擊的機率", "Chance to avoid an attack"],
  ],
  [
    Property.HOLD_RESTORE_HP,
    0.2,
    ["恢复", "恢復", "Regeneration"],
    ["每秒恢复的生命", "每秒恢復的生命", "Health restored every second"],
  ],
  [
    Property.SKILL_CRIT_RATE,
    0.05,
    ["技能暴击", "技能暴擊", "Critical skills"],
    ["技能暴击的几率", "技能暴擊的機率", "Chance that a skill hits critically"],
  ],
  [Property.IGNORE_STUN_RATE, 0.03, ["抗击晕", "抗擊暈", "Stun resistance"]],
  [Property.IGNORE_DODGE_RATE, 0.03, ["命中", "命中", "Accuracy"]],
  [Property.ATK_CRIT_DAMAGE, 0.002, ["暴击伤害", "暴擊傷害", "Critical damage"]],
  [Property.IGNORE_ATK_CRIT_DAMAGE, 0.002, ["抗暴击", "抗暴擊", "Critical resistance"]],
  [Property.SKILL_CRIT_DAMAGE, 0.002, ["技能暴伤", "技能暴傷", "Critical skill damage"]],
  [Property.SKILL_DAMAGE, 0.04, ["技能伤害", "技能傷害", "Skill damage"]],
  [Property.IGNORE_SKILL_DAMAGE, 0.04, ["技能减伤", "技能減傷", "Skill resistance"]],
  [Property.BOSS_DAMAGE, 0.03, ["首领增伤", "首領增傷", "Damage to bosses"]],
  [Property.IGNORE_BOSS_DAMAGE, 0.03, ["首领减伤", "首領減傷", "Resistance to bosses"]],
  [Property.PARTNER_DAMAGE, 0.04, ["伙伴伤害", "夥伴傷害", "Partner damage"]],
  [Property.PARTNER_CRIT_RATE, 0.04, ["伙伴暴击", "夥伴暴擊", "Critical partners"]],
  [Property.PARTNER_DOUBLEATK, 0.04, ["伙伴连击", "夥伴連擊", "Partner double attacks"]],
  [Property.RESTORE_HP_RATE, 0.03, ["吸血几率", "吸血機率", "Chance to heal by attacking"]],
  [Property.RESTORE_HP_VALUE, 0.03, ["吸血量", "吸血量", "Health from attacking"]],
  [Property.EXTRA_HP, 0.1, ["基础生命", "基礎生命", "Base health"]],
  [Property.EXTRA_ATK, 0.1, ["基础攻击", "基礎攻擊", "Base attack"]],
  [Property.EXTRA_DEF, 0.1, ["基础防御", "基礎防禦", "Base defence"]],
  [Property.GLOBAL_HP, 0.1, ["全局生命", "全域生命", "Total health"]],
  [Property.GLOBAL_ATK, 0.1, ["全局攻击", "全域攻擊", "Total attack"]],
  [Property.GLOBAL_DEF, 0.1, ["全局防御", "全域防禦", "Total defence"]],
  [Property.GLOBAL_DAMAGE, 0.1, ["全局增伤", "全域增傷", "Total damage"]],
  [Property.REDUCE_DAMAGE, 0.1, ["全局减伤", "全域減傷", "Total resistance"]],
]);

// What the server makes of all of these. The main screen shows the last row of a property, so these come last.
properties(Group.FINAL_TYPE, Shown.NUMBER_TYPE, 1, [
  [Property.LAST_HP, 0, hp],
  [Property.LAST_ATK, 0, atk],
  [Property.LAST_DEF, 0, def],
]);
properties(Group.FINAL_TYPE, Shown.FRACTION_TYPE, 1000, [[Property.LAST_SPEED, 0, speed]]);
