// What can be said of a piece of equipment without knowing whose it is.
import { DataCache } from "../../game/kit.ts";
import type { EquipElementResult } from "../../net/messages/equipment.ts";

export type EquipPiece = EquipElementResult;

export const valueOn = (piece: EquipPiece | null | undefined, type: number): number =>
  piece?.propertyMap?.get(type) ?? 0;

export function getEquipPower(piece: EquipPiece | null | undefined): number {
  let power = 0;
  for (const [type, value] of piece?.propertyMap ?? [])
    power += value * (DataCache.tables.TbBattlePower.get(type)?.dataValue ?? 0);
  return power;
}

/** What the box keeps when it opens itself. A property of 0 is "any". */
export interface AutoOpenCondition {
  readonly quality: number;
  /** The id of a `TbTreasureBox` row. */
  readonly openCount: number;
  readonly filter_prop_1?: boolean;
  readonly prop1?: number;
  readonly prop2?: number;
  readonly filter_prop_2?: boolean;
  readonly prop3?: number;
  readonly prop4?: number;
  /** Keep what is stronger than the worn piece. */
  readonly fightUp?: boolean;
  /** Stop when the arena's challenges are at their cap. */
  readonly challengeCoupon?: boolean;
}

const checkProp = (piece: EquipPiece, filterOn = false, ...pair: (number | undefined)[]): boolean =>
  filterOn && pair.every((type) => !type || valueOn(piece, type) !== 0);

/** Quality is a must. Of the filters that are on, one is enough. */
export function meetsCondition(piece: EquipPiece, worn: EquipPiece | undefined, rule: AutoOpenCondition): boolean {
  if ((piece.quality ?? 0) < rule.quality) return false;
  if (!rule.filter_prop_1 && !rule.filter_prop_2 && !rule.fightUp) return true;
  return (
    checkProp(piece, rule.filter_prop_1, rule.prop1, rule.prop2) ||
    checkProp(piece, rule.filter_prop_2, rule.prop3, rule.prop4) ||
    (!!rule.fightUp && getEquipPower(piece) > getEquipPower(worn))
  );
}
