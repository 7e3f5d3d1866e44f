// Passives for what a hero wears, rides and collects. Together with those of classes, skills, bosses and partners they use every
// timing, condition and logic that the battle knows.
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  AttackActionType,
  BattleTargetType,
  BattleTargetType2,
  BattleTargetType3,
  BuffTargetType,
  BuffType,
  DamageActionType,
  PassiveLogicEnum as Logic,
  GeneralQuality as Quality,
  PassiveLaunchTimingEnum as When,
} from "../../../../src/config/openEnums.ts";
import { Buff, Partner, Passive, Skill } from "./ids.ts";
import { partnerKinds } from "./partners.ts";
import { addDamage, type Condition, chance, giveBuff, healthBelow, passive, pause, raise } from "./passiveRows.ts";

/**
 * Matches a single buff, wrapped in a list because the condition takes several. Whether that buff
 * is being received, given or removed is not said here; the launch timing beside it decides.
 */
const aboutBuff = (buff: Buff): Condition => ({ $type: "PassiveLaunchCon10", buffIds: [buff] });
/**
 * Narrows a passive by the kind of opponent: THORNS and BIG_GAME pass BOSS, TIDYING_UP passes NONE
 * for the small monsters.
 */
const against = (...type: BattleTargetType[]): Condition => ({ $type: "PassiveLaunchCon08", type });
/**
 * Narrows by the kind of attack. ATK and ATK_DOUBLE are separate values, so UPPERCUT and ECHO
 * listen to different attacks.
 */
const byAttack = (...types: AttackActionType[]): Condition => ({ $type: "PassiveLaunchCon12", types });

/**
 * Just the partnerType of each is used below: scout picks the partners of FOLLOW_UP, guard and
 * helper those of DRILL.
 */
const { scout, guard, helper } = partnerKinds;

