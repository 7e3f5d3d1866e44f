import { director } from "../../engine/core/Director.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { GameOptimize } from "../../framework/settings/Config.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import { battleModels } from "./battleModels.ts";
import { perScene } from "./perScene.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.OPTIMIZE_LEVEL]: number;
  }
}

const TOP_LEVEL = 10;
/** From this many frames a second on everything is shown; each frame less is a level more. */
const ENOUGH_FPS = 28;
const SAMPLES = 10;
const CHECK_SECONDS = 2.3;
const STEP_DOWN_SECONDS = 20;

const CRITICAL_MEMORY = 15;
const COLLECTED = "GAME_MEMORY_WARNING_GC_CD";
const COLLECTION_PAUSE = 120;

/** How many of a thing may lie on the ground, by level. */
const caps = [
  ["DYN_UNDERPROPBALLMAXSIZE", [20, 20, 10, 10, 8, 8, 5, 5, 5, 5, 5]],
  ["DYN_UNDERCOINMAXSIZE", [100, 80, 60, 50, 40, 30, 20, 5, 5, 2, 2]],
  ["DYN_UNDERBOXMAXSIZE", [100, 100, 100, 100, 100, 100, 100, 100, 100, 100, 1]],
  ["DYN_UNDERSHADOWMAXSIZE", [100, 50, 0, 0, 0, 0, 0, 0, 0, 0, 0]],
] as const;

/** The level from which on a thing is left out. */
const switches = [
  ["DYN_PERFOR_HP_TWEEN", 3],
  ["DYN_PERFOR_SOLIDER_SORT", 4],
  ["DYN_SMALLMONSTER_HPBAR", 4],
  ["DYN_PERFOR_UNDERCOINORBOX_TWEEN", 5],
  ["DYN_PERFOR_BULLET_HITEFFECT", 5],
  ["DYN_PERFOR_PROPBALL_TWEEN", 5],
  ["DYN_PERFOR_DAMAGE_FLOATTEXT_TWEEN", 6],
  ["DYN_PERFOR_SEQ_SOLIDER_DEADANIM", 6],
  ["DYN_SEQSHADOW", 7],
  ["DYN_PERFOR_NEAR_MON_ATK", 8],
  ["DYN_PERFOR_SKILL_HITEFFECT", 8],
  ["DYN_PERFOR_DAMAGE_FLOATTEXT", 9],
] as const;
const WINDOW_EFFECTS_OFF = 5;

const single = perScene(
  () => new BattleOptimize(),
  (governor) => {
    governor.Dispose();
    writeLevel(0);
  },
);

/**
 * The governor: it thins out what a battle shows when frames come too slowly. The level rises at once and comes back a step
 * at a time. Whoever would add something to the screen reads the caps and switches at that moment.
 */
export class BattleOptimize {
  declare static DYN_UNDERPROPBALLMAXSIZE: number;
  declare static DYN_UNDERCOINMAXSIZE: number;
  declare static DYN_UNDERBOXMAXSIZE: number;
  declare static DYN_UNDERSHADOWMAXSIZE: number;
  declare static DYN_PERFOR_HP_TWEEN: boolean;
  declare static DYN_PERFOR_SOLIDER_SORT: boolean;
  declare static DYN_SMALLMONSTER_HPBAR: boolean;
  declare static DYN_PERFOR_UNDERCOINORBOX_TWEEN: boolean;
  declare static DYN_PERFOR_BULLET_HITEFFECT: boolean;
  declare static DYN_PERFOR_PROPBALL_TWEEN: boolean;
  declare static DYN_PERFOR_DAMAGE_FLOATTEXT_TWEEN: boolean;
  declare static DYN_PERFOR_SEQ_SOLIDER_DEADANIM: boolean;
  declare static DYN_SEQSHADOW: boolean;
  declare static DYN_PERFOR_NEAR_MON_ATK: boolean;
  declare static DYN_PERFOR_SKILL_HITEFFECT: boolean;
  declare static DYN_PERFOR_DAMAGE_FLOATTEXT: boolean;

  static get instance(): BattleOptimize {
    return single();
  }

