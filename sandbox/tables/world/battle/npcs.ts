import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { rows } from "../../rows.ts";
import { bullet, figure } from "./assets.ts";
import { shouts } from "./shouts.ts";

/** Who has to be brought home safely. */
export const princess = 1;

rows("BattleNpc", [
  {
    id: princess,
    modelId: figure({
      id: 401,
      path: "partner/princess",
      icon: "emoji_crown",
      radius: 30,
      middle: 38,
      inWindows: 2,
    }),
    scale: 1,
    bulletAssets: bullet("red-heart"),
    propertyFormula: [
      // Her screen shows a heart for every two points, and her defence makes every hit the smallest there is.
      { t: Property.HP, v: 16 },
      { t: Property.ATK, v: 50 },
      { t: Property.DEF, v: 2_000_000_000 },
      { t: Property.SPEED, v: 500 },
      { t: Property.MOVE, v: 100 },
      { t: Property.ATK_NUM, v: 1 },
      { t: Property.ATK_DISTANCE, v: 300 },
      { t: Property.ATK_POWER_FACTOR, v: 10_000 },
      { t: Property.IGNORE_ATK_CRIT_DAMAGE, v: 10_000 },
    ],
    battleShouts: shouts.partner,
  },
]);
