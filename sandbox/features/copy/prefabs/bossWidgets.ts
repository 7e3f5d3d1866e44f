/*
 * Lays out the boss's health bar with head and level; the bar starts at 560 - 490 = 70, so the 76
 * wide plate overlaps its left end slightly.
 */
import { CopyBattleBossHpItem } from "../../../../src/features/copy/boss/CopyBattleBossHpItem.ts";
import { box, piece, prefab } from "../../../prefabs/vocabulary/index.ts";

const FOLDER = "uiprefab/copyBattleItem";

prefab(`${FOLDER}/CopyBattleBossHpItem`, CopyBattleBossHpItem, (v) =>
  box({ w: 560, h: 76 }, [
    v.progressBar.hp({ w: 490, h: 32, right: 0, y: -14, text: v.barLabel.number("", { size: 20 }) }),
    piece("plate", { w: 76, h: 76, left: 0 }),
    v.headSp("", { w: 64, h: 64, left: 6 }),
    v.levelLabel.number("", { left: 86, top: 4, size: 24, color: "gold" }),
  ]),
);
