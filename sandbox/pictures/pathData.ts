/** The data of paths, step by step. */

/** Where it leads, with what bends it on the way: all places count from the drawing's corner. */
export interface Step {
  readonly kind: "M" | "L" | "Q" | "C" | "A" | "Z";
  readonly values: readonly number[];
}

const argumentCounts: Record<string, number> = { m: 2, l: 2, h: 1, v: 1, c: 6, s: 4, q: 4, t: 2, a: 7, z: 0 };

export function stepsOf(d: string): Step[] {
  const steps: Step[] = [];
  let [x, y] = [0, 0];
  let start: readonly [number, number] = [0, 0];
  for (const [, letter, text] of d.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    let command = letter!.toLowerCase();
    const [fromX, fromY] = command === letter ? [1, 1] : [0, 0];
    if (command === "z") {
      [x, y] = start;
      steps.push({ kind: "Z", values: [] });
      continue;
    }
    // What follows a closed outline without a place of its own begins where that did.
    if (command !== "m" && steps.at(-1)?.kind === "Z") steps.push({ kind: "M", values: start });
    const values = readNumbers(text!, command === "a");
    const count = argumentCounts[command] ?? 0;
    for (let at = 0; count > 0 && at + count <= values.length; at += count) {
      const given = values.slice(at, at + count);
      const [dx, dy] = [fromX * x, fromY * y];
      if (command === "a") {
        const [rx, ry, turn, isLarge, isRight, toX, toY] = given as [
          number,
          number,
          number,
          number,
          number,
          number,
          number,
        ];
        steps.push({ kind: "A", values: [rx, ry, turn, isLarge, isRight, toX + dx, toY + dy] });
      } else {
        const places =
          command === "h"
            ? [given[0]! + dx, y]
            : command === "v"
              ? [x, given[0]! + dy]
              : given.map((value, index) => value + (index % 2 ? dy : dx));
        const kind = kinds[command]!;
        if (command === "s" || command === "t") {
          // It goes on smoothly from a curve of its kind.
          const last = steps.at(-1);
          const [bentX, bentY] = last?.kind === kind ? (last.values.slice(-4) as [number, number]) : [x, y];
          places.unshift(2 * x - bentX, 2 * y - bentY);
        }
        steps.push({ kind, values: places });
      }
      [x, y] = steps.at(-1)!.values.slice(-2) as [number, number];
      if (command === "m") {
        start = [x, y];
        command = "l";
      }
    }
  }
  return steps;
}

const kinds: Record<string, Step["kind"]> = { m: "M", l: "L", h: "L", v: "L", c: "C", s: "C", q: "Q", t: "Q" };

/** The two flags of an arc may stand without a gap before what follows them. */
function readNumbers(text: string, isArc: boolean): number[] {
  const number = /[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?/gy;
  const flag = /[01]/gy;
  const values: number[] = [];
  for (let at = 0; at < text.length; ) {
    const place = values.length % 7;
    const reader = isArc && (place === 3 || place === 4) ? flag : number;
    reader.lastIndex = at;
    const found = reader.exec(text);
    if (found) values.push(Number(found[0]));
    at = found ? reader.lastIndex : at + 1;
  }
  return values;
}
