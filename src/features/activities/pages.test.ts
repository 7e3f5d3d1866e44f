/*
 * Opens four pages through their own proxies, without the windows that usually hold them, and
 * checks that their content appears.
 */
import { expect, test } from "vitest";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { models } from "../../game/kit.ts";
import { ProxyLuckyGachaponMain } from "./gachapon/LuckyGachaponMainPage.ts";
import { ProxyAncientTreasureGift } from "./treasury/AncientTreasureGiftPage.ts";
import { ProxyAncientTreasureEpic, ProxyAncientTreasureSupreme } from "./treasury/TreasuryDrawPage.ts";

await useFeatures("main", "gear", "shop");

test("the pages of gachapon and treasury also open as windows of their own", async () => {
  const { wait } = await wholeGame();
  ProxyLuckyGachaponMain.Open((wheel) => wheel.initData());
  ProxyAncientTreasureGift.Open((page) => page.UpdateView());
  // The page opens only in the callback of the info request, when there is data to draw; the wait
  // below leaves time for that.
  models.AncientTreasureEpicModel.infoReq(() => ProxyAncientTreasureEpic.Open((page) => page.UpdateView()));
  models.AncientTreasureSupremeModel.infoReq(() => ProxyAncientTreasureSupreme.Open((page) => page.UpdateView()));
  await wait(1);
  // The first two are names of rows, which appear only if the list was filled.
  const filled = [
    "LuckyGachaponRewardItem",
    "AncientTreasureGiftItem",
    "AncientTreasureEpicView",
    "AncientTreasureSupremeView",
  ];
  expect(filled.filter((name) => !shows(name))).toEqual([]);
});
