/** What the gachapon and the treasury both have. */
import type { packRowFields } from "../../../../src/features/activities/shared/PackRow.ts";
import type { marqueeFields } from "../../../../src/features/activities/shared/WinnerMarquee.ts";
import { ACTION, aboveAction, CLAIM_ROW, rewardCells, rowTitle } from "../../../prefabs/common/claims.ts";
import { priceButton, SOLD_OUT, stamp } from "../../../prefabs/common/goods.ts";
import { box, type button, label, piece, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The design size of a page; tops and offsets in both activities count from it.
 */
export const WHOLE = { w: 720, h: 1280 } as const;

/**
 * The place is spread last, so a caller can override the size too, as the capsule draw does with a
 * height of 32.
 */
export const marquee = (v: Builders<typeof marqueeFields>, place: Place): Part =>
  piece("capsule", { w: 600, h: 36, ...place }, [
    sprite("icon/emoji/loudspeaker", { w: 38, h: 38, left: -2 }),
    v.marqueeBg({ w: 540, h: 32, x: 16, clip: 0 }, [
      v.marqueeRichText("", { size: 19, align: "center", hidden: true }),
    ]),
  ]);

/**
 * The price is a list of parts, because one activity shows a number alone and the other an icon as
 * well. The sold out stamp covers the button's place and starts hidden.
 */
export const packRow = (v: Builders<typeof packRowFields>, price: Part[]): Part =>
  box(CLAIM_ROW, [
    v.titleLabel.rowTitle("", rowTitle),
    v.rewardList(rewardCells),
    v.limitLabel.caption("", aboveAction),
    priceButton(v.buyBtn, ACTION, price),
    v.sellOutNode({ ...ACTION, hidden: true }, stamp(SOLD_OUT)),
  ]);

/** What a draw takes, above its button. It turns red by itself. */
export const cost = (icon: string, amount: typeof label, place: Place): Part =>
  piece("capsule", { w: 120, h: 34, ...place }, [
    row({ gap: 6, live: true }, [sprite(icon, { w: 34, h: 34 }), amount.number("", { size: 22, color: "goodBright" })]),
  ]);

const SKIP = text("点击任意处跳过", "點擊任意處跳過", "Tap anywhere to skip");

/** Takes all taps while the light runs, and says so where the draw buttons are. */
export function skipCover(make: typeof button, hint: Place): Part {
  // At 1800 it is taller than the 1280 page, so longer screens are covered too. Callers list it
  // last, to lie over their buttons.
  const cover = make({ w: 720, h: 1800, hidden: true }, [
    box({ w: 700, ground: "boxNight", ...hint }, [label.label(SKIP, { size: 26, w: 500, h: 40 })]),
  ]);
  // Switches off the button's own press effect, so the cover does not change its look when tapped.
  for (const own of cover.components) if (own.type === "Button") own.transition = "none";
  return cover;
}
