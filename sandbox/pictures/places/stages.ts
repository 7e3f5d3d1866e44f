/**
 * The places that don't scroll, each one screen wide and as high as the tallest. Heights are those of the other places: the
 * hero's feet are at 477, and those of two helpers at 357 and 597.
 */
import { circle, down, ellipse, line, moved, path, rect, round, times } from "../svg.ts";
import { dripstone, hanging } from "./cave.ts";
import { house } from "./road.ts";
import { type Strip, TOP, WIDTH } from "./Strip.ts";
import { bush, cloud, firefly, flower, glow, oneOf, stars, stone, tuft, twinkle } from "./things.ts";
import { crate } from "./workshop.ts";

/**
 * Draws six fixed scenes, each by a function that takes a strip and returns SVG text joined from
 * back to front. They share the helpers at the top, and most of them arrange their action around
 * one point, MIDDLE across and FEET down. Backgrounds overlap slightly where they meet, so that no
 * gap shows, and things further down are often drawn larger because they are nearer. Floors and
 * grounds run on to STAGE_BOTTOM, well below the action.
 */
export const STAGE_BOTTOM = 1060;
const MIDDLE = WIDTH / 2;
const FEET = 477;

/**
 * Puts copies of one finished drawing side by side at the same height and size. Since the string
 * is identical each time, anything that should vary from copy to copy needs scatter or times
 * instead.
 */
const each = (places: readonly number[], y: number, thing: string, size = 1): string =>
  places.map((x) => moved(x, y, thing, size)).join("");

/**
 * Faint light and dark blocks, about 5 and 9 per cent opaque, that tint whatever wall is already
 * there. It must therefore follow the wall's own band.
 */
const masonry = (strip: Strip, bottom: number): string =>
  strip.scatter({ count: 70, y: [TOP, bottom], reach: 40 }, (number) =>
    rect(-32, -13, 64, 26, 5, oneOf(number, "#FFFFFF0C", "#00000018")),
  );

/** Its joints run towards the middle of the far wall. */
const floor = (strip: Strip, top: number, tones: readonly string[], joint: string): string =>
  strip.band(top, STAGE_BOTTOM, down(...tones)) +
  line(
    times(13, (index) => `M${MIDDLE + (index - 6) * 70} ${top}L${MIDDLE + (index - 6) * 190} ${STAGE_BOTTOM}`) +
      times(9, (index) => `M0 ${top + 26 * index + 8 * index * index}H${WIDTH}`),
    joint,
    2.5,
  );

/**
 * Centred on the spot where the hero stands. The last parameter is raw attribute text, used for a
 * dash pattern.
 */
const ring = (rx: number, ry: number, colour: string, width: number, more = ""): string =>
  ellipse(MIDDLE, FEET, rx, ry, "none", `stroke="${colour}" stroke-width="${width}" ${more}`);

/**
 * Returns path data, not an element, so callers wrap it in path with their own fill. The sides
 * rise to half - height and a half circle of radius half closes the top, so arch(110, 400) has
 * straight sides up to -290 and its crown at -400. The height must be at least half, or the sides
 * would run downwards.
 */
const arch = (half: number, height: number): string =>
  `M${-half} 0V${half - height}A${half} ${half} 0 0 1 ${half} ${half - height}V0Z`;
/**
 * Joined in the order glow, flame, bright core. The flame's base is at the origin, so whatever
 * holds the fire sets its height.
 */
const fire = (light: string, dark: string): string =>
  glow(0, -20, 90, dark) +
  path("M0 0Q-22 -6 -14 -28Q-4 -36 0 -56Q24 -28 14 -8Q8 0 0 0Z", down(light, dark)) +
  ellipse(0, -13, 6, 9, "#FFFFFFD0");
const tree = (leaves: string): string =>
  path("M-9 4L-6 -60H6L9 4Z", "#7A5438") + moved(0, -50, bush(leaves)) + moved(0, -84, bush(leaves), 0.7);
/**
 * The control point is 2 * sag below the ends because a quadratic curve reaches only halfway to
 * it, which leaves the middle hanging by exactly sag.
 */
