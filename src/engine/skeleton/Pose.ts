import { Color } from "../base/Color.ts";
import { mixColor } from "../tween/tracks.ts";

/** The numbers of a bone, side by side for all bones. */
export const BONE_SIZE = 5;
export const BoneField = { x: 0, y: 1, rotation: 2, scaleX: 3, scaleY: 4 } as const;

/** How a figure stands at one moment. */
export class Pose {
  readonly numbers: Float64Array;
  readonly attachments: (string | null)[];
  readonly colors: Color[];
  /** Slot numbers, bottom layer first. */
  order: readonly number[] = [];

  constructor(bones: number, slots: number) {
    this.numbers = new Float64Array(bones * BONE_SIZE);
    this.attachments = new Array<string | null>(slots).fill(null);
    this.colors = new Array<Color>(slots).fill(Color.white);
  }

  copy(other: Pose): void {
    this.numbers.set(other.numbers);
    for (let i = 0; i < this.attachments.length; i++) {
      this.attachments[i] = other.attachments[i]!;
      this.colors[i] = other.colors[i]!;
    }
    this.order = other.order;
  }

  /** Takes back a share of the way from another pose; parts and layers change at once. */
  lean(from: Pose, share: number): void {
    const { numbers } = this;
    for (let i = 0; i < numbers.length; i++) {
      let way = from.numbers[i]! - numbers[i]!;
      if (i % BONE_SIZE === BoneField.rotation) way -= Math.round(way / 360) * 360;
      numbers[i]! += way * share;
    }
    for (let i = 0; i < this.colors.length; i++) {
      this.colors[i] = mixColor(this.colors[i]!, from.colors[i]!, share, this.colors[i]!);
    }
  }
}
