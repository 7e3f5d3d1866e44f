// The world map: one winding path, from the meadow at the foot up to the snow.
import { ROUND_PLACES } from "../../../../src/battle/directors/long/WorldMapModel.ts";
import { pictures } from "../../../assets.ts";
import { brass, ink, moss } from "../../../pictures/palette.ts";
import { bush, cloud, flower, oneOf, stone, toadstool, tuft } from "../../../pictures/places/things.ts";
import { circle, down, ellipse, line, moved, path, rect, svg, times } from "../../../pictures/svg.ts";

export const WORLD = { w: 720, h: 2760 };

/**
 * The places are measured from the map's centre with y pointing up, while the picture counts from
 * its top left corner with y pointing down. A place at 0, 0 becomes 360, 1380.
 */
const stations = ROUND_PLACES.map(({ x, y }) => ({ x: WORLD.w / 2 + x, y: WORLD.h / 2 - y }));
const road = `M${stations.map(({ x, y }) => `${x} ${y}`).join("L")}`;

/** Where the road crosses this height. */
function roadAt(y: number): number {
  // Relies on the places being listed from the foot upwards, and finds the first one at or above
  // this height. Between 300, 1000 and 400, 900 the road crosses height 950 at x 350. Below the
  // first place or above the last one, a neighbour is absent and the result is infinity, which
  // counts as far away from everything.
  const index = stations.findIndex((station) => station.y <= y);
  const [from, to] = [stations[index - 1], stations[index]];
  return from && to ? from.x + ((to.x - from.x) * (from.y - y)) / (from.y - to.y) : Number.POSITIVE_INFINITY;
}

const fir = (light: string, dark: string): string =>
  ellipse(0, 2, 30, 8, "#00000022") +
  rect(-5, -16, 10, 18, 2, "#6B4226") +
  path("M-34 -14L-14 -46H-24L-8 -72H-15L0 -100L15 -72H8L24 -46H14L34 -14Z", down(light, dark));
const peak = (rock: string): string =>
  path("M-90 0L-10 -130L20 -84L38 -104L100 0Z", down(rock, "#6C7898")) +
  path("M-10 -130L-42 -78L-20 -88L-6 -72L6 -92L20 -84Z", "#FFFFFF");

/** From the top down: where a land ends, its ground, and what stands there. */
const lands: readonly (readonly [bottom: number, ground: string, things: readonly string[]])[] = [
  [800, "#E4F0FA", [peak("#AEBCD8"), fir("#FFFFFF", "#7FA8B8"), stone("#FFFFFF", "#AEBCD8")]],
  [1330, "#E8C07C", [stone("#D8A878", "#9A6A48"), tuft("#B0803C"), bush("#C88A48"), tuft("#8C8C3C")]],
  [1900, "#5E9A58", [fir("#3F8050", "#1F5038"), toadstool("#C08BF0", "#7038B4"), fir("#58A060", "#2C6040")]],
  [WORLD.h, "#9CCB60", [bush("#5E9C3C"), flower("#FFF8E4"), toadstool("#FF8A6C", "#C8382C"), tuft("#5E9C3C")]],
];

const ground = lands
  .map(([bottom, colour], index) => {
    // Each land is painted 80 units past its bottom, and the next one covers that overlap with its
    // wavy upper edge. Otherwise gaps would show between the waves. The first land starts above
    // the picture, at -60.
    const top = lands[index - 1]?.[0] ?? -60;
    const edge = `M0 ${top}q90 -60 180 -10t180 0t180 10t180 -20`;
    return path(`${edge}V${bottom + 80}H0Z`, colour) + line(edge, "#00000018", 8);
  })
  .join("");

const scenery = times(230, (index) => {
  // Multiplying by 0.618 and keeping the fraction spreads x over the full width without clusters
  // or chance, while y goes down by 12 each time.
  const [x, y] = [WORLD.w * ((index * 0.618) % 1), 40 + index * 12];
  // The road is tested at four heights around the foot, because it slants and the things have some
  // height of their own.
  const isInTheWay = [-70, -35, 0, 35].some((rise) => Math.abs(roadAt(y + rise) - x) < 80);
  if (isInTheWay || stations.some((station) => Math.hypot(station.x - x, station.y - y + 20) < 110)) return "";
  // The last few things have a y beyond the map's foot, such as 2764 at index 227. No land matches
  // there, so they take the last one.
  const things = (lands.find(([bottom]) => y < bottom) ?? lands.at(-1)!)[2];
  return moved(x, y, oneOf(index, ...things), oneOf(index, 0.8, 1, 0.9, 1.15, 0.7));
});

const stump =
  ellipse(56, 38, 54, 28, ink) +
  ellipse(56, 37, 51, 25, brass[2]) +
  ellipse(56, 28, 54, 27, ink) +
  ellipse(56, 28, 51, 24, down(brass[0], brass[1])) +
  ellipse(56, 28, 41, 18, down(moss[1], moss[0]));

// The order is the layering: ground, road, scenery, clouds, and last the pale disc on the first
// place, which nothing may cover.
pictures({
  "uiimage/worldMap/world": () =>
    svg(
      WORLD.w,
      WORLD.h,
      ground +
        line(road, "#8A5A30", 54) +
        line(road, "#F3DDB0", 44) +
        line(road, "#C89C60", 6, 'stroke-dasharray="4 22"') +
        scenery +
        times(7, (index) => moved(oneOf(index, 20, 700), 240 + 390 * index, cloud("#FFFFFFB0"), 1.2)) +
        circle(stations[0]!.x, stations[0]!.y, 30, "#F3DDB0"),
    ),
  "uiimage/worldMap/round": () => svg(112, 68, stump),
});
