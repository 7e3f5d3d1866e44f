/*
 * Runs fights against one boss that is spawned once and then climbs through the levels of a table.
 * OnPlaying enters the record's first level and spawns the boss; each time the boss's HP runs out,
 * its callback steps to the next level, writes that into the record and refills the same unit.
 * Only at the last level can the fight be won, while defeat or the time limit can end it sooner.
 * The three exported directors share this code and differ only in the rules handed to
 * bossDirector.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { VideoResult } from "../../manager/battleKinds.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { OnHeroHpChangeHandler } from "../../maps/copies/BossLevelMap.ts";
import type { Health } from "../../maps/copies/copyEvents.ts";
import { getMonsterProperty } from "../../rules/monsterProperties.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { type Stage, StageDirector } from "./StageDirector.ts";

interface BossRules {
  /** Where the record keeps the level, and the table of all levels. */
  readonly field: "multiBoss" | "familyBoss" | "familyMultiBoss";
  readonly table: "TbCopyMultiBoss" | "TbFamilySingleBoss" | "TbFamilyMultiBoss";
  /** How the log calls the boss, and how it does at a new level. */
  readonly title: string;
  /**
   * Used only in the log line for entering a level; without it, title is used.
   */
  readonly levelTitle?: string;
  /** What the names of its delays begin with. */
  readonly timers: string;
  readonly walksIn?: boolean;
  /** The fight goes on without the own hero. */
  readonly helpersFightOn?: boolean;
  /**
   * On a win the remaining monsters are made to die before the result is shown.
   */
  readonly fellsMonsters?: boolean;
  /** It ends with its activity at the latest, and its report says who has won. */
  readonly isActivity?: boolean;
}

type Level = NonNullable<ClientVideo[BossRules["field"]]>;

/** One boss that rises at the next level whenever it has no HP left. Whoever listens adds up the hits. */
abstract class LevelBossDirector extends StageDirector {
  protected override readonly arrival;
  private _isLastLevel = false;
  /**
   * The level being fought. The next one is looked up as this id plus one, so the ids in the table
   * must be consecutive.
   */
  private _currentLevelId = 1;
  /**
   * The level that the report names: one below the current level during the climb, and equal to it
   * once the last level is beaten.
   */
  private _passedLevelId = 0;
  private _refBossSolider: MonsterSolider | undefined;
  /** The refill reports the boss's HP again, from inside the level step. */
  private rising = false;

  constructor(private readonly rules: BossRules) {
    super();
    this.arrival = { hidden: true, walksIn: rules.walksIn };
  }

  protected stageOf(record: ClientVideo): Stage | undefined {
    const level = record[this.rules.field];
    // The level's single monster group becomes the only wave, which is why spawn is called with
    // index 0.
    return level && { sceneMapId: level.mapId, sceneMapId_ref: level.mapId_ref, monsterDatas: [level.monsterGroup] };
  }

  protected override OnReadyCompleted(): void {
    for (const hero of this.units.sideA.heroes.elements) hero.heroHpChangeCallback = OnHeroHpChangeHandler;
    super.OnReadyCompleted();
  }

  protected override OnPlaying(record: ClientVideo): string | undefined {
    const { field, title, isActivity } = this.rules;
    const first = record[field];
    if (!first) return `无${title}关卡数据`;
    this.blackScreen(false, 1);
    this._isLoadedBoss = this._isKilledBoss = false;
    record.btTimeLimit = first.time;
    Logger.logBattle(`尝试进入指定${title}关卡Id:${first.id}`);
    this.restartResultCheck();
    // For an activity the shorter time counts: with a level time of 300 and 120 seconds left, the
    // countdown gets 120.
    const secondsLeft = (isActivity && this._director_param?.[1]) || 0;
    this.TryStartTimeLimitCooldown(true, Math.min(first.time, secondsLeft), first.time);
    // One too low on purpose, as TryNextLevel adds one. For a first level of 5 this sets 4; the
    // step then finds 5 and notes 4 as passed.
    this._currentLevelId = first.id - 1;
    if (this.TryNextLevel()) this.spawn(record, 0, false);
    return undefined;
  }

  /** After the last level the ids stay as they are, however often the boss is hit. */
  private TryNextLevel(): boolean {
    const { field, table, title, levelTitle = title } = this.rules;
    const record = this.currentbattleVideo;
    const levels = DataCache.tables[table];
    const level = levels.get(this._currentLevelId + 1);
    // Set before the check for a next level, so that beating the last level also counts as passed
    // although no further row exists.
    this._passedLevelId = this._currentLevelId;
    if (!level || !record) {
      Logger.logBattleError("已无下一关");
      return false;
    }
    this._currentLevelId = level.id;
    // The last row of the table's list marks the last level, so the list has to be in rising
    // order.
    this._isLastLevel = level.id === levels.getDataList().at(-1)?.id;
    Logger.logBattle(`进入${levelTitle}关卡[${level.id}]`);
    // The record itself is changed, so that stageOf() and the spawn after it see the new level.
    Object.assign(record, { [field]: level });
    vemo.message.dispatchEvent(BattleEvent.Family_StartLevelEvent, level.id);
    // At the first level no boss is there yet and nothing is refilled; he arrives through the
    // spawn.
    if (this._refBossSolider) refill(this._refBossSolider, level);
    // The message or the refill may have ended or replaced the battle meanwhile; the caller must
    // then not spawn into it.
    return record === this.currentbattleVideo;
  }

