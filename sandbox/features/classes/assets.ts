/*
 * Draws the pictures of the class tree, the rune page and the title badges, and builds the effects
 * that play on a class or title change. All of it is registered while the module loads: badges
 * under a name pattern, other pictures under exact keys, effects by name. The arrows share one
 * stroke and one head and take their tones as an argument, so dull and brass versions have the
 * same shape. The transfer effect consists of two clips that run on one clock, and its steps are
 * timed around the constant CHANGE.
 */
import { pictures, picturesLike } from "../../assets.ts";
import { brass, ink, qualityOf, type Tones } from "../../pictures/palette.ts";
import { drawRecipe } from "../../pictures/recipes.ts";
import {
  circle,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  outlined,
  path,
  rect,
  round,
  sliced,
  svg,
} from "../../pictures/svg.ts";
import { effectOfClips } from "../battle/assets/effects/pieces.ts";
import {
  after,
  arc,
  during,
  effects,
  fade,
  flash,
  looped,
  once,
  part,
  piece,
  placed,
  pop,
  ripple,
  rise,
  spray,
  times,
  wave,
} from "../battle/assets/effects/vocabulary.ts";

/**
 * Title numbers start at 1 and this list at 0, so title_1 takes "seedling" and title_10 takes
 * "crown".
 */
const medals = [
  "seedling",
  "wood",
  "paw-prints",
  "mushroom",
  "droplet",
  "chestnut",
  "deciduous-tree",
  "scroll",
  "sun",
  "crown",
];

// Quality climbs more slowly than the title number: title 1 gives ceil(0.6) = 1, title 5 gives 3
// and title 10 gives 6. Ribbon and disc are outlined together as one shape, and the emblem is
// added afterwards, so it lies on top without that outline. If the recipe draws nothing, the
// result is undefined instead of a badge with an empty disc.
picturesLike(/^uiatlas\/atlas_title\/title_(\d+)$/, (number) => {
  const { frame, ground } = qualityOf(Math.ceil(Number(number) * 0.6));
  const ribbon = path("M26 56L14 92L30 87L38 98L48 64L58 98L66 87L82 92L70 56Z", down(...frame));
  const disc = circle(48, 42, 37, down(...brass)) + circle(48, 42, 31, ink) + circle(48, 42, 29.5, round(...ground));
  const emblem = drawRecipe(`emoji ${medals[Number(number) - 1]}`);
  return emblem ? svg(96, 104, outlined(3, ribbon + disc) + moved(23, 17, emblem, 50 / 80)) : undefined;
});

// The arrows of the class tree. All keep their ends when they are stretched.
const stroke = (d: string, [light, main]: Tones): string => line(d, ink, 10) + line(d, main, 6) + line(d, light, 2);
/**
 * The point (x, y) is the tip, and the base lies 14 above it. In the straight arrow the tip is at
 * 46, so the base meets the end of the stroke at 32.
 */
const head = (x: number, y: number, tones: Tones): string =>
  path(`M${x - 10} ${y - 14}H${x + 10}L${x} ${y}Z`, down(...tones), inkLine(2.4));
/**
 * The line starts at y = -6, above the picture's top edge, so that no line end shows where the
 * stem leaves a cell.
 */
const stem = (tones: Tones) => () => svg(24, 28, stroke("M12 -6V22", tones));
/**
 * The lower slice of 22 begins at y = 26 and so holds the whole head, which spans 32 to 46.
 * Stretching lengthens the shaft alone.
 */
const straight = (tones: Tones) => () =>
  sliced(svg(24, 48, stroke("M12 6V32", tones) + head(12, 46, tones)), [0, 14, 0, 22]);
/**
 * The slices keep the bend as well as the head: the curve runs from x = 36 to 48 and y = 6 to 18,
 * inside the corner of 28 by 20.
 */
const bent = (tones: Tones) => () =>
  sliced(svg(60, 48, stroke("M6 6H36Q48 6 48 18V32", tones) + head(48, 46, tones)), [14, 20, 28, 22]);
const dull: Tones = ["#D8CDBC", "#A89A88", "#7B6D5E"];

