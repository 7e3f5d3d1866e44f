/*
 * Lays out the game club window: a banner, three tabs over three pages, and a button to the club
 * below. The pages lie in one box of their own size, so they cover one another and the tabs choose
 * between them. Missions are a list of goal rows, while the two code pages share one poster layout
 * around their own sprite.
 */
import { GameClubView } from "../../../src/features/gameClub/GameClubWindow.ts";
import { GoalItemPrefab, goalBanner, ON_THE_GROUND } from "../../prefabs/common/goals.ts";
import { box, label, panel, piece, prefab, sprite, tabs } from "../../prefabs/vocabulary/index.ts";
import type { Part } from "../../prefabs/vocabulary/part.ts";
import { text } from "../../tables/rows.ts";

const page = { w: 624, h: 616 } as const;
/**
 * The same 340 by 340 that the sample codes are drawn at, so they appear unscaled.
 */
const code = { w: 340, h: 340 } as const;

/**
 * The 380 box leaves 20 around a picture of 340. The herb and the beetle come after the box, so
 * that they lie over it where they overlap.
 */
const poster = (picture: Part, caption: number): Part[] => [
  piece("list", { fill: true }),
  box({ top: 56, w: 380, h: 380, ground: "row" }, [picture]),
  sprite("icon/emoji/herb", { left: 66, top: 356, w: 90, h: 90, mirrored: true }),
  sprite("icon/emoji/lady-beetle", { right: 86, top: 28, w: 66, h: 66, angle: 25 }),
  label.strong(caption, { bottom: 56, w: 520, h: 80, wrap: true, lines: "center", size: 23 }),
];

// Only the missions tab starts checked. No page is hidden here, so showing a single one is not
// settled by this layout.
prefab("uiprefab/gameclub/GameClubView", GameClubView, (v) =>
  panel({ w: 672, live: true, title: text("游戏圈", "遊戲圈", "Game club") }, [
    goalBanner(
      "scene/dusk",
      ["icon/emoji/camping", "icon/emoji/speech-balloon"],
      text(
        "来篝火边聊聊。\n点赞和评论都有谢礼。",
        "來營火邊聊聊。\n按讚和留言都有謝禮。",
        "Come and sit by the fire. Likes and comments earn a thank-you.",
      ),
      ON_THE_GROUND,
    ),
    box.column({ gap: 0 }, [
      tabs(
        [
          v.gameClubToggle.tab(text("任务", "任務", "Missions"), { w: 201, checked: true }),
          v.playerClubToggle.tab(text("玩家群", "玩家群", "Players"), { w: 201 }),
          v.wechatClubToggle.tab(text("公众号", "公眾號", "News"), { w: 201 }),
        ],
        { w: page.w },
      ),
      box(page, [
        v.missionPage(page, [v.listView({ rows: GoalItemPrefab, fill: true })]),
        v.playerClubPage(
          page,
          poster(
            v.playerQRCodeSprite("", code),
            text("扫码加入玩家群，一起远征", "掃碼加入玩家群，一起遠征", "Scan to meet the other explorers"),
          ),
        ),
        v.wechatClubPage(
          page,
          poster(
            v.wechatQRCodeSprite("", code),
            text("扫码关注，消息比蜗牛快", "掃碼關注，消息比蝸牛快", "Scan for news that beats the snail"),
          ),
        ),
      ]),
    ]),
    v.clubButton({ w: 320, h: 70, ground: "buttonGreen" }, [
      label.label(text("进入游戏圈", "進入遊戲圈", "Visit the club"), { size: 29, y: 3, w: 290, h: 38 }),
    ]),
  ]),
);
