import { Changes } from "../core/changes.ts";
import type { Node } from "../core/Node.ts";
import type { DrawCommand, DrawList } from "./commands.ts";
import { Renderer } from "./Renderer.ts";

/** A draw list in the making, which takes what lies on some render layers. */
class Collector implements DrawList {
  layers = 0;
  commands: DrawCommand[] = [];
  count = 0;

  push(command: DrawCommand): void {
    this.commands[this.count++] = command;
  }
}

/** A renderer, or the plan of a part of the tree. */
interface Turn {
  readonly node: Node;
  draw(list: Collector, alpha: number): void;
  drawAfter?(list: Collector): void;
}

/**
 * A tree as the drawing needs it: the visible nodes that draw or lead to some that do, parents first, and the turns of the
 * renderers in their order. In most frames things only move or fade, so this is kept until the tree itself changes. A node
 * with a render layer of its own has a plan of its own, which takes one turn in the plan around it.
 */
class Plan implements Turn {
  private readonly changes: Changes;
  private tree = -1;
  private fades = -1;
  private opacity = 1;
  private readonly nodes: Node[] = [];
  private readonly turns: Turn[] = [];
  /** Beside each turn: the alpha to draw with, or `AFTER` when the turn comes behind the children. */
  private readonly alphas: number[] = [];
  private readonly inner: Plan[] = [];
  private nodeCount = 0;
  private turnCount = 0;

  constructor(readonly node: Node) {
    this.changes = node.changes ??= new Changes();
  }

  update(opacity: number): void {
    const { nodes, inner, changes } = this;
    if (this.tree !== changes.tree) this.make(opacity);
    else {
      if (this.fades !== changes.fades || this.opacity !== opacity) this.fade(opacity);
      for (let i = 0; i < nodes.length; i++) nodes[i]!.refreshWorld();
    }
    for (let i = 0; i < inner.length; i++) inner[i]!.update(inner[i]!.node.parent!.drawnOpacity);
  }

  draw(list: Collector): void {
    const { turns, alphas, inner } = this;
    if ((list.layers & this.node.layer) === 0) {
      for (let i = 0; i < inner.length; i++) inner[i]!.draw(list);
      return;
    }
    for (let i = 0; i < turns.length; i++) {
      const alpha = alphas[i]!;
      if (alpha === AFTER) turns[i]!.drawAfter?.(list);
      else turns[i]!.draw(list, alpha);
    }
  }

  private make(opacity: number): void {
    this.tree = this.changes.tree;
    this.fades = this.changes.fades;
    this.opacity = opacity;
    this.nodeCount = 0;
    this.turnCount = 0;
    this.inner.length = 0;
    if (this.node.active) this.visit(this.node, opacity);
    // Cut to size only at the end, as everywhere here: an emptied list would have to grow again from nothing.
    this.nodes.length = this.nodeCount;
    this.turns.length = this.turnCount;
    this.alphas.length = this.turnCount;
  }

  private fade(opacity: number): void {
    this.fades = this.changes.fades;
    this.opacity = opacity;
    const { nodes, turns, alphas } = this;
    for (let i = 0; i < nodes.length; i++) {
      const node = nodes[i]!;
      node.drawnOpacity = (i === 0 ? this.opacity : node.parent!.drawnOpacity) * opacityOf(node);
    }
    for (let i = 0; i < turns.length; i++) if (alphas[i] !== AFTER) alphas[i] = turns[i]!.node.drawnOpacity;
  }

