/*
 * Drives scroll views and virtual lists with simulated touches, wheel turns and calls, and
 * compares their offsets, cells and selection with numbers worked out by hand. Views measure 200 ×
 * 200, so the furthest offset is the length of the content minus 200. The content's y is 100 at
 * offset 0 and grows along with the offset. List tests start from a detached tree and put it into
 * the scene themselves where they need touches or frames.
 */
import { beforeEach, expect, test } from "vitest";
import "../index.ts";
import { type ComponentData, instantiate, type NodeData, Prefab } from "../assets/Prefab.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { capture, type Touch, TouchEvent, TouchType, touches } from "../input/index.ts";
import { drag, find, frames, middleOf, tap } from "../testing.ts";
import { WidgetEvent } from "./EventHandler.ts";
import { ScrollView } from "./ScrollView.ts";
import { ListItem, VirtualList } from "./VirtualList.ts";

/** A view of 200 × 200 over its content, which hangs from its upper left corner. */
function scrolling(name: string, size: [number, number], children: NodeData[], component: Partial<ComponentData> = {}) {
  // References are paths from the root of the described tree. A view inside another one passes its
  // longer path in the component argument, which is spread last and so replaces this one.
  const content = `${name}/content`;
  return {
    name,
    size: [200, 200],
    components: [{ type: "ScrollView", content: { node: content }, ...component }, { type: "Mask" }],
    children: [{ name: "content", size, anchor: [0, 1], position: [-100, 100], children }],
  } satisfies NodeData;
}

function show(...children: NodeData[]): Node {
  // The root's position is also the middle of a view without a position of its own; the wheel test
  // further down relies on 360, 640.
  const root = instantiate(new Prefab("test", { name: "root", position: [360, 640], children }));
  director.scene.addChild(root);
  return root;
}
const viewOf = (name: string): ScrollView => find(name).getComponent(ScrollView)!;

beforeEach(() => director.reset());

test("a scroll view follows the finger, stays within its ends and springs back", () => {
  // Its middle lies 100 below the content's upper edge, which is the middle of the view at offset
  // 0, so the first drag also presses the button.
  const button: NodeData = {
    name: "button",
    size: [200, 100],
    position: [100, -100],
    components: [{ type: "Button" }],
  };
  show(scrolling("list", [200, 500], [button]));
  const list = viewOf("list");
  let clicks = 0;
  find("button").on(WidgetEvent.click, () => clicks++);

  drag(list.node, 0, 5);
  expect([list.scrollOffset.y, clicks], "a small movement is a tap").toEqual([0, 1]);
  drag(list.node, 30, 100);
  expect([list.scrollOffset, list.content!.y, clicks]).toEqual([{ x: 0, y: 100 }, 200, 1]);
  drag(list.node, 100, 30);
  expect(list.scrollOffset.y, "across its way").toBe(100);

  // From offset 100 the finger pulls 150 back, 50 more than there is. Followed in full, the
  // content would end at y 50; the resistance keeps it between 70 and 85.
  drag(list.node, 0, -150);
  expect(list.content!.y, "pulled beyond its end it follows less").toBeGreaterThan(70);
  expect(list.content!.y).toBeLessThan(85);
  frames(1);
  expect([list.scrollOffset.y, list.isScrolling]).toEqual([0, false]);

  drag(list.node, 0, 60, { fling: true });
  const released = list.scrollOffset.y;
  expect(list.isFlung).toBe(true);
  frames(0.1);
  expect(list.scrollOffset.y).toBeGreaterThan(released + 10);
  clicks = 0;
  tap(list.node);
  expect([list.isScrolling, clicks], "a tap that stops a fling presses nothing").toEqual([false, 0]);

  // However hard the fling, the offset stops at 500 - 200 = 300.
  drag(list.node, 0, 190, { fling: true, steps: 4 });
  frames(3);
  expect(list.scrollOffset.y, "a fling ends at the end").toBe(300);
});

test("what lies far down in a list within a list is brought to the middle of both", () => {
  const far = { name: "far", size: [50, 50], position: [100, -400] } as const;
  const inner = {
    ...scrolling("inner", [200, 900], [far], { content: { node: "outer/content/inner/content" } }),
    position: [350, -250],
  } as const;
  show(scrolling("outer", [600, 500], [inner], { horizontal: true }));
  // The inner view needs 400 - 100 = 300 to bring the node to its middle. The outer one then aims
  // at the inner view's middle at 350, 250, which gives 250 and 150. Without the inner scrolling
  // the node would lie 550 down in the outer content, and the outer offset would come out
  // differently.
  ScrollView.show(find("far"));
  expect(["outer", "inner"].map((name) => viewOf(name).scrollOffset)).toEqual([
    { x: 250, y: 150 },
    { x: 0, y: 300 },
  ]);
});

