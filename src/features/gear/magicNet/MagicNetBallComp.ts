/*
 * Turns a pooled node into a ball that circles a centre and deals damage for its owner. setup
 * stores owner and row, shows the ball's effect, gives it a body if the row names a collider, and
 * starts the turning. onTrigger then makes one injury out of a contact, and dispose takes all of
 * this down before the node goes back to its pool.
 */
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { BattleOptimize } from "../../../battle/manager/BattleOptimize.ts";
import type { cBody } from "../../../battle/rules/collision/cBody.ts";
import { getColliderShape } from "../../../battle/rules/collision/colliderShapes.ts";
import type { PhysicsGroup } from "../../../battle/rules/collision/PhysicsGroup.ts";
import { BaseSolider } from "../../../battle/units/BaseSolider.ts";
import { battleView } from "../../../battle/view/battleView.ts";
import { AttackActionType } from "../../../config/openEnums.ts";
import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { PooledSpot } from "../../../framework/mvc/PooledSpot.ts";
import { MagicNetRotate } from "../../../game/common/gear/MagicNetRotate.ts";
import { showNetPart } from "../../../game/common/gear/putNet.ts";

/** How far a contact has come. */
export enum Trigger {
  default,
  enter,
  stay,
  exit,
}

export interface BallSetup {
  readonly owner: BaseSolider;
  readonly row: MagicNetBall;
  readonly centre: Node;
  readonly group: PhysicsGroup;
  readonly clockwise: boolean;
  readonly angle: number;
  readonly radius: number;
}

/**
 * One object serves the hits of all balls, so a hit doesn't make a new one.
 */
const NO_OFFSET = { x: 0, y: 0 };

/** One ball of a net. It hurts the unit that it is told it has touched; the collision world itself reports no contacts. */
export class MagicNetBallComp extends MagicNetRotate {
  /** It has a body. Without one it is only drawn. */
  trigger = false;
  private owner: BaseSolider | undefined;
  private row: MagicNetBall | undefined;
  private look: PooledSpot | undefined;

  setup({ owner, row, centre, group, clockwise, angle, radius }: BallSetup): void {
    this.owner = owner;
    this.row = row;
    this.loadBallEffect(row.modelCoil, row.ballNormalizeScale);
    this.trigger = !!row.collider;
    if (row.collider) this.setupCollision(getColliderShape(row.collider), group, false, 0, 0);
    this.setRotate(centre, { clockwise, secondsPerRevolution: row.rotDur, angle, radius });
  }

  loadBallEffect(modelCoil: string, scale: number): void {
    // The spot is made once for the node and kept. dispose only clears what it shows, so the next
    // setup uses it again.
    this.look ??= new PooledSpot(this.node);
    showNetPart(this.look, modelCoil, { scale, speed: BattleConst.BATTLE_SPEED });
  }

  /** Once for each contact, when it begins. */
  onTrigger(other: cBody, phase: Trigger): void {
    const { owner } = this;
    if (phase === Trigger.stay || phase === Trigger.exit) return;
    // After dispose there is no owner, so a contact that is reported late ends here like one of a
    // paused owner.
    if (!owner?.isReadyGo || owner.isPause || BattleConst.BAN_MAGICNET) return;
    const target = other.object;
    if (!target) return Logger.logBattleError(`[${this.node.name}]魔能球攻击的目标为空!`);
    // A body that belongs to something other than a soldier is passed over silently; only a body
    // with no object at all is logged.
    if (!(target instanceof BaseSolider)) return;
    target.InjureBy(owner, AttackActionType.MAGICNET_ATK, this.row?.hitPowerFactor);
    // The injury comes before this check, so the switch takes away the drawing of the hit and not
    // its damage.
    if (!BattleOptimize.DYN_PERFOR_BULLET_HITEFFECT) return;
    battleView.hud?.addHitAnimation(other.getCenter(), "effect/eff_hit_1", "eff_hit_1_animation", 1, NO_OFFSET, 1);
  }

  dispose(): void {
    this.row = this.owner = undefined;
    this.remove(true);
    this.stopRotate();
    this.look?.clear();
  }
}

registerComponents(MagicNetBallComp);
