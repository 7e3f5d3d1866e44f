/**
 * The rules of the mine's grid. An answer doesn't say which cells have changed: client and server each work that out, and
 * have to come to the same result.
 */
import type { HomeMining } from "../../../config/records/home.ts";

export const COLUMNS = 6;
export const VISIBLE_ROWS = 8;
export const DIG_TOOL = 17;
export const BASE_DIG_LIMIT = 60;
export const LEAST_TOOLS_FOR_AUTO = 20;
/** From here on auto-dig needs no card. */
export const AUTO_DEPTH = 10_000;

/** The kinds of cell that mean something to the client; the table has more. */
export const CellKind = { EMPTY: 1, OPEN_ROOM: 2, ROOM_FOSSIL: 3, ROCK: 5 } as const;

export enum AutoMode {
  direct = 1,
  optimal,
}

export interface Ground {
  cfgId: number;
  digCount: number;
}
type KindRow = Pick<HomeMining, "digCount" | "border"> | undefined;

export type Place = readonly [row: number, col: number];

/** The rows that show, both included, and the columns of the first one at which the dug area comes in from above. */
export interface Shaft {
  readonly beginRow: number;
  readonly endRow: number;
  readonly connCols: readonly number[];
}

/** `speed` is the research's bonus, in ten-thousandths. */
export const recoverySeconds = (speed: number): number => Math.ceil(600 / (1 + speed / 10_000));

export const isRoomKind = (kind: KindRow): boolean => kind?.border === "icon_adytum";

/** One stroke of the dig tool. True when it was the last. */
export function strike(cell: Ground, kind: KindRow): boolean {
  if (++cell.digCount < (kind?.digCount ?? 0)) return false;
  smash(cell, kind);
  if (cell.cfgId === CellKind.OPEN_ROOM) cell.digCount = 0;
  return true;
}

/** What a bomb or a drill does to a cell. True when there was something to break. */
export function smash(cell: Ground, kind: KindRow): boolean {
  const needed = kind?.digCount ?? 0;
  const wasWhole = cell.cfgId > CellKind.OPEN_ROOM;
  cell.digCount = needed;
  cell.cfgId = isRoomKind(kind) || cell.cfgId === CellKind.ROOM_FOSSIL ? CellKind.OPEN_ROOM : CellKind.EMPTY;
  return wasWhole;
}

/** The thirteen places within two steps, the lowest first. Some may lie outside the grid. */
export const bombRange = (row: number, col: number): Place[] =>
  [2, 1, 0, -1, -2].flatMap((down) => {
    const reach = 2 - Math.abs(down);
    return Array.from({ length: 2 * reach + 1 }, (_, index): Place => [row + down, col - reach + index]);
  });

/** The column from the first stored row down, and both neighbours of its lowest cell. */
export const drillRange = (col: number, bottom: number): Place[] => [
  ...Array.from({ length: bottom + 1 }, (_, row): Place => [row, col]),
  [bottom, col - 1],
  [bottom, col + 1],
];

export const cellsAt = <C>(rows: readonly (readonly C[])[], places: readonly Place[]): C[] =>
  places.flatMap(([row, col]) => rows[row]?.[col] ?? []);

/** The places beside this one that show. */
export function neighbours({ beginRow, endRow }: Shaft, [row, col]: Place): Place[] {
  const around: Place[] = [
    [row - 1, col],
    [row, col - 1],
    [row, col + 1],
    [row + 1, col],
  ];
  return around.filter(([down, across]) => down >= beginRow && down <= endRow && across >= 0 && across < COLUMNS);
}

/** The open cells that can be walked to from the shaft's top. */
export function dugArea<C>(rows: readonly (readonly C[])[], shaft: Shaft, isOpen: (cell: C) => boolean): Set<C> {
  const area = new Set<C>();
  const enter = (place: Place): void => {
    const cell = rows[place[0]]?.[place[1]];
    if (!cell || area.has(cell) || !isOpen(cell)) return;
    area.add(cell);
    for (const next of neighbours(shaft, place)) enter(next);
  };
  for (const col of shaft.connCols) enter([shaft.beginRow, col]);
  return area;
}
