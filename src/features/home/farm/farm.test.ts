/*
 * Plays the farm through the whole game: taps go to the client's nodes by name, and the outcome is
 * read from labels, from the toasts, from the client's model and from the sandbox's player. Most
 * tests start with onFarm, which boots a game and walks to the farm, while those about the hub,
 * the chat or a jump boot it themselves. Changes on the server's side made in mid-game mostly go
 * through town.change, followed by a short wait before the client is looked at. Buttons are
 * counted from zero and lands from one, so bgBtn[3] is land 4.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { postLink } from "../../../../sandbox/features/chat/links.ts";
import { ripeAt } from "../../../../sandbox/features/home/server/Farm.ts";
import { beginTheft, driveOff } from "../../../../sandbox/features/home/server/thefts.ts";
import {
  applyAd,
  grant,
  HOUR,
  item,
  MINUTE,
  midnight,
  type Player,
  powerOf,
  rowOf,
  rowsOf,
} from "../../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { AdProfitEnum, PrivilegeEnum } from "../../../config/enums.ts";
import { ChatChannel, ChatSupportKey, ChatSupportType } from "../../../config/openEnums.ts";
import { HomeFarmGoods } from "../../../config/records/farm.ts";
import { jumpOpeners } from "../../../game/guide/jumpOpeners.ts";
import { DateHelper, GeneralItemId as Id, models, Sprite, TipsManager } from "../../../game/kit.ts";
import { ProxyChat } from "../../chat/ChatWindow.ts";
import { FarmRedType } from "./lands.ts";
import { getNeedMoneyByCount } from "./shopPrices.ts";

let toasts: string[];
// A fresh list for each test, as several compare the whole of it. The mock replaces the real
// toast, so a line is recorded and not shown.
beforeEach(() => {
  toasts = [];
  vi.spyOn(TipsManager, "toast").mockImplementation((line) => void toasts.push(line));
});

const model = () => models.HomeFarmModel;
const owned = (player: Player, itemId: number): number => Number(player.backpack.count(itemId));

/**
 * The options go to wholeGame unchanged, so a player callback shapes the account before the farm
 * is opened. The taps run one after another, because a later name may belong to a window that an
 * earlier tap opens.
 */
async function onFarm(options: Parameters<typeof wholeGame>[0] = {}) {
  const game = await wholeGame(options);
  const taps = async (...names: string[]): Promise<void> => {
    for (const name of names) await game.tap(name);
  };
  await taps("menuBtnItemHome", "Funtion4");
  return { ...game, taps };
}

// Each key is the number of the purchase from which a price holds, until the next key. With 10
// from the 1st and 20 from the 3rd, four pieces cost 10 + 10 + 20 + 20 = 60. With two bought
// already, the next three all stand at the last price, 3 * 40 = 120. The last row goes far beyond
// the table: 10,000 * 40 = 400,000.
test.each([
  [{ 1: 10, 3: 20 }, 0, 4, 60],
  [{ 1: 10, 2: 20, 3: 40 }, 0, 4, 110],
  [{ 1: 10, 2: 20, 3: 40 }, 2, 3, 120],
  [{ 1: 10, 2: 20, 3: 40 }, 7, 10_000, 400_000],
])("with the prices %o and %i bought, %i more cost %i", (prices, bought, count, sum) => {
  // Object.create gives rows of the right class without running its constructor, with only the
  // price filled in. Object.entries yields text keys, hence the Number.
  const steps = Object.entries(prices).map(
    ([nth, price]) =>
      [Number(nth), Object.assign(Object.create(HomeFarmGoods.prototype), { consume: { itemCount: price } })] as const,
  );
  expect(getNeedMoneyByCount(new Map(steps), bought, count)).toBe(sum);
});

