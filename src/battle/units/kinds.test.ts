/*
 * Tests what sets the kinds of unit apart: monsters, partners, summons and NPCs. The tests start a
 * still battle, add the units they need and strike, step or dispose them by hand, so the results
 * can be worked out from a few attributes. A plain blow does 100 here, and plain units have 1000
 * HP unless a test says otherwise. Several tests speed up the battle to show which durations
 * follow its clock.
 */
import { describe, expect, test, vi } from "vitest";
import { Monster, Partner } from "../../../sandbox/tables/world/battle/ids.ts";
import { princess } from "../../../sandbox/tables/world/battle/npcs.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { buffOf } from "../../../sandbox/testkit/skills.ts";
import {
  PLAIN,
  plainMonster,
  propertyMapOf,
  stillBattle,
  summonOf,
  watchHud,
  watchShots,
} from "../../../sandbox/testkit/stillBattle.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType } from "../../config/enums.ts";
import { AttackActionType as Attack, immuneType } from "../../config/openEnums.ts";
import { frames } from "../../engine/testing.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { battleRules } from "../../framework/slots/battleRules.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { SoliderTeamType } from "../manager/battleKinds.ts";
import { GetNpcSoliderData } from "../manager/unitRecords.ts";
import { PhysicsGroup } from "../rules/collision/PhysicsGroup.ts";
import { TryAddSummer } from "../rules/skills/summon.ts";
import { MapEnum } from "../world/mapKinds.ts";
import { NpcSolider } from "./NpcSolider.ts";

const withOwl = { hero: { partners: [Partner.OWL] } };

test("each kind has its body, and leaves nothing behind", async () => {
  const fight = await stillBattle({}, withOwl);
  const monsters = [Monster.PARASOL_KING, Monster.HOT_PEPPER, Monster.CAPLING].map((id) => fight.addMonster(id));
  const units = [fight.hero, ...fight.hero.linkPartnerSolider, summonOf(fight, { lifeTime: 60_000 }), ...monsters];
  // The columns are collision group, avoidance priority, bullet group, the group its detector
  // looks for, and whether it counts as a small monster. A detector without a body yields null; a
  // missing detector would yield undefined, which doesn't match the null expected below.
  const bodies = units.map((unit) => [
    PhysicsGroup[unit.group],
    unit.body?.priority,
    unit.bulletGroupName,
    unit.detector?.body && PhysicsGroup[unit.detector.TARGET_GROUP],
    battleRules.isSmallMonster(unit),
  ]);
  // The rows follow the order of units: hero, owl, summon, then the three monsters, of which the
  // first is the boss.
  expect(bodies).toEqual([
    ["ATEAM", 2, "ABULLET", "BTEAM", false],
    ["DEFAULT", 0, "ABULLET", null, false],
    ["DEFAULT", 0, "ABULLET", null, false],
    ["BTEAM", 1.3, "BBULLET", "ATEAM", false],
    ["BTEAM", 1.2, "BBULLET", null, true],
    ["BTEAM", 1.1, "BBULLET", null, true],
  ]);
  expect(monsters[0]?.body?.neighborDist).toBeCloseTo(34 * 1.9 - 2);
  // Started right before the battle is left, so that leaving has an unfinished entrance to clean
  // up.
  monsters[0]?.setBossEff();
  expect(fight.leave()).toEqual([]);
});

