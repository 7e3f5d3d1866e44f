/*
 * Battles without a screen, on the trial map, with the sandbox's tables:
 *
 *   const fight = await battle({ seed: 1, waves: [[group(Monster.CAPLING, 3)]], hero: { partners: [Partner.OWL] } });
 *   expect(fight.run()).toBe("won");
 *   expect(fight.leave()).toEqual([]);
 */
import "../../src/battle/index.ts";
import { BattleConst } from "../../src/battle/manager/BattleConst.ts";
import { BattleConvert } from "../../src/battle/manager/BattleConvert.ts";
import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import { SoliderTeamType } from "../../src/battle/manager/battleKinds.ts";
import { IsMonster } from "../../src/battle/rules/unitKinds.ts";
import type { BaseSolider } from "../../src/battle/units/BaseSolider.ts";
import type { HeroSolider } from "../../src/battle/units/HeroSolider.ts";
import type { MonsterSolider } from "../../src/battle/units/MonsterSolider.ts";
import { BBattleMgr } from "../../src/battle/world/BBattleMgr.ts";
import { BMapMgr } from "../../src/battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../src/battle/world/BSoliderMgr.ts";
import { CameraManager } from "../../src/battle/world/CameraManager.ts";
import { MapEnum } from "../../src/battle/world/mapKinds.ts";
import { SoliderPoolType } from "../../src/battle/world/SoliderPool.ts";
import { DataCache } from "../../src/config/DataCache.ts";
import { fromPlain } from "../../src/config/plain.ts";
import { MonsterGroup } from "../../src/config/records/units.ts";
import { addGameLayer } from "../../src/debug/battle/addGameLayer.ts";
import { lendTrial, TrialMap } from "../../src/debug/battle/TrialMap.ts";
import { type HeroPlan, trialHero } from "../../src/debug/battle/trialHero.ts";
import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import type { AssetContent } from "../../src/engine/assets/AssetSource.ts";
import { Prefab } from "../../src/engine/assets/Prefab.ts";
import { director } from "../../src/engine/core/Director.ts";
import { AudioManager } from "../../src/framework/audio/AudioManager.ts";
import { QZBattleEvent } from "../../src/framework/events/BattleEvent.ts";
import { MessageEventData } from "../../src/framework/events/EventDispatcher.ts";
import { Logger, LogType } from "../../src/framework/log/Logger.ts";
import { forgetRole } from "../../src/framework/models/atLogout.ts";
import { persistNode } from "../../src/framework/persist.ts";
import { GameManager } from "../../src/framework/start/GameManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { contentOf, sandboxSource } from "../content.ts";
import type { RowOf } from "../tables/rows.ts";
import { Place } from "../tables/world/battle/ids.ts";
import { useFeatures } from "./features.ts";
import { held, leftSince, type Stage, startFramework } from "./framework.ts";
import { useWorldTables } from "./tables.ts";

await useFeatures("battle");

export const FRAME = 1 / 60;
/** Beyond 32 bits, as the ids of roles are. */
export const HERO_UID = 5_000_000_001n;
/** The attribute set of the first tollgate's monsters, and the formulas that make the four bodies of it. */
const FIRST_SET = 101;
const BODIES = 1;

export type Group = Partial<RowOf<"MonsterGroup">>;

/** So many monsters of a kind, at once unless the group says otherwise: `{ del, time, monsterSpawnPos, fomulaBase }`. */
export function group(monsterId: number, count = 1, more: Group = {}): Group {
  const { fomulaBase = FIRST_SET } = more;
  return { fomulaBase, fomulaId: BODIES, mons: [{ m: monsterId, c: count, p: fomulaBase }], ...more };
}

export interface BattleOptions {
  readonly seed?: number;
  /** Each wave is its groups. Without any, the teams stand there and the test brings its own monsters. */
  readonly waves?: readonly (readonly Group[])[];
  readonly hero?: HeroPlan;
  /** The hero of side B. */
  readonly opponent?: HeroPlan;
  /** The kind of map that the rules believe to be on; the idle battle's by default, the only one that scrolls. */
  readonly kind?: MapEnum;
  readonly speed?: number;
  /** Seconds that the units' prefabs take to come. Then `battle` answers before the teams stand. */
  readonly latePools?: number;
}