const atlas = "uiatlas/atlas_faction";
// The numbers do not pair evenly: 1, 4 and 5 are the dull arrows, while 2, 3 and 6 are brass.
pictures({
  [`${atlas}/bg_jiantou1`]: stem(dull),
  [`${atlas}/bg_jiantou2`]: stem(brass),
  [`${atlas}/bg_jiantou4`]: straight(dull),
  [`${atlas}/bg_jiantou3`]: straight(brass),
  [`${atlas}/bg_jiantou5`]: bent(dull),
  [`${atlas}/bg_jiantou6`]: bent(brass),
  // White, so that the tint given where it is used decides the colour, such as the dark veil over
  // a rune.
  [`${atlas}/disc`]: () => svg(96, 96, circle(48, 48, 46, "#FFFFFF")),
  [`${atlas}/chosen`]: () =>
    sliced(
      svg(
        120,
        64,
        rect(5, 5, 110, 54, 16, "none", `stroke="${ink}" stroke-width="9"`) +
          rect(5, 5, 110, 54, 16, "none", `stroke="${brass[0]}" stroke-width="5"`),
      ),
      [26, 26, 26, 26],
    ),
  [`${atlas}/runeChosen`]: () =>
    svg(128, 128, circle(64, 64, 64, round("#FFE79A 70", "#FFE79A00")) + circle(64, 64, 53, "#FFF8E4")),
  [`${atlas}/runeRing`]: () =>
    svg(
      520,
      400,
      ellipse(260, 200, 220, 190, round("#8C7AE090", "#8C7AE000")) +
        ellipse(
          260,
          200,
          232,
          176,
          "none",
          `stroke="${brass[1]}" stroke-width="4" stroke-dasharray="2 12" stroke-linecap="round"`,
        ),
    ),
  "uiatlas/atlas_title/icon_hp": "emoji red-heart",
  "uiatlas/atlas_title/icon_atk": "emoji crossed-swords",
  "uiatlas/atlas_title/icon_def": "emoji shield",
});

const twinkles = part("twinkle", "gold");

effects({
  ui_eff_facticonUP: () =>
    once(
      flash("gold", 420, 0.7),
      ripple("gold", 380),
      spray(part("star", "gold"), { count: 10, size: 34, reach: 190, seconds: 0.9, spin: 200 }),
      placed(0, -90, rise(part("arrow", "green"), { count: 7, size: 40, width: 240, height: 220, over: 0.7 })),
    ),
  ui_eff_facticonPro: () => once(flash("gold", 130), spray(twinkles, { count: 6, size: 26, reach: 70 })),
  ui_eff_transfer120: () =>
    looped(
      3,
      piece(part("rays", "gold"), 380, 3, (k) => ({ turn: 30 * k })),
      placed(0, -110, rise(twinkles, { count: 8, size: 30, width: 240, height: 220, over: 3, seconds: 1.2 })),
    ),
});

/** The client changes the hero's class at this second, behind the flash. */
const CHANGE = 3.4;
/**
 * The rays start at CHANGE and last this long, so the first clip runs to 3.4 + 2.2 = 5.6 seconds.
 */
const SHOWN = 2.2;

// The steps lead up to the change. The last of the 24 leaves and twinkles starts at 2.3 and ends
// at 3.3, just before it. The white glow starts half a second early and lasts one second, which
// puts its middle on the change. Whoever moves CHANGE must also look at the leaves and the six
// ripples, whose times are written out separately.
effectOfClips("ui_eff_transfer", () => ({
  ui_eff_transfer_1: once(
    piece(part("glow", "violet"), 760, CHANGE, (k) => ({
      scale: 0.4 + 0.6 * k + 0.04 * wave(k, 6),
      alpha: during(k, 0, 0.2),
    })),
    times(6, (index) => after(0.5 * index, placed(0, -190, ripple("gold", 560, 0.3)))),
    after(
      CHANGE,
      piece(part("rays", "gold"), 980, SHOWN, (k) => ({ turn: 40 * k, scale: pop(k, 0.15), alpha: fade(k, 0.85) })),
    ),
  ),
  ui_eff_transfer_2: once(
    times(24, (index) =>
      after(
        0.1 * index,
        piece(index % 2 ? twinkles : part("leaf", "green"), 46, 1, (k) => {
          // Neighbours start 2.4 radians apart, about 137 degrees, so the pieces come from
          // well-spread sides. With the radius shrinking from 380 to 0 while the angle grows by 3,
          // each path is a spiral into the middle.
          const angle = 2.4 * index + 3 * k;
          return {
            x: 380 * (1 - k) * Math.cos(angle),
            y: 380 * (1 - k) * Math.sin(angle),
            turn: 300 * k,
            scale: arc(k),
          };
        }),
      ),
    ),
    after(
      CHANGE - 0.5,
      times(3, () => piece(part("glow", "white"), 1300, 1, (k) => ({ scale: arc(k) }))),
    ),
    after(
      CHANGE + 0.1,
      ripple("gold", 800),
      spray(part("star", "gold"), { count: 14, size: 52, reach: 380, seconds: 1.2, spin: 240 }),
    ),
  ),
}));
