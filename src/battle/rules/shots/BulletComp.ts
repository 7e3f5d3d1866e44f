/*
 * Carries one bullet of a normal attack from its launch to the blow and then back to its pool.
 * `setup` takes over the order's values and fixes velocity and aim once; after that `update` moves
 * the bullet frame by frame. Coming to the aim leads to `hit`, running out of `lifeTime` to a
 * plain `toDie`. A dead bullet stays, hidden and still, until `update` has counted down
 * `recycleDelay` and calls the recycle callback. Nodes are used again, so what was looked up in
 * them is kept per node, outside the component.
 */
import { AttackActionType } from "../../../config/openEnums.ts";
import type { SpriteFrame } from "../../../engine/assets/Asset.ts";
import { type Vec2, vec3 } from "../../../engine/base/math.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import type { VideoTargetState } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { battleView } from "../../view/battleView.ts";
import { EffectManager } from "../../view/EffectManager.ts";
import { radian_to_angle } from "../angles.ts";
import { cSphere } from "../collision/cShape.ts";
import { PhysicsGroup } from "../collision/PhysicsGroup.ts";
import { isNeedOptimizeMonster } from "../thinning.ts";
import type { BulletData } from "./BulletData.ts";
import { Shot } from "./Shot.ts";

const RADIUS = 25;
const REACH = 50;
const LINGERS_AFTER_HIT = 0.1;
const NO_OFFSET: Readonly<Vec2> = vec3();

/** What stays with a pooled node from one bullet to the next. */
interface Parts {
  readonly scaleNode: Node | null;
  readonly icon: Sprite | undefined;
  readonly shape: cSphere;
}
/**
 * The keys are weak, so a node that is destroyed for good can be collected together with its
 * entry.
 */
const partsByNode = new WeakMap<Node, Parts>();

/** Flies straight, and hits all its targets when it comes to where the first of them stood at its start. */
export class BulletComp extends Shot {
  belongTo: BaseSolider | undefined = undefined;
  atkAction = AttackActionType.ATK;
  damagePerc: number | undefined = undefined;
  shootQuatRadian = 0;
  flySpeed = 0;
  targets: readonly BaseSolider[] | undefined = undefined;
  targetPos: Vec2 | undefined = undefined;
  /** Real seconds of flight that are left. */
  lifeTime = 0;
  private _targetState: VideoTargetState | undefined = undefined;
  private recycleDelay = 0;
  private icon: Sprite | undefined = undefined;

  get isVaildBullet(): boolean {
    return !this.isDead;
  }

  setup(data: Readonly<BulletData>, picture: SpriteFrame | undefined): void {
    const { node, velocity } = this;
    const { belongTo, look, shootQuatRadian } = data;
    this.belongTo = belongTo;
    this.atkAction = data.atkAction;
    this.damagePerc = data.damagePerc;
    this.shootQuatRadian = shootQuatRadian;
    this.flySpeed = BattleConst.BULLET_FLYSPEED;
    this.lifeTime = data.lifeTime;
    this.targets = data.targets;
    this._targetState = data.targetState;
    // Only the first target gives the aim, and its coordinates are copied, so a target that walks
    // on doesn't bend the flight. Without targets, `targetPos` stays undefined.
    const aim = data.targets?.[0]?.bodyCenter;
    this.targetPos = aim && { x: aim.x, y: aim.y };

    const { scaleNode, icon, shape } = partsOf(node);
    const size = BattleConst.BULLET_ALL_SCALE;
    node.setScale(size, size, size);
    node.setPosition(data.startX, data.startY);
    node.angle = radian_to_angle(shootQuatRadian);
    this.setupCollision(shape, PhysicsGroup[data.groupName], false, 0, 0);
    // Battle speed goes into the velocity but not into `lifeTime`: at a speed of 2, a life of 1.5
    // s covers as much ground as 3 s would at 1. `update` doesn't work the velocity out again when
    // the battle speed changes in mid-flight.
    const speed = this.flySpeed * BattleConst.BATTLE_SPEED;
    velocity.x = Math.cos(shootQuatRadian) * speed;
    velocity.y = Math.sin(shootQuatRadian) * speed;

    this.icon = icon;
    this.show(picture);
    const scale = look?.scale ?? 1;
    // The node is turned into the flight already; to the left that alone would stand the picture on its head.
    icon?.node.setScale(scale, velocity.x > 0 ? scale : -scale);
    if (look?.extraEffectAsset && belongTo && !isNeedOptimizeMonster(belongTo)) {
      this.loadExtraEffect(look.extraEffectAsset, scaleNode);
    }
  }

