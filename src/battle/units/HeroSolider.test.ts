/*
 * Checks how a hero attacks, takes hits and replays recorded ones, in fights from `stillBattle`
 * whose attributes make the tested rolls certain. Attacks are judged mainly by the entries of
 * `watchShots`, which give kind, number of bullets, delay and, where there is one, the share of
 * damage in ten-thousandths. Hits are judged by the HP left, by the shots fired back and by the
 * floating texts that `watchHud` collects. Both watchers are started before the action they
 * observe. Where a test turns on passives, spies stand in for them, so that the expected numbers
 * follow from the test alone.
 */
import { describe, expect, test, vi } from "vitest";
import { Buff, Monster } from "../../../sandbox/tables/world/battle/ids.ts";
import { plainMonster, stillBattle, summonOf, watchHud, watchShots } from "../../../sandbox/testkit/stillBattle.ts";
import { DataCache } from "../../config/DataCache.ts";
import { AttackActionType as Attack, CtrlType, immuneType } from "../../config/openEnums.ts";
import { Artifact } from "../../config/records/artifacts.ts";
import { BulletAsset } from "../../config/records/beans.ts";
import type { VideoTargetState } from "../manager/records.ts";
import { BattleHelper } from "../rules/BattleHelper.ts";
import { noResult, type PassiveTriggerResult } from "../rules/passives/triggers.ts";
import { MapEnum } from "../world/mapKinds.ts";
import type { HeroSolider } from "./HeroSolider.ts";

/**
 * Rates are in ten-thousandths, so this one makes a roll certain.
 */
const SURE = 10_000;
/**
 * Fields that a test doesn't name keep the values of `noResult`, so a spy grants exactly what is
 * written in the test.
 */
const granted = (result: Partial<PassiveTriggerResult>) => Object.assign(noResult(), result);

describe("his attack", () => {
  // The wait is the hero's `atkHz`, cut off at 0.4 seconds: the default attributes reach that
  // limit, while a SPEED of 4000 brings the wait down to 0.25. The second part of a double attack
  // has its own fixed delay of 0.1.
  test.each([
    [{ ATK_NUM: 3 }, ["ATK x3 after 0.4"]],
    [{ SPEED: 4000 }, ["ATK x1 after 0.25"]],
    [{ ATK_DOUBLE_RATE: SURE }, ["ATK x1 after 0.4", "ATK_DOUBLE x1 after 0.1"]],
  ])("with %o is %j", async (attributes, expected) => {
    const fight = await stillBattle(attributes);
    const monster = plainMonster(fight, Monster.CAPLING);
    const shots = watchShots();
    fight.hero.DoAtk2(monster);
    expect(shots).toEqual(expected);
  });

  test("has the extra bullets that his passives grant each of its two parts", async () => {
    const fight = await stillBattle({ ATK_DOUBLE_RATE: SURE });
    const monster = plainMonster(fight, Monster.CAPLING);
    const shots = watchShots();
    vi.spyOn(fight.hero, "triggerAttackBefore").mockImplementation((kind) =>
      granted(
        kind === Attack.ATK
          ? { extraBullet: 2, extraBulletDamagePerc: 5000 }
          : { extraBullet: 1, extraBulletDamagePerc: 3000 },
      ),
    );
    fight.hero.DoAtk2(monster);
    // The first entry, the plain volley, is left out. The two equal lines at the end are no slip:
    // the second part's own bullet and its first extra one share the delay of 0.1, and the granted
    // 3000 applies to both.
    expect(shots.slice(1)).toEqual([
      "ATK x1 after 0.1 at 5000",
      "ATK x1 after 0.2 at 5000",
      "ATK_DOUBLE x1 after 0.1 at 3000",
      "ATK_DOUBLE x1 after 0.1 at 3000",
    ]);
  });

  // Both rates are certain, so the ban alone makes the difference: it ends the attack before the
  // word is shown and before the chance to heal is rolled.
  test.each([
    [false, ["连", "100"]],
    [true, []],
  ])("heals him, unless a banned double attack cuts it short (%s)", async (banned, expected) => {
    const fight = await stillBattle({ ATK_DOUBLE_RATE: SURE, RESTORE_HP_RATE: SURE, RESTORE_HP_VALUE: 1000 });
    const monster = plainMonster(fight, Monster.CAPLING);
    const { texts } = watchHud();
    if (banned) fight.hero.addCtrlState(CtrlType.BAN_ATK_DOUBLE);
    fight.hero.DoAtk2(monster);
    expect(texts).toEqual(expected);
  });

  // The bullets are still waiting for the swing of the arm when he is removed, and two seconds
  // would be ample for them to be fired.
  test("is lost with him while its bullets wait", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    fight.hero.DoAtk2(monster);
    fight.hero.toDie(0);
    fight.step(2);
    expect(monster.hp).toBe(1000);
  });

  test("looks like his artifact's, else his weapon's, else his class's", async () => {
    const { hero } = await stillBattle();
    const artifact = Object.assign(new Artifact(), { id: 12, atkbulletAssets: new BulletAsset() });
    // The mock answers a single call, which the first expectation uses up. That one therefore has
    // to stay first.
    vi.spyOn(DataCache.tables.TbArtifact, "get").mockReturnValueOnce(artifact);
    const weapon = DataCache.tables.TbEquipHandbook.getDataList().find(({ atkView }) => atkView)!;
    const lookWith = (soliderFigure: object) => {
      hero.baseProp.soliderFigure = soliderFigure;
      return hero.getBulletAssetConfig();
    };
    expect(lookWith({ artifactId: artifact.id, weaponId: weapon.id })).toBe(artifact.atkbulletAssets);
    expect(lookWith({ artifactId: 0, weaponId: weapon.id })).toBe(weapon.atkView);
    expect(lookWith({})).toBe(hero.baseProp.config.showBullet);
  });
});