// The level rule stands here twice and both must change together: "20+LV*2" fills the %s of the
// description, the formula does the work. At level 5 the text says 30% and the formula adds
// 0.2+5*0.02 = 0.3 of the damage. The condition lists the partners' type as well as their ids, so
// a partner added to the ids must also be covered by the type.
passive(
  Passive.FOLLOW_UP,
  Quality.BLUE,
  "binoculars",
  [
    ["看得真准", "看得真準", "Well spotted"],
    [
      "猫头鹰、青蛙和狐狸的伤害提高 %s%。",
      "貓頭鷹、青蛙和狐狸的傷害提高 %s%。",
      "Owl, frog and fox deal %s% more damage.",
    ],
  ],
  ["20+LV*2"],
  {
    launchTiming: When.PARTNER_ATTACK_HIT,
    launchConditions: [
      {
        $type: "PassiveLaunchCon07",
        target: BattleTargetType2.SELF,
        type: [scout.partnerType],
        ids: [Partner.OWL, Partner.FROG, Partner.FOX],
      },
    ],
    ...addDamage("[S@FP_DAMAGE]*(0.2+[S@FP_LV]*0.02)"),
  },
);
// The condition names the buff and not its source, so the short courage that HATCHING gives
// matches as well. The partners' copy has its own 10 seconds, whatever time the hero's has left.
passive(
  Passive.PEP_TALK,
  Quality.PURPLE,
  "megaphone",
  [
    ["勇气会传染", "勇氣會傳染", "Courage is catching"],
    [
      "主角突然勇敢时，伙伴的攻击力也提高 20%，持续 10 秒。",
      "主角突然勇敢時，夥伴的攻擊力也提高 20%，持續 10 秒。",
      "When the hero takes courage, the partners gain 20% attack for 10 seconds too.",
    ],
  ],
  [],
  {
    launchTiming: When.GOT_BUFF,
    launchConditions: [aboutBuff(Buff.COURAGE)],
    ...giveBuff(Buff.COURAGE, 10, BuffTargetType.SELF_PARTNER_ALL),
  },
);
// The trigger is narrower than the cure: a stun sets it off, but the removal goes by the buff type
// CONTROL and not by the id of the stun. The pause of 15 is the "every 15 seconds" of the
// description.
passive(
  Passive.SHAKE_IT_OFF,
  Quality.GOLD,
  "sitting-dog",
  [
    ["甩甩头", "甩甩頭", "Shake it off"],
    ["立刻摆脱击晕，每 15 秒一次。", "立刻擺脫擊暈，每 15 秒一次。", "Ends a stun at once, every 15 seconds at most."],
  ],
  [],
  {
    launchTiming: When.GOT_BUFF,
    launchConditions: [aboutBuff(Buff.STUNNED), pause(15)],
    logicId: Logic.REMOVE_BUFF,
    logicParam: { $type: "PassiveLogicParam08", targetType: BuffTargetType.SELF, buffType: BuffType.CONTROL },
  },
);
// Waits for NUTSHELL to be removed, then reuses the COURAGE buff with 5 seconds instead of the 10
// of PEP_TALK. No target is passed to giveBuff, so its default applies.
passive(
  Passive.HATCHING,
  Quality.PURPLE,
  "egg-defense",
  [
    ["破壳而出", "破殼而出", "Out of the shell"],
    [
      "护盾结束后攻击力提高 20%，持续 5 秒。",
      "護盾結束後攻擊力提高 20%，持續 5 秒。",
      "20% more attack for 5 seconds after a shield ends.",
    ],
  ],
  [],
  { launchTiming: When.REMOVE_BUFF_AFTER, launchConditions: [aboutBuff(Buff.NUTSHELL)], ...giveBuff(Buff.COURAGE, 5) },
);
// Has to launch before the burn is added, since it changes the duration that the burn is about to
// get. The 5000 is the 50% of the description, in ten-thousandths: 10000 would be 100%.
passive(
  Passive.SLOW_COOKER,
  Quality.BLUE,
  "cooking-pot",
  [
    ["小火慢炖", "小火慢燉", "Slow cooker"],
    ["灼烧的持续时间延长 50%。", "灼燒的持續時間延長 50%。", "Burns last 50% longer."],
  ],
  [],
  {
    launchTiming: When.ADD_BUFF_TO_BEFORE,
    launchConditions: [aboutBuff(Buff.BURNING)],
    logicId: Logic.CHANGE_BUFF_TIME,
    logicParam: { $type: "PassiveLogicParam10", perc: 5000 },
  },
);
// Launches after the stun has been added to the enemy. TARGET has to be passed so that BRITTLE
// goes to the stunned foe. The 4 seconds are set here, while the 20% of the description belongs to
// the buff and must be kept in step with it.
passive(
  Passive.WHILE_DOWN,
  Quality.GOLD,
  "cracked-shield",
  [
    ["趁它没醒", "趁它沒醒", "While they're out"],
    [
      "被击晕的目标受到的伤害提高 20%，持续 4 秒。",
      "被擊暈的目標受到的傷害提高 20%，持續 4 秒。",
      "A foe stunned by the hero takes 20% more damage for 4 seconds.",
    ],
  ],
  [],
  {
    launchTiming: When.ADD_BUFF_TO_ENEMY_AFTER,
    launchConditions: [aboutBuff(Buff.STUNNED)],
    ...giveBuff(Buff.BRITTLE, 4, BuffTargetType.TARGET),
  },
);
// The bonus is multiplied by the burns on the target: at level 5 each adds 0.1+5*0.01 = 0.15 of
// the damage, so three add 45%. The buff id is written into the formula from the enum, which keeps
// it equal to the id in the condition.
passive(
  Passive.FAN_THE_FLAMES,
  Quality.PURPLE,
  "handheld-fan",
  [
    ["煽风点火", "煽風點火", "Fan the flames"],
    [
      "目标每有一层灼烧，伤害提高 %s%。",
      "目標每有一層灼燒，傷害提高 %s%。",
      "%s% more damage for each burn on the target.",
    ],
  ],
  ["10+LV"],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [{ $type: "PassiveLaunchCon04", target: BattleTargetType2.TARGET, buffClassfiyId: Buff.BURNING }],
    ...addDamage(`[S@FP_DAMAGE]*[T@FP_BUFF#${Buff.BURNING}]*(0.1+[S@FP_LV]*0.01)`),
  },
);
// Both conditions matter: without the first, bosses could be finished off too, and without the
// second, healthy monsters. 1500 stands for the 15% of the description.
passive(
  Passive.TIDYING_UP,
  Quality.RED,
  "broom",
  [
    ["随手打扫", "隨手打掃", "Tidying up"],
    ["直接击败生命低于 15% 的小怪。", "直接擊敗生命低於 15% 的小怪。", "Finishes off small monsters below 15% health."],
  ],
  [],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [against(BattleTargetType.NONE), healthBelow(1500, BattleTargetType2.TARGET)],
    logicId: Logic.SECKILL,
    logicParam: { $type: "PassiveLogicParam06" },
  },
);
// Asks for a normal attack, a critical hit and a roll of 3000, which is 30%. Dropping one of the
// three makes the knock-up more frequent than the text promises.
passive(
  Passive.UPPERCUT,
  Quality.PURPLE,
  "punch",
  [
    ["请上天", "請上天", "Up you go"],
    [
      "普通攻击暴击时有 30% 几率击飞目标。",
      "普通攻擊暴擊時有 30% 機率擊飛目標。",
      "A critical attack has a 30% chance to knock its target up.",
    ],
  ],
  [],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [
      byAttack(AttackActionType.ATK),
      { $type: "PassiveLaunchCon09", type: [DamageActionType.CRIT] },
      chance(3000),
    ],
    logicId: Logic.IMM_HITFLY,
    logicParam: { $type: "PassiveLogicParam11" },
  },
);
// Launches when the hero is hurt, so the damage in the formula is what the boss dealt and TARGET
// sends a share of it back. At level 5 that is 0.25+5*0.05 = 0.5, the same 50% that "25+LV*5"
// shows.
passive(
  Passive.THORNS,
  Quality.GOLD,
  "thorny-vine",
  [
    ["原样奉还", "原樣奉還", "Return to sender"],
    [
      "首领造成的伤害有 %s% 返还给它。",
      "首領造成的傷害有 %s% 返還給它。",
      "A boss takes %s% of the damage that it deals.",
    ],
  ],
  ["25+LV*5"],
  {
    launchTiming: When.ATTACK_INJURE,
    launchConditions: [against(BattleTargetType.BOSS)],
    logicId: Logic.IMMEDIATE_DAMAGE,
    logicParam: {
      $type: "PassiveLogicParam07",
      target: BattleTargetType2.TARGET,
      formula: "[S@FP_DAMAGE]*(0.25+[S@FP_LV]*0.05)",
    },
  },
);
// Tied to the timer and not to a hit. The value is a share of full health, 5000 for one half, so a
// hero with 1000 health has to lose 500 for a cast.
passive(
  Passive.GRUDGE,
  Quality.GOLD,
  "notebook",
  [
    ["记在小本上", "記在小本上", "Duly noted"],
    [
      "每累计损失一半的生命，随机施放一个已装备的技能。",
      "每累計損失一半的生命，隨機施放一個已裝備的技能。",
      "Casts one of the equipped skills for every half of full health lost.",
    ],
  ],
  [],
  {
    launchTiming: When.TIME_SEC,
    launchConditions: [{ $type: "PassiveLaunchCon15", value: 5000, isMaxHpPerc: true, increase: true }],
    logicId: Logic.USE_SKILL,
    logicParam: { $type: "PassiveLogicParam04", randomEquipped: true, skillId: Skill.PINE_CONE },
  },
);
// Needs HONEST_LUCK on the hero besides the double attack, and then a roll of 2000, or 20%. Unlike
// GRUDGE it does not set randomEquipped, so the pine cone is the skill meant.
passive(
  Passive.ECHO,
  Quality.RED,
  "echo-ripples",
  [
    ["运气的回声", "運氣的回聲", "Luck's echo"],
    [
      "拥有“老实人的运气”时，连击有 20% 几率再扔一颗松果。",
      "擁有「老實人的運氣」時，連擊有 20% 機率再扔一顆松果。",
      "With Honest luck, a double attack has a 20% chance to throw a pine cone too.",
    ],
  ],
  [],
  {
    launchTiming: When.ATTACK_BEFORE,
    launchConditions: [
      byAttack(AttackActionType.ATK_DOUBLE),
      { $type: "PassiveLaunchCon11", target: BattleTargetType2.SELF, passiveIds: [Passive.HONEST_LUCK] },
      chance(2000),
    ],
    logicId: Logic.USE_SKILL,
    logicParam: { $type: "PassiveLogicParam04", skillId: Skill.PINE_CONE },
  },
);
// Raises the hero's own dodge rate and puts nothing on the foes, whatever the joke says. Rates
// count 100 to the percent: level 6 gives 400+600 = 1000, shown as 10%.
passive(
  Passive.HAY_FEVER,
  Quality.PURPLE,
  "flower-twirl",
  [
    ["花粉症", "花粉症", "Hay fever"],
    [
      "敌人忙着打喷嚏，闪避率提高 %s%。",
      "敵人忙著打噴嚏，閃避率提高 %s%。",
      "Foes are busy sneezing: the hero dodges %s% more often.",
    ],
  ],
  ["4+LV"],
  raise(Property.DODGE_RATE, "400+[S@FP_LV]*100"),
);
// At level 5 the value is 1000+5*200 = 2000, and the text shows 10+5*2 = 20%.
passive(
  Passive.CRISP,
  Quality.GOLD,
  "snowflake-1",
  [
    ["一碰就碎", "一碰就碎", "Nice and crisp"],
    ["暴击伤害提高 %s%。", "暴擊傷害提高 %s%。", "Critical hits deal %s% more."],
  ],
  ["10+LV*2"],
  raise(Property.ATK_CRIT_DAMAGE, "1000+[S@FP_LV]*200"),
);

