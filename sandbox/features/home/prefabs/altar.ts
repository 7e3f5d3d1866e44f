/*
 * Builds the altar's screen, the window with its odds, the rows that both repeat and the effect of
 * a prayer. Each builder receives v, whose members make parts that carry the names of the view
 * class's fields, so a part must keep the name its class uses. The row prefabs are kept in
 * constants and handed to the lists as their rows. Many labels start out empty, and several parts
 * share one place, as they stand for different states.
 */
import { HomeAltarPropertyItem } from "../../../../src/features/home/altar/HomeAltarPropertyItem.ts";
import { HomeAltarTipsItem, HomeAltarTipsView } from "../../../../src/features/home/altar/HomeAltarTipsWindow.ts";
import { HomeAltarOptionalPlanItem, HomeAltarView } from "../../../../src/features/home/altar/HomeAltarWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import {
  box,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  skeleton,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

/**
 * Also the width of the plan bar, the list and the hint, which keeps their edges in line.
 */
const SLOT = { w: 640, h: 72 };
/**
 * All three padlocks take this place, so the lock does not jump when its state changes.
 */
const LOCK = { right: 18, w: 44, h: 44 };

prefab("effect/ui_eff_StatueRefresh", viewOf("ui_eff_StatueRefresh", {}), () => skeleton("effect/altar/prayer"));

/**
 * The columns just fit: the description ends at 480, the percentage runs from 484 to 572, and the
 * lock starts at 578. The effect's node lies outside the button and after it, and so above the
 * whole row.
 */
const Slot = prefab("uiprefab/HomeAltarPropertyItem", HomeAltarPropertyItem, (v) =>
  box(SLOT, [
    v.clickBtn(SLOT, [
      v.bgSprite("uiatlas/atlas_common/bg_boxlv_0", SLOT),
      v.propertySprite("", { left: 16, w: 132, h: 36 }),
      v.propertyDescLabel.label("", { left: 160, w: 320, h: 34, size: 23 }),
      v.propertyPercentLabel.number("", { right: 68, w: 88, h: 30, size: 22 }),
      v.lockNode.sprite("icon/emoji/locked", LOCK),
      v.unLockNode.sprite("icon/emoji/unlocked", { ...LOCK, opacity: 150 }),
      v.grayLockNode.sprite("icon/emoji/locked", { ...LOCK, gray: true }),
    ]),
    v.effectBgNode(POINT),
  ]),
);

/**
 * At 56 high, three rows take 168 of the 182 that the drop-down list gives them.
 */
const PlanRow = prefab("uiprefab/HomeAltarOptionalPlanItem", HomeAltarOptionalPlanItem, (v) =>
  box({ w: 318, h: 56 }, [
    v.blockBtn({ fill: true }, [
      v.lightNode.piece("optionChosen", { fill: 1 }),
      v.curPlanLabel.night("", { left: 12, w: 250, h: 32 }),
      v.lockNode.sprite("icon/emoji/locked", { right: 10, w: 32, h: 32 }),
    ]),
  ]),
);

