// The car park in its three seasons, and the three models of all that adorns it.

import { pictures, picturesLike } from "../../../assets.ts";
import { brass, cream, ink, materials, type Tones } from "../../../pictures/palette.ts";
import {
  bush,
  cloud,
  fern,
  firefly,
  flower,
  glow,
  oneOf,
  stone,
  toadstool,
  tuft,
  twinkle,
} from "../../../pictures/places/things.ts";
import { banner, tallGround } from "../../../pictures/scenes.ts";
import {
  circle,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  outlined,
  type Picture,
  path,
  rect,
  svg,
  times,
} from "../../../pictures/svg.ts";

/**
 * The colours that turn one drawing into three. Sky and grass run from top to bottom, and tones
 * from light to dark, with the last used for edges and shade.
 */
interface Season {
  readonly sky: readonly string[];
  readonly hills: readonly [far: string, near: string];
  readonly grass: readonly string[];
  readonly leaves: Tones;
  /**
   * The darkest tone has to be a six-digit colour, because ground appends two digits of opacity to
   * it for the marks on the lane.
   */
  readonly lane: Tones;
  readonly wood: Tones;
  /**
   * Swaps the clouds for stars and a moon, and adds fireflies over the grass.
   */
  readonly isNight?: boolean;
}
/**
 * The models in the asset paths count from 1, so model 1 is the first entry here. The order
 * therefore decides which season a path shows.
 */
const seasons: readonly Season[] = [
  {
    sky: ["#7CC4F0", "#DDF3FF"],
    hills: ["#9CCFA0", "#78B868"],
    grass: ["#A4D262", "#6FA840"],
    leaves: ["#8CC455", "#5C9A3A", "#3E7430"],
    lane: ["#F3DFAE", "#DEC088", "#B08E58"],
    wood: materials.wood,
  },
  {
    sky: ["#F29A6B", "#FFE9B8"],
    hills: ["#E3B277", "#D08C4E"],
    grass: ["#DDBB62", "#B98A3C"],
    leaves: ["#F5A23C", "#D9682E", "#A04424"],
    lane: ["#F0D2B0", "#D2A882", "#9C7050"],
    wood: materials.leather,
  },
  {
    sky: ["#141A40", "#46559A"],
    hills: ["#33477E", "#2B5270"],
    grass: ["#3A7474", "#25485C"],
    leaves: ["#3F8C80", "#2A6668", "#1C4452"],
    lane: ["#A3ABD2", "#7C86B6", "#4E5788"],
    wood: materials.violet,
  },
];

const EDGE = inkLine(3);
/**
 * These belong to the materials and not to a season. The functions that need a season's wood
 * rename it to tones; space uses this wood in all three.
 */
const { wood, red, green, grey, gold } = materials;
/** Spreads things without a pattern that the eye would find. */
const strewn = (index: number, range: number, salt: number): number => (index * index * 37 + index * salt) % range;

/**
 * Paints from back to front: sky, hills, grass, bushes, plants, lane, and the ferns and stone in
 * front. The width is fixed at 720, while the horizon and height vary, so positions are reckoned
 * from those two and the same drawing serves a tall scene, a wide picture and a card.
 */
