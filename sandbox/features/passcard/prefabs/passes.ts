/*
 * Lays out the pass window, its reward and mission pages, and the rows of their lists. Window and
 * pages are separate prefabs that meet only in PAGE, the room that the window leaves free below
 * its tabs. Both pages go through `page`, which stacks a head, a list and the same foot with the
 * buy button. The row prefabs are constants handed to the lists, so they have to be made before
 * the pages.
 */
import { PassCardDetailRewardItem } from "../../../../src/features/passcard/passes/PassCardDetailRewardItem.ts";
import { PassCardDetailRewardView } from "../../../../src/features/passcard/passes/PassCardDetailRewardPage.ts";
import { PassCardDetailTaskItem } from "../../../../src/features/passcard/passes/PassCardDetailTaskItem.ts";
import { PassCardDetailTaskView } from "../../../../src/features/passcard/passes/PassCardDetailTaskPage.ts";
import { PassCardDetailView } from "../../../../src/features/passcard/passes/PassCardDetailWindow.ts";
import type { pageFields } from "../../../../src/features/passcard/passes/PassWindow.ts";
import { onGold, priceButton, stamp } from "../../../prefabs/common/goods.ts";
import {
  BANNER,
  buyersCells,
  freeCell,
  grounds,
  heads,
  INNER,
  LIT,
  MEDAL,
  milestone,
  onHead,
  onMilestone,
  Reward,
  ROW,
  veil,
  veiled,
  way,
} from "../../../prefabs/common/track.ts";
import { box, label, panel, piece, prefab, screen, sprite, tabs } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

const CLAIMED = 900010013;
const PASS_EXP = "icon/emoji/rosette";
/** The window's panel, and the room below its tabs that a page takes. */
const HEIGHT = 1180;
/**
 * Nothing derives these from HEIGHT. Whoever changes the panel's height, the banner or the tabs
 * has to carry the change over here by hand.
 */
const PAGE = { w: INNER, h: 842, y: -141 };
/**
 * Height of the box panel at the head of the reward list. The list's padding is reckoned from it
 * too, so the two move together.
 */
const BOX_PANEL = 140;

// The banner and tabs belong to the window and stay while the page below them changes.
prefab("uiprefab/PassCardDetailView", PassCardDetailView, (v) =>
  screen({ behind: sprite("scene/forest") }, [
    box({ fill: true, solid: true }),
    panel({ w: 680, h: HEIGHT, gap: 10, title: text("战令", "戰令", "Pass") }, [
      v.bannerSprite("", BANNER, [
        v.titleSprite("", MEDAL),
        label.label(text("下一阶", "下一階", "Next grade"), { left: 142, top: 26, w: 220, h: 34, size: 25 }),
        v.taskProgress.experience({
          left: 142,
          w: 270,
          h: 26,
          y: 0,
          text: v.taskCurProgressLabel.number("", { size: 18 }),
        }),
        box({ left: 398, w: 60, h: 44, ground: "capsuleBrass" }, [v.NextGrade.number("", { size: 26 })]),
        box({ left: 142, bottom: 24, w: 200, h: 32, ground: "capsule" }, [
          sprite("icon/emoji/hourglass-not-done", { w: 28, h: 28, left: 6 }),
          v.RemainTime.night("", { x: 14, w: 150, h: 26, size: 19 }),
        ]),
      ]),
      tabs([v.rewardToggle.tab(text("奖励", "獎勵", "Rewards")), v.taskToggle.tab(text("任务", "任務", "Missions"))], {
        w: INNER,
      }),
      v.CloseBtn.close(),
    ]),
  ]),
);

/**
 * The foot lays the button over the rosette and the words: it reaches from -190 to 190, they from
 * -172 to 171. Making the button narrower, or the text longer, would let them show beside it
 * before the pass is bought.
 */
const page = (v: Builders<typeof pageFields>, head: Part, list: Part): Part =>
  screen({}, [
    box.column({ ...PAGE, gap: 8 }, [
      head,
      list,
      box({ w: INNER, h: 70 }, [
        // It shows once the pass is bought, and the button gone.
        sprite(PASS_EXP, { x: -150, w: 44, h: 44 }),
        label.strong(text("完成任务，通行证就会升阶", "完成任務，通行證就會升階", "Missions raise the pass"), {
          x: 26,
          w: 290,
          h: 32,
          size: 22,
        }),
        priceButton(v.BuyBtn, { w: 380 }, [v.BtnLabel.label("", onGold), v.PriceLabel.number("", onGold)]),
      ]),
    ]),
  ]);
/**
 * What a page leaves for its list: 70 for the foot, two gaps of 8 and 40 for the head make 126, so
 * the list is 842 - 126 = 716 high. A taller head or foot needs a new number here.
 */
const inPage = { w: INNER, h: PAGE.h - 126 };

/**
 * The free side is one cell because a grade has a single free reward. Buyers get two, or three at
 * each fifth grade, so theirs is a list.
 */
