// What the places of the home have in common.
import type { buffFields } from "../../../../src/features/home/shared/buff.ts";
import type { currencyFields } from "../../../../src/features/home/shared/HomeCurrencyCell.ts";
import type { logRowFields } from "../../../../src/features/home/shared/HomeLogRow.ts";
import type { refreshFields } from "../../../../src/features/home/shared/refreshWait.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { barFace, barMark } from "../../../prefabs/common/bottomBar.ts";
import { box, button, column, label, piece, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, type Part, type Place } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";

/**
 * The width of a list row, shared with other files: the retainer lists derive their panel content
 * from it, so changing it shifts them too.
 */
export const ROW = 596;

// What lists say in which every new hero finds nothing.
export const NO_EVENTS = text("这里还没发生过什么", "這裡還沒發生過什麼", "Nothing has happened yet");
export const NO_FRIENDS = text("还没有好友", "還沒有好友", "No friends yet");

/**
 * Any width works, because the label is w - 50 wide and centred 15 to the right: it always runs
 * from 40, where the icon ends, to 10 before the right edge. At the default 112 that is 40 to 102.
 */
export const currencySlot = (v: Builders<typeof currencyFields>, w = 112): Part =>
  button({ w, h: 44 }, [
    v.bgSprite("uiatlas/atlas_home_farm/kuang1", { left: 8, right: 0, h: 38 }),
    v.currencyIcon("", { w: 42, h: 42, left: -2 }),
    v.currencyLabel.number("", { x: 15, w: w - 50, h: 26 }),
    v.PropertyAdd.piece("plusSmall", { left: 20, bottom: -6, scale: 0.7 }),
  ]);

/**
 * The place is spread last, so a caller can override the size or the hidden start as well as the
 * position. picture is a complete sprite path; no folder is put before it.
 */
export const buffBadge = (v: Builders<typeof buffFields>, picture: string, place: Place): Part =>
  v.buffBg({ w: 96, h: 108, hidden: true, ...place }, [
    piece("functionRing", { top: 0, w: 76, h: 76 }),
    sprite(picture, { top: 10, w: 52, h: 52 }),
    v.buffCountLabel.number("", { top: 52, w: 80, h: 24, size: 18 }),
    box({ bottom: 0, w: 96, h: 30, ground: "capsule" }, [v.buffTimeLabel.number("", { w: 84, h: 24, size: 17 })]),
  ]);

/** Lies over the whole screen, so that any tap sends it away. */
export const tipAt = (place: Place, lines: Part[]): Part[] => [
  column({ w: 400, padding: 24, live: true, ground: "bubble", ...place }, lines),
];

/**
 * The text that belongs to buffBadge, taking the same set of fields. It fills the screen and
 * starts hidden, while place moves only the bubble. Lines of 350 fit the bubble's 400 less a
 * padding of 24 at each side.
 */
export const buffTip = (v: Builders<typeof buffFields>, place: Place): Part =>
  v.buffTipsBg(
    { top: 0, bottom: 0, w: 720, hidden: true },
    tipAt(place, [
      v.buffName.label("", { w: 350, h: 32, size: 24, color: "gold" }),
      v.buffTipsLabel.night("", { w: 350, h: 84, wrap: true, lines: "center" }),
    ]),
  );

/**
 * The capsule with the waiting time has its own 110 on the left and the button 132 on the right, 8
 * apart, so showing the time doesn't move the button.
 */
export const refreshButton = (v: Builders<typeof refreshFields>, place: Place = {}): Part =>
  box({ w: 250, h: 54, ...place }, [
    v.timeBg({ left: 0, w: 110, h: 32, ground: "capsule", hidden: true }, [v.timeLabel.number("", { w: 96, h: 24 })]),
    v.refreshBtn.green(text("刷新", "刷新", "Refresh"), { size: "small", right: 0, w: 132 }),
  ]);

/**
 * The texts stop at 446 and the time begins at 448, so the description can grow only downwards,
 * where it wraps within 56.
 */
export const logRow = (v: Builders<typeof logRowFields>): Part =>
  box({ w: ROW, h: 118, ground: "row" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 14 }),
    v.nameLabel.rowTitle("", { left: 110, top: 14, w: 330, h: 30 }),
    v.descLabel.text("", { left: 110, top: 48, w: 336, h: 56, size: 18, wrap: true }),
    v.timeLabel.caption("", { right: 18, top: 14, w: 130, h: 26 }),
    v.goBtn.gold(text("前往", "前往", "Visit"), { size: "small", right: 14, bottom: 14 }),
  ]);

export const BAR = 117;
/**
 * Four tabs of 150 and the corner button of 120 fill the 720 of the bar exactly. A fifth tab would
 * cover the corner.
 */
export const BAR_TAB = { w: 150, h: BAR } as const;

/** What a toggle of a place's bar is `marked` with. */
export function barTab(picture: string, name: Words, more: Part[] = []): [Place, Part[], Part] {
  // The same object goes into the face and back to the caller, so the toggle switches the very
  // part that its face was built with.
  const mark = barMark();
  const parts = barFace(`icon/emoji/${picture}`, text(...name), 130, mark);
  // A copy of the place, so that a caller may change its own without touching the shared constant.
  return [{ ...BAR_TAB }, [...parts, ...more], mark];
}

/** The lower edge of a place that can be visited: the way out or home, and four tabs of which none need be open. */
export function placeBar(v: Record<"exitBtn" | "backBtn", typeof button>, tabs: Part[], more: Part[] = []): Part {
  const toggles = row({ right: 0, h: BAR, gap: 0 }, tabs);
  // The row has to carry the group, since it holds the toggles. With this setting a tap on the
  // open tab closes it again.
  toggles.components.push(component("ToggleGroup", { allowSwitchOff: true }));
  // Both buttons take this corner. The exit shows at first and the way home is hidden, so whoever
  // shows one must hide the other.
  const corner = { w: 120, h: BAR, left: 0 };
  return box({ w: 720, h: BAR, bottom: 0, ground: "navigationBar", solid: true }, [
    v.exitBtn(corner, [piece("exit")]),
    v.backBtn({ ...corner, hidden: true }, [
      sprite("icon/emoji/house-with-garden", { w: 58, h: 58, top: 14 }),
      label.label(text("回家", "回家", "Home"), { size: 22, w: 100, h: 30, bottom: 12 }),
    ]),
    toggles,
    ...more,
  ]);
}
