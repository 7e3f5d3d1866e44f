/** From the second change of class on, a hero follows one of six callings, two to each first class, up to the awakening. */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import type { callingBodies } from "../looks/ids.ts";
import type { Words } from "../words.ts";
import { HeroClass, Passive } from "./ids.ts";
import { passive, raise } from "./passiveRows.ts";
import { enterSkills } from "./skills.ts";
import { thrown } from "./skillWays.ts";

/**
 * All that is particular to one calling. This module makes its two skills from it, while
 * classes.ts makes its four classes, so a change here reaches both.
 */
interface Calling {
  /**
   * The first class it grows out of. In classes.ts this decides the class before it and also whose
   * weapon, formulas, passives and first skill it inherits.
   */
  readonly from: HeroClass;
  /** Of its four stages. */
  readonly names: readonly [Words, Words, Words, Words];
  /**
   * Stays the same through all four stages, as does `bent`; only the name changes.
   */
  readonly description: Words;
  readonly bent: Words;
  /** The colour of its weapon. */
  readonly material: string;
  /**
   * One entry gives two rows, before and after the awakening. They share icon, description, rounds
   * and count, and differ in name, quality, factor and effect.
   */
  readonly skill: {
    readonly icon: string;
    /** Before and after the awakening. */
    readonly names: readonly [Words, Words];
    /**
     * Has to fit both versions. The `%s%` stays in the text as a place for the percentage.
     */
    readonly description: Words;
    /** Times an ordinary attack. */
    readonly factor: number;
    /**
     * The descriptions spell this number out, as in "Three showers" for 3, so both have to change
     * together. The factor counts for each round: 3 rounds at 1.8 come to 5.4 ordinary attacks on
     * one target hit by all of them.
     */
    readonly rounds: number;
    /** How many each round may hit. */
    readonly count: number;
  };
  /**
   * Held from the first stage of the calling to the last, on top of the passives of the first
   * class.
   */
  readonly passive: Passive;
}

