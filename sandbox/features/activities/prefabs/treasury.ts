/*
 * Lays out the treasury: an outer window with three tabs, two draw pages and a page of packs. The
 * window holds one empty node for each tab, as large as the pages that belong there, and draws the
 * title, currency and time above them. Both draw pages come from one loop over a small table,
 * which gives the view class, the vault's picture and the name of the pool. Packs use the row that
 * is shared with the capsule draw.
 */
import {
  AncientTreasureGiftItem,
  AncientTreasureGiftView,
} from "../../../../src/features/activities/treasury/AncientTreasureGiftPage.ts";
import { AncientTreasureView } from "../../../../src/features/activities/treasury/AncientTreasureWindow.ts";
import {
  AncientTreasureEpicView,
  AncientTreasureSupremeView,
  draws,
} from "../../../../src/features/activities/treasury/TreasuryDrawPage.ts";
import { barFace, barMark } from "../../../prefabs/common/bottomBar.ts";
import { PAGE_WIDTH, timeCapsule } from "../../../prefabs/common/claims.ts";
import { onGold, TAB_BAR } from "../../../prefabs/common/goods.ts";
import { TreasureItemPrefab } from "../../../prefabs/common/items.ts";
import { headline } from "../../../prefabs/common/loginDays.ts";
import {
  box,
  type check,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { cost, marquee, packRow, skipCover, WHOLE } from "./wheelPieces.ts";

function tab(make: typeof check, icon: string, words: number): Part {
  // The mark goes both into the face and to marked, and it must be the same part, or the toggle
  // would switch something that is not on the screen.
  const mark = barMark();
  const face = barFace(`icon/emoji/${icon}`, words, 170, mark);
  return make.marked({ w: 196, h: TAB_BAR }, face, mark);
}

prefab("uiprefab/activity/AncientTreasureView", AncientTreasureView, (v) => {
  // Three tabs of 196 take 588 of the 600, and with the exit's 96 they still fit the bar's 720.
  const tabs = row({ right: 0, w: 600, h: TAB_BAR, gap: 0, justify: "end", live: true }, [
    tab(v.epicToggle, "old-key", text("史诗宝库", "史詩寶庫", "Epic")),
    tab(v.supremeToggle, "dragon-face", text("至尊宝库", "至尊寶庫", "Supreme")),
    tab(v.giftToggle, "wrapped-gift", text("宝库补给", "寶庫補給", "Supplies")),
  ]);
  // Otherwise it would choose a tab itself, and load a page that nobody has asked for.
  tabs.components.push(component("ToggleGroup", { allowSwitchOff: true }));
  // The three content nodes lie on top of each other, so one at a time should be shown. They
  // precede the title and the currency, which therefore stay visible over a page.
  return screen({}, [
    sprite("scene/cave", { fill: true }),
    piece("dim", { fill: true, opacity: 110 }),
    box({ fill: true, solid: true }),
    box(WHOLE, [
      v.epicContentNode(WHOLE),
      v.supremeContentNode(WHOLE),
      v.giftContentNode(WHOLE),
      titlePlate(text("远古宝库", "遠古寶庫", "The treasury"), { top: 16 }),
      v.currencyLayout.row({ w: 128, h: 44, right: 12, top: 32, live: true }, []),
      v.layoutTime({ w: 280, h: 36, top: 102, hidden: true }, [timeCapsule(v.timeLabel, {})]),
    ]),
    box({ w: 720, h: TAB_BAR, bottom: 0, ground: "navigationBar", solid: true }, [
      v.exitBtn({ w: 96, h: TAB_BAR, left: 0 }, [piece("exit")]),
      tabs,
    ]),
  ]);
});

/**
 * The second entry completes the picture's name, as in vault_epic, so it has to match a key among
 * the wheel pictures.
 */
const editions = [
  [AncientTreasureEpicView, "epic", text("本服奖池", "本服獎池", "Your server's pool")],
  [AncientTreasureSupremeView, "supreme", text("全服奖池", "全服獎池", "All servers' pool")],
] as const;

for (const [view, edition, pool] of editions) {
  // The prize list is a child of the vault picture, so its position counts from the picture's
  // edges and it moves along with the shelves.
  prefab(`uiprefab/${view.NAME}`, view, (v) =>
    box(WHOLE, [
      v.tipsBtn.help({ left: 20, top: 26 }),
      marquee(v, { top: 148 }),
      sprite(`uiimage/wheels/vault_${edition}`, { w: 680, h: 710, top: 196 }, [
        label.place(pool, { top: 180, w: 400, h: 38 }),
        v.prizeListView({
          rows: TreasureItemPrefab,
          columns: 4,
          w: 576,
          h: 376,
          top: 208,
          gap: 40,
          gapY: 80,
          padding: [36, 32, 36, 60],
          ground: "",
        }),
      ]),
      box({ w: 680, h: 70, top: 924, ground: "boxNight" }, [
        v.tipLabel("", { w: 660, lineHeight: 46, align: "center", color: "cream" }),
      ]),
      ...draws.flatMap(([name, count], index) => {
        // Centres three draws: the indexes 0, 1 and 2 give -230, 0 and 230. Another number of
        // draws would need a new offset, and with buttons of 212 the gap is just 18.
        const x = (index - 1) * 230;
        const words = text(`寻宝${count}次`, `尋寶${count}次`, `Hunt ${count}`);
        // Field names are put together from the draw's name, so a new draw needs a matching Count
        // field and Button field in the view. A single draw gets the green button, larger ones the
        // gold.
        return [
          cost("uiimage/item/world-map", v[`treasure${name}Count`], { x, top: 1018 }),
          v[`get${name}Button`][count === 1 ? "green" : "gold"](words, { x, top: 1058, w: 212 }),
        ];
      }),
      skipCover(v.blockInputBtn, { y: -434, h: 130 }),
    ]),
  );
}

/**
 * Unlike the capsule packs, the price has an icon in front of the number, and both are fields that
 * the item can fill.
 */
const Pack = prefab("uiprefab/AncientTreasureGiftItem", AncientTreasureGiftItem, (v) =>
  packRow(v, [v.enter1Icon("", { w: 36, h: 36 }), v.enter1Label.number("", onGold)]),
);

// Brings no backdrop or exit of its own and has the size of the window's content nodes. The panel
// starts at 116, below the title plate.
prefab("uiprefab/AncientTreasureGiftView", AncientTreasureGiftView, (v) =>
  box(WHOLE, [
    panel({ w: 680, top: 116 }, [
      headline(
        "uiimage/wheels/supplies",
        150,
        text("补给站", "補給站", "Stock up"),
        text("没有寻宝令，就没有宝藏", "沒有尋寶令，就沒有寶藏", "No warrant, no treasure"),
      ),
      v.itemList({ rows: Pack, w: PAGE_WIDTH, h: 800, padding: [11, 10, 11, 10] }),
    ]),
  ]),
);