// Here the formula works in fractions of the damage, not in the hundredths of a percent that raise
// takes: level 4 adds 0.08+0.04 = 0.12, shown as 12%.
passive(
  Passive.BIG_GAME,
  Quality.PURPLE,
  "slingshot",
  [
    ["大个儿好瞄准", "大個兒好瞄準", "Hard to miss"],
    ["对首领的伤害提高 %s%。", "對首領的傷害提高 %s%。", "Deals %s% more damage to bosses."],
  ],
  ["8+LV"],
  {
    launchTiming: When.ATTACK_HIT,
    launchConditions: [against(BattleTargetType.BOSS)],
    ...addDamage("[S@FP_DAMAGE]*(0.08+[S@FP_LV]*0.01)"),
  },
);
// Does not grow with a level, so the list of text values is empty and the 5% is written into the
// words. It has to match the 500 by hand.
passive(
  Passive.CHIN_UP,
  Quality.GOLD,
  "swan",
  [
    ["昂首挺胸", "昂首挺胸", "Chin up"],
    ["主角的伤害提高 5%。", "主角的傷害提高 5%。", "The hero deals 5% more damage."],
  ],
  [],
  raise(Property.GLOBAL_DAMAGE, "500"),
);
// Raises one property for partners of every type, where DRILL picks the types. Level 10 gives
// 1000+1000 = 2000, shown as 20%.
passive(
  Passive.CAMPFIRE,
  Quality.RED,
  "campfire",
  [
    ["围着火堆", "圍著火堆", "Round the fire"],
    ["伙伴的伤害提高 %s%。", "夥伴的傷害提高 %s%。", "Partners deal %s% more damage."],
  ],
  ["10+LV"],
  raise(Property.PARTNER_DAMAGE, "1000+[S@FP_LV]*100"),
);