// Here y counts upwards from the middle of the screen. The list's 410 holds five rows: 5 * 72 + 4
// * 12 = 408. The switch button and the in-use badge share the right end of the plan bar, and both
// start hidden. The list of plans comes last to lie over the bonuses; its left edge at -320 and
// its top at 57 put it right under the drop-down button, whose foot is at 60.
prefab("uiprefab/HomeAltarView", HomeAltarView, (v) =>
  screen({}, [
    box({ fill: true, solid: true }),
    sprite("uiimage/homeAltar/shrine", { w: 720, h: 1680 }),
    titlePlate(text("祭台", "祭台", "Altar"), { top: 14, left: 0, scale: 0.86 }),
    v.currencyItem.row({ top: 28, right: 96, w: 200, h: 44, justify: "end", live: true }, []),
    v.closeBtn.close({ right: 14, top: 22 }),
    box({ y: 470, w: 560, h: 58, ground: "capsuleWood" }, [
      v.levelLabel.label("", { left: 20, w: 190, h: 32, size: 23, color: "gold" }),
      v.levelProgress.experience({
        left: 216,
        w: 276,
        h: 26,
        text: v.progressLabel.number("", { w: 200, h: 24, size: 18 }),
      }),
      v.tipsBtn.help({ right: 2 }),
    ]),
    v.effectBgNode({ ...POINT, y: 300 }),
    box({ y: 88, w: SLOT.w, h: 60 }, [
      v.optionalPlanBtn.dropDown(v.curPlanLabel.night(""), {
        left: 0,
        w: 330,
        h: 56,
        arrow: v.arrowNode.piece("arrowOpen"),
      }),
      v.changPlanNameBtn({ left: 338, w: 56, h: 56 }, [sprite("icon/emoji/pencil", { w: 40, h: 40 })]),
      v.switchBtn.green(text("使用方案", "使用方案", "Use plan"), { size: "small", w: 180, right: 0, hidden: true }),
      v.usingNode({ right: 0, w: 180, h: 46, ground: "capsule", hidden: true }, [
        piece("tick", { left: 12 }),
        label.label(text("使用中", "使用中", "In use"), { x: 14, size: 22 }),
      ]),
    ]),
    v.propertyList({ y: -164, w: SLOT.w, h: 410, rows: Slot, gap: 12, ground: "" }),
    label.label(
      text(
        "点击词条可锁定，锁定越多，祈灵越贵。",
        "點擊詞條可鎖定，鎖定越多，祈靈越貴。",
        "Tap a bonus to keep it. Each lock makes praying dearer.",
      ),
      { y: -402, w: SLOT.w, h: 30 },
    ),
    v.upgradeBtn({ y: -520, w: 340, h: 140 }, [
      piece("buttonGold", { top: 0, w: 340, h: 88 }),
      label.label(text("祈灵", "祈靈", "Pray"), { top: 16, w: 280, h: 48, size: 36, outline: buttonInk.gold }),
      box({ bottom: 0, w: 230, h: 46, ground: "row" }, [
        row({ gap: 6, live: true }, [sprite("uiimage/item/leafy-green", { w: 34, h: 34 }), v.costLabel.rowTitle("")]),
      ]),
    ]),
    v.optionalMask({ ...POINT, hidden: true }, [
      v.optionalBg({ w: 2000, h: 4000 }, []),
      v.optionalList({ x: -155, y: -34, w: 330, h: 182, rows: PlanRow, gap: 0, padding: 4, ground: "dropDown" }),
    ]),
  ]),
);

/**
 * The inner row has the same right margin, width and column sizes as the heading in the window
 * below, so the levels stand over their percentages. Change them in both places.
 */
const RateRow = prefab("uiprefab/HomeAltarTipsItem", HomeAltarTipsItem, (v) =>
  box({ w: 556, h: 58, ground: "row" }, [
    v.qualitySprite("", { left: 14, w: 132, h: 36 }),
    row({ right: 8, w: 390, h: 40, live: true }, [
      v.curPropertyLabel.rowTitle("", { w: 160, h: 30, align: "center" }),
      v.jiantouNode.piece("arrowUp", { angle: -90, scale: 0.7 }),
      v.nextPropertyLabel.rowTitle("", { w: 160, h: 30, align: "center", color: "good" }),
    ]),
  ]),
);

// The list's 598 shows nine whole rows, 9 * 58 + 8 * 6 = 570, and the start of a tenth. The close
// button's negative margins let it hang over the panel's corner.
prefab("uiprefab/HomeAltarTipsView", HomeAltarTipsView, (v) =>
  screen({ dim: "dim", behind: v.maskBg({}, [piece("dim", { fill: true })]) }, [
    panel({ w: 628, title: text("品质概率", "品質機率", "The odds") }, [
      box({ w: 556, h: 40 }, [
        row({ right: 8, w: 390, h: 40, live: true }, [
          v.curLevel.rowTitle("", { w: 160, h: 30, align: "center" }),
          v.jiantouNode.piece("arrowUp", { angle: -90, scale: 0.7 }),
          v.nextLevel.rowTitle("", { w: 160, h: 30, align: "center", color: "good" }),
        ]),
      ]),
      v.itemList({ w: 578, h: 598, rows: RateRow, gap: 6 }),
      v.closeBtn.close({ right: -7, top: -11 }),
    ]),
  ]),
);
