/*
 * Runs ActivityManager against the sandbox server and checks when features are told that an
 * activity starts or ends. The borrowed REBATE_EGG owner writes "start" and "end" into `story`,
 * and the ActivityOpenChanged listener adds the function's name after it. Activities come either
 * in the server's list or through `push`, which hands one straight to the manager. `pass` lets
 * countdowns run, while `stage.clock.advance` moves the time without them, as when the application
 * is hidden.
 */
import { beforeEach, expect, test } from "vitest";
import { push as pushTo } from "../../../sandbox/server/index.ts";
import { pass } from "../../../sandbox/testkit/framework.ts";
import { enter, type PlayedStage, startServer } from "../../../sandbox/testkit/player.ts";
import { useTables } from "../../../sandbox/testkit/tables.ts";
import { borrow } from "../../framework/slots/slots.ts";
import { activityCommands } from "../../net/commands/activities.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import "../../boot/login/index.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import { DailyActivityIdEnum, OpenCondiType } from "../../config/openEnums.ts";
import { EventMessage, GameEvent } from "../../framework/events/GameEvent.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import type { ActivityStatusPush } from "../../net/messages/activities.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { ActivityManager } from "./ActivityManager.ts";
import { activityOwners } from "./activityOwners.ts";

const { REBATE_EGG, LUCKY_GACHAPON, GROWN_ROAD, COPY_MULTI_BOSS } = FunctionOpenEnum;
/**
 * One instance serves all the tests here, so `manager.Setup` in `beforeEach` has to drop the
 * records and alarms of the test before.
 */
const manager = ActivityManager.instance;
const story: string[] = [];
const told = (): string => story.splice(0).join(" ");
let stage: PlayedStage;

// Just this function has a recording owner. For the others a start and an end look the same in
// `story`: the bare name.
borrow(activityOwners, { [REBATE_EGG]: { start: () => story.push("start"), end: () => story.push("end") } });
vemo.message.on(GameEvent.ActivityOpenChanged, (_event, id) => {
  // The sandbox's family boss turns every hour, and has no row here.
  if (Number(id) !== DailyActivityIdEnum.FAMILY_MULTI_BOSS) story.push(FunctionOpenEnum[id]!);
});

beforeEach(async () => {
  stage = startServer();
  const { road, clock } = stage.server.prepare("tester");
  road.begin(clock.date());
  // Closed until level 50. Daily activity 3 points to this function, so its openness depends on
  // the gate as well as on its own times.
  const locked = { id: COPY_MULTI_BOSS, openConditions: [{ type: OpenCondiType.PLAYER_LEVEL, param: "50" }] };
  const open = [REBATE_EGG, LUCKY_GACHAPON, GROWN_ROAD].map((id) => ({ id }));
  await useTables({ FunctionOpen: [...open, locked], DailyActivity: [{ id: 3, functionOpen: COPY_MULTI_BOSS }] });
  FunctionManager.instance.Setup();
  manager.Setup();
  enter(stage);
  // Drops what entering the game has written, so a test begins with an empty story.
  story.length = 0;
});

/** The server tells of an activity that begins and ends so many seconds from now. */
function push(begin: number, end: number, more: ActivityStatusPush = {}): void {
  const at = (seconds: number): bigint => BigInt(DateHelper.getTime() + seconds * 1000);
  const times = { beginTime: at(begin), endTime: at(end) };
  // `more` is spread last and overrides the defaults: `{ status: "NEW" }` changes the state and
  // keeps type, id and times.
  manager.S2CActivityStatusPush({ type: "SELF", status: "OPEN", cfgId: REBATE_EGG, ...times, ...more });
}