const Grade = prefab("uiprefab/PassCardDetailRewardItem", PassCardDetailRewardItem, (v) =>
  box(ROW, [
    ...grounds(),
    v.LevelProgress.time(way()),
    v.LevelProgressNew.time(way(ROW.h - 4)),
    milestone(v.LevelLightNode.piece("capsuleBrass", LIT), v.LevelLabel.number("", onMilestone)),
    v.PropItem.nested(Reward, freeCell),
    v.listView(buyersCells),
    v.LockNode(veil, veiled()),
  ]),
);

prefab("uiprefab/PassCardDetailRewardView", PassCardDetailRewardView, (v) => {
  // The padding keeps 154 clear for the box panel: 8 before it, its own 140, and 6 between it and
  // the first grade.
  const list = v.listView({ ...inPage, rows: Grade, gap: 0, padding: [8, BOX_PANEL + 14, 8, 10] });
  // Reaches into the finished list for the node that holds the rows, so that the box panel becomes
  // a part of the list's content. This leans on how listView nests its parts: if that changes, the
  // optional steps find nothing and the panel is left out without an error.
  const content = list.children.at(-1)?.children[0];
  content?.children.push(
    box({ w: ROW.w, h: BOX_PANEL, top: 8, ground: "row" }, [
      v.BoxTipsLabel.text("", { left: 20, top: 16, w: 440, h: 62, wrap: true, lines: "center" }),
      v.BoxProgress.blue({ left: 20, bottom: 22, w: 430, h: 26, text: v.BoxProgressLabel.number("", { size: 18 }) }),
      v.BoxGetBtn({ right: 20, w: 110, h: 116 }, [
        sprite("icon/emoji/wrapped-gift", { w: 88, h: 88, top: 2 }),
        box({ w: 96, h: 28, bottom: 0, ground: "capsule" }, [v.BoxCountLabel.number("", { size: 18, w: 84, h: 24 })]),
        v.RedDot.badge({ right: 6, top: 4 }),
      ]),
    ]),
  );
  // The column heads are empty labels here, unlike in the fund windows, where the words are fixed.
  return page(v, heads(v.NormalLabel.label("", onHead), v.SpecialLabel.label("", onHead)), list);
});

/**
 * The claim button is made ahead of the row, because its red dot is added to its children
 * afterwards.
 */
const Mission = prefab("uiprefab/PassCardDetailTaskItem", PassCardDetailTaskItem, (v) => {
  const claim = v.CompleteMaskBtn.gold(v.TaskRewardNumLabel.label("", { ...onGold, size: 23 }), {
    size: "small",
    right: 18,
    icon: PASS_EXP,
  });
  claim.children.push(v.RedDot.badge());
  // The claimed stamp takes nearly the same place at the right as the claim button, so the two are
  // meant for different states of a mission. The mask with the lock comes last and fills the whole
  // row, so it covers everything before it.
  return box({ w: ROW.w, h: 132, ground: "row" }, [
    v.borderSprite("uiatlas/atlas_common/icon_border_3", { left: 16, w: 88, h: 88 }, [
      v.iconSprite(PASS_EXP, { w: 56, h: 56, y: 3 }),
      v.countLabel.number("", { right: 8, bottom: 4, size: 19 }),
    ]),
    v.TaskName.caption(text("每日任务", "每日任務", "Daily mission"), { left: 120, top: 14, w: 150, h: 24 }),
    v.RemainTimeLabel.caption("", { right: 18, top: 12, w: 200, h: 24 }),
    v.TaskDesc.rowTitle("", { left: 120, top: 42, w: 330, h: 32 }),
    v.TaskProgress.experience({ left: 120, bottom: 22, w: 320, h: 26, text: v.ProgressLabel.number("", { size: 18 }) }),
    claim,
    v.HasGetRewardNode({ right: 20, y: -8, w: 124, h: 52 }, stamp(CLAIMED)),
    v.ExtraMaskNode({ fill: 2, clip: 12 }, [
      piece("dim", { fill: true, opacity: 90 }),
      box({ right: 10, bottom: 10, w: 146, h: 82, ground: "boxNight" }, [
        sprite("icon/emoji/locked", { w: 26, h: 26, top: 6 }),
        v.LockDescLabel.night("", { bottom: 6, w: 126, h: 42, size: 16, wrap: true, lines: "center" }),
      ]),
    ]),
  ]);
});

prefab("uiprefab/PassCardDetailTaskView", PassCardDetailTaskView, (v) => {
  // Its height of 40 is the share that inPage sets aside for a head.
  const head = box.row({ w: INNER, h: 40, live: true }, [
    sprite("icon/emoji/locked", { w: 28, h: 28 }),
    v.LockDescStr.strong(""),
  ]);
  // No padding is needed here, as nothing but missions stands in this list.
  return page(v, head, v.listView({ ...inPage, rows: Mission }));
});
