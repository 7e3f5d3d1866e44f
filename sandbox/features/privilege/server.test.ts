/*
 * Plays purchases and claims against a new server for each test. Purchases go straight through pay
 * and throw a Refusal when turned down, while commands sent through the client answer with an
 * error code, so the two are checked differently.
 */
import { beforeEach, expect, test } from "vitest";
import { PrivilegeCardEnum as Card } from "../../../src/config/openEnums.ts";
import { Equip_OpenBox_SubCMD } from "../../../src/net/commands/equipment.ts";
import { PrivilegeCard_Receive_SubCMD, PrivilegeCard_ReceiveOneKey_SubCMD } from "../../../src/net/commands/funds.ts";
import { ErrorCode, pay, Refusal, rowOf, rowsOf } from "../../server/index.ts";
import { BareClient, newServer } from "../../testkit/BareClient.ts";
import "../../testkit/features.ts";

let client: BareClient;
beforeEach(() => {
  client = new BareClient(newServer());
});

const claim = (value: number) => client.ask(PrivilegeCard_Receive_SubCMD, { value });
const buy = (cardId: number) => pay(client.player, { goodsId: rowOf("PrivilegeCard", cardId).shopGoodsId, count: 1 });

// The third level is refused because the second is not held. The 3000 is the monthly card's 30
// yuan in hundredths, which shows that neither refused purchase was counted.
test("neither a running card nor a level out of turn is sold", () => {
  buy(Card.MONTH);
  expect(() => buy(Card.MONTH)).toThrow(Refusal);
  expect(() => buy(Card.TRIBAL_PRIVILEGE_1 + 2)).toThrow(Refusal);
  expect(client.player.shop.paid).toBe(3000);
});

// The daily gift is spent by the one key and the monthly card was never bought, so both are
// refused. The tribe's gift is still there, but only once.
test("the one key pays what is owned once, and leaves the tribe's gift alone", () => {
  buy(Card.TRIBAL_PRIVILEGE_1);
  client.ask(PrivilegeCard_ReceiveOneKey_SubCMD);
  const { notClaimable } = ErrorCode;
  const answers = [Card.DAILY_GIFT, Card.MONTH, Card.TRIBAL_PRIVILEGE_1, Card.TRIBAL_PRIVILEGE_1].map(claim);
  expect(answers).toEqual([notClaimable, notClaimable, { value: true }, notClaimable]);
});

// The id of the last TreasureBox row serves as the count, which a new player's level does not
// allow.
test("the lifetime card opens as many boxes at once as the highest level would", () => {
  const open = () => client.ask(Equip_OpenBox_SubCMD, { count: rowsOf("TreasureBox").at(-1)!.id });
  expect(open()).toBe(ErrorCode.levelTooLow);
  buy(Card.LIFE);
  expect(open()).toHaveProperty("list");
});
