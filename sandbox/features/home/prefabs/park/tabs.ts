/*
 * Lays out what opens from the bar of the own park: the log, the search with its three pages, the
 * shop and the decorations, along with the window for upgrading one decoration. `sheet` gives the
 * tabs their common frame above the bar, and their lists are filled with row prefabs declared
 * ahead of them. The search pages are prefabs of their own, without a frame, cut to PAGE so that
 * they fit the empty contentBg of the search sheet. Player and public parks share parkRow, which
 * differs only in the parts at its head.
 */
import { OWN_SPACES } from "../../../../../src/features/home/park/Parks.ts";
import {
  ADORN_LINES,
  HomeParkAdornUpgradeView,
} from "../../../../../src/features/home/park/tabs/HomeParkAdornUpgradeWindow.ts";
import {
  HomeParkAdornItem,
  HomeParkAdornView,
} from "../../../../../src/features/home/park/tabs/HomeParkAdornWindow.ts";
import { HomeParkLogItem, HomeParkLogView } from "../../../../../src/features/home/park/tabs/HomeParkLogWindow.ts";
import {
  HomeParkSearchCommonParkView,
  HomeParkSearchFriendParkView,
  HomeParkSearchParkDetailView,
  HomeParkSearchParkView,
} from "../../../../../src/features/home/park/tabs/HomeParkSearchParkWindow.ts";
import { HomeParkShopItem, HomeParkShopView } from "../../../../../src/features/home/park/tabs/HomeParkShopWindow.ts";
import {
  HomeParkSearchCommonParkItem,
  HomeParkSearchParkItem,
  type parkRowFields,
} from "../../../../../src/features/home/park/tabs/parkRows.ts";
import { onGold, priceButton, SOLD_OUT, stamp } from "../../../../prefabs/common/goods.ts";
import { PropItemPrefab } from "../../../../prefabs/common/items.ts";
import { namePlate, ON_STAGE, rises, starRow } from "../../../../prefabs/common/showroom.ts";
import { overgrown, underFirstRow } from "../../../../prefabs/common/sparse.ts";
import { box, column, label, panel, piece, prefab, row, sprite, tabs } from "../../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../../prefabs/vocabulary/part.ts";
import { holding } from "../../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../../prefabs/vocabulary/prefab.ts";
import type { Text } from "../../../../prefabs/vocabulary/texts.ts";
import { text } from "../../../../tables/rows.ts";
import { parkShops } from "../../rows/park.ts";
import { BAR, logRow, NO_EVENTS, NO_FRIENDS, ROW, refreshButton } from "../pieces.ts";
import { drawn, YIELDS } from "./words.ts";

/**
 * The width of the sheets' contents, 22 more than a row. It goes through lists, pages and
 * signboards alike.
 */
const W = ROW + 22;
/** Below a row of tabs. */
const PAGE = { w: W, h: 716 };
/**
 * Four of these make 596, and three wide ones 597, so rows of three and of four tabs come out
 * about equally long.
 */
const TAB = { w: 149 };
const WIDE_TAB = { w: 199 };

/** It rises from the bar, and leaves the scene above it in sight. */
const sheet = (title: Text, parts: Part[], h = 860): Part =>
  panel({ w: 680, h, bottom: BAR + 6, title, gap: 0 }, parts);

/**
 * The board hangs 8 from the top, and callers choose its height to leave 8 above the list at the
 * bottom. On the public page that is 8 + 322 + 8 + 378 = 716, in the shop 8 + 180 + 8 + 460 = 656;
 * change a board and its list must give way. The picture is found by name: "shop" loads
 * board_shop.
 */
const signboard = (picture: string, words: number, h: number): Part =>
  sprite(`uiimage/homePark/board_${picture}`, { w: W, h, top: 8 }, [
    label.label(words, { left: 26, w: 300, h: 84, size: 30, wrap: true, lines: "center" }),
  ]);

// The log

const LogRow = prefab("uiprefab/HomeParkLogItem", HomeParkLogItem, (v) =>
  box({ w: ROW, h: 118 }, [
    logRow(v),
    v.rewardBtn.green(text("奖励", "獎勵", "Reward"), { size: "small", right: 14, bottom: 14 }),
  ]),
);
// The row is the common logRow with a reward button laid over its lower right corner, so a change
// to logRow reaches this log as well as the farm's.
prefab("uiprefab/HomeParkLogView", HomeParkLogView, (v) =>
  sheet(text("车位日志", "車位日誌", "Park log"), [
    overgrown(underFirstRow(NO_EVENTS, v.listView({ w: W, h: 776, rows: LogRow }))),
  ]),
);

