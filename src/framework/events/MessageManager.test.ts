/*
 * Exercises the event bus together with the groups and dispatchers built on it: order of delivery,
 * double registration, removal during a dispatch, and who owns which registration. The tests share
 * the single bus instance and one list of what was heard, and the hook before each test empties
 * that list. Registrations aren't reset, so a test has to take back its own before it ends, or the
 * check that runs afterwards fails it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { EventDispatcher, MessageEventData } from "./EventDispatcher.ts";
import { GameEvent } from "./GameEvent.ts";
import { MessageManager } from "./MessageManager.ts";

const bus = MessageManager.Instance;
const heard: unknown[] = [];
const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
const info = vi.spyOn(output, "info").mockImplementation(() => {});

/**
 * `hear` reads `this.name`, so an entry in `heard` also proves that the bus called the method on
 * the registered target. Absent data shows up as the text "null".
 */
class Hearer {
  constructor(readonly name: string) {}
  hear(event: string, data: unknown): void {
    heard.push(`${this.name} ${event} ${data}`);
  }
}

beforeEach(() => {
  heard.length = 0;
  // Clearing forgets the recorded calls but keeps the silent implementation, so the call counts
  // below start from zero in each test.
  warn.mockClear();
  info.mockClear();
});
// The bus deletes an event's key together with its last listener, so an empty key list means that
// nothing is registered any more.
afterEach(() => expect([...bus.events.keys()], "listeners left behind").toEqual([]));

test("listeners are called on their targets, in order, with null for absent data", () => {
  const [a, b] = [new Hearer("a"), new Hearer("b")];
  bus.on("x", a.hear, a);
  bus.on("x", b.hear, b);
  bus.dispatchEvent("x");
  bus.off("x", a.hear, a);
  bus.dispatchEvent("x", 7);
  bus.off("x", b.hear, b);
  bus.dispatchEvent("x", 8);
  expect(heard).toEqual(["a x null", "b x null", "b x 7"]);
  // Both removals found a list for "x". The info message appears only when the event has no list
  // at all.
  expect(info).not.toHaveBeenCalled();
});

test("a pair registered twice is called twice, and one removal leaves it once", () => {
  const a = new Hearer("a");
  for (let i = 0; i < 3; i++) bus.on("x", a.hear, a);
  // Each registration warns once for every equal pair already present: none, then one, then two,
  // which makes three.
  expect(warn).toHaveBeenCalledTimes(3);
  bus.off("x", a.hear, a);
  // The method is the same function, but the target is another object, so no record matches and
  // two stay. As the event still has a list, nothing is logged.
  bus.off("x", a.hear, new Hearer("a"));
  bus.dispatchEvent("x", 1);
  expect(heard).toHaveLength(2);
  bus.off("x", a.hear, a);
  bus.off("x", a.hear, a);
  // The two calls before this one removed the remaining records and with them the key, so only
  // this call reports an unknown event.
  bus.off("x", a.hear, a);
  expect(info).toHaveBeenCalledExactlyOnceWith("名为【x】的事件不存在");
});

// Neither call stores a record, so there is nothing to take back. An empty name and an absent
// listener give the same message, told apart only by the name in the brackets.
test("a registration without name or listener is refused", () => {
  bus.on("", () => {});
  bus.on("x", undefined as never);
  expect(warn.mock.calls).toEqual([["注册【】事件的侦听器函数为空"], ["注册【x】事件的侦听器函数为空"]]);
});

test("a dispatch reaches those who listened when it began", () => {
  const late = (): void => void heard.push("late");
  const second = (): void => void heard.push("second");
  const first = (): void => {
    heard.push("first");
    bus.off("x", first);
    // `off` puts a new list in the map and doesn't silence the record, so the running dispatch
    // still reaches `second` through its old list.
    bus.off("x", second);
    // `late` goes into the new list and is first heard in the next dispatch.
    bus.on("x", late);
  };
  bus.on("x", first);
  bus.on("x", second);
  bus.dispatchEvent("x");
  expect(heard).toEqual(["first", "second"]);
  bus.dispatchEvent("x");
  expect(heard).toEqual(["first", "second", "late"]);
  bus.off("x", late);
});

