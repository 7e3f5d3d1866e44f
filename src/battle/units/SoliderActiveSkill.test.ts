/*
 * Tests how units cast active skills: the automatic caster, refusals, cooldowns, the rounds of a
 * cast, passives that cast or shorten, and summons. Each test sets up a still battle through
 * field(), triggers casts by hand, by event or by the automatic caster, and moves time on with
 * fight.step(). Results are read from the running cooldowns, from events gathered by hear() and
 * from the monster's lost HP. Listeners must be set up before the cast that they are to hear.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { effect } from "../../../sandbox/tables/world/battle/assets.ts";
import { Monster, Skill, Summon } from "../../../sandbox/tables/world/battle/ids.ts";
import { ofSkill } from "../../../sandbox/tables/world/battle/passiveRows.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { FLYING, passiveOf, recordedHit, skillOf } from "../../../sandbox/testkit/skills.ts";
import { type Attributes, plainMonster, stillBattle } from "../../../sandbox/testkit/stillBattle.ts";
import {
  AttackActionType,
  CtrlType,
  DrivingMoveMode,
  GenderType,
  PassiveLogicEnum as Logic,
  PassiveLaunchTimingEnum as When,
} from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { activeSkillEntry } from "../manager/unitRecords.ts";
import { BulletManager } from "../rules/shots/BulletManager.ts";

const [first, second, third] = [skillOf(), skillOf(), skillOf()] as const;
/**
 * Its cooldown of 0 lets it be cast again at once, so a refusal must have another cause. The first
 * round comes after a wind-up of 300 ms.
 */
const volley = skillOf({ selTargetRounds: 3, playTime: 0, playCdTime: 0, shown: { ...FLYING, readyWaittime: 300 } });
const twoCalls = skillOf({ selTargetRounds: 2, shown: { summonerId: Summon.BADGER } });
const showy = skillOf({
  shown: {
    readyWaittime: 1000,
    readyEffect: { ...effect("callTwin", 1, 2), delayTime: 0.2 },
    readySound: { assetPath: "audio/sound/sound_skill_shoot" },
  },
});

/** The hero casts only when told to. */
async function field(skills: readonly number[], attributes: Attributes = {}, speed = 1) {
  const fight = await stillBattle(attributes, { hero: { skills }, speed });
  const { hero } = fight;
  hero.AutoSkill = false;
  // So much HP that it outlives each test's hits and the lost HP can be read as damage.
  const monster = plainMonster(fight, Monster.CAPLING, { HP: 1_000_000 });
  // The result follows the order of the slots, not that of the casts.
  const cooling = () => skills.filter((id) => hero.skillCd(id));
  return { fight, hero, monster, cooling };
}

/**
 * All the names share one list, so the order between different events can be checked too.
 */
function hear(...names: string[]): unknown[] {
  const heard: unknown[] = [];
  const events = new MessageEventData();
  for (const name of names) events.on(name, (_event: string, data: unknown) => heard.push(data));
  onTestFinished(() => events.clear());
  return heard;
}

/**
 * Counts from here on, and for every unit that shoots, not just for the hero.
 */
function watchRounds() {
  const shoot = vi.spyOn(BulletManager.instance, "shootMixtureBullet");
  return () => shoot.mock.calls.length;
}

