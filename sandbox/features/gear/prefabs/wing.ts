/*
 * Registers the prefabs of the wings: the window with its two tabs, the upgrade page, the senior
 * page, the preview and the cells of both lists. Importing it is enough, as each call to `prefab`
 * ties a path to a view class and a builder. The cells are registered above the pages because the
 * pages pass on the references that come back. Most of the layout comes from the helpers shared
 * with other gear, and what is particular to wings is the spine, the scenery and the property
 * cells.
 */
import { WingPreView } from "../../../../src/features/gear/wing/WingPreWindow.ts";
import { WingSenior, WingSeniorItem } from "../../../../src/features/gear/wing/WingSenior.ts";
import { WingUpgrade, WingUpgradeItem } from "../../../../src/features/gear/wing/WingUpgrade.ts";
import { WingView } from "../../../../src/features/gear/wing/WingWindow.ts";
import { browseArrow, chosen, namePlate, page, rises, stage, WIDTH } from "../../../prefabs/common/showroom.ts";
import { box, label, piece, prefab } from "../../../prefabs/vocabulary/index.ts";
import { square } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { DOWN } from "../rows/wing.ts";
import { CELL_LIST, preview } from "./senior.ts";
import { gearFrame, paying, wearing, wornCell, wornSeniorPage } from "./worn.ts";

/** A wing spreads to the left of the point at which it is fastened. */
const spread = (scale: number) => ({ w: 0, h: 0, x: 40 * scale, y: -18 * scale, scale });

prefab("uiprefab/wing/WingView", WingView, (v) => gearFrame(v, text("羽翼", "羽翼", "Wings")));

/**
 * Stands for a property to be raised, not for a piece, so it has no quality border, lock or tick.
 * The mark of choice comes last and lies over the icon.
 */
const PropertyCell = prefab("uiprefab/wing/WingUpgradeItem", WingUpgradeItem, (v) =>
  box({ w: 196, h: 112 }, [
    v.clickBtn(square(96), [
      piece("boxNight", square(92)),
      v.iconSprite("", square(68, { y: 2 })),
      v.select(...chosen()),
    ]),
  ]),
);

// The values are placed from the middle of the row: the present one spans -55 to 95, the next 135
// to 285, and the arrow at 115 sits halfway between. `DOWN` must stay the item that the
// `BackUpgrade` rows charge, or the page would show the wrong cost.
prefab("uiprefab/wing/WingUpgrade", WingUpgrade, (v) =>
  page([
    stage("dusk", 500, [
      v.spineContent(spread(3)),
      namePlate(v.nameLabel),
      v.unLockLabel.label("", { bottom: 20, w: 320, h: 34, size: 25 }),
      v.leftBtn(...browseArrow("left")),
      v.rightBtn(...browseArrow("right")),
      ...wearing(v),
    ]),
    v.listView({ ...CELL_LIST, rows: PropertyCell }),
    box({ w: WIDTH, h: 116, ground: "row" }, [
      label.rowTitle(text("等级", "等級", "Level"), { left: 24, y: 24 }),
      v.wingLvLabel.rowTitle("", { x: 20, y: 24, w: 150, h: 30, align: "center" }),
      v.attr1NameLabel.text("", { left: 24, y: -22, w: 220, h: 30 }),
      v.currAttr1Label.strong("", { x: 20, y: -22, w: 150, h: 30 }),
      rises({ x: 115, y: -22, scale: 0.7 }),
      v.nextAttr1Label.strong("", { x: 210, y: -22, w: 150, h: 30, color: "good" }),
    ]),
    ...paying(v, DOWN),
  ]),
);

const SeniorCell = prefab("uiprefab/wing/WingSeniorItem", WingSeniorItem, wornCell);

// Only the wing is given here; `wornSeniorPage` adds the buttons for wearing after it, so they lie
// over the wing.
prefab("uiprefab/wing/WingSenior", WingSenior, (v) =>
  wornSeniorPage(v, { place: "meadow", onStage: [v.spineContent(spread(2.6))], cell: SeniorCell }),
);

// `y` has to follow the spread to take effect: it replaces the -46.8 that a scale of 2.6 gives,
// for a stage that is lower than the senior page's.
prefab("uiprefab/wing/WingPreView", WingPreView, (v) =>
  preview(v, "meadow", [v.spineContent({ ...spread(2.6), y: -66 })]),
);