  /** Per node: its opacity, what it draws itself, its children, and what it closes behind them. */
  private visit(node: Node, opacity: number): void {
    if (node.changes && node !== this.node) {
      const plan = planOf(node);
      this.inner.push(plan);
      this.addTurn(plan, 1);
      return;
    }
    const { renderers, children } = node;
    const own = opacity * opacityOf(node);
    node.drawnOpacity = own;
    // What can't be seen is left out; whoever needs the place of a hidden node asks for its world matrix.
    if (own <= 0) return;
    node.refreshWorld();
    const turnsBefore = this.turnCount;
    const place = this.nodeCount++;
    this.nodes[place] = node;
    let closes = false;
    for (let i = 0; i < renderers.length; i++) {
      const renderer = renderers[i]!;
      if (!renderer.life.running) continue;
      this.addTurn(renderer, own);
      closes ||= renderer.drawAfter !== drawNothing;
    }
    if (node.drawsTogether) this.visitTogether(node, node.drawsTogether, own);
    else {
      for (let i = 0; i < children.length; i++) {
        const child = children[i]!;
        const draws = child.children.length > 0 || child.renderers.length > 0 || child.changes !== undefined;
        if (draws && child.active) this.visit(child, own);
      }
    }
    for (let i = renderers.length - 1; closes && i >= 0; i--) {
      const renderer = renderers[i]!;
      if (renderer.drawAfter !== drawNothing && renderer.life.running) this.addTurn(renderer, AFTER);
    }
    if (this.turnCount === turnsBefore) this.nodeCount = place;
  }

  /** Draws the first part of all items, then the second of all, and so on. */
  private visitTogether(container: Node, shows: (item: Node) => boolean, opacity: number): void {
    const levels: Part[][] = [];
    for (const item of container.children) if (shows(item)) collectParts(item, opacity, levels, 0);
    for (const { node, own, whole } of levels.flat()) {
      if (whole) {
        this.visit(node, own);
        continue;
      }
      node.drawnOpacity = own;
      node.refreshWorld();
      this.nodes[this.nodeCount++] = node;
      for (const renderer of node.renderers) if (renderer.life.running) this.addTurn(renderer, own);
    }
  }

  private addTurn(turn: Turn, alpha: number): void {
    this.turns[this.turnCount] = turn;
    this.alphas[this.turnCount++] = alpha;
  }
}

const AFTER = -1;
const drawNothing = Renderer.prototype.drawAfter;

/** What the node leaves of the opacity around it. */
function opacityOf({ localOpacity, renderers }: Node): number {
  let own = localOpacity;
  // A colour's alpha reaches the children too.
  for (let i = 0; i < renderers.length; i++) {
    const renderer = renderers[i]!;
    const { a } = renderer.color;
    if (a !== 255 && renderer.life.running) own *= a / 255;
  }
  return own;
}

/** One node of an item that is drawn together with others. */
interface Part {
  readonly node: Node;
  /** Its opacity; of a whole, that of its parent. */
  readonly own: number;
  /** It keeps what is below it, as a mask must. */
  readonly whole: boolean;
}

/** Sorts the nodes of an item by their number in it. Hidden ones count too, so that items of one kind stay in step. */
function collectParts(node: Node, opacity: number, levels: Part[][], level: number): number {
  const own = node.active ? opacity * opacityOf(node) : 0;
  const whole =
    node.changes !== undefined ||
    node.drawsTogether !== undefined ||
    node.renderers.some((each) => each.drawAfter !== drawNothing);
  levels[level] ??= [];
  // A part with a plan of its own comes back from being clear without a word to the plan around it.
  if (own > 0 || (node.changes && node.active && opacity > 0))
    levels[level].push({ node, own: whole ? opacity : own, whole });
  let next = level + 1;
  if (!whole) for (const child of node.children) next = collectParts(child, own, levels, next);
  return next;
}

const plans = new WeakMap<Node, Plan>();

function planOf(node: Node): Plan {
  let plan = plans.get(node);
  if (!plan) plans.set(node, (plan = new Plan(node)));
  return plan;
}

/** Brings the places and opacities of everything below a node up to date: once a frame, before `collect`. */
export function prepare(root: Node): void {
  planOf(root).update(1);
}

const collector = new Collector();

/** Fills the list with the commands of everything that can be seen on some render layers below a node, bottom to top. */
export function collect(root: Node, layers: number, commands: DrawCommand[]): void {
  collector.layers = layers;
  collector.commands = commands;
  collector.count = 0;
  planOf(root).draw(collector);
  commands.length = collector.count;
}
