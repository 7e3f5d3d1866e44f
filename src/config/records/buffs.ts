/*
 * Declares buffs and the variants of logic a buff can carry. Each BuffLogic class describes the
 * parameters of one variant, the family groups them under "battle", and BattleBuff embeds at most
 * one. The variants must be declared before the family, and the family before BattleBuff, because
 * each is read as the module loads.
 */
import { family, record } from "../record.ts";
import { bool, float, int, list, long, optional, ref, string, type ValueOf } from "../schema.ts";
import { DelayEffectAsset } from "./beans.ts";

export class PropertyChange extends record({ t: int, v: long, perc: bool }) {}

export class BuffLogic01 extends record({ props: list(PropertyChange) }) {}

export class BuffLogic02 extends record({ types: list(int) }) {}

/**
 * hp is a string, so it needs converting before arithmetic. BuffLogic04 has identical fields, so
 * the shape alone cannot tell the two apart.
 */
export class BuffLogic03 extends record({ hp: string, interval: float, isPerc: bool, useFloatText: bool }) {}

export class BuffLogic04 extends record({ hp: string, interval: float, isPerc: bool, useFloatText: bool }) {}

export class BuffLogic05 extends record({ hpPerc: int }) {}

export class BuffLogic06 extends record({ atkType: list(int), damagePerc: int, flip: bool }) {}

export class BuffLogic07 extends record({ types: list(int) }) {}

export const BuffLogic = family("battle", {
  BuffLogic01,
  BuffLogic02,
  BuffLogic03,
  BuffLogic04,
  BuffLogic05,
  BuffLogic06,
  BuffLogic07,
});
/**
 * Shares its name with the const above, which is allowed because types and values have separate
 * namespaces; one import gives both.
 */
export type BuffLogic = ValueOf<typeof BuffLogic>;

export class BattleBuff extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  effectAssets: optional(DelayEffectAsset),
  effectAssetRoot: int,
  buffType: int,
  classifyNumber: int,
  tierNumber: int,
  effectPriority: int,
  buffLogic: optional(BuffLogic),
}) {}