// These three need a battle that a director plays, so nothing lends them: on the maps no boss is reported and no side is
// changed.
passive(
  Passive.STAGE_FRIGHT,
  Quality.PURPLE,
  "drama-masks",
  [
    ["人来疯", "人來瘋", "Loves an audience"],
    ["首领登场后暴击率提高 %s%。", "首領登場後暴擊率提高 %s%。", "%s% more critical hits once a boss has come."],
  ],
  ["4+LV"],
  {
    ...raise(Property.ATK_CRIT_RATE, "400+[S@FP_LV]*100"),
    launchTiming: When.TIME_SEC,
    launchConditions: [{ $type: "PassiveLaunchCon14", haveBoss: true }],
  },
);
// Launches once at the start without further conditions. The value is a plain number, 500 for 5%,
// and not a formula, so it cannot follow a level as that of DRILL does.
passive(
  Passive.BANNER,
  Quality.GOLD,
  "flying-flag",
  [
    ["跟着旗子走", "跟著旗子走", "Follow the flag"],
    ["己方所有主角的伤害提高 5%。", "己方所有主角的傷害提高 5%。", "All heroes of the side deal 5% more damage."],
  ],
  [],
  {
    launchTiming: When.BATTLE_START,
    logicId: Logic.GLOBAL_PROP_CHANGE,
    logicParam: {
      $type: "PassiveLogicParam13",
      target: BattleTargetType3.SELF_TEAM,
      type: Property.GLOBAL_DAMAGE,
      value: 500,
    },
  },
);
// Same figures as CAMPFIRE, but limited by the list of partner types, so scouts get nothing from
// it. Its value is a formula in a string, and level 5 gives 1500, or 15%.
passive(
  Passive.DRILL,
  Quality.PURPLE,
  "whistle",
  [
    ["早操", "早操", "Morning drill"],
    ["护卫与后勤伙伴的伤害提高 %s%。", "護衛與後勤夥伴的傷害提高 %s%。", "Guards and helpers deal %s% more damage."],
  ],
  ["10+LV"],
  {
    launchTiming: When.BATTLE_START,
    logicId: Logic.PARTNER_PROP_CHANGE,
    logicParam: {
      $type: "PassiveLogicParam15",
      team: BattleTargetType3.SELF_TEAM,
      partnerType: [guard.partnerType, helper.partnerType],
      type: Property.PARTNER_DAMAGE,
      value: "1000+[S@FP_LV]*100",
    },
  },
);