describe("a monster", () => {
  test("that leaves while it storms in gives its dust back", async () => {
    const fight = await stillBattle();
    const boss = fight.addMonster(Monster.PARASOL_KING);
    // Reads the pool's list of what is handed out at this moment, so a path vanishes from it once
    // its effect is given back.
    const dust = () => VPoolManager.instance.handedOut.filter((path) => path === "effect/bossArrives");
    boss.setBossEff();
    frames(0.3);
    expect(dust()).toHaveLength(1);
    boss.dispose();
    frames(0.1);
    expect(dust()).toEqual([]);
  });

  test("gives back every decoration, also when it leaves alive", async () => {
    const fight = await stillBattle();
    // The HUD must be watched before the monster is made: UnderShadow isn't asked for in this
    // test, yet its adding has to be counted.
    const hud = watchHud();
    const boss = plainMonster(fight, Monster.PARASOL_KING);
    boss.setHpbar();
    boss.setUnderCircle();
    boss.dispose();
    for (const name of ["HpBar2", "UnderCircle", "UnderShadow"] as const) {
      expect([hud.callsOf(`TryAdd${name}`).length, hud.callsOf(`TryRemove${name}`).length], name).toEqual([1, 1]);
    }
  });

  test("that is a world boss is hurt by the player's own hero alone", async () => {
    const fight = await stillBattle({}, { ...withOwl, kind: MapEnum.MultiBoss, opponent: {} });
    const boss = plainMonster(fight, Monster.PARASOL_KING);
    boss.bossInjureCallback = vi.fn();
    // The shield reveals blows that should have no effect. If the partner or the rival hero wore
    // it down first, the hero's 100 would report more than 100 - 30 = 70.
    boss.addShield(30);
    boss.InjureBy(fight.hero.linkPartnerSolider[0], Attack.PARTNER_ATK);
    boss.InjureBy(fight.units.BTeamSoliderHeroDic.elements[0], Attack.ATK);
    boss.InjureBy(fight.hero, Attack.ATK);
    expect(boss.bossInjureCallback).toHaveBeenCalledExactlyOnceWith({ hp: 70, uid: fight.hero.uid });
  });
});

describe("a partner", () => {
  // A PARTNER_DOUBLEATK of 10,000 makes the second attack certain, so the test doesn't depend on
  // luck. The hero's ATK_NUM of 3 must not show up in either shot.
  test("fires one bullet whatever its hero's number, and one more as a double attack", async () => {
    const fight = await stillBattle({ ATK_NUM: 3, PARTNER_DOUBLEATK: 10_000 }, withOwl);
    const shots = watchShots();
    fight.hero.linkPartnerSolider[0]!.DoAtk2(plainMonster(fight, Monster.CAPLING));
    expect(shots).toEqual(["PARTNER_ATK x1 after 0", "PARTNER_ATK_DOUBLE x1 after 0"]);
  });

  // With perc set, -2000 takes off a fifth, the 0.8 in the next test.
  const slows = buffOf({
    buffLogic: { $type: "BuffLogic01", props: [{ t: BattlePropertyType.SPEED, v: -2000, perc: true }] },
  });
  // The hero's speeds of 7000 and 9000 must not reach the owl. Each call between addBuff and the
  // first check could overwrite its speed, so they are made in a row.
  test("keeps the attack speed of its table through buffs, refreshes and changes of speed", async () => {
    const fight = await stillBattle({ SPEED: 7000 }, withOwl);
    const owl = fight.hero.linkPartnerSolider[0]!;
    const own = Number(owl.baseProp.config.atkSpeedFormulas) / 1000;
    owl.addBuff(slows, 1);
    owl.refreshBattleProp(propertyMapOf({ ...PLAIN, SPEED: 9000 }), true);
    owl.RefreshOverridePartnerProp();
    BattleConst.BATTLE_SPEED = 2;
    // Despite its name, atkHz is the seconds between two attacks. An own speed of 1 would give 1 /
    // (1 * 0.8 * 2) = 0.625.
    expect(owl.atkHz).toBeCloseTo(1 / (own * 0.8 * 2));
    expect(owl.AttackCdDurationTime).toBe(owl.atkHz);
    // The buff has run out after this step, and the speed must return to the table's value
    // exactly.
    fight.step(1);
    expect(owl.atkSpeed).toBe(own);
    owl.toDie(0);
    expect(fight.hero.linkPartnerSolider).toEqual([]);
  });
});

