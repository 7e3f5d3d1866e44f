// The senior page, its cells and the preview, for every kind of gear.

import type { detailsFields } from "../../../../src/features/gear/shared/pieceDetails.ts";
import type { cellFields } from "../../../../src/features/gear/shared/SeniorCell.ts";
import type { seniorFields } from "../../../../src/features/gear/shared/SeniorPage.ts";
import type { PlaceName } from "../../../pictures/scenes.ts";
import { RING, SQUARE } from "../../../prefabs/common/cells.ts";
import {
  browseArrow,
  CELL,
  chosen,
  namePlate,
  rises,
  SLOT,
  stage,
  starRow,
  WIDTH,
} from "../../../prefabs/common/showroom.ts";
import { box, label, panel, scroll, sprite } from "../../../prefabs/vocabulary/index.ts";
import { holding, type Part, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders, PrefabReference } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";
import { topStamp } from "./pieces.ts";

/**
 * The fields behind the skill block and the possession line. The senior page hands its own, larger
 * set of builders to the same helpers, so `seniorFields` must go on containing all of these.
 */
type Details = Builders<typeof detailsFields>;

/**
 * Shared by the list of senior pieces and the wings' list of properties. Whichever way the padding
 * is turned, at least 116 of the 132 are left for a cell, enough for the wings' cell of 112.
 */
export const CELL_LIST = { w: WIDTH, h: 132, horizontal: true, gap: 4, padding: [8, 7, 8, 7] } as const;

/** `marks` are the tick of the worn piece, at `wornTick`, and the red dots. */
export const seniorCell = (v: Builders<typeof cellFields>, marks: Part[]): Part =>
  box(CELL, [
    v.clickBtn(square(SLOT), [
      v.content(square(SLOT), [v.qualityBorderSprite(SQUARE, square(SLOT)), v.iconSprite("", square(72, { y: 2 }))]),
      v.select(...chosen()),
      v.lock(square(34, { right: 2, bottom: 4 }), [sprite("icon/emoji/locked", square(34))]),
      ...marks,
    ]),
  ]);

/**
 * Without a button, as in the preview, the name may run as wide as the prose. The description
 * scrolls within a fixed 78, so a long text never makes the block taller.
 */
function skillBlock(v: Details, w: number, button?: Part): Part {
  // The text starts at 124, which leaves 16 free at the right edge. With a button the name gives
  // up another 170 and ends 186 from that edge, clear of the skill button, which reaches 172 from
  // it.
  const prose = w - 140;
  return box({ w, h: 156, ground: "row" }, [
    box(square(96, { left: 14 }), [v.skillFrameSprite(RING, square(96)), v.skillIconSprite("", square(58, { y: 2 }))]),
    v.skillNameLabel.heading("", { left: 124, top: 20, w: button ? prose - 170 : prose, h: 34 }),
    scroll({ left: 124, top: 68, w: prose, h: 78 }, [
      v.skillDesLabel.text("", { w: prose, wrap: true, align: "left" }),
    ]),
    ...(button ? [button] : []),
  ]);
}

/**
 * Reads from left to right as name, present value, arrow, next value. Measured from the right
 * edge, the next value ends at 108, the arrow takes 122 to 154 and the present value starts at
 * 170, so widening one means moving its neighbours.
 */
const possession = (v: Details, w: number): Part =>
  box({ w, h: 60, ground: "inset" }, [
    label.caption(text("拥有效果", "擁有效果", "If owned"), { left: 16, w: 84, h: 24 }),
    v.attrNameLabel.strong("", { left: 108, w: 180, h: 30 }),
    v.currAttrLabel.rowTitle("", { right: 170, w: 90, h: 30 }),
    v.arrow(square(32, { right: 122 }), [rises()]),
    v.nextAttrLabel.rowTitle("", { right: 18, w: 90, h: 30, color: "good", align: "left" }),
  ]);

