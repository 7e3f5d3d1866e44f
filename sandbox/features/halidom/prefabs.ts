/*
 * Lays out the relic windows: the main view with its seven slots, the details of one relic, the
 * handbook with its sections and rows, and the notice of a new find. Each layout is registered
 * under a path together with the view class that it belongs to. The small cell is made first,
 * because the main view, the strip in the details and the handbook's rows all reuse it. The main
 * view also takes its slot distances from the altar's drawing.
 */
import { HalidomFindNew } from "../../../src/features/halidom/HalidomFindNewWindow.ts";
import {
  HalidomHandbook,
  HalidomHandbookInfoItem,
  HalidomHandbookItem,
} from "../../../src/features/halidom/HalidomHandbookWindow.ts";
import { HalidomInfo } from "../../../src/features/halidom/HalidomInfoWindow.ts";
import { HalidomItem } from "../../../src/features/halidom/HalidomItem.ts";
import { HalidomView, slotNames } from "../../../src/features/halidom/HalidomWindow.ts";
import { RewardTitlePrefab } from "../../prefabs/common/rewards.ts";
import {
  box,
  closeHint,
  label,
  nested,
  panel,
  piece,
  prefab,
  row,
  screen,
  scroll,
  sprite,
} from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import { text } from "../../tables/rows.ts";
import { RING } from "./assets.ts";

const Text = { ownedBonus: 900001108, goAndGet: 900001111, equipped: 900001113 };
const INNER = 624;
const CELL = { w: 104, h: 104 };

/**
 * The disc comes first and so lies beneath the rest. At 118 against the cell's 104 it shows 7 on
 * each side.
 */
const Cell = prefab("uiprefab/HalidomItem", HalidomItem, (v) =>
  box(CELL, [
    v.chosen.sprite("uiatlas/atlas_halidom/chosen", { w: CELL.w + 14, h: CELL.h + 14, hidden: true }),
    v.borderSprite("", CELL),
    v.iconSprite("", { w: 66, h: 66, y: 2 }),
    v.jiahao.piece("plus", { hidden: true }),
    v.lock.sprite("uiimage/item/lock", { w: 46, h: 46, hidden: true }),
    v.lvLabel.number("", { bottom: -2 }),
    v.equipped.piece("tick", { left: 0, top: 0, hidden: true }),
    v.redNode.badge({ right: 4, top: 4 }),
  ]),
);

/** A word and a price on a button's face. */
const priced = (parts: Part[]): Part => row({ y: 3, gap: 6, live: true }, parts);

/**
 * Cosine and sine of 60 degrees on the altar's ring: with RING = 190 they give 95 and 165, so the
 * outer cells meet the drawn hollows to within a rounding.
 */
const [SIDE, UP] = [RING / 2, Math.round(RING * Math.sin(Math.PI / 3))];
/**
 * Offsets from the altar's middle, in the order of `slotNames`: a new order here moves the slots
 * on the screen. There must be a place for each name, or building the view throws. The last one is
 * the middle.
 */
const PLACES = [
  [-SIDE, UP],
  [SIDE, UP],
  [-RING, 0],
  [RING, 0],
  [-SIDE, -UP],
  [SIDE, -UP],
  [0, 0],
] as const;

// The altar is shown at the size it is drawn in, 624 by 560, so the offsets in PLACES need no
// scaling. A cell at 1.2 is 124.8 wide, against 144 for its hollow. The stamp `useing` and
// `usePlanButton` share the right end of their row and would overlap if both were shown.
prefab("uiprefab/HalidomView", HalidomView, (v) => {
  const onGold = { size: 27, outline: "#7A3C0C" };
  return panel({ w: 672, title: text("圣物", "聖物", "Relics") }, [
    box({ w: INNER, h: 36 }, [
      sprite("icon/emoji/amphora", { left: 4, w: 34, h: 34 }),
      v.halidomCountLabel.rowTitle("", { left: 44, w: 120, h: 30 }),
      v.currencyItem.row({ right: 0, w: 200, h: 36, justify: "end", live: true }, []),
    ]),
    sprite("uiatlas/atlas_halidom/altar", { w: INNER, h: 560 }, [
      ...slotNames.map((name, index) =>
        v[name].nested(Cell, { x: PLACES[index]![0], y: PLACES[index]![1], scale: 1.2 }),
      ),
      v.handbookButton.round("icon/emoji/open-book", text("图鉴", "圖鑑", "Book"), { right: 14, top: 12 }),
    ]),
    box({ w: INNER, h: 56, ground: "inset" }, [
      row({ live: true }, [
        v.propNameLabel.strong("", { size: 22 }),
        v.propNumberLabel.rowTitle("", { size: 26, color: "good" }),
      ]),
    ]),
    box({ w: INNER, h: 64 }, [
      v.planBtn.dropDown(v.planLabel.night(""), { left: 0, w: 330, arrow: v.arrow.piece("arrowOpen") }),
      v.renameBtn({ left: 338, w: 56, h: 56 }, [sprite("icon/emoji/pencil", { w: 40, h: 40 })]),
      v.usePlanButton.green(v.sureButtonLabel.label("", { size: 23, outline: "#2C4A17" }), {
        size: "small",
        w: 180,
        right: 0,
      }),
      v.useing({ w: 170, h: 54, right: 5 }, [
        piece("stamp", { fill: true, angle: 5 }),
        label.strong(text("使用中", "使用中", "In use"), { angle: 5, color: "good" }),
      ]),
    ]),
    v.searchButton({ w: 340, h: 70, ground: "buttonGold" }, [
      priced([
        label.label(text("寻找圣物", "尋找聖物", "Search"), onGold),
        v.costIcon("", { w: 38, h: 38 }),
        v.costLabel.number("", onGold),
      ]),
      v.findRedNode.badge(),
    ]),
  ]);
});

