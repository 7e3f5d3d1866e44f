/*
 * Checks items, deeds, properties, payments and activities on a game server whose clock is moved
 * by hand. Tests call the rules directly or send commands through a bare client, then compare what
 * the client heard with the state of the player. Hooks are registered in the describe blocks or
 * within a test, and some of them report through the shared `told`. The expected dates rest on
 * START, which lies on the 15th of a month.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { GeneralItemId as Id, BattlePropertyType as Property, type UseLogicType } from "../../../src/config/enums.ts";
import { ManualClock } from "../../../src/engine/base/clock.ts";
import { activityCommands } from "../../../src/net/commands/activities.ts";
import { gmCommands } from "../../../src/net/commands/login.ts";
import { playerCommands } from "../../../src/net/commands/player.ts";
import { shopCommands } from "../../../src/net/commands/shop.ts";
import { rows } from "../../tables/rows.ts";
import { BareClient } from "../../testkit/BareClient.ts";
import "../../testkit/noComplaints.ts";
import { GameServer } from "../game/GameServer.ts";
import {
  activity,
  activityOf,
  battleDataOf,
  DAY,
  Deed,
  did,
  ErrorCode,
  grant,
  grantQuietly,
  HOUR,
  item,
  MINUTE,
  onDeed,
  onItem,
  onPaid,
  onUseLogic,
  type Player,
  propertySource,
  Refusal,
  reached,
  refuse,
  rowOf,
  START,
  shows,
  take,
} from "../index.ts";

const [GIFT, CARD, CHARM, WATER] = [990_001, 990_002, 990_003, 990_004];
const TEST_LOGIC = 99 as UseLogicType;
// Fields left out here get their defaults when the table is read. WATER comes back one at a time
// up to 3, each after 600 seconds.
rows("GeneralItem", [
  { id: CARD, useLogic: { logic: TEST_LOGIC, param: "7" } },
  { id: WATER, recoverLimitTime: [3, 600] },
]);

let clock: ManualClock;
let server: GameServer;
let client: BareClient;
let player: Player;
let told: string[] = [];
beforeEach(() => {
  clock = new ManualClock(START);
  server = new GameServer(clock);
  client = new BareClient(server);
  player = client.player;
  // Emptied last, so that whatever hooks tell while the player is being made doesn't count. Hooks
  // look the variable up when they run, and so write into the list of the present test.
  told = [];
});

/**
 * The counts are what the player now holds, not what was added.
 */
const counts = () =>
  client.heard(playerCommands[50]).map(({ newData, tip, traceId }) => [Object.fromEntries(newData!), tip, traceId]);

test("a row comes with its defaults, or the command is refused", () => {
  expect(rowOf("GeneralItem", WATER)).toMatchObject({ icon: "", useLogic: null, obtainSourceIds: [] });
  expect(() => rowOf("GeneralItem", -1, ErrorCode.notOwned)).toThrow(new Refusal(ErrorCode.notOwned));
});

describe("items", () => {
  onItem(GIFT, (_player, { count }) => ({ instead: [item(CARD, 3 * count), item(CHARM)] }));
  onUseLogic(TEST_LOGIC, (_player, { param, count }) => {
    told.push(`${count} of ${param}`);
    return { spent: 1 };
  });

  test("a gift opens into a card, which shows in the pop-up and is then used", () => {
    grant(player, [item(GIFT)], 12);
    grantQuietly(player, [item(CHARM)], 13);
    expect(told).toEqual(["3 of 7"]);
    // One gift becomes 3 cards and 1 charm in a single push. The card's logic then gets all 3 and
    // spends 1, so the next push says 2. The quiet grant comes without a tip.
    expect(counts()).toEqual([
      [{ [CARD]: 3n, [CHARM]: 1n }, true, 12],
      [{ [CARD]: 2n }, false, 12],
      [{ [CHARM]: 2n }, false, 13],
    ]);
  });

  test("a price below nothing is no gift", () => {
    // Without a refusal, taking -5 would hand out 5 coins.
    expect(() => take(player, [item(Id.COIN, -5)])).toThrow(Refusal);
  });

  test("experience raises the level by several steps, and no further than the last", () => {
    // A grade's needExp is the price of reaching it from the one before: this pays for levels 2
    // and 3 and leaves 1 over. The client hears of the level once, not at each step.
    grant(player, [item(Id.EXP, rowOf("Grade", 2).needExp + rowOf("Grade", 3).needExp + 1)]);
    expect(client.heard(playerCommands[51])).toEqual([{ value: 3 }]);
    expect([player.backpack.count(Id.EXP), player.deeds.value(Deed.GRADE)]).toEqual([1n, 3]);
    grant(player, [{ itemId: Id.EXP, itemCount: 2n ** 60n }]);
    expect(player.role.level).toBe(120);
  });

  test("they come back up to their limit, also for who is away", () => {
    const began = () =>
      client.heard(playerCommands[58]).flatMap(({ itemRecoverMap }) => itemRecoverMap?.get(WATER) ?? []);
    clock.advance(15 * MINUTE);
    // The first came at minute 10, and the second counts from there, so the 5 minutes waited since
    // aren't lost. A full stock shows 0 instead of a time.
    expect([player.backpack.count(WATER), began()]).toEqual([1n, [BigInt(START + 10 * MINUTE)]]);
    clock.advance(HOUR);
    expect([player.backpack.count(WATER), began().at(-1)]).toEqual([3n, 0n]);
    take(player, [item(WATER, 3)]);
    client.leave();
    clock.advance(25 * MINUTE);
    new BareClient(server);
    // Emptied at minute 75 and looked at again at minute 100: one came at 85, one at 95, and the
    // third has been on its way since 95.
    expect([player.backpack.count(WATER), player.backpack.recovering.get(WATER)]).toEqual([
      2n,
      BigInt(START + 95 * MINUTE),
    ]);
  });
});

