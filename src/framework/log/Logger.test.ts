/*
 * Pins the exact lines that the logger hands to the console, and how it picks the caller out of a
 * stack trace. A stopped clock fixes the time stamp, and a spy in place of `output.log` catches
 * the arguments without printing them. The mask in `Logger.tags` outlives a test, so the hook
 * after each one opens all kinds again.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output, unseen } from "../../engine/base/console.ts";
import { callerTag, Logger, LogType } from "./Logger.ts";

// Built from local parts and read back as local parts, so the stamp is 09:05:03:007 in any time
// zone.
useClock(new ManualClock(new Date(2026, 0, 5, 9, 5, 3, 7).getTime()));
const log = vi.spyOn(output, "log").mockImplementation(() => {});
afterEach(() => {
  log.mockClear();
  Logger.init();
});

/**
 * The names of this class and its methods are test data: the logger reads them from the stack, so
 * renaming one changes the tag.
 */
class NetNode {
  doHearbeatTimer(): void {
    Logger.logNet("心跳 ○ 100%");
  }
  fail(): void {
    Logger.logNetError2({ code: 3 }, "");
  }
}

test("a line tells time, kind, caller, message and object", () => {
  new NetNode().doHearbeatTimer();
  new NetNode().fail();
  expect(log.mock.calls).toEqual([
    ["%c%s", "color:#ee7700;", "[09:05:03:007][网络日志][NetNode->doHearbeatTimer]:心跳 ○ 100%"],
    ["%c%s", "color:#FF0000;", "[09:05:03:007][网络日志][NetNode->fail]:", { code: 3 }],
  ]);
});

test("logKwLog swaps text and object", () => {
  Logger.logKwLog("a", "b");
  const [, style, line, object] = log.mock.calls[0]!;
  expect([style, object]).toEqual(["color:#ee7700;", "kw-->a"]);
  expect(line).toMatch(/^\[09:05:03:007\]\[战斗计算日志\].*:b$/);
});

test("the mask closes kinds, and an empty mask changes nothing", () => {
  Logger.setTags(0);
  Logger.setTags();
  expect(Logger.tags).toBe(511);
  // 64 | 32 is 96, and 96 & 1 is 0: the net line is left out, and two calls remain to be counted.
  Logger.setTags(LogType.Battle | LogType.Trace);
  Logger.logNet("closed");
  Logger.logBattle("open");
  Logger.trace("plain");
  expect(log).toHaveBeenCalledTimes(2);
  expect(log.mock.lastCall).toEqual(["%c%s", "color:#000000;", "[09:05:03:007]plain"]);
});

test("a line that nobody sees isn't put together", () => {
  const print = output.log;
  // `prints` compares with `unseen` by identity, and the spy would count as a console that
  // somebody reads.
  output.log = unseen;
  const message = { toString: vi.fn(() => "") };
  Logger.logNet(message);
  Logger.trace(message);
  output.log = print;
  expect(message.toString).not.toHaveBeenCalled();
});

test.each([
  ["    at NetNode.send (http://host/src/net/NetNode.ts:4:5)", "[NetNode->send]"],
  ["    at async NetNode.send (http://host/NetNode.ts:4:5)", "[NetNode->send]"],
  ["    at Object.NetNode.send [as other] (http://host/NetNode.ts:4:5)", "[NetNode->send]"],
  ["    at new NetNode (http://host/NetNode.ts:4:5)", "[NetNode]"],
  ["    at start (http://host/src/boot/launch.ts:4:5)", "[launch]"],
  ["    at http://host/src/boot/launch.ts:4:5", ""],
  ["start@http://host/src/boot/launch.ts:4:5", "[launch]"],
  ["@http://host/src/boot/launch.ts:4:5", ""],
])("the caller of %s", (frame, tag) => {
  const top = frame.includes("    at") ? "Error\n    at writer (Logger.ts:1:1)" : "writer@Logger.ts:1:1";
  // Where the frame names `NetNode`, the one after it names `Other`, which would show in the tag
  // if one frame too many were skipped.
  expect(callerTag(`${top}\n${frame}\n${frame.replaceAll("NetNode", "Other")}`)).toBe(tag);
});

test("a stack too short for a caller gives no tag", () => {
  expect([callerTag("Error\n    at writer (Logger.ts:1:1)"), callerTag(undefined)]).toEqual(["", ""]);
});
