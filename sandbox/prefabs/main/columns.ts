/*
 * Builds the buttons at both sides of the main screen and returns them as parts for a caller to
 * place. Small functions make the inside of a button from icon, name, time and red dot, and the
 * buttons themselves come from the builders in `v`. The left side is a plain stack with the speed
 * button beside it; the right side is a grid that can be folded away. Inside a button the order
 * matters, as later parts lie over earlier ones.
 */
import { text } from "../../tables/rows.ts";
import { box, grid, label, piece, sprite, column as stack } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import { type MainWords, onCorner, TIME_GREEN } from "./words.ts";

const emoji = (name: string): string => `icon/emoji/${name}`;

// Left

const roundCell = { w: 68, h: 70 } as const;
const nameBelow = { size: 18, w: 70, h: 24, bottom: 0 } as const;

/**
 * The icon of 42 hangs 6 below the ring's upper edge. Each call makes new parts, so buttons don't
 * share them.
 */
const ring = (icon: string): Part[] => [piece("functionRing", { top: 0 }), sprite(icon, { w: 42, h: 42, top: 6 })];
/**
 * Extras such as a red dot or a count come last and so lie over the ring and the name.
 */
const round = (icon: string, name: number, ...more: Part[]): Part[] => [
  ...ring(emoji(icon)),
  label.label(name, nameBelow),
  ...more,
];

export function leftColumn(v: MainWords): Part[] {
  // The arena shows a number where its neighbours have a plain dot, so its badge is wider and
  // holds a label.
  const arenaCount = v.RedNode_arena.piece("badgeNumber", { right: -8, top: -4, w: 36, hidden: true }, [
    v.arenaNumLabel.small(),
  ]);
  const entries = [
    v.dailyMissionBtn(
      roundCell,
      round("clipboard", text("任务", "任務", "Missions"), v.missionRedNode.badge(onCorner)),
    ),
    v.arenaBtn(roundCell, round("crossed-swords", text("竞技", "競技", "Arena"), arenaCount)),
    v.gameClubBtn(roundCell, round("game-die", text("游戏圈", "遊戲圈", "Club"), v.RedNode_gameClub.badge(onCorner))),
    v.nobleBtn(roundCell, round("military-medal", text("贵族", "貴族", "Noble"))),
    v.summonBtn(roundCell, round("magic-wand", text("召唤", "召喚", "Summon"), v.RedNode_summon.badge(onCorner))),
    v.shopBtn(roundCell, round("shopping-bags", text("商城", "商城", "Shop"), v.RedNode_shop.badge(onCorner))),
  ];
  // With all six entries it is 6 * 70 + 5 * 1 = 425 high and ends at 114 + 425 = 539.
  const layout = stack({ name: "ResidentFunctionLayout", left: 8, top: 114, w: 68, gap: 1, live: true }, entries);
  // The speed button is 84 wide, not 68, and its texts use that room at a smaller size.
  const wide = { ...nameBelow, size: 16, w: 84 };
  // Anchored at the middle of its upper edge, the column keeps its top when its height changes and
  // grows downwards. `speedDefault` and the time label have the same place under the ring, so
  // showing both would print one over the other.
  return [
    { ...layout, anchor: [0.5, 1] },
    v.speedBtn({ left: 90, top: 114, w: 84, h: 70 }, [
      ...ring(emoji("high-voltage")),
      v.speedDefault({ w: 84, h: 24, bottom: 0 }, [v.speedMultipleLabel.label("", wide)]),
      v.speedTimeLabel.number("", { ...wide, color: TIME_GREEN }),
      v.RedNode_speed.badge({ right: 9, top: -2 }),
    ]),
  ];
}

// Right

/** Rows of four fit beside the boss's time bar, and five of them above the monsters' heads while the box panel is up. */
const COLUMNS = 4;
/**
 * Four of these make the grid's width, 4 * 56 = 224. The names and icons below are measured to fit
 * it.
 */
