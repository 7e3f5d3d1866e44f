// The boss against which a whole family sets out: registering, the lobby, one fight for each, and the pay at the end.
import { DailyActivityIdEnum } from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import type { FamilyMultiBossViewPush } from "../../../../src/net/messages/family.ts";
import {
  activity,
  deadline,
  ErrorCode,
  findRow,
  grantQuietly,
  HOUR,
  MINUTE,
  onLogout,
  type Player,
  perform,
  push,
  refuse,
  rowOf,
  SECOND,
  SharedPart,
  serve,
  sharedPart,
  veteranShare,
} from "../../../server/index.ts";
import { boardOf } from "../../rank/boards.ts";
import { RAID } from "../rows/bosses.ts";
import { bossHp, listed, usualDamage } from "./bosses.ts";
import { familyOf, listenersOf, membersOf } from "./families.ts";
import { addActivity } from "./life.ts";
import { onLeaveFamily } from "./membership.ts";
import { amongKin } from "./townsfolk.ts";

declare module "../../../server/town/Town.ts" {
  interface Town {
    readonly raids: Raids;
  }
}

/** For so long after the end, a fight that it has cut short still counts. */
export const GRACE = 5 * SECOND;
const ACTIVITY_POINTS = 20;
const News = { entered: 1, moved: 2, left: 3 };
/** Where the townsfolk stand in the lobby. */
const FLOOR = { x: 290, bottom: -270, top: 40 };
type Spot = { x: number; y: number };

/**
 * One round of one family. `uid` ties it to the activity's round, and the level is fixed when the
 * raid is made, so a win shows in the next one. A player is first in `registered`, then in
 * `inside`, and once he has reported in `damage`.
 */
interface Raid {
  readonly uid: bigint;
  readonly level: number;
  /** The dates at which the fighting begins and ends. */
  readonly time: number;
  readonly end: number;
  readonly registered: Set<number>;
  /** Who has put his name down when this one was over already, and so for the next. */
  next?: Set<number>;
  /** Who has entered, and neither left nor reported. */
  readonly inside: Map<number, Spot>;
  readonly damage: Map<number, bigint>;
}

/** By family: the present round, and the last one in which somebody fought. */
class Raids extends SharedPart {
  readonly present = new Map<number, Raid>();
  readonly last = new Map<number, Raid>();
}
sharedPart("raids", Raids);

export const rounds = activity({ type: "DAILY", id: DailyActivityIdEnum.FAMILY_MULTI_BOSS, ...RAID });

const totalOf = ({ damage }: Raid): bigint => [...damage.values()].reduce((sum, dealt) => sum + dealt, 0n);
const isWon = (raid: Raid): boolean => totalOf(raid) >= bossHp("FamilyMultiBoss", raid.level);

function newRaid(uid: bigint, level: number, time: number, registered?: Iterable<number>): Raid {
  const end = time + RAID.openMinutes * MINUTE;
  return { uid, level, time, end, registered: new Set(registered), inside: new Map(), damage: new Map() };
}

/** A round begins when somebody first asks for it. A boss that was beaten comes back a level higher. */
export function raidOf(player: Player): Raid {
  const { present, last } = player.town.raids;
  const { id } = familyOf(player);
  const { uid, status, beginTime, endTime } = rounds.roundOf(player)!;
  const kept = present.get(id);
  if (kept?.uid === uid) return kept;
  // Kept as the last one only if somebody fought, so a round without fights doesn't wipe out the
  // level reached.
  if (kept?.damage.size) last.set(id, kept);
  const before = last.get(id);
  // After a win at level 3 the boss comes at level 4, if there is such a row, and otherwise at 3
  // again, as after a defeat. With no fight before, it is level 1.
  const level = before ? before.level + Number(isWon(before) && !!findRow("FamilyMultiBoss", before.level + 1)) : 1;
  // Each phase gives the start of the fighting by another of its dates, so that it comes out the
  // same whichever phase is first seen. With 10 open minutes, an end phase that begins at 12:10
  // yields 12:00.
  const times = {
    NEW: endTime + RAID.readyMinutes * MINUTE,
    READY: endTime,
    OPEN: beginTime,
    END: beginTime - RAID.openMinutes * MINUTE,
  };
  const time = times[status];
  // The names put down for the next round count only if this is the one an hour later; after a
  // longer gap the list starts empty.
  present.set(id, newRaid(uid, level, time, kept && kept.time + HOUR === time ? kept.next : []));
  return present.get(id)!;
}

