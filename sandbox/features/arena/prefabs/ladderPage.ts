/** The ladder's page, and its panel for each phase. */
import {
  LadderArenaItem_classification,
  LadderPlacementItem,
} from "../../../../src/features/arena/ladder/LadderArenaItem_classification.ts";
import { LadderArenaItem_off } from "../../../../src/features/arena/ladder/LadderArenaItem_off.ts";
import {
  LadderArenaItem_qualifying,
  LadderRankedItem,
} from "../../../../src/features/arena/ladder/LadderArenaItem_qualifying.ts";
import { LadderArenaPageView } from "../../../../src/features/arena/ladder/LadderArenaPageWindow.ts";
import {
  type fightFields,
  LadderBattleRewardItem,
  type panelFields,
  type playerFields,
} from "../../../../src/features/arena/ladder/SeasonPanel.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { stamp } from "../../../prefabs/common/goods.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import {
  box,
  label,
  type PrefabReference,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
} from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { CLOUD } from "../assets/banners.ts";
import { CHALLENGE, DOORWAY, doorway, ground, PANEL, SWORDS, signed, TROPHY } from "./pieces.ts";

/**
 * Ends in a slash because names are simply appended to it.
 */
const FOLDER = "uiprefab/ladderArena/";
/**
 * The panel is 700 wide, so this leaves 24 units on each side. Rows of 624 leave 14 more on each
 * side within it.
 */
const INNER = 652;
const ROW = { w: 624, h: 100 };

// The lasting part of the ladder page. contentNode is the empty holder that fills the screen for
// the panel of the current phase; it comes before the doorways and the help button so that these
// stay on top. The help button is placed from the middle of the screen, as the panel is: with a
// height of 1280, y 366 is 274 from the top, 20 below the panel's upper edge. On a taller screen
// both move together.
prefab(`${FOLDER}LadderArenaPageView`, LadderArenaPageView, (v) =>
  screen({}, [
    ground(CLOUD),
    v.contentNode({ fill: true }),
    row({ left: 12, top: 110, gap: 0, live: true }, [
      v.rankBtn(DOORWAY, doorway(TROPHY, text("排行", "排行", "Ranking"))),
      v.rewardBtn(DOORWAY, doorway("icon/emoji/wrapped-gift", text("奖励", "獎勵", "Rewards"))),
      v.shopBtn(DOORWAY, doorway("icon/emoji/shopping-bags", text("商店", "商店", "Shop"))),
      v.ladderFundBtn(DOORWAY, [
        ...doorway("icon/emoji/money-bag", text("基金", "基金", "Fund")),
        v.RedNode_crossFund.badge({ right: 12, top: 0 }),
      ]),
    ]),
    v.tipBtn.help({ x: -308, y: 366 }),
  ]),
);

/**
 * Frame for the panel of a phase. It brings no ground and no help button, since the page behind it
 * has both. Gap and title come after the spread of PANEL, which holds only its place and width.
 */
const seasonPanel = (title: number, parts: Part[]): Part => screen({}, [panel({ ...PANEL, gap: 8, title }, parts)]);

/**
 * Name, level and power of a player, all measured from one left edge, so a row can shift them
 * together. With left 166 the power starts at 240 and ends at 240 + 36 + 92 = 368, just before the
 * trophy that the ranked rows put at 372. It needs only the fields in playerFields, so list rows
 * and the player's own row can both use it.
 */
const player = (v: Builders<typeof playerFields>, left: number): Part[] => [
  v.nameLabel.rowTitle("", { left, top: 16, w: 196, h: 32, align: "left" }),
  v.levelLabel.caption("", { left, bottom: 18, w: 72, h: 28, align: "left" }),
  signed(SWORDS, v.figthPowerLabel.text("", { w: 92, h: 28, align: "left" }), { left: left + 74, bottom: 17 }),
];

/**
 * The player's own row at the foot of the list, with the record button at its right end. The
 * button's slot starts at 624 - 104 = 520, so parts passed in should end before that; the rank in
 * the off season comes closest with 332 + 184 = 516.
 */
const ownRow = (v: Builders<typeof panelFields>, left: number, parts: Part[]): Part =>
  box({ w: INNER, h: ROW.h, ground: "inset" }, [
    box(ROW, [
      v.MyAvatarFrame.nested(AvatarFramePrefab, { left, scale: 0.92 }),
      ...parts,
      v.logBtn({ ...DOORWAY, right: 0, scale: 0.88 }, doorway("icon/emoji/scroll", text("记录", "記錄", "Records"))),
    ]),
  ]);

