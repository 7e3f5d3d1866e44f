/*
 * Tests the shop through its model, with the sandbox server answering requests and pushing
 * deliveries. Three matters run through it: which goods are open and how lists sort them, who is
 * called back when a payment arrives, and what happens to records the client can't place. Several
 * tests write callbacks, events and sums into one story, so that a single comparison checks their
 * order as well.
 */
import { afterEach, expect, onTestFinished, test, vi } from "vitest";
import { Goods } from "../../../sandbox/features/shop/rows/goods.ts";
import { pay, push } from "../../../sandbox/server/index.ts";
import { PassGoods } from "../../../sandbox/tables/world/items/passGoods.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  delivery,
  enterGame,
  expectComplaint,
  isShown,
  openWindow,
  sent,
  step,
  tap,
} from "../../../sandbox/testkit/windows.ts";
import { BuyLimitEnum, ItemPreConditionEnum as Kind } from "../../config/openEnums.ts";
import type { ShopGoods } from "../../config/records/shop.ts";
import { modelForTest } from "../../framework/slots/testing.ts";
import { ProxyActivateExtraReward } from "../../game/common/offers/ActivateExtraRewardWindow.ts";
import { DataCache, GameEvent, models, TipsManager, vemo } from "../../game/kit.ts";
import { Gm_Execute_SubCMD } from "../../net/commands/login.ts";
import { shopCommands } from "../../net/commands/shop.ts";
import { loginType, NetConfig } from "../../net/login/NetConfig.ts";
import { GetShopGoodsIdList } from "./goodsStatus.ts";
import { FREE_DAILY_GOODS } from "./shopIds.ts";

const row = (id: number): ShopGoods => DataCache.tables.TbShopGoods.get(id)!;
/**
 * The row becomes the prototype and the changed fields lie on top, so all other fields read
 * through to the table, whose own row stays as it was for the next test.
 */
const changed = (id: number, fields: Partial<ShopGoods>): ShopGoods => Object.assign(Object.create(row(id)), fields);

await useFeatures("welfare");
afterEach(() => void vi.restoreAllMocks());

test("preconditions", async () => {
  await enterGame({ role: { level: 10 }, vip: { exp: 300 } });
  // Puts the conditions on a changed row and asks the model, so the cases below need no matching
  // goods in the tables.
  const holds = (...conditions: [Kind, string][]): boolean => {
    const preCondition = conditions.map(([conditionEnum, param]) => ({ conditionEnum, param }));
    return models.ShopModel.checkShopGoodsOpen(changed(Goods.CARROTS, { preCondition } as Partial<ShopGoods>));
  };
  modelForTest("ArenaModel", { info: { rank: 4 } });
  modelForTest("FamilyModel", { familyData: { myFamily: { familyLevel: 3 } } });
  // Copy 1 has reached its tollgate without passing it, copy 2 has passed it, and from 3 on there
  // is no result at all.
  modelForTest("CopyModel", {
    getCopyElementResultById: (id: number) => (id < 3 ? { maxTollgateId: 1, tollgatePassed: id === 2 } : undefined),
  });
  // Each tollgate now has level 5. The unpassed copy 1 therefore meets level 4 but not 5, and the
  // passed copy 2 meets 5 but not 6.
  vi.spyOn(DataCache.tables.TbCopyTollgate, "get").mockReturnValue({ level: 5 } as never);
  const cases: [Kind, lastMet: string, firstUnmet: string][] = [
    [Kind.PLAYER_LEVEL, "10", "11"],
    [Kind.VIP_LEVEL, "2", "3"],
    [Kind.LADDER_DAN, "4", "5"],
    [Kind.FAMILY_LEVEL, "3", "4"],
    [Kind.COPY_TOLLGATE, "1_4", "1_5"],
    [Kind.COPY_TOLLGATE, "2_5", "2_6"],
    [Kind.SERVER_OPEN_DAY_GE, "1", "9999"],
  ];
  // Each kind is tried on both sides of its boundary. The kind's name is part of the comparison,
  // so a failure says which one broke.
  for (const [kind, met, unmet] of cases) {
    expect([Kind[kind], holds([kind, met]), holds([kind, unmet])]).toEqual([Kind[kind], true, false]);
  }
  // Without family data, and with copy 3 having no result, the next line covers conditions whose
  // facts are missing.
  modelForTest("FamilyModel", {});
  expect([holds([Kind.FAMILY_LEVEL, "9"], [Kind.COPY_TOLLGATE, "3_9"], [Kind.PAY_MONEY_SUM, "9"])]).toEqual([true]);
  // Level 99 is out of reach for a role of level 10, yet the pair holds, because the condition
  // beside it is met.
  expect([holds([Kind.HOME_LEVEL, "0"]), holds([Kind.SERVER_OPEN_DAY_GE, "1"], [Kind.PLAYER_LEVEL, "99"])]).toEqual([
    false,
    true,
  ]);
});

