/** Friendships, which always have two sides, with their applications, daily coins and black lists. */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import * as commands from "../../../src/net/commands/friends.ts";
import type { FriendPlayerDto } from "../../../src/net/messages/friends.ts";
import {
  briefOf,
  briefStateOf,
  Deed,
  did,
  ErrorCode,
  errorCodes,
  every,
  grant,
  item,
  MINUTE,
  other,
  type Player,
  PlayerPart,
  perform,
  playerPart,
  push,
  pushAfter,
  Reason,
  refuse,
  routine,
  SECOND,
  serve,
  veteranShare,
} from "../../server/index.ts";
import { neighboursOf } from "../rank/boards.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly friends: Friends;
  }
}

/**
 * Holds for both sides of a friendship. `mustBeFreeFor` enforces it; `befriend` itself doesn't
 * look.
 */
const MOST_FRIENDS = 30;
export const COINS_A_GIFT = 500;
const LIST_LENGTH = 10;
/** Townsfolk stop applying to somebody who leaves so many waiting. */
const PATIENCE = 3;

export const FriendError = errorCodes({
  notFriends: ["你们还不是好友", "你們還不是好友", "You aren't friends yet."],
  theirListFull: ["对方的好友已满", "對方的好友已滿", "They have no room for more friends."],
  appliedAlready: ["已经申请过了，请耐心等待", "已經申請過了，請耐心等待", "You have asked already. Give them time."],
  theyAskedFirst: [
    "对方已向你申请，请查看申请列表",
    "對方已向你申請，請查看申請列表",
    "They asked first: see your requests.",
  ],
  applicationGone: ["申请已失效", "申請已失效", "That request is gone."],
  givenToday: ["今天已经赠送过了", "今天已經贈送過了", "You have given today already."],
  otherServer: ["对方不在本服", "對方不在本服", "They live on another server."],
});

interface Bond {
  /**
   * The same number on both sides, while the gifts are counted for each side apart.
   */
  friendship: number;
  /** Gifts of this friend that wait to be taken. */
  gifts: number;
}

class Friends extends PlayerPart {
  /**
   * By the friend's id. An entry here has its twin in the friend's own map, so additions and
   * removals must go through `befriend` and `part`.
   */
  bonds = new Map<number, Bond>();
  /**
   * Those who asked this player and wait for his answer; what he asked of others stands with them.
   */
  applicants = new Set<number>();
  blackList = new Set<number>();
  /** Outlasts a friendship, or ending and renewing one would allow a second gift. */
  givenToday = new Set<number>();

  /** The closest first. */
  ids(): number[] {
    // Sorts a copy, so the map keeps its order, and equally close friends stay in the order in
    // which they were added.
    return [...this.bonds].sort(([, a], [, b]) => b.friendship - a.friendship).map(([id]) => id);
  }
  has(id: number): boolean {
    return this.bonds.has(id);
  }
  blocks(id: number): boolean {
    return this.blackList.has(id);
  }
}
playerPart("friends", Friends);

/**
 * Also serves as the check that the two are friends, since it refuses when there is no bond.
 */
const bondWith = (player: Player, friend: Player): Bond =>
  player.friends.bonds.get(friend.id) ?? refuse(FriendError.notFriends);

const friendsOf = (player: Player): Player[] => player.friends.ids().map((id) => other(player, id));
/**
 * One side's black list is enough to keep both apart.
 */
const areAtOdds = (a: Player, b: Player): boolean => a.friends.blocks(b.id) || b.friends.blocks(a.id);
const onWire = (ids: Iterable<number>): bigint[] => Array.from(ids, BigInt);
const DONE = { value: true };

/**
 * The friendship as `player` sees it: the coins are those waiting for him, so 2 gifts show as
 * 1000. A message about it must name its receiver first.
 */
function recordOf(player: Player, friend: Player): FriendPlayerDto {
  const { friendship, gifts } = bondWith(player, friend);
  return { statePlayerResult: briefStateOf(friend), friendship, tempCoinCount: gifts * COINS_A_GIFT };
}

function somebodyElse(player: Player, id: bigint): Player {
  const found = other(player, id);
  if (found === player) refuse(ErrorCode.failed);
  return found.role.serverId === player.role.serverId ? found : refuse(FriendError.otherServer);
}

/**
 * Replaces a bond that exists, with its friendship and waiting gifts, so callers have to make sure
 * first that there is none.
 */
export function befriend(a: Player, b: Player, friendship = 0): void {
  a.friends.bonds.set(b.id, { friendship, gifts: 0 });
  b.friends.bonds.set(a.id, { friendship, gifts: 0 });
}

/**
 * Asked both when applying and when accepting, because in between either list may have filled up
 * or one may have blocked the other.
 */
