/** What the shop's pages have in common. */
import type { dailyGiftPageFields } from "../../../../src/features/shop/pages/DailyGiftPage.ts";
import type { pageFields } from "../../../../src/features/shop/pages/ShopPage.ts";
import type { subTabFields } from "../../../../src/game/common/subTabs.ts";
import { stretching, TAB_BAR } from "../../../prefabs/common/goods.ts";
import { badge, box, label, piece, screen, titlePlate } from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The height of the head. The pages measure their contents from it, so changing it moves the
 * title, the ground and all that hangs below.
 */
export const HEAD = 300;
/** A card that takes half of a list's width, and a row that takes all of it. */
export const CARD = 334;
/**
 * A list is 12 from either side of a page 720 wide and has 10 of padding, which leaves 720 - 24 -
 * 20 = 676.
 */
export const ROW = 676;

export const atTop = { w: 720, h: HEAD, top: 0 } as const;
/**
 * The title's top is 58 above the foot of the head, at 242.
 */
export const title = (name: number): Part => titlePlate(name, { top: HEAD - 58 });

/** The rest of the page, from so far below the head on. */
export const below = (distance: number) => ({ left: 12, right: 12, top: HEAD + distance, bottom: TAB_BAR + 14 });

export function page(head: Part, body: Part[]): Part {
  // The ground begins 4 above the foot of the head, so no seam shows between them. The head comes
  // last to cover this overlap and whatever of the body reaches up.
  const ground = box({ left: 0, right: 0, top: HEAD - 4, bottom: 0, ground: "parchment", solid: true });
  return screen({}, [ground, ...body.map(stretching), head]);
}

/**
 * The row of counters starts without children, in the VIP head as in the common one.
 */
export const counters = { left: 44, top: 14, h: 44, gap: 12, live: true } as const;

/**
 * A page's extra parts come last, so they lie over the banner.
 */
export const head = (v: Builders<typeof pageFields>, name: number, more: Part[] = []): Part =>
  v.topNode({ ...atTop, solid: true }, [v.banner("", atTop), v.propNode.row(counters, []), title(name), ...more]);

export function dailyGift(v: Builders<typeof dailyGiftPageFields>): Part {
  // Kept apart for the order below: the effect goes behind the button, and the red badge in front
  // of it.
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
  // The hidden tab is the pattern for the real ones. Its badge must be on it before any copy is
  // made, or the copies would lack it.
  const template = v.toggle.tab("", { w: width, hidden: true });
  template.children.push(badge({ right: 2, top: -8 }));
  const group = v.toggleGroupNode.row({ left: 8, bottom: 7, h: 52, gap: 2, live: true }, []);
  // The group node also gets a ToggleGroup, the component that makes toggles exclude one another.
  group.components.push(component("ToggleGroup"));
  return box({ name: "SubTabs", w: 696, h: 60, top: HEAD + 34 }, [
    piece("tabRail", { left: 0, right: 0, bottom: 0 }),
    template,
    group,
  ]);
}
/**
 * Where a list begins below the tabs: they start at 34 and are 60 high, so they end at 94, and 2
 * stay free.
 */
export const SUB_TABS = 96;
