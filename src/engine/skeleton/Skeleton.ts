import { output } from "../base/console.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import type { DrawList } from "../draw/commands.ts";
import { Renderer } from "../draw/Renderer.ts";
import { AnimationTracks, type SkeletonListeners, TrackEntry } from "./AnimationTracks.ts";
import { type Bone, Figure } from "./Figure.ts";
import type { SkeletonClip } from "./SkeletonClip.ts";
import type { SkeletonData } from "./SkeletonData.ts";

/** A node that follows a bone: the bone's place, turn and size in the figure become its own in its parent. */
export interface Socket {
  /** Path of the bone, see `bonePaths`. */
  path: string;
  target: Node;
}

/** Shows a figure and moves it by its clips. */
export class Skeleton extends Renderer {
  /** Played on track 0 whenever a figure is set that has a clip of this name. */
  defaultAnimation = "";
  defaultSkin = "default";
  loop = true;
  playOnLoad = true;
  timeScale = 1;
  /** Seconds in which one clip passes into the next, where `setMix` says nothing else. */
  mixTime = 0;
  private _skeletonData: SkeletonData | null = null;
  private _sockets: readonly Socket[] = [];
  private followers: readonly { bone: Bone; target: Node }[] = [];
  private readonly mixTimes = new Map<string, number>();
  private readonly tracks = new AnimationTracks((entry, before) => this.beginMix(entry, before));
  private figure: Figure | undefined;
  /** Something has moved since the figure last took its pose. */
  private stale = true;

  override onFilled(): void {
    this.setUp();
  }

  get skeletonData(): SkeletonData | null {
    return this._skeletonData;
  }
  /** Another figure, or none, ends the clips and sockets of the old one. */
  set skeletonData(data: SkeletonData | null) {
    this.clearTracks();
    this._sockets = this.followers = [];
    this._skeletonData = data;
    this.setUp();
  }

  // Clips

  /** Plays a clip from its beginning. An unknown name changes nothing and gives null. */
  playAnimation(track: number, name: string, loop: boolean): TrackEntry | null {
    const entry = this.entryOf(track, name, loop);
    if (entry) this.tracks.play(entry);
    return entry;
  }
  /** Plays a clip after the last one of the track, `delay` seconds after that one's round has ended. */
  addAnimation(track: number, name: string, loop: boolean, delay = 0): TrackEntry | null {
    const entry = this.entryOf(track, name, loop);
    if (entry) this.tracks.add(entry, delay);
    return entry;
  }
  /** Ends what runs and waits on the track; the figure stays as it stands. */
  clearTrack(track: number): void {
    this.tracks.clear(track);
  }
  clearTracks(): void {
    for (let track = 0; track < this.tracks.entries.length; track++) this.tracks.clear(track);
  }
  getCurrent(track: number): TrackEntry | null {
    return this.tracks.entries[track] ?? null;
  }
  findAnimation(name: string): SkeletonClip | null {
    return this._skeletonData?.clips.get(name) ?? null;
  }
  setMix(from: string, to: string, seconds: number): void {
    this.mixTimes.set(`${from}>${to}`, seconds);
  }
  /** One listener of each kind, for all clips. A track entry has such a set for itself, called after this one. */
  get listeners(): SkeletonListeners {
    return this.tracks.listeners;
  }

  // Looks

  /** Parts that the skin lacks are taken from "default". */
  setSkin(name: string): void {
    if (this._skeletonData?.hasSkin(name) === false) output.warn(`${this._skeletonData.path} has no skin "${name}"`);
    this.figure?.setSkin(name);
  }
  /** Shows another part in a slot, or none, until a clip changes it. */
  setAttachment(slot: string, name: string | null): void {
    const index = this._skeletonData?.slots.findIndex((known) => known.name === slot) ?? -1;
    if (index >= 0) this.figure?.setAttachment(index, name);
  }

  // Bones

  findBone(name: string): Bone | null {
    this.settle();
    return this.figure?.bones.find((bone) => bone.name === name) ?? null;
  }
  get bonePaths(): string[] {
    return this._skeletonData?.bones.map((bone) => bone.path) ?? [];
  }
  get sockets(): readonly Socket[] {
    return this._sockets;
  }
  set sockets(sockets: readonly Socket[]) {
    this._sockets = [...sockets];
    this.followers = sockets.flatMap(({ path, target }) => {
      const bone = this.figure?.bones.find((known) => known.path === path);
      return bone ? { bone, target } : [];
    });
    this.stale = true;
    this.settle();
  }

  override update(dt: number): void {
    if (!this.figure) return;
    this.tracks.advance(dt * this.timeScale);
    this.stale = true;
    if (this.followers.length > 0) this.settle();
  }

  override draw(list: DrawList, alpha: number): void {
    this.settle();
    this.figure?.draw(list, this.node.world, alpha, this.color);
  }

  private setUp(): void {
    const data = this._skeletonData;
    this.figure = data ? new Figure(data, this.defaultSkin) : undefined;
    this.stale = true;
    if (this.playOnLoad && this.findAnimation(this.defaultAnimation)) {
      this.playAnimation(0, this.defaultAnimation, this.loop);
    }
  }

  private entryOf(track: number, name: string, loop: boolean): TrackEntry | null {
    const clip = this.findAnimation(name);
    if (clip) return new TrackEntry(track, clip, loop);
    if (this._skeletonData) output.warn(`${this._skeletonData.path} has no clip "${name}"`);
    return null;
  }

  private beginMix(entry: TrackEntry, before: TrackEntry | undefined): void {
    const seconds = before ? (this.mixTimes.get(`${before.clip.name}>${entry.clip.name}`) ?? this.mixTime) : 0;
    this.figure?.beginMix(entry.track, seconds);
    this.stale = true;
  }

  private settle(): void {
    if (!this.stale || !this.figure) return;
    this.stale = false;
    this.figure.stand(this.tracks.entries);
    for (const { bone, target } of this.followers) {
      if (!target.isValid) continue;
      const { a, b, c, d, tx, ty } = bone.matrix;
      const width = Math.hypot(a, b);
      target.setPosition(tx, ty);
      target.angle = (Math.atan2(b, a) * 180) / Math.PI;
      target.setScale(width, width === 0 ? Math.hypot(c, d) : (a * d - b * c) / width);
    }
  }
}

registerComponents(Skeleton);
