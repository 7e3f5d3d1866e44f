import { AnimEnum } from "../../config/openEnums.ts";
import type { Model } from "../../config/records/units.ts";
import { type Vec2, vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { stopAllByTarget } from "../../engine/tween/index.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { SoliderData, VideoTargetState } from "../manager/records.ts";
import type { HeroFigure } from "../view/battleView.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { SoliderAnimType } from "./ISolider.ts";
import { KnockUp } from "./KnockUp.ts";
import { FigureLook } from "./looks/FigureLook.ts";
import { type Look, loopsByItself, type Notice } from "./looks/Look.ts";
import { SequenceLook } from "./looks/SequenceLook.ts";
import { SpineLook } from "./looks/SpineLook.ts";
import { type AimPoint, SoliderAttackComp } from "./SoliderAttackComp.ts";

const { Idle, Move, Attack, Dead } = SoliderAnimType;
const BATTLE_CLIPS: readonly string[] = [Idle, Move, Attack, Dead];
/** The jump outlasts the push by a moment. */
const LANDING_SECONDS = 0.1;
const BAR_ABOVE_HEAD = 10;

/** Shows the unit, whichever of the three looks it has: its clips, the way it faces, its size, its flight after a blow. */
export abstract class SoliderModelComp extends SoliderAttackComp {
  /** Mirrored when the unit faces left; it holds `roleNode`, which shows the look. */
  roleDirNode: Node | null = null;
  roleNode: Node | null = null;
  assetPath: string | null = null;
  private model: Model | undefined = undefined;
  private look: Look | undefined = undefined;
  private knockUp: KnockUp | undefined = undefined;
  private awaitingBody: (() => void)[] = [];
  /** 1 is right. The pooled node may face either way at first. */
  private facing = 0;

  get animMode(): AnimEnum | undefined {
    return this.model?.animType;
  }
  get isHeroSpineMode(): boolean {
    return this.look instanceof FigureLook;
  }
  get heroSpineComp(): HeroFigure | undefined {
    return this.look instanceof FigureLook ? this.look.heroSpineComp : undefined;
  }
  get isFlying(): boolean {
    return this.knockUp?.isOver === false;
  }

  override get isSeen(): boolean {
    return this.look?.isSeen ?? false;
  }
  override whenSeen(run: () => void): void {
    if (this.isSeen) run();
    else this.awaitingBody.push(run);
  }

  override setup(record: SoliderData): void {
    super.setup(record);
    this.roleDirNode ??= this.node.getChildByName("roleDir");
    this.roleNode ??= this.roleDirNode?.getChildByName("role") ?? null;
  }

  override update(dt: number): void {
    const { knockUp } = this;
    if (knockUp && !knockUp.advance(dt) && knockUp === this.knockUp) this.knockUp = undefined;
    if (this.awaitingBody.length === 0 || !this.isSeen) return;
    for (const run of this.awaitingBody.splice(0)) run();
  }

  override OnDead(): void {
    super.OnDead();
    // In a puff, in which also the shadow goes. A boss stays on the field for a while.
    if (this.look instanceof SequenceLook) this.look.dispose();
  }

  override dispose(): void {
    super.dispose();
    this.knockUp?.end();
    this.knockUp = undefined;
    this.assetPath = null;
    this.awaitingBody = [];
    this.disposeMode();
    this.model = undefined;
    this.stopTweens();
    // The node's next unit mustn't start in the air.
    this.roleNode?.setPosition(0, 0, 0);
    this.roleNode?.setScale(0, 0, 0);
    this.node.setScale(0, 0, 0);
  }

  // The look

  setMode(model: Model, heroFigure = false): void {
    this.disposeMode();
    this.model = model;
    const role = this.roleNode;
    if (!role) return;
    if (model.animType === AnimEnum.SPINE) this.look = heroFigure ? new FigureLook(role, this) : new SpineLook(role);
    else if (model.animType !== AnimEnum.SEQUENCE) Logger.logBattleError("传入错误的动画方案");
    else {
      const whenSeen = (run: () => void): void => this.whenSeen(run);
      this.look = new SequenceLook(role, this.node.getChildByName("shadow"), model, whenSeen);
    }
    const scale = this.isHeroSpineMode ? 1 : model.assetScale;
    role.setScale(scale, scale, scale);
  }

  disposeMode(): void {
    this.look?.dispose();
    this.look = undefined;
  }

  /** `onLoaded` isn't called for a look that can't be loaded, or that was replaced meanwhile. */
  loadAnim(path: string, onLoaded?: Notice): void {
    this.assetPath = path;
    if (this.look) this.look.load(path, onLoaded);
    else Logger.logBattleError("传入错误的动画方案");
  }

  IsHeroSpine(): boolean {
    return this.isHeroSpineMode;
  }
  CheckHeroCanDoAnimation(): boolean {
    return this.look?.canPlay ?? false;
  }

  /** After the looks in the record have changed. */
  refreshHeroSpine(): void {
    Logger.logBattle("刷新HERO形象");
    const { soliderFigure, gender } = this.baseProp;
    if (this.heroSpineComp) this.heroSpineComp.onInitSpine(soliderFigure, true, gender || undefined);
    else Logger.logBattleError("HERO SPINE 刷新失败");
  }
  disposeHeroSpine(): void {
    if (this.isHeroSpineMode) this.look?.dispose();
  }
  GetHeroSpineNodePos(boneName: string): Readonly<Vec2> | null {
    return this.heroSpineComp?.GetSpineNode(boneName) ?? null;
  }

  /** A hero's figure knows how tall it is, with its hat and on its mount. */
  protected liftAboveFigure(bar: Vec2): void {
    const top = this.GetHeroSpineNodePos("top_bind_target");
    if (top) bar.y = top.y + BAR_ABOVE_HEAD;
  }

  updateSoliderScale(): void {
    const scale = this.baseProp.scale * BattleConst.SOLIDER_SIZE_SCALE;
    if (scale > 0) this.setScale(vec3(scale, scale, scale));
    else Logger.logBattleError("士兵实体比例为0!");
  }

  // Clips

  /** Standing and walking loop whatever `loop` says. */
  playAnimation(name: string, speed = 1, loop = false, onComplete?: Notice, onEnd?: Notice): void {
    this.look?.play(name, speed, loop || loopsByItself(name), onComplete, onEnd);
  }
  /** For a name from a table. */
  playAnimationByName(text: string, speed = 1, loop = false, onComplete?: Notice): void {
    this.playAnimation(BATTLE_CLIPS.includes(text) ? text : "", speed, loop, onComplete);
  }
  getAnimationLength(name: string): number {
    return this.look?.lengthOf(name) ?? 0;
  }

  // Facing

  lookLeft(): void {
    this.face(-1);
  }
  lookRight(): void {
    this.face(1);
  }
  lookAt(point: Readonly<Vec2>): void {
    this.face(point.x < this.node.worldMatrix.tx ? -1 : 1);
  }
  private face(side: number): void {
    if (side !== this.facing) this.roleDirNode?.setScale(side, 1, 1);
    this.facing = side;
  }

  override OnAtk(
    point: AimPoint,
    origin: AimPoint,
    direction: AimPoint,
    targets?: readonly BaseSolider[],
    recordedState?: VideoTargetState,
  ): void {
    super.OnAtk(point, origin, direction, targets, recordedState);
    this.lookAt(point);
  }
  override OnHandAtk(point: AimPoint, origin: AimPoint, direction: AimPoint): void {
    super.OnHandAtk(point, origin, direction);
    this.lookAt(point);
  }

  // Blows

  /** `onDone` is called exactly once: when the flight is over, when the unit is disposed, or at once if it can't fly. */
  playHitFly(
    height = BattleConst.HIT_FLY_HEIGHT,
    duration = BattleConst.HIT_FLY_DUR + LANDING_SECONDS,
    from?: Readonly<Vec2>,
    onDone?: Notice,
  ): void {
    if (!this.roleNode || !this.isAlive || this.isFlying) return onDone?.();
    this.stopTweens();
    this.knockUp = new KnockUp(this, this.roleNode, { height, duration, from, onDone });
  }

  /** Ends whatever moves the unit by time. */
  protected stopTweens(): void {
    stopAllByTarget(this.node);
    if (this.roleNode) stopAllByTarget(this.roleNode);
  }
}
