/*
 * Builds the window in which the box is raised to its next level, along with the cells of its
 * lists. The row prefabs are made first, because the window hands them to its list views as the
 * template for their rows. Two x positions, NOW and NEXT, are shared by the head of the window and
 * the rows of odds, which keeps the columns under the levels they belong to. In the lower part the
 * segments and the running upgrade lie in the same strip, so the view class has to show one and
 * hide the other.
 */
import {
  MagicLampExpItem,
  MagicLampPropItem,
  MagicLampQualityItem,
} from "../../../../src/features/equipment/MagicLampCells.ts";
import { MagicLampUpgradeView } from "../../../../src/features/equipment/MagicLampUpgradeWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { box, label, panel, piece, prefab, row, skeleton, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The panel is 672 wide, which leaves 28 on either side. The rows of odds are 596, so they stand
 * 10 in from each edge of this width.
 */
const INNER = 616;
/** Where the two columns of odds stand. */
const [NOW, NEXT] = [-10, 196];

/**
 * Positions count from the middle of the row, as they do in the head of the window, so NOW and
 * NEXT mean the same place in both. That holds as long as the row stays centred in its list.
 */
const QualityRow = prefab("uiprefab/MagicLampQualityItem", MagicLampQualityItem, (v) =>
  box({ w: 596, h: 42 }, [
    v.bgNextSprite("", { w: 596, h: 42 }),
    v.qualitySprite("", { left: 0, w: 168, h: 42 }),
    v.nameLabel.label("", { x: -214, w: 140, h: 28, size: 21 }),
    v.iconSuo.sprite("uiimage/item/lock", { x: -110, w: 30, h: 30 }),
    v.currLabel.rowTitle("", { x: NOW, w: 150, h: 28 }),
    v.nextLabel.rowTitle("", { x: NEXT, w: 150, h: 28, color: "#1E7A52" }),
  ]),
);

// Both pictures cover the same 60 by 30, so the segment keeps its size whichever of them is
// visible.
prefab("uiprefab/MagicLampExpItem", MagicLampExpItem, (v) =>
  box({ w: 60, h: 30 }, [v.normalSprite("", { w: 60, h: 30 }), v.upgradeSprite("", { w: 60, h: 30 })]),
);

/**
 * The lock is one node above the item, so hiding lockNode uncovers the whole reward. It is 78 wide
 * in a cell of 84, which leaves a rim of 3 all round. Inside it the order counts: the dimming
 * first, then the wooden strip, then the lock and the level text that have to stay readable.
 */
const Reward = prefab("uiprefab/MagicLampPropItem", MagicLampPropItem, (v) =>
  box({ w: 84, h: 84 }, [
    v.PropItem2.nested(PropItem2Prefab, { scale: 0.86 }),
    v.lockNode({ w: 78, h: 78, clip: 14 }, [
      piece("dim", { fill: true, opacity: 130 }),
      piece("wood", { left: 0, right: 0, bottom: 0, h: 38 }),
      sprite("uiimage/item/lock", { top: 2, right: 2, w: 24, h: 24 }),
      v.openLvLabel.small("", { bottom: 0, w: 72, h: 40, wrap: true, lines: "center" }),
    ]),
  ]),
);

// The effect has no fields to bind, so its view is made on the spot from an empty set and the
// builder takes no argument.
prefab("effect/box_lvup", viewOf("box_lvup", {}), () => skeleton("effect/equipment/box_lvup"));

/**
 * A caption with a number under it. The number comes in ready made, because only the caller has
 * the v that binds it to a field. The height is used up exactly: 24 for the caption, 54 for the
 * number and 2 below it make 80.
 */
const level = (x: number, caption: number, number: Part): Part =>
  box({ x, w: 150, h: 80 }, [label.night(caption, { top: 0, size: 18, w: 140, h: 24 }), number]);

