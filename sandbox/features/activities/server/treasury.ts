// Two pools of limited prizes: one for each server, and one for all. The count towards the guarantee is each player's own.
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { festivalCommands as commands } from "../../../../src/net/commands/activities.ts";
import type { AncientTreasuryResult, AncientTreasuryTip } from "../../../../src/net/messages/activities.ts";
import {
  type Activity,
  activity,
  ErrorCode,
  grant,
  HOME_SERVER,
  MINUTE,
  type Player,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  routine,
  rowOf,
  rowsOf,
  SharedPart,
  serve,
  sharedPart,
  type TableRow,
  take,
  townShare,
  veteranShare,
} from "../../../server/index.ts";
import { consolations, orders, TreasuryPlan } from "../rows/treasury.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly treasureHunt: TreasureHunt;
  }
}
declare module "../../../server/town/Town.ts" {
  interface Town {
    readonly treasuries: Treasuries;
  }
}

type Prize = TableRow<"AncientTreasuryReward">;

/**
 * The chance of each draw on its own, used only while the pool still holds something and the
 * guarantee is not yet due.
 */
const PRIZE_CHANCE = 0.02;
const MOST_TIPS = 10;

class TreasureHunt extends PlayerPart {
  /** Draws since the last prize, by plan. */
  misses = new Map<number, number>();
}
playerPart("treasureHunt", TreasureHunt);

/**
 * One round's state of a pool. Only what was won is stored, as a count by prize id, so what is
 * left comes from subtracting it from the limit in the table.
 */
interface Pool {
  /** The round for which it was filled. */
  readonly uid: bigint;
  readonly wins: Map<number, number>;
  tips: AncientTreasuryTip[];
}

/**
 * The pools lie under "all" or under "server" with a number, so two players with the same key draw
 * from the same stock.
 */
class Treasuries extends SharedPart {
  pools = new Map<string, Pool>();
}
sharedPart("treasuries", Treasuries);

class Edition {
  private readonly rounds: Activity;

  constructor(
    readonly plan: TreasuryPlan,
    schedule: { id: Feature; days: number; delay?: number },
  ) {
    // The misses of this plan are dropped when the player's round turns, so progress towards the
    // guarantee does not carry over. The void throws away the boolean that delete gives back.
    const onRound = ({ treasureHunt }: Player): void => void treasureHunt.misses.delete(plan);
    this.rounds = activity({ type: "OPERATE", ...schedule, onRound });
  }

  get prizes(): Prize[] {
    return rowsOf("AncientTreasuryReward").filter(({ planId }) => planId === this.plan);
  }

  /** The pool that this player draws from, filled anew in each round. */
  poolOf(player: Player): Pool {
    const { uid } = this.rounds.during(player);
    const { pools } = player.town.treasuries;
    const key = this.plan === TreasuryPlan.EPIC ? `server ${player.role.serverId}` : "all";
    // A missing pool and one of an older round fail the same comparison, so both are replaced
    // here. No timer empties the pools: the first access in a new round does it, which is why the
    // other methods go through poolOf and keep no pool of their own.
    if (pools.get(key)?.uid !== uid) pools.set(key, { uid, wins: new Map(), tips: [] });
    return pools.get(key)!;
  }

  tell(player: Player): AncientTreasuryResult {
    const { wins, tips } = this.poolOf(player);
    const infos = this.prizes.map(({ id }) => ({ cfgId: id, times: wins.get(id) ?? 0 }));
    return { cfgId: this.plan, drawCount: player.treasureHunt.misses.get(this.plan) ?? 0, infos, tips };
  }

