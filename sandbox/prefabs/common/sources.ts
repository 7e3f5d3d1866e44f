/*
 * Lays out the window that tells where a material can be had, with the item and its name above a
 * list of ways to get it. The list takes `Row` as its line, so that prefab is made first. Texts
 * the view fills begin empty.
 */
import { MaterialListItem, MaterialObtainView } from "../../../src/game/common/sources/MaterialObtainWindow.ts";
import { text } from "../../tables/rows.ts";
import { box, label, panel, piece, prefab } from "../vocabulary/index.ts";
import { PropItemPrefab } from "./items.ts";
import { overgrown } from "./sparse.ts";

/**
 * Plate and icon share one middle: 14 + 84 / 2 and 26 + 60 / 2 both give 56.
 */
const Row = prefab("uiprefab/MaterialListItem", MaterialListItem, (v) =>
  box({ w: 556, h: 112, ground: "row" }, [
    piece("plate", { w: 84, h: 84, left: 14 }),
    v.IconSprite("", { w: 60, h: 60, left: 26 }),
    v.descLabel.strong("", { left: 112, w: 300, h: 80, wrap: true, lines: "center" }),
    v.gotoButton.gold(text("前往", "前往", "Go"), { size: "small", right: 16 }),
    v.recommendFlag.piece("tag", { left: -2, top: -2, w: 62, h: 26 }, [
      label.small(text("推荐", "推薦", "Best"), { size: 16 }),
    ]),
  ]),
);

prefab("uiprefab/MaterialObtainView", MaterialObtainView, (v) =>
  panel({ w: 632, title: text("获取途径", "獲取途徑", "Where to get it") }, [
    box({ w: 584, h: 116 }, [piece("glow", { w: 300, h: 150 }), v.propItem.nested(PropItemPrefab)]),
    v.nameLabel.heading("", { w: 520, h: 36 }),
    overgrown(v.materialListView({ rows: Row, w: 584, h: 290, padding: [11, 12, 11, 12] })),
  ]),
);
