import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { BattleEvent, QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { SoliderTeamType, SoliderType } from "../manager/battleKinds.ts";
import type { SoliderData } from "../manager/records.ts";
import { IsHeroSolider } from "../rules/unitKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import type { NpcSolider } from "../units/NpcSolider.ts";
import type { PartnerSolider } from "../units/PartnerSolider.ts";
import type { SoliderExtra } from "../units/SoliderExtra.ts";
import type { SummonerSolider } from "../units/SummonerSolider.ts";
import type { SoliderPool } from "./SoliderPool.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The uid of the unit that has gone, as text. */
    [QZBattleEvent.OnSoliderRemoveFromMgr]: string;
  }
}

/** Units by the text of their uid, in the order in which they came. */
export type Units<Unit extends BaseSolider = BaseSolider> = Dictionary<string, Unit>;

/** Something on its way to a table. It is no longer wanted when that table has been cleared meanwhile. */
interface UnderWay {
  readonly table: Units;
  wanted: boolean;
}

/** Who stands on the field, by side and kind. Every unit comes and goes through the same two events. */
export abstract class SoliderRegistry {
  readonly SoliderMonsterDic: Units<MonsterSolider> = new Dictionary();
  readonly ATeamSoliderHeroDic: Units<HeroSolider> = new Dictionary();
  readonly ATeamSoliderPartnerDic: Units<PartnerSolider> = new Dictionary();
  readonly ATeamSoliderSummonerDic: Units<SummonerSolider> = new Dictionary();
  readonly ATeamSoliderNPCDic: Units<NpcSolider> = new Dictionary();
  readonly BTeamSoliderHeroDic: Units<HeroSolider> = new Dictionary();
  readonly BTeamSoliderPartnerDic: Units<PartnerSolider> = new Dictionary();
  readonly BTeamSoliderSummonerDic: Units<SummonerSolider> = new Dictionary();
  readonly BTeamSoliderNPCDic: Units<NpcSolider> = new Dictionary();
  /** The player's own hero. */
  HeroSolider: HeroSolider | undefined;

  abstract readonly SoliderPool: SoliderPool;

  protected readonly _allSoliderDic: Units<SoliderExtra> = new Dictionary();
  /** The monsters that a spawn line has handed out and that aren't registered yet. */
  protected readonly _waitCreates = new Set<string>();
  private readonly underWay = new Set<UnderWay>();
  private readonly events = new MessageEventData();

  constructor() {
    this.events.on(QZBattleEvent.OnSoliderCreate, this.register, this);
    this.events.on(QZBattleEvent.ToRemoveSolider, this.ToRemoveSolider, this);
    this.events.on(BattleEvent.Battle_Speed_Changed, this.onSpeedChanged, this);
  }

  get allSoliders(): readonly SoliderExtra[] {
    return this._allSoliderDic.elements;
  }

  GetSolider(uid: string): SoliderExtra | undefined {
    return this._allSoliderDic.Get(uid);
  }

  GetMonsterNum(): number {
    return this.SoliderMonsterDic.size;
  }

  SetHeroSolider(hero: HeroSolider | undefined): void {
    this.HeroSolider = hero;
  }

  DebugSoliderCollider(on: boolean): void {
    for (const unit of this.allSoliders) unit.SetDebug(on);
  }

  ToRemoveSolider(_event: string, unit: BaseSolider | null | undefined): void {
    if (!unit?.inBattle) return;
    const uid = String(unit.uid);
    // The uid of a hero or partner may belong to its successor by now.
    for (const table of [this._allSoliderDic, this.tableOf(unit.baseProp)])
      if (table.Get(uid) === unit) table.Delete(uid);
    if (unit === this.HeroSolider) this.HeroSolider = undefined;
    this.SoliderPool.DeSapwn(unit);
    vemo.message.dispatchEvent(QZBattleEvent.OnSoliderRemoveFromMgr, uid);
  }

  /** Without a delay they are gone when this returns. Those that were still on their way never arrive. */
  RemoveSoliderDic(table: Units, delay = 0): void {
    for (const coming of this.underWay) if (coming.table === table) coming.wanted = false;
    for (const unit of [...table.elements]) unit.toDie(delay);
  }

  RemoveAllMonster(delay = 0): void {
    this.RemoveSoliderDic(this.SoliderMonsterDic, delay);
  }

  RemoveAllTeam_type(team: SoliderTeamType): void {
    if (team === SoliderTeamType.M) return this.RemoveAllMonster();
    for (const type of [SoliderType.NPC, SoliderType.Summoner, SoliderType.Partner, SoliderType.Player])
      this.RemoveSoliderDic(this.tableOf({ type, team }));
  }

  RemoveAllSolider(): void {
    for (const team of [SoliderTeamType.M, SoliderTeamType.A, SoliderTeamType.B]) this.RemoveAllTeam_type(team);
    this._allSoliderDic.Clear();
  }

  stopListening(): void {
    this.events.clear();
  }

  protected tableOf({ type, team }: Pick<SoliderData, "type" | "team">): Units {
    const own = team === SoliderTeamType.A;
    switch (type) {
      case SoliderType.Monster:
        return this.SoliderMonsterDic;
      case SoliderType.Player:
        return own ? this.ATeamSoliderHeroDic : this.BTeamSoliderHeroDic;
      case SoliderType.Partner:
        return own ? this.ATeamSoliderPartnerDic : this.BTeamSoliderPartnerDic;
      case SoliderType.Summoner:
        return own ? this.ATeamSoliderSummonerDic : this.BTeamSoliderSummonerDic;
      case SoliderType.NPC:
        return own ? this.ATeamSoliderNPCDic : this.BTeamSoliderNPCDic;
    }
  }

  /** Notes that something is on its way to the table. The answer ends that, and tells whether it is still wanted. */
  protected expect(table: Units): () => boolean {
    const coming = { table, wanted: true };
    this.underWay.add(coming);
    return () => {
      this.underWay.delete(coming);
      return coming.wanted;
    };
  }

  private register(_event: string, unit: SoliderExtra): void {
    const { baseProp } = unit;
    const uid = String(baseProp.uid);
    unit.isLoaded = true;
    this._waitCreates.delete(uid);
    if (this._allSoliderDic.Has(uid)) vemo.log.logBattleError(`添加${uid}重复`);
    this._allSoliderDic.Set(uid, unit);
    // An NPC is only there to be protected: in no side's table, it is never told to attack.
    if (baseProp.type !== SoliderType.NPC) this.tableOf(baseProp).Set(uid, unit);
    const own = baseProp.team === SoliderTeamType.A && baseProp.uid === GameManager.playerUid;
    if (own && IsHeroSolider(unit)) this.HeroSolider = unit;
  }

  private onSpeedChanged(_event: string, speed: number): void {
    for (const unit of this.allSoliders) unit.refreshAttackInterval(speed);
  }
}
