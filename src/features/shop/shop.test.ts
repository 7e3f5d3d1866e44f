/*
 * Plays the shop in the whole game against the sandbox server, tapping what a player would tap and
 * comparing labels, dots, owned items and the sum paid. Most tests begin with inShop, which opens
 * the shop at a tab and returns helpers for going on from there. Expected numbers come from the
 * sandbox's veteran and its goods rows, so a change there shifts them. Within a test the state
 * carries on from step to step, so the order of the taps matters.
 */
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { Goods } from "../../../sandbox/features/shop/rows/goods.ts";
import { DAY, item, type Player, pay, rowsOf, withdraw } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { assetManager } from "../../engine/assets/AssetManager.ts";
import { allSeen, middleOf, seen } from "../../engine/testing.ts";
import { skipToday } from "../../framework/dialogs/notAgainToday.ts";
import {
  FunctionManager,
  FunctionOpenEnum,
  GeneralItemId as Id,
  Label,
  models,
  ProxyRewards,
  Sprite,
  TipsManager,
  VToggle,
} from "../../game/kit.ts";
import { Gm_Execute_SubCMD } from "../../net/commands/login.ts";
import { loginType, NetConfig } from "../../net/login/NetConfig.ts";
import { host } from "../../platform/Host.ts";
import { FakeNativeApp } from "../../platform/native/FakeNativeApp.ts";
import { ProxyShop } from "./ShopWindow.ts";

// The spies sit on shared objects such as TipsManager and the asset source, and would otherwise
// reach into the next test.
afterEach(() => void vi.restoreAllMocks());

/**
 * The first label found in each visible node of that name within the shop, in order. A node
 * without a label gives undefined.
 */
const all = (name: string): (string | undefined)[] =>
  allSeen(`ShopView/${name}`).map((node) => node.getComponentInChildren(Label)?.string);
/**
 * Looks at these four tabs alone and joins the lit ones in this order, so an empty string means
 * that none of them has a dot.
 */
const litTabs = (): string =>
  ["star", "gift", "groceries", "timeLimit"].filter((tab) => shows(`redNode_${tab}`)).join();
const owned = (id: Id): number => Number(models.LoginModel.getBackItemById(id));

/** The veteran at a tab of the shop. `get` taps its way to a reward, and takes that. */
async function inShop(tab?: string, options?: StopOptions) {
  const game = await wholeGame(options);
  const toast = vi.spyOn(TipsManager, "toast");
  const tap = async (...names: string[]): Promise<void> => {
    for (const name of names) await game.tap(name);
    // One wait after the last tap, for windows to open and answers to arrive before the test
    // looks.
    await game.wait(0.8);
  };
  // Returns once the reward window is gone, so that the next tap meets the shop and not that
  // window.
  const get = async (...names: string[]): Promise<void> => {
    await tap(...names, "RewardsView");
    await game.until(() => !shows("RewardsView"));
  };
  await tap("shopBtn");
  if (tab) await tap(`${tab}Toggle`);
  return { ...game, tap, get, lastToast: () => toast.mock.lastCall?.[0] };
}

// Each free gift is taken in turn, and the list of lit tabs shrinks with it. The time-limit tab
// holds two gifts, one of the day and one of the week, so its dot outlasts the first of them.
test("free gifts put out their dots, and the next day brings all but the weekly one back", async () => {
  const { tap, get, until, stage, lastToast } = await inShop();
  // Counts the children of the visible gift effect: one while the gift waits, none once it is
  // taken.
  const shines = () => allSeen("dailyReward_effect").map(({ children }) => children.length);
  expect([litTabs(), shines()]).toEqual(["star,gift,groceries,timeLimit", [1]]);
  await get("dailyRewardBtn");
  await tap("dailyRewardBtn");
  expect([litTabs(), shines(), lastToast()]).toEqual(["gift,groceries,timeLimit", [0], "今天的免费礼物已经拿走了"]);
  await get("giftToggle", "dailyRewardBtn");
  await get("groceriesToggle", "dailyRewardBtn");
  await get("timeLimitToggle", "enterButton");
  expect([litTabs(), shows("RedNode")]).toEqual(["timeLimit", false]);
  await get("toggle[1]", "enterButton");
  expect(litTabs()).toBe("");

  await tap("starToggle");
  stage.server.skip(DAY);
  await until(() => litTabs() === "star,gift,groceries,timeLimit", 90);
  await tap("starToggle");
  // The weekly gift is still sold out, so the dot of its tab is back for the daily one alone. Four
  // first halves and three second ones are seven packs, which shows that choosing the tab again
  // didn't add rows.
  expect([shines(), models.ShopModel.checkSellOut(1012001), all("starItemContent/content1").length]).toEqual([
    [1],
    true,
    4,
  ]);
  expect(all("content2").length).toBe(3);
});

