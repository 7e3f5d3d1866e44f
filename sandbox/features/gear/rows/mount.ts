/*
 * Writes the three ways in which a mount grows, which are stages of stars paid in horseshoes,
 * empowering with berries at a chance, and refitting, and then the star costs of senior mounts.
 * Goods are declared before they are sold, since `sell` reads the item's name at once.
 */
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows, world } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { goods } from "../../../tables/world/items/goods.ts";
import "../../../tables/world/looks/mounts.ts";
import { starCosts } from "../../../tables/world/looks/seniorPieces.ts";
import { allThree, FROM_THE_SHOP, sell, sellFragments } from "./words.ts";

export const HORSESHOE = 26;
export const ENERGY_BERRY = 27;

const STAGES = 5;
const STARS = 10;
const EMPOWER_LEVELS = 20;
const REFIT_LEVELS = 10;

goods([
  [
    HORSESHOE,
    "gear_horseshoe_gold",
    Quality.BLUE,
    ["幸运蹄铁", "幸運蹄鐵", "Lucky horseshoe"],
    ["蜗牛只需要一只。", "蝸牛只需要一隻。", "The snail needs only one."],
    FROM_THE_SHOP,
  ],
  [
    ENERGY_BERRY,
    "blueberries",
    Quality.PURPLE,
    ["能量浆果", "能量漿果", "Energy berries"],
    ["有时管用，有时只是好吃。", "有時管用，有時只是好吃。", "Sometimes they work. They always taste good."],
    FROM_THE_SHOP,
  ],
]);
sell(HORSESHOE, { count: 20, diamonds: 80, fromLevel: 14 });
sell(ENERGY_BERRY, { count: 5, diamonds: 100, fromLevel: 17 });
// Disabled mounts, and those without an item to unlock them, get no fragments in the shop.
sellFragments(
  UseLogicType.MOUNT,
  world.of("Mount").filter(({ itemId, disable }) => itemId && !disable),
  17,
);

rows(
  "MountUpgrade",
  upTo(STAGES * STARS).map((id) => {
    // Rounding up keeps the tenth star in its own stage: id 10 is stage 1, star 10, and id 11 is
    // stage 2, star 1. Stars thus run from 1 to 10, never 0.
    const stage = Math.ceil(id / STARS);
    return {
      id,
      stage,
      star: id - (stage - 1) * STARS,
      ...(id < STAGES * STARS && { upgradeItem: item(HORSESHOE, 2 + id) }),
      properties: allThree(50 * id),
      stageProperties: [{ t: Property.GLOBAL_DAMAGE, v: 150 * stage }],
    };
  }),
);

rows("MountUpgradeSenior", starCosts);

/**
 * The order counts: the position, starting from 1, becomes the key in `propertyMap`.
 */
const fields = [Property.SKILL_DAMAGE, Property.PARTNER_DAMAGE, Property.BOSS_DAMAGE];
rows(
  "MountEmpower",
  [0, ...upTo(EMPOWER_LEVELS)].map((id) => ({
    id,
    propertyMap: new Map(fields.map((t, index) => [index + 1, { t, v: 75 * id }])),
    ...(id < EMPOWER_LEVELS && { upgradeItem: item(ENERGY_BERRY) }),
  })),
);
// There is a row for every sum that the levels of the three fields can reach, 0 to 60. The rate
// falls from 8000 to 800; from id 67 on it would be negative, so more fields or levels need a
// gentler slope.
rows(
  "MountEmpowerRate",
  [0, ...upTo(fields.length * EMPOWER_LEVELS)].map((id) => ({ id, successRate: 8000 - 120 * id, failAddRate: 500 })),
);

// The count runs from 30 at level 1 to 110 at level 9; 0 marks the top level.
rows(
  "MountRefitUpdate",
  upTo(REFIT_LEVELS).map((id) => ({
    id,
    count: id < REFIT_LEVELS ? 20 + 10 * id : 0,
    properties: allThree(20 * (id - 1)),
  })),
);
