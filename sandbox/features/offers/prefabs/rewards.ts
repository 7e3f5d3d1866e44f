import {
  LimitChargeAccumulateView,
  LimitChargeDailyView,
  LimitChargeItem,
  LimitChargeView,
} from "../../../../src/features/offers/limitCharge/LimitChargeWindow.ts";
import {
  PassTollgateGiftItem,
  PassTollgateGiftView,
  PassTollgateSupplyView,
  PassTollgateView,
  type rushPageFields,
} from "../../../../src/features/offers/passTollgate/PassTollgateWindow.ts";
import {
  ACTION,
  aboveAction,
  CLAIM_ROW,
  claimButton,
  claimedMark,
  FULL_PAGE,
  framePage,
  PAGE_WIDTH,
  PackItemPrefab,
  pagedFrame,
  progressRow,
  rewardCells,
  rowTitle,
  timeCapsule,
} from "../../../prefabs/common/claims.ts";
import { box, label, type PrefabReference, prefab, sprite, tabs } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

const BANNER = 180;
const TAB = { w: 240 } as const;

function page(
  v: Builders<typeof rushPageFields>,
  picture: string,
  title: number,
  rows: PrefabReference,
  more: Part[] = [],
): Part {
  return framePage(FULL_PAGE, [
    sprite(`uiimage/offers/${picture}`, { w: PAGE_WIDTH, h: BANNER, top: 0 }, [
      label.title(title, { left: 26, y: 30, w: 420, h: 50, align: "left" }),
      timeCapsule(v.timeLabel, { left: 30, y: -38 }),
      ...more,
    ]),
    v.listView({ rows, w: PAGE_WIDTH, h: FULL_PAGE - BANNER - 10, bottom: 0 }),
  ]);
}

const ChargeRow = prefab("uiprefab/activity/LimitChargeItem", LimitChargeItem, (v) =>
  box(CLAIM_ROW, [
    v.descLabel.rowTitle("", rowTitle),
    v.listView(rewardCells),
    v.progressBar.experience({ ...aboveAction, text: v.progressLabel.number("", { size: 18 }) }),
    v.noButton.green(text("去充值", "去儲值", "Top up"), ACTION),
    claimButton(v.rewardButton),
    claimedMark(v.receivedNode),
  ]),
);

const chargePages = [
  [LimitChargeAccumulateView, "chargeSum", text("积少成多", "積少成多", "It all adds up")],
  [LimitChargeDailyView, "chargeDays", text("每天一点点", "每天一點點", "A little every day")],
] as const;
for (const [view, picture, title] of chargePages) {
  prefab(`uiprefab/activity/${view.NAME}`, view, (v) =>
    page(v, picture, title, ChargeRow, [v.tipsBtn.help({ right: 2, top: 2 })]),
  );
}

prefab("uiprefab/activity/LimitChargeView", LimitChargeView, (v) =>
  pagedFrame(text("限时累充", "限時累充", "Top-up gifts"), [
    tabs(
      [
        v.accToggle.tab(text("累计充值", "累計儲值", "Total"), TAB),
        v.dailyToggle.tab(text("每日充值", "每日儲值", "Daily"), TAB),
      ],
      { w: PAGE_WIDTH, live: true },
    ),
  ]),
);

const GiftRow = prefab("uiprefab/activity/PassTollgateGiftItem", PassTollgateGiftItem, progressRow);

prefab("uiprefab/activity/PassTollgateGiftView", PassTollgateGiftView, (v) =>
  page(v, "rushGifts", text("过一关，拿一份", "過一關，拿一份", "Clear it, claim it"), GiftRow),
);
prefab("uiprefab/activity/PassTollgateSupplyView", PassTollgateSupplyView, (v) =>
  page(v, "rushSupplies", text("路上带着吃", "路上帶著吃", "For the road"), PackItemPrefab),
);

prefab("uiprefab/activity/PassTollgateView", PassTollgateView, (v) =>
  pagedFrame(text("闯关狂送", "闖關狂送", "Stage rush"), [
    tabs(
      [
        v.giftToggle.tab(text("通关礼物", "通關禮物", "Gifts"), TAB),
        v.supplyToggle.tab(text("闯关补给", "闖關補給", "Supplies"), TAB),
      ],
      { w: PAGE_WIDTH },
    ),
  ]),
);