test("the list comes once the gate has looked, and with each new day", () => {
  vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
  // These come from the gate opening the three functions, before the server has answered with its
  // list. The locked COPY_MULTI_BOSS is missing.
  expect(told()).toBe("start REBATE_EGG LUCKY_GACHAPON GROWN_ROAD");
  pass(stage, 0.1);
  // Every feature of the sandbox adds its own activities to the list.
  const listed = told();
  expect(listed.split(" ")).toEqual(expect.arrayContaining(["LUCKY_GACHAPON", "GROWN_ROAD"]));
  expect(manager.IsActivityOpen(LUCKY_GACHAPON, "OPERATE")).toBe(true);
  pass(stage, 1);
  vemo.message.dispatchEvent(GameEvent.GameNewDay);
  pass(stage, 0.1);
  // WAR_CAR_GIFT is told directly by the new-day handler; the rest repeats the list once the
  // answer is in.
  expect(told()).toBe(`WAR_CAR_GIFT ${listed}`);

  vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
  pass(stage, 1);
  // What had ended before the break doesn't end again: that would close windows.
  expect(told()).toBe("LUCKY_GACHAPON GROWN_ROAD start REBATE_EGG");

  pushTo(stage.server.prepare("tester"), activityCommands[50], {
    type: "OPERATE",
    status: "NEW",
    cfgId: LUCKY_GACHAPON,
  });
  pass(stage, 0.1);
  // "NEW" isn't among the states that count as open for this type, so the push ends the activity
  // even though the function itself stays open.
  expect([told(), manager.IsActivityOpen(LUCKY_GACHAPON, "OPERATE")]).toEqual(["LUCKY_GACHAPON", false]);

  // Looks at both things that `Dispose` has to clear: the kept record and the running countdown
  // for the end.
  const left = (): boolean[] => [
    manager.IsActivityOpen(GROWN_ROAD, "SELF"),
    VTimer.instance.HasCd(`Activity_Close_${GROWN_ROAD}`),
  ];
  expect(left()).toEqual([true, true]);
  manager.Dispose();
  expect(left()).toEqual([false, false]);
});

test("an activity starts and ends by itself", () => {
  push(10.2, 20.2);
  // The start lies ahead, so the activity counts as closed for now and its feature is told of an
  // end first.
  expect(told()).toBe("end REBATE_EGG");
  // The alarm is set for one second after the begin, at 11.2 seconds. It is still silent at 11.9
  // and has rung by 12.1, as a countdown rounded up to whole seconds would.
  pass(stage, 11.9);
  expect(told()).toBe("");
  pass(stage, 0.2);
  expect(told()).toBe("start REBATE_EGG");
  // The end was about 8.2 seconds off when the start rang. It is silent at 20.1 and has rung by
  // 21.1.
  pass(stage, 8);
  expect(told()).toBe("");
  pass(stage, 1);
  expect(told()).toBe("end REBATE_EGG");
});

test("what falls due while the application is hidden happens at its return; the rest keeps its time", () => {
  push(-1, 3600);
  told();
  const comeBack = (minutes: number): void => {
    // Moves the clock without running the countdowns. GAME_ENTER then makes the manager set its
    // alarms anew from their stored times.
    stage.clock.advance(minutes * 60_000);
    vemo.message.dispatchEvent(EventMessage.GAME_ENTER);
  };
  comeBack(59);
  expect(told()).toBe("");
  // 59 of the 60 minutes went by while hidden, so 60 seconds are left, not the full hour the
  // countdown began with.
  pass(stage, 61);
  expect(told()).toBe("end REBATE_EGG");
  push(600, 1200);
  told();
  comeBack(15);
  // 900 seconds have gone: past the start alarm at 601, short of the end at 1200. It rings within
  // the event itself, without a `pass`, and sets the alarm for the end, which the next 900 seconds
  // pass.
  expect(told()).toBe("start REBATE_EGG");
  comeBack(15);
  expect(told()).toBe("end REBATE_EGG");
});

test("the states in which an activity is open", () => {
  const isOpen = (begin: number, end: number, more: ActivityStatusPush): boolean => {
    push(begin, end, more);
    return manager.IsActivityOpen(more.cfgId ?? REBATE_EGG, more.type ?? "SELF");
  };
  // One row for each state, with type OPERATE first and SELF second. "READY" and "END" open just
  // the first.
  const open = (["NEW", "READY", "OPEN", "END"] as const).map((status) => [
    isOpen(-9, 9, { type: "OPERATE", status }),
    isOpen(-9, 9, { status }),
  ]);
  expect(open).toEqual([
    [false, false],
    [true, false],
    [true, true],
    [true, false],
  ]);
  // Both bounds are exclusive: an activity that begins or ends at this very moment isn't open.
  expect([isOpen(0, 9, {}), isOpen(-9, 0, {})]).toEqual([false, false]);

  const daily = { type: "DAILY", cfgId: 3 } as const;
  expect(isOpen(-9, 9, daily)).toBe(false);
  told();
  ModelManager.instance.LoginModel.playerLevel = 50;
  // The server doesn't push again. The gate reports the function as opened, and the manager goes
  // by the record it kept while that was closed.
  vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
  expect([told().includes("COPY_MULTI_BOSS"), manager.IsActivityOpen(3, "DAILY")]).toEqual([true, true]);
  // It ends by itself, also if it was closed to the player when the server told of it.
  pass(stage, 8);
  told();
  // The end at 9 seconds falls between the 8 that have passed and the 10 reached here.
  pass(stage, 2);
  expect(told()).toBe("COPY_MULTI_BOSS");
});
