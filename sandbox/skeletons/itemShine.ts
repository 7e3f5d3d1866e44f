/*
 * Builds one skeleton of a glow, a shine and four stars, with a short flash and a lasting shine
 * for each quality, and three golden clips for rewards. Everything starts out unseen, the glow and
 * the shine by a clear colour and the stars by having no picture, so a clip has to turn on what it
 * wants to show.
 */
import type { SkeletonClipJson, SkeletonJson } from "../../src/engine/skeleton/format.ts";
import { at, xy } from "../animations/keys.ts";
import { qualities } from "../pictures/palette.ts";
import { centred, even } from "./build.ts";

/** Light around the slot of an item: in the colour of its quality when it is won, golden as long as it can be claimed. */

const corners = { starA: xy(-40, 34), starB: xy(42, 16), starC: xy(-30, -42), starD: xy(20, 42) };
/**
 * The order of the corners is the order in which the stars light up. Each name serves as bone,
 * slot and picture alike.
 */
const stars = Object.entries(corners);

/** The stars light up one after the other. */
const twinkle = (duration: number) =>
  Object.fromEntries(
    stars.map(([star], index) => {
      // With 1.2 seconds and four stars they begin at 0, 0.3, 0.6 and 0.9. Each takes 0.4 seconds,
      // so neighbours overlap by 0.1 and the last is out at 1.3, before the clip ends at 1.6.
      const begin = (duration * index) / stars.length;
      const keys = [at(begin, xy(0, 0), "sineInOut" as const), at(begin + 0.2, xy(1, 1), "sineInOut" as const)];
      return [
        star,
        { scale: [at(0, xy(0, 0)), ...keys, at(begin + 0.4, xy(0, 0))], rotate: [at(0, 0), at(duration, 90)] },
      ];
    }),
  );

/**
 * The shape must be one of the shine slot's pictures in the skin. Two digits of opacity are put
 * behind the colour, so it has to come as "#rrggbb". Larger pictures get a smaller swell.
 */
const shining = (colour: string, shape = "shine", swell = 1.05): SkeletonClipJson => ({
  duration: 1.6,
  bones: { shine: { scale: even(1.6, [xy(1, 1), xy(swell, swell), xy(1, 1)]) }, ...twinkle(1.2) },
  slots: {
    shine: { attachment: [at(0, shape)], color: even(1.6, [`${colour}b0`, `${colour}ff`, `${colour}b0`]) },
    ...Object.fromEntries(stars.map(([star]) => [star, { attachment: [at(0, star)] }])),
  },
});

/**
 * Both lights end fully clear, so nothing is left standing after the half second.
 */
const flash = (colour: string): SkeletonClipJson => ({
  duration: 0.5,
  bones: {
    glow: { scale: [at(0, xy(0.4, 0.4), "quadOut"), at(0.5, xy(1.5, 1.5))] },
    shine: { scale: [at(0, xy(0.8, 0.8), "backOut"), at(0.25, xy(1, 1))] },
  },
  slots: {
    glow: { color: [at(0, `${colour}ff`, "quadIn"), at(0.5, `${colour}00`)] },
    shine: { color: [at(0, `${colour}ff`), at(0.3, `${colour}ff`), at(0.5, `${colour}00`)] },
  },
});

const byQuality = qualities.flatMap(({ frame: [light] }, index): [string, SkeletonClipJson][] => {
  // The first quality gives "ui_eff_call01", but the ninth gives "ui_eff_call9", without the
  // nought.
  const clip = `ui_eff_call0${index + 1}`.replace("09", "9");
  return [
    [clip, flash(light)],
    [`${clip}_1`, shining(light)],
  ];
});

export const itemShine: SkeletonJson = {
  bones: [
    { name: "root" },
    ...["glow", "shine"].map((name) => ({ name, parent: "root" })),
    ...stars.map(([name, [x, y]]) => ({ name, parent: "root", x, y })),
  ],
  slots: [
    { name: "glow", bone: "glow", color: "#ffffff00" },
    { name: "shine", bone: "shine", color: "#ffffff00" },
    ...stars.map(([name]) => ({ name, bone: name, attachment: null })),
  ],
  skins: {
    default: {
      glow: { glow: centred("ui/glow", 130) },
      shine: {
        shine: centred("ui/slotShine", 120),
        day: centred("ui/dayShine", 224),
        wideDay: centred("ui/wideDayShine", 648, 224),
      },
      ...Object.fromEntries(stars.map(([star]) => [star, { [star]: centred("figure/burst/star", 20) }])),
    },
  },
  clips: {
    ...Object.fromEntries(byQuality),
    ui_eff_reward01_1: shining("#ffd75a"),
    ui_eff_reward01_3: shining("#ffc226", "day", 1.015),
    ui_eff_reward01_4: shining("#ffc226", "wideDay", 1.006),
  },
};
