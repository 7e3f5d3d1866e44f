/*
 * Follows a payment across the ambassador's limit, from a hidden button to the opened window.
 */
import { expect, test } from "vitest";
import { Goods } from "../../../sandbox/features/shop/rows/goods.ts";
import { globalParam, pay } from "../../../sandbox/server/index.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";

test("the payment that reaches the limit brings the button and its pop-up", async () => {
  const { tap, until, visitor, player } = await wholeGame({
    // One short of the limit, so the button is hidden until the payment.
    player: ({ shop }) => void Object.assign(shop, { paid: globalParam().nobilityChargeLimit - 1 }),
  });
  expect(shows("nobleBtn")).toBe(false);
  player.town.change(() => pay(player, { goodsId: Goods.STAR_PINCH, count: 1 }));
  // What popped up after the payment is closed first, so the window below comes from the button.
  await visitor.closePopUps();
  await tap("nobleBtn");
  await until("NobleAmbassadorView");
});
