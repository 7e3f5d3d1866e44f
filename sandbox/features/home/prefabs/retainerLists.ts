// The retainers' details and the search for them.

import { HomeSlaveOtherPlayerDetailView } from "../../../../src/features/home/slave/details/HomeSlaveOtherPlayerDetailWindow.ts";
import { HomeSlavePlayerDetailItem } from "../../../../src/features/home/slave/details/HomeSlavePlayerDetailItem.ts";
import { HomeSlavePlayerDetailView } from "../../../../src/features/home/slave/details/HomeSlavePlayerDetailWindow.ts";
import type { detailFields } from "../../../../src/features/home/slave/details/RetainerDetails.ts";
import { HomeSlaveSearchSlaveView } from "../../../../src/features/home/slave/search/HomeSlaveSearchSlaveWindow.ts";
import {
  HomeSlaveSearchSlaveItem,
  HomeSlaveSearchSlaveRankItem,
  type searchRowFields,
} from "../../../../src/features/home/slave/search/searchRows.ts";
import {
  HomeSlaveSearchSlaveDetailView,
  HomeSlaveSearchSlaveFriendView,
  HomeSlaveSearchSlaveRankView,
} from "../../../../src/features/home/slave/search/searchTabs.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { overgrown, underFirstRow } from "../../../prefabs/common/sparse.ts";
import { box, column, label, panel, piece, prefab, sprite, tabs } from "../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { NO_FRIENDS, ROW, refreshButton } from "./pieces.ts";

/**
 * Ten wider than a row at each side. The panels of 672 leave 28 around it.
 */
const INNER = ROW + 20;
/**
 * Shared by the three search pages and by contentBg, so that a page fills the space kept for it
 * exactly.
 */
const PAGE = { w: INNER, h: 860 };
const NO_ENEMIES = text("你还没有仇人", "你還沒有仇人", "You have no enemies yet");

/** A fight power behind its sign. */
export const power = (write: typeof label.strong, place: Place): Part =>
  box({ w: 130, h: 30, ...place }, [
    sprite("icon/emoji/crossed-swords", { left: 0, w: 26, h: 26 }),
    write("", { left: 32, w: 98, h: 28, size: 20, align: "left" }),
  ]);

/**
 * The lower line is tight: the stage text ends at 278, the capsule runs from 290 to 430, and the
 * release button keeps the right edge.
 */
const RetainerRow = prefab("uiprefab/HomeSlavePlayerDetailItem", HomeSlavePlayerDetailItem, (v) =>
  box({ w: ROW, h: 104, ground: "row" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 12 }),
    v.playerNameLabel.rowTitle("", { left: 108, top: 18, w: 300, h: 30 }),
    v.tollgateLabel.text("", { left: 108, bottom: 18, w: 170, h: 28 }),
    v.releaseTimeBg({ left: 290, bottom: 16, w: 140, h: 32, ground: "capsule" }, [
      sprite("icon/emoji/hourglass-not-done", { left: 6, w: 26, h: 26 }),
      v.releaseTimeLabel.number("", { x: 12, w: 96, h: 24 }),
    ]),
    v.releaseBtn.red(text("释放", "釋放", "Release"), { size: "small", right: 14 }),
  ]),
);

/** Shows the four places of a retinue in a list's ground. */
function withPlaces(list: Part): Part {
  // The places start at 17, 129, 241 and 353, and the last ends at 449, inside the list's 464.
  // Each is 8 narrower and 8 lower than a RetainerRow of 596 by 104. A change to the row's height
  // means changing this step of 112 too.
  const places = [0, 1, 2, 3].map((place) =>
    piece("rowRead", { w: ROW - 8, h: 96, top: 17 + 112 * place, opacity: 150 }, [
      sprite("icon/print/person", { w: 60, h: 60 }),
    ]),
  );
  // Inserted after the list's first child and before the others, so the places are drawn over the
  // former and under the latter. The list itself is changed, not a copy; a second call would add
  // four more.
  list.children.splice(1, 0, ...places);
  return list;
}