test("who listens until further notice is silent at once, also while the event is being raised", () => {
  // The first listener uses `stop` before the array is assigned. That works because it runs only
  // at the dispatch further down.
  const stop = [
    bus.listen("x", () => {
      heard.push("first");
      // Both records are marked silent here. The dispatch still holds the old list with the second
      // one in it, but skips it because of the mark.
      for (const fallSilent of stop) fallSilent();
    }),
    bus.listen("x", () => heard.push("second")),
  ];
  bus.dispatchEvent("x");
  expect(heard).toEqual(["first"]);
});

test("a pair that listens twice is reported, and each takes back its own registration", () => {
  const a = new Hearer("a");
  const [stopFirst, stopSecond] = [bus.listen("x", a.hear, a), bus.listen("x", a.hear, a)];
  expect(warn).toHaveBeenCalledOnce();
  // The second call does nothing, since the record is already silent. Removal goes by the record
  // and not by listener and target, so the equal registration of `stopSecond` survives and hears
  // the 1.
  for (let i = 0; i < 2; i++) stopFirst();
  bus.dispatchEvent("x", 1);
  stopSecond();
  expect(heard).toEqual(["a x 1"]);
});

test("once hears one dispatch, also when it raises the event itself", () => {
  bus.once("x", (_event, data: number) => {
    heard.push(data);
    // The registration is gone before the listener runs, so this nested dispatch finds no list and
    // the 2 is never heard. Otherwise it would recurse without end.
    bus.dispatchEvent("x", data + 1);
  });
  bus.dispatchEvent("x", 1);
  bus.dispatchEvent("x", 2);
  expect(heard).toEqual([1]);
});

test("a throwing listener ends the dispatch and reaches the raiser", () => {
  const fail = (): void => {
    throw new Error("no");
  };
  const a = new Hearer("a");
  bus.on("x", fail);
  bus.on("x", a.hear, a);
  // The error leaves the loop, so `a`, registered later, isn't called. Both registrations outlive
  // the failure and must still be removed.
  expect(() => bus.dispatchEvent("x")).toThrow("no");
  expect(heard).toEqual([]);
  bus.off("x", fail);
  bus.off("x", a.hear, a);
});

test("an event with two values tells both", () => {
  const visit = (event: string, player: number, server: number): void => void heard.push([event, player, server]);
  bus.on(GameEvent.OpenVisitPlayerView, visit);
  bus.dispatchEvent2(GameEvent.OpenVisitPlayerView, 5, 9);
  bus.off(GameEvent.OpenVisitPlayerView, visit);
  expect(heard).toEqual([["OpenVisitPlayerView", 5, 9]]);
});

test("a group takes back its own registrations and no others", () => {
  const [a, b] = [new Hearer("a"), new Hearer("b")];
  const group = new MessageEventData();
  group.on("x", a.hear, a);
  group.on("x", a.hear, a);
  group.on("y", a.hear, a);
  bus.on("x", b.hear, b);
  // The group recorded "x" twice and calls the bus's `off` once for each record, so both go, while
  // the registration of `b`, made directly on the bus, stays.
  group.off("x");
  group.dispatchEvent("x", 1);
  group.dispatchEvent("y", 2);
  expect(heard).toEqual(["b x 1", "a y 2"]);
  group.clear();
  bus.off("x", b.hear, b);
});

test("a dispatcher listens again after it was destroyed", () => {
  const a = new Hearer("a");
  const dispatcher = new EventDispatcher();
  // Nothing has been registered yet, so there is no group and the call has no effect.
  dispatcher.off("x");
  dispatcher.on("x", a.hear, a);
  dispatcher.destroy();
  // This creates a fresh group merely to dispatch. Nobody listens after `destroy`, so the 1 is
  // lost and only the 2 below is heard.
  dispatcher.dispatchEvent("x", 1);
  dispatcher.on("x", a.hear, a);
  dispatcher.dispatchEvent("x", 2);
  dispatcher.destroy();
  expect(heard).toEqual(["a x 2"]);
});
