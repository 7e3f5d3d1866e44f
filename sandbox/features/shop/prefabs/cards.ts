/** The goods, as each page shows them. */
import { ShopGiftItem } from "../../../../src/features/shop/pages/ShopGiftItem.ts";
import { ShopGroceriesItem } from "../../../../src/features/shop/pages/ShopGroceriesItem.ts";
import { HALVES } from "../../../../src/features/shop/pages/ShopPage.ts";
import { ShopAdItem } from "../../../../src/features/shop/pages/ShopPageAd.ts";
import { ShopStarItem } from "../../../../src/features/shop/pages/ShopPageStar.ts";
import { ShopTimeLimitItem } from "../../../../src/features/shop/pages/ShopTimeLimitItem.ts";
import { onGold, priceButton, SOLD_OUT, stamp } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { box, label, nested, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { CARD, ROW } from "./pieces.ts";

/**
 * Where the two halves of a row go. Two cards of 334 in a row of 676 leave 8 between them.
 */
const side = { 1: { left: 0 }, 2: { right: 0 } } as const;
/**
 * Just indexes to map over, one for each reward slot of a gift pack or a time-limited card.
 */
const four = [0, 1, 2, 3];
/**
 * The dark box behind the goods. It is 24 narrower than the card, which leaves 12 on either side
 * when centred, the same as the default distance from the top.
 */
const showcase = (height: number, top = 12) => piece("boxNight", { w: CARD - 24, h: height, top });

// One row holds two cards, and the names of the bound fields are put together from the half:
// content1, icon1, count1Label, then the same with 2. A field renamed in ShopStarItem must
// therefore keep its number in the same position. The dark box ends at 194, just above the name at
// 200.
prefab("uiprefab/ShopStarItem", ShopStarItem, (v) =>
  box(
    { w: ROW, h: 316 },
    HALVES.map((half) =>
      v[`content${half}`]({ w: CARD, h: 316, ground: "row", ...side[half] }, [
        showcase(182),
        v[`icon${half}`]("", { w: 200, h: 160, top: 28 }),
        row({ right: 24, top: 152, gap: 2 }, [
          sprite("uiimage/item/star", { w: 32, h: 32 }),
          v[`count${half}Label`].number("", { size: 28 }),
        ]),
        v[`tip${half}`].row({ left: 4, top: 6, h: 32, gap: 4, padding: [10, 0, 10, 0], ground: "tag" }, [
          v[`tip${half}TitleLabel`].night("", { size: 17 }),
          v[`tip${half}IconSprite`]("uiimage/item/star", { w: 26, h: 26 }),
          v[`tip${half}Label`].number("", { size: 19 }),
        ]),
        v[`name${half}Label`].rowTitle("", { w: 290, h: 30, top: 200 }),
        v[`enterButton${half}`].gold(v[`enter${half}Label`].label(text("购买", "購買", "Buy"), onGold), { bottom: 12 }),
      ]),
    ),
  ),
);

// The reward grid and the button share the width closely. Two columns of 178 from 184 on end at
// 540, and the button, 122 wide and 12 from the right, begins at 542. Widening a slot would push
// the rewards under the button.
prefab("uiprefab/ShopGiftItem", ShopGiftItem, (v) => {
  // A function rather than one shared part, so that each of the four slots gets its own nested
  // item and label. The label is found by its node name, not bound through v, so the name has to
  // stay.
  const slot = () =>
    box({ w: 178, h: 66 }, [
      nested(PropItem2Prefab, { x: -57, scale: 0.66 }),
      label.text("", { name: "Label", size: 15, left: 66, w: 112, h: 44, wrap: true, lines: "center" }),
    ]);
  return box({ w: ROW, h: 204 }, [
    v.Frame({ fill: true, ground: "row" }, [
      piece("boxNight", { w: 164, h: 180, left: 12 }),
      v.icon("", { w: 170, h: 136, left: 9 }),
      v.titleLabel.heading("", { left: 188, top: 16, w: 410, h: 36 }),
      v.rewardLayout.grid({ left: 184, top: 56, columns: 2, gap: 0 }, four.map(slot)),
      v.enterButton.gold(v.enterLabel.label("", onGold), { w: 122, right: 12, bottom: 42 }),
      v.tip.row({ left: 4, top: 6, h: 32, gap: 6, padding: [10, 0, 10, 0], ground: "tag" }, [
        v.tipTitleLabel.night("", { size: 17 }),
        v.tipLabel.number("", { size: 19 }),
      ]),
      v.tipButton.help({ right: 8, top: 6 }),
    ]),
  ]);
});

/**
 * Built in halves like the star row, with field names that carry 1 or 2. The lock and the sold-out
 * tag come last so that they lie over the goods: at y 56 in a card 276 high their centre is 82
 * from the top, and the icon spans 22 to 146.
 */
export const GroceriesRow = prefab("uiprefab/ShopGroceriesItem", ShopGroceriesItem, (v) =>
  box(
    { w: ROW, h: 276 },
    HALVES.map((half) =>
      v[`content${half}`]({ w: CARD, h: 276, ground: "row", ...side[half] }, [
        piece("inset", { w: CARD - 24, h: 144, top: 12 }),
        v[`icon${half}`]("", { w: 124, h: 124, top: 22 }),
        v[`count${half}Label`].number("", { size: 28, right: 24, top: 114 }),
        v[`name${half}Label`].rowTitle("", { w: 290, h: 30, top: 160 }),
        priceButton(v[`enter${half}Btn`], { w: 230, bottom: 12 }, [
          v[`enter${half}Icon`].sprite("uiimage/item/diamond", { w: 38, h: 38 }),
          v[`enter${half}Label`].label("", onGold),
        ]),
        v[`tip${half}`].row({ left: 4, top: 6, h: 32, padding: [10, 0, 10, 0], ground: "tag" }, [
          v[`tip${half}Label`].night("", { size: 18 }),
        ]),
        v[`lock${half}Node`].row({ y: 56, h: 46, gap: 6, padding: [18, 0, 22, 0], ground: "capsuleWood" }, [
          sprite("icon/emoji/locked", { w: 30, h: 30 }),
          v[`lock${half}Label`].night("", { size: 22 }),
        ]),
        v[`sales${half}Node`]({ w: 150, h: 52, y: 56 }, [
          piece("tag", { fill: true, angle: 7 }),
          label.night(SOLD_OUT, { size: 26, angle: 7 }),
        ]),
      ]),
    ),
  ),
);

/**
 * The glow and the reward grid are centred on the dark box, not on the card. The box spans 52 to
 * 282, so its middle is at 167, which is 19 above the card's middle at 186; hence y 19 for both.
 * Moving the box means changing both.
 */
export const TimeLimitCard = prefab("uiprefab/ShopTimeLimitItem", ShopTimeLimitItem, (v) => {
  const button = priceButton(v.enterButton, { w: 230, bottom: 12 }, [
    v.priceIcon("", { w: 38, h: 38 }),
    v.sureButtonLabel.label("", onGold),
  ]);
  // The badge is added to the finished button as its last child, so it lies over the price and
  // moves with the button.
  button.children.push(v.RedNode.badge());
  // The grid's 210 less 4 of padding on both sides and a gap of 10 leaves 96 for each of the two
  // columns. In the tip, both labels sit at x -28 like frameRight, so that is the frame they are
  // read on.
  return box({ w: CARD, h: 372, ground: "row" }, [
    v.titleLabel.rowTitle("", { w: 300, h: 32, top: 14 }),
    showcase(230, 52),
    piece("glow", { y: 19, opacity: 130 }),
    v.rewardLayout.grid(
      { w: 210, h: 210, y: 19, columns: 2, gap: 10, padding: 4, live: true },
      four.map(() => nested(PropItem2Prefab)),
    ),
    button,
    // It hangs over the card's edge, and its frame reaches inwards, where a fourth reward would lie.
    v.tip({ w: 0, h: 0, y: -34 }, [
      v.frameLeft.piece("tag", { w: 92, h: 52, x: 28 }),
      v.frameRight.piece("tag", { w: 92, h: 52, x: -28 }),
      v.tipTitleLabel.night("", { size: 16, w: 82, h: 21, x: -28, y: 12 }),
      v.tipLabel.number("", { size: 20, w: 82, h: 25, x: -28, y: -11 }),
    ]),
  ]);
});

/**
 * The two buttons and the received stamp share one centre, 125 from the right edge: 18 plus half
 * of 214, or 50 plus half of 150. One can thus take another's place without a shift. The rewards
 * end at 428, clear of the buttons, which begin at 444.
 */
export const AdRow = prefab("uiprefab/ShopAdItem", ShopAdItem, (v) =>
  box({ w: ROW, h: 164, ground: "row" }, [
    v.titleLabel.rowTitle("", { left: 22, top: 14, w: 420, h: 32, size: 24 }),
    v.listView({ rows: PropItem2Prefab, horizontal: true, ground: "", w: 408, h: 100, left: 20, bottom: 12 }),
    v.enterButton.green(900020061, { w: 214, right: 18, icon: "icon/emoji/television" }),
    v.getButton.gold(900010012, { w: 214, right: 18 }),
    v.receivedNode({ w: 150, h: 58, right: 50 }, stamp(900010013)),
  ]),
);
