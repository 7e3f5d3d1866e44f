/** Makes skeletons out of the drawn figures: each part becomes a bone at its turning point and a slot with its picture. */
import type { KeyData } from "../../src/engine/animation/keys.ts";
import type { BoneJson, SkeletonClipJson, SkeletonJson } from "../../src/engine/skeleton/format.ts";
import type { EasingName } from "../../src/engine/tween/easings.ts";
import { type FigureName, type FigurePart, figures } from "../pictures/figures.ts";

export interface Joints {
  /** Bones without a picture, placed within their parents; parts hang on them by `parents`. */
  bones?: readonly BoneJson[];
  /** Parts that follow something else than their picture's own parent. */
  parents?: Readonly<Record<string, string>>;
  /** Places for whatever is worn or ridden. */
  binds?: readonly BoneJson[];
  /** Parts that only some clips show. */
  hidden?: readonly string[];
}

export function skeletonOf(
  figure: FigureName | readonly FigurePart[],
  joints: Joints,
  clips: SkeletonJson["clips"],
): SkeletonJson {
  const { bones: own = [], parents = {}, binds = [], hidden = [] } = joints;
  const parts = typeof figure === "string" ? figures[figure] : figure;
  const bones: BoneJson[] = [{ name: "root" }, ...own];
  const places = new Map([["root", { x: 0, y: 0 }]]);
  for (const { name: bone, parent = "root", x = 0, y = 0 } of own) {
    const above = places.get(parent)!;
    places.set(bone, { x: above.x + x, y: above.y + y });
  }
  const add = (part: FigurePart): void => {
    if (places.has(part.name)) return;
    const parent = parents[part.name] ?? part.parent ?? "root";
    const above = parts.find((other) => other.name === parent);
    if (above) add(above);
    const { x, y } = places.get(parent)!;
    places.set(part.name, part);
    bones.push({ name: part.name, parent, x: part.x - x, y: part.y - y });
  };
  // An outline is a second picture on its part's own bone.
  const boneOf = (part: FigurePart): string => part.name.replace(/Outline$/, "");
  for (const part of parts) if (boneOf(part) === part.name) add(part);

  return {
    bones: [...bones, ...binds],
    slots: parts.map((part) => ({
      name: part.name,
      bone: boneOf(part),
      ...(hidden.includes(part.name) && { attachment: null }),
    })),
    skins: { default: Object.fromEntries(parts.map((part) => [part.name, { [part.name]: pictureOf(part) }])) },
    clips,
  };
}

const pictureOf = ({ path, width, height, pivotX, pivotY }: FigurePart) => ({
  picture: { asset: `${path}/spriteFrame` },
  x: -pivotX * width,
  y: -pivotY * height,
  width,
  height,
});

/** Values at equal distances, from 0 to the end of the clip. */
export const even = <V>(duration: number, values: readonly V[], easing: EasingName = "sineInOut"): KeyData<V>[] =>
  values.map((value, index) => [(duration * index) / (values.length - 1), value, easing]);

type BoneClip = NonNullable<SkeletonClipJson["bones"]>[string];
type Pair = readonly [x: number, y: number];

/** A clip in which every bone goes through its values in equal steps. */
export function cycle(
  duration: number,
  bones: Readonly<Record<string, { rotate?: readonly number[]; move?: readonly Pair[]; scale?: readonly Pair[] }>>,
  more: Partial<SkeletonClipJson> = {},
): SkeletonClipJson {
  const tracks = Object.entries(bones).map(([bone, { rotate, move, scale }]): [string, BoneClip] => [
    bone,
    {
      ...(rotate && { rotate: even(duration, rotate) }),
      ...(move && { move: even(duration, move) }),
      ...(scale && { scale: even(duration, scale) }),
    },
  ]);
  return { duration, ...more, bones: { ...Object.fromEntries(tracks), ...more.bones } };
}

/** A picture with its middle on its bone. */
export const centred = (path: string, width: number, height = width) => ({
  picture: { asset: `${path}/spriteFrame` },
  x: -width / 2,
  y: -height / 2,
  width,
  height,
});

/** A square picture that stands on its bone. */
export const standing = (path: string, size: number) => ({ ...centred(path, size), y: 0 });
