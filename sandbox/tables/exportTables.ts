/*
 * Turns the rows of a world into the files of the client. The plain rows of each table first
 * become typed records, and then the references between records are looked up in the finished
 * tables. Both steps push what they find onto one shared list, and `onProblems` decides whether
 * that stops the export. The files are encoded only afterwards, from the same records, when `bin`
 * or `json` is first read. Which fields can refer to other rows is worked out once per record
 * class and kept for later exports.
 */
import { ByteBuf } from "../../src/config/ByteBuf.ts";
import { fromPlain, subtypeOf, toPlain } from "../../src/config/plain.ts";
import type { FamilyKind, FieldKind, RecordClass, Row } from "../../src/config/schema.ts";
import type { Table } from "../../src/config/Table.ts";
import { fileNameOf, tableOf } from "../../src/config/Tables.ts";
import { type TableName, tableRecords } from "../../src/config/tableRecords.ts";
import { writeRows } from "../../src/config/write.ts";
import type { Rows } from "./rows.ts";

/** What the client downloads: the 250 tables by file name, in both forms. */
export interface TableFiles {
  readonly bin: ReadonlyMap<string, Uint8Array>;
  readonly json: ReadonlyMap<string, readonly object[]>;
}

type Tables = ReadonlyMap<string, Table>;

const tableNames = Object.keys(tableRecords) as TableName[];

/** Makes the table files, or refuses with a list of all that is wrong in the rows. */
export function exportTables(rows: Rows, onProblems: (problems: readonly string[]) => void = refuse): TableFiles {
  const problems: string[] = [];
  // All tables are read before the first reference is followed, since a row may point into a table
  // that comes later.
  const tables: Tables = new Map(tableNames.map((name) => [name, readTable(name, rows, problems)]));
  for (const name of tableNames) {
    for (const record of tables.get(name)!.getDataList()) {
      for (const { place, target, key } of referencesIn(tableRecords[name], record, placeOf(name, record))) {
        // 0 stands for no reference. With `next: 3` in Tollgate 2 and no such row, this gives
        // "Tollgate 2.next: Tollgate 3 doesn't exist".
        if (key !== 0 && !tables.get(target)?.get(key)) problems.push(`${place}: ${target} ${key} doesn't exist`);
      }
    }
  }
  // The default throws. A handler that returns lets the export go on with the records that could
  // be read.
  if (problems.length > 0) onProblems(problems);

  /** Each form is made when it is asked for: few need both. */
  const each = <Form>(formOf: (rowClass: (typeof tableRecords)[TableName], records: readonly Row[]) => Form) =>
    new Map(tableNames.map((name) => [fileNameOf(name), formOf(tableRecords[name], tables.get(name)!.getDataList())]));
  let bin: TableFiles["bin"] | undefined;
  let json: TableFiles["json"] | undefined;
  return {
    get bin() {
      bin ??= each((rowClass, records) => {
        const buffer = new ByteBuf();
        writeRows(rowClass, records, buffer);
        return buffer.CopyData();
      });
      return bin;
    },
    get json() {
      json ??= each((rowClass, records) => records.map((record) => toPlain(rowClass, record)));
      return json;
    },
  };
}

function refuse(problems: readonly string[]): never {
  throw new Error(`The tables can't be exported:\n${problems.join("\n")}`);
}

function readTable(name: TableName, rows: Rows, problems: string[]): Table {
  const records: Row[] = [];
  for (const row of rows.of(name)) {
    try {
      records.push(fromPlain(tableRecords[name], row, placeOf(name, row)));
    } catch (error) {
      // A row that fails is left out of the table, so rows that refer to it are reported too.
      problems.push((error as Error).message);
    }
  }
  const table: Table = tableOf(name, records);
  const kept = new Set(table.getDataMap().values());
  for (const record of records) {
    // Compares records by identity: of two rows with id 1 the map holds one, and the other is
    // named here. A table whose map is empty has no keys to check.
    if (kept.size > 0 && !kept.has(record)) problems.push(`${placeOf(name, record)}: another row has this key`);
  }
  return table;
}

const placeOf = (name: string, row: object): string => `${name} ${(row as { id?: number }).id ?? ""}`.trim();

interface Reference {
  readonly place: string;
  readonly target: string;
  readonly key: number;
}

function* referencesIn(kind: FieldKind, value: unknown, place: string): Iterable<Reference> {
  if (value === null) return;
  if (!("form" in kind)) {
    yield* referencesOf(kind, value as Row, place);
    return;
  }
  const target = kind.target ?? kind.names;
  if (target !== undefined) {
    yield { place, target, key: value as number };
  } else if (kind.form === "family") {
    yield* referencesOf(subtypeOf(kind as FamilyKind, value as Row)[1], value as Row, place);
  } else if (kind.form === "optional") {
    yield* referencesIn(kind.of!, value, place);
  } else if (kind.form === "list" || kind.form === "map") {
    // `entries()` gives the position in a list but the key in a map, and that stands in the
    // brackets.
    for (const [i, element] of (value as unknown[] | Map<number, unknown>).entries()) {
      yield* referencesIn(kind.of!, element, `${place}[${i}]`);
    }
  }
}

function* referencesOf(rowClass: RecordClass, record: Row, place: string): Iterable<Reference> {
  const values = record as unknown as Readonly<Record<string, unknown>>;
  for (const [name, kind] of referringFields(rowClass)) yield* referencesIn(kind, values[name], `${place}.${name}`);
}

const referring = new Map<RecordClass, readonly [string, FieldKind][]>();

/** The fields that can hold a reference, itself or further down: few among a million values. */
function referringFields(rowClass: RecordClass): readonly [string, FieldKind][] {
  let fields = referring.get(rowClass);
  if (!fields) referring.set(rowClass, (fields = Object.entries(rowClass.fields).filter(([, kind]) => mayRefer(kind))));
  return fields;
}

function mayRefer(kind: FieldKind): boolean {
  if (!("form" in kind)) return referringFields(kind).length > 0;
  if (kind.target ?? kind.names) return true;
  // One subtype that can refer is enough here; `referencesIn` later picks the subtype of the
  // actual value.
  if (kind.form === "family") return Object.values((kind as FamilyKind).subtypes).some(mayRefer);
  return kind.of !== undefined && mayRefer(kind.of);
}
