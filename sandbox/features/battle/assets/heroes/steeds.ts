/** The mounts on four legs. They share their build and their trot, and differ in coat, face and tail. */
import { ink, materials } from "../../../../pictures/palette.ts";
import { circle, down, ellipse, line, path, rect } from "../../../../pictures/svg.ts";
import { cycle } from "../../../../skeletons/build.ts";
import { bob, cheek, enterMount, eye, type Mount, steps } from "./mounts.ts";
import { ball, edge, flower, gloss, inked, type Shades, turned } from "./puppet.ts";

const { gold, red, blue, green, violet } = materials;

/**
 * What one animal has to say for itself; steed supplies the joints, the hips and the gait.
 */
interface Steed {
  /**
   * Colours the head and the plain barrel, and the legs too when they have no shades of their own.
   */
  readonly coat: Shades;
  /**
   * The near legs use them all, the far legs just the last one.
   */
  readonly legs?: Shades;
  /**
   * Left out, the leg ends without a hoof.
   */
  readonly hoof?: string;
  readonly cloth: Shades;
  /** In place of the plain barrel. */
  readonly body?: string;
  /** Behind and on the round head, whose middle is at (58, -54). */
  readonly ears: string;
  /**
   * Painted over the head but under the cheek; the eyes are a part of their own above it, so that
   * they can blink.
   */
  readonly face: string;
  /**
   * Without it the part stays, with an empty body, and the tail's key in the trot still has a bone
   * to turn.
   */
  readonly tail?: string;
}

/**
 * Its lower edge at -16 reaches below the hips at -22, so it hides the joints of all four legs. A
 * body given in its place has to do the same.
 */
const BARREL = "M-48 -40Q-48 -64 -6 -64Q40 -64 40 -40Q40 -16 -4 -16Q-48 -16 -48 -40Z";
/**
 * Placed for the common head, to the right of its middle and below the eyes.
 */
const smile = line("M66 -44Q70 -40 74 -44", ink, 1.6);

/**
 * Turns the description into a mount with the common build. The legs are all in the back half, the
 * far pair first, and the barrel in front covers their tops. As with the turtle, diagonal legs
 * swing together.
 */
function steed({ coat, legs = coat, hoof, cloth, body, ears, face, tail }: Steed): Mount {
  // x is the middle of the hip and the foot points right: for x 15 the hoof, if there is one,
  // spans 9 to 24 and stands on y 0.
  const leg = (x: number, shades: Shades) => ({
    box: [x - 12, -32, 27, 37] as const,
    pivot: [x, -22] as const,
    body:
      path(`M${x - 7} -27H${x + 7}L${x + 6} -7Q${x + 10} -5 ${x + 9} 0H${x - 6}Z`, down(...shades)) +
      (hoof ? rect(x - 6, -5, 15, 5, 2, hoof) : ""),
  });
  // The same shade twice makes an even, darker leg that stays behind the near ones. The coat or
  // legs must hold at least one shade for this.
  const far = [legs.at(-1)!, legs.at(-1)!];
  return {
    seat: 63,
    cloth,
    back: {
      legFarBack: leg(-18, far),
      legFarFront: leg(28, far),
      legNearBack: leg(-32, legs),
      legNearFront: leg(15, legs),
      tail: { box: [-84, -96, 52, 76], pivot: [-44, -42], parent: "trunk", body: tail ?? "" },
      head: {
        box: [22, -124, 78, 100],
        pivot: [38, -40],
        parent: "trunk",
        body: ears + ellipse(58, -54, 25, 22, down(...coat)) + face + cheek(50, -47),
      },
      eyes: {
        box: [50, -64, 28, 14],
        pivot: [64, -57],
        parent: "head",
        plain: true,
        body: eye(57, -57) + eye(71, -58),
      },
    },
    front: {
      barrel: {
        box: [-66, -80, 116, 70],
        pivot: [0, -20],
        parent: "trunk",
        body: body ?? path(BARREL, down(...coat)) + gloss(-34, -52, 8, 2.6, -40),
      },
    },
    move: cycle(0.5, {
      trunk: { move: bob(3.5), rotate: [2, 0, -2, 0, 2] },
      head: { rotate: [-3, 2, -3, 2, -3] },
      tail: steps(10),
      legNearBack: steps(28),
      legFarFront: steps(28),
      legNearFront: steps(-28),
      legFarBack: steps(-28),
    }),
  };
}

