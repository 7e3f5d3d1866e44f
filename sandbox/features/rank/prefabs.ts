/*
 * Lays out the ranking window from the builders that `RankView` declares, so that its fields find
 * their nodes. The helpers make the scope toggles, the leader's stage and the viewer's own row,
 * and the prefab at the end stacks them. Later children lie on top: the night scene comes first,
 * the panel covers its lower edge, and the bar with the exit comes last.
 */
import { RankView } from "../../../src/features/rank/RankWindow.ts";
import { AvatarFramePrefab } from "../../prefabs/common/avatarFrame.ts";
import { stretching } from "../../prefabs/common/goods.ts";
import { leaderPlate, RankItemPrefab } from "../../prefabs/common/ranks.ts";
import {
  box,
  column,
  label,
  piece,
  prefab,
  row,
  screen,
  sprite,
  tabs,
  titlePlate,
} from "../../prefabs/vocabulary/index.ts";
import { component, type Part, POINT } from "../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../prefabs/vocabulary/prefab.ts";
import { text } from "../../tables/rows.ts";

type Words = Builders<typeof RankView.fields>;

function scope(toggle: Words["ToggleLocal"], icon: string, name: number): Part {
  // The mark is both a child and the second argument of `marked`, which ties it to the toggle. It
  // stands between the wood and the face, so that it covers the button but not the icon and the
  // name.
  const mark = piece("boxMoss", { fill: true, name: "CheckMark", hidden: true });
  const face = [
    sprite(`icon/emoji/${icon}`, { w: 38, h: 38, left: 16 }),
    label.label(name, { size: 23, x: 20, w: 104, h: 32 }),
  ];
  return toggle.marked({ w: 176, h: 62 }, [piece("buttonWoodSmall", { fill: true }), mark, ...face], mark);
}

/**
 * The top of the stump is centred 60 above the lower edge of its picture, so at bottom 62 it lies
 * at 122. The figures stand at 120, which puts their feet on it. The foundation comes before the
 * player and so lies behind.
 */
const leader = (v: Words): Part =>
  v.TopDisplay1({ top: 96, w: 720, h: 380 }, [
    sprite("ui/rank/podium", { w: 260, h: 90, bottom: 62 }),
    v.SpineNodeBtn1({ w: 240, h: 230, bottom: 120 }),
    box({ ...POINT, bottom: 120, scale: 0.72 }, [
      v.FoundationSpineParent({ ...POINT, scale: 2 }),
      v.PlayerSpineNode(POINT),
    ]),
    leaderPlate(v),
  ]);

/**
 * `MyAvatarFrame` and `MyQizhiNode` share the place at left 118, so the two are alternatives for
 * one spot.
 */
const ownRow = (v: Words): Part =>
  v.MyRankNode({ bottom: 30, w: 660, h: 96, ground: "boxMoss" }, [
    v.MyRank.label("", { left: 14, w: 96, h: 64, size: 26, wrap: true, lines: "center", align: "center" }),
    v.MyAvatarFrame.nested(AvatarFramePrefab, { left: 118, scale: 0.92 }),
    v.MyQizhiNode({ left: 118, w: 84, h: 84, scale: 0.8 }),
    column({ left: 214, w: 190, gap: 2, live: true, align: "start" }, [
      v.MyUserName.label("", { w: 190, h: 30, size: 22, align: "left" }),
      v.MyServerName.label("", { w: 190, h: 24, size: 17, align: "left" }),
    ]),
    v.MyRankPower.label("", { right: 50, w: 200, h: 64, wrap: true, lines: "center", size: 19 }),
  ]);

prefab("uiprefab/RankView", RankView, (v) => {
  // Three toggles of 176 with two gaps of 8 fill the 544 exactly; another toggle or a wider one
  // needs a new width here and in `scope`.
  const scopes = row({ right: 24, gap: 8, h: 62, w: 544, justify: "end", live: true }, [
    scope(v.ToggleLocal, "mushroom", text("本服", "本服", "Server")),
    scope(v.ToggleCross, "globe-with-meridians", text("跨服", "跨服", "Global")),
    scope(v.ToggleWechat, "speech-balloon", text("微信", "微信", "WeChat")),
  ]);
  scopes.components.push(component("ToggleGroup"));
  const subjects = [
    v.ToggleTollgate.tab(text("关卡", "關卡", "Stages"), { w: 212, checked: true }),
    v.ToggleFamily.tab(text("家族", "家族", "Families"), { w: 212 }),
    v.ToggleArena.tab(text("竞技场", "競技場", "Arena"), { w: 212 }),
  ];
  const page = { left: -14, right: -14, top: 484, bottom: 76 } as const;
  // The own row reaches up to 76 + 126 = 202, so the table ends at 210. `WechatRank` runs down to
  // 104 and thus covers both the table and the row; it starts hidden.
  return screen({ dim: "dim" }, [
    sprite("ui/rank/hall", { top: 0, w: 720, h: 520 }),
    titlePlate(text("排行榜", "排行榜", "Rankings"), { top: 18 }),
    leader(v),
    piece("panel", page),
    tabs(subjects, { top: 510, w: 660 }),
    stretching(v.TableView({ rows: RankItemPrefab, w: 660, top: 570, bottom: 210 })),
    box({ bottom: 76, w: 720, h: 126 }, [ownRow(v)]),
    v.WechatRank({ w: 660, top: 570, bottom: 104, ground: "list", solid: true, hidden: true }),
    box({ bottom: 0, w: 720, h: 92 }, [
      piece("board", { left: -20, right: -20, top: 0, bottom: -12 }),
      v.BtnExit.red(text("返回", "返回", "Back"), { size: "small", left: 24 }),
      scopes,
    ]),
  ]);
});
