/*
 * Lays out the windows around entering a copy: the stage list, its packs and goals, and the
 * prepare window with its reward tile. Each prefab ties a view or item class to a tree of boxes,
 * where the builders on v fill the fields of that class. Rows are registered before the views that
 * list them, since the views take them as templates. Several controls share one place, so what is
 * visible there depends on the state of the row.
 */
import { CopyPrepareReward, CopyPrepareView } from "../../../../src/features/copy/entry/CopyPrepareWindow.ts";
import { CopyReadyEnterView } from "../../../../src/features/copy/entry/CopyReadyEnterWindow.ts";
import {
  CopyTollgateGiftItem,
  CopyTollgateGiftView,
} from "../../../../src/features/copy/entry/CopyTollgateGiftWindow.ts";
import { CopyTollgateItem } from "../../../../src/features/copy/entry/CopyTollgateItem.ts";
import {
  CopyTollgateMissionItem,
  CopyTollgateMissionView,
} from "../../../../src/features/copy/entry/CopyTollgateMissionWindow.ts";
import {
  onGold,
  priceButton,
  SOLD_OUT,
  soldOutNotice,
  stamp,
  stretching,
  TAB_BAR,
} from "../../../prefabs/common/goods.ts";
import { CurrencyPrefab, PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import {
  box,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

const SWORDS = "uiimage/item/gear_crossed-swords_steel_gold";
/**
 * The words are given in simplified Chinese, traditional Chinese and English; what text returns is
 * the number that labels take. This one serves both the stage row and the prepare window.
 */
const SWEEP = text("扫荡", "掃蕩", "Sweep");
const AUTO_PICK = text("自动挑选改装", "自動挑選改裝", "Pick refits for me");
/**
 * Shared by the reward rows of stages and packs; each adds its own position and scale.
 */
const rewards = { h: 96, justify: "start", live: true } as const;

const Row = prefab("uiprefab/CopyTollgateItem", CopyTollgateItem, (v) => {
  // Sweep button, challenge button and lock all use this place at the right, so two of them shown
  // together would cover each other.
  const control = { right: 16, w: 200, h: 70 };
  // Builds the price tag for either button by putting the field names together: "sweep" gives
  // sweepCost, sweepIcon and sweepCount. At top -22 and 30 high, the tag reaches only 8 into the
  // button and stands out above it.
  const cost = (name: "sweep" | "challenge") =>
    v[`${name}Cost`]({ w: 78, h: 30, top: -22, ground: "capsule" }, [
      v[`${name}Icon`]("", { w: 28, h: 28, left: 10 }),
      v[`${name}Count`].number("1", { x: 16 }),
    ]);
  const face = { size: 28, w: 170, h: 36, y: 1 };
  // The level is placed from the row's middle: 336 - 266 = 70, which is also the middle of the
  // plate (16 + 54) and of the head (24 + 46). Moving one of them means moving all three.
  return box({ w: 672, h: 140, ground: "row" }, [
    piece("plate", { w: 108, h: 108, left: 16 }),
    v.headItem("", { w: 92, h: 92, left: 24, y: 4 }),
    v.levelLabel.number("", { size: 30, x: -266, bottom: 10 }),
    sprite(SWORDS, { w: 30, h: 30, left: 138, top: 14 }),
    v.fightingLabel.rowTitle("", { left: 174, top: 15 }),
    v.factionNode({ left: 262, top: 10, w: 196, h: 38, hidden: true }, [
      v.titleSprite("", { w: 35, h: 38, left: 0 }),
      v.titleLabel.strong("", { left: 40, w: 156, size: 19 }),
    ]),
    v.rewardLayout.row({ ...rewards, left: 138, bottom: 3, scale: 0.76 }, []),
    v.sweepButton({ ...control, y: -8, ground: "buttonGreen" }, [
      label.label(SWEEP, { ...face, outline: buttonInk.green }),
      cost("sweep"),
    ]),
    v.challengeButton({ ...control, y: -8, ground: "buttonGold" }, [
      v.challengeLabel.label("", { ...face, outline: buttonInk.gold }),
      cost("challenge"),
    ]),
    v.adButton.adButton({ right: 1, y: -6, scale: 0.88, hidden: true }),
    v.lockNode({ ...control, h: 96 }, [
      sprite("icon/emoji/locked", { w: 48, h: 48, top: 6 }),
      v.unlockLabel.strong("", { bottom: 8, w: 196, color: "faint" }),
    ]),
    v.passedNode({ right: 46, w: 140, h: 60 }, stamp(text("已通关", "已通關", "Cleared"))),
  ]);
});

prefab("uiprefab/CopyReadyEnterView", CopyReadyEnterView, (v) => {
  // Height of the picture at the top. The title plate begins at 340 - 38 = 302 and hangs over its
  // lower edge, so the list starts 48 below that edge to stay clear of it.
  const HEAD = 340;
  // Content of a bar button, with the picture at the top and the words at the bottom.
  const inBar = (picture: string, words: number) => [
    sprite(picture, { w: 58, h: 58, top: 14 }),
    label.label(words, { size: 22, w: 120, h: 30, bottom: 12 }),
  ];
  const entry = { w: 130, h: TAB_BAR };
  const dot = { right: 22, top: 12 };
  // Order matters where parts overlap: the ground comes first, then the list, then the head and
  // the bottom bar on top. The list is fixed by its distances to the edges, so it takes up
  // whatever height the screen has left.
  return screen({}, [
    box({ fill: true, ground: "parchment", solid: true }),
    stretching(overgrown(v.listView({ rows: Row, left: 12, right: 12, top: HEAD + 48, bottom: TAB_BAR + 12 }))),
    box({ w: 720, h: HEAD, top: 0 }, [
      v.bgSprite("", { fill: true }),
      piece("tabRail", { left: -8, right: -8, bottom: -4 }),
      box({ left: 20, top: 22, w: 170, h: 44, ground: "capsuleWood" }, [
        sprite(SWORDS, { w: 40, h: 40, left: 4 }),
        v.fightingLabel.number("", { x: 18, w: 110, size: 24, color: "gold" }),
      ]),
      v.diamondItem.nested(CurrencyPrefab, { left: 206, top: 22 }),
      v.tipsBtn.help({ right: 14, top: 16 }),
      v.doubleNode({ left: 20, top: 88, w: 170, h: 36, ground: "tag" }, [
        v.doubleLabel.label("", { w: 150, outline: buttonInk.red }),
      ]),
      v.toggleNode({ left: 20, bottom: 60, w: 270, h: 56, ground: "inset" }, [v.toggle(AUTO_PICK)]),
      titlePlate(v.nameLabel.title("", { w: 270 }), { top: HEAD - 38 }),
    ]),
    box({ w: 720, h: TAB_BAR, bottom: 0, ground: "navigationBar", solid: true }, [
      v.exitBtn({ w: 96, h: TAB_BAR, left: 0 }, [piece("exit")]),
      v.targetBtn({ ...entry, right: 140 }, [
        ...inBar("icon/emoji/bullseye", text("目标", "目標", "Goals")),
        v.RedNode_target.badge(dot),
      ]),
      v.giftBtn({ ...entry, right: 10 }, [
        ...inBar("icon/emoji/wrapped-gift", text("礼包", "禮包", "Packs")),
        v.RedNode_gift.badge(dot),
      ]),
    ]),
  ]);
});

const GiftRow = prefab("uiprefab/CopyTollgateGiftItem", CopyTollgateGiftItem, (v) => {
  // Built ahead of the row so that the badge can still be added to its children.
  const buy = priceButton(v.rewardButton, { right: 16, bottom: 18, w: 170 }, [
    v.payIcon.sprite("uiimage/item/diamond", { w: 34, h: 34 }),
    v.valueLabel.label("", onGold),
  ]);
  // Added last, so the badge lies over the icon and the price.
  buy.children.push(v.RedNode.badge());
  // The limit stands above the buy button: 298 + 197 = 495 from the left, the same as the button's
  // middle at 596 - 16 - 85. The sold-out stamp lies in nearly the same place as the button.
  return box({ w: 596, h: 160, ground: "row" }, [
    row({ left: 18, top: 14, h: 32, gap: 12, justify: "start", live: true }, [
      v.nameLabel.rowTitle("", { size: 24 }),
      v.nameLabel2.caption(""),
    ]),
    v.rewardLayout.row({ ...rewards, left: 18, bottom: 10, scale: 0.88 }, []),
    v.limitLabel.caption("", { x: 197, top: 44, w: 170 }),
    buy,
    v.noButton({ right: 30, bottom: 20, w: 140, h: 60 }, stamp(SOLD_OUT)),
  ]);
});

// The list and the sold-out notice share one box, the list filling it and the notice in its
// middle.
prefab("uiprefab/CopyTollgateGiftView", CopyTollgateGiftView, (v) =>
  panel({ w: 672, h: 780, title: text("秘境礼包", "秘境禮包", "Packs") }, [
    box({ grow: true, w: 624 }, [
      v.listView({ rows: GiftRow, fill: true }),
      v.notHasGift({ w: 500, h: 200 }, soldOutNotice()),
    ]),
  ]),
);

const MissionRow = prefab("uiprefab/CopyTollgateMissionItem", CopyTollgateMissionItem, (v) => {
  const CLAIM = text("领取", "領取", "Claim");
  const claim = v.rewardButton.gold(CLAIM, { size: "small", right: 16 });
  // As with the packs, the badge is added after the button's own content, to lie above it.
  claim.children.push(v.redNode.badge());
  // The gold claim button and the grey one have the same size and place, so they stand in for each
  // other. The tick sits further in, at 150 from the right.
  return box({ w: 596, h: 118, ground: "row" }, [
    v.propItem.nested(PropItem2Prefab, { left: 10, scale: 0.9 }),
    v.descLabel.rowTitle("", { left: 118, top: 22, w: 310 }),
    v.progressBar.experience({ left: 118, bottom: 24, w: 270, h: 26, text: v.progressLabel.number("", { size: 18 }) }),
    claim,
    v.noButton.grey(text("未完成", "未完成", "Not yet"), { size: "small", right: 16 }),
    v.receivedNode.piece("tick", { right: 150, scale: 1.3 }),
  ]);
});

prefab("uiprefab/CopyTollgateMissionView", CopyTollgateMissionView, (v) =>
  panel({ w: 672, h: 940, title: text("秘境目标", "秘境目標", "Goals") }, [
    v.listView({ rows: MissionRow, w: 624, grow: true }),
  ]),
);

// Plate and icon share a middle, at 4 + 42 = 46 and 16 + 30 = 46 from the top; a change to one
// size needs a new top for it.
prefab("uiprefab/CopyPrepareReward", CopyPrepareReward, (v) =>
  box({ w: 164, h: 150 }, [
    piece("plate", { w: 84, h: 84, top: 4 }),
    v.iconSprite("", { w: 60, h: 60, top: 16 }),
    v.nameLabel.strong("", { w: 160, top: 92, size: 18 }),
    v.countLabel.rowTitle("", { bottom: 2, w: 160 }),
  ]),
);

// Unlike the packs and goals panels, this one is given no height, only a gap and padding around
// its stacked parts. In the last box the ad button takes the middle, from 140 to 400 of 540,
// between the sweep button at the left and the enter button at the right. Border and icon above
// share their middle, 48 from the top.
prefab("uiprefab/CopyPrepareView", CopyPrepareView, (v) =>
  panel(
    {
      w: 620,
      live: true,
      gap: 16,
      padding: [24, 60, 24, 30],
      title: v.titleLabel.title("", { w: 270 }),
      help: v.tipsBtn.help(),
    },
    [
      box({ w: 540, h: 170 }, [
        v.borderSprite("", { w: 96, h: 96, top: 0 }),
        v.iconSprite("", { w: 56, h: 56, top: 20 }),
        row({ bottom: 10, h: 52, live: true }, [
          label.heading(text("难度", "難度", "Level")),
          v.currLevel.number("", { size: 40, color: "gold" }),
        ]),
        v.leftBtn({ w: 64, h: 64, x: -150, bottom: 4 }, [piece("arrowNext", { mirrored: true, scale: 1.4 })]),
        v.rightBtn({ w: 64, h: 64, x: 150, bottom: 4 }, [piece("arrowNext", { scale: 1.4 })]),
      ]),
      box({ w: 548, h: 180, ground: "inset" }, [v.rewardLayout.row({ h: 150, live: true }, [])]),
      v.toggleNode({ w: 400, h: 44 }, [v.toggle(AUTO_PICK)]),
      box({ w: 140, h: 40, ground: "capsule" }, [
        v.currencyIcon("", { w: 38, h: 38, left: 2 }),
        v.currencyLabel.number("", { x: 16, w: 86 }),
      ]),
      box({ w: 540, h: 76 }, [
        v.raidButton.green(SWEEP, { left: 16 }),
        v.enterButton.gold(text("进入", "進入", "Enter"), { right: 16 }),
        priceButton(v.adButton, { w: 260 }, [
          sprite("icon/emoji/clapper-board", { w: 40, h: 40 }),
          v.adCountLabel.label("", onGold),
        ]),
      ]),
    ],
  ),
);
