/*
 * Plays the gift windows through the sandbox: gifts are granted, windows opened and cells tapped,
 * then the texts, open windows and sent requests are compared. The cases cover looking, picking,
 * the list of held gifts, and answers that are refused, late or lost. Two item rows are added for
 * souls, and openers or models of other features are replaced by test doubles. The last test
 * checks the tables themselves.
 */
import { expect, test, vi } from "vitest";
import { GiftPack } from "../../../../sandbox/features/gifts/rows.ts";
import { grant, item, take } from "../../../../sandbox/server/index.ts";
import { rows } from "../../../../sandbox/tables/rows.ts";
import { Partner } from "../../../../sandbox/tables/world/battle/ids.ts";
import {
  enterGame,
  expectComplaint,
  isShown,
  press,
  pressAt,
  sent,
  step,
  tap,
  text,
} from "../../../../sandbox/testkit/windows.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { GeneralItemId as Id, UseLogicType } from "../../../config/enums.ts";
import { allSeen } from "../../../engine/testing.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { modelForTest, plugForTest } from "../../../framework/slots/testing.ts";
import { vemo } from "../../../framework/vemo.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { Player_OptionalGiftUse_SubCMD as Use } from "../../../net/commands/player.ts";
import { ProxyItemDataDetails } from "../ItemDataDetails.ts";
import { itemOpeners } from "../itemOpeners.ts";
import { ProxyRewards } from "../Rewards.ts";
import { openGift } from "./GiftOptional.ts";
import { giftKinds, giftOpeners } from "./giftContents.ts";
import "./index.ts";
import { type OptionalGiftListController, openOptionalGifts, ProxyOptionalGiftList } from "./OptionalGiftListWindow.ts";

const { PICNIC_BASKET, SQUIRRELS_HOARD, PROVISIONS, COMPANY } = GiftPack;
const [SOUL, SOUL_GIFT] = [990_001, 990_002];
/**
 * Both added items borrow a text id that `giftKinds` already uses, so no text has to be added.
 */
const plain = { icon: "icon/gift", quality: 3, nameId: 6111, descId: 6111 };
rows("GeneralItem", [
  { ...plain, id: SOUL, useLogic: { logic: UseLogicType.SOUL, param: "77" } },
  { ...plain, id: SOUL_GIFT, useLogic: { logic: UseLogicType.GIFT_NORMAL, param: `${SOUL}:1` } },
]);

const CONTENT = "GiftItem";
const counts = () => allSeen(CONTENT).map((_, index) => text(`${CONTENT}/countLabel`, index));
const listed = () =>
  UIModuleManager.GetCtrl<OptionalGiftListController>("OptionalGiftListView")?.giftDataList.map(({ itemId }) => itemId);

async function look(itemId: number, pick = false): Promise<void> {
  openGift(itemId, { pick });
  // Gives the window time to open before the test reads it.
  await step(0.5);
}

// The first two ask to pick but aren't optional, and the third is optional but wasn't asked to be
// picked from. Either condition alone must leave the window in its looking mode.
test.each([
  [PICNIC_BASKET, true, "打开后获得以下全部物品", ["50", "20000", "1"]],
  [SQUIRRELS_HOARD, true, "打开后可能获得以下物品", ["30000", "100", "5", "1"]],
  [PROVISIONS, false, "打开后任选一种", ["100000", "100", "20", "1"]],
])("gift %i is only looked at (pick wanted: %s)", async (gift, pick, tip, expected) => {
  await enterGame();
  await look(gift, pick);
  expect([text("tipLabel"), counts(), isShown("propLayout")]).toEqual([tip, expected, false]);
  await press(CONTENT);
  expect([text("ItemDataDetailsView/titleLabel").length > 0, isShown("selected")]).toEqual([true, false]);
  ProxyItemDataDetails.Close();
  // When looking, the button only closes the window, hence no request.
  tap("sureButton");
  expect([isShown("tipLabel"), sent()]).toEqual([false, []]);
});

test("a content opens its own window, a soul too, but a gift only the bubble", async () => {
  const [partner, soul] = [vi.fn(), vi.fn()];
  plugForTest(itemOpeners, { [UseLogicType.PARTNER]: partner });
  plugForTest(giftOpeners, { soul });
  await enterGame();
  for (const gift of [COMPANY, SOUL_GIFT]) {
    await look(gift);
    tap(CONTENT);
    // Closes the first gift, because `openGift` does nothing while the window is still open.
    tap("sureButton");
  }
  expect([partner.mock.calls[0]?.[0], soul.mock.calls[0]?.[0]]).toEqual([Partner.OWL, 77]);
  await look(PROVISIONS);
  // The fourth content of this gift is a gift itself. It gets the bubble, and the outer window
  // keeps its own title.
  await pressAt(CONTENT, 3);
  expect([text("ItemDataDetailsView/titleLabel"), text("GiftOptional/titleLabel")]).toEqual(["野餐篮", "补给自选包"]);
});

