import { globalParam } from "../../config/globalParam.ts";
import { Node } from "../../engine/core/Node.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import { UIModuleEvent, UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import type { SoliderMgr } from "../directors/SoliderMgr.ts";
import { cCollider } from "../rules/collision/cCollider.ts";
import { BCameraMgr } from "../world/BCameraMgr.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { MapEnum } from "../world/mapKinds.ts";
import { BattleConst, copyTunables } from "./BattleConst.ts";
import { BattleEntries } from "./BattleEntries.ts";
import { BattleMapManager } from "./BattleMapManager.ts";
import { BattleOptimize } from "./BattleOptimize.ts";
import { BattleTimer } from "./BattleTimer.ts";
import { battleType } from "./battleKinds.ts";
import { battleModels } from "./battleModels.ts";
import {
  type BattleDirector,
  battleParts,
  DIRECTED_KINDS,
  type DirectorParam,
  directorClasses,
} from "./battleParts.ts";
import type { ClientVideo } from "./records.ts";

interface Playback {
  readonly kind: battleType;
  readonly record: ClientVideo;
  readonly extra: DirectorParam;
}

const LOG_NAMES: Partial<Record<battleType, string>> = { [battleType.MULTI_BOSS]: "WORLD_BOSS" };

/**
 * The battle's root with its layers. At every login it sets up what all fights stand on, and it passes the ups and downs of
 * the connection and the application on to the director that plays, if one does.
 */
export class BattleManager extends BattleEntries {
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
  /** A director takes its time to stop. These wait for that. */
  private isStopping = false;
  private next: Playback | undefined;
  private readonly awaitingStop: (() => void)[] = [];

  /** The units of the director that plays. */
  get soliderMgr(): SoliderMgr | undefined {
    return this.directors.get(this.currentBattleType)?.soliderManager;
  }

  async SetupAsync(onProgress?: (progress: number) => void): Promise<void> {
    copyTunables(globalParam());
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
    this.isStopping = false;
    this.next = undefined;
    this.awaitingStop.length = 0;
    this.events.clear();
    battleParts.hud?.Dispose();
    cCollider.inst.clear();
    this.currentBattleType = battleType.NONE;
  }

  override onDestroy(): void {
    this.events.clear();
    cCollider.inst.clear();
  }

  /** A battle of another kind is stopped first. Of the records that come while that lasts, the newest is played. */
  play(kind: battleType, record: ClientVideo | undefined, extra?: DirectorParam): void {
    if (!record) return vemo.log.logBattleError("play cReport is null!");
    vemo.log.logBattle2(record, `Try Play ClientVideo [${kind}]`);
    this.next = { kind, record, extra };
    this.halt(undefined, kind);
  }

  /** Brings the idle battle back. The director of the kind to keep isn't stopped: its next record takes over. */
  stop(onDone?: () => void, keepKind?: battleType): void {
    this.next = undefined;
    this.halt(onDone, keepKind);
  }

  /** The directors' map is being left. If a director still plays, it has lost its field. */
  leaveField(): void {
    if (this.currentBattleType !== battleType.NONE) this.stop();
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

  /** The idle battle goes on beneath a window that hides it, but isn't heard there. Any other fight is shown by its window. */
  updateSound(): void {
    const isHidden = BMapMgr.instance.IsMap(MapEnum.HANGUP) && UIModuleManager.isScreenCovered;
    vemo.audio.switch_battleSound = !isHidden;
  }

  /** The idle battle is a map's, and goes on by itself when that map is entered. */
  ContinueTollgate_LONG(): void {}

  /** Until the logout this director plays the kind. */
  appoint(kind: battleType, director: BattleDirector): void {
    this.directors.get(kind)?.Dispose();
    this.directors.set(kind, director);
    director.Setup(this.node, this.layer_solider);
  }

  private halt(onDone: (() => void) | undefined, keepKind: battleType | undefined): void {
    const kind = this.currentBattleType;
    this.resetBattleSpeed(kind);
    if (onDone) this.awaitingStop.push(onDone);
    if (this.isStopping) return;
    const skipped = kind === battleType.NONE || kind === keepKind;
    if (skipped) vemo.log.logBattle(`停止战斗被跳过 【${kind}】`);
    const director = this.directors.get(kind);
    if (skipped || !director) return this.onHalted(false);
    this.isStopping = true;
    director.Stop(() => {
      director.Dispose();
      this.onHalted(true);
    });
  }

  private onHalted(hasStopped: boolean): void {
    const { next } = this;
    const awaiting = this.awaitingStop.splice(0);
    this.next = undefined;
    this.isStopping = false;
    this.currentBattleType = battleType.NONE;
    const maps = BMapMgr.instance;
    const goesOn = next && this.directors.has(next.kind);
    if (hasStopped && !goesOn && maps.currentMap?.type === MapEnum.Director) maps.ChangeMapEnum(MapEnum.HANGUP);
    if (next) this.begin(next);
    for (const onDone of awaiting) onDone();
  }

  private begin({ kind, record, extra }: Playback): void {
    this.resetBattleSpeed(kind);
    const director = this.directors.get(kind);
    if (director) this.takeField();
    if (kind === battleType.NONE || kind === battleType.HANG_UP)
      return vemo.log.logBattleError(`播放战斗类型错误 ${kind}`);
    vemo.log.logBattle(`Play ${LOG_NAMES[kind] ?? battleType[kind].replace("COPY", "Copy")} ClientVideo [${kind}]`);
    // Before `Play`, whose first units may already ask for their manager.
    this.currentBattleType = kind;
    BCameraMgr.instance.SetCameraRootActive(true);
    BattleOptimize.instance.isPlaying = true;
    director?.registerEvent();
    void director?.Play(record, extra);
  }

  /** Leaving a map releases what its fight has loaded. From one director to the next the map stays, and that is done here. */
  private takeField(): void {
    const maps = BMapMgr.instance;
    if (!maps.IsMap(MapEnum.Director)) return maps.ChangeMapEnum(MapEnum.Director);
    battleParts.shots?.ClearAllItems();
    battleParts.shots?.releaseAssets();
    vemo.audio.releaseAll();
    battleParts.releaseSequenceFrames?.();
    // The next battle may have the same place, and then asks for no tune.
    BattleMapManager.instance.PlayMapMusic();
  }

  private makeDirectors(): void {
    for (const kind of DIRECTED_KINDS) {
      const Director = directorClasses[kind];
      if (Director && !this.directors.has(kind)) this.appoint(kind, new Director());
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
    // A window is announced just before it lies on its layer.
    on([UIModuleEvent.OpenUI, UIModuleEvent.CloseUI], () => this.scheduleOnce(() => this.updateSound()));
  }
}
