/*
 * Builds the windows that show rings without changing them: the odds, the preview of all rings,
 * the totals and the showcase. Most of their layouts are left empty here, with only the columns,
 * gaps and widths fixed. The ring ground and the empty notice come from cells, and the row of
 * slots from pages, so the showcase has the same slots as the wearing page. Importing pages also
 * registers its prefabs first.
 */
import { SoulDrawInfo } from "../../../../src/features/soul/catalogue/SoulDrawInfoWindow.ts";
import { SoulInfoItem } from "../../../../src/features/soul/catalogue/SoulInfoItem.ts";
import { SoulPreview, SoulPreviewTypeItem } from "../../../../src/features/soul/catalogue/SoulPreviewWindow.ts";
import { SoulDisplay } from "../../../../src/features/soul/SoulDisplayWindow.ts";
import { SoulProperty } from "../../../../src/features/soul/SoulPropertyWindow.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import { box, column, panel, piece, prefab, sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { nothingHere, ringGround } from "./cells.ts";
import { slotRow } from "./pages.ts";

// One client class serves both prefabs, and only the columns differ. Four columns with gaps of 8
// leave 143 each in 596, enough for the 140 of a SoulItem; a single column suits the full width of
// SoulPreviewTypeItem.
for (const [name, columns] of [
  ["SoulInfoItem", 4],
  ["SoulPreviewItem", 1],
] as const) {
  prefab(`uiprefab/${name}`, SoulInfoItem, (v) =>
    column({ w: 596, live: true, gap: 6 }, [
      v.foldBtn({ w: 596, h: 60, ground: "boxNight" }, [
        v.qualitySprite("", { w: 38, h: 38, left: 14 }),
        v.typeLabel.label("", { left: 64, size: 24 }),
        v.percentLabel.number("", { right: 64, size: 24 }),
        v.arrowBtn({ w: 30, h: 30, right: 18 }, [piece("arrowOpen")]),
      ]),
      v.soulLayout.grid({ w: 596, columns, gap: 8, live: true, justify: "start" }, []),
    ]),
  );
}

// The property column is 520 wide like its lines, but scaled by 0.87 to about 452. Centred 56 to
// the right of the middle, it starts near 128, flush with the name.
prefab("uiprefab/SoulPreviewTypeItem", SoulPreviewTypeItem, (v) =>
  box({ w: 596, h: 166, ground: "row" }, [
    box({ w: 104, h: 104, left: 12 }, [ringGround(104), v.soulSprite("", { w: 78, h: 78 })]),
    v.nameLabel.rowTitle("", { left: 128, top: 10, w: 440, h: 32 }),
    v.attLayout.column({ w: 520, h: 116, x: 56, y: -18, scale: 0.87, gap: 4, live: true, justify: "start" }, []),
  ]),
);

/**
 * Padding of 10 on both sides leaves 604, just enough for groups 596 wide.
 */
const groups = { w: 624, h: 790, ground: "list", padding: 10, gap: 8 } as const;
// The height of 560 comes after the spread, as it has to override the 790 of groups.
prefab("uiprefab/SoulDrawInfo", SoulDrawInfo, (v) =>
  panel({ w: 672, title: text("召唤概率", "召喚機率", "Odds") }, [
    overgrown(v.soulScrollView({ ...groups, h: 560 }, [])),
  ]),
);
prefab("uiprefab/SoulPreview", SoulPreview, (v) =>
  panel({ w: 672, title: text("魂环预览", "魂環預覽", "All rings") }, [v.soulScrollView(groups, [])]),
);

// The notice is not hidden at the start, unlike the ones on the pages, so it shows until the view
// turns it off.
prefab("uiprefab/SoulProperty", SoulProperty, (v) =>
  panel({ w: 630, live: true, title: text("魂环总属性", "魂環總屬性", "Ring totals") }, [
    v.basePropLayout.grid({ w: 582, columns: 2, gap: 8, live: true, justify: "start" }, []),
    v.noProperty({ w: 400, h: 160 }, nothingHere(text("还没有佩戴魂环", "還沒有佩戴魂環", "No ring is worn yet"))),
  ]),
);

// The box has the size of the grotto picture, 624 by 420. roleSpine has no size of its own and
// only marks the point where the figure is hung. The show and hide buttons share one place and
// both start hidden, so the view must show one of them.
prefab("uiprefab/SoulDisplay", SoulDisplay, (v) =>
  panel({ w: 672, title: text("魂环展示", "魂環展示", "Showcase") }, [
    box({ w: 624, h: 420, clip: 14 }, [
      sprite("uiimage/soul/grotto", { fill: true }),
      v.roleSpine({ w: 0, h: 0, y: -145, scale: 0.78 }),
      box({ w: 360, h: 44, top: 14, ground: "capsule" }, [
        v.nameLabel.label(text("先佩戴一枚魂环吧", "先佩戴一枚魂環吧", "Wear a ring first"), {
          w: 330,
          h: 32,
          size: 24,
        }),
      ]),
      v.leftBtn({ w: 72, h: 96, left: 8 }, [piece("arrowNext", { mirrored: true })]),
      v.rightBtn({ w: 72, h: 96, right: 8 }, [piece("arrowNext")]),
    ]),
    v.positionListView({ ...slotRow, ground: "boxNight" }),
    box({ w: 624, h: 70 }, [
      v.showButton.gold(text("展示", "展示", "Show"), { w: 260, hidden: true }),
      v.unShowButton.wood(text("取消展示", "取消展示", "Hide"), { w: 260, hidden: true }),
    ]),
  ]),
);
