/*
 * Lays out the screens of the privilege cards: the list with its entries, the small offer and the
 * full detail window. Entries and detail lines each hold two faces in the same place, one for each
 * kind of row. The small offer and the detail window share the tag of worth and the measure of a
 * line, so their heights depend on that one size.
 */
import type { cardOfferFields } from "../../../../src/features/privilege/cards/CardOfferController.ts";
import { PrivilegeCardDetailItem } from "../../../../src/features/privilege/cards/PrivilegeCardDetailItem.ts";
import { PrivilegeCardDetailMini } from "../../../../src/features/privilege/cards/PrivilegeCardDetailMini.ts";
import { PrivilegeCardDetailView } from "../../../../src/features/privilege/cards/PrivilegeCardDetailWindow.ts";
import { PrivilegeCardSummaryItem } from "../../../../src/features/privilege/cards/PrivilegeCardSummaryItem.ts";
import { PrivilegeCardView } from "../../../../src/features/privilege/cards/PrivilegeCardWindow.ts";
import { ink } from "../../../pictures/palette.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { box, label, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { onFrame } from "./page.ts";

const CLAIM = 900010012;
/**
 * Used both for the stamp on the daily gift and for the grey button of the detail window, so the
 * two read the same.
 */
const TAKEN = text("今日已领", "今日已領", "Claimed today");
/**
 * Both faces of an entry take this size, so the rows of the list are equally high whichever one is
 * shown.
 */
const ENTRY = { w: 600, h: 200 };

/**
 * The daily gift and the card lie over each other, as do the claim button and its stamp, so
 * showing both of a pair would make them overlap. The list of awards is built at 340 × 120 and
 * scaled by 0.8 to 272 × 96, exactly the size of the `Award` node around it; change these numbers
 * together.
 */
const Entry = prefab("uiprefab/PrivilegeCardSummaryItem", PrivilegeCardSummaryItem, (v) =>
  box(ENTRY, [
    v.summary1Node({ ...ENTRY, ground: "row" }, [
      sprite("uiimage/privilegecard/gift", { left: 22, top: 20, w: 60, h: 60 }),
      label.heading(text("每日礼包", "每日禮包", "Daily gift"), { left: 96, top: 16, w: 280, h: 40 }),
      row({ left: 96, top: 58, h: 26, gap: 8, live: true }, [
        label.caption(text("下一份", "下一份", "Next in"), { size: 19 }),
        v.timeLabel.strong("", { size: 19, color: "good" }),
      ]),
      v.getBtn.gold(v.buttonLabel.label(CLAIM, { size: 29 }), { right: 24, w: 170 }),
      box({ right: 24, w: 170, h: 64 }, [
        v.icon_received("ui/stamp", { w: 170, h: 64, angle: 7 }, [
          label.strong(TAKEN, { size: 22, color: "good", w: 144, h: 30 }),
        ]),
      ]),
    ]),
    v.summaryButton(ENTRY, [
      v.bgSprite("", ENTRY),
      v.nameSprite("", { left: 14, top: 12, w: 270, h: 50 }, [
        v.nameLabel.title("", { size: 28, w: 210, h: 40, outline: ink }),
      ]),
      v.summaryLabel.label("", { left: 24, top: 68, w: 380, h: 28, size: 20 }),
      piece("capsuleWood", { right: 20, bottom: 10, w: 168, h: 40 }, [
        v.timeLabel2.label("", { size: 23, w: 136, h: 30 }),
      ]),
    ]),
    v.Award({ left: 14, bottom: 6, w: 272, h: 96 }, [
      v.listView({
        rows: PropItem2Prefab,
        horizontal: true,
        w: 340,
        h: 120,
        gap: 14,
        padding: 12,
        ground: "",
        scale: 0.8,
      }),
    ]),
  ]),
);

// The list stops 88 above the lower edge, which leaves 18 between it and the button's box of 70.
prefab("uiprefab/PrivilegeCardView", PrivilegeCardView, (v) =>
  onFrame([
    v.listView({ rows: Entry, left: 0, right: 0, top: 0, bottom: 88 }),
    box({ bottom: 0, w: 280, h: 70 }, [
      v.OneKeyBtn.gold(v.OneKeyLabel.label("", { size: 29 }), { w: 280 }),
      v.OneKey_RedDot.badge(),
    ]),
  ]),
);

