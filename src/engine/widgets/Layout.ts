import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import { storedFields } from "../core/storedFields.ts";
import { UITransform } from "../core/UITransform.ts";
import { arrangement } from "./arrangement.ts";
import { Widget } from "./Widget.ts";

/** A child as it counts here: its size in the parent's units. */
interface Item {
  readonly node: Node;
  readonly box: UITransform;
  readonly version: number;
  readonly width: number;
  readonly height: number;
}

/** Items that stand side by side. */
interface Line {
  readonly items: readonly Item[];
  readonly width: number;
  readonly height: number;
}

/**
 * Places its active children one after the other, in the order of the tree. It does so before the next drawing whenever a
 * child comes, goes or changes its size. Children that a widget holds at the edges stand apart. Switched off, it leaves
 * everything where it is.
 */
export class Layout extends Component {
  static readonly requires = [UITransform];
  declare type: "horizontal" | "vertical" | "grid";
  declare spacingX: number;
  declare spacingY: number;
  /** Left, top, right and bottom. */
  declare padding: readonly [left: number, top: number, right: number, bottom: number];
  /** "container": the node grows and shrinks with its children, along the way in which they follow each other. */
  declare resizeMode: "none" | "container";
  /** Of a grid; 0 takes as many as fit. */
  declare columns: number;
  declare horizontalDirection: "leftToRight" | "rightToLeft";
  declare verticalDirection: "topToBottom" | "bottomToTop";
  /** Whether a child that is scaled takes the room that it seems to take. */
  declare affectedByScale: boolean;
  /** Where children stand across the way: from the left or the top. In a grid: where all of it stands in its width. */
  declare align: "start" | "center" | "end";
  /** Where the children of a row that keeps its width stand in it, unless some of them are `growing`. */
  justify: "start" | "center" | "end" | "between" = "start";
  /** Children that share the width which the others leave in such a row. */
  growing: readonly Node[] = [];
  protected _type: Layout["type"] = "horizontal";
  protected _spacingX = 0;
  protected _spacingY = 0;
  protected _padding: Layout["padding"] = [0, 0, 0, 0];
  protected _resizeMode: Layout["resizeMode"] = "container";
  protected _columns = 0;
  protected _horizontalDirection: Layout["horizontalDirection"] = "leftToRight";
  protected _verticalDirection: Layout["verticalDirection"] = "topToBottom";
  protected _affectedByScale = false;
  protected _align: Layout["align"] = "center";
  /** What was placed last, and in which state of the own box. */
  private placed: readonly Item[] = [];
  private version = -1;

  override onEnable(): void {
    // Out of a pool, the same children may come back in other places.
    this.changed();
    arrangement.addGrowing(this);
  }
  override onDisable(): void {
    arrangement.remove(this);
  }

  /** Places the children now, also on a detached node; layouts further in come first. */
  updateLayout(): void {
    for (const child of this.node.children) updateBelow(child);
    this.arrange();
  }

  isStale(): boolean {
    if (this.version !== this.node.transform!.version) return true;
    let index = 0;
    for (const node of this.node.children) {
      if (!follows(node)) continue;
      const item = this.placed[index++];
      if (item?.box !== node.transform || item.version !== node.transform.version) return true;
      if (!this._affectedByScale) continue;
      const now = this.measure(node);
      if (now.width !== item.width || now.height !== item.height) return true;
    }
    return index !== this.placed.length;
  }

  arrange(): void {
    const box = this.node.transform!;
    if (this.growing.length > 0) this.grow(box);
    const items = this.items();
    const lines = this.linesOf(items, box.width - this._padding[0] - this._padding[2]);
    this.resize(box, lines);
    this.place(box, lines);
    this.placed = items;
    this.version = box.version;
  }
  /** A setting has changed. */
  changed(): void {
    this.version = -1;
  }

  private items(): Item[] {
    return this.node.children.filter(follows).map((node) => this.measure(node));
  }

  private grow(box: UITransform): void {
    const items = this.items();
    const growing = items.filter(({ node }) => this.growing.includes(node));
    const free = box.width - this._padding[0] - this._padding[2] - this.lineOf(items).width;
    for (const item of growing) item.box.width = Math.max(0, item.width + free / growing.length);
  }

