/*
 * Builds two windows about game functions: a list of those still to come, and the festive screen
 * for one that has just opened. The list window takes its row prefab as a value, so the row is
 * registered before it. Icons, titles and conditions start empty, while fixed words come from
 * `text` in three languages.
 */
import { FunctionPreviewItem, FunctionPreviewView } from "../../src/game/previews/FunctionPreviewWindow.ts";
import { FunctionUnlockView } from "../../src/game/previews/FunctionUnlockWindow.ts";
import { text } from "../tables/rows.ts";
import { PropItemPrefab } from "./common/items.ts";
import { box, closeHint, label, panel, piece, prefab, screen, sprite, titlePlate } from "./vocabulary/index.ts";

/**
 * Child order matters here. Unavail fills the row and comes first, so it changes the ground
 * without covering the content; the received stamp comes last and lies tilted over the item at the
 * right.
 */
const Row = prefab("uiprefab/FunctionPreviewItem", FunctionPreviewItem, (v) =>
  box({ w: 564, h: 118, ground: "row" }, [
    v.Unavail.piece("rowRead", { fill: true }),
    piece("functionRing", { left: 14, w: 88, h: 88 }),
    v.IconSprite("", { left: 28, w: 60, h: 60 }),
    v.Ttitle.heading("", { left: 118, top: 20, w: 320, h: 36 }),
    v.Condition.strong("", { left: 118, bottom: 22, w: 320, h: 28, size: 19 }),
    v.BtnPropItem.nested(PropItemPrefab, { right: 14, scale: 0.88 }),
    v.received({ right: 8, top: 16, w: 108, h: 48, angle: 7, scale: 0.85 }, [
      piece("row", { fill: 3 }),
      piece("stamp", { fill: true }),
      label.strong(text("已领取", "已領取", "Claimed"), { size: 21, color: "good" }),
    ]),
  ]),
);

prefab("uiprefab/FunctionPreviewView", FunctionPreviewView, (v) =>
  panel({ w: 640, h: 980, title: text("功能预告", "功能預告", "Coming up") }, [
    label.caption(
      text("前面的路上，还有这些在等你。", "前面的路上，還有這些在等你。", "All this waits further down the road."),
      {
        size: 19,
      },
    ),
    v.TableView({ rows: Row, w: 592, grow: true }),
    v.BtnClose.close(),
  ]),
);

// Rays, glow and ring share the centre y 70, so they must move together. The sparkles sit on a
// diagonal: side -1 gives x -156, y 14, and side 1 gives x 156, y 126.
prefab("uiprefab/functionUnlock/FunctionUnlockView", FunctionUnlockView, (v) =>
  screen({ opens: true, behind: v.BtnMask({ ground: "dimReward" }) }, [
    v.lightCircle.sprite("ui/rays", { y: 70, w: 1000, h: 1000, opacity: 120 }),
    v.lightCircle2.sprite("ui/rays", { y: 70, w: 560, h: 560, angle: 11, opacity: 220 }),
    piece("glow", { y: 70, w: 420, h: 420 }),
    piece("functionRing", { y: 70, w: 216, h: 216 }),
    v.Icon("", { y: 72, w: 136, h: 136 }),
    ...[-1, 1].map((side) => sprite("icon/emoji/sparkles", { x: side * 156, y: 70 + side * 56, w: 56, h: 56 })),
    // Above the ribbon of the power, which a new level brings at the same moment.
    box({ y: 346, w: 600, h: 100 }, [
      titlePlate(label.title(text("新功能开启", "新功能開啟", "Unlocked!"), { size: 40 }), {
        top: 10,
        w: 440,
        scale: 1.3,
      }),
    ]),
    v.FucName.banner("", { y: -110, w: 560, h: 72, outline: "#2B1A12" }),
    closeHint({ y: -240, w: 250 }),
  ]),
);
