import { output } from "../../../engine/base/console.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { BONE_SIZE, BoneField } from "../../../engine/skeleton/Pose.ts";
import type { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../../engine/skeleton/SkeletonData.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { FrameExecute } from "../../../framework/timers/FrameExecute.ts";
import { vemo } from "../../../framework/vemo.ts";
import { loopsByItself, type Notice } from "../../units/looks/Look.ts";

/** One of the five skeletons of a hero's figure. It shows what was asked for last, in whatever order things arrive. */
export class FigureSkeleton {
  /** Of what it shows or waits for. */
  path = "";
  private request = 0;
  private disposed = false;
  /** What new data begins with: a hero who is dressed on the march goes on walking. */
  private restingClip: string;

  constructor(
    readonly skeleton: Skeleton,
    firstClip: string,
  ) {
    this.restingClip = firstClip;
  }

  get node(): Node {
    return this.skeleton.node;
  }

  get hasData(): boolean {
    return this.skeleton.skeletonData !== null;
  }

  loadAnim(path: string, onDone?: () => void): void {
    this.empty();
    this.path = path;
    const { request, skeleton } = this;
    const show = (data: SkeletonData): void => {
      if (!skeleton.isValid) return Logger.logBattleError2(skeleton, "Spine角色加载错误");
      skeleton.skeletonData = data;
      skeleton.timeScale = 1;
      skeleton.playAnimation(0, this.restingClip, true);
      onDone?.();
    };
    // What is at hand takes the place of the old without a frame between.
    const atHand = vemo.res.get(path, SkeletonData);
    if (atHand && !atHand.hasHoles) return show(atHand);
    const isWanted = (): boolean => request === this.request;
    vemo.res.loadWhile(isWanted, path, SkeletonData, (_error, data) => {
      if (!isWanted()) return;
      if (data) show(data);
      else output.error(`Spine为【${path}】的资源不存在`);
    });
  }

  /** Begins in the next frame. Idling and walking loop whatever `loop` says; an empty name stops the clip. */
  playAnimation(name: string, speed = 1, loop = false, onComplete?: Notice): void {
    if (loopsByItself(name)) this.restingClip = name;
    FrameExecute.instance.delayExecute(() => {
      const { skeleton } = this;
      if (this.disposed || !skeleton.isValid || !this.hasData) return onComplete?.();
      if (!name) return skeleton.clearTrack(0);
      if (onComplete) {
        skeleton.listeners.complete = () => {
          skeleton.timeScale = 1;
          onComplete();
        };
      }
      skeleton.timeScale = speed;
      skeleton.playAnimation(0, name, loop || loopsByItself(name));
    });
  }

  /**
   * Lets a node follow the first bone with that name in its path. Answers how that bone is turned while the figure rests, for
   * what hangs on it to be turned against; nothing when there is no such bone.
   */
  bind(boneName: string, target: Node): number | undefined {
    const { skeleton } = this;
    const data = skeleton.skeletonData;
    const index = data?.bones.findIndex(({ path }) => path.includes(boneName)) ?? -1;
    if (!data || index < 0) return undefined;
    const others = skeleton.sockets.filter((socket) => socket.target !== target);
    skeleton.sockets = [...others, { path: data.bones[index]!.path, target }];
    let angle = 0;
    for (let bone = index; bone >= 0; bone = data.bones[bone]!.parent) {
      angle += data.rest.numbers[bone * BONE_SIZE + BoneField.rotation]!;
    }
    return angle;
  }

  /** Clips and sockets go with the data. */
  empty(): void {
    this.request++;
    this.path = "";
    if (this.hasData) this.skeleton.skeletonData = null;
  }

  dispose(): void {
    this.disposed = true;
    this.skeleton.listeners.complete = undefined;
    this.empty();
  }
}
