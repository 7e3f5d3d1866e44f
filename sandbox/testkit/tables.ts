import { DataCache } from "../../src/config/DataCache.ts";
import { Tables } from "../../src/config/Tables.ts";
import type { TableName } from "../../src/config/tableRecords.ts";
import { exportTables } from "../tables/exportTables.ts";
import { exportSoundRows } from "../tables/index.ts";
import { type RowOf, Rows } from "../tables/rows.ts";

/** Gives the client tables with these rows alone. */
export async function useTables(rowsOf: { readonly [N in TableName]?: readonly RowOf<N>[] }): Promise<void> {
  const rows = new Rows();
  for (const [name, added] of Object.entries(rowsOf)) rows.add(name as TableName, added as readonly RowOf<TableName>[]);
  DataCache.tables = await load(exportTables(rows).json);
}

let world: Tables | undefined;

/** Gives the client the sandbox's tables. They are read once: rows that a test adds belong at the top of its file. */
export async function useWorldTables(): Promise<void> {
  DataCache.tables = world ??= await load(exportSoundRows().json);
}

async function load(files: ReadonlyMap<string, unknown>): Promise<Tables> {
  const tables = new Tables(async (fileName) => files.get(fileName));
  await tables.LoadAllAsync();
  return tables;
}
