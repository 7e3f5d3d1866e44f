/** The frames that show a thing's quality. A slot's own edge lies 3 inside the picture, 5 at the top for the jewel. */
import { brass, ink, type Quality, qualityOf } from "./palette.ts";
import { circle, clipped, down, inkLine, type Picture, path, rect, slant, sliced, svg } from "./svg.ts";
import { type Box, nested, rim } from "./theme/piece.ts";

function frame(quality: Quality, number: number): string {
  return number > 8 ? slant("#FF8A6C", "#FFD75A", "#9BDC52", "#4EC3F0", "#B57BF0") : down(...quality.frame);
}

/** The ground's light sits a little above the middle; its gradient is the picture's own. */
function ground([light, edge]: readonly [string, string]): string {
  return `<radialGradient id="ground" cx=".5" cy=".38" r=".72"><stop stop-color="${light}"/><stop offset="1" stop-color="${edge}"/></radialGradient>`;
}

function jewel(x: number, [light, main, dark]: readonly string[]): string {
  const line = inkLine(2.2);
  return path(`M${x - 8} 8L${x} 1.2L${x + 8} 8L${x} 15Z`, down("#FFFFFF", light!, main!, dark!), line);
}

function slotBody(width: number, height: number, number: number): string {
  const quality = qualityOf(number);
  const [x, y, w, h] = [3, 5, width - 6, height - 8];
  const box: Box = [x, y, w, h, 0.18 * w];
  const gloss = `M${x} ${y}H${x + w}V${y + h * 0.2}L${x} ${y + h * 0.46}Z`;
  const inner = `M${x + 9} ${y + 9}H${x + w - 9}V${y + h - 9}H${x + 9}Z`;
  const jewels = number >= 7 ? [-17, 0, 17] : number >= 4 ? [0] : [];
  return (
    ground(quality.ground) +
    rect(x, y + 2, w, h + 0.5, 0.18 * w, "#1A0D0666") +
    nested(box, [0, ink], [2.5, frame(quality, number)], [7, `${ink}D0`], [8.5, "url(#ground)"]) +
    clipped("inner", inner, path(gloss, "#FFFFFF2B")) +
    rim(box, 2.5, "#FFFFFF50", 1.2) +
    jewels.map((offset) => jewel(width / 2 + offset, quality.frame)).join("")
  );
}

export const slot = (quality: number): Picture => sliced(svg(96, 96, slotBody(96, 96, quality)), [22, 24, 22, 22]);

/** The tall slots for the mount and the artifact. */
export const specialSlot = (quality: number): Picture => svg(108, 174, slotBody(108, 174, quality));

/** Skills, souls and sacred things sit in rings. */
export function ringSlot(number: number): Picture {
  const quality = qualityOf(number);
  const box: Box = [2, 2, 80, 80, 40];
  const body =
    ground(quality.ground) +
    circle(42, 43.5, 40, "#1A0D0666") +
    nested(box, [0, ink], [2.5, frame(quality, number)], [7, ink], [8.5, "url(#ground)"]) +
    path("M14 34Q18 13 42 12.5Q66 13 70 34Q56 24 42 24Q28 24 14 34Z", "#FFFFFF30");
  return svg(84, 84, body);
}

/** A small sign in a quality's colours, for names and odds. */
export function qualityPlate(number: number): Picture {
  const box: Box = [0, 0, 120, 44, 12];
  const { frame: tones } = qualityOf(number);
  const body = nested(box, [0, ink], [2, down(...brass)], [4, down(...tones)]) + rim(box, 4, "#FFFFFF50", 1.5);
  return sliced(svg(120, 44, body), [12, 12, 12, 12]);
}
