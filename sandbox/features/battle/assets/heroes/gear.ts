/** Equipment as a hero holds and wears it. The middle of each picture is what lies on the bone. */
import { picturesLike } from "../../../../assets.ts";
import { ink, type Material, materials, type Tones } from "../../../../pictures/palette.ts";
import {
  across,
  circle,
  down,
  ellipse,
  line,
  outlined,
  type Picture,
  path,
  rect,
  round,
  svg,
} from "../../../../pictures/svg.ts";
import { WORN_SCALE } from "../../../../tables/world/looks/ids.ts";
import { ball, edge, flower, gloss, inked, skin, turned, twinkle } from "./puppet.ts";

const { gold, green, wood, leather, red, blue, violet } = materials;

/**
 * The view box runs from -reach to reach both ways, which puts (0, 0) in the middle of the
 * picture, where the bone is. Dividing by `WORN_SCALE` makes up for the scale at which it is worn:
 * a reach of 56 gives a view of 112 units and a size of 112 / `WORN_SCALE`.
 */
function centred(reach: number, body: string): Picture {
  const size = (2 * reach) / WORN_SCALE;
  return svg(size, size, body, `${-reach} ${-reach} ${2 * reach} ${2 * reach}`);
}

/** The fingers round a grip: what is held is drawn in front of the hand. */
export const fist = circle(0, 0, 5.6, down(...skin), edge(1.8));

/** Weapons stand upright here, with the grip at (0, 0), in up to three materials. */
type Weapon = (name: string, first: Tones, second: Tones, third: Tones) => string;

const sword: Weapon = (name, blade, guard, gem) => {
  const grand = /shining/.test(name);
  // Half the blade's width and the height of its tip. "shining" is tested first and wins over
  // "rune". The plain blade is 10 wide and runs from y = -9 to -50.
  const [w, top] = grand ? [7.5, -60] : /rune/.test(name) ? [6.5, -55] : [5, -50];
  // The stops at 48 and 52 put a sharp change of shade down the middle, which reads as a ridge.
  // The guard is drawn after the blade and hides its lower end. Marks on the blade appear for the
  // two wider forms, as w > 5 leaves out the plain one.
  return (
    rect(-2.4, -8, 4.8, 17, 2, wood[2]) +
    circle(0, 10, 3.4, down(...guard)) +
    path(
      `M${1 - w} -9L${-w} ${top + 11}L0 ${top}L${w} ${top + 11}L${w - 1} -9Z`,
      across(blade[0], `${blade[0]} 48`, `${blade[1]} 52`, blade[2]),
    ) +
    (w > 5 ? line("M0 -18V-24M-2 -29L2 -32L-2 -35M0 -40V-42", grand ? gem[1] : guard[1], 1.6) : "") +
    inked(
      grand
        ? "M-15 -17Q-8 -10 0 -14Q8 -10 15 -17Q14 -5 0 -6Q-14 -5 -15 -17Z"
        : "M-11 -12H11Q14 -9 11 -6.5H-11Q-14 -9 -11 -12Z",
      guard,
      1.2,
    ) +
    circle(0, -9.5, 2.8, down(...gem), edge(1))
  );
};

/**
 * The name chooses the head, and any staff that is neither lunar nor crystal gets the hook with an
 * orb. The third material isn't used; the band is gold whatever the recipe says.
 */
const staff: Weapon = (name, rod, gem) => {
  const shaft = line("M0 22V-34", rod[1], 4.4) + line("M-0.8 20V-32", rod[0], 1.2);
  const band = rect(-4, -35, 8, 4.4, 1.6, down(...gold), edge(1));
  if (/lunar/.test(name))
    return shaft + path("M4 -60A14 14 0 1 0 14 -41A11 11 0 0 1 4 -60Z", down(...rod)) + band + ball(8, -50, 4.4, gem);
  // The second path covers the left half of the crystal with white at 70 hex, about 44 % opacity,
  // so that half looks like a lit facet.
  if (/crystal/.test(name))
    return (
      shaft +
      path("M0 -61L9 -48L4 -34H-4L-9 -48Z", down(...gem)) +
      path("M0 -61L-3 -48L0 -34H-4L-9 -48Z", "#FFFFFF70") +
      band
    );
  return (
    shaft +
    line("M0 -34Q-13 -40 -9 -51Q-4 -60 6 -56", rod[1], 4.4) +
    ball(2, -46, 7.6, gem) +
    gloss(0, -49, 3.4, 1.8, -30) +
    band
  );
};

