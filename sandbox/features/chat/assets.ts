/*
 * Draws the backgrounds of the chat's cards as SVG and registers them under the paths that the
 * card prefabs name. Every card is a plate with a gradient, a pale rim and an icon at the left,
 * and is drawn only when its function is called.
 */
import { pictures, picturesLike } from "../../assets.ts";
import { iconSize } from "../../pictures/icons.ts";
import { ink } from "../../pictures/palette.ts";
import { drawRecipe } from "../../pictures/recipes.ts";
import { down, moved, type Picture, rect, svg } from "../../pictures/svg.ts";

/**
 * The fill lies 2.5 inside the ink on every side, and its radius is smaller by as much (18 to
 * 15.5), so the outline stays even round the corners.
 */
const plate = (width: number, height: number, fill: string): string =>
  rect(0, 0, width, height, 18, ink) + rect(2.5, 2.5, width - 5, height - 5, 15.5, fill);

/**
 * The icon is scaled to 58 and centred in the height: on a card of 104 it starts at 23. An unknown
 * recipe leaves the card without an icon.
 */
function card(height: number, [top, bottom]: readonly [string, string], recipe: string): Picture {
  const rim = rect(6, 6, 368, height - 12, 12, "none", 'stroke="#FFE08A" stroke-opacity="0.7" stroke-width="2"');
  const icon = moved(14, height / 2 - 29, drawRecipe(recipe) ?? "", 58 / iconSize);
  return svg(380, height, plate(380, height, down(top, bottom)) + rim + icon);
}

const TEAL = ["#4FB3AE", "#22777C"] as const;
const PURPLE = ["#B07BEA", "#6A35AC"] as const;
const helpCards: Record<string, () => Picture> = {
  family_help_chat_bg1: () => card(104, TEAL, "emoji alembic"),
  family_help_chat_bg2: () => card(104, PURPLE, "gear locked-chest"),
  family_help_chat_bg3: () => card(104, TEAL, "emoji hammer"),
  chat_bg_support1: () => card(104, ["#D2955A", "#7D4A2A"], "emoji chains"),
  chat_bg_support2: () => card(104, ["#8CBB4C", "#4C7626"], "emoji seedling"),
  chat_bg_support3: () => card(104, ["#62AEE8", "#2565A6"], "emoji snail"),
};

// Any name that ends in a digit gets here, and one without a card yields undefined. `packet` has
// no digit, hence its own entry below.
picturesLike(/^uiatlas\/atlas_chat\/(\w+\d)$/, (name) => helpCards[name]?.());
pictures({
  "uiatlas/atlas_chat/packet": () => card(74, ["#EE6A48", "#B93A28"], "emoji red-envelope"),
});
