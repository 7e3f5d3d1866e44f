/** What tells the classes and the fashions apart, in the hero's box of 100 × 110: above all the hat, then hair and clothes. */
import { brass, ink, materials } from "../../../../pictures/palette.ts";
import { circle, clipped, down, ellipse, line, path, rect } from "../../../../pictures/svg.ts";
import { ball, edge, flower, gloss, inked, type Shades, turned, twinkle } from "./puppet.ts";

/**
 * The strings are SVG markup with their coordinates already fixed in the hero's box, so pieces fit
 * together just because every costume keeps to the same places: collars start near y = 66 and the
 * belt near y = 82. Within a string, later shapes lie over earlier ones.
 */
export interface Costume {
  /**
   * Each costume here gives two shades, the light one first, so an index of 2 would find nothing.
   */
  hair: Shades;
  /** A woman's; men wear it short. */
  hairdo: "pigtails" | "ponytail" | "long" | "braid";
  /**
   * Hats may rise above the box: the chef's reaches y = -8, so a frame that begins at 0 would cut
   * it.
   */
  hat: string;
  /** Where an ornament is perched on it. */
  perch: readonly [x: number, y: number];
  /** What nods on the hat, and where it is fastened. */
  plume?: readonly [x: number, y: number, body: string];
  cloth: Shades;
  /**
   * Set by the archer, the bee and the berry, whose arms differ from the tunic.
   */
  sleeves?: Shades;
  /** Drawn on the tunic. */
  trim: string;
  /** A robe or a coat, also for a man. */
  flared?: boolean;
  /**
   * Where the collar is a scarf with a loose end, `tail` must get the same shades, as in the
   * explorer, the chef and the snowman.
   */
  collar: string;
  /** The end of a scarf. */
  tail?: Shades;
  /**
   * Drawn towards the left, because the faces are turned to the right. Unlike the plume it is
   * required, so a new costume must give at least an empty string.
   */
  back: string;
  /** On the near arm. */
  shield?: string;
  /**
   * Picks the row of angles in `attacks` of heroClips.ts. That record is keyed by this union, so a
   * fourth kind won't compile until it has angles there.
   */
  attack: "swing" | "cast" | "shoot";
}

const { steel, gold, red, green, blue, cream, leather, wood } = materials;
/**
 * These lists run from light to dark like the materials, but their length isn't part of their
 * type, which is why single shades are read with a `!` below.
 */
const pink = ["#FFC2D6", "#F0789F", "#B8456E"];
const autumn = ["#FFD27A", "#F08A2E", "#B04E1A"];
const yellow = ["#FFF3A0", "#FFD23E", "#E39B1C"];
/**
 * Just two shades: fit for a gradient or a single colour, but not for helpers that read a third,
 * such as `leafCape`.
 */
const soot = ["#5A4234", "#33221A"];

/**
 * The buckle follows the sag of the strap: in the middle the curves lie at y = (82 + 2 × 89 + 82)
 * / 4 = 85.5 and at 91.5, and the buckle spans 84.4 to 91.4. It sits right of the middle, as the
 * body is turned that way.
 */
const belt =
  path("M30 82Q51 89 70 82L70 88Q51 95 30 88Z", "#6B3D1E") + rect(50, 84.4, 8, 7, 1.8, down(...brass), edge(1));
/**
 * The lower edge sags more than the upper one, so the band is 6 high at the ends and 78.5 - 71 =
 * 7.5 in the middle.
 */
const scarf = (shades: Shades): string => inked("M33 66Q50 76 67 66L69 72Q50 85 31 72Z", shades, 1.1);
/**
 * Needs three shades in six-digit hex, since two more digits are appended to the last for its
 * opacity: 90 is 144 of 255, about 56 %. The veins therefore let the gradient through.
 */
const leafCape = (shades: Shades): string =>
  path("M34 64Q12 74 8 96Q20 92 26 97Q34 91 42 96L52 68Z", down(...shades)) +
  line("M36 70Q24 80 18 91M28 78L29 90M30 76L19 81", `${shades[2]}90`, 1.4);
