/*
 * Fills the tables by which artifacts grow and puts their supplies in the shop. The goods come
 * before `sell`, which looks up the item's name as it runs and falls back to 0. The bare import is
 * there for its effect, so that the artifacts exist when their fragments are listed.
 */
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows, world } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { WAX } from "../../../tables/world/items/currencies.ts";
import { goods } from "../../../tables/world/items/goods.ts";
import "../../../tables/world/looks/artifacts.ts";
import { starCosts } from "../../../tables/world/looks/seniorPieces.ts";
import { allThree, FROM_THE_SHOP, sell, sellFragments } from "./words.ts";

const LEVELS = 35;

goods([
  [
    WAX,
    "honey-pot",
    Quality.PURPLE,
    ["萤火蜜蜡", "螢火蜜蠟", "Glow wax"],
    ["喂给神器，它会亮一点。", "餵給神器，它會亮一點。", "Feed it to the artifact, and it brightens up."],
    FROM_THE_SHOP,
  ],
]);

// A row holds the price of leaving its level, so the last has none: 3 wax at level 1, 36 at level
// 34. The boss bonus is 0 up to level 10, 300 from 11 and 900 from 31.
rows(
  "ArtifactUpGrade",
  upTo(LEVELS).map((id) => ({
    id,
    ...(id < LEVELS && { itemData: item(WAX, 2 + id) }),
    // Everybody has the first level, long before the artifacts open.
    propertyFormula: allThree(40 * (id - 1)).map(({ t, v }) => ({ type: t, formula: `${v}` })),
    propertyFormulaHigh: [{ type: Property.BOSS_DAMAGE, formula: `${300 * Math.floor((id - 1) / 10)}` }],
  })),
);
rows("ArtifactUpStar", starCosts);

sell(WAX, { count: 10, diamonds: 100, fromLevel: 22 });
// Artifacts without a star condition have no fragments to sell and are left out.
sellFragments(
  UseLogicType.ARTIFACT,
  world.of("Artifact").filter(({ itemStarCondition }) => itemStarCondition),
  25,
);
