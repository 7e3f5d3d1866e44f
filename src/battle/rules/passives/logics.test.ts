/*
 * Lets passives act in a small staged fight and checks what they leave behind. effect() turns
 * parameters into a passive row, fight() gives such passives to a hero and returns hit(), which
 * sets off ATTACK_HIT; the tests then read buffs, attributes, health or spied calls. Changes for a
 * whole side start from Letsgo() instead and go through the manager that directedBy() supplies.
 * The table at the end holds rows that must be logged.
 */
import { describe, expect, test, vi } from "vitest";
import { Buff, Partner, Passive, Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import { type Config, giveBuff } from "../../../../sandbox/tables/world/battle/passiveRows.ts";
import { boss, directedBy, hero, partner } from "../../../../sandbox/testkit/fighters.ts";
import { expectComplaint } from "../../../../sandbox/testkit/noComplaints.ts";
import { passiveOf } from "../../../../sandbox/testkit/skills.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import {
  BattleTargetType2,
  BattleTargetType3,
  BuffTargetType,
  BuffType,
  PassiveLogicEnum as Logic,
  PassivePropertyMode,
  PassiveLaunchTimingEnum as When,
} from "../../../config/openEnums.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { PassiveTriggerParam } from "./triggers.ts";

const { SELF, TARGET } = BattleTargetType2;
type Settings = NonNullable<Config["logicParam"]>;

/** The records of parameters carry the numbers of their logic kinds. */
const effect = (logicParam: Settings, launchTiming = When.ATTACK_HIT) =>
  passiveOf({ launchTiming, logicId: Number(logicParam.$type.slice(-2)), logicParam });

/** A hero of two partners, at level 3 of his passives, whose first partner hits a boss that has one too. */
function fight(...passives: number[]) {
  const [own, other] = [hero({ HP: 1000 }, { passives, passiveLevel: 3 }), boss({ HP: 1000 })];
  const units = {
    own,
    other,
    owl: partner(own, Partner.OWL),
    fox: partner(own, Partner.FOX),
    frog: partner(other, Partner.FROG),
  };
  // The formulas with [S@FP_DAMAGE] read this atkDamage, so a hit counts as 100 unless a test
  // passes another number.
  const param = Object.assign(new PassiveTriggerParam().reset(own).aimAt(other), {
    oriPartnerRef: units.owl,
    atkDamage: 100,
  });
  // Hits reuse the one param of the fight, and the given fields are written over what it holds,
  // even with undefined.
  const hit = (fields: Partial<PassiveTriggerParam> = {}) =>
    own.triggerPassiveSkill(When.ATTACK_HIT, Object.assign(param, fields));
  // Names come in the order of units, so the expected lists must keep that order: owl before fox.
  const carriers = (buff: Buff) =>
    Object.entries(units).flatMap(([name, unit]) => (unit.getBuffIds().includes(buff) ? [name] : []));
  return { ...units, units, hit, carriers };
}

describe.each([
  [BuffTargetType.SELF, ["own"]],
  [BuffTargetType.TARGET, ["other"]],
  [BuffTargetType.SELF_PARTNER, ["owl"]],
  [BuffTargetType.SELF_PARTNER_ALL, ["owl", "fox"]],
  [BuffTargetType.TARGET_PARTNER_ALL, ["frog"]],
])("the target kind %d means %j", (targetType, meant) => {
  const gives = effect({ $type: "PassiveLogicParam02", buffId: Buff.COURAGE, duration: 5, targetType });
  // Serves as a counter: its number of runs tells whether giveBuff announced the buff afterwards.
  const hears = effect({ $type: "PassiveLogicParam10" }, When.ADD_BUFF_TO_ENEMY_AFTER);
  const takes = effect({
    $type: "PassiveLogicParam08",
    targetType,
    buffType: BuffType.HARM,
    classifyNumber: Buff.COURAGE,
  });

  test("when a buff is given", () => {
    const { own, hit, carriers } = fight(gives, hears);
    hit();
    expect(carriers(Buff.COURAGE)).toEqual(meant);
    expect(own.getTriggerTimes(hears)).toBe(targetType === BuffTargetType.TARGET ? 1 : 0);
  });

  test("when buffs are taken", () => {
    const { units, hit, carriers } = fight(takes);
    // All five units carry all three buffs first, so that a buff taken from the wrong unit shows
    // up as well.
    for (const unit of Object.values(units))
      for (const buff of [Buff.COURAGE, Buff.SLOWED, Buff.UNSHAKEN]) unit.addBuff(buff, 5);
    hit();
    const others = Object.keys(units).filter((name) => !meant.includes(name));
    // Between them the category and the group must clear COURAGE and SLOWED from the units that
    // are meant, while UNSHAKEN stays on everybody.
    expect([Buff.COURAGE, Buff.SLOWED, Buff.UNSHAKEN].map(carriers)).toEqual([others, others, Object.keys(units)]);
  });
});

