/*
 * Draws the game club's two sample pictures as SVG: a 25 by 25 grid of random dots, three corner
 * eyes and a toadstool on a cream disc. Each picture has its own seed and palette.
 */
import { seeded } from "../../../src/framework/random/RandomManager.ts";
import { pictures } from "../../assets.ts";
import { berry, cream, ink, moss, type Tones } from "../../pictures/palette.ts";
import { toadstool } from "../../pictures/places/things.ts";
import { circle, moved, rect, svg, times } from "../../pictures/svg.ts";

const DOTS = 25;

/** Looks like a code to scan and leads nowhere: a publisher's build names its own two pictures. */
function sampleCode(seed: number, [light, main, dark]: Tones) {
  const next = seeded(seed);
  const corners = [
    [0, 0],
    [DOTS - 7, 0],
    [0, DOTS - 7],
  ] as const;
  const dots = times(DOTS * DOTS, (index) => {
    const [x, y] = [index % DOTS, Math.floor(index / DOTS)];
    // Clears nine cells from one before the eye to one after it: for left = 0, x from -1 to 7. The
    // || keeps next() from running on cleared cells, so another corner size shifts the later dots.
    const isTaken = corners.some(([left, top]) => Math.abs(x - left - 3) < 5 && Math.abs(y - top - 3) < 5);
    return isTaken || next() < 0.5 ? "" : rect(x, y, 0.92, 0.92, 0.3, ink);
  });
  const eye = rect(0, 0, 7, 7, 1.8, dark) + rect(1, 1, 5, 5, 1, cream) + rect(2, 2, 3, 3, 0.8, main);
  const eyes = corners.map(([x, y]) => moved(x, y, eye)).join("");
  const emblem = circle(170, 170, 48, cream) + moved(170, 198, toadstool(light, main), 1.5);
  // 25 cells at scale 12 make 300, and 20 on both sides gives 340.
  return svg(340, 340, rect(0, 0, 340, 340, 16, cream) + moved(20, 20, dots + eyes, 12) + emblem);
}

pictures({ "club/players": () => sampleCode(1, berry), "club/platform": () => sampleCode(2, moss) });
