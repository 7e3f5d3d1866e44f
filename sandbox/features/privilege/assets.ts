/*
 * Draws the pictures of the privilege cards and the passes. Two tables give each card a place, an
 * emblem and two colours, and a handful of drawing functions turn such a look into a ribbon, a
 * page or an offer. `drawn` ties a function to a path prefix and the names of a table, so a new
 * entry gets all its pictures at once. A few single pictures are registered by their full path at
 * the end.
 */
import { pictures, picturesLike } from "../../assets.ts";
import { brass, cream, ink } from "../../pictures/palette.ts";
import { glow, twinkle } from "../../pictures/places/things.ts";
import { iconAt } from "../../pictures/recipes.ts";
import { banner, type PlaceName, TALLEST, wholePlace } from "../../pictures/scenes.ts";
import { down, inkLine, line, moved, type Picture, path, rect, svg } from "../../pictures/svg.ts";

type Look = readonly [place: PlaceName, emblem: string, light: string, dark: string];

/**
 * The keys are the endings of the picture paths: `month` serves name_month, card_month, page_month
 * and card_detail_month, so renaming a key renames the pictures.
 */
const cards: Record<string, Look> = {
  month: ["dusk", "emoji crescent-moon", "#79C2F2", "#2C6CB0"],
  life: ["forest", "emoji crown", "#C08BF0", "#7038B4"],
  mining: ["cave", "emoji pick", "#FFC55C", "#C56A17"],
};
/**
 * Shares no key with `cards`. The ribbons merge both tables, and there a common key would let the
 * pass replace the card.
 */
const passes: Record<string, Look> = {
  grade: ["meadow", "emoji seedling", "#9FD663", "#4E8C2C"],
  box: ["cave", "gear locked-chest wood gold gold", "#FFC55C", "#C56A17"],
  arena: ["road", "emoji crossed-swords", "#FF8A6C", "#B22A26"],
  arenaCross: ["pass", "emoji trophy", "#C08BF0", "#7038B4"],
  active: ["dusk", "emoji scroll", "#79C2F2", "#2C6CB0"],
  farm1: ["forest", "emoji sunflower", "#9FD663", "#4E8C2C"],
  tollgate: ["snow", "emoji world-map", "#FF8A6C", "#B22A26"],
};

/** The name is written on it. */
function ribbon([, , light, dark]: Look): Picture {
  // Both ends are notched by 18, from 297 to 279 and from 3 to 21, at half height. The 3 left
  // around the band gives room for the outline, half of whose width of 4 falls outside the path.
  const band = "M3 3H297L279 28L297 53H3L21 28Z";
  const cloth = path(band, down(light, dark), inkLine(4));
  return svg(300, 56, cloth + line("M16 9H284M16 47H284", brass[0], 2));
}

/** The card itself, held up in front of its place. */
function page([place, emblem, light, dark]: Look): Picture {
  // Drawn around the point 0, 0, so that the turn below goes about the card's middle. The layers
  // shrink from 380 to 372 to 348 wide, which leaves an ink edge of 4 and a brass rim of 12.
  const card =
    rect(-190, -120, 380, 240, 28, ink) +
    rect(-186, -116, 372, 232, 24, down(...brass)) +
    rect(-174, -104, 348, 208, 16, down(light, dark), `stroke="${ink}" stroke-width="3"`) +
    path("M-172 -20V-88Q-172 -102 -158 -102H40Z", "#FFFFFF30") +
    iconAt(emblem, 0, 0, 160);
  const sparkles = moved(130, 310, twinkle(cream), 3) + moved(600, 510, twinkle(cream), 2.2);
  const land = wholePlace(place, TALLEST).svg + rect(0, 0, 720, TALLEST, 0, down("#0E122640", "#0E1226B0"));
  // Puts the card's middle at half of the 720 width, on the same point as the glow; move both
  // together.
  const held = `<g transform="translate(360 410) rotate(-6)">${card}</g>`;
  return svg(720, TALLEST, land + glow(360, 410, 320, "#FFE79A") + held + sparkles);
}

/** The ground of the small offer, whose button lies below the emblem. */
function offer([, emblem, light, dark]: Look): Picture {
  // Three rectangles, one inside the other, give an ink edge of 3 and a brass rim of 5 around the
  // face.
  const frame = rect(0, 0, 572, 200, 18, ink) + rect(3, 3, 566, 194, 15, down(...brass));
  const face = rect(8, 8, 556, 184, 11, down(dark, "#222D5C"));
  return svg(572, 200, frame + face + glow(476, 66, 58, light) + iconAt(emblem, 476, 64, 88));
}

/** Draws for those names alone, and leaves the rest of the folder to others. */
function drawn(prefix: string, looks: Record<string, Look>, draw: (look: Look) => Picture): void {
  // Builds a pattern like ^uiimage/privilegecard/card_(month|life|mining)$. The anchors and the
  // listed names keep the prefix card_ from also catching card_detail_month. The names go in
  // unescaped, so keys must have no characters with a meaning in patterns.
  picturesLike(new RegExp(`^${prefix}(${Object.keys(looks).join("|")})$`), (name) => draw(looks[name]!));
}

drawn("uiatlas/atlas_privilegecard/name_", { ...cards, ...passes }, ribbon);
drawn("uiimage/passcard/card_", passes, ([place, emblem]) => banner(place, emblem, [600, 164]));
drawn("uiimage/privilegecard/card_", cards, ([place, emblem]) => banner(place, emblem, [600, 200]));
drawn("uiimage/privilegecard/page_", cards, page);
drawn("uiimage/privilegecard/card_detail_", cards, offer);
// The sign of a player's best card, in the notice of his login.
drawn("uiimage/privilegecard/", cards, ([, emblem]) => svg(80, 80, iconAt(emblem, 40, 40, 80)));

// A plain string is a recipe for an icon, while a function draws the picture itself. The second
// daily gift is the first one faded, with a check mark over it.
pictures({
  "uiimage/privilegecard/gift": "emoji wrapped-gift",
  "uiimage/privilegecard/tribe": "emoji hatching-chick",
  "uiimage/chickPrivilege/banner": () => banner("meadow", "emoji hatching-chick", [592, 220]),
  "uiatlas/atlas_chickPrivilege/icon_meirilibao1": "emoji wrapped-gift",
  "uiatlas/atlas_chickPrivilege/icon_meirilibao2": () =>
    svg(
      80,
      80,
      `<g opacity="0.6">${iconAt("emoji wrapped-gift", 40, 40, 80)}</g>${iconAt("emoji check-mark-button", 58, 56, 40)}`,
    ),
});
