import { DataCache } from "../../config/DataCache.ts";
import { Node } from "../../engine/core/Node.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import { cCollider } from "../rules/collision/cCollider.ts";
import { BCameraMgr } from "../world/BCameraMgr.ts";
import { BattleConst, copyTunables } from "./BattleConst.ts";
import { BattleLayers } from "./BattleLayers.ts";
import { BattleMapManager } from "./BattleMapManager.ts";
import { BattleOptimize } from "./BattleOptimize.ts";
import { BattleTimer } from "./BattleTimer.ts";
import { battleType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import { type BattleDirector, battleParts, DIRECTED_KINDS, directorClasses } from "./battleParts.ts";

/**
 * The battle's root with its layers. At every login it sets up what all fights stand on, and it passes the ups and downs of
 * the connection and the application on to the director that plays, if one does.
 */
export class BattleManager extends BattleLayers {
  private static single?: BattleManager;

  static get instance(): BattleManager {
    if (!BattleManager.single?.isValid) {
      const root = new Node("BattleManager");
      vemo.game.root.addChild(root);
      BattleManager.single = root.addComponent(BattleManager);
    }
    return BattleManager.single;
  }

  /** The kind whose director plays. The maps' fights have no director. */
  currentBattleType = battleType.NONE;
  private readonly directors = new Map<battleType, BattleDirector>();
  private readonly events = new MessageEventData();

  async SetupAsync(onProgress?: (progress: number) => void): Promise<void> {
    copyTunables(DataCache.tables.TbGlobalParam.get(0)!);
    BattleTimer.instance.Setup();
    onProgress?.(0);
    await battleParts.shots?.Setup(this);
    await BattleMapManager.instance.SetupAsync(this.layer_map);
    onProgress?.(0.9);
    await battleParts.hud?.Setup(this);
    onProgress?.(1);
    this.makeDirectors();
    this.listen();
    BattleOptimize.instance.Setup();
  }

  /** At logout. The layers and the background stay for the next login. */
  Dispose(): void {
    for (const director of this.directors.values()) director.Dispose();
    this.directors.clear();
    this.events.clear();
    battleParts.hud?.Dispose();
    cCollider.inst.clear();
    this.currentBattleType = battleType.NONE;
  }

  override onDestroy(): void {
    this.events.clear();
    cCollider.inst.clear();
  }

  /** The director of the kind to keep isn't stopped: its next record takes over the running battle. */
  stop(onDone?: () => void, keepKind?: battleType): void {
    const kind = this.currentBattleType;
    this.resetBattleSpeed(kind);
    const done = (): void => {
      this.currentBattleType = battleType.NONE;
      onDone?.();
    };
    const skipped = kind === battleType.NONE || kind === keepKind;
    if (skipped) vemo.log.logBattle(`停止战斗被跳过 【${kind}】`);
    const director = this.directors.get(kind);
    if (skipped || !director) return done();
    director.Stop(() => {
      director.Dispose();
      done();
    });
  }

  pause(cameraOff = false, cancelResultCheck = true): boolean {
    const paused = this.directors.get(this.currentBattleType)?.Pause(cancelResultCheck) ?? false;
    if (cameraOff) BCameraMgr.instance.SetCameraRootActive(false);
    return paused;
  }

  resume(): boolean {
    const resumed = this.directors.get(this.currentBattleType)?.Continue() ?? false;
    if (!resumed && this.currentBattleType === battleType.LONG) {
      vemo.log.logBattleError("恢复挂机战斗失败，直接重开挂机战斗！");
      this.ContinueTollgate_LONG();
    }
    BCameraMgr.instance.SetCameraRootActive(true);
    return resumed;
  }

  resetBattleSpeed(kind: battleType): void {
    BattleConst.BATTLE_SPEED = kind === battleType.LONG && battleModels.HookModel.speedUpDuration > 0 ? 2 : 1;
  }

  /** The idle battle is a map's, and goes on by itself when that map is entered. */
  ContinueTollgate_LONG(): void {}

  /** There is no opening story to play, so it is over at once. */
  PlayPlotNew(_plotTollgateId: number, onPlotEnded?: () => void, onComplete?: () => void): void {
    onPlotEnded?.();
    onComplete?.();
  }

  PlayPlotNewAsync(plotTollgateId: number, onPlotEnded?: () => void): Promise<void> {
    return new Promise((resolve) => this.PlayPlotNew(plotTollgateId, onPlotEnded, resolve));
  }

  private makeDirectors(): void {
    for (const kind of DIRECTED_KINDS) {
      const Director = directorClasses[kind];
      if (!Director || this.directors.has(kind)) continue;
      const director = new Director();
      this.directors.set(kind, director);
      director.Setup(this.node, this.layer_solider);
    }
  }

  private listen(): void {
    // A login that was given up while it loaded has no disposal.
    this.events.clear();
    const on = (events: readonly string[], react: () => void): void => {
      for (const event of events) this.events.on(event, react, this);
    };
    on([NetEvent.GameServerClosed, NetEvent.GameServerError], () => this.stop());
    on([NetEvent.GameServerDisconnect, NetEvent.GameServerReconnecting, EventMessage.GAME_EXIT], () => this.pause());
    on([NetEvent.GameServerConnected, EventMessage.GAME_ENTER], () => this.resume());
  }
}
