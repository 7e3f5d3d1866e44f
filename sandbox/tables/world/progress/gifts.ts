/*
 * Enters two rewards with fixed contents and exports their ids. The great box holds three times
 * the coins and radishes, and diamonds besides.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { item, rows } from "../../rows.ts";

/** The two boxes of the family's boss. */
export enum Gift {
  BOSS_BOX = 1,
  GREAT_BOSS_BOX,
}

rows("Reward", [
  { id: Gift.BOSS_BOX, rewardData: [{ item: item(Id.FAMILY_COIN, 50) }, { item: item(Id.RADISH, 20) }] },
  {
    id: Gift.GREAT_BOSS_BOX,
    rewardData: [{ item: item(Id.FAMILY_COIN, 150) }, { item: item(Id.RADISH, 60) }, { item: item(Id.DIAMOND, 30) }],
  },
]);