const bow: Weapon = (name, limb, tip) => {
  const shape = /pocket/.test(name)
    ? "M-11 -29Q2 -22 1 0Q2 22 -11 29"
    : "M-8 -35Q-13 -29 -6 -24Q3 -16 1 0Q3 16 -6 24Q-13 29 -8 35";
  // `side` is 1 or -1 and mirrors the leaf in y, giving one at each end of the bow, which is
  // itself symmetrical about the grip.
  const leaf = (side: number): string =>
    inked(`M-6 ${24 * side}Q2 ${32 * side} 9 ${26 * side}Q4 ${18 * side} -6 ${24 * side}Z`, tip, 1);
  return line(shape, limb[1], 4.6) + line(shape, limb[0], 1.3) + leaf(1) + leaf(-1);
};
/**
 * Has its own dark edge, 0.8 on each side, since it is added outside `outlined` and gets no
 * outline there.
 */
const bowstring = line("M-10.5 -28V28", ink, 2.6) + line("M-10.5 -28V28", "#FFF8E4", 1);

/**
 * `Object.hasOwn` keeps out names that every object inherits. The type guard then lets
 * `materials[word]` be read without a cast.
 */
const isMaterial = (word: string): word is Material => Object.hasOwn(materials, word);

// "held_rune-sword_steel_blue": the kind follows from the icon's name. The picture lies aslant, as icons do.
picturesLike(/^uiimage\/weapon\/held_([\w-]+)$/, (recipe) => {
  const [name = "", ...words] = recipe.split("_");
  // Words that name no material are dropped and the rest move up. So "steel_blue" gives steel,
  // blue and the default red, while a recipe without materials gives wood, gold and red.
  const [first = wood, second = gold, third = red] = words.filter(isMaterial).map((word) => materials[word]);
  // "bow" is tested first, and a name with none of these words is drawn as a sword.
  const draw = /bow/.test(name) ? bow : /staff|wand/.test(name) ? staff : sword;
  const weapon = outlined(2.2, draw(name, first, second, third));
  // Turning about the grip leaves the fist in place and also makes the weapon fit: a tip 60 above
  // the grip would leave the reach of 56, but at 45 degrees it lies about 42 across and 42 up. The
  // string comes first, behind the bow, and the fist last, in front.
  return centred(56, turned(45, 0, 0, (draw === bow ? bowstring : "") + weapon + fist));
});

/** Small enough to be perched on any hat. */
const hats: Readonly<Record<string, () => string>> = {
  acorn: () =>
    path("M1 -14Q8 -26 18 -21Q13 -12 1 -14Z", down(...green)) +
    line("M0 -11Q-1 -17 -4 -19", wood[1], 3) +
    path("M-15 2Q-15 -13 0 -13Q15 -13 15 2Q0 6 -15 2Z", down(...leather)) +
    line("M-13 -5Q0 -9 13 -5M-6 -11L-8 3M0 -12V4M6 -11L8 3", `${leather[2]}B0`, 1.2),
  "elf-helmet": () =>
    path("M-11 -3Q-24 -6 -23 -21Q-12 -17 -9 -8ZM11 -3Q24 -6 23 -21Q12 -17 9 -8Z", down(...materials.cream)) +
    inked("M-14 1Q-14 -14 0 -18Q14 -14 14 1Z", green, 1.2) +
    inked("M-15 -3Q0 1 15 -3V2Q0 7 -15 2Z", gold, 1.2) +
    flower(0, -8, "#FFFFFF", 2.8),
  "viking-helmet": () =>
    path("M-12 -2Q-27 -7 -20 -26Q-18 -13 -8 -10ZM12 -2Q27 -7 20 -26Q18 -13 8 -10Z", down(...materials.cream)) +
    inked("M-14 1Q-14 -16 0 -16Q14 -16 14 1Z", red, 1.2) +
    inked("M-15 -3Q0 1 15 -3V2Q0 7 -15 2Z", gold, 1.2),
  "pointy-hat": () =>
    path("M-11 -1Q-7 -20 10 -28Q6 -16 11 -1Z", down(...green)) +
    inked("M-21 1Q0 -7 21 1Q0 9 -21 1Z", green, 1.2) +
    flower(4, -6, "#FFD75A", 3),
  "top-hat": () =>
    path("M-10 0L-12 -24Q0 -28 12 -24L10 0Z", down(...blue)) +
    rect(-10.4, -8, 20.8, 5, 0, gold[1]) +
    inked("M-18 0Q0 -5 18 0Q0 8 -18 0Z", blue, 1.2),
  // For x = 0 the condition is false, so the middle ball sits at -20 and the outer ones at -16,
  // each 1 above its point of the crown.
  crown: () =>
    path("M-13 2L-17 -15L-7 -8L0 -19L7 -8L17 -15L13 2Q0 6 -13 2Z", down(...gold)) +
    [-17, 0, 17].map((x) => circle(x, x ? -16 : -20, 2.6, down(...gold))).join("") +
    ball(0, -3, 3.2, red) +
    circle(-8.5, -2, 1.7, blue[1]) +
    circle(8.5, -2, 1.7, blue[1]),
};