// Searching

const NO_FAVOURITES = text("还没有收藏车位", "還沒有收藏車位", "No favourites yet");

/**
 * Works for both kinds of park since it asks just for the fields they share. The caller's `head`
 * has the space left of 110, where the name and the bonuses begin.
 */
function parkRow(v: Builders<typeof parkRowFields>, head: Part[]): Part {
  // Pairs each label with the icon at the same index of YIELDS, so the two orders must agree; the
  // `!` hides a missing entry from the type check. Steps of 108 put the icons at 110, 218 and 326
  // and their figures 34 further on, the last ending at 360 + 68 = 428.
  const bonuses = [v.birdCoinLabel, v.mountRefitLabel, v.rewardLabel].flatMap((bonus, index) => [
    drawn(YIELDS[index]!, 30, { left: 110 + 108 * index, bottom: 20 }),
    bonus.strong("", { left: 144 + 108 * index, bottom: 20, w: 68, h: 28, color: "good" }),
  ]);
  return box({ w: ROW, h: 112, ground: "row" }, [
    ...head,
    v.nameLabel.rowTitle("", { left: 110, top: 16, w: 230, h: 30 }),
    ...bonuses,
    v.cdTimeNode.sprite("icon/emoji/hourglass-not-done", { right: 92, top: 8, w: 30, h: 30 }),
    v.goBtn.gold(text("前往", "前往", "Visit"), { size: "small", right: 14, bottom: 16 }),
    v.myMountTab.sprite("icon/emoji/snail", { right: 30, top: 4, w: 42, h: 42 }),
  ]);
}

/**
 * The "Full" tag starts at 348, just past the end of the name at 110 + 230 = 340.
 */
const PlayerRow = prefab("uiprefab/HomeParkSearchParkItem", HomeParkSearchParkItem, (v) =>
  parkRow(v, [
    piece("functionRing", { left: 16, top: 10, w: 80, h: 80 }, [sprite("icon/avatar/0", { w: 70, h: 70 })]),
    v.lvLabel.number("", { left: 16, bottom: 8, w: 80, h: 24, size: 18, align: "center" }),
    v.fullTabNode({ left: 348, top: 16, w: 84, h: 30, ground: "capsule" }, [
      label.night(text("已满", "已滿", "Full"), { w: 70, h: 24, size: 18, color: "#FF8A6C" }),
    ]),
  ]),
);
/**
 * The sign runs from 20 to 92 and so stays clear of the name at 110. There is no level or "Full"
 * tag here.
 */
const PublicRow = prefab("uiprefab/HomeParkSearchCommonParkItem", HomeParkSearchCommonParkItem, (v) =>
  parkRow(v, [drawn("p-button", 72, { left: 20 })]),
);

// The list takes the whole page, as there is nothing else on it.
prefab("uiprefab/HomeParkSearchFriendParkView", HomeParkSearchFriendParkView, (v) =>
  box(PAGE, [overgrown(underFirstRow(NO_FRIENDS, v.listView({ ...PAGE, rows: PlayerRow })))]),
);
// Here the board takes the upper part of the page, and the list is held to the bottom edge.
prefab("uiprefab/HomeParkSearchCommonParkView", HomeParkSearchCommonParkView, (v) =>
  box(PAGE, [
    signboard("public", text("谁都能停，不收管理费", "誰都能停，不收管理費", "Open to all, and no fee"), 322),
    v.listView({ w: W, h: 378, bottom: 0, rows: PublicRow }),
  ]),
);
// With no gap the four parts add up to the page exactly: 68 + 400 + 48 + 200 = 716. Height given
// to one list has to come off another. The first heading is the higher one because it also holds
// the refresh button.
prefab("uiprefab/HomeParkSearchParkDetailView", HomeParkSearchParkDetailView, (v) => {
  const heading = (textId: number): Part => label.rowTitle(textId, { left: 8, w: 300, h: 30 });
  return column({ ...PAGE, gap: 0 }, [
    box({ w: W, h: 68 }, [heading(text("空闲车位", "空閒車位", "With room to spare")), refreshButton(v, { right: 0 })]),
    v.emptyListView({ w: W, h: 400, rows: PlayerRow }),
    box({ w: W, h: 48 }, [heading(text("我的收藏", "我的收藏", "Favourites"))]),
    underFirstRow(NO_FAVOURITES, v.markListView({ w: W, h: 200, rows: PlayerRow })),
  ]);
});

