// What comes out of the box, and what it is worth. A piece's level is that of the hero whom it suits.
import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { EquipPartEnum as Part, GeneralQuality as Quality, WeaponType } from "../../../../src/config/openEnums.ts";
import type { EquipElementResult } from "../../../../src/net/messages/equipment.ts";
import { type Dice, findRow, globalParam, rowOf, rowsOf } from "../../../server/index.ts";
import { equippedAt, incomeAt, tollgateAt } from "../../../tables/world/battle/curve.ts";
import { usualQuality } from "../../../tables/world/equipment/treasureBox.ts";

export type Piece = Required<EquipElementResult>;
export type NewPiece = Omit<Piece, "id">;

/** The percent of a whole set's health, attack and defence that each part carries. */
const shares: Readonly<Record<Part, readonly [hp: number, atk: number, def: number]>> = {
  [Part.WEAPON]: [4, 24, 5],
  [Part.HEAD]: [13, 5, 13],
  [Part.FACE]: [9, 11, 7],
  [Part.CLOTHES]: [19, 4, 18],
  [Part.GLOVES]: [6, 12, 10],
  [Part.BELT]: [17, 4, 10],
  [Part.SHOES]: [11, 6, 10],
  [Part.NECKLACE]: [9, 12, 6],
  [Part.RING]: [6, 14, 6],
  [Part.BOOK]: [6, 8, 15],
};

export const PARTS: readonly Part[] = Object.keys(shares).map(Number);

const SPEEDY: readonly Part[] = [Part.WEAPON, Part.SHOES];
const A_QUALITY = 1.15;
const MOST_ADVANCED = 3;

export function rollPiece(dice: Dice, equipPart: Part, quality: Quality, level: number): NewPiece {
  // Players keep the best of many, which is about one quality above the usual.
  const fineness = A_QUALITY ** (quality - usualQuality(level) - 1);
  const roll = (all: number, share: number): number =>
    Math.max(1, Math.round((all * share * fineness * dice.int(90, 110)) / 10_000));
  const set = equippedAt(level);
  const [hp, atk, def] = shares[equipPart];
  const propertyMap = new Map([
    [Property.HP, roll(set.hp, hp)],
    [Property.ATK, roll(set.atk, atk)],
    [Property.DEF, roll(set.def, def)],
  ]);
  if (SPEEDY.includes(equipPart)) propertyMap.set(Property.SPEED, 10 * dice.int(quality, quality + 2));
  const advanced = Math.min(MOST_ADVANCED, Math.floor((quality - dice.int(0, 1)) / 2));
  for (const type of dice.some([...globalParam().boxAutoFilterCondition, Property.SKILL_CRIT_RATE], advanced)) {
    propertyMap.set(type, dice.int(25 * quality, 50 * quality));
  }
  return {
    equipPropertyId: 0,
    quality,
    level,
    equipPart,
    propertyMap,
    equipHandbookId: lookOf(dice, equipPart, quality),
  };
}

/** One of the two finest looks that the quality reaches. Weapons come as swords, which each class sees as its own kind. */
function lookOf(dice: Dice, part: Part, quality: Quality): number {
  const reach = Math.max(quality, Quality.GREEN);
  const looks = rowsOf("EquipHandbook")
    .filter((look) => look.equipPartEnum === part && look.quality <= reach)
    .filter(({ weaponType }) => weaponType === WeaponType.NONE || weaponType === WeaponType.SWORD);
  return dice.pick(looks.toSorted((a, b) => b.quality - a.quality).slice(0, 2)).id;
}

/** Exactly what the preview of its item has promised. */
export function fixedPiece(staticId: number, quality: Quality): NewPiece {
  const { handbookId, level, baseProperty, highProperty } = rowOf("EquipStatic", staticId);
  return {
    equipPropertyId: staticId,
    quality,
    level,
    equipPart: rowOf("EquipHandbook", handbookId).equipPartEnum,
    propertyMap: new Map([...baseProperty, ...highProperty].map(({ type, high }) => [type, Number(high)])),
    equipHandbookId: handbookId,
  };
}

/** Some seconds of income. A box that is ahead of its hero doesn't pull his level along. */
function worthOf({ equipPropertyId, level, quality }: Piece, heroLevel: number): { price: number; exp: number } {
  const { coins, experience } = incomeAt(tollgateAt(Math.min(level, heroLevel)));
  const fineness = 1 + (quality - 1) / 4;
  const rolled = { price: Math.ceil(coins * 0.4 * fineness), exp: 4 + Math.ceil(experience * 0.05 * fineness) };
  return findRow("EquipStatic", equipPropertyId) ?? rolled;
}

export function proceedsOf(pieces: readonly Piece[], heroLevel: number): { itemId: number; itemCount: bigint }[] {
  const sum = (kind: "price" | "exp") =>
    BigInt(pieces.reduce((all, piece) => all + worthOf(piece, heroLevel)[kind], 0));
  return [
    { itemId: Id.COIN, itemCount: sum("price") },
    { itemId: Id.EXP, itemCount: sum("exp") },
  ];
}
