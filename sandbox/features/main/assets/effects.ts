/*
 * Builds the main screen's small effects from still pictures. The function effect turns a list of
 * named pictures into a skeleton with a bone, a slot and an attachment for each, and the clips
 * then move the bones and fade the slots by those same names. Clips for nodes of the screen
 * itself, the notes and the banner, are registered apart from the skeletons.
 */
import type { SkeletonClipJson, SkeletonJson } from "../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../animations/keys.ts";
import { clips, skeletons } from "../../../assets.ts";
import { centred, cycle, even } from "../../../skeletons/build.ts";

/**
 * Size goes to the picture, x and y to its bone. Left out, both are 0, which puts the piece on the
 * root.
 */
type Piece = readonly [picture: string, size: number, x?: number, y?: number];

/** Pictures on bones of their own names, drawn in this order. */
export function effect(pieces: Readonly<Record<string, Piece>>, moves: SkeletonJson["clips"]): SkeletonJson {
  // The order of the keys becomes the order of the slots, so later pieces are drawn over earlier
  // ones. Names that look like whole numbers would be moved to the front by the language.
  const all = Object.entries(pieces);
  const attachment = ([picture, size]: Piece) => centred(picture, size);
  return {
    bones: [{ name: "root" }, ...all.map(([name, [, , x = 0, y = 0]]) => ({ name, parent: "root", x, y }))],
    slots: all.map(([name]) => ({ name, bone: name })),
    skins: { default: Object.fromEntries(all.map(([name, piece]) => [name, { [name]: attachment(piece) }])) },
    clips: moves,
  };
}

const SPARKLES = "icon/emoji/sparkles";
/**
 * Scales both axes alike: sizes(0, 1) gives the keys (0, 0) and (1, 1).
 */
const sizes = (...shares: number[]) => shares.map((share) => xy(share, share));

/** The fuller the chest, the more it glitters. */
const glitter = (seconds: number, second: number, third: number): SkeletonClipJson =>
  cycle(seconds, {
    first: { scale: sizes(0, 1, 0, 0) },
    second: { scale: sizes(0, 0, second, 0) },
    third: { scale: sizes(third, 0, 0, third) },
  });

/**
 * Full colour until 0.65 seconds, then out by 1 second, which is the length of the level-up clip
 * that uses it.
 */
const fading = { color: [at(0, "#ffffffff"), at(0.65, "#ffffffff"), at(1, "#ffffff00")] };
/**
 * Grows from nothing to full size in 0.3 seconds, with backOut carrying it a little beyond before
 * it settles.
 */
const bursting = { scale: [at(0, xy(0, 0), "backOut" as const), at(0.3, xy(1, 1))] };
/**
 * Bursts and climbs at once, fastest at the start, and reaches the height as the fading ends.
 */
const rising = (height: number) => ({ ...bursting, move: [at(0, xy(0, 0), "quadOut" as const), at(1, xy(0, height))] });

// The chest's clips differ in pace and number of sparkles: animation3 shows one in 2.4 seconds,
// animation2 two in 1.8, animation three in 1.1. The rays turn by a whole 360 degrees in 8
// seconds, so a repeat starts without a jump. The keys inside bones and slots must match the names
// of the pieces.
skeletons({
  "effect/main/ui_eff_onlinebox_04": () =>
    effect(
      { first: [SPARKLES, 26, -18, 8], second: [SPARKLES, 22, 16, 12], third: [SPARKLES, 30, 0, 22] },
      { animation3: glitter(2.4, 0, 0), animation2: glitter(1.8, 1, 0), animation: glitter(1.1, 1, 1) },
    ),
  "effect/main/ui_eff_mainactive": () =>
    effect(
      { glow: ["ui/glow", 84, 0, 6], rays: ["ui/rays", 112, 0, 6] },
      { animation: { duration: 8, bones: { rays: { rotate: [at(0, 0), at(8, -360)] } } } },
    ),
  "effect/main/ui_eff_loading_brid": () =>
    effect(
      { bird: ["uiatlas/atlas_guide/bird", 130] },
      { animation: cycle(0.5, { bird: { move: [xy(0, 0), xy(0, 22), xy(0, 0)], rotate: [-5, 6, -5] } }) },
    ),
  "effect/main/player_lvup": () =>
    effect(
      {
        rays: ["ui/rays", 420, 0, 260],
        glow: ["ui/glow", 240, 0, 260],
        arrow: ["ui/arrowUp", 84, 0, 240],
        left: [SPARKLES, 52, -80, 220],
        right: [SPARKLES, 44, 84, 250],
      },
      {
        animation: {
          duration: 1,
          bones: {
            rays: { ...bursting, rotate: [at(0, 0), at(1, -40)] },
            glow: bursting,
            arrow: rising(50),
            left: rising(80),
            right: rising(70),
          },
          slots: { rays: fading, glow: fading, arrow: fading, left: fading, right: fading },
        },
      },
    ),
});

clips({
  "anim/main/note_move": {
    duration: 1,
    loop: true,
    tracks: [1, 2, 3, 4, 5].map((number) => ({
      node: `Note${number}`,
      property: "y",
      keys: even(1, number % 2 ? [-14, 14, -14] : [14, -14, 14]),
    })),
  },
  "anim/main/waveBanner": {
    name: "animation",
    duration: 2,
    tracks: [
      // It stays between the main screen's columns of entries.
      { node: "Ribbon", property: "x", keys: [at(0, -50, "quadOut"), at(0.35, -10), at(2, 0)] },
      { component: "UIOpacity", property: "opacity", keys: [at(0, 0), at(0.2, 255), at(1.7, 255), at(2, 0)] },
    ],
  },
});
