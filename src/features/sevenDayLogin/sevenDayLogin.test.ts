/*
 * Plays the seven-day login through the whole game against the sandbox server: claims in mixed
 * order up to the last, a refused claim, and a claim whose answer is lost. The cells' marks tell
 * what the client believes, and the player object tells what the server holds.
 */
import { afterEach, expect, test, vi } from "vitest";
import { DAY, ErrorCode, perform } from "../../../sandbox/server/index.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { SubscribeEnum } from "../../config/openEnums.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { seen } from "../../engine/testing.ts";
import { models } from "../../game/kit.ts";
import { Seven_Login_SubCMD } from "../../net/commands/player.ts";

afterEach(() => void vi.restoreAllMocks());

const cell = (day: number): string => `SevenDayLoginItem${day}`;
/**
 * Lists the days whose cell shows the given mark, so one comparison covers the whole week.
 */
const daysWith = (mark: string): number[] => [1, 2, 3, 4, 5, 6, 7].filter((day) => shows(`${cell(day)}/${mark}`));

test("reached days are claimed in any order, and the last claim takes window and button away", async () => {
  const { tap, until, wait, stage, player } = await wholeGame();
  const subscribe = vi.spyOn(SdkManager.instance, "onSubscribeMessage");
  const claim = async (day: number): Promise<void> => {
    await tap(cell(day));
    await tap("RewardsView");
    await until(() => !shows("RewardsView"));
  };
  await tap("BtnFunctionSevenDayLogin");
  await wait(0.5);
  // Day 1 is claimed and carries the hook; 2 and 3 are reached but unclaimed, so they have both
  // dot and shine.
  expect([daysWith("hookSprite"), daysWith("redDotSprite"), daysWith("ui_eff_reward")]).toEqual([[1], [2, 3], [2, 3]]);
  expect(seen("spineContent")?.getComponentInChildren(Skeleton)?.skeletonData).toBeTruthy();
  // Day 1 is already claimed, so a tap on its item must not open the details.
  await tap(`${cell(1)}/itemContent`);
  await wait(0.5);
  expect(shows("ItemDataDetailsView")).toBe(false);

  await claim(3);
  expect(shows("sevenDayLoginBtn_redDot")).toBe(true);
  await claim(2);
  expect([models.SevenDayLoginModel.rewardDays, daysWith("ui_eff_reward"), shows("sevenDayLoginBtn_redDot")]).toEqual([
    [1, 2, 3],
    [],
    false,
  ]);

  stage.server.skip(6 * DAY);
  await until("sevenDayLoginBtn_redDot", 30);
  // The server counts seven days, yet the cells of the open window show no new dots. Hence the
  // window is closed and opened again before the claims go on.
  expect([player.sevenDays.loginDays, daysWith("redDotSprite")]).toEqual([7, []]);
  await tap("SevenDayLoginView/closeBtn");
  await tap("BtnFunctionSevenDayLogin");
  for (const day of [7, 5, 4, 6]) await claim(day);
  expect([shows("SevenDayLoginView"), shows("BtnFunctionSevenDayLogin")]).toEqual([false, false]);
  // Six claims were made, 3, 2, 7, 5, 4 and 6, but five subscription requests are expected.
  expect(subscribe.mock.calls.map(([kind]) => kind)).toEqual(Array(5).fill(SubscribeEnum.SEVEN_DAY_SIGN));
});

test("a refused claim leaves the day open, a lost answer shows after the break, and a later day only explains its item", async () => {
  const { tap, wait, until, cutOff, stage, player } = await wholeGame({ allow: [/1002/] });
  await tap("BtnFunctionSevenDayLogin");
  // The fault must be set before the tap, because it hits the next request of this kind.
  stage.server.faults.next("6-38", { status: ErrorCode.failed });
  await tap(cell(2));
  await wait(0.5);
  await tap(`${cell(6)}/itemContent`);
  await until("ItemDataDetailsView");
  expect([daysWith("redDotSprite"), player.sevenDays.claimed]).toEqual([[2, 3], [1]]);

  await tap("ItemDataDetailsView/blockBg");
  // The claim is performed on the server while the client is cut off, so no answer arrives. The
  // hook on day 2 can only come from what the client asks after the break.
  await cutOff(() => perform(player, Seven_Login_SubCMD, { value: 2 }));
  expect([daysWith("redDotSprite"), daysWith("hookSprite")]).toEqual([[3], [1, 2]]);
});
