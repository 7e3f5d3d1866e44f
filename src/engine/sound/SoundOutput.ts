import type { Sound } from "../assets/AssetSource.ts";
import { clock } from "../base/clock.ts";

/** What makes sounds heard. The browser's plays them; a host without sound, and every test, only keeps their time. */
export interface SoundOutput {
  play(sound: Sound, options: PlayOptions): Voice;
}

export interface PlayOptions {
  volume: number;
  loop: boolean;
  /** Seconds into the sound at which it begins. */
  time: number;
  /** Worthless when late: left out while the host doesn't let anything be heard yet. */
  brief: boolean;
}

/** One sound while it is heard. */
export interface Voice {
  volume: number;
  loop: boolean;
  readonly time: number;
  /** Becomes false by itself at the end. */
  readonly playing: boolean;
  stop(): void;
}

export class SilentVoice implements Voice {
  volume: number;
  loop: boolean;
  private readonly start: number;
  private end: number | undefined;

  constructor(
    readonly sound: Sound,
    options: PlayOptions,
  ) {
    this.volume = options.volume;
    this.loop = options.loop;
    this.start = clock.now() / 1000 - options.time;
  }

  get time(): number {
    const passed = (this.end ?? clock.now() / 1000) - this.start;
    return this.loop ? passed % this.sound.duration : Math.min(passed, this.sound.duration);
  }
  get playing(): boolean {
    return this.end === undefined && (this.loop || this.time < this.sound.duration);
  }
  stop(): void {
    this.end ??= clock.now() / 1000;
  }
}

export class SilentSound implements SoundOutput {
  play(sound: Sound, options: PlayOptions): Voice {
    return new SilentVoice(sound, options);
  }
}

/** Remembers every sound that was started, for tests. */
export class RecordingSound implements SoundOutput {
  readonly voices: SilentVoice[] = [];

  play(sound: Sound, options: PlayOptions): Voice {
    const voice = new SilentVoice(sound, options);
    this.voices.push(voice);
    return voice;
  }

  /** What is heard now. */
  get heard(): SilentVoice[] {
    return this.voices.filter((voice) => voice.playing);
  }
}

export let soundOutput: SoundOutput = new SilentSound();

export function useSoundOutput(output: SoundOutput): void {
  soundOutput = output;
}
