/** A pager's frame, and what all of its pages have. */

import type { giftPageFields, showpieceFields } from "../../../src/game/common/offers/GiftPage.ts";
import type { pagerFields } from "../../../src/game/common/offers/Pager.ts";
import { buttonInk } from "../../theme/theme.ts";
import { pieceSprite } from "../vocabulary/boxes.ts";
import { box, column, panel, piece, row, sprite } from "../vocabulary/index.ts";
import { component, type Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";
import { PropItem2Prefab } from "./items.ts";
import { socketed } from "./sparse.ts";

/**
 * Used for the frame's content node and for the pages built by `giftPage`, so a page fills its
 * frame exactly. A gift page stacks 400 + 126 + 28 + 70 and three gaps of 12, which is 660 of the
 * 680; a further line would need more height.
 */
const PAGE = { w: 564, h: 680 } as const;
const DOT = 48;
export const STAGE = { w: 564, h: 400 } as const;

export function pagerFrame(v: Builders<typeof pagerFields>, title: number): Part {
  // Passed on twice, as a child of the toggle and as the mark that it shows. Both must be the same
  // part, or the toggle would switch something outside the tree.
  const mark = piece("knob", { w: 32, h: 32, hidden: true });
  const template = v.toggle.marked(
    { w: DOT, h: DOT, hidden: true },
    [piece("capsuleWood", { w: 20, h: 20 }), mark],
    mark,
  );
  // Starts empty and holds only what is added at run time. The hidden toggle stands beside it
  // instead of inside, so it does not count as one of the dots.
  const strip = v.toggleGroupNode.row({ h: DOT, gap: 0, live: true }, []);
  strip.components.push(component("ToggleGroup"));
  // A function, so that each button gets an arrow of its own; the left one is the same picture
  // mirrored.
  const arrow = (mirrored: boolean) => [piece("arrowNext", { scale: 1.4, mirrored })];
  // The page leaves a margin of 28 at either side of the panel. The arrow buttons reach 70 past
  // the page, so they stand out 42 beyond the panel's edge.
  return panel({ w: 620, title, gap: 0 }, [
    box(PAGE, [
      v.contentNode(PAGE),
      v.leftBtn({ w: 76, h: 110, left: -70, y: 110 }, arrow(true)),
      v.rightBtn({ w: 76, h: 110, right: -70, y: 110 }, arrow(false)),
    ]),
    box({ w: PAGE.w, h: DOT }, [template, strip]),
  ]);
}

/** A stage, and below it the contents and the price. */
export function giftPage(
  v: Builders<typeof giftPageFields>,
  picture: string,
  onStage: Part[],
  { limit = "", time = "", payIcon = [] }: { limit?: string | number; time?: string | number; payIcon?: Part[] } = {},
): Part {
  const pay = v.payButton({ w: 260, h: 70 }, [
    row({ gap: 6, y: 3, live: true }, [...payIcon, v.payLabel.number("", { size: 28, outline: buttonInk.gold })]),
  ]);
  pay.components.unshift(pieceSprite("buttonGold"));
  // The sockets match the list's cells by centre: 68, 188, 308 and 428, a step of 96 + 24. Four
  // cells with gaps and padding take 490 of the list's 496, and further ones are reached by
  // scrolling sideways.
  return column({ ...PAGE, gap: 12, justify: "start" }, [
    sprite(picture, STAGE, [
      ...onStage,
      box({ w: 340, h: 36, bottom: 10, ground: "capsule" }, [v.timeLabel.night(time, { w: 310, h: 30 })]),
    ]),
    socketed(
      v.listView({ rows: PropItem2Prefab, horizontal: true, w: 496, h: 126, gap: 24, padding: [17, 12, 17, 12] }),
      { first: [68, 63], step: [120, 0], columns: 4 },
    ),
    v.limitLabel.caption(limit, { w: 300, h: 28 }),
    pay,
  ]);
}

/** Quality and name, at the stage's upper left. */
export const showpieceName = (v: Builders<typeof showpieceFields>): Part =>
  box({ w: 320, h: 80, left: 14, top: 14, ground: "boxNight" }, [
    row({ left: 16, top: 8, w: 288, h: 28, gap: 0, justify: "start", live: true }, [
      v.qualityLabel1.label("", { size: 21 }),
      v.qualityLabel2.label("", { size: 21 }),
    ]),
    v.nameLabel.label("", { left: 16, bottom: 10, w: 288, h: 34, size: 26 }),
  ]);