describe("the automatic caster", () => {
  test("starts one skill a tick, the lower slot first, and again after the cooldown", async () => {
    const { fight, hero, cooling } = await field([first, second, third]);
    const casts = hear(BattleEvent.SoliderSkillInFullCdEvent);
    hero.AutoSkill = true;
    fight.step(0.6);
    expect(cooling()).toEqual([first]);
    fight.step(4.7);
    // The 4 is the full cooldown in seconds. Three casts take up the first ticks, and within the
    // 5.3 seconds the first two slots are ready once more.
    expect(casts).toEqual([first, second, third, first, second].map((id) => [4, id]));
  });

  test("holds each slot back for its delay, and never takes a seventh", async () => {
    const skills = [first, second, third, Skill.HORN, Skill.NUTSHELL, Skill.CUP_OF_TEA, twoCalls];
    expectComplaint(/错误的延迟cd索引6/);
    const { fight, hero, cooling } = await field(skills);
    // The delays go by slot: the second skill may start at once, the first after 2 seconds, the
    // rest after 9. So 1.9 seconds show one cast and 2.9 seconds two. The seventh skill, index 6,
    // has no delay and brings the complaint.
    hero.setAutoSkill(true, [2, 0, 9, 9, 9, 9]);
    fight.step(1.9);
    expect(cooling()).toEqual([second]);
    fight.step(1);
    expect(cooling()).toEqual([first, second]);
    // The automatic caster leaves the seventh skill alone, but a cast by hand still works.
    expect(hero.doSkill(twoCalls)).toBe(true);
  });

  test("also casts a skill that a new one has pushed into an empty slot", async () => {
    const { fight, hero } = await field([first]);
    const casts = hear(BattleEvent.SoliderSkillInFullCdEvent);
    // The known skill moves to the second slot. The new one in the first slot has to cool down
    // before its first cast, so the caster must look past it.
    hero.baseProp.activeSkills = [second, first].map((id) => activeSkillEntry(id, 1));
    hero.RefreshSkillMap(true);
    hero.AutoSkill = true;
    fight.step(0.6);
    expect(casts).toEqual([[4, first]]);
  });

  test("rests while the idle battle's switch is off, which doesn't stop a cast by hand", async () => {
    const { fight, hero, cooling } = await field([first, second]);
    BattleConst.LONGBATTLE_AUTOSKILL = false;
    hero.AutoSkill = true;
    fight.step(2);
    // Two seconds without a cast show that the switch holds the caster back; the event then gets
    // through all the same.
    vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent, [hero.uid, second]);
    expect(cooling()).toEqual([second]);
  });
});

test("a hero answers the events that name him", async () => {
  const { hero, cooling } = await field([first, second, third]);
  // The first event goes by uid, the second by this flag, and the third names no hero. The two
  // that carry a wrong uid or flag both ask for the first skill, which must therefore not be
  // cooling at the end.
  hero.flag = 1;
  vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent, [hero.uid + 1n, first]);
  vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent2, [2, first]);
  vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent2, [1, second]);
  vemo.message.dispatchEvent(BattleEvent.SoliderDoSkillEvent3, [third]);
  expect(cooling()).toEqual([second, third]);
});

type Field = Awaited<ReturnType<typeof field>>;

test.each<[string, (field: Field) => unknown, RegExp?]>([
  ["without permission", ({ hero }) => (hero.allowSkill = false), /不允许放技能/],
  ["under a ban", ({ hero }) => hero.addCtrlState(CtrlType.BAN_SKILL)],
  ["in a pause", ({ hero }) => (hero.isPause = true)],
  ["without a target", ({ monster }) => monster.toDie(0), /无可用目标/],
  ["at somebody who is dying", ({ monster }) => monster.toDie(), /无可用目标/],
  ["during a forced cast of it", ({ hero }) => hero.forceSkill(showy, 1), /未播放完成/],
])("a cast is refused %s", async (_name, hinder, complaint) => {
  const all = await field([showy]);
  hinder(all);
  // The call with true comes before the complaint is expected, and the plain call after it. Both
  // must refuse, and a refused cast must not start a cooldown.
  expect(all.hero.doSkill(showy, true)).toBe(false);
  if (complaint) expectComplaint(complaint);
  expect([all.hero.doSkill(showy), all.cooling()]).toEqual([false, []]);
});

