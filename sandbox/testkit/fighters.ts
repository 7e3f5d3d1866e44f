/*
 * For tests of the battle's rules: real units with the sandbox's tables, on no map. Nobody moves or attacks unless the test says so.
 *
 *   const burns = passiveOf({ launchTiming: When.ATTACK_HIT, ...giveBuff(Buff.BURNING, 5, BuffTargetType.TARGET) });
 *   test("...", () => {
 *     const [own, other] = [hero({ ATK: 100 }, { passives: [burns] }), monster({ HP: 1000 })];
 *     other.InjureBy(own, AttackActionType.ATK);
 *     wait(2);
 *   });
 *
 * The tables are read before the first test, so rows (skills.ts) are made outside the tests. A complaint fails the test that didn't expect it.
 */
import { afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import { BattleConst, copyTunables } from "../../src/battle/manager/BattleConst.ts";
import { BattleTimer } from "../../src/battle/manager/BattleTimer.ts";
import { SoliderTeamType, SoliderType } from "../../src/battle/manager/battleKinds.ts";
import { type PropertyMap, type SoliderData, unitRecord } from "../../src/battle/manager/records.ts";
import { newSoliderUid } from "../../src/battle/manager/uids.ts";
import {
  ConvertSinglePartnerSoliderData,
  monsterRecord,
  passiveSkillEntry,
  playerRecord,
} from "../../src/battle/manager/unitRecords.ts";
import { cCollider } from "../../src/battle/rules/collision/cCollider.ts";
import { forgetRecordDamage } from "../../src/battle/rules/damageLog.ts";
import { directorBattle, type SoliderMgr } from "../../src/battle/rules/directorBattle.ts";
import type { BaseSolider } from "../../src/battle/units/BaseSolider.ts";
import { HeroSolider } from "../../src/battle/units/HeroSolider.ts";
import { MonsterSolider } from "../../src/battle/units/MonsterSolider.ts";
import { PartnerSolider } from "../../src/battle/units/PartnerSolider.ts";
import { SummonerSolider } from "../../src/battle/units/SummonerSolider.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../../src/battle/world/MiddlewareMgr.ts";
import { SoliderPoolType } from "../../src/battle/world/SoliderPool.ts";
import { DataCache } from "../../src/config/DataCache.ts";
import { BattlePropertyType } from "../../src/config/enums.ts";
import { GenderType } from "../../src/config/openEnums.ts";
import { instantiate, Prefab } from "../../src/engine/assets/Prefab.ts";
import { director } from "../../src/engine/core/Director.ts";
import "../../src/engine/index.ts";
import { AudioManager } from "../../src/framework/audio/AudioManager.ts";
import { QZBattleEvent } from "../../src/framework/events/BattleEvent.ts";
import { MessageEventData } from "../../src/framework/events/EventDispatcher.ts";
import { Logger, LogType } from "../../src/framework/log/Logger.ts";
import { persistNode } from "../../src/framework/persist.ts";
import { plugForTest } from "../../src/framework/slots/testing.ts";
import { GameManager } from "../../src/framework/start/GameManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { contentOf } from "../content.ts";
import { rows } from "../tables/rows.ts";
import { HeroClass, Monster, Partner } from "../tables/world/battle/ids.ts";
import { useFeatures } from "./features.ts";
import { pass, type Stage, startFramework } from "./framework.ts";
import { complaints } from "./noComplaints.ts";
import { useWorldTables } from "./tables.ts";

// Awaited at the top level, so a test file that imports this one doesn't go on before the battle's
// feature is loaded.
await useFeatures("battle");

/** Attributes by their names. */
export type Traits = { readonly [Name in keyof typeof BattlePropertyType]?: number };

interface Training {
  readonly level?: number;
  readonly passives?: readonly number[];
  /**
   * One level for all the listed passives.
   */
  readonly passiveLevel?: number;
}

/**
 * A trait that a test names replaces the one here, and the rest stay: `{ ATK: 100 }` keeps the
 * other seven.
 */
const PLAIN: Traits = {
  HP: 100_000,
  ATK: 10,
  DEF: 0,
  SPEED: 1000,
  MOVE: 100,
  ATK_NUM: 1,
  ATK_DISTANCE: 500,
  ATK_POWER_FACTOR: 10_000,
};

/**
 * The stage and the prefab are set anew before each test, so units can be made and time can pass
 * only inside a test or a later hook.
 */
let stage: Stage;
let unitPrefab: Prefab;
const events = new MessageEventData();
/**
 * The units that `stand` has made and `remove` hasn't yet taken away; what is left in it goes
 * after each test.
 */
const standing = new Set<BaseSolider>();
/**
 * Taken while this module loads, before any test can change a constant. Descriptors keep an
 * accessor an accessor, where copied values would freeze it.
 */
const constants = { ...Object.getOwnPropertyDescriptors(BattleConst) };

/** Far beyond the sandbox's own rows. */
const SUMMON = 90_000;
const whole = "10000";
rows("BattleSummoner", [
  {
    id: SUMMON,
    modelId: 100 + Partner.FOX,
    scale: 1,
    hpPercAboutbelongFormula: whole,
    speedPercAboutbelongFormula: whole,
    atkPercAboutbelongFormula: whole,
  },
]);

/** Those of a plain fighter, and these. */
export function attributes(traits: Traits): PropertyMap {
  const named = Object.entries({ ...PLAIN, ...traits }) as [keyof Traits, number][];
  // BigInt throws on a fraction and on undefined, so traits have to be whole numbers, and one that
  // isn't wanted must be left out rather than set to undefined.
  return new Map(named.map(([name, value]) => [BattlePropertyType[name], BigInt(value)]));
}

function described(traits: Traits, { level = 1, passives = [], passiveLevel = 1 }: Training) {
  const passiveSkills = passives.map((id) => passiveSkillEntry(id, passiveLevel));
  // Each unit gets a uid of its own, so two with the same traits remain distinct.
  return { uid: newSoliderUid(), propertyMap: attributes(traits), level, passiveSkills };
}

export function hero(traits: Traits = {}, training: Training = {}): HeroSolider {
  const record = {
    team: SoliderTeamType.A,
    id: HeroClass.EXPLORER,
    gender: GenderType.MAN,
    soliderFigure: { factionId: HeroClass.EXPLORER },
    ...described(traits, training),
  };
  return stand(HeroSolider, playerRecord(record));
}

/**
 * The kind is fixed first, which leaves a function of traits and training like `hero`. The kind
 * needs a row in the tables, as the result is taken to exist.
 */
const ofMonster =
  (id: Monster) =>
  (traits: Traits = {}, training: Training = {}): MonsterSolider =>
    stand(MonsterSolider, monsterRecord(id, () => described(traits, training))!);

export const monster = ofMonster(Monster.CAPLING);
export const boss = ofMonster(Monster.PARASOL_KING);

export function partner(owner: BaseSolider, id = Partner.OWL): PartnerSolider {
  const { team, propertyMap } = owner.baseProp;
  // The slot is the number of partners already linked to the owner, so 0 for an owner without any.
  const place = { level: 1, slot: owner.linkPartnerSolider.length, propertyMap };
  return stand(PartnerSolider, ConvertSinglePartnerSoliderData(id, team, place)!, owner);
}

/** A creature with its owner's values. */
export function summon(owner: BaseSolider): SummonerSolider {
  const { team, propertyMap, modelConfig } = owner.baseProp;
  // The row comes from the `rows` call above, which has to run before the tables are read.
  const config = DataCache.tables.TbBattleSummoner.get(SUMMON)!;
  const record = unitRecord({
    uid: newSoliderUid(),
    type: SoliderType.Summoner,
    team,
    config,
    propertyMap,
    scale: 1,
    modelConfig,
  });
  return stand(SummonerSolider, record, owner);
}

/**
 * All the makers end here. The unit joins the scene and learns its owner and monster type before
 * `setup`, so that these are already in place when the record is applied. Heroes and monsters have
 * no owner.
 */
function stand<Unit extends BaseSolider>(kind: new () => Unit, record: SoliderData, owner?: BaseSolider): Unit {
  const node = instantiate(unitPrefab);
  director.scene.addChild(node);
  const unit = node.addComponent(kind);
  unit.belong2Solider = owner;
  if (record.type === SoliderType.Monster) unit.monsterType = record.config.monsterType;
  unit.setup(record);
  standing.add(unit);
  return unit;
}

function remove(unit: BaseSolider): void {
  // This may happen while the loop after a test walks the same set: a Set's iteration goes on
  // properly when the current entry is deleted.
  standing.delete(unit);
  unit.dispose();
  unit.node.destroy();
}

/** Real seconds. */
export const wait = (seconds: number): void => pass(stage, seconds);

/** The battle's timers and countdowns of such a name that have neither ended nor been cancelled. */
export function runningTasks(name: RegExp): string[] {
  const timer = BattleTimer.instance;
  // A name is looked up among the countdowns first, then among the timers. Give a pattern without
  // the g flag, because `test` would then remember its position from one name to the next.
  return timer.taskNames.filter((task) => name.test(task) && (timer.GetCd(task) ?? timer.GetTimer(task))?.isVaild);
}

/** The rolls of chance meanwhile draw exactly these numbers, each from 0 to 9999. */
export function draws<T>(numbers: readonly number[], act: () => T): T {
  const source = vi.spyOn(vemo.random, "getRandom");
  // The half puts the value in the middle of its step, so rounding can't shift it: 2500 becomes
  // 0.25005, which times 10,000 and rounded down is 2500 again. The highest, 9999, becomes 0.99995
  // and stays below 1.
  for (const number of numbers) source.mockReturnValueOnce((number + 0.5) / 10_000);
  const result = act();
  // Too few rolls fail as well as too many; those beyond the list fall through to the real
  // generator. `act` has to roll synchronously, since what it does after an await comes too late
  // to be counted.
  expect(source).toHaveBeenCalledTimes(numbers.length);
  source.mockRestore();
  return result;
}

/** Until the test ends the battle has a director's manager, whose other members are spies. */
export function directedBy(members: Partial<SoliderMgr>): SoliderMgr {
  const manager: SoliderMgr = {
    SelfHero: undefined,
    SelfPartner: [],
    getTeamSoliders: vi.fn(),
    addPassiveGlobalProperty: vi.fn(),
    addPassivePartnerGlobalProperty: vi.fn(),
    addSummoner: vi.fn(),
    // These three describe a field without a boss, monsters or heroes to pick from. They are plain
    // functions, so a test that wants to count their calls brings its own spy.
    haveBoss: () => false,
    GetNowMonsterCount: () => 0,
    GetRandomATeamHeroCbody: () => undefined,
    ...members,
  };
  plugForTest(directorBattle, { soliderMgr: () => manager });
  return manager;
}

beforeAll(useWorldTables);

beforeEach(() => {
  stage = startFramework();
  // Has to precede the loading of the prefab below, which may need this content.
  stage.assets.fallback = contentOf;
  vemo.audio = persistNode("Sounds").addComponent(AudioManager);
  vemo.audio.load();
  Logger.tags = LogType.BattleError | LogType.Business;
  GameManager.instance.setup();
  vemo.random.setSeed(1);
  // The prefab comes through the callback, and the time that passes in the next line lets it
  // arrive before the test makes its first unit.
  vemo.res.load(SoliderPoolType.SpineNode, Prefab, (_error, prefab) => (unitPrefab = prefab!));
  pass(stage, 0.1);
  copyTunables(DataCache.tables.TbGlobalParam.get(0)!);
  // The message tells of a change of the battle's speed, which would otherwise count as a
  // complaint.
  complaints.allow(/战斗速率变更/);
  // A unit that the battle itself gives up during a test leaves the scene and the set at once, so
  // it isn't disposed of a second time at the end.
  events.on(QZBattleEvent.ToRemoveSolider, (_event: string, unit: BaseSolider) => remove(unit), standing);
});

afterEach(() => {
  for (const unit of standing) remove(unit);
  events.clear();
  cCollider.inst.clear();
  forgetRecordDamage();
  // The manager is shared, so a test that turns this on would hand it to the next one.
  MiddlewareMgr.instance.ToSave(MiddlewareKeyEnum.IsPVP, false);
  Object.defineProperties(BattleConst, constants);
  // The descriptor of an accessor carries no value, so restoring descriptors alone wouldn't reset
  // what lies behind one. Assigning the speed works in either case.
  BattleConst.BATTLE_SPEED = 1;
  // Also removes the spy of `draws` when its action or its check threw before the restore there.
  vi.restoreAllMocks();
});