function mustBeFreeFor(player: Player, wanted: Player): void {
  if (player.friends.has(wanted.id)) refuse(ErrorCode.friendsAlready);
  if (areAtOdds(player, wanted)) refuse(ErrorCode.blocked);
  if (player.friends.bonds.size >= MOST_FRIENDS) refuse(ErrorCode.friendsFull);
  if (wanted.friends.bonds.size >= MOST_FRIENDS) refuse(FriendError.theirListFull);
}

function part(player: Player, friend: Player): void {
  // Deleting a bond that isn't there does nothing, so blacklisting a stranger may come through
  // here too. Both are told all the same.
  player.friends.bonds.delete(friend.id);
  friend.friends.bonds.delete(player.id);
  pushAfter(player, commands.Friend_FriendRemovePush_SubCMD, { value: BigInt(friend.id) });
  push(friend, commands.Friend_FriendRemovePush_SubCMD, { value: BigInt(player.id) });
}

function give(player: Player, friend: Player): void {
  // Looked up first, so that a stranger is refused before the day's gift is marked as given.
  const theirs = bondWith(friend, player);
  if (player.friends.givenToday.has(friend.id)) refuse(FriendError.givenToday);
  player.friends.givenToday.add(friend.id);
  theirs.gifts++;
  // Raises both sides to the same number: 4 and 4 become 5 and 5. The gift itself is counted on
  // the friend's side alone.
  bondWith(player, friend).friendship = ++theirs.friendship;
  did(player, Deed.FRIEND_GIVE);
  push(friend, commands.Friend_FriendCoinPush_SubCMD, recordOf(friend, player));
}

function receive(player: Player, givers: readonly Player[], reason: Reason): void {
  let gifts = 0;
  for (const giver of givers) {
    const bond = bondWith(player, giver);
    gifts += bond.gifts;
    // Emptied as it is counted, so a gift can't be taken twice. The sum is granted at once: 2
    // gifts from one friend and 1 from another make 1500 coins.
    bond.gifts = 0;
  }
  if (gifts > 0) grant(player, [item(Id.COIN, gifts * COINS_A_GIFT)], reason);
}

// Clears just the marks of having given. Gifts not yet taken remain and add up over the days.
every("day", ({ friends }) => friends.givenToday.clear());

serve(commands.Friend_Info_SubCMD, (player) => ({
  friendPlayers: friendsOf(player).map((friend) => recordOf(player, friend)),
  applyIds: onWire(player.friends.applicants),
  blackIds: onWire(player.friends.blackList),
  giveIds: onWire(player.friends.givenToday),
}));

serve(commands.Friend_GiveCoin_SubCMD, (player, { value }) => {
  give(player, other(player, value));
  return DONE;
});

serve(commands.Friend_ReceiveCoin_SubCMD, (player, { value }) => {
  const giver = other(player, value);
  // `receive` would pass over a missing gift in silence, so a single claim is checked here.
  if (bondWith(player, giver).gifts === 0) refuse(ErrorCode.notClaimable);
  receive(player, [giver], Reason.FRIEND_ICON_RECEIVE);
  return DONE;
});

serve(commands.Friend_CoinOneKey_SubCMD, (player) => {
  const friends = friendsOf(player);
  // Both lists are made before anything changes; after `receive` the givers could no longer be
  // told by their gifts.
  const givers = friends.filter((friend) => bondWith(player, friend).gifts > 0);
  const forgotten = friends.filter(({ id }) => !player.friends.givenToday.has(id));
  // Refused when there is nothing to do on either side, which includes having no friends.
  if (givers.length + forgotten.length === 0) refuse(FriendError.givenToday);
  receive(player, givers, Reason.FRIEND_ICON_ONE_KEY);
  for (const friend of forgotten) give(player, friend);
  // `receiveIds` names those whose gifts were taken just now, but `giveIds` everybody given to
  // today, earlier gifts included.
  return { receiveIds: givers.map(({ id }) => BigInt(id)), giveIds: onWire(player.friends.givenToday) };
});

const neighbours = (player: Player): Player[] => neighboursOf(player).filter((found) => found !== player);
const strangers = (player: Player): Player[] =>
  neighbours(player).filter((found) => !player.friends.has(found.id) && !areAtOdds(player, found));

/**
 * Sorts the array it is given, so callers must pass one of their own, as `strangers` makes.
 */
const nearestInLevel = ({ role }: Player, players: Player[]): Player[] =>
  players.sort((a, b) => Math.abs(a.role.level - role.level) - Math.abs(b.role.level - role.level));

serve(commands.Friend_Recommend_SubCMD, (player) => {
  // Ten are drawn from the twenty nearest in level, so asking again can bring other names.
  const equals = nearestInLevel(player, strangers(player)).slice(0, 2 * LIST_LENGTH);
  return { playerResults: player.dice.some(equals, LIST_LENGTH).map(briefStateOf) };
});