const pennants = (y: number, sag: number, ...colours: readonly string[]): string =>
  line(`M0 ${y}Q${MIDDLE} ${y + 2 * sag} ${WIDTH} ${y}`, "#4A3438", 2.5) +
  times(15, (index) => {
    // The half step centres the fifteen pennants between the two ends.
    const along = (index + 0.5) / 15;
    // This is the cord's own curve, so each pennant hangs from it. With y = -116 and sag = 50, the
    // eighth, at 0.5, lands at -116 + 200 * 0.25 = -66.
    return moved(along * WIDTH, y + 4 * sag * along * (1 - along), path("M-16 0H16L0 36Z", oneOf(index, ...colours)));
  });

function tower(strip: Strip): string {
  // The flame starts at -74 and the bowl's rim is at -78, so the bowl, joined second, hides the
  // flame's base.
  const brazier =
    moved(0, -74, fire("#E0FFFF", "#48C8E8")) +
    path("M-26 -78H26Q22 -56 6 -52V-10L20 2H-20L-6 -10V-52Q-22 -56 -26 -78Z", "#241E48");
  // The plain upper piece ends at -899, one unit inside the shaded piece that starts at -900, so
  // no seam shows. It has the gradient's first colour, which lets the shaft run on above without a
  // visible change.
  const pillar =
    rect(-30, -1030, 60, 131, 0, "#1C1840") +
    rect(-30, -900, 60, 900, 0, down("#1C1840", "#4C4488")) +
    rect(-40, -26, 80, 30, 4, "#544C94") +
    line("M-12 -1030V-34M12 -1030V-34", "#00000024", 5);
  const sky = path(arch(110, 400), down("#101848", "#3C58B0"), 'stroke="#6C62AC" stroke-width="18"');
  const moon =
    glow(20, -270, 110, "#E0F0FF") + circle(20, -270, 44, "#F4F8FF") + moved(-30, -90, cloud("#9CB0F060"), 0.7);
  const drape = path("M-32 0H32V190L0 160L-32 190Z", down("#7A3FC0", "#48288C")) + moved(0, 80, twinkle("#FFD75A"), 3);
  // The wall ends at 390 while the floor starts at 380, so they overlap. The beam of light on the
  // floor starts from 250 to 470, exactly the window's width around the middle, and fades to
  // nothing at 640; it has to move with the window. Window bars come after the moon so that they
  // cross it. The far braziers stand at 396 and the near ones at 800, enlarged to 1.4.
  return (
    strip.band(TOP, 390, down("#14112E", "#2C2660 55", "#484084")) +
    masonry(strip, 370) +
    moved(
      MIDDLE,
      290,
      sky + moon + each([-70, 66], -200, twinkle("#FFFFFF")) + line("M0 -400V0M-110 -160H110", "#6C62AC", 7),
    ) +
    each([160, 560], -20, drape) +
    floor(strip, 380, ["#7068A8", "#484084 35", "#1C1840"], "#14112E40") +
    path("M250 380H470L560 640H160Z", down("#C8E0FF30", "#C8E0FF00")) +
    ellipse(MIDDLE, FEET, 330, 84, round("#6CE8F000", "#6CE8F038")) +
    ring(320, 80, "#8CF0F8A0", 4) +
    ring(284, 66, "#8CF0F880", 7, 'stroke-dasharray="4 14 22 14"') +
    each([44, 676], 392, pillar) +
    each([190, 530], 396, brazier) +
    each([70, 650], 800, brazier, 1.4) +
    strip.scatter(
      { count: 18, y: [-200, 760], size: [0.6, 1.3], reach: 20 },
      () => glow(0, 0, 16, "#9CF5FF") + circle(0, 0, 2.6, "#E0FFFF"),
    )
  );
}

