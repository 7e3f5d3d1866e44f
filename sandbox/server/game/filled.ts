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

/** The opposite: leaves out every single value that is empty, as some peers do. */
export function withoutZeros(value: unknown): unknown {
  if (value instanceof Map) return new Map([...value].map(([key, entry]) => [key, withoutZeros(entry)]));
  if (Array.isArray(value)) return value.map(withoutZeros);
  if (typeof value !== "object" || value === null || value instanceof Uint8Array) return value;
  const kept = Object.entries(value).filter(([, part]) => part && (part as Uint8Array).length !== 0);
  return Object.fromEntries(kept.map(([name, part]) => [name, withoutZeros(part)]));
}