/** To compose a tune takes longer than a hundred battles. */
const SILENCE: AssetContent = { kind: "sound", sound: { duration: 1 } };
const made = new Map<string, AssetContent | undefined>();
let running: Battle | undefined;

/** A world of its own, in which the teams stand and the first wave has begun. */
export async function battle(options: BattleOptions = {}): Promise<Battle> {
  if (running?.scene === director.scene) running.leave();
  await useWorldTables();
  const stage = startFramework();
  // Each line takes a stack trace, which costs more than the frame that it tells of.
  Logger.tags = LogType.BattleError | LogType.Business;
  vemo.audio = persistNode("Sounds").addComponent(AudioManager);
  vemo.audio.load();
  addGameLayer();
  useContent(stage, options.latePools ?? 0);
  GameManager.instance.setup();
  GameManager.playerUid = HERO_UID;
  running = new Battle(stage, options);
  await running.start();
  return running;
}

function useContent({ clock, assets }: Stage, latePools: number): void {
  const late: readonly string[] = latePools > 0 ? Object.values(SoliderPoolType) : [];
  assets.fallback = (bundle, path) => {
    if (path.startsWith("audio/")) return SILENCE;
    if (!made.has(path)) made.set(path, contentOf(bundle, path));
    return made.get(path);
  };
  assetManager.source = {
    ...sandboxSource(),
    load(bundle, path, done) {
      if (late.includes(path)) clock.after(latePools * 1000, () => assets.load(bundle, path, done));
      else assets.load(bundle, path, done);
    },
  };
}

export class Battle {
  readonly scene = director.scene;
  readonly units = BSoliderMgr.instance;
  /** Who came and went, and every change of HP, each with its frame. Units are numbered as they come. */
  readonly trace: string[] = [];
  frame = 0;

  private readonly seen = new Map<BaseSolider, { name: string; hp: number }>();
  private came = 0;
  private readonly heldBefore = held();
  private readonly events = new MessageEventData();
  private readonly lent: (() => void)[] = [];

  constructor(
    readonly stage: Stage,
    private readonly options: BattleOptions,
  ) {}

  get map(): TrialMap {
    const map = BMapMgr.instance.currentMap;
    if (!(map instanceof TrialMap)) throw new Error("The battle has been left");
    return map;
  }

  get hero(): HeroSolider {
    if (!this.units.HeroSolider) throw new Error("The hero isn't on the field");
    return this.units.HeroSolider;
  }

  /** A copy, with the dying ones. */
  get monsters(): MonsterSolider[] {
    return [...this.units.SoliderMonsterDic.elements];
  }

  async start(): Promise<void> {
    const { seed = 1, speed = 1, kind = MapEnum.HANGUP, latePools } = this.options;
    await this.complete(CameraManager.instance.SetupAsync());
    await this.complete(BattleManager.instance.SetupAsync());
    if (!latePools) await this.complete(Promise.all(Object.values(SoliderPoolType).map((path) => this.warm(path))));
    this.events.on(QZBattleEvent.OnSoliderCreate, (_event, unit: BaseSolider) => {
      this.seen.set(unit, { name: `#${++this.came}`, hp: Number.NaN });
    });
    vemo.random.setSeed(seed);
    BattleConst.BATTLE_SPEED = speed;
    this.frame = 0;
    this.lend(MapEnum.HANGUP);
    BBattleMgr.instance.Init();
    if (kind !== MapEnum.HANGUP) this.changeMap(kind);
    if (!latePools) this.until(() => this.map.state !== "loading", 1);
  }

  /** Leaves the map, and begins the same fight on one of that kind. */
  changeMap(kind: MapEnum): void {
    this.lend(kind);
    BBattleMgr.instance.ChangeMapEnum(kind);
  }

