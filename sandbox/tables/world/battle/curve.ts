/**
 * The one curve of the game: the hero that is expected at the n-th tollgate, from 1 to 100. Monsters, rewards and the
 * recommended power follow from it, and whatever makes a hero stronger is measured against it.
 */
import { grown, readable } from "../growth.ts";
import { needExp } from "../progress/levels.ts";

export const TOLLGATES = 100;

const LEVELS_A_TOLLGATE = 1.18;
/** What a level adds to a hero without equipment, as a share of the first level's values. */
const A_LEVEL = 0.12;
/** What equipment and all the other sources have to add with every tollgate. */
const A_TOLLGATE = 0.06;
const newHero = { hp: 1000, atk: 100, def: 20 };
/** A new hero's power: what health, attack and defence weigh, and what doesn't grow with them. */
const POWER = { growing: 240, fixed: 175 };

export const levelAt = (n: number): number => Math.round(1 + LEVELS_A_TOLLGATE * (n - 1));

/** The other way round: where a hero of that level is expected. */
export const tollgateAt = (level: number): number =>
  Math.min(TOLLGATES, Math.round(1 + (level - 1) / LEVELS_A_TOLLGATE));

/** How many times a new hero's health, attack and defence it takes. */
export const strengthAt = (n: number): number =>
  (1 + A_LEVEL * LEVELS_A_TOLLGATE * (n - 1)) * (1 + A_TOLLGATE) ** (n - 1);

export function heroAt(n: number): typeof newHero {
  const times = (value: number): number => Math.round(value * strengthAt(n));
  return { hp: times(newHero.hp), atk: times(newHero.atk), def: times(newHero.def) };
}

/** How much of that growth equipment brings; the other sources multiply it. A first set adds half a hero at once. */
const EQUIPMENT = { share: 0.85, first: 0.5 };

/** What ten good pieces of that level add. */
export function equippedAt(level: number): typeof newHero {
  const growth = (1 + A_TOLLGATE) ** ((EQUIPMENT.share * (level - 1)) / LEVELS_A_TOLLGATE);
  const times = (1 + A_LEVEL * (level - 1)) * (growth - 1 + EQUIPMENT.first);
  return { hp: newHero.hp * times, atk: newHero.atk * times, def: newHero.def * times };
}

export const powerAt = (n: number): number => readable(POWER.fixed + POWER.growing * strengthAt(n));

/** How many skill cards he fights with, and as many partners. */
export const companyAt = (n: number): number => Math.min(5, Math.floor(Math.max(0, n - 2) / 6));

/** The minutes of income between this tollgate and the next. A won wave pays one, so playing is several times as fast. */
export const minutesAt = (n: number): number => 4 * 1.07 ** (n - 1);

/** A minute's income. */
export const incomeAt = (n: number) => ({
  coins: grown(60, 0.07, n - 1),
  experience: readable((LEVELS_A_TOLLGATE * needExp(2 + LEVELS_A_TOLLGATE * (n - 1))) / minutesAt(n)),
  carrots: Math.ceil((3 * n) / TOLLGATES),
});
