/*
 * Draws what the altar screen shows: the night scene with the snail, stretchable tablets, quality
 * plates and the two flashes of a prayer. Pictures are built as strings of SVG shapes joined with
 * +, and later shapes cover earlier ones, so the order of the terms is the order of depth. They
 * are registered under their asset paths as functions, and the plates under a pattern that takes
 * the quality from the path.
 */
import { at, xy } from "../../../animations/keys.ts";
import { pictures, picturesLike, skeletons } from "../../../assets.ts";
import { brass, ink, qualityOf } from "../../../pictures/palette.ts";
import { bush, firefly, glow, oneOf, toadstool, tuft, twinkle } from "../../../pictures/places/things.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { tallGround } from "../../../pictures/scenes.ts";
import { circle, down, ellipse, line, moved, outlined, path, rect, sliced, svg, times } from "../../../pictures/svg.ts";
import { effect } from "../../main/assets/effects.ts";

const STONE = down("#C9CEDC", "#7F88A3");

/** A stone snail on its steps between two fires, in a clearing at night. */
function shrine() {
  // The stars are scattered by arithmetic on the index instead of by chance, so the scene comes
  // out the same each time. Star 1 lands at x 271 and y 84; the remainder by 520 keeps them all
  // above the tree line.
  const sky =
    rect(0, 0, 720, 1640, 0, down("#171E42", "#33427A 30", "#4A5A96 40")) +
    times(40, (i) => moved((i * 271) % 720, (i * i * 53 + i * 31) % 520, twinkle("#FFF3D6"), 0.4 + (i % 3) * 0.25));
  // The big toadstools stand left and right and leave the middle to the shrine. The grass is
  // painted after the toadstools and bushes, so it hides whatever of them reaches below 620, and
  // the tufts come last to lie on top of it.
  const woods =
    times(4, (i) =>
      moved(oneOf(i, 30, 130, 600, 700), 620, toadstool("#6F63B0", "#433C80"), oneOf(i, 4.6, 2.8, 3, 4.4)),
    ) +
    times(9, (i) => moved(i * 92 - 10, 622 + (i % 2) * 12, bush(down("#2F5E56", "#1F4240")), 1.1)) +
    rect(0, 620, 720, 1020, 0, down("#356A52", "#1B3636 35", "#14262C")) +
    times(60, (i) => moved((i * 397) % 720, 650 + ((i * i * 131 + i * 57) % 980), tuft("#3F7A5A"), 0.8));
  // Drawn around its own foot, with x 0 in the middle and negative y upwards, so that a single
  // move puts it on the ground at 360, 668.
  const statue =
    rect(-190, -26, 380, 30, 6, STONE) +
    rect(-150, -54, 300, 30, 6, STONE) +
    path("M-112 -54Q-70 -84 40 -80Q56 -170 92 -168Q128 -164 116 -100Q110 -54 70 -54Z", STONE) +
    line("M84 -164L74 -206M102 -162L116 -202", "#B3B9CC", 8) +
    circle(74, -208, 10, "#C9CEDC") +
    circle(116, -204, 10, "#C9CEDC") +
    circle(-22, -146, 74, down(...brass));
  // Kept apart from the statue because the outline is meant for the silhouette; these strokes
  // bring their own widths.
  const carving =
    line("M-22 -146q14 -2 12 12q-6 20 -28 8q-20 -20 2 -42q32 -20 54 12q16 40 -26 60q-50 12 -68 -36", brass[2], 5) +
    line("M80 -136q6 6 12 0M100 -134q5 6 10 0M90 -116q8 7 16 0", ink, 3) +
    line("M-150 -26H150M-148 -54H148", ink, 2.5);
  // The bowl and its post have their foot at 0 and are moved to y 680, which puts the top of the
  // post at 600 and the flame just above it. The fires at 104 and 616 stand 256 to either side of
  // the middle.
  const fire = (x: number): string =>
    glow(x, 560, 110, "#FFB347") +
    emojiAt("fire", x, 556, 74) +
    moved(
      x,
      680,
      outlined(3, rect(-14, -80, 28, 80, 4, STONE) + path("M-40 -98H40Q34 -68 0 -68Q-34 -68 -40 -98Z", down(...brass))),
    );
  // The last two arguments repeat the top colour of the sky and the bottom colour of the grass, so
  // a change to either gradient has to be made here too.
  return tallGround(
    1640,
    sky +
      woods +
      glow(350, 510, 230, "#FFE79A") +
      ellipse(360, 672, 230, 20, "#0D0A1C60") +
      moved(360, 668, outlined(3, statue) + carving) +
      fire(104) +
      fire(616) +
      emojiAt("carrot", 228, 618, 50) +
      emojiAt("leafy-green", 496, 618, 50) +
      times(9, (i) => firefly(40 + ((i * 233) % 640), 380 + ((i * 97) % 220))),
    "#171E42",
    "#14262C",
  );
}