function gate(strip: Strip): string {
  // Three paths, at 337, 477 and 617; the roads, the gatehouses and the grass between them depend
  // on this spacing of 140.
  const lanes = [FEET - 140, FEET, FEET + 140];
  // Two ridges meet back to back: the upper runs from y - 34 down to y, the lower from y + 32 up
  // to y - 1. The shared unit prevents a hairline between them. For the middle path this covers
  // about 443 to 509.
  const lane = (y: number): string =>
    strip.ridge(y - 34, y, 3, 3, "#F2D49C") +
    strip.ridge(y + 32, y - 1, 3, 4, "#E4BC80") +
    strip.scatter({ count: 10, y: [y - 20, y + 22], reach: 10 }, () => ellipse(0, 0, 5, 2.8, "#FFFFFF58"));
  const stones = down("#E4DCD0", "#A89C9C");
  // Four battlements, 19 wide at steps of 31, run from -6 to 106 and so end flush with the wall.
  // They reach 4 units into it to leave no gap. The doorway stands at 32, level with the lower
  // edge of the path that leads to it, and the wall starts at -6, beyond the picture's left edge.
  const gatehouse =
    rect(-6, -124, 112, 156, 3, stones) +
    times(4, (index) => rect(-6 + 31 * index, -140, 19, 20, 2, "#E4DCD0")) +
    line("M0 -104H30M70 -92H102M4 -50H18M88 -30H104M-2 0H16", "#8C808470", 4) +
    moved(
      56,
      32,
      path(arch(30, 104), down("#30202C", "#6B4430"), 'stroke="#8C8084" stroke-width="7"') +
        line("M-15 -98V-58M0 -102V-54M15 -98V-58M-28 -72H28", "#B9A890", 3.5),
    );
  const keep =
    rect(-44, -210, 88, 220, 3, stones) +
    path("M-60 -204Q-22 -240 0 -304Q22 -240 60 -204Z", down("#F07860", "#B83C34")) +
    line("M0 -300V-340", "#6B4430", 3) +
    path("M1 -340L44 -329L1 -316Z", "#FFD75A") +
    moved(0, -130, path(arch(11, 40), "#4A3844"));
  // Grass at FEET - 66 and FEET + 74 falls in the gaps between the paths; the first spans 401 to
  // 425, between edges near 369 and 443. The upper keep comes before the gatehouses, so that the
  // topmost one, whose battlements reach 197, hides its foot at 240. The lower keep is last and
  // stands in front.
  return (
    strip.band(TOP, 270, down("#3C90DC", "#8CD0F8 60", "#E8F8F0")) +
    glow(520, -90, 170, "#FFF8C8") +
    circle(520, -90, 56, down("#FFFDE0", "#FFE88C")) +
    strip.scatter({ count: 5, y: [-380, 100], size: [0.7, 1.2] }, () => cloud(down("#FFFFFF", "#DCF0FC"))) +
    strip.ridge(196, 280, 22, 1, "#9CD0B8") +
    each([500, 590, 670], 232, path("M-34 0L0 -52L34 0Z", "#B06C7C") + path("M-9 0L0 -26L9 0Z", "#6C4458")) +
    strip.ridge(236, STAGE_BOTTOM, 7, 2, down("#A8D860", "#74B040 45", "#3C7C34")) +
    each([190, 290, 400], 256, tree("#4C9C48"), 0.7) +
    lanes.map(lane).join("") +
    [FEET - 66, FEET + 74]
      .map((y) =>
        strip.scatter({ count: 14, y: [y - 10, y + 14], size: [0.6, 0.9], reach: 16 }, (number) =>
          number % 4 ? tuft("#5C9C38") : flower("#FFFFFF"),
        ),
      )
      .join("") +
    strip.scatter({ count: 26, y: [700, 1020], size: [0.8, 1.3] }, (number) =>
      oneOf(number, tuft("#4C8C34"), flower("#FFB7D0"), tuft("#64A440"), bush("#3C8438"), stone("#D0C8C0", "#8C8488")),
    ) +
    moved(46, 230, keep) +
    lanes.map((y) => moved(0, y, gatehouse)).join("") +
    moved(40, 980, keep, 0.9)
  );
}