/**
 * The hem runs a little inside the lower edge, so that its width of 3 stays on the cloth: in the
 * middle its line is at y = 101.5 and reaches 103, while the cloth ends at 103.25.
 */
const cloak = (shades: Shades, hem: string): string =>
  path("M36 64Q16 76 10 100Q28 106 46 101L54 68Z", down(...shades)) + line("M12 98.5Q28 104 45 99.5", hem, 3);
/**
 * Three half circles, each beginning where the last one ended, with radii of 0.16, 0.36 and 0.55
 * r. (x, y) is the inner end, not the middle: with x = 29 and r = 10 the line passes through x =
 * 32.2 and 25 and stops at 36.
 */
const spiral = (x: number, y: number, r: number, colour: string): string =>
  line(
    `M${x} ${y}a${r * 0.16} ${r * 0.16} 0 0 1 ${r * 0.32} 0a${r * 0.36} ${r * 0.36} 0 0 1 ${-r * 0.72} 0a${r * 0.55} ${r * 0.55} 0 0 1 ${r * 1.1} 0`,
    colour,
    1.7,
  );

function explorer(woman: boolean): Costume {
  const cap = woman ? ["#E9B877", "#B97C3C", "#80501F"] : ["#C58A4E", "#8A5529", "#5B3417"];
  // Used twice, as the inked outline and as the clip for the scales, so both change together.
  const shape = "M19 37Q17 8 50 7Q83 8 81 37Q82 42 76 41Q50 33 24 41Q18 42 19 37Z";
  // The strokes start slightly outside the cap, at x = 18 or y = 5 for instance, and the clip
  // trims them. Without it their ends would stick out over the outline.
  const scales = "M20 20Q50 4 80 20M18 30Q50 13 82 30M19 39Q50 23 81 39M34 5Q27 20 26 42M50 4V40M66 5Q73 20 74 42";
  const neck = woman ? ["#FFA9C4", "#D8527E"] : ["#F2835A", "#C03A22"];
  // The plume's foot goes down to y = 10 while the crown of the cap is at 7. This overlap keeps a
  // gap from opening when it nods about its fastening.
  return {
    hair: woman ? ["#D9603A", "#8E2E1C"] : ["#F0923A", "#B4561A"],
    hairdo: "pigtails",
    hat:
      inked(shape, cap) +
      clipped("cap", shape, line(scales, `${cap[2]}99`, 2) + gloss(42, 15, 16, 4.5)) +
      (woman ? flower(29, 31, "#FFFFFF", 5) : ""),
    perch: [58, 11],
    plume: [51, 9, path("M48 10Q47 0 54 -4L58 -1Q53 2 54 10Z", down(...cap))],
    cloth: woman ? ["#FFFDF4", "#F7D9C4", "#E59AA4"] : ["#F7E7C4", "#D9B67C", "#B08148"],
    trim: belt,
    collar: scarf(neck),
    tail: neck,
    back: leafCape(["#A9D25A", "#5E8F30", "#3C6424"]),
    attack: "swing",
  };
}

/**
 * `colour` dyes the plume, the cloak, the surcoat and the field of the shield, while metal and
 * gold stay as they are. Left out, it depends on `woman`. It should have three shades, like the
 * defaults.
 */
