// The retainers' yard, and what is done to them there.
import { at, xy } from "../../../animations/keys.ts";
import { pictures, skeletons } from "../../../assets.ts";
import { cream, ink, wood } from "../../../pictures/palette.ts";
import { oneOf, stone } from "../../../pictures/places/things.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { circle, down, ellipse, line, moved, outlined, path, rect, svg, times } from "../../../pictures/svg.ts";
import { even } from "../../../skeletons/build.ts";
import { effect } from "../../main/assets/effects.ts";
import { cap, entrance, fence, meadow, stem, track } from "./village.ts";

/**
 * Drawn about the middle of its foot. The cap's rim lies at -94 while the stem reaches -100, so
 * the 6 units of overlap leave no gap. The door is added outside the outlined group.
 */
const cottage = (light: string, dark: string): string =>
  outlined(3, stem(58, 100) + cap(94, -94, 88, light, dark)) + entrance(0);

/**
 * The poles are 12 wide and start at -126 and 114, which puts their centres at -120 and 120, where
 * the rope ends. The curve sags from -96 to -78 in the middle, so the middle piece hangs 6 lower
 * than its neighbours.
 */
const washing =
  line("M-120 -96Q0 -60 120 -96", ink, 3) +
  outlined(
    2.5,
    times(2, (i) => rect(-126 + i * 240, -106, 12, 108, 3, wood[1])),
  ) +
  times(3, (i) => emojiAt(oneOf(i, "socks", "t-shirt", "scarf"), -66 + i * 66, i === 1 ? -54 : -60, 58));

/** The stump on which a retainer stands. */
const stump =
  ellipse(0, 66, 215, 52, "#24401640") +
  outlined(
    4,
    path("M-170 0V44Q-178 66 -196 74Q0 132 196 74Q178 66 170 44V0Z", down(wood[1], wood[2])) +
      ellipse(0, 0, 170, 54, down("#F3D9A4", "#DDB374")),
  ) +
  times(3, (i) => ellipse(0, 0, 138 - i * 42, 42 - i * 13, "none", 'stroke="#B98A4E" stroke-width="3"')) +
  times(5, (i) => line(`M${-124 + i * 62} ${i % 4 ? 62 : 48}v26`, "#3A2314", 3));

/**
 * Hands back a drawing function, since the table below holds functions and not finished pictures.
 */
const reaction = (face: string) => () =>
  svg(
    132,
    136,
    outlined(3.5, circle(70, 62, 56, cream) + path("M30 96L10 128L56 114Z", cream)) + emojiAt(face, 70, 62, 92),
  );

/**
 * The closing 0 belongs to the names: with 1_2 added, the key ends in 01_2.
 */
const ATLAS = "uiatlas/atlas_home_slave/ui_eff_HomeSlave_0";
// Later pieces cover earlier ones, so the stump comes last, over the bend of the track at 360,
// 960. The two lists for the stones are read in pairs: the first lies at 120, 1130, the last at
// 40, 850.
pictures({
  "uiimage/homeSlave/yard": () =>
    meadow(
      track("M150 640Q200 800 360 960T360 1660") +
        moved(150, 640, cottage("#D9B2FF", "#8A4FCB"), 1.3) +
        moved(560, 620, washing) +
        moved(-10, 760, fence(5)) +
        moved(600, 760, fence(5)) +
        emojiAt("broom", 44, 640, 84) +
        emojiAt("bucket", 636, 1040, 84) +
        emojiAt("wood", 76, 1050, 96) +
        times(4, (i) =>
          moved(oneOf(i, 120, 590, 660, 40), oneOf(i, 1130, 1120, 830, 850), stone("#D8D2C4", "#968E80")),
        ) +
        moved(360, 960, stump),
    ),
  [`${ATLAS}1_2`]: reaction("face-with-tears-of-joy"),
  [`${ATLAS}2_2`]: reaction("pouting-face"),
  [`${ATLAS}3_2`]: reaction("knocked-out-face"),
});

/**
 * Fades a white tint by its alpha alone. With 0.18 and 0.8 the picture is clear until 0.18, full
 * from 0.22 to 0.65 and gone at 0.8. Keep at least 0.19 between the two times, or the keys fall
 * out of order.
 */
const seen = (from: number, until: number) => ({
  color: [
    at(0, "#ffffff00"),
    at(from, "#ffffff00"),
    at(from + 0.04, "#ffffffff"),
    at(until - 0.15, "#ffffffff"),
    at(until, "#ffffff00"),
  ],
});
/**
 * Holds the picture at no size until the given time, then lets it spring past full size and settle
 * within 0.2. The easing is marked const so that its type stays the literal name and not any
 * string.
 */
const bursts = (time: number) => ({
  scale: [at(0, xy(0, 0)), at(time, xy(0, 0), "backOut" as const), at(time + 0.2, xy(1, 1))],
});

// Each hit sets the time of its burst: the tomato lands at 0.2 and the mallet comes down at 0.8.
// The burst begins to show 0.02 earlier, so it is already turning opaque as it grows. A new hit
// time has to be changed in the movement, the burst and the fade.
skeletons({
  "effect/retainers/1": () =>
    effect(
      { feather: ["icon/emoji/feather", 130] },
      {
        animation: {
          duration: 1.8,
          bones: { feather: { rotate: even(1.8, [0, 30, -10, 30, -10, 30, -10, 30, 0]) } },
          slots: { feather: seen(0.01, 1.8) },
        },
      },
    ),
  "effect/retainers/2": () =>
    effect(
      { splash: ["icon/emoji/collision", 150], tomato: ["icon/emoji/tomato", 84] },
      {
        animation: {
          duration: 1.2,
          bones: {
            tomato: {
              move: [
                at(0, xy(-160, -420), "quadOut"),
                at(0.2, xy(0, 0)),
                at(0.5, xy(0, 0), "quadIn"),
                at(1.2, xy(0, -110)),
              ],
              rotate: [at(0, 300), at(0.2, 0)],
            },
            splash: bursts(0.2),
          },
          slots: { tomato: seen(0.01, 1.2), splash: seen(0.18, 0.8) },
        },
      },
    ),
  "effect/retainers/3": () =>
    effect(
      { stars: ["icon/emoji/dizzy", 120], mallet: ["icon/emoji/hammer", 150, 70, 50] },
      {
        animation: {
          duration: 1.8,
          bones: {
            mallet: { rotate: [at(0, 0, "quadOut"), at(0.65, -55, "quadIn"), at(0.8, 40, "quadOut"), at(1.2, 0)] },
            stars: bursts(0.8),
          },
          slots: { mallet: seen(0.01, 1.3), stars: seen(0.78, 1.8) },
        },
      },
    ),
});
