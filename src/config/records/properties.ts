/*
 * Describes how battle properties are presented and grouped, the enhancement upgrade counts, and
 * the EnhanceLogic family. The family's classes all copy the same two fields from one object, so
 * they differ only in which class is chosen.
 */
import { family, record } from "../record.ts";
import { bool, float, int, ref, type ValueOf } from "../schema.ts";

export class BattlePower extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  groupType: int, // BattlePropertyTypeGroup
  groupSort: int,
  show: bool,
  dataType: int, // BattlePropertyDataType
  dataFactor: int,
  dataValue: float,
}) {}

export class BattleEnhanceUpgrade extends record({ id: int, count: int }) {}

/**
 * Shared by all the EnhanceLogic classes through spreading. A field added here appears in each
 * one; a field for a single logic belongs in that class's own object, after the spread.
 */
const enhanceLogic = { targetType: int, soliderId: int };

export class EnhanceLogic01 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic02 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic03 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic04 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic05 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic06 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic10 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic11 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic12 extends record({ ...enhanceLogic }) {}

export class EnhanceLogic13 extends record({ ...enhanceLogic }) {}

/**
 * Numbering jumps from 06 to 10. The class names act as keys, so keep the gap instead of closing
 * it.
 */
export const EnhanceLogic = family("battle", {
  EnhanceLogic01,
  EnhanceLogic02,
  EnhanceLogic03,
  EnhanceLogic04,
  EnhanceLogic05,
  EnhanceLogic06,
  EnhanceLogic10,
  EnhanceLogic11,
  EnhanceLogic12,
  EnhanceLogic13,
});
export type EnhanceLogic = ValueOf<typeof EnhanceLogic>;
