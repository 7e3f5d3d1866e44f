import { GenderType } from "../../../config/openEnums.ts";
import { type Vec2, vec3 } from "../../../engine/base/math.ts";
import { Component } from "../../../engine/core/Component.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import type { Notice } from "../../units/looks/Look.ts";
import { MiddlewareMgr } from "../../world/MiddlewareMgr.ts";
import type { HeroFigure } from "../battleView.ts";
import { ENDLESS_CLIP, FigureRig } from "./FigureRig.ts";
import {
  artifactOf,
  bodyOf,
  type FigureLooks,
  filesOf,
  mountOf,
  picturesOf,
  soulOf,
  weaponOf,
  wingOf,
} from "./looks.ts";

const CLIPS: readonly string[] = [
  SoliderAnimType.Idle,
  SoliderAnimType.Move,
  SoliderAnimType.Attack,
  SoliderAnimType.Dead,
];
const getAnimationType = (name: string): string => (CLIPS.includes(name) ? name : SoliderAnimType.Idle);

/**
 * A hero, put together from a body, a mount, a wing, a soul ring and the pictures that follow his bones. He can be dressed
 * again at any time, and only what has changed is loaded. `RoleSpineHelper` makes and ends him.
 */
export class RoleSpineNodeController extends Component implements HeroFigure {
  figureInfo: FigureLooks | null = null;
  private rig!: FigureRig;
  private bInit = false;
  private b3D = false;
  private gender = GenderType.NONE;
  /** What was asked for while the node had never been active. */
  private waiting: { figure: FigureLooks; use3D: boolean; gender: GenderType | undefined } | undefined;
  private request = 0;
  private readonly bonePlace: Vec2 = { x: 0, y: 0 };

  override onPlaced(): void {
    this.rig = new FigureRig(this.node);
  }

  override onLoad(): void {
    this.bInit = true;
    const { waiting } = this;
    this.waiting = undefined;
    if (waiting) this.onInitSpine(waiting.figure, waiting.use3D, waiting.gender);
  }

  override lateUpdate(): void {
    this.rig.seatRider();
  }

  /** Without a gender he has the player's own. In a fight he stays as he is until all has come that he is to be drawn from. */
  onInitSpine(looks: FigureLooks | null | undefined, use3D = false, gender?: GenderType): void {
    if (!looks) return;
    const figure = { ...looks };
    if (!this.bInit) {
      this.waiting = { figure, use3D, gender: gender ?? this.waiting?.gender };
      return;
    }
    const request = ++this.request;
    const dress = (): void => {
      if (request === this.request) this.dress(figure, use3D, gender ?? models.LoginModel.gender);
    };
    if (use3D && this.hasBody) vemo.res.preload(filesOf(figure, gender ?? models.LoginModel.gender), undefined, dress);
    else dress();
  }

  private dress(figure: FigureLooks, use3D: boolean, gender: GenderType): void {
    const { rig, figureInfo: before, gender: genderBefore } = this;
    const kept = (id: keyof FigureLooks): boolean => (before?.[id] ?? 0) === (figure[id] ?? 0);
    this.figureInfo = figure;
    this.b3D = use3D;
    this.gender = gender;

    const sameBody = kept("fashionId") && (figure.fashionId || kept("factionId")) && this.gender === genderBefore;
    if (sameBody && rig.roleSpine.hasData) this.putOn(figure);
    else if (!figure.fashionId && !figure.factionId) rig.showBody(undefined);
    else rig.showBody(bodyOf(figure, this.gender, use3D), () => this.putOn(figure));

    const mountShows = rig.mountFrontSpine.hasData || rig.mountBackSpine.hasData;
    if (!kept("mountId") || !mountShows) rig.showMount(figure.mountId ? mountOf(figure.mountId, use3D) : []);
    if (!kept("soulId") || !rig.soulSpine.hasData)
      rig.showSoul(figure.soulId ? soulOf(figure.soulId, use3D) : undefined);
  }

  changeWeapon(figure: FigureLooks): void {
    this.rig.showPictures("weapon", weaponOf(figure, this.gender));
  }

  onHideWeapon(): void {
    this.rig.showPictures("weapon", []);
  }

  get hasBody(): boolean {
    return this.rig.roleSpine.hasData;
  }

