// The five copies, the soul tower and the class transfer: what each does differently in the cycle of waves.
import { BattlePropertyType } from "../../../config/enums.ts";
import { vec3 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { GetNpcSoliderData } from "../../manager/unitRecords.ts";
import type { Health } from "../../maps/copies/copyEvents.ts";
import { SoliderBehaviourFsmStateName } from "../../units/ISolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import type { NpcSolider } from "../../units/NpcSolider.ts";
import { approach } from "../plots/unitTracks.ts";
import { WaveDirector, type WaveRules, type WaveStage } from "./WaveDirector.ts";

/**
 * Two legs at x 0, first to y 300 and then to y 800, with 15 seconds for each.
 */
const ESCAPE_ROUTE = [300, 800].map((y) => ({ y, seconds: 15 }));
const BEFORE_THE_NPC = 10;

export class CommonCopyBattleDirector extends WaveDirector {
  /**
   * With `timesLoading`, `onResult` leaves the countdown running until `waitsForMonsters` lets the
   * result through. `clearsEveryWave` is unset, so the survivors of a won wave are felled only
   * after the last one.
   */
  protected readonly rules: WaveRules = { title: "副本", timesLoading: true, announcesWaveEnd: true };
  protected override readonly namesBusyLines = false;

  protected override isWon(): boolean {
    // `StartWave` resets `_isLoadedBoss`, so the choice is made anew in each wave: until a boss
    // has loaded, the wave is won once nobody on side B lives; from then on the base rule decides.
    return this._isLoadedBoss ? super.isWon() : !this.units.isExistLifeSolider(SoliderTeamType.B);
  }
}

/** The chase: thieves only run. */
export class Copy1BattleDirector extends CommonCopyBattleDirector {
  /**
   * The legs carry their own times, so the pace doesn't come from the speeds set to 0 here: the
   * 500 units from y 300 to y 800 take 15 seconds, about 33 a second on average.
   */
  protected override OnMonsterLoaded(thief: MonsterSolider): void {
    thief.propertyMapForInt.set(BattlePropertyType.SPEED, 0).set(BattlePropertyType.LAST_SPEED, 0);
    thief.atkSpeed = thief.atkHz = 0;
    const legs = ESCAPE_ROUTE.map(({ y, seconds }) => ({ movementTargetPos: vec3(0, y), durTime: seconds }));
    thief.setBehaviourFsmState(SoliderBehaviourFsmStateName.TweenMoveTo, legs);
  }
}

export class Copy2BattleDirector extends CommonCopyBattleDirector {}
export class Copy3BattleDirector extends CommonCopyBattleDirector {}

/** A copy whose progress is the share of the boss's HP that was taken. */
abstract class BossShareDirector extends CommonCopyBattleDirector {
  /**
   * The share that is left, from 1 for an untouched boss down to 0. It outlives a wave;
   * `OnBeforePlay` sets it back.
   */
  private _bossHpRemainPerc = 1;

  protected override listen(): void {
    super.listen();
    this.hear(BattleEvent.BOSSHpChangeEvent, (_event, [hp, max]) => {
      // HP changes told before this wave's boss has loaded are ignored.
      if (this._isLoadedBoss) this._bossHpRemainPerc = hp / max;
    });
  }

  protected override OnBeforePlay(): void {
    super.OnBeforePlay();
    this._bossHpRemainPerc = 1;
  }

  protected override get progress(): number {
    // With 250 of 1000 HP left the share is 0.25 and the progress 0.75. A killed boss counts as 1
    // whatever the last HP event said.
    return this._isKilledBoss ? 1 : 1 - this._bossHpRemainPerc;
  }
}

/** The guard: the monsters walk past the heroes to the one whom these protect. */
export class Copy4BattleDirector extends BossShareDirector {
  private _refNpcSolider: NpcSolider | undefined;

  /**
   * The battle's preparation goes on without the NPC if none could be added: the walls and the
   * body groups are still set.
   */
  protected override async prepareField(): Promise<void> {
    const { units } = this;
    const record = GetNpcSoliderData(BattleConst.COPY4_NPCID, SoliderTeamType.A);
    const npc = await this.step(record && units.addNpcAsync(record));
    this._refNpcSolider = npc;
    if (npc) {
      const tell = (health: Health): void => vemo.message.dispatchEvent(BattleEvent.COPY4_NPC_HpChanged, health);
      npc.npcHpChangeCallback = tell;
      // The first HP is told at once through the same function as later changes, so listeners have
      // a value before the first hit.
      tell({ hp: npc.hp, max: npc.maxHp });
      npc.Letsgo();
    }
    await this.holdBehindWalls(true);
    // This runs once, on the heroes and partners present now; a unit without a body is passed
    // over.
    for (const { body } of [...units.sideA.heroes.elements, ...units.sideA.partners.elements]) if (body) body.group = 0;
  }

  protected override OnMonsterLoaded(monster: MonsterSolider): void {
    const npc = this._refNpcSolider;
    if (!npc?.inBattle) Logger.logBattleError("寻路未找到白公主NPC");
    // Without an NPC in battle the error is logged for each monster that loads, and the monster
    // heads for the default `vec3()` instead.
    approach(monster, npc?.inBattle ? npc.node.worldPosition : vec3(), BEFORE_THE_NPC);
  }

  protected override defeat(): string | undefined {
    // The comparison with `false` matters: if there is no NPC, the left side is undefined, and a
    // missing NPC isn't taken for a dead one. Then the base rule decides alone.
    return this._refNpcSolider?.isAlive === false ? "" : super.defeat();
  }

  protected override OnStop(callback: () => void): void {
    this._refNpcSolider = undefined;
    super.OnStop(callback);
  }
}

/** The refit: between two waves the hero takes a passive skill. */
export class Copy5BattleDirector extends BossShareDirector {
  /**
   * The end of a wave isn't announced by `onResult` here but by `betweenWaves`, so a lost wave and
   * the last one go without it: of three won waves, 0 and 1 are announced.
   */
  protected override readonly rules: WaveRules = { title: "副本" };
  private _waittingSelectPassiveSkillState = false;

  protected override listen(): void {
    super.listen();
    this.hear(GameEvent.CopySelectPassiveSkill, (_event, passiveId) => this.takePick(passiveId));
  }

  protected override OnBeforePlay(): void {
    super.OnBeforePlay();
    this._waittingSelectPassiveSkillState = false;
  }

  /**
   * No result may be decided while the pick is open, even if the end of a pause starts the check
   * again.
   */
  protected override OnCheckBattleResult(): void {
    if (this._waittingSelectPassiveSkillState) Logger.logBattleError("正在等待选择被动技能");
    else super.OnCheckBattleResult();
  }

  protected override betweenWaves(): void {
    // Set before the announcement, because a listener may answer with a pick at once, and
    // `takePick` refuses one that nobody waits for. No timer runs here: the next wave starts from
    // `takePick`.
    this._waittingSelectPassiveSkillState = true;
    this.announceWaveEnd();
  }

  private takePick(passiveId: number): void {
    if (!this._waittingSelectPassiveSkillState) return Logger.logBattleError("副本选择被动技能时不在等待状态！！");
    this._waittingSelectPassiveSkillState = false;
    const hero = this.units.SelfHero;
    // An id of 0 or less, a dead hero or a skill he already has adds nothing, yet the next wave
    // still comes. If the battle is paused, `TryNextWave` leaves the wave due until `OnContinue`.
    if (passiveId > 0 && hero?.isAlive && !hero.hasAnyPassiveSkill([passiveId])) hero.addPassiveSkill(passiveId);
    this.TryNextWave();
  }
}

export class SoulTowerBattleDirector extends WaveDirector {
  protected readonly rules: WaveRules = { title: "魂环爬塔", clearsEveryWave: true };

  /**
   * The tower's waves lie in a field of their own in the record; the rest of the cycle is
   * inherited.
   */
  protected override stageOf(record: ClientVideo): WaveStage | undefined {
    return record.soulTower;
  }
}

export class FactionTransferBossBattleDirector extends WaveDirector {
  /**
   * `limitTitle` replaces the title only in complaints about time limits.
   */
  protected readonly rules: WaveRules = { title: "转职BOSS爬塔", limitTitle: "转职BOSS", clearsEveryWave: true };
}
