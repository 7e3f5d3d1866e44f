/*
 * Builds the power-saving screen and the window that sums up what happened meanwhile, along with
 * two small effects. The first screen shows a clock, the battery, the current round and a slider
 * whose handle is a bird. The second compares the last round with the present one, then lists the
 * awards and the changes in income. Income rows are a prefab of their own, which has to be
 * registered first because the result list takes it as its row.
 */
import { viewOf } from "../../src/framework/mvc/viewOf.ts";
import { PowerSavingIncome, PowerSavingResultView } from "../../src/game/powerSaving/PowerSavingResultWindow.ts";
import { PowerSavingView } from "../../src/game/powerSaving/PowerSavingWindow.ts";
import { text } from "../tables/rows.ts";
import { PropItem2Prefab } from "./common/items.ts";
import { box, label, panel, piece, prefab, row, screen, skeleton, sprite } from "./vocabulary/index.ts";
import { component, linkTo, type Part } from "./vocabulary/part.ts";

// Both effects have views without fields: nothing inside them is reached by name.
prefab("effect/ui_eff_brandish", viewOf("ui_eff_brandish", {}), () => skeleton("effect/powerSaving/watch"));
prefab("effect/eff_monster_coming", viewOf("eff_monster_coming", {}), () =>
  box({ w: 0, h: 0 }, [skeleton("actor/monster/mushroom", { scale: 0.9 })]),
);

/**
 * Slider width and handle start both derive from this, so the bird begins at x -300, the track's
 * left end, whatever the length.
 */
const TRACK = 600;
const PALE = "#8E9AD0";

prefab("uiprefab/PowerSavingView", PowerSavingView, (v) => {
  // Only a finger on the handle counts, so it is much wider than its picture.
  const handle = box({ name: "Handle", x: -TRACK / 2, w: 280, h: 200 }, [
    piece("glow", { w: 170, h: 170, opacity: 150 }),
    sprite("uiatlas/atlas_guide/bird", { w: 96, h: 96 }),
  ]);
  // The handle comes last, so it is drawn over the monster and the bird's node when it passes
  // them.
  const track = [
    piece("boxNight", { fill: true }),
    // The monsters walk to the right; the hero stands at the left.
    box({ fill: 8, clip: 12 }, [v.Monster({ x: 275, y: -42, w: 0, h: 0, mirrored: true })]),
    v.BirdNode({ left: 16, y: -44, w: 96, h: 4 }),
    handle,
  ];
  // The builder supplies the node, then its height, children and components are replaced.
  // Components are assigned and not pushed, so nothing the builder put there remains beside
  // MySlider. The handle linked here must be the same object that stands in `track`.
  const slider = v.UnlockPb({ bottom: 190, w: TRACK });
  slider.place.h = 120;
  slider.children = track;
  slider.components = [component("MySlider", { handle: linkTo(handle), CompleteProgress: 0.85 })];

  // Time, battery level, round name and sign start empty, so their boxes have fixed sizes and the
  // layout does not depend on the words.
  return screen({ behind: sprite("ui/white", { tint: "#070916" }) }, [
    sprite("uiimage/powerSaving/sky", { top: 0, w: 720, h: 600 }),
    sprite("uiimage/powerSaving/woods", { bottom: 0, w: 720, h: 400 }),
    box({ y: 200, w: 600, h: 300 }, [
      v.Time.number("", { top: 0, w: 520, h: 190, size: 150, color: "#DDE4FF", outline: "" }),
      row({ bottom: 44, gap: 10 }, [
        v.BatteryLv.experience({ w: 76, h: 26, progress: 0 }),
        v.BatteryLevel.night("", { w: 76, h: 34, size: 26, align: "left" }),
      ]),
    ]),
    box({ y: -70, w: 520, h: 130 }, [
      v.RoundName.place("", { top: 0, w: 520, h: 54, size: 40 }),
      row({ bottom: 14, gap: 10 }, [
        v.Icon.piece("spinner", { w: 36, h: 36 }),
        label.night(text("远征队还在前进", "遠征隊還在前進", "The expedition goes on"), { size: 24, color: PALE }),
        v.Sign.night("", { w: 40, h: 32, size: 24, color: PALE, align: "left" }),
      ]),
    ]),
    slider,
    label.night(text("向右滑动小鸟，回到游戏", "向右滑動小鳥，回到遊戲", "Slide the bird to the right to return"), {
      bottom: 136,
      size: 22,
      color: PALE,
    }),
  ]);
});

/**
 * The common width of the result window's contents. Income rows take 24 less, which leaves a
 * margin in their list.
 */
const WIDTH = 552;
/**
 * The upward icon turned by a quarter points to the right, from old to new. It is a function so
 * that each place gets a part of its own.
 */
const arrow = (): Part => sprite("uiimage/common/icon_up", { w: 40, h: 40, angle: -90 });

/**
 * Old values stand left of the arrow and new ones right. The row is 528 wide, so the centred arrow
 * covers 244 to 284, between the old label's end at 230 and the new icon at 326.
 */
const Income = prefab("uiprefab/PowerSavingIncome", PowerSavingIncome, (v) =>
  box({ w: WIDTH - 24, h: 56, ground: "row" }, [
    v.lastIcon("", { left: 44, w: 38, h: 38 }),
    v.lastSpeedLabel.strong("", { left: 90, w: 140, h: 30, size: 22 }),
    arrow(),
    v.icon("", { left: 326, w: 38, h: 38 }),
    v.speedLabel.rowTitle("", { left: 372, w: 140, h: 30, color: "good" }),
  ]),
);

/**
 * Takes the number of a text, as `text` returns it, and not the words themselves. Full width with
 * left alignment keeps the headings flush with the lists.
 */
const heading = (words: number): Part => label.rowTitle(words, { w: WIDTH, h: 30, align: "left" });

// The tip lies over the award list in the same box and starts hidden. The two round names are
// centred at -146 and 146, which leaves 66 between them for the 40 wide arrow.
prefab("uiprefab/PowerSavingResultView", PowerSavingResultView, (v) =>
  screen({ behind: v.maskNode.piece("dim") }, [
    panel({ w: 600, title: text("欢迎回来", "歡迎回來", "Welcome back") }, [
      row({ gap: 8, h: 44 }, [
        sprite("icon/emoji/battery", { w: 36, h: 36 }),
        label.strong(900002301, { size: 22 }),
        v.IncomeLabel.heading("", { color: "good" }),
      ]),
      v.RoundNode({ w: WIDTH, h: 84, ground: "boxNight" }, [
        v.LastRoundName.night("", { x: -146, w: 226, h: 34, size: 23 }),
        arrow(),
        v.RoundName.night("", { x: 146, w: 226, h: 34, size: 23 }),
      ]),
      heading(900010021),
      box({ w: WIDTH, h: 128, ground: "list" }, [
        v.listView_award({ rows: PropItem2Prefab, horizontal: true, fill: 4, ground: "", gap: 12, padding: 12 }),
        v.tipsNode({ fill: true, hidden: true }, [
          row({ gap: 12 }, [sprite("icon/emoji/snail", { w: 64, h: 64 }), label.strong(900002303, { size: 22 })]),
        ]),
      ]),
      heading(900002302),
      v.listView_income({ rows: Income, w: WIDTH, h: 270, gap: 6 }),
    ]),
  ]),
);
