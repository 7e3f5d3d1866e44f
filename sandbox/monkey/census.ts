/** Every listener, timer and node of the client, a line each, so that two moments can be compared by name. */
import { setFlagsFromString } from "node:v8";
import { runInNewContext } from "node:vm";
import { clock, ManualClock } from "../../src/engine/base/clock.ts";
import { application } from "../../src/engine/core/application.ts";
import { Component } from "../../src/engine/core/Component.ts";
import { director } from "../../src/engine/core/Director.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { scheduler } from "../../src/engine/core/Scheduler.ts";
import { keyboard } from "../../src/engine/input/keyboard.ts";
import { tweens } from "../../src/engine/tween/tweens.ts";
import { VPoolManager } from "../../src/framework/pools/VPoolManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { countsOf, held, without } from "../testkit/framework.ts";
import { lineOf } from "../tour/screen.ts";

/**
 * Made at their first need and then kept, so there may be one of each more: the groups in which the units of a team and the
 * effects of one asset are drawn together, and the player of frame sequences. What lies in them counts.
 */
const MADE_ONCE = /^node: (?:SeqFrameEngine2|.*\/layer_solider\/team_\d|.*\/layer_hud_(?:effect|font)\/root_[^/]+)$/;

/** Timers are named after their node, or counted up. */
export const withoutSerial = (line: string): string => (/timer/.test(line) ? line.replace(/\d+/g, "#") : line);

/** The same monster has another number in each fight. */
const MONSTER_NUMBER = /^([A-Z]+_)\d+(?=_)/;

/** Nodes that wait in a pool are left out: the pools' trim sheds them, and `NodeWatch` sees that they go. */
export function census(): string[] {
  const lines = held().map(withoutSerial);
  const count = (line: string, times: number): void => void lines.push(...Array<string>(times).fill(line));
  count("listener: of the director", director.events.size);
  count("listener: of the application", application.size);
  count("listener: of the keyboard", keyboard.size);
  for (const owner of scheduler.pending) lines.push(`timer: scheduled by ${owner.constructor.name}`);
  count("timer: of the host", clock instanceof ManualClock ? clock.pending : 0);
  const idle = new Set(VPoolManager.instance.idle);
  const enter = (node: Node, above: string): void => {
    if (idle.has(node)) return;
    const path = above + node.name.replaceAll("/", " ").replace(MONSTER_NUMBER, "$1#");
    lines.push(`node: ${path}`);
    count(`listener: on ${path}`, node.listenerCount);
    for (const child of node.children) enter(child, `${path}/`);
  };
  for (const root of director.scene.children) enter(root, "");
  return without(lines, [...new Set(lines.filter((line) => MADE_ONCE.test(line)))]);
}

/** What comes and goes with the shots of the idle battle, and flies away as its loot. */
const OF_A_FIGHT =
  /^(?:battle timer|pooled: (?:effect|prefab)\/|timer: (?:Main\.)?Effect_|tween)|Root\/Game\/|\/UI_Fly/;
/** How many more of one name a role's play may have brought rightly: a longer tollgate, further activities, a crowded wave. */
const GROWTH = { inFights: 80, elsewhere: 12 };

/** A logout ends all timers and windows, and their leaks with them: those show only as growth within one role's turn. */
export function overgrown(now: readonly string[], before: readonly string[]): string[] {
  return [...countsOf(without(now, before))]
    .filter(([line, more]) => more > (OF_A_FIGHT.test(line) ? GROWTH.inFights : GROWTH.elsewhere))
    .map(([line]) => `Piles up while a role plays: ${line}`);
}

/** What still serves a node or a component that is gone. */
export function orphans(): string[] {
  const listeners = [...vemo.message.events.values()].flat();
  return [
    ...listeners.flatMap(({ object, event }) =>
      isGone(object) ? `${object.constructor.name} is gone, and hears ${event}` : [],
    ),
    ...tweens.targets.flatMap((target) =>
      isGone(target) ? `${target.constructor.name} is gone, and has a tween` : [],
    ),
  ];
}

const isGone = (owner: unknown): owner is Node | Component =>
  (owner instanceof Node || owner instanceof Component) && !owner.isValid;

/** Follows every node that ever gets a parent, without keeping it. */
export class NodeWatch {
  private nodes: WeakRef<Node>[] = [];
  private readonly known = new WeakSet<Node>();
  private readonly insertChild = Node.prototype.insertChild;

  constructor() {
    const watch = this;
    Node.prototype.insertChild = function (child, index) {
      if (!watch.known.has(child)) watch.nodes.push(new WeakRef(child));
      watch.known.add(child);
      watch.insertChild.call(this, child, index);
    };
  }

  /** The nodes outside the scene that something still holds on to, once the pools have let go of theirs. */
  async strays(): Promise<string[]> {
    VPoolManager.instance.ReleaseAll();
    // A weak reference holds until the task ends in which it was made or read.
    await new Promise(setImmediate);
    setFlagsFromString("--expose-gc");
    runInNewContext("gc")();
    this.forgetCollected();
    return this.nodes
      .flatMap((reference) => reference.deref() ?? [])
      .filter((node) => !node.isChildOf(director.scene))
      .map((node) => `${node.isValid ? "detached" : "destroyed"} node: ${lineOf(node).at(-1)!.name}`);
  }

  forgetCollected(): void {
    this.nodes = this.nodes.filter((reference) => reference.deref());
  }

  end(): void {
    Node.prototype.insertChild = this.insertChild;
  }
}
