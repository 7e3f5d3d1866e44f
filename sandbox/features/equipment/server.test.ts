/*
 * Plays through the server side of equipment as a client sees it: opening the box, wearing and
 * selling pieces, upgrading the box and using a timed skin. Each test gets a fresh server from
 * play, sends commands through a client without a screen, and checks both the answers and the
 * player's state behind them. A refusal comes back as a bare error code in place of an answer
 * object. State is often set directly on the player to reach a situation quickly, and time passes
 * only by skipping the server's clock.
 */
import { expect, test } from "vitest";
import { AdProfitEnum, GeneralItemId as Id, BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import { Ad_Close_SubCMD } from "../../../src/net/commands/activities.ts";
import { equipmentCommands as commands } from "../../../src/net/commands/equipment.ts";
import { Player_BackpackDataPush_SubCMD, playerCommands } from "../../../src/net/commands/player.ts";
import { cardOf, DAY, Deed, ErrorCode, globalParam, grant, HOUR, item, START, strengthOf } from "../../server/index.ts";
import { equippedAt } from "../../tables/world/battle/curve.ts";
import { upTo } from "../../tables/world/growth.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/player.ts";
import { EquipmentGift, Skin } from "./rows.ts";

/**
 * The commands are keyed by number, and this gives names to the ones used below. BOX_PUSH is
 * different from the rest: it is sent by the server, so it is looked up with heard and not with
 * ask.
 */
const { 1: OPEN, 2: PUT_ON, 3: SELL, 5: BUY, 6: UPGRADE, 7: SPEED_UP, 8: BOX, 9: HANDBOOK, 50: BOX_PUSH } = commands;

function play() {
  const server = newServer();
  const client = new BareClient(server);
  return { server, client, player: client.player };
}

// The steps build on each other, from two carrots to none and from no waiting pieces to two and
// back.
test("a box takes a carrot, and stays shut while a piece waits", () => {
  const { client, player } = play();
  player.backpack.items.set(Id.RADISH, 2n);
  expect(client.ask(OPEN, { count: 3 })).toBe(ErrorCode.levelTooLow);
  player.role.level = 30;
  // Three are asked for with two carrots in the bag, and two pieces come out: the count is cut
  // down to what can be paid. It also shows that the refusal before cost nothing.
  expect(client.ask(OPEN, { count: 3 })).toMatchObject({ list: [{ id: 1n }, { id: 2n }] });
  expect(client.heard(Player_BackpackDataPush_SubCMD)[0]?.newData?.get(Id.RADISH)).toBe(0n);
  // The bag is already empty here, yet the answer is about the waiting pieces, so that check comes
  // before the one for carrots.
  expect(client.ask(OPEN, { count: 1 })).toBe(ErrorCode.inUse);
  // Naming a piece twice fails the sale as a whole. Nothing is sold on the way, or piece 1 would
  // be missing from the next call.
  expect(client.ask(SELL, { values: [1n, 1n] })).toBe(ErrorCode.notOwned);
  expect(client.ask(SELL, { values: [1n, 2n] })).toMatchObject({ reward: [{ itemId: Id.COIN }, { itemId: Id.EXP }] });
  expect(client.ask(OPEN, { count: 1 })).toBe(ErrorCode.notEnough);
  expect([player.deeds.total(Deed.OPEN_TREASURE_BOX), player.deeds.total(Deed.SELL_EQUIP)]).toEqual([2, 2]);
});

// In these commands replacedId is the piece to put on and wearingId the one it displaces, with 0n
// for an empty place. The answer returns the id of the displaced piece.
test("a worn piece counts, shows and unlocks its look; the displaced one waits", () => {
  const { client, player } = play();
  const attack = () => Number(strengthOf(player).basicProperty.get(Property.ATK));
  const bare = attack();
  const [first, second] = [player.equipment.roll(1), player.equipment.roll(1)];
  expect(client.ask(PUT_ON, { wearingId: 0n, replacedId: first.id })).toEqual({ value: 0n });
  // The place is taken by now, so claiming that it is empty is refused, and the second piece goes
  // on only when the first is named.
  expect(client.ask(PUT_ON, { wearingId: 0n, replacedId: second.id })).toBe(ErrorCode.failed);
  expect(client.ask(PUT_ON, { wearingId: first.id, replacedId: second.id })).toEqual({ value: first.id });
  // The gain over the bare hero is the attack of the second piece alone, which proves that the
  // first one no longer counts once it waits.
  expect([player.equipment.waiting, attack() - bare]).toEqual([[first], second.propertyMap.get(Property.ATK)]);
  expect(cardOf(player)).toMatchObject({ equipList: [second], figureInfo: { weaponId: second.equipHandbookId } });
  expect(client.ask(HANDBOOK)).toEqual({ handbookMap: new Map([[1, { ids: [first.equipHandbookId] }]]) });
});

// The box is grown to 21 but the hero is only level 20. Since the check is on the highest quality,
// the 200 pieces must include a gold one and nothing better.
test("pieces have the qualities that are open to the hero, and every property that can be filtered for", () => {
  const { player } = play();
  player.box.growTo(21);
  player.role.level = 20;
  const pieces = upTo(200).map(() => player.equipment.roll());
  expect(Math.max(...pieces.map(({ quality }) => quality))).toBe(Quality.GOLD);
  const types = pieces.flatMap(({ propertyMap }) => [...propertyMap.keys()]);
  // Asks for at least the properties offered in the filter; others may turn up as well.
  expect(types).toEqual(expect.arrayContaining([...globalParam().boxAutoFilterCondition]));
});

test("the townsfolk wear ten pieces that fit their levels", () => {
  for (const { equipment, role } of play().player.town.folk) {
    // The assertion on HP means that every worn piece has to carry health, or the sum turns into
    // NaN and the range below fails.
    const health = [...equipment.worn.values()].reduce((sum, piece) => sum + piece.propertyMap.get(Property.HP)!, 0);
    expect(equipment.worn.size).toBe(10);
    // Compares the summed health with what the curve expects at that level. Rolled values scatter,
    // so a share between 0.6 and 1.4 is accepted.
    expect(health / equippedAt(role.level).hp).toSatisfy((share: number) => share > 0.6 && share < 1.4);
  }
});

// The order is fixed: buy the segments, start, shorten, then wait. Before that, starting answers
// locked and speeding up answers notOpen.
test("an upgrade needs all segments, is shortened in three ways, and ends while the player is away", () => {
  const { server, client, player } = play();
  player.box.growTo(16);
  grant(player, [item(Id.COIN, 1e6), item(Id.SPEED_UP_TICKET, 2)]);
  expect([client.ask(UPGRADE), client.ask(SPEED_UP, { id: Id.DIAMOND, count: 10 })]).toEqual([
    ErrorCode.locked,
    ErrorCode.notOpen,
  ]);
  // Buys as many segments as the current row asks for, so the test still holds when the table
  // changes.
  for (const _ of upTo(player.box.row.count)) client.ask(BUY);
  // One purchase too many is refused, and the upgrade then starts. The clock has not moved since
  // the server was made, hence START as its time.
  expect([client.ask(BUY), client.ask(UPGRADE)]).toMatchObject([ErrorCode.usedUp, { upTime: BigInt(START) }]);
  // The player has plenty of coins, so this refusal is about the kind of item and not the amount.
  expect(client.ask(SPEED_UP, { id: Id.COIN, count: 1 })).toBe(ErrorCode.failed);
  client.ask(SPEED_UP, { id: Id.SPEED_UP_TICKET, count: 2 });
  client.ask(SPEED_UP, { id: Id.DIAMOND, count: 40 });
  client.ask(Ad_Close_SubCMD, { id: AdProfitEnum.TREASURE_BOX_UPGRADE, ended: true });
  // Tickets, diamonds and the watched advertisement add up to exactly one hour, and the push
  // carries that sum. The refused coins add nothing to it.
  expect(client.heard(BOX_PUSH)).toMatchObject([{ boxLevel: 16, speedTime: BigInt(HOUR) }]);
  client.leave();
  // The row gives its time in seconds and the clock runs in milliseconds. The hour already gained
  // is taken off, so the skip lands exactly on the end of the upgrade and not beyond it.
  server.skip(player.box.row.upTime * 1000 - HOUR);
  // A new client on the same server stands for the player's return. The level has gone up, and the
  // segments start again from zero.
  expect(new BareClient(server).ask(BOX)).toMatchObject({ boxLevel: 17, boxExpCount: 0, upTime: 0n });
});

// Granting the item is enough to own the skin, as no command to use it comes in between.
test("a timed skin gives way to the default when it has run out", () => {
  const { server, client, player } = play();
  expect(client.ask(playerCommands[42], { value: Skin.FROST })).toBe(ErrorCode.notOwned);
  grant(player, [item(EquipmentGift.FROST_SKIN)]);
  expect(client.ask(playerCommands[42], { value: Skin.FROST })).toMatchObject({ curId: Skin.FROST });
  // Exactly seven days, the length of SKIN_DAYS, so the skin must already be gone at the very
  // moment it runs out.
  server.skip(7 * DAY);
  // The skin in use falls back to wood, and the frozen one is also gone from the list of owned
  // boxes.
  expect(new BareClient(server).ask(playerCommands[41])).toMatchObject({
    curId: Skin.WOOD,
    ownBoxes: [{ id: Skin.WOOD }],
  });
});