test("gifts are picked from one unit after the other, and the list closes with the last", async () => {
  const onSoulInfoReq = vi.fn();
  modelForTest("SoulModel", { onSoulInfoReq, getShowCfgId: () => 0 });
  const player = await enterGame();
  // Granted first but listed last: the list goes by ascending item id, with a cell for each of the
  // two provisions.
  grant(player, [item(COMPANY)]);
  grant(player, [item(PROVISIONS, 2)]);
  await step();
  // Kept to measure the gain: the third content holds 20 tickets, so index 2 must add exactly 20.
  const tickets = models.LoginModel.getBackItemById(Id.SPEED_UP_TICKET);
  openOptionalGifts();
  await step(0.5);
  expect(listed()).toEqual([PROVISIONS, PROVISIONS, COMPANY]);

  await press("PropItem2");
  // Nothing has been tapped in the gift yet; name and mark come from the first content being
  // selected at opening.
  expect([text("nameLabel"), allSeen("selected").length]).toEqual(["橡果币", 1]);
  tap(CONTENT, 2);
  expect([text("nameLabel"), text("descLabel")]).toEqual(["加速沙漏", "里面的沙子赶时间。"]);
  await press("sureButton");
  expect(sent(Use)).toEqual([{ values: [PROVISIONS, 2] }]);
  expect(models.LoginModel.getBackItemById(Id.SPEED_UP_TICKET) - tickets).toBe(20n);
  expect([listed(), isShown("tipLabel"), ProxyRewards.IsOpened()]).toEqual([[PROVISIONS, COMPANY], false, true]);

  // These two are confirmed without choosing, so index 0 is sent. Each `sent` gives only the
  // requests since the last call.
  for (const gift of [PROVISIONS, COMPANY]) {
    ProxyRewards.Close();
    await press("PropItem2");
    await press("sureButton");
    expect(sent(Use)).toEqual([{ values: [gift, 0] }]);
  }
  // Three claims ask for the soul information three times, and the last one leaves the map empty,
  // which closes the list.
  expect([ProxyOptionalGiftList.IsOpened(), onSoulInfoReq.mock.calls.length]).toEqual([false, 3]);
});

test("a single gift is picked from without the list", async () => {
  grant(await enterGame(), [item(PROVISIONS)]);
  await step();
  openOptionalGifts();
  await step(0.5);
  expect([ProxyOptionalGiftList.IsOpened(), isShown("propLayout")]).toEqual([false, true]);
});

test("a refused pick, or one that isn't done, leaves the window open", async () => {
  await enterGame();
  await look(PROVISIONS, true);
  // The player holds no such gift, so the first request is refused.
  expectComplaint(/1001/);
  await press("sureButton");
  // The second press gets an answer that arrives but says false. It is replaced here and never
  // sent, so a single request is counted below.
  vi.spyOn(models.LoginModel, "C2SUseOptionalGift").mockImplementationOnce((_, onDone) => onDone?.({ value: false }));
  await press("sureButton");
  expect([sent(Use).length, isShown("propLayout")]).toEqual([1, true]);
});

test("after a break the gift closes only when one was used meanwhile", async () => {
  const player = await enterGame();
  grant(player, [item(PROVISIONS), item(COMPANY, 2)]);
  await step();
  // Provisions are kept, so the window stays. Company falls from 2 to 1 and then from 1 to 0, and
  // closes it both times, as the count is taken anew at each opening.
  for (const gift of [PROVISIONS, COMPANY, COMPANY]) {
    await look(gift, true);
    if (gift === COMPANY) take(player, [item(gift)]);
    await step();
    vemo.message.dispatchEvent(GameEvent.CaughtUp, null);
    expect(isShown("propLayout")).toBe(gift === PROVISIONS);
    // Needed after the provisions, whose window is still open and would block the next `look`.
    ProxyTips.CloseGiftOptional();
  }
});

test("a late answer doesn't close the window of another gift", async () => {
  modelForTest("SoulModel", { onSoulInfoReq() {} });
  await enterGame();
  // Swallows the request, so that the test can give the answer itself later.
  const use = vi.spyOn(models.LoginModel, "C2SUseOptionalGift").mockImplementationOnce(() => {});
  await look(PROVISIONS, true);
  tap("sureButton");
  UIModuleManager.close("GiftOptional");
  await look(COMPANY, true);
  // Answers the provisions' claim while the company gift is open. The soul model is still asked,
  // which is why it needs a double, but the new window must stay.
  use.mock.lastCall![1]!({ value: true });
  expect(text("titleLabel")).toBe("同行自选礼");
});

test("every content of the world's gifts is an item", async () => {
  await enterGame();
  const items = DataCache.tables.TbGeneralItem;
  const contents = items.getDataList().flatMap(({ useLogic }) => {
    const kind = useLogic && giftKinds[useLogic.logic];
    return kind?.contentsOf(useLogic!.param) ?? [];
  });
  // Without this an empty list of contents would pass the next check.
  expect(contents.length).toBeGreaterThan(0);
  // Written as a negated comparison so that NaN, from a count that isn't a number, is caught too.
  // A failure lists the offending contents.
  expect(contents.filter(({ itemId, itemCount }) => !items.get(itemId) || !(itemCount > 0))).toEqual([]);
});
