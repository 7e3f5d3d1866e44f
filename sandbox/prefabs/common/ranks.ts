import { RankItem } from "../../../src/game/common/ranks/RankItem.ts";
import { box, column, prefab } from "../vocabulary/index.ts";
import { AvatarFramePrefab } from "./avatarFrame.ts";

/** For a list that is 624 across. */
export const RankItemPrefab = prefab("uiprefab/RankItem", RankItem, (v) =>
  box({ w: 596, h: 100, ground: "row" }, [
    v.IconRank("", { w: 60, h: 68, left: 16 }),
    v.Rank.rowTitle("", { left: 12, w: 68, h: 44, size: 30, align: "center" }),
    v.avatarFrame.nested(AvatarFramePrefab, { left: 86, scale: 0.92 }),
    v.qizhiNode({ left: 86, w: 84, h: 84, scale: 0.8 }),
    column({ left: 182, w: 190, gap: 2, live: true, align: "start" }, [
      v.UserName.rowTitle("", { w: 190, h: 30, align: "left" }),
      v.ServerName.caption("", { w: 190, h: 24, align: "left" }),
    ]),
    v.RankPower.text("", { right: 18, w: 200, h: 64, wrap: true, lines: "center", size: 19 }),
  ]),
);
