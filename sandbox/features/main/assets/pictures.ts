/*
 * Builds SVG pictures from string fragments and registers each under the asset path that asks for
 * it. Small helpers return markup for one motif, such as a line of grain or a fern, and the
 * drawing functions join these with plain shapes and hand the whole to `svg` with its width and
 * height. What is joined later is painted on top, so the order of the parts decides what hides
 * what. Registration happens on import.
 */
import { pictures, picturesLike } from "../../../assets.ts";
import { hero } from "../../../pictures/figures/parts.ts";
import { brass, ink, moss } from "../../../pictures/palette.ts";
import { firefly } from "../../../pictures/scenes.ts";
import {
  circle,
  clipped,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  outlined,
  type Picture,
  path,
  rect,
  round,
  svg,
} from "../../../pictures/svg.ts";
import { nested, rim } from "../../../pictures/theme/piece.ts";

/** Long lines of grain, each with a wave of its own. */
function grain(height: number, step: number): string {
  // `grain(80, 16)` gives five lines, at y 9.6, 25.6, 41.6, 57.6 and 73.6. The bend flips between
  // -4 and 4 from line to line.
  return Array.from({ length: Math.floor(height / step) }, (_, index) => {
    const y = (index + 0.6) * step;
    // Scatters the beginnings without chance, so the picture comes out the same each time: 0, 173,
    // 86, 259, 172 and so on.
    const start = (index * 173) % 260;
    return line(`M${start - 80} ${y}q140 ${index % 2 ? 4 : -4} 300 0t${260 + start} 0`, "#2B1A1238", 1.6);
  }).join("");
}

/** The skills lie on it. */
const beam = (): Picture =>
  svg(
    720,
    96,
    rect(0, 0, 720, 96, 0, ink) +
      rect(0, 3, 720, 86, 0, down("#96603A", "#7D4A2A 25", "#5A341D")) +
      moved(0, 6, grain(80, 16)) +
      rect(0, 3, 720, 2.5, 0, "#D2955A") +
      rect(0, 91, 720, 3, 0, down(...brass)),
  );

const planks = (): Picture =>
  svg(720, 520, rect(0, 0, 720, 520, 0, down("#4B2C1B", "#6B3D20 8", "#5A341D")) + grain(520, 26));

/**
 * The stem grows up from 0 0, so the lean turns the fern about its foot. Fronds shorten towards
 * the top: about 15.9 to each side at height 10, 4.1 at height 50.
 */
const fern = (x: number, lean: number): string =>
  `<g transform="translate(${x} 128) rotate(${lean})">${line("M0 0V-62", "#2F6B3C", 2.4)}${[10, 20, 30, 40, 50]
    .map((up) => line(`M${-(64 - up) / 3.4} ${-up - 9}L0 ${-up}L${(64 - up) / 3.4} ${-up - 9}`, "#2F6B3C", 4.4))
    .join("")}</g>`;

/**
 * Drawn around 0 0, so that `x` and `y` name the middle of the star.
 */
const sparkle = (x: number, y: number, size: number): string =>
  moved(x, y, path("M0 -12Q2 -2 10 0Q2 2 0 12Q-2 2 -10 0Q-2 -2 0 -12Z", down("#FFD75A", "#FF8A4C")), size);

/** Where the treasure box lives: a stump in a clearing at night, with light behind it. */
function clearing(): Picture {
  // Twelve rays, 30 degrees apart. The extra 15 keeps them off the level and the upright: 15, 45,
  // up to 345.
  const rays = Array.from({ length: 12 }, (_, index) =>
    path("M0 0L420 -34V34Z", "#FFF3B830", `transform="translate(346 84) rotate(${index * 30 + 15})"`),
  );
  // From back to front. The ground must follow the ferns, whose feet at y 128 it covers, and the
  // stump's top must follow the trunk, whose upper edge it hides.
  const scene =
    rect(0, 0, 692, 144, 0, down("#1F4058", "#2C5A58 60", "#356A4C")) +
    rays.join("") +
    ellipse(346, 76, 210, 130, round("#FFE79AA0", "#FFE79A38 50", "#FFE79A00")) +
    [fern(256, -10), fern(436, 10), fern(112, -6), fern(584, 8)].join("") +
    path("M0 122Q150 102 346 114T692 112V144H0Z", down("#86B747", "#5F8C30")) +
    path(
      "M262 150Q272 134 270 116H422Q420 134 430 150Z",
      down("#8A5430", "#5A341D"),
      `stroke="${ink}" stroke-width="3"`,
    ) +
    ellipse(346, 116, 77, 14, down("#EBC58C", "#CF9E62"), `stroke="${ink}" stroke-width="3"`) +
    [firefly(160, 40), firefly(250, 30, 0.7), firefly(452, 44), firefly(530, 70, 0.7)].join("") +
    [sparkle(268, 34, 1), sparkle(256, 20, 0.5), sparkle(426, 48, 0.8), sparkle(436, 30, 0.45)].join("");
  // The sky has square corners and the rays run past the edge; the clip cuts both to a frame with
  // corners of 8.
  return svg(692, 144, clipped("frame", "M8 0H684Q692 0 692 8V136Q692 144 684 144H8Q0 144 0 136V8Q0 0 8 0Z", scene));
}

