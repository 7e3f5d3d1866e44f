import type { Message } from "./message.ts";

/**
 * Fields of messages as data: `mailId: int64(1)`, `props: map(6, int32, int32)`, `owner: one(7, () => BriefPlayerResult)`.
 * A message is named by a function, so declarations can stand in any order and any file.
 */
export interface Field<T> {
  readonly number: number;
  readonly label: Label;
  readonly kind: Kind;
  /** The kind of a map's keys. */
  readonly key?: ScalarKind;
  /** Only the compiler reads it: the type of the field's value. */
  readonly value?: T;
}

export type Label = "single" | "list" | "map";
export type ScalarKind = "int32" | "int64" | "bool" | "float" | "string" | "bytes";

export interface Scalar<T> {
  (number: number): Field<T>;
  readonly kind: ScalarKind;
}

/** The members of an enum by name. On the wire a member is its place in the order, from 0. */
export type Enum<Member extends string> = { readonly [Name in Member]: Name };

export type MessageReference = () => Message<Fields>;
export type Kind = ScalarKind | MessageReference | Enum<string>;
export type Fields = Readonly<Record<string, Field<unknown>>>;

type Declared = Scalar<unknown> | MessageReference | Enum<string>;
type ValueOf<K> =
  K extends Scalar<infer T>
    ? T
    : K extends () => Message<infer F>
      ? RecordOf<F>
      : K extends Enum<infer Member>
        ? Member
        : never;

/** A message in memory: every field may be absent. */
export type RecordOf<F> = { -readonly [Name in keyof F]?: F[Name] extends Field<infer T> ? T : never };

const scalar = <T>(kind: ScalarKind): Scalar<T> =>
  Object.assign((number: number): Field<T> => ({ number, label: "single", kind }), { kind });

export const int32 = scalar<number>("int32");
export const int64 = scalar<bigint>("int64");
export const bool = scalar<boolean>("bool");
export const float = scalar<number>("float");
export const string = scalar<string>("string");
export const bytes = scalar<Uint8Array>("bytes");

/** One message or one member of an enum. */
export const one = <K extends MessageReference | Enum<string>>(number: number, kind: K): Field<ValueOf<K>> => ({
  number,
  label: "single",
  kind,
});

export const list = <K extends Declared>(number: number, of: K): Field<ValueOf<K>[]> => ({
  number,
  label: "list",
  kind: kindOf(of),
});

export const map = <Key extends number | bigint | string, K extends Declared>(
  number: number,
  key: Scalar<Key>,
  of: K,
): Field<Map<Key, ValueOf<K>>> => ({ number, label: "map", key: key.kind, kind: kindOf(of) });

export function enumOf<Member extends string>(...members: Member[]): Enum<Member> {
  return Object.freeze(Object.fromEntries(members.map((member) => [member, member]))) as Enum<Member>;
}

const kindOf = (declared: Declared): Kind => ("kind" in declared ? (declared as Scalar<unknown>).kind : declared);
