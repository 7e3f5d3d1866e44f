/*
 * Plays the privileges through the whole game against the sandbox server: the choice of tabs in
 * the frame, the purchase and term of cards, the ways that lead to them, and the tribe's ladder.
 * The tests tap nodes by name, wait for the screen or a model to follow, and then compare both.
 * Time passes by skipping the server's clock, and spies replace gates and dots where a case needs
 * a state that the game wouldn't have by itself.
 */
import { afterEach, expect, test, vi } from "vitest";
import { Goods } from "../../../sandbox/features/shop/rows/goods.ts";
import { DAY, pay, push } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { AdProfitEnum, PrivilegeEnum as Privilege } from "../../config/enums.ts";
import { PrivilegeCardEnum as Card, PrivilegeCardActivatedEnum as State } from "../../config/openEnums.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { privilege, privilegeCards, skipsAds } from "../../game/common/privileges.ts";
import {
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  isDotLit,
  models,
  RedDef,
  RedDotManager,
  TipsManager,
} from "../../game/kit.ts";
import { advertisementCommands } from "../../net/commands/activities.ts";
import { maySpeedUp } from "../equipment/AutoOpening.ts";
import { type ChargeGiftController, ProxyChargeGift } from "./chargeGift/ChargeGiftWindow.ts";

// The spies sit on shared instances, so a closed gate or a made-up dot would reach into the next
// test.
afterEach(() => void vi.restoreAllMocks());

type Game = Awaited<ReturnType<typeof wholeGame>>;

const stateOf = (card: Card): State => models.PrivilegeCardModel.checkPrivilegeCardStatus(card);
/**
 * The order is fixed, whichever window opened first, so one comparison also shows that the other
 * window is absent.
 */
const contents = (): string[] => ["PassCardView", "PrivilegeCardView"].filter(UIModuleManager.isOpen);

/** Taps what pays, and sends the pop-up away. */
async function collect({ tap, until, wait }: Game, button: string): Promise<void> {
  await tap(button);
  await tap("RewardsView");
  await until(() => !shows("RewardsView"));
  await wait(0.5);
}

function close(...gates: FunctionOpenEnum[]): void {
  // Taken before the spy replaces the method. Calling IsOpen on the instance inside the mock would
  // end in the mock again.
  const isOpen = FunctionManager.instance.IsOpen.bind(FunctionManager.instance);
  vi.spyOn(FunctionManager.instance, "IsOpen").mockImplementation((id) => !gates.includes(id) && isOpen(id));
}

const { ACTIVITY_PASS_CARD_MAIN: PASSES, PRIVILEGE_CARD: CARDS } = FunctionOpenEnum;

// The cases follow the frame's order of choice: the tab asked for if it is open, then the first
// with a dot, then the first open one. In the last case the dot of the closed passes wins over the
// open cards, so no content opens at all.
test.each([
  { dots: [0, 0], closed: [], asked: false, opens: ["PassCardView"] },
  { dots: [0, 1], closed: [], asked: false, opens: ["PrivilegeCardView"] },
  { dots: [1, 1], closed: [], asked: false, opens: ["PassCardView"] },
  { dots: [1, 0], closed: [], asked: true, opens: ["PrivilegeCardView"] },
  { dots: [0, 0], closed: [CARDS], asked: true, opens: ["PassCardView"] },
  { dots: [0, 0], closed: [PASSES], asked: false, opens: ["PrivilegeCardView"] },
  { dots: [1, 0], closed: [PASSES], asked: false, opens: [] },
])(
  "dots $dots, closed $closed, cards asked for $asked: the frame opens $opens",
  async ({ dots, closed, asked, opens }) => {
    const { wait } = await wholeGame({ account: "newcomer" });
    const tabKeys: string[] = [RedDef.Red_BattleToggle_Tab, RedDef.Red_Privilege_Card_Tab];
    // Keys other than the two tabs have the index -1, where dots holds nothing, and so count 0.
    vi.spyOn(RedDotManager.instance, "GetRedDotNum").mockImplementation((key) => dots[tabKeys.indexOf(key)] ?? 0);
    // The gates have to close before the frame opens, since it reads them when it starts to show.
    close(...closed);
    if (asked) privilegeCards.open?.();
    else ProxyChargeGift.Open();
    await wait(1);
    expect(contents()).toEqual(opens);
  },
);

