/*
 * Builds one flat table of encode and decode functions from whatever the index module exports.
 * Types are worked out from the same exports, so a newly exported message or enum gains its pair
 * without an edit here. Messages turn records into bytes and back; enums turn member names into
 * numbers and back.
 */
import type { Enum, Fields } from "../schema/field.ts";
import type { Message, TypeOf } from "../schema/message.ts";
import * as declarations from "./index.ts";

type Declarations = typeof declarations;
/**
 * Maps each message export to its own name and the rest to never, then indexes by all keys; never
 * vanishes from the union, leaving the message names.
 */
type MessageName = {
  [Name in keyof Declarations]: Declarations[Name] extends Message<Fields> ? Name : never;
}[keyof Declarations];
/**
 * Whatever is not a message counts as an enum, so the index module should export no other kind of
 * value.
 */
type EnumName = Exclude<keyof Declarations, MessageName>;

type Codecs = {
  readonly [Name in MessageName as `encode${Name}`]: (record: TypeOf<Declarations[Name]>) => Uint8Array;
} & {
  readonly [Name in MessageName as `decode${Name}`]: Declarations[Name]["decode"];
} & { readonly [Name in EnumName as `encode${Name}`]: (member: keyof Declarations[Name]) => number } & {
  /** Nothing for a number without a member. */
  readonly [Name in EnumName as `decode${Name}`]: (number: number) => keyof Declarations[Name] | undefined;
};

function codecOf(declared: Message<Fields> | Enum<string>): [encode: unknown, decode: unknown] {
  // The presence of plan is what marks a message at runtime, so no enum may have a member of that
  // name.
  if ("plan" in declared) {
    const message = declared as Message<Fields>;
    // The arrows call encode and decode on the message itself, so they keep their this when a
    // caller takes the function out of the table.
    return [(record: object) => message.encode(record), (bytes: Uint8Array) => message.decode(bytes)];
  }
  // Positions serve as wire numbers, which relies on Object.keys keeping the order of declaration.
  // Names that look like whole numbers would be moved to the front and break it.
  const members = Object.keys(declared);
  // For ActivityStatus, "END" encodes to 3 and 2 decodes to "OPEN". An unknown name gives -1 and a
  // number past the end gives undefined; neither throws.
  return [(member: string) => members.indexOf(member), (number: number) => members[number]];
}

/** The codecs by name, as the protocol calls them: `codecs.encodeMailPb(mail)`, `codecs.decodeActivityStatus(2)`. */
export const codecs = Object.fromEntries(
  Object.entries(declarations).flatMap(([name, declared]) => {
    const [encode, decode] = codecOf(declared);
    return [
      [`encode${name}`, encode],
      [`decode${name}`, decode],
    ];
  }),
) as unknown as Codecs;
