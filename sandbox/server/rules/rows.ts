/*
 * Gives the rules their table rows, turned from the sandbox's written rows into the client's form.
 * Lists and lookups by id share one table per name, made at first use and kept in this module. A
 * missing row is a refusal from rowOf and globalParam, so a rule can use their result at once;
 * findRow leaves that case to its caller.
 */
import { fromPlain } from "../../../src/config/plain.ts";
import type { Row } from "../../../src/config/schema.ts";
import type { Table } from "../../../src/config/Table.ts";
import { tableOf } from "../../../src/config/Tables.ts";
import { type Records, type TableName, tableRecords } from "../../../src/config/tableRecords.ts";
import { world } from "../../tables/rows.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import { refuse } from "../game/Refusal.ts";

/** A row as the client reads it, with the defaults filled in. References are ids here: rules look them up themselves. */
export type TableRow<N extends TableName> = Readonly<Omit<Records[N], `${string}_ref` | "resolve">>;

const tables = new Map<TableName, Table>();

function table(name: TableName): Table {
  const written = world.of(name);
  const known = tables.get(name);
  // The number of rows is all that is compared: when a table grows from 10 to 12 rows, the next
  // lookup makes the whole of it anew.
  if (known?.getDataList().length === written.length) return known;
  const records = written.map((row, index) => fromPlain<Row>(tableRecords[name], row, `${name}[${index}]`));
  const made: Table = tableOf(name, records);
  tables.set(name, made);
  return made;
}

export const rowsOf = <N extends TableName>(name: N): readonly TableRow<N>[] =>
  table(name).getDataList() as unknown as TableRow<N>[];

export const findRow = <N extends TableName>(name: N, id: number): TableRow<N> | undefined =>
  table(name).get(id) as TableRow<N> | undefined;

/** Refuses the command when there is no such row. */
export const rowOf = <N extends TableName>(name: N, id: number, status: number = ErrorCode.notOpen): TableRow<N> =>
  findRow(name, id) ?? refuse(status);

export const globalParam = (): TableRow<"GlobalParam"> => rowsOf("GlobalParam")[0] ?? refuse(ErrorCode.notOpen);