export function knight(woman: boolean, colour: Shades = woman ? red : blue): Costume {
  const metal = woman ? ["#FFFFFF", "#F1E6CF", "#C2AE8C"] : steel;
  // The order builds the helmet up: dome, gold visor over it, then the slits, and the ear disc
  // last to cover the visor's end. On the shield the coloured field starts 3.4 further in than the
  // gold, at x = 28.4 against 25, which leaves the rim.
  return {
    hair: woman ? ["#FFE89A", "#E0A032"] : ["#8A5E3C", "#4E311E"],
    hairdo: "ponytail",
    hat:
      inked("M21 58Q14 10 50 9Q80 9 79 38Q56 31 39 40L37 60Q28 65 21 58Z", metal) +
      gloss(42, 17, 13, 3.6) +
      inked("M35 31Q58 17 84 27L82 39Q58 30 37 41Z", gold) +
      line("M56 27.5V31.5M63 26.5V30.8M70 27V31.2M77 28.5V32.6", "#7A4A14", 2) +
      ball(30, 41, 10.5, gold) +
      spiral(29, 42, 10, "#8A5214"),
    perch: [60, 13],
    plume: [
      46,
      11,
      path("M50 12Q52 -8 32 -8Q14 -7 8 14Q15 9 19 10Q15 15 15 22Q22 13 28 13Q36 6 42 14Z", down(...colour)) +
        line("M45 6Q38 -5 22 3", "#FFFFFF70", 2),
    ],
    cloth: metal,
    trim: path("M46 66H60L62 102H45Z", down(...colour)) + belt,
    collar: inked("M34 66Q50 75 66 66L67 71Q50 82 33 71Z", gold, 1.1),
    back: cloak(colour, gold[1]),
    shield:
      inked("M25 75Q36 70 47 75Q48 92 36 98Q24 92 25 75Z", gold) +
      path("M28.4 77.4Q36 74 43.6 77.4Q44 90 36 94.4Q28 90 28.4 77.4Z", down(...colour)) +
      spiral(35, 84, 6.5, "#FFF8E4"),
    attack: "swing",
  };
}

/**
 * A given `colour` replaces the shades of hat, collar and cloak but not those of the robe, which
 * depend on `woman` alone. In the archer it dyes the tunic too.
 */
export function mage(woman: boolean, colour?: Shades): Costume {
  const cap = colour ?? (woman ? ["#FF9C9C", "#E8455A", "#A82444"] : ["#C9A4FF", "#8650D0", "#54309A"]);
  const shape = "M7 35Q10 -2 50 -2Q90 -2 93 33Q92 39 84 37Q50 26 16 39Q7 41 7 35Z";
  // Middle and half width of each spot; the height is 0.78 of the width, so 8 gives 6.24 and the
  // spots look flattened by the curve of the hat. `as const` keeps them triples, so that x, y and
  // r are known to be numbers.
  const spots = [
    [26, 17, 8],
    [55, 8, 7],
    [78, 22, 7.5],
    [47, 24, 4],
    [12, 33, 4.5],
  ] as const;
  // The cream underside comes first and the cap covers most of it. In the middle the cap ends at y
  // = 32 and the cream at 37, so a strip of 5 shows below the brim.
  return {
    hair: woman ? ["#E6D4FF", "#A583DB"] : ["#FFFFFF", "#BFC4D8"],
    hairdo: "long",
    hat:
      inked("M12 37Q50 18 88 35Q84 43 75 41Q50 32 25 43Q15 44 12 37Z", cream) +
      inked(shape, cap) +
      clipped(
        "cap",
        shape,
        spots.map(([x, y, r]) => ellipse(x, y, r, r * 0.78, "#FFF8E4")).join("") + gloss(36, 6, 11, 2.6, -22),
      ),
    perch: [58, 2],
    cloth: woman ? ["#FFF8F0", "#FFD3DC", "#E8819B"] : ["#7C8CE8", "#4650AE", "#2C307A"],
    flared: true,
    trim: line("M27 95Q50 104 73 95", gold[1], 3.4) + twinkle(54, 87, 5, gold[0]) + twinkle(63, 91, 2.6, gold[0]),
    collar: inked("M32 66Q50 74 68 66L70 74Q60 80 54 76Q44 82 30 75Z", cap, 1.1) + ball(54, 76, 3, gold),
    back: cloak(cap, "#FFF8E4"),
    attack: "cast",
  };
}

/**
 * Brim and collar take the two darker shades of `colour`, to stand out from the hat and the tunic
 * in the same colour. A list of two shades would leave them without their second one.
 */