// The title is a bound label, so the view can change it with the page, while the other sheets have
// a fixed one. Friends is checked at first, but contentBg starts empty: the view has to put the
// matching page in.
prefab("uiprefab/HomeParkSearchParkView", HomeParkSearchParkView, (v) =>
  sheet(v.titleLabel.title("", { w: 240, h: 46 }), [
    tabs(
      [
        v.friendToggle.tab(text("好友", "好友", "Friends"), { ...WIDE_TAB, checked: true }),
        v.searchToggle.tab(text("搜索", "搜尋", "Search"), WIDE_TAB),
        v.commonToggle.tab(text("公共", "公共", "Public"), WIDE_TAB),
      ],
      { w: W },
    ),
    box(PAGE, [
      v.contentBg(PAGE),
      // No list stands behind it.
      v.crossToggle.tab(text("跨服", "跨服", "Global"), { ...TAB, hidden: true }),
    ]),
  ]),
);

// The shop

const GoodsRow = prefab("uiprefab/HomeParkShopItem", HomeParkShopItem, (v) =>
  box({ w: ROW, h: 118, ground: "row" }, [
    v.propItem.nested(PropItemPrefab, { left: 12 }),
    v.nameLabel.rowTitle("", { left: 122, top: 24, w: 270, h: 30 }),
    v.limitLabel.text("", { left: 122, bottom: 24, w: 270, h: 28 }),
    priceButton(v.buyBtn, { right: 16, w: 176 }, [v.btnIcon("", { w: 38, h: 38 }), v.btnLabel.number("", onGold)]),
    v.sellOutBg({ right: 10, w: 188, h: 96, ground: "rowRead" }, [box({ w: 160, h: 62 }, stamp(SOLD_OUT))]),
  ]),
);

// Toggle 1 takes its name from the first row of parkShops, toggle 2 from the second and toggle 3
// from the third, so that table needs at least three rows and its order is the order of the tabs.
// The first starts checked. Goods and footer together are 656 + 60 = 716 high, the same as a
// search page.
prefab("uiprefab/HomeParkShopView", HomeParkShopView, (v) =>
  sheet(text("车位商店", "車位商店", "Park shop"), [
    tabs(
      [v.toggle1, v.toggle2, v.toggle3].map((toggle, index) =>
        toggle.tab(parkShops[index]!.name, { ...WIDE_TAB, checked: index === 0 }),
      ),
      { w: W },
    ),
    box({ w: W, h: 656 }, [
      signboard("shop", text("只收鸟币，不收羽毛", "只收鳥幣，不收羽毛", "Bird coins only.\nNo feathers."), 180),
      v.listView({ w: W, h: 460, bottom: 0, rows: GoodsRow }),
    ]),
    box({ w: W, h: 60 }, [
      v.descTipsNode({ left: 4, w: 460, h: 48 }, [
        label.caption(
          text("这些商品买下后立即生效。", "這些商品買下後立即生效。", "These take effect as soon as they are bought."),
          { left: 0, w: 460, h: 26 },
        ),
      ]),
      v.currencyLayout.row({ right: 0, w: 140, h: 44, live: true }, []),
    ]),
  ]),
);

// Adorns

const AdornCell = prefab("uiprefab/HomeParkAdornItem", HomeParkAdornItem, (v) =>
  box({ w: 193, h: 216 }, [
    v.bgBtn({ w: 193, h: 216, ground: "row" }, [
      v.iconSprite("", { w: 170, h: 150, top: 12 }),
      v.nameLabel.strong("", { w: 170, h: 28, bottom: 16 }),
    ]),
    v.lockNode.sprite("uiimage/item/lock", { w: 44, h: 44, left: 8, top: 8 }),
    v.redDot.badge({ right: 2, top: 2 }),
  ]),
);

// The sheet is 388 high in place of the usual 860, so that the park stays in view while its
// decorations are chosen. The list shows one line of cells, 216 of its 244; further ones are
// reached by scrolling.
prefab("uiprefab/HomeParkAdornView", HomeParkAdornView, (v) =>
  sheet(
    text("车位装扮", "車位裝扮", "Decor"),
    [
      tabs(
        [
          holding(v.toggle1.tab(text("大门", "大門", "Gate"), { ...TAB, checked: true }), v.redDot2.badge()),
          holding(v.toggle2.tab(text("场景", "場景", "Scene"), TAB), v.redDot1.badge()),
          holding(v.toggle3.tab(text("围栏", "圍欄", "Fence"), TAB), v.redDot3.badge()),
          holding(v.toggle4.tab(text("路灯", "路燈", "Lamps"), TAB), v.redDot4.badge()),
        ],
        { w: W },
      ),
      v.listView({ w: W, h: 244, columns: 3, rows: AdornCell }),
    ],
    388,
  ),
);

