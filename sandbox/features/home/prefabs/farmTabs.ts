/*
 * Lays out the farm's tab panels and the rows that fill their lists: stealing, friends, log, shop
 * and a picker for asking a friend's help. Row prefabs are kept in constants and declared above
 * the view that hands them to a list as `rows`, while the view prefabs are called for their effect
 * and their results dropped. The stealing and friend rows share one layout, so a change to it
 * shows in both tabs. A part made through `v` is bound to a field of the view class, and one made
 * without it, such as a heading, is fixed.
 */
import {
  HomeFarmSimpleFriendItem,
  HomeFarmSimpleFriendView,
} from "../../../../src/features/home/farm/HomeFarmSimpleFriendWindow.ts";
import type { farmRowFields } from "../../../../src/features/home/farm/tabs/FarmRow.ts";
import {
  HomeFarmFriendItem,
  HomeFarmFriendView,
} from "../../../../src/features/home/farm/tabs/HomeFarmFriendWindow.ts";
import { HomeFarmLogItem, HomeFarmLogView } from "../../../../src/features/home/farm/tabs/HomeFarmLogWindow.ts";
import { HomeFarmShopItem, HomeFarmShopView } from "../../../../src/features/home/farm/tabs/HomeFarmShopWindow.ts";
import {
  HomeFarmVegetealItem,
  HomeFarmVegetealView,
} from "../../../../src/features/home/farm/tabs/HomeFarmVegetealWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { friendPicker, friendPickerRow } from "../../../prefabs/common/friendPicking.ts";
import { overgrown, underFirstRow } from "../../../prefabs/common/sparse.ts";
import { box, label, panel, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";
import { logRow, NO_EVENTS, NO_FRIENDS, ROW, refreshButton } from "./pieces.ts";

/**
 * Lists and headings are 20 wider than a row, so a change to ROW carries through to them.
 */
const INNER = ROW + 20;
/**
 * Shared by the stealing, friend and log panels. The shop repeats w and y but gives no h, as its
 * list has a fixed height.
 */
const TAB = { w: 672, h: 940, y: 40 };
const FRIENDS = text("好 友", "好 友", "Friends");
const NO_ENEMIES = text("还没有人偷过你的菜", "還沒有人偷過你的菜", "Nobody has stolen from you yet");

/**
 * vegetealNode and countDownNode stand on the same spot (left 106, bottom 16), and the countdown
 * starts hidden, so showing one means hiding the other. `more` goes in ahead of goBtn.
 */
const farmRow = (v: Builders<typeof farmRowFields>, ...more: Part[]): Part =>
  box({ w: ROW, h: 104, ground: "row" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 12 }),
    v.nameLabel.rowTitle("", { left: 108, top: 18, w: 240, h: 30 }),
    v.levelLabel.strong("", { left: 356, top: 20, w: 80, h: 26, align: "right" }),
    v.vegetealNode({ left: 106, bottom: 16, w: 190, h: 34 }, [
      v.vegetealSprite("", { left: 0, w: 34, h: 34 }),
      v.vegetealLabel.strong("", { left: 40, w: 150, h: 26 }),
    ]),
    v.countDownNode({ left: 106, bottom: 16, w: 210, h: 34, hidden: true }, [
      sprite("icon/emoji/hourglass-not-done", { left: 0, w: 32, h: 32 }),
      v.countDownLabel.text("", { left: 40, w: 170, h: 26 }),
    ]),
    ...more,
    v.goBtn.gold(text("前往", "前往", "Visit"), { size: "small", right: 14 }),
  ]);

/**
 * Serves both lists of the stealing view, nearby farms and enemies.
 */
const StealRow = prefab("uiprefab/HomeFarmVegetealItem", HomeFarmVegetealItem, (v) => farmRow(v));
/**
 * The online label ends at 320 + 116 = 436, in line with the level label above it (356 + 80), and
 * starts 4 past the end of the countdown (106 + 210 = 316).
 */
