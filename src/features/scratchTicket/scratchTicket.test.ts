import { expect, test, vi } from "vitest";
import { DAY, perform } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { GeneralItemId as Id, models, ProxyRewards, RedDef, TipsManager } from "../../game/kit.ts";
import { isDotLit } from "../../game/redDots/dots.ts";
import { scratchTicketCommands } from "../../net/commands/activities.ts";
import { ProxyScratchTicketPage } from "./ScratchTicketPage.ts";

const hasDot = (): boolean => isDotLit(RedDef.Red_ScratchTicket_Tab);

test("the stake is taken once, its rate stays covered until the end, and the return is paid once", async () => {
  const { tap, wait, until, player, stage } = await wholeGame();
  const model = models.ScratchTicketPageModel;
  const before = player.backpack.count(Id.DIAMOND);
  const gain = (): bigint => player.backpack.count(Id.DIAMOND) - before;
  const skip = async (days: number): Promise<void> => {
    stage.server.skip(days * DAY);
    await wait(15);
    ProxyRewards.Close();
  };
  expect(hasDot()).toBe(true);
  const opening = ProxyScratchTicketPage.OpenAsync();
  await wait(0.5);
  const page = await opening;
  page.UpdateView();
  await until("putButton");
  expect([text("rateLabel"), text("returnMaxLabel"), hasDot()]).toEqual(["1.1倍-3倍", "x 1500", false]);

  await tap("putButton");
  await tap("cancelButton");
  expect(gain()).toBe(0n);
  await tap("putButton");
  await tap("sureButton");
  const toast = vi.spyOn(TipsManager, "toastText");
  await tap("putedButton");
  expect(toast.mock.calls).toEqual([[900006410]]);
  const { rate } = player.ticket;
  expect([gain(), model.putRateValue, shows("rewardNode")]).toEqual([-500n, rate, false]);

  await skip(3);
  page.UpdateView();
  expect([text("returnRateLabel"), text("returnLabel"), text("timeLabel")]).toEqual([
    `${rate / 100}倍`,
    `x ${5 * rate}`,
    "已结束",
  ]);
  expect([shows("endNode"), shows("putedButton"), gain()]).toEqual([true, false, BigInt(5 * rate - 500)]);

  await skip(3);
  page.UpdateView();
  expect([shows("putButton"), hasDot(), gain()]).toEqual([true, false, BigInt(5 * rate - 500)]);
  // As a multiple, 2.01 × 500 would be rounded down to 1004.
  expect(model.returnAt(201)).toBe(1005n);
});

test("a stake whose answer was lost shows when the connection is back", async () => {
  const { wait, player, cutOff } = await wholeGame();
  ProxyScratchTicketPage.Open((page) => page.UpdateView());
  await wait(0.5);
  await cutOff(() => perform(player, scratchTicketCommands[2], undefined));
  expect([shows("putedButton"), shows("putButton")]).toEqual([true, false]);
});

test("the dot of a page that nobody has looked at goes out with its round, and comes back with the next", async () => {
  const { wait, stage } = await wholeGame();
  const dots: boolean[] = [hasDot()];
  for (const days of [4, 1]) {
    stage.server.skip(days * DAY);
    await wait(30);
    dots.push(hasDot());
  }
  expect(dots).toEqual([true, false, true]);
});
