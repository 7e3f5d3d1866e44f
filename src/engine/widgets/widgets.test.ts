/*
 * Tries buttons, toggles, sliders, progress bars and edit boxes through the handler records that a
 * prefab would carry. The root of each tree built by show() has a Listener, whose methods append
 * to one shared array, and taken() empties that array, so an expectation sees what was heard since
 * the last one. Touches go through the real input path, and frames() lets tweens and timers pass.
 * Both the director and the array start afresh before each test.
 */
import { beforeEach, expect, test } from "vitest";
import "../index.ts";
import { instantiate, type NodeData, Prefab } from "../assets/Prefab.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { scheduler } from "../core/Scheduler.ts";
import { touches } from "../input/index.ts";
import { drag, find, frames, middleOf, tap } from "../testing.ts";
import { tweens } from "../tween/index.ts";
import { Button } from "./Button.ts";
import { EditBox, type TextEditor } from "./EditBox.ts";
import { ProgressBar } from "./ProgressBar.ts";
import { Slider } from "./Slider.ts";
import { Toggle } from "./Toggle.ts";

let heard: unknown[] = [];
const taken = (): unknown[] => heard.splice(0);

/** Notes each event by the custom data of its handler record. */
class Listener extends Component {
  note(...args: unknown[]): void {
    // Events pass different arguments, but the custom data comes last.
    heard.push(args.at(-1));
  }
  noteState(toggle: Toggle): void {
    heard.push(`${toggle.node.name} ${toggle.isChecked ? "on" : "off"}`);
  }
  noteText(text: string, _box: EditBox, kind: string): void {
    heard.push(`${kind}: ${text}`);
  }
}
// Prefab data and handler records name the component by a string, so it has to be registered
// before the first tree is built.
registerComponents(Listener);

const call = (handler: string, customData?: string): object[] => [
  { target: { node: "" }, component: "Listener", handler, ...(customData && { customData }) },
];

function show(...children: NodeData[]): Node {
  const root = instantiate(
    new Prefab("test", { name: "root", position: [360, 640], components: [{ type: "Listener" }], children }),
  );
  director.scene.addChild(root);
  return root;
}

beforeEach(() => {
  director.reset();
  heard = [];
});

test("a button clicks, shows the press and keeps its touches", () => {
  show({
    name: "row",
    size: [300, 100],
    components: [{ type: "Button", clickEvents: call("note", "row") }],
    children: [{ name: "buy", size: [100, 50], components: [{ type: "Button", clickEvents: call("note", "buy") }] }],
  });
  const node = find("buy");
  const button = node.getComponent(Button)!;
  const { x, y } = middleOf(node);
  touches.start(1, x, y);
  frames(0.1);
  // The press shows at once, but the click waits for the finger to be lifted. The row behind has a
  // button too and must hear nothing of it.
  expect([node.scale.x, taken()]).toEqual([0.94, []]);
  touches.end(1, x, y);
  expect(taken()).toEqual(["buy"]);
  frames(0.3);
  expect([node.scale.x, tweens.count]).toEqual([1, 0]);

  // Ends 100 to the right of the middle: outside the smaller button, which reaches 50, but still
  // within the row, which reaches 150. Neither may click. The disabled button tapped next must not
  // let the tap through to the row either.
  drag(node, 100, 0);
  button.interactable = false;
  tap(node);
  expect(taken()).toEqual([]);

  button.interactable = true;
  // Put first, so that the working record is reached only if the failure of this one is contained.
  button.clickEvents.unshift({ target: node, component: "Nobody", handler: "note" });
  tap(node);
  expect(taken(), "a broken record doesn't hold up the others").toEqual(["buy"]);
  node.active = false;
  expect(node.scale.x).toBe(1);
});

test("toggles notify when they change; a group switches the others off first", () => {
  const toggle = (name: string, x: number, isChecked = false): NodeData => ({
    name,
    size: [50, 50],
    position: [x, 0],
    components: [
      { type: "Toggle", isChecked, checkMark: { node: `tabs/${name}/mark` }, checkEvents: call("noteState") },
    ],
    children: [{ name: "mark" }],
  });
  show({
    name: "tabs",
    components: [{ type: "ToggleGroup" }],
    children: [toggle("a", 0, true), toggle("b", 100), toggle("c", 200)],
  });
  const [a, b, c] = ["a", "b", "c"].map((name) => find(name).getComponent(Toggle)!) as [Toggle, Toggle, Toggle];
  // One digit for each of a, b and c, so "010" means that only b shows its mark.
  const marks = (): string => [a, b, c].map(({ checkMark }) => Number(checkMark!.active)).join("");
  frames();
  // The cases build on each other. Where a toggle takes over, the one before reports "off" first,
  // so that no handler ever hears of two being on.
  const cases: [what: string, act: () => void, told: string[], marks: string][] = [
    ["as the prefab says", () => {}, [], "100"],
    ["a tap", () => tap(b.node), ["a off", "b on"], "010"],
    ["the last one stays on", () => tap(b.node), [], "010"],
    ["the same state again", () => (b.isChecked = true), [], "010"],
    ["by code", () => (c.isChecked = true), ["b off", "c on"], "001"],
    ["without notice", () => a.setIsCheckedWithoutNotify(true), [], "100"],
    ["none, without notice", () => a.setIsCheckedWithoutNotify(false), [], "000"],
  ];
  for (const [what, act, told, shown] of cases) {
    act();
    expect([taken(), marks()], what).toEqual([told, shown]);
  }
  const tabs = find("tabs");
  // No toggle is on at this point, so the group has a choice to make. It is put away before a
  // frame could settle that, then shown again.
  tabs.addChild(instantiate(find("b")));
  tabs.active = false;
  expect(scheduler.pending, "a group that is put away holds no timer").toEqual([]);
  tabs.active = true;
  frames();
  frames();
  expect([taken(), marks()], "a group of new toggles settles on the first").toEqual([["a on"], "100"]);
  // The checked toggle disappears, so the group moves on to the first one that is still active.
  a.node.active = false;
  frames();
  frames();
  expect(taken(), "one that can't be seen doesn't count").toEqual(["a off", "b on"]);
});

