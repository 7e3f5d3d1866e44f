/*
 * Registers the window of a story battle and the words that announce a rush. The window is stacked
 * from back to front: wooden ground, canvas, touch area, warning stripes, black screen, and then
 * the top and bottom bars. The black screen can therefore darken the battle while the bars stay
 * visible above it. Several parts begin hidden or fully transparent and wait for the view.
 */
import { PlotBattleView } from "../../../../src/battle/directors/story/PlotBattleWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { box, label, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { asset, component } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { timed } from "./tollgateInfo.ts";

/**
 * The two counters differ just in x. At 140 wide and centred on -78 and 78, they leave a gap of 16
 * between them.
 */
const COUNTER = { w: 140, h: 40, top: 116, ground: "capsule", hidden: true } as const;
const COUNT = { x: 16, size: 22, align: "center", color: "cream" } as const;
const sign = (name: string) => sprite(`icon/emoji/${name}`, { w: 36, h: 36, left: 4 });
/**
 * A function and not a constant, because the title needs two separate pigs, one at either side of
 * the words.
 */
const pig = () => sprite("icon/emoji/pig-face", { w: 52, h: 52 });

// The touch area ends 130 above the bottom, which is the height of the bottom bar, so the two do
// not overlap.
prefab("uiprefab/PlotBattleView", PlotBattleView, (v) =>
  screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    v.LongBattleCanvas("", { fill: true }),
    v.CanvasBtn({ left: 0, right: 0, top: 170, bottom: 130 }),
    timed(v.BossComingRoll("uiimage/tollgate/stripes", { w: 720, h: 132, top: 300, hidden: true }), "roll", 1 / 40),
    v.topEffect({ w: 0, h: 0, top: 366 }),
    v.LRTipsPos({ w: 0, h: 0, top: 230 }),
    v.BattleBlackScreen({ fill: true, opacity: 0 }, [piece("dimReward", { fill: true })]),
    v.top({ w: 720, h: 0, top: 0 }, [
      v.TitleNameBg({ w: 460, h: 68, top: 34, ground: "boxNight", hidden: true }, [
        v.TitleNameText("", { size: 28, align: "center", color: "cream" }),
        v.NewbieFont.row({ gap: 14, hidden: true }, [pig(), label.banner("绿猪王入侵", { size: 44 }), pig()]),
      ]),
      v.WaveBg({ ...COUNTER, x: -78 }, [sign("crossed-swords"), v.WaveText("", COUNT)]),
      v.GroupBg({ ...COUNTER, x: 78 }, [sign("angry-face-with-horns"), v.GroupText("", COUNT)]),
      v.SkipBtn({ w: 110, h: 56, right: 8, top: 40, ground: "board" }, [
        v.SkipLabel.label(text("跳过", "跳過", "Skip"), { size: 24 }),
      ]),
    ]),
    v.bottom({ w: 720, h: 130, bottom: 0, ground: "navigationBar" }, [v.skillContent({ w: 610, h: 84, top: 22 })]),
  ]),
);

prefab("effect/c_eff_gaosu_comingtext", viewOf("c_eff_gaosu_comingtext", {}), () => {
  const gust = () => sprite("icon/emoji/dashing-away", { w: 60, h: 60 });
  const warning = label.banner("RUSH!", { size: 64 });
  const words = box({ w: 480, h: 90 }, [row({ name: "Words", gap: 22 }, [gust(), warning, gust()])]);
  // The boss's words in tollgateInfo.ts play this same clip and also hold a row called `Words`.
  // Keep the two trees alike.
  words.components.push(component("Animation", { clips: [asset("effect/bossComing/animation")] }));
  return words;
});