serve(commands.Friend_SearchPlayer_SubCMD, (player, { value }) => {
  const wanted = value.toLowerCase();
  const found = neighbours(player).filter(({ role }) => role.name.toLowerCase().includes(wanted));
  // The shorter the name, the more of it the search matched, so an exact match comes first.
  // Friends and blocked players are found as well.
  found.sort((a, b) => a.role.name.length - b.role.name.length);
  return { playerResults: found.slice(0, LIST_LENGTH).map(briefStateOf) };
});

serve(commands.Friend_AddApply_SubCMD, (player, { value }) => {
  const wanted = somebodyElse(player, value);
  mustBeFreeFor(player, wanted);
  // Without this, two players could each wait for the other's answer.
  if (player.friends.applicants.has(wanted.id)) refuse(FriendError.theyAskedFirst);
  if (wanted.friends.applicants.has(player.id)) refuse(FriendError.appliedAlready);
  wanted.friends.applicants.add(player.id);
  push(wanted, commands.Friend_FriendApplyPush_SubCMD, { value: BigInt(player.id) });
  if (wanted.isTownsman) {
    // A townsman answers by himself after 3 to 8 seconds. Things may have changed by then, so if
    // agreeing is refused he turns to declining.
    wanted.later(wanted.dice.int(3, 8) * SECOND, () => {
      const answer = (agree: boolean) =>
        void perform(wanted, commands.Friend_HandleApply_SubCMD, { playerId: BigInt(player.id), agree });
      if (!wanted.town.tryTo(() => answer(true))) answer(false);
    });
  }
  return DONE;
});

serve(commands.Friend_HandleApply_SubCMD, (player, { playerId, agree }) => {
  const applicant = other(player, playerId);
  // Checks and removes in one step, so an application can't be answered twice.
  if (!player.friends.applicants.delete(applicant.id)) refuse(FriendError.applicationGone);
  if (agree) {
    mustBeFreeFor(player, applicant);
    befriend(player, applicant);
  }
  // Follows `befriend`, because the record needs the new bond. It is the applicant's view, as the
  // message goes to him. On declining, the spread of `false` adds nothing.
  const result = { agree, playerId: BigInt(player.id), ...(agree && { friendPlayer: recordOf(applicant, player) }) };
  push(applicant, commands.Friend_FriendApplyResultPush_SubCMD, result);
  return DONE;
});

serve(commands.Friend_DeleteFriend_SubCMD, (player, { value }) => {
  const friend = other(player, value);
  // Just the check: `part` would accept two who aren't friends.
  bondWith(player, friend);
  part(player, friend);
  return DONE;
});

serve(commands.Friend_AddBlack_SubCMD, (player, { value }) => {
  const unwanted = somebodyElse(player, value);
  // The block is one-sided and remains until its owner lifts it, while the friendship ends for
  // both.
  player.friends.blackList.add(unwanted.id);
  part(player, unwanted);
  return DONE;
});

serve(commands.Friend_RemoveBlack_SubCMD, ({ friends }, { value }) => ({
  value: friends.blackList.delete(Number(value)),
}));
serve(commands.Friend_Report_SubCMD, () => DONE);
serve(commands.Friend_onlineFriends_SubCMD, (player) => ({
  playerResults: friendsOf(player).flatMap((friend) => (friend.online ? [briefOf(friend)] : [])),
}));

// At most one gift a turn for each connected person, so the coins trickle in. Givers who have
// given today are skipped, which keeps `give` from refusing.
routine("friend coins", MINUTE / 2, (townsman) => {
  for (const person of townsman.town.connected) {
    const givers = friendsOf(person).filter((friend) => friend.isTownsman && friend.online);
    const giver = givers.find(({ friends }) => !friends.givenToday.has(person.id));
    if (giver) give(giver, person);
  }
});

routine("friend applications", 4 * MINUTE, (townsman) => {
  const person = townsman.town.connected.find(
    (found) => found.friends.applicants.size < PATIENCE && strangers(townsman).includes(found),
  );
  if (person) perform(townsman, commands.Friend_AddApply_SubCMD, { value: BigInt(person.id) });
});

veteranShare("friends", (player) => {
  const folk = nearestInLevel(player, strangers(player)).filter(({ isTownsman }) => isTownsman);
  // `splice` takes people out of `folk`, so friends, applicants and the blocked one are different
  // people. The seven nearest in level get friendships of 28, 24, 20 and so on down to 4.
  for (const [index, friend] of folk.splice(0, 7).entries()) {
    befriend(player, friend, 28 - 4 * index);
    if (index % 3 === 0) {
      // Friends 0, 3 and 6 have a gift waiting and are marked as having given, as if they had used
      // `give` today.
      bondWith(player, friend).gifts = 1;
      friend.friends.givenToday.add(player.id);
    }
    if (index === 2) player.friends.givenToday.add(friend.id);
  }
  for (const { id } of folk.splice(0, PATIENCE)) player.friends.applicants.add(id);
  for (const { id } of folk.splice(0, 1)) player.friends.blackList.add(id);
});
