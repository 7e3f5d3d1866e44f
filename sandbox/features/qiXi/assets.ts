/*
 * Draws the two pictures of the lantern feast, which its window refers to by their keys. Both are
 * given as functions, not as finished drawings.
 */
import { pictures } from "../../assets.ts";
import { iconSize } from "../../pictures/icons.ts";
import { ink } from "../../pictures/palette.ts";
import { firefly, glow } from "../../pictures/places/things.ts";
import { drawRecipe } from "../../pictures/recipes.ts";
import { banner } from "../../pictures/scenes.ts";
import { ellipse, line, moved, type Picture, svg, times } from "../../pictures/svg.ts";

const LANTERN = "emoji red-paper-lantern";

/** Where the two who wear the fashion stand: a clearing at dusk, under a string of lanterns. */
function stage(): Picture {
  // The lanterns follow the sag of the string: the middle one hangs at 62, its neighbours at 52.6
  // and the outer two at 24.4. Change the curve and this formula together.
  const lanterns = times(5, (index) => {
    const [x, y] = [72 + index * 120, 62 - 9.4 * (index - 2) ** 2];
    return glow(x, y + 34, 60, "#FFB45A") + moved(x - 34, y - 2, drawRecipe(LANTERN) ?? "", 68 / iconSize);
  });
  const string = line("M2 0Q312 124 622 0", ink, 3);
  // Centred 120 to either side of the middle at 312, just like the two figures in the window.
  const spots = [192, 432].map((x) => glow(x, 350, 150, "#FFE79A") + ellipse(x, 470, 84, 14, "#2B1A1250")).join("");
  // The remainder scatters the heights between 170 and 279 without chance, so the picture is the
  // same each time.
  const fireflies = times(7, (index) => firefly(40 + index * 90, 170 + ((index * 53) % 110)));
  // Later parts cover earlier ones, so the lanterns hang in front of their string.
  return svg(624, 540, banner("dusk", "", [624, 540]).svg + spots + string + lanterns + fireflies);
}

pictures({ "uiimage/qiXi/banner": () => banner("dusk", LANTERN, [624, 150]), "uiimage/qiXi/stage": stage });
