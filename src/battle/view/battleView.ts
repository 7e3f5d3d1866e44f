import type { DelayEffectAsset } from "../../config/records/beans.ts";
import type { MagicNetBall } from "../../config/records/magicNets.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import type { Component } from "../../engine/core/Component.ts";
import type { ComponentClass } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import type { SoliderFigure } from "../manager/records.ts";
import type { PhysicsGroup } from "../rules/collision/PhysicsGroup.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";

/** The styles of the texts that rise from a unit. */
export enum DamageHudEnum {
  Default = 0,
  Crit,
  Green,
  Text,
  Partner,
}

/** Only lent for the length of a call: whoever needs it later copies it. */
type Point = Readonly<Vec2>;

/** What is drawn around the units. A unit has at most one decoration of each kind; removing one it lacks does nothing. */
export interface BattleHud {
  TryAddHpBar(unit: BaseSolider, alwaysFollow?: boolean): void;
  TryRemoveHpBar(unit: BaseSolider): void;
  /** The bar of a boss. */
  TryAddHpBar2(unit: BaseSolider, alwaysFollow?: boolean): void;
  TryRemoveHpBar2(unit: BaseSolider): void;
  TryAddUnderShadow(unit: BaseSolider, alwaysFollow?: boolean): void;
  TryRemoveUnderShadow(unit: BaseSolider): void;
  TryAddUnderCircle(unit: BaseSolider, scale: number): void;
  TryRemoveUnderCircle(unit: BaseSolider): void;
  TryAddMagicNet(unit: BaseSolider, isATeam: boolean): void;
  TryRemoveMagicNet(unit: BaseSolider): void;
  TryRemoveWall(unit: BaseSolider): void;
  PopoShout(textId: number, staySeconds: number, unit: BaseSolider, offset?: Point): void;

  addDamage(text: string, at: Point, style: DamageHudEnum, fontSize?: number): void;
  addDie(at: Point, offset: Point, scale: number, recycleSeconds?: number): void;
  addHit(at: Point, assetPath: string, offset: Point, scale: number, recycleSeconds?: number): void;
  addHitAnimation(
    at: Point,
    assetPath: string,
    clipName: string,
    speed: number,
    offset: Point,
    scale: number,
    recycleSeconds?: number,
  ): void;
  addHitSpine(
    at: Point,
    assetPath: string,
    animationName: string,
    timeScale: number,
    loop: boolean,
    offset: Point,
    scale: number,
    recycleSeconds?: number,
  ): void;
  HideBattleEffects(): void;
}

/** Darkens the field while a skill's effect plays, if that effect asks for it. */
export interface SkillMask {
  TryDoSkillMask(effect: Pick<DelayEffectAsset, "assetPath" | "effectMask">, skillId: number): void;
}

/** The balls that circle round a hero, on the node that shows their range. */
export interface MagicNet extends Component {
  setup(range: number, row: MagicNetBall, ballParent: Node, isTeamA: boolean): void;
  setBall(unit: BaseSolider, group: PhysicsGroup, count: number, isTeamA: boolean): void;
  bind(unit: BaseSolider): void;
  unbind(): void;
  dispose(): void;
}

/** A hero, put together from what he wears and rides. */
export interface HeroFigure {
  readonly node: Node;
  readonly hasBody: boolean;
  onInitSpine(figure: SoliderFigure | undefined, use3D: boolean, gender?: number): void;
  hasMount(): boolean;
  playRoleAnimation(name: string, speed: number, loop: boolean, onComplete?: () => void): void;
  playMountAnimation(name: string, speed: number, loop: boolean, onComplete?: () => void): void;
  getRoleAnimtionLength(name: string): number;
  /** The world position of a bone. */
  GetSpineNode(boneName: string): Point | null;
}

export interface HeroFigures {
  onAddSpine(
    parent: Node,
    figure: SoliderFigure | undefined,
    onReady: (figure: HeroFigure) => void,
    use3D: boolean,
    gender?: number,
  ): void;
  onDeleteSpine(node: Node): void;
}

export interface SeqParam {
  loop: boolean;
  /** Pictures a second. */
  sampling: number;
  speed: number;
  /** Sprites that show the same clip may show the same picture of it. */
  allowMixed: boolean;
}

/** Plays clips that are folders of pictures. */
export interface SequenceFrames {
  play(assetPath: string, animName: string, sprite: Sprite, params: Readonly<SeqParam>, onComplete?: () => void): void;
  stop(sprite: Sprite): void;
}

/** Nobody sees it, but it is ready at once: a hero doesn't shoot before his figure is. */
const unseenFigures: HeroFigures = {
  onAddSpine: (node, _figure, onReady) =>
    onReady({
      node,
      hasBody: true,
      onInitSpine: () => {},
      hasMount: () => false,
      playRoleAnimation: () => {},
      playMountAnimation: () => {},
      getRoleAnimtionLength: () => 0,
      GetSpineNode: () => null,
    }),
  onDeleteSpine: () => {},
};

/** All that the rules know of the battle's pictures. They give the same fight with none of it. */
export const battleView = slots("battleView", {
  hud: slot<BattleHud>(),
  skillMask: slot<SkillMask>(),
  MagicNetComp: slot<ComponentClass<MagicNet>>(),
  heroFigures: slot<HeroFigures>(unseenFigures),
  sequenceFrames: slot<SequenceFrames>(),
});
