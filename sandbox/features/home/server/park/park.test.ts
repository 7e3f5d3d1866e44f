/*
 * Plays the car park through the client's commands on a fresh server for each test: refused
 * parking, the sharing of income, the two steps of a rob, and the routines of the townsfolk.
 * `town` clears the ground so that the results do not hang on the stays the server starts with,
 * and `server.skip` lets the time pass that protection, income and fatigue depend on.
 */
import { expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../../../src/config/enums.ts";
import { parkCommands } from "../../../../../src/net/commands/home.ts";
import type { HomeParkVo } from "../../../../../src/net/messages/homePark.ts";
import { ErrorCode, HOUR, MINUTE, VETERAN } from "../../../../server/index.ts";
import { BareClient, newServer } from "../../../../testkit/BareClient.ts";
import "../../../../testkit/features.ts";
import { ParkError } from "./parking.ts";

function town() {
  const server = newServer();
  const veteran = new BareClient(server, VETERAN);
  const { player } = veteran;
  const host = player.town.folk.findLast(({ id }) => !player.friends.has(id))!;
  // Empties the host's park and frees the player's mounts, except for a stay in public park 1.
  // That one is needed below for the mount in use and for the limit on public parks.
  player.town.parked.spots = player.town.parked.spots.filter(
    ({ parkId, parkerId }) => parkId !== host.id && (parkerId !== player.id || parkId === 1),
  );
  player.park.lastParked.clear();
  host.park.management = { open: true, cond: 0, percent: 20 };
  // Without adorns the host's park gives no bonus, so the income can be reckoned from the mount
  // alone.
  host.park.inUse = new Map();
  // A valid stay by default, so each case changes just the fields it is about.
  const parks = (more: HomeParkVo = {}) =>
    veteran.ask(parkCommands[2], { mountId: 1, targetPlayerId: BigInt(host.id), spaceId: 1, ...more });
  return { server, veteran, player, host, parks };
}

test("parking is refused wherever the client may have missed a rule", () => {
  const { veteran, player, host, parks } = town();
  const taken = player.town.parked.spots.find(({ parkId }) => parkId > 100)!;
  expect(parks({ targetPlayerId: BigInt(taken.parkId), spaceId: taken.spaceId })).toBe(ErrorCode.placeTaken);
  // A player's park has four spaces, so the fifth is never among the free ones and counts as
  // taken.
  expect([parks({ spaceId: 5 }), parks({ mountId: 5 }), parks({ mountId: 3 })]).toEqual([
    ErrorCode.placeTaken,
    ErrorCode.notOwned,
    ErrorCode.inUse,
  ]);
  // Public parks count as one, so the stay in park 1 blocks park 2 as well.
  expect(parks({ targetPlayerId: 0n, publicId: 2, spaceId: 10 })).toBe(ParkError.parkOneMount);
  // 2 admits friends only, and the host was picked from those who are not.
  host.park.management.cond = 2;
  expect(parks()).toBe(ParkError.parkClosedToYou);

  host.park.management.cond = 0;
  // Protection is asked for but no fee is paid, so the parker defends the mount himself.
  parks({ replaceDefence: true });
  expect(player.town.parked.at(host.id, 1)).toMatchObject({ fee: 0, defenderId: player.id });
  veteran.ask(parkCommands[3], { value: 1 });
  // Collecting does not clear the time of the last parking, so the wait still runs.
  expect(parks()).toBe(ErrorCode.coolingDown);
});

test("the owner gets his fee, and a mount that has stood for long earns half and finds nothing", () => {
  const { server, veteran, player, host, parks } = town();
  // Twelve hours stood before put the whole stay at half pay, and draws for finds are made only in
  // minutes of full pay.
  player.park.parkTimes.set(1, 12 * HOUR);
  parks({ payManagement: true });
  server.skip(500 * MINUTE);
  expect(veteran.ask(parkCommands[17], { value: 1 })).toMatchObject({ parkMill: BigInt(12 * HOUR + 500 * MINUTE) });
  expect(player.town.parked.at(host.id, 1)?.finds.size).toBe(0);
  const coins = () => [player, host].map(({ backpack }) => Number(backpack.items.get(Id.BIRD_COIN) ?? 0));
  const before = coins();
  veteran.ask(parkCommands[3], { value: 1 });
  // The 500 minutes count as 250 and earn 500 coins, of which 20 percent, 100, go to the owner.
  expect(coins().map((count, index) => count - before[index]!)).toEqual([400, 100]);
});

test("a rob settles once, and its layer wears off", () => {
  const { server, veteran, player } = town();
  const rob = (step: 4 | 5, spaceId: number) =>
    veteran.ask(parkCommands[step], { parkPlayerId: BigInt(player.id), spaceId });
  // Settling without a fight fails, and an empty space has no opponent.
  expect([rob(5, 2), rob(4, 3), rob(4, 4)]).toEqual([ErrorCode.failed, ParkError.parkNoRob, ErrorCode.opponentGone]);
  // The first settling uses up the fight, so the second fails. The robber is then on the mount's
  // list, which is checked before his own wait.
  expect([rob(4, 2), rob(5, 2), rob(5, 2), rob(4, 2)]).toMatchObject([
    { canWin: true },
    { debuffLayer: 1 },
    ErrorCode.failed,
    ParkError.parkNoRob,
  ]);
  server.skip(HOUR);
  expect(veteran.ask(parkCommands[1])).not.toMatchObject({ debuffLayer: 1 });
});

test.each(["park", "collect a mount", "rob a mount", "call for a rob"])("townsfolk %s", (routine) => {
  const { server, player } = town();
  server.skip(2 * HOUR);
  expect(server.routines.play(routine, player.town.folk.at(-2))).toBe(true);
});
