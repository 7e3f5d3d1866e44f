/*
 * Describes the skills and spreads each over up to three tables: "ActiveSkill" for its rules,
 * "ActiveSkillConfig" for its looks and sounds, and "ActiveSkillHit" for what happens on the
 * ground. A skill has one id in all of them. The entries hold words, damage and pauses, while the
 * functions of skillWays.ts supply targets, timing and effects as a Way. enterSkills() takes that
 * Way apart again, and the call at the end enters everything on import.
 */
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";
import { Passive, Skill, Summon } from "./ids.ts";
import { calling, flung, onItself, overhead, type Way } from "./skillWays.ts";

/**
 * What is particular to one skill. Whatever depends on the manner of its attack belongs in "how".
 */
export interface SkillRow {
  readonly quality: Quality;
  /**
   * Without the prefix: "acorn" becomes "skill_acorn" when the row is entered.
   */
  readonly icon: string;
  /** The description's "%s" takes the damage in percent of an attack. */
  readonly words: readonly [name: Words, description: Words];
  /** Times an ordinary attack, at level LV. */
  readonly factor?: string;
  /** Milliseconds. */
  readonly pause: number;
  /**
   * For a skill made with onItself() these are its whole effect, since that way deals no blows.
   * For the others they come on top of the damage, as burning does with the pepper.
   */
  readonly passives?: readonly Passive[];
  /**
   * Also decides whether the skill gets a row in "ActiveSkillHit": only a way with an area does.
   */
  readonly how: Way;
}

/**
 * The type demands an entry for every Skill, so a new id does not compile until it is described
 * here. Many descriptions repeat numbers that are set elsewhere, and nothing checks that they
 * agree: "Three acorns" is rounds: 3, "five times" in the thunderstorm is times: 5, and the
 * cousin's 10 seconds are the lifeTime of 10,000 in summons.ts. Change such a number together with
 * its words in all three languages.
 */
