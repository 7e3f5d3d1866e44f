/** What the activities' frames, their pages and their rows of rewards and packs are made of. */
import type { PassTollgateGiftItem } from "../../../src/features/offers/passTollgate/PassTollgateWindow.ts";
import { PackItem } from "../../../src/game/common/offers/PackItem.ts";
import { text } from "../../tables/rows.ts";
import { box, type button, type label, panel, piece, prefab, screen, sprite } from "../vocabulary/index.ts";
import type { Part, Place } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";
import { onGold, priceButton, SOLD_OUT, stamp } from "./goods.ts";
import { PropItem2Prefab } from "./items.ts";

export const PAGE_WIDTH = 624;
export const CLAIM_ROW = { w: 596, h: 166, ground: "row" } as const;
export const ACTION = { w: 156, h: 64, right: 18, bottom: 22 } as const;
export const rowTitle = { left: 20, top: 12, w: 390, h: 32, align: "left" } as const;
export const aboveAction = { w: 156, h: 26, right: 18, top: 44 } as const;
export const rewardCells = {
  rows: PropItem2Prefab,
  horizontal: true,
  w: 400,
  h: 108,
  gap: 6,
  padding: 6,
  ground: "",
  left: 10,
  bottom: 10,
} as const;

export const NOT_YET = 900003605;
const CLAIM = text("领取", "領取", "Claim");
const CLAIMED = text("已领取", "已領取", "Claimed");

export const claimButton = (make: typeof button, place: Place = ACTION): Part => make.gold(CLAIM, place);
/** Gives a button a red dot; the one that it gets by itself is always lit. */
export function dotted(target: Part, dot = (place: Place): Part => piece("badge", place)): Part {
  target.children.push(dot({ right: -4, top: -6 }));
  return target;
}
export const claimedMark = (make: typeof box, place: Place = ACTION): Part =>
  make({ ...place, hidden: true }, stamp(CLAIMED));

/** A reward beside what it is given for, and how far the player has got with that. */
export function progressRow(v: Builders<typeof PassTollgateGiftItem.fields>): Part {
  const action = { ...ACTION, bottom: 28 };
  return box({ ...CLAIM_ROW, h: 122 }, [
    v.propItem.nested(PropItem2Prefab, { left: 14 }),
    v.descLabel.rowTitle("", { left: 126, top: 22, w: 286, h: 32, align: "left" }),
    v.progressBar.experience({ left: 126, bottom: 24, w: 270, h: 26, text: v.progressLabel.number("", { size: 18 }) }),
    v.noButton.grey(NOT_YET, action),
    dotted(claimButton(v.rewardButton, action)),
    claimedMark(v.receivedNode, action),
  ]);
}

export const timeCapsule = (time: typeof label, place: Place): Part =>
  piece("capsule", { w: 280, h: 36, ...place }, [
    sprite("icon/emoji/alarm-clock", { w: 40, h: 40, left: -4 }),
    time.night("", { w: (place.w ?? 280) - 56, h: 28, x: 14 }),
  ]);

const FRAME = { w: 680, h: 1090 } as const;
const BELOW_PAGE = 30;
/** The height of a page whose frame has nothing above it but the tabs. */
export const FULL_PAGE = 936;

/** Its parts stand at the top; the rest is left to the page. */
export const pagedFrame = (title: number, parts: Part[]): Part => panel({ ...FRAME, title }, parts);

/** A window that fills the lowest `h` of a frame, and lets all other taps through. */
export const framePage = (h: number, parts: Part[]): Part =>
  screen({}, [box({ w: PAGE_WIDTH, h, y: (h - FRAME.h) / 2 + BELOW_PAGE }, parts)]);

export const PackItemPrefab = prefab("uiprefab/PackItem", PackItem, (v) =>
  box(CLAIM_ROW, [
    v.nameLabel.rowTitle("", rowTitle),
    v.listView(rewardCells),
    v.limitLabel.caption("", aboveAction),
    priceButton(v.rewardButton, ACTION, [v.valueLabel.number("", onGold)]),
    v.noButton({ ...ACTION, hidden: true }, stamp(SOLD_OUT)),
  ]),
);
