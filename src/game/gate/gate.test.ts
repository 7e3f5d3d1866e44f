import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { useTables } from "../../../sandbox/testkit/tables.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import "../../boot/login/index.ts";
import { OpenCondiType } from "../../config/openEnums.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { FunctionManager } from "./FunctionManager.ts";
import { playerProgress } from "./openConditions.ts";

const { PLAYER_LEVEL, MISSION_FINISH, SERVER_OPEN_DAY, TOLLGATE } = OpenCondiType;
const HOUR = 3_600_000;
const gate = FunctionManager.instance;
const player = ModelManager.instance.LoginModel;
const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
const review = vi.spyOn(NetConfig.instance, "IsArraignedServer");
const at = { mission: 300, tollgate: 1005 };
let stage: Stage;

const texts = {
  1: "stage %s",
  900000100: "level %s",
  900000101: "mission %s",
  900000102: "day %s",
  900000103: "past %s",
};

const closedBy = (id: number, ...openConditions: (readonly [type: number, param: number])[]) => ({
  id,
  openConditions: openConditions.map(([type, param]) => ({ type, param: `${param}` })),
});

beforeEach(async () => {
  stage = startFramework();
  Object.assign(at, { mission: 300, tollgate: 1005 });
  plugForTest(playerProgress, {
    curMissionId: () => at.mission,
    getMainMissionDesc: (id: number) => `${id}`,
    getHookTollgateId: () => at.tollgate,
  });
  player.playerLevel = 20;
  player.userInfo = { serverOpenTime: BigInt(stage.clock.date() - HOUR) };
  review.mockReturnValue(false);
  toast.mockClear();
  gate.Setup();
});

test("what opens a function, and what the player is told", async () => {
  await useTables({
    Language: Object.entries(texts).map(([id, cn]) => ({ id: Number(id), cn })),
    MainMission: [{ id: 299 }, { id: 300 }],
    Tollgate: [
      { id: 1004, name: 1, num: 4 },
      { id: 1005, name: 1, num: 5 },
    ],
    FunctionOpen: [
      closedBy(1),
      closedBy(2, [PLAYER_LEVEL, 20]),
      closedBy(3, [PLAYER_LEVEL, 21], [PLAYER_LEVEL, 20], [99, 1]),
      closedBy(4, [MISSION_FINISH, 299]),
      closedBy(5, [MISSION_FINISH, 300]),
      closedBy(6, [TOLLGATE, 1004]),
      closedBy(7, [TOLLGATE, 1005]),
      closedBy(8, [TOLLGATE, 1006]),
      closedBy(9, [SERVER_OPEN_DAY, 1]),
      closedBy(10, [SERVER_OPEN_DAY, 2]),
      { id: 11, forceBan: true },
      { id: 12, arraignedBan: true },
    ],
  });
  const answers = (id: number): unknown[] => {
    toast.mockClear();
    return [id, gate.checkFunctionOpen(id, true), toast.mock.calls[0]?.[0], ...gate.checkFunctionOpen_Condition(id)];
  };
  const none = undefined;
  expect([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13].map(answers)).toEqual([
    [1, true, none, true, ""],
    [2, true, none, true, "level 20"],
    [3, false, "level 21，level 20", false, "level 21，level 20"],
    [4, true, none, true, "mission 299"],
    [5, false, "mission 300", false, "mission 300"],
    [6, true, none, true, "past stage 4"],
    [7, false, "past stage 5", false, "past stage 5"],
    [8, false, "", false, ""],
    [9, true, none, false, "day 1"],
    [10, false, "day 2", false, "day 2"],
    [11, false, "功能未开放", false, "功能已禁止"],
    [12, true, none, true, ""],
    [13, false, none, false, "功能开发表不存在功能id:13"],
  ]);
  review.mockReturnValue(true);
  expect([...answers(12), gate.checkFunctionForceBan(12)]).toEqual([
    12,
    false,
    "功能未开放",
    false,
    "功能已禁止",
    true,
  ]);
  at.mission = 0;
  expect(answers(4)).toEqual([4, false, "", false, "mission 299"]);

  // A server's days are counted by its own time, whatever the device says.
  DateHelper.equationOfTime = 24 * HOUR;
  expect(gate.checkFunctionOpen_Condition(9)).toEqual([true, "day 1"]);
});

test("a login tells of each function once, and a closed one stays closed until the player gets on", async () => {
  await useTables({
    Language: [{ id: 900000100, cn: "level %s" }],
    FunctionOpen: [
      closedBy(1),
      closedBy(2, [PLAYER_LEVEL, 20]),
      closedBy(3, [TOLLGATE, 7]),
      closedBy(4, [PLAYER_LEVEL, 21]),
    ],
  });
  const story: string[] = [];
  const told = (): string => story.splice(0).join(" ");
  vemo.message.on(GameEvent.FunctionOpenChanged, (_event, { id, isInit }) => {
    story.push(`${id}${isInit ? " later" : ""}`);
    // Asked in the middle of the pass, these answers are remembered before the pass comes to them.
    for (const other of [2, 3, 4]) gate.IsOpen(other);
    if (id === 1) vemo.message.dispatchEvent(GameEvent.ClientDateUpdate);
  });
  vemo.message.on(GameEvent.FunctionOpenInit, () => story.push("init"));

  const logIn = (): void => {
    at.tollgate = 0;
    gate.Setup();
    vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
    at.tollgate = 8;
    vemo.message.dispatchEvent(GameEvent.HookInfoUpdate);
  };
  logIn();
  expect(told()).toBe("1 2 3");
  pass(stage);
  expect(told()).toBe("init");

  player.playerLevel = 21;
  expect([gate.IsOpen(4), gate.IsOpen(4, true), gate.checkFunctionOpen(4)]).toEqual([false, false, true]);
  expect(toast).not.toHaveBeenCalled();
  vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
  expect([gate.IsOpen(4), told()]).toEqual([true, "4 later"]);

  gate.Dispose();
  vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
  expect(told()).toBe("");
  logIn();
  gate.Dispose();
  pass(stage);
  expect(told()).toBe("1 2 4 3");
});
