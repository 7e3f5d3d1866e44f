/*
 * Runs battles between two players along one shared course, which a small set of rules tunes for
 * each kind. The preparation loads both teams, holds them behind walls, plays the entrance and
 * lets them go; then the result check and the time limit start. A winner found by the check is
 * settled through `decide`, and the game over that follows its delay sends the result out as an
 * event. Four directors differ only in their rules, while the parking one also sets the defender's
 * hp before the fight and reports what is left of it.
 */
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { SoliderTeamType, type VideoResult } from "../manager/battleKinds.ts";
import type { ClientVideo } from "../manager/records.ts";
import type { HeroSolider } from "../units/HeroSolider.ts";
import { SoliderPoolType } from "../world/SoliderPool.ts";
import { announcementsOf } from "./directorEvents.ts";
import { FightDirector } from "./FightDirector.ts";

/**
 * Lets through only the keys of `BattleConst` that fit the pattern, such as "FARMPVP_SCENEMAP_ID",
 * so a misspelt name fails to compile.
 */
type Tunable<Ending extends string> = Extract<keyof typeof BattleConst, `${string}PVP_${Ending}`>;

interface DuelRules {
  /** By name, since the tables set them at the login. */
  readonly place: Tunable<"SCENEMAP_ID">;
  readonly limit: Tunable<`${string}TIMELIMIT`>;
  /** What the names of its delays begin with. */
  readonly timers: string;
}

const REST_AFTER_ENTRANCE = 0.8;
const SPARE_NODES = { frames: 10, skeletons: 2 };

/** Player against player, fought out here: the outcome may differ from the server's, and the screen decides which counts. */
class DuelDirector extends FightDirector {
  protected readonly announces = announcementsOf("PVP");

  /**
   * `rules` is assigned only after `super()` returns, so the listeners registered by the base
   * constructor can't read it while being set up.
   */
  constructor(private readonly rules: DuelRules) {
    super();
  }

  protected override async OnReady({ battleType: kind, aTeamUnits, bTeamUnits }: ClientVideo): Promise<void> {
    const { units } = this;
    // Tells whether the map changed, which `enter` needs later to decide on the music.
    const isNewPlace = this.setScene(BattleConst[this.rules.place]);
    await this.step(units.addTeamAsync(SoliderTeamType.A, aTeamUnits, { active: false }));
    await this.step(units.addTeamAsync(SoliderTeamType.B, bTeamUnits, { active: false }));
    // Comes after both teams, because the pause and the walls reach only units that are already on
    // the field.
    await this.holdBehindWalls();
    await this.step(units.soliderPool?.Cache(SoliderPoolType.SeqframeNode, SPARE_NODES.frames));
    await this.step(units.soliderPool?.Cache(SoliderPoolType.SpineNode, SPARE_NODES.skeletons));
    await this.enter(kind, isNewPlace, true, REST_AFTER_ENTRANCE);
    // Runs while everybody is still paused, so a change of hp here comes before the first blow.
    this.faceEachOther();
    this.releaseUnits();
  }

  /** The last moment before the fight. */
  protected faceEachOther(): void {}

  protected override OnPlaying(): undefined {
    // Cancels a check timer that is still running before it starts one. The ticks pass without a
    // look at the field until somebody dies or the time runs out.
    this.restartResultCheck();
    this.TryStartTimeLimitCooldown(false, BattleConst[this.rules.limit]);
  }

  protected override onResult(result: VideoResult): void {
    const { timers } = this.rules;
    // Whatever isn't a win for side A takes the second delay, a timeout included. With "FARMPVP"
    // as prefix, a loss waits half a second under "FARMPVP_SHOWLOSE_DELAY_1".
    this.decide(result, {
      win: { name: `${timers}_SHOWWIN_DELAY_1`, seconds: 0 },
      lose: { name: `${timers}_SHOWLOSE_DELAY_1`, seconds: 0.5 },
    });
  }

  protected override OnGameOver(): void {
    Logger.logBattle("战斗结束");
    this.report();
  }

  protected report(): void {
    vemo.message.dispatchEvent(BattleEvent.PVP_BattleResultEvent, this._ClientResult);
  }
}

/**
 * Binds the rules into a class whose constructor takes no arguments.
 */
const duelDirector = (
  place: DuelRules["place"],
  limit: DuelRules["limit"],
  timers: string,
): (new () => FightDirector) =>
  class extends DuelDirector {
    constructor() {
      super({ place, limit, timers });
    }
  };

export const PvpBattleDirector = duelDirector("PVP_SCENEMAP_ID", "PVP_BATTLE_TIMELIMIT", "PVP");
export const LadderPvpBattleDirector = duelDirector("LADDER_PVP_SCENEMAP_ID", "LADDER_PVP_TIMELIMIT", "PVP");
export const FarmPvpBattleDirector = duelDirector("FARMPVP_SCENEMAP_ID", "FARMPVP_TIMELIMIT", "FARMPVP");
export const SlavePvpBattleDirector = duelDirector("SLAVEPVP_SCENEMAP_ID", "SLAVEPVP_TIMELIMIT", "SLAVEPVP");

/** A parked defender carries his wounds from one robbery to the next. */
export class ParkPvpBattleDirector extends DuelDirector {
  /**
   * Kept from before the fight, since a defender who fell may have left side B's table by the time
   * of the report.
   */
  private _b_team_hero: HeroSolider | undefined;

  constructor() {
    super({ place: "PARKPVP_SCENEMAP_ID", limit: "PARKPVP_TIMELIMIT", timers: "PVP" });
  }

  protected override faceEachOther(): void {
    const [defender] = this.units.sideB.heroes.elements;
    // A missing parameter becomes NaN, and the defender then keeps the hp he came with; "350"
    // resets him to 350.
    const hp = Number(this._director_param?.[0]);
    this._b_team_hero = defender;
    if (!defender) return Logger.logBattleError("停车场战斗 无法获取对手引用");
    if (Number.isNaN(hp)) return;
    defender.ResetHp(hp);
    Logger.logBattleError(`停车场战斗 已重置对手血量为${hp}`);
    Logger.logBattleError(`停车场战斗 ,获取对手剩余血量 ${defender.hp}/${defender.maxHp}`);
  }

  protected override report(): void {
    const defender = this._b_team_hero;
    // Clamped to 0 and the maximum: 1200 of 1000 is reported as 1000, and a dead or missing
    // defender as 0.
    const hp = defender?.isAlive ? Math.max(0, Math.min(defender.hp, defender.maxHp)) : 0;
    Logger.logBattleError(defender ? `战斗结束时 ,获取对手剩余血量 ${hp}/${defender.maxHp}` : "获取对手剩余血量失败");
    vemo.message.dispatchEvent(BattleEvent.PARKPVP_BattleResultEvent, { VideoResult: this._ClientResult, hp });
  }

  protected override OnStop(callback: () => void): void {
    this._b_team_hero = undefined;
    super.OnStop(callback);
  }
}
