import type { ByteBuf } from "./ByteBuf.ts";
import type { RecordClass, Row } from "./schema.ts";
import type { Tables } from "./Tables.ts";

/** The rows of one table. A repeated key stays in the list; the map holds its last row. */
export class Table<R extends Row = Row> {
  private readonly _dataList: R[];
  private readonly _dataMap = new Map<number, R>();

  constructor(
    private readonly rowClass: RecordClass,
    rows: R[],
    private readonly key: string | null = "id",
  ) {
    this._dataList = rows;
    if (key === null) return;
    for (const row of rows) this._dataMap.set((row as unknown as Record<string, number>)[key]!, row);
  }

  getDataList(): R[] {
    return this._dataList;
  }

  getDataMap(): Map<number, R> {
    return this._dataMap;
  }

  /** Tables without a key are asked by position. */
  get(key: number): R | undefined {
    return this.key === null ? this._dataList[key] : this._dataMap.get(key);
  }

  resolve(tables: Tables): void {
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
