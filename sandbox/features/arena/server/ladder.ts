// The ladder: placement battles, and weekly seasons in which all who are enrolled in a dan form one group.
import { ItemPreConditionEnum } from "../../../../src/config/openEnums.ts";
import { CronHelper } from "../../../../src/framework/time/CronHelper.ts";
import { ladderArenaCommands as commands } from "../../../../src/net/commands/arena.ts";
import {
  battleDataOf,
  briefOf,
  Deed,
  did,
  errorCodes,
  every,
  figureOf,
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
  push,
  Reason,
  refuse,
  routine,
  rowOf,
  rowsOf,
  serve,
  type Town,
  take,
  townEvery,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { RUNG } from "../../../tables/world/items/currencies.ts";
import { precondition } from "../../shop/server/sale.ts";
import { challenge, duel } from "../duel.ts";
import { SEASON, SEASON_LETTER, TOP_DAN } from "../rows/ladder.ts";
import { stakes } from "../stakes.ts";
import { knightRounds } from "./funds.ts";

/**
 * This is only the type side. The value comes from the playerPart call below, which registers the
 * class under the same name, so the two must be renamed together.
 */
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly ladder: Ladder;
  }
}

const FIRST_SCORE = 1000;
const PLACEMENT_OPPONENTS = 5;
const RECORDS = 20;
const RANKED = 100;
/** How far each placement battle that is won lifts above the lowest dan. */
const DANS_A_WIN = 0.6;

const Refused = errorCodes({
  placementOver: ["定级赛已经打完了", "定級賽已經打完了", "Your placement battles are over"],
  notPlaced: ["请先打完定级赛", "請先打完定級賽", "Finish your placement battles first"],
  notInSeason: ["你没有参加本赛季", "你沒有參加本賽季", "You aren't in this season"],
  notAnOpponent: ["这位不是你的对手", "這位不是你的對手", "That is none of your opponents"],
  challengedToday: ["今天已经挑战过了", "今天已經挑戰過了", "Already challenged today"],
  noMoreLadderTickets: ["今天的门票卖完了", "今天的門票賣完了", "No more tickets are sold today"],
});

/**
 * One fight as its owner sees it. The same fight is kept twice, once with each side, with `win`,
 * `defended` and the two changes swapped; `change` is what moved the owner's own score.
 */
interface Fight {
  playerId: number;
  win: boolean;
  defended: boolean;
  change: number;
  targetChange: number;
  date: number;
}

class Ladder extends PlayerPart {
  /**
   * Stays undefined until the last placement battle has been fought.
   */
  placedAt: number | undefined = undefined;
  /**
   * 0 means not yet placed. Placement, enrolling, the ranking and the stakes of a fight test for
   * it, so a placed player must have at least 1.
   */
  dan = 0;
  score = FIRST_SCORE;
  /** Own challenges, of the placement or of the season. */
  fights = 0;
  wins = 0;
  /**
   * Membership of the present season's group. A sign-up goes to `nextEnrolled` and is turned into
   * this one when a season begins.
   */
  enrolled = false;
  nextEnrolled = false;
  lastRank = 0;
  /**
   * Role ids already challenged. The list is emptied daily for the enrolled, but during the
   * placement it lasts until the placement is over.
   */
  challenged: number[] = [];
  /**
   * It also serves as the index of the next row of LadderArenaShop to be sold.
   */
  boughtToday = 0;
  /** The newest first. */
  records: Fight[] = [];

  /**
   * Moves the score and keeps the record in one step, so the two can't drift apart. The new record
   * goes in front and the oldest beyond RECORDS drops out.
   */
  note(fight: Omit<Fight, "date">): void {
    this.score += fight.change;
    this.records = [{ ...fight, date: this.player.clock.date() }, ...this.records].slice(0, RECORDS);
  }

  /**
   * Leaves score, dan and records alone; whoever needs a new score sets it himself.
   */
  startAfresh(): void {
    this.fights = this.wins = 0;
    this.challenged = [];
  }

  /**
   * Tops up to the daily limit instead of adding to it: with a limit of 5 and 2 tickets held, 3
   * are granted. Whoever holds more than the limit keeps them and gets none. Townsfolk fight
   * without tickets.
   */
  refillTickets(): void {
    const { ladderArenaChallengeItem: ticket, ladderArenaChallengeLimit: limit } = globalParam();
    const lacking = limit - Number(this.player.backpack.count(ticket));
    if (lacking > 0 && !this.player.isTownsman)
      grantQuietly(this.player, [item(ticket, lacking)], Reason.LADDER_ARENA_DAILY);
  }
}
playerPart("ladder", Ladder);

