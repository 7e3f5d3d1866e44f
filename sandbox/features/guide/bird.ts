/*
 * Draws one bird as a picture of 200 by 200, from shapes stacked in painting order. The parts of
 * the silhouette come first and share one outline, and face, beak, scarf, wing and shine are laid
 * over them.
 */
import { ink } from "../../pictures/palette.ts";
import { circle, down, ellipse, inkLine, line, outlined, type Picture, path, svg } from "../../pictures/svg.ts";

const edge = inkLine(2.5);

/** Chirp, a blue tit in a scout's scarf, looking right. */
export function bird(): Picture {
  const feet = line("M88 168V186M78 187H98M118 168V186M108 187H128", "#F09A26", 6);
  const tail = path("M46 128L10 106L18 130L8 146L50 154Z", down("#3E97DC", "#1F5596"));
  const crest = path("M96 44Q80 22 90 12Q102 20 106 34Q110 16 126 14Q124 34 114 46Z", down("#B5E6FF", "#3E97DC"));
  const body = ellipse(104, 106, 68, 68, down("#8FD2FA", "#3E97DC 60", "#2C6CB0"));
  // The glint sits 2.5 right of the eye's centre and 5 above it: for x = 114 at (116.5, 79).
  const eye = (x: number): string => ellipse(x, 84, 8, 11, ink) + circle(x + 2.5, 79, 3.4, "#FFFFFF");
  const details = [
    path("M74 150Q84 118 124 118Q158 118 162 140Q142 174 104 174Q86 172 74 150Z", down("#FFF3B8", "#FFD75A")),
    ellipse(126, 90, 38, 27, "#FFF8E4"),
    ellipse(104, 102, 9, 5.5, "#FF8A6C90"),
    eye(114),
    eye(144),
    path("M122 96L156 103L124 114Q116 105 122 96Z", down("#FFE08A", "#F09A26"), edge),
    path(
      "M62 112Q116 138 170 116L168 128Q146 140 130 140L122 162L108 140Q80 136 58 124Z",
      down("#FF8A6C", "#C84625"),
      edge,
    ),
    path("M44 122Q72 118 82 140Q74 166 42 156Q34 138 44 122Z", down("#3E97DC", "#1F5596"), edge),
    ellipse(74, 62, 16, 8, "#FFFFFF50", 'transform="rotate(-38 74 62)"'),
  ];
  // The body comes last of the four and covers the ends of tail and crest.
  return svg(200, 200, outlined(4, feet + tail + crest + body) + details.join(""));
}