// Land 4 is emptied to be sown, and at level 5 land 5 is still locked. The first tap therefore
// only brings the toast about level 6, and the last one comes too early for the fresh seed.
test("a crop is sown, fertilized, reaped and received, and the new level opens a land", async () => {
  const { taps, wait, player } = await onFarm({
    player: ({ farm }) => {
      farm.level = 5;
      farm.checkLands();
      farm.crops.delete(4);
    },
  });
  await taps("bgBtn[4]", "bgBtn[3]", "sureButton", "bgBtn[3]");
  expect(toasts).toEqual(["农场达到6级解锁", "还未发芽"]);
  await wait(7);
  // Three windows' worth of work in one line: the crop's detail, the fertilizer with its suggested
  // count, then the land again, which must no longer open the detail.
  await taps("bgBtn[3]", "sureButton", "sureButton", "bgBtn[3]");
  expect(shows("HomeFarmCropDetailView")).toBe(false);
  await wait(2);
  await taps("bgBtn[3]");
  // Counted after the reaping and before the receiving, so that the difference is just what the
  // last tap brings. The label must have promised the same, written as "x" and the number.
  const before = owned(player, Id.VEGETABLE);
  await wait(6);
  const promised = text("receiveCountLabel");
  await taps("bgBtn[3]");
  expect(`x${owned(player, Id.VEGETABLE) - before}`).toBe(promised);
  expect([text("buffCountLabel"), text("levelLabel")]).toEqual(["9/10", "Lv.6"]);
  expect(model().shownLand(5)).toBeDefined();
  expect(shows("iconClockNode")).toBe(true);
});

// The picker suggests as many as ripen the crop, so accepting its count is enough for land 2. Land
// 4 is tapped straight after, and land 2 must still trade its progress bar for the bubble.
test("a crop that was fertilized ripe shows so, also when another land is harvested in that second", async () => {
  const { taps, wait } = await onFarm({ player: ({ backpack }) => void backpack.items.delete(Id.FARM_EXP) });
  await taps("bgBtn[1]", "sureButton", "sureButton", "bgBtn[3]");
  await wait(2);
  expect([shows("farmland2/progressBg"), shows("farmland2/qipaoBg")]).toEqual([false, true]);
});

// The first upgradeBtn is refused because buildBtn[1] is still being upgraded, which gives the one
// toast. Ending that upgrade costs 32 of the 100 tickets, and the next upgradeBtn is then
// accepted.
test("tickets end an upgrade, and the next building can begin", async () => {
  const { taps, player } = await onFarm({
    player: ({ backpack }) => void backpack.items.set(Id.SPEED_UP_TICKET, 100n),
  });
  await taps("buildBtn[0]", "upgradeBtn", "closeBtn", "buildBtn[1]", "quickBtn", "sureButton");
  expect(toasts).toEqual(["当前有建筑正在升级"]);
  expect([text("curLevelLabel"), text("curPropertyLabel"), owned(player, Id.SPEED_UP_TICKET)]).toEqual([
    "4级",
    "12%",
    68,
  ]);
  await taps("upgradeBtn");
  // Two values are allowed, as the countdown may have ticked once before it is read.
  expect(text("leftTimeLabel")).toMatch(/^04:(09|10)/);
});

// Two taps on addBtn1 raise the count from one to three, paid at 20, 30 and 40, so 90 diamonds go.
// The button must then show the fourth price, 50, without the shop being opened again.
test("the shop's price rises with a purchase", async () => {
  const { taps, player } = await onFarm();
  const before = owned(player, Id.DIAMOND);
  await taps("shopToggle", "buyBtn", "addBtn1", "addBtn1", "sureButton");
  expect([before - owned(player, Id.DIAMOND), text("HomeFarmShopView/btnLabel")]).toEqual([20 + 30 + 40, "50"]);
});

// Two pieces are already bought, so the third price of the test above, 40, is due. Clearing
// homeFarmInfo puts the model back to the state before any farm has arrived, and calling the
// opener directly skips the farm's own window.
test("the shop that a jump opens before the farm is known shows what the next purchase costs", async () => {
  const { tap, player } = await wholeGame();
  player.farm.bought.set(1, 2);
  model().homeFarmInfo = undefined;
  jumpOpeners.HomeFarmShopView!();
  await tap("HomeFarmShopView/buyBtn");
  expect(text("HomeFarmShopView/btnLabel")).toBe("40");
});

