/** The ladder's ranking, rewards, log and shop. */
import {
  LadderArenaPvPLogView,
  LadderLogItem,
  LadderLogSide,
} from "../../../../src/features/arena/ladder/LadderArenaPvPLogWindow.ts";
import {
  LadderArenaRankItem,
  LadderArenaRankView,
} from "../../../../src/features/arena/ladder/LadderArenaRankWindow.ts";
import {
  LadderArenaRewardItem,
  LadderArenaRewardView,
} from "../../../../src/features/arena/ladder/LadderArenaRewardWindow.ts";
import {
  LadderArenaShopItem,
  LadderArenaShopView,
} from "../../../../src/features/arena/ladder/LadderArenaShopWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { onGold, priceButton, SOLD_OUT, stamp } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { box, label, panel, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Width inside the panels here, which are 672 wide: 24 units stay free on each side.
 */
const INNER = 624;
/**
 * Rows leave 14 units on each side of the list. The height is only a default; rows that need more
 * spread this first and then set their own h, as the log does with 148.
 */
const ROW = { w: 596, h: 100 };
/**
 * The number of a text row, ready for a label just like the result of text.
 */
const NO_RECORDS = 900020066;

// The ranking

const RankRow = prefab("uiprefab/LadderArenaRankItem", LadderArenaRankItem, (v) =>
  box({ ...ROW, ground: "row" }, [
    box({ w: 80, h: 68, left: 10 }, [
      v.IconRank("", { w: 60, h: 68 }),
      v.Rank.rowTitle("", { w: 76, h: 44, size: 30, align: "center" }),
    ]),
    v.avatarFrame.nested(AvatarFramePrefab, { left: 100, scale: 0.92 }),
    v.UserName.rowTitle("", { left: 196, top: 18, w: 290, h: 32, align: "left" }),
    v.ServerName.caption("", { left: 196, bottom: 18, w: 290, h: 28, align: "left" }),
    v.RankSp("", { w: 84, h: 84, right: 16 }),
  ]),
);

// The ranking, with the first player on a podium above the table. The hall is larger than its box,
// 720 by 520 against 624 by 380, so the clip is needed to cut it off. The figures stand in a point
// scaled by 0.6, and the foundation's own scale of 2 makes it 1.2 in all. MyRankNode is hidden
// within a box of its own size, so its room is kept and the table doesn't change height when it
// appears. In it MyRankPower and MyRankPowerSp overlap at the right end, so they are meant for
// different cases.
prefab("uiprefab/LadderArenaRankView", LadderArenaRankView, (v) =>
  panel({ w: 672, h: 1160, gap: 8, title: text("天梯排行", "天梯排行", "Ranking"), help: v.tipsBtn.help() }, [
    box({ w: INNER, h: 380, clip: 16 }, [
      sprite("ui/rank/hall", { w: 720, h: 520, y: 20 }),
      sprite("ui/rank/podium", { w: 260, h: 90, bottom: 72 }),
      v.TopDisplay1({ w: INNER, h: 380, hidden: true }, [
        v.SpineNodeBtn1({ w: 240, h: 230, bottom: 130 }),
        box({ ...POINT, bottom: 126, scale: 0.6 }, [
          v.FoundationSpineNode({ ...POINT, scale: 2 }),
          v.PlayerSpineNode(POINT),
        ]),
        box({ w: 440, h: 68, bottom: 12, ground: "boxNight" }, [
          v.TopAvatarFrame1.nested(AvatarFramePrefab, { left: -14, scale: 0.92 }),
          v.TopUserName1.label("", { w: 280, h: 34, size: 26 }),
          v.TopUserTitleSp1("", { right: -14, w: 84, h: 84 }),
        ]),
      ]),
    ]),
    v.TableView({ rows: RankRow, w: INNER, grow: true }),
    box({ w: INNER, h: 96 }, [
      v.MyRankNode({ w: INNER, h: 96, ground: "boxMoss", hidden: true }, [
        v.MyRank.label("", { left: 14, w: 96, h: 64, size: 26, wrap: true, lines: "center", align: "center" }),
        v.MyAvatarFrame.nested(AvatarFramePrefab, { left: 114, scale: 0.92 }),
        v.MyUserName.label("", { left: 210, w: 240, h: 32, size: 24, align: "left" }),
        // Empty: it shows to all who aren't in the list, and their divisions differ.
        v.MyRankPower.label("", { right: 16, w: 140, h: 30, size: 20 }),
        v.MyRankPowerSp("", { w: 84, h: 84, right: 30 }),
      ]),
    ]),
  ]),
);

