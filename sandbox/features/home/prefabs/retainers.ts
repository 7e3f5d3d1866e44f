/*
 * Builds the retainer screens from the shared vocabulary of parts: the yard, the battle records
 * with their row, the earnings window, and three skeleton effects. Each call to prefab ties a path
 * to a view class and a builder. The builder receives v, whose entries stand for the fields of
 * that class, and using an entry places the field in the layout, so the names used here must match
 * the view classes. Empty labels and parts marked hidden are only starting states.
 */
import { HomeSlaveRecordItem, HomeSlaveRecordView } from "../../../../src/features/home/slave/HomeSlaveRecordWindow.ts";
import { HomeSlaveRewardView } from "../../../../src/features/home/slave/HomeSlaveRewardWindow.ts";
import { HomeSlaveView } from "../../../../src/features/home/slave/HomeSlaveWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { barFace } from "../../../prefabs/common/bottomBar.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { overgrown, underFirstRow } from "../../../prefabs/common/sparse.ts";
import {
  box,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  skeleton,
  sprite,
  tabs,
} from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { NO_EVENTS, ROW } from "./pieces.ts";
import { power } from "./retainerLists.ts";

/**
 * Shared by the bottom bar, its exit button and its tabs, so that all three stay equally high.
 */
const BAR = 117;
/**
 * Three tabs of 200 and the exit button of 120 fill the 720 of the bar exactly. A fourth tab would
 * need narrower ones.
 */
const TAB = { w: 200, h: BAR };
/**
 * Three of these with two gaps of 44 take 484, which fits the 520 of the prank row.
 */
const ROUND = { w: 132, h: 136 };

// The 0 in the name is literal, so this numbering works for single digits only. Kind 2 registers
// effect/ui_eff_HomeSlave_02_1 and draws the skeleton effect/retainers/2. The views have no named
// parts, hence the empty object.
for (const kind of [1, 2, 3]) {
  const name = `ui_eff_HomeSlave_0${kind}_1`;
  prefab(`effect/${name}`, viewOf(name, {}), () => skeleton(`effect/retainers/${kind}`));
}

const onBar = (picture: string, words: number): Part[] => barFace(`icon/emoji/${picture}`, words, 170);

/**
 * Laid out for the height of ROUND. The picture ends 90 from the top and the capsule begins at 136
 * - 38 = 98, so the words cover the ring's lower edge but not the picture.
 */
const prank = (picture: string, words: number): Part[] => [
  piece("functionRing", { top: 0, w: 112, h: 112 }),
  sprite(`icon/emoji/${picture}`, { top: 20, w: 70, h: 70 }),
  box({ bottom: 0, w: 120, h: 38, ground: "capsuleWood" }, [label.label(words, { size: 22, w: 100, h: 28 })]),
];

/**
 * The picture points up, so a quarter turn of 90 makes the left arrow and -90 the right one.
 */
const arrow = (angle: number): Part[] => [
  piece("functionRing", { w: 80, h: 80 }),
  piece("arrowUp", { w: 44, h: 48, angle }),
];

// The name plate, both arrows, the emotion, the arrest button and the prank row all start hidden.
// The arrest button and the prank row lie on nearly the same strip, at -340 and -410, so showing
// both at once would make them overlap.
prefab("uiprefab/HomeSlaveView", HomeSlaveView, (v) =>
  screen({}, [
    box({ fill: true, solid: true }),
    sprite("uiimage/homeSlave/yard", { w: 720, h: 1680 }),
    v.employBtn({ top: 28, left: 16, w: 340, h: 92, ground: "capsuleWood" }, [
      sprite("icon/emoji/crown", { left: 22, y: 2, w: 60, h: 60 }),
      label.label(text("我的雇主", "我的雇主", "My employer"), {
        left: 96,
        top: 14,
        w: 210,
        h: 26,
        size: 19,
        color: "gold",
        align: "left",
      }),
      v.employerNameLabel.label("", { left: 96, bottom: 16, w: 216, h: 34, size: 26, align: "left" }),
    ]),
    v.playerBg({ ...POINT, y: -146, scale: 1.1 }),
    box({ y: 350, w: 300, h: 60, ground: "capsuleWood" }, [
      v.slaveRemarkLabel.label("", { w: 256, h: 38, size: 28, color: "gold" }),
    ]),
    v.slaveNameBg({ y: -262, w: 320, h: 52, ground: "capsule", hidden: true }, [
      v.slaveNameLabel.label("", { x: -18, w: 230, h: 34, size: 25 }),
      v.editBtn({ right: -8, w: 64, h: 64 }, [
        piece("functionRing", { w: 60, h: 60 }),
        sprite("icon/emoji/pencil", { w: 34, h: 34 }),
      ]),
    ]),
    v.leftArrowBtn({ x: -290, y: -30, w: 88, h: 88, hidden: true }, arrow(90)),
    v.rightArrowBtn({ x: 290, y: -30, w: 88, h: 88, hidden: true }, arrow(-90)),
    v.tickleEffBg({ ...POINT, x: 80, y: 30 }),
    v.throwEffBg({ ...POINT, y: 90 }),
    v.hitEffBg({ ...POINT, y: 190 }),
    v.emoSprite("", { x: 190, y: 230, w: 132, h: 136, hidden: true }),
    v.goArrestBtn.gold(text("去抓捕", "去抓捕", "Find one"), { y: -340, hidden: true }),
    v.animBtnLayout.row({ y: -410, w: 520, h: 136, gap: 44, hidden: true }, [
      v.tickleBtn(ROUND, prank("feather", text("挠痒痒", "撓癢癢", "Tickle"))),
      v.throwBtn(ROUND, prank("tomato", text("扔番茄", "扔番茄", "Throw"))),
      v.hitBtn(ROUND, prank("hammer", text("敲一下", "敲一下", "Bonk"))),
    ]),
    box({ w: 720, h: BAR, bottom: 0, ground: "navigationBar", solid: true }, [
      v.exitBtn({ w: 120, h: BAR, left: 0 }, [piece("exit")]),
      row({ right: 0, h: BAR, gap: 0 }, [
        v.battleRecordBtn(TAB, onBar("scroll", text("战斗记录", "戰鬥記錄", "Records"))),
        v.rewardBtn(TAB, [
          ...onBar("money-bag", text("随从收益", "隨從收益", "Earnings")),
          v.rewardRedDot.badge({ top: 12, right: 52 }),
        ]),
        v.slaveMgrBtn(TAB, onBar("clipboard", text("随从管理", "隨從管理", "Retainers"))),
      ]),
    ]),
  ]),
);

