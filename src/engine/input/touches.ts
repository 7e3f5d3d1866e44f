import { clock } from "../base/clock.ts";
import type { Vec2 } from "../base/math.ts";
import { DirectorEvent, director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { route } from "../core/route.ts";
import { nodeAt } from "./hit.ts";
import { type Touch, TouchEvent, TouchType, WheelEvent } from "./TouchEvent.ts";

/** A finger that has moved no farther has stayed where it was: a button that shrinks under it loses no tap on its rim. */
const JITTER = 8;
/** Two quick taps that lie farther apart are meant for two things. */
const SAME_PLACE = 80;

export const isSamePlace = (a: Vec2, b: Vec2): boolean => Math.hypot(a.x - b.x, a.y - b.y) <= SAME_PLACE;

interface Held {
  touch: Touch;
  /** Who has the touch: one node, or several of which all but the last let it pass. Each with its ancestors at the start. */
  paths: (readonly Node[])[];
}

/**
 * Leads touches to the nodes that they are meant for. A node that has got the start of a touch gets all the rest of it, up
 * to an end above the node or a cancel. Fingers are told apart by id; all places are in interface coordinates.
 */
export class Touches {
  /** Switched off, further fingers count for nothing while one is down. */
  multiTouch = true;
  /** The number of the touch event that the running code answers, at once or by what `carry` took along; 0 for none. */
  answered = 0;
  /** When that was, by the clock. */
  answeredAt = 0;
  /** Where the finger was. */
  answeredPlace: Vec2 = { x: 0, y: 0 };
  /** That event is being told right now: what runs is what the finger does, and nothing that follows later. */
  isTelling = false;
  /** Since then, by the game's time, all touches have begun at one place. */
  stayingSince = 0;
  /** The last touch was the first there. */
  hasMoved = false;
  private lastStart: Vec2 = { x: 0, y: 0 };
  private readonly held = new Map<number, Held>();

  start(id: number, x: number, y: number): void {
    this.cancel(id);
    if (!this.multiTouch && this.held.size > 0) return;
    const place = { x, y };
    this.hasMoved = !isSamePlace(place, this.lastStart);
    if (this.hasMoved) this.stayingSince = director.time;
    this.lastStart = place;
    const touch = { id, x, y, startX: x, startY: y, deltaX: 0, deltaY: 0 };
    const held: Held = { touch, paths: [] };
    this.held.set(id, held);
    const told = new Set<Node>();
    let event: TouchEvent;
    do {
      const node = nodeAt(director.scene, x, y, told);
      if (!node) return;
      const path = pathOf(node);
      held.paths.push(path);
      event = new TouchEvent(TouchType.start, touch);
      hand(node, event, told);
      for (const above of path) told.add(above);
    } while (event.passThrough && this.held.get(id) === held);
  }

  move(id: number, x: number, y: number): void {
    const held = this.follow(id, x, y);
    if (held) tell(held, () => TouchType.move);
  }

  end(id: number, x: number, y: number): void {
    const held = this.follow(id, x, y);
    if (!held) return;
    this.held.delete(id);
    const { startX, startY } = held.touch;
    const hasStayed = Math.hypot(x - startX, y - startY) <= JITTER;
    const isMeant = (node: Node): boolean =>
      (hasStayed && held.paths.some(([hit]) => hit === node)) || node.transform?.contains(x, y) === true;
    tell(held, (node) => (isMeant(node) ? TouchType.end : TouchType.cancel), { lifted: true });
  }

  cancel(id: number): void {
    const held = this.held.get(id);
    if (!held) return;
    this.held.delete(id);
    tell(held, () => TouchType.cancel);
  }

  cancelAll(): void {
    for (const id of [...this.held.keys()]) this.cancel(id);
  }

  /** Gives the rest of a touch to this node instead of one below it, which hears a cancel that is marked as simulated. */
  take(id: number, node: Node): void {
    const held = this.held.get(id);
    const former = held?.paths.find((path) => path.includes(node));
    if (!held || !former || former[0] === node) return;
    held.paths = held.paths.map((path) => (path === former ? pathOf(node) : path));
    tell({ touch: held.touch, paths: [former] }, () => TouchType.cancel, { simulated: true });
  }

  wheel(x: number, y: number, deltaY: number): void {
    const node = nodeAt(director.scene, x, y);
    if (node) route(node, new WheelEvent(x, y, deltaY));
  }

  /** For what goes on later, as when a file or an answer has come: it answers a finger if what runs now does. */
  carry<A extends unknown[]>(callback: (...values: A) => void): (...values: A) => void {
    const { answered, answeredAt, answeredPlace } = this;
    const later = { answered, answeredAt, answeredPlace, isTelling: false };
    return answered ? (...values) => answering(later, () => callback(...values)) : callback;
  }

  get isAnswering(): boolean {
    return this.answered > 0;
  }

  /** How many fingers are down. */
  get count(): number {
    return this.held.size;
  }

  private follow(id: number, x: number, y: number): Held | undefined {
    const held = this.held.get(id);
    if (!held) return undefined;
    const { x: lastX, y: lastY } = held.touch;
    held.touch = { ...held.touch, x, y, deltaX: x - lastX, deltaY: y - lastY };
    // Nobody goes on with a touch whose node has gone meanwhile.
    const gone = held.paths.filter((path) => !path[0]!.activeInHierarchy);
    if (gone.length > 0) {
      held.paths = held.paths.filter((path) => !gone.includes(path));
      tell({ touch: held.touch, paths: gone }, () => TouchType.cancel);
    }
    return held;
  }
}

function pathOf(node: Node): Node[] {
  const path: Node[] = [];
  for (let at: Node | undefined = node; at; at = at.parent) path.push(at);
  return path;
}

function tell(
  { touch, paths }: Held,
  typeFor: (node: Node) => TouchType,
  { simulated = false, lifted = false } = {},
): void {
  const told = new Set<Node>();
  for (const path of paths) {
    // Usually the first node leads to all others. Where the tree has been torn apart since the start, the rest hears it too.
    for (const node of path) {
      if (told.has(node) || !node.isValid) continue;
      const above = pathOf(node);
      const event = new TouchEvent(typeFor(node), touch, true, simulated);
      event.lifted = lifted;
      hand(node, event, told);
      for (const ancestor of above) told.add(ancestor);
    }
  }
}

export const touches = new Touches();

let events = 0;

const hand = (node: Node, event: TouchEvent, told: Set<Node>): void =>
  answering({ answered: ++events, answeredAt: clock.now(), answeredPlace: event.touch, isTelling: true }, () =>
    route(node, event, told),
  );

function answering(
  what: Pick<Touches, "answered" | "answeredAt" | "answeredPlace" | "isTelling">,
  run: () => void,
): void {
  const { answered, answeredAt, answeredPlace, isTelling } = touches;
  const before = { answered, answeredAt, answeredPlace, isTelling };
  Object.assign(touches, what);
  try {
    run();
  } finally {
    Object.assign(touches, before);
  }
}

director.events.on(DirectorEvent.reset, () => touches.cancelAll());
