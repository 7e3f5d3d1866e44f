/*
 * Checks how the main mission chain and the function gates hang together, with a player placed at
 * a chosen mission: the third one for the box upgrade, the last one for the end of the chain.
 */
import { expect, test, vi } from "vitest";
import { Deed, did, rowsOf } from "../../../sandbox/server/index.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { FunctionManager, FunctionOpenEnum, models, TipsManager } from "../../game/kit.ts";

test("the box's upgrade names the third mission until that is claimed", async () => {
  const { tap, until, wait, player } = await wholeGame({
    account: "newcomer",
    player: ({ mainMission }) => mainMission.begin(3),
  });
  const toast = vi.spyOn(TipsManager, "toast");
  await tap("menuBtnItemBox");
  await tap("boxLvBtn");
  expect([toast.mock.lastCall?.[0], shows("MagicLampUpgradeView")]).toEqual([
    expect.stringContaining("打开 10 次宝箱"),
    false,
  ]);
  // Completing the mission isn't enough: the gate is checked after the tap on `missionBtn` has
  // claimed it.
  did(player, Deed.OPEN_TREASURE_BOX, 10);
  await wait(1.5);
  await tap("missionBtn");
  await until("FunctionUnlockView");
  expect(FunctionManager.instance.IsOpen(FunctionOpenEnum.EQUIP_BOX_UPGRADE)).toBe(true);
});

test("the last mission follows itself, counts afresh, and keeps the gates open", async () => {
  const last = rowsOf("MainMission").at(-1)!;
  const { tap, until, wait, player } = await wholeGame({ player: ({ mainMission }) => mainMission.begin(last.id) });
  did(player, Deed.KILL_MONSTER, 600);
  await wait(1.5);
  await tap("missionBtn");
  await until("RewardsView");
  const { curMissionId, count = 0n } = models.MissionModel.mainMissionInfo;
  // The same id comes back with the 600 kills gone. A count that is left out reads as zero.
  expect([curMissionId, count]).toEqual([last.id, 0n]);
  expect(FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.EQUIP_BOX_UPGRADE)).toBe(true);
});
