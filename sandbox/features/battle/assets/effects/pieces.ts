/**
 * An effect is a list of pieces, bottom one first: pictures that each live for a while, and whose pose is a function of how
 * much of that while has passed. Here they are written down as key frames, of a skeleton or of an animation prefab.
 */
import type { ClipData } from "../../../../../src/engine/animation/AnimationClip.ts";
import type { KeyData } from "../../../../../src/engine/animation/keys.ts";
import type { SkeletonJson } from "../../../../../src/engine/skeleton/format.ts";
import { xy } from "../../../../animations/keys.ts";
import { skeletons } from "../../../../assets.ts";
import { centred } from "../../../../skeletons/build.ts";

/** Pixels with y upwards, degrees counter-clockwise. `wide` and `tall` stretch on top of `scale`. */
export interface Pose {
  readonly x?: number;
  readonly y?: number;
  readonly turn?: number;
  readonly scale?: number;
  readonly wide?: number;
  readonly tall?: number;
  readonly alpha?: number;
}

/** `k` runs from 0 to 1. */
export type Motion = (k: number) => Pose;

export interface Piece {
  readonly picture: string;
  readonly size: number;
  readonly start: number;
  readonly seconds: number;
  readonly motion: Motion;
}

export type Pieces = Piece | readonly Pieces[];

export interface Effect {
  readonly duration: number;
  readonly pieces: readonly Piece[];
}

export const flat = (pieces: Pieces): Piece[] => ("picture" in pieces ? [pieces] : pieces.flatMap(flat));

/** Lasts until its last piece has gone. */
export function once(...all: Pieces[]): Effect {
  const pieces = flat(all);
  return { duration: Math.max(...pieces.map(({ start, seconds }) => start + seconds)), pieces };
}

/** Repeats without a seam: what outlives a round goes on at the beginning. No piece may live longer than a round. */
export const looped = (duration: number, ...all: Pieces[]): Effect => ({ duration, pieces: flat(all) });

/** Enters effects by the names that rows give them. */
export function effects(byName: Readonly<Record<string, () => Effect>>): void {
  for (const [name, make] of Object.entries(byName)) effectOfClips(name, () => ({ animation: make() }));
}

/** One that the client plays in more than one way. */
export function effectOfClips(name: string, make: () => Readonly<Record<string, Effect>>): void {
  skeletons({ [`effect/skeleton/${name}`]: () => asSkeleton(make()) });
}

const KEYS_A_SECOND = 40;
const short = (value: number): number => Math.round(value * 1000) / 1000;

/** Two keys of one time make a jump: that is how a piece appears and goes. */
function keysOf({ start, seconds, motion }: Piece, duration: number): (readonly [time: number, pose: Pose])[] {
  const steps = Math.ceil(seconds * KEYS_A_SECOND);
  const begin = start % duration;
  const life = Array.from(
    { length: steps + 1 },
    (_, step) => [begin + (seconds * step) / steps, motion(step / steps)] as const,
  );
  const keys = [
    [begin, { ...motion(0), alpha: 0 }] as const,
    ...life,
    [begin + seconds, { ...motion(1), alpha: 0 }] as const,
  ];
  const late = keys.filter(([time]) => short(time) > short(duration));
  if (late.length === 0) return keys;
  const seam = motion((duration - begin) / seconds);
  return [
    [0, seam],
    ...late.map(([time, pose]) => [time - duration, pose] as const),
    ...keys.slice(0, -late.length),
    [duration, seam],
  ];
}

/** Each track leaves out the keys between equal neighbours. */
function tracksOf(piece: Piece, duration: number) {
  const keys = keysOf(piece, duration);
  return <V>(read: (pose: Required<Pose>) => V): KeyData<V>[] => {
    const rest = { x: 0, y: 0, turn: 0, scale: 1, wide: 1, tall: 1, alpha: 1 };
    const all = keys.map(([time, pose]): KeyData<V> => [short(time), read({ ...rest, ...pose })]);
    const values = all.map(([, value]) => JSON.stringify(value));
    return all.filter((_, index) => values[index] !== values[index - 1] || values[index] !== values[index + 1]);
  };
}

const opacityOf = (alpha: number): number => Math.round(255 * Math.min(1, Math.max(0, alpha)));
export const nameOf = (index: number): string => `piece${index}`;

/** Each clip has pieces of its own, and those of the others stay clear. */
function asSkeleton(byClip: Readonly<Record<string, Effect>>): SkeletonJson {
  const all = Object.entries(byClip)
    .flatMap(([clip, { pieces }]) => pieces.map((piece) => ({ clip, piece })))
    .map((one, index) => ({ ...one, name: nameOf(index) }));
  const byName = <T>(some: typeof all, make: (piece: Piece, name: string) => T): Record<string, T> =>
    Object.fromEntries(some.map(({ piece, name }) => [name, make(piece, name)]));
  const skin = byName(all, ({ picture, size }, name) => ({
    [name]: centred(picture, size),
  }));
  const clips = Object.entries(byClip).map(([clip, { duration }]) => {
    const own = all.filter((one) => one.clip === clip);
    const bones = byName(own, (piece) => {
      const track = tracksOf(piece, duration);
      return {
        move: track(({ x, y }) => xy(short(x), short(y))),
        rotate: track(({ turn }) => short(turn)),
        scale: track(({ scale, wide, tall }) => xy(short(scale * wide), short(scale * tall))),
      };
    });
    const slots = byName(own, (piece) => ({
      color: tracksOf(piece, duration)(({ alpha }) => `#ffffff${opacityOf(alpha).toString(16).padStart(2, "0")}`),
    }));
    return [clip, { duration: short(duration), bones, slots }] as const;
  });
  return {
    bones: [{ name: "root" }, ...all.map(({ name }) => ({ name, parent: "root" }))],
    slots: all.map(({ name }) => ({ name, bone: name, color: "#ffffff00" })),
    skins: { default: skin },
    clips: Object.fromEntries(clips),
  };
}

/** The clip for a prefab that has a child for each piece. */
export function asClip({ duration, pieces }: Effect): ClipData {
  const tracks = pieces.flatMap((piece, index) => {
    const node = nameOf(index);
    const track = tracksOf(piece, duration);
    return [
      { node, property: "position", keys: track(({ x, y }) => ({ x: short(x), y: short(y) })) },
      { node, property: "angle", keys: track(({ turn }) => short(turn)) },
      {
        node,
        property: "scale",
        keys: track(({ scale, wide, tall }) => ({ x: short(scale * wide), y: short(scale * tall) })),
      },
      { node, component: "UIOpacity", property: "opacity", keys: track(({ alpha }) => opacityOf(alpha)) },
    ];
  });
  return { duration: short(duration), tracks };
}
