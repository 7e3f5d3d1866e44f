/*
 * Registers a page that shows the item and currency widgets together, with eight buttons to try
 * them. Two currency capsules are nested directly, while the row beside them and the row of prizes
 * start empty for the view to fill. The item list takes whatever height the other rows leave in
 * the panel.
 */
import { ItemsView } from "../../../src/debug/common/ItemsView.ts";
import { text } from "../../tables/rows.ts";
import { grid, nested, panel, prefab, row, screen, spacer, sprite } from "../vocabulary/index.ts";
import { CurrencyPrefab, PropItemPrefab } from "./items.ts";
import { RewardTitlePrefab } from "./rewards.ts";

/** Shows the widgets for items. */
prefab("uiprefab/ItemsView", ItemsView, (v) => {
  // Shared by the eight buttons: two columns of 270 and a gap of 16 make 556, which fits the
  // panel's 656.
  const size = { w: 270 };
  // The scene comes first so that it lies behind the heading and the panel.
  return screen({}, [
    sprite("scene/forest", { fill: true }),
    nested(RewardTitlePrefab, { top: 0 }),
    panel({ w: 656, h: 1080, bottom: 24, gap: 24, title: text("物品", "物品", "Items") }, [
      row({ gap: 12, h: 48 }, [
        v.coins.nested(CurrencyPrefab),
        v.diamonds.nested(CurrencyPrefab),
        spacer(),
        v.currencies.row({ live: true, w: 270, gap: 14 }, []),
      ]),
      v.items({ rows: PropItemPrefab, columns: 5, gap: 18, grow: true, padding: [12, 20, 12, 20] }),
      v.prizes.row({ live: true, h: 126, gap: 24, align: "start" }, []),
      grid({ columns: 2, gap: 16 }, [
        v.oneBtn.gold(text("一件奖励", "一件獎勵", "One reward"), size),
        v.fewBtn.gold(text("几件奖励", "幾件獎勵", "A few"), size),
        v.manyBtn.gold(text("许多奖励", "許多獎勵", "Many"), size),
        v.prizeBtn.gold(text("大奖", "大獎", "Jackpot"), size),
        v.previewBtn.green(text("可领取", "可領取", "Ready"), size),
        v.notYetBtn.green(text("未达成", "未達成", "Not yet"), size),
        v.gainBtn.wood(text("捡到钱", "撿到錢", "Find money"), size),
        v.languageBtn.wood(text("语言", "語言", "Language"), size),
      ]),
    ]),
  ]);
});
