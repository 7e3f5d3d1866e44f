/*
 * Checks the prefab vocabulary at two stages: the node data that a prefab exports, and the live
 * nodes that come from instantiating this data and binding a view to them. Building waits until
 * `data` is read, so errors in a layout show up at that read and not at the call to `prefab`.
 * Paths go into one map shared by the whole module, so a path can't be used again by a later test.
 * The row cases also share the director's scene, and the last test draws a bare sprite without any
 * prefab.
 */
import { expect, expectTypeOf, test } from "vitest";
import { SpriteFrame, Texture } from "../../../src/engine/assets/Asset.ts";
import { instantiate, type NodeData, Prefab } from "../../../src/engine/assets/Prefab.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { Node } from "../../../src/engine/core/Node.ts";
import { UITransform } from "../../../src/engine/core/UITransform.ts";
import type { PictureCommand } from "../../../src/engine/draw/commands.ts";
import { Sprite } from "../../../src/engine/draw/Sprite.ts";
import { Label } from "../../../src/engine/text/Label.ts";
import { BlockInputEvents } from "../../../src/engine/widgets/BlockInputEvents.ts";
import { Button } from "../../../src/engine/widgets/Button.ts";
import { VirtualList } from "../../../src/engine/widgets/VirtualList.ts";
import { viewOf } from "../../../src/framework/mvc/viewOf.ts";
import { drawPicture } from "../../pictures/index.ts";
import { texts } from "../../tables/rows.ts";
import { box, column, label, panel, prefab, row, spacer } from "./index.ts";

class CellView extends viewOf("CellView", { nameLabel: Label }) {}
/**
 * Its fields are filled in three ways: `letters`, `card` and `box` are written by the layout,
 * `card_Sprite` shares the node of `card`, and `closeBtn`, `blockBg` and `card_redDot` are added
 * by the build.
 */
class LettersView extends viewOf("LettersView", {
  closeBtn: Button,
  blockBg: Node,
  letters: VirtualList,
  card: Button,
  card_Sprite: Sprite,
  card_redDot: Node,
  box: UITransform,
}) {}

/**
 * Goes depth first and compares the whole node name, so a bound node needs its kinds in front, as
 * in "Button@Sprite@card".
 */
const find = (data: NodeData, name: string): NodeData | undefined =>
  data.name === name ? data : data.children?.map((child) => find(child, name)).find((found) => found);

test("a view's fields are bound by the names of the nodes, and what looks the same everywhere comes by itself", () => {
  texts({ 999999901: ["领取", "領取", "Claim"] });
  const cell = prefab("test/CellView", CellView, (v) => box({ w: 300, h: 60 }, [v.nameLabel.rowTitle("?")]));
  const { data } = prefab("test/LettersView", LettersView, (v) => {
    expectTypeOf(v.card.gold).toBeFunction();
    return panel({ w: 400, h: 600, title: "信" }, [
      v.letters({ rows: cell, grow: true }),
      row({}, [v.card.gold(999999901), v.box({ w: 10, h: 10 })]),
    ]);
  });
  // The dot comes last because the build adds it after the layout has returned, behind the label
  // that the button already holds.
  expect(find(data, "Button@Sprite@card")?.children?.map(({ name }) => name)).toEqual([
    "999999901_Label",
    "Node@card_redDot",
  ]);
  expect(find(data, "999999901_Label")?.components?.[0]).toMatchObject({ string: "领取" });
  expect(find(data, "CellView#")).toMatchObject({ prefab: "test/CellView", active: false });

  const view = new LettersView();
  view.InitElement(instantiate(new Prefab("letters", data)));
  expect(view.letters.template?.name).toBe("CellView#");
  // The cross goes into the panel itself, while the backdrop is its sibling under the root, which
  // takes the view's name.
  expect([view.closeBtn.node.parent?.name, view.blockBg.parent?.name]).toEqual(["Panel", "LettersView"]);
  const floor = view.blockBg.parent?.children[0];
  expect(floor?.getComponent(BlockInputEvents), "taps beside the window end there").toBeTruthy();
});