test("a scroll view goes where code and wheel send it, and keeps its place when the content grows", () => {
  show(scrolling("list", [200, 500], []));
  const list = viewOf("list");
  const { x, y } = middleOf(list.node);
  const box = list.content!.transform!;
  // Each case goes on from where the one before ended, so their order matters: 150 + 60 = 210,
  // then two turns of -20 give 170. Shrinking to 450 pulls the offset back to 450 - 200 = 250, and
  // a content moved to y 130 is read as offset 30.
  const cases: [what: string, act: () => void, offset: number][] = [
    ["to the end", () => list.scrollToBottom(0.2), 300],
    ["to a share of the way", () => list.scrollToPercentVertical(0.5), 150],
    ["the wheel", () => touches.wheel(x, y, 60), 210],
    ["several turns add up", () => [x, x].map((at) => touches.wheel(at, y, -20)), 170],
    ["not beyond the end", () => list.scrollToOffset({ y: 999 }), 300],
    ["the content grows", () => box.setSize(200, 600), 300],
    ["the content shrinks", () => box.setSize(200, 450), 250],
    ["somebody else moves it", () => (list.content!.y = 130), 30],
    ["everything fits", () => box.setSize(200, 150), 0],
  ];
  for (const [what, act, offset] of cases) {
    act();
    // Longer than the 0.2 seconds of the first case, so that its movement has ended when the
    // offset is read.
    frames(0.3);
    expect(list.scrollOffset.y, what).toBeCloseTo(offset);
  }
});

test("of two nested scroll views the inner one scrolls where it can, the outer one otherwise", () => {
  const strip = scrolling("strip", [600, 200], [], {
    horizontal: true,
    vertical: false,
    content: { node: "outer/content/strip/content" },
  });
  show(scrolling("outer", [200, 900], [{ ...strip, position: [100, -100] }]));
  const [outer, inner] = [viewOf("outer"), viewOf("strip")];
  const offsets = (): number[] => [outer.scrollOffset.y, inner.scrollOffset.x];
  drag(inner.node, -80, 10);
  expect(offsets()).toEqual([0, 80]);
  // Mostly vertical, and the strip scrolls only sideways, so the outer view takes the drag over
  // while the strip keeps its 80.
  drag(inner.node, 10, 50, { steps: 2 });
  expect(offsets()).toEqual([50, 80]);
  // At outer offset 50 the strip still lies under this point. It has no vertical way, so the turn
  // reaches the outer view: 50 + 50 = 100.
  touches.wheel(360, 640, 50);
  frames(0.3);
  expect(offsets()).toEqual([100, 80]);
});

test("a scroll view is let go also when the pressed node has been taken away under the finger", () => {
  const button: NodeData = {
    name: "button",
    size: [200, 100],
    position: [100, -400],
    components: [{ type: "Button" }],
  };
  for (const takeAway of [(node: Node) => node.destroy(), (node: Node) => node.removeFromParent()]) {
    const root = show(scrolling("list", [200, 500], [button]));
    const list = viewOf("list");
    list.scrollToBottom();
    // Read while the button is still in the tree; the touch must end at the same point after it
    // has gone.
    const { x, y } = middleOf(find("button"));
    touches.start(0, x, y);
    takeAway(find("button"));
    // Leaves a way of only 250 - 200 = 50 while the finger is down at offset 300. The view can
    // settle there only if the end of the touch reaches it although the pressed node is gone.
    list.content!.transform!.setSize(200, 250);
    touches.end(0, x, y);
    frames(1);
    expect([list.isScrolling, list.scrollOffset.y]).toEqual([false, 50]);
    // The next round looks up its nodes by the same names, so the old tree has to go first.
    root.destroy();
  }
});

test("a scroll view scrolls from touches made by code", () => {
  show(scrolling("list", [200, 500], []));
  const list = viewOf("list");
  const send = (type: TouchType, y: number, deltaY: number): void => {
    // The view has to go by the event alone, since the touch manager never saw this finger. The
    // two movements add up, 40 + 30 = 70, and nothing is lost to the threshold that tells a tap
    // from a drag.
    const touch: Touch = { id: 0, x: 0, y, startX: 0, startY: 0, deltaX: 0, deltaY };
    list.node.dispatchEvent(new TouchEvent(type, touch));
  };
  send(TouchType.start, 0, 0);
  send(TouchType.move, 40, 40);
  send(TouchType.move, 70, 30);
  send(TouchType.end, 70, 0);
  expect(list.scrollOffset.y).toBe(70);
});

