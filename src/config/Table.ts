import type { ByteBuf } from "./ByteBuf.ts";
import type { RecordClass, Row, TableSet } from "./schema.ts";

/** The rows of one table. A repeated key stays in the list; the map holds its last row. */
export class Table<R extends Row = Row> {
  private readonly _dataList: R[];
  private _dataMap: Map<number, R> | undefined;

  constructor(
    private readonly rowClass: RecordClass,
    rows: R[],
    private readonly key: string | null = "id",
  ) {
    this._dataList = rows;
  }

  getDataList(): R[] {
    return this._dataList;
  }

  /** Made when it is first asked for: many tables are only ever read as a list. */
  getDataMap(): Map<number, R> {
    if (this._dataMap) return this._dataMap;
    const map = new Map<number, R>();
    if (this.key !== null)
      for (const row of this._dataList) map.set((row as unknown as Record<string, number>)[this.key]!, row);
    this._dataMap = map;
    return map;
  }

  /** Tables without a key are asked by position. */
  get(key: number): R | undefined {
    return this.key === null ? this._dataList[key] : this.getDataMap().get(key);
  }

  resolve(tables: TableSet): void {
    if (!this.rowClass.refers) return;
    for (const row of this._dataList) row.resolve(tables);
  }
}

/** Reads a table file: a count, then so many rows; what follows them is left alone. */
export function readRows<R extends Row>(rowClass: RecordClass, from: ByteBuf): R[] {
  const rows: R[] = [];
  for (let left = from.ReadInt(); left > 0; left--) rows.push(new rowClass(from) as R);
  return rows;
}
