import { DataCache } from "../../config/DataCache.ts";
import type { WaveData } from "../../config/records/beans.ts";
import type { SpawnConfig } from "../../config/records/stages.ts";
import type { MonsterGroup } from "../../config/records/units.ts";
import { type Vec3, vec3 } from "../../engine/base/math.ts";
import { QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { BattlePosType, SoliderTeamType, SoliderType } from "../manager/battleKinds.ts";
import { perScene } from "../manager/perScene.ts";
import type { MonsterSoliderData, PartnerData, PlayerData, SoliderData, SummonerData } from "../manager/records.ts";
import { newFactoryUid, newSoliderUid } from "../manager/uids.ts";
import { SkillHelper } from "../rules/SkillHelper.ts";
import { IsMonster } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import { BMapMgr } from "./BMapMgr.ts";
import { MapEnum } from "./mapKinds.ts";
import { SoliderFactory } from "./SoliderFactory.ts";
import { type Creation, SoliderPool, type SpawnOptions } from "./SoliderPool.ts";
import { SoliderRegistry } from "./SoliderRegistry.ts";

/** What a map says about a wave, and hears of it. */
export interface WaveOrder {
  /** The layout for groups that have none of their own. */
  readonly defaultSpawnConfig?: SpawnConfig;
  readonly spawnOptions?: SpawnOptions;
  /** A line's delay has passed. */
  readonly onStart?: (line: SoliderFactory) => void;
  /** A line has handed out its last monster, which may still be on its way. */
  readonly onFinish?: (line: SoliderFactory) => void;
  /** A monster is registered and has started. */
  readonly onSpawned?: (monster: MonsterSolider) => void;
}

/** The maps whose monsters appear where the battle has travelled to. */
const TRAVELLING: readonly (MapEnum | undefined)[] = [MapEnum.HANGUP, MapEnum.Long, MapEnum.DriedBone];

const single = perScene(
  () => new BSoliderMgr(),
  (units) => units.stopListening(),
);

/** The units of the maps' fights: it brings teams, summons and waves onto the field, and times their normal attacks. */
export class BSoliderMgr extends SoliderRegistry {
  static get instance(): BSoliderMgr {
    return single();
  }

  static readonly NewSoliderUid = newSoliderUid;
  static readonly FactoryUid = newFactoryUid;

  private pool: SoliderPool | undefined;
  private readonly _soliderFactorys: SoliderFactory[] = [];

  get SoliderPool(): SoliderPool {
    this.pool ??= new SoliderPool(BattleManager.instance.layer_solider);
    return this.pool;
  }

  Update(dt: number): void {
    SkillHelper.UpdateAutoAllSoliderAttackCD(dt);
  }

  // Teams

  /** Answers exactly once: without a unit when it can't be made, or when its side was cleared before it came. */
  CreateSolider(record: SoliderData, creation: Creation = {}, done?: (unit?: BaseSolider) => void): void {
    if (record.type === SoliderType.NPC) return done?.();
    const stillWanted = this.expect(this.tableOf(record));
    this.SoliderPool.spawn(record, { ...creation, stillWanted }, (unit) => {
      stillWanted();
      if (unit && record.type === SoliderType.Summoner) this.placeSummon(unit, creation.owner);
      done?.(unit?.inBattle ? unit : undefined);
    });
  }

  CreateSummer(
    record: SummonerData,
    owner: BaseSolider | undefined,
    recycleCallback?: Creation["recycleCallback"],
  ): void {
    this.CreateSolider(record, { owner, recycleCallback });
  }

  /** Brings heroes with their partners. A team whose side is cleared before it stands never reports. */
  AddTeam(
    team: SoliderTeamType,
    records: readonly PlayerData[] | undefined,
    clearFirst = true,
    onDone?: () => void,
  ): void {
    if (team === SoliderTeamType.M) vemo.log.logBattleError("addTeam error SoliderTeamType.M");
    else if (!records) vemo.log.logBattleError(`addTeam error units ${records}`);
    if (team === SoliderTeamType.M || !records?.length) return onDone?.();
    if (clearFirst) this.RemoveAllTeam_type(team);
    const stillWanted = this.expect(this.tableOf({ type: SoliderType.Player, team }));
    const loaded = progress(`${team}队伍`, records.length, () => stillWanted() && onDone?.());
    for (const [index, record] of records.entries()) {
      this.CreateSolider(record, {}, (hero) => {
        if (!hero) return loaded();
        hero.indexAtTeam = index;
        this.AddPartners(record.partners, hero, false, loaded);
      });
    }
  }

  AddTeamAsync(team: SoliderTeamType, records: readonly PlayerData[], clearFirst = true): Promise<void> {
    return new Promise((resolve) => this.AddTeam(team, records, clearFirst, resolve));
  }

  AddPartners(records: readonly PartnerData[], owner: BaseSolider, clearFirst: boolean, onDone?: () => void): void {
    // An emptied plan takes the old partners away too.
    const { team } = records[0] ?? owner.baseProp;
    if (clearFirst) this.RemoveSoliderDic(this.tableOf({ type: SoliderType.Partner, team }));
    if (records.length === 0) return onDone?.();
    const loaded = progress(`${owner.baseProp.userName} 的伙伴`, records.length, onDone);
    for (const record of records) this.CreateSolider(record, { owner }, loaded);
  }

  private placeSummon(summon: BaseSolider, owner: BaseSolider | undefined): void {
    if (!owner?.isAlive) {
      vemo.log.logBattleError(`addSummoner belongHero null? ${owner?.uid}`);
      return this.ToRemoveSolider(QZBattleEvent.ToRemoveSolider, summon);
    }
    const maps = BMapMgr.instance;
    const { team, fieldIndex } = summon.baseProp;
    const type = team === SoliderTeamType.A ? BattlePosType.ASummoner : BattlePosType.BSummoner;
    const { x, y, z } = maps.GetBattlePos(maps.CurMapId, fieldIndex, type, owner);
    summon.setPosition(vec3(x + (maps.CurBaseMap?.GetTargetPos() ?? 0), y, z));
  }

  // Waves

  /** No monster stands, waits in a line or is on its way. */
  get isWaveOver(): boolean {
    return this.GetMonsterNum() === 0 && !this.IsHasFactory() && !this.IsHasWaitCreate();
  }

  /** Starts a line for each group of the wave, and tells how many. */
  LoadFactory_SpawnWaveMonsterByIndex(
    waves: readonly WaveData[] | undefined,
    index: number,
    order: WaveOrder = {},
  ): number {
    const wave = waves?.[index];
    if (!wave) {
      vemo.log.logBattleError2({ waves, index }, "LoadLine_SpawnWaveMonsterByIndex error !");
      return 0;
    }
    const groups = wave.group.flatMap((id) => {
      const group = DataCache.getMonsterGroup(wave.spliceNum, id);
      if (!group) vemo.log.logBattleError(`LoadLine_SpawnWaveMonsterByIndex not found MonsterGroup by id :${id}`);
      return group ?? [];
    });
    this.RefreshMonsterGroups(groups, order);
    return groups.length;
  }

  RefreshMonsterGroups(groups: readonly MonsterGroup[] | undefined, order: WaveOrder = {}): void {
    if (!groups) return vemo.log.logBattleError("RefreshMonsterGroups error !");
    // All are listed before one loads: the first may finish within its load, and the wave must not look over then.
    const lines = groups.map((group) => ({ group, line: this.AddFactory(order) }));
    for (const { group, line } of lines)
      if (this._soliderFactorys.includes(line)) line.Load(group, order.defaultSpawnConfig);
  }

  AddMonsterAsync(record: MonsterSoliderData, spawnOptions?: SpawnOptions): Promise<BaseSolider | undefined> {
    return new Promise((resolve) => this.CreateSolider(record, { spawnOptions }, resolve));
  }

  GetTargetPosInMap({ x, y, z }: Readonly<Vec3>): Vec3 {
    const { CurMap, currentMap } = BMapMgr.instance;
    return vec3(currentMap && TRAVELLING.includes(CurMap) ? x + currentMap.GetTargetPos() : x, y, z);
  }

  get factories(): readonly SoliderFactory[] {
    return this._soliderFactorys;
  }
  IsHasFactory(): boolean {
    return this._soliderFactorys.length > 0;
  }
  RemoveFactory(factoryId: number): void {
    this.RemoveFactoryIndex(this._soliderFactorys.findIndex(({ uid }) => uid === factoryId));
  }
  RemoveFactoryIndex(index: number): void {
    if (index >= 0) this._soliderFactorys.splice(index, 1)[0]?.Dispose();
  }
  RemoveAllFactory(): void {
    while (this.IsHasFactory()) this.RemoveFactoryIndex(this._soliderFactorys.length - 1);
  }

  get waitCreateCount(): number {
    return this._waitCreates.size;
  }
  IsHasWaitCreate(): boolean {
    return this._waitCreates.size > 0;
  }
  AddWaitCreate(uid: string): void {
    this._waitCreates.add(uid);
  }
  RemoveWaitCreate(uid: string): void {
    this._waitCreates.delete(uid);
  }
  RemoveAllWaitCreate(): void {
    this._waitCreates.clear();
  }

  RemoveAllEnemy(): void {
    this.RemoveAllFactory();
    this.RemoveAllWaitCreate();
    this.RemoveAllMonster();
  }

  RemoveAll(): void {
    this.RemoveAllEnemy();
    this.RemoveAllSolider();
  }

  private AddFactory(order: WaveOrder): SoliderFactory {
    vemo.log.logBattle("创建刷怪工厂");
    const line = new SoliderFactory(newFactoryUid(), {
      onSpawn: (record, position) => this.bringMonster(record, position, order),
      onStart: () => order.onStart?.(line),
      onFinish: () => {
        this.RemoveFactory(line.uid);
        order.onFinish?.(line);
      },
    });
    this._soliderFactorys.push(line);
    return line;
  }

  private bringMonster(record: MonsterSoliderData, position: Vec3, order: WaveOrder): void {
    const uid = String(record.uid);
    this.AddWaitCreate(uid);
    const spawnOptions = { ...order.spawnOptions, inItPos: this.GetTargetPosInMap(position) };
    this.CreateSolider(record, { spawnOptions }, (monster) => {
      this.RemoveWaitCreate(uid);
      if (!IsMonster(monster)) return;
      monster.Letsgo();
      order.onSpawned?.(monster);
    });
  }
}

/** Counts the members of a group as they come, and reports the last. */
function progress(group: string, total: number, onDone?: () => void): () => void {
  let loaded = 0;
  return () => {
    vemo.log.logBattle(`${group}加载进度:${++loaded}/${total}`);
    if (loaded === total) onDone?.();
  };
}
