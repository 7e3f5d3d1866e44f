// The hub: a clearing with six houses, each standing on the middle of its lower edge.
import { pictures } from "../../../assets.ts";
import { brass, cream, ink, wood } from "../../../pictures/palette.ts";
import {
  bush,
  cloud,
  door,
  flower,
  litWindow,
  oneOf,
  stone,
  toadstool,
  tuft,
} from "../../../pictures/places/things.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { tallGround } from "../../../pictures/scenes.ts";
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
  svg,
  times,
} from "../../../pictures/svg.ts";

export const WALL = down("#FFF3E0", "#E2C79C");
export const PLANKS = down(wood[0], "#A5673A");

/**
 * Pickets are 14 wide and start 28 apart, so the rail ends flush with the last one: five give 4 *
 * 28 + 14 = 126. The origin is the left foot, not the middle.
 */
export const fence = (posts: number): string =>
  rect(0, -30, (posts - 1) * 28 + 14, 8, 2, wood[1]) +
  times(posts, (i) => path(`M${i * 28} 0V-38l7 -9l7 9V0Z`, PLANKS, inkLine(2.5)));

/** Sky, hills and a meadow, as high as the tallest screen. What is to lie on the grass comes above the flowers. */
export function meadow(onGrass: string) {
  // Fixed arithmetic instead of random numbers gives the same meadow at every drawing. 397 and 720
  // share no factor, so the 150 plants all get different x values; y stays between 440 and 1599.
  // Plant 2 stands at 74, 1078. Where the last choice is picked, it is a stone if i divides by 3.
  const plants = times(150, (i) =>
    moved(
      (i * 397) % 720,
      440 + ((i * i * 131 + i * 57) % 1160),
      oneOf(
        i,
        tuft("#5E9A38"),
        tuft("#A6D465"),
        flower("#FFF8E4"),
        tuft("#5E9A38"),
        flower("#FFB7C5"),
        tuft("#6EAA40"),
        i % 3 ? tuft("#A6D465") : stone("#D8D2C4", "#968E80"),
      ),
      0.8,
    ),
  );
  // Nine bushes run from -10 to 726, past both sides of the 720 wide picture, along the straight
  // upper edge of the grass at 400.
  const woods = times(9, (i) =>
    moved(i * 92 - 10, 402 + (i % 2) * 14, bush(down(oneOf(i, "#5C9A48", "#6FAB4C"), "#3E7238")), 1.15),
  );
  // Each pair is x and size. The default for x serves the type, as every row gives both numbers.
  const giants = [
    [40, 4.2],
    [150, 2.6],
    [600, 3],
    [690, 4.6],
  ]
    .map(([x = 0, size], i) =>
      moved(x, 392, oneOf(i, toadstool("#FF9A7A", "#D4503A"), toadstool("#FFD98A", "#E0922E")), size),
    )
    .join("");
  // Reaches down to 460, under the grass that starts at 400, so no seam shows between them.
  const sky =
    rect(0, 0, 720, 460, 0, down("#6FB8EC", "#BDE6F5 60", "#FFF1CF")) +
    moved(150, 230, cloud("#FFFFFFC8")) +
    moved(560, 190, cloud("#FFFFFFA0"), 1.3);
  // The flat base at 470 lies under the grass, which is painted later.
  const hills =
    path("M0 340Q140 250 300 320T720 290V470H0Z", "#9CCBA4") + path("M0 380Q220 320 420 365T720 350V470H0Z", "#7DB77E");
  // Starts at 400 and is 1240 high, so it ends at 1640, the height handed to tallGround. Change
  // the two together.
  const grass = rect(0, 400, 720, 1240, 0, down("#A5D262", "#82BA48 40", "#62993A"));
  // Joined from back to front: the giants stand behind the grass and the woods. The last two
  // colours repeat the top of the sky and the foot of the grass, and should follow them.
  return tallGround(1640, sky + hills + giants + grass + woods + plants + onGrass, "#6FB8EC", "#62993A");
}

