/*
 * Describes the layouts of the boss windows as trees of parts, each tied by a prefab call to a
 * path and to the view class whose fields the tree fills. Nothing is exported: loading the module
 * makes the calls. The builder v makes parts for the view's own fields, mostly with an empty text
 * or picture, while label, sprite and piece add parts that no field refers to. Helpers such as
 * lair, board and result hold what two windows share. Row prefabs are constants declared ahead of
 * the windows that list or nest them.
 */
import {
  type bossRankFields,
  FamilyMultiBossRankView,
  FamilySingleBossRankView,
} from "../../../../src/features/family/bosses/BossRankWindow.ts";
import { FamilyMultiBossResultView } from "../../../../src/features/family/multiBoss/FamilyMultiBossResultWindow.ts";
import { FamilyMultiBossRewardView } from "../../../../src/features/family/multiBoss/FamilyMultiBossRewardWindow.ts";
import { FamilyMultiBossView } from "../../../../src/features/family/multiBoss/FamilyMultiBossWindow.ts";
import { CopyBattlePlayerItem, CopyBattleRockerItem } from "../../../../src/features/family/multiBoss/lobbyWidgets.ts";
import { CopyFamilySingleBossRewardView } from "../../../../src/features/family/singleBoss/CopyFamilySingleBossRewardWindow.ts";
import {
  FamilySingleBossAssistItem,
  FamilySingleBossAssistView,
} from "../../../../src/features/family/singleBoss/FamilySingleBossAssistWindow.ts";
import {
  FamilySingleBossBoxItem,
  FamilySingleBossBoxView,
  FamilySingleBossLogItem,
} from "../../../../src/features/family/singleBoss/FamilySingleBossBoxWindow.ts";
import { FamilySingleBossView } from "../../../../src/features/family/singleBoss/FamilySingleBossWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { stamp } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { RankItemPrefab } from "../../../prefabs/common/ranks.ts";
import { NOTHING_HERE, overgrown, pictured } from "../../../prefabs/common/sparse.ts";
import { box, label, panel, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { holding, POINT } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { rowOf } from "../../../server/index.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";
import { heroMarker, INNER, ROW, small, withJoystick } from "./pieces.ts";

/**
 * Start of the path for the lone hunt's prefabs. The suffix is added at each call, so SINGLE with
 * "BoxItem" gives uiprefab/FamilySingleBoss/FamilySingleBossBoxItem. Renaming it moves all the
 * prefabs built on it at once.
 */
const SINGLE = "uiprefab/FamilySingleBoss/FamilySingleBoss";
const MULTI = "uiprefab/FamilyMultiBoss/FamilyMultiBoss";
const SWORDS = "uiimage/item/gear_crossed-swords_steel_gold";
/**
 * text takes the wording in three languages and gives back a number, which is why the helpers
 * below type a name as number and accept a literal id just as well.
 */
const CHESTS = text("家族宝箱", "家族寶箱", "Family chests");
const RANKING = text("伤害排行", "傷害排行", "Ranking");
const TAKE = text("领取", "領取", "Claim");

// The two lobbies

interface Lair {
  /**
   * The types are borrowed from the raid's view, but lair also receives the builders of the lone
   * hunt. Both views therefore need these three fields in compatible kinds, or one of the two
   * calls stops compiling.
   */
  readonly bossSprite: Builders<typeof FamilyMultiBossView.fields>["bossSprite"];
  readonly rankBtn: Builders<typeof FamilyMultiBossView.fields>["rankBtn"];
  readonly boxBtn: Builders<typeof FamilyMultiBossView.fields>["boxBtn"];
}

/**
 * Draws the den at the head of both lobbies: the picture, the boss, and the ranking and chest
 * buttons. Later children lie over earlier ones, so whatever comes in more is drawn on top of the
 * boss and the buttons. boxDot goes inside the chest button instead, after its face, and so stays
 * with the button when that moves or hides.
 */
function lair(v: Lair, picture: string, boxName: number, more: Part[], boxDot: Part[] = []): Part {
  // Three layers in a button 96 high: the ring covers 0 to 80 from the top, the icon 12 to 64, and
  // the name 68 to 96. The name thus overlaps the ring's foot by 12 and has to come after it.
  const face = (icon: string, name: number): Part[] => [
    piece("functionRing", { w: 80, h: 80, top: 0 }),
    sprite(icon, { w: 56, h: 52, top: 12 }),
    label.label(name, { w: 96, h: 28, size: 20, bottom: 0 }),
  ];
  // Shared by both buttons so that they stay in one column. The first starts at 16 and ends at
  // 112, the second starts at 124, which leaves 12 between them.
  const entry = { w: 96, h: 96, right: 10 };
  // The scale of 1.3 and the height above the floor sit on a box around the boss, not on
  // bossSprite itself, whose own place and size stay those of POINT.
  return box({ w: INNER, h: 440 }, [
    sprite(picture, { fill: true }),
    box({ ...POINT, bottom: 74, scale: 1.3 }, [v.bossSprite("", POINT)]),
    v.rankBtn({ ...entry, top: 16 }, face("icon/emoji/trophy", text("排行", "排行", "Ranking"))),
    v.boxBtn({ ...entry, top: 124 }, [...face("uiimage/familySingleBoss/itemBox1", boxName), ...boxDot]),
    ...more,
  ]);
}

// The lone hunt's lobby has the den, the player's own rank, and the assistant beside the fight
// button. addBtn and parterNode overlap in the same box: one covers 42 to 130 from its top, the
// other 34 to 152. They are alternatives, and both at once would hide the plus behind the partner.
// The badge on the fight button has negative offsets, so it sticks out past the corner, and it
// carries a number of its own.
prefab(`${SINGLE}View`, FamilySingleBossView, (v) =>
  panel({ w: 672, title: text("单人首领", "單人首領", "Lone hunt"), help: v.tipsBtn.help() }, [
    lair(
      v,
      "uiimage/familySingleBoss/lair",
      text("宝箱", "寶箱", "Chests"),
      [],
      [v.box_redDot.badge({ right: 8, top: 0 })],
    ),
    box({ w: INNER, h: 104, ground: "row" }, [
      v.Rank.heading("", { left: 12, w: 116, h: 40, size: 25, align: "center" }),
      v.avatarFrame.nested(AvatarFramePrefab, { left: 136 }),
      v.PlayerNameLabel.rowTitle("", { left: 232, top: 20, w: 180, h: 30 }),
      v.LevelLabel.caption("", { left: 232, top: 56, w: 120, h: 26, size: 19 }),
      v.hurtValueLabel.strong("", { right: 20, w: 184, h: 32, size: 22 }),
    ]),
    box({ w: INNER, h: 168, ground: "inset" }, [
      box({ left: 40, w: 160, h: 156 }, [
        label.strong(text("助战", "助戰", "Assistant"), { top: 4, w: 150, h: 28, align: "center" }),
        v.addBtn({ w: 88, h: 88, top: 42 }, [piece("functionRing", { w: 88, h: 88 }), piece("plus", { scale: 1.1 })]),
        v.parterNode({ w: 160, h: 118, top: 34 }, [
          v.parterFrame.nested(AvatarFramePrefab, { top: 0 }),
          box({ w: 140, h: 32, bottom: 0, ground: "capsule" }, [
            sprite(SWORDS, { w: 30, h: 30, left: 4 }),
            v.fightingLabel.number("", { x: 16, w: 90, color: "gold" }),
          ]),
        ]),
      ]),
      holding(
        v.challengeButton.gold(text("挑战", "挑戰", "Fight"), { w: 290, right: 50, y: 10 }),
        v.challenge_redDot.piece("badge", { w: 34, h: 34, right: -10, top: -12 }, [
          v.challengeRedLabel.number("", { size: 20 }),
        ]),
      ),
      v.recoverLabel.caption("", { right: 30, bottom: 16, w: 330, h: 28, size: 19, align: "center" }),
    ]),
  ]),
);

// The raid's lobby puts its facts and the time line into the den through lair's more. The three
// buttons at the foot share one place and one width, and each is held together with its own red
// node. Showing one of them needs the other two hidden, since enterButton is drawn last and would
// cover them.
prefab(`${MULTI}View`, FamilyMultiBossView, (v) => {
  // One capsule with an icon, a name and a value. The caller builds the value, because it belongs
  // to a field of the view. In the width of 216 the name ends at 160 and the value begins at 162,
  // so a longer name has no room to grow.
  const fact = (icon: string, name: number, value: Part, top: number): Part =>
    box({ left: 14, top, w: 216, h: 42, ground: "capsule" }, [
      sprite(`icon/emoji/${icon}`, { w: 36, h: 36, left: 6 }),
      label.label(name, { left: 48, w: 112, h: 28, size: 20 }),
      value,
    ]);
  // Both values take the same options and so line up under each other: 40 wide and 14 from the
  // right edge of a capsule of 216, which puts them at 162 to 202.
  const number = { right: 14, w: 40, size: 24, color: "gold" };
  const wide = { w: 290 };
  // The two capsules start at 16 and 66. Each is 42 high, so the first ends at 58 and 8 stay free
  // before the second. A third would follow at 116.
  return panel({ w: 672, gap: 16, title: text("集体首领", "集體首領", "Family raid"), help: v.tipsBtn.help() }, [
    lair(v, "uiimage/familyMultiBoss/lair", text("奖励", "獎勵", "Rewards"), [
      fact(
        "angry-face-with-horns",
        text("首领等级", "首領等級", "Boss level"),
        v.difficultLabel.number("", number),
        16,
      ),
      fact("raising-hands", text("报名人数", "報名人數", "Registered"), v.peopleLabel.number("", number), 66),
      box({ bottom: 12, w: 440, h: 44, ground: "capsule" }, [
        v.timeLabel.label("", { w: 410, h: 32, size: 23, color: "gold" }),
      ]),
    ]),
    box({ w: INNER, h: 84, ground: "inset" }, [
      label.heading(text("报名奖励", "報名獎勵", "For registering"), { left: 24, w: 240, h: 36 }),
      v.iconSprite("", { w: 56, h: 56, right: 236 }),
      v.countLabel.strong("", { right: 20, w: 206, h: 32, size: 23, align: "left" }),
    ]),
    box({ w: INNER, h: 76 }, [
      holding(v.registerButton.green(text("报名", "報名", "Register"), wide), v.registerRedNode.badge()),
      holding(v.registeredButton.grey(text("已报名", "已報名", "Registered"), wide), v.registeredRedNode.badge()),
      holding(
        v.enterButton.gold(v.enterLabel.label("", { size: 29, w: 240, h: 38, outline: buttonInk.gold }), wide),
        v.enterRedNode.badge(),
      ),
    ]),
  ]);
});

// The single boss's assistants and boxes

const Assistant = prefab(`${SINGLE}AssistItem`, FamilySingleBossAssistItem, (v) =>
  box({ w: ROW, h: 108 }, [
    v.contentNode({ fill: true, ground: "row" }, [
      v.parterFrame.nested(AvatarFramePrefab, { left: 12 }),
      v.nameLabel.rowTitle("", { left: 108, top: 20, w: 200, h: 30 }),
      v.levelLabel.caption("", { left: 108, top: 60, w: 70, h: 26, size: 19 }),
      sprite(SWORDS, { w: 28, h: 28, left: 184, top: 58 }),
      v.fightingLabel.strong("", { left: 216, top: 58, w: 96, h: 28 }),
      v.battleNode({ right: 164, w: 112, h: 36, ground: "tag" }, [
        label.label(text("助战中", "助戰中", "Busy"), { w: 96, h: 26, outline: buttonInk.red }),
      ]),
      v.restNode({ right: 20, w: 130, h: 54 }, stamp(text("休息中", "休息中", "Resting"))),
      v.redNode({ right: 20, w: 130, h: 76, ground: "inset" }, [
        label.caption(text("还可助战", "還可助戰", "Assists left"), { top: 8, w: 116, h: 24, align: "center" }),
        v.numLabel.strong("", { bottom: 6, w: 100, h: 36, size: 28, color: "good", align: "center" }),
      ]),
    ]),
  ]),
);

// The list takes what is left of the fixed height of 900 and repeats Assistant for its rows. In
// such a row restNode and redNode share the right edge and overlap, while battleNode ends 14 to
// the left of them and can stand beside either.
prefab(`${SINGLE}AssistView`, FamilySingleBossAssistView, (v) =>
  panel({ w: 672, h: 900, title: text("请谁助战", "請誰助戰", "Who assists?") }, [
    v.listView({ rows: Assistant, w: INNER, grow: true }),
  ]),
);

/**
 * One card serves both kinds of chest. It holds the title of each kind at the same place, and
 * likewise three buttons for claiming, nothing there and all claimed. Whoever fills the card has
 * to leave one title and one button visible, or the texts lie on top of each other.
 */
const Chest = prefab(`${SINGLE}BoxItem`, FamilySingleBossBoxItem, (v) => {
  // The literal types matter here: without as const, align would widen to string. The great chest
  // spreads these options and adds only its colour.
  const name = { w: 270, h: 34, size: 25, align: "center" } as const;
  // The width comes after the spread so that it replaces any width in small. All three buttons
  // take this one object, so the card doesn't jump when one gives way to another.
  const button = { ...small, w: 180, bottom: 16 };
  return box({ w: 304, h: 312, ground: "row" }, [
    v.advancedNode({ top: 14, w: 270, h: 34 }, [
      label.heading(text("高级宝箱", "高級寶箱", "Great chest"), { ...name, color: "#7A3FC0" }),
    ]),
    v.generalNode({ top: 14, w: 270, h: 34 }, [label.heading(text("普通宝箱", "普通寶箱", "Plain chest"), name)]),
    v.bgSprite("", { w: 147, h: 132, top: 60 }),
    v.tipNode({ right: 28, top: 152, w: 76, h: 36, ground: "capsule" }, [v.countLabel.number("", { w: 60, size: 23 })]),
    v.receivedLabel.caption("", { top: 204, w: 270, h: 28, size: 19, align: "center" }),
    v.receivedButton.gold(TAKE, button),
    v.noButton.grey(text("暂无", "暫無", "None"), button),
    v.limitButton.grey(text("已领满", "已領滿", "All claimed"), button),
  ]);
});

/**
 * A line of the chest log. The label allows 40 for each line of text, so two lines take 80 of the
 * row's 88 and a third would run out of it.
 */
const LogLine = prefab(`${SINGLE}LogItem`, FamilySingleBossLogItem, (v) => {
  const line = v.label("", { left: 18, w: 560, size: 19, lineHeight: 40 });
  // The atlas is set on the finished part, directly on its first component. This relies on the
  // label builder putting the text component at index 0. If another component came first, the
  // atlas would land there without an error, because the assertion only silences the compiler.
  Object.assign(line.components[0]!, { imageAtlas: "uiatlas/atlas_familyBossBox" });
  return box({ w: ROW, h: 88, ground: "row" }, [line]);
});

// Chest is nested twice, once for each field, so a change to the card changes both. Two cards of
// 304 take 608 of the row, and the rest becomes the gap between them. The log below grows into
// what remains of the 960.
prefab(`${SINGLE}BoxView`, FamilySingleBossBoxView, (v) =>
  panel({ w: 672, h: 960, title: CHESTS, help: v.tipsBtn.help() }, [
    row({ w: INNER, h: 312, justify: "between" }, [v.advancedItem.nested(Chest), v.generalItem.nested(Chest)]),
    label.heading(text("今日战果", "今日戰果", "Today's haul"), { w: 600, h: 36, align: "left" }),
    v.listView({ rows: LogLine, w: INNER, grow: true }),
  ]),
);

// The two boards

const board = (v: Builders<typeof bossRankFields>, heading: Part[] = []): Part =>
  panel({ w: 672, h: 1120, title: RANKING }, [
    box({ w: INNER, h: 420 }, [
      box({ fill: true, clip: 14 }, [sprite("ui/rank/hall", { fill: true })]),
      sprite("ui/rank/podium", { w: 260, h: 90, bottom: 70 }),
      v.TopDisplay1({ fill: true }, [
        v.SpineNodeBtn1({ w: 240, h: 230, bottom: 128 }),
        box({ ...POINT, bottom: 128, scale: 0.66 }, [
          v.FoundationSpineNode({ ...POINT, scale: 2 }),
          v.PlayerSpineNode(POINT),
        ]),
        box({ w: 440, h: 76, bottom: 8, ground: "boxNight" }, [
          v.TopAvatarFrame1.nested(AvatarFramePrefab, { left: -14 }),
          v.TopUserName1.label("", { top: 8, w: 290, h: 32, size: 24 }),
          v.TopRankPower1.label("", { bottom: 9, w: 290, h: 26, size: 20, color: "gold" }),
          sprite("uiatlas/atlas_rank/icon_icon1", { right: 10, w: 53, h: 60 }),
        ]),
      ]),
      sprite("uiimage/copy/rim", { fill: -4 }),
      ...heading,
    ]),
    box({ w: INNER, grow: true }, [
      overgrown(v.TableView({ rows: RankItemPrefab, fill: true })),
      pictured(
        "sleeping-face",
        v.emptyLabel.strong(
          text(
            "还没有人动手，首领睡得很香",
            "還沒有人動手，首領睡得很香",
            "Nobody has fought yet. The boss sleeps well.",
          ),
          { ...NOTHING_HERE, y: -10 },
        ),
      ),
    ]),
    box({ w: INNER, h: 96, ground: "boxMoss" }, [
      v.MyRank.label("", { left: 12, w: 84, h: 64, size: 26, wrap: true, lines: "center", align: "center" }),
      v.MyAvatarFrame.nested(AvatarFramePrefab, { left: 100, scale: 0.92 }),
      v.MyUserName.label("", { left: 196, w: 190, h: 30, size: 22 }),
      v.MyRankPower.label("", { right: 32, w: 196, h: 30, size: 20 }),
    ]),
  ]);

// Without a second argument board falls back to an empty heading, so the hall picture has no line
// of text at its top.
prefab(`${SINGLE}RankView`, FamilySingleBossRankView, (v) => board(v));
// The raid's board differs only in this title line. It is the last child of the hall picture's
// box, and therefore lies over the champion and the rim.
prefab(`${MULTI}RankView`, FamilyMultiBossRankView, (v) =>
  board(v, [v.titleLabel.label("", { top: 12, w: 580, h: 30, size: 21 })]),
);

// Results and rewards

const result = (parts: Part[]): Part => {
  const title = text("恭喜获得", "恭喜獲得", "Rewards");
  // The padding runs left, top, right, bottom. The window has no fixed height, so it follows its
  // parts: the two callers pass lists of different heights and need no size of their own.
  const window = panel({ w: 620, gap: 16, padding: [24, 64, 24, 34], title }, parts);
  // Behind the board, the rays stay off its texts.
  window.children.unshift(
    sprite("ui/rays", { w: 560, h: 560, top: -320 }),
    sprite("icon/gift", { w: 96, h: 96, top: -114 }),
  );
  // By now the rays and the gift are the first two children, rays rearmost. The gift is 96 high
  // and starts 114 above the window, so it ends 18 above the edge. The rays reach from 320 above
  // the edge to 240 below it.
  return window;
};
/**
 * Reward grid for both result windows, which add only the height. The side padding of 89 leaves
 * 342 of the 520, and two gaps of 24 leave 294, or 98 for each of three columns. A change to one
 * of these numbers moves the centring of the grid.
 */
const items = { rows: PropItem2Prefab, columns: 3, w: 520, gap: 24, padding: [89, 16, 89, 16] } as const;

// Shows the damage of this fight beside the best one, then the rewards. Two figures of 252 fill
// 504 of the 520, so 16 stay between them.
prefab("uiprefab/CopyFamilySingleBossRewardView", CopyFamilySingleBossRewardView, (v) => {
  // The caller hands in the finished value, as with the raid's facts. The name covers 14 to 42
  // from the top and the value 46 to 90, so neither can get much taller in a box of 104.
  const figure = (name: number, value: Part): Part =>
    box({ w: 252, h: 104, ground: "boxNight" }, [label.night(name, { top: 14, w: 220, h: 28 }), value]);
  const number = { bottom: 14, w: 220, h: 44, size: 36 };
  return result([
    row({ w: 520, h: 104, justify: "between" }, [
      figure(text("本次伤害", "本次傷害", "This fight"), v.curValueLabel.number("", { ...number, color: "gold" })),
      figure(text("最高伤害", "最高傷害", "Your best"), v.historyValueLabel.number("", number)),
    ]),
    v.rewardsScrollView({ ...items, h: 136 }),
  ]);
});

// Same frame as the lone hunt's result, with two lines of text above the grid. At 256 the grid has
// 224 inside its padding of 16 above and below, where the other has 104, which gives space for a
// second row.
prefab(`${MULTI}ResultView`, FamilyMultiBossResultView, (v) =>
  result([
    v.nameLabel.heading("", { w: 520, h: 40, size: 30, align: "center" }),
    v.rewardLabel.text("", { w: 520, h: 30, color: "good", align: "center" }),
    v.listView({ ...items, h: 256 }),
  ]),
);

// This window uses no builder of its view. Its contents come from the tables while the prefab is
// being built, so they are the same whenever it opens.
prefab(`${MULTI}RewardView`, FamilyMultiBossRewardView, () => {
  // Row 1 alone supplies the kinds of reward for all four lines. Only item ids are taken from it,
  // and no amounts are shown.
  const { baseReward, battleReward, damageReward, killReward } = rowOf("FamilyMultiBoss", 1);
  // Rewards are set from the right edge inwards: offsets 16, 104 and so on, each box 80 wide with
  // 8 between. The texts end at 360 of 572, which leaves 212. Two boxes reach 184 and fit, a third
  // would reach 272 and cover the texts. An empty list just leaves the right side bare.
  const line = (name: number, how: number, reward: typeof baseReward): Part =>
    box({ w: 572, h: 104, ground: "row" }, [
      label.rowTitle(name, { left: 20, top: 18, w: 340, h: 32, size: 24 }),
      label.caption(how, { left: 20, top: 58, w: 340, h: 28, size: 19 }),
      ...reward.map(({ itemId }, index) =>
        box({ right: 16 + 88 * index, w: 80, h: 80, ground: "inset" }, [
          sprite(rowOf("GeneralItem", itemId).icon, { w: 58, h: 58 }),
        ]),
      ),
    ]);
  const window = panel({ w: 620, title: text("奖励预览", "獎勵預覽", "Rewards") }, [
    line(900005659, text("报了名就有", "報了名就有", "Just for putting your name down"), baseReward),
    line(900005660, text("和首领打上一场", "和首領打上一場", "For having a go at the boss"), battleReward),
    line(
      text("伤害奖励", "傷害獎勵", "Ranked"),
      text("登上伤害排行", "登上傷害排行", "For a place on the damage board"),
      damageReward,
    ),
    line(
      900005662,
      text("全族合力打空它的血条", "全族合力打空牠的血條", "When the family empties its health"),
      killReward,
    ),
    label.caption(text("首领等级越高，奖励越多", "首領等級越高，獎勵越多", "The higher the boss, the more there is"), {
      w: 560,
      h: 28,
      size: 19,
      align: "center",
    }),
  ]);
  return window;
});

// The multi boss's lobby on the copy screen

prefab("uiprefab/copyBattleItem/CopyBattlePlayerItem", CopyBattlePlayerItem, (v) =>
  box(POINT, [v.membersNode(POINT), v.playerNode(POINT, [v.jiantouNode({ w: 64, h: 56 }, [heroMarker()])])]),
);

// The root is a mere POINT, while rockerNode spans 720 by 1680, the same size and options as
// rockerParent in the family's grounds. withJoystick adds to that node, so both screens get the
// same joystick.
prefab("uiprefab/copyBattleItem/CopyBattleRockerItem", CopyBattleRockerItem, (v) =>
  box(POINT, [withJoystick(v.rockerNode({ w: 720, h: 1680, solid: true }))]),
);
