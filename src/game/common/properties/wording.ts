import { DataCache } from "../../../config/DataCache.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";

/** The tables give hundredths of a percent; what is beyond the decimals is cut off. */
export const percent = (value: number, decimals = 1): string =>
  `${StringUtil.resultToThousand(value / 100, decimals)}%`;

export const propertyName = (type: number): string => texts.get(DataCache.tables.TbBattlePower.get(type)?.nameId ?? 0);