test("what was paid for while the connection was down is there when that is back", async () => {
  const { tap, until, stage, player } = await inShop();
  const sum = models.ShopModel.getPayMoneySum();
  const tips = all("tip1Label").length;
  // The command sent by the tap is lost. The sandbox then books the payment itself, so the client
  // can learn of it from the server alone.
  stage.server.faults.next(`${Gm_Execute_SubCMD.main}-${Gm_Execute_SubCMD.sub}`, { drop: true });
  await tap("enterButton1");
  player.town.change(() => pay(player, { goodsId: Goods.STAR_PINCH, count: 1 }));
  await until(() => models.ShopModel.getPayMoneySum() > sum, 20);
  await until(() => models.WelfareModel.vipInfo?.vipExp === 1340);
  // The sum is a bigint, so the difference is converted before comparing. It counts in hundredths:
  // a pack for 6 adds 600.
  expect([Number(models.ShopModel.getPayMoneySum() - sum), all("tip1Label").length]).toEqual([600, tips - 1]);
});

test("a star pack for money loses its tip for good", async () => {
  const { tap, get } = await inShop();
  const [stars, tips] = [owned(Id.STAR_DIAMOND), all("tip1Label")];
  await get("enterButton1");
  expect([owned(Id.STAR_DIAMOND) - stars, models.WelfareModel.vipInfo?.vipExp]).toEqual([6, 1340]);
  // The shop is closed and opened again, so the tip is missing from newly built rows too and not
  // just hidden in the old one.
  await tap("exitBtn", "shopBtn");
  expect([tips, all("tip1Label")]).toEqual([
    ["+60", "+300", "+6480"],
    ["+300", "+6480"],
  ]);
});

test("in the phone app a tap orders, the app's till gets that order, and the pack comes with the server's word", async () => {
  const { tap, until, player } = await inShop();
  const app = new FakeNativeApp();
  // Switches host, flag and login type together, since they describe one platform between them.
  const playIn = (native: FakeNativeApp | undefined, login_type: loginType): void => {
    Object.assign(host, { native });
    Object.assign(host.flags, { native: native !== undefined });
    Object.assign(NetConfig.instance, { login_type });
  };
  playIn(app, loginType.RUD2);
  // These are plain assignments, which restoring the mocks doesn't undo. They are put back even if
  // the test fails.
  onTestFinished(() => playIn(undefined, loginType.TEST));
  const state = () => [owned(Id.STAR_DIAMOND), models.ShopModel.getPayMoneySum(), all("tip1Label").length];

  await tap("enterButton1");
  const [orderId] = player.orders.open.keys();
  const payments = app.sent.filter(([event]) => event === "pay").map(([, payment]) => JSON.parse(payment!));
  expect(payments).toMatchObject([
    { orderId, goodsId: "104001", goodsName: "一撮星钻", amount: 6, roleId: `${player.id}`, vipLevel: "3" },
  ]);
  // The tap has placed an order but nothing is paid yet: stars, sum and the three tips are as
  // before. They change once the server has confirmed, from 86 to 92 stars and from 12800 to
  // 13400.
  expect([orderId, state()]).toEqual([expect.any(String), [86, 12_800n, 3]]);
  await until("RewardsView");
  expect(state()).toEqual([92, 13_400n, 2]);
});