const burns = passiveOf({ launchTiming: When.ATTACK_HIT, ...giveBuff(Buff.BURNING, 10, BuffTargetType.TARGET) });
test("another passive lengthens the buff that is about to be given", () => {
  const { other, hit } = fight(burns, Passive.SLOW_COOKER);
  hit();
  // SLOW_COOKER answers the timing before the buff is added and lengthens its 10 seconds by half.
  expect(other.currentBuffs[0]!.countdown).toMatchObject({ remainTime: 15 });
});

const changes = (target: BattleTargetType2, mode: number, type = Property.ATK) =>
  effect({ $type: "PassiveLogicParam03", target, mode, type, valueFormula: "[S@FP_DAMAGE]" });
// The last column is what own and other gain in attack after hits of 100 and 300: REFRESH keeps
// just the latest, 300, while IMM_CHANGE sums them to 400.
test.each([
  ["replaces its earlier one", changes(SELF, PassivePropertyMode.REFRESH), [300, 0]],
  ["adds up", changes(SELF, PassivePropertyMode.IMM_CHANGE), [400, 0]],
  ["goes to the target", changes(TARGET, PassivePropertyMode.REFRESH), [0, 300]],
])("a change of an attribute %s", (_, id, gains) => {
  const { own, other, hit } = fight(id);
  const before = own.atk;
  hit({ atkDamage: 100 });
  hit({ atkDamage: 300 });
  expect([own.atk - before, other.atk - before]).toEqual(gains);
});

const ofSkills = [
  effect({ $type: "PassiveLogicParam04", skillId: Skill.BEES }),
  effect({ $type: "PassiveLogicParam04", randomEquipped: true }),
  effect({ $type: "PassiveLogicParam14", time: 1.5, mode: 1 }),
];
test("skills are cast, at the passive's level, and cooldowns shortened", () => {
  const { own, hit } = fight(...ofSkills);
  const hooks = [
    "OnPassiveSkillTriggerActiveSkill",
    "OnPassiveSkillTriggerRandomActiveSkillFromEquipped",
    "OnPassiveSkillReduceActiveSkillCd",
  ] as const;
  const spies = hooks.map((hook) => vi.spyOn(own, hook).mockImplementation(() => {}));
  hit();
  // Level 3 is the passiveLevel that fight() sets. Taking the formula from the table keeps the
  // test right when the skill's row changes.
  const factor = EvalMathHelper.expressionCalc(DataCache.tables.TbActiveSkill.get(Skill.BEES)!.effectFactor, { LV: 3 });
  // The inner [[]] is one call without arguments, not the absence of a call.
  expect(spies.map((spy) => spy.mock.calls)).toEqual([[[Skill.BEES, factor]], [[]], [[1.5, 1]]]);
});

const atOnce = [
  effect({ $type: "PassiveLogicParam07", target: TARGET, formula: "10.1" }),
  effect({ $type: "PassiveLogicParam07", target: SELF, formula: "[S@FP_DAMAGE]" }),
  effect({ $type: "PassiveLogicParam09", formula: "[S@FP_LV]*10.5" }),
  effect({ $type: "PassiveLogicParam11" }),
];
test("damage, rounded up, healing and a knock-up come at once", () => {
  const { own, other, hit } = fight(...atOnce);
  hit();
  // The hero loses the hit's 100 and regains 3 * 10.5 = 31.5, which isn't rounded: 931.5. The boss
  // loses 10.1 rounded up to 11, which leaves 989.
  expect([own.hp, other.hp, other.isFlying]).toEqual([931.5, 989, true]);
});

// The damage of 1000 stands before the healing in the list, so the unit is already dead when the
// healing's turn comes.
test("a passive that kills its own unit doesn't heal it", () => {
  const { own, hit } = fight(...atOnce);
  hit({ atkDamage: 1000 });
  expect([own.hp, own.isDead]).toEqual([0, true]);
});

/**
 * Two effects: exactly 1 bullet at 1000, then 1 to 3 bullets at 3000. Any result of 2 or 3 must
 * come from the second.
 */
const bullets = [1, 3].map((y) =>
  effect({ $type: "PassiveLogicParam12", numRange: { x: 1, y }, damagePerc: y * 1000 }),
);
test("the last effect decides on the extra bullets, from the whole of its range", () => {
  const { hit } = fight(...bullets);
  // With three equally likely numbers, 60 draws miss one of them less than once in a billion runs.
  expect(new Set(Array.from({ length: 60 }, () => hit().extraBullet))).toEqual(new Set([1, 2, 3]));
  expect(hit().extraBulletDamagePerc).toBe(3000);
});

