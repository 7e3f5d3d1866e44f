/*
 * Lays out two activities: a road of daily missions with a shop, and a list of jobs that lead to
 * one big prize. The road's frame holds a banner and two tabs. Its two pages are built by one
 * loop, since they differ only in their view class, and both fill their lists with the same row
 * prefab. That row can therefore show either a mission or a shop offer. The jobs window needs no
 * pages and sets its prize row above its list.
 */
import {
  CrazyPrimitiveSupplyItem,
  CrazyPrimitiveView,
} from "../../../../src/features/activities/crazyPrimitive/CrazyPrimitiveWindow.ts";
import { GrownRoadItem } from "../../../../src/features/activities/grownRoad/GrownRoadItem.ts";
import {
  DAY_DOT,
  dayToggles,
  GrownRoadMissionView,
  GrownRoadShopView,
} from "../../../../src/features/activities/grownRoad/GrownRoadPages.ts";
import { GrownRoadView } from "../../../../src/features/activities/grownRoad/GrownRoadWindow.ts";
import {
  ACTION,
  aboveAction,
  CLAIM_ROW,
  claimButton,
  claimedMark,
  dotted,
  FULL_PAGE,
  framePage,
  NOT_YET,
  PAGE_WIDTH,
  pagedFrame,
  progressRow,
  rewardCells,
  rowTitle,
  timeCapsule,
} from "../../../prefabs/common/claims.ts";
import { onGold, priceButton, SOLD_OUT, stamp } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { headline } from "../../../prefabs/common/loginDays.ts";
import { box, label, panel, piece, prefab, sprite, tabs } from "../../../prefabs/vocabulary/index.ts";
import { component } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

const BANNER = 170;
/**
 * What is left of a full page below the banner, less a gap of 12. A taller banner shortens both
 * pages by itself.
 */
const PAGE = FULL_PAGE - BANNER - 12;
/**
 * Height of the strip with the days; the list gets the rest of the page.
 */
const DAYS = 104;

prefab("uiprefab/activity/GrownRoadView", GrownRoadView, (v) =>
  pagedFrame(text("成长之路", "成長之路", "Growth road"), [
    sprite("uiimage/activity/grownRoad", { w: PAGE_WIDTH, h: BANNER }, [
      label.title(text("七天，长高一点", "七天，長高一點", "A week to grow"), {
        left: 26,
        top: 14,
        w: 420,
        h: 50,
        align: "left",
      }),
      label.label(
        text("完成全部任务，领取大奖", "完成全部任務，領取大獎", "Finish every mission for the grand prize"),
        { left: 26, top: 68, w: 420, h: 30, size: 21, align: "left" },
      ),
      timeCapsule(v.timeLabel, { left: 30, bottom: 18 }),
      box({ w: 150, h: 150, right: 16 }, [
        piece("glow", { fill: true }),
        v.propItem.nested(PropItem2Prefab, { scale: 1.15 }),
      ]),
    ]),
    tabs(
      [
        v.missionToggle.tab(text("任务", "任務", "Missions"), { w: 303 }),
        v.shopToggle.tab(text("商店", "商店", "Shop"), { w: 303 }),
      ],
      { w: PAGE_WIDTH },
    ),
  ]),
);

/**
 * One row for two uses: missionNode and shopNode both fill it, and the reward list is common to
 * them. The shop side starts hidden, so code that fills a row for the shop has to swap the two.
 */
const RoadRow = prefab("uiprefab/activity/GrownRoadItem", GrownRoadItem, (v) =>
  box(CLAIM_ROW, [
    v.listView({ ...rewardCells, w: 320 }),
    v.missionNode({ fill: true }, [
      v.missionLabel("", { ...rowTitle, w: 556, size: 22 }),
      v.noButton.grey(NOT_YET, ACTION),
      dotted(claimButton(v.rewardButton)),
      claimedMark(v.receivedNode),
    ]),
    v.shopNode({ fill: true, hidden: true }, [
      v.nameLabel.rowTitle("", { ...rowTitle, w: 300 }),
      v.limitLabel.caption("", aboveAction),
      v.tipNode({ w: 80, h: 66, left: 334, bottom: 30, ground: "boxMoss", angle: 6 }, [
        v.tipTitleLabel.label("", { top: 6, w: 70, h: 24, size: 18 }),
        v.tipLabel.number("", { bottom: 8, w: 70, h: 28, size: 24, color: "gold" }),
      ]),
      dotted(priceButton(v.buyButton, ACTION, [v.buyLabel.number("", onGold)]), v.buy_redNode.badge),
      v.salesNode({ ...ACTION, hidden: true }, stamp(SOLD_OUT)),
    ]),
  ]),
);

