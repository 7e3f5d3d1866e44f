/** A calling keeps the cut of its first class in colours of its own, and every stage adds something to it. */
import { materials } from "../../../../pictures/palette.ts";
import { down, line, path } from "../../../../pictures/svg.ts";
import { type callingBodies, callingBody } from "../../../../tables/world/looks/ids.ts";
import { archer, type Costume, knight, mage } from "./costumes.ts";
import { ball, inked, type Shades, twinkle } from "./puppet.ts";

const { gold, green, cream, violet } = materials;

type Cut = (woman: boolean, colour: Shades) => Costume;

/**
 * Keyed by the ids in callingBodies, so the type checker reports a calling without a cut. Two
 * callings share each cut and differ in shades.
 */
const callings: Record<(typeof callingBodies)[number], readonly [Cut, Shades]> = {
  guard: [knight, green],
  lancer: [knight, ["#FFC46B", "#F2622A", "#A32A14"]],
  dew: [mage, ["#B5F0FF", "#3FB4DC", "#1F6AA6"]],
  spore: [mage, ["#FFF0A0", "#F2B02E", "#B86A14"]],
  wind: [archer, ["#E4FFFA", "#6FD6C4", "#2C8A86"]],
  thorn: [archer, violet],
};

/**
 * Needs three shades, the third a plain six-digit colour, because an opacity is appended to it for
 * the feather lines.
 */
const wing = (shades: Shades): string =>
  inked("M38 72Q22 44 -5 46Q-3 54 4 58Q-4 59 -5 62Q0 70 9 70Q3 73 3 77Q18 86 38 80Z", shades, 1.2) +
  line("M32 73Q18 60 6 58M30 76Q20 71 10 70", `${shades[2]}B0`, 1.3);

/**
 * The middle point rises 9 above y, and the band ends 8 below it, with a slight curve further
 * down.
 */
function crown(x: number, y: number, jewel: Shades): string {
  const points = `M${x - 12} ${y + 8}l-3 -13l8 5l7 -9l7 9l8 -5l-3 13q-12 3 -24 0Z`;
  return inked(points, gold, 1.2) + ball(x, y + 3.5, 2.8, jewel);
}

/** From stage 2 on: a jewel, then a fine mantle, then a crown, and wings for the awakened. */
function ranked(costume: Costume, colour: Shades, stage: number): Costume {
  const [x, y] = costume.perch;
  // The outer tufts lie higher, following the shoulders: 74 in the middle, about 69.3 at 34 and
  // 66. The middle one comes last and so on top.
  const fur = [34, 66, 41, 59, 50]
    .map((at) => ball(at, 74 - Math.abs(at - 50) / 3.4, 4.8, stage > 4 ? gold : cream))
    .join("");
  // Holding y to at least 5 keeps the crown's tip from rising above -4 on costumes with a high
  // perch.
  const badge = stage < 4 ? ball(66, 25, 5.4, gold) + ball(66, 25, 3.2, colour) : crown(x, Math.max(y, 5), colour);
  // A changed copy; the pieces of the first class stay beneath the additions, except for cloth and
  // collar, which are replaced.
  return {
    ...costume,
    hat: costume.hat + badge + (stage > 4 ? twinkle(86, 8, 6, gold[0]) : ""),
    cloth: stage > 4 ? cream : stage > 3 ? colour : costume.cloth,
    trim: costume.trim + (stage > 2 ? path("M24 92Q50 102 76 92V106H24Z", down(...gold)) : ""),
    collar: stage > 2 ? fur + ball(54, 78, 3.4, colour) : costume.collar,
    back: costume.back + (stage > 4 ? wing(materials.white) : ""),
  };
}

/**
 * Stage 1 has no entry here. The costume is cut when its function is called, not while the table
 * is built.
 */
export const rankedCostumes: Record<string, (woman: boolean) => Costume> = Object.fromEntries(
  Object.entries(callings).flatMap(([name, [cut, colour]]) =>
    [2, 3, 4, 5].map((stage) => [
      callingBody(name, stage),
      (woman: boolean) => ranked(cut(woman, colour), colour, stage),
    ]),
  ),
);