export function archer(woman: boolean, colour: Shades = woman ? autumn : green): Costume {
  const feather = woman ? blue : red;
  // The feathers are notched at y = 55 and the shaft ends at 54, so they overlap by 1. The lower
  // end, at 72, is left plain because the quiver hides it.
  const arrow = (x: number): string =>
    line(`M${x} 72V54`, cream[2], 2) + inked(`M${x} 46l4 5v7l-4 -3l-4 3v-7Z`, feather, 1);
  // The arrows are drawn before the quiver, whose rim at y = 63 covers their shafts. Everything is
  // turned together by -38 degrees, so the arrows stay in line with it.
  return {
    hair: woman ? ["#5E4A66", "#2F2238"] : ["#FFE89A", "#DDA030"],
    hairdo: "braid",
    hat:
      inked("M22 38Q18 20 24 2Q38 8 52 10Q72 14 79 34Z", colour) +
      line("M27 7Q44 20 58 32M38 16L36 28M42 19L56 17M50 26L65 24", `${colour[2]}A0`, 1.5) +
      inked("M16 24Q34 34 60 30Q78 28 93 36Q78 41 60 37Q38 37 21 45Q15 36 16 24Z", [colour[1]!, colour[2]!]),
    perch: [56, 14],
    plume: [30, 32, inked("M31 34Q10 28 2 2Q26 6 33 30Z", feather) + line("M31 32Q18 20 7 7", "#FFF8E4", 1.3)],
    cloth: colour,
    sleeves: cream,
    trim: line("M62 70L38 88", leather[2], 4) + belt,
    collar: inked("M33 66Q50 75 67 66L69 74L61 73L58 80L51 75L45 81L41 74L32 76Z", [colour[1]!, colour[2]!], 1.1),
    back: turned(
      -38,
      32,
      84,
      arrow(22) +
        arrow(29) +
        rect(18, 64, 15, 33, 5, down(...wood), edge()) +
        rect(17, 63, 17, 5, 2, down(...gold), edge(1)),
    ),
    attack: "shoot",
  };
}

/** A hood that leaves the face open. */
const HOOD = "M50 11Q84 11 82 48Q81 56 76 61Q80 35 58 35Q35 35 36 56Q37 67 44 72Q17 72 17 45Q17 11 50 11Z";

function frog(woman: boolean): Costume {
  const hood = woman ? ["#B8F5DC", "#55C7A4", "#2C8A76"] : green;
  // Each inner circle is shifted further right, by 1, 2.4 and 3.6, which makes the eye look that
  // way. The pupil still stays in the white: it reaches x + 6.2, the white x + 7.6.
  const eye = (x: number, y: number): string =>
    ball(x, y, 10.5, hood.slice(0, 2)) +
    circle(x + 1, y, 6.6, "#FFFFFF") +
    circle(x + 2.4, y, 3.8, ink) +
    circle(x + 3.6, y - 1.5, 1.2, "#FFFFFF");
  // The far eye is drawn before the hood and partly hidden by it, the near one after it and in
  // full view. Swapping them would turn the depth round.
  return {
    hair: woman ? ["#A8703E", "#64391C"] : ["#5E4A44", "#33241E"],
    hairdo: "pigtails",
    hat:
      eye(71, 13) +
      inked(HOOD, hood) +
      eye(38, 12) +
      line("M49 25Q58 31 67 25", ink, 1.7) +
      ellipse(39, 28, 4.4, 2.6, "#FF8C8CB0") +
      ellipse(75, 28, 2.6, 2.4, "#FF8C8CB0") +
      (woman ? flower(24, 33, "#FFB7D0", 4.6) : ""),
    perch: [56, 12],
    cloth: woman ? pink : yellow,
    flared: true,
    trim: line("M54 72V102", "#00000038", 1.4) + [83, 91].map((y) => circle(58, y, 2.1, "#FFFFFF", edge(1))).join(""),
    collar: scarf(hood.slice(1)),
    back: turned(
      -20,
      26,
      84,
      inked("M26 66A16 17 0 1 0 30 66L28 82Z", green) + line("M28 82L15 78M28 82L19 94M28 82L32 96", green[2], 1.3),
    ),
    attack: "cast",
  };
}