test("gift packs are paid with money or stars, give way to their follow-ups, and sell out", async () => {
  const player = ({ shop }: Player): void => {
    for (const { id, limitStatusCount } of rowsOf("ShopGoods")) {
      // Sells out the later packs, so that just the start of the shop remains to be bought
      // through.
      if (id > 103003 && id < 104000) shop.recordOf(id).buyCount = limitStatusCount;
    }
  };
  const { tap, get, visitor, wait } = await inShop("gift", { player });
  const purse = () => [owned(Id.STAR_DIAMOND), models.ShopModel.getPayMoneySum()];
  // Opens the question of how to pay, and the tap beside it closes that again. Neither stars nor
  // money may have moved.
  await tap("enterButton");
  await visitor.tapAt({ x: 10, y: 300 });
  await wait(0.8);
  expect([shows("Tips3View"), purse(), all("tip")]).toEqual([false, [86, 12_800n], []]);

  // In this dialog the cancel button pays with money: the stars stay at 86 while the sum grows by
  // 600. The card of the pack bought is gone from the list.
  await get("enterButton", "cancelButton");
  expect([purse(), all("titleLabel")]).toEqual([
    [86, 13_400n],
    ["老手行囊(1/1)", "书虫礼包(2/2)"],
  ]);
  // The sure button pays with stars, and noPrompt keeps the question from coming again, so the
  // next purchase needs a single tap. The two together take the stars from 86 to 38.
  await get("enterButton", "noPrompt", "sureButton");
  await get("enterButton");
  expect([purse(), all("titleLabel"), shows("allSellOut")]).toEqual([[38, 13_400n], ["书虫礼包(1/2)"], false]);
  await get("enterButton");
  expect([all("titleLabel"), shows("allSellOut")]).toEqual([[], true]);
  // With nothing left to sell, the shop opens without the gift tab.
  await tap("exitBtn", "shopBtn");
  expect(shows("giftToggle")).toBe(false);
});

test("in a shop that is open when the week ends, the packs that are on sale again have a card again", async () => {
  const player = ({ shop }: Player): void => {
    for (const { id, belongShopId, limitStatusCount } of rowsOf("ShopGoods")) {
      // Spares one goods, so a single purchase empties the page while the shop stays open.
      if (belongShopId === 103 && id !== 103006) shop.recordOf(id).buyCount = limitStatusCount;
    }
  };
  const { get, until, stage } = await inShop("gift", { player });
  await get("enterButton");
  expect([all("titleLabel"), shows("allSellOut")]).toEqual([[], true]);
  stage.server.skip(7 * DAY);
  // No tap happens between the skip and this check, so the cards have to come from the shop update
  // alone.
  await until(() => all("titleLabel").length === 2, 90);
  expect([all("titleLabel"), shows("allSellOut")]).toEqual([["书虫礼包(2/2)", "呼朋引伴(2/2)"], false]);
});

test("who lacks the stars isn't asked", async () => {
  const { get } = await inShop("gift");
  // No dialog button is tapped on the way to the reward. The stars are still 86 afterwards, so the
  // pack was paid for with money.
  await get("enterButton[4]");
  expect([owned(Id.STAR_DIAMOND), models.ShopModel.getPayCount(103006)]).toEqual([86, 1]);
});

test("the cards that were missing when the tab was left come when it is chosen again", async () => {
  const game = await inShop();
  await game.visitor.tapAt(middleOf(seen("giftToggle")!), true);
  // Goes on as soon as the first card is there, so that the tab is left while others are still to
  // come.
  await game.visitor.until("titleLabel");
  // As after a tap, which a slow line lets through meanwhile.
  seen("starToggle")!.getComponent(VToggle)!.select();
  await game.wait(1);
  await game.visitor.tapAt(middleOf(seen("giftToggle")!), true);
  // Fewer than five cards prove that the series really was interrupted. A second later there are
  // five, in order and without a double.
  expect(all("titleLabel").length).toBeLessThan(5);
  await game.wait(1);
  expect(all("enterLabel")).toEqual(["￥6", "￥30", "￥30", "￥68", "￥128"]);
});

