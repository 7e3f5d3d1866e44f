import type { Vec2 } from "../../../engine/base/math.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { EffectManager } from "../../view/EffectManager.ts";
import { cObject } from "../collision/cObject.ts";

/** So that a shot that has arrived is truly within its reach, whatever the rounding. */
const INSIDE = 1e-6;

/** What bullets, projectiles and hit areas share. Each is a fresh component on a pooled node, and may carry one effect. */
export abstract class Shot extends cObject {
  /** It hits nobody any more. A hit can end the battle, so this may turn true in the middle of one. */
  isDead = false;
  recycleCallback: ((shot: Shot) => void) | undefined = undefined;
  private effect: Node | undefined = undefined;

  dispose(): void {
    this.isDead = true;
    this.dropEffect();
  }

  /** False when the effect came too late and has gone back to its pool. */
  protected carry(effect: Node): boolean {
    if (this.isDead) EffectManager.instance.put(effect);
    else this.effect = effect;
    return !this.isDead;
  }

  /** Or it would show again on the node's next shot. One with a time of its own may have left already. */
  protected dropEffect(): void {
    if (this.effect?.isValid && this.effect.isChildOf(this.node)) EffectManager.instance.put(this.effect);
    this.effect = undefined;
  }

  /**
   * Moves by a stretch, but no farther than to where it first comes within `reach` of the aim, and tells whether it did.
   * So neither whether nor where a shot arrives depends on the length of the frames.
   */
  protected flyBy(dx: number, dy: number, aim: Readonly<Vec2> | undefined, reach: number): boolean {
    const { x, y } = this.node;
    const share = aim ? shareUntilWithin(aim.x - x, aim.y - y, dx, dy, reach) : Number.POSITIVE_INFINITY;
    const flown = Math.min(share, 1);
    this.node.setPosition(x + dx * flown, y + dy * flown);
    return share <= 1;
  }
}

/** How many stretches (dx, dy) it takes to come within reach of the point (x, y); infinitely many when the line passes by. */
function shareUntilWithin(x: number, y: number, dx: number, dy: number, reach: number): number {
  const beyond = x * x + y * y - reach * reach;
  if (beyond <= 0) return 0;
  const towards = x * dx + y * dy;
  const squared = dx * dx + dy * dy;
  const root = towards * towards - squared * (beyond + INSIDE);
  return towards > 0 && root >= 0 ? (towards - Math.sqrt(root)) / squared : Number.POSITIVE_INFINITY;
}
