import { isDotLit } from "../../../game/kit.ts";
import type { PieceKind } from "./pieceDetails.ts";
import type { SkillLendingModel } from "./SkillLendingModel.ts";
import type { Piece } from "./StarRules.ts";

type Request = (id: number, onDone: () => void) => void;

/** All that differs between the senior pages of the four kinds of gear. */
export interface SeniorKind<Row extends Piece> extends PieceKind<Row> {
  wornId(): number;
  readonly wear: Request;
  /** Without it a piece is only ever changed for another. */
  readonly takeOff?: Request;
  readonly unlock: Request;
  readonly addStar: Request;
  /** Without it no piece lends its passive. */
  readonly skills?: () => SkillLendingModel;
  /** The events after which the page is drawn again. */
  readonly changes: readonly string[];

  /** Where a model keeps the selection, and announces it by one of the `changes`. Otherwise it is the page's own. */
  readonly selection?: { get(): Row | undefined; set(row: Row): void };
  /** The page opens at the worn piece if that is a senior one, and not at the first. */
  readonly beginsAtWorn?: boolean;
  /** The arrows lead from the last piece to the first, and back. */
  readonly wraps?: boolean;
  /** Too few fragments are told at once, and not left to the server. */
  readonly checksFragments?: boolean;
  /** A piece's marks show only while these are lit too. */
  readonly redKeys?: { readonly unlock: string; readonly star: string };
  /** The list shows the pictures of the fragments. */
  readonly listsFragments?: boolean;
}

export function redMarksOf<Row extends Piece>(kind: SeniorKind<Row>, row: Row): { unlock: boolean; star: boolean } {
  const isLit = (key: string | undefined): boolean => !key || isDotLit(key);
  return {
    unlock: isLit(kind.redKeys?.unlock) && kind.stars().canUnlock(row),
    star: isLit(kind.redKeys?.star) && kind.stars().canStar(row),
  };
}
