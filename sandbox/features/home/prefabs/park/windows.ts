/*
 * Registers the windows of the car park as prefabs: collecting from one's own mount, robbing
 * another's, the spoils, choosing a mount, answering a fee and setting one's own. Each prefab call
 * gives a path, a class and a function that lays out parts through v, whose builders carry the
 * names of that class's fields. The two reward windows share the helpers for defender, clock,
 * income and protection tip, so a change to one of these shows in both. Nodes that depend on the
 * state begin hidden, often in the same spot as the one they replace, and the windows' own code
 * has to switch them.
 */
import { HomeParkManagementFeeSetView } from "../../../../../src/features/home/park/HomeParkManagementFeeSetWindow.ts";
import { HomeParkBattleSuccessView } from "../../../../../src/features/home/park/spaces/HomeParkBattleSuccessWindow.ts";
import {
  HomeParkManageParkItem,
  HomeParkManageParkView,
} from "../../../../../src/features/home/park/spaces/HomeParkManageParkWindow.ts";
import { HomeParkOtherRewardView } from "../../../../../src/features/home/park/spaces/HomeParkOtherRewardWindow.ts";
import { HomeParkPayProtectionMoneyView } from "../../../../../src/features/home/park/spaces/HomeParkPayProtectionMoneyWindow.ts";
import { HomeParkSelfRewardView } from "../../../../../src/features/home/park/spaces/HomeParkSelfRewardWindow.ts";
import type { healthFields, protectionFields } from "../../../../../src/features/home/park/spaces/parkedMount.ts";
import { AvatarFramePrefab } from "../../../../prefabs/common/avatarFrame.ts";
import { PropItemPrefab } from "../../../../prefabs/common/items.ts";
import { browseArrow, FEET, namePlate, stage } from "../../../../prefabs/common/showroom.ts";
import {
  box,
  type button,
  column,
  grid,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
} from "../../../../prefabs/vocabulary/index.ts";
import { component, linkTo, type Part } from "../../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../../tables/rows.ts";
import { drawn, mark, tip, YIELDS } from "./words.ts";

/**
 * Content width of the panels that are 620 wide, which leaves 34 at each side. Pairs are cut to
 * fit it: two boxes of 270 and a gap of 12 make 552.
 */
const W = 552;
/**
 * Already a text id, so it goes straight to a button where others pass the result of text. Both
 * fee windows use it.
 */
const SURE = 900010001;
const GO = text("前往", "前往", "Go");
const PARKED_FOR = text("停车时长", "停車時長", "Parked for");
const FEE = text("管理费", "管理費", "Fee");
type Words = typeof label;

/**
 * Puts parts on a screen whose dimmed ground is the view's own mask button. Only views with a
 * maskBg field can use it; the other windows here return a bare panel. Parts after the panel are
 * its siblings, which lets a tip cover the panel and the mask together.
 */
const behind = (mask: typeof button, parts: Part[]): Part => screen({ behind: mask({ ground: "dim" }) }, parts);
/**
 * Settings for a horizontal strip of prop items. Only the width varies: 552 for income, 616 for
 * choosing a mount and 222 for the loot.
 */
const items = (w: number) => ({ w, h: 116, rows: PropItemPrefab, horizontal: true });

// A parked mount

const earned = (emoji: string, total: Words, speed: Words, w: number): Part =>
  box({ w, h: 96, ground: "row" }, [
    drawn(emoji, 60, { left: 18 }),
    total.heading("", { left: 92, top: 12, w: w - 110, h: 40, size: 32 }),
    speed.strong("", { left: 92, bottom: 14, w: w - 110, h: 26, color: "good" }),
  ]);

/**
 * The fields that defender, clock and protectionTip need. They are picked from the self view, but
 * the builders of the other view are passed as well, so both classes must keep these fields with
 * matching kinds or the calls stop compiling.
 */
type Guarded = Pick<
  Builders<typeof HomeParkSelfRewardView.fields>,
  keyof typeof healthFields | keyof typeof protectionFields | "avatarFrame" | "nameLabel" | "timeLabel"
>;

/**
 * The name hangs from the top and the health bar from the bottom, so extra height opens up between
 * them. At 116 the bar starts at 66, right below the name, which ends at 50. At 180 it starts at
 * 130, leaving room for two lines passed in more, at 56 and 90. The parts in more come last and so
 * lie above the rest.
 */
