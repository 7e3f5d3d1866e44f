/*
 * Lays out the main battle screen that copies of different kinds share. It holds two sets of
 * canvases, one for the large bottom bar and one for the small, and inside the large bar two
 * descriptions that fill the same panel: a plain task, or the rack of picked refits. Several
 * groups at the top also share one height, among them the wave count and the guard's figures. Most
 * of these alternatives don't start hidden, so the view has to choose which of them to show before
 * the screen makes sense.
 */
import { CopyMainView } from "../../../../src/features/copy/screen/CopyMainView.ts";
import { box, label, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { BAND, duel } from "../../battle/prefabs/panels.ts";
import { refitRack } from "./refit.ts";

/** How high on the screen the world's middle lies, above the large and the small bottom bar. */
const WORLD = { normal: 930, fullMap: 780 };
/**
 * All four canvases have this size. Each hangs in a box of height 0, so its middle lies on that
 * box's line: with the large bar it reaches from 430 to 1430, and with the small one from 280 to
 * 1280. The lower part lies behind the bar, which comes later in the list.
 */
const CANVAS = { w: 720, h: 1000 };

/** It grows upwards when its height is set. */
const standing = (part: Part): Part => ({ ...part, anchor: [0.5, 0] });

// What must survive the change to the small bar is measured from the bottom: the second skill row
// takes 134 to 218, the tips stand at 100 and the give-up button at 20. The background's anchor is
// at its foot, so a new height moves just its upper edge. The -150 of the second duel band equals
// the distance between the two world middles, 930 - 780, so change them together. The black screen
// comes last, so that it can cover the bars as well as the fight.
prefab("uiprefab/copy/CopyMainView", CopyMainView, (v) =>
  screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    box({ w: 720, h: 0, bottom: WORLD.normal }, [v.mapCanvas("", CANVAS), v.soliderCanvas("", CANVAS)]),
    box({ w: 720, h: 0, bottom: WORLD.fullMap }, [
      v.mapCanvas2("", CANVAS),
      v.soliderCanvas2("", CANVAS),
      v.playerParent(POINT),
    ]),
    v.ButtomUI({ w: 720, h: 606, bottom: 0 }, [
      standing(v.buttomBg({ w: 720, h: 606, bottom: 0, ground: "navigationBar" })),
      v.skillContent({ w: 610, h: 84, top: 20 }),
      v.skillContent2({ w: 610, h: 84, bottom: 134 }),
      v.contentNormal({ w: 672, h: 340, top: 122, ground: "panel" }, [
        v.NornalDes({ fill: true }, [
          box({ w: 616, h: 150, top: 28, clip: 14 }, [
            sprite("scene/meadow", { w: 616, h: 1095, y: 60, tint: "#C8C8E0" }),
            label.title(text("本关目标", "本關目標", "Your task"), { left: 160, w: 300, h: 50, align: "left" }),
          ]),
          v.TollgateCircleFlag.sprite("icon/emoji/compass", { w: 104, h: 104, left: 60, top: 51 }),
          v.desLabel.strong("", { w: 560, h: 120, top: 188, wrap: true, lines: "center", size: 25 }),
        ]),
        v.Copy5Des({ fill: true }, [
          label.heading(text("已装上的改装", "已裝上的改裝", "Your refits"), { top: 44 }),
          refitRack(v.itemContent.row, { w: 580, top: 96 }),
          label.caption(
            text(
              "每打完一波挑一个，点图标看效果",
              "每打完一波挑一個，點圖示看效果",
              "One after each wave. Tap it to see what it does.",
            ),
            { bottom: 56, size: 19 },
          ),
        ]),
      ]),
      v.tipsLabel.label("", { w: 680, bottom: 100, size: 21, color: "gold" }),
      // At the edge, where no window begins a fight: the second of two quick taps on its button would end it.
      v.giveUpBtn.red(text("放弃", "放棄", "Give up"), { left: 24, bottom: 20, w: 200 }),
    ]),
    v.top({ w: 720, h: 0, top: 0 }, [
      v.biaotiNode({ w: 400, h: 60, top: 30, ground: "boxNight" }, [v.titleLabel.place("", { w: 360, size: 30 })]),
      v.waveGroup({ w: 150, h: 36, top: 100, ground: "capsule" }, [
        sprite("icon/emoji/angry-face-with-horns", { w: 34, h: 34, left: 4 }),
        v.waveLabel.number("", { x: 16, w: 96, size: 22 }),
      ]),
      v.waveBoxParent({ w: 0, h: 40, top: 100 }),
      v.guardGroup({ w: 400, h: 40, top: 100, ground: "capsule" }, [
        v.monsterInfo.label("", { left: 22, w: 210, size: 22 }),
        row({ right: 18, gap: 6 }, [
          sprite("icon/emoji/crown", { w: 32, h: 32 }),
          v.guardWave.number("", { w: 80, size: 22, color: "gold" }),
        ]),
      ]),
      v.bossHpParent({ ...POINT, top: 0 }),
      v.damageParent({ ...POINT, top: 0 }),
      v.heartList({ ...POINT, top: 150, hidden: true }),
      v.TimeLimitProgress.time({ w: 360, h: 26, top: 192, text: v.TimeLimitText.number("", { size: 19 }) }),
    ]),
    v.left({ ...POINT, left: 0, top: 330 }),
    v.LongBattleTopNode({ w: 720, h: 0, bottom: 860 }, [
      v.VSBackground({ ...BAND, hidden: true }, [
        duel(v.VsFlag(POINT), v.VS_A_Solider("", POINT), v.VS_B_Solider("", POINT)),
      ]),
      v.VSBackgroun_Full({ ...BAND, y: -150, hidden: true }, [
        duel(v.VsFlag_Full(POINT), v.VS_A_Solider_Full("", POINT), v.VS_B_Solider_Full("", POINT)),
      ]),
    ]),
    v.BattleBlackScreen({ fill: true, opacity: 0, hidden: true }, [piece("dimReward", { fill: true })]),
  ]),
);
