/*
 * Builds the bubbles that describe a piece of equipment and the windows around them: the details
 * of one piece, the worn piece against a new one, and the list of what the box gave. One function,
 * card, draws the bubble for the details and for both sides of the comparison, and callers add
 * what differs as extra parts of the head. The comparison panels are prefabs themselves and are
 * nested into their window, so they are made before it. The lists and heads rely on LargeCell,
 * which is shared with other screens.
 */
import { EquipmentInfoView } from "../../../../src/features/equipment/EquipmentInfoWindow.ts";
import { EquipmentObtainItem } from "../../../../src/features/equipment/EquipmentObtainItem.ts";
import { EquipmentObtainView } from "../../../../src/features/equipment/EquipmentObtainWindow.ts";
import { EquipmentSellListView } from "../../../../src/features/equipment/EquipmentSellListWindow.ts";
import type { pieceCardFields } from "../../../../src/features/equipment/PieceCard.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { LargeCell, LOOK_MARK, SLOT } from "../../../prefabs/common/equipmentCell.ts";
import {
  box,
  closeHint,
  column,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  skeleton,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { holding, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

// Three effects that differ only in name and skeleton. Each sits in a box without size, so it is
// centred on the node it is put into.
for (const [name, figure] of [
  ["ui_eff_call04", "effect/item/quality"],
  ["ui_eff_equip_09", "effect/equipment/colours"],
  ["ui_eff_equip_10", "effect/equipment/bright"],
]) {
  // The scale follows SLOT, so the effect grows with the equipment cell: a slot of 90 would give
  // exactly 1, a slot of 138 would give 1.5. The name is asserted because the pairs are inferred
  // as plain string arrays.
  prefab(`effect/${name}`, viewOf(name!, {}), () =>
    box({ w: 0, h: 0 }, [skeleton(figure, { scale: (SLOT + 6) / 96 })]),
  );
}

/**
 * Width of a bubble, and of the column that holds the two compared ones.
 */
const WIDTH = 620;
/**
 * 584, so the lines of properties keep 18 free on each side of the bubble.
 */
const INNER = WIDTH - 36;
/**
 * Height of one basic property. The advanced ones are 3 lower, at 34.
 */
const LINE = 37;
const PALE = "#C9D2F5";
/** Where the texts of the head begin. */
const BESIDE = 126;

/**
 * Returns a list so that callers can spread it: odd lines add nothing at all. With four basic
 * properties the stripes fall on hp at 0 and def at 2.
 */
const stripe = (index: number): Part[] => (index % 2 ? [] : [sprite("uiimage/equipment/stripe", { fill: true })]);
/**
 * The right margin of 56 keeps the number clear of the arrow beside it, which takes up 16 to 42
 * from the edge.
 */
const value = (name: string): Part => label.night("", { name, right: 56, w: 130, h: 30, size: 23, color: "cream" });

/** The bubble about one piece, with more things in its head. */
function card(v: Builders<typeof pieceCardFields>, ...head: Part[]): Part {
  // The order here is the order on screen, and it also decides which lines are striped. The first
  // entry of a pair is a builder that is called further down, the second completes the path of its
  // icon. The const assertion keeps them as pairs, so that node stays callable.
  const base = [
    [v.hpNode, "hp"],
    [v.atkNode, "atk"],
    [v.defNode, "def"],
    [v.speedNode, "speed"],
  ] as const;
  // No height is given, as the column is live and takes it from its lines. The head is 604 wide,
  // which is the bubble less the padding of 8 on both sides. In each basic line upTip and downTip
  // share one spot and both start hidden, so at most one should be shown at a time.
  return column({ w: WIDTH, live: true, solid: true, ground: "bubble", gap: 0, padding: [8, 8, 8, 20] }, [
    box({ name: "infoNode", w: WIDTH - 16, h: 118 }, [
      v.headSprite.piece("bubbleTint", { fill: true }),
      sprite("ui/white", { left: 0, right: 0, bottom: 0, h: 2.5, tint: "#E8A935" }),
      v.equipmentItem.nested(LargeCell, { left: 16 }),
      // A name in its quality's colour needs dark ground on a head of the same.
      box({ left: BESIDE, right: 14, top: 12, h: 48 }, [
        sprite("uiimage/equipment/namePlate", { fill: true }),
        v.nameLabel.label("", { left: 16, w: 432, h: 38, size: 27 }),
      ]),
      ...head,
    ]),
    box({ h: 10 }),
    ...base.map(([node, icon], index) =>
      node({ w: INNER, h: LINE }, [
        ...stripe(index),
        sprite(`uiimage/item/${icon}`, { left: 10, w: 28, h: 28 }),
        label.night("", { name: "nameLabel", left: 48, w: 240, h: 30, size: 21, color: PALE }),
        value("numLabel"),
        sprite("uiimage/equipment/up", { name: "upTip", right: 16, w: 26, h: 28, hidden: true }),
        sprite("uiimage/equipment/down", { name: "downTip", right: 16, w: 26, h: 28, hidden: true }),
      ]),
    ),
    v.advPropLayout.column({ w: INNER, live: true, gap: 0 }, [
      sprite("uiimage/equipment/dashes", { name: "lineNode", w: INNER - 20, h: 14 }),
      ...[v.propNode1, v.propNode2, v.propNode3].map((node) =>
        node({ w: INNER, h: LINE - 3 }, [
          label.night("", { name: "propLabel", left: 12, w: 150, h: 28, size: 20, color: "gold" }),
          label.night("", { name: "propDescLabel", left: 170, w: 266, h: 26, size: 17, color: "#9AA6D8" }),
          label.night("", { name: "propNumLabel", right: 56, w: 86, h: 28, size: 22, color: "gold" }),
        ]),
      ),
    ]),
  ]);
}

/**
 * A capsule without a width: it is live and fits its contents, with 14 to spare at either end.
 */
const plate = { h: 36, gap: 6, padding: [14, 0, 14, 0], ground: "capsule", live: true } as const;
/**
 * The same capsule pinned to the lower right corner of the head.
 */
const capsule = { ...plate, right: 14, bottom: 15 };
/**
 * Starts at BESIDE like the name above it, and shares bottom and height with the capsule on the
 * right so that both read as one line. In a head of 118 it begins 67 from the top, 7 below the
 * name plate, which ends at 60.
 */
const secondLine = { left: BESIDE, bottom: 15, h: 36, gap: 12, justify: "start", live: true } as const;

// The bubble with quality and faction in its second line. Here newDressNode is the whole capsule,
// so hiding it removes both the mark and its text.
prefab("uiprefab/equipmentInfo/EquipmentInfoView", EquipmentInfoView, (v) =>
  screen({ behind: v.blockBg.piece("dim"), opens: true }, [
    holding(
      card(
        v,
        row(secondLine, [row(plate, [v.qualityLabel.label("", { size: 20 })]), v.faction.label("", { size: 19 })]),
        v.newDressNode.row(capsule, [
          v.dressFlagSprite(LOOK_MARK, { w: 22, h: 22 }),
          v.dressFlagLabel.night("", { size: 16 }),
        ]),
      ),
      closeHint(),
    ),
  ]),
);

/**
 * Makes one side of the comparison. Both sides use the same class and the same fields, and only
 * path, tag and tag colour vary. Unlike in the details window, newDressNode is just the small
 * mark, so the tag beside it stays when the mark is hidden.
 */
const comparison = (path: string, tagText: number, tagColor: string) =>
  prefab(path, EquipmentObtainItem, (v) =>
    card(
      v,
      row(secondLine, [
        v.fightNode.row(plate, [
          sprite("icon/emoji/crossed-swords", { w: 24, h: 24 }),
          v.fightingLabel.number("", { size: 27 }),
        ]),
        v.faction.label("", { size: 19 }),
      ]),
      row(capsule, [
        v.newDressNode({ w: 22, h: 22 }, [sprite(LOOK_MARK, { w: 22, h: 22 })]),
        label.night(tagText, { size: 18, color: tagColor }),
      ]),
    ),
  );
/**
 * The tag is given directly as the number of a text, which is the same type that text() returns
 * for the other panel.
 */
const WornPanel = comparison("uiprefab/equipmentobtain/EquipmentObtainItem", 900001113, "cream");
const NewPanel = comparison(
  "uiprefab/equipmentobtain/EquipmentObtainItemNew",
  text("新装备", "新裝備", "New"),
  "goodBright",
);

// The worn panel stands above the new one, with the automatic sale and the two buttons below. The
// column is live, so when one of the panels is hidden or changes its height the rest closes up.
prefab("uiprefab/equipmentobtain/EquipmentObtainView", EquipmentObtainView, (v) => {
  const sellsOld = text("替换后自动卖出旧装备", "替換後自動賣出舊裝備", "Sell the old piece after a swap");
  // Kept in a constant because its anchor is changed before it goes into the screen. With the
  // anchor on the lower edge, bottom stays at 210 however tall the two bubbles get.
  const layout = column({ name: "equipmentLayout", bottom: 210, w: WIDTH, gap: 10, live: true }, [
    v.currEquipmentItem.nested(WornPanel),
    v.newEquipmentItem.nested(NewPanel),
    v.autoSell({ w: 420, h: 52, ground: "capsuleBrass", solid: true }, [
      v.autoSellToggle(label.label(sellsOld, { size: 21 })),
    ]),
    box({ w: WIDTH, h: 84, solid: true }, [
      row({ name: "buttonLayout", gap: 44, live: true }, [
        v.sellBtn.red(text("卖出", "賣出", "Sell"), { w: 260, h: 78 }),
        v.equipBtn.green(900001110, { w: 260, h: 78 }),
      ]),
    ]),
  ]);
  // It grows upwards, so that the buttons are under the thumb for every piece.
  layout.anchor = [0.5, 0];
  // The hint is placed at 140, below the 210 at which the column begins, so a tall comparison
  // grows away from it.
  return screen({ behind: v.blockBg.piece("dim"), opens: true }, [layout, closeHint({ bottom: 140 })]);
});

// Five cells have to fit side by side: 600 less 19 of padding on both sides and four gaps of 16
// leaves 498, so a cell wider than 99 would break the row.
prefab("uiprefab/EquipmentSellListView", EquipmentSellListView, (v) =>
  panel({ w: 648, gap: 16, title: text("宝箱吐出的装备", "寶箱吐出的裝備", "Out of the box") }, [
    v.equipListView({ rows: LargeCell, columns: 5, w: 600, h: 156, gap: 16, padding: [19, 26, 19, 20] }),
    row({ gap: 8 }, [
      piece("arrowUp"),
      label.caption(
        text("比身上的更强，点一下看看", "比身上的更強，點一下看看", "Stronger than yours. Tap a piece to compare."),
        { size: 19 },
      ),
    ]),
    v.sellButton.red(text("全部卖出", "全部賣出", "Sell all"), { w: 270 }),
  ]),
);