  hunt(player: Player, count: number): AncientTreasuryResult {
    // The count is checked before anything is paid or drawn.
    if (![1, 10, 50].includes(count)) refuse(ErrorCode.failed);
    // Payment comes before the draws, since each draw already changes the shared pool and the
    // player's misses.
    take(player, [orders(count)], Reason.ANCIENT_TREASURY_LOST);
    // The draws run one after the other on the same pool: the last piece of a prize won by the
    // third draw is gone for the fourth, and a win in the middle starts the misses anew for the
    // rest.
    const gained = Array.from({ length: count }, () => this.draw(player));
    // Without a reason: the client shows them when its light has stopped.
    grant(player, gained);
    const winReward = gained.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) }));
    // The state is told after the draws, so that the win counts, tips and misses already include
    // them.
    return { ...this.tell(player), winReward };
  }

  /** Takes a prize out of the pool, or finds a consolation. */
  draw(player: Player) {
    const { wins } = this.poolOf(player);
    const { dice, treasureHunt } = player;
    // With a limit of 5 and 3 wins, 2 are left. A prize that nobody has won has no entry and
    // counts as 0 wins.
    const leftOf = ({ id, limitCount }: Prize): number => limitCount - (wins.get(id) ?? 0);
    const left = this.prizes.filter((prize) => leftOf(prize) > 0);
    const count = (treasureHunt.misses.get(this.plan) ?? 0) + 1;
    // The count includes this draw: if sureWin were 50, 49 misses would make the fiftieth draw
    // due. The comparison is not for equality, because the count runs past the limit while the
    // pool is empty.
    const isDue = count >= rowOf("AncientTreasuryPlan", this.plan).sureWin;
    // An empty pool beats the guarantee. The dice are thrown only when a prize is left and none is
    // due.
    const hasWon = left.length > 0 && (isDue || dice.chance(PRIZE_CHANCE));
    treasureHunt.misses.set(this.plan, hasWon ? 0 : count);
    // What is left of a prize is also its weight: with 9 of one and 1 of another, the first is
    // nine times as likely.
    return hasWon ? this.award(player, dice.weighted(left, leftOf)) : dice.pick(consolations);
  }

  /**
   * Books a win without looking at the stock or touching the misses, both of which draw takes care
   * of. It returns the item but grants nothing; that is up to the caller.
   */
  award(winner: Player, { id, items }: Prize) {
    const pool = this.poolOf(winner);
    pool.wins.set(id, (pool.wins.get(id) ?? 0) + 1);
    // A new list is made, cut to the latest ten, with the newest at the end.
    pool.tips = [...pool.tips, { cfgId: id, playerName: winner.role.name }].slice(-MOST_TIPS);
    return items[0]!;
  }
}

export const epic = new Edition(TreasuryPlan.EPIC, { id: Feature.ANCIENT_TREASURY_LOCAL, days: 7 });
export const supreme = new Edition(TreasuryPlan.SUPREME, { id: Feature.ANCIENT_TREASURY_WHOLE, days: 14, delay: 3 });

serve(commands[15], (player) => epic.tell(player));
serve(commands[16], (player, { value }) => epic.hunt(player, value));
serve(commands[17], (player) => supreme.tell(player));
serve(commands[18], (player, { value }) => supreme.hunt(player, value));

// Ten draws in one of the two editions, taken at random. They use up stock, leave tips and count
// misses like a player's draws, but cost no orders, and what they return is not granted.
routine("treasury", 3 * MINUTE, (townsman) => {
  const edition = townsman.dice.pick([epic, supreme]);
  for (let draws = 0; draws < 10; draws++) edition.draw(townsman);
});

townShare("treasuries", ({ folk }) => {
  const winners = folk.filter(({ role }) => role.serverId === HOME_SERVER).slice(-3);
  for (const edition of [epic, supreme]) {
    // Winners 0, 1 and 2 get the prizes at 3, 5 and 7, so with three winners each plan needs at
    // least eight prizes in its table. Calling award directly skips the dice and the misses.
    for (const [index, winner] of winners.entries()) edition.award(winner, edition.prizes[3 + 2 * index]!);
  }
});

veteranShare("treasury", (player) => grant(player, [orders(60)]));
