/*
 * Enters the passives of the classes, the active skills, the bosses and the partners when the
 * module is loaded. Each call of passive writes two rows under one id, the words in PassiveSkill
 * and the effect in PassiveSkillConfig, so an id must not be used twice. An effect says when it
 * launches, under which conditions, and what it then does; giveBuff and addDamage supply that last
 * part, and raise supplies the timing as well. Numbers in the words are typed apart from those in
 * the effects, so the two have to be changed together.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  AttackActionType,
  BuffTargetType,
  PassiveLogicEnum as Logic,
  GeneralQuality as Quality,
  PassiveLaunchTimingEnum as When,
} from "../../../../src/config/openEnums.ts";
import { at } from "../../rows.ts";
import type { Words } from "../words.ts";
import { Buff, Passive, Skill } from "./ids.ts";
import {
  addDamage,
  type Config,
  chance,
  giveBuff,
  healthBelow,
  ofSkill,
  once,
  passive,
  pause,
  raise,
} from "./passiveRows.ts";

// Of the classes.
passive(
  Passive.HONEST_LUCK,
  Quality.GREEN,
  "clover",
  [
    ["老实人的运气", "老實人的運氣", "Honest luck"],
    [
      "命中时有 10% 几率追加 %s% 的伤害。",
      "命中時有 10% 機率追加 %s% 的傷害。",
      "A hit has a 10% chance to deal %s% more damage.",
    ],
  ],
  ["50+LV*0.5"],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [chance(1000)],
    ...addDamage("[S@FP_DAMAGE]*(0.5+[S@FP_LV]*0.005)"),
  },
);
// The same share is written twice, as a percentage for the words and as a fraction for the
// formula. At level 50 the words say 15+50*0.1 = 20, and the formula gives 0.15+50*0.001 = 0.2, so
// a hero with 1000 maximum health gets 200 back. It is a share of the maximum, not of what is
// left. Without the pause, each wound below 30% could heal him again.
passive(
  Passive.STUBBORN,
  Quality.BLUE,
  "chestnut-leaf",
  [
    ["就是不倒", "就是不倒", "Simply won't fall"],
    [
      "生命低于 30% 时恢复 %s% 的生命，每 20 秒一次。",
      "生命低於 30% 時恢復 %s% 的生命，每 20 秒一次。",
      "Below 30% health, restores %s% of it, every 20 seconds at most.",
    ],
  ],
  ["15+LV*0.1"],
  {
    launchTiming: When.ATTACK_INJURE,
    launchConditions: [healthBelow(3000), pause(20)],
    logicId: Logic.RECOVER_HP,
    logicParam: { $type: "PassiveLogicParam09", formula: "[S@FP_MAXHP]*(0.15+[S@FP_LV]*0.001)" },
  },
);
// It has no condition, so the use of any skill sets it off. Nothing in it depends on LV, which is
// why the list of parameters is empty and the words have no "%s": a higher level would change
// nothing here.
passive(
  Passive.LONG_SLEEVES,
  Quality.BLUE,
  "robe",
  [
    ["长袖子", "長袖子", "Long sleeves"],
    [
      "每次施放技能，其余技能的冷却减少 1 秒。",
      "每次施放技能，其餘技能的冷卻減少 1 秒。",
      "Casting a skill readies the others one second sooner.",
    ],
  ],
  [],
  {
    launchTiming: When.USE_SKILL,
    logicId: Logic.REDUCE_ASKILL_CD,
    logicParam: { $type: "PassiveLogicParam14", time: 1, mode: 0 },
  },
);
// Only plain attacks are counted, so skills don't bring the extra arrow nearer. It launches before
// the attack, which lets the arrow go out with the fourth one instead of after it. The range from
// 1 to 1 makes it exactly one arrow. The condition is spelled out because passiveRows.ts has no
// helper for it.
passive(
  Passive.SECOND_ARROW,
  Quality.BLUE,
  "arrow-cluster",
  [
    ["顺手再来一箭", "順手再來一箭", "One more while at it"],
    ["每第四次攻击多射出一箭。", "每第四次攻擊多射出一箭。", "Every fourth attack sends an arrow more."],
  ],
  [],
  {
    launchTiming: When.ATTACK_BEFORE,
    launchConditions: [{ $type: "PassiveLaunchCon05", type: [AttackActionType.ATK], count: 4 }],
    logicId: Logic.EXTRA_BULLET,
    logicParam: { $type: "PassiveLogicParam12", numRange: at(1, 1), damagePerc: 8000 },
  },
);

// Carried by active skills.
passive(
  Passive.BURNS,
  Quality.BLUE,
  "flame",
  [
    ["后劲十足", "後勁十足", "Strong aftertaste"],
    ["命中后灼烧目标 5 秒。", "命中後灼燒目標 5 秒。", "Burns whom it hits for 5 seconds."],
  ],
  [],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [ofSkill(Skill.PEPPER_FIRE)],
    ...giveBuff(Buff.BURNING, 5, BuffTargetType.TARGET),
  },
);
// The condition ties it to one skill; without it, each hit of any kind would slow. The target has
// to be named as well, since giveBuff falls back to SELF and the hero would then slow himself.
passive(
  Passive.CHILLS,
  Quality.BLUE,
  "ice-cube",
  [
    ["透心凉", "透心涼", "Chilled through"],
    ["命中后减速目标 4 秒。", "命中後減速目標 4 秒。", "Slows whom it hits for 4 seconds."],
  ],
  [],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [ofSkill(Skill.COLD_DEW)],
    ...giveBuff(Buff.SLOWED, 4, BuffTargetType.TARGET),
  },
);
// Built like the two before it. Only the duration is set here, in seconds, and it may be a
// fraction; what being stunned means belongs to the buff.
passive(
  Passive.DAZES,
  Quality.PURPLE,
  "knocked-out-stars",
  [
    ["余音绕梁", "餘音繞樑", "Still ringing"],
    ["命中后击晕目标 1.5 秒。", "命中後擊暈目標 1.5 秒。", "Stuns whom it hits for 1.5 seconds."],
  ],
  [],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [ofSkill(Skill.FRYING_PAN)],
    ...giveBuff(Buff.STUNNED, 1.5, BuffTargetType.TARGET),
  },
);

// Launches when the skill is used, so it needs no hit to work. The formula takes the maximum
// health: with 2000 of it, each cup gives back 300, however badly he is hurt. It has no pause of
// its own, so it comes as often as the skill does.
passive(
  Passive.REFRESHES,
  Quality.PURPLE,
  "coffee-cup",
  [
    ["先坐一会儿", "先坐一會兒", "A short sit-down"],
    ["恢复 15% 的生命。", "恢復 15% 的生命。", "Restores 15% of health."],
  ],
  [],
  {
    launchTiming: When.USE_SKILL,
    launchConditions: [ofSkill(Skill.CUP_OF_TEA)],
    logicId: Logic.RECOVER_HP,
    logicParam: { $type: "PassiveLogicParam09", formula: "[S@FP_MAXHP]*0.15" },
  },
);
// No target is given, so the shield goes to the caster by giveBuff's default. The buff is the one
// the boss gets from BOILS_OVER, for 6 seconds instead of 8; changing the buff itself changes
// both.
passive(
  Passive.COVERS,
  Quality.PURPLE,
  "shield",
  [
    ["躲进壳里", "躲進殼裡", "Into the shell"],
    ["获得持续 8 秒的护盾。", "獲得持續 8 秒的護盾。", "A shield for 8 seconds."],
  ],
  [],
  {
    launchTiming: When.USE_SKILL,
    launchConditions: [ofSkill(Skill.NUTSHELL)],
    ...giveBuff(Buff.NUTSHELL, 8),
  },
);
// The 20% of the words isn't set here but has to match the COURAGE buff. TEMPER gives a boss the
// same buff for 60 seconds, so making it stronger for the hero makes that boss stronger too.
passive(
  Passive.ENCOURAGES,
  Quality.GOLD,
  "hunting-horn",
  [
    ["越难听越勇敢", "越難聽越勇敢", "The worse, the braver"],
    ["攻击力提高 20%，持续 10 秒。", "攻擊力提高 20%，持續 10 秒。", "20% more attack for 10 seconds."],
  ],
  [],
  { launchTiming: When.USE_SKILL, launchConditions: [ofSkill(Skill.HORN)], ...giveBuff(Buff.COURAGE, 10) },
);

// Of the two bosses.
passive(
  Passive.TEMPER,
  Quality.RED,
  "angry-eyes",
  [
    ["王室脾气", "王室脾氣", "Royal temper"],
    ["生命低于一半时攻击力提高。", "生命低於一半時攻擊力提高。", "Hits harder below half its health."],
  ],
  [],
  { launchTiming: When.TIME_SEC, launchConditions: [healthBelow(5000), once], ...giveBuff(Buff.COURAGE, 60) },
);
// The pause of 12 seconds against a duration of 6 leaves a gap: a shield put on at second 12 is
// gone by 18 at the latest, and the next comes at 24. A duration of 12 or more would leave no time
// without one. Unlike TEMPER, it has no "once" and goes on for the whole battle.
passive(
  Passive.BOILS_OVER,
  Quality.RED,
  "steam",
  [
    ["水开了", "水開了", "Boiling over"],
    ["每 12 秒披上一层护盾。", "每 12 秒披上一層護盾。", "Shields itself every 12 seconds."],
  ],
  [],
  { launchTiming: When.TIME_SEC, launchConditions: [pause(12)], ...giveBuff(Buff.NUTSHELL, 6) },
);

// Of the partners: what each brings its hero from the start.
const companions: readonly [Passive, Quality, string, Words, Words, Config][] = [
  [
    Passive.NIGHT_WATCH,
    Quality.PURPLE,
    "owl",
    ["守夜人", "守夜人", "Night watch"],
    ["主角暴击率提高 3%。", "主角暴擊率提高 3%。", "3% more critical hits for the hero."],
    raise(Property.ATK_CRIT_RATE, "300"),
  ],
  [
    Passive.PRICKLY,
    Quality.BLUE,
    "porcupine",
    ["请勿触摸", "請勿觸摸", "Do not touch"],
    ["主角反击率提高 5%。", "主角反擊率提高 5%。", "5% more counter-attacks for the hero."],
    raise(Property.FIGHTBACK_RATE, "500"),
  ],
  [
    Passive.SNACKS,
    Quality.GREEN,
    "peanut",
    ["随身零食", "隨身零食", "Pocket snacks"],
    ["主角每秒恢复 0.5% 的生命。", "主角每秒恢復 0.5% 的生命。", "The hero restores 0.5% of health a second."],
    raise(Property.HOLD_RESTORE_HP, "50"),
  ],
  [
    Passive.PUDDLES,
    Quality.GREEN,
    "frog",
    ["踩水坑", "踩水坑", "Jumping in puddles"],
    ["主角闪避率提高 3%。", "主角閃避率提高 3%。", "The hero dodges 3% more often."],
    raise(Property.DODGE_RATE, "300"),
  ],
  [
    Passive.SHORTCUTS,
    Quality.GOLD,
    "fox",
    ["抄近路", "抄近路", "Short cuts"],
    ["主角连击率提高 6%。", "主角連擊率提高 6%。", "6% more double attacks for the hero."],
    raise(Property.ATK_DOUBLE_RATE, "600"),
  ],
  [
    Passive.CHEERS,
    Quality.BLUE,
    "chicken",
    ["全场最响", "全場最響", "Loudest in the crowd"],
    ["主角攻击力提高 3%。", "主角攻擊力提高 3%。", "3% more attack for the hero."],
    raise(Property.ATK, `[S@FP_PROP#${Property.LAST_ATK}]*0.03`),
  ],
  [
    Passive.THICK_SHELL,
    Quality.PURPLE,
    "turtle",
    ["慢慢来", "慢慢來", "No rush"],
    ["主角防御力提高 5%。", "主角防禦力提高 5%。", "5% more defence for the hero."],
    raise(Property.DEF, `[S@FP_PROP#${Property.LAST_DEF}]*0.05`),
  ],
  [
    Passive.LIGHT_FINGERS,
    Quality.GOLD,
    "raccoon-head",
    ["手脚麻利", "手腳麻利", "Light fingers"],
    ["主角技能暴击率提高 5%。", "主角技能暴擊率提高 5%。", "5% more critical skill hits for the hero."],
    raise(Property.SKILL_CRIT_RATE, "500"),
  ],
  [
    Passive.EARLY_START,
    Quality.GREEN,
    "rabbit",
    ["抢跑", "搶跑", "False start"],
    ["主角连击率提高 2%。", "主角連擊率提高 2%。", "2% more double attacks for the hero."],
    raise(Property.ATK_DOUBLE_RATE, "200"),
  ],
  [
    Passive.WATERPROOF,
    Quality.GREEN,
    "duck",
    ["滴水不沾", "滴水不沾", "Like water off a duck"],
    ["主角受到的技能伤害降低 4%。", "主角受到的技能傷害降低 4%。", "The hero takes 4% less damage from skills."],
    raise(Property.IGNORE_SKILL_DAMAGE, "400"),
  ],
  [
    Passive.HOLDING_HANDS,
    Quality.BLUE,
    "shaking-hands",
    ["手拉手", "手拉手", "Holding hands"],
    ["伙伴伤害提高 6%。", "夥伴傷害提高 6%。", "Partners deal 6% more damage."],
    raise(Property.PARTNER_DAMAGE, "600"),
  ],
  [
    Passive.DAM,
    Quality.BLUE,
    "beaver",
    ["先修个坝", "先修個壩", "First, a dam"],
    ["主角受到的首领伤害降低 5%。", "主角受到的首領傷害降低 5%。", "The hero takes 5% less damage from bosses."],
    raise(Property.IGNORE_BOSS_DAMAGE, "500"),
  ],
  [
    Passive.PINCH,
    Quality.PURPLE,
    "crab-claw",
    ["夹住不放", "夾住不放", "In a pinch"],
    ["主角对首领的伤害提高 6%。", "主角對首領的傷害提高 6%。", "The hero deals 6% more damage to bosses."],
    raise(Property.BOSS_DAMAGE, "600"),
  ],
  [
    Passive.WIND_UP,
    Quality.GOLD,
    "sloth",
    ["蓄力中", "蓄力中", "Winding up"],
    ["主角暴击伤害提高 15%。", "主角暴擊傷害提高 15%。", "The hero's critical hits deal 15% more."],
    raise(Property.ATK_CRIT_DAMAGE, "1500"),
  ],
  [
    Passive.FULL_DISPLAY,
    Quality.RED,
    "feather",
    ["开屏", "開屏", "Full display"],
    ["主角技能伤害提高 10%。", "主角技能傷害提高 10%。", "The hero's skills deal 10% more damage."],
    raise(Property.SKILL_DAMAGE, "1000"),
  ],
  [
    Passive.SEEN_IT_ALL,
    Quality.PURPLE,
    "kiwi-bird",
    ["见过世面", "見過世面", "Seen it all"],
    ["主角被击晕的几率降低 5%。", "主角被擊暈的機率降低 5%。", "The hero is stunned 5% less often."],
    raise(Property.IGNORE_STUN_RATE, "500"),
  ],
];
// The words have no "%s", so the parameters are empty, and the numbers in them must be kept equal
// to the formulas by hand: "300" is 300/10000, or 3%. Attack and defence are amounts, not rates,
// so those two take a share of the hero's final value: 3% of 400 attack adds 12. Through raise,
// HOLDING_HANDS becomes extra damage on each partner's hit, 30 more on a hit of 500. No formula
// contains LV, so levels don't change these effects.
for (const [id, quality, icon, name, description, config] of companions)
  passive(id, quality, icon, [name, description], [], config);
