import { create, createFileRegistry, type DescMessage } from "@bufbuild/protobuf";
import {
  type DescriptorProto,
  DescriptorProtoSchema,
  FieldDescriptorProtoSchema,
  FileDescriptorProtoSchema,
  FieldDescriptorProto_Label as Label,
  FieldDescriptorProto_Type as Type,
} from "@bufbuild/protobuf/wkt";
import { compile } from "pbf/compile";
import type { Field, Fields, Kind } from "../../../src/net/schema/field.ts";
import type { Message } from "../../../src/net/schema/message.ts";

// The other packages get their schemas from our declarations, so all read and write the same messages. Both declare
// explicit presence, as ours has: what is there is written, zeros too.

type AnyMessage = Message<Fields>;

/** The message and all that it holds. */
function reached(root: AnyMessage, found = new Set<AnyMessage>()): Set<AnyMessage> {
  // The set is the result and also the stop: a message that refers back to itself or to an earlier
  // one ends the recursion here.
  if (found.has(root)) return found;
  found.add(root);
  for (const { kind } of Object.values(root.fields)) if (typeof kind === "function") reached(kind(), found);
  return found;
}

/**
 * A kind is a scalar's name, or a function that answers with a message. Anything else throws, so
 * an enum can't slip into a schema unnoticed.
 */
const typeName = (kind: Kind): string => {
  if (typeof kind === "string") return kind;
  if (typeof kind === "function") return kind().name;
  throw new Error("The messages of the benchmark have no enums");
};

export type PbfCodec = Record<string, (...args: unknown[]) => unknown>;

export function pbfCodec(root: AnyMessage): PbfCodec {
  // A map from int32 to int64 becomes type "map" with { from: "int32", to: "int64" }. Proto2 packs
  // a list only where the option says so.
  const messages = [...reached(root)].map(({ name, fields }) => ({
    name,
    fields: Object.entries(fields).map(([fieldName, { number, label, kind, key }]) => ({
      name: fieldName,
      tag: number,
      type: label === "map" ? "map" : typeName(kind),
      map: label === "map" ? { from: key!, to: typeName(kind) } : null,
      repeated: label === "list",
      options: label === "list" && typeof kind === "string" ? { packed: "true" } : {},
    })),
  }));
  return compile({ syntax: 2, messages, enums: [] }) as PbfCodec;
}

const types: Record<string, Type> = {
  int32: Type.INT32,
  int64: Type.INT64,
  bool: Type.BOOL,
  float: Type.FLOAT,
  string: Type.STRING,
  bytes: Type.BYTES,
};

/**
 * The leading dot marks a full name, which is the bare message name because the file has no
 * package. Lists of numbers ask for packing, while strings can't be packed.
 */
function fieldDescriptor(name: string, number: number, kind: Kind, label: Label) {
  const scalar = typeof kind === "string";
  return create(FieldDescriptorProtoSchema, {
    name,
    jsonName: name,
    number,
    label,
    type: scalar ? types[kind]! : Type.MESSAGE,
    ...(!scalar && { typeName: `.${typeName(kind)}` }),
    ...(scalar && label === Label.REPEATED && kind !== "string" && { options: { packed: true } }),
  });
}

/**
 * On the wire a map is a list of small messages with the key as field 1 and the value as field 2.
 * The option mapEntry makes the package read them as a map again.
 */
function mapEntry(name: string, { key, kind }: Field<unknown>): DescriptorProto {
  return create(DescriptorProtoSchema, {
    name,
    field: [fieldDescriptor("key", 1, key!, Label.OPTIONAL), fieldDescriptor("value", 2, kind, Label.OPTIONAL)],
    options: { mapEntry: true },
  });
}

export function protobufSchema(root: AnyMessage): DescMessage {
  const messageType = [...reached(root)].map(({ name, fields }) => {
    const nestedType: DescriptorProto[] = [];
    const field = Object.entries(fields).map(([fieldName, declared]) => {
      const { number, label, kind } = declared;
      if (label !== "map")
        return fieldDescriptor(fieldName, number, kind, label === "list" ? Label.REPEATED : Label.OPTIONAL);
      // Named as protoc would name it: the field planMap gets the entry PlanMapEntry, nested in
      // its message. Pushing it here fills nestedType before the message is created below.
      const entry = `${fieldName.charAt(0).toUpperCase()}${fieldName.slice(1)}Entry`;
      nestedType.push(mapEntry(entry, declared));
      return create(FieldDescriptorProtoSchema, {
        name: fieldName,
        jsonName: fieldName,
        number,
        label: Label.REPEATED,
        type: Type.MESSAGE,
        typeName: `.${name}.${entry}`,
      });
    });
    return create(DescriptorProtoSchema, { name, field, nestedType });
  });
  const file = create(FileDescriptorProtoSchema, { name: "bench.proto", syntax: "proto2", messageType });
  // All messages are in this one file, so the resolver for imports has nothing to answer.
  return createFileRegistry(file, () => undefined).getMessage(root.name)!;
}