  private measure(node: Node): Item {
    const box = node.transform!;
    const { x, y } = this._affectedByScale ? node.scale : { x: 1, y: 1 };
    const [width, height] = [box.width * Math.abs(x), box.height * Math.abs(y)];
    return { node, box, version: box.version, width, height };
  }

  private linesOf(items: readonly Item[], room: number): Line[] {
    if (this._type === "horizontal") return [this.lineOf(items)];
    if (this._type === "vertical") return items.map((item) => this.lineOf([item]));
    const lines: Line[] = [];
    let line: Item[] = [];
    let width = 0;
    for (const item of items) {
      const full = this._columns > 0 ? line.length >= this._columns : width + item.width > room + 0.01;
      if (full && line.length > 0) {
        lines.push(this.lineOf(line));
        line = [];
        width = 0;
      }
      line.push(item);
      width += item.width + this._spacingX;
    }
    if (line.length > 0) lines.push(this.lineOf(line));
    return lines;
  }

  private lineOf(items: readonly Item[]): Line {
    let width = this._spacingX * Math.max(0, items.length - 1);
    let height = 0;
    for (const item of items) {
      width += item.width;
      height = Math.max(height, item.height);
    }
    return { items, width, height };
  }

  private resize(box: UITransform, lines: readonly Line[]): void {
    if (this._resizeMode !== "container") return;
    const [left, top, right, bottom] = this._padding;
    if (this._type === "horizontal") box.width = left + right + (lines[0]?.width ?? 0);
    else box.height = top + bottom + heightOf(lines, this._spacingY);
  }

  private place(box: UITransform, lines: readonly Line[]): void {
    const [left, top, right, bottom] = this._padding;
    const room = { width: box.width - left - right, height: box.height - top - bottom };
    const widest = lines.reduce((most, line) => Math.max(most, line.width), 0);
    const share = shares[this._align];
    const downwards = this._verticalDirection === "topToBottom";
    let y = downwards ? top : bottom;
    for (const line of lines) {
      // A row runs from its padding on; anything narrower than a column or around a grid stands by its alignment.
      let x = this._horizontalDirection === "leftToRight" ? left : right;
      if (this._type === "vertical") x = left + (room.width - line.width) * share;
      if (this._type === "grid") x += (room.width - widest) * share;
      let gap = this._spacingX;
      if (this._type === "horizontal") {
        const free = room.width - line.width;
        if (this.justify === "between") gap += Math.max(0, free) / Math.max(1, line.items.length - 1);
        else x += free * shares[this.justify];
      }
      const rightwards = this._type === "vertical" || this._horizontalDirection === "leftToRight";
      for (const item of line.items) {
        let above = downwards ? y : box.height - y - line.height;
        if (this._type === "horizontal") above = top + (room.height - item.height) * share;
        const before = rightwards ? x : box.width - x - item.width;
        const { anchorX, anchorY } = item.box;
        item.node.setPosition(
          box.left + before + anchorX * item.width,
          box.bottom + box.height - above - (1 - anchorY) * item.height,
        );
        x += item.width + gap;
      }
      y += line.height + this._spacingY;
    }
  }
}

const shares = { start: 0, center: 0.5, end: 1 };

const follows = (node: Node): boolean =>
  node.active && node.transform !== undefined && !node.getComponent(Widget)?.enabled;

const heightOf = (lines: readonly Line[], spacing: number): number =>
  lines.reduce((sum, line) => sum + line.height, spacing * Math.max(0, lines.length - 1));

function updateBelow(node: Node): void {
  if (!node.active) return;
  const layout = node.getComponent(Layout);
  if (layout?.enabled) layout.updateLayout();
  else for (const child of node.children) updateBelow(child);
}

storedFields(
  Layout,
  [
    "type",
    "spacingX",
    "spacingY",
    "padding",
    "resizeMode",
    "columns",
    "horizontalDirection",
    "verticalDirection",
    "affectedByScale",
    "align",
  ],
  (layout) => layout.changed(),
);
registerComponents(Layout);
