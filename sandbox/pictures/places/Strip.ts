import { firstColour, moved, n, path, rect } from "../svg.ts";

type Range = readonly [from: number, to: number];

/** Things stand on (0, 0). The number tells them apart. */
export type Thing = (number: number) => string;

export interface Scatter {
  /** How many there are in one period. */
  readonly count: number;
  readonly y: number | Range;
  readonly size?: number | Range;
  /** How far one reaches sideways at size 1. */
  readonly reach?: number;
}

export const WIDTH = 720;

/**
 * A screen's width out of a panorama that repeats itself. Everything is placed in the panorama, never in the strip, so two
 * neighbours show the same thing at their edge. Heights are those of the battle: the path lies from 446 to 508.
 */
export class Strip {
  /** Each use of chance has a seed of its own, by its turn. */
  private turn = 0;

  constructor(
    private readonly left: number,
    private readonly period: number,
  ) {}

  band(top: number, bottom: number, fill: string): string {
    return above(top, fill) + rect(-20, top, WIDTH + 40, bottom - top, 0, fill);
  }

  /** A wavy edge at `y`, filled up or down to `to`. `waves` is how often it swings in a period. */
  ridge(y: number, to: number, swing: number, waves: number, fill: string): string {
    const chance = this.chance();
    const [first, second] = [chance(), chance()];
    const step = Math.min(12, this.period / waves / 16);
    const start = Math.floor((this.left - 20) / step) * step;
    const points = Array.from({ length: Math.ceil((WIDTH + 40) / step) + 2 }, (_, index) => {
      const x = start + index * step;
      const wave = (count: number, phase: number): number =>
        Math.sin(2 * Math.PI * ((count * x) / this.period + phase));
      return `L${n(x - this.left)} ${n(y + swing * (0.7 * wave(waves, first) + 0.3 * wave(2 * waves + 1, second)))}`;
    });
    // A gradient spans its shape's box: a corner out of sight makes that box the same in every strip.
    return above(to, fill) + path(`M-60 ${to}V${y - Math.sign(to - y) * swing}${points.join("")}V${to}Z`, fill);
  }

  put(x: number, y: number, body: string, size = 1, reach = 260): string {
    const half = reach * size;
    const first = Math.ceil((this.left - half - x) / this.period);
    let drawn = "";
    for (let at = x + first * this.period; at - half <= this.left + WIDTH; at += this.period)
      drawn += moved(at - this.left, y, body, size);
    return drawn;
  }

  /** Unevenly, but without gaps; the farther ones first. */
  scatter({ count, y, size = 1, reach = 130 }: Scatter, thing: Thing): string {
    const chance = this.chance();
    const within = (range: number | Range): number =>
      typeof range === "number" ? range : range[0] + (range[1] - range[0]) * chance();
    const places = Array.from({ length: count }, (_, number) => ({
      number,
      x: Math.round(((number + 0.1 + 0.8 * chance()) / count) * this.period),
      y: within(y),
      size: within(size),
    }));
    return places
      .sort((a, b) => a.y - b.y)
      .map((place) => this.put(place.x, place.y, thing(place.number), place.size, reach))
      .join("");
  }

  private chance(): () => number {
    let state = ++this.turn * 7919 + this.period;
    return () => {
      state = (state + 0x6d2b79f5) | 0;
      const mixed = Math.imul(state ^ (state >>> 15), state | 1);
      return (Math.imul(mixed ^ (mixed >>> 13), 0x85ebca6b) >>> 0) / 2 ** 32;
    };
  }
}

/** It reaches below the edge, where a hairline would lie otherwise. */
const above = (top: number, fill: string): string =>
  top === TOP ? rect(-20, HIGHEST, WIDTH + 40, TOP - HIGHEST + 8, 0, firstColour(fill)) : "";

export interface Place {
  /** All of the place down to the bottom of the screen, but for what lies on the ground. It repeats after two screens. */
  backdrop(strip: Strip): string;
  /** On the path and before it. It repeats after four screens, and nothing of it reaches above the path. */
  ground(strip: Strip): string;
}

export const TOP = -520;
/** What reaches to the top goes on plainly to here, for the tallest screens. */
export const HIGHEST = -660;
export const BOTTOM = 880;
/** Fights take place at these two points of a backdrop in turn. */
export const [UNDER_THE_LIGHT, AT_THE_LANDMARK] = [0, WIDTH];