function piglet(): Mount {
  // The second shade also draws the curled tail, so the tail follows any change of the coat.
  const coat = ["#FFDCD6", "#F79FA4"];
  return steed({
    coat,
    hoof: "#9A5258",
    cloth: violet,
    ears: path("M38 -66Q30 -84 38 -86Q52 -82 54 -72ZM62 -74Q68 -88 78 -86Q82 -76 76 -66Z", down("#F79FA4", "#E0707E")),
    face:
      ellipse(77, -46, 11, 8.5, down("#FFB9BC", "#EE8492"), edge()) +
      ellipse(74, -46, 1.7, 2.8, "#8E3A48") +
      ellipse(81, -46, 1.7, 2.8, "#8E3A48"),
    tail: line("M-46 -44Q-62 -42 -60 -53Q-56 -60 -53 -53Q-54 -46 -66 -52", coat[1]!, 4),
  });
}

/**
 * The two teeth are one white tile beneath the nose, which takes the place of the common smile.
 */
function rabbit(): Mount {
  const coat = ["#FFFFFF", "#DDD6EA"];
  // Leans about its foot at y -72. The ear reaches down to -68 while the head begins at -76, so
  // the foot stays hidden when the ear is tilted.
  const ear = (x: number, degrees: number): string =>
    turned(degrees, x, -72, ellipse(x, -93, 8, 25, down(...coat), edge()) + ellipse(x, -92, 3.6, 17, "#FFB7C8"));
  return steed({
    coat,
    cloth: red,
    ears: ear(50, -14) + ear(66, 12),
    face:
      rect(68, -44, 7, 7, 1.5, "#FFFFFF", edge(1.2)) + ellipse(72, -49, 3.4, 2.4, "#F0788E") + ball(46, -31, 6.5, gold),
    tail: circle(-53, -46, 11, down(...coat)),
  });
}

function ladybird(): Mount {
  // Middle and radius of each spot. They are not clipped, so they have to stay inside the wing
  // case by their own numbers.
  const spots = [
    [-36, -38, 7],
    [-26, -55, 4.5],
    [-15, -31, 5.5],
    [8, -30, 4],
    [30, -38, 6],
  ] as const;
  // The knob is placed separately from the stalk and has to follow its end when d changes.
  const feeler = (d: string, x: number, y: number): string => line(d, "#4A3C58", 3.4) + ball(x, y, 4.6, gold);
  // With a body of its own, the coat is left to colour the face. The dark cap is part of the face
  // and so lies over the head, leaving its lower part light.
  return steed({
    coat: ["#FFE9C8", "#F2BE8E"],
    legs: ["#6A5A7C", "#3A2E48"],
    cloth: gold,
    body:
      path("M-52 -20Q-54 -65 -5 -65Q42 -65 42 -20Q-5 -13 -52 -20Z", down("#FF8A6C", "#E03A2A 55", "#A3231C")) +
      spots.map(([x, y, radius]) => circle(x, y, radius, "#34283E")).join("") +
      gloss(-40, -50, 8, 2.6, -52),
    ears: feeler("M52 -72Q50 -84 44 -90", 43, -92) + feeler("M64 -73Q68 -85 76 -89", 78, -90),
    face: path("M33 -52Q32 -77 58 -77Q76 -77 81 -64Q68 -70 62 -64Q54 -70 44 -62Q42 -50 36 -44Z", "#4A3C58") + smile,
  });
}

