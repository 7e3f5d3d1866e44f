/*
 * Drives the GM commands through the panel, through the model and straight against the sandbox
 * server, and compares the state before and after. The panel helper opens the window for a new
 * account and gives a send that returns the answer shown to the tester.
 */
import { expect, test, vi } from "vitest";
import { Gm } from "../../../../sandbox/features/testers/rows.ts";
import { AT_THE_TILL, ErrorCode, perform, rowsOf, SECOND } from "../../../../sandbox/server/index.ts";
import { PLAIN } from "../../../../sandbox/server/rules/gm.ts";
import { shows, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { logIn } from "../../../../sandbox/tour/launch.ts";
import { FREE_DAILY_GOODS } from "../../../features/shop/shopIds.ts";
import { DateHelper, GameEvent, GeneralItemId, models, vemo } from "../../../game/kit.ts";
import { Gm_Execute_SubCMD } from "../../../net/commands/login.ts";
import { shopCommands } from "../../../net/commands/shop.ts";
import { ProxyGm } from "./GmWindow.ts";

async function panel() {
  const game = await wholeGame({ account: "newcomer", way: ["gmBtn"] });
  const toast = vi.spyOn(vemo.gui, "toast");
  const send = async (): Promise<string | undefined> => {
    toast.mockClear();
    await game.tap("sendBtn");
    await game.wait(0.2);
    // Other toasts may come with the effect of a command, so the last line about gm or its
    // parameter is picked.
    return toast.mock.calls.findLast(([line]) => /gm|参数/.test(line))?.[0];
  };
  return { ...game, send };
}

test("every row runs with its default parameter, and shows in the game", async () => {
  const { tap, wait, send, visitor, player } = await panel();
  const diamonds = (): bigint => models.LoginModel.getBackItemById(GeneralItemId.DIAMOND);
  // What each command should move, read before and after it. A row without an entry here fails the
  // test, as there would be nothing to call.
  const changes: Record<number, () => unknown> = {
    [Gm.ITEM]: diamonds,
    [Gm.MISSION]: () => player.mainMission.isDone,
    [Gm.TOLLGATE]: () => player.gmOrders.tollgateId,
    [Gm.PAY]: diamonds,
    [Gm.DAYS]: () => new Date(DateHelper.getTime()).getDate(),
    [Gm.MAIL]: () => player.mails.list.length,
    [Gm.VETERAN]: () => player.gmOrders.becomesVeteran,
  };
  for (const [index, { id }] of rowsOf("GMCommand").entries()) {
    const before = changes[id]!();
    await tap(`descLabel[${index}]`);
    // The id goes into the comparison to name the row in a failure.
    expect([id, await send()]).toEqual([id, "执行gm指令:true"]);
    // A payment takes its time at the till before the diamonds arrive.
    if (id === Gm.PAY) await wait(AT_THE_TILL / SECOND + 0.5);
    expect([id, changes[id]!()]).not.toEqual([id, before]);
    await visitor.closePopUps();
    await tap("gmBtn");
  }
  // Becoming a veteran is only noted at first; level and tollgate show it after the next login.
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await visitor.answered();
  await logIn(visitor, "newcomer");
  expect([models.LoginModel.playerLevel >= 60, player.idle.tollgateId]).toEqual([true, 111]);
});

test("nothing is sent without a row, a drag chooses none, and only a touch outside closes", async () => {
  const { tap, drag, send, visitor, player } = await panel();
  // A drag that starts on a row must not count as a tap, so sending still finds no choice.
  await drag("descLabel[1]", 0, 30);
  expect(await send()).toBe("参数为空!");
  await tap("descLabel");
  const before = [...player.backpack.items];
  // Each of these is answered with false, and the backpack stays as it was.
  for (const unreadable of ["2", "2 many", "2 -5", "777777 1"]) {
    await visitor.type("gmEditBox", unreadable);
    expect(await send()).toBe("执行gm指令:false");
  }
  expect([...player.backpack.items]).toEqual(before);
  await tap("blockBg");
  expect(ProxyGm.IsOpened()).toBe(false);
});

test("the next day comes unasked: first the day, then the date, and the daily gift is back", async () => {
  const { wait, player } = await wholeGame();
  const gift = FREE_DAILY_GOODS;
  // Taken first, so that the count of 0 at the end means a reset.
  perform(player, shopCommands[2], { shopGoodsId: gift, count: 1 });
  const heard: string[] = [];
  const listener = (event: string): void => void heard.push(event);
  const events = [GameEvent.GameNewDay, GameEvent.ClientDateUpdate];
  for (const event of events) vemo.message.on(event, listener);
  models.GmModel.onGmReq(Gm.DAYS, "1");
  await wait(1);
  for (const event of events) vemo.message.off(event, listener);
  // Compares the order too: GameNewDay must come before ClientDateUpdate.
  expect(heard).toEqual(events);
  expect(player.shop.recordOf(gift).buyCount).toBe(0);
});

test("the plain account has no GM button, and may only pay", async () => {
  const { player } = await wholeGame({ account: PLAIN });
  // Gives a function, since toThrow has to make the call itself.
  const run = (id: Gm) => () =>
    perform(player, Gm_Execute_SubCMD, {
      gmCommandId: id,
      param: rowsOf("GMCommand").find((row) => row.id === id)!.param,
    });
  expect([shows("gmBtn"), shows("debugBtn"), shows("battleToolBtn")]).toEqual([false, true, true]);
  expect(run(Gm.ITEM)).toThrow(`status ${ErrorCode.locked}`);
  expect(run(Gm.PAY)()).toEqual({ value: true });
});