const cell = { w: 56, h: 58 } as const;
/**
 * The icon reaches down to 44 and the name starts at 58 - 1 - 20 = 37, so they overlap by 7. The
 * name has to come after the icon to stay readable.
 */
const iconPlace = { w: 44, h: 44, top: 0 } as const;
/** The texts leave a little room to those of the neighbours. */
const namePlace = { size: 15, w: 51, h: 20, bottom: 1 } as const;
/**
 * Higher than the capsule of 15 that it stands in, so the label's box runs over it a little above
 * and below.
 */
const timePlace = { size: 13, w: 50, h: 18, color: TIME_GREEN, outline: "" } as const;

const smallDot = { right: 0, top: -2, scale: 0.75 } as const;

/**
 * Wider than the cell by 4 on each side. It has to be the first part of a button, or it would veil
 * the icon.
 */
const glow = (): Part => piece("glow", { w: 64, h: 64, y: 6, opacity: 70 });
/**
 * The usual button of the right side. The dot is passed as a builder and placed here, so it sits
 * alike on each of them.
 */
const offer = (icon: string, name: number, dot: MainWords["redDot"]): Part[] => [
  glow(),
  sprite(emoji(icon), iconPlace),
  label.label(name, namePlace),
  dot.badge(smallDot),
];

/**
 * Smaller than `iconPlace`, since a timed button has both a name and a time below the icon.
 */
const smallIcon = { w: 36, h: 36, top: -1 } as const;
/**
 * The time's capsule takes the lowest part of the cell, and the name moves up to 15 from the
 * bottom. No red dot is included; a button that has one adds it after these parts, as the ancient
 * gift does.
 */
const timed = (icon: Part, name: number, time: Part): Part[] => [
  glow(),
  icon,
  box({ w: 54, h: 15, bottom: 2, ground: "capsule" }, [time]),
  label.label(name, { ...namePlace, bottom: 15 }),
];

/** What comes next may have a long name. Its second line lies over the icon. */
function upwards(name: Part): Part {
  // The first component must be the label's text, since the line height is written there without a
  // check. The anchor at the lower edge then keeps the last line in place while further lines grow
  // upwards.
  Object.assign(name.components[0]!, { lineHeight: 15 });
  return Object.assign(name, { anchor: [0.5, 0] });
}

/**
 * The order here is the order in the grid. For the preview, `h: undefined` after the spread takes
 * away the fixed height of 20, so that a wrapped name can be higher than one line.
 */
