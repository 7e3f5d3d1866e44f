/*
 * Brings the client up in two stages. onLoad starts a warning timer and asks for the settings;
 * loadConfig repeats the request until they are complete, then fills the hub from them and calls
 * init and run. The hooks for a subclass run inside that sequence, so they can rely on the hub.
 * Afterwards the application's hide and show events stop and restart timers, audio and frames as a
 * pair, and a message tells the game about each.
 */
import { JsonAsset } from "../../engine/assets/Asset.ts";
import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { ApplicationEvent, application } from "../../engine/core/application.ts";
import { Component } from "../../engine/core/Component.ts";
import { director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import { host } from "../../platform/Host.ts";
import { AudioManager } from "../audio/AudioManager.ts";
import "../components.ts";
import { EventMessage } from "../events/GameEvent.ts";
import { GUI } from "../layers/GUI.ts";
import { LayerManager } from "../layers/LayerManager.ts";
import { persistNode } from "../persist.ts";
import { BuildTimeConstants } from "../settings/Config.ts";
import { GameConfig, isComplete } from "../settings/GameConfig.ts";
import { GameQueryConfig } from "../settings/GameQueryConfig.ts";
import { TimerManager } from "../timers/TimerManager.ts";
import { vemo, version } from "../vemo.ts";
import { GameTimeManager } from "./GameTimeManager.ts";

const CONFIG = "config";
/** Milliseconds until the settings are asked for again. */
const RETRY = 3000;
/** And until the player is told why nothing happens. */
const SILENCE = 5000;

/** Brings the framework up: it reads the settings, completes the hub and follows the application's events. */
export class Root extends Component {
  /**
   * Static, so it outlives the instance: a second Root returns from onLoad at once, without a
   * request or a listener.
   */
  private static started = false;

  /** The game layer, and the node of the twelve interface layers. */
  game!: Node;
  /**
   * init() uses both nodes unchecked, so they must be assigned before the settings arrive.
   */
  gui!: Node;
  /**
   * Set first thing in init(), so initGui() and the later hooks can already use it.
   */
  persistRootNode!: Node;

  /** For a test that starts the client again. */
  static reset(): void {
    Root.started = false;
  }

  override onLoad(): void {
    // The entry scene may be loaded again; the framework comes up once.
    if (Root.started) return;
    Root.started = true;
    output.log(`vemo framework ${version}`);
    const now = new Date(clock.date());
    output.log(`Vemo初始化开始 ${now.getMinutes()}:${now.getSeconds()}:${now.getMilliseconds()}`);
    // Stays disabled until loadConfig() has complete settings.
    this.enabled = false;
    // This one timer is handed on through every retry, so the five seconds count from the start
    // and not from the latest attempt.
    this.loadConfig(clock.after(SILENCE, () => host.showTrouble(true)));
  }

  /** Called once `vemo.gui` is there. */
  protected initGui(): void {}
  protected initEcsSystem(): void {}
  /** Called at the end of the start-up. */
  protected run(): void {}

  private loadConfig(trouble: ClockTimer): void {
    vemo.res.load(CONFIG, JsonAsset, (error) => {
      const settings = vemo.res.get(CONFIG, JsonAsset)?.json;
      // The content decides, not the error: a file that loads but lacks a part is retried just
      // like one that fails to load.
      if (!isComplete(settings)) {
        output.error("The client can't start without its settings:", error?.message ?? "they lack a part");
        // Let go before the retry, so that the next attempt doesn't get the incomplete asset
        // again.
        vemo.res.release(CONFIG);
        // The network may be back in a moment.
        clock.after(RETRY, () => this.isValid && this.loadConfig(trouble));
        return;
      }
      trouble.cancel();
      // Cancelling helps only while the timer is pending; if the warning is already showing, this
      // takes it down.
      host.showTrouble(false);
      vemo.config.btc = new BuildTimeConstants();
      vemo.config.query = new GameQueryConfig();
      const game = new GameConfig(settings);
      vemo.config.game = game;
      vemo.http.server = game.httpServer;
      vemo.http.timeout = game.httpTimeout;
      // From here on the storage encrypts its entries, so this has to come before init() and
      // run(), whose code may read or write them.
      vemo.storage.init(game.localDataKey, game.localDataIv);
      director.frameRate = game.frameRate;
      this.enabled = true;
      this.init();
      this.run();
    });
  }

  private init(): void {
    this.persistRootNode = persistNode("PersistRootNode");
    vemo.audio = this.persistRootNode.addComponent(AudioManager);
    vemo.audio.load();
    vemo.timer = this.persistRootNode.addComponent(TimerManager);
    vemo.game = new GameTimeManager(this.game);
    vemo.gui = new LayerManager(this.gui);
    this.initGui();
    this.initEcsSystem();
    // Passing this as the target, even with the arrow functions below, lets onDestroy() remove all
    // of these listeners with one call.
    application.on(ApplicationEvent.show, this.onShow, this);
    application.on(ApplicationEvent.hide, this.onHide, this);
    const fit = this.gui.addComponent(GUI);
    if (!host.flags.mobile) {
      application.on(ApplicationEvent.resize, () => this.onResize(fit), this);
      application.on(ApplicationEvent.fullScreenChange, () => vemo.log.logView("【系统】游戏全屏显示"), this);
    }
    application.on(ApplicationEvent.orientationChange, () => vemo.log.logView("【系统】游戏旋转屏幕"), this);
  }

  override onDestroy(): void {
    application.offTarget(this);
  }

  private onShow(): void {
    vemo.log.logView("【系统】游戏前台显示");
    vemo.timer.load();
    vemo.audio.resumeAll();
    director.resume();
    // Sent last, when timers, audio and frames are running again for whoever listens.
    vemo.message.dispatchEvent(EventMessage.GAME_ENTER);
  }

  /**
   * Mirrors onShow(): the timers saved here are loaded there, and GAME_EXIT goes out when the
   * director is already paused.
   */
  private onHide(): void {
    vemo.log.logView("【系统】游戏切到后台");
    vemo.timer.save();
    vemo.audio.pauseAll();
    director.pause();
    vemo.message.dispatchEvent(EventMessage.GAME_EXIT);
  }

  private onResize(fit: GUI): void {
    vemo.log.logView("【系统】游戏画布尺寸变化");
    fit.resize();
    vemo.message.dispatchEvent(EventMessage.GAME_RESIZE);
  }
}