  override update(dt: number): void {
    if (this.isDead) {
      this.recycleDelay -= dt;
      if (this.recycleDelay <= 0) this.recycleCallback?.(this);
      return;
    }
    // The last step is cut to the life that is left: with 0.01 s left and a frame of 0.016 s it
    // flies for 0.01 s, then `lifeTime` is -0.006 and it dies, unless that very step brought it to
    // its aim.
    const seconds = Math.min(dt, this.lifeTime);
    this.lifeTime -= dt;
    if (this.flyBy(this.velocity.x * seconds, this.velocity.y * seconds, this.targetPos, REACH)) this.hit();
    else if (this.lifeTime < 0) this.toDie();
  }

  /** It is recycled after `delay` real seconds. */
  toDie(delay = 0): void {
    this.isDead = true;
    this.recycleDelay = delay;
    // The body is only touched while it still names this bullet as its object; otherwise it may be
    // serving another.
    if (this.body?.object === this) this.body.group = 0;
    this.velocity.x = this.velocity.y = 0;
    this.show(undefined);
    this.dropEffect();
  }

  override dispose(): void {
    super.dispose();
    this.show(undefined);
    this.recycleDelay = this.lifeTime = 0;
    this.belongTo = this.targets = undefined;
    this.remove(true);
  }

  private hit(): void {
    const hurtFactor = this.atkAction === AttackActionType.HAND_ATK ? BattleConst.Hand_ATK_HURTFACTOR : undefined;
    for (let i = 0; i < (this.targets?.length ?? 0); i++) {
      const target = this.targets?.[i];
      // Targets are looked at again on impact, so one that left the battle during the flight is
      // passed over and the others are still hit.
      if (!target?.inBattle) continue;
      target.InjureBy(this.belongTo, this.atkAction, hurtFactor, undefined, this.damagePerc, this._targetState);
      // If the blow has ended this bullet meanwhile, the rest is skipped: another `toDie` would
      // set a new `recycleDelay` on a bullet that is already finished.
      if (this.isDead) return;
      if (BattleOptimize.DYN_PERFOR_BULLET_HITEFFECT) {
        battleView.hud?.addHitAnimation(this.node, "effect/eff_hit_1", "eff_hit_1_animation", 1, NO_OFFSET, 1);
      }
    }
    this.toDie(LINGERS_AFTER_HIT);
  }

  private show(picture: SpriteFrame | undefined): void {
    if (this.icon?.isValid) this.icon.spriteFrame = picture ?? null;
  }

  private loadExtraEffect(path: string, parent: Node | null): void {
    EffectManager.instance.loadSpine(path, parent, "animation", 1, true, (effect) => {
      if (this.carry(effect)) effect.setScale(1, 1, 1);
    });
  }
}

function partsOf(node: Node): Parts {
  let parts = partsByNode.get(node);
  if (!parts) {
    const scaleNode = node.getChildByName("ScaleNode");
    scaleNode?.setScale(1, 1);
    // Bullets show no trail.
    const trail = node.getChildByName("Tuowei");
    if (trail) trail.active = false;
    const icon = scaleNode?.getChildByName("Icon")?.getComponent(Sprite) ?? undefined;
    parts = { scaleNode, icon, shape: new cSphere(NO_OFFSET, RADIUS) };
    partsByNode.set(node, parts);
  }
  return parts;
}

registerComponents(BulletComp);
