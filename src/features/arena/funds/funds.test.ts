/*
 * Plays the arena funds in the whole game against the sandbox server: claiming, buying, filling
 * boxes, the end of a round and the way in from the list of passes. Each test taps nodes by name,
 * waits, and then checks models, windows and red dots. Within a test the steps build on each
 * other, so their order matters.
 */
import { expect, test } from "vitest";
import { DAY, grant, item } from "../../../../sandbox/server/index.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { toPass } from "../../../../sandbox/tour/passList.ts";
import { GeneralItemId, models, ProxyRewards, RedDef } from "../../../game/kit.ts";
import { isDotLit } from "../../../game/redDots/dots.ts";
import { PassCardEnum } from "../../passcard/PassCardEnum.ts";
import { ProxyArenaCrossFundReward } from "./ArenaCrossFundRewardWindow.ts";
import { ProxyArenaCrossFund } from "./ArenaCrossFundWindow.ts";

const toCrossFund = ["arenaBtn", "ladderToggle", "ladderFundBtn"];

test.each([
  {
    name: "arena",
    way: ["arenaBtn", "fundBtn"],
    model: () => models.ArenaFundModel,
    pointsId: GeneralItemId.WARRIOR_POINTS,
    dot: RedDef.Red_PassCard_ArenaFund_Item,
  },
  {
    name: "cross",
    way: toCrossFund,
    model: () => models.ArenaCrossFundModel,
    pointsId: GeneralItemId.KNIGHT_POINTS,
    dot: RedDef.Red_PassCard_CrossArenaFund_Item,
  },
])(
  "the $name fund is claimed, bought at a locked reward, and fills boxes after its last grade",
  async ({ way, model, pointsId, dot }) => {
    const game = await wholeGame({
      way,
      player: ({ warriorFund, knightFund }) => {
        // Without this the first tap might find its base reward already claimed.
        for (const { claimed } of [warriorFund, knightFund]) claimed.base.clear();
      },
    });
    // Waits for the answer, then closes the rewards window so that it does not lie over the next
    // button.
    const tap = async (name: string): Promise<void> => {
      await game.tap(name);
      await game.wait(3);
      ProxyRewards.Close();
      await game.wait(0.5);
    };
    // The first grade's status without its leading field, which leaves base and extra in that
    // order. In the checks below 0 is locked, 1 claimable and 2 claimed.
    const first = () => Object.values(model().arenaFundStatusDic.values().next().value!).slice(1);
    const isLit = (): boolean => isDotLit(dot);

    await tap("listView_base/propItem");
    expect(first()).toEqual([2, 0]);
    await tap("listView_extra/propItem");
    await tap("ArenaCrossFundRewardView/buyBtn");
    // The purchase turns the extra reward from 0 to 1, closes the pop-up and takes the buy button
    // away.
    expect([first(), ProxyArenaCrossFundReward.IsOpened(), shows("buyBtn")]).toEqual([[2, 1], false, false]);
    await tap("listView_extra/propItem");
    // The dot stays lit because further rewards are waiting, until `getAllBtn` takes them.
    expect([first(), isLit()]).toEqual([[2, 2], true]);
    await tap("getAllBtn");
    expect([model().overflowCount, isLit()]).toEqual([0, false]);

    grant(game.player, [item(pointsId, 170)]);
    await game.wait(1);
    // Two boxes are ready, and 10 points already count towards the third.
    expect([model().overflowCount, model().overflowProgress, isLit()]).toEqual([2, 10, true]);
    // The box lies below the last grade, so it may have to be dragged into view.
    if (!shows("BoxGetBtn")) for (let n = 0; n < 3; n++) await game.drag("ArenaCrossFundView/listView", 0, 300);
    await tap("BoxGetBtn");
    const carrots = game.player.backpack.count(GeneralItemId.RADISH);
    await tap("sureButton");
    // One claim opens both boxes, which together give 40, and the dot goes out.
    expect([game.player.backpack.count(GeneralItemId.RADISH) - carrots, isLit()]).toEqual([40n, false]);
  },
);

test("the cross fund's second step is sold a day later, and its windows close with the round", async () => {
  const { tap, wait, until, stage } = await wholeGame({
    way: toCrossFund,
    // With step 1 bought, nothing is on sale until the next day.
    player: ({ knightFund }) => knightFund.bought.push(1),
  });
  expect(shows("buyBtn")).toBe(false);
  stage.server.skip(DAY);
  await wait(20);
  await until("buyBtn");
  expect(text("priceLabel")).toBe("￥68");
  await tap("buyBtn");
  expect(ProxyArenaCrossFundReward.IsOpened()).toBe(true);
  // With the day skipped above this makes 14 days, which brings the next round: plan 2, without
  // purchases.
  stage.server.skip(13 * DAY);
  await wait(20);
  const { planId, fundDto } = models.ArenaCrossFundModel;
  expect([ProxyArenaCrossFund.IsOpened(), planId, fundDto?.buyIds ?? []]).toEqual([false, 2, []]);
  expect(ProxyArenaCrossFundReward.IsOpened()).toBe(false);
  expect(dotCount(RedDef.Red_Arena_CrossFundBtn)).toBe(0);
});

test.each([
  [PassCardEnum.ARENA_FUND, "ArenaFundView", RedDef.Red_PassCard_ArenaFund_Item],
  [PassCardEnum.ARENA_FUND_CROSS, "ArenaCrossFundView", RedDef.Red_PassCard_CrossArenaFund_Item],
])("fund %i opens from the list of passes, before the arena was ever opened", async (kind, window, dot) => {
  const { tap, wait } = await wholeGame({ way: [toPass(kind)] });
  expect(dotCount(dot)).toBe(1);
  await tap(`${window}/getAllBtn`);
  await wait(1);
  expect(dotCount(dot)).toBe(0);
});