/**
 * A season runs while its next end comes before its next beginning. With a start on Monday and an
 * end on Sunday, Wednesday finds Sunday first and is inside; after Sunday's end the coming Monday
 * is nearer, so it is outside. Where neither time is found, both are Infinity and the season
 * counts as closed.
 */
function isSeasonRunning({ clock }: Town): boolean {
  const next = (schedule: string): number => CronHelper.getCronTaskNextTime(clock.date(), schedule) ?? Infinity;
  return rowsOf("LadderSeason").some(({ beginCorn, endCorn }) => next(endCorn) < next(beginCorn));
}

/**
 * The lower role id settles a tie in dan and score, so that ranks don't depend on the order in
 * which players are listed.
 */
const bestFirst = (a: Player, b: Player): number =>
  b.ladder.dan - a.ladder.dan || b.ladder.score - a.ladder.score || a.role.id - b.role.id;

/**
 * Best first, and with the player himself in it if he is enrolled; callers who look for opponents
 * must leave him out. The filter makes a new array, so sorting it doesn't disturb the town's own
 * list.
 */
const groupOf = ({ town, ladder: { dan } }: Player): Player[] =>
  town.everybody.filter(({ ladder }) => ladder.enrolled && ladder.dan === dan).sort(bestFirst);

const entryOf = (player: Player) => ({ player: briefOf(player), score: player.ladder.score, dan: player.ladder.dan });

// Fights

/** A placement battle costs the defender nothing. */
function score(attacker: Player, defender: Player, win: boolean) {
  const [winner, loser] = win ? [attacker, defender] : [defender, attacker];
  // The winner's score goes first, whoever attacked. At 1000 against 1000 the winner gains 16 and
  // the loser loses 16; a winner at 1000 against 1200 gains 24, one at 1200 against 1000 gains 8.
  const { gain, loss } = stakes(winner.ladder.score, loser.ladder.score);
  const [change, theirs] = win ? [gain, loss] : [loss, gain];
  // An attacker without a dan is still in his placement, so a defender who wins it gains nothing
  // either. He gets a record all the same, with a change of 0.
  const targetChange = attacker.ladder.dan > 0 ? theirs : 0;
  attacker.ladder.note({ playerId: defender.role.id, win, defended: false, change, targetChange });
  defender.ladder.note({
    playerId: attacker.role.id,
    win: !win,
    defended: true,
    change: targetChange,
    targetChange: change,
  });
  return { win, change, targetChange, score: attacker.ladder.score, targetScore: defender.ladder.score };
}

/** Against the one with that id or, without one, against any who hasn't been challenged. */
function fight(player: Player, opponents: Player[], id?: bigint) {
  const { ladder } = player;
  const others = opponents.filter((found) => found !== player);
  const picked = id === undefined ? others : others.filter(({ role }) => role.id === Number(id));
  if (picked.length === 0) refuse(Refused.notAnOpponent);
  // Checked after the test above, so that a wrong id and a repeated challenge get different
  // answers. In the placement the challenged are already missing from `opponents`, so there a
  // repeat is answered as not an opponent.
  const fresh = picked.filter(({ role }) => !ladder.challenged.includes(role.id));
  if (fresh.length === 0) refuse(Refused.challengedToday);

  // With an id at most one candidate is left, so the dice decide only when no id was given.
  const target = player.dice.pick(fresh);
  const { win, battlePlayerResult } = challenge(player, target);
  ladder.challenged.push(target.role.id);
  // Counted whether won or lost. The placement reads both counters right after this function
  // returns.
  ladder.fights++;
  if (win) ladder.wins++;
  did(player, Deed.JOIN_ADVERSARIAL);
  // Without a reason: the fight's own pop-up shows it.
  grant(player, globalParam().ladderArenaBattleReward);
  return { ...score(player, target, win), battlePlayerResult };
}

// The placement

function placementOpponents({ town, role, ladder }: Player): Player[] {
  if (ladder.dan > 0) refuse(Refused.placementOver);
  const distance = (found: Player): number => Math.abs(found.role.level - role.level);
  const fresh = town.folk.filter((found) => !ladder.challenged.includes(found.role.id));
  // The nearest in level, above or below. The list is worked out anew for each call, and a chosen
  // id must be in it at the moment of the fight, not just when it was shown.
  return fresh.sort((a, b) => distance(a) - distance(b)).slice(0, PLACEMENT_OPPONENTS);
}

function fightForPlace(player: Player, id?: bigint) {
  const { ladder } = player;
  const result = fight(player, placementOpponents(player), id);
  // `fight` has already counted this battle, so the one that reaches the limit falls through and
  // settles the dan.
  if (ladder.fights < globalParam().ladderArenaMaxDecide) return result;
  // Rounded down: no win gives dan 1, 3 wins give 1 + 1 = 2, and 5 wins give 1 + 3 = 4.
  ladder.dan = 1 + Math.floor(ladder.wins * DANS_A_WIN);
  ladder.placedAt = player.clock.date();
  // Must follow the line that sets the dan, since it clears the wins which that line reads. The
  // score won or lost in the placement stays.
  ladder.startAfresh();
  knightRounds.announce(player);
  return result;
}

