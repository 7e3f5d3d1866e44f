/*
 * Draws the mine: the gallery, the square tiles that fill its grid, the marks laid over them, and
 * the effects of digging. Tiles share one size of 116 and one ink edge, so they fit side by side,
 * and the rock and the secret room are put together from shared parts. The effects refer to the
 * pictures by their paths; two use the farm's once, while the others set their own tracks.
 */
import { at, xy } from "../../../animations/keys.ts";
import { pictures, skeletons } from "../../../assets.ts";
import { brass, ink, wood } from "../../../pictures/palette.ts";
import { glow, oneOf, stone } from "../../../pictures/places/things.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { tallGround } from "../../../pictures/scenes.ts";
import {
  circle,
  down,
  ellipse,
  faint,
  inkLine,
  line,
  moved,
  outlined,
  path,
  rect,
  round,
  svg,
  times,
} from "../../../pictures/svg.ts";
import { cycle } from "../../../skeletons/build.ts";
import { effect } from "../../main/assets/effects.ts";
import { once } from "./farm.ts";
import { PLANKS } from "./village.ts";

const ATLAS = "uiatlas/atlas_home_mining/";
/**
 * The stroke is 3 wide and half of it falls outside the shape. That is why inked shapes start at
 * 1.5 and measure 113: with the stroke they fill 116 exactly.
 */
const INKED = inkLine(3);
const tile = (body: string) => svg(116, 116, body);

/**
 * The light face ends at y 104 while the dark block beneath goes on to the bottom, which leaves a
 * strip that looks like the thickness of the stone.
 */
const block = (light: string, main: string, dark: string): string =>
  rect(1.5, 1.5, 113, 113, 14, dark, INKED) +
  rect(4, 4, 108, 100, 12, down(light, main)) +
  line("M16 9H98", "#FFFFFF40", 3);

/**
 * Kept as a string because both rock tiles use it; the second adds cracks on top.
 */
const rock =
  block("#B9BFCB", "#838B9C", "#565C6E") +
  path("M8 62L34 40L66 50L84 26L108 38V92Q108 102 98 102H18Q8 102 8 92Z", "#00000018") +
  line("M10 60L34 40L66 50L84 26L106 37M66 50L58 82L72 100M34 40L28 14", "#666E80", 2.5);

/** A part of a secret room: brickwork, with a golden beam along the sides that are its walls. */
function roomPiece(isUpper: boolean, isLeft: boolean) {
  // Four rows of three bricks, each row 29 high, fill the 116. Odd rows move half a brick to the
  // left, and three bricks of 58 are wide enough to cover the tile even then. Brick 4 is in row 1,
  // column 1, and starts at 30.5, 30.5.
  const bricks = times(12, (i) => {
    const row = Math.floor(i / 3);
    return rect((i % 3) * 58 - (row % 2) * 29 + 1.5, row * 29 + 1.5, 55, 26, 4, oneOf(i + row, "#3F7079", "#37646E"));
  });
  const beam = down(...brass);
  // The beams run 6 past the tile on both ends, so their inked ends are cut off and beams on
  // neighbouring tiles join without a line between them. The corner block is painted last to cover
  // the place where the two beams cross.
  return tile(
    rect(0, 0, 116, 116, 0, "#23424D") +
      bricks +
      rect(-6, isUpper ? 1.5 : 101.5, 128, 13, 0, beam, INKED) +
      (isLeft
        ? rect(1.5, -6, 13, 128, 0, brass[1], INKED) + rect(1.5, isUpper ? 1.5 : 90.5, 24, 24, 5, beam, INKED)
        : ""),
  );
}

const range = (fill: string, edge: string) => tile(rect(4, 4, 108, 108, 12, fill, `stroke="${edge}" stroke-width="5"`));

/** The gallery around the grid, whose 928 rows of pixels lie in the middle. */
function gallery() {
  // Stones are strewn over the whole height, but the dark back wall painted after them hides those
  // behind the grid.
  const stones = times(70, (i) =>
    moved((i * 263) % 720, (i * i * 37 + i * 151) % 1640, stone("#6A4A34", "#4A3122"), 0.7 + (i % 4) * 0.35),
  );
  const back = times(26, (i) => ellipse((i * 277) % 720, 380 + ((i * 199) % 880), 34 + (i % 3) * 14, 16, "#00000020"));
  // Runs past both sides of the 720 so that its ends do not show, with eight nails 90 apart.
  const beam = (y: number): string =>
    rect(-6, y, 732, 24, 0, PLANKS, INKED) +
    times(8, (i) => circle(45 + i * 90, y + 12, 4, brass[0], `stroke="${ink}"`));
  // The upper beam ends at 328 + 24 = 352 and the lower one begins at 1280. The 928 between them
  // are eight tiles of 116, so the beams must not move unless the grid does.
  return tallGround(
    1640,
    rect(0, 0, 720, 1640, 0, down("#6B4429", "#4B2C1B 25", "#3A2216")) +
      faint(0.7, stones) +
      rect(0, 350, 720, 936, 0, down("#4A3426", "#2E2019")) +
      back +
      rect(-4, 340, 12, 950, 0, wood[1], INKED) +
      rect(706, 340, 18, 950, 0, wood[1], INKED) +
      beam(328) +
      beam(1280) +
      glow(50, 286, 90, "#FFD75A") +
      emojiAt("red-paper-lantern", 50, 292, 62),
    "#6B4429",
    "#3A2216",
  );
}

