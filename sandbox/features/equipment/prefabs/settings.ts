// The two windows in which the player sets the box up: how it opens itself, and how it looks.
import { AutoLightingOption, AutoLightingSetView } from "../../../../src/features/equipment/AutoLightingSetWindow.ts";
import { BoxAppearanceItem, BoxAppearanceView } from "../../../../src/features/equipment/BoxAppearanceWindow.ts";
import { fitted } from "../../../prefabs/common/rewards.ts";
import {
  box,
  column,
  label,
  option,
  panel,
  piece,
  prefab,
  row,
  screen,
  spacer,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Leaves 28 on each side of the panel, which is 664 wide.
 */
const INNER = 608;
/** All drop-downs are as wide, so that one list serves them. */
const COMBO = 236;

/**
 * One entry of the drop-down list, used as the row of conditionScrollView. It is 218 wide, while
 * the list has 224 between its paddings of 6, so changing COMBO keeps the two in step.
 */
const Option = prefab("uiprefab/AutoLightingOption", AutoLightingOption, (v) =>
  option(v.nameLabel.label(""), {
    w: COMBO - 18,
    mark: v.selectNode.piece("optionChosen"),
    sign: v.lockNode.sprite("uiimage/item/lock", { w: 26, h: 26 }),
  }),
);

/**
 * The 32 taken off are the section's padding of 16 on both sides. If that padding changes, this
 * has to change with it, or the lines will no longer fill the section.
 */
const line = (children: Part[]): Part => row({ w: INNER - 32, h: 52, justify: "start" }, children);
/**
 * Has no height of its own: it follows from the lines inside, so a line can be added without
 * touching any number here.
 */
const section = (children: Part[]): Part =>
  column({ w: INNER, ground: "inset", padding: [16, 12, 16, 12], gap: 6 }, children);
/**
 * Returned as a list to be spread into a line. The spacer comes last, so that whatever the caller
 * puts after it, here a drop-down, is pushed to the right end.
 */
const named = (icon: string, name: number): Part[] => [
  sprite(`icon/${icon}`, { w: 40, h: 40 }),
  label.rowTitle(name, { w: 270, h: 30, align: "left" }),
  spacer(),
];

// Every condition has its own button, but there is a single list for all of them. It stands
// outside the panel, in a layer over the whole window, and so can open across the edges of a
// section.
prefab("uiprefab/AutoLightingSetView", AutoLightingSetView, (v) => {
  // Takes the builder of any field of the same kind as qualityCondition. The label and the
  // triangle carry the same names in each drop-down, so code that knows one can handle the others.
  const combo = (field: typeof v.qualityCondition): Part =>
    field.dropDown(label.night("", { name: "comboLabel" }), {
      w: COMBO,
      h: 52,
      arrow: piece("arrowOpen", { name: "triangle" }),
    });
  // A function and not a constant, because two lines need the word and each must get a part of its
  // own; one part cannot stand in two places of the tree.
  const and = (): Part => label.strong(text("且", "且", "and"), { w: 46, h: 26, size: 18 });
  // Declared apart from the screen because its anchor is still to be set.
  const list = fitted(
    v.conditionScrollView({ rows: Option, w: COMBO, h: 425, gap: 0, padding: [6, 7, 6, 7], ground: "dropDown" }),
  );
  // The anchor lies in the middle of the upper edge, so the list's position is that of its top and
  // it hangs down from there.
  list.anchor = [0.5, 1];
  // The layer of the list comes after the panel in order to lie above it, and starts hidden.
  // Inside it blockNode stands before the list, so it is behind the entries, and at 2000 by 4000
  // it reaches far past the layer's 720 by 1280 on every side.
  return screen({ behind: v.blockBg.piece("dim") }, [
    panel({ w: 664, title: text("自动开箱", "自動開箱", "Auto-open") }, [
      section([
        line([
          ...named("gear/broadsword", text("保留的品质", "保留的品質", "Quality to keep")),
          combo(v.qualityCondition),
        ]),
      ]),
      section([
        label.caption(
          text(
            "勾选后，还须满足其中一条才保留",
            "勾選後，還須滿足其中一條才保留",
            "If any are ticked, a piece must also meet one of them",
          ),
          { w: 570, h: 28, size: 18 },
        ),
        line([v.conditionToggle1(), combo(v.propCondition1), and(), combo(v.propCondition2)]),
        line([v.conditionToggle2(), combo(v.propCondition3), and(), combo(v.propCondition4)]),
        line([v.fightUpToggle(text("战力比身上的高", "戰力比身上的高", "More power than the worn piece"))]),
      ]),
      section([
        line([...named("emoji/carrot", text("每次开箱", "每次開箱", "Boxes to open")), combo(v.openCountCondition)]),
        line([v.stopToggle(text("竞技场挑战券满时停止", "競技場挑戰券滿時停止", "Stop at full arena challenges"))]),
        line([v.addSpeedToggle(text("加速开箱", "加速開箱", "Open faster")), v.addSpeedLabel.strong("")]),
      ]),
      label.caption(text("其余的装备会自动卖掉", "其餘的裝備會自動賣掉", "Everything else is sold"), { size: 18 }),
      v.startBtn.gold(text("开始", "開始", "Start"), { w: 280, icon: "uiimage/item/food" }),
    ]),
    v.dropDown({ w: 720, h: 1280, hidden: true }, [v.blockNode({ w: 2000, h: 4000 }), list]),
  ]);
});

/**
 * Used for both the prefix and the number, which stand in a row without a gap and are meant to
 * read as one text.
 */
const NUMBER = { size: 18, color: "gold" };
/**
 * One skin in the grid. selectNode fills the cell right above the dark ground, so showing it
 * changes the background, while picture and texts come later and stay on top.
 */
const Skin = prefab("uiprefab/BoxAppearanceItem", BoxAppearanceItem, (v) =>
  box({ w: 188, h: 280 }, [
    piece("boxNight", { fill: true }),
    v.selectNode({ fill: true }, [piece("boxMoss", { fill: true }), piece("glow", { y: 24, w: 180, h: 180 })]),
    v.iconSprite("", { top: 50, w: 146, h: 135 }),
    row({ left: 14, top: 15, h: 24, gap: 0, justify: "start" }, [
      label.small("No.", NUMBER),
      v.idLabel.small("", NUMBER),
    ]),
    v.nameLabel.label("", { bottom: 52, w: 164, h: 32, size: 22 }),
    v.timeLabel.label("", { bottom: 22, w: 164, h: 26, size: 18, color: "gold" }),
    v.useNode({ right: 10, top: 10, w: 96, h: 32, ground: "capsuleBrass" }, [
      label.label(text("使用中", "使用中", "In use"), { w: 80, h: 24, size: 18, color: "goodBright" }),
    ]),
  ]),
);

// Three cells of 188 take 564 of the list's 604, which leaves 40 for the space around them. The
// list is 306 high for cells of 280, so a single row is in view at a time.
prefab("uiprefab/BoxAppearanceView", BoxAppearanceView, (v) =>
  panel({ w: 656, title: text("宝箱外观", "寶箱外觀", "Box skins") }, [
    v.listView({ rows: Skin, columns: 3, w: 604, h: 306 }),
    box({ w: 600, h: 70 }, [
      label.caption(text("选一个外观", "選一個外觀", "Pick a skin"), { size: 19, w: 200, h: 28 }),
      v.useBtn.gold(text("使用", "使用", "Use"), { w: 260 }),
    ]),
  ]),
);
