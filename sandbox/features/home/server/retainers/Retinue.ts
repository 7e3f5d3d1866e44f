/*
 * Keeps what a player gains and remembers from the retainers' trade: two purses of earnings, one
 * for the time online and one for the time offline, beside his fights, enemies and offered
 * targets. Earnings are not ticked; settle books the time since the last call at the current rate
 * into the purse of the current side. Logging in or out therefore settles before it switches the
 * side, and whoever changes rateId has to settle first as well. To claim, a caller settles, takes
 * the purse and tells what is left.
 */
import type { HomeSlaveRewardDto } from "../../../../../src/net/messages/homeServants.ts";
import {
  findRow,
  globalParam,
  HOUR,
  item,
  onLogin,
  onLogout,
  type Player,
  PlayerPart,
  playerPart,
  rowOf,
  SECOND,
} from "../../../../server/index.ts";

/**
 * Gives the type to the part that playerPart registers below; the property's name and the
 * registered one must agree.
 */
declare module "../../../../server/game/Player.ts" {
  interface Player {
    readonly retinue: Retinue;
  }
}

type Side = "online" | "offline";

/** What has been earned since the last claim. Wages are kept with their fractions. */
interface Purse {
  /**
   * Time already paid for, capped at the limit of its side. A full purse earns nothing more until
   * it is taken.
   */
  millis: number;
  readonly wages: Map<number, number>;
  readonly finds: Map<number, number>;
}

export interface Fight {
  readonly isArrest: boolean;
  readonly targetId: number;
  /** Whom the target served when it began; 0 for nobody. */
  readonly masterId: number;
  /**
   * Known as soon as the duel is fought, and kept here until the client asks for the result.
   */
  readonly win: boolean;
}

const RECORDS = 30;
const ENEMIES = 10;

const emptyPurse = (): Purse => ({ millis: 0, wages: new Map(), finds: new Map() });
const add = (counts: Map<number, number>, id: number, count: number) => counts.set(id, (counts.get(id) ?? 0) + count);
/**
 * Rounds down and leaves out what has not reached one: 2.7 becomes 2, and 0.9 is not listed.
 */
const whole = (counts: Map<number, number>) =>
  new Map([...counts].filter(([, count]) => count >= 1).map(([id, count]) => [id, BigInt(Math.floor(count))]));

/** A player's side of the retainers' trade. Who serves whom is the town's. */
class Retinue extends PlayerPart {
  releaseTime = 0;
  others: number[] = [];
  refreshTime = 0;
  enemies: number[] = [];
  records: { opponentId: number; win: boolean; time: number }[] = [];
  fight: Fight | undefined = undefined;

  /** The row by which his retainers earn; 0 without any. */
  rateId = 0;
  side: Side = "offline";
  settledAt = 0;
  online = emptyPurse();
  offline = emptyPurse();

  note(opponent: Player, win: boolean, time = this.player.clock.date()): void {
    this.records = [{ opponentId: opponent.id, win, time }, ...this.records].slice(0, RECORDS);
  }

  /**
   * A set keeps the first place of a double, so an enemy who wins again moves to the front. The
   * oldest drop off after ten.
   */
  resent(enemy: Player): void {
    this.enemies = [...new Set([enemy.id, ...this.enemies])].slice(0, ENEMIES);
  }

  /** Books the time that has passed. It comes before every change of the rate or the side. */
  settle(): void {
    const now = this.player.clock.date();
    if (this.rateId && !this.player.isTownsman) this.earn(this.side, Math.max(0, now - this.settledAt));
    // Moves on even when nothing was earned; otherwise time spent without retainers would be paid
    // once he gets one.
    this.settledAt = now;
  }

  earn(side: Side, millis: number): void {
    const purse = this[side];
    const rate = rowOf("HomeSlaveRate", this.rateId);
    const limit =
      globalParam()[side === "online" ? "homeSlaveRewardOnlineLimit" : "homeSlaveRewardOfflineLimit"] * HOUR;
    // Only the time that still fits under the limit is paid, as the difference between the new and
    // the old millis. A wage of 2 with an interval of 60 adds 3 for 90 seconds.
    const before = purse.millis;
    purse.millis = Math.min(limit, before + millis);
    for (const { interval, item: wage } of rate[`${side}Reward`]) {
      add(purse.wages, wage.itemId, (wage.itemCount * (purse.millis - before)) / (interval * SECOND));
    }
    if (!rate.randomReward) return;
    // Counts full intervals over the purse's whole time, so splitting the time over many calls
    // loses no find. With an interval of 600 seconds, going from 500 to 1300 crosses two marks and
    // draws twice.
    const findsBy = (time: number): number => Math.floor(time / (rate.randomInterval * SECOND));
    for (let nth = findsBy(before); nth < findsBy(purse.millis); nth++) {
      const found = this.player.dice.pick(rowOf("Reward", rate.randomReward.rewardId).rewardData).item;
      add(purse.finds, found.itemId, found.itemCount);
    }
  }

  /** Empties the purse. */
  take(side: Side) {
    const { wages, finds } = this[side];
    // A new purse also starts the time limit over, and fractions below one do not carry across.
    this[side] = emptyPurse();
    return [...whole(wages), ...whole(finds)].map(([id, count]) => item(id, Number(count)));
  }

  /**
   * Books nothing, so callers settle first. The counts are told per minute: 5 in an interval of 30
   * makes 10. Without a rate row that map is empty, but earlier earnings are still shown.
   */
  tell(side: Side): HomeSlaveRewardDto {
    const { millis, wages, finds } = this[side];
    const rates = findRow("HomeSlaveRate", this.rateId)?.[`${side}Reward`] ?? [];
    return {
      openTime: BigInt(this.settledAt),
      statMill: BigInt(millis),
      intervalCountMap: new Map(
        rates.map(({ interval, item: wage }) => [wage.itemId, (wage.itemCount * 60) / interval]),
      ),
      rewardMap: whole(wages),
      radomRewardMap: whole(finds),
    };
  }
}
playerPart("retinue", Retinue);

function turnTo(side: Side, { retinue }: Player): void {
  // Has to come first, since the time up to now belongs to the old side.
  retinue.settle();
  retinue.side = side;
}
onLogin((player) => turnTo("online", player));
onLogout((player) => turnTo("offline", player));
