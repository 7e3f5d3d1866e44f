import { DirectorTrialView } from "../../../../src/debug/director/DirectorTrialView.ts";
import { box, prefab, screen } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";

/** The test page of the directors. */
prefab("uiprefab/DirectorTrialView", DirectorTrialView, (v) =>
  screen({}, [
    box({ fill: true, solid: true }),
    v.canvas("", { fill: true }),
    v.titleLabel.title("", { w: 600, top: 120 }),
    box({ w: 720, h: 200, bottom: 0, ground: "wood" }, [
      v.skillHost({ w: 610, h: 84, top: 10 }),
      v.closeBtn.red(text("离开", "離開", "Leave"), { w: 240, bottom: 16 }),
    ]),
  ]),
);
