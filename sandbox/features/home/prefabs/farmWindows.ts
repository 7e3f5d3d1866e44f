/*
 * Lays out the farm's pop-up windows: the seed and fertiliser pickers, the crop and theft details,
 * and the building upgrade, with the small item prefabs that go with them. The windows spread
 * POP_UP for their outer shape and fill it with parts INNER wide; lines of a name and its values
 * come from `fact` inside a FACT box. Where a window has more than one state, the alternatives are
 * all built and the later ones start hidden, so the view's code has to switch them together.
 * Layouts built with an empty list of children are places for items added later.
 */
import {
  HomeFarmBuildProperty,
  HomeFarmBuildUpgradeView,
} from "../../../../src/features/home/farm/HomeFarmBuildUpgradeWindow.ts";
import { HomeFarmCropDetailView } from "../../../../src/features/home/farm/HomeFarmCropDetailWindow.ts";
import { HomeFarmVegetealDetailView } from "../../../../src/features/home/farm/HomeFarmVegetealDetailWindow.ts";
import {
  HomeFarmUseFertilizerView,
  HomeFarmUsePropItem,
  HomeFarmUseSeedView,
} from "../../../../src/features/home/farm/pickers.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import { countStepper } from "../../../prefabs/common/pickers.ts";
import { box, label, panel, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

/**
 * The 604 of POP_UP less its two paddings of 32 gives 540. Change one of these and the others must
 * follow.
 */
const INNER = 540;
/**
 * `as const` keeps the padding a tuple of four, where a plain array would be typed as number[] of
 * no fixed length.
 */
const POP_UP = { w: 604, gap: 18, padding: [32, 60, 32, 34] } as const;
const FACT = { w: INNER, h: 50, ground: "inset" } as const;
/**
 * Callers spread this first and then override it: in HomeFarmBuildProperty the current and next
 * values take w 100, while the maximum keeps 130.
 */
const VALUE = { size: 24, w: 130, h: 32 } as const;

/** A name at the left, and its values at the right. */
const fact = (name: number, ...values: Part[]): Part[] => [
  label.strong(name, { left: 20, w: 280, h: 30 }),
  row({ right: 20, w: 200, h: 40, gap: 6, justify: "end", live: true }, values),
];

// The name, from 16 to 44 above the bottom edge, lies within the strip of 62 that bgBtn covers.
// adBtn is a sibling of itemBg and not its child, so either can be hidden without the other.
prefab("uiprefab/HomeFarmUsePropItem", HomeFarmUsePropItem, (v) =>
  box({ w: 168, h: 176 }, [
    v.itemBg({ fill: true, ground: "row" }, [
      v.bgBtn({ left: 0, right: 0, bottom: 0, h: 62 }),
      v.selectLightNode({ fill: true, ground: "boxMoss" }),
      v.propItem.nested(PropItemPrefab, { y: 22 }),
      v.nameLabel.label("", { bottom: 16, w: 148, h: 28, size: 21 }),
    ]),
    v.adBtn.adButton({ scale: 0.72, hidden: true }),
  ]),
);

/**
 * Three items of 168 with two gaps of 8 take 520 of the 540; a fourth would need 696 and run over.
 * The height leaves 8 above an item's 176.
 */
const choices = { w: INNER, h: 184, gap: 8, live: true } as const;

// itemLayout starts empty and has the same shape as in the fertiliser window, so one kind of item
// fits both.
prefab("uiprefab/HomeFarmUseSeedView", HomeFarmUseSeedView, (v) =>
  panel({ ...POP_UP, title: text("选择种子", "選擇種子", "Pick a seed") }, [
    v.itemLayout.row(choices, []),
    v.sureButton.gold(text("播种", "播種", "Sow")),
  ]),
);

// countStepper binds its own parts from `v`, so its fields must exist on this view class besides
// the ones named here.
prefab("uiprefab/HomeFarmUseFertilizerView", HomeFarmUseFertilizerView, (v) =>
  panel({ ...POP_UP, title: text("施肥", "施肥", "Fertilise") }, [
    v.itemLayout.row(choices, []),
    countStepper(v),
    box(
      FACT,
      fact(text("缩短生长时间", "縮短生長時間", "Speed-up"), v.descLabel.rowTitle("", { size: 24, color: "good" })),
    ),
    v.sureButton.gold(text("使用", "使用", "Use")),
  ]),
);

// Two modes share the window. descLayout goes with sureButton, and otherDescLayout with
// vegetealButton; the second pair starts hidden in the same boxes as the first, so a switch must
// change the facts and the button together.
prefab("uiprefab/HomeFarmCropDetailView", HomeFarmCropDetailView, (v) => {
  // `value` styles a plain figure and `extra` the bonus that stands to its right in the "good"
  // colour.
  const [value, extra] = [{ size: 24 }, { size: 24, color: "good" }];
  // Three facts of 50 and two gaps of 8 make exactly 166. A fourth line needs a greater height
  // here and in the box around both layouts.
  const facts = { w: INNER, h: 166, gap: 8, live: true };
  // The buttons are given a bound label in place of a fixed text, so the view can change the
  // words; the style a text would have brought is therefore set here.
  const onButton = { size: 29, outline: buttonInk.gold };
  return panel({ ...POP_UP, title: text("农作物", "農作物", "Crop") }, [
    box({ w: INNER, h: 132, ground: "boxNight" }, [
      v.borderSprite("", { left: 18, w: 100, h: 100 }, [v.iconSprite("", { w: 68, h: 68, y: 3 })]),
      v.cropNameLabel.label("", { left: 136, top: 24, w: 380, h: 40, size: 30, color: "gold" }),
      v.tipsLabel.night("", { left: 136, bottom: 26, w: 380, h: 30 }),
    ]),
    box({ w: INNER, h: 166 }, [
      v.descLayout.column(facts, [
        v.receiveCount(
          FACT,
          fact(
            text("产量", "產量", "Yield"),
            v.baseCountLabel.rowTitle("", value),
            v.extraCountLabel.rowTitle("", extra),
          ),
        ),
        v.growCostTime(
          FACT,
          fact(text("收割用时", "收割用時", "Reaping takes"), v.reapCostTimeLabel.rowTitle("", value)),
        ),
        v.growRemainTime(FACT, fact(text("距离成熟", "距離成熟", "Ripe in"), v.growRemainLabel.rowTitle("", value))),
      ]),
      v.otherDescLayout.column({ ...facts, hidden: true }, [
        box(
          FACT,
          fact(
            text("可偷数量", "可偷數量", "You get"),
            v.vegetealBaseCountLabel.rowTitle("", value),
            v.vegetealExtraCountLabel.rowTitle("", extra),
          ),
        ),
        box(FACT, fact(text("偷取用时", "偷取用時", "Stealing takes"), v.vegetealCostTimeLabel.rowTitle("", value))),
      ]),
    ]),
    box({ w: INNER, h: 70 }, [
      v.sureButton.gold(v.sureButtonLabel.label("", onButton)),
      v.vegetealButton.gold(v.vegetealButtonLabel.label("", onButton), { hidden: true }),
    ]),
  ]);
});

// Three buttons of 174 and two gaps of 9 fill the 540 exactly, so a wider button or a fourth one
// means new widths for the rest.
prefab("uiprefab/HomeFarmVegetealDetailView", HomeFarmVegetealDetailView, (v) =>
  panel({ ...POP_UP, live: true, title: text("正在偷菜", "正在偷菜", "A thief at work") }, [
    box({ w: INNER, h: 132, ground: "boxNight" }, [
      v.avatarFrame.nested(AvatarFramePrefab, { left: 22 }),
      v.nameLabel.label("", { left: 124, top: 26, w: 290, h: 36, size: 26 }),
      v.levelLabel.number("", { left: 124, bottom: 28, w: 200, h: 28, color: "gold" }),
      sprite("icon/emoji/raccoon", { right: 20, w: 92, h: 92 }),
    ]),
    v.progressBar.hp({ w: INNER, h: 26, text: v.progressLabel.number("", { w: 200, h: 24, size: 19 }) }),
    v.btnLayout.row({ w: INNER, h: 70, gap: 9 }, [
      v.friendHelpBtn.green(text("好友求助", "好友求助", "Ask a friend"), { w: 174 }),
      v.familyHelpBtn.green(text("家族求助", "家族求助", "Ask family"), { w: 174 }),
      v.sureButton.gold(text("驱赶", "驅趕", "Drive off"), { w: 174 }),
    ]),
  ]),
);

// Shows either the current and next value with an arrow between, or the maximum alone, which
// starts hidden. The two values are centred 84 to each side and 100 wide, so they reach from 34 to
// 134 off the centre: inside the half-width of 140, with 68 left for the arrow.
prefab("uiprefab/HomeFarmBuildProperty", HomeFarmBuildProperty, (v) =>
  box(FACT, [
    v.propertyNameLabel.strong("", { left: 20, w: 220, h: 30 }),
    v.itemNotMaxBg({ right: 10, w: 280, h: 40 }, [
      v.curPropertyLabel.rowTitle("", { ...VALUE, w: 100, x: -84 }),
      piece("arrowNext", { scale: 0.7 }),
      v.nextPropertyLabel.rowTitle("", { ...VALUE, w: 100, x: 84, color: "good" }),
    ]),
    v.maxPropertyLabel.rowTitle("", { ...VALUE, right: 20, hidden: true }),
  ]),
);

// The lower half has three states: upgradeBg with time and cost, upgradingBg with the time left,
// and maxNode. The upper half has two on one spot, notMaxBg and levelMaxNode. As built, notMaxBg
// and upgradeBg show and the rest are hidden, so reaching the top level means changing both
// halves. propertyLayout starts empty, and its 108 holds two property lines of 50 with a gap of 8.
prefab("uiprefab/HomeFarmBuildUpgradeView", HomeFarmBuildUpgradeView, (v) => {
  // At 88 from the centre and 96 wide, each level reaches from 40 to 136, inside the half-width of
  // 140 and with 80 left for the arrow.
  const level = { w: 96, h: 44, size: 32 };
  return panel(
    { ...POP_UP, gap: 12, live: true, title: v.nameLabel.title("", { w: 260, h: 46, outline: buttonInk.green }) },
    [
      box({ w: INNER, h: 216, ground: "boxNight" }, [
        piece("glow", { left: 0, w: 220, h: 200 }),
        v.buildSprite("", { left: 10, w: 200, h: 200 }),
        v.buildingEffBg({ w: 0, h: 0, x: -216, y: 56 }),
        v.notMaxBg({ right: 24, top: 34, w: 280, h: 50 }, [
          v.curLevelLabel.number("", { ...level, x: -88 }),
          piece("arrowNext"),
          v.nextLevelLabel.number("", { ...level, x: 88, color: "goodBright" }),
        ]),
        v.levelMaxNode({ right: 24, top: 34, w: 280, h: 50, hidden: true }, [
          label.number("MAX", { size: 36, color: "gold" }),
        ]),
        v.tipLabel.night("", { right: 24, bottom: 30, w: 280, h: 84, wrap: true, lines: "center", align: "center" }),
      ]),
      v.propertyLayout.column({ w: INNER, h: 108, gap: 8, live: true }, []),
      v.upgradeBg.column({ w: INNER, gap: 8 }, [
        box(FACT, fact(text("升级用时", "升級用時", "Upgrade takes"), v.remainTimeLabel.rowTitle("", { size: 24 }))),
        box(
          FACT,
          fact(
            text("消耗", "消耗", "Costs"),
            v.upgradeCostIcon("", { w: 36, h: 36 }),
            v.upgradeCostLabel.rowTitle("", { size: 24, color: "good" }),
          ),
        ),
        box({ w: INNER, h: 80 }, [v.upgradeBtn.gold(text("升级", "升級", "Upgrade"), { bottom: 0 })]),
      ]),
      v.upgradingBg.column({ w: INNER, gap: 14, hidden: true }, [
        box({ w: INNER, h: 84, ground: "boxNight" }, [
          sprite("icon/emoji/hourglass-not-done", { left: 20, w: 52, h: 52 }),
          v.leftTimeLabel.number("", { left: 84, w: 220, h: 50, size: 38, color: "gold" }),
          v.familyHelpBtn.green(text("家族求助", "家族求助", "Ask family"), { size: "small", w: 170, right: 16 }),
        ]),
        row({ gap: 36, h: 100, align: "start" }, [
          v.adBtn.adButton(),
          v.quickBtn.gold(text("加速", "加速", "Speed up")),
        ]),
      ]),
      v.maxNode({ w: INNER, h: 50, hidden: true }, [label.heading(900010016)]),
    ],
  );
});
