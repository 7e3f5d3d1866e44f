/*
 * Lays out a row of the chat and the pieces that can stand in it: heads, bubbles, plain lines and
 * cards. The row itself has only empty nodes for a head and a content at the left, the right and
 * the middle. Each piece is a prefab of its own, anchored at the upper edge on its side, so that
 * it spreads from such a node in the right direction.
 */
import * as bubbles from "../../../../src/features/chat/rows/bubbles.ts";
import { ChatContentItem } from "../../../../src/features/chat/rows/ChatContentItem.ts";
import * as cards from "../../../../src/features/chat/rows/cards.ts";
import * as heads from "../../../../src/features/chat/rows/heads.ts";
import type { Fields } from "../../../../src/framework/mvc/viewOf.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { box, label, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders, DeclaredView } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

const [LEFT, MIDDLE, RIGHT] = [0, 0.5, 1];
const BUBBLE = "uiatlas/atlas_chat/bubble_parchment";

/** A row grows downwards, and what it holds hangs from its upper left corner, middle or right corner. */
const hung = (side: number, part: Part): Part => Object.assign(part, { anchor: [side, 1] as const });

/**
 * The path is made from the view's NAME, so renaming a view there moves its prefab too.
 */
const item = <F extends Fields>(view: DeclaredView<F>, side: number, make: (v: Builders<F>) => Part) =>
  prefab(`uiprefab/Chat/${view.NAME}`, view, (v) => hung(side, make(v)));

/**
 * A node without size marks only a spot. What hangs there with anchor [0, 1] spreads right and
 * down, with [1, 1] left and down.
 */
const point = { w: 0, h: 0 };
export const MessageRow = item(ChatContentItem, MIDDLE, (v) =>
  box({ w: 602, h: 96 }, [
    v.groupLeftNode({ ...point, left: 0, top: 0 }, [v.headLeftNode(point), v.contentLeftNode(point)]),
    v.groupRightNode({ ...point, right: 0, top: 0 }, [v.headRightNode(point), v.contentRightNode(point)]),
    v.groupCenterNode({ ...point, x: 0, top: 0 }, [v.headCenterNode(point), v.contentCenterNode(point)]),
  ]),
);

const sides = [
  [LEFT, heads.ChatContentItem_headLeft, bubbles.ChatContentItem_talkLeft, bubbles.ChatContentItem_emojiLeft],
  [RIGHT, heads.ChatContentItem_headRight, bubbles.ChatContentItem_talkRight, bubbles.ChatContentItem_emojiRight],
] as const;

// Builds both sides in one pass; the right one mirrors the left through `inset` and the order of
// the name row.
for (const [side, head, talk, emoji] of sides) {
  const inset = (distance: number) => (side === LEFT ? { left: distance } : { right: distance });
  item(head, side, (v) => {
    // Listed from the head outwards. The right side reverses it, so the name stays next to the
    // head there as well.
    const name = [v.nameLabel.strong("", { size: 19 }), v.gender("", { w: 22, h: 22 }), v.title("", { w: 96, h: 28 })];
    return box({ w: 480, h: 86 }, [
      v.headNode.nested(AvatarFramePrefab, { ...inset(2), top: 2 }),
      row({ ...inset(100), top: 6, h: 30, gap: 6, live: true }, side === LEFT ? name : name.toReversed()),
    ]);
  });
  // Of the 395 across, the text takes 330 after an inset of 32, which leaves 33 on the far side.
  // The words stay left-aligned even in a bubble on the right.
  item(talk, side, (v) =>
    box({ w: 395, h: 54 }, [
      hung(side, v.contentBg(BUBBLE, { fill: true })),
      hung(side, v.contentLabel.text("", { ...inset(32), top: 13, w: 330, wrap: true, size: 22, align: "left" })),
    ]),
  );
  item(emoji, side, (v) =>
    box({ w: 116, h: 92 }, [v.contentBg(BUBBLE, { fill: true }), v.contetnSp("", { w: 68, h: 68 })]),
  );
}

item(heads.ChatContentItem_headSystemLeft, LEFT, (v) =>
  box({ w: 300, h: 86 }, [
    v.systemNode({ left: 4, top: 4, w: 80, h: 80 }, [
      piece("functionRing", { w: 80, h: 80 }),
      sprite("icon/emoji/owl", { w: 52, h: 52 }),
    ]),
    v.nameLabel.strong(text("系统", "系統", "System"), { left: 100, top: 8, size: 19, color: "bad" }),
  ]),
);

item(bubbles.ChatContentItem_text, MIDDLE, (v) =>
  box({ w: 390, h: 26 }, [hung(MIDDLE, v.contentLabel.strong("", { top: 0, w: 390, wrap: true, size: 19 }))]),
);

const stamp = (words: number): Part[] => [
  piece("capsule", { fill: true }),
  label.small(words, { w: 80, h: 22, size: 16 }),
];
/**
 * Shared by the stamps of a card, which therefore cover each other if two are shown at once; all
 * start hidden. The stamp begins at 380 - 10 - 92 = 278, just past the title, which ends at 82 +
 * 190 = 272.
 */
const mark = { right: 10, top: 9, w: 92, h: 28, hidden: true };
const OVER = text("已过期", "已過期", "Expired");

/**
 * Typed by the support card, but the other two pass their builders as well, so all three views
 * need these two labels. The words begin at 82 because the icon drawn into the background ends at
 * 14 + 58 = 72. `lineHeight` follows the card: 26 on one of 74, 54 on one of 104.
 */
const cardTexts = (v: Builders<typeof cards.ChatContentItem_support.fields>, lineHeight: number): Part[] => [
  v.titleLabel.label("", { left: 82, top: 9, w: 190, h: 30, size: 22 }),
  v.contentLabel.label("", { left: 82, top: 39, w: 284, h: lineHeight, wrap: true, lines: "center", size: 17 }),
];

item(cards.ChatContentItem_redPacket, MIDDLE, (v) =>
  box({ w: 380, h: 74 }, [
    v.contentBg("uiatlas/atlas_chat/packet", { fill: true }),
    ...cardTexts(v, 26),
    v.receivedNode(mark, stamp(text("已领取", "已領取", "Opened"))),
    v.expireNode(mark, stamp(OVER)),
  ]),
);

item(cards.ChatContentItem_familyHelp, MIDDLE, (v) =>
  box({ w: 380, h: 104 }, [
    v.contentBg("uiatlas/atlas_chat/family_help_chat_bg1", { fill: true }),
    ...cardTexts(v, 54),
    v.helpNode(mark, stamp(text("帮一把", "幫一把", "Help"))),
    v.expireNode(mark, stamp(OVER)),
  ]),
);

item(cards.ChatContentItem_support, MIDDLE, (v) =>
  box({ w: 380, h: 104 }, [v.contentBg("uiatlas/atlas_chat/chat_bg_support1", { fill: true }), ...cardTexts(v, 54)]),
);