/**
 * Kept in a constant because the record list below takes it as the prefab of its rows.
 */
const RecordRow = prefab("uiprefab/HomeSlaveRecordItem", HomeSlaveRecordItem, (v) => {
  // Builds both halves of a row from one layout. The field names are put together from who, so the
  // view needs each of them twice, as in selfBg and enemyBg, spelled exactly as in these keys.
  const side = (who: "self" | "enemy", x: number): Part =>
    box({ x, y: -12, w: 260, h: 100 }, [
      v[`${who}Bg`].nested(AvatarFramePrefab, { left: 4 }),
      v[`${who}Win`]({ left: -10, bottom: -6, w: 48, h: 48 }, [sprite("icon/emoji/trophy", { w: 48, h: 48 })]),
      v[`${who}NameLabel`].rowTitle("", { left: 98, top: 18, w: 156, h: 30 }),
      power(v[`${who}FigthPowerLabel`].strong, { left: 96, bottom: 16 }),
    ]);
  return box({ w: ROW, h: 150, ground: "row" }, [
    v.timeLabel.caption("", { top: 12, w: 240, h: 24, align: "center" }),
    side("self", -152),
    label.number("VS", { x: -6, y: -12, size: 28, color: "gold" }),
    side("enemy", 160),
  ]);
});

// The list is 20 wider than its rows, which leaves some room beside them.
prefab("uiprefab/HomeSlaveRecordView", HomeSlaveRecordView, (v) =>
  panel({ w: 672, h: 940, title: text("战斗记录", "戰鬥記錄", "Records") }, [
    overgrown(underFirstRow(NO_EVENTS, v.listView({ rows: RecordRow, w: ROW + 20, grow: true }))),
  ]),
);

prefab("uiprefab/HomeSlaveRewardView", HomeSlaveRewardView, (v) => {
  // The common width of everything inside the panel. Two wage boxes of 272 and the gap of 12
  // between them add up to it, so these numbers have to change together.
  const INNER = 556;
  // The kind picks the fields, such as coinAccumLabel and coinSpeedLabel; the picture is passed
  // separately because it doesn't follow from the kind.
  const wage = (kind: "coin" | "box", picture: string): Part =>
    box({ w: 272, h: 112, ground: "boxNight" }, [
      sprite(picture, { left: 16, w: 72, h: 72 }),
      v[`${kind}AccumLabel`].number("0", { left: 100, top: 18, w: 156, h: 42, size: 34, color: "gold", align: "left" }),
      v[`${kind}SpeedLabel`].night("", { left: 100, bottom: 20, w: 156, h: 28, align: "left" }),
    ]);
  const online = v.onlineToggle.tab(text("在线收益", "線上收益", "Online"), { checked: true });
  const offline = v.offlineToggle.tab(text("离线收益", "離線收益", "Offline"));
  // The red dots become children of the tabs themselves, so each keeps its place on its own tab.
  // They are added before the tabs are put into the strip.
  online.children.push(v.onlineToggle_RedDot.badge());
  offline.children.push(v.offlineToggle_RedDot.badge());
  return screen({ behind: v.maskBg.sign("dim") }, [
    panel({ w: 612, gap: 16, title: text("随从收益", "隨從收益", "Earnings"), help: v.tipsBtn.help() }, [
      tabs([online, offline], { w: INNER }),
      row({ w: INNER, h: 112, gap: 12 }, [wage("coin", "uiimage/item/coin"), wage("box", "uiimage/item/food")]),
      label.heading(text("顺手捡到的", "順手撿到的", "Found on the way"), { w: INNER, h: 34 }),
      v.listView({ rows: PropItem2Prefab, columns: 5, w: INNER, h: 126 }),
      row({ w: INNER, h: 34, gap: 4, live: true }, [
        v.timeDescLabel.text("", { size: 22 }),
        v.timeLabel.rowTitle("", { color: "good" }),
      ]),
      v.receiveBtn.gold(text("领取", "領取", "Claim")),
    ]),
  ]);
});
