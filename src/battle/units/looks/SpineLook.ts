/*
 * Shows a unit with a single skeleton, whose data is loaded on demand and whose clips run on track
 * 0. A new load or a dispose outdates earlier loads through a counter. Each play replaces the
 * completion notice, which reaches its caller through one shared listener.
 */
import { output } from "../../../engine/base/console.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../../engine/skeleton/SkeletonData.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { SoliderAnimType } from "../ISolider.ts";
import type { Look, Notice } from "./Look.ts";

const MIX_SECONDS = 0.1;

/** One skeleton. */
export class SpineLook implements Look {
  readonly spine: Skeleton | null;
  private request = 0;
  private onComplete: Notice = undefined;

  constructor(role: Node) {
    this.spine = role.getComponent(Skeleton);
  }

  get canPlay(): boolean {
    return this.isSeen;
  }
  get isSeen(): boolean {
    return Boolean(this.spine?.skeletonData);
  }

  load(path: string, onLoaded: Notice): void {
    // If load is called twice, the calls hold 1 and 2; when the data of the first arrives, 1 no
    // longer equals 2 and it is dropped.
    const request = ++this.request;
    const isWanted = (): boolean => request === this.request;
    vemo.res.loadWhile(isWanted, path, SkeletonData, (_error, data) => {
      const { spine } = this;
      if (!isWanted()) return;
      if (!data) return output.error(`Spine为【${path}】的资源不存在`);
      if (!spine?.isValid) return Logger.logBattleError("Spine角色加载错误");
      spine.skeletonData = data;
      // Mixing is set per direction, so going back from attack to idle needs its own entry.
      spine.setMix(SoliderAnimType.Idle, SoliderAnimType.Attack, MIX_SECONDS);
      spine.setMix(SoliderAnimType.Attack, SoliderAnimType.Idle, MIX_SECONDS);
      onLoaded?.();
    });
  }

  play(name: string, speed: number, loop: boolean, onComplete: Notice, onEnd: Notice): void {
    const { spine } = this;
    if (!spine?.skeletonData) {
      // Whoever waits for the clip must go on without it.
      onComplete?.();
      onEnd?.();
      return;
    }
    if (!name) return spine.clearTrack(0);
    // Without a new onEnd, the listener from an earlier play stays in place.
    if (onEnd) spine.listeners.end = onEnd;
    this.onComplete = onComplete;
    spine.listeners.complete = this.completed;
    spine.timeScale = speed;
    spine.playAnimation(0, name, loop);
  }

  private readonly completed = (): void => {
    // Reset before the notice goes out: the notice may start another clip at its own speed, which
    // a later reset would undo.
    if (this.spine) this.spine.timeScale = 1;
    this.onComplete?.();
  };

  lengthOf(name: string): number {
    return this.spine?.findAnimation(name)?.duration ?? 0;
  }

  dispose(): void {
    this.request++;
    if (!this.spine) return;
    // Listeners go before the data, so that clearing the skeleton tells nobody of an ended clip.
    this.spine.listeners.end = this.spine.listeners.complete = undefined;
    this.spine.skeletonData = null;
  }
}