describe("a summon", () => {
  // Nodes are reused. A monster that looked left dies first, so that a summon may get its turned
  // node; the summon must then set its own direction. PVP is chosen because it brings a hero on
  // the other side to cast for team B.
  test("of either side looks at the other one, whoever had its node before", async () => {
    const fight = await stillBattle({}, { kind: MapEnum.PVP, opponent: {} });
    const fallen = plainMonster(fight, Monster.CAPLING);
    fallen.lookLeft();
    fallen.toDie(0);
    fight.step();
    const config = DataCache.tables.TbBattleSummoner.getDataList()[0]!;
    const { ATeamSoliderSummonerDic, BTeamSoliderSummonerDic, BTeamSoliderHeroDic } = fight.units;
    for (const caster of [fight.hero, BTeamSoliderHeroDic.elements[0]!]) TryAddSummer(caster, config, 1);
    fight.step(0.2);
    const summons = [...ATeamSoliderSummonerDic.elements, ...BTeamSoliderSummonerDic.elements];
    expect(summons.map(({ roleDirNode }) => roleDirNode?.scale.x)).toEqual([1, -1]);
  });

  // The summon's level is 3, so "100*LV" gives 300 HP and "1000*LV" gives 3000 ten-thousandths of
  // the owner's 100 ATK, which is 30. A speed of 4000 means four attacks a second, one every 0.25
  // s. An HP formula of "-1" makes the summon a god, which keeps 1000 HP and gets no HP bar.
  test.each([
    [
      { overwriteHpFormula: "100*LV", overwriteSpeedFormula: "4000", overwriteAtkFormula: "7" },
      { maxHp: 300, atkHz: 0.25, atk: 7 },
    ],
    [
      { hpPercAboutbelongFormula: "5000", speedPercAboutbelongFormula: "5000", atkPercAboutbelongFormula: "1000*LV" },
      { hp: 500, maxHp: 500, atkHz: 2, atkSpeed: 1, atk: 30, god: false },
    ],
    [{ overwriteHpFormula: "-1" }, { hp: 1000, god: true }],
  ])("of %o has %o", async (row, expected) => {
    const fight = await stillBattle();
    const hud = watchHud();
    const summon = summonOf(fight, row);
    expect(summon).toMatchObject(expected);
    expect(summon.bulletAssetConfig).toBe(fight.hero.bulletAssetConfig);
    expect(hud.callsOf("TryAddHpBar")).toHaveLength(summon.god ? 0 : 1);
  });

  // An empty formula is logged as a complaint and leaves the 100 ATK taken over from the owner.
  test("keeps its owner's value where its row is silent", async () => {
    const fight = await stillBattle();
    expectComplaint(/召唤物属性配置未填写/);
    expect(summonOf(fight, { atkPercAboutbelongFormula: "" }).atk).toBe(100);
  });

  test("lives by battle time, and isn't healed by a change of speed", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    const summon = summonOf(fight, { lifeTime: 5000, overwriteSpeedFormula: "4000" });
    // The last argument halves the blow of 100, so 950 HP are left. A change of speed that
    // refilled HP would bring back 1000.
    summon.InjureBy(monster, Attack.ATK, undefined, undefined, 5000);
    BattleConst.BATTLE_SPEED = 2;
    // At double speed 2.4 s count as 4.8 s of the 5 s life, so the summon still stands. The 0.2 s
    // that follow bring it to 5.2 s, past the end.
    fight.step(2.4);
    expect(summon).toMatchObject({ hp: 950, atkHz: 0.125, isAlive: true });
    fight.step(0.2);
    expect([summon.isDead, fight.hero.linkSummonerSolider]).toEqual([true, []]);
  });
});

test("an NPC is hurt in spite of immunity, and its own bullets hit nobody", async () => {
  const fight = await stillBattle();
  const monster = plainMonster(fight, Monster.CAPLING);
  const made: unknown[] = [];
  // The unit is handed to a callback and not returned, so the battle takes a step before the list
  // is read.
  fight.units.SoliderPool.spawn(GetNpcSoliderData(princess, SoliderTeamType.A)!, {}, (unit) => made.push(unit));
  fight.step(0.1);
  const [npc] = made;
  if (!(npc instanceof NpcSolider)) throw new Error("No NPC has come");
  npc.def = 10;
  npc.maxHp = npc.hp = 5000;
  npc.npcHpChangeCallback = vi.fn();
  npc.addImmuneState(immuneType.DAMAGE);
  npc.InjureBy(monster, Attack.ATK, undefined, undefined, 5000);
  // 100 ATK less 10 DEF, halved by the factor of 5000, is 45, which leaves 4955.
  expect(npc.npcHpChangeCallback).toHaveBeenCalledExactlyOnceWith({ hp: 5000 - (100 - 10) / 2, max: 5000 });
  npc.DoAtk2(monster);
  // Gives the bullets time to fly; an untouched 1000 HP afterwards shows that they did no harm.
  fight.step(2);
  expect(monster.hp).toBe(1000);
});
