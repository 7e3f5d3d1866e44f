/*
 * Checks the table of commands and the functions that are built from it. The first two tests look
 * for clashes of ids and names, the others follow a request out through the gate and an answer
 * back to its callbacks. The log is replaced by a spy, which keeps the output quiet and lets the
 * tests read what was written.
 */
import { afterEach, expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { ServerService } from "../connection/ServerService.ts";
import { IntValue, LongValue, MailboxPb } from "../messages/index.ts";
import type { Command } from "./command.ts";
import { commands, ProtoCmdData } from "./names.ts";
import { ProtoPushService, ProtoService } from "./ProtoService.ts";
import { UNREADABLE } from "./readAnswer.ts";

const silenced = vi.spyOn(output, "log").mockImplementation(() => {});
afterEach(() => silenced.mockClear());
const logged = (): string => silenced.mock.calls.flat().join("\n");

test("every command has its id, and the functions of its kind alone", () => {
  expect(new Set(commands.map(({ id }) => id)).size).toBe(commands.length);
  const pushes = commands.filter(({ kind }) => kind === "push").length;
  // A request gets two functions, one that sends and one that reads; a push is only read and gets
  // one.
  expect(Object.keys(ProtoService)).toHaveLength(2 * (commands.length - pushes));
  expect(Object.keys(ProtoPushService)).toHaveLength(pushes);
  // An id is main × 65536 + sub: 6 × 65536 + 90 = 393306.
  expect(ProtoCmdData).toMatchObject({ CMD_1_1: 65537, CMD_6_90: 393306, CMD_10_51: 655411, CMD_74_50: 4849714 });
  for (const name of ["6_90", "6_91"]) expect(ProtoService).toHaveProperty(`C2S_${name}`);
  for (const name of ["3_2", "39_9", "64_2"]) expect(ProtoPushService).toHaveProperty(`S2CPush_${name}`);
});

test("no two names of the services mean the same command", () => {
  // Reads every sibling module but the tests, so a new file of commands is covered without being
  // listed. The lower bound guards against a pattern that matches nothing, which would pass as
  // free of repeats.
  const files = import.meta.glob<Record<string, Command>>(["./*.ts", "!./*.test.ts"], { eager: true });
  const named = Object.values(files).flatMap((file) => Object.entries(file).filter(([name]) => name.endsWith("CMD")));
  expect(named.length).toBeGreaterThanOrEqual(288);
  expect(new Set(named.map(([, { id }]) => id)).size).toBe(named.length);
});

test("a request leaves through the gate with its body, or with no bytes", () => {
  const reqUnique = vi.spyOn(ServerService, "reqUnique").mockReturnValue(true);
  const onOk = vi.fn();
  ProtoService.C2S_17_24({ value: 7n }, onOk);
  // A command without a body takes its callback as the first argument.
  ProtoService.C2S_6_3(onOk);
  expect(reqUnique.mock.calls).toEqual([
    [{ mCmd: 1114136, dataBuf: LongValue.encode({ value: 7n }) }, onOk, undefined],
    [{ mCmd: 393219, dataBuf: new Uint8Array() }, onOk, undefined],
  ]);
});

test("an answer reaches its callback decoded, a failure as its status", () => {
  // Clearing the log inside the callback proves the order: the line found afterwards can only have
  // been written after the callback ran.
  const onOk = vi.fn(() => silenced.mockClear());
  const onError = vi.fn();
  // 2^60 is too large for a plain number to hold every neighbour exactly, so the id must survive
  // as a bigint.
  const box = { mails: [{ mailId: 2n ** 60n, title: "hello" }] };
  ProtoService.S2C_6_3(MailboxPb.encode(box), onOk, onError);
  expect(onOk).toHaveBeenCalledExactlyOnceWith(box);
  expect(logged()).toContain("[6-3] 协议 【邮件-列表】 返回 ");

  // A number in place of bytes is a status, and reaches onError unchanged.
  ProtoPushService.S2CPush_6_51(-3, onOk, onError);
  expect(onError).toHaveBeenCalledExactlyOnceWith(-3);
  expect(logged()).toContain("[6-51] 协议 推送玩家等级升级 返回错误 ");

  const logError = vi.spyOn(output, "error").mockImplementation(() => {});
  // Cut to its first byte, the message can't be decoded. That ends in onError too, and onOk stays
  // at its one earlier call.
  ProtoPushService.S2CPush_6_51(IntValue.encode({ value: 1 }).subarray(0, 1), onOk, onError);
  expect(onError).toHaveBeenLastCalledWith(UNREADABLE);
  expect(logError).toHaveBeenCalledOnce();
  expect(onOk).toHaveBeenCalledOnce();
});

test("the login token stays out of the log", () => {
  ProtoService.C2S_1_1({ token: "secret", userName: "Ann" });
  // Turned to JSON because joining the arguments would show an object only as "[object Object]".
  // The name proves that the request was logged at all.
  expect(JSON.stringify(silenced.mock.calls)).toContain("Ann");
  expect(JSON.stringify(silenced.mock.calls)).not.toContain("secret");
});