/**
 * The index counts from 0 and the days from 1, so index 0 reads Day 1. The texts are made once,
 * outside the loop, and both pages use them.
 */
const dayNames = dayToggles.map((_toggle, index) => text(`第${index + 1}天`, `第${index + 1}天`, `Day ${index + 1}`));

// The path is built from the class's NAME, so changing NAME also changes the path by which the
// page is found.
for (const view of [GrownRoadMissionView, GrownRoadShopView]) {
  prefab(`uiprefab/activity/${view.NAME}`, view, (v) => {
    // Days stand 90 apart and are 84 wide, which leaves a gap of 6: index 2 starts at 180. Locks
    // and toggles both use this, so they always coincide.
    const placeOf = (index: number) => ({ w: 84, h: 66, left: index * 90, top: 6 });
    // Each lock lies under the toggle of its day and comes into sight when that toggle is hidden.
    const locks = dayToggles.map((_toggle, index) =>
      box({ ...placeOf(index), ground: "inset" }, [sprite("icon/emoji/locked", { w: 34, h: 34 })]),
    );
    const toggles = dayToggles.map((toggle, index) => {
      const mark = piece("boxMoss", { fill: true, name: "CheckMark", hidden: true });
      const name = label.label(dayNames[index]!, { w: 74, h: 30, size: 21, y: 2 });
      // The name comes from the view's own module, so both sides agree on how the dot is found. It
      // lies outside the toggle's mark and shows independently of the choice.
      const dot = piece("badge", { name: DAY_DOT, right: -4, top: -6, hidden: true });
      return v[toggle].marked(placeOf(index), [piece("buttonWoodSmall", { fill: true }), mark, name, dot], mark);
    });
    const days = box({ w: PAGE_WIDTH, h: DAYS, top: 0 }, [
      ...locks,
      ...toggles,
      v.progress.experience({ w: PAGE_WIDTH, bottom: 8 }),
    ]);
    // Makes the days exclusive. The group has to sit on the box that holds the toggles; the locks
    // beside them are plain boxes and take no part.
    days.components.push(component("ToggleGroup"));
    // The strip hangs at the top and the list stands at the bottom; their heights add up to PAGE,
    // so they meet without overlapping.
    return framePage(PAGE, [days, v.listView({ rows: RoadRow, w: PAGE_WIDTH, h: PAGE - DAYS, bottom: 0 })]);
  });
}

/**
 * progressRow is itself the builder: it receives v directly, so the item class must have the
 * fields that it uses.
 */
const PrimitiveRow = prefab("uiprefab/activity/CrazyPrimitiveSupplyItem", CrazyPrimitiveSupplyItem, progressRow);

prefab("uiprefab/activity/CrazyPrimitiveView", CrazyPrimitiveView, (v) =>
  panel({ w: 680, title: text("疯狂原始人", "瘋狂原始人", "Crazy caveman") }, [
    headline(
      "uiimage/activity/crazyPrimitive",
      140,
      text("嗷！干活！", "嗷！幹活！", "Ugh! Work!"),
      text("五件小事，一份大奖", "五件小事，一份大獎", "Five small jobs, one big prize"),
    ),
    v.prizeNode({ ...CLAIM_ROW, w: PAGE_WIDTH }, [
      label.rowTitle(text("全部领取后可得", "全部領取後可得", "When all below are claimed"), rowTitle),
      v.bigPrizesList(rewardCells),
      v.scheduleLabel.strong("", aboveAction),
      claimButton(v.bigPrizesBtn),
      claimedMark(v.receivedNode),
    ]),
    v.missionList({ rows: PrimitiveRow, w: PAGE_WIDTH, h: 646 }),
  ]),
);
