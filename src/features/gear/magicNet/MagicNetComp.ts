import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import type { PhysicsGroup } from "../../../battle/rules/collision/PhysicsGroup.ts";
import type { BaseSolider } from "../../../battle/units/BaseSolider.ts";
import type { MagicNet } from "../../../battle/view/battleView.ts";
import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { Component } from "../../../engine/core/Component.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { PooledSpot } from "../../../framework/mvc/PooledSpot.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { showNetPart } from "../../../game/common/gear/putNet.ts";
import { type BallSetup, MagicNetBallComp } from "./MagicNetBallComp.ts";

export const BALL_PREFAB = "prefab/MagicNetBall";

/**
 * A hero's net in battle: the circle under him, and the balls round him. It stays on its pooled node from one hero to the
 * next, so what was asked for in an earlier use goes back when it arrives.
 */
export class MagicNetComp extends Component implements MagicNet {
  /** A new list for every set of balls; by it a late one knows that it isn't wanted. */
  balls: MagicNetBallComp[] = [];
  private row: MagicNetBall | undefined;
  private ballParent: Node | undefined;
  private unit: BaseSolider | undefined;
  private circle: PooledSpot | undefined;

  setup(range: number, row: MagicNetBall, ballParent: Node, isTeamA: boolean): void {
    this.row = row;
    this.ballParent = ballParent;
    const diameter = 2 * range;
    this.node.setScale(isTeamA ? diameter : -diameter, diameter, diameter);
    this.loadCircleEffect(row.modelNet, row.netNormalizeScale);
  }

  loadCircleEffect(modelNet: string, scale: number): void {
    this.circle ??= new PooledSpot(this.node.getChildByName("RangeCicleNode") ?? this.node);
    showNetPart(this.circle, modelNet, { scale, speed: BattleConst.BATTLE_SPEED });
  }

  bind(unit: BaseSolider): void {
    this.unit = unit;
    this.follow();
  }

  unbind(): void {
    this.unit = undefined;
  }

  override update(): void {
    this.follow();
  }

  follow(): void {
    const hero = this.unit?.node;
    if (hero?.isValid) this.node.worldPosition = hero.worldPosition;
  }

  /** The other side's balls mirror the player's: they begin on the left, and turn the other way. */
  setBall(owner: BaseSolider, group: PhysicsGroup, count: number, isTeamA: boolean): void {
    this.clearBalls();
    const { row } = this;
    if (!row) return;
    const centre = this.node.getChildByName("RotNode") ?? this.node;
    for (let index = 0; index < count; index++) {
      const angle = (360 / count) * index + (isTeamA ? 0 : 180);
      this.addBall({ owner, row, centre, group, angle, radius: row.ballRadius, clockwise: isTeamA });
    }
  }

  addBall(setup: BallSetup): void {
    const { balls } = this;
    VPoolManager.instance.get(BALL_PREFAB, this.ballParent, (node) => {
      if (!node) return;
      if (!this.isValid || balls !== this.balls) return VPoolManager.instance.put(node);
      const ball = node.getComponent(MagicNetBallComp) ?? node.addComponent(MagicNetBallComp);
      ball.setup(setup);
      node.setScale(setup.row.ballRealScale);
      balls.push(ball);
    });
  }

  clearBalls(): void {
    for (const ball of this.balls.filter(({ isValid }) => isValid)) {
      ball.dispose();
      VPoolManager.instance.put(ball.node);
    }
    this.balls = [];
  }

  dispose(): void {
    this.row = this.unit = this.ballParent = undefined;
    this.clearBalls();
    this.circle?.clear();
  }
}

registerComponents(MagicNetComp);
