/*
 * Lays out the role screen, the hero's property window and the attribute comparison, each through
 * a builder that gets the view's fields as `v`. Parts made through `v` stand for fields the view
 * works with; the rest is decoration that it has no handle on. The property grids and the
 * comparison lists are laid out empty, so their entries must be added at runtime. Item, group and
 * window of the comparison are separate prefabs that line up because they share INNER and the same
 * offsets from the middle.
 */
import { BattlePropertyTypeGroup as Group } from "../../../src/config/openEnums.ts";
import {
  AttributeCompareGroup,
  AttributeCompareItem,
  AttributeCompareView,
} from "../../../src/features/character/AttributeCompareWindow.ts";
import { RoleView } from "../../../src/features/character/RoleWindow.ts";
import { groupTitles } from "../../../src/features/character/statGroups.ts";
import { UserPropertyView } from "../../../src/features/character/UserPropertyWindow.ts";
import { box, label, panel, piece, prefab, row, screen, scroll, sprite } from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

// The frame

type RoleWords = Builders<typeof RoleView.fields>;

/**
 * The types are borrowed from one toggle and one dot, so the other two pairs must have builders of
 * the same shape.
 */
function tab(toggle: RoleWords["skillToggle"], dot: RoleWords["RedNode_tab1"], icon: string, name: number): Part {
  // One and the same part goes into the children and into `marked` as its last argument. A second
  // piece built there would not be the one on the tab.
  const mark = piece("boxMoss", { fill: true, name: "CheckMark", hidden: true });
  const face = [sprite(icon, { w: 42, h: 42, left: 22 }), label.label(name, { size: 24, x: 22, w: 124, h: 32 })];
  return toggle.marked({ w: 216, h: 62 }, [piece("buttonWoodSmall", { fill: true }), mark, ...face, dot.badge()], mark);
}

// Three tabs of 216 and two gaps of 12 take 672 of the 720 across, which leaves 48 for both ends
// together.
prefab("uiprefab/RoleView", RoleView, (v) =>
  screen({}, [
    box({ name: "Botton", bottom: 108, w: 720, h: 92, solid: true }, [
      piece("board", { left: -20, right: -20, top: 0, bottom: -12 }),
      v.toggleGroup.row({ gap: 12, y: 6, h: 62, live: true }, [
        tab(v.factionToggle, v.RedNode_tab1, "icon/emoji/graduation-cap", text("职业", "職業", "Class")),
        tab(v.skillToggle, v.RedNode_tab2, "uiimage/item/book", text("技能", "技能", "Skills")),
        tab(v.awakenToggle, v.RedNode_tab3, "icon/emoji/glowing-star", text("符文", "符文", "Runes")),
      ]),
    ]),
  ]),
);

// The two lists of properties

const INNER = 580;
const LINE = 44;

/**
 * Takes a finished label, not a text id: the property window passes fixed words, while the
 * comparison passes its own `typeLabel` field.
 */
const heading = (title: Part): Part => box({ name: "titleNode", w: INNER, h: 46, ground: "boxMoss" }, [title]);
const title = { size: 23, w: 400, h: 32, outline: "#2C4A17" };

prefab("uiprefab/userproperty/UserPropertyView", UserPropertyView, (v) => {
  // Gives back two siblings, heading and grid, which the scroll spreads into its own children, so
  // no box surrounds a group.
  const group = (layout: typeof v.basePropLayout, id: number): Part[] => [
    heading(label.label(id, title)),
    layout.grid({ w: INNER, columns: 2, gap: 6, live: true }, []),
  ];
  return screen({ behind: v.blockBg.piece("dim"), opens: true }, [
    panel({ name: "UserPropertyNode", w: 640, h: 1024, title: text("角色属性", "角色屬性", "Hero stats") }, [
      box({ name: "FightLayout", w: INNER, h: 92, ground: "boxNight" }, [
        row({ gap: 14 }, [
          sprite("uiimage/item/power", { w: 52, h: 52 }),
          label.night(text("战力", "戰力", "Power"), { size: 24 }),
          v.fightingLabel.number("", { size: 42, color: "gold" }),
        ]),
      ]),
      scroll({ grow: true, w: INNER, gap: 10 }, [
        ...group(v.basePropLayout, groupTitles[Group.BASE_TYPE]),
        ...group(v.seniorPropLayout, groupTitles[Group.SENIOR_TYPE]),
        ...group(v.finalPropLayout, groupTitles[Group.FINAL_TYPE]),
      ]),
    ]),
  ]);
});

// Both arrows take the same place, so only one can be seen properly at a time. Counted from the
// middle they reach from -276 to -242, and `selfLabel` begins at -240: widening either makes them
// touch.
prefab("uiprefab/AttributeCompareItem", AttributeCompareItem, (v) =>
  box({ w: INNER, h: LINE, ground: "inset" }, [
    v.icon_up.sprite("uiatlas/atlas_common/icon_up", { left: 14, w: 34, h: 34 }),
    v.icon_down.sprite("uiatlas/atlas_common/icon_down", { left: 14, w: 34, h: 34 }),
    v.selfLabel.rowTitle("", { x: -180, w: 120, h: 28, size: 21 }),
    v.nameLabel.strong("", { w: 220, h: 28, size: 19 }),
    v.otherLabel.rowTitle("", { x: 180, w: 120, h: 28, size: 21 }),
  ]),
);

prefab("uiprefab/AttributeCompareGroup", AttributeCompareGroup, (v) =>
  box.column({ w: INNER, live: true }, [
    heading(v.typeLabel.label("", title)),
    v.list_attr.column({ w: INNER, gap: 5, live: true }, []),
  ]),
);

// "You" and "Them" stand at -180 and 180, the offsets of `selfLabel` and `otherLabel` in the item.
// Move them together, or the heads no longer stand above their values.
prefab("uiprefab/AttributeCompareView", AttributeCompareView, (v) =>
  screen({ behind: v.maskBg.sign("dim") }, [
    panel({ name: "Frame", w: 640, h: 1000, title: text("属性对比", "屬性對比", "Compare") }, [
      box({ w: INNER, h: 76, ground: "boxNight" }, [
        label.label(text("我", "我", "You"), { x: -180, size: 26, color: "goodBright" }),
        sprite("uiimage/item/power", { w: 52, h: 52 }),
        label.label(text("对方", "對方", "Them"), { x: 180, size: 26, color: "badBright" }),
      ]),
      scroll({ name: "scrollView", grow: true, w: INNER }, [v.content.column({ w: INNER, gap: 14, live: true }, [])]),
    ]),
  ]),
);
