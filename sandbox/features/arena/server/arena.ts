/*
 * Runs the arena: a challenge takes a ticket, fights the duel at once and leaves the outcome in
 * unsettled. The completion command, or else the next challenge, settles it, which pays the reward
 * and moves the scores of both sides. Ranks aren't stored but sorted anew from the scores of
 * everybody in town who has fought. Townsfolk attack through a routine that scores at once,
 * without ticket or reward. A daily reset reopens the sale of challenges, and letters with the
 * rank rewards go out at 23:30.
 */
import { GeneralItemId as Id, PrivilegeEnum } from "../../../../src/config/enums.ts";
import {
  Arena_Buy_CMD,
  Arena_Challenge_CMD,
  Arena_Complete_CMD,
  Arena_Info_CMD,
  Arena_Match_CMD,
  Arena_Record_CMD,
} from "../../../../src/net/commands/arena.ts";
import { Battle_BattleCompetition_SubCMD, Battle_BattlePkSelf_SubCMD } from "../../../../src/net/commands/battle.ts";
import type { ArenaCompleteResult } from "../../../../src/net/messages/arena.ts";
import {
  battleDataOf,
  briefOf,
  Deed,
  did,
  errorCodes,
  every,
  globalParam,
  grant,
  grantQuietly,
  HOUR,
  item,
  MINUTE,
  other,
  type Player,
  PlayerPart,
  playerPart,
  Reason,
  recovers,
  refuse,
  routine,
  rowsOf,
  serve,
  startingItems,
  type Town,
  take,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { boardOf, boards } from "../../rank/boards.ts";
import { challenge, duel } from "../duel.ts";
import { Period, settlementLetter } from "../rows/arena.ts";
import { stakes } from "../stakes.ts";

/**
 * Gives the type checker the part that playerPart adds under the same name below.
 */
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly arena: Arena;
  }
}

const FIRST_SCORE = 1000;
const TICKETS = 3;
const TOP = 50;
const OPPONENTS = 4;
/** Opponents are drawn from so many of the nearest scores. */
const NEARBY = 12;
const RECORDS = 20;
const SUNDAY = 0;

const Refused = errorCodes({
  noMoreTickets: ["今天的挑战书卖完了", "今天的挑戰書賣完了", "No more challenges are sold today"],
  noFight: ["没有等待结算的战斗", "沒有等待結算的戰鬥", "No fight is waiting to be settled"],
  ownShadow: ["不能挑战自己", "不能挑戰自己", "You can't challenge yourself"],
});

/**
 * What the arena keeps for one player, townsfolk included. His score starts at 1000 but doesn't
 * count in the standings until isRanked is set.
 */
class Arena extends PlayerPart {
  score = FIRST_SCORE;
  /** From the first fight on. */
  isRanked = false;
  boughtToday = 0;
  /** The newest first. */
  records: { playerId: number; change: number; date: number }[] = [];
  /** Fought, and being watched. */
  unsettled: { targetId: number; win: boolean } | undefined = undefined;

  /**
   * Both sides of a fight get a note, each naming the other. The change is signed, so a loss has
   * to come in as a negative number. Past 20 records the oldest drops out.
   */
  note(opponent: Player, change: number): void {
    this.score += change;
    this.isRanked = true;
    const record = { playerId: opponent.role.id, change, date: this.player.clock.date() };
    this.records = [record, ...this.records].slice(0, RECORDS);
  }
}
playerPart("arena", Arena);

/** The best first; of two equals the older role. */
const standings = (town: Town): Player[] =>
  town.everybody
    .filter(({ arena }) => arena.isRanked)
    .sort((a, b) => b.arena.score - a.arena.score || a.role.id - b.role.id);

/**
 * Gives 0 for somebody who hasn't fought yet, since indexOf then finds nothing and returns -1.
 */
const rankOf = (player: Player): number => standings(player.town).indexOf(player) + 1;

/**
 * Up to twelve ranked others, the closest score first. At equal distance the one higher in the
 * standings comes first, because the sort is stable.
 */