/**
 * Three rounded plates inside each other give an ink edge, a rim and a face. The slices of 18 are
 * larger than the corner radius of 16, so the round corners stay whole when the tablet is
 * stretched.
 */
const tablet = (rim: string, top: string, bottom: string) =>
  sliced(
    svg(
      120,
      72,
      rect(0, 0, 120, 72, 16, ink) + rect(2.5, 2.5, 115, 67, 14, rim) + rect(6, 6, 108, 60, 11, down(top, bottom)),
    ),
    [18, 18, 18, 18],
  );

pictures({
  "uiimage/homeAltar/shrine": shrine,
  "uiatlas/atlas_common/bg_boxlv_0": () => tablet("#3A4470", "#1B2247", "#141936"),
  "uiatlas/atlas_common/bg_boxlv_1": () => tablet("#6C7CC0", "#33427A", "#222D5C"),
  "uiatlas/atlas_common/bg_boxlv_5": () => tablet(down(...brass), "#5A4326", "#3A2A1A"),
});

/** A plate in the quality's colours, with as many studs. */
picturesLike(/atlas_home_altar\/quality(\d)$/, (digit) => {
  const quality = Number(digit);
  // Centres the row of studs on x 66, the middle of the plate, whatever their number. Quality 3
  // puts them at 53.5, 66 and 78.5, and nine would still fit, from 16 to 116.
  const stud = (i: number): string =>
    moved(
      66 + (i - (quality - 1) / 2) * 12.5,
      18,
      path("M0 -8L5.5 0L0 8L-5.5 0Z", "#FFF8E4", `stroke="${ink}" stroke-width="1.6"`),
    );
  return svg(
    132,
    36,
    rect(0, 0, 132, 36, 18, ink) +
      rect(2.5, 2.5, 127, 31, 16, down(...qualityOf(quality).frame)) +
      times(quality, stud),
  );
});

/**
 * Grows from nothing to the given size at 0.25 and shrinks away by 0.8, which is the duration of
 * both animations below. With 0, 0 a piece stays invisible throughout; the second animation hides
 * its rays that way.
 */
const flash = (wide: number, high: number) => ({
  scale: [at(0, xy(0, 0), "quadOut" as const), at(0.25, xy(wide, high), "quadIn" as const), at(0.8, xy(0, 0))],
});

skeletons({
  "effect/altar/prayer": () =>
    effect(
      { rays: ["ui/rays", 520], glow: ["ui/glow", 200], sparkles: ["icon/emoji/sparkles", 70] },
      {
        animation: { duration: 0.8, bones: { rays: flash(1, 1), glow: flash(1.4, 1.4), sparkles: flash(1.6, 1.6) } },
        animation1: { duration: 0.8, bones: { rays: flash(0, 0), glow: flash(3.2, 0.45), sparkles: flash(0.8, 0.8) } },
      },
    ),
});