test("what is refused sends nothing, and only a choice of counts opens the picker", async () => {
  await enterGame();
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  const onBought = vi.fn();
  const shop = models.ShopModel;
  // The first goods fails at the VIP level and the second at the price, as the two toasts show.
  // Neither may send a request or call back.
  shop.buy(row(108001), onBought);
  shop.buy(row(Goods.CARROT_CART), onBought);
  expect([toast.mock.calls.flat(), sent(), onBought.mock.calls]).toEqual([["VIP等级还不够", "钻石不够了"], [], []]);

  // A limit of 1 makes the goods sold singly, which skips the picker. GetRemainCount looks the id
  // up in the real table, so the callback sees 19 left of that row's limit; it also proves that
  // the record was stored before the call.
  shop.buy(changed(Goods.CARROTS, { limitStatusCount: 1 }), () => onBought(shop.GetRemainCount(Goods.CARROTS)));
  await step(0.5);
  expect([sent(shopCommands[2]), onBought.mock.calls]).toEqual([[{ shopGoodsId: Goods.CARROTS, count: 1 }], [[19]]]);
  expect([isShown("UseProp2View"), shop.GetRemainCount(Goods.STAR_PINCH)]).toEqual([false, 0]);
  expect([0, 648].map((payPrice) => shop.getGoodPriceStr(changed(Goods.STAR_PINCH, { payPrice })))).toEqual([
    "免费",
    "￥6.48",
  ]);
});

test("only an order's own delivery calls back, before the pay sum changes", async () => {
  const player = await enterGame({ shop: { paid: 300 } });
  // Any login type but TEST makes payMoney place a real order instead of sending the GM command.
  // The old type is put back when the test ends, since the later GM test relies on it.
  Object.assign(NetConfig.instance, { login_type: loginType.RUD2 });
  onTestFinished(() => void Object.assign(NetConfig.instance, { login_type: loginType.TEST }));
  const story: string[] = [];
  const shop = models.ShopModel;
  modelForTest("ChickPrivilegeModel", { paySumUpdate: (fen: number) => story.push(`+${fen}`) });
  modelForTest("AncientGiftModel", { payMoneySumDailyUpdate: (fen: number) => story.push(`today +${fen}`) });

  shop.buy(row(Goods.STAR_PINCH), () =>
    story.push(`${shop.getPayCount(Goods.STAR_PINCH)} at ${shop.getPayMoneySum()}`),
  );
  await step(0.5);
  expect(sent()).toEqual([shopCommands[3].label]);
  // Another goods is paid for while the order for STAR_PINCH is still open; it must not end that
  // wait.
  pay(player, { goodsId: Goods.STAR_CHEST, count: 1 });
  await delivery();
  pay(player, { goodsId: Goods.STAR_PINCH, count: 1 });
  await step();
  // The chest raises both sums and calls nobody. The order's own delivery then finds a pay count
  // of 1 while the sum is still 300 + 12800 = 13100, because the push handler delivers before it
  // sets the new sum. The final 600 has no order waiting, so it adds to the sums without a
  // callback.
  expect(story.join(", ")).toBe("+12800, today +12800, 1 at 13100, +600, today +600, +600, today +600");
});

