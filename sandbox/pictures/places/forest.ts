// A night among trunks and giant mushrooms, one of which is lived in.
import { circle, down, ellipse, faint, line, moved, path, rect } from "../svg.ts";
import { AT_THE_LANDMARK, type Place, TOP, UNDER_THE_LIGHT } from "./Strip.ts";
import {
  bush,
  cloud,
  door,
  fern,
  firefly,
  glow,
  land,
  litWindow,
  oneOf,
  stars,
  stone,
  toadstool,
  tuft,
} from "./things.ts";

/**
 * Without a stem colour the whole mushroom is a silhouette in that of the cap. The flat ellipse is
 * drawn before the cap, so just its lower part shows, as the underside.
 */
const giantMushroom = (cap: string, stem = cap): string =>
  path("M-11 -116Q-8 -50 -18 30H18Q8 -50 11 -116Z", stem) +
  ellipse(0, -114, 52, 9, stem) +
  path("M-62 -114Q-56 -166 0 -168Q56 -166 62 -114Q0 -128 -62 -114Z", cap) +
  line("M-42 -138Q-30 -158 -4 -160", "#FFFFFF24", 6) +
  ellipse(24, -144, 10, 7, "#FFFFFF14") +
  ellipse(-10, -136, 7, 5, "#FFFFFF14");

/**
 * The trunk is 1000 tall so that the near ones leave the picture at the top: from 440 at size 1.3
 * it ends at -860, beyond HIGHEST. It thins out upwards through alpha digits added to the colour,
 * which therefore needs six digits of its own.
 */
const trunk = (colour: string): string =>
  path(
    "M-30 0Q-15 -30 -14 -120V-1000H14V-420L58 -480L64 -472L14 -392V-120Q15 -30 30 0Z",
    down(`${colour}30`, `${colour}60 60`, colour),
  );

/**
 * The spots are x, y and radius; they have to stay within the disc's 62, and the farthest reaches
 * about 44.
 */
const moon =
  glow(0, 0, 190, "#FFF1B0") +
  circle(0, 0, 62, down("#FFFBE0", "#FFEFA8")) +
  [
    [-22, -18, 11],
    [20, 20, 15],
    [26, -26, 7],
    [-28, 22, 6],
  ]
    .map(([x, y, r]) => circle(x!, y!, r!, "#E8CC7050"))
    .join("");

/**
 * The chimney and the walls come before the cap, which covers the chimney's foot and the walls'
 * upper edge at -110. The cap's spots are flattened to 0.72 of their width, so 14 across gives
 * about 10 in height.
 */
const cottage =
  rect(36, -186, 16, 44, 3, "#3A5A80") +
  line("M44 -196Q32 -212 46 -226Q58 -240 46 -256", "#FFFFFF28", 9) +
  path("M-36 -110Q-54 -40 -44 10H44Q54 -40 36 -110Z", down("#6C8CA4", "#B4C8C0")) +
  path("M-92 -100Q-82 -176 0 -178Q82 -176 92 -100Q0 -120 -92 -100Z", down("#B0608C", "#70447C")) +
  [
    [-48, -136, 14],
    [6, -156, 11],
    [52, -128, 12],
    [-4, -126, 7],
  ]
    .map(([x, y, r]) => ellipse(x!, y!, r!, r! * 0.72, "#F0D8E0B0"))
    .join("") +
  moved(0, -12, door(-12, "#5A4450")) +
  litWindow(18, -72, 12, "#5A4450");

/**
 * The cut end is drawn last, over the right end of the trunk, and is just as tall: 16 to either
 * side of -16.
 */
const log =
  ellipse(0, 2, 66, 8, "#00000030") +
  rect(-58, -32, 112, 32, 12, down("#86603E", "#4E3424")) +
  line("M-40 -12H0M-10 -21H30", "#3A241860", 2.5) +
  path("M-52 -30Q-20 -40 20 -32Q14 -22 0 -26Q-14 -18 -26 -26Q-44 -20 -52 -30Z", "#6EA844") +
  ellipse(50, -16, 11, 16, "#D0A470") +
  ellipse(50, -16, 5, 8, "#966A40");

/**
 * One glow serves both toadstools.
 */
const lamps =
  glow(0, -20, 56, "#7CF0E0") + toadstool("#9CF8EC", "#38AEC4") + moved(22, 4, toadstool("#9CF8EC", "#38AEC4"), 0.6);

