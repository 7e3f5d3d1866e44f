import type { HomeMining } from "../../../config/records/home.ts";
import { DataCache, ResHelper } from "../../../game/kit.ts";
import { CellKind, type Ground, isRoomKind, type Shaft } from "./ground.ts";

export const CELL_SIZE = 116;

/** Which part of a secret room's walls a cell shows. The right ends are the left ones, mirrored. */
export enum RoomPiece {
  none,
  upperLeft,
  upperMiddle,
  upperRight,
  lowerLeft,
  lowerMiddle,
  lowerRight,
}
const WALL_SUFFIXES = ["", "_1", "_3", "_1", "_2", "_4", "_2"];

/** The middle of a cell in the grid's node, by its row from the top of the window. */
export const cellPosition = (row: number, col: number) => ({ x: CELL_SIZE * col - 293, y: 410 - CELL_SIZE * row });

export class MiningItemData implements Ground {
  cfgId = 0;
  digCount = 0;
  /** Among the stored rows; negative once the row has been dropped from them. */
  row = 0;
  col = 0;
  adytumType = RoomPiece.none;

  constructor(
    readonly id: number,
    private readonly shaft: Shaft,
  ) {}

  get cfg(): HomeMining | undefined {
    return DataCache.tables.TbHomeMining.get(this.cfgId);
  }
  get isEmpty(): boolean {
    return this.cfgId <= CellKind.EMPTY;
  }
  get isAdytum(): boolean {
    return this.adytumType !== RoomPiece.none;
  }
  get isFossilInAdytum(): boolean {
    return this.cfgId === CellKind.ROOM_FOSSIL;
  }
  /** One can stand here, also in a room that is still sealed. */
  get isOpen(): boolean {
    return this.isEmpty || this.isAdytum;
  }
  get borderePath(): string | undefined {
    const border = this.cfg?.border;
    return border && ResHelper.getHomeMiningIconPath(border + WALL_SUFFIXES[this.adytumType]);
  }
  get iconPath(): string | undefined {
    const icon = this.cfg?.icon;
    return icon && ResHelper.getHomeMiningIconPath(icon);
  }
  get position(): { x: number; y: number } {
    return cellPosition(this.row - this.shaft.beginRow, this.col);
  }
}

/** Rows that arrive together hold one room at most, two rows high. One of two columns has no right ends. */
export function assignRoomPieces(rows: readonly (readonly MiningItemData[])[]): void {
  const floors = rows.map((row) => row.filter(({ cfg }) => isRoomKind(cfg))).filter((floor) => floor.length > 0);
  for (const [index, floor] of floors.entries()) {
    const left = index === 0 ? RoomPiece.upperLeft : RoomPiece.lowerLeft;
    for (const [nth, cell] of floor.entries())
      cell.adytumType = left + (nth >= 2 && nth === floor.length - 1 ? 2 : Math.min(nth, 1));
  }
}
