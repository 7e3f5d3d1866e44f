/*
 * Lays out the windows for finding, joining, founding and looking at a family. Columns are placed
 * by numbers counted from a row's left edge: cell turns such a number into options, the rows use
 * it for their values and heads uses it for the captions above them. A column therefore moves only
 * if both its row prefab and the heads call in the window change. As in the sibling modules, the
 * prefab calls run on loading and nothing is exported.
 */
import { FamilyApplyItem, FamilyApplyView } from "../../../../src/features/family/join/FamilyApplyWindow.ts";
import { FamilyCreateView } from "../../../../src/features/family/join/FamilyCreateWindow.ts";
import { FamilyListItem, FamilyListView } from "../../../../src/features/family/join/FamilyListWindow.ts";
import {
  FamilyOtherDetailItem,
  FamilyOtherDetailView,
} from "../../../../src/features/family/join/FamilyOtherDetailWindow.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import { box, label, panel, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { doorstep, INNER, memberRow, notice, ROW, small, standing, Words } from "./pieces.ts";

const NAME = text("家族", "家族", "Family");
/**
 * The columns stand 86 apart and are 84 wide by default, so cell(194) ends at 278 and the next
 * starts at 280. A wider cell would run into its neighbour.
 */
const cell = (left: number, w = 84) => ({ left, w, h: 30, align: "center" }) as const;

/** The names of a list's columns, at the places that the values have in its rows. */
const heads = (columns: readonly (readonly [name: number, left: number, w?: number])[]): Part =>
  box(
    { w: ROW, h: 30 },
    columns.map(([name, left, w]) => label.caption(name, { ...cell(left, w), size: 19 })),
  );

/** The picture hides with its text. */
function withDiamond(amount: Part): Part {
  // Changes the part it is given instead of wrapping it, which is what ties the picture's
  // visibility to the text. With a right offset of -42 and a width of 36, the diamond begins 6
  // beyond the text's edge. The text should be aligned right, or a short amount stands far from
  // its diamond.
  amount.children.push(sprite("uiimage/item/diamond", { right: -42, w: 36, h: 36 }));
  // The very same part comes back, so the call can stand inline among a box's children. Calling it
  // twice on one part would add a second diamond.
  return amount;
}

/**
 * The values at 194, 280 and 366 have to match the heads of the window below. The last one ends at
 * 450, and the button is placed from the right edge.
 */
const JoinRow = prefab("uiprefab/Family/FamilyApplyItem", FamilyApplyItem, (v) =>
  box({ w: ROW, h: 96, ground: "row" }, [
    v.name.rowTitle("", { left: 20, w: 170, h: 32 }),
    v.level.text("", cell(194)),
    v.num.text("", cell(280)),
    v.limit.text("", cell(366)),
    v.joinBtn.green(v.joinLabel.label("", { size: 23 }), { ...small, right: 14 }),
  ]),
);

// Three layers: the tinted scene, a solid box as large as the screen, and the panel. The solid box
// has to come before the panel, or it would lie over the controls. The list grows into whatever
// height the fixed parts leave of the 1030.
prefab("uiprefab/Family/FamilyApplyView", FamilyApplyView, (v) =>
  screen({}, [
    sprite("uiimage/family/scene_FamilyScene", { w: 720, h: 1680, tint: "#8C96B4" }),
    box({ w: 720, h: 1680, solid: true }),
    panel({ w: 672, h: 1030, y: 40, title: text("加入家族", "加入家族", "Join a family") }, [
      doorstep(
        "hall",
        "waving-hand",
        text(
          "一起打首领，互相帮忙，\n还有自己的商店。",
          "一起打首領，互相幫忙，\n還有自己的商店。",
          "Hunt bosses together, lend a hand, and share a shop.",
        ),
      ),
      row({ w: INNER, h: 60, justify: "between" }, [
        v.input({ w: 330, maxLength: 12, placeholder: text("请输入家族名", "請輸入家族名", "A family's name") }),
        v.searchBtn.gold(text("搜索", "搜尋", "Search"), small),
        v.searchOtherBtn.wood(text("换一批", "換一批", "Refresh"), { ...small, w: 150 }),
      ]),
      heads([
        [NAME, 20, 84],
        [Words.level, 194],
        [Words.members, 280],
        [text("要求", "要求", "Needs"), 366],
      ]),
      overgrown(v.contentParent({ rows: JoinRow, grow: true, w: INNER })),
      box({ w: INNER, h: 36 }, [
        withDiamond(v.firstJoinLabel.strong("", { w: 260, h: 36, color: "good", align: "right", x: -70 })),
      ]),
      row({ gap: 44 }, [
        v.createBtn.wood(text("创建家族", "建立家族", "Start a family"), { w: 260 }),
        v.joinAllBtn.gold(text("一键申请", "一鍵申請", "Apply to all"), { w: 260 }),
      ]),
    ]),
  ]),
);

