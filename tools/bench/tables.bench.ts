import { ByteBuf } from "../../src/config/ByteBuf.ts";
import { fromPlain, toPlain } from "../../src/config/plain.ts";
import type { FamilyKind, FieldKind, MapKind } from "../../src/config/schema.ts";
import { readRows, type Table } from "../../src/config/Table.ts";
import { tableOf } from "../../src/config/Tables.ts";
import { type TableName, tableRecords } from "../../src/config/tableRecords.ts";
import { writeRows } from "../../src/config/write.ts";
import { compare } from "./measure.ts";

const names = Object.keys(tableRecords) as TableName[];

const ROWS = 200;
const FIRST_TEXT = 900_000_000;

let seed = 1;
const below = (limit: number): number => {
  seed = (Math.imul(seed, 48271) >>> 0) % 0x7fffffff;
  return seed % limit;
};

/** Values such as tables hold: mostly small numbers and ids, short paths, some texts. */
function someValue(kind: FieldKind): unknown {
  if (!("form" in kind)) {
    return Object.fromEntries(Object.entries(kind.fields).map(([name, field]) => [name, someValue(field)]));
  }
  switch (kind.form) {
    case "int":
      if (kind.target === "Language") return FIRST_TEXT + below(ROWS);
      return kind.target || below(4) > 0 ? below(ROWS) : below(1_000_000);
    case "long":
      return below(1_000_000) * below(1_000);
    case "float":
      return below(1_000) / 8;
    case "bool":
      return below(2) === 0;
    case "string":
      return below(3) === 0 ? "" : `icon/prop_${below(500)}`;
    case "optional":
      return below(2) === 0 ? null : someValue(kind.of!);
    case "list":
      return Array.from({ length: below(4) }, () => someValue(kind.of!));
    case "map":
      return Array.from({ length: below(4) }, (_, i) => [i, someValue((kind as MapKind<FieldKind>).of!)]);
    case "family": {
      const subtypes = Object.entries((kind as FamilyKind).subtypes);
      if (subtypes.length === 0) return undefined;
      const [$type, subtype] = subtypes[below(subtypes.length)]!;
      return { $type, ...(someValue(subtype) as object) };
    }
  }
}

function rowsOf(name: TableName): object[] {
  return Array.from({ length: ROWS }, (_, i) => {
    if (name !== "Language") return { ...(someValue(tableRecords[name]) as object), id: i };
    return {
      id: FIRST_TEXT + i,
      cn: `第${i}关的小勇士`,
      tc: `第${i}關的小勇士`,
      en: `The little heroes of stage ${i}`,
    };
  });
}

export default function benchTables(): void {
  const files = names.map((name) => {
    const records = rowsOf(name).map((row) => fromPlain(tableRecords[name], row, name));
    const buffer = new ByteBuf();
    writeRows(tableRecords[name], records, buffer);
    const json = JSON.stringify(records.map((record) => toPlain(tableRecords[name], record)));
    return { name, bytes: buffer.CopyData(), json, jsonBytes: new TextEncoder().encode(json) };
  });
  const size = (of: (file: (typeof files)[number]) => Uint8Array): string =>
    `${(files.reduce((sum, file) => sum + of(file).length, 0) / 2 ** 20).toFixed(1)} MiB`;
  const decoder = new TextDecoder();

  compare({
    title: `Config tables: ${files.length} files, ${files.length * ROWS} rows`,
    ours: {
      name: `ours, ${size((file) => file.bytes)}`,
      run() {
        const tables = new Map<string, Table>();
        for (const { name, bytes } of files) {
          tables.set(name, tableOf(name, readRows(tableRecords[name], new ByteBuf(bytes))));
        }
        const set = { table: (name: string) => tables.get(name) };
        for (const table of tables.values()) table.resolve(set);
        return tables;
      },
    },
    others: [
      {
        name: `JSON files, ${size((file) => file.jsonBytes)}`,
        run: () => files.map((file) => JSON.parse(decoder.decode(file.jsonBytes))),
      },
      { name: "JSON.parse alone", run: () => files.map((file) => JSON.parse(file.json)) },
    ],
  });
}