describe("cooldowns", () => {
  test("run faster with energy recovery, shorten, and are cleared", async () => {
    const { hero, cooling } = await field([first, second], { ENERGY_RECOVERY: 2500 });
    const told = hear(BattleEvent.SoliderSkillCdRefreshEvent);
    hero.doSkill(first);
    hero.doSkill(second);
    expectComplaint(/正在冷却技能/);
    // An energy recovery of 2500 speeds the cooldown up by a quarter: 4 / 1.25 = 3.2.
    expect([hero.skillCd(first)?.remainTime, hero.doSkill(first)]).toEqual([3.2, false]);
    // The 5000 halves 3.2 to 1.6. The passive then takes 2 seconds off both skills: 1.6 stops at 0
    // instead of going below it, and 3.2 becomes 1.2.
    hero.reduceCd(first, 5000, true);
    hero.OnPassiveSkillReduceActiveSkillCd(2, 0);
    expect(told.splice(0)).toEqual([
      [1.6, first],
      [0, first],
      [expect.closeTo(1.2), second],
    ]);
    hero.stopCds();
    // The first skill is reported again although it already stood at 0.
    expect(told).toEqual([first, second].map((id) => [0, id]));
    expect([cooling(), hero.doSkill(second)]).toEqual([[], true]);
  });

  test("stand still until the last ban is lifted, also one that begins meanwhile", async () => {
    const { fight, hero, cooling } = await field([first, second]);
    const told = hear(BattleEvent.SoliderSkillCdPausedEvent);
    hero.doSkill(first);
    // Bans of one kind are counted, so two of them need two removals. The second skill is cast in
    // between and starts with its cooldown at a standstill.
    hero.addCtrlStates([CtrlType.BAN_SKILLCD, CtrlType.BAN_SKILLCD]);
    hero.doSkill(second);
    hero.removeCtrlState(CtrlType.BAN_SKILLCD);
    fight.step(5);
    expect(cooling()).toEqual([first, second]);
    hero.removeCtrlState(CtrlType.BAN_SKILLCD);
    // Nothing was lost or gained during the 5 seconds under the ban: the full 4 seconds still had
    // to pass, and 4.1 are enough for both.
    fight.step(4.1);
    expect([cooling(), told]).toEqual([[], [true, true, false]]);
  });

  test("a skill that is put on in mid-battle cools down first, and is then cast", async () => {
    const { fight, hero } = await field([]);
    const [added, cools] = [hear(BattleEvent.AddSkillToSkillBoxEvent), hear(BattleEvent.SoliderNewSkillInPlayCdEvent)];
    const casts = hear(BattleEvent.SoliderSkillInFullCdEvent);
    hero.AutoSkill = true;
    hero.baseProp.activeSkills = [activeSkillEntry(first, 1)];
    hero.RefreshSkillMap(true);
    fight.step(2.9);
    // A newly added skill waits 3 seconds, not the 4 that follow a cast. After 2.9 seconds nothing
    // may have been cast, and by 3.5 the caster has had its turn.
    expect([added, cools, casts]).toEqual([[[0, first, true]], [[3, first]], []]);
    fight.step(0.7);
    expect(casts).toHaveLength(1);
  });

  test("a passive's random cast neither heeds nor starts one", async () => {
    const { hero, cooling } = await field([first, second]);
    const rounds = watchRounds();
    // No time passes in the loop, so each of the twenty casts has to fire its single round within
    // the call.
    for (let i = 0; i < 20; i++) hero.OnPassiveSkillTriggerRandomActiveSkillFromEquipped();
    expect([rounds(), cooling()]).toEqual([20, []]);
  });
});

describe("a cast", () => {
  test("fires its rounds after the wind-up, and a later cast takes them over", async () => {
    const { fight, hero } = await field([volley]);
    const rounds = watchRounds();
    const firedAfter = (seconds: number): number => {
      fight.step(seconds);
      return rounds();
    };
    hero.doSkill(volley);
    // Counted from the cast, the checks fall at 0.25, 0.4, 0.9, 1.4 and 2.4 seconds. The wind-up
    // of 0.3 lies between the first two, and after the third round no more may follow.
    expect([0.25, 0.15, 0.5, 0.5, 1].map(firedAfter)).toEqual([0, 1, 2, 3, 3]);
    hero.doSkill(volley);
    firedAfter(0.1);
    hero.doSkill(volley);
    // The cast that was overtaken after 0.1 seconds was still winding up and fires nothing of its
    // own. The total is therefore 3 + 3 = 6 and not 9.
    expect(firedAfter(3)).toBe(6);
    expect(fight.leave()).toEqual([]);
  });

  test("at double speed has the fast sound, and its effect stays half as long", async () => {
    const { fight, hero } = await field([showy], {}, 2);
    const sound = vi.spyOn(vemo.audio, "playOneShootForBattle");
    const shown = () => BattleManager.instance.layer_skill.children.filter(({ name }) => name === "callTwin").length;
    hero.doSkill(showy);
    expect(sound.mock.calls).toEqual([["audio/sound/sound_skill_shootX2"]]);
    fight.step(1);
    expect(shown()).toBe(1);
    fight.step(0.3);
    expect(shown()).toBe(0);
  });

  test("of a boss must end before the next, which it also does by breaking off", async () => {
    const { fight, hero } = await field([]);
    const boss = plainMonster(fight, Monster.PARASOL_KING, { ENERGY_RECOVERY: 10_000 });
    boss.baseProp.activeSkills = [volley, first].map((id) => activeSkillEntry(id, 1));
    boss.RefreshSkillMap(false);
    boss.AutoSkill = false;
    boss.allowSkill = true;
    // The boss's cooldown stays at 4 in spite of its energy recovery, which shortens only the
    // hero's in these tests.
    expect([boss.doSkill(first), boss.skillCd(first)?.remainTime]).toEqual([true, 4]);
    // The volley has no cooldown, so the second call can fail only because the first cast is still
    // running.
    expect([boss.doSkill(volley), boss.doSkill(volley, true)]).toEqual([true, false]);
    // Without a body the hero is still a candidate, but no target of a round.
    hero.remove(true);
    // The round due after 0.3 seconds finds nobody to hit and ends the cast. Without that it would
    // go on for more than a second, and the next call would be refused.
    fight.step(0.4);
    expect(boss.doSkill(volley)).toBe(true);
  });
});

