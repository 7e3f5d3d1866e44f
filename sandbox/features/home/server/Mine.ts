/**
 * A player's shaft. Twelve rows are kept, of which eight show. They come and go in pairs, and a secret room fills the
 * height of one pair, so that the client never gets half of a room.
 */
import { GeneralItemId as Id, PrivilegeEnum as Privilege } from "../../../../src/config/enums.ts";
import { HomeMiningOptEnum as Tool } from "../../../../src/config/openEnums.ts";
import {
  BASE_DIG_LIMIT,
  bombRange,
  CellKind,
  COLUMNS,
  cellsAt,
  DIG_TOOL,
  drillRange,
  dugArea,
  type Ground,
  isRoomKind,
  neighbours,
  type Place,
  recoverySeconds,
  type Shaft,
  smash,
  strike,
  VISIBLE_ROWS,
} from "../../../../src/features/home/mining/ground.ts";
import { EvalMathHelper } from "../../../../src/framework/text/EvalMathHelper.ts";
import { grant, item, PlayerPart, playerPart, rowOf, rowsOf, SECOND } from "../../../server/index.ts";
import { Effect } from "../../institute/rows.ts";
import { SEALED_ROOM, SOIL } from "../rows/mine.ts";
import { type Buff, spendBuff } from "./buff.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly mine: Mine;
  }
}

const STORED_ROWS = 12;
/** Further apart than the stored rows reach. */
const ROOM_EVERY = 16;
/** The window mustn't leave the stored rows. */
const LONGEST_SCROLL = STORED_ROWS - VISIBLE_ROWS - 1;

/** A cell that has broken, by its depth, and what it held. */
export interface Spoil {
  readonly depth: number;
  readonly col: number;
  readonly items: Map<number, bigint>;
}

export const kindOf = ({ cfgId }: Ground) => rowOf("HomeMining", cfgId);
const isOpen = (cell: Ground): boolean => cell.cfgId === CellKind.EMPTY || isRoomKind(kindOf(cell));
const cellOf = (cfgId: number): Ground => ({ cfgId, digCount: 0 });

export class Mine extends PlayerPart implements Shaft {
  rows: Ground[][] = [];
  /** Of the first stored row. */
  topDepth = 0;
  beginRow = 0;
  connCols: number[] = [];
  lastRecoverTime = 0;
  accumId = 1;
  buff: Buff | undefined = undefined;

  get endRow(): number {
    return this.beginRow + VISIBLE_ROWS - 1;
  }
  get endRowDepth(): number {
    return this.topDepth + this.endRow;
  }

  /** Begins anew at this even depth, with a short shaft in the middle. */
  sink(topDepth: number): void {
    Object.assign(this, { topDepth, beginRow: 0, rows: [], connCols: [2] });
    while (this.rows.length < STORED_ROWS) this.rows.push(...this.nextPair());
    for (const row of this.rows.slice(0, 3)) row[2] = cellOf(CellKind.EMPTY);
    this.rows[3]![2] = cellOf(SOIL);
    this.rows[2]![1] = cellOf(CellKind.ROCK);
  }

  /** Hands out the dig tools that have come back. The client's clock may be up to a second ahead. */
  recover(): void {
    const { player } = this;
    const now = player.clock.date();
    const { privileges, institute, backpack } = player;
    const limit = BASE_DIG_LIMIT + privileges.sum(Privilege.MINING_DIG_LIMIT) + institute.total(Effect.DIG_CAPACITY);
    const room = Math.max(0, limit - Number(backpack.count(DIG_TOOL)));
    const period = recoverySeconds(institute.total(Effect.DIG_RECOVERY)) * SECOND;
    this.lastRecoverTime ||= now;
    const due = Math.min(room, Math.floor((now + SECOND - this.lastRecoverTime) / period));
    this.lastRecoverTime = due === room ? now : this.lastRecoverTime + due * period;
    if (due > 0) grant(player, [item(DIG_TOOL, due)]);
  }

  /** Where the tool can be used: the dig tool on what can break, the others in the open; both at the dug area. */
  targets(tool: Tool): Place[] {
    const area = dugArea(this.rows, this, isOpen);
    const fits = (cell: Ground): boolean => (tool === Tool.DIG ? cell.cfgId > CellKind.OPEN_ROOM : isOpen(cell));
    const isNear = (place: Place): boolean =>
      cellsAt(this.rows, [place, ...neighbours(this, place)]).some((cell) => area.has(cell));
    return Array.from(
      { length: VISIBLE_ROWS * COLUMNS },
      (_, index): Place => [this.beginRow + Math.floor(index / COLUMNS), index % COLUMNS],
    ).filter((place) => cellsAt(this.rows, [place]).some(fits) && isNear(place));
  }

  /** Uses the tool without paying for it, and follows the dug area down. */
  use(tool: Tool, [row, col]: Place): { spoils: Spoil[]; appended: Ground[][] } {
    const range: Place[] =
      tool === Tool.DIG ? [[row, col]] : tool === Tool.BOMB ? bombRange(row, col) : drillRange(col, this.endRow);
    const spoils = range.flatMap(([down, across]): Spoil[] => {
      const cell = this.rows[down]?.[across];
      const kind = cell && kindOf(cell);
      if (!cell || !kind || !(tool === Tool.DIG ? strike : smash)(cell, kind)) return [];
      const depth = this.topDepth + down;
      const items = kind.rewards.map(({ itemId, itemCountFormula }) => {
        const count = EvalMathHelper.expressionCalc(itemCountFormula, { DEPTH: depth });
        return [itemId, BigInt(Math.floor(count * (1 + this.bonusOn(itemId))))] as const;
      });
      return [{ depth, col: across, items: new Map(items) }];
    });
    this.scroll();
    return { spoils, appended: this.restock() };
  }

  private bonusOn(itemId: number): number {
    if (itemId !== Id.FOSSIL) return 0;
    return spendBuff(this.player, this.buff) + this.player.privileges.sum(Privilege.MINING_REWARD) / 10_000;
  }

  private scroll(): void {
    for (let moved = 0; ; moved++) {
      const area = dugArea(this.rows, this, isOpen);
      const dugIn = (row: number): number[] => this.rows[row]!.flatMap((cell, col) => (area.has(cell) ? [col] : []));
      const goesOn = moved < LONGEST_SCROLL && dugIn(this.endRow).length > 0;
      if (goesOn) this.beginRow++;
      this.connCols = dugIn(this.beginRow);
      if (!goesOn) return;
    }
  }

  private restock(): Ground[][] {
    const appended: Ground[][] = [];
    for (; this.beginRow >= 2; this.beginRow -= 2) {
      const pair = this.nextPair();
      appended.push(...pair);
      this.rows = [...this.rows.slice(2), ...pair];
      this.topDepth += 2;
    }
    return appended;
  }

  private nextPair(): Ground[][] {
    const { dice } = this.player;
    const anyCell = (): Ground => cellOf(dice.weighted(rowsOf("HomeMining"), ({ rate }) => rate).id);
    const pair = [0, 1].map(() => Array.from({ length: COLUMNS }, anyCell));
    if ((this.topDepth + this.rows.length + 2) % ROOM_EVERY !== 0) return pair;
    const left = dice.int(0, COLUMNS - 3);
    pair[0]!.splice(left, 3, ...[SEALED_ROOM, SEALED_ROOM, SEALED_ROOM].map(cellOf));
    pair[1]!.splice(left, 3, ...[SEALED_ROOM, CellKind.ROOM_FOSSIL, SEALED_ROOM].map(cellOf));
    return pair;
  }
}
playerPart("mine", Mine);