// The host is the only entry in others, so goBtn can lead to no one else. Without privilege cards
// a single theft at a time is the limit, and the second land answers with the toast.
test("a visitor steals once, and the loot arrives when the bar has run out", async () => {
  const { taps, wait, player } = await onFarm({
    player: (veteran) => {
      const host = veteran.town.folk.at(-1)!;
      veteran.farm.others = [host.id];
      veteran.privileges.cards.clear();
      for (const landId of [1, 2]) host.farm.sow(landId, 1, 5 * MINUTE);
    },
  });
  const before = owned(player, Id.VEGETABLE);
  await taps("stealToggle", "goBtn", "bgBtn[0]", "vegetealButton");
  expect(shows("vegetealTimeBg")).toBe(true);
  await taps("bgBtn[1]", "vegetealButton", "blockBg");
  expect(toasts).toEqual(["同时偷取农田达到上限"]);
  await taps("bgBtn[0]");
  expect(text("vegetealButtonLabel")).toBe("偷取中...");
  // By the client's clock the theft is over before the server has ended it.
  const { getTime } = DateHelper;
  // The real getTime is taken out first, so that the mock asks it and not itself. The client then
  // runs five seconds ahead of the server, until the mock is restored.
  const early = vi.spyOn(DateHelper, "getTime").mockImplementation(() => getTime() + 5000);
  await wait(62);
  early.mockRestore();
  expect(shows("vegetealTimeBg")).toBe(false);
  expect(owned(player, Id.VEGETABLE)).toBeGreaterThan(before);
  // The land itself must name the thief who succeeded, as a bigint like the other ids in the
  // messages. That mark is what makes the second attempt below fail.
  expect(model().shownLand(1)?.vegetealInfo?.successPlayerId).toBe(BigInt(player.id));
  await taps("RewardsView/blockBg", "vegetealButton");
  expect(toasts.at(-1)).toBe("目标已被偷取");
});

// The first refresh passes in silence and only the second is refused. The pattern leaves the
// remaining time open, since it depends on how fast the taps follow each other.
test("a refresh has to be waited for", async () => {
  const { taps } = await onFarm();
  await taps("stealToggle", "refreshBtn", "refreshBtn");
  expect(toasts).toEqual([expect.stringMatching(/^刷新太频繁,请.+后再刷新$/)]);
});

// The sandbox's account starts with a thief on its farm, which outranks the crop to receive in
// curFarmRedType. Once he is gone, the waiting crop comes to the fore.
test("a thief is driven off in a replayed fight", async () => {
  const { taps, until } = await onFarm({ battle: true });
  expect(model().curFarmRedType).toBe(FarmRedType.vegeteal);
  await taps("vegetealNode", "sureButton");
  await until("CommonBattleResultView", 100);
  expect([toasts, shows("HomeFarmVegetealDetailView")]).toEqual([["驱赶成功"], false]);
  expect(model().curFarmRedType).toBe(FarmRedType.receive);
});

test("a fight for somebody who called for help leaves the own lands alone", async () => {
  const { wait, until, player } = await wholeGame({ battle: true });
  // Both come from the townsfolk without thefts on their farms and below level 20, so the theft
  // begun here is the caller's only one.
  const [thief, caller] = player.town.folk.filter(({ farm, role }) => farm.thefts.length === 0 && role.level < 20);
  caller!.farm.sow(2, 5, 2 * HOUR);
  beginTheft(thief!, caller!, 2);
  // Kept as an object and compared with toBe at the end: even an equal copy would show that the
  // caller's land 2 had been written over the player's own land 2.
  const own = model().shownLand(2);
  const follow = async (land: string): Promise<void> => {
    const link = player.town.change(() =>
      postLink(caller!, ChatChannel.WORLD, ChatSupportType.HOME_FARM, new Map([[ChatSupportKey.FARM_LAND, land]])),
    );
    // Entered before the click, so that a call can be followed without opening the chat.
    models.ChatModel.ChatData.chatSupportInfoDic.set(link.id, { paramMap: link.params });
    model().clickFromChatLink({ sender: { id: BigInt(caller!.id) } }, link);
    await wait(0.5);
  };
  // Number would read "2e0" as 2, yet such a land must not be accepted and no fight may begin. The
  // plain "2" then starts one.
  await follow("2e0");
  expect(caller!.farm.crop(2).theft && player.farm.fight).toBeUndefined();
  await follow("2");
  await until("CommonBattleResultView", 100);
  expect(toasts.at(-1)).toBe("战斗胜利,成功追回丢失的农作物");
  expect(model().shownLand(2)).toBe(own);
});

// The comparator puts the greater power first, so the head of the list is the strongest. His theft
// on land 3 comes on top of the one that is there from the start, which makes him vegetealNode[1].
// After a defeat the theft stays, and so does its window, which a victory would have closed.
test("a stronger thief stays", async () => {
  const { taps, until, player } = await onFarm({
    battle: true,
    player: (veteran) => {
      const [strongest] = veteran.town.folk.toSorted((a, b) => (powerOf(b) > powerOf(a) ? 1 : -1));
      beginTheft(strongest!, veteran, 3);
    },
  });
  await taps("vegetealNode[1]", "sureButton");
  await until("CommonBattleResultView", 110);
  expect([toasts, !!player.farm.crop(3).theft]).toEqual([["驱赶失败"], true]);
  expect(shows("HomeFarmVegetealDetailView")).toBe(true);
});