describe("passives", () => {
  /** It hits within the call that casts it, for twice the attack at each level. */
  const bolt = skillOf({
    effectFactor: "2*LV",
    shown: { ...FLYING, drivingFlytype: DrivingMoveMode.TWEEN, drivingFlyparam: 0 },
  });
  const casts = (which: { skillId: number } | { randomEquipped: true }) =>
    ({ logicId: Logic.USE_SKILL, logicParam: { $type: "PassiveLogicParam04", ...which } }) as const;
  // Answers the first skill only; a cast of the second must leave it silent.
  const echoes = passiveOf({
    launchTiming: When.USE_SKILL,
    launchConditions: [ofSkill(first)],
    ...casts({ skillId: bolt }),
  });
  const hurries = passiveOf({
    launchTiming: When.USE_SKILL,
    logicId: Logic.REDUCE_ASKILL_CD,
    logicParam: { $type: "PassiveLogicParam14", time: 1.5, mode: 0 },
  });
  const improvises = passiveOf({ launchTiming: When.ATTACK_BEFORE, ...casts({ randomEquipped: true }) });
  // The bolt's own hit triggers this passive again, so the chain feeds itself.
  const chains = passiveOf({ launchTiming: When.ATTACK_HIT, ...casts({ skillId: bolt }) });

  test("answer a certain skill with another, at their own level and without its cooldown", async () => {
    const { fight, hero, monster, cooling } = await field([first, second, bolt]);
    hero.addPassiveSkill(echoes, 3);
    for (const id of [second, first]) hero.doSkill(id);
    fight.step(1);
    // The bolt is cast at the passive's level 3: 2 * 3 times an attack of 100 makes 600. It is
    // missing from the cooling skills although the hero has it equipped.
    expect([monster.maxHp - monster.hp, cooling()]).toEqual([600, [first, second]]);
  });

  test("shorten every cooldown at a cast, its own too, after the bar has heard of that one", async () => {
    const { hero } = await field([first, second]);
    hero.addPassiveSkill(hurries);
    const told = hear(BattleEvent.SoliderSkillInFullCdEvent, BattleEvent.SoliderSkillCdRefreshEvent);
    for (const id of [first, second]) hero.doSkill(id);
    // Each cast is announced with 4 before the passive takes off its 1.5 seconds. At the second
    // cast the first skill has 2.5 left and drops to 1, while the new cooldown goes from 4 to 2.5.
    expect(told).toEqual([
      [4, first],
      [2.5, first],
      [4, second],
      [1, first],
      [2.5, second],
    ]);
  });

  test("hear of a boss's cast too, but of none that is refused, forced or replayed", async () => {
    const { fight, hero, monster } = await field([first]);
    const boss = plainMonster(fight, Monster.PARASOL_KING);
    boss.baseProp.activeSkills = [activeSkillEntry(first, 1)];
    boss.RefreshSkillMap(false);
    boss.allowSkill = true;
    for (const unit of [hero, boss]) unit.addPassiveSkill(hurries);
    boss.doSkill(first);
    hero.forceSkill(first, 1);
    const action = { actionId: hero.uid, skillId: first, timeShift: 0, isCombo: false, isStrikeBack: false };
    hero.ForceDoSkill({ ...action, targetStates: [recordedHit(monster.uid, 1)] });
    hero.doSkill(first, true);
    // The boss's ordinary cast is shortened, 4 - 1.5 = 2.5. The hero's cooldown is still the full
    // 4, so his forced, replayed and refused casts didn't set the passive off.
    expect([hero, boss].map((unit) => unit.skillCd(first)?.remainTime)).toEqual([4, 2.5]);
  });

  test("cast an equipped skill by chance with a factor of 1, although it is cooling down", async () => {
    // With no plain shots, the damage comes from the bolt alone.
    const { fight, hero, monster } = await field([bolt], { ATK_NUM: 0 });
    hero.addPassiveSkill(improvises);
    hero.doSkill(bolt);
    hero.DoAtk2(monster);
    fight.step(1);
    // The cast by hand does 2 * 1 * 100 = 200. The improvised one uses a factor of 1 instead of
    // the skill's own and adds 100, while the bolt is still cooling down.
    expect(monster.maxHp - monster.hp).toBe(200 + 100);
  });

  test("that cast a skill at each of its own hits come to an end", async () => {
    const { fight, hero, monster } = await field([bolt]);
    // The first projectile waits for its prefab; only later ones hit within the cast.
    hero.doSkill(bolt);
    fight.step(1);
    hero.addPassiveSkill(chains);
    expectComplaint(/嵌套触发超过16层/);
    // The warm-up shot did damage as well, so the HP is filled up before the count begins.
    monster.ResetHp();
    monster.InjureBy(hero, AttackActionType.ATK);
    fight.step(1);
    // The plain hit does 100 and sets off nested bolts of 200 each. Sixteen levels are let through
    // and the next is refused with the complaint, which gives 100 + 3200 = 3300.
    expect(monster.maxHp - monster.hp).toBe(100 + 16 * 200);
    expect(fight.leave()).toEqual([]);
  });
});