pictures({
  "uiimage/homeMining/gallery": gallery,
  [`${ATLAS}icon_soil`]: () =>
    tile(
      block("#C8955E", "#A26B3D", "#6E4526") +
        times(9, (i) =>
          ellipse(18 + ((i * 47) % 82), 24 + ((i * 29) % 70), 3 + (i % 3) * 2, 3, oneOf(i, "#86552F", "#DDB07A")),
        ),
    ),
  [`${ATLAS}icon_rock_1`]: () => tile(rock),
  [`${ATLAS}icon_rock_2`]: () =>
    tile(rock + line("M54 4L46 28L62 46L50 66L64 88M62 46L88 54L100 72M50 66L24 74", ink, 4.5)),
  // Numbered down the left side first and then down the other: 1 and 3 carry the beam at the top,
  // 2 and 4 at the bottom.
  [`${ATLAS}icon_adytum_1`]: () => roomPiece(true, true),
  [`${ATLAS}icon_adytum_2`]: () => roomPiece(false, true),
  [`${ATLAS}icon_adytum_3`]: () => roomPiece(true, false),
  [`${ATLAS}icon_adytum_4`]: () => roomPiece(false, false),
  [`${ATLAS}find_relic`]: "emoji t-rex",
  [`${ATLAS}find_jar`]: "emoji amphora",
  [`${ATLAS}find_coins`]: "coin acorn",
  [`${ATLAS}find_diamond`]: "emoji gem-stone",
  [`${ATLAS}find_fossil`]: "gear ammonite cream leather",
  // Square and without an edge, unlike the blocks, so shaded neighbours merge into one dark area.
  [`${ATLAS}shade`]: () => tile(rect(0, 0, 116, 116, 0, "#0D0A1C8C")),
  [`${ATLAS}usable`]: () => range("#9FE35E70", "#B4F56E"),
  [`${ATLAS}unusable`]: () => range("#E5482F70", "#FF8A6C"),
  // 24 dashes at steps of 29 make 696, the width of six tiles.
  [`${ATLAS}depthLine`]: () =>
    svg(
      696,
      8,
      times(24, (i) => rect(i * 29 + 3, 1.5, 18, 5, 2.5, brass[0], `stroke="${ink}" stroke-width="1.5"`)),
    ),
  [`${ATLAS}clod`]: () => svg(40, 40, outlined(2, path("M6 16L18 5L34 12L33 29L14 35Z", down("#C8955E", "#86552F")))),
  // Fades to the same colour at zero opacity, so the rim does not change its tint.
  [`${ATLAS}dust`]: () => svg(80, 80, circle(40, 40, 40, round("#E9D5AAE0", "#E9D5AA00"))),
});

/**
 * How far sideways each clod flies. The length of the list is also the number of clods.
 */
const CLODS = [-70, -36, 6, 40, 72];

// In the first effect the rotation takes the place of the default pop, so the pick is not scaled
// up but swings at full size.
skeletons({
  "effect/mine/01": () =>
    once({ pick: [`${ATLAS}icon_1`, 96, 30, 50] }, 0.45, {
      rotate: [at(0, -50, "quadIn"), at(0.28, 45), at(0.45, 35)],
    }),
  "effect/mine/02": () => once({ glow: ["ui/glow", 190, 0, 50], bang: ["icon/emoji/collision", 140, 0, 50] }, 0.5),
  "effect/mine/03": () =>
    effect(
      { dust: [`${ATLAS}dust`, 170], bit: [`${ATLAS}icon_3`, 120] },
      { animation: cycle(0.85, { bit: { rotate: [0, 8, -8, 8, -8, 8, -8, 8, 0] } }) },
    ),
  "effect/mine/04": () => {
    // The names must be the same in the pieces and in the flights, as they tie each track to its
    // clod.
    const clods = CLODS.map((_, index) => [`clod${index}`, [`${ATLAS}clod`, 36, -10, 20]] as const);
    const flights = CLODS.map((x, index) => {
      // The farther a clod flies, the lower it rises. The one for 40 passes 20, 50 at 0.2 seconds
      // and ends at 40, -60; the one for 6 rises to 84.
      const move = [at(0, xy(0, 0), "quadOut"), at(0.2, xy(x / 2, 90 - Math.abs(x)), "quadIn"), at(0.5, xy(x, -60))];
      return [`clod${index}`, { move, scale: [at(0.3, xy(1, 1)), at(0.5, xy(0, 0))] }] as const;
    });
    const dust = { scale: [at(0, xy(0.5, 0.5)), at(0.2, xy(1, 1)), at(0.5, xy(0, 0))] };
    return effect(
      { dust: [`${ATLAS}dust`, 170, -10, 20], ...Object.fromEntries(clods) },
      { animation: { duration: 0.5, bones: { dust, ...Object.fromEntries(flights) } } },
    );
  },
});