/**
 * One path is stroked three times: 62 wide in dark, 52 in light, which leaves a rim of 5 on each
 * side, then short dashes along the middle.
 */
export const track = (d: string): string =>
  line(d, "#A98A50", 62) + line(d, "#E6CC90", 52) + line(d, "#F3E0AE", 7, 'stroke-dasharray="2 34"');

/**
 * Moves the origin to 150, 226, the spot on the ground where the shadow lies, so bodies are drawn
 * upwards with negative y and have 226 units of room. The details go over the body and outside its
 * outline.
 */
const house = (body: string, details = "") =>
  svg(300, 250, ellipse(150, 226, 138, 20, "#24401640") + moved(150, 226, outlined(3.5, body) + details));
/**
 * The width is half the real one, and y is the rim. The curve reaches three quarters of the way to
 * its control points, so 1.3 * 0.75 makes the cap about 0.98 of the height given: 88 draws nearly
 * 86.
 */
export const cap = (width: number, y: number, height: number, light: string, dark: string): string =>
  path(
    `M${-width} ${y}C${-width} ${y - height * 1.3} ${width} ${y - height * 1.3} ${width} ${y}Q0 ${y + 22} ${-width} ${y}Z`,
    down(light, dark),
    `stroke="${ink}" stroke-width="3"`,
  ) +
  times(3, (i) =>
    ellipse((i - 1) * width * 0.52, y - height * (i === 1 ? 0.7 : 0.32), width * 0.14, width * 0.09, "#FFFFFFB0"),
  );
/**
 * The width is half the foot, and the top is 14 narrower on each side: 58 gives 116 below and 88
 * above. The foot bows down by 5 in the middle.
 */
export const stem = (width: number, height: number): string =>
  path(
    `M${-width} 0Q${-width + 4} ${-height / 2} ${-width + 14} ${-height}H${width - 14}Q${width - 4} ${-height / 2} ${width} 0Q0 10 ${-width} 0Z`,
    WALL,
  );
/**
 * Set 2 below the ground line, to meet the bowed foot of the stem.
 */
export const entrance = (x: number): string => moved(x, 2, door(0, wood[1]), 1.6);

/**
 * The two states differ in the bed alone, so changing one picture for the other does not shift the
 * barn. The crops stand at 44, 79 and 114, within the bed's 20 to 136.
 */
const barn = (planted: boolean) =>
  house(
    path("M-112 0V-92L-48 -146L16 -92V0Z", down("#EE7A58", "#B93A28")) +
      line("M-122 -86L-48 -150L26 -86", wood[2], 17) +
      rect(20, -40, 116, 42, 14, down("#8A5A34", "#5E3A20")),
    rect(-78, -62, 60, 62, 3, wood[1], `stroke="${cream}" stroke-width="5"`) +
      line("M-76 -60L-20 -2M-20 -60L-76 -2", cream, 4) +
      litWindow(-48, -98, 13, cream) +
      (planted
        ? times(3, (i) => emojiAt(oneOf(i, "carrot", "leafy-green", "tomato"), 44 + i * 35, -42, 48))
        : line("M34 -26H122M34 -12H122", "#4B2C1B", 4)),
  );
/**
 * The tail starts at 80, inside the circle that ends at 86, so the two join.
 */
const sign = (name: string) =>
  svg(96, 104, outlined(3, circle(48, 46, 40, cream) + path("M36 80L48 99L60 80Z", cream)) + emojiAt(name, 48, 46, 64));

