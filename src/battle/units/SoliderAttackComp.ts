import { type Vec2, type Vec3, vec3 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { vemo } from "../../framework/vemo.ts";
import type { SoliderData, VideoTargetState } from "../manager/records.ts";
import type { cBody } from "../rules/collision/cBody.ts";
import type { PhysicsGroup } from "../rules/collision/PhysicsGroup.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { type BulletLook, bulletLookOf } from "./bulletLook.ts";
import { SoliderDetector } from "./SoliderDetector.ts";
import { SoliderState } from "./SoliderState.ts";
import { Volley } from "./Volley.ts";

/** How far a shot at nobody may go astray on each axis. */
const BLIND_SPREAD = 1000;
const WORLD_ORIGIN: Readonly<Vec3> = vec3();

/** The unit's own, and filled anew for its next attack: whoever needs it later copies it. */
export type AimPoint = Readonly<Vec3>;

/** Turns the order to attack into a shot: the aim, the cooldown, and the look of the bullets. The kinds do the shooting. */
export abstract class SoliderAttackComp extends SoliderState {
  detector: SoliderDetector | null = null;
  bulletAssetConfig: BulletLook | null = null;
  bulletGroupName: "ABULLET" | "BBULLET" = "ABULLET";
  /** Real seconds until the next normal attack may start. */
  AttackCdDurationTime = 0;

  protected readonly volley = new Volley(this);
  private readonly point = vec3();
  private readonly origin = vec3();
  private readonly direction = vec3();
  private targets: readonly BaseSolider[] | undefined = undefined;
  private recordedState: VideoTargetState | undefined = undefined;
  private byHand = false;

  override setup(record: SoliderData): void {
    super.setup(record);
    this.detector ??= this.node.getChildByName("detector")?.getComponent(SoliderDetector) ?? null;
    this.updateBulletAsset();
    this.updateDetectorScale();
  }

  override OnDead(): void {
    super.OnDead();
    this.remove(true);
  }

  override dispose(): void {
    super.dispose();
    // Else each of the fallen would keep its last target, and that one its own, back through hours of battle.
    this.targets = undefined;
    this.volley.aim(WORLD_ORIGIN, WORLD_ORIGIN);
    if (!this.detector) return;
    this.detector.Dispose();
    this.detector.node.active = false;
  }

  /** The unit is about to attack; `onFire` lets the shot go. */
  protected OnReadyAtk(_onFire: () => void): void {}
  OnAtk(
    _point: AimPoint,
    _origin: AimPoint,
    _direction: AimPoint,
    _targets?: readonly BaseSolider[],
    _recordedState?: VideoTargetState,
  ): void {}
  OnHandAtk(_point: AimPoint, _origin: AimPoint, _direction: AimPoint): void {}

  /** The normal attack. */
  DoAtk2(target: BaseSolider, recordedState?: VideoTargetState): void {
    const point = target.bodyCenter;
    if (!point || !this.body) return;
    this.AttackCdDurationTime = this.atkHz;
    this.attack(point, target.asTargets, recordedState);
  }

  /** A plot's attack, which starts no cooldown and hits nobody. */
  DoAtk(target?: cBody | null, allowBlind = false): void {
    if (!this.isAllowAttack || !this.isAlive) return;
    if (target) return this.DoAtkByTargetWorldPos(target.getCenter());
    if (!allowBlind) return;
    const { tx, ty } = this.node.worldMatrix;
    const astray = (): number => vemo.random.getRandomInt(-BLIND_SPREAD, BLIND_SPREAD);
    this.DoAtkByTargetWorldPos({ x: tx + astray(), y: ty + astray() });
  }

  DoAtkByTargetWorldPos(point: Readonly<Vec2>, byHand = false): void {
    this.attack(point, undefined, undefined, byHand);
  }

  private attack(at: Readonly<Vec2>, targets?: readonly BaseSolider[], state?: VideoTargetState, byHand = false): void {
    const { point, origin, direction } = this;
    const from = this.bodyCenter ?? WORLD_ORIGIN;
    point.x = at.x;
    point.y = at.y;
    origin.x = from.x;
    origin.y = from.y;
    direction.x = point.x - origin.x;
    direction.y = point.y - origin.y;
    this.targets = targets;
    this.recordedState = state;
    this.byHand = byHand;
    this.OnReadyAtk(this.fire);
  }

  private readonly fire = (): void => {
    const { point, origin, direction, targets } = this;
    if (!this.inBattle) return;
    if (this.byHand) this.OnHandAtk(point, origin, direction);
    else this.OnAtk(point, origin, direction, targets, this.recordedState);
  };

  /** The battle's speed is about to change to this one. */
  refreshAttackInterval(battleSpeed: number): void {
    this.resetAtkHz(battleSpeed);
  }

  updateBulletAsset(): void {
    this.bulletAssetConfig = this.getBulletAssetConfig();
  }

  getBulletAssetConfig(): BulletLook | null {
    const owner = this.belong2Solider instanceof SoliderAttackComp ? this.belong2Solider : undefined;
    return this.baseProp ? bulletLookOf(this.baseProp, owner) : null;
  }

  get detectorCheckCollGroup(): number | undefined {
    return this.detector?.TARGET_GROUP;
  }

  setDetector(group: PhysicsGroup): void {
    if (!this.detector) return;
    this.detector.node.active = true;
    this.detector.Setup(this.atkRange, group);
  }

  setDetectorRange(range: number): void {
    if (this.detector?.body) this.detector.SetCheckRange(range);
  }

  /** A large unit reaches no farther than a small one. */
  updateDetectorScale(): void {
    const { scale } = this.baseProp;
    if (scale > 0) this.detector?.node.setScale(1 / scale, 1 / scale, 1 / scale);
    else Logger.logBattleError("士兵比例为0!");
  }
}
