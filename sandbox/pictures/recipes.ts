/**
 * A recipe says in a few words what an icon shows: its style, a name of one of the icon sets, and materials.
 * "gear broadsword steel gold red", "skill three-leaves", "emoji carrot", "print boots", "monster onion", "avatar 3",
 * "coin". The result fills a square of `iconSize`.
 */
import { cross, heroLooks, heroParts, ownFaces } from "./figures/parts.ts";
import { gameIcon } from "./iconSets.ts";
import { emojiIcon, gearIcon, iconSize, printedIcon, questionMark } from "./icons.ts";
import { brass, ink, type Material, materials, moss } from "./palette.ts";
import { circle, clipped, down, ellipse, moved, outlined } from "./svg.ts";

type Style = (name: string, chosen: Material[], size: number) => string | undefined;

const styles: Record<string, Style> = {
  gear: (name, chosen) => gearIcon(name, chosen.length ? chosen : usualMaterials(name)),
  skill: (name) => gearIcon(name, ["white", "cream", "gold"]),
  emoji: (name, _, size) => emojiIcon(name, undefined, size),
  print: printedIcon,
  monster,
  mount: (name, _, size) => mirrored(emojiIcon(name, undefined, size)),
  avatar: (number) => avatar(Number(number) || 0),
  coin,
  unknown: () => questionMark,
};

/** The icon shows in that size, but is drawn in the usual one. */
export function drawRecipe(recipe: string, size = iconSize): string | undefined {
  const [style, name = "", ...chosen] = recipe.split(" ") as [string, string?, ...string[]];
  if (!Object.hasOwn(styles, style)) return undefined;
  return styles[style]!(
    name,
    chosen.filter((word): word is Material => Object.hasOwn(materials, word)),
    size,
  );
}

/** The icon in a larger drawing, at that size, with its middle on the point. */
export const iconAt = (recipe: string, x: number, y: number, size: number): string =>
  moved(x - size / 2, y - size / 2, drawRecipe(recipe, size) ?? "", size / iconSize);

export const emojiAt = (name: string, x: number, y: number, size: number): string =>
  iconAt(`emoji ${name}`, x, y, size);

/** The same, standing on the point: an icon doesn't quite reach the foot of its square. */
export const iconOn = (recipe: string, x: number, ground: number, size: number): string =>
  iconAt(recipe, x, ground - size * 0.42, size);

function usualMaterials(name: string): Material[] {
  if (/ring|necklace|crown|gem|lamp|amulet|orb|crystal|goblet|coin/.test(name)) return ["gold", "blue", "green"];
  if (/sword|axe|blade|knife|dagger|helm|spear|hammer|sabre|katana|halberd|mace|scythe/.test(name))
    return ["steel", "gold", "red"];
  if (/bow|staff|wand|club|shield|totem/.test(name)) return ["wood", "gold", "red"];
  if (/wing|feather|bone|skull/.test(name)) return ["cream", "gold", "red"];
  return ["leather", "gold", "green"];
}

const mirrored = (body: string | undefined): string | undefined =>
  body && `<g transform="matrix(-1 0 0 1 ${iconSize} 0)">${body}</g>`;

function monster(name: string): string | undefined {
  if (ownFaces.test(name)) return emojiIcon(name);
  const body = cross(name, name === "mushroom" ? 21.5 : 18);
  if (!body) return undefined;
  const feet = [10.5, 20.5].map((x) => ellipse(x, 30.4, 4, 2.2, down("#D2955A", "#7D4A2A"))).join("");
  return outlined(2.8, moved(5, 3, feet + body, (iconSize - 10) / 33));
}

/** The looks of the heroes, first as men and then as women. */
export function avatar(number: number): string {
  const look = { ...heroLooks[number % heroLooks.length]!, woman: Math.floor(number / heroLooks.length) === 1 };
  const { body, scarf, head, eyes, cap } = heroParts(look);
  const ground = circle(40, 40, 36, down(...(number % 2 ? (["#A6DEFF", "#4793D8", "#2A5DA0"] as const) : moss)));
  const portrait = outlined(2.6, moved(0, 7, [body, scarf, head, eyes, cap].map((part) => part!.body).join(""), 0.8));
  return circle(40, 40, 38, ink) + ground + clipped("portrait", "M4 -10H76V40A36 36 0 0 1 4 40Z", portrait);
}

/** Money of this world is a disc with something stamped on it: of brass, or with a face of enamel. */
function coin(stamp: string, [enamel]: Material[]): string {
  const tones = enamel && materials[enamel];
  const face = tones ? down(tones[2], tones[1]) : down("#D9942B", "#F7C95A");
  const relief = gameIcon(stamp || "acorn") ?? "";
  const print = (colour: string, y: number) => moved(22, 21 + y, `<path d="${relief}" fill="${colour}"/>`, 36 / 512);
  return (
    circle(40, 40, 35, ink) +
    circle(40, 40, 32, down("#FFF0A6", "#F3BA3F 50", "#C67D1B")) +
    circle(40, 40, 25.5, face, `stroke="${brass[2]}" stroke-width="1.6"`) +
    print(tones ? ink : "#FFF3B8", 1.6) +
    print(tones ? "#FFF8E4" : "#A8671A", 0) +
    ellipse(30, 17, 12, 4, "#FFFFFF70", 'transform="rotate(-24 30 17)"')
  );
}
