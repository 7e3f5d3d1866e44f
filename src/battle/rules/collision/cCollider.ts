import { vemo } from "../../../framework/vemo.ts";
import { Agent } from "./Agent.ts";
import { cBody } from "./cBody.ts";
import type { cObject } from "./cObject.ts";
import { Dirty } from "./Dirty.ts";
import { ShapeSupport } from "./ShapeSupport.ts";

const NO_AXIS = -1;
const order = (first: number, second: number, third: number): number => first | (second << 2) | (third << 4);

/**
 * The battle's collision world. Once a frame it brings every body's bounds up to date. Hits come from arrivals and ticks and
 * never from contacts, so pairs matter only to agents: while there are any, the bodies are kept sorted along the axis on which
 * they are spread widest, and swept for neighbours to steer round.
 */
export class cCollider {
  private static singleton: cCollider | undefined;

  readonly bodys: cBody[] = [];
  /** Three axes of two bits each, lowest first: the one that sorts, then the two that are checked. */
  axis = NO_AXIS;
  frameID = 0;
  private id = 0;
  private pools: cBody[] = [];
  /** Something has moved since the bodies were last sorted. */
  private isDirty = true;

  static get inst(): cCollider {
    cCollider.singleton ??= new cCollider();
    return cCollider.singleton;
  }

  create(object: cObject): cBody {
    const body = this.pools.pop() ?? new cBody(this.id++);
    body.object = object;
    body.isNew = true;
    body.prefVelocity.x = body.prefVelocity.y = 0;
    return body;
  }

  /** Before the next rebuild it also takes a removal back. */
  insert(body: cBody | null, markDirty = false): void {
    if (!body?.object) return;
    if (!body.inCollider) this.bodys.push(body);
    body.inCollider = true;
    body.isRemove = false;
    if (markDirty) body.object.isDirty = Dirty.RTS;
  }

  /** Only marks: the body leaves with the next rebuild. */
  remove(body: cBody | null, retrieve = false): void {
    if (!body) return;
    body.isRemove = true;
    body.isRetrieve = retrieve;
  }

  update(_dt: number): void {
    if (!this.rebuild()) return;
    this.sort();
    this.triggers();
    Agent.inst.process(this.bodys);
  }

  clear(): void {
    for (const body of this.bodys) body.clear();
    this.bodys.length = 0;
    this.pools = [];
    this.id = this.frameID = 0;
    this.axis = NO_AXIS;
    this.isDirty = true;
  }

  /** Two shapes touch. Bit 1 of the direction: the first one's mask has the second one's group; bit 2 the other way round. */
  onTrigger(_first: cBody, _second: cBody, _direction: number): void {}

  /** Drops who has gone and follows the rest; answers whether any of these is an agent. */
  private rebuild(): boolean {
    const { bodys } = this;
    let kept = 0;
    let hasAgents = false;
    for (let i = 0; i < bodys.length; i++) {
      const body = bodys[i]!;
      if (body.isRemove) {
        body.inCollider = false;
        if (!body.isRetrieve) continue;
        body.clear();
        this.pools.push(body);
      } else if (!body.object?.isValid) {
        vemo.log.logBattleError("body的object或node为空了,已跳过");
        body.inCollider = false;
      } else {
        if (body.updateBound() || body.isNew) this.isDirty = true;
        body.isNew = false;
        hasAgents ||= body.isAgent;
        bodys[kept++] = body;
      }
    }
    bodys.length = kept;
    return hasAgents;
  }

  private sort(): void {
    const { bodys } = this;
    const best = this.chooseAxes();
    const turned = this.axis === NO_AXIS || (best & 3) !== (this.axis & 3);
    if (turned) this.axis = best;
    else if (!this.isDirty) return;
    this.isDirty = false;
    const axis = this.axis & 3;
    for (const body of bodys) {
      body.lower = body.aabb[axis]!;
      body.upper = body.aabb[axis + 3]!;
    }
    if (turned) bodys.sort((a, b) => a.lower - b.lower);
    else insertionSort(bodys);
  }

  /** Ties go to y before x, and to z before both. */
  private chooseAxes(): number {
    const x = this.spread(0);
    const y = this.spread(1);
    const z = this.spread(2);
    if (x > y) {
      if (x <= z) return order(2, 0, 1);
      return y > z ? order(0, 1, 2) : order(0, 2, 1);
    }
    if (y <= z) return order(2, 1, 0);
    return x > z ? order(1, 0, 2) : order(1, 2, 0);
  }

  /** How far the centres lie apart on an axis, measured by the bodies' own size. */
  private spread(axis: number): number {
    let widths = 0;
    let sum = 0;
    let squares = 0;
    for (const { aabb } of this.bodys) {
      const middle = (aabb[axis]! + aabb[axis + 3]!) / 2;
      widths += (aabb[axis + 3]! - aabb[axis]!) ** 2;
      sum += middle;
      squares += middle * middle;
    }
    const count = this.bodys.length;
    const inverse = widths > 0 ? count / widths : 0;
    return (squares - (sum * sum) / count) * inverse || inverse;
  }

  private triggers(): void {
    this.frameID++;
    const { bodys } = this;
    const second = (this.axis >> 2) & 3;
    const third = (this.axis >> 4) & 3;
    for (let i = 0; i < bodys.length; i++) {
      const a = bodys[i]!;
      for (let j = i + 1; j < bodys.length && !a.isRemove; j++) {
        const b = bodys[j]!;
        if (b.isRemove) continue;
        if (a.upper <= b.lower) break;
        if (overlap(a, b, second) && overlap(a, b, third)) this.meet(a, b);
      }
    }
  }

  private meet(a: cBody, b: cBody): void {
    const direction = (a.mask & b.group ? 1 : 0) | (b.mask & a.group ? 2 : 0);
    if (direction === 0) return;
    if (a.isAgent && b.isAgent) {
      if (a.priority <= b.priority) Agent.inst.check(a, b);
      if (a.priority >= b.priority) Agent.inst.check(b, a);
    }
    const kindA = a.shape!.type;
    const kindB = b.shape!.type;
    const test = ShapeSupport[kindA | kindB]!;
    if (kindA <= kindB ? test(a, b) : test(b, a)) this.onTrigger(a, b, direction);
  }
}

const overlap = (a: cBody, b: cBody, axis: number): boolean =>
  a.aabb[axis]! <= b.aabb[axis + 3]! && b.aabb[axis]! <= a.aabb[axis + 3]!;

/** From one frame to the next the order hardly changes. */
function insertionSort(bodies: cBody[]): void {
  for (let i = 1; i < bodies.length; i++) {
    const body = bodies[i]!;
    let at = i;
    for (; at > 0 && bodies[at - 1]!.lower > body.lower; at--) bodies[at] = bodies[at - 1]!;
    bodies[at] = body;
  }
}
