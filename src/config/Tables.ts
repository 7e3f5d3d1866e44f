import { output } from "../engine/base/console.ts";
import { ByteBuf } from "./ByteBuf.ts";
import { fromPlain } from "./plain.ts";
import type { Row } from "./schema.ts";
import { readRows, Table } from "./Table.ts";
import { type Records, type TableName, tableRecords } from "./tableRecords.ts";

/** A `ByteBuf` over a table's binary file, or the parsed document of its JSON file. */
export type TableLoader = (fileName: string) => Promise<unknown>;

/** `TbTollgate` and its 249 sisters. Before its table has loaded a getter gives nothing; only start-up has to ask. */
type Getters = { readonly [N in TableName as `Tb${N}`]: Table<Records[N]> };

const tableNames = Object.keys(tableRecords) as TableName[];
export const fileNameOf = (name: TableName): string => `tb${name.toLowerCase()}`;
const tableOfFile = new Map(tableNames.map((name) => [fileNameOf(name), name]));

/** Tables with one row of settings have a key of their own; two are plain lists, asked by position. */
const keys: { readonly [N in TableName]?: string | null } = {
  GlobalParam: "defaultMapKey",
  CrossParkGlobal: "defaultMapKey",
  ArtifactStoneGrade: null,
  ArtifactSuit: null,
};

export const tableOf = <N extends TableName>(name: N, rows: Row[]): Table<Records[N]> =>
  new Table(tableRecords[name], rows as unknown as (Records[N] & Row)[], keys[name]) as Table<Records[N]>;

export interface Tables extends Getters {}

/** All config tables. A table that can't be read is named in the log and keeps its old rows, or stands empty. */
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: the getters are defined below
export class Tables {
  readonly tbNames: readonly string[] = tableNames.map(fileNameOf);
  private readonly loaded = new Map<string, Table>();
  private readonly failed = new Set<string>();
  private resolved = false;

  constructor(private readonly loader: TableLoader) {}

  /**
   * Loads one table; `onDone` runs once, whatever comes of it, before the promise is fulfilled. On demand, a table that is
   * there is left alone: its rows may be in use in the middle of a battle.
   */
  async LoadAsync(fileName: string, onDemand = false, onDone?: () => void): Promise<void> {
    const name = tableOfFile.get(fileName);
    if (!name) output.error(`不存在配置表 [${fileName}]`);
    else if (!onDemand || !this.loaded.has(name) || this.failed.has(name)) {
      await this.read(name, fileName);
      if (onDemand && this.resolved) this.ResolveTables();
    }
    onDone?.();
  }

  private async read(name: TableName, fileName: string): Promise<void> {
    try {
      const source = await this.loader(fileName);
      this.loaded.set(name, tableOf(name, rowsFrom(name, source)));
      this.failed.delete(name);
    } catch (error) {
      output.error(`配置表读取失败 [${fileName}]`, error);
      this.failed.add(name);
      if (!this.loaded.has(name)) this.loaded.set(name, tableOf(name, []));
    }
  }

  /** Whether the last load of that file came to nothing. */
  hasFailed(fileName: string): boolean {
    return this.failed.has(tableOfFile.get(fileName) ?? "");
  }

  async LoadAllAsync(): Promise<void> {
    await Promise.all(this.tbNames.map((fileName) => this.LoadAsync(fileName)));
    this.ResolveTables();
  }

  /** Looks up every reference between the loaded tables. From then on, tables loaded on demand come resolved. */
  ResolveTables(): void {
    for (const name of tableNames) this.loaded.get(name)?.resolve(this);
    this.resolved = true;
  }

  table(name: string): Table | undefined {
    return this.loaded.get(name);
  }
}

for (const name of tableNames) {
  Object.defineProperty(Tables.prototype, `Tb${name}`, {
    get(this: Tables) {
      return this.table(name);
    },
  });
}

function rowsFrom(name: TableName, source: unknown): Row[] {
  const rowClass = tableRecords[name];
  if (source instanceof ByteBuf) return readRows(rowClass, source);
  if (!Array.isArray(source)) throw new Error("no list of rows");
  return source.map((row, i) => fromPlain(rowClass, row, `${name}[${i}]`));
}
