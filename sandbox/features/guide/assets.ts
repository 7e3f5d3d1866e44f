/*
 * Registers what the guide shows: a hopping bird, a treasure box, a glowing ring, and two looping
 * clips. The drawing from bird.ts is stored under a path, and the skeleton's only visible part
 * stands on that same path, so the two have to change together.
 */
import type { SkeletonJson } from "../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../animations/keys.ts";
import { clips, pictures, skeletons } from "../../assets.ts";
import { drawPicture } from "../../pictures/index.ts";
import { blurred, rect, sliced, svg } from "../../pictures/svg.ts";
import { cycle, standing } from "../../skeletons/build.ts";
import { bird } from "./bird.ts";

const ring = (colour: string, width: number): string =>
  rect(12, 12, 72, 72, 22, "none", `stroke="${colour}" stroke-width="${width}"`);

pictures({
  "uiatlas/atlas_guide/bird": bird,
  "uiatlas/atlas_guide/box": () => drawPicture("figure/treasureBox"),
  "uiimage/guide/ring": () =>
    sliced(svg(96, 96, blurred(3.5, ring("#FFD75A", 10)) + ring("#F8BD3C", 6) + ring("#FFF3B8", 3)), [40, 40, 40, 40]),
});

/**
 * Each list of five keys ends on the value it starts with, so the hop repeats without a jerk.
 */
const hoppingBird: SkeletonJson = {
  bones: [{ name: "root" }, { name: "body", parent: "root" }],
  slots: [{ name: "body", bone: "body" }],
  skins: { default: { body: { body: standing("uiatlas/atlas_guide/bird", 96) } } },
  clips: {
    animation: cycle(0.9, {
      body: {
        move: [xy(0, 0), xy(0, 10), xy(0, 0), xy(0, 0), xy(0, 0)],
        scale: [xy(1, 1), xy(0.96, 1.05), xy(1.06, 0.93), xy(1, 1), xy(1, 1)],
        rotate: [0, -4, 0, 3, 0],
      },
    }),
  },
};
skeletons({ "effect/guide/bird": hoppingBird });

/**
 * Out by 0.45 and back at 0.9, which is the duration both clips give: the pulse runs 255, 120, 255
 * and joins its own start.
 */
const there = <V>(from: V, to: V) => [at(0, from, "sineInOut"), at(0.45, to, "sineInOut"), at(0.9, from)];

clips({
  "anim/guide/pulse": {
    duration: 0.9,
    loop: true,
    tracks: [{ component: "UIOpacity", property: "opacity", keys: there(255, 120) }],
  },
  "anim/guide/poke": {
    duration: 0.9,
    loop: true,
    tracks: [{ node: "Hand", property: "position", keys: there({ x: 22, y: -28 }, { x: 32, y: -44 }) }],
  },
});
