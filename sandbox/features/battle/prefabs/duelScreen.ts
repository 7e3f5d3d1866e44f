/*
 * Lays out the screen that directors' fights between players share. A caller passes the builders
 * of its own view, a title and extra parts; the parts come last among the children and so lie over
 * the rest. The result buttons, the versus banner and the black screen start hidden.
 */
import type { duelScreenFields } from "../../../../src/battle/view/panels/DuelScreen.ts";
import { box, piece, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { BAND, duel } from "./panels.ts";

const SKIP = text("跳过战斗", "跳過戰鬥", "Skip");
const WIN = text("胜利", "勝利", "Win");
const LOSE = text("失败", "失敗", "Lose");

/** The window of a director's fight between players, with what only one of them has on top. */
export function duelScreen(v: Builders<typeof duelScreenFields>, more: Part[] = [], title: number | string = ""): Part {
  // Shared by the button's caption and its time label, so that both sit on the same spot.
  const caption = { w: 200, h: 40, size: 30, y: 3 };
  const skip = v.skipButton.gold(v.skipButtonLabel.label(SKIP, caption), { w: 260, bottom: 30 });
  // The time label is added to the finished button's children, after its caption. This has to
  // happen before the screen is put together below, where the button is placed in the bottom bar.
  skip.children.push(v.bottomTimeLabel.number("", caption));
  // The order of the children is the order of drawing, from the back to the front.
  return screen({}, [
    box({ fill: true, solid: true }),
    // Behind the versus banner, until the fight is drawn over it. On the tallest screens sky and water go on plainly.
    sprite("ui/white", { w: 720, h: 400, y: 700, tint: "#26205A" }),
    sprite("ui/white", { w: 720, h: 400, y: -700, tint: "#423474" }),
    sprite("scene/dusk", { w: 880, h: 1564, y: 40 }),
    v.LongBattleCanvas("", { fill: true }),
    v.BattleBlackScreen({ fill: true, opacity: 0, hidden: true }, [piece("dimReward", { fill: true })]),
    v.top({ w: 720, h: 190, top: 0 }, [
      piece("titlePlate", { w: 400, top: 60 }, [v.titleLabel.title(title, { w: 240, h: 46, y: 7 })]),
      v.TimeLimitProgress.time({ w: 380, h: 26, top: 156, text: v.TimeLimitText("", { size: 19, color: "white" }) }),
    ]),
    v.bottom({ w: 720, h: 250, bottom: 0, ground: "navigationBar" }, [
      v.skillContent({ w: 610, h: 84, top: 22 }),
      skip,
    ]),
    v.winButton.green(WIN, { x: -230, bottom: 270, w: 200, hidden: true }),
    v.failButton.red(LOSE, { x: 230, bottom: 270, w: 200, hidden: true }),
    v.VSBackground({ ...BAND, hidden: true }, [
      duel(v.VsFlag(POINT), v.VS_A_Solider("", POINT), v.VS_B_Solider("", POINT)),
    ]),
    ...more,
  ]);
}
