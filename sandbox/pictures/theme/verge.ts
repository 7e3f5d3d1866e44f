import { fern, tuft } from "../places/things.ts";
import { moved, path, times } from "../svg.ts";
import type { DrawnPiece } from "./piece.ts";

const [FAR, NEAR] = ["#C5AA76", "#B69862"];
/** Nothing but its shape: spots would flash in the gaps between the rows. */
const toadstool = (colour: string) => path("M-4 -13L-6 2H6L4 -13L18 -14Q16 -33 0 -33Q-16 -33 -18 -14Z", colour);

/** The forest's edge as a print in the ground of a list, where the rows run out. */
export const verge: DrawnPiece = {
  width: 618,
  height: 190,
  body:
    times(7, (index) =>
      moved(52 + index * 86, 164, index % 2 ? toadstool(FAR) : fern(FAR), index % 2 ? 3.2 - index / 5 : 0.9),
    ) +
    path("M0 160Q150 136 310 156T618 148V190H0Z", FAR) +
    times(12, (index) => moved(28 + index * 51, 180, index % 3 ? tuft(NEAR) : toadstool(NEAR), 1.1 + (index % 4) / 5)) +
    path("M0 176Q160 166 300 177T618 172V180Q618 190 608 190H10Q0 190 0 180Z", NEAR),
};