test("whatever is bought meanwhile, each payment is heard of by who has made it, and by the rest of the game", async () => {
  const player = await enterGame();
  const shop = models.ShopModel;
  const story: unknown[] = [];
  // Events write the bare id and callbacks write a name, so the story shows each pair with the
  // buyer first.
  const heard = (_event: string, goodsId: number): void => void story.push(goodsId);
  vemo.message.on(GameEvent.ShopGoodsBought, heard);
  const buy = async (goodsId: number, name = `${goodsId}!`): Promise<void> => {
    shop.buy(row(goodsId), () => story.push(name));
    await step(0.5);
  };
  await buy(Goods.STAR_PINCH, "first");
  await buy(Goods.STAR_PINCH, "second");
  await buy(FREE_DAILY_GOODS);
  shop.buy(row(108010));
  await buy(PassGoods.GOLDEN_LEAF);
  // There is one for each player.
  expectComplaint(/错误码.?1016/);
  // The refusal takes the last callback of this goods off the list. The one from the order before
  // it stays and is called by the delivery.
  await buy(PassGoods.GOLDEN_LEAF, "refused");
  await delivery();
  // The free goods comes first, as its answer brings the record without a payment. Of the two
  // equal orders "second" is called before "first", because endWait takes the last one waiting.
  expect(story).toEqual([
    ...[`${FREE_DAILY_GOODS}!`, FREE_DAILY_GOODS],
    ...["second", Goods.STAR_PINCH, "first", Goods.STAR_PINCH, `${PassGoods.GOLDEN_LEAF}!`, PassGoods.GOLDEN_LEAF],
  ]);

  // Of a delivery that was never told, the next information tells: once, and not of what was paid long ago.
  story.length = 0;
  await buy(Goods.STAR_CHEST);
  const record = player.shop.recordOf(Goods.STAR_CHEST);
  // The server's record changes without a push. The client has no record yet but an order waiting,
  // so the next information counts 1 - 0 = 1 delivery; the one after it counts 1 - 1 = 0.
  record.payCount = record.buyCount = 1;
  // Nobody waits for this goods and the client has no record of it, so its five payments count as
  // old and are not announced.
  player.shop.recordOf(Goods.SECOND_GIFT).payCount = 5;
  for (const _time of [1, 2]) {
    shop.shopInfoAllReq();
    await step(0.5);
  }
  expect(story).toEqual([`${Goods.STAR_CHEST}!`, Goods.STAR_CHEST]);
  await delivery();
  vemo.message.off(GameEvent.ShopGoodsBought, heard);
});

