import { Color } from "../base/Color.ts";
import { identity, type Matrix, multiply } from "../base/math.ts";
import type { DrawList, PictureCommand, ShapeCommand } from "../draw/commands.ts";
import { pictureCommand } from "../draw/pictureCommand.ts";
import type { TrackEntry } from "./AnimationTracks.ts";
import { BONE_SIZE, BoneField, Pose } from "./Pose.ts";
import type { Attachment, BoneData, SkeletonData } from "./SkeletonData.ts";

const RADIANS = Math.PI / 180;

/** Where a bone of a figure is at this moment. */
export class Bone {
  /** Within the figure. */
  readonly matrix: Matrix = identity();

  constructor(
    private readonly data: BoneData,
    private readonly numbers: Float64Array,
    private readonly start: number,
  ) {}

  get name(): string {
    return this.data.name;
  }
  /** The names from the root bone down, joined with "/". */
  get path(): string {
    return this.data.path;
  }
  /** Place within the parent bone. */
  get x(): number {
    return this.numbers[this.start + BoneField.x]!;
  }
  get y(): number {
    return this.numbers[this.start + BoneField.y]!;
  }

  place(parent: Bone | undefined): void {
    const { numbers, start, matrix } = this;
    const angle = numbers[start + BoneField.rotation]! * RADIANS;
    const scaleX = numbers[start + BoneField.scaleX]!;
    const scaleY = numbers[start + BoneField.scaleY]!;
    local.a = Math.cos(angle) * scaleX;
    local.b = Math.sin(angle) * scaleX;
    local.c = -Math.sin(angle) * scaleY;
    local.d = Math.cos(angle) * scaleY;
    local.tx = this.x;
    local.ty = this.y;
    multiply(matrix, parent?.matrix ?? upright, local);
  }
}

const local = identity();
const upright = identity();

/** What a slot shows now; found anew only when its part or the skin changes. */
interface Shown {
  name: string | null;
  command: PictureCommand | ShapeCommand | undefined;
  /** The colour of the slot on that of the skeleton, and the two that it was made from. */
  tint: Color;
  inner: Color;
  outer: Color;
}

/** A skeleton's own copy of a figure: how it stands, and the commands that draw it. */
export class Figure {
  readonly bones: readonly Bone[];
  private readonly rest: Pose;
  private readonly pose: Pose;
  private readonly shown: Shown[];
  private readonly commands = new Map<Attachment, PictureCommand | ShapeCommand>();
  /** By track: the pose from which its clip started, and how long that is still felt. */
  private readonly mixes: { from: Pose; seconds: number }[] = [];

  constructor(
    private readonly data: SkeletonData,
    private skin: string,
  ) {
    const { bones, slots, rest } = data;
    this.rest = new Pose(bones.length, slots.length);
    this.pose = new Pose(bones.length, slots.length);
    this.rest.copy(rest);
    this.pose.copy(rest);
    this.bones = bones.map((bone, index) => new Bone(bone, this.pose.numbers, index * BONE_SIZE));
    const { white } = Color;
    this.shown = slots.map(() => ({ name: null, command: undefined, tint: white, inner: white, outer: white }));
  }

  setSkin(skin: string): void {
    this.skin = skin;
    for (const slot of this.shown) {
      slot.name = null;
      slot.command = undefined;
    }
  }

  /** Lasts until a clip shows something else in the slot. */
  setAttachment(slot: number, name: string | null): void {
    this.rest.attachments[slot] = name;
    this.pose.attachments[slot] = name;
  }

  /** The pose of this moment fades while the track's new clip begins. */
  beginMix(track: number, seconds: number): void {
    if (!this.mixes[track]) {
      if (seconds === 0) return;
      this.mixes[track] = { from: new Pose(this.bones.length, this.shown.length), seconds };
    }
    this.mixes[track].seconds = seconds;
    if (seconds > 0) this.mixes[track].from.copy(this.pose);
  }

  /** Takes the pose that the running clips give. */
  stand(entries: readonly (TrackEntry | undefined)[]): void {
    const { pose, rest } = this;
    let fresh = true;
    for (let track = 0; track < entries.length; track++) {
      const entry = entries[track];
      if (!entry) continue;
      if (fresh) pose.copy(rest);
      fresh = false;
      entry.clip.apply(pose, rest, entry.clipTime);
      const mix = this.mixes[track];
      if (mix && entry.time < mix.seconds) pose.lean(mix.from, 1 - entry.time / mix.seconds);
    }
    const { bones, data } = this;
    for (let i = 0; i < bones.length; i++) bones[i]!.place(bones[data.bones[i]!.parent]);
  }

  draw(list: DrawList, world: Matrix, alpha: number, color: Color): void {
    const { pose, bones, data } = this;
    for (let i = 0; i < pose.order.length; i++) {
      const slot = pose.order[i]!;
      const shown = this.shown[slot]!;
      const name = pose.attachments[slot]!;
      if (name !== shown.name) this.show(slot, shown, name);
      const inner = pose.colors[slot]!;
      const { command } = shown;
      if (!command || inner.a === 0) continue;
      command.alpha = (alpha * inner.a) / 255;
      multiply(command.matrix, world, bones[data.slots[slot]!.bone]!.matrix);
      if (command.kind === "picture") command.color = tinted(shown, inner, color);
      list.push(command);
    }
  }

  private show(slot: number, shown: Shown, name: string | null): void {
    shown.name = name;
    const attachment = name === null ? undefined : this.data.attachment(this.skin, slot, name);
    shown.command = attachment && this.commandOf(attachment);
  }

  /** Each part keeps its command: back ends remember what they have prepared for it. */
  private commandOf(attachment: Attachment): PictureCommand | ShapeCommand {
    let command = this.commands.get(attachment);
    if (!command) {
      command = describe(attachment);
      this.commands.set(attachment, command);
    }
    return command;
  }
}

function describe(attachment: Attachment): PictureCommand | ShapeCommand {
  if (attachment.kind === "picture") return pictureCommand(identity(), attachment.frame, attachment.box);
  const { path, fill, stroke, lineWidth } = attachment;
  const command: ShapeCommand = { kind: "shape", matrix: identity(), alpha: 1, path, lineWidth };
  if (fill) command.fillColor = fill;
  if (stroke) command.strokeColor = stroke;
  return command;
}

function tinted(shown: Shown, inner: Color, outer: Color): Color {
  if (shown.inner === inner && shown.outer === outer) return shown.tint;
  shown.inner = inner;
  shown.outer = outer;
  const part = (a: number, b: number): number => Math.round((a * b) / 255);
  shown.tint = new Color(part(inner.r, outer.r), part(inner.g, outer.g), part(inner.b, outer.b));
  return shown.tint;
}
