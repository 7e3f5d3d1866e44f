/*
 * Picks one entry from a list ordered by gender, a path or a character id, and follows an id
 * through the character table to its model. Both methods share one choice and its fallback.
 */
import { DataCache } from "../../config/DataCache.ts";
import { GenderType } from "../../config/openEnums.ts";
import type { Model } from "../../config/records/units.ts";
import { vemo } from "../vemo.ts";

/** Chooses among the looks of a hero: tables list the one for men first, then the one for women. */
export class GameHelper {
  static GetAssetPathByGender(paths: readonly string[] | null | undefined, gender: GenderType): string | undefined {
    return choose(paths, gender, "GetAssetPathByGender");
  }

  static GetModelConfigByCharacterIds(
    ids: readonly number[] | null | undefined,
    gender: GenderType,
  ): Model | null | undefined {
    const id = choose(ids, gender, "GetAssetPathByCharacterIds");
    // Compared with undefined, so that an id of 0 is still looked up.
    if (id === undefined) return undefined;
    const character = DataCache.tables.TbCharacter.get(id);
    if (!character) vemo.log.logBusiness("错误");
    return character?.modelId_ref;
  }
}

function choose<T>(list: readonly T[] | null | undefined, gender: GenderType, caller: string): T | undefined {
  if (!list?.length) return undefined;
  const index = gender === GenderType.WOMAN ? 1 : 0;
  // For WOMAN and a list of one, index 1 is logged as an error and the first entry is answered.
  if (index >= list.length) vemo.log.logBusiness(`${caller} error ! gender[${gender}] paths:${list}`);
  return list[index] ?? list[0];
}
