/*
 * Registers two windows about paying: one asks whether to finish something at once for a price,
 * the other shows a set of extra rewards above a button with their price. Both bind their title,
 * texts and buttons to the view, with default wording where there is any. The small sparkle helper
 * is exported for other scenes as well.
 */
import { ActivateExtraRewardView } from "../../../src/game/common/offers/ActivateExtraRewardWindow.ts";
import { SpeedUpTipView } from "../../../src/game/common/offers/SpeedUpTipWindow.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";
import { box, label, panel, piece, prefab, row, screen, sprite } from "../vocabulary/index.ts";
import { PropItemPrefab } from "./items.ts";
import { fitted } from "./rewards.ts";

// The title is a bound label instead of a bare text id, so the view can reach it and change the
// wording.
prefab("uiprefab/SpeedUpTipView", SpeedUpTipView, (v) => {
  const title = v.titleLabel.title(900010000, { w: 220, h: 47 });
  // In the inset of 156 the price row covers 22 to 78 from the top and the question 96 to 130,
  // which leaves 18 between them. Larger figures or a second line of text need a higher box.
  return screen({ behind: v.blockBg({ ground: "dim", solid: true }) }, [
    panel({ w: 568, live: true, gap: 20, padding: [32, 68, 32, 36], title }, [
      box({ w: 504, h: 156, ground: "inset" }, [
        row({ top: 22, gap: 10, h: 56 }, [
          label.heading(text("花费", "花費", "Pay")),
          v.consumeSprite("icon/diamond", { w: 52, h: 52 }),
          v.consumeLabel.number("", { size: 36 }),
        ]),
        v.descLabel.heading(text("立即完成？", "立即完成？", "and finish at once?"), {
          bottom: 26,
          size: 24,
          w: 470,
          h: 34,
        }),
      ]),
      v.noPrompt(900010037),
      row({ gap: 36 }, [
        v.cancelButton.wood(v.cancelButtonLabel.label(900010002, { size: 29, outline: buttonInk.wood }), { w: 226 }),
        v.sureButton.gold(v.sureButtonLabel.label(900010001, { size: 29, outline: buttonInk.gold }), { w: 226 }),
      ]),
    ]),
  ]);
});

/**
 * A const cannot be read before its line has run, so this stays above the prefab whose builder
 * calls it.
 */
export const sparkle = (x: number, y: number, size: number) =>
  sprite("icon/emoji/sparkles", { x, y, w: size, h: size });

// The rays are 700 square and would spill over the window; the clipped box, 5 inside the 584 by
// 236 board, cuts them to 574 by 226. The list below goes through `fitted`, so that its ground
// follows when its height changes.
prefab("uiprefab/ActivateExtraRewardView", ActivateExtraRewardView, (v) => {
  const title = v.titleLabel.title(text("额外奖励", "額外獎勵", "Extra rewards"), { w: 300, h: 47 });
  const description = text("激活后即可领取", "啟用後即可領取", "Activate to claim all this");
  return panel({ w: 640, live: true, gap: 18, padding: [24, 60, 24, 34], title }, [
    box({ w: 584, h: 236, ground: "boxNight" }, [
      box({ fill: 5, clip: 10 }, [sprite("ui/rays", { w: 700, h: 700, y: 24, opacity: 150 })]),
      piece("glow", { w: 340, h: 200, y: 22 }),
      sprite("icon/coin", { w: 72, h: 72, x: -132, y: 0, angle: 14 }),
      sprite("icon/diamond", { w: 72, h: 72, x: 132, y: 0, angle: -14 }),
      sprite("icon/emoji/crown", { w: 150, h: 150, y: 30 }),
      sparkle(-200, 64, 44),
      sparkle(196, 72, 52),
      v.desLabel.label(description, { bottom: 16, size: 24, w: 540, h: 34 }),
    ]),
    fitted(v.rewardsList({ rows: PropItemPrefab, columns: 5, gap: 16, w: 584, h: 304, padding: [17, 18, 17, 18] })),
    v.buyBtn.gold(v.priceLabel.label("", { size: 32, outline: buttonInk.gold }), { w: 260, h: 76 }),
  ]);
});
