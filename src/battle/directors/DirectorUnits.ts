/*
 * Keeps the units of a battle in tables keyed by uid, split by side and kind, with the monsters in
 * a table of their own and an index of flags beside them. Filing puts a unit into its table and,
 * if it belongs to the player, into the references to his own hero and partners. Removal takes two
 * steps: the remove methods only send a message, and tables, references and flag are cleared once
 * the removal event comes back, so `listen` has to run first. Questions and mass orders read the
 * same tables.
 */
import { DamageActionType } from "../../config/openEnums.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { SoliderTeamType } from "../manager/battleKinds.ts";
import type { cBody } from "../rules/collision/cBody.ts";
import { IsHeroSolider, IsMonster, IsPartnerSolider } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import type { NpcSolider } from "../units/NpcSolider.ts";
import type { PartnerSolider } from "../units/PartnerSolider.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import type { SummonerSolider } from "../units/SummonerSolider.ts";
import type { Units } from "../world/SoliderRegistry.ts";
import { TeamEffects } from "./TeamEffects.ts";

const { A, B, M } = SoliderTeamType;
const DEADLY_HIT = -999_900_000_000;

class Side {
  readonly heroes: Units<HeroSolider> = new Dictionary();
  readonly partners: Units<PartnerSolider> = new Dictionary();
  readonly summoners: Units<SummonerSolider> = new Dictionary();
  readonly npcs: Units<NpcSolider> = new Dictionary();
}

/**
 * Who stands on a director's field, by side, kind and flag. The maps' registry files the same units, times their attacks and
 * gives them back to the pool: a unit leaves through it, and is forgotten here when it reports that.
 */
export abstract class DirectorUnits extends TeamEffects {
  readonly monsters: Units<MonsterSolider> = new Dictionary();
  readonly sideA = new Side();
  readonly sideB = new Side();
  SelfHero: HeroSolider | undefined;
  readonly SelfPartner: PartnerSolider[] = [];

  protected readonly events = new MessageEventData();
  /**
   * `addFlag` and `removeFlag` change this map together with the unit's own `flag`, so the two
   * stay in step.
   */
  private readonly _soliderFlagDic = new Map<number, SoliderExtra>();
  /**
   * A table left out here would be missed by `allSoliders` and by `onRemoved`, and its units would
   * never be forgotten. Initializers run from top to bottom, so this has to stand below `monsters`
   * and both sides.
   */
  private readonly tables: readonly Units<SoliderExtra>[] = [
    this.monsters,
    this.sideA.heroes,
    this.sideA.partners,
    this.sideB.heroes,
    this.sideB.partners,
    this.sideA.summoners,
    this.sideB.summoners,
    this.sideA.npcs,
    this.sideB.npcs,
  ];

  /** A copy. */
  get allSoliders(): SoliderExtra[] {
    return this.tables.flatMap(({ elements }) => elements);
  }

  // Coming and going

  protected listen(): void {
    // Cleared first, so that listening again doesn't register the handler twice.
    this.events.clear();
    this.events.on(QZBattleEvent.OnSoliderRemoveFromMgr, this.onRemoved, this);
  }

  /**
   * Only A and B have a side. For M or anything else it logs and returns undefined, which callers
   * turn into doing nothing.
   */
  protected sideOf(team: SoliderTeamType, complaint = "无法获得该类型的队伍士兵"): Side | undefined {
    if (team === A || team === B) return team === A ? this.sideA : this.sideB;
    Logger.logBattleError(`${complaint} ${team}`);
    return undefined;
  }

  /**
   * A missing table skips only the first step; the player's references and the flag are still set.
   * A flag of 0 means none.
   */
  protected file<Unit extends SoliderExtra>(table: Units<Unit> | undefined, unit: Unit, flag = 0): void {
    // The key is text because the removal event names its unit by a string uid.
    table?.Set(String(unit.uid), unit);
    if (IsHeroSolider(unit) && unit.isMine) this.SelfHero = unit;
    if (IsPartnerSolider(unit) && unit.belong2Solider?.uid === GameManager.playerUid) this.SelfPartner.push(unit);
    if (flag > 0) this.addFlag(flag, unit);
  }

  /** Without a death. Also the recycle callback of every unit, which has left by then. */
  removeSolider(unit: BaseSolider | undefined): void {
    if (!unit) return Logger.logBattleError("回收士兵时士兵可能已被销毁");
    // Does nothing for a unit that has left the battle, as on the recycle call; the monster hook
    // below runs either way.
    dismiss(unit);
    if (IsMonster(unit)) this.onMonsterRemoved();
  }
  protected abstract onMonsterRemoved(): void;

  removeHeros(team: SoliderTeamType): void {
    dismissAll(this.sideOf(team)?.heroes);
  }
  removePartners(team: SoliderTeamType): void {
    dismissAll(this.sideOf(team)?.partners);
  }
  removeSummoners(team: SoliderTeamType): void {
    dismissAll(this.sideOf(team)?.summoners);
  }
  removeNpcs(team: SoliderTeamType): void {
    dismissAll(this.sideOf(team)?.npcs);
  }
  removeMonsters(): void {
    dismissAll(this.monsters);
  }

  /**
   * Any team but A and B means the monsters here, and `sideOf` is never asked about it, so nothing
   * is logged.
   */
  removeTeam(team: SoliderTeamType): void {
    if (team !== A && team !== B) return this.removeMonsters();
    this.removeHeros(team);
    this.removePartners(team);
    this.removeSummoners(team);
    this.removeNpcs(team);
  }