test("a slider follows the finger, a progress bar its number", () => {
  show(
    {
      name: "slider",
      size: [200, 20],
      components: [
        { type: "Slider", progress: 0.5, handle: { node: "slider/handle" }, slideEvents: call("note", "slid") },
      ],
      children: [{ name: "handle", size: [40, 40] }],
    },
    {
      name: "bar",
      position: [0, 100],
      size: [200, 20],
      components: [{ type: "ProgressBar", barSprite: { node: "bar/fill" }, progress: 0.25 }],
      children: [{ name: "fill", size: [180, 12] }],
    },
  );
  const slider = find("slider").getComponent(Slider)!;
  expect(slider.handle!.x).toBe(0);
  // The handle starts in the middle of 200: (100 + 50) / 200 = 0.75. The 30 upwards has no effect,
  // and the single step makes a single event.
  drag(slider.handle!, 50, 30, { steps: 1 });
  expect([slider.progress, slider.handle!.x, taken()]).toEqual([0.75, 50, ["slid"]]);
  drag(slider.handle!, 500, 0, { steps: 1 });
  expect(slider.progress).toBe(1);
  tap(slider.node);
  expect(slider.progress).toBe(0.5);

  const bar = find("bar").getComponent(ProgressBar)!;
  const fill = find("fill");
  // The left end must stay at -90 while the width follows the progress: 180 × 0.25 = 45. A
  // progress of 2 fills the bar but doesn't overshoot it.
  const ends = (): number[] => [fill.x + fill.transform!.left, fill.transform!.width];
  expect(ends()).toEqual([-90, 45]);
  bar.progress = 2;
  expect(ends()).toEqual([-90, 180]);
});

test("an edit box is typed into through the host's field", () => {
  const log: string[] = [];
  const editor: TextEditor = {
    open: (box) => log.push(`open ${box.string}`),
    setText: (text) => log.push(`set ${text}`),
    close: () => log.push("close"),
  };
  EditBox.editor = editor;
  const label = (name: string, string = ""): NodeData => ({ name, components: [{ type: "Label", string }] });
  show({
    name: "name",
    size: [200, 40],
    components: [
      {
        type: "EditBox",
        string: "old",
        placeholder: "hint",
        maxLength: 5,
        textLabel: { node: "name/text", component: "Label" },
        placeholderLabel: { node: "name/hint", component: "Label" },
        textChangedEvents: call("noteText", "changed"),
        editingDidEndedEvents: call("noteText", "ended"),
        returnEvents: call("noteText", "return"),
      },
    ],
    children: [label("text"), label("hint")],
  });
  const box = find("name").getComponent(EditBox)!;
  // Lists the texts of the enabled labels. While editing, both are off, since the host's field
  // stands in their place.
  const shown = (): unknown[] =>
    [box.textLabel!, box.placeholderLabel!].filter(({ enabled }) => enabled).map(({ string }) => string);
  expect(shown()).toEqual(["old"]);
  tap(box.node);
  expect([box.isEditing, shown()]).toEqual([true, []]);
  // The length counts UTF-16 units, in which each emoji takes two: three characters and one emoji
  // make 5, so the second emoji is cut off.
  box.type("长名字🎉🎉");
  // Text set by code goes to the host's field but raises no change event; the later events already
  // carry the empty text.
  box.string = "";
  box.submit();
  expect(taken()).toEqual(["changed: 长名字🎉", "return: ", "ended: "]);
  expect([log, shown()]).toEqual([
    ["open old", "set ", "close"],
    ["", "hint"],
  ]);
  box.focus();
  // Switching the node off in the middle of editing has to close the host's field as well.
  box.node.active = false;
  expect(log.at(-1)).toBe("close");
  // The editor is static and would otherwise stay in place after this test.
  EditBox.editor = undefined;
});

test("a toggle's click events run before it flips, its check events after", () => {
  show({ name: "switch", components: [{ type: "Toggle" }] });
  const toggle = find("switch").getComponent(Toggle)!;
  const states: string[] = [];
  // The state is read while the event is being sent, which makes the order visible: still off at
  // the click, on at the toggle event.
  for (const event of ["toggle", "click"]) toggle.node.on(event, () => states.push(`${event} ${toggle.isChecked}`));
  frames();
  tap(toggle.node);
  expect(states).toEqual(["click false", "toggle true"]);
});