test("an outer view can be given copies of the touches that an inner one gets", () => {
  const inner = scrolling("inner", [200, 600], [], { content: { node: "outer/content/inner/content" } });
  show(scrolling("outer", [200, 900], [{ ...inner, position: [100, -100] }]));
  const [outer, list] = [viewOf("outer"), viewOf("inner")];
  const waiting: TouchEvent[] = [];
  for (const type of Object.values(TouchType)) {
    outer.node.on(capture(type), (event: TouchEvent) => {
      // The copies are dispatched on the outer node and so have another target. Without this check
      // they would be queued again and again.
      if (event.target === list.node) waiting.push(new TouchEvent(type, event.touch));
    });
  }
  const pass = (): void => {
    // Taking all events out first keeps the loop to what was waiting when it began.
    for (const event of waiting.splice(0)) outer.node.dispatchEvent(event);
  };
  outer.schedule(pass);
  drag(list.node, 0, 100, { steps: 4 });
  // Gives the scheduled function a turn for copies still waiting when the drag ends.
  frames();
  expect([outer.scrollOffset.y, list.scrollOffset.y]).toEqual([100, 100]);
});

function listOf(fields: Record<string, unknown> = {}, cell: [number, number] = [180, 50]): VirtualList {
  // The template is inactive but stays among the content's children, so counts of cells have to
  // leave it out.
  const row: NodeData = {
    name: "row",
    active: false,
    size: cell,
    components: [{ type: "ListItem", selectedMark: { node: "list/content/row/mark" } }],
    children: [{ name: "mark", active: false }],
  };
  // Its type replaces "ScrollView" in the record that scrolling() builds, because the component
  // argument is spread last.
  const component = {
    type: "VirtualList",
    template: { node: "list/content/row" },
    spacingX: 10,
    spacingY: 10,
    ...fields,
  };
  const root = instantiate(
    new Prefab("test", {
      name: "root",
      position: [360, 640],
      children: [scrolling("list", [200, 0], [row], component)],
    }),
  );
  return root.children[0]!.getComponent(VirtualList)!;
}

test("a list of a thousand rows reuses a few cells, each telling its index", () => {
  // Five above and below make the total round: 5 + 1000 × 50 + 999 × 10 + 5 = 60000. Row n begins
  // at 5 + 60 × n, so row 3 at 185 is the last to begin within the view's 200.
  const list = listOf({ padding: [0, 5, 0, 5] });
  const rendered: number[] = [];
  const cells = new Set<Node>();
  list.onItemRender = (index, cell) => {
    expect(list.indexOf(cell)).toBe(index);
    rendered.push(index);
    cells.add(cell);
  };
  list.numItems = 1000;
  expect(rendered, "on a detached node already").toEqual([0, 1, 2, 3]);
  director.scene.addChild(list.node.parent!);
  // Entering the scene must not render the same rows a second time.
  frames();
  expect(rendered).toEqual([0, 1, 2, 3]);
  expect(list.content!.transform!.height).toBe(1000 * 60);

  rendered.length = 0;
  list.scrollTo(500, 0.5);
  frames(0.6);
  expect(list.scrollOffset.y).toBe(500 * 60);
  // Rows passed on the way are rendered too, so only the last four tell where it came to rest: 500
  // begins at 30005 and 503 at 30185, within 30000 to 30200.
  expect(rendered.slice(-4).sort()).toEqual([500, 501, 502, 503]);
  expect(list.itemAt(501)!.y).toBe(-5 - 501 * 60 - 25);
  expect(cells.size).toBeLessThan(8);

  rendered.length = 0;
  list.numItems = 1000;
  // Row 499 ends at 29995, and with its spacing of 10 it still reaches past the view's upper edge
  // at 30000.
  expect(rendered, "setting the number renders again").toEqual([499, 500, 501, 502, 503]);
  const cell = list.itemAt(502)!;
  // The cell that showed row 502 may be reused for row 0 or put aside, so its index may be 0 or
  // negative, but no longer 502.
  list.numItems = 1;
  expect([
    list.scrollOffset.y,
    list.indexOf(cell) <= 0,
    list.content!.children.filter(({ active }) => active).length,
  ]).toEqual([0, true, 1]);
});

