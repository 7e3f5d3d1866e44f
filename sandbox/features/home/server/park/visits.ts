// Looking at car parks, and finding others.
import { parkCommands } from "../../../../../src/net/commands/home.ts";
import {
  briefOf,
  ErrorCode,
  globalParam,
  MINUTE,
  other,
  type Player,
  refuse,
  SECOND,
  serve,
} from "../../../../server/index.ts";
import { PARK_LEVEL } from "../../../../tables/world/progress/functions.ts";
import { fatigueAt, isPublic, onWire, pairOf, parkIdOf, type Spot } from "./Park.ts";
import { accrue, spotOf } from "./parking.ts";
import { tellAdorns, tellArea, tellParked, tellParks } from "./telling.ts";

const DRAWN = 6;
const MOST_MARKED = 20;

export const hasPark = ({ role }: Player): boolean => role.level >= PARK_LEVEL;
/**
 * The time from earlier stays plus the minutes of the present one, in the clock's unit: 30 minutes
 * add 30 * MINUTE to timeBefore.
 */
const parkTimeOf = ({ timeBefore, minutes }: Spot): number => timeBefore + minutes * MINUTE;

export function tellFatigue(player: Player) {
  const { layers, beginTime, lastRecovery } = fatigueAt(player.park.fatigue, player.clock.date());
  return { debuffLayer: layers, debuffBeginTime: BigInt(beginTime), lastDebuffRecoverTime: BigInt(lastRecovery) };
}

serve(parkCommands[1], (player) => {
  const { name, management, stars, parkTimes, lastParked, markedIds } = player.park;
  // Brings the player's own mounts up to date first, so that income and times below hold up to
  // this moment. In parkTimeMap the running spots come after the stored times and replace them for
  // the same mount.
  const spots = player.town.parked.of(player).map((spot) => accrue(player, spot));
  return {
    ...tellFatigue(player),
    name,
    management,
    area: tellArea(player, player.id),
    parkedMap: new Map(spots.map((spot) => [spot.mountId, tellParked(player, spot)])),
    parkTimeMap: onWire(new Map([...parkTimes, ...spots.map((spot) => [spot.mountId, parkTimeOf(spot)] as const)])),
    lastParkTimes: [...lastParked].map(([parkId, time]) => ({ ...pairOf(parkId), lastParkTime: BigInt(time) })),
    adornMap: tellAdorns(player),
    hasAdornMap: new Map([...stars].map(([id, star]) => [id, { star }])),
    collectIds: markedIds.map(BigInt),
  };
});

serve(parkCommands[17], (player, { value: mountId }) => {
  const spot = spotOf(player, mountId);
  // A mount at home has only its stored total; the missing parked field tells the client that it
  // is not out.
  if (!spot) return { parkMill: BigInt(player.park.parkTimes.get(mountId) ?? 0) };
  return { parked: tellParked(player, accrue(player, spot)), parkMill: BigInt(parkTimeOf(spot)) };
});

serve(parkCommands[15], (player, { values: [playerId, publicId] }) => {
  const parkId = parkIdOf(playerId, publicId);
  const area = tellArea(player, parkId);
  // A public park has no host, so there is no name, adorn or fee to tell, and looking up a player
  // by its id must not happen.
  if (isPublic(parkId)) return { area, publicId: parkId };
  const host = other(player, parkId);
  // A closed park tells a fee of 0 whatever percent is set, and keeps the percent for when it
  // opens again.
  const { name, management } = host.park;
  return {
    area,
    name,
    player: briefOf(host),
    adornMap: tellAdorns(host),
    managementPercent: management.open ? management.percent : 0,
  };
});
// The area alone, without the host's details that the command above adds.
serve(parkCommands[16], (player, { values: [playerId, publicId] }) => tellArea(player, parkIdOf(playerId, publicId)));

serve(parkCommands[11], ({ park, town }) => {
  // The set names each player once, however many log lines he has. Ids that no longer lead to a
  // player are left out.
  const named = new Set(park.log.map(({ targetPlayerId }) => Number(targetPlayerId)));
  return {
    logItems: park.log,
    targetPlayers: [...named].flatMap((id) => town.players.get(id) ?? []).map((who) => briefOf(who)),
  };
});

serve(parkCommands[10], (player, { playerId, collect }) => {
  const { park } = player;
  const { id } = other(player, playerId);
  // Removing the id first serves both cases: unmarking ends here, and marking somebody again moves
  // him to the end of the list instead of doubling him or counting twice towards the limit.
  park.markedIds = park.markedIds.filter((marked) => marked !== id);
  if (collect && park.markedIds.push(id) > MOST_MARKED) refuse(ErrorCode.usedUp);
  return { value: true };
});

// Friends below the park level are left out.
serve(parkCommands[12], (player) =>
  tellParks(
    player,
    player.friends.ids().filter((id) => hasPark(other(player, id))),
  ),
);

/**
 * Keeps only the ids, so tellParks works out names, bonuses and fullness afresh each time. A park
 * drawn with room may therefore be told as full later.
 */
function draw(player: Player): void {
  const { town } = player;
  const idle = town.everybody.filter(
    (host) => host !== player && hasPark(host) && town.parked.freeSpaces(host.id).length > 0,
  );
  player.park.idleIds = player.dice.some(idle, DRAWN).map(({ id }) => id);
}

serve(parkCommands[13], (player) => {
  const { park } = player;
  // The first look draws a list by itself and leaves refreshTime alone, so it does not start the
  // waiting time of the refresh command. An empty list is drawn anew on the next look.
  if (park.idleIds.length === 0) draw(player);
  return {
    refreshTime: BigInt(park.refreshTime),
    idle: tellParks(player, park.idleIds),
    collect: tellParks(player, park.markedIds),
  };
});

serve(parkCommands[14], (player) => {
  const { park, clock } = player;
  // The interval is given in seconds: with 30, a refresh is refused until 30 seconds after the
  // last one. The time is set only once this check is passed, so refused tries do not prolong the
  // wait.
  if (clock.date() < park.refreshTime + globalParam().homeParkRefreshInterval * SECOND) refuse(ErrorCode.coolingDown);
  park.refreshTime = clock.date();
  draw(player);
  return tellParks(player, park.idleIds);
});
