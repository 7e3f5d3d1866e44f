import { MissionFinishTips } from "../../../src/features/missions/MissionFinishTips.ts";
import { PropItem2Prefab } from "../../prefabs/common/items.ts";
import { label, piece, prefab, screen } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

prefab("uiprefab/MissionFinishTips", MissionFinishTips, (v) =>
  screen({}, [
    v.contentNode({ w: 500, h: 112, y: -60, ground: "bubble" }, [
      v.propItem.nested(PropItem2Prefab, { left: 10, scale: 0.8 }),
      label.place(text("任务完成！", "任務完成！", "Mission complete!"), { left: 116, top: 16, color: "gold" }),
      v.missionDescLabel.night("", { left: 116, bottom: 20, w: 300, h: 30, size: 22 }),
      piece("tick", { right: 30, scale: 1.5 }),
    ]),
  ]),
);