function hall(strip: Strip): string {
  const chalk = "#F4FBF0D0";
  const board =
    rect(-170, -110, 340, 200, 8, down("#3C7460", "#28544C"), 'stroke="#8A5529" stroke-width="14"') +
    line(
      "M-130 30L-84 -50M-128 -4L-100 14M-60 -10H-28M-44 -26V6M-4 -46Q20 -36 44 -46Q46 16 20 32Q-6 16 -4 -46M62 -18H88M62 -2H88M108 -34Q124 -58 138 -36Q140 -22 124 -12V4M124 24V26M-130 62H10",
      chalk,
      5,
    );
  // The upright bar runs to -240, the crown of the arch, and the crossbars span its full width of
  // 48 either side, so the bars and the arch must be changed together.
  const window =
    path(arch(48, 240), down("#8CD0F8", "#FFF8D8"), 'stroke="#8A5529" stroke-width="10"') +
    line("M0 -240V0M-48 -150H48M-48 -76H48", "#8A5529", 5);
  // Rings go from the largest to the smallest, since each disc covers the middle of the one
  // before.
  const target =
    line("M-24 4L0 -80L24 4", "#6B4024", 7) +
    [38, 28, 18, 8].map((radius, index) => circle(0, -74, radius, oneOf(index, "#FFF3D6", "#DF5A3C"))).join("");
  // The top is wider at its front edge than at the back, 160 against 132, as if seen from above.
  // The legs come first, so their upper ends vanish behind it.
  const desk =
    line("M-56 0V-56M56 0V-56", "#5B3420", 10) +
    path("M-66 -96H66L80 -52H-80Z", down("#D9A169", "#A5673A")) +
    path("M-26 -88H22L28 -60H-30Z", "#FFFDF4") +
    line("M-16 -80H12M-18 -70H6", "#9CA4B8", 2.5);
  // The pennants hang from -116, just below the second beam, which ends at -120. The rail at 282
  // to 296 comes after the panelling to cover its upper edge, and the floor, from 384, covers the
  // last few units of the wall. Desks in the front row are enlarged by 1.25 because they are
  // closer.
  return (
    strip.band(TOP, 390, down("#8C6448", "#E4C898 40", "#F4E0B4")) +
    [-330, -150].map((y) => strip.band(y, y + 30, down("#8A5529", "#5B3420"))).join("") +
    pennants(-116, 50, "#DF5A3C", "#F8BD3C", "#4793D8", "#72A83A") +
    strip.band(290, 390, down("#B07C4C", "#8A5529")) +
    line(
      times(12, (index) => `M${30 + 60 * index} 304V380`),
      "#5B342050",
      4,
    ) +
    strip.band(282, 296, "#6B4024") +
    each([84, 636], 250, window) +
    moved(MIDDLE, 150, board) +
    floor(strip, 384, ["#E0B074", "#B8804C 40", "#6B4428"], "#5B342038") +
    ellipse(MIDDLE, FEET + 4, 336, 76, down("#C8483C", "#96302C")) +
    ring(312, 64, "#F8D078", 4) +
    moved(50, 396, target) +
    moved(680, 398, crate) +
    each([130, 360, 590], 740, desk) +
    each([90, 360, 630], 930, desk, 1.25)
  );
}