test("however quickly the tabs change, one window lies on the frame, and none outlasts it", async () => {
  const { tap, wait } = await wholeGame();
  await tap("BtnFunctionChargeGift");
  await tap("ChargeGiftView/privilegeToggle");
  await wait(0.5);
  expect(contents()).toEqual(["PrivilegeCardView"]);

  const { battleToggle, privilegeToggle } = UIModuleManager.GetCtrl<ChargeGiftController>("ChargeGiftView")!.view;
  // Without a wait in between, a window can still be loading when its tab is left. The last
  // selection is the one that has to remain.
  for (const toggle of [battleToggle, privilegeToggle, battleToggle]) toggle.select();
  await wait(0.5);
  expect(contents()).toEqual(["PassCardView"]);
  // Closed from outside while its tab is still selected, the content is opened again by the frame.
  UIModuleManager.close("PassCardView");
  await wait(0.5);
  expect(contents()).toEqual(["PassCardView"]);

  // The frame goes before the new content can settle, and has to take that along.
  privilegeToggle.select();
  ProxyChargeGift.Close();
  await wait(0.5);
  expect(contents()).toEqual([]);
});

test("the month card is bought, pays every day, and is on sale again after its term", async () => {
  const game = await wholeGame({ account: "newcomer" });
  const { tap, until, wait, stage } = game;
  const { DAILY_GIFT, MONTH, LIFE, MINING } = Card;
  await tap("BtnFunctionChargeGift");
  await tap("ChargeGiftView/privilegeToggle");
  await collect(game, "getBtn");
  expect([shows("icon_received"), shows("OneKey_RedDot"), text("timeLabel2")]).toEqual([true, false, "未开通"]);

  await tap("PrivilegeCardView/summaryButton");
  await until("buyBtn");
  expect(text("buyLabel")).toBe("￥30");
  await collect(game, "buyBtn");
  await collect(game, "receiveDailyBtn");
  expect([shows("receivedBtn"), shows("buyBtn")]).toEqual([true, false]);
  await tap("PrivilegeCardDetailView/closeBtn");
  await wait(1);
  // The term is what is left of today and 29 full days, so the day of the purchase counts as the
  // first of thirty.
  const end = DateHelper.getNextDayZeroTime() + 29 * DAY;
  expect([models.PrivilegeCardModel.getPrivilegeCardEndStamp(MONTH)[1], text("timeLabel2")]).toEqual([end, "29天11时"]);

  stage.server.skip(DAY);
  await until("OneKey_RedDot", 30);
  expect(models.PrivilegeCardModel.idList).toEqual([DAILY_GIFT, MONTH, LIFE, MINING]);
  await collect(game, "OneKeyBtn");
  // The claimed daily gift has moved to the end, while the month card keeps its place although it
  // is claimed too.
  expect(models.PrivilegeCardModel.idList).toEqual([MONTH, LIFE, MINING, DAILY_GIFT]);
  expect([stateOf(MONTH), stateOf(LIFE), shows("OneKey_RedDot")]).toEqual([State.RECEIVED, State.NONE, false]);

  // With the day skipped before, this is 29 days after the purchase: the last day that pays. One
  // more day passes the end.
  stage.server.skip(28 * DAY);
  await until("OneKey_RedDot", 30);
  await wait(1);
  expect(stateOf(MONTH)).toBe(State.CAN_RECEIVE);
  stage.server.skip(DAY);
  await until(() => stateOf(MONTH) === State.NONE, 30);
  expect([text("timeLabel2"), privilege(Privilege.BATTLE_SPEED_UP_LIMIT)]).toEqual(["未开通", 0]);
  await tap("PrivilegeCardView/summaryButton");
  await collect(game, "buyBtn");
  expect(stateOf(MONTH)).toBe(State.CAN_RECEIVE);
});