  /** Whether frames are counted: not before a director has played or power saving has ended once. */
  isPlaying = false;
  /** The average at the last check. */
  absFps = 0;

  private level = 0;
  private levelBeforeSaving = 0;
  /** The frames of the last seconds. They start so high that only real samples can raise the level. */
  private readonly samples = new Array<number>(SAMPLES).fill(999);
  private nextSample = 0;
  private frames = 0;
  private sinceSample = 0;
  private sinceCheck = 0;
  private sinceChange = 0;
  private readonly events = new MessageEventData();

  get OptimizeLevel(): number {
    return this.level;
  }

  get isHighFrameMode(): boolean {
    return !host.flags.mobile || battleModels.BaseInfoPanelModel.settingsMap?.highFrameModel === true;
  }

  Setup(): void {
    this.events.clear();
    this.events.on(GameEvent.BaseInfoPanelUpdateSettings, this.onSettingChanged, this);
    this.events.on(GameEvent.GameMemoryWarning, this.onMemoryWarning, this);
    this.setHightFrameRate(true);
  }

  Dispose(): void {
    this.events.clear();
  }

  DoUpdate(dt: number): void {
    if (!this.isPlaying) return;
    this.frames++;
    this.sinceSample += dt;
    if (this.sinceSample >= 1) {
      this.samples[this.nextSample] = this.frames;
      this.nextSample = (this.nextSample + 1) % SAMPLES;
      this.sinceSample = this.frames = 0;
    }
    this.sinceCheck += dt;
    if (this.sinceCheck > CHECK_SECONDS) {
      this.sinceCheck = 0;
      this.checkOnce();
    }
    this.sinceChange += dt;
    if (this.sinceChange > STEP_DOWN_SECONDS) {
      this.sinceChange = 0;
      this.tryCutOptimizeLevel();
    }
  }

  /** A check only ever raises the level. */
  checkOnce(): void {
    let sum = 0;
    for (const frames of this.samples) sum += frames;
    this.absFps = sum / SAMPLES;
    const needed = Math.min(TOP_LEVEL, Math.ceil(ENOUGH_FPS - this.absFps));
    if (needed <= this.level) return;
    this.optimize(needed);
    this.sinceChange = 0;
  }

  tryCutOptimizeLevel(): void {
    if (this.level <= 0) return;
    vemo.log.logBattle("战斗优化程序-准备降低优化等级!");
    this.optimize(this.level - 1);
  }

  optimize(level: number): void {
    this.level = level;
    vemo.log.logBattleError(`触发战斗优化程序,平均帧率为${this.absFps} 优化等级为${level}`);
    vemo.message.dispatchEvent(BattleEvent.OPTIMIZE_LEVEL, level);
    if (Number.isInteger(level) && level >= 0 && level <= TOP_LEVEL) writeLevel(level);
    else vemo.log.logBattleError2(level, "错误的优化等级");
  }

  savePower(on: boolean): void {
    if (on) this.levelBeforeSaving = this.level;
    this.optimize(on ? TOP_LEVEL : this.levelBeforeSaving);
    this.isPlaying = !on;
    if (on) VPoolManager.instance.ReleaseAll();
    this.setHightFrameRate(!on);
  }

  setHightFrameRate(high: boolean): void {
    director.frameRate = high && this.isHighFrameMode ? 60 : 30;
  }

  private onSettingChanged(_event: string, key: string): void {
    if (key === "highFrameModel") this.setHightFrameRate(true);
  }

  private onMemoryWarning(_event: string, level: number): void {
    vemo.log.logBattleError(`内存告警等级${level}`);
    if (level !== CRITICAL_MEMORY || VTimer.instance.HasCd(COLLECTED)) return;
    VTimer.instance.SetCd(COLLECTED, COLLECTION_PAUSE);
    VPoolManager.instance.collectGarbage();
  }
}

function writeLevel(level: number): void {
  for (const [name, byLevel] of caps) BattleOptimize[name] = byLevel[level]!;
  for (const [name, offFrom] of switches) BattleOptimize[name] = level < offFrom;
  GameOptimize.DYN_USE_UIEFFECT = level < WINDOW_EFFECTS_OFF;
}

writeLevel(0);
