import { DrivingMoveMode, GeneralQuality as Quality, TweenType } from "../../../../src/config/openEnums.ts";
import { at, type RowOf, rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";
import { effect } from "./assets.ts";
import { Passive, Skill, SkillTarget, Summon } from "./ids.ts";

type Presentation = Omit<RowOf<"ActiveSkillConfig">, "id">;
type HitArea = Omit<RowOf<"ActiveSkillHit">, "id">;

interface SkillRow {
  readonly quality: Quality;
  readonly icon: string;
  /** The description's "%s" takes the damage in percent of an attack. */
  readonly words: readonly [name: Words, description: Words];
  /** Times an ordinary attack, at level LV. */
  readonly factor?: string;
  /** Milliseconds. */
  readonly pause: number;
  readonly passives?: readonly Passive[];
  readonly how: Pick<
    RowOf<"ActiveSkill">,
    "targetType" | "effectiveTimes" | "selTargetRounds" | "selTargetCount" | "damageRadius" | "checkTarget"
  > & { readonly shown: Presentation; readonly area?: HitArea };
}

/** Flies at one target after another. It bursts 100 before it, so the radius must be larger than that. */
const thrown = (picture: string, rounds: number, count: number, radius = 150): SkillRow["how"] => ({
  targetType: SkillTarget.ENEMY,
  effectiveTimes: 1,
  selTargetRounds: rounds,
  selTargetCount: count,
  damageRadius: radius,
  checkTarget: true,
  shown: {
    readyWaittime: 200,
    readyAnimation: { delayTime: 0, animName: "atk" },
    drivingInterval: 180,
    drivingSound: { delayTime: 0, assetPath: "audio/sound/sound_skill_shoot" },
    drivingAim: true,
    drivingAsset: effect(picture, 0.5),
    drivingLifetime: 2500,
    drivingFlytype: DrivingMoveMode.FRAME,
    drivingFlyparam: 900,
    hitEffectAsset: effect(`${picture}Hit`, 0.8),
  },
});

/** Spins through the air for a fixed time, however far its target is, and lands right on it. */
function tossed(picture: string, count: number, radius: number): SkillRow["how"] {
  const { shown, ...targets } = thrown(picture, 1, count, radius);
  const drivingTween = { mode: TweenType.ROT, target: at(-360, 0), duration: 0.3, easing: "linear", loop: -1 };
  const flight = { drivingFlytype: DrivingMoveMode.TWEEN, drivingFlyparam: 600, drivingAim: false, drivingTween };
  return { ...targets, shown: { ...shown, ...flight } };
}

/** Only while there is somebody to fight. Its one round summons, and shoots nothing that is seen or hurts. */
const calling = (summonerId: Summon): SkillRow["how"] => ({
  targetType: SkillTarget.ENEMY,
  effectiveTimes: 0,
  selTargetRounds: 1,
  selTargetCount: 1,
  damageRadius: 0,
  checkTarget: true,
  shown: {
    readyWaittime: 300,
    readyAnimation: { delayTime: 0, animName: "atk" },
    readyEffect: effect("call", 1.2),
    drivingInterval: 200,
    summonerId,
  },
});

/** Comes down where the target stands and hits everybody around, once or again and again. */
const fallen = (picture: string, times: number, count: number, radius: number): SkillRow["how"] => ({
  targetType: SkillTarget.ENEMY,
  effectiveTimes: 1,
  selTargetRounds: 1,
  selTargetCount: count,
  damageRadius: radius,
  checkTarget: true,
  shown: {
    readyWaittime: 300,
    readyAnimation: { delayTime: 0, animName: "atk" },
    drivingInterval: 300,
    drivingLifetime: 1000,
  },
  area: {
    effect: effect(picture, 2, Math.max(1, times * 0.5)),
    sound: { delayTime: 0.2, assetPath: "audio/sound/sound_hit" },
    waitToHit: 300,
    hitterLifetime: 500 + times * 500,
    consecutiveInterval: 0.5,
    consecutiveTimes: times,
    hitVibrate: times === 1,
  },
});

/** Hurts nobody: what it does lies in the passives that it carries. */
const onItself = (picture: string): SkillRow["how"] => ({
  targetType: SkillTarget.ONE_SELF,
  effectiveTimes: 0,
  selTargetRounds: 1,
  selTargetCount: 1,
  damageRadius: 0,
  checkTarget: false,
  shown: {
    readyWaittime: 200,
    drivingInterval: 200,
    drivingLifetime: 500,
    hitEffectAsset: effect(picture, 1.4),
  },
});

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
    how: thrown("acorn", 3, 1),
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
    how: thrown("snail", 1, 4, 260),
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
    how: fallen("spores", 3, 5, 180),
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
    how: thrown("leaf", 5, 1),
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
    how: thrown("fire", 1, 3),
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
    how: thrown("dew", 2, 2),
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
    how: fallen("cone", 1, 3, 120),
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
    how: thrown("bee", 6, 1),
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
    how: fallen("lightning", 5, 6, 240),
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
    how: tossed("pancake", 3, 110),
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
    how: calling(Summon.BADGER),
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
    how: calling(Summon.TWIN),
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
    how: calling(Summon.BUTTERFLY),
  },
  [Skill.STOMP]: {
    quality: Quality.RED,
    icon: "quake-stomp",
    words: [
      ["陛下跺脚", "陛下跺腳", "The royal stamp"],
      ["造成 %s% 的伤害。", "造成 %s% 的傷害。", "Deals %s% damage."],
    ],
    factor: "1.8",
    pause: 7000,
    how: fallen("dust", 1, 1, 200),
  },
  [Skill.HOT_TEA]: {
    quality: Quality.RED,
    icon: "boiling-bubbles",
    words: [
      ["趁热", "趁熱", "While it's hot"],
      ["三杯热茶，每杯造成 %s% 的伤害。", "三杯熱茶，每杯造成 %s% 的傷害。", "Three cups, each for %s% damage."],
    ],
    factor: "0.8",
    pause: 8000,
    how: thrown("tea", 3, 1),
  },
};

for (const [key, { quality, icon, words, factor = "0", pause, passives = [], how }] of Object.entries(skills)) {
  const id = Number(key);
  const { shown, area, ...targets } = how;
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
  rows("ActiveSkillConfig", [{ id, ...shown, hitterId: area ? id : 0 }]);
  if (area) rows("ActiveSkillHit", [{ id, ...area }]);
}
