// Places on the class ladder, for tests and stops.
import type { Player } from "../../server/index.ts";
import { HeroClass } from "../../tables/world/battle/ids.ts";
import { climb } from "./server/shares.ts";
import { placeAt } from "./server/trials.ts";

/** The title with all its work done. */
export function completeTitle({ title }: Player): void {
  const { missionIds, propertyRewards, levelUpper } = title.row;
  for (const id of missionIds) title.claimed.add(id);
  for (const { type, formula } of propertyRewards) if (formula !== "-1") title.levels.set(type, levelUpper);
}

/** At that title, with a knight's class of the stage that it allows, or of another. */
export const atTitle =
  (id: number, { complete = false, stage = undefined as number | undefined } = {}) =>
  (player: Player): void => {
    placeAt(player, id);
    player.hero.classId = HeroClass.EXPLORER;
    climb(player, stage ?? player.title.row.awakenId);
    if (complete) completeTitle(player);
  };

export function wakeAllRunes({ calling }: Player): void {
  for (const part of calling.lockedParts) calling.runes.set(part, 1);
}