// The rewards

const DanRow = prefab("uiprefab/LadderArenaRewardItem", LadderArenaRewardItem, (v) =>
  box({ ...ROW, h: 104, ground: "row" }, [
    v.rankSp("", { w: 90, h: 90, left: 14 }),
    v.nameLabel.rowTitle("", { left: 116, w: 160, h: 34, align: "left" }),
    v.propItemLayout.row({ w: 340, h: 100, x: 150, gap: 10, scale: 0.8, live: true }, []),
  ]),
);

// The season's rewards, the player's division on top. The grey emblem, the real one and NoRankLb
// are all centred 104 units from the left: 29 + 75, 24 + 80 and 24 + 80. The real emblem comes
// later and is larger, so it covers the grey one. In the same way the list of prizes and
// NoRankRewardLb share the right half, and showing both at once would put words over the items.
prefab("uiprefab/LadderArenaRewardView", LadderArenaRewardView, (v) =>
  panel({ w: 672, h: 1040, title: text("赛季奖励", "賽季獎勵", "Season rewards") }, [
    box({ w: INNER, h: 180, ground: "inset" }, [
      sprite("uiatlas/atlas_ladder_arena/dan_1", { w: 150, h: 150, left: 29, gray: true, opacity: 60 }),
      v.curRRankSp("", { w: 160, h: 160, left: 24 }),
      v.NoRankLb.heading("", { left: 24, w: 160, h: 40, align: "center" }),
      label.strong(text("当前段位的奖励", "當前段位的獎勵", "For your division"), {
        right: 40,
        top: 14,
        w: 360,
        h: 32,
      }),
      v.listView({
        rows: PropItem2Prefab,
        horizontal: true,
        ground: "",
        gap: 14,
        right: 52,
        bottom: 16,
        w: 330,
        h: 108,
      }),
      v.NoRankRewardLb.text("", { right: 40, bottom: 30, w: 360, h: 80, wrap: true, lines: "center", align: "center" }),
    ]),
    v.dayListView({ rows: DanRow, w: INNER, grow: true }),
    v.timeLabel.strong("", { w: 600, h: 30 }),
  ]),
);

// The log

const Side = prefab("uiprefab/ladderArena/LadderLogSide", LadderLogSide, (v) =>
  box({ w: 256, h: 88 }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 0, scale: 0.88 }),
    v.nameLabel.rowTitle("", { left: 88, top: 10, w: 164, h: 32, align: "left" }),
    v.Layout.row({ left: 88, bottom: 10, gap: 4 }, [
      v.addIcon("", { w: 28, h: 28 }),
      v.scoreLabel.strong("", { w: 70, h: 30, align: "left" }),
    ]),
  ]),
);

/**
 * One fight. Both players use the same nested prefab, so a change to Side shows on either end. The
 * left one covers 12 to 268 and the right one 332 to 588; the 64 units between hold atkSprite, 52
 * wide. The sides take the lower 96 units of the 148, and result and time stand above them.
 */
