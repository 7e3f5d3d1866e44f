/*
 * Plays the arena and the ladder through a bare client against a new server, and checks both the
 * answers and the state of the player behind them. Each test calls start for a server of its own,
 * so none depends on another. Refusals arrive as numbers, which verdict turns into their English
 * words.
 */
import { expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import {
  Arena_Buy_CMD,
  Arena_Challenge_CMD,
  Arena_Complete_CMD,
  ladderArenaCommands as ladder,
} from "../../../src/net/commands/arena.ts";
import {
  Battle_BattleCompetition_SubCMD,
  Battle_BattlePkSelf_SubCMD,
  Battle_BattleVideo_SubCMD,
} from "../../../src/net/commands/battle.ts";
import { DAY, item, rowsOf, take, VETERAN } from "../../server/index.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/features.ts";
import { TOP_DAN } from "./rows/ladder.ts";

/**
 * The group is the townsfolk in the player's own dan, and its first member is the rival. At least
 * one must exist, or rivalId can't be read.
 */
function start() {
  const server = newServer();
  const client = new BareClient(server, VETERAN);
  const { player } = client;
  const group = player.town.folk.filter((found) => found.ladder.dan === player.ladder.dan);
  const spendAll = (itemId: number) => take(player, [item(itemId, Number(player.backpack.count(itemId)))]);
  return { server, client, player, group, rivalId: BigInt(group[0]!.role.id), spendAll };
}

/** The words of a refusal, or "granted". */
const verdict = (answer: unknown): string | undefined =>
  typeof answer === "number" ? rowsOf("ErrorCode").find(({ id }) => id === answer)?.en : "granted";

// The order in the list matters too: the answer comes before the replay.
test("a spar and a fight against oneself are answered, then shown, and count for nothing", () => {
  const { client, player, rivalId } = start();
  const { score } = player.arena;
  client.ask(Battle_BattleCompetition_SubCMD, { value: rivalId });
  expect(client.heard()).toEqual(["69-1", "69-50"]);
  client.ask(Battle_BattlePkSelf_SubCMD);
  const [{ aTeamUnits = [], bTeamUnits = [] } = {}] = client.heard(Battle_BattleVideo_SubCMD);
  // The replay finds its units by their ids.
  const ids = [...aTeamUnits, ...bTeamUnits].map(({ id }) => id);
  // Both sides are the same person here, yet their units need two different ids, and the first
  // side keeps the role's own.
  expect([ids[0], new Set(ids).size]).toEqual([BigInt(player.role.id), 2]);
  expect([player.arena.score, player.arena.unsettled]).toEqual([score, undefined]);
});

// The client reports the opposite of the true outcome. That the sign of the recorded change still
// agrees with win shows that the report is ignored.
test("the arena settles a fight once and by the duel, and refuses one without a ticket", () => {
  const { client, player, rivalId, spendAll } = start();
  client.ask(Arena_Challenge_CMD, { value: rivalId });
  const { win } = player.arena.unsettled!;
  const complete = () => client.ask(Arena_Complete_CMD, { targetId: rivalId, win: !win });
  expect(complete()).toMatchObject({ score: player.arena.score });
  expect(player.arena.records[0]!.change > 0).toBe(win);
  expect(verdict(complete())).toBe("No fight is waiting to be settled");

  // There are ten prices, so eleven are too many even on a day without purchases.
  expect(verdict(client.ask(Arena_Buy_CMD, { value: 11 }))).toBe("No more challenges are sold today");
  spendAll(Id.CHALLENGE);
  expect(client.ask(Arena_Challenge_CMD, { value: rivalId })).toBeTypeOf("number");
  // The ticket is taken before the duel, so a refusal leaves no fight behind.
  expect(player.arena.unsettled).toBeUndefined();
});

// Of the five requests the first alone is granted, so exactly one ticket may be gone afterwards.
test("the ladder checks the limits that the client doesn't, and a refusal costs no ticket", () => {
  const { client, player, rivalId, spendAll } = start();
  const tickets = player.backpack.count(Id.LADDER_TOKEN);
  const answers = [
    client.ask(ladder[2], { value: rivalId }),
    client.ask(ladder[2], { value: rivalId }),
    client.ask(ladder[2], { value: BigInt(player.role.id) }),
    client.ask(ladder[14]),
    client.ask(ladder[6], { value: 6 }),
  ];
  expect(answers.map(verdict)).toEqual([
    "granted",
    "Already challenged today",
    "That is none of your opponents",
    "Your placement battles are over",
    "No more tickets are sold today",
  ]);
  expect(player.backpack.count(Id.LADDER_TOKEN)).toBe(tickets - 1n);

  spendAll(Id.LADDER_TOKEN);
  expect([typeof client.ask(ladder[11]), player.ladder.fights]).toEqual(["number", 1]);
  // Puts the player back to before his placement, where a challenge and a placement are refused
  // for different reasons.
  Object.assign(player.ladder, { dan: 0, enrolled: false });
  expect([client.ask(ladder[11]), client.ask(ladder[4])].map(verdict)).toEqual([
    "You aren't in this season",
    "Finish your placement battles first",
  ]);
});

// A fall, the floor, a climb and the ceiling, in this order.
test.each([
  { dan: 4, score: 0, after: 3 },
  { dan: 1, score: 0, after: 1 },
  { dan: TOP_DAN - 1, score: 9000, after: TOP_DAN },
  { dan: TOP_DAN, score: 9000, after: TOP_DAN },
])("a season in dan $dan that ends with $score points leads to dan $after", ({ dan, score, after }) => {
  const { server, client, player } = start();
  Object.assign(player.ladder, { dan, score });
  // The skip has to reach past the end of the season, or the dan would stay as it was set.
  server.skip(4.5 * DAY);
  expect(client.heard()).toContain("39-10");
  expect([player.ladder.dan, player.ladder.enrolled]).toEqual([after, false]);
});

test("townsfolk of his group attack the player, whose log tells of a defence", () => {
  const { server, client, player, group } = start();
  const { score, records } = player.ladder;
  const known = records.length;
  // One play of the routine need not hit this player, so it is repeated until his log grows. The
  // cap of 80 lets the test fail rather than run forever.
  for (let n = 0; n < 80 && player.ladder.records.length === known; n++) server.routines.play("ladder", group[0]);
  const latest = {
    target: { id: BigInt(group[0]!.role.id) },
    challengeFlag: true,
    changeScore: player.ladder.score - score,
  };
  // The empty objects match any record, so the older ones are merely counted while the newest is
  // compared.
  expect(client.ask(ladder[5])).toMatchObject({ infoList: [latest, ...Array(known).fill({})] });
});
