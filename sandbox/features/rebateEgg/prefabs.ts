/*
 * Lays out the page of the rebate eggs: the nest, a button to peek, the count of cracked eggs and
 * a board at the bottom. The board exists twice, once with the price and the claim button and once
 * for when no egg is left. The second starts hidden.
 */
import { RebateEggView } from "../../../src/features/rebateEgg/RebateEggPage.ts";
import { pathsOf, timedPage } from "../../prefabs/common/timedPage.ts";
import { label, piece, prefab, row, sprite } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";

/**
 * Shared by `normalBg` and `maxBg`, so that one can take the other's place without a jump.
 */
const board = { w: 640, h: 270, bottom: 150, ground: "panel" } as const;

// The same layout is registered under each path that belongs to the view.
for (const path of pathsOf(RebateEggView)) {
  // The row with the price starts hidden and its number empty. The words around it already name
  // the currency, so `priceLabel` takes a bare number in yuan, whereas the server counts in fen.
  prefab(path, RebateEggView, (v) =>
    timedPage("meadow", text("返利彩蛋", "返利彩蛋", "Rebate eggs"), v.remainTime.night, [
      sprite("uiimage/rebateEgg/nest", { w: 560, h: 700, top: 196 }),
      v.tipsBtn.round("icon/emoji/magnifying-glass-tilted-left", text("看一眼", "看一眼", "Peek"), {
        right: 56,
        top: 290,
        scale: 1.3,
      }),
      piece("capsule", { w: 280, h: 44, top: 790 }, [
        sprite("uiimage/rebateEgg/egg", { w: 45, h: 54, left: 2 }),
        label.night(text("已砸开", "已砸開", "Eggs cracked"), { left: 60, size: 22 }),
        v.eggCountLabel.number("0", { right: 24, size: 28, color: "gold" }),
      ]),
      v.normalBg.column({ ...board, gap: 12, padding: [24, 30, 24, 28], live: true }, [
        label.text(
          text(
            "充值越多，彩蛋越大。母鸡对此不予置评。",
            "儲值越多，彩蛋越大。母雞對此不予置評。",
            "Top up, and the eggs get richer. The hen has no comment.",
          ),
          { w: 560, h: 30, size: 22 },
        ),
        v.unlockLayout.row({ h: 44, live: true, hidden: true }, [
          label.heading(text("再充值", "再儲值", "Top up ¥")),
          v.priceLabel.heading("", { size: 34, color: "bad" }),
          label.heading(text("元，解锁下一颗", "元，解鎖下一顆", "more for the next")),
        ]),
        v.receiveBtn.gold(v.btnLabel.label(text("砸蛋", "砸蛋", "Crack it"), { size: 42, outline: buttonInk.gold }), {
          size: "huge",
        }),
      ]),
      v.maxBg({ ...board, hidden: true }, [
        row({ gap: 20 }, [
          sprite("icon/emoji/hatching-chick", { w: 150, h: 150 }),
          label.heading(
            text(
              "彩蛋全都砸开了，\n母鸡休假去了。",
              "彩蛋全都砸開了，\n母雞休假去了。",
              "All eggs are cracked. The hen is on holiday.",
            ),
            { w: 340, wrap: true, align: "left" },
          ),
        ]),
      ]),
    ]),
  );
}