describe("a hit on him", () => {
  // The numbers are chosen so that another order would show. 100 is halved to 50, the attacker's
  // passives make it 80, his own 60, and the increase of 5000 for the kind 90, which leaves 910
  // HP. Halving after the additions would give 82.5 instead. The one extra bullet granted to the
  // attacker comes back as a second shot of the fight-back, at 4000.
  test("is scaled, changed by both sides' passives and raised for its kind, in this order", async () => {
    const fight = await stillBattle({ FIGHTBACK_RATE: SURE });
    const { hero } = fight;
    const monster = plainMonster(fight, Monster.CAPLING);
    const shots = watchShots();
    const onHit = vi
      .spyOn(BattleHelper, "checkTriggerPassiveSkill_OnAtkHit")
      .mockImplementationOnce((_by, _on, _kind, damage) => ({
        damage: damage + 30,
        extraBullet: 1,
        extraBulletDamagePerc: 4000,
      }));
    vi.spyOn(hero, "triggerAttackInjure").mockReturnValue(granted({ addDamageValue: -20 }));
    hero.addInjureIncrease(Attack.ATK, 5000);
    hero.InjureBy(monster, Attack.ATK, undefined, undefined, 5000);
    // `BattleHelper` is shared beyond this fight, so the spy is taken off again.
    onHit.mockRestore();
    expect(hero.hp).toBe(1000 - (100 * 0.5 + 30 - 20) * 1.5);
    expect(shots).toEqual(["ATK_FIGHTBACK x1 after 0.1", "ATK_FIGHTBACK x1 after 0.2 at 4000"]);
  });

  // A type only. `Monster.CAPLING` in this block still means the imported ids, while an annotation
  // means the unit that `plainMonster` makes.
  type Monster = ReturnType<typeof plainMonster>;
  // The last two cases differ in the delay: by default a dying attacker stays in battle for a
  // while, but with 0 it has already been disposed of when the hit arrives.
  test.each<[string, (hero: HeroSolider, monster: Monster) => unknown]>([
    ["he is immune", (hero) => hero.addImmuneState(immuneType.DAMAGE)],
    ["the attacker is only for show", (_hero, monster) => Object.assign(monster, { fakeSolider: true })],
    ["the attacker is dying", (_hero, monster) => monster.toDie()],
    ["the attacker has gone", (_hero, monster) => monster.toDie(0)],
  ])("does nothing when %s", async (_case, arrange) => {
    const fight = await stillBattle({ FIGHTBACK_RATE: SURE });
    const monster = plainMonster(fight, Monster.CAPLING);
    const { texts } = watchHud();
    arrange(fight.hero, monster);
    fight.hero.InjureBy(monster, Attack.ATK);
    expect([fight.hero.hp, texts]).toEqual([1000, []]);
  });

  // The act runs inside `triggerAttackInjure`, in the middle of `InjureBy`, when the checks at its
  // start have already been passed.
  test.each<[string, (hero: HeroSolider, monster: Monster) => void]>([
    ["kill the attacker", (_hero, monster) => monster.toDie()],
    ["remove him", (hero) => hero.toDie(0)],
  ])("isn't fought back when his passives %s", async (_case, act) => {
    const fight = await stillBattle({ FIGHTBACK_RATE: SURE });
    const { hero } = fight;
    const monster = plainMonster(fight, Monster.CAPLING);
    const shots = watchShots();
    vi.spyOn(hero, "triggerAttackInjure").mockImplementation(() => {
      act(hero, monster);
      return noResult();
    });
    hero.InjureBy(monster, Attack.ATK);
    expect([shots, fight.leave()]).toEqual([[], []]);
  });

  test("goes to his summons one after the other, but not to an invincible one", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    const summons = ["-1", "100", "200"].map((overwriteHpFormula) => summonOf(fight, { overwriteHpFormula }));
    for (let hit = 0; hit < 4; hit++) fight.hero.InjureBy(monster, Attack.ATK);
    // Each hit takes 100. The first empties the summon with 100 HP, the next two the one with 200,
    // and the fourth reaches the hero. The summon made with -1 is passed over and keeps its 1000.
    expect([...summons, fight.hero].map(({ hp }) => hp)).toEqual([1000, 0, 0, 900]);
  });

  test("before a world boss only the player's own hero says that he fights back", async () => {
    const fight = await stillBattle({ FIGHTBACK_RATE: SURE }, { kind: MapEnum.MultiBoss, opponent: {} });
    const boss = plainMonster(fight, Monster.PARASOL_KING);
    const { texts } = watchHud();
    const shots = watchShots();
    fight.units.BTeamSoliderHeroDic.elements[0]!.InjureBy(boss, Attack.ATK);
    fight.hero.InjureBy(boss, Attack.ATK);
    // Both hits show their number and both heroes shoot back, but the word appears just once, for
    // the second hit.
    expect([texts, shots.length]).toEqual([["100", "100", "反"], 2]);
  });
});

