import { pictures } from "../../assets.ts";
import { ink } from "../../pictures/palette.ts";
import { banner, TALLEST, wholePlace } from "../../pictures/scenes.ts";
import { across, circle, down, line, path, rect, svg } from "../../pictures/svg.ts";
import { soulRing } from "../battle/assets/heroes/charms.ts";
import { sets } from "./rings.ts";

const PALE = "#FFF8E4";

/** What runs round a ring tells its place in the set: stars, points or beads. */
const signs = [
  path("M0 -12L3 -3L12 0L3 3L0 12L-3 3L-12 0L-3 -3Z", PALE),
  path("M0 -11L9 8H-9Z", PALE),
  circle(0, 0, 7, PALE),
];

/** These two are drawn with the hero's other charms. */
const withOwnSigns = ["firefly", "moon"];

for (const { rings } of sets) {
  rings.forEach(([figure, colour], place) => {
    if (!withOwnSigns.includes(figure)) soulRing(figure, colour, PALE, signs[place]!);
  });
}

export const STOREY = { w: 490, h: 190 } as const;

const ledge = (top: number): string =>
  rect(0, top, STOREY.w, 24, 7, ink) + rect(3, top + 3, STOREY.w - 6, 18, 5, down("#C4BCE0", "#7A72A4"));

/** One floor of the tower: masonry, a lit arch for its keeper, and the ledge on which he stands. */
function storey() {
  const { w, h } = STOREY;
  const joints = [0, 1, 2, 3, 4].map((course) => {
    const upright = [0, 1, 2, 3, 4, 5].map((stone) => `M${44 + 74 * stone + 37 * (course % 2)} ${34 * course}v34`);
    return `M14 ${34 * course}H${w - 14}${upright.join("")}`;
  });
  return svg(
    w,
    h,
    rect(10, 0, w - 20, h, 0, ink) +
      rect(14, 0, w - 28, h, 0, across("#4A4270", "#8078AC 35", "#6A6298 70", "#3E3762")) +
      line(joints.join(""), "#352F56", 2) +
      path("M235 172V92A90 78 0 0 1 415 92V172Z", down("#171E42", "#4A3A8C"), `stroke="${ink}" stroke-width="5"`) +
      ledge(h - 24),
  );
}

pictures({
  "uiimage/soul/storey": storey,
  "uiimage/soul/ledge": () => svg(STOREY.w, 24, ledge(0)),
  "uiimage/soul/grotto": () => banner("cave", "", [624, 420]),
  "uiimage/soul/night": () => wholePlace("cave", TALLEST),
});
