/*
 * Draws the banners of the ad slots and the skeleton of the hopping bomb. A banner is made on
 * demand from the number in its picture name, which picks the goods to show. The bomb is plain
 * data: bones, slots, one skin and a looping clip, whose tracks share the length of one hop so
 * that they start over together.
 */
import type { SkeletonJson } from "../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../animations/keys.ts";
import { picturesLike, skeletons } from "../../assets.ts";
import { place } from "../../pictures/catalogue.ts";
import { banner } from "../../pictures/scenes.ts";
import { centred, even } from "../../skeletons/build.ts";

/** What the ads of a slot are watched for. */
const adGoods: Record<string, string> = {
  1: "coin acorn",
  2: "emoji high-voltage",
  3: "emoji scroll",
  4: "emoji owl",
  6: "gear locked-chest wood gold gold",
  9: "emoji pick",
  10: "gear drill steel gold red",
  11: "emoji bomb",
  18: "emoji gem-stone",
  19: "emoji pick",
  20: "emoji bone",
};

// The captured number is the key into the goods. A number without an entry yields undefined in
// place of a banner, so a new slot needs a line above to get a picture.
picturesLike(/\/bg_banner_(\d+)$/, (slot) => adGoods[slot] && banner(place(slot), adGoods[slot]));

/** Seconds: as long as one of its hops across the screen. */
const HOP = 1.2;
/**
 * Wider and lower than normal. It is both the first and the last scale of the body, so the clip
 * repeats without a jump.
 */
const squashed = xy(1.16, 0.84);

/** A bomb on feet that takes itself seriously: it crouches when it lands, and stretches while it jumps. */
const flyBomb: SkeletonJson = {
  bones: [
    { name: "root" },
    { name: "glow", parent: "root" },
    { name: "body", parent: "root", y: -56 },
    { name: "spark", parent: "body", x: 41, y: 104 },
  ],
  slots: [
    { name: "glow", bone: "glow", color: "#ffe79a90" },
    { name: "body", bone: "body" },
    { name: "spark", bone: "spark" },
  ],
  skins: {
    default: {
      glow: { glow: centred("ui/glow", 210) },
      body: { body: { ...centred("icon/monster/bomb", 122), y: 0 } },
      spark: { spark: centred("icon/emoji/sparkles", 40) },
    },
  },
  clips: {
    animation: {
      duration: HOP,
      bones: {
        body: {
          scale: [
            at(0, squashed, "quadOut"),
            at(0.18, xy(0.92, 1.1), "sineInOut"),
            at(HOP - 0.12, xy(1, 1), "quadIn"),
            at(HOP, squashed),
          ],
          rotate: even(HOP, [0, 7, 0, -7, 0]),
        },
        spark: {
          rotate: [at(0, 0), at(HOP, 360)],
          scale: even(HOP, [xy(1, 1), xy(0.6, 0.6), xy(1.2, 1.2), xy(0.7, 0.7), xy(1, 1)]),
        },
        glow: { scale: even(HOP, [xy(1, 1), xy(1.12, 1.12), xy(1, 1)]) },
      },
    },
  },
};

// The name under which the effect's prefab asks for this skeleton.
skeletons({ "effect/bomb": flyBomb });