  protected override onOneMonsterLoadedCallback(monster: MonsterSolider): void {
    // Checked before the super call, which sets _isLoadedBoss; the other way round no boss would
    // get these callbacks. Only the first boss gets them.
    if (monster.isBOSS && !this._isLoadedBoss) {
      this._refBossSolider = monster;
      // The boss has to survive 0 HP, since the next level refills this very unit.
      monster.dontDieByHp = true;
      monster.bossHpChangeCallback = (health) => this.OnBOSSHpChangeHandler(health);
      monster.bossInjureCallback = (hit) => vemo.message.dispatchEvent(BattleEvent.Family_Boss_Injure, hit);
    }
    super.onOneMonsterLoadedCallback(monster);
  }

  /** This runs inside the boss's own damage step. */
  private OnBOSSHpChangeHandler(health: Health): void {
    vemo.message.dispatchEvent(BattleEvent.Family_Boss_HpChanged, health);
    // While a level step runs, reports from the refill are passed on as messages but can't start a
    // second step.
    if (health.hp > 0 || this.rising || !this._refBossSolider) return;
    this.rising = true;
    try {
      this.TryNextLevel();
    } finally {
      // Reset even if the step throws, or the boss would never rise again.
      this.rising = false;
    }
  }

  protected override defeat(): string | undefined {
    if (this.rules.helpersFightOn) return super.defeat();
    // A text means the fight is lost, and a missing hero counts like a dead one.
    return this.units.SelfHero?.isAlive ? undefined : " (主角已死亡)";
  }

  protected override isWon(): boolean {
    return this._isLastLevel && super.isWon();
  }

  protected override onResult(result: VideoResult): void {
    const { timers, fellsMonsters } = this.rules;
    // Both waits ask for a new result check, so returning here only postpones the result. The time
    // limit keeps running while spawn lines are busy and stops once they are done.
    if (this.waitsForLines(result)) return;
    this.CancelTimeLimitCooldown();
    if (this.waitsForMonsters()) return;
    if (fellsMonsters && result === VideoResult.Ateam) this.fellMonsters();
    this.decide(result, {
      win: { name: `${timers}_SHOWWIN_DELAY_1`, seconds: 1 },
      lose: { name: `${timers}_SHOWLOSE_DELAY_1`, seconds: 0.5 },
    });
  }

  protected report(): void {
    // Outside an activity this isn't an object, so spreading it adds nothing and the message has
    // no result field.
    const verdict = this.rules.isActivity && { result: this._ClientResult };
    vemo.message.dispatchEvent(BattleEvent.Family_BattleResultEvent, { id: this._passedLevelId, ...verdict });
  }

  protected override OnStop(callback: () => void): void {
    // Forgotten first, so that a late HP report can't start another level step.
    this._refBossSolider = undefined;
    super.OnStop(callback);
  }
}

/** After a bad row the boss keeps what it has. */
function refill(boss: MonsterSolider, level: Level): void {
  // Only the first monster of the first group supplies the new values; passing false to the
  // refresh lets its HP count too.
  const { spliceNum, group } = level.monsterGroup;
  if (group[0] === undefined) return Logger.logBattleError2(level, "怪物组数据错误2");
  const first = DataCache.getMonsterGroup(spliceNum, group[0])?.mons[0];
  if (first) boss.refreshBattleProp(getMonsterProperty(first.p, first.m), false);
  else Logger.logBattleError2(level, "怪物组数据错误");
}

/**
 * Wraps the rules in a class whose constructor takes no arguments.
 */
const bossDirector = (rules: BossRules): (new () => StageDirector) =>
  class extends LevelBossDirector {
    constructor() {
      super(rules);
    }
  };

export const WorldBossBattleDirector = bossDirector({
  field: "multiBoss",
  table: "TbCopyMultiBoss",
  title: "世界BOSS",
  timers: "multiBoss",
  walksIn: true,
});

export const FamilyBossBattleDirector = bossDirector({
  field: "familyBoss",
  table: "TbFamilySingleBoss",
  title: "家族BOSS",
  timers: "FAMILYBOSS",
  helpersFightOn: true,
  fellsMonsters: true,
});

/**
 * The only one of the three whose clock heeds the activity's remaining time and whose report
 * carries the result. Its delay names match those of the family boss.
 */
export const FamilyMultiBossBattleDirector = bossDirector({
  field: "familyMultiBoss",
  table: "TbFamilyMultiBoss",
  title: "家族多人BOSS",
  levelTitle: "多人家族BOSS",
  timers: "FAMILYBOSS",
  walksIn: true,
  fellsMonsters: true,
  isActivity: true,
});
