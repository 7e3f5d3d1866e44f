import type { SpriteFrame } from "../../../engine/assets/Asset.ts";
import { output } from "../../../engine/base/console.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import type { SeqParam } from "../battleView.ts";
import type { SeqAnimRunner } from "./SeqAnimRunner.ts";

/** The pictures of one folder, kept as long as it lives, and the runners that play them. */
export class SeqRefData {
  /** Some pictures were lost on the way: the next who plays it has them asked for again. */
  hasHoles = false;
  /** Its runners hold the same list. */
  private frames: SpriteFrame[] = [];
  private isLoaded = false;
  private isReleased = false;
  private readonly waiting: (() => void)[] = [];
  /** Replaced, never changed: runners come and go while the update walks them. */
  private runners: readonly SeqAnimRunner[] = [];

  constructor(
    readonly key: string,
    private readonly recycle: (runner: SeqAnimRunner) => void,
  ) {}

  findRunner(params: Partial<SeqParam>): SeqAnimRunner | undefined {
    return params.allowMixed ? this.runners.find((runner) => runner.canShare(params)) : undefined;
  }

  addRunner(runner: SeqAnimRunner): void {
    if (this.isLoaded) runner.SetFrames(this.frames);
    runner.onRecycle = this.removeRunner;
    this.runners = [...this.runners, runner];
  }

  readonly removeRunner = (runner: SeqAnimRunner): void => {
    if (!this.runners.includes(runner)) return Logger.logBattleError("移除驱动器失败");
    this.runners = this.runners.filter((other) => other !== runner);
    this.recycle(runner);
  };

  /** Runs when the loading is over, however it went. */
  addSFCompleteCallback(callback: () => void): void {
    if (this.isLoaded) callback();
    else this.waiting.push(callback);
  }

  doSFrameLoadComplete(frames: readonly SpriteFrame[]): void {
    if (this.isLoaded) return Logger.logBattleError(`发现序列帧资源重复的加载完成回调:${this.key}`);
    this.isLoaded = true;
    this.fill(frames);
    for (const runner of this.runners) runner.SetFrames(this.frames);
    for (const callback of this.waiting.splice(0)) callback();
  }

  /** In place of those that came before. */
  fill(frames: readonly SpriteFrame[]): void {
    if (this.isReleased) return;
    const before = this.frames.splice(0, this.frames.length, ...frames.map((frame) => frame.addRef()));
    for (const frame of before) frame.decRef();
  }

  doUpdate(dt: number): void {
    for (const runner of this.runners) if (!this.isReleased) runner.DoUpdate(dt);
  }

  dispose(): void {
    const { runners, frames } = this;
    this.isReleased = true;
    this.runners = this.frames = [];
    for (const frame of frames) frame.decRef();
    for (const runner of runners) this.recycle(runner);
  }

  dump(): void {
    output.log(this.runners, `[${this.key}]驱动器数量：${this.runners.length}`);
  }
}
