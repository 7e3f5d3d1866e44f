/*
 * Lays out the windows around a summon and registers them as prefabs: the results, the question
 * shown when tickets run short, and the rates by level. Every prefab call pairs an asset path with
 * a component class and a callback, which takes the named parts from its argument v and sets plain
 * decoration around them. The result cell and the rate row are prefabs of their own, while the
 * windows keep empty live nodes for their entries. The cell's size is shared through a constant,
 * but the rate row's height of 56 is written in both places and must stay equal.
 */
import { ShopSummonReminderView } from "../../../../src/features/summon/cards/ShopSummonReminderWindow.ts";
import { ShopSummonRewardItem } from "../../../../src/features/summon/cards/ShopSummonRewardItem.ts";
import { FRAME_Y, ShopSummonRewardView } from "../../../../src/features/summon/cards/ShopSummonRewardWindow.ts";
import { ShopSummonTipItem, ShopSummonTipView } from "../../../../src/features/summon/cards/ShopSummonTipWindow.ts";
import { sparkle } from "../../../prefabs/common/offers.ts";
import { box, label, panel, piece, prefab, row, screen, skeleton, sprite } from "../../../prefabs/vocabulary/index.ts";
import { asset, component } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { floating, threeButtons, turning } from "./parts.ts";

// The results

const CELL = 86;
/**
 * With CELL this makes GRID 6 × 86 + 5 × 14 = 586. The scroll view is 48 higher than that for its
 * padding of 24 above and below, so six full rows fit before it has to scroll.
 */
const GAP = 14;
/** Six cells, across and down. */
const GRID = 6 * CELL + 5 * GAP;

// The effect comes before the button because later siblings are drawn over earlier ones. The
// button has the full size of the cell, and the icon of 56 leaves 15 free to its left and right.
prefab("uiprefab/ShopSummonRewardItem", ShopSummonRewardItem, (v) =>
  box({ w: CELL, h: CELL }, [
    skeleton("effect/summon/result", { name: "ui_eff_call04", hidden: true }),
    v.clickBtn({ w: CELL, h: CELL }, [
      v.frameSprite("", { w: CELL, h: CELL }),
      v.iconSprite("", { w: 56, h: 56, y: 1 }),
    ]),
  ]),
);

// The order of the parts is their depth: rays, board, then the crown over the board's top edge.
// The board is 700 high around y 26, so it spans −324 to 376, and the buttons at −392 and −494 lie
// below it. The crown has no size and serves as the origin for what it holds.
prefab("uiprefab/shopSummonReward/ShopSummonRewardView", ShopSummonRewardView, (v) => {
  const title = label.title(text("恭喜获得", "恭喜獲得", "Summoned!"), { y: 7, size: 38 });
  // Kept in a constant, since the root still needs components of its own before the callback
  // returns it.
  const window = screen({ dim: "dimReward" }, [
    // The bright cards would shine through a single veil.
    piece("dim", { fill: true }),
    v.Frame({ w: 720, h: 1120, y: FRAME_Y }, [
      turning(v.frame_reward_light.sprite("ui/rays", { w: 1360, h: 1360, y: 500, opacity: 120 })),
      box({ name: "Board", w: 688, h: 700, y: 26 }, [
        piece("panelShadow", { left: -26, right: -26, top: -26, bottom: -35 }),
        piece("panel", { fill: true }),
        piece("boxNight", { fill: 16 }),
        sprite("uiimage/summon/halo", { w: 620, h: 620, y: -14, tint: "#7A4FD0", opacity: 90 }),
        turning(sprite("uiimage/summon/fairyRing", { w: 560, h: 560, y: -14, tint: "#E7C6FF", opacity: 80 })),
        v.rewardScrollView({ w: 648, h: GRID + 48, bottom: 20, padding: 24 }, [
          v.RewardContentNode.grid({ w: GRID, columns: 6, gap: GAP, live: true }, []),
        ]),
      ]),
      box({ name: "Crown", w: 0, h: 0, y: 390 }, [
        v.frame_reward_redBg.sprite("uiimage/summon/halo", { w: 330, h: 330, y: 120, tint: "#FFB84A", opacity: 170 }),
        floating([
          v.titleSprite("uiimage/summon/orb", { w: 220, h: 230, y: 136 }),
          sparkle(-150, 170, 62),
          sparkle(156, 196, 70),
          sparkle(-226, 96, 38),
          sparkle(228, 104, 42),
        ]),
        v.frame_reward_titleBg.piece("titlePlate", { w: 440, scale: 1.3 }, [title]),
      ]),
      v.Btns.row({ y: -392, gap: 24 }, threeButtons(v)),
      v.CloseBtn.wood(text("收下", "收下", "Keep them"), { y: -494, w: 250 }),
    ]),
  ]);
  // Opacity 255 shows the window at full strength until something changes it.
  window.components.push(
    component("UIOpacity", { opacity: 255 }),
    component("Animation", { defaultClip: asset("summon/anim/results_open") }),
  );
  return window;
});

// The reminder

prefab("uiprefab/ShopSummonReminderView", ShopSummonReminderView, (v) =>
  panel({ w: 568, gap: 20, padding: [32, 68, 32, 36], title: 900010000 }, [
    label.heading(
      text("召唤券不够，用钻石补上吗？", "召喚券不夠，用鑽石補上嗎？", "Buy what is missing, and summon?"),
      {
        w: 500,
        h: 36,
      },
    ),
    box({ w: 504, h: 156, ground: "inset" }, [
      v.consumeSprite("icon/diamond", { w: 80, h: 80, x: -124, y: 20 }),
      v.consumeLabel.number("", { size: 32, x: -124, y: -44 }),
      piece("arrowNext"),
      v.buySprite("", { w: 80, h: 80, x: 124, y: 20 }),
      v.buyLabel.number("", { size: 32, x: 124, y: -44 }),
    ]),
    v.noPrompt(900010037),
    row({ gap: 36 }, [v.cancelBtn.wood(900010002, { w: 226 }), v.enterBtn.gold(900010001, { w: 226 })]),
  ]),
);

// The rates

prefab("uiprefab/ShopSummonTipItem", ShopSummonTipItem, (v) =>
  box({ w: 500, h: 56, ground: "boxNight" }, [
    v.qualitySprite("", { w: 486, h: 42, opacity: 36 }),
    v.qualityLabel.label("", { left: 24, size: 24 }),
    v.rateLabel.number("", { right: 22, size: 26 }),
  ]),
);

// Room for eight rows of 56 with seven gaps of 6, which is 490. The node for the rows repeats that
// height and starts at the top, so a shorter list leaves its space at the bottom.
prefab("uiprefab/ShopSummonTipView", ShopSummonTipView, (v) =>
  panel({ w: 572, gap: 14, title: text("召唤概率", "召喚機率", "Odds") }, [
    box({ w: 500, h: 64 }, [
      v.leftBtn({ w: 64, h: 64, x: -150 }, [piece("arrowNext", { mirrored: true })]),
      v.levelLabel.number("", { size: 34 }),
      v.rightBtn({ w: 64, h: 64, x: 150 }, [piece("arrowNext")]),
    ]),
    box({ w: 500, h: 8 * 56 + 7 * 6 }, [
      v.contentNode.column({ w: 500, h: 8 * 56 + 7 * 6, gap: 6, justify: "start", live: true }, []),
    ]),
    label.caption(
      text(
        "召唤越多，等级越高，手气越好。",
        "召喚越多，等級越高，手氣越好。",
        "Summoning raises the level, and your luck.",
      ),
    ),
  ]),
);
