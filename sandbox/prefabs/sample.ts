/*
 * Builds a sample window that shows many of the vocabulary's pieces together: rich text, a
 * progress bar, search, a toggle, a list and buttons. The item prefab comes first because the
 * luggage list uses it as its row. Words are written here directly as strings, not looked up
 * through `text`.
 */
import { SampleItemView, SampleView } from "../../src/debug/sample/SampleView.ts";
import { box, column, label, panel, piece, prefab, row, screen, spacer, sprite } from "./vocabulary/index.ts";

/**
 * The count is placed from the right: 602 - 506 = 96 is its right edge, so more digits grow to the
 * left and stay within the border, which ends at 104.
 */
const SampleItem = prefab("uiprefab/SampleItemView", SampleItemView, (v) =>
  box({ w: 602, h: 118, ground: "row" }, [
    v.border("", { w: 92, h: 92, left: 12, y: 2 }),
    v.icon("", { w: 58, h: 58, left: 29, y: 5 }),
    v.countLabel.number("5", { right: 506, bottom: 20, size: 19 }),
    v.nameLabel.rowTitle("", { left: 118, top: 20 }),
    v.textLabel.text("", { left: 118, bottom: 24, size: 19, w: 320 }),
    v.weightLabel.caption("", { right: 20, top: 16 }),
    v.packBtn.gold("带上", { size: "small", right: 14, bottom: 15 }),
  ]),
);

/**
 * One string mixes colour, bold, outline, italic and an inline picture, so a single label
 * exercises all of these tags.
 */
const story =
  "<color=#1F6AAE><b>Slow Post 三号</b></color> 正在前往 <outline color=#2B1A12 width=2><color=#FFE08A>月影森林</color></outline>，" +
  "预计 <color=#C84625><b>明年</b></color> 到达。<i>Please wave!</i> <img src='icon/mount'/>";

// The sample bar agrees with its label: 128 / 320 = 0.4. The luggage list grows to take the height
// that the fixed rows leave in the 1110 high panel.
prefab("uiprefab/SampleView", SampleView, (v) =>
  screen({}, [
    sprite("scene/forest", { fill: true }),
    piece("dim", { fill: true }),
    panel({ w: 672, h: 1110, title: "蜗牛旅行社" }, [
      row({ h: 200, gap: 16 }, [
        box({ w: 250, h: 200, ground: "boxNight" }, [
          box({ left: 6, right: 6, top: 6, bottom: 6, clip: 9 }, [
            sprite("scene/forest", { w: 290, h: 516, y: 66 }),
            v.walker("actor/hero/explorer_man", { animation: "move", bottom: 44, scale: 0.62 }),
          ]),
        ]),
        column({ grow: true, align: "start", gap: 12 }, [
          v.story(story, { w: 356 }),
          v.journey.experience({
            w: 350,
            h: 26,
            progress: 0.4,
            text: v.journeyLabel.number("128 / 320 m", { size: 16 }),
          }),
        ]),
      ]),
      row({ gap: 20 }, [v.searchBox({ w: 400, placeholder: "找行李 Search" }), spacer(), v.rareToggle("只看稀有的")]),
      v.luggage({ rows: SampleItem, grow: true }),
      row({}, [v.countLabel.strong("行李"), spacer(), label.caption("满 1000 件时，最旧的会被松鼠叼走")]),
      row({ gap: 44 }, [v.discardBtn.wood("再想想", { w: 270 }), v.takeBtn.gold("全部带上", { w: 270 })]),
    ]),
  ]),
);
