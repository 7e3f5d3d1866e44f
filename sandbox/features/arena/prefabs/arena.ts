/*
 * Builds the layouts of the arena: the frame with its tabs, the page with the standings, and the
 * windows for opponents, records and rewards. Each prefab call ties a path and a view class to a
 * function, which gets builders for the fields of that class and returns a tree of parts. What is
 * built through v belongs to a field of the view, while plain boxes, labels and sprites are fixed
 * decoration. Row prefabs kept in a constant are handed to a list as its rows; the opponent row is
 * registered by its path alone. Hidden parts and containers without children wait for code at run
 * time.
 */
import { ArenaView } from "../../../../src/features/arena/ArenaWindow.ts";
import { ArenaItem } from "../../../../src/features/arena/arena/ArenaItem.ts";
import { ArenaMatchItem } from "../../../../src/features/arena/arena/ArenaMatchItem.ts";
import { ArenaMatchView } from "../../../../src/features/arena/arena/ArenaMatchWindow.ts";
import { ArenaPageView } from "../../../../src/features/arena/arena/ArenaPageWindow.ts";
import { ArenaRecordItem, ArenaRecordView } from "../../../../src/features/arena/arena/ArenaRecordWindow.ts";
import { ArenaRewardItem, ArenaRewardView } from "../../../../src/features/arena/arena/ArenaRewardWindow.ts";
import { medalPath } from "../../../../src/game/common/ranks/RankItem.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { barMark } from "../../../prefabs/common/bottomBar.ts";
import { overgrown, underFirstRow } from "../../../prefabs/common/sparse.ts";
import {
  box,
  column,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  tabs,
} from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { SAND } from "../assets/banners.ts";
import { BANNER, CHALLENGE, DOORWAY, doorway, ground, PANEL, SWORDS, signed, TAB_BAR, TROPHY } from "./pieces.ts";

/** Three medals, and the plain number for all further places. */
const places = (number: Part): Part[] => [
  ...[1, 2, 3].map((rank) => sprite(medalPath(rank) || "", { w: 60, h: 68, hidden: true })),
  box({ w: 80, h: 68 }, [number]),
];

// The frame around the pages. The close button takes the first 120 units of the bottom bar and two
// tabs of 300 take the rest: 120 + 2 * 300 = 720, the width of the bar. A third tab or a wider one
// would run off its end.
prefab("uiprefab/ArenaView", ArenaView, (v) => {
  // Builds one tab. The red dot comes in ready made because it is a field of the view with its own
  // name, while the groove, mark and face are the same for both tabs.
  const tab = (toggle: typeof v.arenaToggle, dot: Part, picture: string, name: number): Part => {
    // Kept in a constant because the same part is needed twice below: as a child, so that it is
    // drawn, and as the mark that belongs to the toggle. Two separate calls would give the toggle
    // a mark that isn't in its tree.
    const mark = barMark(-8);
    const face = row({ gap: 10 }, [sprite(picture, { w: 60, h: 60 }), label.label(name, { size: 28 })]);
    // Children are listed from back to front, so the mark lies behind picture and name, and the
    // dot comes last to stay visible over all of them.
    return toggle.marked({ w: 300, h: TAB_BAR }, [piece("navigationGroove", { left: -2 }), mark, face, dot], mark);
  };
  const corner = { right: 20, top: 16 };
  const bar = row({ left: 120, h: TAB_BAR, gap: 0 }, [
    tab(v.arenaToggle, v.RedNode_tab1.badge(corner), SWORDS, text("竞技场", "競技場", "Arena")),
    tab(v.ladderToggle, v.RedNode_tab2.badge(corner), "icon/emoji/ladder", text("天梯", "天梯", "Ladder")),
  ]);
  // The group goes on the row because that is the common parent of both toggles; it is what makes
  // them exclude each other. A toggle placed outside this row would not take part.
  bar.components.push(component("ToggleGroup"));
  // The wood comes first so that the banner and the bar lie on it. Pages use the room between
  // these two: PANEL starts 4 units below the banner, at 254, and ends 12 above the bar, at 124
  // from the bottom.
  return screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    v.bgSprite("uiimage/ladderArena/banner_arena", { w: 720, h: BANNER, top: 0 }),
    box({ w: 720, h: TAB_BAR, bottom: 0, ground: "navigationBar", solid: true }, [
      v.closeBtn({ w: 120, h: TAB_BAR, left: 0 }, [piece("exit")]),
      bar,
    ]),
  ]);
});

/**
 * Size of a row in the standings. The player's own row uses the same box inside a ground of 652,
 * which leaves 14 units on either side, so that its columns can line up with those of the list
 * above.
 */
const ROW = { w: 624, h: 100 };
/**
 * Places shared by the list's rows and the player's own row; change them here and both stay in
 * line. The const assertion keeps values such as "left" as literal types instead of plain strings.
 */
