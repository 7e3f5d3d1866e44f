import { DrawingView } from "../../src/debug/sample/SampleView.ts";
import { box, piece, prefab, row, screen, sprite } from "./vocabulary/index.ts";

const paper = () => sprite("ui/white", { fill: true });
const tile = { w: 100, h: 100 };

prefab("uiprefab/DrawingView", DrawingView, (v) =>
  screen({}, [
    paper(),
    row({ gap: 20, top: 100, left: 0, right: 0 }, [
      v.tinted.sprite("ui/white", { ...tile, tint: "#3366CC" }),
      v.half({ ...tile, opacity: 128 }, [sprite("ui/white", { ...tile, tint: "#000000" })]),
      v.gray.sprite("ui/buttonRed", { ...tile, gray: true }),
    ]),
    box({ w: 200, h: 100, top: 260, clip: 0 }, [
      sprite("ui/white", { w: 600, h: 60, tint: "#00AA00" }),
      v.inside({ w: 20, h: 20, x: 80 }),
      v.outside({ w: 20, h: 20, x: 120 }),
    ]),
    // The borders of a stretched piece keep their size: outside the curve of its corners the paper shows, and its dark
    // outline stays thin.
    piece("plate", { w: 500, h: 300, top: 420 }, [
      v.middle({ w: 2, h: 2 }),
      v.corner({ w: 2, h: 2, left: 0, top: 0 }),
      v.rim({ w: 2, h: 2, left: 0 }),
      v.field({ w: 2, h: 2, right: 10 }),
    ]),
    v.story("<outline color=#2B1A12 width=3><size=48><color=#FFE08A>描边 Outline</color></size></outline>", {
      top: 800,
    }),
  ]),
);