const SCENE = "uiimage/home/scene_HomeScene_";
pictures({
  // Six side paths branch off the main one. They go through a single track call so that each light
  // stroke covers the dark rims where paths meet; separate calls would draw rims across the
  // junctions.
  [`${SCENE}bg`]: () =>
    meadow(
      track(
        "M370 430C300 560 420 640 360 780S420 1040 350 1200S380 1500 360 1660" +
          "M350 600L200 590M370 650L540 620M360 880L190 880M370 930L540 910M360 1180L190 1170M352 1220L540 1200",
      ),
    ),
  // The posts are painted after the mouth and cover its edges at -46 and 46; the beam then covers
  // the tops of the posts.
  [`${SCENE}mine`]: () =>
    house(
      path("M-134 0Q-128 -86 -76 -118Q-44 -186 22 -170Q84 -164 104 -96Q138 -64 134 0Z", down("#B9B2C4", "#6E6880")),
      line("M-70 -108Q-40 -160 10 -154", "#FFFFFF50", 6) +
        path("M-46 0V-84H46V0Z", down("#171E42", "#33427A")) +
        outlined(
          2.5,
          rect(-58, -92, 16, 94, 3, PLANKS) + rect(42, -92, 16, 94, 3, PLANKS) + rect(-68, -104, 136, 19, 4, PLANKS),
        ) +
        litWindow(0, -68, 8, ink) +
        emojiAt("gem-stone", -94, -28, 48) +
        emojiAt("pick", 94, -36, 68),
    ),
  // The chimney comes before the cap, which hides its foot.
  [`${SCENE}ins`]: () =>
    house(
      stem(66, 104) + rect(46, -200, 22, 70, 4, down(...brass)) + cap(112, -96, 96, "#8FD0FF", "#3E77CC"),
      entrance(-22) + litWindow(30, -52, 15, wood[2]) + emojiAt("alembic", 102, -34, 76),
    ),
  // Built from the ground up, each layer reaching 4 to 6 units into the one below, so that no gap
  // opens between the stones.
  [`${SCENE}altar`]: () =>
    house(
      rect(-120, -24, 240, 26, 8, down("#D8D2C4", "#968E80")) +
        rect(-92, -44, 184, 24, 8, down("#E8E2D4", "#A69E90")) +
        times(2, (i) => rect(-80 + i * 132, -160, 28, 120, 6, down("#E8E2D4", "#A69E90"))) +
        rect(-102, -184, 204, 30, 10, down("#B4D964", "#B9B2A4 45", "#968E80")),
      circle(0, -100, 52, "#C08BF050") +
        emojiAt("crystal-ball", 0, -88, 92) +
        times(2, (i) => emojiAt("candle", -106 + i * 212, -46, 46)),
    ),
  [`${SCENE}ChickenFarm_1`]: () => barn(false),
  [`${SCENE}ChickenFarm_2`]: () => barn(true),
  [`${SCENE}ChickenFarm_vegeteal`]: () => sign("raccoon"),
  [`${SCENE}ChickenFarm_receive`]: () => sign("basket"),
  [`${SCENE}ChickenFarm_empty`]: () => sign("seedling"),
  // The roof comes after the posts and covers their tops; the snail is a detail and so stands in
  // front of them.
  [`${SCENE}park`]: () =>
    house(
      rect(-122, -22, 244, 24, 10, down("#D8D2C4", "#968E80")) +
        times(2, (i) => rect(-100 + i * 186, -120, 14, 104, 3, PLANKS)) +
        path("M-134 -104Q-70 -206 134 -150Q70 -84 -134 -104Z", down("#B4D964", "#4C8A34")),
      line("M-126 -106Q0 -150 120 -148", "#3E6424", 4) +
        emojiAt("snail", -14, -58, 104) +
        emojiAt("p-button", 108, -66, 52),
    ),
  // The small house is painted first and the large one overlaps it. The large one repeats the
  // measures and colours of the cottage in the retainers' yard, so change both together.
  [`${SCENE}retainers`]: () =>
    house(
      moved(70, 0, stem(42, 64) + cap(62, -60, 56, "#FFD98A", "#E0922E")) +
        moved(-38, 0, stem(58, 100) + cap(94, -94, 88, "#D9B2FF", "#8A4FCB")),
      entrance(-54) +
        litWindow(-10, -52, 12, wood[2]) +
        litWindow(76, -28, 12, wood[2]) +
        emojiAt("broom", -114, -30, 56),
    ),
});
