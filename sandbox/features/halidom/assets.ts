/*
 * Draws two pictures for the relic windows, the altar and the disc behind a chosen cell, and
 * registers them under the paths by which the prefabs ask for them. The distance from the middle
 * to the outer slots is shared with the prefabs, so that the drawn hollows and the cells over them
 * stay together.
 */
import { pictures } from "../../assets.ts";
import { brass, ink, night } from "../../pictures/palette.ts";
import { circle, down, line, n, rect, round, svg } from "../../pictures/svg.ts";

const [WIDTH, HEIGHT] = [624, 560];
export const RING = 190;

/** A round stone table under the stars, with a groove from its middle to each of the six outer slots. */
function altar() {
  const [x, y] = [WIDTH / 2, HEIGHT / 2];
  const around = (count: number, radius: number, draw: (x: number, y: number) => string): string =>
    Array.from({ length: count }, (_, index) => {
      const angle = (2 * Math.PI * index) / count;
      return draw(x + radius * Math.cos(angle), y + radius * Math.sin(angle));
    }).join("");
  // The remainders scatter the stars alike at every drawing and keep their centres 14 or more from
  // the edge: index 3 gives x = 14 + 681 % 596 = 99 and y = 14 + 477 % 532 = 491.
  const stars = Array.from({ length: 60 }, (_, index) =>
    circle(
      14 + ((index * 227) % (WIDTH - 28)),
      14 + ((index * index * 53) % (HEIGHT - 28)),
      1 + (index % 3) * 0.6,
      "#FFF3D6A0",
    ),
  ).join("");
  return svg(
    WIDTH,
    HEIGHT,
    rect(0, 0, WIDTH, HEIGHT, 18, ink) +
      rect(3, 3, WIDTH - 6, HEIGHT - 6, 15, down(...night)) +
      stars +
      circle(x, y, 268, ink) +
      circle(x, y, 265, down(...brass)) +
      circle(x, y, 259, ink) +
      circle(x, y, 256, round("#6A74A8", "#3B4478 70", "#2A315E")) +
      around(36, 243, (dotX, dotY) => circle(dotX, dotY, 3, "#FFE08A90")) +
      circle(x, y, RING, "none", 'stroke="#FFE08A70" stroke-width="4"') +
      around(
        6,
        RING,
        (toX, toY) => line(`M${x} ${y}L${n(toX)} ${n(toY)}`, "#FFE08A70", 4) + circle(toX, toY, 72, "#171E4280"),
      ) +
      circle(x, y, 112, round("#FFE79AC0 40", "#FFE79A00")),
  );
}

/** Lies behind a cell, and shows as a ring around it. */
const chosen = () => svg(120, 120, circle(60, 60, 60, ink) + circle(60, 60, 57, down("#FFF3B0", "#FFB52E")));

pictures({ "uiatlas/atlas_halidom/altar": altar, "uiatlas/atlas_halidom/chosen": chosen });
