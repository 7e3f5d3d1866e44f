/** What the shop's pages have in common. */
import type { dailyGiftPageFields } from "../../../../src/features/shop/pages/DailyGiftPage.ts";
import type { pageFields, subTabFields } from "../../../../src/features/shop/pages/ShopPage.ts";
import { pieceSprite } from "../../../prefabs/vocabulary/boxes.ts";
import {
  badge,
  box,
  column,
  label,
  piece,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { holdPlace } from "../../../prefabs/vocabulary/liveLayout.ts";
import { component, type Part, type Place } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

export const HEAD = 300;
export const TAB_BAR = 117;
/** A card that takes half of a list's width, and a row that takes all of it. */
export const CARD = 334;
export const ROW = 676;

export const atTop = { w: 720, h: HEAD, top: 0 } as const;
export const title = (name: number): Part => titlePlate(name, { top: HEAD - 58 });

/** The rest of the page, from so far below the head on. */
export const below = (distance: number) => ({ left: 12, right: 12, top: HEAD + distance, bottom: TAB_BAR + 14 });

/** Lets what reaches from top to bottom in a part grow with it, on a taller screen. */
export function stretching(part: Part): Part {
  for (const child of part.children) {
    if (child.place.top === undefined || child.place.bottom === undefined) continue;
    child.components.push(holdPlace(child));
    stretching(child);
  }
  return part;
}

export function page(head: Part, body: Part[]): Part {
  const ground = box({ left: 0, right: 0, top: HEAD - 4, bottom: 0, ground: "parchment", solid: true });
  return screen({}, [ground, ...body.map(stretching), head]);
}

export const counters = { left: 44, top: 14, h: 44, gap: 12, live: true } as const;

export const head = (v: Builders<typeof pageFields>, name: number, more: Part[] = []): Part =>
  v.topNode({ ...atTop, solid: true }, [v.banner("", atTop), v.propNode.row(counters, []), title(name), ...more]);

export function dailyGift(v: Builders<typeof dailyGiftPageFields>): Part {
  const button = v.dailyRewardBtn.picture("uiatlas/atlas_shop2/icon_dailyReward1", { w: 96, h: 96, top: 0 });
  return box({ w: 128, h: 124, right: 30, top: 142 }, [
    v.dailyReward_effect({ y: 2, scale: 2.2 }),
    button,
    v.dailyReward_red.badge({ right: 14, top: 4 }),
    piece("capsule", { w: 128, h: 28, bottom: 2 }, [
      label.night(text("每日礼物", "每日禮物", "Daily gift"), { size: 18 }),
    ]),
  ]);
}

/** The rail, on which the page puts copies of the hidden tab. */
export function subTabs(v: Builders<typeof subTabFields>, width: number): Part {
  const template = v.toggle.tab("", { w: width, hidden: true });
  template.children.push(badge({ right: 2, top: -8 }));
  const group = v.toggleGroupNode.row({ left: 8, bottom: 7, h: 52, gap: 2, live: true }, []);
  group.components.push(component("ToggleGroup"));
  return box({ w: 696, h: 60, top: HEAD + 34 }, [piece("tabRail", { left: 0, right: 0, bottom: 0 }), template, group]);
}
export const SUB_TABS = 96;

export const soldOutNotice = (): Part[] => [
  column({ gap: 16 }, [
    sprite("icon/emoji/broom", { w: 120, h: 120 }),
    label.strong(text("全卖光了，松鼠在扫地", "全賣光了，松鼠在掃地", "All sold. The squirrel is sweeping up."), {
      size: 24,
    }),
  ]),
];

export const stamp = (words: number): Part[] => [
  piece("stamp", { fill: true, angle: 7 }),
  label.strong(words, { size: 25, angle: 7, color: "good" }),
];
export const SOLD_OUT = text("已售罄", "已售罄", "Sold out");

/** A gold button whose price stands in its middle, with or without the picture of a currency. */
export function priceButton(make: (place: Place, children: Part[]) => Part, place: Place, price: Part[]): Part {
  const button = make({ h: 70, ...place }, [row({ gap: 6, y: 3, live: true }, price)]);
  button.components.unshift(pieceSprite("buttonGold"));
  return button;
}
export const onGold = { size: 28, outline: buttonInk.gold } as const;
