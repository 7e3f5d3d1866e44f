import { assetManager } from "../../engine/assets/AssetManager.ts";
import { output } from "../../engine/base/console.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { director } from "../../engine/core/Director.ts";
import { AudioClip } from "../../engine/sound/AudioClip.ts";
import { AudioSource } from "../../engine/sound/AudioSource.ts";
import { vemo } from "../vemo.ts";

/**
 * Seconds for which the first track of a game lets all else load before it: it is by far the largest file, and what is seen
 * matters more.
 */
const COURTESY = 3;

/** The background music: one track at a time, and only its clip stays in memory. */
export class AudioMusic extends AudioSource {
  /** Called whenever the music falls silent, at its end as well as by a pause. */
  onComplete: (() => void) | null = null;
  /** Path of the clip that the channel holds. */
  private path = "";
  /** The track asked for last, as long as it hasn't arrived and nobody has stopped the music. */
  private awaited = "";
  private begin: (() => void) | undefined;
  private waited = 0;
  private lastProgress = 0;
  private heard = false;

  /** Share of the track that has played, 0 to 1. */
  get progress(): number {
    if (this.duration > 0) this.lastProgress = this.currentTime / this.duration;
    return this.lastProgress;
  }
  set progress(value: number) {
    this.lastProgress = value;
    this.currentTime = value * this.duration;
  }

  load(path: string, onStarted?: () => void): void {
    this.awaited = path;
    this.waited = 0;
    this.begin = () => this.fetch(path, onStarted);
    if (!director.busy) this.fetchNext();
  }

  private fetchNext(): void {
    const { begin } = this;
    this.begin = undefined;
    begin?.();
  }

  private fetch(path: string, onStarted?: () => void): void {
    const isAwaited = (): boolean => this.awaited === path;
    vemo.res.loadWhile(isAwaited, path, AudioClip, (error, clip) => {
      if (!isAwaited()) {
        // Another track was chosen meanwhile, or none.
        if (clip && path !== this.path) vemo.res.release(path);
        return;
      }
      this.stop();
      if (this.path !== path) this.release();
      if (!clip) {
        output.error(error);
        this.clip = null;
        return;
      }
      this.awaited = "";
      this.path = path;
      this.clip = clip;
      onStarted?.();
      this.play();
    });
  }

  /** Silence, also for a track that is still on its way. */
  stopAudio(): void {
    this.awaited = "";
    this.begin = undefined;
    this.stop();
  }

  /** Gives the clip's memory back. What is heard of it plays on. */
  release(): void {
    if (this.path) vemo.res.release(this.path);
    this.path = "";
  }

  override update(seconds: number): void {
    this.waited += seconds;
    if (!assetManager.loading || this.waited > COURTESY) this.fetchNext();
    if (this.playing) {
      if (this.currentTime > 0) this.heard = true;
    } else if (this.heard) {
      this.heard = false;
      this.onComplete?.();
    }
  }

  override onDestroy(): void {
    this.awaited = "";
    super.onDestroy();
  }
}

registerComponents(AudioMusic);