const boardFor = (player: Player, raid: Raid | undefined) =>
  boardOf(player, membersOf(player.town, familyOf(player)), ({ id }) => raid?.damage.get(id) ?? 0n);

function tellLobby(player: Player, raid: Raid, type: number): void {
  // Once he has left, the player has no spot, spreading undefined adds nothing, and the news goes
  // out without a place.
  const news: FamilyMultiBossViewPush = { type, player: BigInt(player.id), ...raid.inside.get(player.id) };
  for (const listener of listenersOf(player.town, familyOf(player), player)) {
    if (raid.inside.has(listener.id)) push(listener, commands[89], news);
  }
}

/**
 * Looks the round up directly instead of calling `raidOf`, which could begin a new one just
 * because somebody leaves or logs out.
 */
const enteredBy = ({ id, town, kin }: Player): Raid | undefined => {
  const raid = town.raids.present.get(kin.familyId);
  return raid?.inside.has(id) ? raid : undefined;
};

function leave(player: Player): void {
  const raid = enteredBy(player);
  if (!raid) return;
  raid.inside.delete(player.id);
  tellLobby(player, raid, News.left);
}

/**
 * The raid is that of the family he has by then, so who has left without joining another gets
 * nothing. Having registered earns the base reward; a fight, a rank on the damage board, and a win
 * with a fight of his own each add theirs.
 */
const payday = deadline("family raid", (player, _end: number) => {
  const raid = player.kin.family && raidOf(player);
  if (!raid?.registered.has(player.id)) return;
  const { baseReward, battleReward, damageReward, killReward } = rowOf("FamilyMultiBoss", raid.level);
  const hasFought = raid.damage.has(player.id);
  const damageRank = boardFor(player, raid).self?.rank ?? 0;
  const paid = (isEarned: boolean, list: typeof baseReward) => {
    if (isEarned) grantQuietly(player, list, 0);
    return isEarned ? { list: listed(list) } : undefined;
  };
  push(player, commands[97], {
    lv: raid.level,
    register: paid(true, baseReward),
    join: paid(hasFought, battleReward),
    damage: paid(damageRank > 0, damageReward),
    kill: paid(hasFought && isWon(raid), killReward),
    damageRank,
  });
});

/** Those who have registered for the raid that one can register for now. */
function listOf({ clock }: Player, raid: Raid): Set<number> {
  if (clock.date() < raid.end) return raid.registered;
  raid.next ??= new Set();
  return raid.next;
}

serve(commands[37], (player) => {
  const raid = raidOf(player);
  const names = listOf(player, raid);
  // A second call just gets the count; it sets no payday and tells nobody.
  if (!names.has(player.id)) {
    names.add(player.id);
    // The next round is taken to end an hour later. With an end at 12:10, who registers before it
    // is paid at 12:10:05, and who does so afterwards at 13:10:05.
    const end = names === raid.registered ? raid.end : raid.end + HOUR;
    payday.set(player, end + GRACE, end);
    for (const listener of listenersOf(player.town, familyOf(player), player))
      push(listener, commands[98], { value: BigInt(player.id) });
  }
  return { value: names.size };
});

/** Of some places, the one that is farthest from everybody else. A rider with his name is taller than wide. */
function roomiest({ inside }: Raid, id: number, propose: () => Spot): Spot {
  const others = [...inside].flatMap(([other, spot]) => (other === id ? [] : [spot]));
  // With nobody else inside, the least of nothing is Infinity for each place, so the first one
  // proposed wins. A distance of 100 up or down counts as 80, so people stand farther apart in
  // that direction.
  const room = ({ x, y }: Spot): number =>
    Math.min(...others.map((spot) => Math.hypot(spot.x - x, 0.8 * (spot.y - y))));
  return Array.from({ length: 24 }, propose).reduce((best, spot) => (room(spot) > room(best) ? spot : best));
}

serve(commands[38], (player) => {
  rounds.during(player, ["READY", "OPEN"]);
  const { id, dice } = player;
  const raid = raidOf(player);
  if (!raid.registered.has(id)) refuse(ErrorCode.locked);
  if (raid.damage.has(id)) refuse(ErrorCode.usedUp);
  const anywhere = () => ({ x: dice.int(-FLOOR.x, FLOOR.x), y: dice.int(FLOOR.bottom, FLOOR.top) });
  raid.inside.set(id, roomiest(raid, id, anywhere));
  tellLobby(player, raid, News.entered);
  // Who has lost his connection stays in `inside` but isn't shown.
  return {
    insidePlayer: [...raid.inside].flatMap(([member, place]) =>
      player.town.players.get(member)?.online ? { type: News.entered, player: BigInt(member), ...place } : [],
    ),
  };
});

