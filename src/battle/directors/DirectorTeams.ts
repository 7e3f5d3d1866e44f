/*
 * Turns unit records into units standing on a director's field. The adders for single units work
 * out a place and pass it with a type check to `bring`, which spawns through one shared pool; a
 * unit that arrives is filed in its list before the caller hears of it. Partners and teams are
 * built from these adders and report once the last answer is in, and the async forms wrap the
 * callbacks in promises. `Setup` must come first, because without a pool each request is answered
 * without a unit. A counter of clearings tells requests that are out of date from current ones.
 */
import { type Vec2, vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import { BattlePosType, SoliderTeamType } from "../manager/battleKinds.ts";
import type {
  MonsterSoliderData,
  NpcData,
  PartnerData,
  PlayerData,
  SoliderData,
  SummonerData,
} from "../manager/records.ts";
import { IsHeroSolider, IsMonster, IsNpcSolider, IsPartnerSolider, IsSummonerSolider } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import type { NpcSolider } from "../units/NpcSolider.ts";
import type { PartnerSolider } from "../units/PartnerSolider.ts";
import type { SummonerSolider } from "../units/SummonerSolider.ts";
import { BattleHudManager } from "../view/hud/BattleHudManager.ts";
import { type Creation, SoliderPool, type SpawnOptions } from "../world/SoliderPool.ts";
import { DirectorUnits } from "./DirectorUnits.ts";

const { A, M } = SoliderTeamType;

/** How a unit comes onto the field: shown, without a flag and at the scene map's place, unless this says otherwise. */
export interface Arrival {
  readonly active?: boolean;
  readonly flag?: number;
  readonly position?: Readonly<Vec2>;
}

/**
 * `index` chooses the place on the scene map when no position is given, and counts as 0 when left
 * out.
 */
type HeroArrival = Arrival & { readonly index?: number };
type MonsterArrival = Arrival & { readonly spawnOptions?: SpawnOptions };

interface TeamArrival {
  readonly active?: boolean;
  /** Those who stand there go first. */
  readonly replace?: boolean;
}

interface PartnersArrival extends TeamArrival {
  readonly flag?: number;
  /** From the scene map's places. */
  readonly offset?: Readonly<Vec2>;
  /**
   * Runs for each partner that came, before the group as a whole is reported.
   */
  readonly onEach?: (partner: PartnerSolider) => void;
}

/** Called exactly once: without a unit when it can't be made, or when the field was cleared before it came. */
export type Arrived<Unit> = (unit: Unit | undefined) => void;

/** Brings units onto a director's field, each for the side that its record names. */
export abstract class DirectorTeams extends DirectorUnits {
  soliderPool: SoliderPool | undefined;
  /**
   * Each request remembers this count. One made at 3 is no longer wanted once the count is 4.
   */
  private clearings = 0;

  Setup(root: Node): void {
    this.listen();
    // An existing pool stays, with the root it was built for. A different root takes effect only
    // after `Dispose`.
    this.soliderPool ??= new SoliderPool(root);
  }

  /**
   * Later requests find no pool and are answered without a unit. The counter stays as it is, since
   * turning away spawns under way is the task of `turnAwayArrivals`.
   */
  Dispose(): void {
    this.events.clear();
    this.soliderPool = undefined;
  }

  addHero(record: PlayerData, arrival: HeroArrival = {}, done?: Arrived<HeroSolider>): void {
    const { team } = record;
    const kind = team === A ? BattlePosType.Aplayer : BattlePosType.Bplayer;
    const position = arrival.position ?? BattleMapManager.instance.GetBattlePos(arrival.index ?? 0, kind);
    this.bring(record, { ...arrival, position, is: IsHeroSolider }, (hero) => {
      if (!hero) return done?.(hero);
      const heroes = this.sideOf(team)?.heroes;
      this.file(heroes, hero, arrival.flag);
      // This follows the order of arrival, while `arrival.index` decides the place. If the second
      // of two heroes loads first on an empty side, it stands at place 1 but has indexAtTeam 0.
      hero.indexAtTeam = heroes ? heroes.size - 1 : 0;
      this.tryChangePropertyByPassiveGlobal(hero);
      done?.(hero);
    });
  }

  addPartner(record: PartnerData, owner: BaseSolider, arrival: Arrival = {}, done?: Arrived<PartnerSolider>): void {
    const position = arrival.position ?? partnerPlace(record, owner);
    this.bring(record, { ...arrival, position, owner, is: IsPartnerSolider }, (partner) => {
      if (!partner) return done?.(partner);
      this.file(this.sideOf(record.team)?.partners, partner, arrival.flag);
      this.tryChangePropertyByPassivePartnerGlobal(partner);
      done?.(partner);
    });
  }

  addPartners(records: readonly PartnerData[], owner: BaseSolider, arrival: PartnersArrival = {}, done?: () => void) {
    const { replace, offset = vec3(), onEach, active, flag } = arrival;
    // The removal goes by team and not by owner, and it also happens when the list of records is
    // empty. It must precede the requests, so that it can't take the newcomers.
    if (replace) this.removePartners(owner.baseProp.team);
    const oneDone = countdown(records.length, done);
    for (const record of records) {
      const { x, y } = partnerPlace(record, owner);
      // The offset moves each partner from its own place: (100, 50) with an offset of (20, 0)
      // gives (120, 50).
      this.addPartner(record, owner, { active, flag, position: vec3(x + offset.x, y + offset.y) }, (partner) => {
        if (partner) onEach?.(partner);
        oneDone();
      });
    }
  }

  addSummoner(record: SummonerData, owner: BaseSolider | undefined, done?: Arrived<SummonerSolider>, flag = 0): void {
    const { team } = record;
    // Side M has no list of summons here, so its place is asked for with index 0 and the kind of
    // side B.
    const summoners = team === M ? undefined : this.sideOf(team)?.summoners;
    const kind = team === A ? BattlePosType.ASummoner : BattlePosType.BSummoner;
    const position = BattleMapManager.instance.GetSummonerBattlePos(kind, summoners?.size ?? 0, owner);
    this.bring(record, { position, owner, is: IsSummonerSolider }, (summon) => {
      // The owner may have died while the summon was loading, so it is looked at again on arrival.
      // A missing owner counts as dead: the summon is removed and the caller gets no unit.
      if (summon && !owner?.isAlive) {
        Logger.logBattleError(`addSummoner belongHero null? ${owner?.uid}`);
        this.removeSolider(summon);
        return done?.(undefined);
      }
      // What a monster calls fights on side B, and must leave with the others.
      if (summon) this.file(summoners ?? this.sideB.summoners, summon, flag);
      done?.(summon);
    });
  }

  addNpc(record: NpcData, done?: Arrived<NpcSolider>, flag = 0): void {
    const npcs = this.sideOf(record.team)?.npcs;
    const kind = record.team === A ? BattlePosType.ANPC : BattlePosType.BNPC;
    // The index is the number of NPCs filed when the request is made. With two standing the next
    // gets index 2; those still loading are not counted.
    const position = BattleMapManager.instance.GetBattlePos(npcs?.size ?? 0, kind);
    this.bring(record, { position, is: IsNpcSolider }, (npc) => {
      if (npc) this.file(npcs, npc, flag);
      done?.(npc);
    });
  }

  /**
   * The map is not asked for a place here; without a position the monster stands at `vec3()`. The
   * caller's spawn options are spread last, so an `inItPos` of their own wins over the position,
   * though the unit itself is still put at the position.
   */
  addMonster(record: MonsterSoliderData, arrival: MonsterArrival = {}, done?: Arrived<MonsterSolider>): void {
    const { position = vec3() } = arrival;
    // Its bar and circle appear where it will stand.
    const spawnOptions = { inItPos: position, ...arrival.spawnOptions };
    this.bring(record, { ...arrival, position, spawnOptions, is: IsMonster }, (monster) => {
      if (monster) this.file(this.monsters, monster, arrival.flag);
      done?.(monster);
    });
  }

  /** Heroes with their partners, in place of the side's units unless `replace` is off. */
  addTeam(team: SoliderTeamType, records?: readonly PlayerData[], arrival: TeamArrival = {}, done?: () => void): void {
    if (team === M) Logger.logBattleError("addTeam error SoliderTeamType.M");
    else if (!records) Logger.logBattleError(`addTeam error units ${records}`);
    // An empty list is no error and isn't logged. The return comes before the removal, so a team
    // without records leaves the standing units alone even when `replace` is on.
    if (team === M || !records?.length) return done?.();
    const { active, replace = true } = arrival;
    if (replace) this.removeTeam(team);
    let loaded = 0;
    // A hero counts when its partners have answered, or at once when it couldn't be made. Three
    // records with one failure therefore still reach 3/3, and `done` runs.
    const heroDone = (): void => {
      Logger.logBattle(`${team}队伍加载进度:${++loaded}/${records.length}`);
      if (loaded === records.length) done?.();
    };
    for (const [index, record] of records.entries()) {
      // `replace` is not handed on to the partners: the removal is by team, so the second hero's
      // call would take away the first hero's partners.
      this.addHero(record, { index, active }, (hero) =>
        hero ? this.addPartners(record.partners, hero, { active }, heroDone) : heroDone(),
      );
    }
  }

  /** Each at the given place, or else where its hero stands. */
  tryAddWallToAllHero(position?: Readonly<Vec2>, noCollision = false, startMoving = false, done?: () => void): void {
    const heroes = [...this.sideA.heroes.elements, ...this.sideB.heroes.elements];
    const oneDone = countdown(heroes.length, done);
    for (const hero of heroes) {
      // The spread copies the hero's present position, so each wall gets a place object of its
      // own.
      const place = position ?? { ...hero.node.worldPosition };
      BattleHudManager.instance.TryAddWall(hero, place, noCollision, startMoving, oneDone);
    }
  }

  /**
   * A hero that can't come resolves the promise with undefined instead of rejecting it, so the
   * caller must check the result.
   */
  addHeroAsync(record: PlayerData, arrival?: HeroArrival): Promise<HeroSolider | undefined> {
    return new Promise((resolve) => this.addHero(record, arrival, resolve));
  }
  addPartnerAsync(record: PartnerData, owner: BaseSolider, arrival?: Arrival): Promise<PartnerSolider | undefined> {
    return new Promise((resolve) => this.addPartner(record, owner, arrival, resolve));
  }
  addPartnersAsync(records: readonly PartnerData[], owner: BaseSolider, arrival?: PartnersArrival): Promise<void> {
    return new Promise((resolve) => this.addPartners(records, owner, arrival, resolve));
  }
  addSummonerAsync(record: SummonerData, owner: BaseSolider, flag?: number): Promise<SummonerSolider | undefined> {
    // An undefined flag falls back to the default 0 of `addSummoner`.
    return new Promise((resolve) => this.addSummoner(record, owner, resolve, flag));
  }
  addNpcAsync(record: NpcData, flag?: number): Promise<NpcSolider | undefined> {
    return new Promise((resolve) => this.addNpc(record, resolve, flag));
  }
  addMonsterAsync(record: MonsterSoliderData, arrival?: MonsterArrival): Promise<MonsterSolider | undefined> {
    return new Promise((resolve) => this.addMonster(record, arrival, resolve));
  }
  addTeamAsync(team: SoliderTeamType, records?: readonly PlayerData[], arrival?: TeamArrival): Promise<void> {
    return new Promise((resolve) => this.addTeam(team, records, arrival, resolve));
  }
  tryAddWallToAllHeroAsync(position?: Readonly<Vec2>, noCollision = false, startMoving = false): Promise<void> {
    return new Promise((resolve) => this.tryAddWallToAllHero(position, noCollision, startMoving, resolve));
  }

  /**
   * Makes `stillWanted` false for the requests made so far. Later ones take the new count and are
   * not affected.
   */
  protected turnAwayArrivals(): void {
    this.clearings++;
  }

  private bring<Unit extends BaseSolider>(record: SoliderData, order: Order<Unit>, done: Arrived<Unit>): void {
    const { owner, spawnOptions, position, active = true, is } = order;
    // The count is taken now and compared later, when the pool asks whether the unit is still
    // wanted.
    const { clearings, soliderPool } = this;
    if (!soliderPool) return done(undefined);
    const creation: Creation = {
      owner,
      spawnOptions,
      recycleCallback: (unit) => this.removeSolider(unit),
      stillWanted: () => clearings === this.clearings,
    };
    soliderPool.spawn(record, creation, (unit) => {
      // Nothing, a unit of another kind and one no longer in battle all become undefined, so the
      // adders need to test for one case only.
      if (!is(unit) || !unit.inBattle) return done(undefined);
      unit.setPosition(position);
      if (!active) unit.node.active = false;
      done(unit);
    });
  }
}

interface Order<Unit extends BaseSolider> extends MonsterArrival {
  readonly position: Readonly<Vec2>;
  readonly owner?: BaseSolider;
  /**
   * As a type guard it narrows the pool's answer to the wanted kind, and `done` gets the exact
   * unit type without a cast.
   */
  readonly is: (unit: BaseSolider | undefined) => unit is Unit;
}

function partnerPlace({ team, fieldIndex }: PartnerData, owner: BaseSolider): Vec2 {
  // Any team other than A takes the places of side B.
  const kind = team === A ? BattlePosType.Apartner : BattlePosType.Bpartner;
  return BattleMapManager.instance.GetBattlePos(fieldIndex, kind, owner);
}

/** Reports when its answer has been called so many times; for none, at once. */
function countdown(times: number, done?: () => void): () => void {
  let left = times;
  if (left === 0) done?.();
  return () => {
    // Only the call that reaches zero reports. After two expected answers a third makes it -1 and
    // stays silent.
    if (--left === 0) done?.();
  };
}
