/*
 * Draws a wide banner and a round medal for each entry of `looks` and registers them under names
 * built from its key. The loop hands over functions, so nothing is drawn while the pictures are
 * being registered. Adding a key adds both pictures, and renaming one renames both.
 */
import { pictures } from "../../../assets.ts";
import { iconSize } from "../../../pictures/icons.ts";
import { brass, night } from "../../../pictures/palette.ts";
import { drawRecipe } from "../../../pictures/recipes.ts";
import { banner, type PlaceName } from "../../../pictures/scenes.ts";
import { circle, down, inkLine, moved, type Picture, path, svg } from "../../../pictures/svg.ts";

const looks: Record<string, readonly [place: PlaceName, prize: string, sign: string]> = {
  grade: ["meadow", "emoji gem-stone", "emoji glowing-star"],
  box: ["cave", "gear locked-chest wood gold gold", "emoji carrot"],
  active: ["forest", "emoji trophy", "emoji crossed-swords"],
  farm: ["meadow", "emoji basket", "emoji seedling"],
  tollgate1: ["forest", "emoji money-bag", "emoji hiking-boot"],
  tollgate2: ["dusk", "emoji gem-stone", "emoji compass"],
  tollgate3: ["snow", "emoji crown", "emoji triangular-flag"],
};

/** A medal on its ribbon. Pictures hold no words, so that they serve every language. */
function medal(sign: string): Picture {
  const inked = inkLine(3);
  const ribbon = path(
    "M30 70L18 116L36 108L46 122L55 84L64 122L74 108L92 116L80 70Z",
    down("#B93A28", "#EE7050"),
    inked,
  );
  // The disc goes over the ribbon's upper end. Radii 46 and 37 leave a brass rim nine wide.
  const disc = circle(55, 50, 46, down(...brass), inked) + circle(55, 50, 37, down(...night), inked);
  // The sign is scaled to 58, and half of that added to 26 and 21 gives 55 and 50, the centre of
  // the disc. An unknown recipe leaves the disc bare.
  return svg(110, 126, ribbon + disc + moved(26, 21, drawRecipe(sign) ?? "", 58 / iconSize));
}

for (const [name, [place, prize, sign]] of Object.entries(looks)) {
  pictures({
    [`uiimage/passcard/banner_${name}`]: () => banner(place, prize, [632, 180]),
    [`uiatlas/atlas_passCardFund/zi_${name}`]: () => medal(sign),
  });
}
