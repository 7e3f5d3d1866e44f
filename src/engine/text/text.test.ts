/*
 * Sets texts on labels and rich texts, draws frames, and compares the sizes, places and styles
 * that come out with numbers worked out by hand. The fixed measurer makes this possible: a
 * character from the Chinese scripts is as wide as the font is high, a Latin letter 0.55 of that.
 * Sizes that follow the text can be read straight after an assignment, whereas cut, shrunk or
 * recoloured text needs a frame, because that work waits for drawing. The director and the width
 * cache are shared by the whole module, so both start afresh before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { SpriteFrame, Texture } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import { Component } from "../core/Component.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import type { TextCommand, TextPiece } from "../draw/commands.ts";
import { Label } from "./Label.ts";
import { LabelOutline } from "./LabelOutline.ts";
import { breakLines } from "./lines.ts";
import { FixedWidths, useMeasurer } from "./measurer.ts";
import { RichText } from "./RichText.ts";

beforeEach(() => {
  director.reset();
  // This also empties the cache of known widths; otherwise a text measured in an earlier test
  // would not reach the new measurer, and counts of its calls would be off.
  useMeasurer(new FixedWidths());
});

function place(width = 100, height = 30): Node {
  const node = new Node();
  node.addComponent(UITransform).setSize(width, height);
  director.scene.addChild(node);
  return node;
}

/** The texts of the frame, by line. */
function pieces(): readonly TextPiece[] {
  // Clamped and shrunk labels are laid out only while drawing, so without this step the commands
  // would still show the state before the last change.
  director.step(0);
  return director.commands
    .filter((command): command is TextCommand => command.kind === "text")
    .flatMap((c) => c.pieces);
}
const texts = (): string[] => pieces().map((piece) => piece.text);

const style = {
  font: "",
  size: 10,
  bold: false,
  italic: false,
  underline: false,
  color: Color.white,
  outlineColor: Color.black,
  outlineWidth: 0,
};

// Characters are 10 wide, Latin letters 5.5.
test.each<[what: string, texts: string[], width: number, lines: string[]]>([
  ["words stay whole", ["the snail wins"], 55, ["the snail", "wins"]],
  ["Chinese breaks anywhere", ["蜗牛竞速赛报名"], 35, ["蜗牛竞", "速赛报", "名"]],
  ["no line begins with a closing mark", ["蜗牛竞，速赛"], 30, ["蜗牛", "竞，速", "赛"]],
  ["nor ends with an opening one", ["蜗牛（竞）速"], 30, ["蜗牛", "（竞）", "速"]],
  ["also where the style changes", ["蜗牛竞", "，速赛"], 30, ["蜗牛", "竞，速", "赛"]],
  ["a word in two styles stays whole", ["a sna", "il"], 30, ["a", "snail"]],
  ["a word may end a line at a hyphen, a number not", ["auto-open 7-4"], 38, ["auto-", "open", "7-4"]],
  ["what is wider than a line is parted", ["abcdefgh"], 22, ["abcd", "efgh"]],
  ["the text's own line ends and indents stay", ["a\n\n  b"], 100, ["a", "", "  b"]],
  ["an emoji of several parts is one character", ["👩‍🚀👍🏽"], 30, ["👩‍🚀", "👍🏽"]],
])("%s", (_what, runs, width, lines) => {
  // Each text becomes a run of its own, though all share one style object. The breaker compares
  // runs by identity, so "a sna" and "il" count as differently styled and are kept together as one
  // word.
  const broken = breakLines(
    runs.map((text) => ({ text, style })),
    width,
  );
  expect(broken.map((line) => line.segments.map((segment) => segment.text).join(""))).toEqual(lines);
});

test("a label tells its node's size at once, attached or not", () => {
  const node = new Node();
  node.addComponent(UITransform).setSize(100, 30);
  const label = node.addComponent(Label);
  Object.assign(label, { fontSize: 10, lineHeight: 12, overflow: "resizeHeight" });
  // Fourteen characters of 10 make 140, which wraps into two lines of 12 at width 100. At width 50
  // only five fit on a line, hence three lines and a height of 36.
  label.string = "蜗牛竞速赛报名蜗牛竞速赛报名";
  expect(node.transform!.contentSize).toEqual({ width: 100, height: 24 });
  node.transform!.width = 50;
  expect(node.transform!.height).toBe(36);
  label.overflow = "none";
  expect(node.transform!.contentSize).toEqual({ width: 140, height: 12 });
});

test("a text too long for its box is cut, or drawn smaller", () => {
  const label = place(100, 30).addComponent(Label);
  Object.assign(label, { fontSize: 20, lineHeight: 20, overflow: "clamp" });
  label.string = "蜗牛竞速赛报名";
  expect(texts()).toEqual(["蜗牛竞速赛"]);
  label.wrap = true;
  // The same result by another way: wrapping gives lines of five and two characters, and the
  // height of 30 has room for one line of 20.
  expect(texts()).toEqual(["蜗牛竞速赛"]);
  label.overflow = "shrink";
  const sizes = pieces().map((piece) => piece.style.size);
  expect(texts()).toEqual(["蜗牛竞速赛报", "名"]);
  // Two lines of 20 must shrink to three quarters to fit a height of 30, so 15 is the limit. The
  // search halves its range until it is at most a quarter of a unit wide and keeps the lower end,
  // here 14.96875.
  expect(sizes[0]).toBeGreaterThan(14.5);
  expect(sizes[0]).toBeLessThanOrEqual(15);
});

