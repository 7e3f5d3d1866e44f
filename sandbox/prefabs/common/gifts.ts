/*
 * Registers a gift cell, a window in which one reward is picked out of a gift, and a window that
 * lists the gifts themselves. The picking window uses the cell as the row of its grid, while the
 * gift list uses the common item cell. Both grids take the same measures, so a change of column,
 * gap or padding reaches both.
 */
import { GiftItem } from "../../../src/game/common/gifts/GiftItem.ts";
import { GiftOptional } from "../../../src/game/common/gifts/GiftOptional.ts";
import { OptionalGiftListView } from "../../../src/game/common/gifts/OptionalGiftListWindow.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";
import { box, label, panel, piece, prefab, row, sprite } from "../vocabulary/index.ts";
import { component, linkTo } from "../vocabulary/part.ts";
import { CELL, PropItem2Prefab } from "./items.ts";
import { fitted } from "./rewards.ts";
import { socketed } from "./sparse.ts";

/**
 * Five cells of 96, four gaps of 16 and 17 of padding at either side come to 578, so five columns
 * fit with 6 to spare.
 */
const WIDTH = 584;
/** Five cells fill the width. */
const cells = { columns: 5, gap: 16, w: WIDTH, padding: [17, 18, 17, 18] } as const;

const Content = prefab("uiprefab/GiftItem", GiftItem, (v) => {
  // Built ahead of the box because it is needed twice, as a child and as the target of a link. The
  // frame inside it reaches 7 beyond the cell on each side.
  const mark = v.selected({ fill: true, hidden: true }, [
    sprite("ui/slotChosen", { fill: -7 }),
    piece("tick", { right: -10, top: -12 }),
  ]);
  const content = box({ w: CELL, h: CELL }, [
    v.borderSprite("", { w: CELL, h: CELL }),
    v.iconSprite("", { w: 60, h: 60, y: 2 }),
    v.countLabel.number("", { right: 8, bottom: 6, w: 80, h: 26 }),
    mark,
  ]);
  // The link must point at the very part that was placed in the box; a second mark built for it
  // would not be in the tree.
  content.components.push(component("ListItem", { selectedMark: linkTo(mark) }));
  return content;
});

prefab("uiprefab/GiftOptional", GiftOptional, (v) => {
  const title = v.titleLabel.title("", { w: 300, h: 47 });
  return panel({ w: 640, live: true, gap: 18, padding: [24, 60, 24, 34], title }, [
    v.tipLabel.strong("", { size: 22, w: WIDTH, h: 30 }),
    fitted(v.rewardsGridView({ ...cells, rows: Content, h: 304 })),
    v.propLayout({ w: WIDTH, h: 132, ground: "row", hidden: true }, [
      piece("plateRead", { w: 96, h: 96, left: 18 }),
      v.propSprite("", { w: 72, h: 72, left: 30 }),
      v.nameLabel.heading("", { left: 132, top: 16, w: 430, h: 34 }),
      v.descLabel.text("", { left: 132, top: 56, w: 430, h: 60, wrap: true }),
    ]),
    v.sureButton.gold(v.sureButtonLabel.label(900010001, { size: 29, outline: buttonInk.gold }), { w: 226 }),
  ]);
});

// The sockets are placed by centre and have to follow the grid's measures: the columns start at 68
// and step by 96 + 16 = 112, so the fifth is at 516, and the rows are at 69 and 181.
prefab("uiprefab/OptionalGiftListView", OptionalGiftListView, (v) =>
  panel({ w: 640, gap: 16, padding: [24, 56, 24, 30], title: text("自选礼包", "自選禮包", "Your gifts") }, [
    row({ gap: 14 }, [
      sprite("icon/gift", { w: 56, h: 56 }),
      label.strong(text("点一个礼包，挑一样喜欢的", "點一個禮包，挑一樣喜歡的", "Tap a gift and take your pick"), {
        size: 22,
      }),
    ]),
    socketed(v.giftListView({ ...cells, rows: PropItem2Prefab, h: 250 }), {
      first: [20 + CELL / 2, 21 + CELL / 2],
      step: [CELL + 16, CELL + 16],
      columns: 5,
      rows: 2,
    }),
  ]),
);