const standing = {
  head: { left: 96, scale: 0.92 },
  name: { left: 190, top: 16, w: 290, h: 32, align: "left" },
  level: { left: 190, bottom: 18, w: 80, h: 28, align: "left" },
  power: { w: 130, h: 28, align: "left" },
  points: { w: 84, h: 36, size: 28, align: "left" },
} as const;
/**
 * Both groups are an icon of 30, a gap of 6 and the number. Power therefore runs from 280 to 280 +
 * 36 + 130 = 446, and points start at 624 - 12 - 120 = 492, just right of the name, which ends at
 * 480.
 */
const powerAndPoints = (power: Part, points: Part): Part[] => [
  signed(SWORDS, power, { left: 280, bottom: 17 }),
  signed(TROPHY, points, { right: 12 }),
];

/**
 * A row of the standings. The rank node holds three hidden medals and then the box with the
 * number, in that order, so the medal for rank n is child n - 1 and the number is child 3.
 */
const TopRow = prefab("uiprefab/ArenaItem", ArenaItem, (v) =>
  box({ ...ROW, ground: "row" }, [
    v.rankNode(
      { w: 80, h: 68, left: 10 },
      places(v.rankLabel.rowTitle("", { w: 76, h: 44, size: 30, align: "center" })),
    ),
    v.head.nested(AvatarFramePrefab, standing.head),
    v.nameLabel.rowTitle("", standing.name),
    v.levelLabel.caption("", standing.level),
    ...powerAndPoints(v.figthPowerLabel.text("", standing.power), v.pointsLabel.rowTitle("", standing.points)),
  ]),
);

// The standings page. The own row repeats the list row with one difference: its rank is a wrapping
// label without medals. The tag with the number of challenges is a sibling of the challenge
// button, listed after it, so it lies over the button's corner and sticks out 8 units to the
// right.
prefab("uiprefab/ArenaPageView", ArenaPageView, (v) =>
  screen({}, [
    ground(SAND),
    row({ left: 12, top: 110, gap: 0, live: true }, [
      v.fundBtn(DOORWAY, [
        ...doorway("icon/emoji/money-bag", text("基金", "基金", "Fund")),
        v.RedNode_fund.badge({ right: 12, top: 0 }),
      ]),
    ]),
    panel({ ...PANEL, title: 900003211, help: v.tipBtn.help() }, [
      v.timeLabel.strong("", { w: 600, h: 30 }),
      v.listView({ rows: TopRow, w: 652, grow: true }),
      box({ ...ROW, w: 652, ground: "inset" }, [
        box(ROW, [
          v.rankLabel.rowTitle("", { left: 8, w: 84, h: 60, size: 26, align: "center", wrap: true, lines: "center" }),
          v.head.nested(AvatarFramePrefab, standing.head),
          v.nameLabel.rowTitle("", standing.name),
          v.levelLabel.caption("", standing.level),
          ...powerAndPoints(v.figthPowerLabel.text("", standing.power), v.pointsLabel.rowTitle("", standing.points)),
        ]),
      ]),
      row({ gap: 44 }, [
        v.recordBtn(DOORWAY, doorway("icon/emoji/scroll", text("记录", "記錄", "Records"))),
        box({ w: 280, h: 90 }, [
          v.sureBtn.gold(CHALLENGE, { w: 280 }),
          v.RedNode_sure({ w: 48, h: 30, right: -8, top: -2, ground: "tag" }, [
            v.challengeNumLabel.number("", { w: 42, h: 26, size: 20 }),
          ]),
        ]),
        v.rewardBtn(DOORWAY, doorway("icon/emoji/wrapped-gift", text("奖励", "獎勵", "Rewards"))),
      ]),
    ]),
  ]),
);

// Opponents

prefab("uiprefab/ArenaMatchItem", ArenaMatchItem, (v) =>
  box({ w: 596, h: 116, ground: "row" }, [
    v.head.nested(AvatarFramePrefab, { left: 16 }),
    v.nameLabel.rowTitle("", { left: 114, top: 20, w: 300, h: 32, align: "left" }),
    signed(SWORDS, v.figthPowerLabel.number("", { w: 110, h: 34, size: 26, align: "left" }), { left: 114, bottom: 22 }),
    signed(TROPHY, v.scoreLabel.text("", { w: 90, h: 30, align: "left" }), { left: 274, bottom: 22 }),
    v.enterBtn.gold(CHALLENGE, { size: "small", w: 156, right: 16 }),
  ]),
);

