/*
 * Lays out the daily sign-in: a window with a single tab, the page inside it, and the two kinds of
 * cell that the page's lists repeat. The cells are registered first because the page passes them
 * to its scroll views as their rows. The window doesn't contain the page but keeps an empty node
 * of the page's size for it. States of a cell, such as received or open to make up, are parts laid
 * over each other, and most of them start hidden.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { WelfareSignDailyItem } from "../../../src/features/welfare/WelfareSignDailyItem.ts";
import { WelfareSignDailyRewardItem } from "../../../src/features/welfare/WelfareSignDailyRewardItem.ts";
import { WelfareSignPage } from "../../../src/features/welfare/WelfareSignPage.ts";
import { WelfareView } from "../../../src/features/welfare/WelfareWindow.ts";
import { PropItemPrefab } from "../../prefabs/common/items.ts";
import { takenMark } from "../../prefabs/common/loginDays.ts";
import {
  box,
  button,
  column,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  tabs,
} from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

/**
 * The height is the sum of the page's parts: 150 + 48 + 586 + 196 and three gaps of 8 make 1004. A
 * change to one of them has to be made up for here or in another.
 */
const PAGE = { w: 640, h: 1004 } as const;

/** Seven in a row, so that the whole month is seen at once. */
const Day = prefab("uiprefab/welfare/WelfareSignDailyItem", WelfareSignDailyItem, (v) => {
  // A function, so that each strip gets parts of its own.
  const note = (ground: "boxNight" | "boxMoss", words: number) => [
    piece(ground, { fill: true }),
    label.small(words, { w: 68, h: 22, size: 16 }),
  ];
  // Both strips lie on the same spot at the bottom of the cell, so no more than one should be
  // shown at a time.
  const strip = { w: 82, h: 26, bottom: 3, hidden: true } as const;
  // Seven cells of 86 with gaps of 3 and the padding of 7 on both sides take 634 of the list's
  // 640. Down, five rows of 110 with gaps of 4 take 566 of the 572 inside the padding, enough for
  // 31 days.
  return button({ w: 86, h: 110 }, [
    piece("row", { fill: true }),
    v.propItem.nested(PropItemPrefab, { y: -14, scale: 0.76 }),
    v.dayLabel.strong("", { top: 7, w: 74, h: 22, size: 16 }),
    v.receivedNode({ fill: true, hidden: true }, takenMark(1.3)),
    v.vipNode({ w: 54, h: 20, left: 0, top: 28, ground: "capsule" }, [v.vipLabel.small("", { color: "#FFD75A" })]),
    v.reSignNode(strip, note("boxNight", text("补签", "補簽", "Make up"))),
    v.vipRewardNode(strip, note("boxMoss", text("再领", "再領", "Again"))),
  ]);
});

const Sum = prefab("uiprefab/welfare/WelfareSignDailyRewardItem", WelfareSignDailyRewardItem, (v) => {
  // Shared by the gift and both marks so that they cover each other exactly. With 12 above it, the
  // middle of this square lies 20 above the cell's, which is where the item stands.
  const place = { w: 82, h: 82, top: 12 } as const;
  return box({ w: 112, h: 146 }, [
    v.propItem.nested(PropItemPrefab, { y: 20, scale: 0.85 }),
    v.fullReward(place, [v.fullRewardBtn.picture("icon/emoji/wrapped-gift", { w: 82, h: 82 })]),
    v.receivedNode({ ...place, hidden: true }, takenMark(1.3)),
    v.receivedFullNode({ ...place, hidden: true }, [piece("tick", { scale: 1.6 })]),
    v.dayLabel.label("", { bottom: 0, w: 108, h: 26, size: 19 }),
  ]);
});

// The bar and the list of rewards both begin at 22, and the cells of 112 with gaps of 9 put a
// reward every 121 along the bar. The five take 596 of the list's 604. Changing a width, a gap or
// the left edge moves the rewards away from their marks on the bar.
prefab("uiprefab/welfare/WelfareSignPage", WelfareSignPage, (v) =>
  column({ ...PAGE, gap: 8, justify: "start" }, [
    sprite("uiimage/welfare/banner", { w: 640, h: 150 }, [
      box({ w: 104, h: 112, left: 20, ground: "row" }, [
        box({ w: 92, h: 30, top: 6, ground: "boxMoss" }, [label.small(text("月份", "月份", "Month"), { size: 17 })]),
        v.mouthLabel.heading("", { size: 52, y: -16 }),
      ]),
      label.title(text("每日签到", "每日簽到", "Daily sign-in"), { left: 142, y: 24, w: 340, h: 50 }),
      v.openTimeLabel.label("", { left: 142, y: -26, w: 350, h: 28 }),
    ]),
    box({ w: 640, h: 48 }, [
      v.tipsBtn.help({ left: 0 }),
      v.reSignDayLabel.strong("", { left: 62, w: 300, h: 28 }),
      row({ right: 8, w: 270, h: 40, gap: 6, live: true, justify: "end" }, [
        label.strong(text("下次补签", "下次補簽", "The next costs")),
        v.reSignCostSprite(`uiimage/item/${Id.DIAMOND}`, { w: 34, h: 34 }),
        v.reSignCostLabel.rowTitle(""),
      ]),
    ]),
    v.signScrollView({ rows: Day, w: 640, h: 586, columns: 7, gap: 3, gapY: 4, padding: 7 }),
    box({ w: 640, h: 196, ground: "boxNight" }, [
      row({ left: 20, top: 10, w: 400, h: 32, gap: 6, live: true, justify: "start" }, [
        label.night(text("本月已签到", "本月已簽到", "Signed this month")),
        v.daySignLabel.number("", { size: 26, color: "#9FE35E" }),
        v.dayMaxLabel.number(""),
      ]),
      // The five rewards stand at 10, 33, 55, 77 and 100 % of its length.
      v.activePbar.time({ w: 544, h: 20, left: 22, bottom: 36 }),
      v.daysScrollView({ rows: Sum, horizontal: true, ground: "", w: 604, h: 146, left: 22, bottom: 8, gap: 9 }),
    ]),
  ]),
);

prefab("uiprefab/welfare/WelfareView", WelfareView, (v) => {
  // Built ahead of the window, because the red badge is added to the tab's children afterwards.
  const tab = v.signToggle.tab(text("签到", "簽到", "Sign in"), { w: 220, checked: true });
  tab.children.push(v.redNode_sign.badge({ right: 2, top: -8 }));
  // The tabs take the page's width, and the content node and the one inside it take its full size,
  // so PAGE is the one place to change them.
  return screen({ dim: "dim" }, [
    panel({ w: 696, gap: 8, y: -10, title: text("福利", "福利", "Sign-in") }, [
      tabs([tab], { w: PAGE.w }),
      v.contents(PAGE, [v.signContentNode(PAGE)]),
      v.exitBtn.close(),
    ]),
  ]);
});