/**
 * One prize in the strip at the foot of a panel. The strip is 330 wide, so three of these fit with
 * their gaps: 3 * 104 + 2 * 4 = 320.
 */
const Reward = prefab(`${FOLDER}LadderBattleRewardItem`, LadderBattleRewardItem, (v) =>
  box({ w: 104, h: 44 }, [
    v.iconSprite("", { w: 40, h: 40, left: 0 }),
    v.countLabel.strong("", { left: 42, w: 60, h: 30, align: "left" }),
  ]),
);

/**
 * The list of opponents for a phase with fights. Only the row prefab differs between phases; the
 * fields for list and notice must have the same names in both views.
 */
const opponents = (v: Builders<typeof fightFields>, rows: PrefabReference): Part => {
  const list = overgrown(v.list_view({ rows, w: INNER, grow: true }));
  // Added by hand because the notice isn't a row and overgrown takes just the list. It comes last
  // among the children, to lie on top, and stays hidden until code shows it.
  list.children.push(
    v.noNode({ hidden: true, w: 500, h: 40 }, [
      label.strong(text("这里一个人也没有", "這裡一個人也沒有", "Nobody is here")),
    ]),
  );
  return list;
};

/**
 * The strip of prizes and the button for a random battle. The strip ends at 8 + 330 = 338 and the
 * button starts at 652 - 12 - 280 = 360. The tag with the number is listed after the button so
 * that it covers its upper right corner.
 */
const foot = (v: Builders<typeof fightFields>): Part =>
  box({ w: INNER, h: 84 }, [
    label.caption(text("每场战斗的奖励", "每場戰鬥的獎勵", "For every battle"), {
      left: 12,
      top: 4,
      w: 300,
      h: 28,
      align: "left",
    }),
    v.rewardListView({ rows: Reward, horizontal: true, ground: "", gap: 4, left: 8, bottom: 4, w: 330, h: 44 }),
    v.randomChallengeButton.gold(text("随机挑战", "隨機挑戰", "Random battle"), { w: 280, right: 12 }),
    v.challengeRedNode({ w: 48, h: 30, right: 2, top: -2, ground: "tag" }, [
      v.challengeNumLabel.number("", { w: 42, h: 26, size: 20 }),
    ]),
  ]);

/**
 * For the countLabel on the dark box, which is built without a ready style such as night or strong
 * and so needs its size and colour spelled out.
 */
const onNight = { size: 24, color: "#FFF8E4" } as const;

// The placement

const PlacementRow = prefab(`${FOLDER}LadderPlacementItem`, LadderPlacementItem, (v) =>
  box({ ...ROW, ground: "row" }, [
    v.levelSprite("", { w: 76, h: 76, left: 12 }),
    v.AvatarFrame.nested(AvatarFramePrefab, { left: 96, scale: 0.92 }),
    ...player(v, 190),
    v.sureBtn.gold(CHALLENGE, { size: "small", w: 150, right: 14 }),
  ]),
);

// The placement panel. In the player's row levelLabel and selfLevelSprite share one box, so words
// and picture shown together would lie on each other. From there the arrow at 336 leads to the
// next division at 388, which ends at 468, clear of the record button.
prefab(`${FOLDER}LadderArenaItem_classification`, LadderArenaItem_classification, (v) =>
  seasonPanel(text("定级赛", "定級賽", "Placement"), [
    box({ w: INNER, h: 64, ground: "boxNight" }, [v.countLabel("", { ...onNight, w: 600, h: 34, align: "center" })]),
    opponents(v, PlacementRow),
    ownRow(v, 8, [
      label.strong(text("当前段位", "當前段位", "Division"), { left: 104, w: 120, h: 32 }),
      box({ left: 232, w: 84, h: 84 }, [
        v.levelLabel.rowTitle("", { w: 84, h: 36, align: "center" }),
        v.selfLevelSprite("", { w: 80, h: 80 }),
      ]),
      piece("arrowNext", { left: 336 }),
      v.nextLevelSprite("", { left: 388, w: 80, h: 80 }),
    ]),
    foot(v),
  ]),
);

// The pause

