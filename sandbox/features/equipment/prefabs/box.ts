/*
 * Lays out the treasure box on the main screen and the small rewards that drop from it. A wooden
 * sign stands on either side of a central stage, one with the box's level and one for opening it
 * automatically, and the stage holds the box, its skeleton and the piece that comes out. Parts
 * made through v are bound to fields of the view class, while the plain ones are decoration that
 * the class has no field for. The drops are prefabs of their own, two pictures on one class.
 */
import { BoxDropItem } from "../../../../src/features/equipment/BoxDropItem.ts";
import { BoxNode } from "../../../../src/features/equipment/BoxNode.ts";
import { box, label, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Shared by both signs. Their x of -156 and 156 is repeated in the list of posts, so a sign and
 * its post have to be moved together.
 */
const SIGN = { w: 116, h: 82, y: 8 };
/**
 * The picture that fills the sign comes first, so that the title and whatever the caller adds lie
 * on top of it. The title is the number of a text, as text() returns it.
 */
const board = (title: number, ...more: Part[]): Part[] => [
  sprite("uiimage/equipment/sign", { fill: true }),
  label.label(title, { top: 9, w: 92, h: 26, size: 20 }),
  ...more,
];

// The nesting matters here: the box, its skeleton and the piece are all children of openBoxBtn, so
// they move with it. The node named Piece has no size and serves as the origin for pieceNode, 54
// above the middle.
prefab("uiprefab/BoxNode", BoxNode, (v) =>
  box({ w: 520, h: 150 }, [
    ...[-156, 156].map((x) => sprite("uiimage/equipment/post", { x, y: -44, w: 48, h: 44 })),
    v.boxLvBtn(
      { ...SIGN, x: -156 },
      board(
        text("宝箱", "寶箱", "Box"),
        row({ y: -13, gap: 1 }, [
          label.number("Lv.", { size: 26, color: "gold" }),
          v.boxLvLabel.number("", { size: 26, color: "gold" }),
        ]),
        v.redNode.piece("arrowUp", { right: -10, top: -8, hidden: true }),
      ),
    ),
    v.autoBoxBtn(
      { ...SIGN, x: 156 },
      board(
        text("自动开启", "自動開啟", "Auto"),
        v.boxBtn2.sprite("uiimage/equipment/cog", { x: -11, y: -14, w: 38, h: 38 }),
        v.boxBtn1.sprite("uiimage/equipment/cog", { x: 18, y: -17, w: 26, h: 26 }),
      ),
    ),
    v.boxAppearanceBtn({ x: -244, y: 50, w: 48, h: 48 }, [
      piece("functionRing", { w: 40, h: 40 }),
      sprite("icon/emoji/artist-palette", { w: 26, h: 26 }),
    ]),
    box({ name: "Stage", w: 180, h: 150 }, [
      v.boxBg("", { w: 200, h: 140 }),
      v.openBoxBtn({ w: 180, h: 150 }, [
        v.boxSprite("figure/treasureBox", { w: 126, h: 120, y: 9 }),
        v.boxSkeleton("", { y: -48, scale: 0.66 }),
        box({ name: "Piece", y: 54, w: 0, h: 0 }, [
          v.pieceNode({ w: 64, h: 64, hidden: true }, [
            v.pieceGlow("uiimage/equipment/halo", { w: 104, h: 104 }),
            sprite("uiimage/equipment/halo", { w: 70, h: 70, opacity: 200 }),
            v.iconSprite("", { w: 64, h: 64 }),
          ]),
        ]),
      ]),
    ]),
    box({ y: -57, x: 4, w: 108, h: 30, ground: "capsuleWood" }, [
      sprite("icon/emoji/carrot", { left: -8, w: 34, h: 34 }),
      v.boxCountLabel.number("", { x: 10, w: 68, h: 26, size: 21 }),
    ]),
    v.dropNode({ y: 70, w: 0, h: 0 }),
  ]),
);

// Both names are registered for the same class and differ in picture and number colour alone. The
// const assertion keeps the colour names as literals instead of widening them to string.
for (const [name, picture, color] of [
  ["BoxDropItem", "uiimage/item/experience", "goodBright"],
  ["BoxDropItem2", "uiimage/item/coin", "gold"],
] as const) {
  // currencyItem has no size, so the number is placed from the middle of the drop, 10 above it,
  // and overlaps the picture.
  prefab(`uiprefab/${name}`, BoxDropItem, (v) => {
    const drop = box({ w: 32, h: 32 }, [
      v.dropSprite(picture, { w: 32, h: 32 }),
      v.currencyItem({ w: 0, h: 0 }, [v.itemNumLabel.number("", { y: 10, size: 19, color })]),
    ]);
    // Added by hand once the box is built. UIOpacity works on a node together with its children,
    // so on the root it lets picture and number fade as one.
    drop.components.push(component("UIOpacity"));
    return drop;
  });
}
