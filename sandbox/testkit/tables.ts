import { DataCache } from "../../src/config/DataCache.ts";
import { Tables } from "../../src/config/Tables.ts";
import type { TableName } from "../../src/config/tableRecords.ts";
import { exportTables } from "../tables/exportTables.ts";
import { type RowOf, Rows } from "../tables/rows.ts";

/** Gives the client tables with these rows alone. */
export async function useTables(rowsOf: { readonly [N in TableName]?: readonly RowOf<N>[] }): Promise<void> {
  const rows = new Rows();
  for (const [name, added] of Object.entries(rowsOf)) rows.add(name as TableName, added as readonly RowOf<TableName>[]);
  const files = exportTables(rows).json;
  DataCache.tables = new Tables(async (fileName) => files.get(fileName));
  await DataCache.tables.LoadAllAsync();
}