const defender = (v: Guarded, h: number, more: Part[] = []): Part =>
  box({ w: W, h, ground: "boxNight" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 18, top: 16 }),
    v.nameLabel.night("", { left: 118, top: 18, w: 310, h: 32, size: 24 }),
    v.progressBar.hp({ left: 118, bottom: 24, w: 310, h: 26, text: v.progressLabel.number("", { size: 19 }) }),
    ...more,
  ]);

/**
 * Everything has a fixed place within the 552: the caption takes 64 to 194, the time 200 to 360
 * and the protection button 374 to 544. A wider time label would soon run into the shield.
 */
const clock = (v: Guarded): Part =>
  box({ w: W, h: 64, ground: "inset" }, [
    drawn("alarm-clock", 40, { left: 14 }),
    label.strong(PARKED_FOR, { left: 64, w: 130, h: 28 }),
    v.timeLabel.heading("", { left: 200, w: 160, h: 36 }),
    v.protectBuffBtn({ right: 8, w: 170, h: 56 }, [
      drawn("shield", 40, { left: 0 }),
      label.strong(text("保护中", "保護中", "Protected"), { left: 44, w: 120, h: 28, color: "good" }),
    ]),
  ]);

/**
 * tip returns a pair of place and children, spread here as the two arguments of the builder. The
 * result starts hidden and spans the whole screen, so it has to stand beside the panel, after it,
 * and not inside. The label for the duration goes below the sentence as one more line of the
 * bubble.
 */
const protectionTip = (v: Guarded): Part =>
  v.expTipsBg(
    ...tip(
      { x: 90, y: 120 },
      text(
        "刚停好的坐骑不会被掠夺。保护时间：",
        "剛停好的坐騎不會被掠奪。保護時間：",
        "A mount that has just been parked can't be robbed. That lasts:",
      ),
      [v.expTipsLabel.label("", { w: 200, h: 32, size: 24, color: "gold" })],
    ),
  );

// Coins and refit points are running totals with a speed, so they get a fixed box each, while
// encounters are things and go in a list. The defender needs no extra lines here, hence the low
// height of 116.
prefab("uiprefab/HomeParkSelfRewardView", HomeParkSelfRewardView, (v) =>
  behind(v.maskBg, [
    panel({ w: 620, title: text("停车收益", "停車收益", "Parking income") }, [
      defender(v, 116),
      clock(v),
      row({ gap: 12 }, [
        earned(YIELDS[0], v.coinAccumLabel, v.coinSpeedLabel, 270),
        earned(YIELDS[1], v.refitAccumLabel, v.refitSpeedLabel, 270),
      ]),
      label.strong(text("奇遇奖励", "奇遇獎勵", "Encounters"), { w: W, h: 28, align: "left" }),
      v.listView(items(W)),
      row({ gap: 40, h: 84, align: "end" }, [v.goBtn.wood(GO), v.receiveBtn.gold(text("收车", "收車", "Collect"))]),
    ]),
    protectionTip(v),
  ]),
);

// helpBtn and goBtn lie on the same spot and goBtn starts hidden, so code that shows one must hide
// the other. The debuff sign starts at 552 - 14 - 96 = 442, just clear of the health bar, which
// ends at 428; widening either makes them meet. Both tips come after the panel so that they open
// above it.
prefab("uiprefab/HomeParkOtherRewardView", HomeParkOtherRewardView, (v) =>
  behind(v.maskBg, [
    panel({ w: 620, title: text("车位", "車位", "Parking space") }, [
      v.rewardNameLabel.heading("", { w: W, h: 38 }),
      earned(YIELDS[0], v.coinAccumLabel, v.coinSpeedLabel, W),
      clock(v),
      defender(v, 180, [
        drawn("crossed-swords", 26, { left: 118, top: 58 }),
        v.powerLabel.number("", { left: 152, top: 56, w: 270, h: 28, color: "gold" }),
        drawn("castle", 26, { left: 118, top: 92 }),
        v.familyLabel.night("", { left: 152, top: 90, w: 270, h: 28 }),
        v.debuffBtn({ ...mark.place, right: 14 }, mark.parts("sweat-droplets", v.debuffTimeLabel)),
      ]),
      box({ w: W, h: 96 }, [
        v.helpBtn.green(text("摇人", "搖人", "Call for help"), { left: 26, bottom: 0 }),
        v.goBtn.gold(GO, { left: 26, bottom: 0, hidden: true }),
        v.battleBtn.red(text("掠夺", "掠奪", "Rob"), { right: 26, bottom: 0 }),
        v.failTimeBg({ right: 86, top: 2, w: 110, h: 30, ground: "capsule" }, [
          v.failTimeLabel.number("", { w: 96, h: 24 }),
        ]),
      ]),
    ]),
    protectionTip(v),
    v.debuffTipsBg(
      ...tip(
        { x: 40, y: 20 },
        text(
          "守卫刚打过架，生命、攻击和防御暂时下降。",
          "守衛剛打過架，生命、攻擊和防禦暫時下降。",
          "The defender has just fought: health, attack and defence are lower for now.",
        ),
      ),
    ),
  ]),
);