/** Moss-green, and too full to shut. */
function idleChest(): Picture {
  const green = down("#8DBB4A", "#4C7626");
  const gold = down(...brass);
  const edge = `stroke="${ink}" stroke-width="1.6"`;
  // Every second coin lies 3 higher, and each overlaps the one before it, being 13 wide at steps
  // of 9 or less.
  const coins = [14, 23, 32, 41, 50, 57].map((x, index) =>
    circle(x, 32 - (index % 2) * 3, 6.5, down("#FFF0A6", "#E8A935"), edge),
  );
  // Lid and box take their straps from here, so that both pairs line up at x 11 and 52.
  const bands = (y: number, height: number): string =>
    [11, 52].map((x) => rect(x, y, 7, height, 1, gold, edge)).join("");
  // The coins come after the dark gap and before the box's front and lower rim, which hide their
  // undersides. That is what puts them inside.
  const body =
    path("M6 24V16Q6 5 18 5H52Q64 5 64 16V24Z", green) +
    bands(6, 18) +
    rect(8, 23, 54, 14, 0, "#3A2418") +
    rect(5, 20, 60, 5, 2, gold, edge) +
    coins.join("") +
    rect(6, 36, 58, 25, 4, green) +
    bands(37, 24) +
    rect(5, 34, 60, 5, 2, gold, edge) +
    rect(29, 35, 12, 15, 4, gold, edge) +
    circle(35, 42, 2.2, ink);
  return svg(70, 66, outlined(2.4, body));
}

/** White, so that it can take the colour of a quality. */
const speech = (mirror = ""): Picture =>
  svg(
    52,
    58,
    `<g ${mirror}>${path("M15 2H37Q50 2 50 15V35Q50 43 45 46L48 56L34 48H15Q2 48 2 35V15Q2 2 15 2Z", down("#FFFFFF", "#F3E8D2"), inkLine(2.6))}</g>`,
  );

/**
 * The same line twice: the ink is 9 wide and the colour 4.6, which leaves a border of 2.2 on
 * either side.
 */
const note = (d: string, colour: string): Picture => svg(44, 44, line(d, ink, 9) + line(d, colour, 4.6));

// Drawings with a parameter are wrapped in a function that fills it in. The matrix of `speechLeft`
// turns x into 52 - x, so the bubble's tail moves from x 48 to 4 within the same width.
pictures({
  "uiimage/main/beam": beam,
  "uiimage/main/planks": planks,
  "uiimage/main/clearing": clearing,
  "uiatlas/atlas_main2/btn_hook_1": idleChest,
  "uiimage/main/speech": () => speech(),
  "uiimage/main/speechLeft": () => speech('transform="matrix(-1 0 0 1 52 0)"'),
  "uiimage/main/note0": () => note("M20 33a4 3 0 1 1 0-.2V8Q24 15 32 16", brass[0]),
  "uiimage/main/note1": () => note("M15 34a3 2.4 0 1 1 0-.2V12L35 8V30a3 2.4 0 1 1 0-.2", moss[0]),
  "uiimage/main/heroHead": () =>
    svg(80, 78, outlined(2.6, moved(-1, 9, hero.head!.body + hero.eyes!.body + hero.cap!.body, 0.82))),
  "uiimage/main/levelTag": () => svg(64, 24, path("M2 2H62L56 22H8Z", down(moss[1], moss[2]), inkLine(2.6))),
  "uiimage/main/timeTag": () => svg(92, 22, nested([0, 0, 92, 22, 11], [0, ink], [2, down("#54812F", moss[2])])),
  "uiimage/main/powerPlate": () =>
    svg(152, 34, nested([0, 0, 152, 34, 9], [0, "#0E1226B3"]) + rim([0, 0, 152, 34, 9], 0, "#E8A935B0", 1.6)),
});

/** The novice gift's icon, by its goods. */
picturesLike(/^uiatlas\/atlas_main2\/icon_\d+$/, () => "emoji gem-stone");