serve(commands[12], (player) => ({ matchList: placementOpponents(player).map(entryOf) }));
serve(commands[13], (player, { value }) => fightForPlace(player, value));
serve(commands[14], (player) => fightForPlace(player));

// The season

function fightInGroup(player: Player, id?: bigint) {
  if (!player.ladder.enrolled || !isSeasonRunning(player.town)) refuse(Refused.notInSeason);
  take(player, [item(globalParam().ladderArenaChallengeItem)]);
  return fight(player, groupOf(player), id);
}

serve(commands[1], ({ ladder, town }) => {
  const { dan, score, enrolled, nextEnrolled, lastRank, fights } = ladder;
  const openStatus = isSeasonRunning(town) ? 1 : 0;
  return { openStatus, decided: dan > 0, enrolled, nextEnrolled, challengeCount: fights, score, dan, lastRank };
});

serve(commands[2], (player, { value }) => fightInGroup(player, value));
serve(commands[11], (player) => fightInGroup(player));

serve(commands[3], (player) => {
  // indexOf gives -1 for a player who isn't enrolled, so his `selfRank` below becomes 0.
  const group = groupOf(player);
  return {
    matchList: group.map(entryOf),
    selfRank: group.indexOf(player) + 1,
    challenges: player.ladder.challenged.map(BigInt),
  };
});

serve(commands[4], ({ ladder }) => {
  if (ladder.dan === 0) refuse(Refused.notPlaced);
  // Takes effect when the next season begins, even if one is running now. Asking twice changes
  // nothing.
  ladder.nextEnrolled = true;
  return { value: true };
});

serve(commands[15], ({ ladder }) => ({ buyCount: ladder.boughtToday }));

serve(commands[6], (player, { value: count }) => {
  const { ladder } = player;
  // Each row is one ticket with its own price, sold in table order. After 2 bought today, a count
  // of 3 takes the rows with index 2, 3 and 4; if fewer are left, the whole purchase is refused.
  const offers = rowsOf("LadderArenaShop").slice(ladder.boughtToday, ladder.boughtToday + count);
  // The first test is needed because a count of 0 or less yields no offers, and the second test
  // alone would let that through.
  if (count < 1 || offers.length < count) refuse(Refused.noMoreLadderTickets);
  take(
    player,
    offers.map(({ consume }) => consume),
  );
  grantQuietly(
    player,
    offers.map(({ obtain }) => obtain),
    Reason.LADDER_ARENA_BUY,
  );
  ladder.boughtToday += count;
  return { value: true };
});

serve(commands[5], (player) => ({
  infoList: player.ladder.records.map(({ playerId, win, defended, change, targetChange, date }) => ({
    target: briefOf(other(player, playerId)),
    win,
    challengeFlag: defended,
    changeScore: change,
    targetChangeScore: targetChange,
    createTime: BigInt(date),
  })),
}));

serve(commands[7], ({ town }) => {
  // One ranking across the dans, with those still unplaced left out; enrolment doesn't matter
  // here.
  const best = town.everybody
    .filter(({ ladder }) => ladder.dan > 0)
    .sort(bestFirst)
    .slice(0, RANKED);
  return {
    ranks: best.map((found, index) => ({ player: briefOf(found), rank: index + 1, dan: found.ladder.dan })),
    top3: best.slice(0, 3).map((found) => ({ briefPlayer: briefOf(found), figureInfo: figureOf(found) })),
  };
});

precondition(ItemPreConditionEnum.LADDER_DAN, ({ ladder }, dan) => ladder.dan >= Number(dan));

// The calendar

const firesNow = ({ clock }: Town, schedule: "beginCorn" | "endCorn"): boolean =>
  rowsOf("LadderSeason").some(
    (row) => CronHelper.getCronTaskNextTime(clock.date() - MINUTE, row[schedule]) === clock.date(),
  );

every("day", ({ ladder }) => {
  ladder.boughtToday = 0;
  // Those not enrolled keep their list of challenged, so a placement spread over several days
  // doesn't meet the same opponent twice.
  if (!ladder.enrolled) return;
  ladder.challenged = [];
  ladder.refillTickets();
});

