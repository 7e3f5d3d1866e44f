/*
 * Drives `MiniGameHost` over a fake platform and checks what reaches its callbacks, its storage
 * and the platform. Before each test the platform is built anew, with a network answer that
 * arrives a microtask later; the storage map outlives the tests and is therefore emptied. Where a
 * test must time the platform's events itself, it lays its own `connectSocket` or `request` over
 * the fake before the call.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { type FakeWeChat, fakeWeChat } from "./FakeWeChat.ts";
import type { HostGlobal, SocketTask } from "./HostGlobal.ts";
import { MiniGameHost } from "./MiniGameHost.ts";

let platform: FakeWeChat;
let host: MiniGameHost;
const storage = new Map<string, unknown>();

beforeEach(() => {
  storage.clear();
  // Assigning through the proxy writes to the object behind it, which its `get` asks before it
  // falls back to a recorded call.
  platform = Object.assign(fakeWeChat({ getNetworkType: { networkType: "4g" } }), {
    getStorageSync: (key: string) => storage.get(key) ?? "",
    setStorageSync: (key: string, value: unknown) => void storage.set(key, value),
  });
  host = new MiniGameHost(platform as unknown as HostGlobal);
});

test("storage answers with texts, also for the records of older clients", () => {
  storage.set("orders", { a: 600 });
  host.storage.setItem("key", "text");
  expect(["key", "orders", "none"].map((key) => host.storage.getItem(key))).toEqual(["text", `{"a":600}`, null]);
});

test("a socket ends once, also when it never opened", () => {
  const raise: Record<string, (value?: object) => void> = {};
  const task = Object.fromEntries(
    ["onOpen", "onMessage", "onError", "onClose"].map((name) => [name, (heard: () => void) => (raise[name] = heard)]),
  );
  // One task serves both sockets: the second `openSocket` overwrites the listeners in `raise`,
  // which from then on speaks to the refused one.
  Object.assign(platform, { connectSocket: () => task as unknown as SocketTask });
  const events = { onOpen: vi.fn(), onMessage: vi.fn(), onError: vi.fn(), onClose: vi.fn() };
  const socket = host.openSocket("wss://game.example", events);
  raise.onOpen!();
  raise.onMessage!({ data: new Uint8Array([7]).buffer });
  expect([socket.state, events.onMessage.mock.calls]).toEqual(["open", [[new Uint8Array([7])]]]);
  raise.onClose!({ code: 1000, reason: "" });

  const refused = host.openSocket("wss://game.example", events);
  // Stands for a client that closes on error. By then the state is "closed", so `close` returns
  // before it touches the task, which has no such method here and would throw.
  events.onError.mockImplementation(() => refused.close());
  raise.onError!({ errMsg: "refused" });
  raise.onClose!({ code: 1006, reason: "" });
  // The reason "refused" shows that the second end came from the error, not from the later close
  // with its empty reason.
  expect(events.onClose.mock.calls).toEqual([
    [1000, ""],
    [1006, "refused"],
  ]);
});

test("a request that was aborted tells nothing any more", () => {
  let answer: { fail?: (error: { errMsg: string }) => void } = {};
  const request = (options: object) => {
    answer = options;
    return { abort: () => {} };
  };
  Object.assign(platform, { request });
  const told = { onLoad: vi.fn(), onError: vi.fn(), onTimeout: vi.fn() };
  host.request({ method: "GET", address: "https://a.example" }, told);
  answer.fail!({ errMsg: "request:fail timeout" });
  host.request({ method: "GET", address: "https://a.example" }, told).abort();
  // Without the abort this would count as an error, as the message has no "timeout" in it.
  answer.fail!({ errMsg: "request:fail abort" });
  expect([told.onTimeout.mock.calls.length, told.onError.mock.calls.length]).toEqual([1, 0]);
});

test("the network's kind follows the platform", async () => {
  await Promise.resolve();
  expect(host.networkKind).toBe("mobile");
  platform.raise("onNetworkStatusChange", { networkType: "wifi" });
  expect(host.networkKind).toBe("local");
});

test("a bad line is told once, until it has been good", () => {
  for (const isBad of [true, true, false, true]) host.showTrouble(isBad);
  // Of the four calls only the first and the last open a dialog: the second repeats, the third
  // resets.
  expect(platform.optionsOf("showModal")).toHaveLength(2);
});
