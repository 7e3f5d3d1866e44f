/*
 * Describes the living box by what its lid, its eyes and its root do in each clip. Two pairs of
 * eyes share the face: the laughing ones are hidden at first, and a clip that laughs swaps them
 * in. The opening ends with the lid at 16 and the laughing eyes on, which is where the proud loop
 * begins, so the one can follow the other without a jump.
 */
import type { SkeletonClipJson } from "../../src/engine/skeleton/format.ts";
import { at, xy } from "../animations/keys.ts";
import { cycle, skeletonOf } from "./build.ts";

/**
 * Both slots have to change together, or the box would show two pairs of eyes or none. The opening
 * makes the same swap, but only at 0.35, when the lid flies up.
 */
const laughing = { eyes: { attachment: [at(0, null)] }, eyesLaughing: { attachment: [at(0, "eyesLaughing")] } };

/**
 * The lid rises by 3 and sinks again in four seconds, and the eyes blink shortly before the end.
 * "satisfies" checks the shape but keeps the exact type, so the peering clip can spread the bones
 * and the eyes from here.
 */
const breathing = {
  duration: 4,
  bones: {
    eyes: { scale: [at(0, xy(1, 1)), at(3.8, xy(1, 1)), at(3.88, xy(1.1, 0.1)), at(3.98, xy(1, 1))] },
    lid: { move: [at(0, xy(0, 0), "sineInOut"), at(2, xy(0, 3), "sineInOut"), at(4, xy(0, 0))] },
  },
} satisfies SkeletonClipJson;

/**
 * Eleven values 0.4 seconds apart fill the four seconds of the breathing clip they are put into.
 * The eyes go left at 1.6, right at 2.4 and back to the middle at 3.2, well before the blink at
 * 3.8.
 */
const glances = [0, 0, 0, 0, -7, -7, 7, 7, 0, 0, 0].map((x, index) => at(index * 0.4, xy(x, 0), "backOut"));

/** Stares that way for a while. Played over another clip, it moves nothing but the eyes. */
const looking = (x: number, y: number): SkeletonClipJson => ({
  duration: 2,
  bones: {
    eyes: { move: [at(0, xy(0, 0), "backOut"), at(0.14, xy(x, y)), at(1.8, xy(x, y), "sineInOut"), at(2, xy(0, 0))] },
  },
});

/** The box that is alive: it blinks, hops and laughs, and keeps its teeth on the lid. */
export const treasureBox = skeletonOf(
  "treasureBox",
  { hidden: ["eyesLaughing"] },
  {
    idle: breathing,
    look_left: looking(-13, 0),
    look_right: looking(13, 0),
    look_up: looking(0, 6),
    look_down: looking(0, -6),
    /** It peers left and right for the next carrot. */
    box_edly: {
      ...breathing,
      bones: { ...breathing.bones, eyes: { ...breathing.bones.eyes, move: glances } },
    },
    /** It bites, chews twice, and bursts open. */
    box_open_1: {
      duration: 0.6,
      bones: {
        lid: {
          move: [
            at(0, xy(0, 10), "quadIn"),
            at(0.08, xy(0, -26), "quadOut"),
            at(0.15, xy(0, -14), "quadIn"),
            at(0.22, xy(0, -26), "quadOut"),
            at(0.28, xy(0, -16), "quadIn"),
            at(0.35, xy(0, -26), "quadOut"),
            at(0.5, xy(0, 30), "sineInOut"),
            at(0.6, xy(0, 16)),
          ],
          rotate: [at(0, 0), at(0.15, 3), at(0.28, -3), at(0.35, 0), at(0.5, 5), at(0.6, 0)],
        },
        root: {
          scale: [
            at(0, xy(1, 1)),
            at(0.08, xy(1.07, 0.93)),
            at(0.2, xy(1, 1)),
            at(0.35, xy(1.12, 0.86)),
            at(0.47, xy(0.94, 1.1)),
            at(0.6, xy(1, 1)),
          ],
          move: [at(0, xy(0, 0)), at(0.35, xy(0, 0), "quadOut"), at(0.48, xy(0, 14), "quadIn"), at(0.6, xy(0, 0))],
        },
      },
      slots: {
        eyes: { attachment: [at(0, "eyes"), at(0.35, null)] },
        eyesLaughing: { attachment: [at(0, null), at(0.35, "eyesLaughing")] },
      },
    },
    /** Proud of what it holds up. */
    box_circulate_1: cycle(1.5, { lid: { move: [xy(0, 16), xy(0, 21), xy(0, 16)] } }, { slots: laughing }),
    hop: {
      duration: 0.2,
      bones: {
        root: { move: [at(0, xy(0, 0), "quadOut"), at(0.1, xy(0, 22), "quadIn"), at(0.2, xy(0, 0))] },
        lid: { move: [at(0, xy(0, 0), "quadOut"), at(0.1, xy(0, 16), "quadIn"), at(0.2, xy(0, 0))] },
      },
    },
    laugh: cycle(
      0.4,
      {
        lid: {
          move: [xy(0, 12), xy(0, 20), xy(0, 12), xy(0, 20), xy(0, 12)],
          rotate: [0, 2, 0, -2, 0],
        },
        root: { rotate: [0, 1.5, 0, -1.5, 0] },
        eyesLaughing: { move: [xy(0, 6), xy(0, 6)] },
      },
      { slots: laughing },
    ),
    shut: {
      duration: 0.16,
      bones: {
        lid: { move: [at(0, xy(0, 0), "quadIn"), at(0.16, xy(0, -26))] },
      },
    },
  },
);