// The pattern has no end, so whatever follows the letters and hyphens is ignored:
// "worn_crown_gold" still gives the crown. A name that isn't in the table yields undefined instead
// of a picture.
picturesLike(/^uiimage\/head\/worn_([a-z-]+)/, (name) => {
  const hat = hats[name]?.();
  return hat === undefined ? undefined : centred(34, turned(12, 0, 0, outlined(2.4, hat)));
});

/**
 * Each hole is made of two half ellipses, because an SVG arc that ends where it starts draws
 * nothing. The right one is slightly narrower, 8.8 against 9.2, as the face is turned.
 */
const EYE_HOLES = "M-11.6 0a4.6 6 0 1 0 9.2 0a4.6 6 0 1 0 -9.2 0ZM2.6 0a4.4 6 0 1 0 8.8 0a4.4 6 0 1 0 -8.8 0Z";
/**
 * With "evenodd" the holes stay open whichever way the outline runs, and the hero's eyes show
 * through. `d` has to be a closed outline that surrounds both.
 */
const mask = (d: string, shades: Tones): string =>
  path(d + EYE_HOLES, down(...shades), `fill-rule="evenodd" ${edge(1.3)}`);

const faces: Readonly<Record<string, () => string>> = {
  spectacles: () => {
    // The far lens is narrower, 12.8 against 14. The last stroke is the one arm that can be seen.
    const rims =
      "M-14.6 0a7 7.4 0 1 0 14 0a7 7.4 0 1 0 -14 0M1.4 0a6.4 7.4 0 1 0 12.8 0a6.4 7.4 0 1 0 -12.8 0M-15 -1L-27 -3";
    return (
      ellipse(-7.6, 0, 7, 7.4, "#DFF6FF50") +
      ellipse(7.8, 0, 6.4, 7.4, "#DFF6FF50") +
      line(rims, ink, 3) +
      line(rims, leather[1], 1.3)
    );
  },
  "ninja-mask": () => mask("M-17 -8Q0 -11 16 -8V8Q0 10 -17 8L-26 12L-22 2L-28 -5Z", red),
  "tribal-mask": () => mask("M-22 -13Q-8 -13 0 -7Q8 -13 21 -13Q20 10 7 10L0 6L-7 10Q-21 10 -22 -13Z", green),
  sunglasses: () =>
    path("M-16 -6H15Q15 8 7 8Q1.5 8 1 -1H-1Q-1.5 8 -7 8Q-16 8 -16 -6Z", down(blue[2], ink), edge(1.3)) +
    line("M-11 2L-6 -3M4 2L9 -3", "#FFFFFFA0", 1.4),
  "domino-mask": () =>
    inked("M-17 -3L-31 -4L-38 -9L-37 -2L-39 5L-30 0L-17 3Z", blue, 1.3) +
    mask("M-19 -3Q-14 -11 0 -7Q12 -11 16 -4Q17 8 8 8.4Q2 8 0 5Q-3 9 -9 8.6Q-19 7 -19 -3Z", blue),
  "carnival-mask": () =>
    inked("M-18 -6Q-34 -10 -33 -28Q-20 -22 -16 -9Z", gold, 1.3) +
    mask("M-24 -12Q-10 -11 0 -6Q8 -11 20 -12Q18 8 8 8.4Q2 8 0 5Q-3 9 -9 8.6Q-21 7 -24 -12Z", violet) +
    circle(0, -5, 4, round("#FFF3B8", "#FFF3B800")) +
    twinkle(0, -5, 3.6, gold[0]) +
    twinkle(-17, -4, 2.8, gold[0]),
};

picturesLike(/^uiimage\/face\/worn_([a-z-]+)/, (name) => {
  const face = faces[name]?.();
  // The reach is larger than for hats because the ribbons of the domino mask go out to x = -39. No
  // outline is added here: the faces bring their own edges.
  return face === undefined ? undefined : centred(42, face);
});
