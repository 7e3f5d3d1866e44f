import { output } from "../../engine/base/console.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import type { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../engine/skeleton/SkeletonData.ts";
import { type Node, vemo } from "../../game/kit.ts";

export enum BoxAnimationName {
  Anim_Open = "box_open_1",
  /** Nothing waits. */
  Anim_Edly = "box_edly",
  /** It holds up a piece. */
  Anim_Circulate = "box_circulate_1",
}

const GAZE_TRACK = 1;

/** The moving box. All skins share one skeleton, which keeps the old skin until the one that was asked for last has come. */
export class BoxFigure {
  private wantedPath: string | undefined;
  private clip = BoxAnimationName.Anim_Edly;
  private playing: BoxAnimationName | undefined;

  /** The still picture stands in until there is a first skin. */
  constructor(
    private readonly skeleton: Skeleton,
    private readonly still: Node,
    onOpened: () => void,
  ) {
    skeleton.listeners.complete = ({ track }) => {
      if (track === GAZE_TRACK) skeleton.clearTrack(track);
      else if (this.playing === BoxAnimationName.Anim_Open) onOpened();
    };
  }

  /** An idle clip that plays already goes on undisturbed. */
  show(path: string, clip: BoxAnimationName, speed: number): void {
    this.clip = clip;
    this.skeleton.timeScale = speed;
    if (clip === BoxAnimationName.Anim_Open || clip !== this.playing) this.play();
    if (path !== this.wantedPath) this.load(path);
  }

  /** Turns its eyes to a point of the world for a moment, if its skin can. */
  lookAt({ x, y }: Vec2): void {
    const own = this.still.worldPosition;
    const [right, up] = [x - own.x, y - own.y];
    const sideways = right < 0 ? "look_left" : "look_right";
    const upright = up < 0 ? "look_down" : "look_up";
    // The screen is tall, and a look to the side shows best.
    const clip = Math.abs(right) * 4 > Math.abs(up) ? sideways : upright;
    if (this.skeleton.findAnimation(clip)) this.skeleton.playAnimation(GAZE_TRACK, clip, false);
  }

  dispose(): void {
    this.wantedPath = undefined;
    delete this.skeleton.listeners.complete;
    this.skeleton.skeletonData = null;
    this.still.active = true;
  }

  private load(path: string): void {
    this.wantedPath = path;
    const isWanted = (): boolean => path === this.wantedPath;
    vemo.res.loadWhile(isWanted, path, SkeletonData, (error, data) => {
      if (!isWanted()) return;
      if (error || !data) return output.error(`The box has no figure at ${path}`);
      this.skeleton.skeletonData = data;
      this.still.active = false;
      this.play();
    });
  }

  private play(): void {
    if (!this.skeleton.skeletonData) return;
    this.playing = this.clip;
    this.skeleton.playAnimation(0, this.clip, this.clip !== BoxAnimationName.Anim_Open);
  }
}
