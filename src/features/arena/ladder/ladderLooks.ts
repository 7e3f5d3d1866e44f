/** What the ladder's lists and panels show alike. */
import { DataCache, ResHelper } from "../../../game/kit.ts";

/** "None". */
export const NONE = 900000001;

const atlases: Record<number, (name: string) => string> = {
  1: ResHelper.getLadderArenaAtlasPath,
  2: ResHelper.getAppearanceIconPath,
};

/** The picture of a dan, or none. */
export function danPicture(dan = 0): string | undefined {
  const row = DataCache.tables.TbLadderCrossArena.get(dan);
  return row && atlases[row.srcType]?.(row.levelSrcName);
}
