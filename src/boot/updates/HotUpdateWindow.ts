/*
 * Turns the events of an update into a label, a progress bar and a version text. startHotUpdate
 * hands Hot a set of callbacks: a found update is downloaded at once in the local network and
 * after a question elsewhere, a failure waits and checks again, and success restarts the game.
 * onDone is called only when no update is to be made, so the caller goes on loading from there.
 */
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { tween } from "../../engine/tween/index.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import type { UpdateProgress } from "../../platform/native/NativeApp.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { askWhenItCosts } from "./askToUpdate.ts";
import { Hot } from "./Hot.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.HotUpdateTextUpdate]: string;
    /** 0 to 1. */
    [GameEvent.HotUpdatePercentUpdate]: number;
  }
}

/**
 * Keys into the language table; textOf looks them up at the moment of showing.
 */
enum Text {
  checking = 900020610,
  downloading = 900020611,
  found = 900020612,
  failed = 900020613,
  done = 900020614,
  title = 900020615,
  mobileNetwork = 900020616,
}

/** Seconds. */
export const RESTART_PAUSE = 1;
export const CHECK_PAUSE = 3;

export class HotUpdateView extends viewOf("HotUpdateView", {
  LoadingProgress: ProgressBar,
  /** A glow that turns on the bar. */
  effect: Node,
  LoadingPrecLabel: Label,
  versionLabel: Label,
}) {}

/** Shows how the client's code is updated. Where it can't be, loading goes on at once. */
export class HotUpdateController extends UIController<HotUpdateView> {
  private readonly hot = new Hot();

  override OnInit(): void {
    super.OnInit();
    this.say(Text.checking);
    // One full turn each half second without end, so it has to be stopped when the window is
    // disposed of.
    const turning = tween(this.view.effect).by(0.5, { angle: -360 }).repeatForever().start();
    this.onDispose(() => {
      turning.stop();
      this.hot.stop();
    });
  }

  /**
   * Other code can set the label and the bar through these two events, without holding the window.
   */
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.HotUpdateTextUpdate, (_event, text) => {
      this.view.LoadingPrecLabel.string = text;
    });
    this.hear(GameEvent.HotUpdatePercentUpdate, (_event, part) => {
      this.view.LoadingProgress.progress = part;
    });
  }

  startHotUpdate(onDone: () => void): void {
    if (!SdkManager.instance.getHotUpdate()) return onDone();
    this.hot.init({
      onVersionInfo: ({ local }) => {
        this.view.versionLabel.string = local;
      },
      onNeedToUpdate: () => {
        this.say(Text.found);
        const words = { titleText: textOf(Text.title), contentText: textOf(Text.mobileNetwork) };
        askWhenItCosts(words, () => this.hot.hotUpdate());
      },
      onNoNeedToUpdate: onDone,
      onUpdateProgress: (progress) => this.showProgress(progress),
      onUpdateFailed: () => {
        this.say(Text.failed);
        // Hot drops its listener on a failure; checkUpdate sets it again, so the next result is
        // heard.
        this.scheduleOnce(() => this.hot.checkUpdate(), CHECK_PAUSE);
      },
      onUpdateSucceed: () => {
        this.view.LoadingProgress.progress = 1;
        this.say(Text.done);
        this.scheduleOnce(() => SdkManager.instance.restartGame(), RESTART_PAUSE);
      },
    });
  }

  /**
   * The label is written first, as its text copes with a percent that is NaN; the bar then keeps
   * its last value. The bar counts files, so 3 of 4 files give 0.75 whatever the bytes say.
   */
  private showProgress(progress: UpdateProgress): void {
    this.view.LoadingPrecLabel.string = progressText(progress);
    if (Number.isNaN(progress.percent)) return;
    this.view.LoadingProgress.progress = progress.downloadedFiles / progress.totalFiles;
  }

  private say(text: Text): void {
    this.view.LoadingPrecLabel.string = textOf(text);
  }
}

const textOf = (text: Text): string => LocalizationManager.instance.get(text);

/**
 * While the total is still 0 there is no size to show, so the checking text stands in. A NaN
 * percent counts as 0.
 */
function progressText({ downloadedBytes, totalBytes, percent }: UpdateProgress): string {
  if (totalBytes === 0) return textOf(Text.checking);
  const part = Math.floor(100 * (percent || 0));
  return `${textOf(Text.downloading)}${sizeText(downloadedBytes)}/${sizeText(totalBytes)} (${part}%)`;
}

const MEGABYTE = 1_048_576;

/**
 * Kilobytes are rounded up, so even a single byte shows as 1K: 1536 bytes give 2K, and 1572864
 * give 1.5M.
 */
export const sizeText = (bytes: number): string =>
  bytes < MEGABYTE ? `${Math.ceil(bytes / 1024)}K` : `${(bytes / MEGABYTE).toFixed(1)}M`;

export class ProxyHotUpdate extends proxyOf({
  view: HotUpdateView,
  controller: HotUpdateController,
  prefab: "initialize/uiprefab/HotUpdateView",
  close: "destroyRelease",
}) {}
