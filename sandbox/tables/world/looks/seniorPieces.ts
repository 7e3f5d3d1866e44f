// The words in which the senior pieces of all gear are written: mounts, wings, artifacts and the balls of the net.
import { type BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import type { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { text } from "../../rows.ts";
import { goods, marked } from "../items/goods.ts";
import { Source } from "../progress/sources.ts";
import type { Words } from "../words.ts";

const firstFragment = {
  [UseLogicType.MOUNT]: 131_000,
  [UseLogicType.MAGIC_NET]: 132_000,
  [UseLogicType.WING]: 133_000,
  [UseLogicType.ARTIFACT]: 134_000,
};
export type GearLogic = keyof typeof firstFragment;

export const fragmentItem = (kind: GearLogic, pieceId: number): number => firstFragment[kind] + pieceId;

/** So many fragments make a piece. */
export const UNLOCK_COST = 10;

/** The rows of a star table. The last stands for the top star, from which nothing rises. */
export const starCosts = [UNLOCK_COST, 5, 5, 10, 10, 15, 15, 20, 25, 30, 0].map((count, id) => ({ id, count }));

interface SeniorPiece {
  readonly id: number;
  readonly name: Words;
  readonly description: Words;
  readonly icon: string;
  readonly quality: Quality;
  /** What owning it raises. */
  readonly property: Property;
  /** Its fragments are on the shop's shelf. */
  readonly isSold?: boolean;
}

/** Enters the piece's fragment, a tap on which opens its preview, and answers the fields that all four tables share. */
export function seniorPiece(
  kind: GearLogic,
  { id, name, description, icon, quality, property, isSold = true }: SeniorPiece,
) {
  const fragmentId = fragmentItem(kind, id);
  const [cn, tc, en] = name;
  const use = { useLogic: { logic: kind, param: `${id}` }, obtainSourceIds: isSold ? [Source.MATERIALS] : [] };
  goods([
    [fragmentId, marked("puzzle-piece", icon), quality, [`${cn}碎片`, `${tc}碎片`, `${en} shard`], description, use],
  ]);
  return {
    id,
    nameId: text(...name),
    icon,
    quality,
    holdProperties: [{ type: property, formula: `${25 * quality}+${15 * quality}*STAR` }],
    fightPowerFormula: `${20 * quality}*STAR`,
    fragmentId,
  };
}
