import { expect, test, vi } from "vitest";
import { DAY, Deed, grant, HOUR, item, reached } from "../../../sandbox/server/index.ts";
import { Partner } from "../../../sandbox/tables/world/battle/ids.ts";
import { partnerItem } from "../../../sandbox/tables/world/battle/partners.ts";
import { isLit, play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { DateHelper, GameEvent, models, RedDef, TipsManager, vemo } from "../../game/kit.ts";
import { ProxyWarCarGift } from "./warCarGift/WarCarGiftWindow.ts";

test("a new role is welcomed, and a tap on the button claims the gift", async () => {
  const { get, player } = await play({ account: "newcomer", popUps: "all" });
  await get("CreateRoleGiftView/sureButton");
  expect([
    shows("CreateRoleGiftView"),
    player.firstSteps.isWelcomed,
    models.CreateRoleGiftModel.getReceivePromptGift(),
  ]).toEqual([false, true, true]);
});

test("a login opens the offers that are due, and uses up those that open once", async () => {
  const { until } = await play({ popUps: "all" });
  for (const window of ["DiscountBenefitsView", "NoviceGiftView", "SoaringGiftView", "WarCarGiftView"])
    await until(window);
  expect([models.NoviceGiftModel, models.WarCarGiftModel].map(({ opensOnce }) => opensOnce.checkAutoOpen())).toEqual([
    false,
    false,
  ]);
});

test("the discounts are bought one by one, and the entry goes with the last", async () => {
  const { tap, get } = await play();
  const prices = [];
  while (shows("BtnFunctionDiscountBenefits")) {
    await tap("BtnFunctionDiscountBenefits");
    prices.push(text("DiscountBenefitsView/priceLabel")?.slice(1));
    await get("sureButton");
    expect(shows("DiscountBenefitsView")).toBe(false);
  }
  expect(prices).toEqual(["3", "12", "30"]);
});

test("the novice gift gives way to one with a box, whose window closes when time runs out", async () => {
  const { tap, get, skip, visitor } = await play();
  await tap("BtnFunctionNoviceGift");
  expect([shows("partnerNode"), shows("NoviceGiftView/boxNode")]).toEqual([true, false]);
  await get("sureButton");
  await visitor.closePopUps();
  await tap("BtnFunctionNoviceGift");
  expect([shows("partnerNode"), shows("NoviceGiftView/boxNode")]).toEqual([false, true]);
  await skip(3 * DAY);
  expect([shows("NoviceGiftView"), shows("BtnFunctionNoviceGift")]).toEqual([false, false]);
});

test("one limited gift expires, the rest are bought; window and entry go with the last", async () => {
  const { tap, get, skip } = await play();
  await tap("BtnFunctionLimitGift");
  expect([shows("leftBtn"), shows("rightBtn")]).toEqual([false, true]);
  await skip(2 * HOUR);
  expect(text("LimitGiftView/timeLabel")).toBe("已结束");
  await tap("LimitGiftView/toggle[3]");
  expect([text("payLabel"), shows("payIcon"), shows("rightBtn")]).toEqual(["200", true, false]);
  for (const next of ["￥18", "￥30", undefined]) {
    await get("payButton");
    expect(text("payLabel")).toBe(next);
  }
  expect([shows("LimitGiftView"), shows("BtnFunctionLimitGift")]).toEqual([false, false]);
});

test("a deed pops up the gift that ends last, once", async () => {
  const { wait, visitor, player } = await play({
    player: ({ limitGifts }) => void Object.assign(limitGifts, { unlocked: new Map(), boxId: 0 }),
  });
  const fox = () => grant(player, [item(partnerItem(Partner.FOX))]);
  const shown = [];
  for (const deed of [() => reached(player, Deed.TOLLGATE, 120), fox, fox, () => reached(player, Deed.BOX_GRADE, 8)]) {
    deed();
    await wait(1);
    shown.push(text("payLabel"));
    await visitor.closePopUps();
  }
  expect(shown).toEqual(["￥6", "￥30", undefined, "200"]);
});

test("one-yuan rows are bought in order, and the last closes the window", async () => {
  const { tap, get } = await play({
    player({ idle, firstSteps }) {
      idle.standAt(198);
      firstSteps.lastOneYuanRow = 10;
    },
  });
  const toast = vi.spyOn(TipsManager, "toast");
  expect(isLit(RedDef.Red_One_Yuan_Charge_Icon)).toBe(true);
  await tap("BtnFunctionOneRmbCharge");
  await tap("rewardButton[1]");
  expect(toast).toHaveBeenCalledWith("请按顺序购买");
  await get("rewardButton");
  await get("rewardButton");
  expect([shows("OneRMBChargeView"), shows("BtnFunctionOneRmbCharge"), isLit(RedDef.Red_One_Yuan_Charge_Icon)]).toEqual(
    [false, false, false],
  );
});

test("the soaring gift opens again at the first level-up after its next day, and a purchase closes it", async () => {
  const day = vi.spyOn(DateHelper, "GetOpenServerDay").mockReturnValue(6);
  const { get, wait, visitor } = await play();
  const levelUp = async (): Promise<boolean> => {
    await visitor.closePopUps();
    vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
    await wait(0.5);
    return shows("SoaringGiftView");
  };
  expect(await levelUp()).toBe(false);
  day.mockReturnValue(7);
  expect([await levelUp(), isLit(RedDef.Red_Soaring_Gift_Icon)]).toEqual([true, true]);
  await get("payButton");
  expect([shows("SoaringGiftView"), isLit(RedDef.Red_Soaring_Gift_Icon), await levelUp()]).toEqual([
    false,
    false,
    false,
  ]);
});

test("the war car's third day is claimed before the missed second, then the entry goes and the next grade is due", async () => {
  const { tap, get, skip, wait, visitor } = await play();
  await skip(DAY);
  await visitor.closePopUps();
  await tap("BtnFunctionWarCarGift");
  await get("WarCarGiftView/timeLabel[2]");
  expect([shows("BtnFunctionWarCarGift"), isLit(RedDef.Red_War_Car_Gift_Icon)]).toEqual([true, true]);
  await get("WarCarGiftView/PropItem[3]");
  expect([shows("BtnFunctionWarCarGift"), isLit(RedDef.Red_War_Car_Gift_Icon)]).toEqual([false, false]);
  await visitor.closePopUps();

  models.WarCarGiftModel.onWarCarInfoReq(() => ProxyWarCarGift.Open());
  await wait(1);
  expect(text("sureButtonLabel")).toBe("￥60");
  await get("sureButton");
  expect([shows("sureButton"), [1, 2].map((day) => models.WarCarGiftModel.canReward(day))]).toEqual([
    false,
    [true, false],
  ]);
});

test("the container moves to the egg when the ticket is over", async () => {
  const { tap, until, skip } = await play();
  await tap("BtnFunctionLimitTimeActivity");
  await until("putButton");
  await skip(4 * DAY);
  await until("eggCountLabel");
  expect(shows("putButton")).toBe(false);
});
