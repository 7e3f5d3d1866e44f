/*
 * Lays out the sprint windows: the list of sprints, the medal shop, and the detail window with its
 * tabs, pages and own rank row. A `prefab` call joins an asset path, a component class and a
 * layout whose builders on `v` stand for the class's fields. Row layouts are kept in constants
 * because the list views name them as `rows`, so they have to be built before the windows that use
 * them. The detail window is assembled from helpers that take the same `v`, and it gives its list
 * pages one common frame.
 */
import { LimitSprintDetail } from "../../../../src/features/offers/limitSprint/LimitSprintDetailWindow.ts";
import {
  LimitSprintMissionItem,
  LimitSprintRankRewardItem,
} from "../../../../src/features/offers/limitSprint/LimitSprintRows.ts";
import {
  LimitSprintShop,
  LimitSprintShopItem,
} from "../../../../src/features/offers/limitSprint/LimitSprintShopWindow.ts";
import { LimitSprintItem, LimitSprintView } from "../../../../src/features/offers/limitSprint/LimitSprintWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import {
  ACTION,
  aboveAction,
  CLAIM_ROW,
  claimButton,
  claimedMark,
  NOT_YET,
  PackItemPrefab,
  rewardCells,
  rowTitle,
  timeCapsule,
} from "../../../prefabs/common/claims.ts";
import { onGold, priceButton, stretching } from "../../../prefabs/common/goods.ts";
import { CurrencyPrefab, PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { leaderPlate, RankItemPrefab } from "../../../prefabs/common/ranks.ts";
import {
  box,
  label,
  type PrefabReference,
  panel,
  piece,
  prefab,
  screen,
  sprite,
  tabs,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

/**
 * One text id serves both the button that leads to the shop and the title of the shop's panel, so
 * the two can't drift apart.
 */
const SHOP = text("冲榜商店", "衝榜商店", "Sprint shop");

/**
 * At 596 wide, a banner leaves 28 to spare in the 624 of the list that shows it. Keep it below
 * that when resizing.
 */
const Banner = prefab("uiprefab/limitsprint/LimitSprintItem", LimitSprintItem, (v) =>
  box({ w: 596, h: 190 }, [
    v.bannerSp("", { fill: true }),
    v.titleSp("", { left: 14, top: 14, w: 380, h: 80 }, [
      v.titleLabel.title("", { y: 7, w: 240, h: 44, size: 30, outline: buttonInk.green }),
    ]),
    v.openTimeLabel.label("", { left: 28, top: 98, w: 380, h: 28, size: 20, align: "left" }),
    timeCapsule(v.timeLabel, { left: 28, bottom: 18, w: 350 }),
    v.RedNode.badge({ right: 6, top: 6 }),
  ]),
);

prefab("uiprefab/limitsprint/LimitSprintView", LimitSprintView, (v) =>
  panel({ w: 680, title: text("限时冲榜", "限時衝榜", "Sprints") }, [
    v.listView({ rows: Banner, w: 624, h: 812 }),
    v.shopButton.gold(SHOP, { w: 320, icon: "icon/emoji/running-shoe" }),
  ]),
);

/**
 * Three of these stand side by side in the shop's list: 3 × 194 = 582 of 624, which leaves 42 for
 * the gaps. A wider box needs fewer columns or a wider list.
 */
const Goods = prefab("uiprefab/limitsprint/LimitSprintShopItem", LimitSprintShopItem, (v) =>
  box({ w: 194, h: 250, ground: "row" }, [
    v.goodsName.rowTitle("", { top: 10, w: 174, h: 30, align: "center" }),
    v.propItem.nested(PropItem2Prefab, { top: 46 }),
    v.limitLabel.caption("", { top: 146, w: 178, h: 26 }),
    priceButton(v.buyBtn, { w: 160, h: 62, bottom: 12 }, [
      v.item_icon("", { w: 36, h: 36 }),
      v.countLabel.number("", onGold),
    ]),
  ]),
);

// What lies behind the panel belongs to `BtnMask`: the forest, with a half-clear dim over it. The
// mask is thus one node that holds the whole backdrop.
prefab("uiprefab/limitsprint/LimitSprintShop", LimitSprintShop, (v) =>
  screen(
    { behind: v.BtnMask({}, [sprite("scene/forest", { fill: true }), piece("dim", { fill: true, opacity: 120 })]) },
    [
      panel({ w: 680, title: SHOP }, [
        sprite("uiimage/offers/sprintShop", { w: 624, h: 150 }, [
          label.title(text("跑腿换好礼", "跑腿換好禮", "Medals for goods"), {
            left: 26,
            y: 26,
            w: 420,
            h: 50,
            align: "left",
          }),
          v.CurrencyItem.nested(CurrencyPrefab, { left: 36, y: -34 }),
        ]),
        v.listView({ rows: Goods, columns: 3, w: 624, h: 792 }),
      ]),
    ],
  ),
);

/**
 * The grey button, the claim button and the claimed mark are three states of one row. The layout
 * builds them together and doesn't choose; which one shows is up to the component. The progress
 * label is handed to the bar as its `text`, so it moves with the bar.
 */
const Mission = prefab("uiprefab/limitsprint/LimitSprintMissionItem", LimitSprintMissionItem, (v) =>
  box(CLAIM_ROW, [
    v.missionDescLabel.rowTitle("", rowTitle),
    v.listView(rewardCells),
    v.missionProgressBar.experience({ ...aboveAction, text: v.missionProgressLabel.number("", { size: 18 }) }),
    v.noFinishButton.grey(NOT_YET, ACTION),
    claimButton(v.rewardButton),
    claimedMark(v.receivedNode),
  ]),
);

/**
 * The spreads come first so that the height, left and bottom given here win over the shared
 * values. The medal and the written rank share a centre: 50 + 70 / 2 and 16 + 138 / 2 are both 85.
 * Move one and the other has to follow.
 */
const Band = prefab("uiprefab/limitsprint/LimitSprintRankRewardItem", LimitSprintRankRewardItem, (v) =>
  box({ ...CLAIM_ROW, h: 124 }, [
    v.IconRank("", { w: 70, h: 80, left: 50 }),
    v.Rank.rowTitle("", { left: 16, w: 138, h: 44, size: 30, align: "center" }),
    v.listView({ ...rewardCells, left: 180, bottom: 8 }),
  ]),
);

/**
 * Derived from the component's fields, so a helper that names a field the class lacks fails to
 * compile. It has nothing to do with the three-language `Words` of the tables.
 */
type Words = Builders<typeof LimitSprintDetail.fields>;
/**
 * Where a page's list begins: under the tabs, which start at 514 on a panel that starts at 484.
 */
const LIST_TOP = 580;
/**
 * Room kept free under a list for the player's own row, which begins 34 above the bottom and is 96
 * high. It ends at 130, so 10 remain as a gap.
 */
const OWN_ROW = 140;

/**
 * The node ends at 96 + 380 = 476, just above the panel's top at 484. Scales multiply inside the
 * small box: the foundation is drawn at 0.72 × 2 = 1.44 and the player at 0.72. `PlayerQizhiNode`
 * stands outside that box, so its 2 is not reduced.
 */
const leader = (v: Words): Part =>
  v.TopNode({ top: 96, w: 720, h: 380 }, [
    timeCapsule(v.timeLabel2, { left: 24, top: 16, w: 220 }),
    sprite("ui/rank/podium", { w: 260, h: 90, bottom: 62 }),
    v.TopDisplay1({ w: 240, h: 230, bottom: 120 }, [
      v.SpineNodeBtn1({ fill: true }),
      box({ ...POINT, bottom: 0, scale: 0.72 }, [
        v.FoundationSpineParent({ ...POINT, scale: 2 }),
        v.PlayerSpineNode(POINT),
      ]),
      v.PlayerQizhiNode({ ...POINT, y: -20, scale: 2 }),
    ]),
    leaderPlate(v),
  ]);

/** Lies where the leader has faded, and keeps taps from him. */
const round = (v: Words): Part =>
  box({ top: 112, w: 660, h: 366, solid: true }, [
    sprite("uiimage/offers/sprintRound", { w: 660, h: 190, top: 0 }, [
      v.roundLabel.title("", { left: 28, top: 22, w: 420, h: 50, align: "left" }),
      v.tollgateTip({ left: 28, top: 80, w: 440, h: 28 }, [
        label.label(text("只计算活动期间的新关卡", "只計算活動期間的新關卡", "Only new stages count"), {
          w: 440,
          h: 28,
          size: 20,
          align: "left",
        }),
      ]),
      timeCapsule(v.timeLabel, { left: 32, bottom: 26 }),
    ]),
    box({ ...CLAIM_ROW, w: 660, bottom: 0 }, [
      label.rowTitle(text("本轮大奖", "本輪大獎", "For the whole round"), rowTitle),
      v.roundRewardListView(rewardCells),
      v.noFinishButton.grey(NOT_YET, ACTION),
      claimButton(v.roundRewardButton),
      claimedMark(v.receivedNode),
    ]),
  ]);

/**
 * The avatar frame and `MyQizhiNode` start at the same left edge and take up the same place in the
 * row. A change of height or bottom here must be matched in `OWN_ROW`, or the lists run under the
 * row.
 */
const ownRow = (v: Words): Part =>
  v.MyRankNode({ bottom: 34, w: 660, h: 96, ground: "boxMoss" }, [
    v.MyRank.label("", { left: 14, w: 96, h: 64, size: 26, wrap: true, lines: "center", align: "center" }),
    v.MyAvatarFrame.nested(AvatarFramePrefab, { left: 118, scale: 0.92 }),
    v.MyQizhiNode({ left: 118, w: 84, h: 84, scale: 0.8 }),
    v.MyUserName.label("", { left: 214, w: 190, h: 30, size: 22, align: "left" }),
    v.MyRankPower.label("", { right: 50, w: 200, h: 30, size: 20 }),
  ]);

// Parts are listed from back to front: hall, leader, panel, tabs, pages, own row and at last the
// two corner buttons. Moving the leader behind the hall or the pages before the panel would cover
// them.
prefab("uiprefab/limitsprint/LimitSprintDetail", LimitSprintDetail, (v) => {
  // Pages lie on top of one another and start hidden, so the window has to show the one whose tab
  // is chosen. `more` goes ahead of the list, as the round's box does on the mission page.
  // `bottom` is the free space below the list; the packs page passes 34 and so reaches down over
  // the strip that the others leave to the own row.
  const page = (
    node: Words["rankNode"],
    list: Words["rankListView"],
    rows: PrefabReference,
    more: Part[] = [],
    bottom = OWN_ROW,
  ): Part =>
    stretching(
      node({ w: 720, top: 0, bottom: 0, hidden: true }, [
        ...more,
        list({ rows, w: 660, top: LIST_TOP, bottom, padding: [8, 28, 8, 28] }),
      ]),
    );
  // Two sets of tabs share one bar: four narrow ones make 4 × 159 = 636 and three wide ones 3 ×
  // 212 = 636. The wide set starts hidden, so the bar looks full with either set but not with
  // both.
  const [narrow, wide] = [{ w: 159 }, { w: 212 }];
  // The solid box has no picture. It covers the window's area in front of the mask, so taps on
  // empty places there stop at it and don't reach `BtnMask`.
  return screen({ behind: v.BtnMask({}, [piece("dim", { fill: true })]) }, [
    sprite("ui/rank/hall", { top: 0, w: 720, h: 520 }),
    box({ left: 0, right: 0, top: 0, bottom: 0, solid: true }),
    titlePlate(v.limitSprintTitleLabel.title("", { w: 280, h: 48, y: 7, outline: buttonInk.green }), { top: 18 }),
    leader(v),
    piece("panel", { left: -14, right: -14, top: 484, bottom: -14 }),
    tabs(
      [
        v.missionToggle.tab(text("任务", "任務", "Missions"), narrow),
        v.rewardToggle.tab(text("排名奖励", "排名獎勵", "Rewards"), narrow),
        v.rankToggle.tab(text("排行榜", "排行榜", "Ranking"), narrow),
        v.shopToggle.tab(text("礼包", "禮包", "Packs"), narrow),
        v.chieftainToggle.tab(text("族长奖励", "族長獎勵", "For the chief"), { ...wide, hidden: true }),
        v.memberToggle.tab(text("成员奖励", "成員獎勵", "For members"), { ...wide, hidden: true }),
        v.familyToggle.tab(text("家族排行", "家族排行", "Ranking"), { ...wide, hidden: true }),
      ],
      { top: 514, w: 660, live: true },
    ),
    page(v.missionNode, v.missionListView, Mission, [round(v)]),
    page(v.rankNode, v.rankListView, RankItemPrefab),
    page(v.rankRewardNode, v.rankRewardListView, Band),
    page(v.giftNode, v.giftListView, PackItemPrefab, [], 34),
    ownRow(v),
    v.tipsBtn.help({ left: 20, top: 24 }),
    v.closeBtn.close({ right: 18, top: 22 }),
  ]);
});
