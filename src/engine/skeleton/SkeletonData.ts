/*
 * Builds a figure from its JSON, ready to be shared: bones and slots with their names resolved to
 * numbers, the rest pose, the skins and the clips. The order in the constructor matters, as slots
 * look up bones and clips look up both. Skins are kept as flat maps, which attachment() searches
 * for a part, first in the wanted skin and then in "default". The asset manager is told how to
 * build a skeleton and how to collect the asset paths in its JSON.
 */
import { Asset, SpriteFrame } from "../assets/Asset.ts";
import { assetManager } from "../assets/AssetManager.ts";
import { collectPaths } from "../assets/Prefab.ts";
import { Color } from "../base/Color.ts";
import type { Rect } from "../base/math.ts";
import type { PathStep } from "../draw/commands.ts";
import type { AttachmentJson, SkeletonJson } from "./format.ts";
import { BONE_SIZE, BoneField, Pose } from "./Pose.ts";
import { SkeletonClip } from "./SkeletonClip.ts";

export interface BoneData {
  readonly name: string;
  /** Number of the parent, -1 for a root. */
  readonly parent: number;
  /** The names from the root down, joined with "/". */
  readonly path: string;
}

/** What a slot can show. */
export type Attachment =
  | { readonly kind: "picture"; readonly frame: SpriteFrame; readonly box: Rect }
  | {
      readonly kind: "shape";
      readonly path: readonly PathStep[];
      readonly fill: Color | undefined;
      readonly stroke: Color | undefined;
      readonly lineWidth: number;
    };

/**
 * Parts by slot and name, joined as keyOf does.
 */
type Skin = ReadonlyMap<string, Attachment>;

/** A figure that any number of skeletons can show. */
export class SkeletonData extends Asset {
  readonly bones: readonly BoneData[];
  readonly slots: readonly { readonly name: string; readonly bone: number }[];
  readonly clips: ReadonlyMap<string, SkeletonClip>;
  /** The figure as it stands without a clip. */
  readonly rest: Pose;
  private readonly skins: ReadonlyMap<string, Skin>;

  constructor(path: string, json: SkeletonJson, assets: ReadonlyMap<string, Asset> = new Map()) {
    super(path);
    const bones: BoneData[] = [];
    // Searches the list while it is still being filled, so a parent that comes after its child is
    // reported as unknown.
    const boneIndex = (name: string): number => indexOf(bones, name, path);
    for (const { name, parent } of json.bones) {
      const above = parent === undefined ? -1 : boneIndex(parent);
      // With root, arm and hand in a chain, the hand gets "root/arm/hand"; the parent's path is
      // complete by then.
      bones.push({ name, parent: above, path: above < 0 ? name : `${bones[above]!.path}/${name}` });
    }
    this.bones = bones;
    this.slots = json.slots.map(({ name, bone }) => ({ name, bone: boneIndex(bone) }));
    this.rest = restOf(json);
    this.skins = new Map(Object.entries(json.skins).map(([name, skin]) => [name, readSkin(skin, assets)]));
    const slotIndex = (name: string): number => indexOf(this.slots, name, path);
    this.clips = new Map(
      Object.entries(json.clips).map(([name, clip]) => [name, new SkeletonClip(name, clip, boneIndex, slotIndex)]),
    );
  }

  hasSkin(name: string): boolean {
    return this.skins.has(name);
  }

  /**
   * A part the skin lacks, or a skin that doesn't exist, falls back to "default"; undefined means
   * that neither has it. The slot must be a valid number, as its name is part of the key.
   */
  attachment(skin: string, slot: number, name: string): Attachment | undefined {
    const key = keyOf(this.slots[slot]!.name, name);
    return this.skins.get(skin)?.get(key) ?? this.skins.get("default")?.get(key);
  }
}

const keyOf = (slot: string, name: string): string => `${slot}/${name}`;

/**
 * Throws on an unknown name, so a broken reference fails while the figure is built; of equal names
 * the first wins.
 */
function indexOf(list: readonly { readonly name: string }[], name: string, path: string): number {
  const index = list.findIndex((entry) => entry.name === name);
  if (index < 0) throw new Error(`${path} has no "${name}"`);
  return index;
}

function restOf({ bones, slots }: SkeletonJson): Pose {
  const pose = new Pose(bones.length, slots.length);
  bones.forEach(({ x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1 }, index) => {
    const start = index * BONE_SIZE;
    pose.numbers[start + BoneField.x] = x;
    pose.numbers[start + BoneField.y] = y;
    pose.numbers[start + BoneField.rotation] = rotation;
    pose.numbers[start + BoneField.scaleX] = scaleX;
    pose.numbers[start + BoneField.scaleY] = scaleY;
  });
  // The default applies only to an absent attachment; null stays null and leaves the slot empty.
  slots.forEach(({ name, attachment = name, color }, index) => {
    pose.attachments[index] = attachment;
    if (color) pose.colors[index] = Color.hex(color);
  });
  // Slots are listed bottom layer first, so at rest the order is simply 0, 1, 2 and so on.
  pose.order = slots.map((_slot, index) => index);
  return pose;
}

function readSkin(skin: SkeletonJson["skins"][string], assets: ReadonlyMap<string, Asset>): Skin {
  const parts = new Map<string, Attachment>();
  for (const [slot, attachments] of Object.entries(skin)) {
    for (const [name, json] of Object.entries(attachments)) {
      const attachment = readAttachment(json, assets);
      // Parts without their picture are not stored, so attachment() can still find one of the same
      // key in "default".
      if (attachment) parts.set(keyOf(slot, name), attachment);
    }
  }
  return parts;
}

function readAttachment(json: AttachmentJson, assets: ReadonlyMap<string, Asset>): Attachment | undefined {
  if ("picture" in json) {
    const frame = assets.get(json.picture.asset);
    const { x, y, width, height } = json;
    // A missing picture leaves out its part of the figure; its loading has reported it.
    return frame instanceof SpriteFrame ? { kind: "picture", frame, box: { x, y, width, height } } : undefined;
  }
  const { shape, fill, stroke, lineWidth = 0 } = json;
  const color = (hex: string | undefined): Color | undefined => (hex === undefined ? undefined : Color.hex(hex));
  return { kind: "shape", path: shape, fill: color(fill), stroke: color(stroke), lineWidth };
}

assetManager.define(
  "skeleton",
  (path, content, assets) => new SkeletonData(path, (content as { json: SkeletonJson }).json, assets),
  (content) => collectPaths((content as { json: unknown }).json),
);
