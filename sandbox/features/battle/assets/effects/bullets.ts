/** The bullets of heroes and their friends. Each points to the right, with its head in the middle of the picture and a tail behind. */
import { pictures } from "../../../../assets.ts";
import { emojiIcon } from "../../../../pictures/icons.ts";
import { ink, materials } from "../../../../pictures/palette.ts";
import { down, faint, line, moved, type Picture, path, svg, turned } from "../../../../pictures/svg.ts";
import { drawn, type Hue } from "./shapes.ts";

/**
 * The view box puts (0, 0) in the middle, so heads are drawn around the origin and tails at
 * negative x.
 */
const bullet = (body: string): Picture => svg(340, 220, body, "-170 -110 340 220");
const tail = (hue: Hue): string =>
  `<g transform="translate(-66 0) scale(1.6 2)" opacity=".8">${drawn("streak", hue)}</g>`;
/**
 * The icon is moved first and turned afterwards, so it turns about the origin, where the head
 * belongs. `degrees` brings icons that point elsewhere round to the right. If no icon is found,
 * the bullet is drawn without a head.
 */
const thing = (name: string, degrees = 0): string => turned(degrees, moved(-48, -48, emojiIcon(name, 4) ?? "", 1.2));
const glitter = (hue: Hue): string =>
  moved(-70, -24, drawn("twinkle", hue), 0.34) + moved(-108, 18, drawn("twinkle", hue), 0.24);
/**
 * The head comes last, so that it paints over tail, glow and glitter.
 */
const magic = (hue: Hue, head: string): Picture =>
  bullet(tail(hue) + moved(0, 0, drawn("glow", hue), 1.5) + glitter(hue) + head);

/** The sword's: a crescent and two echoes. */
function slash(): Picture {
  const crescent = (x: number, scale: number): string => moved(x, 0, drawn("crescent", "gold"), scale);
  // The echoes lie further back, smaller and fainter, and are drawn first so that the full
  // crescent covers them.
  return bullet(faint(0.25, crescent(-136, 1.25)) + faint(0.5, crescent(-84, 1.65)) + crescent(-20, 2.2));
}

function arrow(): Picture {
  // The stroke is painted beneath the fill, so only its outer half shows, 4.5 of the 9.
  const edge = `stroke="${ink}" stroke-width="9" stroke-linejoin="round" paint-order="stroke"`;
  // The wood, 8 wide, lies on ink 17 wide, which leaves 4.5 on either side, the same as the
  // visible edge of head and feathers.
  const shaft = line("M-96 0H20", ink, 17) + line("M-96 0H20", materials.wood[0], 8);
  const feathers = path("M-62 0L-84 -21H-112L-98 0L-112 21H-84Z", down(...materials.green), edge);
  return bullet(
    faint(0.6, moved(-20, 0, tail("green"))) +
      shaft +
      feathers +
      path("M56 0L8 -22L18 0L8 22Z", down(...materials.steel), edge),
  );
}

/**
 * The keys become picture names, so they must match the names by which bullets are asked for.
 */
const byName: Readonly<Record<string, () => Picture>> = {
  "quick-slash": slash,
  "plain-arrow": arrow,
  sparkles: () => magic("violet", moved(0, 0, drawn("twinkle", "violet"), 1.15)),
  firefly: () => magic("green", moved(0, 0, drawn("dot", "gold"), 0.55)),
  seed: () => magic("ice", turned(-90, drawn("seed", "white"))),
  pollen: () => magic("rose", thing("cherry-blossom")),
  bullet_00: () => magic("gold", moved(0, 0, drawn("dot", "white"), 0.6)),
  // A blow from close by.
  collision: () =>
    bullet(
      faint(0.85, moved(-10, 0, drawn("crescent", "white"), 1.2) + moved(-44, 0, drawn("crescent", "white"), 0.8)),
    ),
  acorn: () => bullet(tail("dust") + drawn("acorn", "wood")),
  feather: () => bullet(tail("white") + thing("feather", -135)),
  // The two outer shards sit 26 further back than the middle one, which comes last in the list so
  // that it lies on top.
  quill: () =>
    bullet(
      [-26, 26, 0]
        .map((y) => `<g transform="translate(${-Math.abs(y)} ${y}) scale(1.3 .6)">${drawn("shard", "dust")}</g>`)
        .join(""),
    ),
  chestnut: () => bullet(tail("dust") + thing("chestnut", 90)),
  droplet: () => bullet(tail("ice") + drawn("drop", "ice")),
  fire: () => magic("fire", moved(-14, 0, turned(-90, drawn("flame", "fire")), 1.15)),
  egg: () => bullet(tail("white") + thing("egg", 90)),
  "spiral-shell": () => bullet(tail("ice") + thing("spiral-shell", 45)),
  coin: () => bullet(tail("gold") + glitter("gold") + thing("coin")),
  rock: () => bullet(tail("dust") + thing("rock")),
  "red-heart": () => bullet(tail("rose") + thing("red-heart", -90)),
};

// Hands over the function itself, not a finished drawing.
for (const [name, draw] of Object.entries(byName)) pictures({ [`bullet/${name}`]: draw });