  /**
   * The event carries only a uid and not the kind, so all tables are asked in turn.
   */
  private onRemoved(_event: string, uid: string): void {
    for (const table of this.tables) {
      const unit = table.Get(uid);
      // The uid may belong to a successor by now.
      if (!unit || unit.inBattle) continue;
      table.Delete(uid);
      if (unit === this.SelfHero) this.SelfHero = undefined;
      // Stays -1 for somebody else's partner. Without the check below, `splice(-1, 1)` would drop
      // the last of the player's own.
      const own = IsPartnerSolider(unit) ? this.SelfPartner.indexOf(unit) : -1;
      if (own >= 0) this.SelfPartner.splice(own, 1);
      // Frees the number, which `addFlag` would otherwise refuse to a later unit.
      this.tryRemoveFlag(unit);
    }
  }

  // Flags, by which plots name units

  addFlag(flag: number, unit: SoliderExtra): void {
    // The first holder keeps the flag: if 7 is taken, a second unit asking for 7 stays as it was
    // and only the log tells.
    if (this._soliderFlagDic.has(flag)) return Logger.logBattleError(`注意！重复的士兵标记${flag}!`);
    this._soliderFlagDic.set(flag, unit);
    unit.flag = flag;
  }
  getFlag(flag: number): SoliderExtra | undefined {
    return this._soliderFlagDic.get(flag);
  }
  removeFlag(unit: BaseSolider): void {
    if (unit.flag <= 0) return;
    if (!this._soliderFlagDic.delete(unit.flag)) Logger.logBattleError(`注意！移除不存在的士兵标记${unit.flag}!`);
    // Reset even if the map didn't know the flag, so a second call returns at once.
    unit.flag = 0;
  }
  tryRemoveFlag(unit: BaseSolider): void {
    if (unit.flag > 0) this.removeFlag(unit);
  }

  // Questions

  /** Of a side only its heroes count. */
  isExistLifeSolider(team: SoliderTeamType): boolean {
    // M is picked out before `sideOf`, which would log it as an error. An empty table gives false
    // as well, so a side without heroes counts as having nobody alive.
    const table = team === M ? this.monsters : this.sideOf(team, "HaveLifeSoliderAtTeam error type")?.heroes;
    return table?.elements.some(({ isDead }) => !isDead) ?? false;
  }

  /** Both count the dying too. */
  haveBoss(): boolean {
    return this.monsters.elements.some(({ isBOSS }) => isBOSS);
  }
  GetNowMonsterCount(): number {
    return this.monsters.size;
  }

  /**
   * Appends to the arrays it is given and keeps what they hold; a kind whose array is omitted is
   * skipped. Summoners can't be asked for.
   */
  getTeamSoliders(team: SoliderTeamType, heroes?: HeroSolider[], partners?: PartnerSolider[], npcs?: NpcSolider[]) {
    const side = this.sideOf(team);
    if (!side) return;
    heroes?.push(...side.heroes.elements);
    partners?.push(...side.partners.elements);
    npcs?.push(...side.npcs.elements);
  }

  /**
   * The edge of the circle counts: from (0, 0) with range 5, a hero at (3, 4) is at distance 5 and
   * may be picked. Undefined when nobody is near or the one picked has no body.
   */
  GetRandomATeamHeroCbody({ x, y }: Vec2, range: number): cBody | undefined {
    const near = this.sideA.heroes.elements.filter(
      ({ node: { worldPosition } }) => Math.hypot(worldPosition.x - x, worldPosition.y - y) <= range,
    );
    if (near.length === 0) return undefined;
    return near[vemo.random.getRandomInt(0, near.length - 1)]?.body ?? undefined;
  }

  // Orders to all

  stopAllSolider(paused: boolean): void {
    // Overwrites each unit's own pause, so a caller with a second reason to hold them must include
    // it, as `freeze` does with `unitsHeld`.
    for (const unit of this.allSoliders) unit.isPause = paused;
  }

  allMonster2Die(delay?: number): void {
    // Walks a copy, since a death may take a monster out of the table during the loop.
    for (const monster of [...this.monsters.elements]) if (monster.isAlive) monster.toDie(delay);
  }

  /** The fight decides by itself, whatever the server has said. */
  letHeroCantDie(_team: SoliderTeamType | undefined): void {}

  /** For the debug menu. Side B and the monsters fall together. */
  TestInjure(team: SoliderTeamType, spareBosses = false): void {
    // With `spareBosses` set, a boss is filtered out and the other monsters stay in. For side A
    // this list goes unused.
    const monsters = this.monsters.elements.filter(({ isBOSS }) => !(spareBosses && isBOSS));
    strikeDown(team === A ? [...this.sideA.heroes.elements] : [...this.sideB.heroes.elements, ...monsters]);
  }
  TestInjureBoss(): void {
    strikeDown(this.monsters.elements.filter(({ isBOSS }) => isBOSS));
  }
}

/**
 * Leaves the tables alone; `onRemoved` clears them when the event arrives.
 */
function dismiss(unit: BaseSolider): void {
  if (unit.inBattle) vemo.message.dispatchEvent(QZBattleEvent.ToRemoveSolider, unit);
}

/**
 * The copy matters: a dispatch may lead straight back to `onRemoved`, which deletes from the very
 * table being walked.
 */
function dismissAll(table: Units | undefined): void {
  for (const unit of [...(table?.elements ?? [])]) dismiss(unit);
}

function strikeDown(units: readonly BaseSolider[]): void {
  for (const unit of units) unit.InjureHp(DEADLY_HIT, DamageActionType.NONE);
}