describe("a change for a whole side", () => {
  const ofEnemies = effect(
    {
      $type: "PassiveLogicParam13",
      target: BattleTargetType3.ENEMY_TEAM,
      type: Property.ATK_CRIT_RATE,
      value: 1000,
      isPerc: true,
    },
    When.BATTLE_START,
  );

  test("reaches the heroes that have the attribute, and is remembered for those to come", () => {
    const enemies = [hero({ ATK_CRIT_RATE: 2000 }), hero()];
    // The list is filled for side B alone, so a passive that asked for the wrong side would leave
    // the enemies unchanged.
    const manager = directedBy({
      getTeamSoliders: (team, heroes) => team === SoliderTeamType.B && heroes?.push(...enemies),
    });
    hero({}, { passives: [ofEnemies] }).Letsgo();
    // 1000 as a share adds a tenth: 2000 becomes 2200. The hero without the attribute doesn't get
    // one.
    expect(enemies.map((enemy) => enemy.propertyMapForInt.get(Property.ATK_CRIT_RATE))).toEqual([2200, undefined]);
    // The manager gets the share itself and not the 200 it came to here, as later heroes have
    // values of their own.
    expect(manager.addPassiveGlobalProperty).toHaveBeenCalledExactlyOnceWith(
      SoliderTeamType.B,
      Property.ATK_CRIT_RATE,
      1000,
      true,
    );
  });

  test("reaches the partners of the given kinds", () => {
    const own = hero({}, { passives: [Passive.DRILL], passiveLevel: 2 });
    const friends = [Partner.OWL, Partner.TURTLE, Partner.CHICK].map((id) => partner(own, id));
    const manager = directedBy({
      getTeamSoliders: (team, _heroes, partners) => team === SoliderTeamType.A && partners?.push(...friends),
    });
    own.Letsgo();
    // At level 2 the passive gives 1200 to partners of the kinds 2 and 3; the owl is of neither
    // and stays at 0.
    expect(friends.map((friend) => friend.currentProperty(Property.PARTNER_DAMAGE))).toEqual([0, 1200, 1200]);
    expect(vi.mocked(manager.addPassivePartnerGlobalProperty).mock.calls).toEqual(
      [2, 3].map((kind) => [SoliderTeamType.A, kind, Property.PARTNER_DAMAGE, 1200, false]),
    );
  });

  // No manager is supplied here, so the slot's default gives undefined, as on the maps.
  test("does nothing on the maps", () => {
    const own = hero({}, { passives: [Passive.BANNER] });
    own.Letsgo();
    expect(own.currentProperty(Property.GLOBAL_DAMAGE)).toBe(0);
  });
});

// A row holds the expected log line, the passive and, where the fault lies in the event and not in
// the table, the fields that spoil the hit.
test.each<[RegExp, number, Partial<PassiveTriggerParam>?]>([
  [/不支持的被动逻辑编号1/, passiveOf({ launchTiming: When.ATTACK_HIT, logicId: Logic.PROPERTY_EFFECT })],
  [/未处理被动逻辑 16/, effect({ $type: "PassiveLogicParam16" })],
  [
    /被动逻辑参数错误\[9] RECOVER_HP/,
    passiveOf({
      launchTiming: When.ATTACK_HIT,
      logicId: Logic.RECOVER_HP,
      logicParam: { $type: "PassiveLogicParam05" },
    }),
  ],
  [/缺少目标 TARGET/, burns, { targetBuffRef: undefined }],
  [/BUFF无目标类型/, effect({ $type: "PassiveLogicParam08" })],
  [/错误目标类型 0/, changes(BattleTargetType2.NONE, PassivePropertyMode.REFRESH)],
  [/不支持模式9/, changes(SELF, 9)],
  [/不支持改变HP属性/, changes(SELF, PassivePropertyMode.IMM_CHANGE, Property.HP)],
  [/被动触发主动技能配置错误 0/, effect({ $type: "PassiveLogicParam04" })],
  [/\[7] 无目标/, effect({ $type: "PassiveLogicParam07", formula: "1" })],
  [/恢复血量为：-1/, effect({ $type: "PassiveLogicParam09", formula: "-1" })],
  [/IMM_HITFLY 缺少参数/, effect({ $type: "PassiveLogicParam11" }), { targetRef: undefined }],
  [/仅支持触发时机1/, effect({ $type: "PassiveLogicParam13", target: BattleTargetType3.SELF_TEAM })],
  [/REDUCE_ASKILL_CD/, effect({ $type: "PassiveLogicParam14" })],
])("a faulty row is logged and counts as run: %s", (line, id, fields) => {
  expectComplaint(line);
  const { own, hit } = fight(id);
  hit(fields);
  // The run is counted although the logic did nothing, so conditions that go by getTriggerTimes
  // see it too.
  expect(own.getTriggerTimes(id)).toBe(1);
});