test("deeds are heard, and counted in all and by the day", () => {
  const tally = (deed: Deed, of?: number) => [
    player.deeds.value(deed, of),
    player.deeds.total(deed, of),
    player.deeds.today(deed, of),
  ];
  // The hook hears of other deeds too. For a score, count is the rise and not the score reached:
  // 14 after 10 tells 4, and 12 after 14 tells 0.
  onDeed((_player, { deed, count }) => void (deed === Deed.TOLLGATE_SCORE && told.push(`+${count}`)));
  take(player, [item(Id.DIAMOND, 5), item(Id.COIN, 2)]);
  reached(player, Deed.TOLLGATE_SCORE, 10);
  server.skip(DAY);
  did(player, Deed.CONSUME_ITEM, 1, Id.COIN);
  reached(player, Deed.TOLLGATE_SCORE, 14);
  reached(player, Deed.TOLLGATE_SCORE, 12);
  new BareClient(server);
  expect(told).toEqual(["+10", "+4", "+0"]);
  // For the score, the value is the last one reached, 12, while the total adds the rises 10 + 4 +
  // 0, of which 4 fell on the second day. CONSUME_ITEM without an item takes all together: 5
  // diamonds, 2 coins and 1 more coin make 8.
  expect([
    tally(Deed.DEC_DIAMOND),
    tally(Deed.CONSUME_ITEM, Id.COIN),
    tally(Deed.CONSUME_ITEM),
    tally(Deed.TOLLGATE_SCORE),
    tally(Deed.LOGIN),
  ]).toEqual([
    [5, 5, 0],
    [3, 3, 1],
    [8, 8, 1],
    [12, 14, 4],
    [2, 2, 1],
  ]);
});

test("a source that changes is pushed once with the power, and others see it", () => {
  propertySource(({ backpack }) =>
    backpack.count(CHARM) > 9
      ? {
          properties: [
            [Property.ATK, 100],
            [Property.GLOBAL_ATK, 5000],
          ],
          activeSkills: [[7, 2]],
        }
      : {},
  );
  shows({ figure: ({ backpack }) => ({ mountId: Number(backpack.count(CHARM)) }) });
  const before = battleDataOf(player);
  grant(player, [item(CHARM, 10)]);
  // The source yields the same for 11 charms as for 10, so this grant brings no second push.
  grant(player, [item(CHARM)]);
  const [pushed, ...more] = client.heard(playerCommands[52]);
  // The flat 100 is added first, then GLOBAL_ATK raises the sum: 5000 adds half of it, hence times
  // 3 / 2, rounded down by the bigint division.
  const attack = before.basicProperty!.get(Property.ATK)! + 100n;
  expect([pushed?.basicProperty?.get(Property.LAST_ATK), more]).toEqual([(attack * 3n) / 2n, []]);
  expect(pushed?.fightPower).toBe(before.briefPlayer!.fightPower! + 600n);
  expect(player.deeds.value(Deed.FIGHT_POWER)).toBe(Number(pushed?.fightPower));
  expect(battleDataOf(player)).toMatchObject({ activeSkill: new Map([[7, 2]]), figureInfo: { mountId: 11 } });
});

