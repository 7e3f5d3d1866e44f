/** The two pages of the role frame, and the title's window. */
import { FactionView } from "../../../../src/features/classes/FactionWindow.ts";
import { FactionAwakenView } from "../../../../src/features/classes/runes/FactionAwakenWindow.ts";
import { TitleView } from "../../../../src/features/classes/titles/TitleWindow.ts";
import { Currency2Prefab, CurrencyPrefab } from "../../../prefabs/common/items.ts";
import {
  badge,
  box,
  column,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { holding, type Part, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { ATLAS, asGroup, CLASS_SKILL, caption, PASSIVES, PropertyCell, skillRow, TaskCell } from "./cells.ts";

/**
 * The panel of a page is 704 wide, so this leaves 24 on either side. Blocks that share a row must
 * add up to it: the two skill columns below take 292 + 6 + 358 = 656.
 */
const INNER = 656;

/** Stands above the frame's tabs. */
const page = (title: number, parts: Part[]): Part =>
  screen({}, [panel({ w: 704, h: 894, bottom: 196, gap: 8, title }, parts)]);

/**
 * The builders are keyed by the fields of the view, so a name that the view does not declare fails
 * to compile.
 */
type ClassWords = Builders<typeof FactionView.fields>;

/**
 * Lays out the top block of the class page: the figure before a forest, round buttons on the left
 * and the stats on the right. Children are drawn in list order, so the scene must come first and
 * the effect node after the figure.
 */
function hero(v: ClassWords): Part {
  // The field names are put together from the argument: "hp" reaches hpNameLabel and hpNumLabel.
  // The narrow union type lets the compiler check the composed names, which a plain string would
  // not.
  const attribute = (name: "hp" | "atk" | "def" | "speed"): Part =>
    box({ w: 228, h: 30 }, [
      v[`${name}NameLabel`].night("", { left: 0, w: 124, h: 26, size: 19 }),
      v[`${name}NumLabel`].number("", { right: 0, w: 100, h: 26, color: "#9FE35E" }),
    ]);
  // The scene is 1159 high and the block 350, so the clipping box cuts it down to a strip. Its
  // fill of 3 leaves a thin rim of the block's own ground around the picture.
  return box({ w: INNER, h: 350, ground: "boxNight" }, [
    box({ fill: 3, clip: 12 }, [sprite("scene/forest", { w: 652, h: 1159, y: 70 })]),
    v.showRole({ x: -104, y: -152, scale: 0.72 }),
    v.effNode({ x: -96, y: -40 }),
    column({ left: 10, top: 10, h: 228, gap: 6, justify: "start", live: true }, [
      v.previewBtn.round("icon/emoji/deciduous-tree", text("职业树", "職業樹", "Tree")),
      v.changeFigureBtn.round("icon/emoji/t-shirt", text("换装", "換裝", "Looks")),
      v.resetBtn.round("icon/emoji/hourglass-done", text("重置", "重置", "Reset")),
    ]),
    column({ right: 12, w: 260, h: 326, gap: 4, ground: "boxNight" }, [
      box({ w: 236, h: 72 }, [
        v.factionSprite("", { ...square(68), left: 0 }),
        v.factionLabel.label("", { left: 74, top: 6, w: 162, h: 32, size: 24 }),
        v.roleLvLabel.number("", { left: 74, top: 40, w: 162, h: 26, color: "#FFE08A" }),
      ]),
      box({ w: 236, h: 42, ground: "capsuleBrass" }, [
        sprite("icon/emoji/crossed-swords", { ...square(34), left: 8 }),
        v.fightingLabel.number("", { x: 12, w: 160, h: 32, size: 26 }),
      ]),
      ...(["hp", "atk", "def", "speed"] as const).map(attribute),
      v.findBtn.wood(text("属性详情", "屬性詳情", "All stats"), { size: "small", w: 228 }),
    ]),
  ]);
}

// The five blocks are 350 + 112 + 68 + 186 + 66 = 782 high, and four gaps of 8 bring them to 814
// of the panel's 894. What is left goes to the title and the edges, so a block that grows has to
// take its height from another. The skill cells are scaled to 0.76 for the same reason of room:
// five of them need about 349 of the 358 in their column. The potted plant hangs on the no-title
// label, so both appear and vanish together.
prefab("uiprefab/FactionView", FactionView, (v) =>
  page(text("职业", "職業", "Class"), [
    hero(v),
    row({ w: INNER, h: 112, gap: 6 }, [
      column({ w: 292, h: 112, gap: 3, ground: "inset" }, [caption(CLASS_SKILL), v.activeListView(skillRow(4, 0.76))]),
      column({ w: 358, h: 112, gap: 3, ground: "inset" }, [caption(PASSIVES), v.passiveListView(skillRow(5, 0.76))]),
    ]),
    box({ w: INNER, h: 68 }, [
      v.titleSprite("", { w: 63, h: 68, left: 4 }),
      v.titleNameLabel.heading("", { left: 78, top: 2, w: 420, h: 32, size: 24 }),
      v.titleLvPb.time({
        left: 78,
        bottom: 4,
        w: 420,
        h: 26,
        progress: 0,
        text: v.titleLvLabel.number("", { size: 18 }),
      }),
      v.currencyItem.nested(Currency2Prefab, { right: 4 }),
    ]),
    box({ w: INNER, h: 186 }, [
      v.propListView({ rows: PropertyCell, columns: 3, gap: 5, w: INNER, h: 186, padding: [8, 6, 8, 6] }),
      holding(
        v.noTitleLabel.text(
          text(
            "再长大一点，头衔就会找上门来。",
            "再長大一點，頭銜就會找上門來。",
            "Grow a little more, and a title will find you.",
          ),
          { y: -54, w: 600, h: 30 },
        ),
        sprite("icon/emoji/potted-plant", { ...square(100), y: 74 }),
      ),
    ]),
    holding(
      v.evolutionBtn.gold(v.evolutionLabel.label("", { size: 29 }), { w: 280, h: 66 }),
      v.evolutionRedNode.badge(),
    ),
  ]),
);

// A task cell is 572 wide, which leaves 24 of the list's 596. In height, four cells take 448 of
// the 500, so a title with more tasks than that has to scroll. The button has no fixed words: its
// label is a field of the view.
prefab("uiprefab/TitleView", TitleView, (v) =>
  panel({ w: 644, title: text("头衔任务", "頭銜任務", "Title missions") }, [
    v.taskScrollView({ rows: TaskCell, w: 596, h: 500 }),
    column({ w: 596, h: 96, gap: 8, ground: "inset" }, [
      row({ w: 556, h: 30, justify: "between" }, [
        label.rowTitle(text("头衔属性", "頭銜屬性", "Title stats"), { w: 200, h: 30, align: "left" }),
        v.factionLabel.strong("", { w: 340, h: 28, align: "right" }),
      ]),
      v.factionProgressBar.time({ w: 556, h: 26, text: v.factionProgressLabel.number("", { size: 18 }) }),
    ]),
    v.evolutionBtn.gold(v.evolutionLabel.label("", { size: 29 }), { w: 280 }),
  ]),
);

/**
 * Offsets from the middle of the rune block, with y growing upwards. The toggle numbered n takes
 * entry n - 1, so odd numbers stand on the left and even ones on the right, from top to bottom.
 * The outermost runes reach 236 + 50 = 286 to the side, within the block's half width of 328.
 */
const runePlaces = [
  [-140, 150],
  [140, 150],
  [-236, 0],
  [236, 0],
  [-140, -150],
  [140, -150],
] as const;

type RuneWords = Builders<typeof FactionAwakenView.fields>;

/**
 * Fills one of the six rune toggles. Its children carry plain node names instead of view fields,
 * because the same set recurs in each toggle, and a field could point at just one of them.
 */
function rune(toggle: RuneWords["runeToggle1"], [x, y]: readonly [number, number]): Part {
  // This one object is both a child of the toggle and the mark handed to it, so it must not be
  // built twice. At 128 it is wider than the border of 100, and being first in the list it lies
  // behind, so a glow of 14 shows on each side.
  const mark = sprite(`${ATLAS}/runeChosen`, { ...square(128), name: "CheckMark", hidden: true });
  // The order is the order of drawing. The mask dims the border and the rune's picture, while the
  // level and the red dot come after it and stay clear.
  const parts = [
    mark,
    sprite("uiatlas/atlas_common/icon_border_skill_4", square(100)),
    sprite("", { ...square(58), name: "runeSprite" }),
    sprite(`${ATLAS}/disc`, { ...square(100), tint: "#0E1226B0", name: "runeMask" }, [
      sprite("icon/emoji/zzz", { ...square(36), x: 24, y: 24 }),
    ]),
    label.number("", { bottom: -6, name: "runeLv" }),
    badge({ name: "redNode", right: 4, top: 4 }),
  ];
  // The mark is passed again beside the children, which ties the hidden glow to the state of the
  // toggle.
  return toggle.marked({ ...square(100), x, y }, parts, mark);
}

/** The price stands on a light plate above its button. */
const priced = (price: Part, icon: string, button: Part): Part =>
  column({ gap: 2 }, [row({ h: 32, gap: 4 }, [sprite(`uiimage/item/${icon}`, square(28)), price]), button]);

// The blocks take 470 + 194 + 124 = 788, or 804 with two gaps, of the panel's 894. The group wraps
// the box whose direct children are the six toggles, since a box in between would part them from
// it. The row of buttons needs 136 + 210 + 210 and two gaps of 20, which is 596 of its 616. At the
// bottom, the button for waking a rune and the hidden one for trading in clocks share one place,
// so one of them has to be hidden while the other shows. The clock price hangs outside its button:
// 140 to the right less its width of 124 leaves 16 between them.
prefab("uiprefab/FactionAwakenView", FactionAwakenView, (v) =>
  page(text("觉醒符文", "覺醒符文", "Runes"), [
    box({ w: INNER, h: 470, ground: "boxNight" }, [
      box({ fill: 3, clip: 12 }, [sprite("scene/cave", { w: 652, h: 1159, y: 70, tint: "#8078B0" })]),
      sprite(`${ATLAS}/runeRing`, { w: 520, h: 400 }),
      v.showRole("", { ...square(240), y: 26 }),
      box({ y: -112, w: 176, h: 36, ground: "capsule" }, [v.factionNameLabel.label("", { w: 156, h: 28 })]),
      asGroup(
        box(
          { w: INNER, h: 470 },
          ([1, 2, 3, 4, 5, 6] as const).map((n) => rune(v[`runeToggle${n}`], runePlaces[n - 1]!)),
        ),
      ),
    ]),
    box({ w: INNER, h: 194, ground: "inset" }, [
      v.runeNameLabel.heading("", { left: 20, top: 14, w: 310, h: 34 }),
      v.runePropLabel.strong("", { right: 132, top: 18, w: 190, h: 28 }),
      v.runeNumLabel.rowTitle("", { right: 20, top: 16, w: 106, h: 30, color: "good" }),
      piece("divider", { top: 56, w: 616 }),
      v.unLockTipLabel.strong("", { y: -30, w: 600, h: 30 }),
      v.ButtonLayout.row({ bottom: 14, w: 616, h: 108, gap: 20, align: "end" }, [
        box({ w: 136, h: 70 }, [v.CurrencyItem.nested(CurrencyPrefab)]),
        priced(
          v.costLabel1.rowTitle("", { w: 60, h: 30, align: "left" }),
          "sparkles",
          holding(v.upgradeBtn.green(text("升级", "升級", "Upgrade"), { w: 210 }), v.upgradeRedNode.badge()),
        ),
        priced(
          v.costLabel2.rowTitle("", { w: 60, h: 30, align: "left" }),
          "sparkles",
          holding(
            v.upgradeMoreBtn.green(v.upgradeLabel.label("", { size: 29 }), { w: 210 }),
            v.upgradeMoreRedNode.badge(),
          ),
        ),
      ]),
    ]),
    box({ w: INNER, h: 124 }, [
      v.tipsLabel.caption(
        text(
          "唤醒全部六枚符文，即可在“职业”页觉醒",
          "喚醒全部六枚符文，即可在「職業」頁覺醒",
          "Wake all six runes, then awaken on the page “Class”",
        ),
        { top: 6, w: 620, h: 28, size: 20, color: "text" },
      ),
      holding(
        v.randomBtn.gold(text("唤醒符文", "喚醒符文", "Wake a rune"), { w: 280, bottom: 8 }),
        box({ right: -140, w: 124, h: 44, ground: "inset" }, [
          sprite("uiimage/item/alarm-clock", { ...square(34), left: 6 }),
          v.awakenCostLabel("", { x: 18, size: 24, align: "center" }),
        ]),
        v.awakeRedNode.badge(),
      ),
      holding(
        v.transformBtn.wood(text("转化闹钟", "轉化鬧鐘", "Trade in clocks"), { w: 280, bottom: 26, hidden: true }),
        v.transformRedNode.badge(),
      ),
    ]),
  ]),
);
