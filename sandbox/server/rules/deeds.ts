import { MissionLogicEnum as Deed } from "../../../src/config/enums.ts";
import { onLogin, type Player, PlayerPart, playerPart } from "../game/Player.ts";
import { every, Turn } from "../town/Calendar.ts";
import { midnight } from "../town/time.ts";

// Features report what a player did or reached, and others count it: neither knows the other.

export { Deed };

declare module "../game/Player.ts" {
  interface Player {
    readonly deeds: Deeds;
  }
}

interface Tally {
  value: number;
  total: number;
  today: number;
  /** The midnight from which `today` counts. */
  day: number;
}

/** `of` narrows a deed to one item, one kind of dungeon or one quality. Without it, all are meant. */
class Deeds extends PlayerPart {
  private readonly tallies = new Map<string, Tally>();

  /** What was last reached; for what is done, the same as the total. */
  value(deed: Deed, of?: number): number {
    return this.tally(deed, of).value;
  }

  /** How often since the role was made; for what is reached, the most that ever was. */
  total(deed: Deed, of?: number): number {
    return this.tally(deed, of).total;
  }

  /** What the total has grown by since midnight. */
  today(deed: Deed, of?: number): number {
    return this.tally(deed, of).today;
  }

  /** Answers what the total has grown by. */
  note(deed: Deed, of: number | undefined, value: number): number {
    const { total, today, day } = this.tally(deed, of);
    const count = Math.max(0, value - total);
    this.tallies.set(keyOf(deed, of), { value, total: total + count, today: today + count, day });
    return count;
  }

  private tally(deed: Deed, of?: number): Tally {
    const day = midnight(this.player.clock.date());
    const tally = this.tallies.get(keyOf(deed, of)) ?? { value: 0, total: 0, today: 0, day };
    return tally.day === day ? tally : { ...tally, today: 0, day };
  }
}
playerPart("deeds", Deeds);

const keyOf = (deed: Deed, of?: number): string => (of === undefined ? Deed[deed] : `${Deed[deed]} ${of}`);

export interface Report {
  readonly deed: Deed;
  readonly of?: number;
  /** How often it was done just now, or by how much the best so far was beaten. */
  readonly count: number;
  readonly value: number;
}

const listeners: ((player: Player, report: Report) => void)[] = [];

/** Hears every deed of every player, when it has been counted. */
export const onDeed = (listener: (player: Player, report: Report) => void): void => void listeners.push(listener);

/** The player has done something so many times. */
export function did(player: Player, deed: Deed, times = 1, of?: number): void {
  if (times <= 0) return;
  player.town.change(() => {
    const { deeds } = player;
    if (of !== undefined) deeds.note(deed, undefined, deeds.total(deed) + times);
    report(player, deed, deeds.total(deed, of) + times, of);
  });
}

/** The player now stands at this value, which may be lower than before. Without `of`, the highest of all kinds counts. */
export function reached(player: Player, deed: Deed, value: number, of?: number): void {
  player.town.change(() => {
    const { deeds } = player;
    if (value === deeds.value(deed, of)) return;
    if (of !== undefined && value > deeds.value(deed)) deeds.note(deed, undefined, value);
    report(player, deed, value, of);
  });
}

function report(player: Player, deed: Deed, value: number, of?: number): void {
  const count = player.deeds.note(deed, of, value);
  for (const listener of listeners) listener(player, { deed, of, count, value });
}

/** Logins count by the day; who plays through midnight has been there on both. */
function attend(player: Player): void {
  if (player.client && player.deeds.today(Deed.LOGIN) === 0) did(player, Deed.LOGIN);
}
onLogin(attend);
every("day", attend, Turn.last);
