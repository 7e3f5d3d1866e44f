import { changes } from "../core/changes.ts";
import type { Node } from "../core/Node.ts";
import type { DrawCommand } from "./commands.ts";
import { Renderer } from "./Renderer.ts";

/**
 * A tree as the drawing needs it: the visible nodes that draw or lead to some that do, parents first, and the turns of the
 * renderers in their order. In most frames things only move, so this is kept until the tree itself changes.
 */
class Plan {
  private version = -1;
  private opacity = 1;
  private readonly nodes: Node[] = [];
  private readonly turns: Renderer[] = [];
  /** Beside each turn: the alpha to draw with, or `AFTER` when the turn comes behind the children. */
  private readonly alphas: number[] = [];
  private nodeCount = 0;
  private turnCount = 0;

  constructor(private readonly root: Node) {}

  draw(list: DrawCommand[], opacity: number): void {
    if (this.version !== changes.tree || this.opacity !== opacity) this.make(opacity);
    const { nodes, turns, alphas } = this;
    for (let i = 0; i < nodes.length; i++) nodes[i]!.refreshWorld();
    for (let i = 0; i < turns.length; i++) {
      const alpha = alphas[i]!;
      if (alpha === AFTER) turns[i]!.drawAfter(list);
      else turns[i]!.draw(list, alpha);
    }
  }

  private make(opacity: number): void {
    this.version = changes.tree;
    this.opacity = opacity;
    this.nodeCount = 0;
    this.turnCount = 0;
    this.visit(this.root, opacity);
    // Cut to size only now: an emptied list would have to grow again from nothing.
    this.nodes.length = this.nodeCount;
    this.turns.length = this.turnCount;
    this.alphas.length = this.turnCount;
  }

  /** Per node: its opacity, what it draws itself, its children, and what it closes behind them. */
  private visit(node: Node, opacity: number): void {
    if (!node.active) return;
    const { renderers, children } = node;
    let own = opacity * node.localOpacity;
    // A colour's alpha reaches the children too.
    for (let i = 0; i < renderers.length; i++) {
      const renderer = renderers[i]!;
      if (renderer.life.running) own *= renderer.color.a / 255;
    }
    node.drawnOpacity = own;
    // What can't be seen is left out; whoever needs the place of a hidden node asks for its world matrix.
    if (own <= 0) return;
    const turnsBefore = this.turnCount;
    const place = this.nodeCount++;
    this.nodes[place] = node;
    for (let i = 0; i < renderers.length; i++) if (renderers[i]!.life.running) this.addTurn(renderers[i]!, own);
    for (let i = 0; i < children.length; i++) this.visit(children[i]!, own);
    for (let i = renderers.length - 1; i >= 0; i--) {
      const renderer = renderers[i]!;
      if (renderer.drawAfter !== drawNothing && renderer.life.running) this.addTurn(renderer, AFTER);
    }
    if (this.turnCount === turnsBefore) this.nodeCount = place;
  }

  private addTurn(renderer: Renderer, alpha: number): void {
    this.turns[this.turnCount] = renderer;
    this.alphas[this.turnCount++] = alpha;
  }
}

const AFTER = -1;
const drawNothing = Renderer.prototype.drawAfter;
const plans = new WeakMap<Node, Plan>();

/** Adds the commands of everything that can be seen below a node, bottom to top. */
export function drawTree(root: Node, list: DrawCommand[], opacity = 1): void {
  let plan = plans.get(root);
  if (!plan) plans.set(root, (plan = new Plan(root)));
  plan.draw(list, opacity);
}