const FriendRow = prefab("uiprefab/HomeFarmFriendItem", HomeFarmFriendItem, (v) =>
  farmRow(v, v.onlineLabel.text("", { left: 320, bottom: 20, w: 116, h: 26, size: 18, align: "right" })),
);
const LogRow = prefab("uiprefab/HomeFarmLogItem", HomeFarmLogItem, logRow);

/**
 * Without extra parts the box is as high as its 34-high label; with one or more it grows to 54, to
 * make room for a button.
 */
const heading = (words: number, ...more: Part[]): Part =>
  box({ w: INNER, h: more.length > 0 ? 54 : 34 }, [label.heading(words, { left: 8, w: 300, h: 34 }), ...more]);

// The enemy list keeps a height of 260, and the nearby list is the one marked to grow.
prefab("uiprefab/HomeFarmVegetealView", HomeFarmVegetealView, (v) =>
  panel({ ...TAB, gap: 8, title: text("偷 菜", "偷 菜", "Stealing") }, [
    heading(text("附近的农场", "附近的農場", "Farms nearby"), refreshButton(v, { right: 0 })),
    v.otherListView({ rows: StealRow, w: INNER, grow: true }),
    heading(text("仇人", "仇人", "Enemies")),
    underFirstRow(NO_ENEMIES, v.enemyListView({ rows: StealRow, w: INNER, h: 260 })),
  ]),
);
prefab("uiprefab/HomeFarmFriendView", HomeFarmFriendView, (v) =>
  panel({ ...TAB, title: FRIENDS }, [
    overgrown(underFirstRow(NO_FRIENDS, v.listView({ rows: FriendRow, w: INNER, grow: true }))),
  ]),
);
prefab("uiprefab/HomeFarmLogView", HomeFarmLogView, (v) =>
  panel({ ...TAB, title: text("日 志", "日 誌", "Log") }, [
    overgrown(underFirstRow(NO_EVENTS, v.listView({ rows: LogRow, w: INNER, grow: true }))),
  ]),
);

/**
 * At 270 high, one line of wares fits the shop list's 296 with 26 over. Icon and price share a
 * row, so they stay together as the price gets longer.
 */
const Ware = prefab("uiprefab/HomeFarmShopItem", HomeFarmShopItem, (v) =>
  box({ w: 192, h: 270, ground: "row" }, [
    v.nameLabel.rowTitle("", { top: 16, w: 168, h: 30 }),
    piece("glow", { y: 18, w: 170, h: 150 }),
    v.iconSprite("", { y: 20, w: 104, h: 104 }),
    v.countLabel.number("", { x: 46, y: -26, w: 70, h: 32, size: 26 }),
    v.buyBtn({ bottom: 16, w: 156, h: 54, ground: "buttonGoldSmall" }, [
      row({ y: 2, gap: 6 }, [
        v.btnIcon("", { w: 32, h: 32 }),
        v.btnLabel.number("", { size: 24, outline: buttonInk.gold }),
      ]),
    ]),
  ]),
);

prefab("uiprefab/HomeFarmShopView", HomeFarmShopView, (v) =>
  panel({ w: 672, y: 40, title: text("农场商店", "農場商店", "Farm shop") }, [
    box({ w: INNER, h: 48 }, [
      label.caption(text("每买一次，价格都会上涨。", "每買一次，價格都會上漲。", "Prices rise as you buy."), {
        left: 8,
        w: 420,
        h: 26,
      }),
      v.currencyItemBg({ right: 0, w: 128, h: 44 }),
    ]),
    v.listView({ rows: Ware, columns: 3, w: INNER, h: 296 }),
  ]),
);

const Helper = prefab("uiprefab/HomeFarmSimpleFriendItem", HomeFarmSimpleFriendItem, (v) =>
  friendPickerRow(v, text("求 助", "求 助", "Ask")),
);
// The picker gets `v` whole, so the view class must have the fields that friendPicker binds.
prefab("uiprefab/HomeFarmSimpleFriendView", HomeFarmSimpleFriendView, (v) => friendPicker(v, FRIENDS, Helper));