const LogRow = prefab("uiprefab/ladderArena/LadderLogItem", LadderLogItem, (v) =>
  box({ ...ROW, h: 148, ground: "row" }, [
    v.winSprite("", { w: 48, h: 48, left: 30, top: 6 }),
    v.timeLabel.caption("", { left: 102, top: 16, w: 300, h: 28, align: "left" }),
    v.selfNode.nested(Side, { left: 12, bottom: 8 }),
    v.atkSprite("", { w: 52, h: 52, bottom: 26 }),
    v.otherNode.nested(Side, { right: 8, bottom: 8 }),
  ]),
);

// The notice for an empty log is a child of the screen and not of the list, placed after the panel
// so that it lies over it. It starts hidden; the code that fills the list has to switch it.
prefab("uiprefab/ladderArena/LadderArenaPvPLogView", LadderArenaPvPLogView, (v) =>
  screen({ behind: v.mask({ solid: true }, [piece("dim", { fill: true })]) }, [
    panel({ w: 672, h: 940, title: text("天梯战报", "天梯戰報", "Ladder records") }, [
      v.list_view({ rows: LogRow, w: INNER, grow: true }),
    ]),
    v.noNode({ w: 540, h: 200, hidden: true }, [
      sprite("icon/emoji/scroll", { w: 120, h: 120, top: 0 }),
      label.strong(NO_RECORDS, { w: 540, h: 34, bottom: 20 }),
    ]),
  ]),
);

// The shop

const Card = prefab("uiprefab/ladderArena/LadderArenaShopItem", LadderArenaShopItem, (v) =>
  box({ w: 194, h: 272, ground: "row" }, [
    v.goodsName.rowTitle("", { top: 14, w: 170, h: 30, align: "center" }),
    v.propItem.nested(PropItem2Prefab, { top: 52 }),
    v.limitLabel.caption("", { top: 158, w: 174, h: 26, align: "center" }),
    priceButton(v.buyBtn, { w: 162, h: 62, bottom: 14 }, [
      v.item_icon("", { w: 34, h: 34 }),
      v.countLabel.number("", onGold),
    ]),
    v.mask({ fill: 2, clip: 14, hidden: true }, [piece("dim", { fill: true, opacity: 110 })]),
    v.salesNode({ w: 156, h: 60, top: 72, hidden: true }, stamp(SOLD_OUT)),
  ]),
);

// The shop. Its title is a label of the view instead of a fixed number, so it can change at run
// time. Three cards of 194 make 582 of the 624, which leaves 42 for the gaps. On a card the stamp
// for sold out goods comes after the dimming mask, so it stays bright while the goods below it
// darken.
prefab("uiprefab/ladderArena/LadderArenaShopView", LadderArenaShopView, (v) => {
  // Has no toggles yet; the view must add them. The row is a constant because the group has to be
  // attached to it before it goes into the tree.
  const tabs = v.toggleGroupNode.row({ left: 8, bottom: 7, h: 52, gap: 2, live: true }, []);
  // Applies to toggles put into this row. The hidden v.toggle below stands beside the row, so it
  // isn't part of the group.
  tabs.components.push(component("ToggleGroup"));
  // The rail comes first in its box so that the tabs stand on it. Mask and dim go behind the
  // screen's content and so don't darken the panel.
  return screen({ behind: v.mask({ solid: true }, [piece("dim", { fill: true })]) }, [
    panel({ w: 672, h: 730, gap: 8, title: v.titleLabel.title("", { w: 300, h: 46 }) }, [
      box({ w: INNER, h: 64 }, [
        piece("tabRail", { left: 0, right: 0, bottom: 0 }),
        v.toggle.tab("", { hidden: true }),
        tabs,
        row({ right: 4, top: 4, h: 42, gap: 4, padding: [8, 0, 14, 0], ground: "capsule" }, [
          sprite("icon/emoji/ladder", { w: 38, h: 38 }),
          v.countLabel.number("", { size: 24, w: 96, h: 32 }),
        ]),
      ]),
      v.list_view({ rows: Card, columns: 3, w: INNER, grow: true }),
    ]),
  ]);
});
