import { CopyBattleBossHpItem } from "../../../../src/features/copy/boss/CopyBattleBossHpItem.ts";
import {
  CopyBattlePlayerStatisticsItem,
  StatisticsRow,
} from "../../../../src/features/copy/boss/CopyBattlePlayerStatisticsItem.ts";
import { box, piece, prefab } from "../../../prefabs/vocabulary/index.ts";

const FOLDER = "uiprefab/copyBattleItem";
const ARROW = "uiimage/copy/arrow";

prefab(`${FOLDER}/CopyBattleBossHpItem`, CopyBattleBossHpItem, (v) =>
  box({ w: 560, h: 76 }, [
    v.progressBar.hp({ w: 490, h: 32, right: 0, y: -14, text: v.barLabel.number("", { size: 20 }) }),
    piece("plate", { w: 76, h: 76, left: 0 }),
    v.headSp("", { w: 64, h: 64, left: 6 }),
    v.levelLabel.number("", { left: 86, top: 4, size: 24, color: "gold" }),
  ]),
);

const ShareRow = prefab(`${FOLDER}/StatisticsRow`, StatisticsRow, (v) =>
  box({ w: 190, h: 62 }, [
    v.nameLabel.label("", { left: 4, top: 2, w: 112, h: 26, size: 19, align: "left" }),
    v.levelLabel.number("", { right: 4, top: 4, w: 66, size: 17, color: "gold" }),
    v.progressBar.blue({ w: 182, h: 22, bottom: 10, text: v.progressLabel.number("", { size: 16 }) }),
    v.lineNode({ w: 182, h: 2, bottom: 0, ground: "dim" }),
  ]),
);

// Its middle is put on the screen's left edge.
prefab(`${FOLDER}/CopyBattlePlayerStatisticsItem`, CopyBattlePlayerStatisticsItem, (v) =>
  box({ w: 0, h: 0 }, [
    v.arrowButton.picture(ARROW, { w: 48, h: 48, x: 30 }),
    v.ListBg({ w: 214, h: 148, x: 164, y: -46, ground: "boxNight" }, [
      v.listView({ rows: ShareRow, w: 190, h: 128, gap: 2, padding: 0, ground: "" }),
    ]),
  ]),
);