function nearby(player: Player): Player[] {
  const distance = ({ arena }: Player): number => Math.abs(arena.score - player.arena.score);
  const others = standings(player.town).filter((found) => found !== player);
  return others.sort((a, b) => distance(a) - distance(b)).slice(0, NEARBY);
}

/**
 * Books a fight for both sides. The stakes are worked out from the scores before the fight, so
 * they must be read before the first note changes one. The answer is told from the attacker's
 * side: if he lost, change is the loss and targetChange the defender's gain.
 */
function score(attacker: Player, defender: Player, win: boolean): ArenaCompleteResult {
  const [winner, loser] = win ? [attacker, defender] : [defender, attacker];
  const { gain, loss } = stakes(winner.arena.score, loser.arena.score);
  winner.arena.note(loser, gain);
  loser.arena.note(winner, loss);
  const [change, targetChange] = win ? [gain, loss] : [loss, gain];
  const scores = { score: attacker.arena.score, targetScore: defender.arena.score };
  return { ...scores, win, change, targetChange, player: briefOf(defender) };
}

/**
 * The fight is cleared before anything is paid, so a second call finds none and is refused. The
 * win comes from what the challenge stored.
 */
function settle(player: Player): ArenaCompleteResult {
  const { targetId, win } = player.arena.unsettled ?? refuse(Refused.noFight);
  player.arena.unsettled = undefined;
  // Without a reason: the fight's own pop-up shows it.
  grant(player, globalParam().arenaBattleReward);
  did(player, Deed.ARENA);
  return score(player, other(player, targetId), win);
}

serve(Arena_Info_CMD, (player) => {
  const best = standings(player.town).slice(0, TOP);
  const top = best.map((found, index) => ({ rank: index + 1, score: found.arena.score, player: briefOf(found) }));
  return { rank: rankOf(player), score: player.arena.score, buyCount: player.arena.boughtToday, top };
});

// Draws up to four of the twelve nearest and shows them with the highest score first. With few
// ranked players the list is shorter.
serve(Arena_Match_CMD, (player) => {
  const drawn = player.dice.some(nearby(player), OPPONENTS).sort((a, b) => b.arena.score - a.arena.score);
  return { matchList: drawn.map((found) => ({ score: found.arena.score, player: briefOf(found) })) };
});

// The slice starts where today's purchases ended: after two, the next two cost 30 and 50 diamonds.
// After eight, a wish for three finds two prices and is refused before anything is taken. The
// check of count also keeps out zero and negative numbers.
serve(Arena_Buy_CMD, (player, { value: count }) => {
  const { arena } = player;
  const prices = rowsOf("ArenaShop").slice(arena.boughtToday, arena.boughtToday + count);
  if (count < 1 || prices.length < count) refuse(Refused.noMoreTickets);
  for (const { consume } of prices) take(player, [consume]);
  arena.boughtToday += count;
  grantQuietly(player, [item(Id.CHALLENGE, count)], Reason.ARENA_BUY);
});

// The order matters. Both refusals come before the older fight is touched, and that fight is
// settled before the new one overwrites it, or its result would be lost.
serve(Arena_Challenge_CMD, (player, { value: id }) => {
  const target = other(player, id);
  if (target === player) refuse(Refused.ownShadow);
  take(player, [item(Id.CHALLENGE)]);
  // To walk away from a fight doesn't undo it.
  if (player.arena.unsettled) settle(player);
  const { win, battlePlayerResult } = challenge(player, target);
  player.arena.unsettled = { targetId: target.role.id, win };
  return { win, battlePlayerResult };
});

/** Who has won is the duel's to say, not the client's. */
serve(Arena_Complete_CMD, (player, { targetId }) =>
  player.arena.unsettled?.targetId === Number(targetId) ? settle(player) : refuse(Refused.noFight),
);