// The choice of opponents. The column has no children here and gets no row prefab, so the rows
// have to be added at run time. Its height fits exactly four of them: 4 * 116 + 3 * 10 = 494. A
// fifth would need 620 and leave the ground of 516. The panel has no height of its own, unlike
// those for records and rewards.
prefab("uiprefab/ArenaMatchView", ArenaMatchView, (v) =>
  panel({ w: 672, title: text("选择对手", "選擇對手", "Opponents") }, [
    box({ w: 616, h: 52 }, [
      signed(SWORDS, v.fightPowerLabel.rowTitle("", { w: 200, h: 34, align: "left" }), { left: 8 }),
      v.propertyBtn({ w: 170, h: 48, right: 8 }, [
        piece("inset", { fill: true }),
        sprite("uiimage/item/ticket", { w: 48, h: 48, left: 0 }),
        v.currencyLabel.rowTitle("", { w: 76, h: 32, x: 4, align: "center" }),
        piece("plusSmall", { right: 2 }),
      ]),
    ]),
    box({ w: 624, h: 516, ground: "list" }, [
      v.itemContent.column({ w: 596, h: 494, gap: 10, justify: "start", live: true }, []),
    ]),
    label.caption(
      text(
        "无论输赢都有奖励，赢了还能加积分",
        "無論輸贏都有獎勵，贏了還能加積分",
        "Every fight is rewarded; a win brings points too",
      ),
      { w: 600 },
    ),
    v.sureButton.green(v.sureButtonLabel.label(text("刷新", "刷新", "Refresh"), { w: 190, h: 40, size: 30 }), {
      w: 250,
    }),
  ]),
);

// Records

const RecordRow = prefab("uiprefab/ArenaRecordItem", ArenaRecordItem, (v) =>
  box({ w: 596, h: 104, ground: "row" }, [
    v.head.nested(AvatarFramePrefab, { left: 14, scale: 0.92 }),
    v.nameLabel.rowTitle("", { left: 110, top: 18, w: 320, h: 32, align: "left" }),
    v.timeLabel.caption("", { left: 110, bottom: 18, w: 320, h: 28, align: "left" }),
    signed(TROPHY, v.scoreLabel.rowTitle("", { w: 76, h: 36, size: 28, align: "left" }), { right: 16 }),
    // No fight can be shared or watched again.
    v.shareBtn({ w: 52, h: 52, hidden: true }, []),
    v.playBack({ w: 52, h: 52, hidden: true }, []),
  ]),
);

/**
 * text returns a number that stands for the row with the three languages, not the words
 * themselves, so it can go wherever a title or label takes such a number.
 */
const NO_BOUT = text("还没有打过", "還沒有打過", "No battles yet");

// The list is wrapped twice: underFirstRow ties the notice to it, and overgrown then takes that
// result. The list grows into what the fixed height of 940 leaves below the picture.
prefab("uiprefab/ArenaRecordView", ArenaRecordView, (v) =>
  panel({ w: 672, h: 940, title: text("挑战记录", "挑戰記錄", "Battle records") }, [
    sprite("uiimage/ladderArena/records", { w: 624, h: 130 }, [
      label.label(text("输赢都记在这里", "輸贏都記在這裡", "All wins and losses"), { left: 26, w: 420, size: 28 }),
    ]),
    overgrown(underFirstRow(NO_BOUT, v.listView({ rows: RecordRow, w: 624, grow: true }))),
  ]),
);

// Rewards

const BandRow = prefab("uiprefab/ArenaRewardItem", ArenaRewardItem, (v) =>
  box({ w: 596, h: 104, ground: "row" }, [
    v.rankNode(
      { w: 140, h: 68, left: 12 },
      places(v.rankLabel.rowTitle("", { w: 136, h: 40, size: 26, align: "center" })),
    ),
    v.appellationSprite("", { w: 130, h: 52, left: 156, hidden: true }),
    v.propItemLayout.row({ w: 340, h: 100, x: 150, gap: 10, scale: 0.8, live: true }, []),
  ]),
);

// The rewards by rank, with the player's own share in the inset above the list. In the band rows
// the strip of prizes is 340 wide but scaled by 0.8 to 272. Centred 150 right of the middle, it
// covers 312 to 584 of the row's 596, clear of the title picture, which ends at 286. Without the
// scale it would pass the right edge.
prefab("uiprefab/ArenaRewardView", ArenaRewardView, (v) =>
  panel({ w: 672, h: 1040, title: text("排名奖励", "排名獎勵", "Rank rewards") }, [
    tabs(
      [
        v.dayToggle.tab(text("每日", "每日", "Daily"), { w: 303 }),
        v.weekToggle.tab(text("每周", "每週", "Weekly"), { w: 303 }),
      ],
      {
        w: 624,
      },
    ),
    column({ w: 624, h: 206, gap: 6, ground: "inset" }, [
      v.currRankLabel.heading("", { w: 560, h: 36 }),
      v.tipRichText("", { w: 560, h: 30, align: "center" }),
      v.currRewardContent.row({ w: 560, h: 104, gap: 14, live: true }, []),
    ]),
    v.listView({ rows: BandRow, w: 624, grow: true }),
    v.timeLabel.strong("", { w: 600, h: 30 }),
  ]),
);
