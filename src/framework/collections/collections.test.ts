/*
 * Pins down the behaviour of the collections that callers can trip over: order after a repeated
 * set, NaN as a key, refused doubles, index limits, and which storage or parts are shared. Several
 * expectations call mutating methods inside one array literal, so their order from left to right
 * is part of the test.
 */
import { expect, test } from "vitest";
import { ArrayUtil } from "./ArrayUtil.ts";
import { clone } from "./Clone.ts";
import { Dictionary } from "./Dictionary.ts";
import { List } from "./List.ts";
import { ObjectUtil } from "./ObjectUtil.ts";
import { Queue } from "./Queue.ts";

test("a key that is set again moves to the end, whatever the values", () => {
  const dictionary = new Dictionary<unknown, number>();
  dictionary.Set("a", 1);
  dictionary.Set("b", 1);
  // Both entries hold 1 at this point, so a removal that searched by value would take out the
  // entry of "a" instead.
  dictionary.Set("b", 2);
  expect([dictionary.keys, dictionary.elements]).toEqual([
    ["a", "b"],
    [1, 2],
  ]);
  dictionary.Set("a", 3);
  dictionary.Set(Number.NaN, 4);
  // The second NaN must replace the first: the map treats them as one key, and the key list has to
  // find it as well.
  dictionary.Set(Number.NaN, 5);
  expect([dictionary.keys, dictionary.elements]).toEqual([
    ["b", "a", Number.NaN],
    [2, 3, 5],
  ]);
  expect([dictionary.Delete("b"), dictionary.Delete("b"), dictionary.Get("a"), dictionary.size]).toEqual([
    2,
    undefined,
    3,
    2,
  ]);
  expect(dictionary.GetValue(1)).toBe(5);
  // Two entries are left, so 1 is the last index and 2, equal to the size, is already refused.
  expect(() => dictionary.GetValue(2)).toThrow("2索引超出0-2范围");
  dictionary.Clear();
  expect([dictionary.size, dictionary.Has("a"), dictionary.elements]).toEqual([0, false, []]);
});

test("a dictionary whose stores were changed apart says so", () => {
  const dictionary = new Dictionary<string, number>();
  dictionary.Set("a", 1);
  // The map still knows "a" while the key list doesn't, which Delete, called by Set, notices.
  dictionary.keys.length = 0;
  expect(() => dictionary.Set("a", 2)).toThrow("Dictionary内部逻辑错误！");
});

test("a list refuses doubles unless told otherwise, and checks its indexes", () => {
  const list = new List<number>();
  expect([list.Push(1), list.Push(1), list.Unshift(0), list.Unshift(1), list.count]).toEqual([
    true,
    false,
    true,
    false,
    2,
  ]);
  expect([list.Get(0), list.Find(1), list.Find(7), list.FindIndex((item) => item > 0)]).toEqual([0, 1, -1, 1]);
  expect(() => list.Get(2)).toThrow("超出索引范围:2/2");
  expect(() => list.RemoveAt(2)).toThrow("删除索引超出范围！");
  expect(() => list.Remove(7)).toThrow("要删除的内容不在列表中！7");
  list.Remove(0);
  // Only 1 is left after the removal; RemoveAt takes it, and Pop and Shift then meet an empty
  // list.
  expect([list.RemoveAt(0), list.Pop(), list.Shift(), list.count]).toEqual([1, null, null, 0]);
  const free = new List<number>(false);
  expect([free.Push(1), free.Push(1), free.elements]).toEqual([true, true, [1, 1]]);
});

test("a queue uses the sequence that it was given, until it is cleared", () => {
  const data = [1, 2, 3];
  const queue = new Queue(data);
  queue.enqueue(4);
  // The dequeue runs first, so `data` has already lost its 1 when it is compared, and it shows the
  // 4 that was enqueued.
  expect([queue.dequeue(), queue.peek(), queue.size(), data]).toEqual([1, 2, 3, [2, 3, 4]]);
  // Clearing gives the queue a fresh array, so the caller's keeps its three items.
  queue.clear();
  expect([queue.dequeue(), queue.isEmpty(), data.length]).toEqual([undefined, true, 3]);
});

test("copies share nothing that can change, but for what the kind of copy leaves alone", () => {
  const source = { list: [{ id: 1n }], at: new Date(5), props: new Map([[1, { count: 2 }]]) };
  const [cloned, deep] = [clone(source), ObjectUtil.deepCopy(source)];
  expect([cloned, deep]).toEqual([source, source]);
  // The one difference between the two: clone shares a date, deepCopy makes a new one.
  expect([cloned.at === source.at, deep.at === source.at]).toEqual([true, false]);
  for (const copy of [cloned, deep]) {
    expect(copy.list[0]).not.toBe(source.list[0]);
    expect(copy.props.get(1)).not.toBe(source.props.get(1));
  }
});

test("a shuffle keeps every element", () => {
  const list = Array.from({ length: 50 }, (_, i) => i);
  const mixed = ArrayUtil.confound(list);
  // Chance could leave the order unchanged, but only once in 50! shuffles.
  expect(mixed).not.toEqual(list);
  // The sort changes `mixed` alone, since confound shuffled a copy.
  expect(mixed.sort((a, b) => a - b)).toEqual(list);
});