test("groceries are counted out in the picker; locked and sold-out ones can't be tapped", async () => {
  const player = (veteran: Player): void =>
    withdraw(veteran, [item(Id.DIAMOND, Number(veteran.backpack.count(Id.DIAMOND)) - 1000)]);
  const { tap, get, drag, wait, visitor } = await inShop("groceries", { player });
  const [carrots, diamonds] = [owned(Id.RADISH), owned(Id.DIAMOND)];
  expect(all("toggle")).toEqual(["钻石", "补给", "材料", "园艺"]);
  await tap("toggle[1]");
  // The picker starts at one, so two more make three units: 3 × 20 carrots for 3 × 60 diamonds,
  // and 17 of 20 left for the day.
  await get("enter1Btn", "addBtn1", "addBtn1", "sureButton");
  expect([owned(Id.RADISH) - carrots, diamonds - owned(Id.DIAMOND), text("name1Label")]).toEqual([
    60,
    180,
    "每日限购：17/20",
  ]);

  await drag("listView", 0, 600);
  await wait(1);
  const tapBuy = async (mark: string, button: string): Promise<void> => {
    // Several cards have buttons of the same name, so the right one is found by the parent it
    // shares with the mark.
    const card = seen(mark)!.parent;
    await visitor.tapAt(middleOf(allSeen(button).find(({ parent }) => parent === card)!));
    await wait(0.8);
  };
  await tapBuy("lock1Node", "enter1Btn");
  await tapBuy("sales2Node", "enter2Btn");
  expect([all("lock1Label"), all("sales2Node").length, shows("UseProp2View")]).toEqual([["99级解锁"], 1, false]);

  await tap("toggle[2]", "toggle[1]", "enter1Btn");
  const price = seen("descLabel")!.getComponent(Label)!;
  const isRed = () => price.color.g === 0;
  expect(isRed()).toBe(false);
  // One plus twenty is held to the 17 units left, and 17 × 60 is 1020. After the first purchase
  // 820 diamonds remain, so the price turns red.
  await tap("addBtn10", "addBtn10");
  expect([price.string, isRed()]).toEqual(["1020", true]);
});

test("without diamonds no grocery list shows until one is chosen, and then it stays chosen", async () => {
  const { tap } = await inShop("groceries");
  await tap("exitBtn");
  const shop = models.ShopModel;
  // Bound before the spy replaces it, so that the mock can still ask the real check about the
  // other shops.
  const isShown = shop.checkShopGoods.bind(shop);
  vi.spyOn(shop, "checkShopGoods").mockImplementation((goods) => goods?.belongShopId !== 1021 && isShown(goods));
  await tap("shopBtn", "groceriesToggle");
  expect([all("toggle"), all("enter1Label")]).toEqual([["补给", "材料", "园艺"], []]);
  // The second tap hits the tab that is already chosen, and must not switch it off.
  await tap("toggle", "toggle");
  expect([seen("toggle")?.getComponent(VToggle)?.isChecked, text("enter1Label")]).toEqual([true, "60"]);
});

test("a chain of offers is bought to its end", async () => {
  const { get } = await inShop("timeLimit");
  const firstThree = () => all("titleLabel").slice(0, 3).join();
  // Index 1, as the free gift stays first in the list throughout. What is sold out leaves, and the
  // next offer moves into this place.
  await get("enterButton[1]");
  expect(firstThree()).toBe("今日份心意(1/1),午餐(1/1),每日一读(3/3)");
  await get("enterButton[1]");
  await get("enterButton[1]", "sureButton");
  expect([firstThree(), all("tipLabel")]).toEqual(["今日份心意(1/1),每日一读(3/3),每日一摇(3/3)", ["+100%"]]);
  await get("enterButton[1]");
  expect([firstThree(), all("tipLabel")]).toEqual(["今日份心意(1/1),每日一读(2/3),每日一摇(3/3)", []]);
});