export const forest: Place = {
  // The pale band from 320 to 440 is mist: what is drawn before it fades towards the ground, and
  // what follows stays clear. The upside-down bushes are the canopy's edge. They hang from -170 at
  // the lowest, so the dark band down to -166 has to come after them to hide where they begin.
  // Lamps replace tufts at numbers 3, 12, 21, 30 and 39.
  backdrop: (strip) =>
    strip.band(TOP, 440, down("#0C1236", "#131B4A 50", "#24498A 70", "#4C93B0 86", "#A5D8BC")) +
    stars(strip, 230) +
    strip.scatter({ count: 15, y: 430, size: [0.5, 1], reach: 70 }, () => faint(0.5, trunk("#3C7CA8"))) +
    strip.put(UNDER_THE_LIGHT - 8, 258, moon) +
    strip.scatter({ count: 5, y: [60, 220], size: [0.7, 1.1] }, () => cloud("#FFFFFF12")) +
    strip.scatter({ count: 11, y: 430, size: [0.55, 0.85] }, () => giantMushroom("#5596B4", "#62A4B8")) +
    [200, 470, 950, 1210].map((x, index) => strip.put(x, 440, trunk("#24527C"), oneOf(index, 1.3, 1.7), 70)).join("") +
    strip.band(320, 440, down("#FFFFFF00", "#DFFFF040")) +
    [
      [-128, 0.8],
      [290, 1.2],
      [410, 0.8],
      [540, 1],
      [1020, 1.15],
      [1130, 1.35],
    ]
      .map(([x, size]) => strip.put(x!, 430, giantMushroom("#2C5F8C", "#37709A"), size))
      .join("") +
    strip.scatter({ count: 10, y: 424, size: [0.8, 1.2] }, () => fern("#2A6C80")) +
    strip.scatter({ count: 18, y: 424, size: [0.8, 1.15] }, () => bush("#2F6B5C")) +
    strip.put(AT_THE_LANDMARK, 424, cottage) +
    strip.scatter({ count: 20, y: 432, size: [0.5, 0.8] }, () => bush("#1F4E48")) +
    strip.scatter(
      { count: 20, y: [-230, -170], size: [1.5, 2.3] },
      () => `<g transform="scale(1 -1)">${bush("#10284A", "#10284A")}</g>`,
    ) +
    strip.band(TOP, -166, down("#081028", "#10284A")) +
    land(strip, ["#7DB545", "#4C8A38 24", "#2A5A30 55", "#16342A"], ["#DDB985", "#BC935E"]) +
    strip.scatter({ count: 46, y: [432, 446], size: [0.6, 1], reach: 60 }, (number) =>
      number % 9 === 3 ? moved(0, 0, lamps, 0.7) : tuft("#6FAE44"),
    ) +
    strip.scatter({ count: 30, y: [-140, 400], size: [0.7, 1.3], reach: 14 }, () => firefly(0, 0)),
  // A scatter sorts by height just within itself, so the order of the calls decides between them.
  // The dark bushes and ferns therefore cover what grows behind them, while the fireflies, though
  // some are placed higher up, float in front of everything.
  ground: (strip) =>
    strip.scatter({ count: 90, y: [522, 532], size: [0.6, 1], reach: 16 }, () => tuft("#62A040")) +
    strip.scatter({ count: 60, y: [550, 790], size: [0.8, 1.4], reach: 16 }, (number) =>
      tuft(oneOf(number, "#4C8A38", "#1F4A2C")),
    ) +
    strip.scatter({ count: 30, y: [595, 750], size: [0.85, 1.25], reach: 100 }, (number) =>
      oneOf(
        number,
        lamps,
        moved(0, 0, fern("#4C9450"), 0.6),
        toadstool("#FF8A78", "#C83040"),
        log,
        moved(0, 0, fern("#3A7C4C"), 0.7),
        stone("#7C94A0", "#465C6C"),
        toadstool("#FFD08A", "#D08838"),
      ),
    ) +
    strip.scatter({ count: 24, y: [800, 830], size: [1.1, 1.6] }, (number) =>
      number % 3 ? bush("#123028") : fern("#123028"),
    ) +
    strip.scatter({ count: 22, y: [560, 760], size: [0.8, 1.4], reach: 14 }, () => firefly(0, 0)),
};