// The two sides are mirrored around the middle, at x -140 and 140. The glow is listed before the
// winner's frame so that it shines from behind it. The winner's side has a fixed word where the
// other side has a name label.
prefab("uiprefab/HomeParkBattleSuccessView", HomeParkBattleSuccessView, (v) =>
  panel({ w: 560, title: text("掠夺成功", "掠奪成功", "Well robbed!") }, [
    box({ w: 492, h: 160, ground: "boxNight" }, [
      piece("glow", { x: -140, y: 18, w: 150, h: 150 }),
      v.mineAvatarFrame.nested(AvatarFramePrefab, { x: -140, y: 18 }),
      label.label(text("胜利", "勝利", "Victory"), { x: -140, bottom: 16, w: 190, h: 30, size: 22, color: "gold" }),
      drawn("crossed-swords", 72, { y: 14 }),
      v.targetAvatarFrame.nested(AvatarFramePrefab, { x: 140, y: 18 }),
      v.targetNameLabel.night("", { x: 140, bottom: 16, w: 190, h: 30 }),
    ]),
    label.strong(text("战利品", "戰利品", "Loot"), { w: 300, h: 28 }),
    v.rewardsScrollView(items(222)),
  ]),
);

// Parking

const MountCell = prefab("uiprefab/HomeParkManageParkItem", HomeParkManageParkItem, (v) =>
  box({ w: 104, h: 104 }, [
    v.borderSprite("uiatlas/atlas_common/icon_border_1", { w: 96, h: 96 }),
    v.iconSprite("", { w: 72, h: 72, y: 2 }),
    v.selectNode.sprite("ui/slotChosen", { w: 110, h: 110 }),
    v.hasParkNode.sprite("icon/emoji/p-button", { w: 36, h: 36, right: 2, bottom: 2 }),
  ]),
);

// startParkBtn and cdNode share the middle of the last box, and cdNode starts hidden: only one of
// them should show at a time. In the reward line the closing bracket is a child of the clover, so
// it moves and disappears together with it.
prefab("uiprefab/HomeParkManageParkView", HomeParkManageParkView, (v) => {
  // Leaves 30 at each side of the 676 panel. Two rate boxes of 304 take 608 of it, so just 8
  // remain for the gap between them.
  const w = 616;
  // A flatter relative of earned: the speed is the main number and the bonus stands at the right
  // instead of below. The speed ends at 188 and the bonus begins at 192, so neither can grow
  // without moving the other.
  const rate = (emoji: string, speed: Words, bonus: Words): Part =>
    box({ w: 304, h: 68, ground: "row" }, [
      drawn(emoji, 44, { left: 14 }),
      speed.heading("", { left: 68, w: 120, h: 34 }),
      bonus.strong("", { right: 16, w: 96, h: 28, color: "good" }),
    ]);
  return panel({ w: 676, title: text("选择坐骑", "選擇坐騎", "Pick a mount") }, [
    stage("meadow", 370, [
      v.mountBg({ ...FEET, bottom: 44 }),
      namePlate(v.nameLabel),
      v.leftArrowBtn(...browseArrow("left")),
      v.rightArrowBtn(...browseArrow("right")),
      box({ right: 12, bottom: 12, w: 150, h: 34, ground: "capsule" }, [
        drawn("alarm-clock", 34, { left: -4 }),
        v.parkTime.number("", { x: 14, w: 108, h: 26 }),
      ]),
    ]),
    v.mountListView({ w, h: 124, rows: MountCell, horizontal: true, gap: 4 }),
    row({}, [rate(YIELDS[0], v.coinSpeedLabel, v.coinAddLabel), rate(YIELDS[1], v.refitSpeedLabel, v.refitAddLabel)]),
    row({ w, h: 30, gap: 4, justify: "start", live: true }, [
      v.rewardDesc.strong("", { align: "left" }),
      v.rewardAddLabel.strong("", { color: "good" }),
      v.rewardSprite("icon/emoji/four-leaf-clover", { w: 26, h: 26 }, [label.strong(")", { x: 20 })]),
    ]),
    v.rewardListView(items(w)),
    box({ w, h: 80 }, [
      v.startParkBtn.gold(v.btnLabel.label("", { size: 29, outline: "#7A3C0C" }), { w: 280 }),
      v.cdNode.row({ w: 420, h: 56, ground: "capsule", hidden: true }, [
        label.night(text("再次停车还需", "再次停車還需", "Park here again in"), { w: 220, h: 28 }),
        v.cdTimeLabel.number("", { w: 130, h: 34, size: 26, color: "gold" }),
      ]),
    ]),
  ]);
});

