/*
 * Builds the list of players' shares in a family boss fight and the arrow button beside it. The
 * outer box has no size, so both are placed by their distance from a single point.
 */
import {
  CopyBattlePlayerStatisticsItem,
  StatisticsRow,
} from "../../../../src/features/family/singleBoss/CopyBattlePlayerStatisticsItem.ts";
import { box, prefab } from "../../../prefabs/vocabulary/index.ts";

const FOLDER = "uiprefab/copyBattleItem";
const ARROW = "uiimage/copy/arrow";

/**
 * Two rows and their gap take 126 of the list's 128, so further ones have to be scrolled to.
 */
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
