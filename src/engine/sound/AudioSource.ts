import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { AudioClip } from "./AudioClip.ts";
import { soundOutput, type Voice } from "./SoundOutput.ts";

interface Effect {
  voice: Voice;
  scale: number;
}

/** A channel: one clip that can be paused, and any number of short sounds over it. A node may have several. */
export class AudioSource extends Component {
  playOnAwake = false;
  private _clip: AudioClip | null = null;
  private _volume = 1;
  private _loop = false;
  private voice: Voice | undefined;
  /** Where the clip goes on when it isn't playing. */
  private resumeAt = 0;
  private oneShots: Effect[] = [];

  get clip(): AudioClip | null {
    return this._clip;
  }
  set clip(value: AudioClip | null) {
    if (value === this._clip) return;
    this.silence();
    this.resumeAt = 0;
    this._clip = value;
  }

  /** 0 to 1; short sounds under way follow it. */
  get volume(): number {
    return this._volume;
  }
  set volume(value: number) {
    this._volume = Math.max(0, Math.min(1, value));
    if (this.voice) this.voice.volume = this._volume;
    for (const { voice, scale } of this.oneShots) voice.volume = this._volume * scale;
  }

  get loop(): boolean {
    return this._loop;
  }
  set loop(value: boolean) {
    this._loop = value;
    if (this.voice) this.voice.loop = value;
  }

  get playing(): boolean {
    return this.voice?.playing ?? false;
  }

  get duration(): number {
    return this._clip?.duration ?? 0;
  }

  /** Seconds into the clip; after its end it is back at 0. */
  get currentTime(): number {
    if (!this.voice) return this.resumeAt;
    return this.voice.playing ? this.voice.time : 0;
  }
  set currentTime(value: number) {
    const wasPlaying = this.playing;
    this.silence();
    this.resumeAt = Math.max(0, Math.min(value, this.duration));
    if (wasPlaying) this.play();
  }

  /** Starts the clip, or goes on where it was paused. */
  play(): void {
    if (!this._clip || this.playing) return;
    const time = this.currentTime < this.duration ? this.currentTime : 0;
    this.voice = soundOutput.play(this._clip.sound, { volume: this._volume, loop: this._loop, time, brief: false });
  }

  pause(): void {
    this.resumeAt = this.currentTime;
    this.silence();
  }

  /** Back to the beginning, and no short sound rings on. */
  stop(): void {
    this.silence();
    this.resumeAt = 0;
    for (const { voice } of this.oneShots) voice.stop();
    this.oneShots = [];
  }

  /** Plays a short sound once, whatever else is playing. */
  playOneShot(clip: AudioClip, volumeScale = 1): void {
    this.oneShots = this.oneShots.filter(({ voice }) => voice.playing);
    const options = { volume: this._volume * volumeScale, loop: false, time: 0, brief: true };
    this.oneShots.push({ voice: soundOutput.play(clip.sound, options), scale: volumeScale });
  }

  override onEnable(): void {
    if (this.playOnAwake) this.play();
  }
  override onDisable(): void {
    this.pause();
  }
  override onDestroy(): void {
    this.stop();
  }

  private silence(): void {
    this.voice?.stop();
    this.voice = undefined;
  }
}

registerComponents(AudioSource);
