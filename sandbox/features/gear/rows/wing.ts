/*
 * Writes the growth of wings and sells what it takes. A level of wings is split by property, and
 * `step` gives each its own gain and price. The bare import has the wings in place before their
 * fragments are listed.
 */
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows, world } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { goods } from "../../../tables/world/items/goods.ts";
import { starCosts } from "../../../tables/world/looks/seniorPieces.ts";
import "../../../tables/world/looks/wings.ts";
import { FROM_THE_SHOP, sell, sellFragments } from "./words.ts";

/**
 * The upgrade page names this same item beside its buttons.
 */
export const DOWN = 133_901;
const LEVELS = 30;

/** The wing properties, and what each of them raises. */
export const wingProperties = new Map([
  [Property.ATK, Property.GLOBAL_ATK],
  [Property.HP, Property.GLOBAL_HP],
  [Property.DEF, Property.GLOBAL_DEF],
]);

goods([
  [
    DOWN,
    "feather",
    Quality.PURPLE,
    ["轻飘飘的绒羽", "輕飄飄的絨羽", "Weightless down"],
    ["用来强化羽翼。枕头少了一个。", "用來強化羽翼。枕頭少了一個。", "Upgrades wings. A pillow has gone missing."],
    FROM_THE_SHOP,
  ],
]);

/** Everybody has the first level, long before the wings open. */
const step = (level: number, raised: Property) => ({
  property: { t: raised, v: 45 * (level - 1) },
  ...(level < LEVELS && { upgradeItem: item(DOWN, 2 + level) }),
});

// Keyed by the plain property, while the gain goes to the global one. Each is paid for on its own:
// 3 down at level 1, 31 at level 29, nothing at 30, where the gain is 1305.
rows(
  "BackUpgrade",
  upTo(LEVELS).map((id) => ({
    id,
    item: new Map([...wingProperties].map(([type, raised]) => [type, step(id, raised)])),
  })),
);
rows("BackSeniorUpgrade", starCosts);

sell(DOWN, { count: 10, diamonds: 100, fromLevel: 36 });
// Wings without an item come with a level, so there are no fragments of them.
sellFragments(
  UseLogicType.WING,
  world.of("Back").filter(({ itemId }) => itemId),
  36,
);