test("text stands where its alignment says", () => {
  const label = place(100, 40).addComponent(Label);
  Object.assign(label, { fontSize: 10, lineHeight: 10, overflow: "clamp" });
  label.string = "蜗牛";
  const corner = (): number[] => pieces().flatMap(({ x, y }) => [x, Math.round(y * 100) / 100]);
  // The box reaches from -50 to 50 and from -20 to 20. Centred, a text 20 wide starts at -10, and
  // its baseline lies 0.365 of the font size below the middle.
  expect(corner()).toEqual([-10, -3.65]);
  Object.assign(label, { horizontalAlign: "right", verticalAlign: "top" });
  expect(corner()).toEqual([30, 11.35]);
});

test("a label is measured once for each change, and again when a font has arrived", () => {
  const measurer = new FixedWidths();
  useMeasurer(measurer);
  const measure = vi.spyOn(measurer, "measure");
  const label = place().addComponent(Label);
  label.string = "蜗牛";
  pieces();
  place().addComponent(Label).string = "蜗牛";
  // Kept to show that recolouring makes new pieces, so one that was already handed out keeps its
  // colour.
  const before = pieces()[0];
  label.color = Color.black;
  expect(pieces()[0]).toMatchObject({ style: { color: Color.black } });
  expect(before).toMatchObject({ style: { color: Color.white } });
  expect(measure).toHaveBeenCalledTimes(1);
  measurer.version++;
  // The raised version drops the cached width, and the next frame measures again: 3 times the
  // default font size of 24 gives 72.
  measure.mockReturnValue(3);
  pieces();
  expect(label.node.transform!.width).toBe(72);
});

test("an outline follows its component", () => {
  const label = place().addComponent(Label);
  label.string = "x";
  const outline = label.node.addComponent(LabelOutline);
  outline.color = Color.hex("#2b1a12");
  expect(pieces()[0]!.style).toMatchObject({ outlineWidth: 2, outlineColor: outline.color });
  outline.enabled = false;
  expect(pieces()[0]!.style.outlineWidth).toBe(0);
});

function rich(string: string): RichText {
  const text = place().addComponent(RichText);
  text.fontSize = 20;
  text.string = string;
  return text;
}

/**
 * Flags that are false and an outline width of 0 are filtered out, so an expected string names
 * only what is set.
 */
const styled = (): string[] =>
  pieces().map(({ text, style: { color, size, bold, italic, underline, outlineWidth } }) =>
    [text, color, size, bold && "b", italic && "i", underline && "u", outlineWidth && `o${outlineWidth}`]
      .filter(Boolean)
      .join(" "),
  );

// An end tag closes the latest open tag of its own name, even across others: after the outline
// ends, the bold inside it goes on. Entities are read once and after the tags, so an escaped
// bracket never starts one.
test.each<[markup: string, pieces: string[]]>([
  ["<color=#ff0000>恭喜</color>勇者", ["恭喜 #ff0000 20", "勇者 #ffffff 20"]],
  ["<size=30><b>大<i>斜</i></b></size><u>线</u>", ["大 #ffffff 30 b", "斜 #ffffff 30 b i", "线 #ffffff 20 u"]],
  ["<outline color=#000000 width=3><b>第 2 波</outline>了", ["第 2 波 #ffffff 20 b o3", "了 #ffffff 20 b"]],
  ["<color=#>名</color></b>", ["名 #ffffff 20"]],
  ["a < b <x> &lt;b&gt;", ["a < b <x> <b> #ffffff 20"]],
  ["&lt;b>&amp;lt;我", ["<b>&lt;我 #ffffff 20"]],
])("rich text %s", (markup, expected) => {
  rich(markup);
  expect(styled()).toEqual(expected);
});

test("a picture in a text gets its place once it has come", () => {
  const find = vi.spyOn(RichText, "findPicture");
  const text = rich("蜗<img src='icons/gem'/>牛");
  const frame = new SpriteFrame("", new Texture("", { width: 40, height: 20 }));
  expect(find).toHaveBeenCalledExactlyOnceWith("icons/gem", expect.any(Function));
  // The frame is twice as wide as high. With no size stated, the picture is 1.2 times the font
  // size high, so 24, and 48 wide.
  find.mock.calls[0]![1](frame);
  expect(text.node.transform!.width).toBe(20 + 48 + 20);
  director.step(0);
  // Pictures are pushed during placing and the text after them, which puts the picture first.
  expect(director.commands[0]).toMatchObject({ kind: "picture", box: { width: 48, height: 24 } });

  // This is a plain field that triggers no layout, so it must be set before the string.
  text.imageAtlas = "boxes";
  text.string = "<img src='1'/>";
  expect(find).toHaveBeenLastCalledWith("boxes/1", expect.any(Function));
  find.mockRestore();
});

test("a tapped link calls its handler, a finger that came from elsewhere doesn't", () => {
  class Opener extends Component {
    readonly opened: string[] = [];
    onClicked(_event: unknown, param: string): void {
      this.opened.push(param);
    }
  }
  const text = rich("看<on click='onClicked' param='userPrivacy'>政策</on><on click='destroy'>!</on>");
  const opener = text.node.addComponent(Opener);
  const touch = (startX: number, x: number): void =>
    text.node.emit("touch-end", { touch: { x, y: 0, startX, startY: 0 } });
  // The text is 60 wide around the node's place; the link is the right part of it.
  touch(5, 10);
  // Starts on the plain character and ends on the link; the next touch does the reverse. Both ends
  // must hit the same link for a call.
  touch(-25, 10);
  touch(5, -25);
  expect(opener.opened).toEqual(["userPrivacy"]);
  // The new layout finds no links and takes the listener off, so the text no longer claims touches
  // meant for what lies below.
  text.string = "看";
  expect(text.node.hasListener("touch-end")).toBe(false);
});