// The second question sits in needProtectNode, which starts hidden, so one switch shows or hides
// its sentence and both answers together. The first is always laid out.
prefab("uiprefab/HomeParkPayProtectionMoneyView", HomeParkPayProtectionMoneyView, (v) => {
  // Builds a sentence and its two answers as separate parts, for the surrounding column to stack.
  // "No" is the one checked at first, so leaving the window's answers untouched agrees to nothing.
  const question = (textId: number, no: typeof v.payNoToggle, yes: typeof v.payYesToggle): Part[] => {
    const answers = row({ gap: 12 }, [
      no.choice(text("不了", "不了", "No"), { w: 270, checked: true }),
      yes.choice(text("好的", "好的", "Yes"), { w: 270 }),
    ]);
    // The group belongs to this row alone, so answering one question leaves the other's answer as
    // it was.
    answers.components.push(component("ToggleGroup"));
    return [label.strong(textId, { w: W, h: 30, align: "left" }), answers];
  };
  return panel({ w: 620, title: FEE, live: true }, [
    box({ w: W, h: 124, ground: "boxNight" }, [
      v.avatarFrame.nested(AvatarFramePrefab, { left: 18, top: 14 }),
      box({ left: 30, bottom: 10, w: 60, h: 28, ground: "capsuleBrass" }, [
        v.levelLabel.number("", { w: 46, h: 22, size: 17 }),
      ]),
      v.nameLabel.night("", { left: 118, top: 24, w: 270, h: 32, size: 24 }),
      drawn("crossed-swords", 26, { left: 118, top: 70 }),
      v.powerLabel.number("", { left: 152, top: 68, w: 230, h: 28, color: "gold" }),
      label.night(FEE, { right: 24, top: 20, w: 120, h: 26 }),
      v.rateLabel.number("", { right: 24, top: 50, w: 120, h: 52, size: 42, color: "gold" }),
    ]),
    column(
      {},
      question(
        text(
          "缴纳管理费？缴纳后主人不能掠夺你。",
          "繳納管理費？繳納後主人不能掠奪你。",
          "Pay the fee? Then the owner can't rob you.",
        ),
        v.payNoToggle,
        v.payYesToggle,
      ),
    ),
    v.needProtectNode.column(
      { hidden: true },
      question(
        text("请主人替你守卫坐骑？", "請主人替你守衛坐騎？", "Shall the owner defend your mount?"),
        v.protectNoToggle,
        v.protectYesToggle,
      ),
    ),
    v.sureButton.gold(SURE),
  ]);
});

// The own fee

