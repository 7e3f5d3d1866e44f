/*
 * Draws the shop's pictures: the stall on the banner, heaps of goods, gift packs, and items looked
 * up by id. The stall has a fixed name; the others are matched by patterns, whose captured parts
 * choose what is drawn. Heaps and packs pass through onShow, which gives them the same frame, glow
 * and shadow. An item's picture is not drawn here but borrowed from the icon that its GeneralItem
 * row names.
 */
import { pictures, picturesLike } from "../../../assets.ts";
import { names } from "../../../pictures/catalogue.ts";
import { iconSize } from "../../../pictures/icons.ts";
import { drawPicture } from "../../../pictures/index.ts";
import { cream, wood } from "../../../pictures/palette.ts";
import { glow, twinkle } from "../../../pictures/places/things.ts";
import { drawRecipe, iconOn } from "../../../pictures/recipes.ts";
import { glimpse } from "../../../pictures/scenes.ts";
import { down, ellipse, inkLine, line, moved, type Picture, path, rect, svg, times } from "../../../pictures/svg.ts";
import { findRow } from "../../../server/index.ts";

const inked = inkLine(3);

/** The squirrel's stall: an awning, the keeper among his wares, and the counter. */
function stall(): Picture {
  const posts = [14, 686].map((x) => rect(x, 0, 20, 300, 0, down(...wood), inked)).join("");
  // Six stripes, 60 wide and 120 apart, each with a rounded lower edge. The second set starts at
  // 60 and fills the gaps of the first, so that together they span the full 720.
  const stripes = (from: number): string => times(6, (index) => `M${from + index * 120} -4h60V56a30 24 0 0 1 -60 0Z`);
  const awning = path(stripes(0), down("#B93A28", "#EE7050"), inked) + path(stripes(60), down("#E9D5AA", cream), inked);
  const wares = [
    iconOn("emoji basket", 92, 246, 92),
    iconOn("emoji carrot", 150, 246, 62),
    iconOn("emoji honey-pot", 214, 246, 74),
    iconOn("emoji chipmunk", 360, 252, 164),
    iconOn("emoji balance-scale", 488, 246, 84),
    iconOn("emoji chestnut", 546, 246, 44),
  ].join("");
  // The counter's top edge is at y 240 while the wares are placed at 246 and 252. It must be drawn
  // after them to hide their feet.
  const counter =
    rect(-4, 258, 728, 46, 0, down(wood[2], wood[1]), inked) +
    rect(-4, 240, 728, 22, 0, down("#E2AA70", "#A96A3A"), inked) +
    line("M40 250H150M520 252H660", "#4B2C1B50", 2);
  const shade = rect(0, 0, 720, 130, 0, down("#0E1226A0", "#0E122600"));
  return svg(
    720,
    300,
    glimpse("forest", 720, 300) + shade + glow(360, 180, 170, "#FFE79A") + posts + awning + wares + counter,
  );
}

const sparkles =
  moved(30, 44, twinkle(cream), 1.5) + moved(170, 30, twinkle(cream), 1.1) + moved(182, 84, twinkle(cream), 0.8);
/**
 * The order is the depth: glow and shadow lie behind the body, the sparkles in front.
 */
const onShow = (body: string): Picture =>
  svg(200, 160, glow(100, 80, 80, "#FFD75A") + ellipse(100, 146, 74, 10, "#2B1A1230") + body + sparkles);

/** What the middle sizes come in. */
const vessels: Record<number, string> = {
  3: "emoji money-bag",
  4: "emoji basket",
  5: "gear locked-chest wood gold gold",
};

/** Among many, a piece needs no more detail than one of half its size. */
const piece = (recipe: string, x: number, ground: number, size: number): string =>
  moved(x - size / 2, ground - size * 0.92, drawRecipe(recipe, size / 2) ?? "", size / iconSize);

/** From one piece to a pyramid of them, in seven sizes. */
function heap(recipe: string, size: number): Picture {
  // Sizes 3 to 5 are a vessel with as many loose pieces before it as the size says. Size 3 takes x
  // 46, 154 and 76, each piece 2 lower than the last.
  const vessel = vessels[size];
  if (vessel) {
    const spilled = [46, 154, 76, 124, 100].slice(0, size).map((x, index) => piece(recipe, x, 146 + index * 2, 54));
    return onShow(iconOn(vessel, 100, 130, 126) + spilled.join(""));
  }
  // The other sizes are pyramids. Sizes 6 and 7 become 4 and 5 layers, since the vessels take the
  // sizes between; that makes 1, 3, 10 and 15 pieces for sizes 1, 2, 6 and 7.
  const layers = size > 5 ? size - 2 : size;
  // More layers mean smaller pieces: one layer gives a width of 112, four give 59.5. The step is
  // less than the width, so neighbours overlap.
  const width = 70 / layers + 42;
  const step = width * 0.6;
  // Layer 0 is the single piece at the top, and the last layer stands at 148. Drawing from the top
  // down puts the lower rows in front. With four layers the step is 35.7, so the top piece stands
  // at about 71.
  const layer = (index: number): string =>
    times(index + 1, (place) =>
      piece(recipe, 100 + (place - index / 2) * step, 148 - (layers - 1 - index) * step * 0.72, width),
    );
  return onShow(times(layers, layer));
}

pictures({ "uiatlas/atlas_shop_ad/banner5": stall });
// A thing that the catalogue does not name is taken as the name of an emoji.
picturesLike(/\/heap_(\w+)_([1-7])$/, (thing, size) => heap(names[thing] ?? `emoji ${thing}`, Number(size)));
picturesLike(/\/atlas_shop2\/pack_([\w-]+)$/, (thing) =>
  onShow(iconOn(`emoji ${thing}`, 92, 144, 132) + iconOn("emoji wrapped-gift", 152, 152, 62)),
);

// An item's picture by the item's id.
picturesLike(/^uiimage\/item\/(\d+)$/, (itemId) => {
  // An unknown id or a row without an icon gives undefined. So does an icon that is this very
  // picture, because drawing it would lead straight back to this rule.
  const icon = findRow("GeneralItem", Number(itemId))?.icon;
  return icon && icon !== `uiimage/item/${itemId}` ? drawPicture(icon) : undefined;
});
