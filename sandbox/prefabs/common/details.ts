/*
 * Registers two prefabs for an item's description bubble, built by one function and differing only
 * in the edge they are anchored at. The bubble is a column of title bar, spacer and wrapped text.
 * Its two arrows hang on zero-sized boxes at the top and bottom edges, and both prefabs contain
 * both arrows.
 */
import { ItemDataDetails2View, ItemDataDetailsView } from "../../../src/game/common/ItemDataDetails.ts";
import { box, prefab, row, screen, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";

const WIDTH = 420;
/**
 * Negative insets push each side past the parent's edge, so the blocker reaches 120 further to the
 * left and right and 240 further above and below.
 */
const whole = { left: -120, right: -120, top: -240, bottom: -240 } as const;

/** The bubble grows away from its owner: `edge` is the height of its anchor, 0 for the lower edge. */
function details(v: Builders<typeof ItemDataDetailsView.fields>, edge: 0 | 1): Part {
  const content = v.content.column({ w: WIDTH, live: true, ground: "bubble", gap: 0, padding: [8, 8, 8, 26] }, [
    v.titleLayout({ w: WIDTH - 16, h: 92 }, [
      v.titleGround.piece("bubbleTint", { fill: true }),
      sprite("ui/white", { left: 0, right: 0, bottom: 0, h: 2.5, tint: "#E8A935" }),
      row({ name: "Layout", left: 18, right: 18, top: 8, bottom: 10, gap: 14, justify: "start" }, [
        v.iconSprite("", { w: 66, h: 66 }),
        v.titleLabel.label("", { size: 27, w: 290, h: 36, align: "left" }),
      ]),
    ]),
    box({ name: "contentLayout", h: 18 }),
    v.contentLabel.night("", { w: WIDTH - 64, wrap: true, align: "left" }),
    box({ name: "Node", top: 0, w: 0, h: 0 }, [v.topArrow.piece("bubbleArrow", { y: 6, angle: 180 })]),
    box({ name: "BottomArrow", bottom: 0, w: 0, h: 0 }, [v.bottomArrow.piece("bubbleArrow", { y: -6 })]),
  ]);
  content.anchor = [0.5, edge];
  // Later children are drawn over earlier ones, so the blocker has to come first or it would cover
  // the bubble.
  return screen({}, [v.blockBg(whole), content]);
}

prefab("uiprefab/ItemDataDetailsView", ItemDataDetailsView, (v) => details(v, 0));
prefab("uiprefab/ItemDataDetails2View", ItemDataDetails2View, (v) => details(v, 1));