prefab(`${FOLDER}LadderArenaItem_off`, LadderArenaItem_off, (v) =>
  seasonPanel(text("休赛期", "休賽期", "Off season"), [
    box({ w: INNER, h: 500, clip: 16 }, [
      sprite("ui/rank/hall", { w: 720, h: 520 }),
      sprite("ui/rank/podium", { w: 312, h: 108, bottom: 44 }),
      v.levelSprite("", { w: 250, h: 250, bottom: 108 }),
    ]),
    label.strong(text("距下个赛季开始", "距下個賽季開始", "The next season begins in"), { w: 600, h: 34 }),
    v.timeLabel.heading("", { w: 600, h: 44, align: "center" }),
    box({ w: INNER, grow: true }, [
      v.registerBtn.gold(text("报名", "報名", "Register"), { w: 280 }),
      v.registeredBtn.grey(text("已报名", "已報名", "Registered"), { w: 280, hidden: true }),
    ]),
    ownRow(v, 96, [
      v.selfLevelSprite("", { w: 76, h: 76, left: 8 }),
      v.nameLabel.rowTitle("", { left: 190, top: 16, w: 320, h: 32, align: "left" }),
      v.scoreLabel.text("", { left: 190, bottom: 18, w: 134, h: 28, align: "left" }),
      v.rankLabel.text("", { left: 332, bottom: 18, w: 184, h: 28, align: "left" }),
    ]),
  ]),
);

// The season

const RankedRow = prefab(`${FOLDER}LadderRankedItem`, LadderRankedItem, (v) =>
  box({ ...ROW, ground: "row" }, [
    box({ w: 64, h: 68, left: 8 }, [
      v.IconRank("", { w: 60, h: 68 }),
      v.Rank.rowTitle("", { w: 60, h: 44, size: 30, align: "center" }),
    ]),
    v.AvatarFrame.nested(AvatarFramePrefab, { left: 74, scale: 0.92 }),
    v.typeSprite("", { w: 34, h: 34, left: 128, bottom: 6 }),
    ...player(v, 166),
    signed(TROPHY, v.countLabel.rowTitle("", { w: 66, h: 34, align: "left" }), { left: 372 }),
    v.sureBtn.gold(CHALLENGE, { size: "small", w: 136, right: 10 }),
    v.challengedBtn({ w: 130, h: 56, right: 12, hidden: true }, stamp(text("已挑战", "已挑戰", "Fought"))),
  ]),
);

// The ranked season: division and time on top, then the zones, the opponents, the player's own row
// and the foot. In the list rows the button and the stamp for a fought opponent take nearly the
// same place, which is why the stamp starts hidden.
prefab(`${FOLDER}LadderArenaItem_qualifying`, LadderArenaItem_qualifying, (v) => {
  const tab = { w: 210 };
  // Three tabs fill the rail: 8 + 3 * 210 + 2 * 2 = 642 of 652. There is no room for a fourth, so
  // topToggle starts hidden and can only be shown in place of others. abideToggle is the one
  // checked at first.
  const zones = row({ left: 8, bottom: 7, h: 52, gap: 2, live: true }, [
    v.upToggle.tab(text("晋级区", "晉級區", "Promotion"), tab),
    v.abideToggle.tab(text("保级区", "保級區", "Safe"), { ...tab, checked: true }),
    v.downToggle.tab(text("降级区", "降級區", "Relegation"), tab),
    v.topToggle.tab(text("巅峰组", "巔峰組", "The summit"), { ...tab, hidden: true }),
  ]);
  // Makes the zones exclude each other. It sits on the row, the direct parent of all four toggles,
  // the hidden one included.
  zones.components.push(component("ToggleGroup"));
  // The own row repeats the columns of the ranked rows: head at 74, player at 166, trophy at 372.
  // Move them in one and they have to move in the other. The emblem is 104 high in a box of 92, so
  // it stands out 6 units above and below.
  return seasonPanel(text("排位赛", "排位賽", "Ranked season"), [
    box({ w: INNER, h: 92, ground: "boxNight" }, [
      v.levelSprite("", { w: 104, h: 104, left: 14 }),
      v.timeLabel.night("", { left: 136, top: 12, w: 420, h: 30, size: 22, align: "left" }),
      v.countLabel("", { ...onNight, left: 136, bottom: 12, w: 420, h: 34, align: "left" }),
      v.addCountBtn({ w: 76, h: 76, right: 12 }, [
        sprite("icon/emoji/admission-tickets", { w: 62, h: 62 }),
        piece("plusSmall", { right: 0, bottom: 0 }),
      ]),
    ]),
    box({ w: INNER, h: 60 }, [piece("tabRail", { left: 0, right: 0, bottom: 0 }), zones]),
    opponents(v, RankedRow),
    ownRow(v, 74, [
      v.rankLabel.rowTitle("", { left: 2, w: 72, h: 60, size: 26, align: "center", wrap: true, lines: "center" }),
      ...player(v, 166),
      signed(TROPHY, v.selfCountLabel.rowTitle("", { w: 66, h: 34, align: "left" }), { left: 372 }),
    ]),
    foot(v),
  ]);
});
