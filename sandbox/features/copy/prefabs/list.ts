/*
 * Lays out the scrolling list of copies and the kinds of card that stand in it. The playable cards
 * all go through card, which supplies the banner, lock, icon, name and help button; keyCard adds
 * the key count and the reward preview for the copies that are entered with keys. The teaser for
 * copies to come builds a lower frame of its own and has no lock. The list view holds just an
 * empty tab row and an empty column, to be filled at run time.
 */
import { CopyItemExpect, type cardFields } from "../../../../src/features/copy/list/CopyCard.ts";
import { CopyItem, CopySoulItem, type keyCardFields } from "../../../../src/features/copy/list/CopyItem.ts";
import { CopyItem6 } from "../../../../src/features/copy/list/CopyItem6.ts";
import { CopyView } from "../../../../src/features/copy/list/CopyWindow.ts";
import { stretching, TAB_BAR } from "../../../prefabs/common/goods.ts";
import { CurrencyPrefab } from "../../../prefabs/common/items.ts";
import {
  badge,
  box,
  button,
  label,
  piece,
  prefab,
  row,
  screen,
  scroll,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The list's column takes its width from here too, so cards and column stay equally wide.
 */
const CARD = { w: 672, h: 240 };

/**
 * The rim comes after the picture, so that it lies over the picture's clipped edge.
 */
const framed = (picture: Part): Part[] => [
  box({ fill: 2, clip: 18 }, [picture]),
  sprite("uiimage/copy/rim", { fill: true }),
];

/**
 * Later children lie over earlier ones, so the order decides what a locked card still shows.
 * Whatever comes in parts lies under the lock, while the icon, the name, the help button and
 * everything in above stay clear of it.
 */
function card(v: Builders<typeof cardFields>, parts: Part[], above: Part[] = []): Part {
  const lock = v.lock({ fill: 8, clip: 12, hidden: true }, [
    piece("dim", { fill: true }),
    sprite("icon/emoji/locked", { w: 64, h: 64, y: 22 }),
    v.unLockLabel.label("", { y: -38, w: 560, size: 24 }),
  ]);
  // The icon is centred in its border: 18 + 68 / 2 and 32 + 40 / 2 both give 52 from the left, and
  // 16 + 34 and 30 + 20 both give 50 from the top. Move or resize the two together.
  return button(CARD, [
    v.Frame({ ...CARD, opacity: 255 }, [
      ...framed(v.bannerSprite("", CARD)),
      ...parts,
      lock,
      v.borderSprite("", { w: 68, h: 68, left: 18, top: 16 }),
      v.iconSprite("", { w: 40, h: 40, left: 32, top: 30 }),
      v.nameLabel.title("", { left: 98, top: 26, w: 320, h: 47, size: 33, outline: "#2B1A12" }),
      v.tipsBtn.help({ right: 8, top: 8 }),
      ...above,
    ]),
  ]);
}

/**
 * The key count and the preview go in as parts, so the lock dims them. The red badge goes in
 * above, so it can still be seen on a locked card.
 */
const keyCard = (v: Builders<typeof keyCardFields>, more: Part[] = []): Part =>
  card(
    v,
    [
      v.Currency2Item.nested(CurrencyPrefab, { left: 22, top: 94 }),
      v.preViewNode.row({ left: 22, bottom: 6, h: 96, scale: 0.76, justify: "start", live: true }, []),
      ...more,
    ],
    // On the other corner lies the way to the rules.
    [v.RedNode.piece("badge", { left: 68, top: 10, hidden: true })],
  );

prefab("uiprefab/CopyItem", CopyItem, (v) => keyCard(v));

// The countdown for the next key begins at left 162, beside the key count at left 22, and stays
// hidden until the view shows it.
prefab("uiprefab/CopySoulItem", CopySoulItem, (v) =>
  keyCard(v, [
    v.recoverTime({ left: 162, top: 100, w: 150, h: 32, ground: "capsule", hidden: true }, [
      sprite("icon/emoji/hourglass-not-done", { w: 26, h: 26, left: 8 }),
      v.recoverTimeLabel.number("", { x: 14, w: 104 }),
    ]),
  ]),
);

prefab("uiprefab/CopyItem6", CopyItem6, (v) =>
  card(v, [
    v.SpineNode({ x: 50, y: -92, scale: 0.42 }, [v.FoundationSpineNode(), v.PlayerSpineNode()]),
    v.timeLabel.label("", { left: 26, top: 106, w: 290, size: 22, color: "gold" }),
    v.playerNameLabel.label("", { left: 26, bottom: 40, w: 290, size: 22 }),
  ]),
);

// A plain box instead of a button, since there is nothing to enter. Its picture is fixed here,
// while the other cards leave theirs empty for the view to set.
prefab("uiprefab/CopyItemExpect", CopyItemExpect, (v) => {
  const size = { w: CARD.w, h: 150 };
  return box(size, [
    v.Frame({ ...size, opacity: 255 }, [
      ...framed(v.bannerSprite("uiimage/copy/expect", size)),
      sprite("icon/emoji/snail", { w: 76, h: 76, left: 48 }),
      label.place(text("更多秘境，蜗牛正在探路", "更多秘境，蝸牛正在探路", "More to come. A snail is scouting."), {
        x: 44,
        w: 480,
      }),
    ]),
  ]);
});

prefab("uiprefab/CopyView", CopyView, (v) => {
  // The pattern for the tabs. It is hidden and stands beside the tab row instead of in it, so the
  // row itself starts with no children.
  const template = v.toggle.tab("", { w: 222, hidden: true });
  // The badge has to be part of the pattern, so that a tab copied from it brings its own red dot.
  template.children.push(badge({ right: 2, top: -8, name: "Node@redDot" }));
  const group = v.toggleGroupNode.row({ left: 12, bottom: 7, h: 52, gap: 2, live: true }, []);
  // Added to the row that will hold the tabs, so that they can act as one group in which choosing
  // one releases another.
  group.components.push(component("ToggleGroup"));
  const cards = v.itemContent.column({ w: CARD.w, gap: 12, justify: "start", live: true }, []);
  return screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    sprite("scene/forest", { left: 0, right: 0, top: 0, bottom: 0, tint: "#B8B8D8" }),
    titlePlate(text("秘境", "秘境", "The Wilds"), { top: 18 }),
    row({ top: 104, h: 34, padding: [18, 0, 18, 0], ground: "capsule", live: true }, [
      label.night(text("钥匙补满：", "鑰匙補滿：", "New keys in"), { size: 19 }),
      v.timeLabel.number("00:00:00", { color: "gold" }),
    ]),
    box({ w: 696, h: 60, top: 152 }, [piece("tabRail", { left: -12, right: -12, bottom: 0 }), template, group]),
    stretching(scroll({ left: 12, right: 12, top: 214, bottom: TAB_BAR, padding: [0, 12, 0, 24] }, [cards])),
  ]);
});
