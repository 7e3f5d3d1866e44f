import { type Vec2, vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { cObject } from "../rules/collision/cObject.ts";
import { ROUNDING } from "../rules/rates.ts";

const place = vec3();

export interface Flight {
  height: number;
  /** Real seconds in the air. */
  duration: number;
  /** The world point from which the unit is pushed away, if it is pushed. */
  from: Readonly<Vec2> | undefined;
  onDone: (() => void) | undefined;
}

/**
 * A unit's flight after a blow: the figure jumps, and the whole unit may slide back. It is no tween, since whoever stops
 * the unit's tweens would then keep it in the air, and under its bans, for ever.
 */
export class KnockUp {
  /** Over as far as the rules go. After a push the figure may still have to come down. */
  isOver = false;
  private time = 0;
  private readonly roleStart: Vec2;
  private readonly slide: { x: number; y: number; dx: number; dy: number } | undefined;

  constructor(
    private readonly unit: cObject,
    private readonly role: Node,
    private readonly flight: Flight,
  ) {
    this.roleStart = role.position;
    const { from } = flight;
    if (!from) return;
    const { x, y, worldMatrix } = unit.node;
    const awayX = worldMatrix.tx - from.x;
    const awayY = worldMatrix.ty - from.y;
    const stretch = BattleConst.HIT_FLY_DISDACE / (Math.hypot(awayX, awayY) || 1);
    this.slide = { x, y, dx: awayX * stretch, dy: awayY * stretch };
  }

  /** False once nothing is left to move. */
  advance(dt: number): boolean {
    const { slide, roleStart, flight } = this;
    this.time += dt;
    const jumped = this.shareOf(flight.duration);
    const left = 1 - jumped;
    this.role.setPosition(roleStart.x * left, roleStart.y * left * left + 4 * flight.height * jumped * left);
    if (this.isOver) return jumped < 1;

    const done = slide ? this.shareOf(BattleConst.HIT_FLY_DUR) : jumped;
    if (slide) {
      place.x = slide.x + slide.dx * done;
      place.y = slide.y + slide.dy * done;
      place.z = this.unit.node.z;
      this.unit.setPosition(place);
    }
    if (done === 1) this.end();
    return jumped < 1 || !this.isOver;
  }

  end(): void {
    if (this.isOver) return;
    this.isOver = true;
    this.flight.onDone?.();
  }

  private shareOf(seconds: number): number {
    return this.time + ROUNDING >= seconds ? 1 : this.time / seconds;
  }
}
