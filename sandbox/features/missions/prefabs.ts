/*
 * Lays out the daily missions: the notice of a finished one, the row of a mission, the chest for
 * activity, the page that lists both, and the window with its tabs. Each `prefab` call ties a path
 * to a view class, and the callback places that view's own nodes through `v`. The row and the
 * chest are kept in constants because the page hands them to its scroll views as templates. The
 * window only reserves room for its pages.
 */
import { DailyActiveItem } from "../../../src/features/missions/DailyActiveItem.ts";
import { DailyMissionItem } from "../../../src/features/missions/DailyMissionItem.ts";
import { MissionAndHandbookView } from "../../../src/features/missions/MissionAndHandbookWindow.ts";
import { MissionFinishTips } from "../../../src/features/missions/MissionFinishTips.ts";
import { MissionView } from "../../../src/features/missions/MissionPage.ts";
import { PropItem2Prefab, PropItemPrefab } from "../../prefabs/common/items.ts";
import { box, label, panel, piece, prefab, screen, sprite, tabs } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

const CLAIMED = 900010013;
/**
 * Shared by the page and the window's frame, so that the one fits the other. A change here moves
 * both.
 */
const PAGE = { w: 624, h: 850 };
/** From one chest to the next: each stands over the end of its fifth of the bar. */
const CHEST = 94;

prefab("uiprefab/MissionFinishTips", MissionFinishTips, (v) =>
  screen({}, [
    v.contentNode({ w: 500, h: 112, y: -60, ground: "bubble" }, [
      v.propItem.nested(PropItem2Prefab, { left: 10, scale: 0.8 }),
      label.place(text("任务完成！", "任務完成！", "Mission complete!"), { left: 116, top: 16, color: "gold" }),
      v.missionDescLabel.night("", { left: 116, bottom: 20, w: 300, h: 30, size: 22 }),
      piece("tick", { right: 30, scale: 1.5 }),
    ]),
  ]),
);

/**
 * The two buttons take the same place at the right, so they are meant to be shown one at a time.
 * The item comes after the received veil, which therefore doesn't dim it.
 */
const Row = prefab("uiprefab/DailyMissionItem", DailyMissionItem, (v) =>
  box({ w: 600, h: 118, ground: "row" }, [
    v.missionDescLabel.rowTitle("", { left: 116, top: 22, w: 330, h: 32 }),
    v.missionProgressBar.experience({
      left: 116,
      bottom: 26,
      w: 200,
      h: 26,
      text: v.missionProgressLabel.number("", { size: 18 }),
    }),
    v.activeLabel.strong("", { left: 326, bottom: 26, w: 120, h: 26, size: 18, color: "good" }),
    v.sureButton.gold(text("领取", "領取", "Claim"), { size: "small", right: 18 }),
    v.forwardButton.green(text("前往", "前往", "Go"), { size: "small", right: 18 }),
    v.receivedNode({ fill: true }, [
      piece("rowRead", { fill: true, opacity: 110 }),
      box({ right: 20, w: 120, h: 52 }, [
        piece("stamp", { fill: true, angle: 7 }),
        label.strong(CLAIMED, { size: 21, angle: 7, color: "good" }),
      ]),
    ]),
    v.propItem.nested(PropItemPrefab, { left: 10, scale: 0.86 }),
  ]),
);

/**
 * The received node repeats the item's y of 24, so that veil and tick sit on the item. Move both
 * together.
 */
const Chest = prefab("uiprefab/DailyActiveItem", DailyActiveItem, (v) =>
  box({ w: CHEST, h: 150 }, [
    v.propItem.nested(PropItemPrefab, { y: 24, scale: 0.78 }),
    v.receivedNode({ w: 70, h: 70, y: 24, clip: 12 }, [
      piece("dim", { fill: true, opacity: 150 }),
      piece("tick", { scale: 1.5 }),
    ]),
    piece("capsuleBrass", { w: 54, h: 30, y: -43 }, [v.activeLabel.number("", { size: 19 })]),
  ]),
);

// The bar runs from 116 to 566, being 5 × 94 - 20 wide. The chests begin at 624 - 11 - 470 = 143,
// which puts the middle of the fifth at 566, the bar's end. The list below leaves a gap of 12
// under the box of 170.
prefab("uiprefab/MissionView", MissionView, (v) =>
  box(PAGE, [
    box({ w: PAGE.w, h: 170, top: 0, ground: "boxNight" }, [
      sprite("icon/emoji/sun", { w: 84, h: 84, left: 20, top: 16 }, [v.activeLabel.number("", { size: 30 })]),
      label.night(text("今日活跃", "今日活躍", "Activity"), { left: 14, top: 112, w: 96, h: 28, align: "center" }),
      v.activePbar.time({ left: 116, y: -43, w: 5 * CHEST - 20 }),
      v.activeScrollView({ rows: Chest, horizontal: true, ground: "", gap: 0, right: 11, w: 5 * CHEST, h: 150 }),
    ]),
    v.missionScrollView({ rows: Row, w: PAGE.w, h: PAGE.h - 182, bottom: 0 }),
  ]),
);

prefab("uiprefab/MissionAndHandbookView", MissionAndHandbookView, (v) => {
  const missions = v.missionToggle.tab(text("每日任务", "每日任務", "Daily"));
  const handbook = v.handbookToggle.tab(text("图鉴", "圖鑑", "Handbook"));
  // The badges become children of their tabs, so they stay with them wherever `tabs` puts them.
  missions.children.push(v.missionRedNode.badge());
  handbook.children.push(v.handbookRedNode.badge());
  // Both pages fill the same frame and lie over each other, so only one should be active.
  return panel({ w: 672, title: text("任务", "任務", "Missions") }, [
    tabs([missions, handbook], { w: PAGE.w }),
    v.frame(PAGE, [v.missionNode(PAGE), v.handbookNode(PAGE)]),
  ]);
});