test("the second of two taps on the free gift doesn't buy the offer that moves up, though the reward shows late", async () => {
  const { visitor, wait, stage } = await inShop("timeLimit");
  const { source } = assetManager;
  const load = source!.load.bind(source);
  vi.spyOn(source!, "load").mockImplementation((bundle, path, done) => {
    if (path !== ProxyRewards.PATH) return load(bundle, path, done);
    // Holds back the reward window, so that it can't cover the button and catch the taps meant for
    // what lies beneath.
    stage.clock.after(5000, () => load(bundle, path, done));
  });
  const diamonds = owned(Id.DIAMOND);
  // The places are found beforehand, so that the taps later fall on fixed points, whatever has
  // moved there by then.
  const [place, week, day] = [
    await visitor.reach("enterButton"),
    await visitor.reach("toggle[1]"),
    await visitor.reach("toggle"),
  ];
  const tapAfter = async (seconds: number): Promise<number> => {
    await wait(seconds);
    await visitor.tapAt(place, true);
    await wait(0.1);
    return owned(Id.DIAMOND) - diamonds;
  };
  // The first tap takes the free 30. The second comes soon after the next offer has moved up, and
  // does nothing. The third, half a second later, is taken as meant and spends 40, which makes
  // -10.
  expect([await tapAfter(0), await tapAfter(0.25), await tapAfter(0.5)]).toEqual([30, 30, -10]);
  // Going to the other tab and back also changes the goods in the cell, but not through a
  // purchase. A tap shortly after counts at once and spends 90 more.
  for (const tab of [week, day]) await visitor.tapAt(tab, true);
  expect(await tapAfter(0.1)).toBe(-100);
});

// The columns are the button, the number of taps, the delay of the reward window and the stars
// spent in the end. In the first case the second tap comes before the window, in the others it
// closes the window and the third tap falls on the card behind it.
test.each([
  ["not the pack that moves up, though the reward shows late", "enterButton", 2, 600, 6],
  ["not the next pack behind the reward, which he has tapped away", "enterButton", 3, 0, 6],
  ["the same pack once more behind the reward", "enterButton[1]", 3, 0, 60],
])("with further taps at one place, who isn't asked any more buys %s", async (_what, button, taps, late, price) => {
  const { visitor, wait, stage } = await inShop("gift");
  // Without the question a tap spends at once, which is what makes a tap too many costly.
  skipToday(models.ShopModel.LOCAL_STORE_NO_PROMPT_KEY);
  const { source } = assetManager;
  const load = source!.load.bind(source);
  vi.spyOn(source!, "load").mockImplementation((bundle, path, done) => {
    if (path !== ProxyRewards.PATH) return load(bundle, path, done);
    stage.clock.after(late, () => load(bundle, path, done));
  });
  const stars = owned(Id.STAR_DIAMOND);
  const place = await visitor.reach(button);
  for (let tap = 0; tap < taps; tap++) {
    await visitor.tapAt(place, true);
    await wait(0.45);
  }
  await wait(1);
  expect(stars - owned(Id.STAR_DIAMOND)).toBe(price);
});

test("until their pictures have come, the goods of a shelf show none, and not those of the last one", async () => {
  const { visitor, wait, stage } = await inShop("groceries");
  const icons = () => [...allSeen("icon1"), ...allSeen("icon2")].map((node) => node.getComponent(Sprite)?.spriteFrame);
  const { source } = assetManager;
  const load = source!.load.bind(source);
  // Holds back whatever is loaded from here on, so the look after 0.3 seconds falls before the new
  // pictures and the one two seconds later falls after them.
  vi.spyOn(source!, "load").mockImplementation((...request) => void stage.clock.after(1000, () => load(...request)));
  const others = icons();
  await visitor.tapAt(await visitor.reach("toggle[1]"), true);
  await wait(0.3);
  expect(icons().some((picture) => picture && others.includes(picture))).toBe(false);
  await wait(2);
  expect(icons().every(Boolean)).toBe(true);
});