test("a tester's command and an order arrive as the same payment, and what can't be sold takes no order", () => {
  const GOODS = 990_000;
  const IN_STOCK = 4n;
  // It grants before it checks, so the count already includes what is being bought, and a refusal
  // has to take the charms back.
  onPaid((buyer, { goodsId, count }) => {
    grant(buyer, [item(CHARM, count)]);
    if (goodsId !== GOODS || buyer.backpack.count(CHARM) > IN_STOCK) refuse(ErrorCode.soldOut);
  });
  const pay = (param: string) => client.ask(gmCommands[1], { gmCommandId: 14, param });
  expect([pay(`${GOODS} 1`), pay("5 1"), pay(`${GOODS} -1`), pay("")]).toEqual([
    { value: true },
    ErrorCode.soldOut,
    { value: false },
    { value: false },
  ]);
  expect(client.ask(shopCommands[3], { shopGoodsId: 5, count: 1 })).toBe(ErrorCode.soldOut);
  const order = (count: number) => client.ask(shopCommands[3], { shopGoodsId: GOODS, count });
  // The 1 from the tester's command is still on its way, so this order makes 3 of the 4 in stock.
  // Another 2 would make 5 and is refused, although the backpack holds none yet. After a minute
  // the 3 arrive.
  expect(order(2)).toEqual({ orderId: expect.stringMatching(/./) });
  // What is on its way is no longer in stock.
  expect([player.backpack.count(CHARM), order(2)]).toEqual([0n, ErrorCode.soldOut]);
  clock.advance(MINUTE);
  expect(player.backpack.count(CHARM)).toBe(3n);
});

describe("activities", () => {
  const date = (time: bigint | number = 0): string =>
    `${new Date(Number(time)).getDate()}. ${new Date(Number(time)).toTimeString().slice(0, 5)}`;
  // One line for each push about this activity; the empty list makes flatMap drop the others.
  const pushed = (id: number) =>
    client
      .heard(activityCommands[50])
      .flatMap(({ cfgId, status, plan, beginTime, endTime }) =>
        cfgId === id ? `${status} ${plan}: ${date(beginTime)} to ${date(endTime)}` : [],
      );

  // Rounds of 4 days begin every 7 days, here on the 14th with plan 2 and on the 21st with plan 1.
  // END takes the last 120 minutes, from 22:00 on the 17th.
  const fair = activity({
    type: "OPERATE",
    id: 9001,
    days: 4,
    pause: 3,
    delay: 1,
    endMinutes: 120,
    plans: [1, 2],
    onRound: ({ role }, { plan }) => void told.push(`${role.accountId} begins ${plan}`),
    onTownPhase: (_town, { status }) => void told.push(status),
  });
  const boss = activity({
    type: "DAILY",
    id: 9002,
    times: ["12:30", "23:50"],
    readyMinutes: 5,
    openMinutes: 10,
    endMinutes: 1,
  });
  const welcome = activity({ type: "SELF", id: 9003, days: 2, rounds: 1 });
  const opening = activity({ type: "OPEN", id: 9004, days: 10 });

  test("rounds and phases turn with a push each, and a new round begins for who is away too", () => {
    const first = fair.during(player);
    server.prepare("away");
    server.skip(4 * DAY);
    // The 19th lies in the pause between the two rounds.
    expect(() => fair.during(player)).toThrow(new Refusal(ErrorCode.eventOver));
    server.skip(2 * DAY);
    // READY is missing because it has no minutes: at midnight of the 21st two ends have passed at
    // once, and the phase goes from NEW straight to OPEN.
    expect(pushed(9001)).toEqual([
      "END 2: 14. 00:00 to 18. 00:00",
      "NEW 1: 21. 00:00 to 25. 00:00",
      "OPEN 1: 21. 00:00 to 25. 00:00",
    ]);
    expect(told).toEqual(["END", "away begins 2", "NEW", "OPEN", "tester begins 1", "away begins 1"]);
    // A uid belongs to one round, so the one from before the pause finds nothing any more.
    expect([activityOf(player, first.uid), activityOf(player, fair.during(player).uid)]).toEqual([undefined, fair]);
  });

  test("a daily one gives each phase its own times, also across midnight", () => {
    server.skip(HOUR);
    expect(boss.roundOf(player)?.status).toBe("NEW");
    // The result isn't used: the call clears away what was pushed before the 12 hours under test.
    client.heard();
    clock.advance(12 * HOUR);
    // The round of 23:50 is over at 00:06. From then on the next one counts, as NEW until 12:30.
    expect(pushed(9002)).toEqual([
      "READY 1: 15. 23:50 to 15. 23:55",
      "OPEN 1: 15. 23:55 to 16. 00:05",
      "END 1: 16. 00:05 to 16. 00:06",
      "NEW 1: 16. 00:06 to 16. 12:30",
    ]);
  });

  test("others count from the role's making and from the server's opening", () => {
    // The 15th is day 35 from the opening: floor(35 / 10) gives round 3, which began on day 30,
    // the 10th.
    expect([opening.during(player).index, date(opening.during(player).beginTime)]).toEqual([3, "10. 00:00"]);
    server.skip(5 * DAY);
    // With a single round the index stays at 0, so END is the last phase to be pushed. On the 20th
    // the activity is refused even to a caller that accepts END.
    expect(pushed(9003)).toEqual(["END 1: 15. 00:00 to 17. 00:00"]);
    expect(() => welcome.during(player, ["END"])).toThrow(Refusal);
    expect(date(welcome.during(server.prepare("late")).beginTime)).toBe("20. 00:00");
  });
});