test("a friend who is asked drives the thief off, and the next one comes by himself after a while", async () => {
  const { taps, wait, stage } = await onFarm();
  // Plays the routine at once instead of waiting for its turn, so the answer depends only on
  // whether a new theft is due.
  const thiefShows = async () => {
    stage.server.routines.play("farm theft");
    await wait(1);
    return shows("vegetealNode");
  };
  await taps("vegetealNode", "friendHelpBtn", "sureButton");
  await wait(9);
  expect(await thiefShows()).toBe(false);
  // The same routine that brought nobody just now brings a thief after ten minutes, so it is the
  // time passed that decides.
  stage.server.skip(10 * MINUTE);
  expect(await thiefShows()).toBe(true);
});

// The pattern fixes hours and minutes only, as the seconds keep running. With the tickets deleted,
// quickBtn has to ask for diamonds, and their number must fall when the question is accepted.
test("two of the family help, and without tickets diamonds end the upgrade", async () => {
  const { taps, wait, player } = await onFarm({
    player: ({ backpack }) => void backpack.items.delete(Id.SPEED_UP_TICKET),
  });
  await taps("buildBtn[1]", "familyHelpBtn");
  await wait(13);
  expect(text("leftTimeLabel")).toMatch(/^02:29/);
  const before = owned(player, Id.DIAMOND);
  await taps("quickBtn");
  // Here the question comes every time.
  expect(shows("SpeedUpTipView/noPrompt")).toBe(false);
  await taps("sureButton");
  expect([text("curLevelLabel"), owned(player, Id.DIAMOND) < before]).toEqual(["4级", true]);
});

// The cross must close the shop alone: buyBtn goes, while the farm's exitBtn stays.
test("a counter's source opens the shop's tab, whose cross lets go of it", async () => {
  const { taps } = await onFarm();
  await taps("currencyLabel[1]", "gotoButton", "HomeFarmShopView/closeBtn");
  expect([shows("buyBtn"), shows("exitBtn")]).toEqual([false, true]);
});

// The profit is applied on the server's side while the building's window is open, so the countdown
// has to follow without being opened anew.
test("an ad's speed-up shows in the countdown", async () => {
  const { taps, wait, player } = await onFarm();
  await taps("buildBtn[1]");
  player.town.change(() => applyAd(player, rowOf("AdProfit", AdProfitEnum.HOME_BUILDING_UPGRADE)));
  await wait(0.5);
  expect(text("leftTimeLabel")).toMatch(/^02:09/);
});

// The clock starts at 30 minutes with the use, and the pattern accepts 29:50 to 29:59. When that
// time is skipped, the count goes from 5 to 6. It is read from the client's model, which shows
// that the change has arrived there.
test("fertilizer that is used comes back by its clock", async () => {
  const { taps, wait, player, stage } = await onFarm();
  await taps("bgBtn[1]", "sureButton", "sureButton");
  await wait(1);
  expect([owned(player, Id.LOW_FERTILIZER), text("HomeFarmView/timeLabel")]).toEqual([
    5,
    expect.stringMatching(/^29:5/),
  ]);
  stage.server.skip(30 * MINUTE);
  await wait(1);
  expect(models.LoginModel.getBackItemById(Id.LOW_FERTILIZER)).toBe(6n);
});

// On a visit the picker offers only rows meant for another's farm. The fertilizer takes 25 minutes
// off the host's land 1, and after backBtn the same number must mean the player's own land 1,
// where nothing was skipped.
test("a visitor fertilizes with the friendly kind, and comes home to his own lands", async () => {
  const { taps, player } = await onFarm({
    player: (veteran) => {
      const host = veteran.town.folk.at(-1)!;
      veteran.farm.others = [host.id];
      host.farm.sow(1, 5);
    },
  });
  await taps("stealToggle", "goBtn", "bgBtn[0]", "sureButton", "sureButton");
  expect([owned(player, Id.FRIEND_FERTILIZER), model().shownLand(1)?.skipTime]).toEqual([0, BigInt(25 * MINUTE)]);
  await taps("backBtn");
  expect(model().shownLand(1)?.skipTime ?? 0n).toBe(0n);
});