test("ads earn goods and fill the bar, unless they are closed early", async () => {
  // Takes one from the bar, so that it stands at 2/3 and a single ad fills it.
  const player = ({ adBar }: Player): void => void adBar.count--;
  const { tap, get } = await inShop("ad", { player, allow: [/1006/] });
  // Ends the ad at once as closed early. Nothing may be earned by that: neither diamonds nor a
  // step on the bar.
  const ad = vi.spyOn(SdkManager.instance, "onAdReward").mockImplementation((_text, end) => end(false));
  const diamonds = owned(Id.DIAMOND);
  await tap("enterButton");
  expect([owned(Id.DIAMOND), text("numLabel"), shows("redNode_ad")]).toEqual([diamonds, "2/3", false]);

  ad.mockImplementation((_text, end) => end(true));
  await get("enterButton");
  expect([owned(Id.DIAMOND) - diamonds, text("numLabel"), all("titleLabel")[0]]).toEqual([
    50,
    "3/3",
    "宝箱的点心(1/1)",
  ]);
  // The full bar gives its reward, 100 diamonds on top of the ad's 50, and starts again at 0/5.
  // With nothing to take, the next tap shows the item's details instead.
  await get("propItem");
  await tap("propItem");
  expect([owned(Id.DIAMOND) - diamonds, text("numLabel"), shows("ItemDataDetailsView")]).toEqual([150, "0/5", true]);
});

test("a VIP is refused a higher pack, pays up to its level, and takes it with the daily reward", async () => {
  const { tap, get, lastToast } = await inShop("vip");
  // The page opens at the player's own level 3, so one step to the right is a level out of reach.
  // Its button still answers, with a toast.
  await tap("rightBtn", "buyButton");
  expect([text("vipDescLabel"), lastToast(), shows("redNode_dayReward")]).toEqual([
    "VIP4 专属",
    "VIP等级还不够",
    false,
  ]);
  await tap("rightBtn", "rightBtn");
  expect(shows("rightBtn")).toBe(false);

  // Leaves the groceries at another shelf first. The recharge button has to lead back to the
  // diamonds, or the purchase that follows would be of the wrong goods.
  await tap("groceriesToggle", "toggle[2]", "vipToggle");
  await get("rechargeButton", "enter2Btn");
  await tap("vipToggle");
  expect([text("vipLvLabel"), text("expLabel"), text("vipDescLabel")]).toEqual(["4", "1580/3000", "VIP4 专属"]);
  await get("buyButton");
  await get("rewardButton");
  await tap("rewardButton");
  expect([shows("salesTag"), text("rewardBtnLabel"), lastToast()]).toEqual([true, "已领取", "今天的奖励已经领过了"]);
  expect(shows("redNode_vip")).toBe(false);
});

test("a locked star shop leads to the ads, locked or not; any other locked page stays closed", async () => {
  const { tap, wait } = await wholeGame();
  const locked = [FunctionOpenEnum.STAR_DIAMOND_SHOP, FunctionOpenEnum.SHOP_AD, FunctionOpenEnum.VIP];
  // Both ways of asking whether a function is open are replaced, so that they agree on what is
  // locked.
  for (const check of ["IsOpen", "checkFunctionOpen"] as const) {
    vi.spyOn(FunctionManager.instance, check).mockImplementation((id) => !locked.includes(id));
  }
  await tap("shopBtn");
  await wait(1);
  // Asks for a locked page while the ads are on show. The request is refused and the ads stay.
  ProxyShop.Open((shop) => shop.openFunctionByOpenId(FunctionOpenEnum.VIP));
  await wait(1);
  expect(["ShopPageAdView", "starToggle", "adToggle", "giftToggle"].map(shows)).toEqual([true, false, false, true]);
});