townEvery(SEASON.begins, (town) => {
  // SEASON only sets when to look; the rows of LadderSeason decide. The check searches from a
  // minute ago, so that a time equal to now can be found as the next one, and it needs the clock
  // to stand exactly on it.
  if (!firesNow(town, "beginCorn")) return;
  for (const player of town.players.all) {
    const { ladder } = player;
    // Townsfolk need no sign-up: they are enrolled already and just draw a new score, which
    // spreads the group out again.
    if (player.isTownsman) ladder.score = townsmansScore(player);
    else if (ladder.nextEnrolled) {
      // The score starts over but the dan is kept, as it decides the group.
      Object.assign(ladder, { enrolled: true, nextEnrolled: false, score: FIRST_SCORE });
      ladder.startAfresh();
      ladder.refillTickets();
    }
    push(player, commands[9], {});
  }
});

/** Townsfolk keep their dans and stay enrolled, so that no group runs empty. */
townEvery(SEASON.ends, (town) => {
  if (!firesNow(town, "endCorn")) return;
  const people = town.players.all.filter(({ isTownsman, ladder }) => !isTownsman && ladder.enrolled);
  // The ranks are settled for everyone before the loop below changes anything. Moving a player to
  // another dan or ending his enrolment changes what groupOf returns, and would shift the ranks of
  // those after him. Townsfolk count in the ranks, though they aren't in `people`.
  const standings = people.map((player) => ({ player, rank: groupOf(player).indexOf(player) + 1 }));
  for (const { player, rank } of standings) {
    const { ladder } = player;
    const { topDan, upRank, downRank, rewards } = rowOf("LadderCrossArena", ladder.dan);
    // With an upRank of 3 and a downRank of 10, rank 3 rises, ranks 4 to 10 stay and rank 11
    // falls. In the top dan nobody moves.
    if (!topDan && rank <= upRank) ladder.dan++;
    else if (!topDan && rank > downRank) ladder.dan--;
    ladder.enrolled = false;
    ladder.lastRank = rank;
    // The rewards were read before the dan changed, so they belong to the dan in which the season
    // was played.
    player.mails.send({
      configId: SEASON_LETTER,
      contentParam: [{ paramEnum: "REPLACE", param: String(rank) }],
      propParams: new Map(rewards.map(({ itemId, itemCount }) => [itemId, Number(itemCount)])),
    });
  }
  for (const player of town.connected) push(player, commands[10], {});
});

// The others

const danAt = (level: number): number => Math.min(TOP_DAN, Math.ceil((level * TOP_DAN) / 100));
/**
 * Spread around FIRST_SCORE, from 940 up to about 1120, so that a new group already has an order.
 */
const townsmansScore = ({ dice }: Player): number => FIRST_SCORE + dice.int(-60, 120);

townsmanShare("ladder", (townsman) => {
  Object.assign(townsman.ladder, { dan: danAt(townsman.role.level), score: townsmansScore(townsman), enrolled: true });
});

routine("ladder", 7 * MINUTE, (townsman) => {
  const rivals = groupOf(townsman).filter((found) => found !== townsman);
  if (rivals.length === 0 || !isSeasonRunning(townsman.town)) return;
  const target = townsman.dice.pick(rivals);
  // Goes past `fight`, so no ticket, counter or reward is involved and only scores and records
  // change. The target may be a real player, who then finds the fight among his records as a
  // defence.
  score(townsman, target, duel(battleDataOf(townsman), battleDataOf(target), townsman.dice.int(1, 2 ** 30)).win);
});

veteranShare("ladder", (player) => {
  const { ladder, role, clock, town } = player;
  const now = clock.date();
  const isRunning = isSeasonRunning(town);
  // The townsfolk of his own level are no match for him.
  Object.assign(ladder, { placedAt: now, dan: danAt(role.level) + 1, score: FIRST_SCORE + 45, lastRank: 2 });
  // Either in the running season or signed up for the next, never both.
  Object.assign(ladder, { enrolled: isRunning, nextEnrolled: !isRunning });
  ladder.refillTickets();
  grant(player, [item(RUNG, 1200)]);
  // Works only after the dan is set above, since that picks the group. Townsfolk stay enrolled
  // between seasons, so rivals can be found then too.
  const rivals = groupOf(player).filter((found) => found !== player);
  // Written straight into the list rather than through `note`, which would move the score with
  // each record.
  ladder.records = rivals.slice(0, 6).map((rival, n) => {
    // For n from 0 to 5 this gives 15, -14, 17, 18, -14 and 20; `win` follows from the sign.
    const change = n % 3 === 1 ? -14 : 15 + n;
    // Each record is older than the one before, as the list must have the newest first: 1 hour ago
    // for n = 0, 6 hours and 7 minutes for n = 1.
    const date = now - (1 + 5 * n) * HOUR - 7 * n * MINUTE;
    return { playerId: rival.role.id, win: change > 0, defended: n % 2 === 1, change, targetChange: -change, date };
  });
});