prefab("uiprefab/HomeParkManagementFeeSetView", HomeParkManagementFeeSetView, (v) => {
  // One setting: the title on the left, ending at 190, and its control in parts, placed from the
  // right. The height is given because the slider needs more room than a switch.
  const line = (textId: number, h: number, parts: Part[]): Part =>
    box({ w: W, h, ground: "row" }, [label.rowTitle(textId, { left: 20, w: 170, h: 30 }), ...parts]);
  // Anchored at its left edge, so that it grows to the right as its width rises from 0. With the
  // anchor in the middle it would spread both ways.
  const fill = { ...piece("sliderFill", { left: 2, w: 0, h: 12 }), anchor: [0, 0.5] as const };
  // Starts at the left end of the 300 wide slider, -150 from its middle. The percentage is its
  // child and so travels along, 34 above it. That is why the slider sits 12 below the middle of a
  // row of 100.
  const handle = piece("knob", { x: -150 }, [v.countLabel.number("", { y: 34, w: 50, h: 28, size: 22 })]);
  const slider = v.sliderNode({ right: 40, y: -12, w: 300, h: 48 }, [
    piece("sliderTrack", { left: 0, right: 0 }),
    fill,
    handle,
  ]);
  // The links must point at the very objects that are children of the slider, which is why fill
  // and handle have names. The length is the track's 300 less 2 at each end, so a quarter gives a
  // fill of 74.
  const links = {
    Slider: { handle: linkTo(handle) },
    ProgressBar: { barSprite: linkTo(fill), mode: "horizontal", totalLength: 296 },
  };
  // Completes components that the sliderNode builder has already put on the part. If one of these
  // types were not there, find would give undefined and Object.assign would throw while the prefab
  // is built.
  for (const [type, fields] of Object.entries(links))
    Object.assign(slider.components.find((own) => own.type === type)!, fields);

  // The position is the number of the choice: plans[2] is written on selectItem2 and marked by
  // selectLight2. Reordering the texts changes what each item says, not what it does.
  const plans = [
    text("不限", "不限", "No limit"),
    text("仅家族", "僅家族", "Family"),
    text("仅好友", "僅好友", "Friends"),
    text("仅家族和好友", "僅家族和好友", "Family and friends"),
  ];
  // The number chooses the label field, such as propertyLabel3 for refit points, and as const
  // keeps it literal so that the field name can be checked. The order follows these numbers, not
  // that of YIELDS.
  const bonuses = [
    [1, YIELDS[0], text("鸟币", "鳥幣", "Bird coins")],
    [2, YIELDS[2], text("奇遇", "奇遇", "Encounters")],
    [3, YIELDS[1], text("改装点", "改裝點", "Refit points")],
    [4, "crossed-swords", text("攻击", "攻擊", "Attack")],
    [5, "shield", text("防御", "防禦", "Defence")],
    [6, "red-heart", text("生命", "生命", "Health")],
  ] as const;
  // selectBg comes last in the panel so that the open list covers the lines below. Its right edge
  // of 50 is the panel's margin of 34 plus the 16 of the drop-down button, and both are 280 wide:
  // move or resize them together.
  return behind(v.maskBg, [
    panel({ w: 620, title: FEE, help: v.tipsBtn.help() }, [
      line(text("收取管理费", "收取管理費", "Charge a fee"), 72, [v.SwitchManageFee({ right: 28 })]),
      line(text("谁可以停车", "誰可以停車", "Who may park"), 72, [
        v.optionalPlanBtn.dropDown(v.curPlanLabel.night(""), {
          right: 16,
          w: 280,
          arrow: v.arrowNode({ w: 32, h: 32 }, [piece("arrowOpen", { angle: 180 })]),
        }),
      ]),
      line(text("费率（％）", "費率（％）", "Percent"), 100, [slider]),
      label.strong(text("车位加成", "車位加成", "Bonuses of the car park"), { w: W, h: 28, align: "left" }),
      grid(
        { columns: 2, gap: 4, padding: 10, w: W, ground: "inset" },
        bonuses.map(([number, emoji, name]) =>
          box({ w: 262, h: 42 }, [
            drawn(emoji, 32, { left: 6 }),
            label.text(name, { left: 46, w: 120, h: 28 }),
            v[`propertyLabel${number}`].strong("", { right: 14, w: 76, h: 28, color: "good" }),
          ]),
        ),
      ),
      v.sureBtn.gold(SURE),
      v.selectBg.options(
        { right: 50, top: 198, w: 280, hidden: true },
        ([0, 1, 2, 3] as const).map((cond) =>
          v[`selectItem${cond}`].option(plans[cond], { w: 268, mark: v[`selectLight${cond}`].piece("optionChosen") }),
        ),
      ),
    ]),
  ]);
});
