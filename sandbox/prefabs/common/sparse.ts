// For lists that are often short, or have nothing in them.
import { box, label, piece, sprite } from "../vocabulary/index.ts";
import { type Part, square } from "../vocabulary/part.ts";

/** Prints plants into the ground of a list that is some 620 wide. */
export function overgrown(list: Part, { opacity = 255 } = {}): Part {
  list.children.splice(1, 0, piece("verge", { left: 3, right: 3, bottom: 3, opacity }));
  return list;
}

/** Says that a list is empty, where its first row comes to lie over the words. */
export function underFirstRow(words: number, list: Part): Part {
  list.children.splice(1, 0, label.caption(words, { top: 44, w: 540, h: 34, size: 23 }));
  return list;
}

/** How the line of an empty list is written. */
export const NOTHING_HERE = { w: 540, h: 34, size: 23, y: -50, align: "center" } as const;

/** Puts a picture above such a line. It shows and hides with the line. */
export function pictured(emoji: string, line: Part): Part {
  const picture = [piece("glow", { w: 250, h: 180 }), sprite(`icon/emoji/${emoji}`, square(140))];
  line.children.push(box({ ...square(140), y: 104 }, picture));
  return line;
}

interface Sockets {
  /** The middle of the first cell, from the list's upper left corner. */
  readonly first: readonly [x: number, y: number];
  readonly step: readonly [x: number, y: number];
  readonly columns: number;
  readonly rows?: number;
}

const SOCKET = 82;

/** Sinks an empty place into a list's ground under each cell that it has room for. */
export function socketed(list: Part, { first, step, columns, rows = 1 }: Sockets): Part {
  const sockets = Array.from({ length: columns * rows }, (_, index) => {
    const left = first[0] + step[0] * (index % columns) - SOCKET / 2;
    const top = first[1] + step[1] * Math.floor(index / columns) - SOCKET / 2;
    return piece("plateRead", square(SOCKET, { left, top, opacity: 130 }));
  });
  list.children.splice(1, 0, ...sockets);
  return list;
}
