/*
 * Checks the message declarations as a whole by generating a sample for each and sending it
 * through encode and decode. The samples are built recursively from the declared fields, so a
 * newly exported message is covered without a new test. Further tests check names and field
 * numbers, defaults on empty input, and codec lookup.
 */
import { expect, test } from "vitest";
import type { Field, Fields, Kind } from "../schema/field.ts";
import type { Message } from "../schema/message.ts";
import { codecs } from "./codecs.ts";
import * as declarations from "./index.ts";

/**
 * Exports without a plan property, such as enums, are dropped here.
 */
const messages = Object.values(declarations).filter(
  (value): value is Message<Fields> => typeof value === "object" && "plan" in value,
);

/** Values at the edges of their kinds: ids beyond 2^53 and below 0, negative numbers, texts beyond ASCII. */
const samples = {
  int32: [-1, 2147483647],
  int64: [-(2n ** 63n), 9007199254740993n],
  bool: [false, true],
  float: [-0.5, 1e10],
  string: ["", "远征🙂"],
  bytes: [new Uint8Array(), new Uint8Array([0, 255])],
};

/**
 * A message kind yields a filled sample and an empty one; an enum yields its names. Depth grows by
 * one per nested message.
 */
function valuesOf(kind: Kind, depth: number): unknown[] {
  if (typeof kind === "string") return samples[kind];
  if (typeof kind === "function") return [sampleOf(kind(), depth + 1), {}];
  return Object.keys(kind);
}

/**
 * Map values are reused in turn: int32 keys with int64 values give -1 → -(2^63) and 2147483647 →
 * 9007199254740993. Single fields take just the first sample.
 */
function fieldValue({ label, kind, key }: Field<unknown>, depth: number): unknown {
  const values = valuesOf(kind, depth);
  if (label === "single") return values[0];
  if (label === "list") return values;
  return new Map(samples[key!].map((each, index) => [each, values[index % values.length]]));
}

/**
 * Levels 0 to 2 are filled and level 3 is empty, which ends the recursion even for messages that
 * contain themselves.
 */
const sampleOf = (message: Message<Fields>, depth = 0): object =>
  depth > 2
    ? {}
    : Object.fromEntries(Object.entries(message.fields).map(([name, field]) => [name, fieldValue(field, depth)]));

test("every message comes back from its own bytes", () => {
  // Guards against a filter that matches too little, since the loop would pass on an empty list.
  expect(messages.length).toBeGreaterThan(442);
  for (const message of messages) {
    const sample = sampleOf(message);
    expect(message.decode(message.encode(sample)), message.name).toEqual(sample);
  }
});

test("every message bears the name of its constant, and no field number twice", () => {
  for (const message of messages) {
    expect(declarations).toHaveProperty(message.name, message);
    const numbers = Object.values(message.fields).map(({ number }) => number);
    // A set drops repeats: numbers 1, 2, 2 give size 2 against length 3, and the test fails.
    expect(new Set(numbers).size, message.name).toBe(numbers.length);
  }
});

test("an envelope without zeros is a success, and a heartbeat when it has no command code", () => {
  expect(declarations.MyExternalMessage.decode(new Uint8Array())).toMatchObject({ cmdCode: 0, responseStatus: 0 });
});

test("codecs are found by the name of their message or enum", () => {
  expect(codecs.decodeMailPb(codecs.encodeMailPb({ mailId: 3n }))).toEqual({ mailId: 3n });
  expect(codecs.encodeActivityStatus("OPEN")).toBe(2);
  expect(codecs.decodeActivityStatus(2)).toBe("OPEN");
  // An unknown enum code decodes to undefined instead of throwing, so callers have to handle that
  // case.
  expect(codecs.decodeActivityStatus(9)).toBeUndefined();
});
