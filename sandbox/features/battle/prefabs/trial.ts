/*
 * Registers a page for trying out the battle by hand, with map and figures above, the skill bar
 * across the middle and a panel of buttons below. The hosts for skills and passives start empty.
 */
import { BattleTrialView } from "../../../../src/debug/battle/BattleTrialView.ts";
import { box, grid, panel, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";

/** The test page of the battle. */
prefab("uiprefab/BattleTrialView", BattleTrialView, (v) => {
  // One place for both layers, so the figures lie exactly over the map.
  const picture = { w: 720, h: 560, y: 240 };
  const size = { w: 270 };
  // The skill host has the size of the skill bar's root, 610 by 84. In the passives' row six
  // buttons of 76 with gaps of 12 take 516 of the 580, and a seventh would not fit.
  return screen({}, [
    sprite("scene/forest", { fill: true, tint: "#505870" }),
    v.mapSp("", picture),
    v.soliderSp("", picture),
    box({ w: 720, h: 100, y: -90, ground: "wood" }, [v.skillHost({ w: 610, h: 84 })]),
    panel({ w: 656, h: 400, bottom: 40, gap: 20, title: text("试炼场", "試煉場", "Trial ground") }, [
      v.passives.row({ w: 580, h: 76, gap: 12, live: true }, []),
      v.stateLabel.text("", { w: 580 }),
      grid({ columns: 2, gap: 16 }, [
        v.meadowBtn.green(text("草地", "草地", "Meadow"), size),
        v.arenaBtn.green(text("擂台", "擂台", "Arena"), size),
        v.shakeBtn.wood(text("震屏", "震屏", "Shake"), size),
        v.speedBtn.wood(text("速度", "速度", "Speed"), size),
      ]),
    ]),
  ]);
});