// Serves founding and disbanding alike. Both hints fill the same box, so only one may show, and
// the title is a field because the wording depends on the use.
prefab("uiprefab/Family/FamilyCreateView", FamilyCreateView, (v) => {
  // Shared so that both hints wrap and centre alike; the one for disbanding adds only its colour.
  const hint = { w: 500, h: 60, wrap: true, lines: "center", align: "center" } as const;
  return panel({ w: 580, title: v.titleLabel.title("", { w: 240, h: 47 }) }, [
    box({ w: 500, h: 150 }, [
      piece("glow", { w: 300, h: 190 }),
      sprite("uiimage/family/family_hall", { w: 171, h: 160 }),
    ]),
    box({ w: 500, h: 60 }, [
      v.tipLabel.text(
        text(
          "起个好名字，它会绣在旗子下面",
          "起個好名字，它會繡在旗子下面",
          "Pick a good name. It goes under the flag.",
        ),
        hint,
      ),
      v.tipLabel_disband.text(
        text(
          "解散后无法恢复。确定的话，请输入“解散家族”",
          "解散後無法恢復。確定的話，請輸入「解散家族」",
          "This can't be undone. If you mean it, type Disband",
        ),
        { ...hint, color: "bad" },
      ),
    ]),
    v.input({ w: 440, h: 60, maxLength: 6 }),
    box({ w: 200, h: 44 }, [
      v.icon("", { x: -34, w: 38, h: 38 }),
      v.numLabel.strong("", { x: 36, w: 90, h: 34, size: 25, align: "left" }),
    ]),
    row({ gap: 40 }, [v.cancelButton.wood(900010002, { w: 220 }), v.sureButton.gold(900010001, { w: 220 })]),
  ]);
});

/**
 * The name ends at 278, just before the level at 280. The flag's node is 100 wide but scaled to
 * 0.86, so it shows at 86.
 */
const ListRow = prefab("uiprefab/Family/FamilyListItem", FamilyListItem, (v) =>
  box({ w: ROW, h: 104, ground: "row" }, [
    v.qizhiNode({ left: 6, w: 100, h: 100, scale: 0.86 }),
    v.familyName.rowTitle("", { left: 108, w: 170, h: 32 }),
    v.levelLabel.strong("", cell(280)),
    v.numLabel.text("", cell(366)),
    v.checkBtn.wood(text("查看", "查看", "View"), { ...small, right: 14 }),
  ]),
);

// The captions repeat the offsets of ListRow: 108, 280 and 366. The name's caption is 120 wide in
// place of the usual 84.
prefab("uiprefab/Family/FamilyListView", FamilyListView, (v) =>
  screen({ behind: v.mask.piece("dim") }, [
    panel({ w: 672, h: 980, title: 900002003 }, [
      heads([
        [NAME, 108, 120],
        [Words.level, 280],
        [Words.members, 366],
      ]),
      v.contentParent({ rows: ListRow, grow: true, w: INNER }),
    ]),
  ]),
);

const OtherMember = prefab("uiprefab/Family/FamilyOtherDetailItem", FamilyOtherDetailItem, (v) =>
  memberRow(v, [], 462),
);

// The picture starts at 14 and is 139 wide, so it ends at 153. standing gets 168, which keeps its
// texts 15 clear of the picture.
prefab("uiprefab/Family/FamilyOtherDetailView", FamilyOtherDetailView, (v) =>
  screen({ behind: v.mask.piece("dim") }, [
    panel({ w: 672, h: 1020, title: text("家族详情", "家族詳情", "Family") }, [
      box({ w: INNER, h: 150, ground: "row" }, [
        sprite("uiimage/family/family_hall", { left: 14, w: 139, h: 130 }),
        ...standing(v, 168),
      ]),
      notice(v, 110),
      overgrown(v.contentParent({ rows: OtherMember, grow: true, w: INNER })),
    ]),
  ]),
);
