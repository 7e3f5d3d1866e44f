/*
 * Tests titles, class changes, trials and runes through the commands a client sends. Player state
 * is set up on a new server first, then a bare client asks, and the checks read the answer or
 * refusal code, the pushes heard and the player itself. The last test needs no client: it compares
 * the tables with each other.
 */
import { expect, test } from "vitest";
import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { AppearanceEnum, RunePartEnum } from "../../../../src/config/openEnums.ts";
import { appearanceCommands, factionCommands, titleCommands } from "../../../../src/net/commands/appearance.ts";
import {
  Copy_TollgateBegin_SubCMD as begin,
  Copy_TollgateReward_SubCMD as claim,
} from "../../../../src/net/commands/copies.ts";
import { vipCommands } from "../../../../src/net/commands/funds.ts";
import { ErrorCode, type Player, rowOf, rowsOf, strengthOf, VETERAN } from "../../../server/index.ts";
import { BareClient, newServer } from "../../../testkit/BareClient.ts";
import "../../index.ts";
import { atTitle } from "../fixtures.ts";
import { ClassError } from "./classes.ts";
import { TitleError } from "./titles.ts";

/**
 * The preparation runs on the server's player before the client is made, so the client meets that
 * state from its first request.
 */
function connect(prepare: (player: Player) => void = () => {}): BareClient {
  const server = newServer();
  prepare(server.prepare(VETERAN));
  return new BareClient(server, VETERAN);
}

const promote = (client: BareClient) => client.ask(titleCommands[3]);
/**
 * Asks for the first class that follows the hero's present one. The class is read at call time, so
 * repeated calls climb one step after another.
 */
const transfer = (client: BareClient) =>
  client.ask(factionCommands[2], { value: rowOf("Faction", client.player.hero.classId).nextIds[0] });
/**
 * The trial comes from the title named here, not from the one the player holds, which lets a case
 * ask for a trial that lies further on.
 */
const beginTrial = (titleId: number) => (client: BareClient) =>
  client.ask(begin, { value: rowOf("Title", titleId).tollgateId });
const complete = (id: number) => atTitle(id, { complete: true });

// Each case gives a description, the preparation, the request and the expected code. Some depend
// on the order of checks in requireWayOut: a wrong trial is refused before completeness is looked
// at, and the last title before either.
test.each([
  ["a promotion out of an incomplete title", atTitle(2), promote, TitleError.titleIncomplete],
  ["a promotion in place of a transfer", complete(1), promote, TitleError.anotherWay],
  ["a transfer in place of a promotion", complete(2), transfer, TitleError.anotherWay],
  ["a transfer in place of the trial", complete(3), transfer, TitleError.anotherWay],
  ["the trial of an incomplete title", atTitle(3), beginTrial(3), TitleError.titleIncomplete],
  ["the trial of a later title", complete(4), beginTrial(6), TitleError.anotherWay],
  ["an awakening without all runes", atTitle(9, { stage: 4 }), transfer, ClassError.runesAsleep],
  ["a promotion out of the last title", complete(10), promote, ErrorCode.levelMax],
  [
    "a property that the title only shows",
    atTitle(1),
    (c: BareClient) => c.ask(titleCommands[4], { value: Property.DEF }),
    ErrorCode.locked,
  ],
  [
    "more rune levels than are paid for",
    atTitle(9),
    (c: BareClient) => c.ask(factionCommands[5], { values: [RunePartEnum.WAR, 9] }),
    ErrorCode.notEnough,
  ],
])("%s is refused", (_what, prepare, ask, code) => {
  expect(ask(connect(prepare))).toBe(code);
});

// Beginning the trial must not promote; the first claim does, and a second claim is refused.
test("a won trial promotes once, and the title keeps what it gave", () => {
  const client = connect(complete(3));
  const { tollgateId } = client.player.title.row;
  const health = () => strengthOf(client.player).basicProperty.get(Property.HP)!;
  const before = health();
  client.ask(begin, { value: tollgateId });
  expect(client.player.title.id).toBe(3);
  client.ask(claim, { tollgateId, progress: 1 });
  expect(client.ask(claim, { tollgateId, progress: 1 })).toBe(ErrorCode.notClaimable);
  // Exactly one push is expected, for title 4 with an empty level map, because beginning a title
  // clears the levels of the one before.
  expect(client.heard(vipCommands[2]).map(({ titleId, levelMap }) => [titleId, levelMap?.size ?? 0])).toEqual([[4, 0]]);
  // Title 3 now counts at its full level as an earlier title, which equals what it gave while it
  // was complete and current.
  expect(health()).toBe(before);
});

test("a reset costs, takes the class's look off, and keeps title and runes for the way back", () => {
  // A chosen class look has to be there beforehand, or the reset would have none to take off.
  const client = connect(({ worn }) => worn.chosen.set(AppearanceEnum.FACTION, 2));
  const { player } = client;
  const diamonds = player.backpack.count(Id.DIAMOND);
  expect(client.ask(factionCommands[3])).toMatchObject({ factionId: 1, resetCount: 1 });
  expect(client.heard(appearanceCommands[50])).toMatchObject([{ type: AppearanceEnum.FACTION, useDefault: true }]);
  for (let stage = 1; stage <= 4; stage++) transfer(client);
  // After the reset to class 1, four transfers lead back to stage 4, while title 9 and the four
  // runes are still held.
  expect([rowOf("Faction", player.hero.classId).awakenId, player.title.id, player.calling.runes.size]).toEqual([
    4, 9, 4,
  ]);
  expect(player.backpack.count(Id.DIAMOND)).toBeLessThan(diamonds);
});

test("the missions of every title pay for its levels, and its trial names it", () => {
  // Adds up only the potential among the items. Counts may be bigint, so they are converted before
  // the sum.
  const potential = (items: readonly { itemId: number; itemCount: number | bigint }[]) =>
    items.reduce((sum, { itemId, itemCount }) => sum + (itemId === Id.POTENTIAL ? Number(itemCount) : 0), 0);
  for (const { id, missionIds, propertyRewards, tollgateId } of rowsOf("Title")) {
    // The cost of raising one property through all levels of this title. Multiplying it by the
    // number of property rewards also counts those that can't be levelled, so the real need is
    // never above this bound.
    const price = potential(rowsOf("TitleLevel").flatMap((row) => (row.titleId === id ? row.cost : [])));
    const pay = potential(missionIds.flatMap((mission) => rowOf("TitleMission", mission).rewardDatas));
    expect(pay).toBeGreaterThanOrEqual(price * propertyRewards.length);
    if (tollgateId) expect(Number(rowOf("CopyTollgate", tollgateId).preParam)).toBe(id);
  }
});