export const skills: Readonly<Record<Skill, SkillRow>> = {
  [Skill.ACORN_VOLLEY]: {
    quality: Quality.GREEN,
    icon: "acorn",
    words: [
      ["橡果连弹", "橡果連彈", "Acorn volley"],
      [
        "扔出三颗橡果，每颗造成 %s% 的伤害。",
        "扔出三顆橡果，每顆造成 %s% 的傷害。",
        "Three acorns, each for %s% damage.",
      ],
    ],
    factor: "1.2+0.01*LV",
    pause: 8000,
    how: flung("acorn", { rounds: 3 }),
  },
  [Skill.SNAIL_CHARGE]: {
    quality: Quality.PURPLE,
    icon: "spiked-snail",
    words: [
      ["蜗牛冲锋", "蝸牛衝鋒", "Snail charge"],
      [
        "一只非常着急的蜗牛撞向敌群，造成 %s% 的伤害。",
        "一隻非常著急的蝸牛撞向敵群，造成 %s% 的傷害。",
        "A snail in a great hurry runs into the crowd for %s% damage.",
      ],
    ],
    factor: "3+0.03*LV",
    pause: 10_000,
    how: flung("snail", { count: 4, radius: 260, heard: "rush", lands: true }),
  },
  [Skill.MUSHROOM_CLOUD]: {
    quality: Quality.PURPLE,
    icon: "spotted-mushroom",
    words: [
      ["蘑菇云", "蘑菇雲", "Mushroom cloud"],
      [
        "字面意义上的蘑菇云，每次造成 %s% 的伤害，共三次。",
        "字面意義上的蘑菇雲，每次造成 %s% 的傷害，共三次。",
        "A cloud of mushrooms, as the name says: %s% damage, three times.",
      ],
    ],
    factor: "1.3+0.015*LV",
    pause: 9000,
    how: overhead("spores", { times: 3, count: 5, radius: 180, heard: "spores" }),
  },
  [Skill.LEAF_ARROWS]: {
    quality: Quality.PURPLE,
    icon: "falling-leaf",
    words: [
      ["落叶成箭", "落葉成箭", "Falling leaves"],
      [
        "射出五片叶子，每片造成 %s% 的伤害。",
        "射出五片葉子，每片造成 %s% 的傷害。",
        "Five leaves, each for %s% damage.",
      ],
    ],
    factor: "1+0.01*LV",
    pause: 8000,
    how: flung("leaf", { rounds: 5 }),
  },
  [Skill.PEPPER_FIRE]: {
    quality: Quality.BLUE,
    icon: "fireball",
    words: [
      ["辣椒喷嚏", "辣椒噴嚏", "Pepper sneeze"],
      ["造成 %s% 的伤害并灼烧目标。", "造成 %s% 的傷害並灼燒目標。", "Deals %s% damage and sets the target alight."],
    ],
    factor: "1.8+0.08*LV",
    pause: 9000,
    passives: [Passive.BURNS],
    how: flung("fire", { count: 3, heard: "sneeze" }),
  },
  [Skill.COLD_DEW]: {
    quality: Quality.BLUE,
    icon: "droplets",
    words: [
      ["冰镇露珠", "冰鎮露珠", "Chilled dew"],
      ["造成 %s% 的伤害并减速目标。", "造成 %s% 的傷害並減速目標。", "Deals %s% damage and slows the target."],
    ],
    factor: "1.5+0.07*LV",
    pause: 8000,
    passives: [Passive.CHILLS],
    how: flung("dew", { rounds: 2, count: 2 }),
  },
  [Skill.PINE_CONE]: {
    quality: Quality.GREEN,
    icon: "falling-boulder",
    words: [
      ["小心松果", "小心松果", "Mind the pine cone"],
      ["掉下来的松果造成 %s% 的伤害。", "掉下來的松果造成 %s% 的傷害。", "It comes down for %s% damage."],
    ],
    factor: "2+0.08*LV",
    pause: 10_000,
    how: overhead("cone", { count: 3, radius: 120, heard: "fall" }),
  },
  [Skill.BEES]: {
    quality: Quality.PURPLE,
    icon: "bee",
    words: [
      ["蜜蜂路过", "蜜蜂路過", "Passing bees"],
      ["六只蜜蜂，每只造成 %s% 的伤害。", "六隻蜜蜂，每隻造成 %s% 的傷害。", "Six bees, each for %s% damage."],
    ],
    factor: "0.9+0.04*LV",
    pause: 11_000,
    how: flung("bee", { rounds: 6, heard: "buzz" }),
  },
  [Skill.CUP_OF_TEA]: {
    quality: Quality.PURPLE,
    icon: "teapot-leaves",
    words: [
      ["先喝杯茶", "先喝杯茶", "Tea first"],
      [
        "恢复 15% 的生命。敌人会等你喝完。",
        "恢復 15% 的生命。敵人會等你喝完。",
        "Restores 15% of health. The enemy waits until you're done.",
      ],
    ],
    pause: 18_000,
    passives: [Passive.REFRESHES],
    how: onItself("heal"),
  },
  [Skill.THUNDERSTORM]: {
    quality: Quality.GOLD,
    icon: "lightning-storm",
    words: [
      ["局部雷阵雨", "局部雷陣雨", "Local thunderstorm"],
      [
        "只下在敌人头上，每次造成 %s% 的伤害，共五次。",
        "只下在敵人頭上，每次造成 %s% 的傷害，共五次。",
        "Local to the enemy: %s% damage, five times.",
      ],
    ],
    factor: "1.1+0.05*LV",
    pause: 14_000,
    how: overhead("lightning", { times: 5, count: 6, radius: 240, heard: "thunder", great: true }),
  },
  [Skill.NUTSHELL]: {
    quality: Quality.BLUE,
    icon: "shieldcomb",
    words: [
      ["坚果壳", "堅果殼", "In a nutshell"],
      ["获得相当于最大生命 20% 的护盾。", "獲得相當於最大生命 20% 的護盾。", "A shield worth 20% of full health."],
    ],
    pause: 16_000,
    passives: [Passive.COVERS],
    how: onItself("shield"),
  },
  [Skill.HORN]: {
    quality: Quality.GOLD,
    icon: "hunting-horn",
    words: [
      ["走调的号角", "走調的號角", "Horn, out of tune"],
      ["攻击力提高 20%，持续 10 秒。", "攻擊力提高 20%，持續 10 秒。", "20% more attack for 10 seconds."],
    ],
    pause: 20_000,
    passives: [Passive.ENCOURAGES],
    how: onItself("horn"),
  },
  [Skill.PANCAKE]: {
    quality: Quality.BLUE,
    icon: "pie-slice",
    words: [
      ["翻个煎饼", "翻個煎餅", "Pancake toss"],
      [
        "翻得有点远，落在敌人头上造成 %s% 的伤害。",
        "翻得有點遠，落在敵人頭上造成 %s% 的傷害。",
        "Tossed a little too far. It lands on the enemy for %s% damage.",
      ],
    ],
    factor: "2.2+0.08*LV",
    pause: 9000,
    how: flung("pancake", { count: 3, radius: 110, lands: true }),
  },
  [Skill.COUSIN]: {
    quality: Quality.PURPLE,
    icon: "paw-print",
    words: [
      ["叫表哥来", "叫表哥來", "Fetch the cousin"],
      [
        "獾表哥替你挨打，10 秒后回家吃饭。",
        "獾表哥替你挨打，10 秒後回家吃飯。",
        "Cousin Badger takes the hits for you. After 10 seconds he goes home for dinner.",
      ],
    ],
    pause: 20_000,
    how: calling(Summon.BADGER, "callCousin"),
  },
  [Skill.TWIN]: {
    quality: Quality.GOLD,
    icon: "two-shadows",
    words: [
      ["另一个我", "另一個我", "The other me"],
      [
        "召唤一个分身并肩作战 8 秒，还会替你挨打。",
        "召喚一個分身並肩作戰 8 秒，還會替你挨打。",
        "A copy of you joins the fight for 8 seconds and takes your hits.",
      ],
    ],
    pause: 24_000,
    how: calling(Summon.TWIN, "callTwin"),
  },
  [Skill.BUTTERFLY]: {
    quality: Quality.PURPLE,
    icon: "fairy",
    words: [
      ["打不着的蝴蝶", "打不著的蝴蝶", "Out of reach"],
      [
        "一只谁也打不着的蝴蝶帮你攻击 12 秒。",
        "一隻誰也打不著的蝴蝶幫你攻擊 12 秒。",
        "A butterfly that nobody can hit fights for you for 12 seconds.",
      ],
    ],
    pause: 22_000,
    how: calling(Summon.BUTTERFLY, "callButterfly"),
  },
  [Skill.DANDELION]: {
    quality: Quality.GREEN,
    icon: "dandelion-flower",
    words: [
      ["蒲公英空降", "蒲公英空降", "Dandelion airborne"],
      [
        "四名伞兵慢慢飘到，每名造成 %s% 的伤害。",
        "四名傘兵慢慢飄到，每名造成 %s% 的傷害。",
        "Four parachutists, in no hurry, each for %s% damage.",
      ],
    ],
    factor: "0.6+0.025*LV",
    pause: 8000,
    how: flung("dandelion", { rounds: 4 }),
  },
  [Skill.CARROTS]: {
    quality: Quality.BLUE,
    icon: "carrot",
    words: [
      ["胡萝卜长反了", "胡蘿蔔長反了", "Carrots, wrong way up"],
      [
        "从敌人脚下冒出来，造成 %s% 的伤害。",
        "從敵人腳下冒出來，造成 %s% 的傷害。",
        "They come up under the enemy for %s% damage.",
      ],
    ],
    factor: "1.9+0.08*LV",
    pause: 10_000,
    how: overhead("carrots", { count: 5, radius: 150, heard: "sprout" }),
  },
  [Skill.FRYING_PAN]: {
    quality: Quality.PURPLE,
    icon: "fried-eggs",
    words: [
      ["早饭好了", "早飯好了", "Breakfast is ready"],
      [
        "连锅端上，造成 %s% 的伤害并击晕目标。",
        "連鍋端上，造成 %s% 的傷害並擊暈目標。",
        "Served with the pan: %s% damage, and the target is stunned.",
      ],
    ],
    factor: "2.6+0.1*LV",
    pause: 13_000,
    passives: [Passive.DAZES],
    how: overhead("pan", { count: 2, radius: 110, heard: "pan" }),
  },
  [Skill.WISH]: {
    quality: Quality.GOLD,
    icon: "falling-star",
    words: [
      ["许个愿", "許個願", "Make a wish"],
      [
        "愿望当场实现，造成 %s% 的伤害。",
        "願望當場實現，造成 %s% 的傷害。",
        "It comes true on the spot, for %s% damage.",
      ],
    ],
    factor: "5+0.22*LV",
    pause: 16_000,
    how: overhead("wish", { count: 6, radius: 240, heard: "wish", great: true }),
  },
};

