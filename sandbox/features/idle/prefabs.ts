/*
 * Lays out the two windows of the idle battle: the one with the accrued income and the one for the
 * speed-up. Parts taken from `v` belong to the view classes, which is why many start with an empty
 * text or a zero; the rest is fixed decoration. `heap` and `card` build the pieces that occur
 * twice.
 */
import { HookSpeedUpPopup } from "../../../src/features/idle/HookSpeedUpWindow.ts";
import { HookView } from "../../../src/features/idle/HookWindow.ts";
import { PropItemPrefab } from "../../prefabs/common/items.ts";
import { socketed } from "../../prefabs/common/sparse.ts";
import { box, column, label, panel, piece, prefab, row, sprite } from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import { text } from "../../tables/rows.ts";

const WIDTH = 572;

/** What has accrued of one item, and how fast it does. */
const heap = (icon: string, amount: Part, rate: Part): Part =>
  box({ w: 280, h: 104, ground: "row" }, [
    piece("plate", { left: 14, w: 76, h: 76 }),
    sprite(icon, { left: 23, w: 58, h: 58 }),
    amount,
    rate,
  ]);
/**
 * The plate in `heap` ends at 14 + 76 = 90, so 102 leaves a gap of 12, and 102 + 166 leaves 12 on
 * the right. In height the amount covers 16 to 58 and the rate 62 to 88 of 104.
 */
const amount = { left: 102, top: 16, w: 166, h: 42, size: 32 } as const;
const rate = { left: 102, bottom: 16, w: 166, h: 26, size: 19, color: "good" } as const;

// The time bar starts at 198 in a box of 250 while the picture ends at 226, so it straddles the
// lower edge. Two heaps of 280 and their gap of 12 fill the width of 572 exactly. The five sockets
// start at 67 and, in steps of 110, end at 507.
prefab("uiprefab/HookView", HookView, (v) =>
  panel({ w: 620, gap: 14, title: v.titleLab.title("", { w: 300, h: 47 }), help: v.tipsBtn.help() }, [
    box({ w: WIDTH, h: 250 }, [
      sprite("uiimage/idle/haul", { top: 0, w: WIDTH, h: 226 }),
      row({ bottom: 0, h: 52, gap: 8, padding: [24, 0, 26, 0], ground: "capsuleBrass", live: true }, [
        sprite("icon/emoji/hourglass-not-done", { w: 32, h: 32 }),
        v.typeLabel.label("", { size: 21 }),
        v.timeLabel.number("00:00:00", { size: 26, color: "gold", w: 116, h: 34 }),
      ]),
    ]),
    row({ gap: 12 }, [
      heap("uiimage/idle/coins", v.goldLabel.rowTitle("0", amount), v.goldUnitLabel.strong("", rate)),
      heap("icon/emoji/carrot", v.boxLabel.rowTitle("0", amount), v.boxUnitLabel.strong("", rate)),
    ]),
    label.caption(text("路上还捡到了", "路上還撿到了", "Also picked up on the way"), { size: 19 }),
    socketed(
      v.rewardListView({
        rows: PropItemPrefab,
        horizontal: true,
        w: WIDTH,
        h: 132,
        gap: 14,
        padding: [16, 15, 16, 15],
      }),
      { first: [67, 66], step: [110, 0], columns: 5 },
    ),
    row({ gap: 40, h: 110, align: "start", padding: [0, 10, 0, 0] }, [
      v.adBtn.adButton(),
      v.startBtn.gold(text("领取", "領取", "Claim")),
    ]),
  ]),
);

const card = (button: Part, name: number): Part =>
  column({ w: 130, gap: 2 }, [button, label.strong(name, { size: 19, w: 130, h: 26 })]);
/**
 * The size at which the card icons are drawn in the assets; another ratio here would not fit them.
 */
const CARD = { w: 104, h: 76 };

// The ten minutes are fixed wording, whereas the server adds the ad's `profitCount` in minutes, so
// the two have to be kept in step. The cards' row takes 130 + 8 + 130 and a margin of 16, and so
// starts at 288, clear of the text that ends at 254.
prefab("uiprefab/HookSpeedUpPopup", HookSpeedUpPopup, (v) =>
  panel({ w: 620, gap: 14, live: true, title: 900000829 }, [
    sprite("uiimage/idle/dash", { w: WIDTH, h: 226 }),
    box({ w: WIDTH, h: 72, ground: "row" }, [
      sprite("icon/emoji/high-voltage", { left: 20, w: 42, h: 42 }),
      label.rowTitle(text("剩余加速时间", "剩餘加速時間", "Time left"), { left: 72, w: 250, h: 34 }),
      v.speedTimeLabel.rowTitle("", { right: 26, w: 200, h: 42, size: 30 }),
    ]),
    box({ w: WIDTH, h: 136, ground: "inset" }, [
      label.text(
        text(
          "每次让战斗加快 10 分钟。特权卡让你每天多加速几次。",
          "每次讓戰鬥加快 10 分鐘。特權卡讓你每天多加速幾次。",
          "Ten minutes of faster fights. Cards allow more a day.",
        ),
        { left: 24, w: 230, h: 100, wrap: true, lines: "center" },
      ),
      row({ right: 16, gap: 8 }, [
        card(v.monthCard.picture("", CARD), text("月卡", "月卡", "Monthly")),
        card(v.perpetualCard.picture("", CARD), text("终身卡", "終身卡", "Lifetime")),
      ]),
    ]),
    v.privilegeCardNode({ w: WIDTH, h: 200, hidden: true }),
    box({ w: WIDTH, h: 106 }, [v.adBtn.adButton({ bottom: 0 })]),
  ]),
);
