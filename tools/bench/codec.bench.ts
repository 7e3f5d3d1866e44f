/*
 * Times our message codec against two others on three messages, once all have been shown to agree.
 * Our encoder makes the bytes, each package reads them into its own kind of value, and that value
 * is what it writes later, so no figure includes a conversion. The checks come before the timing
 * and throw, so a codec that gives another result ends the run before its message is timed.
 */
import { isDeepStrictEqual } from "node:util";
import { fromBinary, toBinary } from "@bufbuild/protobuf";
import { PbfReader, PbfWriter } from "pbf";
import { MyExternalMessage, PartnerInfoResult, PlayerInfoResult } from "../../src/net/messages/index.ts";
import type { Fields } from "../../src/net/schema/field.ts";
import type { Message } from "../../src/net/schema/message.ts";
import { pbfCodec, protobufSchema } from "./codec/schemas.ts";
import { heartbeat, login, partners } from "./codec/values.ts";
import { compare } from "./measure.ts";

/** The message codec against two public packages, one that reads schemas at run time as ours does, one that compiles them. */
export default function bench(): void {
  compareCodecs("heartbeat", MyExternalMessage, heartbeat);
  compareCodecs("50 partners", PartnerInfoResult, partners);
  compareCodecs("login snapshot", PlayerInfoResult, login);
}

function compareCodecs(title: string, message: Message<Fields>, value: object): void {
  const pbf = pbfCodec(message);
  const [read, write] = [pbf[`read${message.name}`]!, pbf[`write${message.name}`]!];
  const schema = protobufSchema(message);

  const bytes = message.encode(value);
  const pbfValue = read(new PbfReader(bytes));
  const protobufValue = fromBinary(schema, bytes);
  const writer = new PbfWriter();
  // One writer serves all runs. finish() answers with a view into its buffer, so a result holds
  // only until the next write; the check below decodes it before that.
  const writeWithPbf = (): Uint8Array => {
    // Else it would make a new buffer as soon as one message is longer than the last.
    writer.length = writer.buf.length;
    write(pbfValue, writer);
    return writer.finish();
  };

  check(`${title}: our reading`, plain(message.decode(bytes)), plain(value));
  check(`${title}: pbf's reading`, plain(pbfValue), plain(value));
  check(`${title}: protobuf's reading`, plain(protobufValue), plain(value));
  // Their bytes are decoded before the comparison, because two valid encodings may differ, for
  // instance in the order of fields.
  for (const theirs of [writeWithPbf(), toBinary(schema, protobufValue)])
    check(`${title}: their writing`, plain(message.decode(theirs)), plain(value));

  compare({
    title: `${title}, ${bytes.length} bytes: encode`,
    ours: { name: "ours", run: () => message.encode(value) },
    others: [
      { name: "@bufbuild/protobuf", run: () => toBinary(schema, protobufValue) },
      { name: "pbf", run: writeWithPbf },
    ],
  });
  compare({
    title: `${title}, ${bytes.length} bytes: decode`,
    ours: { name: "ours", run: () => message.decode(bytes) },
    others: [
      { name: "@bufbuild/protobuf", run: () => fromBinary(schema, bytes) },
      { name: "pbf", run: () => read(new PbfReader(bytes)) },
    ],
  });
}

function check(what: string, actual: unknown, expected: unknown): void {
  if (!isDeepStrictEqual(actual, expected)) throw new Error(`${what} gives another result`);
}

/** One form for what the packages hold differently: maps as objects, ids as numbers, and what is absent or empty not at all. */
function plain(value: unknown): unknown {
  // Exact only up to 2^53, which the ids of the benchmark's values stay below.
  if (typeof value === "bigint") return Number(value);
  if (value instanceof Map) return plain(Object.fromEntries(value));
  if (value instanceof Uint8Array) return [...value];
  if (Array.isArray(value)) return value.map(plain);
  if (typeof value !== "object" || value === null) return value;
  const entries = Object.entries(value).map(([name, content]) => [name, plain(content)] as const);
  return Object.fromEntries(entries.filter(([name, content]) => !name.startsWith("$") && !isEmpty(content)));
}

/**
 * Object.keys works for arrays too, so [] counts as empty like {}, next to 0, "" and false.
 */
const isEmpty = (content: unknown): boolean =>
  !content || (typeof content === "object" && Object.keys(content).length === 0);
