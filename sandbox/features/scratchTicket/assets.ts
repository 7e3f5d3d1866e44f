/*
 * Draws the scratch ticket and its foil, and registers both under the names that the page's prefab
 * uses for its sprites. The two pictures have to fit. The foil measures 532 by 242, just like the
 * inner field of the ticket, which begins 54 from the left and 174 from the top.
 */
import { pictures } from "../../assets.ts";
import { berry, brass, cream, materials, parchment } from "../../pictures/palette.ts";
import { emojiAt } from "../../pictures/recipes.ts";
import {
  circle,
  clipped,
  down,
  inkLine,
  line,
  type Picture,
  path,
  rect,
  slant,
  svg,
  times,
} from "../../pictures/svg.ts";

const inked = inkLine(4);

/** With a notch in each side, a line of holes between them, and the field that the foil covers. */
function ticket(): Picture {
  const paper =
    "M30 4H610Q636 4 636 30V430A22 22 0 0 0 636 474V570Q636 596 610 596H30Q4 596 4 570V474A22 22 0 0 0 4 430V30Q4 4 30 4Z";
  const rays = times(9, (index) => path(`M320 250L${index * 150 - 320} 0h70Z`, "#FFE79A30"));
  // The holes run from x 44 to 596 at y 452, midway between the ends of the side notches at 430
  // and 474.
  const holes = times(24, (index) => circle(44 + index * 24, 452, 4, berry[2]));
  const field =
    rect(44, 164, 552, 262, 22, down(...brass), inked) + rect(54, 174, 532, 242, 14, down(...parchment), inked);
  const luck =
    emojiAt("four-leaf-clover", 170, 92, 90) +
    emojiAt("gem-stone", 320, 84, 130) +
    emojiAt("four-leaf-clover", 470, 92, 90);
  // The rays are clipped to the paper, and the outline is drawn after them so that no ray covers
  // the ink.
  const ground = path(paper, down("#EE7050", berry[1], "#B93A28")) + clipped("paper", paper, rays);
  return svg(640, 600, ground + path(paper, "none", inked) + holes + field + luck);
}

function foil(): Picture {
  const sheet = "M14 2H518Q530 2 530 14V228Q530 240 518 240H14Q2 240 2 228V14Q2 2 14 2Z";
  // A stripe runs from y 250 to y -10, past both edges of the sheet, so the clip cuts its ends
  // flush.
  const stripes = times(14, (index) => line(`M${index * 56 - 220} 250l240 -260`, `${cream}48`, 16));
  return svg(
    532,
    242,
    path(sheet, slant(...materials.steel)) + clipped("sheet", sheet, stripes) + path(sheet, "none", inked),
  );
}

pictures({ "uiimage/scratchTicket/ticket": ticket, "uiimage/scratchTicket/foil": foil });
