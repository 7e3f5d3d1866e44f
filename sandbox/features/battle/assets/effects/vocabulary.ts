/** The words in which effects are written: curves over a piece's life, ways to place pieces, and the usual kinds of them. */
import { easingOf } from "../../../../../src/engine/tween/easings.ts";
import { flat, type Motion, type Piece, type Pieces } from "./pieces.ts";
import { type Hue, part } from "./shapes.ts";

export { effects, looped, type Motion, once, type Pieces } from "./pieces.ts";
export { emoji, type Hue, part } from "./shapes.ts";

// Curves

/** From 0 to 1 within that stretch of `k`. */
export const during = (k: number, from: number, to: number): number =>
  Math.min(1, Math.max(0, (k - from) / (to - from)));
export const slowing = easingOf("cubicOut");
/** Arrives with a little bounce, and stays. */
export const pop = (k: number, until = 0.25): number => easingOf("backOut")(during(k, 0, until));
export const fade = (k: number, from = 0.6): number => 1 - during(k, from, 1);
/** Up to 1 and down again. */
export const arc = (k: number): number => 4 * k * (1 - k);
export const wave = (k: number, times = 1): number => Math.sin(2 * Math.PI * k * times);
/** From -1 to 1, evenly spread yet without a pattern for the eye, and the same at every build. */
export const scatter = (index: number): number => (((index + 1) * 0.618) % 1) * 2 - 1;

// Placing

export const piece = (picture: string, size: number, seconds: number, motion: Motion): Piece => ({
  picture,
  size,
  start: 0,
  seconds,
  motion,
});

export const times = (count: number, make: (index: number) => Pieces): Pieces =>
  Array.from({ length: count }, (_, index) => make(index));

export const after = (seconds: number, ...pieces: Pieces[]): Pieces =>
  flat(pieces).map((one) => ({ ...one, start: one.start + seconds }));

export const placed = (right: number, up: number, ...pieces: Pieces[]): Pieces =>
  flat(pieces).map((one) => ({
    ...one,
    motion: (k) => {
      const { x = 0, y = 0, ...pose } = one.motion(k);
      return { ...pose, x: x + right, y: y + up };
    },
  }));

// Kinds

/** How flat a circle looks that lies on the path. */
export const ON_GROUND = 0.3;

export const flash = (hue: Hue, size: number, seconds = 0.3): Pieces =>
  piece(part("glow", hue), size, seconds, (k) => ({ scale: 0.5 + 0.5 * slowing(k), alpha: fade(k, 0.3) }));

export const ripple = (hue: Hue, size: number, tall = 1): Pieces =>
  piece(part("ring", hue), size, 0.45, (k) => ({ scale: 0.2 + 0.8 * slowing(k), tall, alpha: fade(k, 0.35) }));

/** The spiky star of a comic's blow. */
export const pow = (hue: Hue, size: number): Pieces =>
  piece(part("pow", hue), size, 0.26, (k) => ({ scale: (0.4 + 0.6 * pop(k, 0.35)) * fade(k, 0.65), turn: 20 * k }));

interface Spray {
  readonly count: number;
  readonly size: number;
  readonly reach: number;
  readonly seconds?: number;
  /** Degrees that each turns on its way. Without any it points where it flies. */
  readonly spin?: number;
}

/** Flies apart to all sides. A hit is shown at any angle, so nothing in it may know where down is. */
export const spray = (picture: string, { count, size, reach, seconds = 0.45, spin = 0 }: Spray): Pieces =>
  times(count, (index) => {
    const angle = (2 * Math.PI * (index + 0.25 * scatter(index))) / count;
    return piece(picture, size * (1 + 0.2 * scatter(index + 3)), seconds, (k) => {
      const way = reach * (0.2 + 0.8 * slowing(k)) * (1 + 0.2 * scatter(index));
      return {
        x: Math.cos(angle) * way,
        y: Math.sin(angle) * way,
        turn: (angle * 180) / Math.PI + spin * k,
        scale: fade(k, 0.55),
      };
    });
  });

/** Is thrown up, and falls back to the ground. */
export const fountain = (picture: string, { count, size, reach, seconds = 0.6, spin = 300 }: Spray): Pieces =>
  times(count, (index) => {
    const side = (2 * (index + 0.5)) / count - 1;
    const height = reach * (0.8 + 0.3 * scatter(index));
    return piece(picture, size, seconds, (k) => ({
      x: side * reach * k,
      y: height * arc(k),
      turn: -side * spin * k + 70 * index,
      scale: fade(k, 0.8),
    }));
  });

/** Rolls away along the ground, to both sides. */
export const dust = (reach: number, hue: Hue = "dust"): Pieces =>
  times(6, (index) => {
    const way = (index % 2 ? reach : -reach) * (1 - 0.14 * index);
    return piece(part("puff", hue), 30 + reach * 0.12 + 3 * index, 0.6, (k) => ({
      x: way * (0.25 + 0.75 * slowing(k)),
      y: 8 + 18 * k,
      turn: -way * k,
      scale: pop(k) * fade(k, 0.45),
    }));
  });

interface Rise {
  readonly count: number;
  readonly size: number;
  readonly width: number;
  readonly height: number;
  /** Seconds within which they set out, one after the other. */
  readonly over: number;
  readonly seconds?: number;
  readonly turn?: number;
}

export const rise = (picture: string, { count, size, width, height, over, seconds = 0.7, turn = 0 }: Rise): Pieces =>
  times(count, (index) =>
    after(
      (over * index) / count,
      piece(picture, size * (1 + 0.2 * scatter(index + 2)), seconds, (k) => ({
        x: (scatter(index) * width) / 2 + 4 * wave(k + index / 3),
        y: height * k,
        turn,
        scale: pop(k),
        alpha: fade(k),
      })),
    ),
  );

/** What a flying thing leaves behind on its way, which is `flight` as seen from the straight line to the target. */
export const wake = (picture: string, size: number, seconds: number, flight: Motion): Pieces =>
  times(Math.round(seconds / 0.04), (index) => {
    const { x = 0, y = 0 } = flight((index * 0.04) / seconds);
    const drift: Motion = (k) => ({
      x: x - 14 - 100 * k,
      y: y + 14 * scatter(index) * k,
      turn: 120 * k + 50 * index,
      scale: 1 - k * k,
    });
    return after(index * 0.04, piece(picture, size, 0.22, drift));
  });
