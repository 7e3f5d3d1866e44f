/*
 * Checks on a small prefab which nodes the fields of a view receive. The class declares the
 * fields, InitElement looks them up below the instantiated root, and the results are told apart by
 * parent, size and name.
 */
import { expect, expectTypeOf, test } from "vitest";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { at, viewOf } from "./viewOf.ts";

class CardView extends viewOf("CardView", {
  title: Node,
  box: UITransform,
  card: Node,
  card_UITransform: UITransform,
  cell: Node,
  inner: Node,
  second: at("Side/Node@title", Node),
  absent: Node,
}) {}

test("fields are found by the names of the nodes, not inside nested prefabs", () => {
  const root = instantiate(
    new Prefab("card", {
      name: "Card",
      children: [
        {
          name: "Main",
          children: [
            { name: "Node@title" },
            { name: "UITransform@box", size: [12, 34] },
            { name: "Node@UITransform@card", size: [5, 6] },
            { name: "Node@cell#", children: [{ name: "Node@inner" }] },
          ],
        },
        { name: "Side", children: [{ name: "Node@title" }] },
      ],
    }),
  );
  const view = new CardView();
  view.InitElement(root);
  expectTypeOf(view.box).toEqualTypeOf<UITransform>();
  // Two nodes are called Node@title: the plain field takes the one met first, under Main, while
  // the path leads to the one under Side.
  expect([view.title.parent?.name, view.second.parent?.name, view.box.width]).toEqual(["Main", "Side", 12]);
  expect([view.card.name, view.card_UITransform.height]).toEqual(["Node@UITransform@card", 6]);
  // The # ends the search at cell, so inner stays null, just like absent, which has no node at
  // all.
  expect([view.cell.name, view.inner, view.absent, view.nod]).toEqual(["Node@cell#", null, null, root]);
  expect(CardView.NAME).toBe("CardView");
});
