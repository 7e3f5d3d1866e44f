/** What is wrong with the look of a window, as far as boxes can tell. The texts must have been measured with real fonts. */
import type { Rect } from "../../src/engine/base/math.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { boundsOf } from "../../src/engine/core/UITransform.ts";
import { view } from "../../src/engine/core/view.ts";
import type { DrawCommand, TextPiece } from "../../src/engine/draw/commands.ts";
import { Mask } from "../../src/engine/draw/Mask.ts";
import type { Renderer } from "../../src/engine/draw/Renderer.ts";
import { Sprite } from "../../src/engine/draw/Sprite.ts";
import { TouchType } from "../../src/engine/input/TouchEvent.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { TextRenderer } from "../../src/engine/text/TextRenderer.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { LayerType } from "../../src/framework/layers/ViewParams.ts";
import { isWithin, lineOf, nameOf, shownIn, spotsOf, touchedAt } from "./screen.ts";

const LEAST_SIZE = 12;
/** Points by which boxes may miss each other before the eye minds. */
const SLACK = 2;
const LETTERS = /^[\p{Script=Latin}\d]{2}$/u;
const UNFILLED = /undefined|NaN|\[object|%s/;

interface Shown {
  readonly node: Node;
  readonly box: Rect;
  /** Its place in the drawing. */
  readonly order: number;
}

interface Text extends Shown {
  readonly renderer: TextRenderer;
  readonly words: string;
  readonly size: number;
  /** The ink of each run of letters. */
  readonly runs: readonly Rect[];
  readonly pieces: readonly TextPiece[];
}

export function layoutFindings(window: Node): string[] {
  const all = shownIn(window).flatMap((node, order) =>
    node.transform ? [{ node, order, box: node.transform.worldBounds }] : [],
  );
  // A part that dims the window beneath it is a window of its own.
  const shown = all.slice(Math.max(0, all.findLastIndex(isBackdrop)));
  const plates = shown.filter(({ node }) => isPlate(node));
  // The battle's texts fly where they like.
  const texts = window.parent?.name === LayerType.GameHUD ? [] : shown.flatMap(textsOf);
  const buttons = shown.filter(({ node }) => node.getComponent(Button)?.enabled);
  return [
    ...texts.flatMap((text) => textFaults(text, plates).map((fault) => `${called(text)} ${fault}`)),
    ...overlaps(texts, plates),
    ...buttons.flatMap((button) => buttonFaults(button, plates).map((fault) => `${nameOf(button.node)} ${fault}`)),
    ...leaks(window, all),
  ];
}

/**
 * What a ground hides or dims mustn't be hit by a tap beside the panel. The guide's dark points at what is to be tapped, and the main
 * screen's hides the fight alone for a moment.
 */
function leaks(window: Node, shown: readonly Shown[]): string[] {
  if (window.parent?.name === LayerType.Guide || window.name === "MainView") return [];
  const whole = screen();
  const isGround = ({ node, box }: Shown): boolean =>
    holds(box, whole, SLACK) && commandsOf(node.getComponent(Sprite)).length > 0;
  const ground = shown.find(isGround);
  const beside = [0.01, 0.99].flatMap((x) =>
    [0.01, 0.5, 0.99].map((y) => ({ x: x * whole.width, y: y * whole.height })),
  );
  const hit = ground && beside.map(touchedAt).find((node) => node && isBehind(node, window));
  return hit ? [`${nameOf(ground.node)} lets taps through to ${nameOf(hit)}`] : [];
}

function isBehind(node: Node, window: Node): boolean {
  const [below, above] = [lineOf(node).reverse(), lineOf(window).reverse()];
  const fork = below.findIndex((at, depth) => at !== above[depth]);
  return fork >= 0 && fork < above.length && below[fork]!.siblingIndex < above[fork]!.siblingIndex;
}

function textFaults(text: Text, plates: readonly Shown[]): string[] {
  const { node, renderer, box, size, words } = text;
  const faults: string[] = [];
  const unfilled = UNFILLED.exec(words);
  if (unfilled) faults.push(`shows "${unfilled[0]}"`);
  if (size < LEAST_SIZE - 0.05) faults.push(`is only ${size.toFixed(1)} px high`);
  if (partsWord(text)) faults.push("parts a word");
  if (lineOf(node).some((at) => at.getComponent(EditBox))) return faults;

  const isCut = renderer instanceof Label && words.replace(/\s/g, "") !== renderer.string.replace(/\s/g, "");
  // Letters may stand a little taller than the bar or the tag that they are written on.
  const leaves = (outer: Rect): boolean => !holds(outer, box, SLACK, size / 4);
  const panel = panelOf(text, plates);
  if (isCut || leaves(node.transform!.worldBounds)) faults.push("leaves its box");
  else if (panel && leaves(panel.box)) faults.push(`leaves its panel ${nameOf(panel.node)}`);
  else if (masksOf(node).length === 0 && leaves(screen())) faults.push("leaves the screen");
  return faults;
}

/** Whether a line ends inside a word, and not at a hyphen. Scripts that write no blanks may part anywhere. */
function partsWord({ renderer, pieces }: Text): boolean {
  const plain = renderer.string.replace(/<[^>]*>/g, "");
  let end = 0;
  return pieces.some(({ text, y }, index) => {
    const start = plain.indexOf(text, end);
    const isParted =
      index > 0 && start === end && y < pieces[index - 1]!.y && LETTERS.test(plain.slice(end - 1, end + 1));
    end = start + text.length;
    return isParted;
  });
}

/** The nearest plate that the text is written on: a node above it, or the ground of one. A mask between them ends the search. */
function panelOf({ node, box, order }: Text, plates: readonly Shown[]): Shown | undefined {
  const beneath = plates.filter((plate) => plate.order <= order && cut(plate.box, box));
  for (const above of lineOf(node)) {
    if (above.getComponent(Mask)) return undefined;
    const bounds = above.transform?.worldBounds;
    const found = beneath.findLast(
      (plate) => plate.node === above || (plate.node.parent === above && bounds && holds(plate.box, bounds, SLACK)),
    );
    if (found) return found;
  }
  return undefined;
}

function overlaps(texts: readonly Text[], plates: readonly Shown[]): string[] {
  const inks = texts.map(({ node, runs }) => runs.flatMap((run) => unclipped(node, run) ?? []));
  return texts.flatMap((lower, index) =>
    texts.flatMap((upper, other) => {
      if (other <= index || !cut(lower.box, upper.box)) return [];
      const shared = inks[index]!.flatMap((run) => inks[other]!.flatMap((above) => cut(run, above) ?? []));
      const between = plates.filter(({ order }) => order > lower.order && order <= upper.order);
      const shows = (box: Rect): boolean =>
        Math.min(box.width, box.height) > SLACK && !between.some((plate) => holds(plate.box, box, SLACK));
      return shared.some(shows) ? [`${called(lower)} overlaps ${called(upper)}`] : [];
    }),
  );
}

function buttonFaults(button: Shown, plates: readonly Shown[]): string[] {
  const { node, box, order } = button;
  const whole = screen();
  // The ground behind a window is a button too.
  if (box.width * box.height > (whole.width * whole.height) / 3) return [];
  if (masksOf(node).some((mask) => !holds(mask, box, SLACK))) return [];
  if (!holds(whole, box, Math.min(box.width, box.height) / 5)) return ["is off the screen"];
  const covers = spotsOf(node)
    .slice(0, 5)
    .map(touchedAt)
    .filter((touched) => !isWithin(touched, node));
  const hides = (plate: Shown): boolean => {
    // A veil, as over what is claimed, lets the button show through.
    if (plate.node.drawnOpacity < 0.7) return false;
    const visible = plate.order > order && !isWithin(plate.node, node) && unclipped(plate.node, plate.box);
    return visible ? holds(visible, box, SLACK) : false;
  };
  // A button without a picture of its own is meant to lie beneath what shows in its place.
  const hasLook = shownIn(node).some(({ renderers }) => renderers.length > 0);
  const cover = covers.length > 2 ? covers[0] : hasLook ? plates.find(hides)?.node : undefined;
  return cover ? [`is covered by ${nameOf(cover)}`] : [];
}

function textsOf(shown: Shown): Text[] {
  const { node } = shown;
  const renderer = node.renderers.find((each) => each instanceof TextRenderer);
  const pieces = commandsOf(renderer).flatMap((command) => (command.kind === "text" ? command.pieces : []));
  if (!renderer || pieces.length === 0) return [];
  const { worldMatrix } = node;
  const runs = pieces.map((piece) => boundsOf(worldMatrix, inkOf(piece)));
  const size = Math.min(...pieces.map(({ style }) => style.size)) * Math.hypot(worldMatrix.c, worldMatrix.d);
  const words = pieces.map(({ text }) => text).join("");
  return [{ ...shown, renderer, pieces, runs, size, words, box: runs.reduce(around) }];
}

function commandsOf(renderer: Renderer | undefined | null): DrawCommand[] {
  const commands: DrawCommand[] = [];
  if (renderer?.enabled) renderer.draw(commands, renderer.node.drawnOpacity);
  return commands;
}

const inkOf = ({ x, y, width, style }: TextPiece): Rect => ({ x, y, width, height: style.size * 0.74 });
const called = ({ node, words }: Text): string => `${nameOf(node)} "${words.slice(0, 30)}"`;

/** Panels, buttons, rows and tags: what is stretched to hold something. */
const isPlate = (node: Node): boolean =>
  commandsOf(node.getComponent(Sprite)).some((command) => command.kind === "picture" && command.slice);

const isBackdrop = ({ node, box }: Shown): boolean =>
  holds(box, screen(), SLACK) && commandsOf(node.getComponent(Sprite)).length > 0 && node.hasListener(TouchType.end);

const screen = (): Rect => ({ x: 0, y: 0, ...view.designSize });

const masksOf = (node: Node): Rect[] =>
  lineOf(node).flatMap((at) => {
    const mask = at.getComponent(Mask);
    return mask?.enabled && !mask.inverted ? [at.transform!.worldBounds] : [];
  });

const unclipped = (node: Node, box: Rect): Rect | undefined =>
  masksOf(node).reduce<Rect | undefined>((left, mask) => left && cut(left, mask), box);

const holds = (outer: Rect, inner: Rect, across: number, up = across): boolean =>
  inner.x >= outer.x - across &&
  inner.y >= outer.y - up &&
  inner.x + inner.width <= outer.x + outer.width + across &&
  inner.y + inner.height <= outer.y + outer.height + up;

function cut(a: Rect, b: Rect): Rect | undefined {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  const width = Math.min(a.x + a.width, b.x + b.width) - x;
  const height = Math.min(a.y + a.height, b.y + b.height) - y;
  return width > 0 && height > 0 ? { x, y, width, height } : undefined;
}

function around(a: Rect, b: Rect): Rect {
  const [x, y] = [Math.min(a.x, b.x), Math.min(a.y, b.y)];
  return {
    x,
    y,
    width: Math.max(a.x + a.width, b.x + b.width) - x,
    height: Math.max(a.y + a.height, b.y + b.height) - y,
  };
}
