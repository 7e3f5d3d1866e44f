import { changes } from "../core/changes.ts";
import type { Node } from "../core/Node.ts";
import type { DrawCommand, DrawList } from "./commands.ts";
import { Renderer } from "./Renderer.ts";

/**
 * A tree as the drawing needs it: the visible nodes that draw or lead to some that do, parents first, and the turns of the
 * renderers in their order. In most frames things only move or fade, so this is kept until the tree itself changes.
 */
class Plan implements DrawList {
  private tree = -1;
  private fades = -1;
  private opacity = 1;
  private readonly nodes: Node[] = [];
  private readonly turns: Renderer[] = [];
  /** Beside each turn: the alpha to draw with, or `AFTER` when the turn comes behind the children. */
  private readonly alphas: number[] = [];
  private nodeCount = 0;
  private turnCount = 0;
  private commands: DrawCommand[] = [];
  private commandCount = 0;

  constructor(private readonly root: Node) {}

  draw(commands: DrawCommand[], opacity: number): void {
    const { nodes, turns, alphas } = this;
    if (this.tree !== changes.tree || this.opacity !== opacity) this.make(opacity);
    else {
      if (this.fades !== changes.fades) this.fade();
      for (let i = 0; i < nodes.length; i++) nodes[i]!.refreshWorld();
    }
    this.commands = commands;
    this.commandCount = 0;
    for (let i = 0; i < turns.length; i++) {
      const alpha = alphas[i]!;
      if (alpha === AFTER) turns[i]!.drawAfter(this);
      else turns[i]!.draw(this, alpha);
    }
    commands.length = this.commandCount;
  }

  push(command: DrawCommand): void {
    this.commands[this.commandCount++] = command;
  }

  private make(opacity: number): void {
    this.tree = changes.tree;
    this.fades = changes.fades;
    this.opacity = opacity;
    this.nodeCount = 0;
    this.turnCount = 0;
    if (this.root.active) this.visit(this.root, opacity);
    // Cut to size only at the end, as everywhere here: an emptied list would have to grow again from nothing.
    this.nodes.length = this.nodeCount;
    this.turns.length = this.turnCount;
    this.alphas.length = this.turnCount;
  }

  private fade(): void {
    this.fades = changes.fades;
    const { nodes, turns, alphas } = this;
    for (let i = 0; i < nodes.length; i++) {
      const node = nodes[i]!;
      node.drawnOpacity = (i === 0 ? this.opacity : node.parent!.drawnOpacity) * opacityOf(node);
    }
    for (let i = 0; i < turns.length; i++) if (alphas[i] !== AFTER) alphas[i] = turns[i]!.node.drawnOpacity;
  }

  /** Per node: its opacity, what it draws itself, its children, and what it closes behind them. */
  private visit(node: Node, opacity: number): void {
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
        if (child.active && (child.children.length > 0 || child.renderers.length > 0)) this.visit(child, own);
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

  private addTurn(renderer: Renderer, alpha: number): void {
    this.turns[this.turnCount] = renderer;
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
  const whole = node.drawsTogether !== undefined || node.renderers.some((each) => each.drawAfter !== drawNothing);
  levels[level] ??= [];
  if (own > 0) levels[level].push({ node, own: whole ? opacity : own, whole });
  let next = level + 1;
  if (!whole) for (const child of node.children) next = collectParts(child, own, levels, next);
  return next;
}

const plans = new WeakMap<Node, Plan>();

/** Fills the list with the commands of everything that can be seen below a node, bottom to top. */
export function drawTree(root: Node, commands: DrawCommand[], opacity = 1): void {
  let plan = plans.get(root);
  if (!plan) plans.set(root, (plan = new Plan(root)));
  plan.draw(commands, opacity);
}
