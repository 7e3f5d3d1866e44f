/*
 * Builds the scrolling tree of all classes and the window with the facts of one class. The tree
 * has a row for each stage, and the table of stages says how many classes a row holds and how many
 * arrows leave each of them. For each number of arrows there is a separate cell prefab, and the
 * tree nests the one that fits. Cells, arrows and the bar of stage names are all measured from the
 * same few constants, so that arrows end at the classes they lead to.
 */
import { FactionInfoView } from "../../../../src/features/classes/tree/FactionInfoWindow.ts";
import { FactionPreviewItem } from "../../../../src/features/classes/tree/FactionPreviewItem.ts";
import { FactionPreviewView } from "../../../../src/features/classes/tree/FactionPreviewWindow.ts";
import {
  box,
  button,
  column,
  label,
  nested,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { type Part, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { ATLAS, caption, PASSIVES, SkillCell, skillRow, skillTexts } from "./cells.ts";

/** Classes a stage, and the arrows that leave each of them. */
const stages = [
  [1, 3],
  [3, 2],
  [6, 1],
  [6, 1],
  [6, 1],
  [6, 0],
] as const;
/**
 * The widest stage has six classes, so this is a sixth of the tree's width. A cell of 92 leaves 4
 * between neighbours.
 */
const COLUMN = 96;
const TREE = 6 * COLUMN;
const BAR = 88;
const CELL = { w: 92, h: 156 };
/**
 * From the top of one stage to the top of the next. Less the cell's 156 it leaves 80 for the
 * arrows.
 */
const ROW = 236;
const EDGE = 24;
/**
 * With six stages this is 2 * 24 + 5 * 236 + 156 = 1384. The last stage adds its cell but no arrow
 * space.
 */
const HEIGHT = 2 * EDGE + (stages.length - 1) * ROW + CELL.h;

/**
 * Makes the cell for a class with so many successors. The distances follow from the widths of the
 * stages: three classes share 576 and so stand 192 apart, and of six classes the two below each
 * parent stand 48 to its left and right.
 */
function cellWith(arrows: number) {
  // How far each arrow's class stands to the side.
  const sides = [[], [0], [-COLUMN / 2, COLUMN / 2], [-2 * COLUMN, 0, 2 * COLUMN]][arrows]!;
  return prefab(`uiprefab/FactionPreviewItem_${arrows}`, FactionPreviewItem, (v) => {
    // All three arrow fields are built for each variant, and those without a successor are hidden,
    // so the item's fields are filled whichever variant is used.
    const branches = [v.jiantou1, v.jiantou2, v.jiantou3].map((arrow, index) => {
      const side = sides[index];
      // The arrows end at 156 + 18 + 58 = 232, which is 4 above the next stage.
      const place = { h: 58, top: CELL.h + 18, hidden: side === undefined };
      // Zero and undefined both come here: zero is a class straight below, undefined an unused
      // arrow that is already hidden.
      if (!side) return arrow(`${ATLAS}/bg_jiantou4`, { ...place, w: 24 });
      // The picture's line starts 6 from one end and its head stands 12 from the other, hence the
      // extra 18 in width and the shift of 3. For a side of 48 the arrow is 66 wide around x = 27,
      // so it runs from -6 to 60 and points down at 48.
      return arrow(`${ATLAS}/bg_jiantou5`, {
        ...place,
        w: Math.abs(side) + 18,
        x: side / 2 + 3 * Math.sign(side),
        mirrored: side < 0,
      });
    });
    // The branches come before the ground and the figure, so the cell is drawn over them.
    return button(CELL, [
      ...branches,
      v.jiantou0(`${ATLAS}/bg_jiantou1`, { w: 24, h: 30, top: CELL.h, hidden: arrows === 0 }),
      piece("boxNight", { fill: true, name: "stageBg" }),
      v.stageSelectBg({ fill: true, ground: "boxMoss", hidden: true }, [sprite(`${ATLAS}/chosen`, { fill: -4 })]),
      v.showRole("", { ...square(100), top: 6 }),
      v.factionNameLabel.small("", { bottom: 6, w: 82, h: 44, size: 16, wrap: true, lines: "center" }),
    ]);
  });
}

/**
 * The index is the number of arrows, which is how the tree looks a cell up.
 */
const cells = [0, 1, 2, 3].map(cellWith);

/**
 * The female sign doubles as the toggle's mark, so it is hidden until the toggle is on, while the
 * male sign is there from the start.
 */
function genderSwitch(toggle: Builders<typeof FactionPreviewView.fields>["changeGenderToggle"]): Part {
  const sign = (name: string, hidden = false): Part =>
    sprite(`icon/emoji/${name}-sign`, { ...square(44), name, hidden });
  const mark = sign("female", true);
  return toggle.marked({ ...square(56), bottom: 6 }, [sign("male"), mark], mark);
}

prefab("uiprefab/FactionPreviewView", FactionPreviewView, (v) => {
  let number = 0;
  // Numbers run on through the stages: 1, then 2 to 4, then 5 to 10, up to 28. Within a stage the
  // classes are spread evenly about the middle, so three of them stand at -192, 0 and 192.
  const tree = stages.flatMap(([count, arrows], stage) =>
    Array.from({ length: count }, (_, index) => ({
      ...nested(cells[arrows]!, { x: ((index + 0.5) / count - 0.5) * TREE, top: EDGE + stage * ROW }),
      name: `FactionPreviewItem${++number}#`,
    })),
  );
  const switches = [genderSwitch(v.changeGenderToggle), genderSwitch(v.changeGenderToggle2)];
  const signs = stages.map((_, stage) => {
    // The two switches belong to the last two stages. With six stages the index is stage - 4, and
    // for earlier stages it is negative and finds nothing, so they get a name without a switch.
    const own = switches[stage - (stages.length - switches.length)];
    const name = label.strong("", { size: 16, w: BAR - 14, h: 84, y: own ? 28 : 0, wrap: true, lines: "center" });
    return box(
      { w: BAR - 4, h: CELL.h, top: EDGE + stage * ROW, ground: "row", name: `factionLv${stage + 1}` },
      own ? [name, own] : [name],
    );
  });
  return screen({ behind: v.blockBg.picture("scene/forest") }, [
    panel({ w: 716, h: 1160, y: -12, title: text("职业树", "職業樹", "Class tree") }, [
      v.previewScrollView({ w: BAR + TREE + 12, grow: true, ground: "list" }, [
        box({ w: BAR + TREE + 4, h: HEIGHT }, [
          v.previewScrollBar({ left: 0, w: BAR, h: HEIGHT }, signs),
          v.cells({ right: 2, w: TREE, h: HEIGHT }, tree),
        ]),
      ]),
    ]),
  ]);
});

prefab("uiprefab/FactionInfoView", FactionInfoView, (v) => {
  const fact = (name: number, value: Part): Part => row({ h: 32, gap: 8 }, [caption(name, { w: 84, h: 26 }), value]);
  const value = { w: 232, h: 30, align: "left" } as const;
  return panel({ w: 644, title: v.factionLabel.title("", { w: 300, h: 48 }) }, [
    row({ w: 596, h: 260, gap: 16 }, [
      box({ w: 250, h: 260, ground: "boxNight" }, [piece("glow", square(230)), v.showRole("", square(230))]),
      column({ w: 330, h: 260, gap: 10 }, [
        fact(text("武器", "武器", "Weapon"), v.weaponLabel.rowTitle("", value)),
        fact(text("特长", "特長", "Talent"), v.orientLabel.rowTitle("", value)),
        v.factionDescLabel.text("", { w: 316, h: 96, wrap: true, align: "left", lines: "center" }),
        row({ h: 44, gap: 6 }, [
          box({ w: 60, h: 36, ground: "capsuleBrass" }, [v.lvLabel.number("", { w: 44, h: 26 })]),
          v.lvPb.experience({ w: 256, h: 26, text: v.expLabel.number("", { size: 18 }) }),
        ]),
      ]),
    ]),
    box({ w: 596, h: 116, ground: "inset" }, [
      v.factionSkillItem.nested(SkillCell, { left: 16 }),
      box({ left: 116, w: 464, h: 90 }, skillTexts(v, 464)),
    ]),
    column({ w: 596, h: 130, gap: 4, ground: "inset" }, [caption(PASSIVES), v.passiveList(skillRow(5))]),
  ]);
});
