/*
 * Lays out the capsule draw: the main screen with its wheel of prizes, and the windows for the big
 * prize, the odds, the missions and the packs. Each prefab call ties a path to a view class, whose
 * fields arrive as builders on v. Small row prefabs are kept in constants and handed to the lists
 * as their rows. The missions and packs windows share one frame, and the wheel's places must agree
 * with the machine picture.
 */
import { LuckyGachaponAccumulateItem } from "../../../../src/features/activities/gachapon/LuckyGachaponAccumulateItem.ts";
import { LuckyGachaponMainView } from "../../../../src/features/activities/gachapon/LuckyGachaponMainPage.ts";
import {
  LuckyGachaponMissionItem,
  LuckyGachaponMissionView,
} from "../../../../src/features/activities/gachapon/LuckyGachaponMissionWindow.ts";
import {
  LuckyGachaponOptionalView,
  OPTIONS,
} from "../../../../src/features/activities/gachapon/LuckyGachaponOptionalWindow.ts";
import {
  LuckyGachaponRateItem,
  LuckyGachaponRateSubItem,
  LuckyGachaponRateView,
} from "../../../../src/features/activities/gachapon/LuckyGachaponRateWindow.ts";
import { LuckyGachaponRewardItem } from "../../../../src/features/activities/gachapon/LuckyGachaponRewardItem.ts";
import {
  LuckyGachaponShopItem,
  LuckyGachaponShopView,
} from "../../../../src/features/activities/gachapon/LuckyGachaponShopWindow.ts";
import { LuckyGachaponView } from "../../../../src/features/activities/gachapon/LuckyGachaponWindow.ts";
import { claimedMark, PAGE_WIDTH, timeCapsule } from "../../../prefabs/common/claims.ts";
import { onGold, TAB_BAR } from "../../../prefabs/common/goods.ts";
import { CELL, PropItemPrefab } from "../../../prefabs/common/items.ts";
import {
  box,
  type button,
  closeHint,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { component, type Part, POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";
import { onCircle } from "../assets/wheels.ts";
import { cost, marquee, packRow, skipCover, WHOLE } from "./wheelPieces.ts";

/**
 * Must match the 15 bulbs in the machine picture, which are turned by 12 degrees to fall between
 * these slots.
 */
const SLOTS = 15;
const WHEEL = { w: 700, h: 700 } as const;
const COIN = "uiimage/item/coin_clover_green";
const SIDES = [36, 0, 36, 0] as const;
/**
 * These four texts each serve twice, on a button and as the title of a window, so a change shows
 * in both places.
 */
const TASKS = text("扭蛋任务", "扭蛋任務", "Missions");
const PACKS = text("扭蛋礼包", "扭蛋禮包", "Packs");
const RATES = text("概率公示", "機率公示", "Odds");
const PICK = text("自选大奖", "自選大獎", "Big prize");

// The light comes before the item so that it shines from behind, and the tag comes after it to lie
// on top. The light starts hidden.
prefab("uiprefab/LuckyGachaponRewardItem", LuckyGachaponRewardItem, (v) =>
  box({ w: CELL, h: CELL }, [
    v.lightNode({ w: CELL, h: CELL, hidden: true }, [
      piece("glow", { fill: -70 }),
      sprite("ui/slotChosen", { fill: -11 }),
    ]),
    v.propItem.nested(PropItemPrefab),
    v.tagNode({ w: 84, h: 28, top: -14, ground: "capsuleBrass" }, [v.tagLabel.label("", { size: 19, w: 72, h: 26 })]),
  ]),
);

prefab("uiprefab/LuckyGachaponMainView", LuckyGachaponMainView, (v) => {
  // The places are empty boxes that differ by name, rewardItem_0 to rewardItem_14. Their names and
  // order matter to code that looks them up.
  const places = Array.from({ length: SLOTS }, (_, index) => {
    // onCircle counts y downwards while a box's y points up, hence the minus below; without it
    // slot 0 would land at the bottom. Slot 1, at 24 degrees, gets x of about 115 and y of about
    // 259. Slot 0 is drawn at full size, the others at 0.82.
    const [x, y] = onCircle(284, (360 * index) / SLOTS);
    return box({ name: `rewardItem_${index}`, w: CELL, h: CELL, x, y: -y, scale: index === 0 ? 1 : 0.82 });
  });
  // One and the same part goes into the toggle's picture and to marked as its mark. A second copy
  // would leave the visible tick unconnected to the toggle.
  const tick = piece("tick", { x: 2, y: 4, hidden: true });
  const skip = [
    piece("toggle", { top: 4 }, [tick]),
    label.label(text("跳过动画", "跳過動畫", "Skip"), { bottom: 0, size: 18 }),
  ];
  // The picture is 1030 high in a box of 700, so the cabinet hangs out below. With top at 0, the
  // ring's middle, 350 down in the picture, falls on the middle of the box, about which the places
  // are set.
  return box(WHEEL, [
    sprite("uiimage/wheels/machine", { w: 700, h: 1030, top: 0 }),
    piece("glow", { w: 380, h: 380, y: 30 }),
    v.centerIcon("", { w: 170, h: 170, y: 40 }),
    v.iconBg13({ ...POINT, x: 14, y: -70, scale: 0.74 }),
    v.iconBg14({ ...POINT, y: 0, scale: 2 }),
    v.iconBg15({ ...POINT, y: 35, scale: 0.9 }, [v.spineMagicNet(POINT), v.spineBall(POINT)]),
    v.iconBg27({ ...POINT, x: 40, y: -10, scale: 1.9 }),
    v.bigGiftLine.row({ h: 44, y: -132, gap: 6, padding: SIDES, ground: "capsuleBrass", live: true }, [
      v.bigGiftCountLabel.number("", { size: 26, color: "gold" }),
      label.label(text("次内必得大奖", "次內必得大獎", "draws guarantee a big prize")),
    ]),
    v.rewardBg(WHEEL, places),
    v.rateBtn.round("icon/emoji/bar-chart", RATES, { left: 14, top: 14 }),
    v.skipAnimationToggle.marked({ w: 84, h: 66, right: 4, top: 18 }, skip, tick),
  ]);
});

/**
 * The progress row and the claimed label lie on the same strip at the bottom, so whoever shows one
 * has to hide the other.
 */
const Step = prefab("uiprefab/LuckyGachaponAccumulateItem", LuckyGachaponAccumulateItem, (v) =>
  box({ w: 94, h: 112 }, [
    v.propItem.nested(PropItemPrefab, { y: 14, scale: 0.82 }),
    v.progerssBg.row({ h: 24, bottom: 2, gap: 0, live: true }, [
      v.curCountLabel.number("", { size: 18 }),
      v.totalCountLabel.number("", { size: 18 }),
    ]),
    v.hasGetLabel.label(text("已领取", "已領取", "Claimed"), {
      bottom: 2,
      size: 17,
      w: 90,
      h: 24,
      color: "goodBright",
    }),
  ]),
);

/**
 * A bar button takes its maker, so that each caller can pass its own view field. Three buttons of
 * 208 and the exit of 96 fill the bar's 720 exactly; a fourth would need narrower ones. Extra
 * parts such as a red dot are added last, on top of the words.
 */
const onBar = (make: typeof button, icon: Part, words: number, more: Part[] = []): Part =>
  make({ w: 208, h: TAB_BAR }, [
    piece("navigationGroove", { left: -2 }),
    icon,
    label.label(words, { bottom: 10, size: 22, w: 150, h: 30 }),
    ...more,
  ]);

prefab("uiprefab/LuckyGachaponView", LuckyGachaponView, (v) => {
  const icon = { w: 58, h: 58, top: 14 } as const;
  // The main view spans 146 to 846, but its cabinet reaches down to 1176. The counters and draw
  // buttons are listed after it so that they stand in front of the cabinet.
  return screen({}, [
    sprite("scene/dusk", { fill: true }),
    piece("dim", { fill: true, opacity: 90 }),
    box({ fill: true, solid: true }),
    box(WHOLE, [
      titlePlate(text("幸运扭蛋", "幸運扭蛋", "Lucky capsules"), { top: 6 }),
      v.tipsBtn.help({ left: 20, top: 16 }),
      v.currencyLayout.row({ w: 128, h: 44, right: 12, top: 22, live: true }, []),
      timeCapsule(v.remainTime, { top: 82, h: 32 }),
      v.mainView({ ...WHEEL, top: 146 }),
      marquee(v, { top: 116, h: 32 }),
      v.remainCountLine.row({ h: 44, top: 844, gap: 8, padding: SIDES, ground: "capsuleBrass", live: true }, [
        label.label(text("距必得限量奖励还有", "距必得限量獎勵還有", "Draws to a sure limited prize:")),
        v.remainCountLabel.number("", { size: 28, color: "gold" }),
        label.label(text("次", "次", " ")),
      ]),
      box({ w: 650, h: 132, top: 896, ground: "boxNight" }, [
        label.label(text("累计次数", "累計次數", "Draws"), { x: -256, y: 24, w: 110, h: 28 }),
        v.accumulateLabel.number("", { x: -256, y: -18, w: 110, h: 48, size: 40, color: "gold" }),
        v.accumulateList({ rows: Step, horizontal: true, w: 516, h: 124, right: 8, gap: 8, padding: 6, ground: "" }),
      ]),
      cost(COIN, v.costOneLabel, { x: -160, top: 1040 }),
      v.getOneBtn.green(text("扭1次", "扭1次", "Draw 1"), { x: -160, top: 1078, w: 260 }),
      cost(COIN, v.costTenLabel, { x: 160, top: 1040 }),
      v.getTenBtn.gold(text("扭10次", "扭10次", "Draw 10"), { x: 160, top: 1078, w: 260 }),
    ]),
    box({ w: 720, h: TAB_BAR, bottom: 0, ground: "navigationBar" }, [
      v.exitBtn({ w: 96, h: TAB_BAR, left: 0 }, [piece("exit")]),
      row({ right: 0, h: TAB_BAR, gap: 0 }, [
        onBar(v.bigGiftBtn, v.optionalIcon("", icon), PICK),
        onBar(v.taskBtn, sprite("icon/emoji/scroll", icon), TASKS, [v.missionRedDot.badge({ right: 44, top: 12 })]),
        onBar(v.giftBtn, sprite("icon/emoji/wrapped-gift", icon), PACKS),
      ]),
    ]),
    skipCover(v.blockInputBtn, { y: -456, h: 120 }),
  ]);
});

// Two rows of equal size lie on top of each other: the cards with picture and name, and above them
// the toggles. Card and toggle of one option share an index, so both must come from OPTIONS in the
// same order.
prefab("uiprefab/LuckyGachaponOptionalView", LuckyGachaponOptionalView, (v) => {
  const CARD = { w: 188, h: 290 } as const;
  const cards = OPTIONS.map((index) =>
    v[`optionalBg${index}`]({ ...CARD, ground: "row" }, [
      piece("glow", { w: 170, h: 170, top: 2 }),
      v[`itemSprite${index}`]("", { w: 116, h: 116, top: 28 }),
      v[`itemName${index}`].rowTitle("", { w: 164, h: 60, top: 160, wrap: true, lines: "center" }),
    ]),
  );
  // The toggle is as large as the card, so a tap on the picture or the name chooses it too, not
  // just a tap on the small box.
  const toggles = OPTIONS.map((index) => {
    const tick = piece("tick", { x: 2, y: 4, hidden: true });
    return v[`optionalToggle${index}`].marked(CARD, [piece("toggle", { bottom: 22 }, [tick])], tick);
  });
  // The group component sits on the row that holds the toggles and makes the choice exclusive. It
  // is pushed on afterwards, once the row has been built.
  const group = row({ h: CARD.h, live: true }, toggles);
  group.components.push(component("ToggleGroup"));
  return panel({ w: 640, title: PICK }, [
    label.text(
      text("扭中大奖时，得到你选的这一件。", "扭中大獎時，得到你選的這一件。", "Pick the one that you want to win."),
    ),
    box({ w: 584, h: CARD.h }, [row({ h: CARD.h, live: true }, cards), group]),
    closeHint({ bottom: -72, w: 330 }, text("点击空白处确定", "點擊空白處確定", "Tap outside to confirm")),
  ]);
});

/**
 * This row's size is tied to the list that holds it: its height of 128 with a padding of 4 above
 * and below makes the 136 of rewardList.
 */
const Rate = prefab("uiprefab/LuckyGachaponRateSubItem", LuckyGachaponRateSubItem, (v) =>
  box({ w: 108, h: 128 }, [
    v.propItem.nested(PropItemPrefab, { top: 2 }),
    row({ h: 26, bottom: 0, gap: 0, live: true }, [
      v.limitDesc({ w: 46, h: 24 }, [label.caption(text("剩余", "剩餘", "Left"))]),
      v.remainLabel.strong("", { size: 18 }),
      v.limitLabel.strong("", { size: 18 }),
    ]),
  ]),
);

// The list fills the lower part, from 58 to 194 of the 204, which leaves the title and the rate
// the strip above it.
prefab("uiprefab/LuckyGachaponRateItem", LuckyGachaponRateItem, (v) =>
  box({ w: 596, h: 204, ground: "row" }, [
    v.titleLabel.heading("", { left: 22, top: 14 }),
    v.rateLabel.strong("", { right: 22, top: 18, color: "good" }),
    v.rewardList({
      rows: Rate,
      horizontal: true,
      w: 576,
      h: 136,
      bottom: 10,
      gap: 6,
      padding: [6, 4, 6, 4],
      ground: "",
    }),
  ]),
);

// The column starts empty and has no row prefab set here. Its width of 616 is that of a rate row,
// 596, plus a padding of 10 on either side.
prefab("uiprefab/LuckyGachaponRateView", LuckyGachaponRateView, (v) =>
  panel({ w: 672, title: RATES }, [
    v.listContent.column({ w: 616, h: 648, padding: 10, justify: "start", live: true }, []),
  ]),
);

/**
 * The keys are also the last part of the picture names under uiimage/wheels, so a new entry needs
 * a picture of the same name. Each value holds the title first and the slogan second.
 */
const banners = {
  tasks: [TASKS, text("做任务，攒扭蛋币", "做任務，存扭蛋幣", "Earn your coins")],
  packs: [PACKS, text("再扭一次就中了", "再扭一次就中了", "Just one more go")],
} as const;

/**
 * The mask and the time label come in as makers, because the two windows have different view
 * classes and own these fields separately. The finished list is placed below the banner as it is.
 */
function listWindow(mask: typeof button, picture: keyof typeof banners, time: typeof label, list: Part): Part {
  const [title, slogan] = banners[picture];
  return screen({ behind: mask({ ground: "dim" }) }, [
    panel({ w: 680, title }, [
      sprite(`uiimage/wheels/${picture}`, { w: PAGE_WIDTH, h: 150 }, [
        label.title(slogan, { left: 26, top: 24, w: 420, h: 50, align: "left" }),
        timeCapsule(time, { left: 26, bottom: 18 }),
      ]),
      list,
    ]),
  ]);
}
/**
 * Shared by both lists, so missions and packs keep the same size and margins.
 */
const LIST = { w: PAGE_WIDTH, h: 720, padding: [11, 10, 11, 10] } as const;

const Task = prefab("uiprefab/LuckyGachaponMissionItem", LuckyGachaponMissionItem, (v) => {
  const action = { w: 140, h: 62, right: 16 } as const;
  // The label is a field of the view rather than a fixed text, so its words can change while the
  // prefab stays the same.
  const claim = v.getBtn.gold(v.btnLabel.label("", { size: 25, outline: buttonInk.gold }), action);
  // The dot becomes a child of the button, so it moves and hides along with it. The claimed mark
  // below takes the same place as the button, so just one of the two should show.
  claim.children.push(v.redDot.badge());
  return box({ w: 596, h: 122, ground: "row" }, [
    v.icon.nested(PropItemPrefab, { left: 14 }),
    v.missionDescLabel.rowTitle("", { left: 124, top: 22, w: 304, h: 32 }),
    v.missionProgress.experience({
      left: 124,
      bottom: 26,
      w: 300,
      h: 26,
      text: v.progressLabel.number("", { size: 19 }),
    }),
    claim,
    claimedMark(v.hasGet, action),
  ]);
});

prefab("uiprefab/LuckyGachaponMissionView", LuckyGachaponMissionView, (v) =>
  listWindow(v.maskBg, "tasks", v.remainTime, v.missionList({ rows: Task, ...LIST })),
);

/**
 * The price here is a single number; the rest of the row comes from packRow.
 */
const Pack = prefab("uiprefab/LuckyGachaponShopItem", LuckyGachaponShopItem, (v) =>
  packRow(v, [v.btnLabel.number("", onGold)]),
);

prefab("uiprefab/LuckyGachaponShopView", LuckyGachaponShopView, (v) =>
  listWindow(v.maskBg, "packs", v.remainTime, v.itemList({ rows: Pack, ...LIST })),
);