  /** Also of one that isn't drawn. */
  hasMount(): boolean {
    return (this.figureInfo?.mountId ?? 0) > 0;
  }

  hasSoul(): boolean {
    return (this.figureInfo?.soulId ?? 0) > 0;
  }

  lookLeft(): void {
    this.node.setScale(-1, 1, 1);
  }

  lookRight(): void {
    this.node.setScale(1, 1, 1);
  }

  // Clips

  playRoleAnimation(name: string, speed = 1, loop?: boolean, onComplete?: Notice): void {
    this.rig.roleSpine.playAnimation(name, speed, loop, onComplete);
  }

  /** `onComplete` runs for each of its two halves. */
  playMountAnimation(name: string, speed = 1, loop?: boolean, onComplete?: Notice): void {
    if (!this.hasMount()) return;
    this.rig.mountFrontSpine.playAnimation(name, speed, loop, onComplete);
    this.rig.mountBackSpine.playAnimation(name, speed, loop, onComplete);
  }

  /** The ring goes on turning, unless somebody waits for its end. */
  playSoulAnimation(speed = 1, loop?: boolean, onComplete?: Notice): void {
    if (this.hasSoul()) this.rig.soulSpine.playAnimation(ENDLESS_CLIP, speed, loop ?? !onComplete, onComplete);
  }

  /** A rider leaves the clip to his mount. */
  playAllAnimation(name: string, speed = 1, loop?: boolean, onComplete?: Notice): void {
    if (this.hasMount()) this.playMountAnimation(name, speed, loop, onComplete);
    else this.playRoleAnimation(name, speed, loop, onComplete);
    this.playSoulAnimation(speed, loop, onComplete);
  }

  playRoleAnimationByName(name: string, speed = 1, loop?: boolean, onComplete?: Notice): void {
    this.playRoleAnimation(getAnimationType(name), speed, loop, onComplete);
  }

  playMountAnimationByName(name: string, speed = 1, loop?: boolean, onComplete?: Notice): void {
    this.playMountAnimation(getAnimationType(name), speed, loop, onComplete);
  }

  playAllAnimationByName(name: string, speed = 1, loop?: boolean, onComplete?: Notice): void {
    this.playRoleAnimationByName(name, speed, loop, onComplete);
    this.playMountAnimationByName(name, speed, loop, onComplete);
    this.playSoulAnimation(speed, loop, onComplete);
  }

  getRoleAnimtionLength(name: string): number {
    return this.rig.roleSpine.skeleton.findAnimation(name)?.duration ?? 0;
  }

  /**
   * Where a bone that hangs on the root is in the world; the point is only lent. It is meant for the one bone above the head:
   * a body remembers the offset of the first that was asked for.
   */
  GetSpineNode(boneName: string): Readonly<Vec2> | null {
    const { roleSpine, roleNode } = this.rig;
    let offset = MiddlewareMgr.instance.GetSpinePos(roleSpine.path);
    if (!offset) {
      const bone = roleSpine.skeleton.findBone(boneName);
      if (!bone) return null;
      offset = vec3(bone.x, bone.y, 0);
      MiddlewareMgr.instance.ToSaveSpinePos(roleSpine.path, offset);
    }
    const { a, b, c, d, tx, ty } = roleNode.worldMatrix;
    this.bonePlace.x = a * offset.x + c * offset.y + tx;
    this.bonePlace.y = b * offset.x + d * offset.y + ty;
    return this.bonePlace;
  }

  /** For good: whoever still holds the controller no longer reaches the nodes, which the next hero gets. */
  dispose(): void {
    this.request++;
    this.rig.dispose();
    this.bInit = false;
    this.figureInfo = null;
    this.waiting = undefined;
    MiddlewareMgr.instance.ClearSpinePos();
  }

  private putOn(figure: FigureLooks): void {
    const { rig } = this;
    if (figure.artifactId) rig.showArtifact(artifactOf(figure.artifactId));
    else this.changeWeapon(figure);
    rig.showPictures("face", picturesOf(figure.faceId));
    rig.showPictures("head", picturesOf(figure.headId));
    rig.showWing(figure.backId ? wingOf(figure.backId, this.b3D) : undefined);
  }
}