test("what isn't open leaves a list or ends it, and what is left or can be bought comes first", async () => {
  await enterGame({ role: { level: 10 } });
  const [shopId, bought] = [
    7,
    new Map([
      [1, 1],
      [4, 1],
    ]),
  ];
  const goods = (id: number, order: number, limitStatusCount: number, level = 1) =>
    changed(Goods.CARROTS, {
      ...{ id, order, limitStatusCount, belongShopId: shopId, buyLimitType: BuyLimitEnum.DAILY, ifSale: true },
      preCondition: [{ conditionEnum: Kind.PLAYER_LEVEL, param: String(level) }] as ShopGoods["preCondition"],
    });
  // Goods 1 has 2 - 1 = 1 left, 2 has 9 but needs level 11, 3 has 5, and 4 has 1 - 1 = 0.
  const rows = [goods(1, 5, 2), goods(2, 1, 9, 11), goods(3, 9, 5), goods(4, 2, 1)];
  const { TbShopGoods } = DataCache.tables;
  vi.spyOn(TbShopGoods, "getDataList").mockReturnValue(rows);
  // The lookup by id must give the same invented rows as the list, since the remaining count is
  // worked out from the id.
  vi.spyOn(TbShopGoods, "get").mockImplementation((id) => rows.find((row) => row.id === id));
  const shop = models.ShopModel;
  vi.spyOn(shop, "getbuyCount").mockImplementation((id) => bought.get(id) ?? 0);
  // The model sorts by what is left, 5, 1, 0, and puts goods 2 with its 9 in front unless only
  // open goods are asked for.
  expect([shop.GetShopGoodsIdList(shopId, true), shop.GetShopGoodsIdList(shopId)]).toEqual([
    [3, 1, 4],
    [2, 3, 1, 4],
  ]);
  // The function of the same name sorts differently: first what can be bought, by the row's order
  // (5, then 9), then the sold-out 4, then the locked 2.
  expect(GetShopGoodsIdList(shopId)).toEqual([1, 3, 4, 2]);
});

test("records of unknown goods are skipped, and a shop without records keeps its old ones", async () => {
  const player = await enterGame();
  const shop = models.ShopModel;
  const { belongShopId } = row(Goods.CARROTS);
  // Feeds one shop's records straight into the answer's handler and returns the ids that the model
  // then holds for that shop.
  const told = (...records: { shopGoodsId: number; buyCount: number }[]) => {
    const goodsRecordMap = new Map(records.map((record) => [record.shopGoodsId, record]));
    shop.shopInfoRet({ shopElementMap: new Map([[belongShopId, { goodsRecordMap }]]) });
    return [...shop.shopMap.get(belongShopId)!.keys()];
  };
  expectComplaint(/goods 77/);
  expect(told({ shopGoodsId: 77, buyCount: 1 }, { shopGoodsId: Goods.CARROTS, buyCount: 2 })).toEqual([Goods.CARROTS]);
  // An empty record map is skipped rather than stored, so the carrots from the call before are
  // still there.
  expect(told()).toEqual([Goods.CARROTS]);

  const heard = vi.fn();
  vemo.message.on(GameEvent.ShopGoodsAddPush, heard);
  const recordResul = [Goods.CARROT_CART, Goods.FIRST_GIFT].map((shopGoodsId) => ({ shopGoodsId, buyCount: 1 }));
  // The handler adds a pushed record only to a shop that already has a map, and dispatches its
  // event once for the whole push.
  push(player, shopCommands[51], { recordResul });
  // Goods 77 isn't in the tables, so nothing is delivered, but the new pay sum must be taken over
  // all the same.
  push(player, shopCommands[50], { shopBuyResult: { goodsRecordResult: { shopGoodsId: 77 } }, payMoneySum: 900n });
  await step();
  vemo.message.off(GameEvent.ShopGoodsAddPush, heard);
  expect([shop.checkSellOut(Goods.CARROT_CART), shop.checkSellOut(Goods.FIRST_GIFT)]).toEqual([true, false]);
  expect([heard.mock.calls.length, shop.getPayMoneySum()]).toEqual([1, 900n]);
});

test("a tester pays the card of a pass with a GM command", async () => {
  const told = vi.fn();
  (await openWindow(ProxyActivateExtraReward)).initData([], PassGoods.GOLDEN_LEAF, told);
  await step();
  tap("buyBtn");
  // The parameter is the goods id and a count of 1, as payMoney builds it for the TEST login type.
  expect(sent(Gm_Execute_SubCMD)).toEqual([{ gmCommandId: 14, param: `${PassGoods.GOLDEN_LEAF} 1` }]);
  await delivery();
  // The delivery calls the window's callback once, and the window is closed afterwards.
  expect([told.mock.calls.length, ProxyActivateExtraReward.IsOpened()]).toEqual([1, false]);
});