test("cells stand in a column, a row or a grid, also with sizes of their own", () => {
  // Cells are centred across the scrolling direction. In the grid, columns 0 takes as many as fit:
  // 80 + 10 + 80 = 170 leaves 15 on each side, so the middles are at 55 and 145. In a horizontal
  // list the same field counts rows.
  const cases: [
    what: string,
    fields: Record<string, unknown>,
    size: [number, number],
    places: number[][],
    length: number,
  ][] = [
    [
      "column",
      {},
      [180, 50],
      [
        [100, -25],
        [100, -85],
        [100, -145],
      ],
      170,
    ],
    [
      "row",
      { horizontal: true, vertical: false },
      [50, 100],
      [
        [25, -100],
        [85, -100],
        [145, -100],
      ],
      170,
    ],
    [
      "grid",
      { columns: 0 },
      [80, 50],
      [
        [55, -25],
        [145, -25],
        [55, -85],
      ],
      110,
    ],
    [
      "two rows",
      { horizontal: true, vertical: false, columns: 2 },
      [50, 60],
      [
        [25, -65],
        [25, -135],
        [85, -65],
      ],
      110,
    ],
  ];
  for (const [what, fields, size, places, length] of cases) {
    const list = listOf(fields, size);
    // The prefab gives the content no height, and a horizontal list centres its cells within that
    // height.
    if (fields.horizontal) list.content!.transform!.setSize(0, 200);
    list.numItems = 3;
    const { width, height } = list.content!.transform!;
    expect(
      [0, 1, 2].map((index) => [list.itemAt(index)!.x, list.itemAt(index)!.y]),
      what,
    ).toEqual(places);
    expect(fields.horizontal ? width : height, what).toBe(length);
  }

  const list = listOf();
  director.scene.addChild(list.node.parent!);
  // A size of its own reserves room along the list: 50 + 10 + 150 + 10 + 50 = 270. The cell itself
  // stays 50 high and stands at the beginning of its room, hence -60 - 25 = -85.
  list.updateItemCustomSize(1, 150);
  list.numItems = 3;
  expect([list.itemAt(1)!.y, list.content!.transform!.height]).toEqual([-85, 270]);
  list.updateItemCustomSize(0, 20);
  frames();
  expect([list.itemAt(1)!.y, list.content!.transform!.height]).toEqual([-55, 240]);
});

test("selecting by code does what a tap does; several can be selected", () => {
  const list = listOf();
  director.scene.addChild(list.node.parent!);
  const clicked: number[] = [];
  list.onItemClicked = (index) => clicked.push(index);
  list.numItems = 20;
  const marked = (): number[] =>
    list
      .content!.getComponentsInChildren(ListItem)
      .filter(({ selectedMark }) => selectedMark?.active)
      .map(({ index }) => index);
  tap(list.itemAt(1)!);
  list.selectedIndex = 2;
  // Selecting the same index once more still counts as a click, so 2 is reported twice.
  list.selectedIndex = 2;
  expect([clicked.splice(0), list.selectedIndex, marked()]).toEqual([[1, 2, 2], 2, [2]]);
  // At offset 600 row 2 is out of sight. The reused cells must not keep its mark, and the drag
  // must not count as a click.
  drag(list.itemAt(1)!, 0, 600);
  expect([clicked, marked()], "the mark stays with its index").toEqual([[], []]);
  list.scrollTo(0);
  expect(marked()).toEqual([2]);

  list.selectMode = "multiple";
  // Assigning the indexes reports no clicks, and 99 is dropped because there are 20 items. The
  // taps then switch 0 off and 1 on.
  list.selectedIndexes = [0, 2, 99];
  tap(list.itemAt(0)!);
  tap(list.itemAt(1)!);
  expect([clicked.splice(0), list.selectedIndexes, marked().sort()]).toEqual([
    [0, 1],
    [1, 2],
    [1, 2],
  ]);
  list.numItems = 2;
  expect(list.selectedIndexes).toEqual([1]);

  const disposed: number[] = [];
  // The count of components shows that the cell is still whole when the callback gets it.
  list.onItemDisposed = (cell) => disposed.push(cell.components.length);
  const cells = list.content!.children.length - 1;
  list.node.destroy();
  expect(disposed).toHaveLength(cells);
  expect(disposed[0]).toBeGreaterThan(0);
});

test("out of a pool a list comes back at its beginning, with nothing selected", () => {
  const list = listOf();
  const page = list.node.parent!;
  // The same page is used twice. The second round finds offset 0 and no selection only if nothing
  // of the first one's tap and scrolling is left.
  for (const rows of [20, 30]) {
    director.scene.addChild(page);
    list.numItems = rows;
    expect([list.scrollOffset.y, list.selectedIndexes]).toEqual([0, []]);
    frames();
    tap(list.itemAt(1)!);
    list.scrollToBottom();
    list.disposeItems();
    page.removeFromParent();
  }
});
