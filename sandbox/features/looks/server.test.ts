/*
 * Runs the looks through a bare client against a fresh server, so each test starts with a new hero
 * and goes through the same commands as the game. The cases follow a look from refusal to
 * ownership: wearing what isn't owned, unlocking by item, raising with patterns, buying directly
 * and buying in the shop. The last one checks the tables themselves, since the server keeps
 * unlocked looks by id alone.
 */
import { expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { AppearanceEnum as Slot } from "../../../src/config/openEnums.ts";
import { appearanceCommands as commands } from "../../../src/net/commands/appearance.ts";
import { shopCommands } from "../../../src/net/commands/shop.ts";
import { ErrorCode, grant, item, powerOf, rowsOf } from "../../server/index.ts";
import { PATTERNS, patternOf, suitOf } from "../../tables/world/looks/fashions.ts";
import { Appellation, Bubble, Fashion } from "../../tables/world/looks/ids.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/player.ts";
import { shelfGoods } from "../gear/rows/words.ts";
import { lookItem } from "./rows.ts";

const connect = () => new BareClient(newServer());

test.each([
  [Slot.FASHION, Fashion.CAT],
  [Slot.FACTION, 2],
  [Slot.WEAPON, 252],
  [Slot.WEAPON, 0],
  [Slot.AVATAR_FRAME, 2],
  [Slot.CHAT_BUBBLE, 0],
  [Slot.APPELLATION, Appellation.CHAUFFEUR],
])("slot %i doesn't take the look %i of a new hero", (type, customId) => {
  // A customId of 0 asks for an empty slot, and slots whose Appearance row forbids that refuse it
  // with the same code as a look that isn't owned.
  expect(connect().ask(commands[2], { type, customId })).toBe(ErrorCode.notOwned);
});

test("a suit unlocks its fashion, a second one becomes patterns, and they raise it to the top", () => {
  const client = connect();
  const { player } = client;
  const before = powerOf(player);
  grant(player, [item(suitOf(Fashion.BEE), 2)]);
  // Of the two suits the first is used up by the unlock and the second turns into PATTERNS
  // patterns, so no suit is left in the bag.
  const held = [suitOf, patternOf].map((of) => Number(player.backpack.count(of(Fashion.BEE))));
  expect([held, client.heard().includes("20-51"), powerOf(player) > before]).toEqual([[0, PATTERNS], true, true]);
  grant(player, [item(patternOf(Fashion.BEE), 99)]);
  // The fashion starts at level 1, so four requests bring it to 5. The fifth finds no pattern
  // count for level 5 and is refused.
  const answers = [2, 3, 4, 5, 6].map(() => client.ask(commands[3], { value: Fashion.BEE }));
  expect(answers).toMatchObject([{ lv: 2 }, { lv: 3 }, { lv: 4 }, { lv: 5 }, ErrorCode.levelMax]);
});

test("a look is bought once, and a title's frame comes only with its title", () => {
  const client = connect();
  grant(client.player, [item(Id.DIAMOND, 5000)]);
  const bubble = { value: Bubble.NIGHT };
  const answers = [
    client.ask(commands[6], bubble),
    client.ask(commands[6], bubble),
    client.ask(commands[5], { value: 2 }),
  ];
  expect(answers).toMatchObject([{ value: true }, ErrorCode.alreadyClaimed, ErrorCode.failed]);
  client.player.title.begin(6);
  expect(client.ask(commands[1])).toMatchObject({ hasAvatarFrames: [1, 2, 3], hasChatBubbles: [1, Bubble.NIGHT] });

  // The shop offers looks from level 8 on, so the hero has to reach it before the purchases below.
  client.player.role.level = 8;
  const atTheShop = (id: number) => client.ask(shopCommands[2], { shopGoodsId: shelfGoods(lookItem(id)), count: 1 });
  // The night bubble was unlocked by command, which also withdrew its goods. The honey bubble
  // sells once and is then sold out.
  expect([Bubble.NIGHT, Bubble.HONEY, Bubble.HONEY].map(atTheShop)).toMatchObject([
    ErrorCode.soldOut,
    { goodsRecordResult: { buyCount: 1 } },
    ErrorCode.soldOut,
  ]);
});

test("no two looks that can be unlocked share an id", () => {
  const tables = ["Fashion", "Appellation", "Avatar", "AvatarFrame", "ChatBubble"] as const;
  // Id 1 is left out because it is the plain look that frames, bubbles and avatars have in common.
  // It is owned without ever being stored.
  const ids = tables.flatMap((table) => rowsOf(table).map(({ id }) => id)).filter((id) => id !== 1);
  expect(new Set(ids).size).toBe(ids.length);
});
