import type { KeyData } from "../animation/keys.ts";
import type { PathStep } from "../draw/commands.ts";

/**
 * A figure as data: bones that hang on each other, slots that say what is drawn on which bone and in which order, skins
 * that hold the drawn parts, and clips that move all of it. Lengths are design units with y upwards, angles degrees
 * counter-clockwise, times seconds.
 */
export interface SkeletonJson {
  /** Parents come before their children. */
  bones: readonly BoneJson[];
  /** Bottom layer first. */
  slots: readonly SlotJson[];
  /** Parts by skin, slot and name. What another skin lacks is taken from "default". */
  skins: Readonly<Record<string, SkinJson>>;
  clips: Readonly<Record<string, SkeletonClipJson>>;
}

export interface BoneJson {
  name: string;
  parent?: string;
  x?: number;
  y?: number;
  rotation?: number;
  scaleX?: number;
  scaleY?: number;
}

export interface SlotJson {
  name: string;
  bone: string;
  /** The part that shows at first; the one with the slot's own name when absent, nothing when null. */
  attachment?: string | null;
  /** "#rrggbbaa", multiplied into the part. */
  color?: string;
}

export type SkinJson = Readonly<Record<string, Readonly<Record<string, AttachmentJson>>>>;

export type AttachmentJson =
  | {
      /** The path of a sprite frame, which loads with the skeleton. */
      picture: { asset: string };
      /** Where on the bone the lower left corner lies. */
      x: number;
      y: number;
      width: number;
      height: number;
    }
  | { shape: readonly PathStep[]; fill?: string; stroke?: string; lineWidth?: number };

/** Angles and places are added to the figure at rest, sizes are multiplied with it. */
export interface SkeletonClipJson {
  duration: number;
  bones?: Readonly<
    Record<
      string,
      {
        rotate?: readonly KeyData<number>[];
        move?: readonly KeyData<readonly [x: number, y: number]>[];
        scale?: readonly KeyData<readonly [x: number, y: number]>[];
      }
    >
  >;
  slots?: Readonly<
    Record<string, { attachment?: readonly KeyData<string | null>[]; color?: readonly KeyData<string>[] }>
  >;
  /** All slots, bottom layer first. */
  order?: readonly KeyData<readonly string[]>[];
  events?: readonly (readonly [time: number, name: string, value?: unknown])[];
}
