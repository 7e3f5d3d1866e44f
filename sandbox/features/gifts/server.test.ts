import { expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { Player_BackpackDataPush_SubCMD, Player_OptionalGiftUse_SubCMD } from "../../../src/net/commands/player.ts";
import { ErrorCode, grant, item, Reason } from "../../server/index.ts";
import "../../tables/index.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import { GiftPack } from "./rows.ts";
import "./server.ts";

const newClient = () => new BareClient(newServer());

test("normal and reward gifts open as they are granted", () => {
  const { player } = newClient();
  const [carrots, diamonds] = [Id.RADISH, Id.DIAMOND].map((id) => player.backpack.count(id));
  grant(player, [item(GiftPack.PICNIC_BASKET, 2), item(GiftPack.SQUIRRELS_HOARD, 40)]);
  const { backpack } = player;
  expect(backpack.count(Id.RADISH) - carrots!).toBe(100n);
  expect(backpack.count(GiftPack.PICNIC_BASKET) + backpack.count(GiftPack.SQUIRRELS_HOARD)).toBe(0n);
  // Each unit draws by itself.
  const hits = Number(backpack.count(Id.DIAMOND) - diamonds!) / 100;
  expect(hits > 0 && hits < 40).toBe(true);
});

test("a pick needs an optional gift, a unit of it and one of its choices", () => {
  const client = newClient();
  const pick = (...values: number[]) => client.ask(Player_OptionalGiftUse_SubCMD, { values });
  grant(client.player, [item(GiftPack.PROVISIONS)]);
  const refused = [pick(GiftPack.PROVISIONS, 4), pick(GiftPack.PROVISIONS), pick(GiftPack.PICNIC_BASKET, 0)];
  expect(refused).toEqual([ErrorCode.failed, ErrorCode.failed, ErrorCode.failed]);
  client.heard();
  expect(pick(GiftPack.PROVISIONS, 3)).toEqual({ value: true });
  const [gain] = client.heard(Player_BackpackDataPush_SubCMD);
  expect([gain?.tip, gain?.traceId, gain?.newData?.has(Id.RADISH)]).toEqual([true, Reason.GIFT_OPTIONAL, true]);
  expect(pick(GiftPack.PROVISIONS, 0)).toBe(ErrorCode.notEnough);
});
