/*
 * Lays out the perks window with its two tabs, and the list of passes shown inside it. The window
 * itself keeps its page empty. PassCardView is a screen of its own that onFrame places over that
 * page, so the two must agree on the size in PAGE. Each row of its list is built from the Entry
 * prefab.
 */
import { ChargeGiftView } from "../../../../src/features/privilege/chargeGift/ChargeGiftWindow.ts";
import { PassCardSummaryItem, PassCardView } from "../../../../src/features/privilege/chargeGift/PassCardWindow.ts";
import { ink } from "../../../pictures/palette.ts";
import { box, label, panel, piece, prefab, tabs } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { FRAME, onFrame, PAGE } from "./page.ts";

prefab("uiprefab/ChargeGiftView", ChargeGiftView, (v) =>
  panel({ ...FRAME, title: text("福利", "福利", "Perks") }, [
    tabs(
      [
        v.battleToggle.tab(text("战令基金", "戰令基金", "Passes"), { w: 220 }),
        v.privilegeToggle.tab(text("特权卡", "特權卡", "Cards"), { w: 220 }),
      ],
      { w: PAGE.w },
    ),
    box(PAGE, []),
  ]),
);

/**
 * Narrower than the 624 of PAGE, which leaves 24 across for the margins of the list.
 */
const ENTRY = { w: 600, h: 164 };

/**
 * Built before PassCardView, which takes it as its row. The button covers the whole entry, so a
 * tap anywhere on it counts.
 */
const Entry = prefab("uiprefab/PassCardSummaryItem", PassCardSummaryItem, (v) =>
  box(ENTRY, [
    v.summaryButton(ENTRY, [
      v.bgSprite("", ENTRY),
      v.nameSprite("", { left: 18, top: 26, w: 330, h: 60 }, [
        v.nameLabel.title("", { size: 32, w: 260, h: 44, outline: ink }),
      ]),
      piece("capsule", { left: 40, bottom: 26, w: 286, h: 34 }, [
        label.night(text("越玩越多，点击查看", "越玩越多，點擊查看", "Rewards that grow with you"), {
          w: 260,
          h: 26,
          size: 19,
        }),
      ]),
      v.redDot.badge({ right: 10, top: 10 }),
    ]),
  ]),
);

prefab("uiprefab/PassCardView", PassCardView, (v) => onFrame([v.listView({ rows: Entry, fill: true })]));
