/*
 * Lays out a row of a ranking and the plate for its leader. In both, the avatar and a second bound
 * node share the same left edge, so they overlap and the view has to decide what is seen. The row
 * does the same with the picture and the number of the rank, both centred 46 from the left.
 */
import type { RankView } from "../../../src/features/rank/RankWindow.ts";
import { RankItem } from "../../../src/game/common/ranks/RankItem.ts";
import { box, column, prefab, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";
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

/**
 * Only the first leader's four fields are asked for, so any builders that have them will do. The
 * window is imported as a type alone, so using the plate does not load it at run time.
 */
type LeaderFields = Pick<
  typeof RankView.fields,
  "TopAvatarFrame1" | "TopQizhiNode1" | "TopUserName1" | "TopRankPower1"
>;

/** Under the podium: who leads, and with what. */
export const leaderPlate = (v: Builders<LeaderFields>): Part =>
  box({ w: 440, h: 76, bottom: -4, ground: "boxNight" }, [
    v.TopAvatarFrame1.nested(AvatarFramePrefab, { left: -14 }),
    v.TopQizhiNode1({ left: -14, w: 84, h: 84, scale: 0.8 }),
    v.TopUserName1.label("", { top: 8, w: 290, h: 32, size: 24 }),
    v.TopRankPower1.label("", { bottom: 9, w: 290, h: 26, size: 20, color: "gold" }),
    sprite("uiatlas/atlas_rank/icon_icon1", { right: 10, w: 53, h: 60 }),
  ]);
