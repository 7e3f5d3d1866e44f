/*
 * Builds the testers' dressing window: a battle, a widget and a window figure stand side by side
 * on a forest path, above buttons for their looks and movements. The choices among the looks are
 * cells of a prefab of their own.
 */
import { DressingChoice, DressingView } from "../../../../src/debug/dressing/Dressing.ts";
import { box, column, grid, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";

// The button covers the whole cell, so a tap anywhere on it counts.
prefab("uiprefab/DressingChoice", DressingChoice, (v) =>
  box({ w: 208, h: 92 }, [
    v.nextBtn({ w: 208, h: 92 }, [
      box({ fill: true, ground: "row" }),
      v.kindLabel.caption("", { x: 0, y: 20, w: 180, align: "center" }),
      v.nameLabel.rowTitle("", { x: 0, y: -12, w: 184, align: "center" }),
    ]),
  ]),
);

prefab("uiprefab/DressingView", DressingView, (v) => {
  // Figures are placed by a point without size, where their feet stand.
  const feet = { w: 0, h: 0 };
  // Both widths fill 648 with gaps of 12: 3 × 208 + 2 × 12 and 4 × 153 + 3 × 12.
  const [third, quarter] = [{ w: 208 }, { w: 153 }];
  return screen({}, [
    sprite("scene/forest", { fill: true }),
    // The place once more, raised so that its path lies above the buttons.
    sprite("scene/forest", { w: 720, h: 1280, x: 0, y: 230 }),
    v.battleHero({ ...feet, x: -262, y: -14 }),
    v.widgetHero({ ...feet, x: 236, y: -14 }),
    v.windowHero({ ...feet, x: -24, y: -64 }),
    column({ left: 12, right: 12, bottom: 12, h: 520, gap: 12, ground: "boxNight", justify: "center" }, [
      v.choices.grid({ live: true, columns: 3, gap: 12, w: 648, h: 300 }, []),
      grid({ columns: 3, gap: 12 }, [
        v.genderBtn.green(text("性别", "性別", "Gender"), third),
        v.turnBtn.green(text("转身", "轉身", "Turn"), third),
        v.aloneBtn.green(text("只看坐骑", "只看坐騎", "Mount alone"), third),
      ]),
      row({ gap: 12 }, [
        v.idleBtn.gold(text("站立", "站立", "Stand"), quarter),
        v.moveBtn.gold(text("行走", "行走", "Walk"), quarter),
        v.atkBtn.gold(text("攻击", "攻擊", "Strike"), quarter),
        v.deadBtn.gold(text("倒下", "倒下", "Fall"), quarter),
      ]),
    ]),
  ]);
});
