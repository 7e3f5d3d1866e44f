import { type Vec2, vec3 } from "../../../engine/base/math.ts";
import { type Tween, tween } from "../../../engine/tween/index.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";

/** A stretch of a walk. Without `x` the unit waits. */
export interface Leg {
  /** Real time: the battle's speed doesn't shorten it. */
  readonly seconds: number;
  readonly x?: number;
  /** It is one jump, so high. */
  readonly hop?: number;
  readonly atEnd?: () => void;
}

/**
 * A unit's way on or off the field, sideways and leg after leg. It moves the unit and not its node, which may be another
 * unit's before the way is over.
 */
export class Walk {
  private static readonly running = new Set<Walk>();

  /** The units stay where they are, and nothing is called. */
  static stopAll(): void {
    for (const walk of Walk.running) walk.stop();
  }

  /** For a countdown that has overtaken them by a frame. */
  static finishAll(): void {
    for (const walk of [...Walk.running]) while (Walk.running.has(walk)) walk.endLeg();
  }

  private readonly legs: Leg[];
  private readonly from: Vec2;
  private readonly moving: Tween<object>;

  /** Sets off at once. `onOver` is called even when the unit has left the field meanwhile. */
  constructor(
    private readonly unit: BaseSolider,
    from: Readonly<Vec2>,
    legs: readonly [Leg, ...Leg[]],
    private readonly onOver?: () => void,
  ) {
    this.legs = [...legs];
    this.from = { x: from.x, y: from.y };
    unit.setPosition(vec3(from.x, from.y));
    this.moving = tween<object>({});
    for (const leg of legs) {
      this.moving.to(leg.seconds, {}, { onUpdate: (_, ratio) => this.place(leg, ratio) }).call(() => this.endLeg());
    }
    Walk.running.add(this);
    this.moving.start();
  }

  private place({ x, hop = 0 }: Leg, ratio: number): void {
    const { from, unit } = this;
    if (x === undefined || !unit.inBattle) return;
    unit.setPosition(vec3(from.x + (x - from.x) * ratio, from.y + 4 * hop * ratio * (1 - ratio)));
  }

  private endLeg(): void {
    if (!Walk.running.has(this)) return;
    const leg = this.legs.shift();
    const isLast = this.legs.length === 0;
    if (isLast) this.stop();
    if (leg) this.place(leg, 1);
    this.from.x = leg?.x ?? this.from.x;
    if (this.unit.isAlive) leg?.atEnd?.();
    if (isLast) this.onOver?.();
  }

  private stop(): void {
    this.moving.stop();
    Walk.running.delete(this);
  }
}
