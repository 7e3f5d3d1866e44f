/*
 * Drives the shared `touches` with made-up fingers over plain square boxes and checks who hears
 * what, in which order. The listening nodes write into one shared log, and reading that log
 * empties it, so an expectation covers just what has happened since the last reading. Most tests
 * call `touches` directly and need no frames; the last one goes through `HostTouches`, where the
 * frame in which an event is told matters.
 */
import { beforeEach, expect, test } from "vitest";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import { Mask } from "../draw/Mask.ts";
import { frames } from "../testing.ts";
import { BlockInputEvents } from "../widgets/BlockInputEvents.ts";
import { HostTouches } from "./HostTouches.ts";
import { capture, TouchEvent, TouchType, touches } from "./index.ts";

let heard: string[] = [];
const taken = (): string => heard.splice(0).join(" ");

/** A box whose lower left corner lies at that place of its parent's. */
function box(name: string, x: number, y: number, size: number, parent: Node = director.scene): Node {
  const node = new Node(name);
  const transform = node.addComponent(UITransform);
  transform.setSize(size, size);
  transform.setAnchor(0, 0);
  node.setPosition(x, y);
  parent.addChild(node);
  return node;
}

/**
 * Logs every touch type as "name.type", with "!" for a simulated event. The entry is written
 * before `act` runs, so whatever `act` logs stands behind it.
 */
function listen(node: Node, act?: (event: TouchEvent) => void): Node {
  for (const type of Object.values(TouchType)) {
    node.on(type, (event: TouchEvent) => {
      heard.push(`${node.name}.${type.slice(6)}${event.simulated ? "!" : ""}`);
      act?.(event);
    });
  }
  return node;
}

function press(x: number, y: number): void {
  touches.start(1, x, y);
  touches.end(1, x, y);
}

// The log is emptied after the reset, since touches that are still held get cancelled by it and
// may write into the log.
beforeEach(() => {
  director.reset();
  heard = [];
});

test("the topmost listening node whose box holds the point gets the touch", () => {
  const below = listen(box("below", 0, 0, 100));
  const parent = box("parent", 0, 0, 100);
  const child = listen(box("child", 50, 50, 100, parent));
  box("deaf", 0, 0, 100);
  const cases: [what: string, change: () => void, x: number, y: number, who: string][] = [
    ["later siblings lie above, those that don't listen are passed", () => {}, 60, 60, "child"],
    ["beside the child", () => {}, 20, 20, "below"],
    ["a child may stick out of its parent", () => {}, 140, 140, "child"],
    ["opacity makes no difference", () => (child.localOpacity = 0), 60, 60, "child"],
    ["a mask cuts off what lies outside", () => parent.addComponent(Mask), 140, 140, ""],
    ["and leaves what lies inside", () => {}, 99, 99, "child"],
    ["inactive nodes take none", () => (parent.active = false), 60, 60, "below"],
    ["places move and scale with the tree", () => (below.scale = { x: 2, y: 2 }), 190, 190, "below"],
    ["a node scaled to nothing", () => below.setScale(0), 0, 0, ""],
  ];
  // The changes add up from case to case, so their order matters. The mask stays on `parent`: at
  // 140 the child's box, 50 to 150, still holds the point, but the mask ends at 100, and so does
  // `below`. Once `parent` is inactive, `below` at double size reaches 200 and takes 190.
  for (const [what, change, x, y, who] of cases) {
    change();
    press(x, y);
    expect(taken(), what).toBe(who && `${who}.start ${who}.end`);
  }
});

test("an event goes down to its target and up again, until somebody stops it", () => {
  const root = listen(box("root", 0, 0, 100));
  const inner = listen(box("inner", 0, 0, 100, root));
  const note = (event: TouchEvent): void => void heard.push(`down:${event.target?.name}`);
  root.on(capture(TouchType.start), note);
  touches.start(1, 5, 5);
  expect(taken()).toBe("down:inner inner.start root.start");

  // Stops just the move on its way up. The cancel is a new event and reaches `root` again.
  inner.on(TouchType.move, (event: TouchEvent) => {
    event.propagationStopped = true;
  });
  touches.move(1, 6, 8);
  expect(taken()).toBe("inner.move");
  touches.cancel(1);
  expect(taken()).toBe("inner.cancel root.cancel");

  // This event doesn't come from `touches`, which holds no finger 4. Without bubbling the
  // capturing listener of `root` still hears it, its plain one doesn't.
  const touch = { id: 4, x: 1, y: 2, startX: 1, startY: 2, deltaX: 0, deltaY: 0 };
  inner.dispatchEvent(new TouchEvent(TouchType.start, touch, false));
  expect(taken(), "made by code, without bubbling").toBe("down:inner inner.start");
});