function fox(): Mount {
  const coat = ["#FFB866", "#EA6E28"];
  // Shared by the muzzle and the tip of the tail.
  const white = down("#FFFDF4", "#F3E3C0");
  // The inner ears and the white tip each repeat part of the outline beneath them, so both paths
  // of a pair have to be changed together.
  return steed({
    coat,
    legs: ["#EA6E28", "#6B3320"],
    cloth: blue,
    ears:
      path("M35 -62L34 -94L56 -74ZM60 -75L80 -94L81 -62Z", down("#5B2C1B", "#EA6E28 55")) +
      path("M39 -68L39 -82L50 -73ZM68 -74L76 -82L77 -68Z", "#FFE3C4"),
    face:
      path("M38 -42Q54 -52 70 -50L91 -51Q88 -34 62 -32Q46 -32 38 -42Z", white) +
      circle(90, -50, 3.6, "#2A1712") +
      smile,
    tail:
      path("M-42 -34Q-74 -34 -72 -62Q-72 -78 -62 -90Q-42 -76 -42 -52Z", down(...coat)) +
      path("M-71 -68Q-70 -80 -62 -90Q-52 -83 -47 -71L-55 -74L-59 -66L-65 -73Z", white),
  });
}

function lamb(): Mount {
  const wool = down("#FFFFFF", "#CFE4FA");
  // Twelve curls, 30 degrees apart, on a flat oval around (-5, -40). Index 0 lands at (33, -40)
  // and index 3 at (-5, -25). With their radius of 12 the fleece spans x from -55 to 45.
  const curls = Array.from({ length: 12 }, (_, index) => {
    const angle = (index * Math.PI) / 6;
    return circle(-5 + 38 * Math.cos(angle), -40 + 15 * Math.sin(angle), 12, wool);
  });
  // The pale oval covers the inner parts of the curls and leaves a scalloped rim. The middle curl
  // of the forelock, at 58, stands 4 higher than its neighbours.
  return steed({
    coat: ["#FFEBD2", "#EBC39C"],
    legs: ["#9A88A8", "#5E4E70"],
    cloth: green,
    body:
      curls.join("") +
      ellipse(-5, -40, 38, 16, "#F0F7FF") +
      line("M-38 -40a5 5 0 1 1 6 5M24 -34a4 4 0 1 1 5 3", "#A9C6E8", 2),
    ears: turned(20, 82, -62, ellipse(85, -62, 10, 5, "#DDAE84")),
    face:
      [46, 58, 70].map((x) => circle(x, x === 58 ? -78 : -74, 9.5, wool)).join("") +
      ball(40, -64, 9.5, gold) +
      line("M40 -64a2 2 0 0 1 4 0a4.5 4.5 0 0 1 -9 0", gold[2], 1.6) +
      smile,
    tail: circle(-56, -46, 8, wool),
  });
}

function hedgehog(): Mount {
  // The outline zigzags over the back and closes along the belly, with the bottom kept low enough
  // to cover the hips.
  const spikes =
    "M-46 -18L-60 -24L-50 -32L-62 -42L-49 -45L-56 -60L-42 -57L-42 -73L-30 -63L-22 -70L0 -64L22 -70L28 -62L40 -68L38 -54L44 -44L36 -20Z";
  // The ears hold a second crest of spikes, because whatever is given there is painted behind the
  // head. The flower belongs to the face and so lies over it.
  return steed({
    coat: ["#FFE6C0", "#E2B07C"],
    cloth: red,
    body:
      inked(spikes, ["#B08258", "#5E3C26"]) +
      line("M-44 -36l10 2M-38 -50l9 5M-34 -26l10 0M-14 -27l10 0M10 -27l10 -1M28 -46l6 4", "#E2BE90", 2),
    ears: path("M32 -48L28 -68L38 -68L38 -84L49 -77L56 -89L62 -77L74 -82L72 -66Z", down("#B08258", "#5E3C26")),
    face:
      path("M72 -54L91 -50Q86 -38 68 -35Z", "#EFC898") +
      circle(90, -50, 3.8, "#2A1712") +
      flower(42, -72, "#FFFFFF") +
      smile,
  });
}

// Importing mounts.ts runs its own loop first, so loading the steeds enters the snail, turtle and
// duck as well.
for (const [name, make] of Object.entries({ piglet, rabbit, ladybird, fox, lamb, hedgehog })) enterMount(name, make);