test("the speed-up offers one card after the other, whose privileges hold at once and on both sides", async () => {
  const id = AdProfitEnum.DOUBLE_BATTLE;
  const game = await wholeGame({
    player({ privileges, ads }) {
      privileges.cards.delete(Card.MONTH);
      ads.slots.set(id, { id, count: 9, lastTime: 0n });
    },
  });
  const { tap, until, wait, player } = game;
  await tap("speedBtn");
  for (const name of ["月卡", "终身卡"]) {
    await until(() => text("PrivilegeCardDetailMini/nameLabel") === name);
    // Checked before each purchase, so the second round shows that the month card alone grants
    // neither of the two.
    expect([skipsAds(), maySpeedUp()]).toEqual([false, false]);
    await collect(game, "buyBtn");
  }
  expect([shows("privilegeCardNode"), skipsAds(), maySpeedUp()]).toEqual([false, true, true]);

  await tap("HookSpeedUpPopup/adBtn");
  await wait(1);
  // The count starts at 9, and this use makes it 10. The server has to accept it, so the cards'
  // privileges must hold there as well.
  expect(player.ads.slots.get(id)?.count).toBe(5 + 2 + 3);
});

test.each([
  ["the fly bomb", 1, ["FlyBombNode", "AdFlyBombView/buyBtn"]],
  ["the ad window", 1, ["FlyBombNode", "AdFlyBombView/sureBtn", "AdView/otherBtn"]],
  ["the automatic box", 1, ["menuBtnItemBox", "autoBoxBtn", "TipsView/sureButton"]],
  ["the box's speed-up", 20, ["menuBtnItemBox", "autoBoxBtn", "addSpeedToggle", "TipsView/sureButton"]],
])("%s leads to the cards, although the passes have a dot", async (_, level, way) => {
  const { tap, until, player } = await wholeGame({
    account: "newcomer",
    player: ({ role }) => void (role.level = level),
  });
  // The bomb's node is tapped only after the server has announced it.
  if (way.includes("FlyBombNode")) push(player, advertisementCommands[50], { value: true });
  for (const name of way) await tap(name);
  await until("PrivilegeCardView");
  // By its own choice the frame would take the passes for their dot. That the cards show proves
  // that the wish for them arrived.
  expect([isDotLit(RedDef.Red_BattleToggle_Tab), contents()]).toEqual([true, ["PrivilegeCardView"]]);
});

test("the lifetime card allows the automatic box and its speed-up to a new hero, as soon as it is bought", async () => {
  const game = await wholeGame({ account: "newcomer" });
  const { tap, wait } = game;
  for (const name of ["BtnFunctionChargeGift", "privilegeToggle", "PrivilegeCardView/summaryButton[1]"])
    await tap(name);
  await collect(game, "buyBtn");
  for (const name of ["PrivilegeCardDetailView/closeBtn", "ChargeGiftView/closeBtn"]) await tap(name);
  for (const name of ["menuBtnItemBox", "autoBoxBtn", "addSpeedToggle"]) await tap(name);
  await wait(0.5);
  // The toggle has taken effect at once, with no dialog in the way.
  expect([shows("TipsView"), models.EquipmentModel.getAddSpeed()]).toEqual([false, true]);
});

test("a kind counts as often as it is asked for, and not at all behind a closed gate or without one", async () => {
  await wholeGame();
  const { BATTLE_SPEED_UP_LIMIT: SPEED_UPS, FARM_REWARD, LOGIN_NOTICE } = Privilege;
  const model = models.PrivilegeCardModel;
  model.privilegeMap?.set(LOGIN_NOTICE, 1);
  // The speed-ups give 2 and are asked for twice, the farm reward gives 500: 2 + 2 + 500 = 504.
  // The 1 set for LOGIN_NOTICE doesn't count.
  expect(model.getPrivilegeByType([SPEED_UPS, SPEED_UPS, FARM_REWARD, LOGIN_NOTICE])).toBe(504);
  close(FunctionOpenEnum.TRIBAL_PRIVILEGE);
  expect(model.getPrivilegeByType([SPEED_UPS, FARM_REWARD])).toBe(2);
});

