import { BaseModel } from "../../../game/kit.ts";
import type { HomeMiningOperateResult, HomeMiningResult, HomeMiningRowDto } from "../../../net/messages/index.ts";
import { bombRange, cellsAt, drillRange, dugArea, neighbours, type Shaft } from "./ground.ts";
import { assignRoomPieces, MiningItemData } from "./MiningItemData.ts";

/** The rows that the server has told of. Only those from `beginRow` to `endRow` show. */
export class MiningGrid extends BaseModel implements Shaft {
  itemDatas: MiningItemData[][] = [];
  beginRow = 0;
  endRow = 0;
  endRowDepth = 0;
  connCols: readonly number[] = [];
  allConn: ReadonlySet<MiningItemData> = new Set();
  private lastCellId = 0;

  /** In metres, as the player is told. */
  get depth(): number {
    return this.endRowDepth - 1;
  }

  findScreenItemData(): MiningItemData[][] {
    return this.itemDatas.slice(this.beginRow, this.endRow + 1);
  }

  findItemDataByRowAndCol(row: number, col: number): MiningItemData | undefined {
    return this.itemDatas[row]?.[col];
  }

  getIsInScreen(cell: MiningItemData): boolean {
    const { row, col } = cell;
    return row >= this.beginRow && row <= this.endRow && this.findItemDataByRowAndCol(row, col) === cell;
  }

  findBombItemDatas(row: number, col: number): MiningItemData[] {
    return cellsAt(this.itemDatas, bombRange(row, col));
  }

  /** After an answer that has moved the window, the drill ends where the window did before. */
  findDrillItemDatas(col: number, rowsMoved = 0): MiningItemData[] {
    return cellsAt(this.itemDatas, drillRange(col, this.endRow - rowsMoved));
  }

  checkAllConnItemData(): void {
    this.allConn = dugArea(this.itemDatas, this, (cell) => cell.isOpen);
  }

  /** What lies beside the dug area is lit, and within reach. */
  checkLightByItemData({ row, col }: MiningItemData): boolean {
    return cellsAt(this.itemDatas, neighbours(this, [row, col])).some((cell) => this.allConn.has(cell));
  }

  protected loadRows(mine: HomeMiningResult): void {
    this.itemDatas = [];
    this.takeWindow(mine);
    this.append(mine.data ?? []);
    this.checkAllConnItemData();
  }

  /** As many rows go at the top as come at the bottom. Those are renumbered too: their views are still to leave. */
  protected shiftRows(result: HomeMiningOperateResult): void {
    const { appendData = [] } = result;
    this.takeWindow(result);
    for (const cell of this.itemDatas.flat()) cell.row -= appendData.length;
    this.itemDatas.splice(0, appendData.length);
    this.append(appendData);
  }

  private takeWindow({ beginRow = 0, endRow = 0, endRowDepth = 0, connCols = [] }: HomeMiningOperateResult): void {
    Object.assign(this, { beginRow, endRow, endRowDepth, connCols });
  }

  private append(batch: readonly HomeMiningRowDto[]): void {
    const first = this.itemDatas.length;
    const rows = batch.map(({ rowData = [] }, index) =>
      rowData.map(({ id: cfgId = 0, digCount = 0 }, col) =>
        Object.assign(new MiningItemData(++this.lastCellId, this), { cfgId, digCount, row: first + index, col }),
      ),
    );
    assignRoomPieces(rows);
    this.itemDatas.push(...rows);
  }
}
