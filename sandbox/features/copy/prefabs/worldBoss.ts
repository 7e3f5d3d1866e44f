/*
 * Lays out the windows of the world boss: the main screen, the ranking, the rewards by rank, the
 * gifts for damage and the result of a fight. The main screen has the buttons that lead on to the
 * others, and the windows share their titles with those buttons through constants, so a renamed
 * one changes in both places. Lists name the prefab that draws their rows, so the rank band is
 * built before the window that uses it. Figures, names and amounts are left empty for the view
 * classes.
 */
import { CopyMultiBossGiftView } from "../../../../src/features/copy/worldBoss/CopyMultiBossGiftWindow.ts";
import { CopyMultiBossRankView } from "../../../../src/features/copy/worldBoss/CopyMultiBossRankWindow.ts";
import { CopyMultiBossResultView } from "../../../../src/features/copy/worldBoss/CopyMultiBossResultWindow.ts";
import {
  CopyMultiBossRewardView,
  RankBandItem,
} from "../../../../src/features/copy/worldBoss/CopyMultiBossRewardWindow.ts";
import { CopyMultiBossView, StageMarker } from "../../../../src/features/copy/worldBoss/CopyMultiBossWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { RankItemPrefab } from "../../../prefabs/common/ranks.ts";
import {
  box,
  button,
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
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { modes } from "../../../tables/world/battle/fieldLevels.ts";
import { PassiveSkillItemPrefab } from "../../battle/prefabs/panels.ts";

const FOLDER = "uiprefab/copyMultiBoss";
const RANKING = text("伤害排行", "傷害排行", "Ranking");
const RANK_REWARDS = text("排名奖励", "排名獎勵", "Rank rewards");
const STAGE_GIFTS = text("阶段礼物", "階段禮物", "Damage gifts");
/**
 * Also used by the reward screen of the guard copy, so new words here change that screen too.
 */
export const TAP_TO_GO_ON = text("点击空白处继续", "點擊空白處繼續", "Tap anywhere to go on");
/**
 * What the lists of prizes have in common. Each use spreads it first and then adds its own width
 * and place.
 */
const items = { rows: PropItem2Prefab, horizontal: true, h: 120 };

// Its height of 104 is that of the node on the main screen that holds the markers.
prefab(`${FOLDER}/StageMarker`, StageMarker, (v) =>
  button({ w: 84, h: 104 }, [
    sprite("icon/emoji/wrapped-gift", { w: 56, h: 56, y: 6 }),
    v.damageLabel.strong("", { w: 84, bottom: 0, size: 19 }),
  ]),
);

// The sections are stacked by hand: 620 to 724, 740 to 946 and 962 to 1128, with gaps of 16
// between them. The bar at the bottom is 130 high, so a screen lower than 1258 would have it cover
// the last section. The progress bar and the gift node share the width 570 and the x of -16, so a
// marker placed by its share of the width stands at the same share of the bar. The button over the
// boss comes after the figures and fills their node, so a tap on any part of them reaches it.
prefab(`${FOLDER}/CopyMultiBossView`, CopyMultiBossView, (v) =>
  screen({}, [
    box({ fill: true, ground: "parchment", solid: true }),
    box({ w: 720, h: 600, top: 0 }, [
      sprite("uiimage/copy/lair", { fill: true }),
      piece("tabRail", { left: -8, right: -8, bottom: -4 }),
      titlePlate(text(...modes.worldBoss.name), { top: 18 }),
      v.tipsBtn.help({ right: 14, top: 24 }),
      box({ left: 20, top: 120, w: 250, h: 96, ground: "boxNight" }, [
        v.skillNode.nested(PassiveSkillItemPrefab, { left: 12 }),
        label.label(text("今日状态", "今日狀態", "Today's mood"), { left: 96, w: 140, size: 21 }),
      ]),
      v.SpineNode({ left: 30, bottom: 70, w: 240, h: 250 }, [
        box({ ...POINT, bottom: 40, scale: 0.62 }, [
          v.FoundationSpineNode({ ...POINT, scale: 2 }),
          v.PlayerSpineNode(POINT),
        ]),
        v.SpineNodeBtn({ fill: true }),
      ]),
      v.playerNameLabel.label("", { left: 16, bottom: 30, w: 270, size: 23, color: "gold" }),
    ]),
    box({ w: 672, h: 104, top: 620, ground: "boxMoss" }, [
      v.Rank.label("", { left: 14, w: 124, size: 24, align: "center" }),
      v.avatarFrame.nested(AvatarFramePrefab, { left: 146, scale: 0.92 }),
      v.PlayerNameLabel.label("", { left: 244, top: 20, w: 190, h: 32, size: 23, align: "left" }),
      v.LevelLabel.label("", { left: 244, bottom: 20, w: 190, h: 28, size: 20, align: "left", color: "gold" }),
      v.hurtValueLabel.label("", { right: 22, w: 210, size: 23 }),
    ]),
    box({ w: 672, h: 206, top: 740, ground: "row" }, [
      label.rowTitle(STAGE_GIFTS, { left: 24, top: 18 }),
      v.boxBtn.help({ right: 10, top: 6 }),
      v.progressBar.experience({ w: 570, h: 24, x: -16, y: -20 }),
      v.giftContentNode({ w: 570, h: 104, x: -16, y: -26 }),
    ]),
    box({ w: 672, h: 166, top: 962, ground: "row" }, [
      label.strong(text("每日首战奖励", "每日首戰獎勵", "For the day's first fight"), {
        left: 24,
        w: 230,
        wrap: true,
        size: 24,
      }),
      v.firstRewardListView({ ...items, right: 16, w: 340 }),
    ]),
    box({ w: 720, h: 130, bottom: 0, ground: "navigationBar", solid: true }, [
      v.closeBtn({ w: 96, h: 130, left: 0 }, [piece("exit")]),
      v.challengeButton.gold(text("挑战", "挑戰", "Challenge"), { w: 260 }),
      v.challenge_redDot({ w: 44, h: 34, x: 122, y: 34, ground: "tag" }, [
        v.challengeRedLabel.number("", { size: 21 }),
      ]),
      v.rankBtn({ w: 130, h: 130, right: 10 }, [
        sprite("icon/emoji/trophy", { w: 58, h: 58, top: 20 }),
        label.label(RANKING, { size: 22, w: 120, h: 30, bottom: 18 }),
      ]),
    ]),
  ]),
);

// The hall picture is 450 high in a box of 330 that clips it, and it stands on the bottom edge, so
// its upper 120 are cut off. The list ends at 406 + 466 = 872, just above the player's own row at
// 882. That row stands outside the list, so it stays in sight while the list scrolls.
prefab(`${FOLDER}/CopyMultiBossRankView`, CopyMultiBossRankView, (v) =>
  panel({ w: 680, h: 1100, title: RANKING }, [
    v.TopDisplay1({ top: 64, w: 624, h: 330, clip: 16 }, [
      sprite("ui/rank/hall", { w: 624, h: 450, bottom: 0 }),
      sprite("ui/rank/podium", { w: 208, h: 72, bottom: 70 }),
      box({ ...POINT, bottom: 116, scale: 0.52 }, [
        v.FoundationSpineNode({ ...POINT, scale: 2 }),
        v.PlayerSpineNode(POINT),
      ]),
      v.SpineNodeBtn1({ w: 200, h: 200, bottom: 110 }),
      box({ w: 420, h: 72, bottom: 8, ground: "boxNight" }, [
        v.TopAvatarFrame1.nested(AvatarFramePrefab, { left: -14 }),
        v.TopUserName1.label("", { top: 6, w: 270, h: 32, size: 24 }),
        v.TopRankPower1.label("", { bottom: 8, w: 270, h: 26, size: 20, color: "gold" }),
      ]),
    ]),
    v.TableView({ rows: RankItemPrefab, w: 624, top: 406, h: 466 }),
    v.MyRankNode({ top: 882, w: 624, h: 96, ground: "boxMoss" }, [
      v.MyRank.label("", { left: 14, w: 96, h: 64, size: 26, wrap: true, lines: "center", align: "center" }),
      v.MyAvatarFrame.nested(AvatarFramePrefab, { left: 118, scale: 0.92 }),
      v.MyUserName.label("", { left: 214, w: 180, h: 30, size: 22, align: "left" }),
      v.MyRankPower.label("", { right: 24, w: 196, size: 20 }),
    ]),
    v.rewardBtn.gold(RANK_REWARDS, { bottom: 32, w: 280 }),
  ]),
);

/**
 * The medal and the written rank share one middle, 75 from the left (44 + 31 and 14 + 61), so that
 * either can stand for the rank in the same spot.
 */
const Band = prefab(`${FOLDER}/RankBandItem`, RankBandItem, (v) =>
  box({ w: 556, h: 112, ground: "row" }, [
    v.medal("", { w: 62, h: 70, left: 44 }),
    v.rankLabel.strong("", { left: 14, w: 122, size: 28, align: "center" }),
    v.itemList.row({ left: 250, h: 96, scale: 0.88, justify: "start", live: true }, []),
  ]),
);

// The player's own rank and its prizes stand above, and the list of bands starts at 204. Seven
// bands of 112 would need 784, more than the 700 of the list, so it has to be able to scroll.
prefab(`${FOLDER}/CopyMultiBossRewardView`, CopyMultiBossRewardView, (v) =>
  panel({ w: 640, h: 940, title: RANK_REWARDS }, [
    v.currRankLabel.heading("", { left: 36, top: 90, w: 200 }),
    v.descLabel.caption("", { left: 36, top: 136, w: 200 }),
    v.listView({ ...items, right: 28, top: 68, w: 340 }),
    v.dayListView({ rows: Band, w: 584, top: 204, h: 700 }),
  ]),
);

// The caption promises a mail, since this window has no button for collecting the gifts. The words
// of that mail are in the MailConfig rows of the copy's tables.
prefab(`${FOLDER}/CopyMultiBossGiftView`, CopyMultiBossGiftView, (v) =>
  panel({ w: 500, h: 290, title: STAGE_GIFTS }, [
    v.listView({ ...items, w: 336, top: 76 }),
    label.caption(text("达成后通过邮件送达", "達成後透過郵件送達", "Sent by mail when you get there"), { bottom: 46 }),
  ]),
);

// The upper edge of the box lies at 10 + 240 / 2 = 130 and the title's middle at 136, so the title
// sits across that edge. It therefore has to come after the box in the list.
prefab(`${FOLDER}/CopyMultiBossResultView`, CopyMultiBossResultView, (v) => {
  // The damage line and the rank line share this and add just their distance from the top or the
  // bottom.
  const line = { h: 56, gap: 16, live: true };
  return screen({}, [
    v.blockBg({ fill: true, ground: "dimReward" }),
    sprite("ui/rays", { w: 620, h: 620, y: 250, opacity: 170 }),
    sprite("icon/emoji/trophy", { w: 190, h: 190, y: 270 }),
    box({ w: 520, h: 240, y: 10, ground: "boxNight" }, [
      row({ ...line, top: 66 }, [
        label.label(text("本次伤害", "本次傷害", "Damage"), { size: 28 }),
        v.curValueLabel.number("", { size: 42, color: "gold" }),
        v.upNode({ w: 40, h: 40 }, [sprite("uiimage/copy/arrow", { fill: true })]),
      ]),
      row({ ...line, bottom: 40 }, [
        label.label(text("当前排名", "當前排名", "Rank"), { size: 28 }),
        v.rankValueLabel.number("", { size: 42, color: "gold" }),
      ]),
    ]),
    box({ w: 460, h: 80, y: 136 }, [titlePlate(text("挑战结束", "挑戰結束", "Well fought"), { top: 0 })]),
    closeHint({ y: -190 }, TAP_TO_GO_ON),
  ]);
});
