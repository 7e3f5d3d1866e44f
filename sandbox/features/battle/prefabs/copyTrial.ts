import { CopyTrialView } from "../../../../src/debug/battle/CopyTrialView.ts";
import { box, prefab, screen } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";

/** The testers' window for the fights of copies and bosses. */
prefab("uiprefab/CopyTrialView", CopyTrialView, (v) =>
  screen({}, [
    box({ fill: true, ground: "dim", solid: true }, []),
    v.mapSp("", { w: 720, h: 1560 }),
    v.soliderSp("", { w: 720, h: 1000 }),
    box({ w: 520, h: 110, top: 60, ground: "boxNight" }, [
      v.titleLabel.label("", { w: 480, y: 20, size: 30 }),
      v.stateLabel.label("", { w: 480, y: -22 }),
    ]),
    v.pickBtn.gold(text("改装", "改裝", "Refit"), { w: 240, y: 200 }),
    box({ w: 720, h: 190, bottom: 0, ground: "wood" }, [
      v.skillHost({ w: 610, h: 84, top: 10 }),
      v.giveUpBtn.red(text("放弃", "放棄", "Give up"), { w: 220, bottom: 14 }),
    ]),
  ]),
);
