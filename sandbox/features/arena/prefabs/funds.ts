/*
 * Builds the windows of two points funds and the window that offers a fund for sale with its
 * rewards. One function lays out both funds, and each passes in only what sets it apart: title,
 * picture, slogan and an optional help button or clock. Their lists share one entry prefab, which
 * can appear either as a step of the track or as the box for points beyond the last step. The
 * track's measures and pieces come from a common module, so the columns under the heads match
 * those of the entries.
 */
import { ArenaCrossFundRewardView } from "../../../../src/features/arena/funds/ArenaCrossFundRewardWindow.ts";
import { ArenaCrossFundView } from "../../../../src/features/arena/funds/ArenaCrossFundWindow.ts";
import { ArenaFundView } from "../../../../src/features/arena/funds/ArenaFundWindow.ts";
import { BOX_HEIGHT, FundEntry, GRADE_HEIGHT } from "../../../../src/features/arena/funds/FundEntry.ts";
import type { pointsFundFields } from "../../../../src/features/arena/funds/PointsFundWindow.ts";
import { onGold, priceButton } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import {
  BANNER,
  buyersCells,
  freeCell,
  freeCells,
  grounds,
  heads,
  INNER,
  LIT,
  milestone,
  onHead,
  onMilestone,
  ROW,
  veil,
  veiled,
  way,
} from "../../../prefabs/common/track.ts";
import { box, label, panel, piece, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Already the number of a text row, so it goes straight into the label without a call to text.
 */
const OVERFLOW_BOX = 900005812;

/**
 * Holds two faces in one prefab: the step, visible at first, and the hidden box. Their heights
 * come from FundEntry itself, so layout and code work with the same numbers. In the step the order
 * matters: grounds at the back, then the progress, the milestone over it, both reward lists, and
 * last the veil that covers them while locked.
 */
const Entry = prefab("uiprefab/FundEntry", FundEntry, (v) =>
  box({ w: ROW.w, h: GRADE_HEIGHT }, [
    v.FundRewardItem({ w: ROW.w, h: GRADE_HEIGHT }, [
      ...grounds(),
      v.levelProgress.time(way()),
      milestone(v.levelLightNode.piece("capsuleBrass", LIT), v.levelLabel.number("", onMilestone)),
      v.listView_base({ ...freeCells, ...freeCell, w: 140 }),
      v.listView_extra(buyersCells),
      v.lockNode(veil, veiled()),
    ]),
    v.ExtraNode({ w: ROW.w - 4, h: BOX_HEIGHT - 16, ground: "boxNight", hidden: true }, [
      v.BoxGetBtn({ w: 160, h: 160, left: 24 }, [
        sprite("icon/gear/locked-chest", { w: 150, h: 150 }),
        v.BoxCountLabel.number("", { size: 32, w: 70, h: 40, right: 0, bottom: 0 }),
        v.RedDot.badge({ right: 4, top: 8 }),
      ]),
      label.label(OVERFLOW_BOX, { size: 28, w: 370, h: 38, right: 28, top: 28 }),
      label.night(
        text("最后一档之后的积分都装在这里", "最後一檔之後的積分都裝在這裡", "Points beyond the last step go in here"),
        { size: 20, w: 370, h: 30, right: 28, top: 78 },
      ),
      box({ w: 370, h: 40, right: 28, bottom: 42 }, [
        v.BoxProgress.time({ w: 370, h: 30 }),
        v.BoxProgressLabel.number("", { size: 22, w: 200, h: 30 }),
      ]),
    ]),
  ]),
);

/**
 * What differs between the funds. Parts in here are built by the caller, because they belong to
 * fields that the shared list of fields doesn't guarantee.
 */
interface Look {
  readonly title: number;
  /**
   * Only the last part of the path: "fund_knight" becomes uiimage/ladderArena/fund_knight.
   */
  readonly picture: string;
  readonly slogan: number;
  readonly help?: Part;
  /**
   * Without a clock its capsule is left out too, so no empty ground stays on the banner.
   */
  readonly clock?: Part;
}

/**
 * Lays out a fund for any view that has the fields in pointsFundFields. On the banner the counter
 * ends at 20 + 150 = 170 and the clock's capsule starts at 182. The list has height 0 and grows,
 * so it takes what banner, heads and buttons leave of the 1140. The two buttons, 230 wide and 140
 * off the middle, keep 50 units between them.
 */
const fund = (v: Builders<typeof pointsFundFields>, { title, picture, slogan, help, clock }: Look): Part =>
  screen({ behind: v.maskBg({}, [piece("dim", { fill: true })]) }, [
    panel({ w: 680, h: 1140, gap: 8, title, help }, [
      sprite(`uiimage/ladderArena/${picture}`, BANNER, [
        label.label(slogan, { left: 24, top: 22, w: 380, h: 76, size: 26, wrap: true, lines: "center" }),
        box({ left: 20, bottom: 18, w: 150, h: 42, ground: "capsule" }, [
          v.item_icon("", { w: 48, h: 48, left: -4 }),
          v.countLabel.number("", { size: 24, w: 96, h: 32, right: 10 }),
        ]),
        ...(clock ? [box({ left: 182, bottom: 18, w: 260, h: 42, ground: "capsule" }, [clock])] : []),
      ]),
      heads(label.label(text("免费", "免費", "Free"), onHead), label.label(text("基金", "基金", "Fund"), onHead)),
      v.listView({ rows: Entry, w: INNER, h: 0, grow: true, gap: 0 }),
      box({ w: INNER, h: 76 }, [
        box({ x: -140, w: 230, h: 76 }, [
          v.getAllBtn.green(text("一键领取", "一鍵領取", "Claim all"), { w: 230 }),
          v.redDot.badge({ right: -4, top: -4 }),
        ]),
        priceButton(v.buyBtn, { x: 140, w: 230 }, [v.priceLabel.number("", onGold)]),
      ]),
    ]),
  ]);

prefab("uiprefab/ArenaFundView", ArenaFundView, (v) =>
  fund(v, {
    title: text("勇士基金", "勇士基金", "Warrior fund"),
    picture: "fund_warrior",
    slogan: text("竞技场的每一架都算数", "競技場的每一架都算數", "Every fight in the arena counts"),
    help: v.tipsBtn.help(),
  }),
);

// Passes a clock but no help button, the reverse of the fund above.
prefab("uiprefab/ArenaCrossFundView", ArenaCrossFundView, (v) =>
  fund(v, {
    title: text("骑士基金", "騎士基金", "Knight fund"),
    picture: "fund_knight",
    slogan: text("天梯的每一级都有赏", "天梯的每一級都有賞", "A prize on every rung of the ladder"),
    clock: v.timeLabel.night("", { size: 21, w: 236, h: 30 }),
  }),
);

prefab("uiprefab/ArenaCrossFundRewardView", ArenaCrossFundRewardView, (v) => {
  // Shared by both lists below. The first spreads it and then sets its own width of 228; the width
  // has to come after the spread to win over 332.
  const cells = { rows: PropItem2Prefab, horizontal: true, w: 332, h: 124 };
  return panel({ w: 600 }, [
    box({ w: 520, h: 130, ground: "boxNight" }, [
      sprite("icon/emoji/money-bag", { w: 96, h: 96, left: 18 }),
      v.tipLabel("", { w: 380, h: 80, right: 16, size: 28, color: "gold", align: "center", lines: "center" }),
    ]),
    label.strong(text("购买后立即获得", "購買後立即獲得", "Yours at once"), { w: 520, h: 32 }),
    v.listView_buy({ ...cells, w: 228 }),
    label.strong(text("基金的全部额外奖励", "基金的全部額外獎勵", "All extra rewards of the fund"), { w: 520, h: 32 }),
    v.listView_all(cells),
    priceButton(v.buyBtn, { w: 250 }, [v.priceLabel.number("", onGold)]),
  ]);
});