// `getBtn` starts hidden because it spans -130 to 130 and lies across both other buttons, which
// reach from -290 to -10 and from 20 to 280. Whoever shows it has to hide those. The strip of
// cells is as high as a cell with its padding: 17 + 104 + 17 = 138.
prefab("uiprefab/HalidomInfo", HalidomInfo, (v) => {
  const onGreen = { size: 25, outline: "#2C4A17" };
  return panel({ w: 672, title: v.halidomTypeLabel.title("", { w: 240, h: 47 }) }, [
    v.currencyItem.row({ w: INNER, h: 36, justify: "end", live: true }, []),
    box({ w: INNER, h: 320, ground: "boxNight" }, [
      piece("glow", { w: 320, h: 280 }),
      v.halidomIcon("", { w: 180, h: 180 }),
      v.nameLabel.label("", { top: 14, w: 540, h: 42, size: 30 }),
      v.lvLabel.number("", { bottom: 16, w: 300, h: 36, size: 27, color: "gold" }),
      v.preHalidomBtn({ left: 12, w: 72, h: 96 }, [piece("arrowNext", { mirrored: true })]),
      v.nextHalidomBtn({ right: 12, w: 72, h: 96 }, [piece("arrowNext")]),
    ]),
    box({ w: INNER, h: 140, ground: "inset" }, [
      label.strong(Text.ownedBonus, { left: 20, top: 16, w: 420, h: 30, size: 22 }),
      v.propNumberLabel.rowTitle("", { right: 20, top: 14, w: 150, h: 34, size: 26, color: "good" }),
      v.descLabel.text("", { left: 20, top: 62, w: 584, h: 64, size: 22, wrap: true, lines: "center" }),
    ]),
    v.halidomTypeScrollView({ rows: Cell, horizontal: true, w: INNER, h: 138, gap: 16, padding: [17, 14, 17, 14] }),
    box({ w: INNER, h: 76 }, [
      v.strengthenBtn({ x: -150, w: 280, h: 70, ground: "buttonGreen" }, [
        priced([
          v.strengthenLabel.label("", onGreen),
          v.costIcon("", { w: 34, h: 34 }),
          v.costLabel.number("", onGreen),
        ]),
        v.strengthenRedNode.badge(),
      ]),
      v.equipBtn.gold(v.equipLabel.label("", { size: 27, outline: "#7A3C0C" }), { x: 150, w: 260 }),
      v.getBtn.gold(Text.goAndGet, { x: 0, w: 260, hidden: true }),
    ]),
  ]);
});

/**
 * The handbook's list is 624 wide with a padding of 10, which leaves 604: a row fits with 6 to
 * spare on each side.
 */
const ROW = 592;

// The cell reaches from 18 to 122, so the texts that begin at 140 stay clear of it.
prefab("uiprefab/HalidomHandbookInfoItem", HalidomHandbookInfoItem, (v) =>
  box({ w: ROW, h: 143, ground: "row" }, [
    v.halidomItem.nested(Cell, { left: 18 }),
    v.nameLabel.rowTitle("", { left: 140, top: 20, w: 300, h: 32, size: 24 }),
    v.descLabel.text("", { left: 140, top: 62, w: 430, h: 60, wrap: true }),
    v.equipped({ right: 14, top: 14, w: 130, h: 44 }, [
      piece("stamp", { fill: true, angle: 7 }),
      label.strong(Text.equipped, { angle: 7, color: "good" }),
    ]),
  ]),
);

/** It folds towards its heading. */
const hanging = (part: Part): Part => ({ ...part, anchor: [0.5, 1] });

// Section and inner list both hang from their upper edge, so a change of height moves only the
// lower one. The full height is 50 for the heading, 8 between, and 747 for the list: 805. Five
// rows of 143 take 715 of the 747, and the other 32 are enough for four gaps of 8.
prefab("uiprefab/HalidomHandbookItem", HalidomHandbookItem, (v) =>
  hanging(
    box({ w: ROW, h: 805 }, [
      box({ top: 0, w: ROW, h: 50, ground: "boxNight" }, [
        v.halidomTypeLabel.night("", { left: 20, w: 400, h: 32, size: 24 }),
        v.arrowBtn({ right: 4, w: 72, h: 56 }, [piece("arrowOpen")]),
      ]),
      hanging(v.halidomsLayout.column({ top: 58, w: ROW, h: 747, justify: "start", live: true }, [])),
    ]),
  ),
);

// `handbookContent` starts without children, as `halidomsLayout` does in a section: what they show
// has to be put in while the window runs.
prefab("uiprefab/HalidomHandbook", HalidomHandbook, (v) =>
  panel({ w: 672, h: 1040, title: text("圣物图鉴", "聖物圖鑑", "All relics") }, [
    scroll({ w: INNER, h: 956, ground: "list", padding: 10 }, [
      v.handbookContent.column({ w: ROW, justify: "start", live: true }, []),
    ]),
  ]),
);

// Glow and icon share the centre y = 30, and the glow is listed first to lie behind. At 420
// against 230 it shows 95 on each side.
prefab("uiprefab/HalidomFindNew", HalidomFindNew, (v) =>
  screen({ behind: v.blockBg.piece("dimReward") }, [
    nested(RewardTitlePrefab, { y: 300 }),
    piece("glow", { y: 30, w: 420, h: 420 }),
    v.halidomIcon("", { y: 30, w: 230, h: 230 }),
    box({ y: -180, w: 580, h: 110, ground: "boxNight" }, [
      v.descLab.night("", { w: 540, h: 90, size: 24, wrap: true, lines: "center" }),
    ]),
    closeHint({ y: -300, w: 250 }),
  ]),
);
