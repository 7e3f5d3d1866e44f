/*
 * Builds a window with a picture, a notice, a description, a time bar and a button for leaving
 * early. The bar starts full at progress 1, and the description starts empty.
 */
import { SampleAdView } from "../../src/debug/ads/SampleAd.ts";
import { text } from "../tables/rows.ts";
import { box, label, panel, piece, prefab, screen, sprite } from "./vocabulary/index.ts";

const TITLE = text("广告时间", "廣告時間", "Ad break");
/**
 * The line break is part of the text: two lines at size 22 fit the label's height of 64, which
 * lies inside the 76 high capsule.
 */
const HERE = text(
  "这里本来会放一段广告。\n蜗牛替它站一会儿。",
  "這裡本來會放一段廣告。\n蝸牛替它站一會兒。",
  "An ad would play here.\nThe snail stands in for it.",
);
const LEAVE = text("提前离开，没有奖励", "提前離開，沒有獎勵", "Leave without the reward");

/** Stands in for an ad where nobody shows any. */
prefab("uiprefab/SampleAdView", SampleAdView, (v) =>
  screen({ dim: "dimReward" }, [
    panel({ w: 620, gap: 22, padding: [24, 60, 24, 34], title: TITLE }, [
      box({ w: 540, h: 300, clip: 14 }, [
        sprite("scene/forest", { w: 720, h: 1280, y: 210 }),
        sprite("icon/mount/snail", { y: -60, w: 150, h: 150 }),
        piece("capsule", { top: 18, w: 440, h: 76 }),
        label.night(HERE, { top: 24, w: 420, h: 64, wrap: true, size: 22 }),
      ]),
      v.descLabel.text("", { w: 540, h: 60, wrap: true, size: 21 }),
      v.timeBar.time({ w: 540, h: 26, progress: 1 }),
      v.leaveBtn.wood(LEAVE, { w: 360 }),
    ]),
  ]),
);