function ground({ sky, hills, grass, leaves, lane, isNight }: Season, horizon: number, height: number): string {
  // The horizon has to be more than 120, as the stars are spread over horizon - 120. With a low
  // one such as 190 the moon's centre is at y 20, so its upper part is cut off, and some clouds
  // fall outside the picture altogether.
  const above = isNight
    ? times(40, (index) =>
        moved(strewn(index, 720, 211), strewn(index, horizon - 120, 97), twinkle("#FFF8D8C0"), 0.4 + (index % 3) * 0.3),
      ) +
      glow(600, horizon - 170, 110, "#FFF3B8") +
      circle(600, horizon - 170, 36, "#FFF6D0")
    : times(5, (index) =>
        moved(70 + index * 150, horizon - 130 - strewn(index, 260, 131), cloud("#FFFFFFC8"), 0.6 + (index % 2) * 0.3),
      );
  const depth = height - horizon;
  // The fifth kind is a toadstool only where the index is a multiple of 3, and otherwise one more
  // tuft, which keeps toadstools rare.
  const plants = times(90, (index) => {
    const plant = oneOf(
      index,
      tuft(leaves[1]),
      tuft(leaves[0]),
      flower(oneOf(index, cream, "#FFB3C8", "#FFD75A"), leaves[2]),
      tuft(leaves[1]),
      index % 3 ? tuft(leaves[2]) : toadstool(red[0], red[2]),
    );
    // The spread is 40 less than the depth because each plant starts at least 40 below the
    // horizon, so none has its foot below the picture.
    return moved(strewn(index, 720, 263), horizon + 40 + strewn(index, depth - 40, 409), plant, 0.8);
  });
  // The lane is 50 wide at the horizon and widens to 152 at 300 below it, then runs straight to 30
  // beyond the bottom, where its edge is out of sight. The height must be at least 270 more than
  // the horizon, or the outline would turn back on itself; 190 and 480 leave 290.
  const road = `M335 ${horizon}H385Q430 ${horizon + 150} 436 ${horizon + 300}V${height + 30}H284V${horizon + 300}Q290 ${horizon + 150} 335 ${horizon}Z`;
  // The sky reaches 2 below the horizon so that no gap shows where the grass begins. The lane
  // comes after the plants and covers those that were strewn on it.
  return (
    rect(0, 0, 720, horizon + 2, 0, down(...sky)) +
    above +
    path(`M0 ${horizon}v-70q120-90 260-10q150-110 300-20q90-50 160-10v110Z`, hills[0]) +
    path(`M0 ${horizon + 4}v-34q180-60 360 10q200-80 360-20v44Z`, hills[1]) +
    rect(0, horizon, 720, depth, 0, down(...grass)) +
    times(6, (index) =>
      moved(
        [20, 120, 215, 510, 610, 705][index]!,
        horizon + 14,
        bush(down(leaves[0], leaves[2])),
        0.9 + (index % 2) * 0.3,
      ),
    ) +
    plants +
    path(road, down(lane[0], lane[1]), `stroke="${lane[2]}" stroke-width="5"`) +
    times(Math.floor(depth / 46), (index) =>
      ellipse(325 + strewn(index, 70, 29), horizon + 130 + index * 46, 13 + (index % 3) * 4, 7, `${lane[2]}55`),
    ) +
    moved(20, height, fern(leaves[2]), 1.6) +
    moved(700, height, fern(leaves[2]), 1.6) +
    moved(150, height - 70, stone(grey[0], grey[2])) +
    (isNight ? times(26, (index) => firefly(strewn(index, 720, 173), horizon + strewn(index, depth, 331))) : "")
  );
}

/**
 * Passes the sky's top colour and the grass's bottom colour along, the same two with which the
 * drawing itself starts and ends.
 */
const scene = (season: Season, horizon: number): Picture =>
  tallGround(1640, ground(season, horizon, 1640), season.sky[0]!, season.grass[1]!);

/** Open towards the lane, which lies on its right. */
const space = ({ lane }: Season): Picture =>
  svg(
    290,
    170,
    rect(4, 14, 282, 154, 26, "#00000030") +
      rect(4, 4, 282, 154, 26, down(lane[1], lane[0]), EDGE) +
      line("M266 22H40Q24 22 24 38V124Q24 140 40 140H266", cream, 6) +
      line("M152 56L126 81L152 106M196 56L170 81L196 106", "#FFF8E4A0", 11) +
      rect(36, 48, 16, 66, 8, down(...wood), EDGE),
  );

/**
 * Centred on x 190, the middle of a gate 380 wide. Each gate adds it last, so it lies over the
 * arch.
 */
const nameBoard = (tones: Tones): string =>
  rect(70, 36, 240, 62, 16, down(tones[1], tones[2]), EDGE) +
  rect(77, 43, 226, 48, 11, "none", `stroke="${brass[0]}" stroke-width="2.5"`);
/**
 * Draws the same post at 52 and 328, which are both 138 from the middle.
 */
const pair = (draw: (x: number) => string): string => draw(52) + draw(328);

/**
 * In the order of the models: timber, toadstools and a stone castle. They don't depend on the
 * season, so any gate can stand in any scene.
 */
const gates = [
  () =>
    pair((x) => rect(x - 14, 40, 28, 194, 10, down(...wood), EDGE) + line(`M${x - 3} 110v40m6 24v36`, wood[2], 3)) +
    path("M14 58Q190 -14 366 58L360 82Q190 14 20 82Z", down(...wood), EDGE) +
    outlined(
      2,
      pair((x) => moved(x, 52, bush(down(...green)), 0.6)),
    ) +
    nameBoard(wood),
  () =>
    path("M52 70Q190 -10 328 70V94Q190 20 52 94Z", down(...green), EDGE) +
    pair(
      (x) =>
        path(`M${x - 15} 100L${x - 24} 230Q${x} 240 ${x + 24} 230L${x + 15} 100Z`, down(...materials.cream), EDGE) +
        path(`M${x - 48} 118Q${x - 46} 50 ${x} 50T${x + 48} 118Q${x} 132 ${x - 48} 118Z`, down(...red), EDGE) +
        circle(x - 22, 96, 9, cream) +
        circle(x + 6, 74, 7, cream) +
        circle(x + 24, 104, 8, cream),
    ) +
    nameBoard(red),
  () =>
    path("M60 30H320V140Q190 60 60 140Z", down(...grey), EDGE) +
    pair(
      (x) =>
        rect(x - 34, 76, 68, 158, 4, down(...grey), EDGE) +
        line(`M${x - 34} 170h68m-68 32h68m-44-32v32m20 0v30`, grey[2], 3) +
        rect(x - 9, 110, 18, 34, 9, down(...gold), EDGE) +
        path(`M${x - 46} 80L${x} 6L${x + 46} 80Z`, down(...materials.blue), EDGE),
    ) +
    nameBoard(materials.blue),
];