const SENIOR_STAGE = 446;
/**
 * Fits the 92 frame of the fragment's slot with 13 to spare on each side. It is exported because
 * the caller builds the icon from a field of its own view.
 */
export const FRAGMENT_ICON = square(66, { y: 2 });
/** The place of the count, beside the fragment's slot. */
export const FRAGMENT_COUNT = { size: 24, w: 120, align: "center" } as const;

/**
 * What the kinds of gear do differently on this page. The parts arrive ready built, since the view
 * fields behind them vary from kind to kind.
 */
interface SeniorParts {
  readonly place: PlaceName;
  /** The piece's own place, and the buttons that put it on and take it off. */
  readonly onStage: Part[];
  /**
   * The registered prefab which the list repeats, not a part that is already built.
   */
  readonly cell: PrefabReference;
  readonly fragmentIcon: Part;
  readonly fragmentCount: Part;
  readonly unlockDot: Part;
  readonly starDot: Part;
  /** The button on which `sureButtonLabel` stands. */
  readonly labelled: "unlock" | "star";
}

/**
 * Returns the sections as a list, beginning with the stage, and leaves it to the caller to wrap
 * them in a page.
 */
export function seniorParts(v: Builders<typeof seniorFields>, parts: SeniorParts): Part[] {
  const [unlock, addStar] = [text("解锁", "解鎖", "Unlock"), text("升星", "升星", "Add a star")];
  const isOnUnlock = parts.labelled === "unlock";
  // One view field can stand on one button only, so this label is built once and goes to the
  // button that `labelled` names; the other button gets the plain text. With "unlock" it reads
  // Unlock in the gold outline, and the star button has its fixed words.
  const sure = v.sureButtonLabel.label(isOnUnlock ? unlock : addStar, {
    size: 29,
    outline: isOnUnlock ? buttonInk.gold : buttonInk.green,
  });
  // Both buttons and the stamp share this place. The stamp comes first in the box and so lies
  // beneath them, and the page's logic has to show no more than one button at a time.
  const action = { w: 260, right: 8 };
  const useSkill = v.useSkillLabel.label("", { size: 22, outline: buttonInk.wood });
  return [
    stage(parts.place, SENIOR_STAGE, [
      ...parts.onStage,
      namePlate(v.nameLabel),
      v.starLayout.row(...starRow(5, { tiers: 2 })),
      v.leftBtn(...browseArrow("left")),
      v.rightBtn(...browseArrow("right")),
    ]),
    v.listView({ ...CELL_LIST, rows: parts.cell }),
    skillBlock(v, WIDTH, v.useSkillBtn.wood(useSkill, { size: "small", w: 160, right: 12, top: 10 })),
    possession(v, WIDTH),
    box({ w: WIDTH, h: 100 }, [
      box({ left: 80, w: 170, h: 44, ground: "capsuleWood" }, [box({ x: 12, w: 120, h: 36 }, [parts.fragmentCount])]),
      box(square(92, { left: 12 }), [v.frameSprite(SQUARE, square(92)), parts.fragmentIcon]),
      // It shows at the top star, where both buttons are gone.
      box({ ...action, h: 60 }, topStamp(200, 44)),
      holding(v.unlockBtn.gold(isOnUnlock ? sure : unlock, action), parts.unlockDot),
      holding(v.upgradeBtn.green(isOnUnlock ? addStar : sure, action), parts.starDot),
    ]),
  ];
}

/**
 * Reuses the skill block and the possession line of the full page, but passes no skill button and
 * has no list, stars or payment.
 */
export function preview(v: Details, place: PlaceName, onStage: Part[]): Part {
  // The panel's 620 less 28 on each side. The stage, the skill block and the possession line all
  // take it, so that their edges line up.
  const w = 564;
  return panel({ w: 620, title: text("预览", "預覽", "Preview"), gap: 10 }, [
    stage(place, 420, [...onStage, namePlate(v.nameLabel)], w),
    skillBlock(v, w),
    possession(v, w),
  ]);
}
