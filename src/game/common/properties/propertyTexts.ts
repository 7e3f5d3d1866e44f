import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { BattlePropertyDataType as DataType } from "../../../config/openEnums.ts";
import type { BattlePower } from "../../../config/records/properties.ts";
import { NumberHelper } from "../../../framework/text/NumberHelper.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { say } from "../../../framework/text/say.ts";

const DECIMALS = 2;

const shortNames: Readonly<Record<number, string>> = {
  [Property.ATK]: "攻",
  [Property.DEF]: "防",
  [Property.HP]: "命",
  [Property.SPEED]: "速",
  [Property.ATK_CRIT_RATE]: "暴",
  [Property.ATK_DOUBLE_RATE]: "连",
  [Property.FIGHTBACK_RATE]: "反",
  [Property.STUN_RATE]: "晕",
  [Property.DODGE_RATE]: "闪",
  [Property.HOLD_RESTORE_HP]: "恢",
  [Property.SKILL_CRIT_RATE]: "技",
};

/** A raw value as its row wants it shown: cut, never rounded, and short from 10,000 on. */
export function getProperty({ dataType, dataFactor }: BattlePower, raw: number | bigint): string {
  const value = Number(raw);
  switch (dataType) {
    case DataType.NUMBER_TYPE:
      return NumberHelper.getNumFormat(value);
    case DataType.PERCENTAGE_TYPE:
      return value > 0 ? `${StringUtil.resultToThousand((100 * value) / dataFactor, DECIMALS)}%` : "0%";
    case DataType.FRACTION_TYPE:
      return StringUtil.resultToThousand(value / dataFactor, DECIMALS);
    default:
      return "";
  }
}

/** Empty for a property without a row. */
export function getPropertyFormat(type: number, value: number | bigint): string {
  const row = DataCache.tables.TbBattlePower.get(type);
  return row ? getProperty(row, value) : "";
}

/** The property's name in one character, or one word, for those that have one. */
export const getPropFontName = (type: number): string => say(shortNames[type] ?? "");

/** The plain form of the equipment's windows: never shortened, and always with two decimals where it has any. */
export function getEquipProperty(
  { dataType, dataFactor }: { dataType: number; dataFactor: number },
  value: number,
): string {
  if (dataType === DataType.NUMBER_TYPE) return `${value}`;
  if (dataType === DataType.FRACTION_TYPE) return (value / dataFactor).toFixed(2);
  if (dataType !== DataType.PERCENTAGE_TYPE) return "";
  return value > 0 ? `${((value / dataFactor) * 100).toFixed(2)}%` : "0%";
}