/**
 * Pickets, a hedge with flowers and a stone wall, each to fit a picture of 190 by 110.
 */
const fences = [
  () =>
    times(2, (index) => rect(2, 42 + index * 34, 186, 14, 4, wood[1], EDGE)) +
    times(5, (index) => path(`M${10 + index * 36} 104V28l13-18l13 18V104Z`, down(...wood), EDGE)),
  () =>
    outlined(
      3,
      times(
        3,
        (index) =>
          moved(52 + index * 44, 94, bush(down(...green)), 0.75) +
          moved(56 + index * 40, 66, bush(down(green[0], green[1])), 0.7),
      ),
    ) +
    times(7, (index) =>
      moved(
        24 + index * 24,
        54 + (index % 2) * 28,
        circle(0, 0, 9, down("#FFB3C8", "#E0456E"), EDGE) + line("M-3 1q3-6 6 0", "#8F1D3C", 2),
      ),
    ),
  () =>
    times(11, (index) => {
      // Eleven stones make tiers of four, four and three, counted from the bottom. The short top
      // tier moves 23 to the right, half a stone, to sit centred. Stone 9 is in tier 2, place 1,
      // and lies at 72, 20.
      const [tier, place] = [Math.floor(index / 4), index % 4];
      return rect(
        4 + place * 45 + (tier === 2 ? 23 : 0),
        76 - tier * 28,
        46,
        29,
        11,
        down(grey[0], oneOf(index, grey[1], grey[2], grey[1])),
        EDGE,
      );
    }) +
    moved(30, 50, tuft(green[1])) +
    moved(120, 22, tuft(green[1])),
];

/**
 * The part that the three lamps have in common, standing at x 45 in a picture 90 wide. The pole
 * starts at 62, so a head has to be drawn after it to cover its upper end.
 */
const post = (tones: Tones): string =>
  ellipse(45, 174, 22, 5, "#00000030") +
  rect(40, 62, 10, 110, 4, down(...tones), EDGE) +
  rect(32, 160, 26, 14, 5, tones[1], EDGE);
/**
 * In each lamp the glow comes first and stays behind the post, and the head comes after the post.
 */
const lamps = [
  () =>
    glow(45, 46, 44, "#FFD25A") +
    post(wood) +
    rect(29, 28, 32, 38, 6, down("#FFF3B8", "#F8BD3C"), EDGE) +
    path("M45 38q9 14 0 20q-9-6 0-20Z", red[1]) +
    path("M22 30L45 10L68 30Z", down(...wood), EDGE),
  () =>
    glow(45, 52, 44, "#BFE8FF") +
    post(green) +
    path("M45 130q22-26 30-14q-10 20-30 14Z", green[1], EDGE) +
    circle(45, 64, 9, "#FFF3B8", EDGE) +
    path("M20 66Q28 56 27 42Q28 20 45 20T63 42Q62 56 70 66L56 60L45 67L34 60Z", down("#FFFFFF", "#A6CEFF"), EDGE),
  () =>
    glow(45, 44, 44, "#FFE79A") +
    post(materials.violet) +
    path("M45 12l9 19l21 3l-15 15l4 21l-19-10l-19 10l4-21l-15-15l21-3Z", down(...gold), EDGE) +
    moved(14, 22, twinkle(cream)) +
    moved(78, 70, twinkle(cream)),
];

/**
 * Takes its frame and legs from the season's wood, while the paper and the red pin are the same
 * all year.
 */
const board = ({ wood: tones }: Season): Picture =>
  svg(
    190,
    150,
    ellipse(95, 143, 70, 6, "#00000030") +
      times(2, (index) => rect(36 + index * 104, 80, 14, 64, 4, tones[2], EDGE)) +
      rect(4, 6, 182, 100, 14, down(...tones), EDGE) +
      rect(15, 17, 160, 78, 8, down("#FBF0D6", "#EBD6AA"), EDGE) +
      circle(95, 14, 6, down(...red), EDGE),
  );