// biome-ignore format: a line a text
export const callings: Readonly<Record<(typeof callingBodies)[number], Calling>> = {
  guard: {
    from: HeroClass.KNIGHT, material: "green", passive: Passive.MOSSY_ARMOUR,
    names: [["苔藓卫兵", "苔蘚衛兵", "Moss guard"], ["树桩守将", "樹樁守將", "Stump keeper"], ["古木统领", "古木統領", "Oak marshal"], ["不动森林", "不動森林", "Standing forest"]],
    description: ["站岗太久，长出了苔藓。", "站崗太久，長出了苔蘚。", "Stood guard so long that moss grew on."],
    bent: ["纹丝不动", "紋絲不動", "Won't budge"],
    skill: {
      icon: "pine-tree", factor: 4, rounds: 1, count: 5,
      names: [["跺一跺脚", "跺一跺腳", "A firm stamp"], ["整片林子", "整片林子", "The whole wood"]],
      description: ["震飞一颗松果，造成 %s% 的伤害。", "震飛一顆松果，造成 %s% 的傷害。", "Sends a pine cone flying for %s% damage."],
    },
  },
  lancer: {
    from: HeroClass.KNIGHT, material: "red", passive: Passive.HOT_HEAD,
    names: [["辣椒剑客", "辣椒劍客", "Pepper fencer"], ["赤壳先锋", "赤殼先鋒", "Red vanguard"], ["烈焰团长", "烈焰團長", "Flame captain"], ["正午骄阳", "正午驕陽", "Noonday sun"]],
    description: ["先冲锋，再问去哪儿。", "先衝鋒，再問去哪兒。", "Charges first, asks the way later."],
    bent: ["以牙还牙", "以牙還牙", "Always hits back"],
    skill: {
      icon: "fire-dash", factor: 4.2, rounds: 1, count: 4,
      names: [["微辣冲锋", "微辣衝鋒", "Mild charge"], ["特辣冲锋", "特辣衝鋒", "Extra hot charge"]],
      description: ["一团火撞向敌群，造成 %s% 的伤害。", "一團火撞向敵群，造成 %s% 的傷害。", "A ball of fire hits the crowd for %s% damage."],
    },
  },
  dew: {
    from: HeroClass.MAGE, material: "blue", passive: Passive.CLEAR_HEAD,
    names: [["露珠术士", "露珠術士", "Dew caster"], ["细雨学者", "細雨學者", "Drizzle scholar"], ["月池贤者", "月池賢者", "Pond sage"], ["满月之潮", "滿月之潮", "Full moon tide"]],
    description: ["起得很早，魔法才新鲜。", "起得很早，魔法才新鮮。", "Gets up early, while the magic is fresh."],
    bent: ["技能更痛", "技能更痛", "Skills that sting"],
    skill: {
      icon: "heavy-rain", factor: 1.8, rounds: 3, count: 3,
      names: [["局部有雨", "局部有雨", "Local showers"], ["全天有雨", "全天有雨", "Rain all day"]],
      description: ["三阵雨，每阵造成 %s% 的伤害。", "三陣雨，每陣造成 %s% 的傷害。", "Three showers, each for %s% damage."],
    },
  },
  spore: {
    from: HeroClass.MAGE, material: "gold", passive: Passive.LUCKY_SPORES,
    names: [["孢子巫师", "孢子巫師", "Spore witch"], ["萤光导师", "螢光導師", "Glowcap tutor"], ["菌环长老", "菌環長老", "Ring elder"], ["万菇之王", "萬菇之王", "Lord of caps"]],
    description: ["打个喷嚏就是一片森林。", "打個噴嚏就是一片森林。", "One sneeze, one forest."],
    bent: ["技能暴击", "技能暴擊", "Critical skills"],
    skill: {
      icon: "mushrooms-cluster", factor: 1.4, rounds: 4, count: 5,
      names: [["蘑菇圈", "蘑菇圈", "Fairy ring"], ["蘑菇季", "蘑菇季", "Mushroom season"]],
      description: ["四朵蘑菇，每朵造成 %s% 的伤害。", "四朵蘑菇，每朵造成 %s% 的傷害。", "Four mushrooms, each for %s% damage."],
    },
  },
  wind: {
    from: HeroClass.ARCHER, material: "steel", passive: Passive.TAIL_WIND,
    names: [["微风游侠", "微風遊俠", "Breeze ranger"], ["飞絮斥候", "飛絮斥候", "Fluff scout"], ["疾风队长", "疾風隊長", "Gale chief"], ["北风本人", "北風本人", "The north wind"]],
    description: ["箭还没到，人先到了。", "箭還沒到，人先到了。", "Arrives before the arrow does."],
    bent: ["连击不停", "連擊不停", "Shot upon shot"],
    skill: {
      icon: "wind-slap", factor: 1, rounds: 7, count: 1,
      names: [["秋风扫叶", "秋風掃葉", "Autumn gust"], ["一叶不留", "一葉不留", "Not a leaf left"]],
      description: ["七片叶子，每片造成 %s% 的伤害。", "七片葉子，每片造成 %s% 的傷害。", "Seven leaves, each for %s% damage."],
    },
  },
  thorn: {
    from: HeroClass.ARCHER, material: "violet", passive: Passive.SORE_SPOT,
    names: [["荆棘猎手", "荊棘獵手", "Thorn hunter"], ["黑莓神射", "黑莓神射", "Berry sniper"], ["夜蔷薇", "夜薔薇", "Night rose"], ["午夜之刺", "午夜之刺", "Midnight sting"]],
    description: ["说话带刺，箭也一样。", "說話帶刺，箭也一樣。", "Pointed remarks, pointed arrows."],
    bent: ["一击要害", "一擊要害", "Where it hurts"],
    skill: {
      icon: "wasp-sting", factor: 1.7, rounds: 4, count: 1,
      names: [["借根刺用", "借根刺用", "Borrowed stings"], ["整窝都来", "整窩都來", "The whole hive"]],
      description: ["蜇四下，每下造成 %s% 的伤害。", "蜇四下，每下造成 %s% 的傷害。", "Four stings, each for %s% damage."],
    },
  },
};

/**
 * The six callings take twelve ids in a row from here, 111 to 122, which no other skill may use.
 */
const FIRST_SKILL = 111;
/**
 * Multiplies the factor alone; an awakened skill has no more rounds and no shorter pause.
 */
const AWAKENED_STRENGTH = 1.5;

/**
 * Gives "guardSkill" or "guardAwakened", the name under which `thrown` gets the picture. A key of
 * `callings` is thus part of a picture's name and can't be renamed alone.
 */
export const callingEffect = (calling: string, awakened: boolean): string =>
  `${calling}${awakened ? "Awakened" : "Skill"}`;

/**
 * Two neighbouring ids for each calling, the awakened one second, as `Number(true)` is 1. Calling
 * 3 has 111 + 6 = 117 and then 118.
 */
