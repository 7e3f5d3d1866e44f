import type { ByteBuf } from "./ByteBuf.ts";
import { KeyIndex } from "./KeyIndex.ts";
import type { RecordClass, Row, TableSet } from "./schema.ts";

/** The rows of one table. A repeated key stays in the list; asking for it gives the last row. */
export class Table<R extends Row = Row> {
  private index: KeyIndex | undefined;
  private map: Map<number, R> | undefined;

  constructor(
    private readonly rowClass: RecordClass,
    private readonly _dataList: R[],
    private readonly key: string | null = "id",
  ) {}

  getDataList(): R[] {
    return this._dataList;
  }

  getDataMap(): Map<number, R> {
    this.map ??= new Map(this.key === null ? [] : this._dataList.map((row) => [this.keyOf(row), row]));
    return this.map;
  }

  /** Tables without a key are asked by position. */
  get(key: number): R | undefined {
    if (this.key === null) return this._dataList[key];
    this.index ??= this.makeIndex();
    const position = this.index.positionOf(key);
    return position < 0 ? undefined : this._dataList[position];
  }

  private makeIndex(): KeyIndex {
    const keys = new Int32Array(this._dataList.length);
    for (let i = 0; i < keys.length; i++) keys[i] = this.keyOf(this._dataList[i]!);
    return new KeyIndex(keys);
  }

  private keyOf(row: R): number {
    return (row as unknown as Record<string, number>)[this.key!]!;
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