/** Around the origin; each bar is two of its eight teeth. */
const cog = (radius: number, tones: Tones): string => {
  // The teeth stand out 5.5 beyond the given radius, whatever its size, so the wheel takes up more
  // room than the radius says.
  const reach = radius + 5.5;
  // A sixteenth of the circumference, 2 * radius * PI / 16, which makes the eight teeth as wide as
  // the eight gaps. For a radius of 24 that is about 9.4.
  const width = (radius * Math.PI) / 8;
  // Each bar passes through the centre and shows at both ends. Four of them at steps of 45 degrees
  // therefore give eight even teeth; the 11 only tilts the wheel.
  const bar = (index: number): string =>
    rect(-width / 2, -reach, width, 2 * reach, 1, tones[1], `transform="rotate(${index * 45 + 11})"`);
  return outlined(2.5, times(4, bar) + circle(0, 0, radius - 2, down(...tones))) + circle(0, 0, radius / 3, ink);
};

/**
 * The table top is painted last and hides the lower ends of the cogs and the toolbox, so they seem
 * to stand on it.
 */
const table = ({ wood: tones }: Season): Picture =>
  svg(
    190,
    150,
    ellipse(95, 143, 80, 6, "#00000030") +
      times(2, (index) => rect(22 + index * 130, 76, 16, 68, 4, tones[2], EDGE)) +
      moved(46, 40, cog(24, gold)) +
      moved(88, 52, cog(13, materials.steel)) +
      line("M130 34v-12h30v12", ink, 5) +
      rect(114, 32, 62, 36, 6, down(...red), EDGE) +
      rect(139, 42, 12, 10, 2, brass[0], EDGE) +
      rect(4, 66, 182, 22, 7, down(...tones), EDGE),
  );

/**
 * The keys are the names that appear in the asset paths, and the index is the model less 1. The
 * first three ignore the season; the others are coloured by it.
 */
const things: Readonly<Record<string, (index: number) => Picture>> = {
  Gate: (index) => svg(380, 240, gates[index]!()),
  Fence: (index) => svg(190, 110, fences[index]!()),
  Lamppost: (index) => svg(90, 180, lamps[index]!()),
  ParkingSpace: (index) => space(seasons[index]!),
  ReminderBoard: (index) => board(seasons[index]!),
  ModificationTable: (index) => table(seasons[index]!),
};

/** By kind: a piece of the scene, or the thing in the middle of a card. */
const cards: Readonly<Record<string, (index: number) => string>> = {
  // The view box shows 460 by 402 from the middle of the scene, nearly the same proportion as the
  // 158 by 138 on the card, so nothing is distorted. The frame is drawn afterwards and covers the
  // cut edge.
  1: (index) =>
    `<svg x="6" y="6" width="158" height="138" viewBox="130 0 460 402">${ground(seasons[index]!, 230, 520)}</svg>${rect(5, 5, 160, 140, 4, "none", EDGE)}`,
  // The scales fit each thing to a card of 170 by 150: a gate of 380 becomes about 167 wide, and a
  // lamp of 180 about 148 high.
  2: (index) => moved(1, 22, gates[index]!(), 0.44),
  3: (index) => moved(4, 26, fences[index]!(), 0.85),
  4: (index) => moved(48, 0, lamps[index]!(), 0.82),
};

// The pattern accepts any name made of letters, so a name that isn't in the table yields undefined
// instead of throwing.
picturesLike(/atlas_home_park\/scene_HomeParking_([A-Za-z]+)([1-3])$/, (thing, model) =>
  things[thing]?.(Number(model) - 1),
);
// The pattern limits the kind to 1 to 4 and the model to 1 to 3, which is why the lookup needs no
// check. A new kind has to be added to both.
picturesLike(/atlas_home_park\/adorn_([1-4])_([1-3])_m$/, (kind, model) =>
  svg(170, 150, cards[kind]!(Number(model) - 1)),
);
// Here the digit follows the name directly, while the things above have an underscore and a name
// of their own between, so the two patterns don't overlap.
picturesLike(/homePark\/scene_HomeParking([1-3])$/, (model) => scene(seasons[Number(model) - 1]!, 560));
// A short, wide view of the same season, with the horizon raised to 190 to leave room for the
// lane.
picturesLike(/homePark\/adorn_scene([1-3])$/, (model) => svg(720, 480, ground(seasons[Number(model) - 1]!, 190, 480)));
// The public park uses the first season, with a higher horizon than the private ones and so more
// ground.
picturesLike(/homePark\/public$/, () => scene(seasons[0]!, 300));

pictures({
  "uiimage/homePark/board_public": () => banner("meadow", "emoji fountain", [618, 322]),
  "uiimage/homePark/board_shop": () => banner("dusk", "coin sparrow blue", [618, 180]),
});