function bittenHills(strip: Strip): string {
  // Each bite is an arc of radius 34 curving into the hill. Its two ends must be no more than 68
  // apart, or SVG enlarges the radius and the bites stop matching; the widest pair here is about
  // 60 apart. The pale line repeats the same arcs 6 units lower to show the bitten edge, so edit
  // both together.
  const hill = (fill: string): string =>
    path(
      "M-220 20Q-150 -210 -34 -236A34 34 0 0 0 4 -190A34 34 0 0 0 52 -160A34 34 0 0 0 112 -164Q180 -90 220 20Z",
      fill,
    ) + line("M-34 -230A34 34 0 0 0 2 -184A34 34 0 0 0 50 -154A34 34 0 0 0 112 -158", "#E8B888", 11);
  // The toes point to the left. They are set clear of the sole because the colour is only a
  // quarter opaque, and an overlap would show as a darker patch.
  const footprint =
    ellipse(0, 0, 54, 17, "#5C3C3040") +
    [
      [-60, -15],
      [-76, 0],
      [-60, 15],
    ]
      .map(([x, y]) => ellipse(x!, y!, 13, 6, "#5C3C3040"))
      .join("");
  // The hills stand at about 290 and reach below it, so the ridge from 288 has to come after them
  // to cover their feet. The bare ground is an ellipse from 311 to 655, and the footprints and
  // pebbles have heights within that range.
  return (
    strip.band(TOP, 310, down("#30285C", "#8C4C84 50", "#F09868 82", "#FFD890")) +
    stars(strip, -200) +
    glow(190, 40, 220, "#FFE8A0") +
    // He has tried the sun too.
    moved(
      190,
      40,
      path("M22 -66A70 70 0 1 0 68 -14A22 22 0 0 1 40 -34A22 22 0 0 1 22 -66Z", down("#FFFBE0", "#FFD070")),
    ) +
    strip.scatter({ count: 5, y: [-260, 60], size: [0.8, 1.4] }, () => cloud("#F8B0A040")) +
    moved(370, 290, hill("#B07C94"), 0.8) +
    moved(620, 290, hill(down("#74946C", "#587060")), 1.25) +
    moved(50, 300, hill(down("#88A468", "#607C58")), 0.9) +
    strip.ridge(288, STAGE_BOTTOM, 6, 2, down("#B0B45C", "#748844 45", "#384C38")) +
    strip.scatter({ count: 7, y: [290, 304], size: [0.4, 0.6] }, () => tree("#587848")) +
    ellipse(MIDDLE, FEET + 6, 460, 172, down("#E8C088", "#C89464")) +
    moved(330, 400, footprint) +
    moved(420, 590, footprint, 1.2) +
    strip.scatter({ count: 16, y: [340, 630], size: [0.2, 0.45] }, () => stone("#C8A890", "#8C6C64")) +
    strip.scatter({ count: 24, y: [690, 1020], size: [0.9, 1.5] }, (number) =>
      oneOf(number, tuft("#8C9C4C"), stone("#B0A0A8", "#6C5C74"), tuft("#5C7440"), bush("#44603C")),
    )
  );
}

function yard(strip: Strip): string {
  const paling = path("M-13 0V-62L0 -76L13 -62V0Z", down("#D8C0B0", "#8C7488"));
  // Hangs from the origin, with the cap at the top and the body below, so it can be placed
  // directly at a point on the string.
  const lantern = (number: number): string =>
    glow(0, 22, 54, "#FFB04A") +
    ellipse(0, 22, 17, 20, down("#FFE8A0", oneOf(number, "#F0602C", "#F8A02C"))) +
    rect(-8, 0, 16, 5, 2, "#4A3438");
  // Stacked from the bottom up, each plate 7 units higher and nudged 2 to one side, so that the
  // upper ones overlap the lower.
  const plates = times(6, (index) =>
    ellipse(oneOf(index, -2, 2), -7 * index, 34, 8, "#F4F0FF", 'stroke="#9C98C4" stroke-width="2"'),
  );
  const fishbone =
    line("M-24 0H20M-12 -8V8M-2 -10V10M8 -8V8M-32 -8L-24 0L-32 8", "#F0E8E0", 3.5) +
    path("M18 -11Q40 0 18 11Z", "#F0E8E0");
  // The fence has a gap for the house: its palings stop at 101 and resume at 339, while the walls,
  // at size 1.75, span about 112 to 328. The lanterns follow the curve of their string: the fourth
  // is halfway, at -60 + 280 * 0.25 = 10, which is also the curve's lowest point. The string is
  // written with 360 and 720, so these must stay half of WIDTH and all of it.
  return (
    strip.band(TOP, 310, down("#141C48", "#2C4480 55", "#6C84B8")) +
    stars(strip, 120) +
    glow(590, -190, 140, "#FFF3C8") +
    circle(590, -190, 50, down("#FFFDF0", "#FFE8A8")) +
    each([20, 430, 700], 280, tree("#284C64"), 1.8) +
    moved(220, 290, house("#D8B8A8", "#C85C54"), 1.75) +
    strip.ridge(286, STAGE_BOTTOM, 3, 2, down("#5C9468", "#3C6C54 45", "#1C3838")) +
    each([16, 52, 88], 300, paling) +
    times(11, (index) => moved(352 + 36 * index, 300, paling)) +
    line("M0 -60Q360 80 720 -60", "#241E44", 3) +
    times(7, (index) =>
      moved((index + 0.5) * (WIDTH / 7), -60 + 280 * ((index + 0.5) / 7) * (1 - (index + 0.5) / 7), lantern(index)),
    ) +
    ellipse(MIDDLE, FEET + 6, 440, 166, down("#C4AC98", "#94808C")) +
    strip.scatter({ count: 40, y: [370, 600], size: [0.8, 1.4], reach: 30 }, () => ellipse(0, 0, 24, 8, "#FFFFFF18")) +
    moved(670, 380, plates) +
    moved(630, 610, plates, 1.2) +
    moved(470, 610, fishbone) +
    strip.scatter({ count: 24, y: [700, 1020], size: [0.9, 1.4] }, (number) =>
      oneOf(number, tuft("#4C8460"), flower("#C8B4FF"), bush("#28544C"), flower("#FFE08A")),
    ) +
    strip.scatter({ count: 14, y: [100, 900], reach: 16 }, () => firefly(0, 0))
  );
}