test("the tribe's ladder is climbed by buying and by paying enough, with a gift every day", async () => {
  const game = await wholeGame({ account: "newcomer" });
  const { tap, until, wait, stage, player } = game;
  const toast = vi.spyOn(TipsManager, "toast");
  const refusalOf = async (button: string): Promise<unknown> => {
    // Forgets earlier toasts, so that a tap without a refusal gives undefined and not the message
    // before it.
    toast.mockClear();
    await tap(button);
    await wait(0.5);
    return toast.mock.lastCall?.[0];
  };
  const open = async (): Promise<void> => {
    await tap("BtnFunctionChickPrivilege");
    await until("ChickPrivilegeView");
  };
  // The window closes once the level is gained, so it is opened again for the next step.
  const rise = async (): Promise<void> => {
    await collect(game, "rewardButton");
    expect([shows("ChickPrivilegeView"), isDotLit(RedDef.Red_Privilege_Reward_Btn)]).toEqual([false, false]);
    await open();
  };
  await open();
  expect([await refusalOf("dailyGiftBtn"), await refusalOf("privilegeViewBtn")]).toEqual(["未购买特权", "未购买特权"]);
  expect([text("priceLabel"), text("originalPrice"), shows("dailyGift_red")]).toEqual(["￥6", "原价￥30", false]);

  await rise();
  expect(shows("dailyGift_red")).toBe(true);
  await collect(game, "dailyGiftBtn");
  expect([shows("dailyGift_red"), await refusalOf("dailyGiftBtn")]).toEqual([false, "每日免费礼包已经领取过"]);
  await tap("privilegeViewBtn");
  await tap("ChickPrivilegeCheckView/closeBtn");
  // The label is in yuan, while the model counts in fen: 6 here is 600 there.
  expect([text("payMoneySum"), text("targetPaySum")]).toEqual(["6", "/500元"]);
  expect(await refusalOf("rewardButton")).toBe("请先解锁累充条件");
  await tap("ChickPrivilegeView/closeBtn");

  // Each chest adds 128 to the 6 already paid: 134, 262, 390, 518. Only the last passes 500, so
  // the dot must still be dark before each payment.
  for (const paid of [134, 262, 390, 518]) {
    expect(shows("chickPrivilege_redDot")).toBe(false);
    pay(player, { goodsId: Goods.STAR_CHEST, count: 1 });
    await tap("RewardsView");
    await until(() => !shows("RewardsView") && models.ChickPrivilegeModel.payMoneySum === paid * 100);
  }
  expect(shows("chickPrivilege_redDot")).toBe(true);
  await open();
  for (let level = 2; level <= 4; level++) await rise();
  // The gift's dot stays dark although each new level has a fresh record, because the day of the
  // claim is stored apart from the levels.
  expect(["unlockedAllLevelLabel", "rewardButton", "dailyGift_red"].map(shows)).toEqual([true, false, false]);

  // The new day removes that stored day, and the gift can be taken again.
  stage.server.skip(DAY);
  await until("dailyGift_red", 30);
  await collect(game, "dailyGiftBtn");
  expect(isDotLit(RedDef.Red_Chick_Privilege_Icon)).toBe(false);
});

test("a tribal level that is delivered after its window was opened again isn't on sale there any more", async () => {
  const { tap, until, wait } = await wholeGame({ account: "newcomer" });
  await tap("BtnFunctionChickPrivilege");
  await tap("ChickPrivilegeView/rewardButton");
  await tap("ChickPrivilegeView/closeBtn");
  await tap("BtnFunctionChickPrivilege");
  await until("ChickPrivilegeView");
  // The window was opened again before the level arrived, so it still offers it. Once the delivery
  // is through, it has to be gone.
  expect(models.ChickPrivilegeModel.ownsLevel).toBe(false);
  await tap("RewardsView");
  await wait(1);
  expect([models.ChickPrivilegeModel.ownsLevel, shows("ChickPrivilegeView")]).toEqual([true, false]);
});
