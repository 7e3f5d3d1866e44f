import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { JsonHelper } from "../storage/JsonHelper.ts";
import { vemo } from "../vemo.ts";
import { AudioEffect } from "./AudioEffect.ts";
import { AudioMusic } from "./AudioMusic.ts";

const STORAGE_KEY = "game_audio";

/** Makes the phone shake where the host can. */
export interface Vibration {
  /** 0 or less is light, 1 medium, 2 heavy. */
  short(strength: number): void;
  long(): void;
}

/**
 * All sound of the game, on three channels, with the player's switches and volumes. They belong to the device, not to a
 * role. A change is heard at once, but only `save` keeps it.
 */
export class AudioManager extends Component {
  /** The SDK facade lives above the framework and puts itself here. */
  static vibration: Vibration | undefined;

  music!: AudioMusic;
  effect!: AudioEffect;
  battleEffect!: AudioEffect;
  /** Whether the phone and the screen may shake. */
  switch_shake = true;
  private volume = { music: 1, effect: 1 };
  private on = { music: true, effect: true, battle: true };
  /** The stored record, with members that other versions of the client may have written. */
  private record: Record<string, unknown> = {};

  load(): void {
    this.music = this.node.getComponent(AudioMusic) ?? this.node.addComponent(AudioMusic);
    this.effect = this.node.getComponent(AudioEffect) ?? this.node.addComponent(AudioEffect);
    this.battleEffect = this.node.addComponent(AudioEffect);
    const text = vemo.storage.get(STORAGE_KEY, "", false);
    if (text) this.read(text);
  }

  save(): void {
    Object.assign(this.record, {
      volume_music: this.volume.music,
      volume_effect: this.volume.effect,
      switch_music: this.on.music,
      switch_effect: this.on.effect,
      SwitchShake: this.switch_shake,
    });
    vemo.storage.set(STORAGE_KEY, this.record, false);
  }

  get volumeMusic(): number {
    return this.volume.music;
  }
  set volumeMusic(value: number) {
    this.volume.music = this.music.volume = value;
  }
  get volumeEffect(): number {
    return this.volume.effect;
  }
  set volumeEffect(value: number) {
    this.volume.effect = this.effect.volume = value;
  }

  get switchMusic(): boolean {
    return this.on.music;
  }
  set switchMusic(value: boolean) {
    this.on.music = value;
    if (!value) this.music.stopAudio();
  }
  get switchEffect(): boolean {
    return this.on.effect;
  }
  set switchEffect(value: boolean) {
    this.on.effect = value;
    if (!value) this.effect.stop();
  }
  get switch_battleSound(): boolean {
    return this.on.battle;
  }
  set switch_battleSound(value: boolean) {
    this.on.battle = value;
    this.battleEffect.volume = value ? 1 : 0;
  }

  get progressMusic(): number {
    return this.music.progress;
  }
  set progressMusic(value: number) {
    this.music.progress = value;
  }

  playMusic(path: string, onStarted?: () => void): void {
    if (this.on.music) this.music.load(path, onStarted);
  }
  playerMusicLoop(path: string): void {
    if (!this.on.music) return;
    this.music.loop = true;
    this.music.load(path);
  }
  setMusicComplete(callback: (() => void) | null): void {
    this.music.onComplete = callback;
  }

  playOneShoot(path: string): void {
    if (this.on.effect) this.effect.load(path);
  }
  playOneShootForBattle(path: string, volumeScale = 1): void {
    if (this.on.effect && this.on.battle) this.battleEffect.load(path, undefined, volumeScale);
  }

  pauseAll(): void {
    if (this.on.music) this.music.pause();
    if (this.on.effect) this.effect.pause();
  }
  resumeAll(): void {
    if (this.on.music) this.music.play();
    if (this.on.effect) this.effect.play();
  }
  stopAll(): void {
    this.music.stopAudio();
    this.effect.stop();
  }
  /** The battle's sounds stay loaded: the next battle needs them again. */
  releaseAll(): void {
    this.music.release();
    this.effect.release();
  }

  vibrate(strength = 0): void {
    if (this.switch_shake) AudioManager.vibration?.short(strength);
  }
  vibrateLong(): void {
    if (this.switch_shake) AudioManager.vibration?.long();
  }

  private read(text: string): void {
    this.record = recordOf(text);
    const { volume_music, volume_effect, switch_music, switch_effect, SwitchShake } = this.record;
    this.volumeMusic = typeof volume_music === "number" ? volume_music : 1;
    this.volumeEffect = typeof volume_effect === "number" ? volume_effect : 1;
    this.on.music = switch_music !== false;
    this.on.effect = switch_effect !== false;
    this.switch_shake = SwitchShake !== false;
    this.battleEffect.volume = 1;
  }
}

/** What isn't a stored record counts as an empty one. */
function recordOf(text: string): Record<string, unknown> {
  try {
    const record = JsonHelper.ToObject<unknown>(text);
    return typeof record === "object" && record !== null ? (record as Record<string, unknown>) : {};
  } catch {
    return {};
  }
}

registerComponents(AudioManager);