function lavaHollow(strip: Strip): string {
  const lava = down("#FFE45C", "#FF8A24 35", "#D8361F");
  // Runs from -520 to 290, longer than the part that shows: the ceiling is joined later and covers
  // its top, and the lava pool covers its foot.
  const fall =
    glow(0, 120, 170, "#FF6A24") +
    path("M-18 -520H18Q16 100 36 290H-36Q-16 100 -18 -520Z", down("#D8361F", "#FF8A24 60", "#FFE45C")) +
    line("M-6 -200V-90M7 -20V110M-10 150V250", "#FFF3B8A0", 4);
  const crack = line("M-44 0L-14 6L4 -6L42 2M-14 6L-6 18M4 -6L12 -14", "#FF8A3CB0", 3);
  // Order matters most for the rock floor. Its upper half runs from 300 to 500 and its lower half
  // from 680 up to 499, sharing one unit and the same colour where they meet. The dark ridge at
  // 726 comes before it and shows beneath as the thickness of the slab. Hanging rocks come before
  // the ceiling so that their roots are hidden. On the near lava, odd numbers give a stone and
  // even ones a half-round bubble, each within a bright ring.
  return (
    strip.band(TOP, 310, down("#1C0E1C", "#40182C 55", "#A03C30")) +
    strip.scatter({ count: 8, y: 270, size: [1.2, 2.4] }, () => dripstone("#682838")) +
    each([110, 330], 0, fall) +
    moved(670, 0, fall) +
    strip.scatter({ count: 10, y: [-185, -160], size: [0.7, 1.4] }, () => hanging("#2C1424")) +
    strip.ridge(-140, TOP, 16, 2, down("#140A18", "#2C1424")) +
    strip.ridge(262, 330, 4, 4, lava) +
    strip.ridge(680, STAGE_BOTTOM, 4, 2, lava) +
    strip.ridge(726, 640, 12, 3, "#301C30") +
    strip.ridge(300, 500, 8, 3, down("#A87068", "#846068")) +
    strip.ridge(680, 499, 10, 3, down("#846068", "#5C4054")) +
    strip.scatter({ count: 12, y: [340, 650], size: [0.7, 1.3] }, () => crack) +
    strip.scatter({ count: 8, y: [304, 316], size: [0.4, 0.9] }, () => stone("#6C4450", "#40283C")) +
    strip.scatter(
      { count: 14, y: [770, 1020], size: [0.8, 1.6] },
      (number) =>
        ellipse(0, 0, 36, 8, "none", 'stroke="#FFE45C90" stroke-width="2.5"') +
        (number % 2 ? stone("#5C3444", "#301C30") : path("M-11 0A11 11 0 0 1 11 0Z", "#FFD04A")),
    ) +
    strip.scatter(
      { count: 30, y: [-300, 700], size: [0.5, 1.2], reach: 14 },
      () => glow(0, 0, 13, "#FF8A24") + circle(0, 0, 2.4, "#FFE8A0"),
    )
  );
}

/**
 * The keys are the names callers use, and two differ from their functions: hills and lava. Every
 * entry takes a strip and returns a string, so a new stage should keep that shape.
 */
export const stages = { tower, gate, hall, hills: bittenHills, yard, lava: lavaHollow };