/**
 * The body that both detail windows spread into their panels; besidePower adds parts to the head
 * box only. Two pairs share a spot. employerNode starts hidden over notEmployerNode, and noSlaveBg
 * starts hidden over the list with the same size, so the code that fills the window must switch
 * both halves of the first pair and uncover the second when there are no retainers.
 */
const details = (v: Builders<typeof detailFields>, ...besidePower: Part[]): Part[] => [
  box({ w: INNER, h: 120, ground: "boxNight" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 20 }),
    v.playerNameLabel.label("", { left: 124, top: 20, w: 440, h: 38, size: 28, color: "gold", align: "left" }),
    power(v.figthPowerLabel.number, { left: 124, bottom: 22 }),
    ...besidePower,
  ]),
  v.employerBtn({ w: INNER, h: 96, ground: "inset" }, [
    sprite("icon/emoji/crown", { left: 38, top: 8, w: 50, h: 50 }),
    label.strong(text("雇主", "雇主", "Employer"), { left: 12, bottom: 10, w: 102, h: 26, align: "center" }),
    v.employerNode({ left: 124, w: 470, h: 96, hidden: true }, [
      v.employerNameLabel.rowTitle("", { left: 0, top: 14, w: 400, h: 30 }),
      power(v.employerFigthPowerLabel.strong, { left: 0, bottom: 14 }),
      v.employTollgateLabel.text("", { left: 160, bottom: 15, w: 200, h: 28 }),
    ]),
    v.notEmployerNode({ left: 124, w: 470, h: 96 }, [
      label.rowTitle(text("无雇主", "無雇主", "No employer"), { left: 0, w: 300, h: 30 }),
    ]),
  ]),
  box({ w: INNER, h: 48 }, [
    v.curSlaveCountLabel.heading("", { left: 8, w: 300, h: 34 }),
    v.tipsBtn.help({ right: 0 }),
  ]),
  box({ w: INNER, h: 464 }, [
    withPlaces(v.slaveList({ rows: RetainerRow, w: INNER, h: 464 })),
    v.noSlaveBg.column({ w: INNER, h: 464, gap: 10, ground: "list", hidden: true }, [
      sprite("icon/emoji/broom", { w: 140, h: 140 }),
      label.heading(text("暂无随从", "暫無隨從", "No retainers"), { w: 300, h: 34, align: "center" }),
    ]),
  ]),
];

// The extra label starts at 284, 30 after the power box, which runs from 124 to 254.
prefab("uiprefab/HomeSlavePlayerDetailView", HomeSlavePlayerDetailView, (v) =>
  panel({ w: 672, title: text("随从管理", "隨從管理", "Retainers"), help: v.titleTipsBtn.help() }, [
    ...details(v, v.tollgateLabel.night("", { left: 284, bottom: 23, w: 200, h: 28, align: "left" })),
    v.searchBtn.gold(text("寻找随从", "尋找隨從", "Search")),
  ]),
);

// otherLayout and arrestBtn both start hidden in one box of fixed height. Whichever is shown, the
// panel keeps its size, and until one is shown the space stays empty.
prefab("uiprefab/HomeSlaveOtherPlayerDetailView", HomeSlaveOtherPlayerDetailView, (v) =>
  panel({ w: 672, title: text("雇主信息", "雇主資訊", "Employer info") }, [
    ...details(v),
    box({ w: INNER, h: 72 }, [
      v.otherLayout.row({ w: INNER, h: 72, gap: 44, hidden: true }, [
        v.helpBtn.wood(text("求援", "求援", "Call for help")),
        v.runawayBtn.gold(text("叛逃", "叛逃", "Run away")),
      ]),
      v.arrestBtn.gold(text("抓捕", "抓捕", "Capture"), { hidden: true }),
    ]),
  ]),
);

/**
 * left moves the avatar and the texts, while the shield capsule and the button stay put. The
 * name's width shrinks by as much as it moves, so it always ends at 326, 4 before the capsule:
 * with 12 it is 218 wide, with 78 it is 152. The parts in more come first and lie beneath the
 * others.
 */
