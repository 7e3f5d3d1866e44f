/*
 * Lays out two prefabs: the full-screen battle of a copy, and the small panel that lists the
 * refits picked so far. Each prefab call ties a path to a view class, and its callback places that
 * class's fields through v, among plain boxes, sprites and labels that belong to no field. No
 * battle logic runs here. The heart row begins empty, and the win, lose and next wave buttons
 * begin hidden, so filling and showing them is left to the view.
 */
import { CopyBattleView } from "../../../../src/features/copy/legacy/CopyBattleView.ts";
import { CopyCurrSkillView } from "../../../../src/features/copy/legacy/CopyCurrSkillWindow.ts";
import { box, label, panel, piece, prefab, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, type Part, POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { BAND, duel } from "../../battle/prefabs/panels.ts";
import { refitRack } from "./refit.ts";

/**
 * The heart's holder and its three pictures share this size, so the pictures cover one another
 * exactly.
 */
const HEART = { w: 36, h: 36 };
const REFITS = text("已装上的改装", "已裝上的改裝", "Your refits");

/**
 * Copies the part and its component list before adding to them, so the part that was passed in
 * keeps its own list.
 */
const belowNotch = (part: Part): Part => ({ ...part, components: [...part.components, component("SafeArea")] });

// The black screen starts both hidden and at opacity 0, so darkening the fight takes both changes.
// Two of the heart pictures get their names after the spread, because a name set before it could
// be replaced by the sprite's own.
prefab("uiprefab/CopyBattleView", CopyBattleView, (v) =>
  screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    v.bgSprite("", { w: 720, h: 1560, y: 120 }),
    v.LongBattleCanvas("", { fill: true }),
    v.BattleBlackScreen({ fill: true, opacity: 0, hidden: true }, [piece("dimReward", { fill: true })]),
    belowNotch(
      v.top({ w: 720, h: 0, top: 0 }, [
        v.biaotiNode({ w: 400, h: 60, top: 30, ground: "boxNight" }, [v.titleLabel.place("", { w: 360, size: 30 })]),
        v.Layout({ w: 150, h: 36, top: 100, ground: "capsule" }, [
          sprite("icon/emoji/angry-face-with-horns", { w: 34, h: 34, left: 4 }),
          v.waveLabel.number("", { x: 16, w: 96, size: 22 }),
        ]),
        v.bossHpParent({ ...POINT, top: 0 }),
        v.damageParent({ ...POINT, top: 0 }),
        v.WaveNode({ w: 0, h: 40, top: 100 }),
        v.heartList.row({ h: 36, top: 146, gap: 6, live: true }, []),
        v.heartItem({ ...HEART, hidden: true }, [
          sprite("icon/emoji/black-heart", HEART),
          { ...sprite("icon/emoji/broken-heart", HEART), name: "icon_heart_1" },
          { ...sprite("icon/emoji/red-heart", HEART), name: "icon_heart_2" },
        ]),
        v.TimeLimitProgress.time({ w: 360, h: 26, top: 192, text: v.TimeLimitText("", { size: 19, color: "white" }) }),
      ]),
    ),
    v.left({ ...POINT, left: 0, top: 330 }),
    v.bottom({ w: 720, h: 300, bottom: 0, ground: "navigationBar" }, [
      v.skillContent({ w: 610, h: 84, top: 20 }),
      v.desLabel.label("", { w: 660, h: 70, top: 118, wrap: true, lines: "center", size: 21 }),
      v.bottomTimeLabel.number("", { w: 200, left: 20, bottom: 40, size: 24 }),
      v.skipButton.red(text("离开", "離開", "Leave"), { w: 220, bottom: 20 }),
      v.showSkillBtn.wood(text("改装", "改裝", "Refits"), { w: 190, right: 24, bottom: 20 }),
    ]),
    v.winButton.green(text("胜利", "勝利", "Win"), { x: -230, bottom: 320, w: 200, hidden: true }),
    v.waveEndButton.wood(text("下一波", "下一波", "Next wave"), { bottom: 320, w: 200, hidden: true }),
    v.failButton.red(text("失败", "失敗", "Lose"), { x: 230, bottom: 320, w: 200, hidden: true }),
    v.VSBackground({ ...BAND, hidden: true }, [
      duel(v.VsFlag(POINT), v.VS_A_Solider("", POINT), v.VS_B_Solider("", POINT)),
    ]),
    v.preBattle321(POINT),
  ]),
);

// The rack is 130 high and starts at 80, so it ends at 210 and leaves 16 above the caption.
prefab("uiprefab/CopyCurrSkillView", CopyCurrSkillView, (v) =>
  panel({ title: REFITS, w: 620, h: 420 }, [
    refitRack(v.itemContent.row, { w: 548, top: 80 }),
    label.caption(text("点图标看效果", "點圖示看效果", "Tap one to see what it does."), { top: 226, size: 20 }),
    v.enterBtn.gold(text("确定", "確定", "OK"), { bottom: 40 }),
  ]),
);