/**
 * Accepts rows under any numeric ids, not just those of Skill. Since one id serves three tables, a
 * caller's ids must differ from those entered already.
 */
export function enterSkills(byId: Readonly<Record<number, SkillRow>>): void {
  // A skill without a factor gets the formula "0". Those are the ones that summon or work on the
  // hero himself, and their descriptions have no "%s" to fill. Object.entries lists whole-number
  // keys in ascending order, so the rows follow the ids and not the order in which the skills are
  // written.
  for (const [key, { quality, icon, words, factor = "0", pause, passives = [], how }] of Object.entries(byId)) {
    // Object.entries yields keys as strings, but the tables need the id as a number.
    const id = Number(key);
    // What remains in targets is the part of the Way that belongs to "ActiveSkill" itself: whom it
    // aims at, how often and how widely.
    const { shown, area, ...targets } = how;
    // playTime is 500 ms plus one interval for each round. The acorn volley has 3 rounds 180
    // apart, so 500 + 540 = 1040; a skill that falls once has one interval of 300 and takes 800.
    // The pause is entered separately as playCdTime. The targets are spread last, so a field added
    // to them would win over one of the same name above.
    rows("ActiveSkill", [
      {
        id,
        ...named(...words),
        icon: `skill_${icon}`,
        quality,
        effectFactor: factor,
        playTime: 500 + (targets.selTargetRounds ?? 1) * (shown.drivingInterval ?? 0),
        playCdTime: pause,
        passiveSkills: passives,
        configId: id,
        ...targets,
      },
    ]);
    // hitterId leads to the row entered next, or is 0 when there is no area. The snail leaves
    // something at the target's feet and so points to its own id, while the acorns get 0.
    rows("ActiveSkillConfig", [{ id, ...shown, hitterId: area ? id : 0 }]);
    // Uses the same test as hitterId above. If the two ever differed, a skill would point to a
    // missing row, or a row would be entered that its skill never names.
    if (area) rows("ActiveSkillHit", [{ id, ...area }]);
  }
}

// Runs on import, so whoever needs only the skills object or the SkillRow values from here enters
// the rows as well.
enterSkills(skills);
