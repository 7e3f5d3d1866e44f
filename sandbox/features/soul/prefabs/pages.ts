/*
 * Lays out the ring window and its three pages: wearing, fusing and taking apart. The window
 * offers only three frames of equal size, and each page is a separate prefab made to fill one. A
 * page is a column in which fixed rows keep their height and one growing box takes the rest. The
 * ring lists and the empty notice share their settings, so a change to these reaches all three
 * pages.
 */
import { SoulCompose } from "../../../../src/features/soul/compose/SoulCompose.ts";
import { SoulDecompose } from "../../../../src/features/soul/SoulDecompose.ts";
import { SoulInlay } from "../../../../src/features/soul/SoulInlay.ts";
import { SoulView } from "../../../../src/features/soul/SoulWindow.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import { box, column, label, panel, piece, prefab, row, spacer, tabs } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { nothingHere, SetNamePrefab, SetPrefab, SlotPrefab, SoulItemPrefab } from "./cells.ts";

const PAGE = { w: 624, h: 900 } as const;
/**
 * For the column of a page: the size of the frame it goes into, so the two cannot drift apart.
 */
const page = { ...PAGE, gap: 10, justify: "start" } as const;
/**
 * Four rings of 140 and three gaps of 12 take 596 of the 624.
 */
const souls = { rows: SoulItemPrefab, columns: 4, gap: 12, gapY: 6, fill: true } as const;
const EMPTY = { w: 400, h: 160, hidden: true } as const;
/**
 * A function, since each page needs a notice of its own.
 */
const noSoul = () => nothingHere(text("这里连个魂都没有", "這裡連個魂都沒有", "Not a soul here"));
/**
 * Six slots fit: 6 × 96 plus five gaps of 5 is 601, within the 608 that the padding leaves.
 */
export const slotRow = { rows: SlotPrefab, horizontal: true, w: 624, h: 120, gap: 5, padding: 8 } as const;

const FUSE = text("融合", "融合", "Fuse");
const DECOMPOSE = text("分解", "分解", "Take apart");

// The three frames lie on one another inside a single box, so only the page of the chosen tab
// should be visible.
prefab("uiprefab/SoulView", SoulView, (v) =>
  panel({ w: 672, title: text("魂环", "魂環", "Soul rings") }, [
    tabs(
      [
        v.inlayToggle.tab(text("镶嵌", "鑲嵌", "Wear"), { w: 200 }),
        v.composeToggle.tab(FUSE, { w: 200 }),
        v.decomposeToggle.tab(DECOMPOSE, { w: 200 }),
      ],
      { w: 624 },
    ),
    v.inlayRedNode({ w: 20, h: 20, left: 214, top: 48, hidden: true }, [piece("badge")]),
    box(PAGE, [v.inlayPage(PAGE), v.composePage(PAGE), v.decomposePage(PAGE)]),
  ]),
);

// The list of sets and InlayNode fill the same box, and InlayNode starts hidden; the list of sets
// comes first. The box gets 690 in height: 900 less 120, 70 and two gaps of 10. Within InlayNode
// the rings begin at 62, below the back button and heading.
prefab("uiprefab/SoulInlay", SoulInlay, (v) =>
  column(page, [
    v.positionListView({ ...slotRow, ground: "boxNight" }),
    box({ grow: true, w: 624 }, [
      v.composeListView({ rows: SetPrefab, fill: true }),
      v.InlayNode({ fill: true, hidden: true }, [
        v.backBtn.wood(text("返回", "返回", "Back"), { size: "small", left: 0, top: 0 }),
        v.soulTypeLabel.heading("", { top: 8, w: 340, h: 38 }),
        box({ left: 0, right: 0, top: 62, bottom: 0 }, [overgrown(v.inlayListView(souls)), v.noSoul(EMPTY, noSoul())]),
      ]),
    ]),
    row({ gap: 10, h: 70 }, [
      v.tipBtn.help(),
      v.previewBtn.wood(text("预览", "預覽", "Preview"), { w: 178 }),
      v.attributeBtn.wood(text("总属性", "總屬性", "Totals"), { w: 178 }),
      v.displayBtn.gold(text("展示", "展示", "Showcase"), { w: 178 }),
    ]),
  ]),
);

// Eight set names take two rows of four: 4 × 146 plus three gaps of 6 is 602 wide, and two rows
// with their gap are 110 high. In the box below, the plus at -126 is midway between the slots at
// -210 and -42.
prefab("uiprefab/SoulCompose", SoulCompose, (v) =>
  column(page, [
    v.typeListView({ rows: SetNamePrefab, columns: 4, gap: 6, w: 624, h: 138 }),
    box({ w: 624, h: 216, ground: "inset" }, [
      v.soulInlayItem1.nested(SlotPrefab, { x: -210, y: 26 }),
      label.rowTitle("+", { x: -126, y: 26, size: 40 }),
      v.soulInlayItem2.nested(SlotPrefab, { x: -42, y: 26 }),
      piece("arrowNext", { x: 66, y: 26 }),
      v.soulItem.nested(SoulItemPrefab, { x: 190, y: 16, scale: 1.1 }),
      v.descLabel.text("", { bottom: 10, w: 580, h: 28 }),
    ]),
    box({ grow: true, w: 624 }, [overgrown(v.soulListView(souls)), v.noSoul(EMPTY, noSoul())]),
    box({ w: 624, h: 70 }, [v.tipBtn.help({ left: 0 }), v.composeButton.gold(FUSE, { w: 260 })]),
  ]),
);

// The label and the triangle are handed to the drop-down, which makes them part of the button
// while the view keeps hold of both. The spacer takes the free width and so pushes the red button
// to the right end.
prefab("uiprefab/SoulDecompose", SoulDecompose, (v) =>
  column(page, [
    box({ grow: true, w: 624 }, [overgrown(v.decomposeListView(souls)), v.noSoul(EMPTY, noSoul())]),
    v.preViewNode({ w: 624, h: 120, ground: "inset" }, [
      label.heading(text("分解可得", "分解可得", "You get"), { left: 24 }),
      v.propItem.nested(PropItemPrefab),
    ]),
    row({ w: 624, h: 70, gap: 14 }, [
      v.qualityButton.dropDown(v.qualityLabel.night(""), {
        w: 250,
        arrow: v.triangle({ w: 24, h: 24 }, [piece("arrowOpen")]),
      }),
      v.allToggle(text("全选", "全選", "All")),
      spacer(),
      v.decomposeButton.red(DECOMPOSE, { w: 220 }),
    ]),
  ]),
);