describe("summons", () => {
  async function summoned(skill: number) {
    const all = await field([skill]);
    // The figure and gender are set before the cast, so that a copy can take them over when it is
    // made.
    all.hero.baseProp.soliderFigure = { factionId: 1, mountId: 3 };
    all.hero.baseProp.gender = GenderType.WOMAN;
    all.hero.doSkill(skill);
    all.fight.until(() => all.hero.linkSummonerSolider.length > 0, 1);
    return { ...all, summon: all.hero.linkSummonerSolider[0]! };
  }

  test.each([
    ["a creature", Skill.COUSIN, true],
    ["a copy", Skill.TWIN, true],
    ["an invincible one", Skill.BUTTERFLY, false],
  ])("%s fights beside the hero until its time is over", async (_name, skill, shields) => {
    const { fight, hero, monster, summon } = await summoned(skill);
    const before = summon.hp;
    monster.DoAtk2(hero);
    // The lifetime is in milliseconds. The first check comes 0.2 seconds before its end and the
    // next 0.2 seconds after it.
    fight.step(summon.baseProp.config.lifeTime / 1000 - 0.2);
    // A summon that shields takes the monster's blow in the hero's place. The invincible one loses
    // no HP, and the hero is hit.
    expect([hero.hp < 1000, summon.hp < before]).toEqual([!shields, shields]);
    expect([summon.isAlive, monster.hp < monster.maxHp]).toEqual([true, true]);
    fight.step(0.4);
    const { hp } = hero;
    hero.InjureBy(monster, AttackActionType.ATK);
    // With the summon gone, the same attack takes the full 100 from the hero himself.
    expect([summon.isAlive, hero.hp]).toEqual([false, hp - 100]);
    expect(fight.leave()).toEqual([]);
  });

  test("the copy looks as he does, but walks", async () => {
    const { hero, summon } = await summoned(Skill.TWIN);
    expect(summon.modelConfig).toBe(hero.modelConfig);
    expect(summon.baseProp.gender).toBe(GenderType.WOMAN);
    // The copy's mount is 0 while the hero keeps his 3, so the copy must have a figure object of
    // its own.
    expect([summon.baseProp.soliderFigure, hero.baseProp.soliderFigure?.mountId]).toEqual([
      { factionId: 1, mountId: 0 },
      3,
    ]);
  });

  test("a round that summons and shoots counts twice, so of two rounds one is fired", async () => {
    const { fight, hero } = await summoned(twoCalls);
    fight.step(2);
    // Two more seconds would be enough for a second round, yet there is still one summon: the
    // first round has used up both.
    expect(hero.linkSummonerSolider).toHaveLength(1);
  });
});