function bee(woman: boolean): Costume {
  // The ball isn't derived from the path: (x, y) must be kept near the end of `d` by hand, as with
  // the path to (35, -3) and the ball at (34, -4).
  const feeler = (d: string, x: number, y: number): string =>
    line(d, soot[1]!, 2.4) + circle(x, y, 4, down(...(woman ? pink : yellow)));
  // The stripes run right across the head, and clipping to the hood keeps them off the open face.
  // The collar's balls go from the outside in, so the middle one lies on top; they hang lower
  // towards it, from y = 69.6 at x = 35 to 74 at x = 50.
  return {
    hair: woman ? ["#FFB7A0", "#E0705A"] : ["#C8703A", "#7E3A1C"],
    hairdo: "ponytail",
    hat:
      inked(HOOD, yellow) +
      clipped("hood", HOOD, line("M62 8Q34 20 27 72M38 8Q18 22 13 52", soot[0]!, 7.5) + gloss(64, 20, 9, 3, 24)) +
      (woman ? inked("M70 27L60 20V33ZM70 27L81 22L78 35Z", pink, 1.2) + ball(70, 27, 2.8, pink) : ""),
    perch: [53, 13],
    plume: [54, 14, feeler("M42 16Q42 2 35 -3", 34, -4) + feeler("M64 16Q68 3 75 -1", 76, -2)],
    cloth: yellow,
    sleeves: soot,
    trim: line("M28 80Q50 89 72 80M28 92Q50 101 72 92", soot[0]!, 5.5),
    collar: [35, 65, 42, 58, 50].map((x) => ball(x, 74 - Math.abs(x - 50) / 3.4, 5, cream)).join(""),
    back:
      path("M36 84L22 94L37 93Z", soot[1]!) +
      turned(22, 36, 76, ellipse(20, 76, 16, 8, down("#FFFFFF", "#BDE8FF"))) +
      turned(-14, 36, 76, ellipse(23, 78, 12, 6, down("#FFFFFF", "#BDE8FF"), edge(1.2))),
    attack: "cast",
  };
}

function berry(woman: boolean): Costume {
  const flesh = woman ? ["#FFB0B8", "#F2587A", "#B82A50"] : ["#FF8A78", "#E5383A", "#A01E26"];
  // Nothing clips the seeds, so each place must lie on the hood, clear of the face, or on the
  // tunic.
  const seeds = (places: readonly (readonly [number, number])[]): string =>
    places.map(([x, y]) => ellipse(x, y, 1.3, 2.1, yellow[0]!)).join("");
  return {
    hair: woman ? ["#FFE89A", "#E0A032"] : ["#8A5E3C", "#4E311E"],
    hairdo: "braid",
    hat:
      inked(HOOD, flesh) +
      seeds([
        [25, 38],
        [24, 52],
        [31, 62],
        [33, 30],
        [45, 29],
        [59, 28],
        [72, 31],
      ]) +
      inked("M50 8L26 14L34 17L27 25L42 20L48 27L55 20L71 25L66 16L75 15Z", green, 1.2),
    perch: [58, 10],
    plume: [50, 11, line("M50 12Q49 2 56 -3", green[2], 4)],
    cloth: flesh,
    sleeves: cream,
    flared: true,
    trim: seeds([
      [42, 86],
      [54, 84],
      [64, 88],
      [36, 95],
      [48, 95],
      [60, 96],
    ]),
    collar: scarf(green),
    back: leafCape(green),
    attack: "cast",
  };
}

