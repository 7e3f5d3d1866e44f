/*
 * Checks the mission texts, the main mission's course from deed to claim, and the timing of the
 * finish tips. Rows made up for this file cover the wordings, while the main chain runs on the
 * sandbox's own missions. Time moves by explicit steps, so the checks between them depend on the
 * exact durations.
 */
import { expect, test } from "vitest";
import { MissionError } from "../../../sandbox/features/missions/progress.ts";
import { Deed, did, reached } from "../../../sandbox/server/index.ts";
import { item, rows, text } from "../../../sandbox/tables/rows.ts";
import { enterGame, expectComplaint, isShown, step } from "../../../sandbox/testkit/windows.ts";
import { MissionLogicEnum as Goal } from "../../config/enums.ts";
import { GeneralQuality } from "../../config/openEnums.ts";
import {
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  models,
  ProxyTips,
  vemo,
} from "../../game/kit.ts";
import { MissionType } from "./MissionModel.ts";

/**
 * Each entry holds a goal, its parameter, the text expected from the "%s|%s" template, and the
 * count and target expected for a progress of 7. A "%s" left in the text shows that the wording
 * gave fewer values than the template takes.
 */
const wordings = [
  [Goal.KILL_MONSTER, "5", "5|%s", 5n, "5"],
  [Goal.EQUIP_QUALITY, "99:9", "|9", 7n, "9"],
  [Goal.TOLLGATE, "101", "1-1 橡果草地|%s", 0n, "1"],
  [Goal.RECEIVE_PREDICTION, "", "%s|%s", 0n, "1"],
  [Goal.COPY, "99:3", "3|", 0n, "1"],
  [Goal.COPY_TIMES, "99:3", "|3", 3n, "3"],
  [Goal.HALIDOM_LV, "2:10", "10|2", 0n, "1"],
  [Goal.MOUNT_UPGRADE, "2:10", "2|10", 0n, "1"],
  [Goal.CONSUME_ITEM, `${GeneralItemId.RADISH}:20`, "胡萝卜|20", 7n, "20"],
  [Goal.CONSUME_ITEM, "987654:20", "?|20", 7n, "20"],
  [Goal.TITLE_LEVEL, "1:2:8", "8|%s", 7n, "8"],
] as const;
const descId = text("%s|%s", "%s|%s", "%s|%s");
// The ids follow the order of the entries from 900 on, so moving an entry changes which goal an id
// such as 902 stands for.
rows(
  "DailyMission",
  wordings.map(([logicId, logicParam], index) => ({
    id: 900 + index,
    descId,
    logicId,
    logicParam,
    rewardDatas: [item(GeneralItemId.COIN)],
  })),
);

test("each kind of goal has its wording, and progress stops at the target", async () => {
  await enterGame();
  const described = wordings.map((_, index) =>
    models.MissionModel.getMissionInfo(900 + index, MissionType.DailyMission, 7n),
  );
  expect(described).toEqual(
    wordings.map(([, , missionDesc, count, targetCount]) => ({ missionDesc, count, targetCount })),
  );
  // The tollgate goal at 902 has no target, so being finished makes it 1 even with a count of 0.
  expect(models.MissionModel.getMissionInfo(902, MissionType.DailyMission, 0, true).count).toBe(1n);
  // Without a type the main mission table is searched, and it has no 900.
  expect(models.MissionModel.getMissionInfo(900)).toEqual({ missionDesc: "", count: 0n, targetCount: "" });
});

test("a mission counts deeds, is told complete once, pays, and opens what waits for it", async () => {
  const player = await enterGame();
  const missions = models.MissionModel;
  const told: boolean[] = [];
  const hear = (): number => told.push(missions.mainMissionInfo.canReceive ?? false);
  vemo.message.on(GameEvent.MainMissionUpdate, hear, told);

  // The claim before any kill must be refused, and the complaint is announced beforehand so that
  // it doesn't fail the test.
  expectComplaint(new RegExp(`${MissionError.missionNotDone}`));
  missions.receiveMainMissionRewardsReq();
  did(player, Deed.KILL_MONSTER, 2);
  await step(0.3);
  expect([missions.getMainMissionDesc(), missions.isKillMonster()]).toEqual([
    "击败 5 只怪物\n(<color=#F2352F>2</color>/5)",
    true,
  ]);
  // Two and four kills already pass the target of five. The further four change nothing that is
  // told, so the listener hears one `false` and one `true`.
  did(player, Deed.KILL_MONSTER, 4);
  did(player, Deed.KILL_MONSTER, 4);
  await step();
  expect([missions.getMainMissionDesc(), missions.isKillMonster(), told]).toEqual([
    "击败 5 只怪物\n(<color=#6dff50>5/5</color>)",
    false,
    [false, true],
  ]);
  // The listener goes off with the same function and owner that it was put on with, so the claims
  // below add nothing to `told`.
  vemo.message.off(GameEvent.MainMissionUpdate, hear, told);

  // Boxes that were opened beforehand don't count; the level that was reached does.
  did(player, Deed.OPEN_TREASURE_BOX, 10);
  reached(player, Deed.BOX_GRADE, 1);
  expect(FunctionManager.instance.getFunctionOpenConditionDesc(FunctionOpenEnum.EQUIP_BOX_UPGRADE)).toContain(
    "打开 10 次宝箱",
  );
  const carrots = models.LoginModel.getBackItemById(GeneralItemId.RADISH);
  // Each pass claims one mission. The first was completed by the kills, the second needs the white
  // equipment, and the third needs ten boxes.
  for (const boxes of [0, 1, 10]) {
    // Only the first pass starts with a complete mission. In the last one the eleven boxes opened
    // so far haven't counted.
    expect(missions.mainMissionInfo.canReceive ?? false).toBe(boxes === 0);
    if (boxes === 1) reached(player, Deed.EQUIP_QUALITY, 1, GeneralQuality.WHITE);
    did(player, Deed.OPEN_TREASURE_BOX, boxes);
    // Even with the ten boxes opened, the gate stays shut until the claim that follows.
    expect(FunctionManager.instance.IsOpen(FunctionOpenEnum.EQUIP_BOX_UPGRADE)).toBe(false);
    missions.receiveMainMissionRewardsReq();
    await step(0.3);
  }
  // The fourth mission starts with a count of 1 from the box grade reached before the loop.
  expect(missions.mainMissionInfo).toMatchObject({ curMissionId: 4, count: 1n });
  expect(models.LoginModel.getBackItemById(GeneralItemId.RADISH) - carrots).toBe(50n);
  expect(FunctionManager.instance.IsOpen(FunctionOpenEnum.EQUIP_BOX_UPGRADE)).toBe(true);
});

test("two tips show side by side, and each goes after a second", async () => {
  await enterGame();
  ProxyTips.OpenMissionFinish();
  await step(0.5);
  ProxyTips.OpenMissionFinish();
  // At 0.8 seconds the first tip has 0.2 left and the second, opened at 0.5, has 0.7.
  await step(0.3);
  const tips = (): boolean[] => [0, 1].map((index) => isShown("missionDescLabel", index));
  expect(tips()).toEqual([true, true]);
  await step(0.5);
  // At 1.3 seconds the first tip has gone, and the one that remains is now found at index 0.
  expect(tips()).toEqual([true, false]);
  // At 1.8 seconds the second tip is past its end at 1.5.
  await step(0.5);
  expect(tips()).toEqual([false, false]);
});
