/*
 * Plays the grown road and the primitive man's pages through the real windows against the sandbox
 * server. Each test prepares a player, taps its way through, and compares the model, the visible
 * nodes and the red dots with the server's state. Deeds done straight on the server reach the
 * client by push, hence the short waits after them.
 */
import { expect, test, vi } from "vitest";
import { DAY, Deed, did, grant, item, type Player } from "../../../sandbox/server/index.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { GeneralItemId, models, RedDef, TipsManager } from "../../game/kit.ts";
import { isDotLit } from "../../game/redDots/dots.ts";

/**
 * Meant to outrun each goal at once: 500 of every deed that these tests' missions ask for.
 */
function doEverything(player: Player): void {
  const deeds = [Deed.OPEN_TREASURE_BOX, Deed.SELL_EQUIP, Deed.DRAW_SKILL, Deed.DRAW_PARTNER, Deed.ARENA];
  for (const deed of deeds) did(player, deed, 500);
}
/**
 * Puts the player on day 1 with nothing claimed.
 */
const anew = ({ road, clock }: Player): void => {
  road.begin(clock.date());
  road.claimed = [];
};

test("the road begins when its function opens", async () => {
  const { until, player } = await play({ account: "newcomer" });
  expect(player.road.since).toBeUndefined();
  // Experience comes in small portions until level 6, at which the road's function is open.
  while (player.role.level < 6) grant(player, [item(GeneralItemId.EXP, 50)]);
  await until(() =>
    models.GrownRoadModel.missionsOf(1).every((row) => models.GrownRoadModel.CheckStatus(row) !== "NONE"),
  );
  expect([models.GrownRoadModel.GetMissionRecommendDay(), isDotLit(RedDef.Red_Grown_Road_Shop_Tab)]).toEqual([1, true]);
});

test("missions progress on the open page, are claimed and sink; goods are taken, and the dots follow", async () => {
  const { tap, get, wait, player } = await play({ player: anew });
  const order = () => models.GrownRoadModel.missionsOf(1).map(({ id }) => id);
  await tap("BtnFunctionGrownRoad");
  expect([shows("ToggleDay2"), order()]).toEqual([false, [19, 11, 12, 13, 14, 15]]);
  await get("rewardButton");
  // Mission 11 was claimed, so it went from second place to last.
  expect([order(), shows("missionToggle_RedDot")]).toEqual([[19, 12, 13, 14, 15, 11], false]);
  did(player, Deed.DRAW_PARTNER, 15);
  await wait(0.5);
  // Fifteen draws complete mission 14, which rises from fourth place to second, above those still
  // under way.
  expect([order()[1], shows("rewardButton"), shows("missionToggle_RedDot")]).toEqual([14, true, true]);

  await tap("GrownRoadView/shopToggle");
  expect([text("buyLabel"), shows("shopToggle_RedDot")]).toEqual(["免费", true]);
  await get("buyButton");
  // What was taken makes way for the next goods: first the free one, then ￥6, then ￥30. The dot
  // goes out with the free one, as the paid goods don't light it.
  expect([text("buyLabel"), text("tipLabel"), shows("shopToggle_RedDot")]).toEqual(["￥6", "800%", false]);
  await get("buyButton");
  expect(text("buyLabel")).toBe("￥30");
});

test("each day adds a toggle; the grand prize is judged at an opening and claimed once; the end closes all", async () => {
  const { tap, get, wait, skip, visitor, player } = await play({ player: anew });
  // The road starts on day 1, so after the first skip it is day 2: its toggle shows and that of
  // day 3 doesn't.
  for (let day = 2; day <= 7; day++) {
    await skip(DAY);
    await visitor.closePopUps();
    await tap("BtnFunctionGrownRoad");
    expect([shows(`ToggleDay${day}`), shows(`ToggleDay${day + 1}`)]).toEqual([true, false]);
    await tap("GrownRoadView/closeBtn");
  }
  // The last day alone isn't enough; the missions have to be done too.
  expect(models.GrownRoadModel.CheckGrandCanReceive()).toBe(false);
  // The window is closed while this happens. An open one wouldn't notice, because the top isn't
  // redrawn when missions change.
  doEverything(player);
  await wait(0.5);
  await tap("BtnFunctionGrownRoad");
  await get("GrownRoadView/propItem");
  expect([player.road.hasGrand, models.GrownRoadModel.CheckGrandCanReceive()]).toEqual([true, false]);
  // Day 7 plus 4 days lies beyond the road's end, which closes the window with its page and
  // removes the button.
  await skip(4 * DAY);
  expect(["GrownRoadView", "GrownRoadMissionView", "BtnFunctionGrownRoad"].map(shows)).toEqual([false, false, false]);
});

test("a grand prize whose answer is lost with the connection isn't offered again", async () => {
  const { tap, wait, stage, player } = await play({
    player: ({ road, clock }) => {
      // Six days ago was day 1, so today is day 7; with the missions done as well, the prize is
      // due.
      road.since = clock.date() - 6 * DAY;
      for (const id of road.before.keys()) road.before.set(id, -1e9);
    },
  });
  const claim = vi.spyOn(models.GrownRoadModel, "C2SGrownRoadReceiveGrand");
  await tap("BtnFunctionGrownRoad");
  // The server carries out the claim, but its answer never arrives.
  stage.server.faults.next("46-3", { lost: true });
  // The second tap comes after time to reconnect. By then the prize is no longer on offer, so the
  // claim has still been called just once.
  for (const _ of [1, 2]) {
    await tap("GrownRoadView/propItem");
    await wait(6);
  }
  expect([player.road.hasGrand, claim.mock.calls.length]).toEqual([true, 1]);
});

test("the primitive man's big prize waits for all other claims, and turns the page until the last", async () => {
  const { tap, get, wait, player } = await play({ player: ({ primitive }) => primitive.turnTo(1) });
  const toast = vi.spyOn(TipsManager, "toast");
  expect(isDotLit(RedDef.Red_Crazy_Primitive_Icon)).toBe(false);
  await tap("BtnFunctionCrazyPrimitive");
  await tap("noButton");
  expect(toast).toHaveBeenCalledWith("任务还未完成");
  for (const page of [1, 2]) {
    await tap("closeBtn");
    doEverything(player);
    await wait(0.5);
    expect(isDotLit(RedDef.Red_Crazy_Primitive_Icon)).toBe(true);
    await tap("BtnFunctionCrazyPrimitive");
    await tap("bigPrizesBtn");
    // Other rewards are still unclaimed, so this tap leaves the page as it was.
    expect(player.primitive.page).toBe(page);
    while (shows("rewardButton")) await get("rewardButton");
    expect(text("scheduleLabel")).toBe("已完成 5/5");
    // With all five claimed, the same button now takes the big prize: page 1 turns to page 2, and
    // after page 2 the received mark takes the button's place.
    await get("bigPrizesBtn");
  }
  expect([
    shows("bigPrizesBtn"),
    shows("CrazyPrimitiveView/receivedNode"),
    isDotLit(RedDef.Red_Crazy_Primitive_Icon),
  ]).toEqual([false, true, false]);
});

test("the primitive man's open window shows progress although the connection broke meanwhile", async () => {
  const { tap, player, cutOff } = await play({ player: ({ primitive }) => primitive.turnTo(1) });
  await tap("BtnFunctionCrazyPrimitive");
  expect(shows("rewardButton")).toBe(false);
  // The deeds fall into the time without a connection, so the progress has to be fetched after
  // reconnecting.
  await cutOff(() => doEverything(player));
  expect(shows("rewardButton")).toBe(true);
});
