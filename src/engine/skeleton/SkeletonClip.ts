/*
 * Turns a clip's JSON into flat lists of tracks and writes their values at a given time into a
 * pose. The constructor resolves bone and slot names to numbers once, so apply only walks the
 * lists: it looks up the key for the time, blends numbers and colours towards the next key, and
 * switches attachments and layer order without blending. Bone values are worked out from the rest
 * pose, not from what the pose held before.
 */
import { type Key, type KeyData, keyAt, readKeys, wayFrom } from "../animation/keys.ts";
import { Color } from "../base/Color.ts";
import { mixColor } from "../tween/tracks.ts";
import type { SkeletonClipJson } from "./format.ts";
import { BONE_SIZE, BoneField, type Pose } from "./Pose.ts";

/**
 * One number of one bone over time; a move or a scale gives two such tracks, one per axis.
 */
interface BoneTrack {
  /** Place among the pose's numbers. */
  at: number;
  /**
   * True when the value is multiplied with the rest number, as for scale; false when it is added.
   */
  factor: boolean;
  keys: readonly Key<number>[];
}

interface SlotTrack<V> {
  slot: number;
  keys: readonly Key<V>[];
}

/** A named movement, made ready to be written into poses. */
export class SkeletonClip {
  readonly duration: number;
  readonly events: NonNullable<SkeletonClipJson["events"]>;
  private readonly bones: BoneTrack[] = [];
  private readonly attachments: SlotTrack<string | null>[] = [];
  private readonly colors: SlotTrack<Color>[] = [];
  private readonly order: readonly Key<readonly number[]>[];

  constructor(
    readonly name: string,
    json: SkeletonClipJson,
    boneIndex: (name: string) => number,
    slotIndex: (name: string) => number,
  ) {
    this.duration = json.duration;
    this.events = json.events ?? [];
    for (const [bone, { rotate, move, scale }] of Object.entries(json.bones ?? {})) {
      const start = boneIndex(bone) * BONE_SIZE;
      if (rotate) this.addBone(start + BoneField.rotation, rotate, (angle) => angle, false);
      // Relies on y lying right after x, and scaleY right after scaleX, among a bone's numbers.
      for (const axis of [0, 1] as const) {
        if (move) this.addBone(start + BoneField.x + axis, move, (place) => place[axis], false);
        if (scale) this.addBone(start + BoneField.scaleX + axis, scale, (size) => size[axis], true);
      }
    }
    for (const [name, { attachment, color }] of Object.entries(json.slots ?? {})) {
      const slot = slotIndex(name);
      if (attachment) this.attachments.push({ slot, keys: readKeys(attachment, (value) => value) });
      if (color) this.colors.push({ slot, keys: readKeys(color, Color.hex) });
    }
    this.order = readKeys(json.order ?? [], (names) => names.map(slotIndex));
  }

  /** Writes the figure's state at this time; what the clip doesn't move stays as the pose has it. */
  apply(pose: Pose, rest: Pose, time: number): void {
    for (let i = 0; i < this.bones.length; i++) {
      const { at, factor, keys } = this.bones[i]!;
      const index = keyAt(keys, time);
      const from = keys[index]!.value;
      const way = wayFrom(keys, index, time);
      // The next key is read only when way isn't 0, as there is none after the last. Halfway from
      // 0 to 90 the value is 0 + (90 - 0) * 0.5 = 45.
      const value = way === 0 ? from : from + (keys[index + 1]!.value - from) * way;
      pose.numbers[at] = factor ? rest.numbers[at]! * value : rest.numbers[at]! + value;
    }
    for (let i = 0; i < this.attachments.length; i++) {
      const { slot, keys } = this.attachments[i]!;
      pose.attachments[slot] = keys[keyAt(keys, time)]!.value;
    }
    for (let i = 0; i < this.colors.length; i++) {
      const { slot, keys } = this.colors[i]!;
      const index = keyAt(keys, time);
      const way = wayFrom(keys, index, time);
      const from = keys[index]!.value;
      pose.colors[slot] = way === 0 ? from : mixColor(from, keys[index + 1]!.value, way, pose.colors[slot]!);
    }
    // The pose receives the key's own array, not a copy, so changing it in place would change the
    // clip.
    if (this.order.length > 0) pose.order = this.order[keyAt(this.order, time)]!.value;
  }

  private addBone<V>(at: number, keys: readonly KeyData<V>[], read: (value: V) => number, factor: boolean): void {
    // An empty list makes no track, as apply reads a key from every one.
    if (keys.length > 0) this.bones.push({ at, factor, keys: readKeys(keys, read) });
  }
}
