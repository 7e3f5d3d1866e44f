import { output } from "../../engine/base/console.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { AudioClip } from "../../engine/sound/AudioClip.ts";
import { AudioSource } from "../../engine/sound/AudioSource.ts";
import { vemo } from "../vemo.ts";

/** Short sounds over each other. Their clips stay loaded, since the same few are heard all the time. */
export class AudioEffect extends AudioSource {
  readonly effects = new Map<string, AudioClip>();
  /** Rises with every stop: a sound that was asked for before it comes too late. */
  private stops = 0;

  load(path: string, onPlayed?: () => void, volumeScale = 1): void {
    if (!path) return;
    const play = (clip: AudioClip): void => {
      this.playOneShot(clip, volumeScale);
      onPlayed?.();
    };
    const cached = this.effects.get(path);
    if (cached) return play(cached);
    const stops = this.stops;
    vemo.res.load(path, AudioClip, (error, clip) => {
      if (!clip) {
        output.error(error);
        return;
      }
      if (!this.isValid) return;
      this.effects.set(path, clip);
      if (stops === this.stops) play(clip);
    });
  }

  override stop(): void {
    this.stops++;
    super.stop();
  }

  release(): void {
    for (const path of this.effects.keys()) vemo.res.release(path);
    this.effects.clear();
  }
}

registerComponents(AudioEffect);
