import type { SpriteFrame } from "../../../engine/assets/Asset.ts";
import type { Sprite } from "../../../engine/draw/Sprite.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import type { SeqParam } from "../battleView.ts";

const DEFAULT_SAMPLING = 4;
const DEFAULT_SPEED = 2;
/** Beyond any interval, so that the first update shows the first picture. */
const DUE = 999;
/** A loop that nobody shows waits so long for the next crowd. */
const UNUSED_SECONDS = 30;

/** One clock for all the sprites that show the same clip in step. */
export class SeqAnimRunner {
  key = "";
  isValid = false;
  /** Gives it back to its asset. */
  onRecycle: ((runner: SeqAnimRunner) => void) | undefined;
  private frames: readonly SpriteFrame[] = [];
  private allowMixed = true;
  private isLoop = false;
  private sampling = DEFAULT_SAMPLING;
  private speed = DEFAULT_SPEED;
  private index = -1;
  private clock = DUE;
  private unusedFor = 0;
  private readonly sprites = new Set<Sprite>();
  private callbacks: (() => void)[] = [];
  /** Counts its disposals: a callback may release it, and even start it again for another clip. */
  private life = 0;

  Setup(key: string): void {
    this.key = key;
  }

  SetFrames(frames: readonly SpriteFrame[]): void {
    if (this.frames.length > 0) Logger.logBattleError("请勿重复SetFrames");
    else this.frames = frames;
  }

  SetParamAndPlay({ loop = false, sampling, speed, allowMixed = true }: Partial<SeqParam>): void {
    this.allowMixed = allowMixed;
    this.isLoop = loop;
    this.sampling = sampling || DEFAULT_SAMPLING;
    this.speed = speed || DEFAULT_SPEED;
    this.index = -1;
    this.clock = DUE;
    this.unusedFor = 0;
    this.isValid = true;
  }

  canShare({ loop, sampling, speed }: Partial<SeqParam>): boolean {
    return (
      this.isValid && this.allowMixed && loop === this.isLoop && sampling === this.sampling && speed === this.speed
    );
  }

  Add(sprite: Sprite): void {
    this.sprites.add(sprite);
    this.unusedFor = 0;
  }

  /** The sprite keeps its picture. */
  Remove(sprite: Sprite): void {
    this.sprites.delete(sprite);
  }

  Clear(): void {
    this.sprites.clear();
  }

  /** Runs once, at the end of the cycle that is under way. */
  AddAnimCompleteCallback(callback: () => void): void {
    this.callbacks.push(callback);
  }

  DoUpdate(dt: number): void {
    if (!this.isValid) return;
    const { life, frames } = this;
    this.clock += dt * this.speed;
    if (this.clock >= 1 / this.sampling) {
      // The spare time is dropped: after a long frame the clip goes on where it was.
      this.clock = 0;
      this.index++;
    }
    const frame = frames[this.index];
    if (frame) this.show(frame);
    if (frames.length > 0 && this.index >= (this.isLoop ? frames.length - 1 : frames.length)) {
      this.index = -1;
      this.isValid = this.isLoop;
      this.complete();
      if (life !== this.life) return;
    }
    if (this.isLoop && this.sprites.size === 0) this.unusedFor += dt;
    if (this.isValid && this.unusedFor <= UNUSED_SECONDS) return;
    this.Clear();
    this.onRecycle?.(this);
  }

  /** Its sprites lose their pictures, and whoever still waits is told. */
  Dispose(): void {
    this.life++;
    this.isValid = false;
    for (const sprite of this.sprites) if (sprite.isValid) sprite.spriteFrame = null;
    this.Clear();
    this.key = "";
    this.frames = [];
    this.onRecycle = undefined;
    this.complete();
  }

  private show(frame: SpriteFrame): void {
    for (const sprite of this.sprites) {
      if (!sprite.isValid) this.Remove(sprite);
      else if (sprite.spriteFrame !== frame) sprite.spriteFrame = frame;
    }
  }

  private complete(): void {
    const { callbacks } = this;
    if (callbacks.length === 0) return;
    this.callbacks = [];
    for (const callback of callbacks) callback();
  }
}
