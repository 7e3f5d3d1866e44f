/** Who comes in which wave of a tollgate. Nothing is left to chance: the same tollgate always has the same waves. */
import { MonsterType2 as Body } from "../../../../src/config/openEnums.ts";
import type { Dweller } from "./monsters.ts";

/** Monsters of one kind that come together. A wave's troops follow each other. */
export interface Troop {
  readonly kind: Dweller;
  readonly count: number;
}

/** Three at the start of a chapter and five at its end; the first chapter takes longer to get there. */
const waveCount = (n: number): number => (n <= 2 ? 3 : n % 10 === 0 ? 5 : n < 10 ? 4 : 3 + (n % 3));

/** From 3 to 12: crowds grow with the chapters, as the hero's company does, and within a tollgate. */
function crowd(n: number, wave: number): number {
  const most = Math.min(12, 4 + Math.floor(n / 3));
  const share = (wave + 1) / waveCount(n);
  return Math.max(3, Math.round(3 + (most - 3) * share) - ((n + wave) % 2));
}

export function wavesOf(n: number, dwellers: readonly Dweller[]): Troop[][] {
  const common = dwellers.filter(({ elite }) => !elite);
  const elites = dwellers.filter(({ elite }) => elite);
  const count = waveCount(n);
  return Array.from({ length: count }, (_, wave) => {
    const isLast = wave === count - 1;
    // An elite leads the last wave, and the third too where there are five.
    const led = n > 1 && (isLast || (count === 5 && wave === 2));
    const troops = led ? elites.map((kind) => ({ kind, count: 1 })) : [];
    let left = crowd(n, wave) - troops.length;
    const kinds = n === 1 && wave === 0 ? 1 : left < 6 ? 2 : 3;
    const turn = n - 1 + wave * (1 + (Math.floor(n / 7) % 2));
    // The sturdy ones take their few places first; the others share the rest.
    const chosen = Array.from({ length: kinds }, (_, index) => common[(turn + index) % common.length]!).sort(
      (a, b) => Number(b.body === Body.TANK) - Number(a.body === Body.TANK),
    );
    for (const [index, kind] of chosen.entries()) {
      const even = Math.ceil(left / (kinds - index));
      const count = kind.body === Body.TANK ? Math.ceil(even / 2) : even;
      troops.push({ kind, count });
      left -= count;
    }
    return troops;
  });
}