// Shows one decoration on a small stage, with its figures below in one of two forms. Content1 sets
// current values against the next ones and offers the upgrade; Content2, hidden at first, has the
// final values and the "Max level" stamp.
prefab("uiprefab/HomeParkAdornUpgradeView", HomeParkAdornUpgradeView, (v) => {
  // No width or height is given, as decorations differ in shape and each is to keep the size of
  // its own picture.
  const thing = v.adornSprite("", { y: 46 });
  // Changes the sprite's component in place, before the part is put on the stage. It takes the
  // first component to be the one that draws the picture; if there were none, Object.assign would
  // throw on undefined.
  Object.assign(thing.components[0]!, { sizeMode: "original" });
  // Makes one box for each entry of ADORN_LINES and lets the caller fill it by line number, so
  // both forms keep their lines at the same height. Three lines with padding take 3 × 42 + 2 × 10
  // = 146 of the block's 262, which leaves 116 for the row of 96 that stands 4 above the bottom.
  const lines = (make: (line: 1 | 2 | 3) => Part[]): Part =>
    column(
      { top: 0, w: W, padding: 10, gap: 0, ground: "inset" },
      ADORN_LINES.map((line) => box({ w: W - 20, h: 42 }, make(line))),
    );
  // VALUE has no side position, so callers add one. In Content1 the current value lies 180 to 290
  // from the right edge and the next one 10 to 120, with the rising mark between them at 136.
  const [NAME, VALUE] = [
    { left: 20, w: 250, h: 28 },
    { w: 110, h: 30 },
  ];
  // Both forms and the box around them use this size, so one replaces the other without the panel
  // changing height.
  const BLOCK = { w: W, h: 262 };
  // The scene is larger than the stage and is cut to it by the clipping box. Ids above 2 stand on
  // the right, mirrored; odd ids are higher up than even ones. So id 2 is at (-200, -168) and id 3
  // at (200, -94). The decoration comes last in the box, in front of the spaces.
  return panel({ w: 680, title: text("装扮详情", "裝扮詳情", "Decoration") }, [
    box({ w: W, h: 420, ground: "boxNight" }, [
      box({ w: W - 6, h: 414, clip: 12 }, [
        v.sceneBg("", { w: 720, h: 480 }),
        ...OWN_SPACES.map((id) =>
          v[`parkSprite${id}`]("", {
            w: 119,
            h: 70,
            x: id > 2 ? 200 : -200,
            y: id % 2 ? -94 : -168,
            mirrored: id > 2,
          }),
        ),
        thing,
      ]),
      namePlate(v.nameLabel),
      v.starLayout.row(...starRow(5, { tiers: 2 })),
      v.useBtn.green(v.useBtnLabel.label("", { size: 23, outline: "#2C4A17" }), ON_STAGE),
    ]),
    box({ w: W, h: 60, ground: "row" }, [
      v.propertyDescLabel.strong("", { left: 30, w: 440, h: 28 }),
      v.propertyNumLabel.rowTitle("", { right: 30, w: 110, h: 30, color: "good" }),
    ]),
    box(BLOCK, [
      v.Content1(BLOCK, [
        lines((line) => [
          v[`attrNameLabel${line}`].strong("", NAME),
          v[`currAttrLabel${line}`].rowTitle("", { ...VALUE, right: 180 }),
          rises({ right: 136 }),
          v[`nextAttrLabel${line}`].rowTitle("", { ...VALUE, right: 10, align: "left", color: "good" }),
        ]),
        row({ bottom: 4, gap: 40 }, [
          v.borderSprite("uiatlas/atlas_common/icon_border_1", { w: 96, h: 96 }, [
            v.iconSprite("", { w: 58, h: 58, y: 6 }),
            v.countLabel.number("", { bottom: 6, w: 80, h: 24 }),
          ]),
          v.upgradeBtn.gold(v.upgradeBtnLabel.label("", { size: 29, outline: "#7A3C0C" })),
        ]),
      ]),
      v.Content2({ ...BLOCK, hidden: true }, [
        lines((line) => [
          v[`lastAttrNameLabel${line}`].strong("", NAME),
          v[`lastAttrLabel${line}`].rowTitle("", { ...VALUE, right: 20 }),
        ]),
        box({ bottom: 16, w: 260, h: 72 }, stamp(text("已满级", "已滿級", "Max level"))),
      ]),
    ]),
  ]);
});