// With every farm item deleted no row is in stock, so the cell shows its ad button. When the
// reward arrives, the picker selects the first row in stock by itself, which is why sureButton
// follows without another choice.
test.each([
  ["seeds", Id.LOW_SEED, ["bgBtn[4]"]],
  ["fertilizer", Id.LOW_FERTILIZER, ["bgBtn[1]", "sureButton"]],
])("who has no %s watches an ad, and uses what it has brought", async (_name, itemId, way) => {
  const { taps, until, player } = await onFarm({
    player: ({ farm, backpack, clock }) => {
      farm.suppliedOn = midnight(clock.date());
      for (const { itemId: kind } of rowsOf("HomeFarmItem")) backpack.items.delete(kind);
    },
  });
  await taps(...way, "itemLayout/adBtn");
  await until("RewardsView");
  const won = owned(player, itemId);
  await taps("RewardsView/blockBg", "sureButton");
  expect([owned(player, itemId) < won, toasts]).toEqual([true, []]);
});

// The suggested count is 5 and one tap takes it to 4. Coins aren't among the picker's rows, so
// their push must be passed over; a redraw would set the count to 5 again.
test("the battle's coins leave the count of fertilizer as the player has chosen it", async () => {
  const { taps, wait, player } = await onFarm();
  await taps("bgBtn[1]", "sureButton", "subBtn1");
  const chosen = text("numLabel");
  grant(player, [item(Id.COIN, 5)]);
  await wait(0.5);
  expect([chosen, text("numLabel")]).toEqual(["4", "4"]);
});

// The third seed is picked although there is none of it. Handling the coins' push would move the
// choice to the first seed in stock, and sureButton would sow that instead of complaining.
test("the seeds that the player has picked stay picked, whatever the battle behind brings", async () => {
  const { taps, wait, player } = await onFarm({ player: ({ backpack }) => void backpack.items.delete(Id.HIGH_SEED) });
  await taps("bgBtn[4]", "HomeFarmUseSeedView/bgBtn[2]");
  grant(player, [item(Id.COIN, 1)]);
  await wait(0.2);
  await taps("HomeFarmUseSeedView/sureButton");
  expect([model().selectSeedId, toasts]).toEqual([Id.HIGH_SEED, ["种子数量不足"]]);
});

test("a privilege opens a land, and takes it back when it is gone", async () => {
  const { wait, player } = await onFarm();
  const { privileges, farm, town } = player;
  const card = rowsOf("PrivilegeCard").find(({ privilege }) =>
    privilege.some(({ type }) => type === PrivilegeEnum.FARM_LAND_UNLOCK),
  )!;
  // The lands are checked in the same change as the card, so the client gets to see the outcome of
  // both.
  const isLockedAfter = async (change: () => unknown): Promise<boolean> => {
    town.change(() => {
      change();
      farm.checkLands();
    });
    await wait(0.2);
    return shows("farmland6/lockNode");
  };
  expect(await isLockedAfter(() => privileges.gain(card.id))).toBe(false);
  expect(await isLockedAfter(() => privileges.cards.delete(card.id))).toBe(true);
});

// The heading is read before goBtn, since the row's window is gone afterwards. The name then has
// to agree in three places: the row, the visited player and the farm's title.
test.each(["friendToggle", "logToggle"])("%s leads to another's farm", async (tab) => {
  const { taps } = await onFarm();
  await taps(tab);
  const row = tab === "logToggle" ? "HomeFarmLogView" : "HomeFarmFriendView";
  const heading = text(`${row}/nameLabel`);
  await taps("goBtn");
  const name = model().visited?.player.userName;
  expect(heading).toContain(name);
  expect([text("HomeFarmView/nameLabel"), shows(row), shows("backBtn")]).toEqual([`${name}的家园`, false, true]);
});

// The label is read twice from the window that stays open. The first reading only has to exist, as
// its text depends on the account's earlier log.
test("the open log tells of a thief as soon as he has been driven off", async () => {
  const { taps, wait, player } = await onFarm();
  await taps("logToggle");
  const newest = [text("HomeFarmLogView/descLabel")];
  const friend = player.town.folk.find(({ id }) => player.friends.has(id))!;
  player.town.change(() => driveOff(friend, player, 1));
  await wait(1);
  newest.push(text("HomeFarmLogView/descLabel"));
  expect(newest).toEqual([expect.anything(), expect.stringContaining(friend.role.name)]);
});