  /** Real seconds, in frames of `dt`. */
  step(seconds = FRAME, dt = FRAME): void {
    for (let left = Math.max(1, Math.round(seconds / dt)); left > 0; left--) {
      this.stage.clock.advance(dt * 1000);
      director.step(dt);
      this.frame++;
      this.watch();
    }
  }

  /** Steps until the condition holds, and throws when it doesn't within so many seconds. */
  until(condition: () => unknown, seconds = 60): void {
    for (let left = seconds / FRAME; !condition(); left--) {
      if (left <= 0) throw new Error(`After ${seconds} s it's still not so: ${condition}`);
      this.step();
    }
  }

  /** Fights to the end. */
  run(seconds = 300): TrialMap["state"] {
    this.until(() => this.map.state === "won" || this.map.state === "lost", seconds);
    return this.map.state;
  }

  /** A monster that stands there and does nothing; `BBattleHelper.StartMonster` sets it going. */
  addMonster(id: number, { x = 100, y = this.hero.node.y, properties = {} }: MonsterPlan = {}): MonsterSolider {
    const record = BattleConvert.GetMonsterData(id, FIRST_SET)!;
    for (const [type, value] of Object.entries(properties)) record.propertyMap.set(Number(type), BigInt(value));
    this.units.CreateSolider(record, { spawnOptions: { inItPos: { x, y } } });
    const arrived = () => this.units.GetSolider(String(record.uid));
    this.until(arrived, 1);
    const monster = arrived();
    if (!IsMonster(monster)) throw new Error(`${id} is no monster`);
    monster.isAutoAttack = false;
    monster.Letsgo();
    return monster;
  }

  /** Logs out, and tells what the battle has left behind. */
  leave(): string[] {
    BattleManager.instance.Dispose();
    BBattleMgr.instance.Dispose();
    forgetRole();
    this.events.clear();
    for (const giveBack of this.lent.splice(0).reverse()) giveBack();
    // What ends by itself may do so: late prefabs, effects, returns to the pools.
    this.step(3 + (this.options.latePools ?? 0), 0.1);
    running = undefined;
    return leftSince(this.heldBefore);
  }

  private lend(kind: MapEnum): void {
    const { waves = [], hero, opponent } = this.options;
    const other = { uid: HERO_UID + 1n, team: SoliderTeamType.B, ...opponent };
    const trial = {
      sceneMapId: kind === MapEnum.HANGUP ? Place.MEADOW : Place.ARENA,
      heroes: () => (opponent ? [hero, other] : [hero]).map(trialHero),
      waves: waves.map((groups) => groups.map(groupRecord)),
    };
    this.lent.push(lendTrial(kind, trial));
  }

  private async warm(prefab: SoliderPoolType): Promise<void> {
    await vemo.res.loadAsync(prefab, Prefab);
    await this.units.SoliderPool.Cache(prefab, 1);
  }

  /** Loads complete in frames, promises between them. */
  private async complete(work: Promise<unknown>): Promise<void> {
    let done = false;
    const ended = work.finally(() => (done = true));
    for (let left = 100; !done; left--) {
      if (left === 0) throw new Error("The battle's set-up doesn't end");
      this.step();
      await new Promise(setImmediate);
    }
    await ended;
  }

  private watch(): void {
    for (const [unit, known] of this.seen) {
      if (!unit.inBattle) {
        this.trace.push(`${this.frame} ${known.name} goes`);
        this.seen.delete(unit);
      } else if (!Object.is(unit.hp, known.hp)) {
        known.hp = unit.hp;
        this.trace.push(`${this.frame} ${known.name} has ${unit.hp} at ${unit.node.x}, ${unit.node.y}`);
      }
    }
  }
}

interface MonsterPlan {
  readonly x?: number;
  readonly y?: number;
  /** By `BattlePropertyType`, over those of the first tollgate. */
  readonly properties?: Readonly<Record<number, number>>;
}

export function groupRecord(row: Group): MonsterGroup {
  const record = fromPlain<MonsterGroup>(MonsterGroup, row, "group");
  record.resolve(DataCache.tables);
  return record;
}