// Records hold the opponent's id alone, so his brief is made at the time of asking and not at the
// time of the fight.
serve(Arena_Record_CMD, (player) => ({
  infoList: player.arena.records.map(({ playerId, change, date }) => ({
    player: briefOf(other(player, playerId)),
    changeScore: change,
    createTime: BigInt(date),
  })),
}));

// Neither of these takes a ticket or sets unsettled, so no score can follow from them. The result
// of the challenge is dropped.
serve(Battle_BattleCompetition_SubCMD, (player, { value: id }) => void challenge(player, other(player, id)));
serve(Battle_BattlePkSelf_SubCMD, (player) => void challenge(player, player));

// Whoever hasn't fought counts as 0 here, not with the 1000 he starts from.
boards.arena = (viewer, among) => boardOf(viewer, among, ({ arena }) => (arena.isRanked ? arena.score : 0));

// Tickets

startingItems([item(Id.CHALLENGE, TICKETS)]);
// Privileges raise the limit up to which tickets grow back, on top of the three that everybody
// has.
recovers(Id.CHALLENGE, ({ privileges }, { seconds }) => ({
  limit: TICKETS + privileges.sum(PrivilegeEnum.CHALLENGE_LIMIT),
  seconds,
}));

// The calendar

every("day", ({ arena }) => {
  // The next purchase starts again at the first price.
  arena.boughtToday = 0;
});

// The rank is read once, so both Sunday letters name the same one. At rank 5 the band from 4 to 10
// applies: 100 diamonds for the day, and on Sunday a second letter with 500 for the week. A rank
// beyond the last band gets no letter.
every("23:30", (player) => {
  if (player.isTownsman || !player.arena.isRanked) return;
  const rank = rankOf(player);
  const endsWeek = new Date(player.clock.date()).getDay() === SUNDAY;
  for (const period of endsWeek ? [Period.DAY, Period.WEEK] : [Period.DAY]) {
    const band = rowsOf("ArenaRankReward").find(({ type, min, max }) => type === period && min <= rank && rank <= max);
    if (!band) continue;
    player.mails.send({
      configId: settlementLetter[period],
      contentParam: [{ paramEnum: "REPLACE", param: String(rank) }],
      propParams: new Map(band.reward.map(({ itemId, itemCount }) => [itemId, Number(itemCount)])),
    });
  }
});

// The others

townsmanShare("arena", ({ arena, role, dice }) => {
  arena.isRanked = true;
  arena.score = FIRST_SCORE - 80 + 8 * role.level + dice.int(0, 20);
});

/** A person of about his score is more fun to attack than a neighbour. */
routine("arena", 5 * MINUTE, (townsman) => {
  // The list is sorted by distance, so find returns the closest real player among the twelve.
  // Without one, any of them may be drawn.
  const rivals = nearby(townsman);
  const target = rivals.find(({ isTownsman }) => !isTownsman) ?? townsman.dice.pick(rivals);
  score(townsman, target, duel(battleDataOf(townsman), battleDataOf(target), townsman.dice.int(1, 2 ** 30)).win);
});

// A townsman eight levels up has 1000 - 80 + 8 * (level + 8) plus a draw from 0 to 20. With 10 for
// the draw that comes to the score set here: 1074 at level 10.
veteranShare("arena", (player) => {
  const { arena, role, clock } = player;
  arena.isRanked = true;
  // He is as strong as townsfolk eight levels above him, and has their score.
  arena.score = FIRST_SCORE + 8 * role.level - 6;
  // Change and age of each past fight, the youngest first as records demands. The score above is
  // set by itself and not summed from these. Each entry needs a rival of its own, so at least
  // seven others must be ranked before this runs.
  const past = [
    [18, 20 * MINUTE],
    [-14, 3 * HOUR],
    [16, 5 * HOUR],
    [15, 26 * HOUR],
    [-17, 30 * HOUR],
    [19, 50 * HOUR],
    [14, 75 * HOUR],
  ] as const;
  const rivals = nearby(player);
  arena.records = past.map(([change, age], n) => ({ playerId: rivals[n]!.role.id, change, date: clock.date() - age }));
});