test("a view and its prefab can't drift apart", () => {
  // `card` brings `card_Sprite` and its dot along, and the panel brings the cross and backdrop,
  // which leaves two fields, named in the order of their declaration.
  expect(() => prefab("test/Lacking", LettersView, (v) => panel({}, [v.card.red()])).data).toThrow(
    "The prefab test/Lacking has nothing for letters, box",
  );
  expect(() => prefab("test/Twice", CellView, (v) => row({}, [v.nameLabel.text(), v.nameLabel.text()])).data).toThrow(
    '"nameLabel" stands in two places',
  );
  // No `data` is read here: the path stayed registered although the build above failed, so the
  // call itself throws.
  expect(() => prefab("test/Twice", CellView, (v) => v.nameLabel.text())).toThrow(
    "There is a prefab test/Twice already",
  );
});

test("parts follow one another, share the room that is left, and lie where they say", () => {
  const part = (name: string, place: object) => box({ name, w: 100, h: 40, ...place });
  class PlacesView extends viewOf("PlacesView", {}) {}
  const { data } = prefab("test/PlacesView", PlacesView, () =>
    column({ w: 400, h: 300, padding: 20, gap: 10, justify: "start" }, [
      row({ gap: 0, name: "row" }, [part("first", {}), spacer(), part("last", {})]),
      part("rest", { grow: true }),
      part("corner", { right: 0, bottom: 0 }),
      label.text("右", { name: "text", left: 20, top: 200 }),
    ]),
  );
  const places = Object.fromEntries(
    ["row", "first", "last", "rest", "corner", "text"].map((name) => [name, find(data, name)?.position]),
  );
  // Positions count from the middle of the 400 × 300 column, y upwards. The row's centre is at 150
  // - 20 - 20 = 110; `rest` gets 260 - 40 - 10 = 210 of height below it. `corner` ignores the
  // padding, since it names its edges.
  expect(places).toEqual({
    row: [0, 110],
    first: [-130, 0],
    last: [130, 0],
    rest: [0, -25],
    corner: [150, -130],
    text: [-180, -63],
  });
  expect(find(data, "rest")?.size).toEqual([100, 210]);
  expect(find(data, "text")?.anchor).toEqual([0, 0.5]);
});

class PriceView extends viewOf("PriceView", { price: Label, icon: Node }) {}

// The row lies in a box from -200 to 200. Five letters are 100 wide, the picture 40, and 10 lie between.
test.each([
  ["as wide as its content", {}, false, [-75, 35]],
  ["at the left edge", { left: 0 }, false, [-200, -90]],
  ["at the right edge", { right: 0 }, false, [50, 160]],
  ["from its start", { w: 300, justify: "start" }, false, [-150, -40]],
  ["to both ends", { fill: true, justify: "between" }, false, [-200, 160]],
  ["with a text that takes the room", { w: 300 }, true, [-150, 110]],
] as const)("a row lays itself out again when its text comes: %s", (name, options, grow, lefts) => {
  // With a growing text in a row of 300, the text gets 300 - 40 - 10 = 250, so the picture starts
  // at -150 + 250 + 10 = 110.
  const { data } = prefab(`test/${name}`, PriceView, (v) =>
    box({ w: 400, h: 40 }, [row({ gap: 10, ...options }, [v.price.text("", { grow }), v.icon({ w: 40, h: 40 })])]),
  );
  const root = instantiate(new Prefab(name, data));
  const view = new PriceView();
  view.InitElement(root);
  director.scene.addChild(root);
  // One step passes with the empty text, so the second has to lay out a row that was already
  // placed.
  director.step(0.02);
  view.price.string = "一二三四五";
  director.step(0.02);
  // Adds the row's offset to the node's own, which holds only because the row is a direct child of
  // the root box.
  const leftOf = (node: Node): number => node.parent!.x + node.x + node.transform!.left;
  expect([view.price.node, view.icon].map(leftOf)).toEqual(lefts);
  // The scene outlives the case, so the root must leave it before the next one.
  root.destroy();
});

test.each([
  [596, 44, [12, 12, 12, 12]],
  [60, 22, undefined],
])("a plate of %i × %i keeps its corners, whoever puts it into the sprite", (width, height, slice) => {
  const sprite = new Node().addComponent(Sprite);
  sprite.node.transform!.setSize(width, height);
  // No slice is given to the frame here, so the one in the drawn command has to come from
  // elsewhere than the caller.
  sprite.spriteFrame = new SpriteFrame("plate", new Texture("plate", drawPicture("uiimage/text_quality_4")));
  const drawn: PictureCommand[] = [];
  sprite.draw(drawn, 1);
  expect(drawn[0]!.slice).toEqual(slice);
});