test("a node keeps its touch until it ends; an end outside is a cancel", () => {
  const seen: number[][] = [];
  listen(box("a", 0, 0, 100), ({ touch }) => seen.push([touch.x, touch.startX, touch.deltaX]));
  listen(box("b", 100, 0, 100));
  touches.start(1, 50, 50);
  touches.start(2, 150, 50);
  // The finger is now over "b", yet "a" hears the move, with a delta of 160 - 50 = 110.
  touches.move(1, 160, 50);
  touches.end(2, 150, 50);
  touches.end(1, 170, 50);
  // Finger 1 has been let go by the end before, so a second one tells nobody.
  touches.end(1, 50, 50);
  expect(taken()).toBe("a.start b.start a.move b.end a.cancel");
  expect(seen).toEqual([
    [50, 50, 0],
    [160, 50, 110],
    [170, 50, 10],
  ]);
});

test("a tap on the rim counts although the node has shrunk under the finger, unless that has moved away", () => {
  const button = listen(box("button", 0, 0, 100));
  const ends = [4, 20].map((way) => {
    // The round before leaves the button at 0.9, where its box ends at 90 and a start at 98 would
    // miss it.
    button.setScale(1, 1);
    touches.start(1, 98, 98);
    button.setScale(0.9, 0.9);
    // Both ends lie outside the shrunken box. A way of 4 is within the 8 that count as having
    // stayed, so the tap holds; 20 is beyond it and cancels.
    touches.end(1, 98, 98 + way);
    return taken();
  });
  expect(ends).toEqual(["button.start button.end", "button.start button.cancel"]);
});

test("a touch whose node has gone is cancelled, and those around it hear so", () => {
  const gone: [what: string, leave: (node: Node) => void, told: string][] = [
    ["deactivated", (node) => (node.active = false), "cell.cancel list.cancel"],
    ["detached", (node) => node.removeFromParent(), "cell.cancel list.cancel"],
    ["destroyed", (node) => node.destroy(), "list.cancel"],
  ];
  const list = listen(box("list", 0, 0, 100));
  for (const [what, leave, told] of gone) {
    const cell = listen(box("cell", 0, 0, 100, list));
    touches.start(1, 5, 5);
    taken();
    leave(cell);
    // The move finds the node gone and turns into a cancel. It follows the ancestors noted at the
    // start, so `list` hears it even when the cell is detached; a destroyed cell is no longer
    // valid and is skipped.
    touches.move(1, 6, 6);
    // Nobody is left to hear this end, but it still removes the finger, which the count of 0 below
    // relies on.
    touches.end(1, 6, 6);
    expect(taken(), what).toBe(told);
  }
  expect(touches.count).toBe(0);
});

test("another node can take a touch over", () => {
  const list = listen(box("list", 0, 0, 100));
  listen(box("cell", 0, 0, 50, list), (event) => (event.propagationStopped = true));
  touches.start(1, 5, 5);
  // `list` is an ancestor of the cell that has the touch, which `take` requires. The cell stops
  // the simulated cancel too, so `list` hears nothing before the end.
  touches.take(1, list);
  touches.end(1, 5, 5);
  expect(taken()).toBe("cell.start cell.cancel! list.end");
});

test("a listener lets a touch pass to what lies beneath; nodes above both hear it once", () => {
  const root = listen(box("root", 0, 0, 100));
  listen(box("button", 0, 0, 100, root));
  // Added last, so it lies on top and is hit first. The search then goes on without the nodes
  // already told, finds "button", and `root` isn't told again.
  listen(box("guide", 0, 0, 100, root), (event) => (event.passThrough = true));
  press(5, 5);
  expect(taken()).toBe("guide.start root.start button.start guide.end root.end button.end");
});

test("a blocking node swallows touches, while its children still get theirs", () => {
  const root = listen(box("root", 0, 0, 200));
  const panel = box("panel", 0, 0, 200, root);
  listen(box("child", 100, 0, 100, panel));
  const block = panel.addComponent(BlockInputEvents);
  press(50, 50);
  expect(taken()).toBe("");
  // The child hears its touch, but on the way up it gets no farther than the panel, so `root`
  // stays silent here too.
  press(150, 50);
  expect(taken()).toBe("child.start child.end");
  block.enabled = false;
  press(50, 50);
  expect(taken()).toBe("root.start root.end");
});

test("a tap that begins and ends between two frames lasts for one", () => {
  const host = new HostTouches();
  listen(box("a", 0, 0, 100), ({ type }) =>
    heard.push(`@${director.frame - first}${type === TouchType.end ? ";" : ""}`),
  );
  // The listener above reads this only when a touch comes, so it has to be set before the first
  // `host.start`.
  const first = director.frame;
  for (let i = 0; i < 2; i++) {
    host.start(1, 5, 5);
    host.end(1, 5, 5);
  }
  // Runs six frames. The first tap starts at once and ends in frame 1, where the second starts, to
  // end in frame 2. The third lies frames apart, so its start and end are told as they come, at 6
  // and 12.
  frames(0.1);
  host.start(1, 5, 5);
  frames(0.1);
  host.end(1, 5, 5);
  expect(taken()).toBe("a.start @0 a.end @1; a.start @1 a.end @2; a.start @6 a.end @12;");
});
