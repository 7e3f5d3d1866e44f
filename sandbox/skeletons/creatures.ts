/*
 * Builds the skeletons of a fighting monster and of a burst of light as plain data, once, when the
 * module loads. `skeletonOf` turns the drawn parts into bones and slots, and the clips move these
 * by name, so a renamed part has to be renamed in the clips too. Other figures get no clips of
 * their own: `dressed` takes the finished monster and exchanges its pictures.
 */
import type { SkeletonClipJson, SkeletonJson } from "../../src/engine/skeleton/format.ts";
import { at, xy } from "../animations/keys.ts";
import { drawFigurePart } from "../pictures/figures.ts";
import { cycle, skeletonOf } from "./build.ts";

/** Struck: squashed for a moment. */
const hit: SkeletonClipJson = {
  duration: 0.3,
  bones: {
    body: { scale: [at(0, xy(1, 1), "quadOut"), at(0.08, xy(1.14, 0.85), "backOut"), at(0.3, xy(1, 1))] },
  },
};

/** Beaten: flat in a moment, then gone. */
const dead = (...slots: string[]): SkeletonClipJson => ({
  duration: 0.5,
  bones: {
    root: { scale: [at(0, xy(1, 1), "quadIn"), at(0.16, xy(1.35, 0.14))] },
  },
  slots: Object.fromEntries(
    slots.map((slot) => [slot, { color: [at(0, "#ffffff"), at(0.25, "#ffffff"), at(0.5, "#ffffff00")] }]),
  ),
});

/**
 * Hangs the feet on the root, so that they don't sway or get squashed with the body. They still
 * follow what moves the root, such as the leap of 26 in `atk` and the flattening in `dead`.
 */
const mushroomFeet = { footLeft: "root", footRight: "root" };

/** Waddles from foot to foot, and throws itself at whom it fights. */
const monster: SkeletonJson = skeletonOf(
  "mushroom",
  { parents: mushroomFeet, binds: [{ name: "top_bind_target", parent: "root", y: 92 }] },
  {
    idle: cycle(1.2, {
      body: { scale: [xy(1, 1), xy(1.03, 0.97), xy(1, 1)] },
    }),
    move: cycle(0.6, {
      body: {
        rotate: [-5, 0, 5, 0, -5],
        move: [xy(0, 2), xy(0, 5), xy(0, 2), xy(0, 5), xy(0, 2)],
      },
      footLeft: { move: [xy(0, 0), xy(5, 5), xy(6, 0), xy(0, 0), xy(0, 0)] },
      footRight: { move: [xy(6, 0), xy(0, 0), xy(0, 0), xy(5, 5), xy(6, 0)] },
    }),
    atk: {
      duration: 0.5,
      bones: {
        root: {
          move: [
            at(0, xy(0, 0), "quadOut"),
            at(0.18, xy(-8, 0), "quadIn"),
            at(0.28, xy(26, 10), "quadOut"),
            at(0.5, xy(0, 0)),
          ],
        },
        body: {
          rotate: [at(0, 0, "quadOut"), at(0.18, 10, "quadIn"), at(0.28, -16, "sineInOut"), at(0.5, 0)],
          scale: [
            at(0, xy(1, 1), "quadOut"),
            at(0.18, xy(1.08, 0.9), "quadIn"),
            at(0.28, xy(0.94, 1.06), "sineInOut"),
            at(0.5, xy(1, 1)),
          ],
        },
      },
      events: [[0.28, "hit"]],
    },
    hit,
    dead: dead("shadow", "footLeft", "footRight", "body"),
  },
);

/** The same movements for every monster and partner; the name says whose parts are shown. */
export function dressed(name: string): SkeletonJson {
  // Without a drawing for this body the mushroom itself is returned. It is the shared object and
  // not a copy, so a caller that changed it would change it for everybody.
  if (!drawFigurePart(name, "body")) return monster;
  // Only picture paths are exchanged, in the JSON text. Bones, sizes, pivots and clips remain the
  // mushroom's, so a figure needs pictures under the same part names and is shown at the
  // mushroom's measures. Each call parses a new object.
  return JSON.parse(JSON.stringify(monster).replaceAll("figure/mushroom/", `figure/${name}/`));
}

/** Light that bursts and dies away; repeated, it pulses. */
export const effect: SkeletonJson = skeletonOf(
  "burst",
  {},
  {
    animation: {
      duration: 0.8,
      bones: {
        glow: { scale: [at(0, xy(0.3, 0.3), "quadOut"), at(0.3, xy(1, 1)), at(0.8, xy(1.1, 1.1))] },
        ring: { scale: [at(0, xy(0.2, 0.2), "quadOut"), at(0.6, xy(1.15, 1.15))] },
        rays: {
          scale: [at(0, xy(0.2, 0.2), "backOut"), at(0.2, xy(1, 1), "quadIn"), at(0.5, xy(0.7, 0.7))],
          rotate: [at(0, -20, "quadOut"), at(0.5, 20)],
        },
        star: { scale: [at(0, xy(0.3, 0.3), "backOut"), at(0.16, xy(1.1, 1.1), "quadIn"), at(0.4, xy(0, 0))] },
      },
      slots: {
        glow: { color: [at(0, "#ffffff"), at(0.3, "#ffffff"), at(0.8, "#ffffff00")] },
        ring: { color: [at(0, "#ffffff"), at(0.25, "#ffffff"), at(0.6, "#ffffff00")] },
        rays: { color: [at(0, "#ffffff"), at(0.2, "#ffffff"), at(0.5, "#ffffff00")] },
      },
    },
  },
);
