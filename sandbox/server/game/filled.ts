import type { Fields, ScalarKind } from "../../../src/net/schema/field.ts";

type Plain = number | bigint | string | boolean | Uint8Array | readonly unknown[] | ReadonlyMap<unknown, unknown>;

/** A message in which only nested messages may be absent. */
export type Filled<Message> = {
  [Name in keyof Message]-?: NonNullable<Message[Name]> extends Plain ? NonNullable<Message[Name]> : Message[Name];
};

const empty: Record<ScalarKind, () => unknown> = {
  int32: () => 0,
  int64: () => 0n,
  float: () => 0,
  bool: () => false,
  string: () => "",
  bytes: () => new Uint8Array(),
};

/** Gives what the sender left out the empty value of its kind. */
export function filled(fields: Fields, message: object): object {
  const values: Record<string, unknown> = { ...message };
  for (const [name, { label, kind }] of Object.entries(fields)) {
    if (values[name] !== undefined) continue;
    if (label === "list") values[name] = [];
    else if (label === "map") values[name] = new Map();
    else if (typeof kind === "string") values[name] = empty[kind]();
    else if (typeof kind === "object") values[name] = Object.keys(kind)[0];
  }
  return values;
}

/** The opposite: leaves out every single value that is empty, as some peers do. The first member of an enum is a 0 too. */
export function withoutZeros(fields: Fields, message: object): object {
  const kept: Record<string, unknown> = {};
  for (const [name, { kind }] of Object.entries(fields)) {
    const value = (message as Record<string, unknown>)[name];
    const isZero = typeof kind === "object" && value === Object.keys(kind)[0];
    if (!value || (value as Uint8Array).length === 0 || isZero) continue;
    const bare = (part: unknown) => (typeof kind === "function" ? withoutZeros(kind().fields, part as object) : part);
    if (value instanceof Map) kept[name] = new Map([...value].map(([key, entry]) => [key, bare(entry)]));
    else kept[name] = Array.isArray(value) ? value.map(bare) : bare(value);
  }
  return kept;
}