// A townsman drives the thief off while the player's fight is still running. The fight ends with
// nobody left to drive away, so the toast tells of a failure, while the land is free and its crop
// waits to be received.
test("a won fight counts as lost when the thief has left before its end", async () => {
  const { taps, until, player } = await onFarm({ battle: true, allow: [/战斗结算返回/, /错误码.?1302/] });
  await taps("vegetealNode", "sureButton");
  player.town.change(() => driveOff(player.town.folk.at(-1)!, player, 1));
  await until("CommonBattleResultView", 100);
  expect([toasts.at(-1), model().curFarmRedType]).toEqual(["驱赶失败", FarmRedType.receive]);
});

test("the family is called from the thief's pop-up, and a townsman's call is followed from the chat", async () => {
  const { taps, wait, until, player, stage } = await onFarm({ battle: true });
  // Looked up anew at each call, as the links come and go while the test runs.
  const calls = () => [...player.town.helpLinks.byId.values()].filter(({ type }) => type === ChatSupportType.HOME_FARM);
  await taps("vegetealNode", "familyHelpBtn", "sendBtn");
  expect(calls().map(({ senderId, params }) => [senderId, params.get(ChatSupportKey.FARM_LAND)])).toEqual([
    [player.id, "1"],
  ]);
  await wait(9);
  expect(calls()).toEqual([]);

  // The routine is played again and again until it has left a call, since one round may bring
  // none. A length of 0 keeps the loop going.
  await until(() => {
    stage.server.routines.play("farm help");
    return calls().length;
  });
  await ProxyChat.OpenAsync_ChannelId(ChatChannel.WORLD);
  await wait(1);
  const [call] = calls();
  await taps("ChatContentItem_support");
  expect(player.farm.fight?.ownerId).toBe(call!.senderId);
});

test("the hub's farm blinks for what waits on the first land that has something", async () => {
  const { tap, wait, player } = await wholeGame();
  const { farm, town } = player;
  // Every land is pushed after the change, because the crops are altered directly. The last part
  // of the picture's name is the name of a FarmRedType, and undefined means that no picture is
  // shown.
  const blinksAfter = async (change: () => unknown) => {
    town.change(() => {
      change();
      for (const landId of [1, 2, 3, 4, 5]) farm.pushLand(landId);
    });
    await wait(0.5);
    return nodeNamed("farmEffSprite")?.getComponent(Sprite)?.spriteFrame?.name.split("_").at(-1);
  };
  await tap("menuBtnItemHome");
  expect([await blinksAfter(() => {}), shows("RedNode_Farm")]).toEqual(["vegeteal", true]);
  expect(await blinksAfter(() => driveOff(player, player, 1))).toBe("receive");
  // Land 1 decides as the first that has something: a thief, then a crop to receive, then bare
  // soil. Only when all five lands are freshly sown does nothing wait.
  expect(await blinksAfter(() => farm.crops.delete(1))).toBe("empty");
  expect(await blinksAfter(() => [1, 2, 3, 4, 5].map((landId) => farm.sow(landId, 5)))).toBeUndefined();
  expect(shows("RedNode_Farm")).toBe(false);
});

// Only land 3 gets the quick crop, so one ripening alone has to light the hub. The clock is moved
// by just the time that crop still needs, and no land is pushed, so the client must notice by
// itself.
test("a crop that ripens while the farm is closed lights the hub's farm", async () => {
  const { tap, wait, player, stage } = await wholeGame({
    player: ({ farm }) => [1, 2, 3, 4, 5].map((landId) => farm.sow(landId, landId === 3 ? 1 : 5)),
  });
  await tap("menuBtnItemHome");
  expect(shows("RedNode_Farm")).toBe(false);
  stage.server.skip(ripeAt(player.farm.crop(3)) - player.clock.date());
  await wait(2);
  expect([shows("RedNode_Farm"), shows("farmEffSprite")]).toEqual([true, true]);
});

// At level 18 the altar is one level short, so its button names 19 and opens nothing. The research
// opens at the same level.
test("the hub opens the research, and says from which level the altar opens", async () => {
  const { tap } = await wholeGame({ account: "youngster", player: ({ role }) => void (role.level = 18) });
  await tap("menuBtnItemHome");
  await tap("Funtion3");
  expect([toasts, shows("HomeAltarView")]).toEqual([[expect.stringContaining("19")], false]);
  await tap("Funtion2");
  expect(shows("InstituteView")).toBe(true);
});