const offers = (v: MainWords): Part[] => [
  v.BtnFunctionPreview(cell, [
    v.FuncPreviewIcon(emoji("telescope"), iconPlace),
    v.BtnFunctionPreviewTipBg("uiimage/item/lock", { w: 20, h: 20, left: 0, top: 16 }),
    upwards(v.FuncPreviewDes.label("", { ...namePlace, size: 13, h: undefined, w: 54, wrap: true })),
    v.FuncPreviewIcon_RedDot.badge(smallDot),
  ]),
  v.BtnFunctionNoviceGift(
    cell,
    timed(
      v.noviceIcon(emoji("gem-stone"), smallIcon),
      text("首充", "首充", "Starter"),
      v.noviceLabel.number("", timePlace),
    ),
  ),
  v.BtnFunctionSevenDayLogin(cell, offer("spiral-calendar", text("七日", "七日", "7 days"), v.sevenDayLoginBtn_redDot)),
  v.BtnFunctionChargeGift(cell, offer("crown", text("福利", "福利", "Perks"), v.BtnFunctionChargeGift_RedDot)),
  v.BtnFunctionPassTollgate(cell, offer("triangular-flag", text("通关礼", "通關禮", "Stages"), v.passTollgate_redDot)),
  v.BtnFunctionGrownRoad(cell, offer("potted-plant", text("成长", "成長", "Growth"), v.grownRoad_redDot)),
  v.BtnFunctionLimitCharge(cell, offer("money-bag", text("累充", "累充", "Top-up"), v.limitCharge_redDot)),
  v.BtnFunctionWarCarGift(cell, offer("tractor", text("战车", "戰車", "Cart"), v.warCarGift_redDot)),
  v.BtnFunctionLimitGift(
    cell,
    timed(
      sprite(emoji("wrapped-gift"), smallIcon),
      text("限时礼", "限時禮", "Gift"),
      v.limitGiftTimeLabel.number("", timePlace),
    ),
  ),
  v.BtnFunctionLuckyGachapon(cell, offer("slot-machine", text("扭蛋", "扭蛋", "Capsules"), v.luckyGachapon_redDot)),
  v.BtnFunctionCrazyPrimitive(cell, offer("t-rex", text("原始人", "原始人", "Caveman"), v.crazyPrimitive_redDot)),
  v.BtnFunctionChickPrivilege(cell, offer("hatching-chick", text("特权", "特權", "Tribe"), v.chickPrivilege_redDot)),
  v.BtnFunctionAncientGift(cell, [
    ...timed(
      sprite(emoji("amphora"), smallIcon),
      text("远古礼", "遠古禮", "Ancient"),
      v.AncientGiftTimeLabel.number("", timePlace),
    ),
    v.ancientGift_redDot.badge(smallDot),
  ]),
  v.BtnFunctionOneRmbCharge(cell, offer("yen-banknote", text("一元购", "一元購", "¥1 packs"), v.oneRmbCharge_redDot)),
  v.BtnFunctionSoaringGift(cell, offer("balloon", text("飞升", "飛升", "Soar"), v.soaringGift_redDot)),
  v.BtnFunctionDiscountBenefits(
    cell,
    offer("admission-tickets", text("一折", "一折", "Sale"), v.discountBenefits_redDot),
  ),
  v.BtnFunctionAncientTreasure(cell, offer("world-map", text("宝藏", "寶藏", "Treasury"), v.ancientTreasure_redDot)),
  v.BtnFunctionLimitSprint(cell, offer("rocket", text("冲榜", "衝榜", "Sprint"), v.limitSprint_redDot)),
  v.BtnFunctionLimitTimeActivity(
    cell,
    offer("party-popper", text("庆典", "慶典", "Events"), v.limitTimeActivity_redDot),
  ),
  v.BtnFunctionWelfare(cell, offer("memo", text("签到", "簽到", "Sign in"), v.welfare_redDot)),
  v.BtnFunctionQiXi(cell, offer("red-paper-lantern", text("佳节", "佳節", "Feast"), v.QiXi_redDot)),
];

/**
 * Returns the grid and the two buttons that fold it, as separate parts, so that the buttons don't
 * take up cells.
 */
export function rightColumn(v: MainWords): Part[] {
  const options = {
    name: "FunctionLayout",
    right: 4,
    top: 100,
    w: COLUMNS * cell.w,
    columns: COLUMNS,
    gap: 0,
    align: "start",
  } as const;
  const layout = grid(options, offers(v));
  // From the screen's edge inwards, so that a few icons leave the fight free.
  const fields = {
    _type: "grid",
    columns: COLUMNS,
    spacingX: 0,
    spacingY: 0,
    align: "start",
    horizontalDirection: "rightToLeft",
  };
  // Lays the cells out from the right in the running game: the first stands at the upper right,
  // the fourth at the left, and the fifth begins a new row at the right again. Columns and gaps
  // must agree with `options`, from which the grid was built.
  layout.components.push({ type: "Layout", ...fields });
  // Both buttons share this place and start hidden, so it is up to the view which one shows. They
  // differ in the arrow, turned by 180 for folding, and in the red dot.
  const fold = { right: 8, top: 60, w: 60, h: 36, hidden: true } as const;
  const arrow = (angle: number): Part[] => [piece("capsule", { w: 50, h: 24 }), piece("arrowOpen", { angle })];
  return [
    { ...layout, anchor: [0.5, 1] },
    v.FunctionRightExpandBtn(fold, arrow(0)),
    v.FunctionRightReduceBtn(fold, [...arrow(180), v.FunctionRightReduceBtn_redDot.badge({ right: -4, top: 0 })]),
  ];
}