/**
 * The height of one line of privileges. The columns below are measured by it, so a change here
 * must be carried over to their heights.
 */
const LINE = { w: 520, h: 38 };

// The two faces share one place: a star with larger text for the simple line, a tick with smaller
// text for the detailed one. Both texts begin at 44, so lines of either kind align.
prefab("uiprefab/PrivilegeCardDetailItem", PrivilegeCardDetailItem, (v) =>
  box(LINE, [
    v.simpleNode(LINE, [
      sprite("icon/emoji/star", { left: 0, w: 32, h: 32 }),
      v.simpleLabel("", { left: 44, w: 470, size: 25, color: "#FFE79A" }),
    ]),
    v.detailNode(LINE, [
      piece("tick", { left: 4, w: 24, h: 24 }),
      v.detailLabel("", { left: 44, w: 470, size: 21, color: "#FFF8E4" }),
    ]),
  ]),
);

/** The tag that says how much a card is worth. */
const worth = (v: Builders<typeof cardOfferFields>, place: Place): Part =>
  v.tip2({ w: 108, h: 72, ground: "boxMoss", ...place }, [
    v.tip2TitleLabel.label("", { y: 15, w: 88, h: 24, size: 18 }),
    v.tip2Label.number("", { y: -12, w: 88, h: 32, size: 26, color: "gold" }),
  ]);

// The column of 114 holds exactly three lines of 38 without a gap. A fourth would run past it,
// towards the lower edge of the offer, as the column already ends at 68 + 114 = 182 of 200.
prefab("uiprefab/PrivilegeCardDetailMini", PrivilegeCardDetailMini, (v) =>
  box({ w: 572, h: 200 }, [
    v.privilegeCard("", { w: 572, h: 200 }),
    v.nameLabel.title("", { left: 26, top: 18, w: 260, h: 44, size: 32, outline: ink }),
    v.simpleLayout.column({ left: 22, top: 68, w: LINE.w, h: 114, gap: 0, justify: "start", live: true }, []),
    worth(v, { right: 158, top: 10, scale: 0.8 }),
    v.buyBtn.gold(v.buyLabel.label("", { size: 29 }), { right: 20, bottom: 16, w: 152 }),
  ]),
);

/**
 * Takes the height for a number of lines with gaps of 6: 126 is 3 × 38 + 2 × 6 and 170 is 4 × 38 +
 * 3 × 6. `as const` keeps "start" a literal, as a plain string would be too wide a type for
 * `justify`.
 */
const lines = (h: number) => ({ w: LINE.w, h, gap: 6, justify: "start", live: true }) as const;

prefab("uiprefab/PrivilegeCardDetailView", PrivilegeCardDetailView, (v) => {
  // The buy, claim and received buttons all get this place, so they lie on top of each other and
  // no more than one should be visible at a time.
  const action = { w: 300, bottom: 30 };
  return screen({ behind: v.maskBg({}) }, [
    v.bgSprite("", { w: 720, h: 1680 }),
    worth(v, { x: 200, y: 520, scale: 1.2 }),
    box({ w: 620, h: 640, y: -100, ground: "bubble", solid: true }, [
      v.typeLabel.label("", { top: 56, w: 480, h: 34, size: 24, color: "#9FE35E" }),
      box({ top: 104, w: 560, h: 160, ground: "boxNight" }, [v.simpleLayout.column({ top: 17, ...lines(126) }, [])]),
      label.night(text("另外还有", "另外還有", "And what is more"), { top: 282, size: 21 }),
      v.detailLayout.column({ top: 326, ...lines(170) }, []),
      v.buyBtn.gold(v.buyLabel.label("", { size: 32 }), action),
      v.receiveDailyBtn.green(v.receiveDailyLabel.label("", { size: 29 }), action),
      v.receivedBtn.grey(TAKEN, action),
    ]),
    v.nameSprite("", { y: 218, w: 400, h: 74 }, [v.nameLabel.title("", { w: 310, h: 50, outline: ink })]),
    v.closeBtn.close({ right: undefined, top: undefined, y: -490 }),
  ]);
});
