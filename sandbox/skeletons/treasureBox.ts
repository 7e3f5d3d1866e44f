import { at, xy } from "../animations/keys.ts";
import { cycle, skeletonOf } from "./build.ts";

const laughing = { eyes: { attachment: [at(0, null)] }, eyesLaughing: { attachment: [at(0, "eyesLaughing")] } };

/** The box that is alive: it blinks, hops and laughs, and keeps its teeth on the lid. */
export const treasureBox = skeletonOf(
  "treasureBox",
  { hidden: ["eyesLaughing"] },
  {
    idle: {
      duration: 4,
      bones: {
        eyes: { scale: [at(0, xy(1, 1)), at(3.8, xy(1, 1)), at(3.88, xy(1.1, 0.1)), at(3.98, xy(1, 1))] },
        lid: { move: [at(0, xy(0, 0), "sineInOut"), at(2, xy(0, 3), "sineInOut"), at(4, xy(0, 0))] },
      },
    },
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
