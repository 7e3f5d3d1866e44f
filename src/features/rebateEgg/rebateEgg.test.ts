/*
 * Plays the egg page in the whole game against the sandbox server: a full round with its change of
 * plan, a gap in the claims, and a payment during a broken connection. Most checks read the labels
 * and dots on the stage, the rest ask the model.
 */
import { expect, test } from "vitest";
import { Goods } from "../../../sandbox/features/shop/rows/goods.ts";
import { AT_THE_TILL, DAY, pay, SECOND } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";
import { models, ProxyRewards, RedDef } from "../../game/kit.ts";
import { isDotLit } from "../../game/redDots/dots.ts";
import { ProxyRebateEgg } from "./RebateEggPage.ts";

const SIX_YUAN = Goods.STAR_PINCH;
const hasDot = (): boolean => isDotLit(RedDef.Red_RebateEgg_Tab);

test("payments unlock the eggs, which are claimed in order; the next round has the other plan", async () => {
  const { tap, wait, player, stage, visitor } = await wholeGame();
  const model = models.RebateEggModel;
  const settle = async (): Promise<void> => {
    await wait(0.6);
    ProxyRewards.Close();
    await wait(0.4);
  };
  // The first egg can be claimed from the start, so the dot is lit before anything is paid here.
  expect(hasDot()).toBe(true);
  ProxyRebateEgg.Open((page) => page.UpdateView());
  await tap("receiveBtn");
  await settle();
  expect([text("eggCountLabel"), text("priceLabel"), hasDot()]).toEqual(["1", "18", false]);

  // Grey, it sends nothing: the server would refuse, which is a complaint.
  await tap("receiveBtn");
  GuideManager.instance.onJumpToShop();
  await tap("enterButton1");
  await wait(AT_THE_TILL / SECOND);
  await settle();
  await tap("ShopView/exitBtn");
  await wait(0.5);
  // The purchase of 6 yuan lowers the missing sum from 18 to 12.
  expect(text("priceLabel")).toBe("12");

  // Sixty times 6 yuan, 360 in all, goes past every sum that is left, so no price remains to be
  // shown.
  pay(player, { goodsId: SIX_YUAN, count: 60 });
  await settle();
  await visitor.closeOffers();
  expect([shows("unlockLayout"), shows("receiveBtnRedDot")]).toEqual([false, true]);
  // One egg was claimed above, and these four make the five that the label shows next.
  for (let left = 4; left > 0; left--) {
    await tap("receiveBtn");
    await settle();
  }
  expect([text("eggCountLabel"), shows("maxBg"), shows("normalBg")]).toEqual(["5", true, false]);
  expect(model.getCurCfg()).toBe(model.rebateEggCfg.at(-1));

  const { plan } = model.getCurCfg()!;
  stage.server.skip(7 * DAY);
  await wait(15);
  // `3 - plan` turns plan 1 into 2 and 2 into 1.
  expect([model.getCurCfg()?.plan, model.getHasReceiveEggCount(), model.getNextEggNeedRemain()]).toEqual([
    3 - plan,
    0,
    600,
  ]);
});

test("claims count without a gap, and the first unclaimed egg is the current one", async () => {
  await wholeGame();
  const model = models.RebateEggModel;
  const [first, second] = model.rebateEggCfg;
  // Only the second egg is claimed, so the count without a gap stays 0. The next sum is 6800, and
  // 6800 - 3050 leaves 3750.
  model.S2CRechargePush({ accumCharge: 3050n, receiveds: [second!.id] });
  expect([model.getHasReceiveEggCount(), model.getCurCfg(), model.getNextEggNeedRemain()]).toEqual([0, first, 3750]);
});

test("the open page shows a payment although the connection broke before its push", async () => {
  const { tap, wait, player, cutOff } = await wholeGame();
  ProxyRebateEgg.Open((page) => page.UpdateView());
  await tap("receiveBtn");
  await wait(0.6);
  ProxyRewards.Close();
  await cutOff(() => pay(player, { goodsId: SIX_YUAN, count: 1 }));
  expect(text("priceLabel")).toBe("12");
});