serve(commands[39], (player, { values: [x = 0, y = 0] }) => {
  const raid = raidOf(player);
  if (!raid.inside.has(player.id)) return { value: false };
  raid.inside.set(player.id, { x, y });
  tellLobby(player, raid, News.moved);
  return { value: true };
});

serve(commands[40], (player) => {
  leave(player);
  return { value: true };
});

serve(commands[41], (player) => {
  if (!raidOf(player).inside.has(player.id)) refuse(ErrorCode.failed);
  return {};
});

serve(commands[42], (player, { decHp }) => {
  const raid = raidOf(player);
  if (player.clock.date() >= raid.end + GRACE) refuse(ErrorCode.eventOver);
  if (!raid.inside.has(player.id) || decHp < 0n) refuse(ErrorCode.failed);
  // The entry in `damage` bars him from entering again and `leave` takes him out of `inside`, so a
  // player reports once in a raid. Even 0 counts as having fought.
  raid.damage.set(player.id, decHp);
  addActivity(player, ACTIVITY_POINTS);
  leave(player);
  return {};
});

serve(commands[43], (player) => {
  const raid = raidOf(player);
  // After the end these are the names for the next round, while level, damage and `ifBattle` are
  // still those of the finished one.
  const names = listOf(player, raid);
  return {
    registerPlayer: [...names].map(BigInt),
    level: raid.level,
    consumeHp: totalOf(raid),
    baseReward: names.has(player.id),
    ifBattle: raid.damage.has(player.id),
  };
});

serve(commands[47], (player) => {
  const present = raidOf(player);
  // `last` is filled only when a following round begins, so a finished round with fights is shown
  // from `present`. Until the end, or if nobody fought, it is the one before.
  const isOver = player.clock.date() >= present.end && present.damage.size > 0;
  const raid = isOver ? present : player.town.raids.last.get(player.kin.familyId);
  return { lv: raid?.level ?? 0, time: BigInt(raid?.time ?? 0), playersResult: boardFor(player, raid) };
});

// The fight goes on through a lost connection, and its result still counts. The others don't see him until he moves.
onLogout((player) => {
  const raid = enteredBy(player);
  if (raid) tellLobby(player, raid, News.left);
});
onLeaveFamily(leave);

// The townsfolk

amongKin("family raid register", 30 * SECOND, (townsman) => perform(townsman, commands[37]));

amongKin("family raid", 1.5 * SECOND, (townsman) => {
  const { id, dice } = townsman;
  const status = rounds.roundOf(townsman)?.status;
  if (status !== "READY" && status !== "OPEN") return;
  const raid = raidOf(townsman);
  // A townsman who walks out by chance can be back at a later turn, since he then has no place.
  const place = raid.inside.get(id);
  if (raid.damage.has(id)) return;
  if (!place) {
    // Entering demands a registration, and repeating one changes nothing.
    perform(townsman, commands[37]);
    perform(townsman, commands[38]);
  } else if (status === "OPEN") perform(townsman, commands[42], { decHp: BigInt(usualDamage(townsman)) });
  else if (dice.chance(0.1)) perform(townsman, commands[40]);
  else {
    // He weighs 24 steps of up to 90 sideways and 60 up or down, kept within the floor, and takes
    // the roomiest.
    const { x, y } = roomiest(raid, id, () => ({
      x: Math.max(-FLOOR.x, Math.min(FLOOR.x, place.x + dice.int(-90, 90))),
      y: Math.max(FLOOR.bottom, Math.min(FLOOR.top, place.y + dice.int(-60, 60))),
    }));
    perform(townsman, commands[39], { values: [x, y] });
  }
});

veteranShare(
  "family raid",
  (veteran) => {
    const { town, kin } = veteran;
    if (!kin.family) return;
    const members = membersOf(town, kin.family);
    // Asked for its level and time only. It is deleted below, so that the next `raidOf` takes the
    // made-up round as the one before and draws the level from it.
    const present = raidOf(veteran);
    const before = newRaid(0n, present.level, present.time - HOUR);
    for (const member of [...members.slice(0, 11), veteran]) before.damage.set(member.id, BigInt(usualDamage(member)));
    town.raids.last.set(kin.familyId, before);
    town.raids.present.delete(kin.familyId);
    for (const member of members.slice(0, 6)) if (member.isTownsman) town.tryTo(() => perform(member, commands[37]));
  },
  { late: true },
);
