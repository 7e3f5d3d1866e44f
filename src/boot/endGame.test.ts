/*
 * Logs a player out and in again and checks what has to survive or come back: red dots, the
 * trimming of pools, and features whose first requests were cut off.
 */
import { expect, test } from "vitest";
import { play } from "../../sandbox/testkit/journeys.ts";
import { VPoolManager } from "../framework/pools/VPoolManager.ts";
import { models, RedDef, RedDotManager } from "../game/kit.ts";

test("after a logout the dots come anew, and the pools still shed what waits in them", async () => {
  const { logInAgain, wait } = await play();
  models.ScratchTicketPageModel.OnShow();
  models.DiscountBenefitsModel.setClickCloseBtnCount();
  await logInAgain();
  models.DiscountBenefitsModel.setClickCloseBtnCount();
  const dots = [RedDef.Red_ScratchTicket_Tab, RedDef.Red_Discount_Benefits_Icon];
  expect(dots.map((key) => RedDotManager.instance.GetRedDotNum(key))).toEqual([1, 1]);

  const pools = VPoolManager.instance;
  const taking = pools.getAsync("uiprefab/MailItem");
  await wait(0.1);
  const node = await taking;
  pools.put(node);
  // endGame stops the timers, the pools' trim among them, and sets the pools up again afterwards.
  // Without that second step the returned node would stay valid, however long the wait.
  await wait(11);
  expect(node?.isValid).toBe(false);
});

test("a connection that is lost while the features ask for their state costs nothing but time", async () => {
  const { logInAgain, stage, wait } = await play();
  stage.server.faults.next("30-1", { drop: true });
  await logInAgain();
  // Gives the client time to connect again and repeat its questions before the dots are read.
  await wait(8);
  const askedLater = [RedDef.Red_Friend, RedDef.Red_Grown_Road_Icon];
  expect(askedLater.map((key) => RedDotManager.instance.GetRedDotNum(key) > 0)).toEqual([true, true]);
});