// The sections follow each other downwards with a gap of 10. In the head, the arrow is placed
// halfway between the two levels: (-10 + 196) / 2 is 93, so it follows when either column moves.
prefab("uiprefab/MagicLampUpgradeView", MagicLampUpgradeView, (v) => {
  // Common to the two levels and the time left. Whatever is written after the spread wins, which
  // is how leftTimeLabel gets a width of 236 instead of 140.
  const big = { bottom: 2, size: 42, w: 140, h: 54 };
  // The inset ground, upgradeNode and upgradingNode all take this place, and upgradingNode begins
  // hidden. The row of buttons starts at 128, which is 16 below the strip's 112, so a higher strip
  // needs the buttons moved as well.
  const strip = { top: 0, w: INNER, h: 112 };
  // Built ahead of the layout so that the red dot can be pushed onto the children the gold button
  // already has. It is then put into the row of buttons as a finished part.
  const start = v.startBtn.gold(text("开始升级", "開始升級", "Upgrade"), { w: 256 });
  start.children.push(v.upgradeRedNode.badge());
  return panel({ w: 672, live: true, gap: 10, title: text("宝箱升级", "寶箱升級", "Box level") }, [
    v.currencyLayout.row({ w: INNER, h: 36, gap: 20, justify: "end", live: true }, []),
    box({ w: INNER, h: 104, ground: "boxNight" }, [
      piece("glow", { x: -214, w: 150, h: 100 }),
      sprite("figure/treasureBox", { x: -214, y: 12, w: 122, h: 114 }),
      level(NOW, text("当前等级", "目前等級", "This level"), v.currLvLabel.number("", { ...big, color: "gold" })),
      piece("arrowNext", { x: (NOW + NEXT) / 2 }),
      level(
        NEXT,
        text("下一等级", "下一等級", "Next level"),
        v.nextLvLabel.number("", { ...big, color: "goodBright" }),
      ),
    ]),
    box({ w: INNER, h: 432 }, [v.qualityListView({ rows: QualityRow, fill: true, gap: 4 }), v.effNode({ w: 0, h: 0 })]),
    v.unLockNode({ w: INNER, h: 48 }, [
      sprite("uiimage/item/lock", { left: 8, w: 34, h: 34 }),
      v.unlockTips.strong("", { left: 52, w: 556, h: 48, size: 17, color: "bad", wrap: true, lines: "center" }),
    ]),
    box({ w: INNER, h: 104, ground: "inset" }, [
      label.strong(text("偶尔还会吐出", "偶爾還會吐出", "It may also spit out"), {
        left: 16,
        w: 124,
        h: 60,
        size: 19,
        wrap: true,
        lines: "center",
      }),
      v.rewardsListView({ rows: Reward, horizontal: true, right: 8, w: 462, h: 88, ground: "" }),
    ]),
    box({ name: "Steps", w: INNER, h: 218 }, [
      piece("inset", strip),
      v.upgradeNode(strip, [
        v.upgradeListView.row({ left: 18, top: 18, w: 580, h: 30, gap: 0, live: true }, []),
        row({ bottom: 14, h: 36 }, [
          sprite("icon/emoji/hourglass-not-done", { w: 32, h: 32 }),
          label.strong(text("升级用时", "升級用時", "Upgrade takes")),
          v.upgradeTimeLabel.rowTitle("", { size: 24 }),
        ]),
      ]),
      v.upgradingNode({ ...strip, ground: "boxNight", hidden: true }, [
        row({ gap: 18, live: true }, [
          sprite("icon/emoji/hourglass-not-done", { w: 60, h: 60 }),
          box({ w: 240, h: 84 }, [
            label.night(text("宝箱正在长大", "寶箱正在長大", "The box is growing"), {
              top: 0,
              size: 18,
              w: 236,
              h: 24,
            }),
            v.leftTimeLabel.number("", { ...big, w: 236, color: "gold" }),
          ]),
          v.familyHelpBtn.green(text("家族求助", "家族求助", "Ask family"), { size: "small", w: 170 }),
        ]),
      ]),
      v.maxLvLabel.title("", { top: 30, w: 400, h: 50, color: "gold" }),
      row({ name: "Buttons", top: 128, w: INNER, h: 100, gap: 36, align: "start", live: true }, [
        v.buyButton({ w: 256, h: 70, ground: "buttonGreen" }, [
          row({ y: 3, gap: 6 }, [
            label.label(text("购买", "購買", "Buy"), { size: 27, outline: "#2C4A17" }),
            v.upgradeCostIcon("", { w: 36, h: 36 }),
            v.upgradeCostLabel.number("", { size: 27, outline: "#2C4A17" }),
          ]),
          v.buyRedNode.badge(),
        ]),
        start,
        v.adBtn.adButton({ hidden: true }),
        v.quickBtn.gold(text("加速", "加速", "Speed up"), { w: 230, hidden: true }),
      ]),
    ]),
  ]);
});
