import { inversePoint, type Vec2, type Vec3, vec3 } from "../../../engine/base/math.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { stopAllByTarget, type Tween } from "../../../engine/tween/index.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";

/** However many they are, all have set off within this time. */
const DEPARTURE_SECONDS = 0.5;

/** The drops of one kind that lie on the field, in the order of their arrival, each on a node from the pool. */
export class GroundList {
  private lying: Node[] = [];
  private readonly flying = new Set<Node>();

  constructor(private readonly hasRoom: (count: number) => boolean = () => true) {}

  get nodes(): readonly Node[] {
    return this.lying;
  }

  get isFull(): boolean {
    return !this.hasRoom(this.lying.length);
  }

  /** A node that comes when the list has been filled or emptied meanwhile goes straight back. */
  add(prefab: string, parent: Node, place: (node: Node) => void): void {
    if (this.isFull) return;
    const list = this.lying;
    VPoolManager.instance.get(prefab, parent, (node) => {
      if (!node) return;
      if (list !== this.lying || this.isFull || !parent.isValid) return VPoolManager.instance.put(node);
      list.push(node);
      place(node);
    });
  }

  /** Empties the list at once. The drops take their flights one after the other, and each goes back at the end of its own. */
  sendOff(flight: (node: Node, delay: number) => Tween<Node>, onAllArrived?: () => void): void {
    const nodes = this.takeAll();
    let underWay = nodes.length;
    for (const [index, node] of nodes.entries()) {
      const arrive = (): void => {
        this.flying.delete(node);
        giveBack(node);
        if (--underWay === 0) onAllArrived?.();
      };
      stopAllByTarget(node);
      this.flying.add(node);
      flight(node, (index * DEPARTURE_SECONDS) / nodes.length)
        .call(arrive)
        .start();
    }
  }

  /** Also those in flight, which then never arrive. */
  clear(): void {
    for (const node of [...this.takeAll(), ...this.flying]) giveBack(node);
    this.flying.clear();
  }

  private takeAll(): Node[] {
    const nodes = this.lying;
    this.lying = [];
    return nodes;
  }
}

/** Where a child of `parent` must be to lie on that point of the world. */
export function placeIn(parent: Node, { x, y }: Readonly<Vec2>): Vec3 {
  const local = inversePoint(parent.worldMatrix, x, y);
  return vec3(local.x, local.y);
}

function giveBack(node: Node): void {
  stopAllByTarget(node);
  if (node.isValid) VPoolManager.instance.put(node);
}