export const callingSkill = (calling: number, awakened: boolean): number =>
  FIRST_SKILL + 2 * calling + Number(awakened);

// The index is the place of the key in `callings`, while classes.ts counts by the place in
// `callingBodies`. Both orders have to agree, or a class would get the skill of another calling.
// The type checks only that each key is there, not its order.
for (const [index, [name, { skill }]] of Object.entries(callings).entries()) {
  for (const awakened of [false, true]) {
    // `toFixed` cuts off the tail that binary fractions leave, and `Number` drops the closing
    // zero: 4.2 * 1.5 becomes "6.30" and then 6.3.
    const factor = Number((skill.factor * (awakened ? AWAKENED_STRENGTH : 1)).toFixed(2));
    // The factor grows by a hundredth of its base with each level: "6.3*(1+0.01*LV)" is 6.93 at
    // level 10. The last argument of `thrown` is 240 for skills that may hit several in a round
    // and 150 for those that hit one.
    enterSkills({
      [callingSkill(index, awakened)]: {
        quality: awakened ? Quality.RED : Quality.GOLD,
        icon: skill.icon,
        words: [skill.names[awakened ? 1 : 0], skill.description],
        factor: `${factor}*(1+0.01*LV)`,
        pause: 9000,
        how: thrown(callingEffect(name, awakened), skill.rounds, skill.count, skill.count > 1 ? 240 : 150),
      },
    });
  }
}

// biome-ignore format: a line a passive
const talents: readonly (readonly [Passive, Quality, icon: string, Property, percent: number, name: Words, what: Words])[] = [
  [Passive.MOSSY_ARMOUR, Quality.PURPLE, "leaf-swirl", Property.REDUCE_DAMAGE, 5, ["苔藓内衬", "苔蘚內襯", "Moss lining"], ["减伤", "減傷", "Damage reduction"]],
  [Passive.HOT_HEAD, Quality.PURPLE, "chili-pepper", Property.FIGHTBACK_RATE, 8, ["火爆脾气", "火爆脾氣", "Hot head"], ["反击率", "反擊率", "Counter chance"]],
  [Passive.CLEAR_HEAD, Quality.PURPLE, "water-drop", Property.SKILL_DAMAGE, 10, ["冷水洗脸", "冷水洗臉", "A cold wash"], ["技能伤害", "技能傷害", "Skill damage"]],
  [Passive.LUCKY_SPORES, Quality.PURPLE, "sparkles", Property.SKILL_CRIT_RATE, 8, ["幸运孢子", "幸運孢子", "Lucky spores"], ["技能暴击率", "技能暴擊率", "Critical skill chance"]],
  [Passive.TAIL_WIND, Quality.PURPLE, "windy-stripes", Property.ATK_DOUBLE_RATE, 8, ["顺风", "順風", "Tail wind"], ["连击率", "連擊率", "Double attack chance"]],
  [Passive.SORE_SPOT, Quality.PURPLE, "bullseye", Property.ATK_CRIT_RATE, 8, ["专挑痛处", "專挑痛處", "Sore spot"], ["暴击率", "暴擊率", "Critical chance"]],
  [Passive.OLD_HAND, Quality.GOLD, "laurels", Property.BOSS_DAMAGE, 8, ["见过世面", "見過世面", "Old hand"], ["对首领的伤害", "對首領的傷害", "Damage to bosses"]],
  [Passive.WIDE_AWAKE, Quality.RED, "sunrise", Property.IGNORE_STUN_RATE, 20, ["彻底醒了", "徹底醒了", "Wide awake"], ["击晕抵抗", "擊暈抵抗", "Stun resistance"]],
];

// Covers the six passives that callings name and two more, OLD_HAND and WIDE_AWAKE, which
// classes.ts adds by stage.
for (const [id, quality, icon, property, percent, name, [cn, tc, en]] of talents) {
  // The name of the property is put in here, while `%s%` is left standing for the number that
  // `passive` gets separately.
  const description: Words = [`战斗中${cn}提高 %s%。`, `戰鬥中${tc}提高 %s%。`, `${en} is %s% higher in battle.`];
  // The same number goes in twice: as a percentage for the text and in 1/10000 for the property. 8
  // percent is "8" to the reader and "800" to `raise`.
  passive(id, quality, icon, [name, description], [`${percent}`], raise(property, `${percent * 100}`));
}