const searchRow = (v: Builders<typeof searchRowFields>, left: number, ...more: Part[]): Part =>
  box({ w: ROW, h: 104, ground: "row" }, [
    ...more,
    v.avatarFrame.nested(AvatarFramePrefab, { left }),
    v.nameLabel.rowTitle("", { left: left + 96, top: 18, w: 230 - left, h: 30 }),
    v.cdTimeNode({ left: 330, top: 16, w: 116, h: 32, ground: "capsule" }, [
      sprite("icon/emoji/shield", { left: 4, w: 26, h: 26 }),
      label.label(text("保护中", "保護中", "Protected"), { x: 12, w: 78, h: 24, size: 17 }),
    ]),
    power(v.figthPowerLabel.strong, { left: left + 96, bottom: 17 }),
    v.tollgateLabel.text("", { size: 17, left: left + 200, bottom: 18, w: 164, h: 28 }),
    v.goBtn.gold(text("查看", "查看", "View"), { size: "small", right: 14 }),
  ]);

/**
 * The 12 lines its avatars up with those in RetainerRow.
 */
const SearchRow = prefab("uiprefab/HomeSlaveSearchSlaveItem", HomeSlaveSearchSlaveItem, (v) => searchRow(v, 12));
/**
 * Moving the avatar to 78 frees the left edge for the rank. The icon and the number overlap there,
 * the number on top because it comes second.
 */
const RankRow = prefab("uiprefab/HomeSlaveSearchSlaveRankItem", HomeSlaveSearchSlaveRankItem, (v) =>
  searchRow(
    v,
    78,
    v.IconRank("", { w: 56, h: 64, left: 16 }),
    v.Rank.rowTitle("", { left: 12, w: 62, h: 44, size: 30, align: "center" }),
  ),
);

// The enemies keep a fixed 250 and the other players take what remains of the page: 860 less 54,
// 34, 250 and three gaps of 8 leaves 498. v goes to refreshButton whole, so this view must also
// have the fields for refreshing.
prefab("uiprefab/HomeSlaveSearchSlaveDetailView", HomeSlaveSearchSlaveDetailView, (v) =>
  column({ ...PAGE, gap: 8 }, [
    box({ w: INNER, h: 54 }, [
      label.heading(text("其他玩家", "其他玩家", "Other players"), { left: 8, w: 300, h: 34 }),
      refreshButton(v, { right: 0 }),
    ]),
    v.otherListView({ rows: SearchRow, w: INNER, grow: true }),
    label.heading(text("仇人", "仇人", "Enemies"), { w: INNER - 16, h: 34, align: "left" }),
    underFirstRow(NO_ENEMIES, v.enemyListView({ rows: SearchRow, w: INNER, h: 250 })),
  ]),
);
// A single list takes the whole page here, with the same rows as the search page.
prefab("uiprefab/HomeSlaveSearchSlaveFriendView", HomeSlaveSearchSlaveFriendView, (v) =>
  box(PAGE, [overgrown(underFirstRow(NO_FRIENDS, v.listView({ rows: SearchRow, ...PAGE })))]),
);
// Uses RankRow, the only list here that does, and passes no notice for an empty list.
prefab("uiprefab/HomeSlaveSearchSlaveRankView", HomeSlaveSearchSlaveRankView, (v) =>
  box(PAGE, [v.listView({ rows: RankRow, ...PAGE })]),
);

// Three tabs of 198 take 594 of the 616. The search tab is checked from the start, so the page
// that is opened first should be that one. contentBg is built without children and only holds the
// space for a page.
prefab("uiprefab/HomeSlaveSearchSlaveView", HomeSlaveSearchSlaveView, (v) =>
  panel({ w: 672, gap: 8, title: text("寻找随从", "尋找隨從", "Find retainers") }, [
    tabs(
      [
        v.searchToggle.tab(text("搜索", "搜尋", "Search"), { w: 198, checked: true }),
        v.friendToggle.tab(text("好友", "好友", "Friends"), { w: 198 }),
        v.rankToggle.tab(text("排行", "排行", "Ranking"), { w: 198 }),
      ],
      { w: INNER },
    ),
    v.contentBg(PAGE),
  ]),
);