function chef(woman: boolean): Costume {
  const linen = ["#FFFFFF", "#F4F0E8", "#CFC8BC"];
  const neck = woman ? blue : red;
  // `flatMap` makes one list of the four buttons; nested lists would put commas into the markup
  // when joined. The hat's band comes after the puffs to cover their lower edge.
  return {
    hair: woman ? ["#5E4A66", "#2F2238"] : ["#D9603A", "#8E2E1C"],
    hairdo: "ponytail",
    hat:
      inked("M27 28Q8 22 17 7Q23 -1 33 2Q39 -10 53 -8Q64 -7 68 2Q81 -1 86 9Q90 23 74 28Z", linen) +
      line("M37 26Q34 17 36 11M51 25V9M65 26Q68 18 66 11", linen[2]!, 1.6) +
      inked("M23 28Q50 20 78 27L80 39Q50 31 21 41Z", linen),
    perch: [58, 0],
    cloth: linen,
    trim:
      [80, 87].flatMap((y) => [50, 60].map((x) => circle(x, y, 1.9, gold[1], edge(0.8)))).join("") +
      line("M29 94Q50 102 71 94", neck[1], 4),
    collar: scarf(neck),
    tail: neck,
    back: line("M30 78L13 58", wood[2], 4.5) + ball(27, 85, 15, soot) + circle(27, 85, 10.5, "#7B6D5E"),
    attack: "swing",
  };
}

function cat(woman: boolean): Costume {
  const fur = woman ? ["#F2EEF8", "#B9B2CC", "#7C7496"] : autumn;
  // The ear turns about (x, 18), near its base. That base, at y = 22, lies below the top of the
  // hood at 11, so the hood drawn afterwards hides the joint at either angle.
  const ear = (x: number, degrees: number): string =>
    turned(
      degrees,
      x,
      18,
      inked(`M${x - 12} 22L${x} -2L${x + 12} 22Z`, fur) + path(`M${x - 6} 18L${x} 6L${x + 6} 18Z`, pink[0]!),
    );
  // The cat's own tail is part of `back`, because `tail` stands for the end of a scarf.
  return {
    hair: woman ? ["#FFB7A0", "#E0705A"] : ["#5E4A44", "#33241E"],
    hairdo: "pigtails",
    hat:
      ear(70, 22) +
      ear(32, -22) +
      inked(HOOD, fur) +
      line("M45 13V20M52 12V21M59 13V20M19 42H27M20 51H27", fur[2]!, 2.6) +
      line("M41 26Q45 30 49 26M63 26Q67 30 71 26", ink, 1.6) +
      path("M53 28H59L56 32Z", pink[1]!),
    perch: [52, 12],
    cloth: fur,
    trim: ellipse(55, 90, 10, 10, cream[0]),
    collar: scarf(red) + ball(54, 78, 4.2, gold),
    back: line("M34 94Q12 98 13 82Q14 72 8 68", fur[1]!, 7),
    attack: "swing",
  };
}

function snowman(woman: boolean): Costume {
  const snow = ["#FFFFFF", "#E4F2FF", "#A9C8E8"];
  const wool = woman ? pink : green;
  // The top hat comes last and sits on the hood, tilted as one piece. Its brim, from y = 12 to 17,
  // covers the lower edge of the crown at 15.
  return {
    hair: woman ? ["#BDE8FF", "#6FA8E0"] : ["#8A5E3C", "#4E311E"],
    hairdo: "long",
    hat:
      inked(HOOD, snow) +
      circle(49, 25, 2.4, soot[1]!) +
      circle(66, 25, 2.4, soot[1]!) +
      inked("M57 27L78 31L57 34Z", autumn, 1.1) +
      turned(
        -14,
        46,
        14,
        inked("M32 15L36 -4H56L60 15Z", woman ? red : steel) + rect(29, 12, 34, 5, 2.5, soot[0]!, edge(1)),
      ),
    perch: [62, 13],
    cloth: snow,
    flared: true,
    trim: [84, 93].map((y) => circle(55, y, 2.5, soot[1]!)).join(""),
    collar: scarf(wool),
    tail: wool,
    back: line("M34 96L16 66", wood[1], 3) + inked("M19 66L14 50L3 57L14 70Z", yellow, 1.1),
    attack: "cast",
  };
}

/**
 * These are functions, not finished costumes: a caller chooses `woman`, and for knight, mage and
 * archer a colour as well. The keys serve as the costumes' names.
 */
export const costumes = { explorer, knight, mage, archer, frog, bee, berry, chef, cat, snowman };