describe("a recorded attack", () => {
  // By default a record changes nothing; `more` is spread last so that it wins over the defaults.
  const state = (more: Partial<VideoTargetState>): VideoTargetState => ({
    ...{ targetId: 0n, hp: 0n, crit: false, dodge: false, dead: false, fly: false },
    ...{ addBuff: [], removeBuff: [], round: 1, ...more },
  });

  test("changes HP once for all its bullets, and rolls nothing", async () => {
    const fight = await stillBattle(
      { ATK_NUM: 3, ATK_DOUBLE_RATE: SURE, FIGHTBACK_RATE: SURE },
      { kind: MapEnum.PVP, opponent: {} },
    );
    const other = fight.units.BTeamSoliderHeroDic.elements[0]!;
    const { texts } = watchHud();
    const shots = watchShots();
    other.addImmuneState(immuneType.DAMAGE);
    fight.step();
    const recorded = state({ hp: -250n, crit: true, addBuff: [Buff.STUNNED] });
    fight.hero.DoAtk2(other, recorded);
    fight.step(2);
    // The same record is handed over once more after the attack. HP still falls by 250 a single
    // time, from 1000 to 750, in spite of the immunity. The shots show no second part although a
    // double attack is certain.
    other.InjureBy(fight.hero, Attack.ATK, undefined, undefined, undefined, recorded);
    expect([other.hp, texts, shots]).toEqual([750, ["暴250"], ["ATK x3 after 0"]]);
  });

  // With -1 he would have 999 HP left, so the mark itself must remove him. With -5000 the change
  // alone is already more than his 1000 HP.
  test.each([-1n, -5000n])("that is marked deadly removes him at once, with a change of %i", async (hp) => {
    const fight = await stillBattle({}, { kind: MapEnum.PVP, opponent: {} });
    const other = fight.units.BTeamSoliderHeroDic.elements[0]!;
    other.InjureBy(fight.hero, Attack.ATK, undefined, undefined, undefined, state({ hp, dead: true }));
    expect([other.inBattle, fight.leave()]).toEqual([false, []]);
  });
});
