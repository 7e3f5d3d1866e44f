/*
 * Defines the item cells and currency displays that other windows nest or use as list rows, and
 * registers two effects without bound fields. The item prefabs share one set of border, icon and
 * count, to which each adds its own extras. The currency prefabs share the measures of a capsule
 * and its icon.
 */
import { viewOf } from "../../../src/framework/mvc/viewOf.ts";
import { Currency2Item, CurrencyItem } from "../../../src/game/common/CurrencyItem.ts";
import type { itemCellFields } from "../../../src/game/common/ItemCell.ts";
import { PropItem, PropItem2 } from "../../../src/game/common/PropItem.ts";
import { PropItemTreasureItem } from "../../../src/game/common/PropItemTreasureItem.ts";
import { button, piece, prefab, skeleton, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";

/** Windows that need it smaller or larger scale the whole cell. */
export const CELL = 96;

/**
 * Takes any view that has the item cell's fields. The order is the drawing order, so the count has
 * to stay last to be readable over the icon.
 */
const cell = (v: Builders<typeof itemCellFields>): Part[] => [
  v.borderSprite("uiatlas/atlas_common/icon_border_1", { w: CELL, h: CELL }),
  v.iconSprite("", { w: 60, h: 60, y: 2 }),
  v.countLabel.number("", { right: 8, bottom: 6, size: 20 }),
];

export const PropItemPrefab = prefab("uiprefab/PropItem", PropItem, (v) =>
  button({ w: CELL, h: CELL }, [...cell(v), skeleton("effect/item/quality", { name: "ui_eff_call04", hidden: true })]),
);
/**
 * The same cell without the hidden skeleton, so a list of these does not carry one for each item.
 */
export const PropItem2Prefab = prefab("uiprefab/PropItem2", PropItem2, (v) => button({ w: CELL, h: CELL }, cell(v)));

/** What is left of the prize is written below the cell's edge. */
export const TreasureItemPrefab = prefab("uiprefab/PropItemTreasureItem", PropItemTreasureItem, (v) =>
  button({ w: CELL, h: CELL }, [
    v.lightNode({ w: CELL, h: CELL, hidden: true }, [
      piece("glow", { fill: -47 }),
      sprite("ui/slotChosen", { fill: -7 }),
    ]),
    ...cell(v),
    piece("capsule", { w: CELL, h: 28, bottom: -30 }, [v.remainLabel.night("", { size: 17, w: 82, h: 24 })]),
  ]),
);

/** Marks what can be claimed. */
prefab("effect/ui_eff_reward", viewOf("ui_eff_reward", {}), () => skeleton("effect/item/reward"));

/** Carries any figure that a window shows. */
prefab("prefab/UISpineNode", viewOf("UISpineNode", {}), () => skeleton());

const capsule = { w: 128, h: 44 } as const;
/**
 * A function, so that each prefab gets a ground of its own. Starting at 8 while the icon starts at
 * 0, it lets the icon stand out to the left.
 */
const ground = (): Part => piece("capsuleWood", { left: 8, right: 0 });
const icon = { w: 40, h: 40, left: 0 } as const;

/**
 * Offsets count from the middle of the 128 wide capsule, so the figure spans 64 + 7 - 31 = 40 to
 * 102 and begins just where the icon ends.
 */
export const CurrencyPrefab = prefab("uiprefab/CurrencyItem", CurrencyItem, (v) =>
  button(capsule, [ground(), v.currencyIcon("", icon), v.currencyLabel.number("", { x: 7, w: 62, h: 26 })]),
);
export const Currency2Prefab = prefab("uiprefab/Currency2Item", Currency2Item, (v) => {
  // Becomes a child of the icon, not of the capsule, so it hangs over the icon's lower right
  // corner and moves along with it.
  const plus = v.propertyAdd.piece("plusSmall", { right: -6, bottom: -4, scale: 0.8 });
  return button(capsule, [
    ground(),
    v.currencyIcon("", icon, [plus]),
    v.currencyLabel.number("", { x: 18, w: 78, h: 26 }),
  ]);
});
