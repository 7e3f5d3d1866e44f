/*
 * Tests the idle battle's progress and income through a bare client that sends the real commands
 * to a fresh server. Answers, pushes and the player's state are checked together, and
 * `server.skip` stands in for waiting. Expected sums come from the tollgate tables, so they follow
 * changes of the rates.
 */
import { expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import {
  Hook_TollgateReward_SubCMD as Claim,
  Hook_TollgateCollect_SubCMD,
  Hook_OfflineReward_SubCMD as Offline,
  Hook_OnlineReward_SubCMD as Online,
  Hook_OpenOnlineReward_SubCMD as Open,
  Hook_TollgateWaveReward_SubCMD as Wave,
} from "../../../src/net/commands/battle.ts";
import { Player_BackpackDataPush_SubCMD as Backpack } from "../../../src/net/commands/player.ts";
import { DAY, Deed, ErrorCode, HOUR, MINUTE, powerOf, VETERAN } from "../../server/index.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/features.ts";
import { mainLine } from "./server.ts";

const DONE = { value: true };
const tollgates = mainLine();
const first = tollgates[0]!;
const last = tollgates.at(-1)!;
/**
 * Takes the entry's count as one minute's pay, which holds as long as the coins have an interval
 * of 1.
 */
const coinsAMinute = (rates: typeof first.hookOnl): bigint =>
  BigInt(rates.find(({ item }) => item.itemId === Id.COIN)!.item.itemCount);

function start() {
  const server = newServer();
  const client = new BareClient(server);
  return { server, client, count: (itemId: number) => client.player.backpack.count(itemId) };
}

test("waves and claims pay without a pop-up, and only for the player's own tollgate", () => {
  const { client } = start();
  const refused = [client.ask(Wave, { values: [first.next, 0, 100] }), client.ask(Claim, { value: first.next })];
  expect(refused).toEqual([ErrorCode.notClaimable, ErrorCode.notClaimable]);

  client.ask(Wave, { values: [first.id, 0, 100] });
  const [loot] = client.heard(Backpack);
  expect([loot?.traceId, loot?.tip ?? false, client.player.idle.wave]).toEqual([1101, false, 2]);
  expect([...loot!.newData!.keys()]).toEqual(expect.arrayContaining([Id.COIN, Id.RADISH, Id.EXP]));

  client.ask(Claim, { value: first.id });
  expect(client.heard(Backpack)[0]?.traceId).toBe(1102);
  // The first claim has moved the player on, so this one names the passed tollgate: it is answered
  // as done, but nothing is pushed.
  expect([client.ask(Claim, { value: first.id }), client.heard(Backpack)]).toEqual([DONE, []]);
  // The kills of the boss fight come during the victory.
  client.ask(Hook_TollgateCollect_SubCMD, { values: [first.id, 3] });
  const { idle, deeds } = client.player;
  expect([idle.tollgateId, deeds.value(Deed.TOLLGATE), deeds.total(Deed.KILL_MONSTER)]).toEqual([
    first.next,
    first.id,
    3,
  ]);
});

test("the last tollgate pays again after a new fight, but its first reward only once", () => {
  const { client, count } = start();
  // Passes only the tollgate before the last, so the first reward of the last one is still to be
  // had.
  client.player.idle.standAt(last.id);
  const paid = (): bigint[] => {
    const items = [last.reward.itemId, Id.DIAMOND];
    const before = items.map(count);
    client.ask(Claim, { value: last.id });
    return items.map((itemId, index) => count(itemId) - before[index]!);
  };
  expect(paid()[1]).toBeGreaterThan(0n);
  // The last tollgate follows itself, and without a wave won since, the claim counts as a repeat.
  expect(paid()).toEqual([0n, 0n]);
  // Winning a wave sets `hasFought`, which opens the claim again. Its own pay arrives before
  // `paid` takes its first count and so stays out of the difference.
  client.ask(Wave, { values: [last.id, 0, 100] });
  expect(paid()).toEqual([BigInt(last.reward.itemCount), 0n]);
});

// A day has 1440 minutes, but a pocket holds no more than eight hours, 480.
test.each([
  [2 * HOUR, 120],
  [DAY, 480],
])("%i ms away are %i minutes of offline income, and none online", (away, minutes) => {
  const { server, client, count } = start();
  client.leave();
  server.skip(away);
  const back = new BareClient(server);
  const before = count(Id.COIN);
  expect(back.ask(Open)).toMatchObject({ offlineStatTime: minutes });
  // An empty offline pocket is still answered as done, and the sum below shows that it paid once.
  // Online is refused because the login moves `countedUntil` on by the time away.
  expect([back.ask(Offline), back.ask(Offline), back.ask(Online)]).toEqual([DONE, DONE, ErrorCode.notClaimable]);
  expect(count(Id.COIN) - before).toBe(BigInt(minutes) * coinsAMinute(first.hookOffl));
});

test("an online claim pays what was last shown", () => {
  const { server, client, count } = start();
  const before = count(Id.COIN);
  // Opening at 3.9 minutes puts three whole ones in the pocket. At 4.1 a fourth is full, but
  // claiming does not fill the pocket, so three are paid.
  server.skip(3.9 * MINUTE);
  client.ask(Open);
  server.skip(0.2 * MINUTE);
  client.ask(Online);
  expect(count(Id.COIN) - before).toBe(3n * coinsAMinute(first.hookOnl));
});

test("the veteran is halfway with hours waiting, and no townsman has passed what is too strong for him", () => {
  const { server } = start();
  const { idle } = server.prepare(VETERAN);
  expect(idle.tollgateId).toBeGreaterThanOrEqual(tollgates[Math.floor(tollgates.length / 2)]!.id);
  // The veteran's share puts in 320 offline and 135 online minutes, so the smaller is 135.
  expect(Math.min(idle.offline.minutes, idle.online.minutes)).toBeGreaterThan(120);
  const { folk } = server.town;
  for (const townsman of folk) {
    const passed = tollgates.find(({ id }) => id === townsman.idle.passedId);
    // A townsman who has passed nothing has a `passedId` of 0, which finds no tollgate and counts
    // as power 0.
    expect(passed?.power ?? 0).toBeLessThanOrEqual(powerOf(townsman));
  }
  expect(new Set(folk.map((townsman) => townsman.idle.tollgateId)).size).toBeGreaterThan(2);
});
