/*
 * Manages what the battle draws around its units. Decorations that stay with a unit live in
 * `DecorationTable`s keyed by that unit, each of which knows its prefab, layer and component;
 * bubbles, numbers and effects are started once and not tracked here. `Setup` supplies the layers,
 * which the methods reach through `live`, and without them nothing is drawn. Numbers and effects
 * hang in one group node per asset and layer, which `groupOf` creates on first use.
 */
import { DataCache } from "../../../config/DataCache.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import type { BattleLayers } from "../../manager/BattleLayers.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { cosmeticRandom } from "../../manager/chance.ts";
import { PhysicsGroup } from "../../rules/collision/PhysicsGroup.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { type BattleHud, battleView, DamageHudEnum } from "../battleView.ts";
import { EffectManager } from "../EffectManager.ts";
import { DamageComp } from "./DamageComp.ts";
import { DecorationTable, giveBack } from "./DecorationTable.ts";
import { GroundDrops } from "./GroundDrops.ts";
import { HpBarComp } from "./HpBarComp.ts";
import { PopoShoutComp } from "./PopoShoutComp.ts";
import { SoliderSort } from "./SoliderSort.ts";
import { UnderCircleComp, UnderShadowComp } from "./UnitDecoration.ts";
import { WallComp } from "./WallComp.ts";

type Point = Readonly<Vec2>;

export const HudPrefab = {
  bar: "prefab/HpProgressBarItem",
  bossBar: "prefab/HpProgressBarItem2",
  selfHidingBar: "prefab/HpProgressBarItem3",
  circle: "prefab/UnderCircleItem",
  shadow: "prefab/UnderShadowItem",
  magicNet: "prefab/MagicNetItem",
  wall: "prefab/WallItem",
  bubble: "prefab/PopoShout",
} as const;

export const damageStyles = {
  [DamageHudEnum.Default]: { prefab: "prefab/HpDamageItem", fontSize: 50 },
  [DamageHudEnum.Crit]: { prefab: "prefab/HpDamageItem2", fontSize: 88 },
  [DamageHudEnum.Green]: { prefab: "prefab/HpDamageItem3", fontSize: 50 },
  [DamageHudEnum.Text]: { prefab: "prefab/HpDamageItem4", fontSize: 50 },
  [DamageHudEnum.Partner]: { prefab: "prefab/HpDamageItem5", fontSize: 50 },
} as const;
/**
 * For a style that has no row in `damageStyles`: the plain text prefab in a small size.
 */
const UNKNOWN_STYLE = { prefab: damageStyles[DamageHudEnum.Text].prefab, fontSize: 10 };
/** Font sizes are meant for a world that is seen from twice as far. Their layer makes up for it. */
const FONT_LAYER_SCALE = 0.52;

const DEATH_PUFF = "effect/role_die";
const EFFECT_SECONDS = 2;

/** Every fight needs these: their prefabs are never released. */
const KEPT = [
  HudPrefab.shadow,
  HudPrefab.bar,
  HudPrefab.bossBar,
  DEATH_PUFF,
  ...Object.values(damageStyles).map(({ prefab }) => prefab),
];

/**
 * All that is drawn around the units: bars, numbers, hit effects, circles, shadows, bubbles, nets and walls. Every node comes from a
 * pool, perhaps frames later, and goes straight back when it is no longer wanted by then.
 */
export class BattleHudManager extends GroundDrops implements BattleHud {
  static readonly instance = new BattleHudManager();

  /**
   * The tables are built with the singleton, before `Setup` has supplied layers. That works
   * because `parent` is a function which reads `live` when a node is needed, and so also finds the
   * layers of a later battle.
   */
  readonly _hpBarMap = this.bars(HudPrefab.bar, "士兵已有绑定血条");
  readonly _hpBarMap2 = this.bars(HudPrefab.bossBar, "士兵已有绑定血条");
  readonly _hpBarMap3 = this.bars(HudPrefab.selfHidingBar);
  readonly _underCircleMap = new DecorationTable({
    prefab: HudPrefab.circle,
    parent: () => this.live?.layer_under,
    component: () => UnderCircleComp,
    waitsForBody: true,
    doubled: "士兵已有绑定光圈",
  });
  readonly _underShadowMap = new DecorationTable({
    prefab: HudPrefab.shadow,
    parent: () => this.live?.layer_under,
    component: () => UnderShadowComp,
    waitsForBody: true,
  });
  readonly _MagicNetMap = new DecorationTable({
    prefab: HudPrefab.magicNet,
    // The net itself lies in this layer; its balls go to `layer_magicnet`, which `TryAddMagicNet`
    // passes on.
    parent: () => this.live?.layer_underMagicNet,
    // Looked up through `battleView` when a net is made and not imported here, so it need not be
    // set when this class is built.
    component: () => battleView.MagicNetComp,
    doubled: "士兵已有绑定魔网",
  });
  readonly _WallCompDic = new DecorationTable({
    prefab: HudPrefab.wall,
    parent: () => this.live?.layer_underWalls,
    component: () => WallComp,
    doubled: "士兵已有城墙",
  });

  override Setup(layers: BattleLayers): void {
    super.Setup(layers);
    // Shrinks the sizes of `damageStyles` on the screen: 50 appears as 26, and 88 as about 46.
    layers.layer_hud_font.setScale(FONT_LAYER_SCALE);
    for (const prefab of KEPT) VPoolManager.instance.setPool(prefab, true);
  }

  /** Bubbles, effects and numbers end by themselves. */
  override Dispose(): void {
    super.Dispose();
    this.TryRemoveAllWall();
    const { _hpBarMap, _hpBarMap2, _hpBarMap3, _underCircleMap, _underShadowMap, _MagicNetMap } = this;
    // Together with the walls above these are the seven tables of this class. A new table has to
    // be added here as well, or its decorations won't be cleared with the battle.
    for (const table of [_hpBarMap, _hpBarMap2, _hpBarMap3, _underCircleMap, _underShadowMap, _MagicNetMap])
      table.clear();
  }

  // Bars

  TryAddHpBar(unit: BaseSolider, alwaysFollow = false): void {
    // The callback may run frames later, when the pool has supplied the bar.
    this._hpBarMap.add(unit, (bar) => attachBar(bar, unit, alwaysFollow));
  }
  TryRemoveHpBar(unit: BaseSolider): void {
    this._hpBarMap.remove(unit);
  }

  TryAddHpBar2(unit: BaseSolider, alwaysFollow = false): void {
    this._hpBarMap2.add(unit, (bar) => attachBar(bar, unit, alwaysFollow));
  }
  TryRemoveHpBar2(unit: BaseSolider): void {
    this._hpBarMap2.remove(unit);
  }

  /** A bar that shows while the unit's HP or shield changes, and then removes itself. */
  TryAddAutoHpBar3(unit: BaseSolider): void {
    this._hpBarMap3.add(unit, (bar) => {
      // The bar ends itself through the table and not by returning its node, so that the unit's
      // entry disappears too and a later call can add a new bar.
      bar.setup(true, () => this._hpBarMap3.remove(unit));
      bar.bind(unit, true);
    });
  }

  // On the ground

  TryAddUnderCircle(unit: BaseSolider, scale: number): void {
    this._underCircleMap.add(unit, (circle) => {
      circle.node.setScale(scale);
      circle.bind(unit);
    });
  }
  TryRemoveUnderCircle(unit: BaseSolider): void {
    this._underCircleMap.remove(unit);
  }
  TryRemoveAllUnderCircle(): void {
    this._underCircleMap.clear();
  }

  /** There can be one more than the cap: at 0 that is the hero's. */
  TryAddUnderShadow(unit: BaseSolider, alwaysFollow?: boolean): void {
    // The size is compared before adding, so a cap of 10 allows 11 shadows. At 0 the first is
    // added, because 0 > 0 is false, and the second is refused.
    if (this._underShadowMap.size > BattleOptimize.DYN_UNDERSHADOWMAXSIZE) return;
    this._underShadowMap.add(unit, (shadow) => shadow.bind(unit, alwaysFollow));
  }
  TryRemoveUnderShadow(unit: BaseSolider): void {
    this._underShadowMap.remove(unit);
  }

  TryAddMagicNet(unit: BaseSolider, facesRight: boolean): void {
    const { soliderFigure, team } = unit.baseProp;
    // Missing figure data is logged, while a unit without a magic net just returns below.
    if (!soliderFigure) return Logger.logBattleError("士兵数据不全");
    const row = soliderFigure.magicNetId && DataCache.tables.TbMagicNetBall.get(soliderFigure.magicNetId);
    // The row and the layer are fetched before the net is asked for, so a net that could not be
    // filled is never taken from the pool.
    const ballParent = this.live?.layer_magicnet;
    if (!row || !ballParent) return;
    this._MagicNetMap.add(unit, (net) => {
      net.setup(BattleConst.MAGICNET_RANGE, row, ballParent, facesRight);
      net.setBall(
        unit,
        team === SoliderTeamType.A ? PhysicsGroup.ABULLET : PhysicsGroup.BBULLET,
        row.count,
        facesRight,
      );
      net.bind(unit);
    });
  }
  TryRemoveMagicNet(unit: BaseSolider): void {
    this._MagicNetMap.remove(unit);
  }

  // Walls

  /** `onReady` runs in any case: without a wall when it was refused, or removed while it loaded. */
  TryAddWall(
    unit: BaseSolider,
    position?: Point,
    noCollision = false,
    startMoving = false,
    onReady?: (wall?: WallComp) => void,
  ): void {
    // Read now and not when the wall arrives: if the unit stands at x 100 and walks to 160 during
    // the load, the wall is still placed at 100.
    const { x, y } = position ?? unit.node;
    const attach = (wall: WallComp): void => {
      // Asked without a mount, the helper would answer with the player's own.
      const mountId = unit.baseProp.soliderFigure?.mountId;
      // Without a mount the id is 0, and `setup` gets whatever the table returns for 0.
      const foundationId = mountId ? AppearanceHelper.getFoundationId(mountId) : 0;
      wall.node.setPosition(x, y);
      wall.setup(DataCache.tables.TbFoundation.get(foundationId), unit, startMoving);
      // Done after `setup`, so that nothing `setup` does to the body's group can override it.
      if (noCollision && wall.body) wall.body.group = 0;
      const layer = wall.node.parent;
      // The first child is drawn first, so the wall starts behind what is already in the layer;
      // the sorter is then asked to order the layer.
      layer?.insertChild(wall.node, 0);
      if (layer) SoliderSort.of(layer).addSort();
      // Called last, so the receiver gets a wall that is placed, set up and in its layer.
      onReady?.(wall);
    };
    this._WallCompDic.add(unit, attach, onReady);
  }
  GetWall(unit: BaseSolider): WallComp | null {
    // A missing wall is turned into null, and `TryUpdateWall` relies on this: it compares with
    // null alone, and undefined would pass as a wall.
    return this._WallCompDic.get(unit) ?? null;
  }
  /** False when the unit has no wall. */
  TryUpdateWall(unit: BaseSolider, foundationId: number, startMoving = false): boolean {
    const wall = this.GetWall(unit);
    wall?.loadWallSpById(foundationId, startMoving);
    return wall !== null;
  }
  TryRemoveWall(unit: BaseSolider): void {
    this._WallCompDic.remove(unit);
  }
  TryRemoveAllWall(): void {
    this._WallCompDic.clear();
  }
  DebugWall(show: boolean): void {
    for (const wall of this._WallCompDic.all) wall.showDebug(show);
  }

  // Words and numbers

  PopoShout(textId: number, staySeconds: number, unit: BaseSolider, offset?: Point): void {
    const parent = this.live?.layer_topShow;
    if (!parent) return;
    const text = texts.get(textId);
    // Copied, because the bubble may arrive frames later and the caller is free to change its
    // point by then.
    const kept = offset && { x: offset.x, y: offset.y };
    VPoolManager.instance.get(HudPrefab.bubble, parent, (node) => {
      if (!node) return;
      // The unit may have died while the bubble was loading; the unused node then goes straight
      // back.
      if (!unit.isAlive) return VPoolManager.instance.put(node);
      // A node from the pool can still have the component from its last use, and a second one must
      // not be added.
      const bubble = node.getComponent(PopoShoutComp) ?? node.addComponent(PopoShoutComp);
      bubble.setdata(text, staySeconds, giveBack, kept);
      bubble.bind(unit);
    });
  }

  /**
   * The coordinates are taken out of the point at the call, so a unit that moves on during the
   * load doesn't drag its number along.
   */
  addDamage(text: string, { x, y }: Point, style: DamageHudEnum, givenSize?: number, randomX = true): void {
    if (BattleConst.BAN_SOLIDER_FLOATTIP) return;
    const { prefab, fontSize } = damageStyles[style] ?? UNKNOWN_STYLE;
    const group = this.GetFontRootNode(prefab);
    if (!group) return;
    VPoolManager.instance.get(prefab, group, (node) => {
      if (!node) return;
      const number = node.getComponent(DamageComp) ?? node.addComponent(DamageComp);
      // A given size of 0 counts as absent because of `||`: a crit without a size gets 88, with 30
      // it gets 30.
      const floating = { text, fontSize: givenSize || fontSize, worldPosition: { x, y }, style, randomX };
      number.setData(floating, () => VPoolManager.instance.put(node));
    });
  }

  // Effects

  addDie(at: Point, offset: Point, scale: number, recycleSeconds = EFFECT_SECONDS): void {
    const group = this.GetEffectRootNode(DEATH_PUFF);
    // The explicit angle 0 keeps the puff upright; the hit effects leave the angle out and get a
    // random one.
    const place = placing(at, offset, scale, 0);
    if (group) EffectManager.instance.loadAnimationPrefab(DEATH_PUFF, group, "animation", 1, place, recycleSeconds);
  }

  addHit(at: Point, assetPath: string, offset: Point, scale: number, recycleSeconds = EFFECT_SECONDS): void {
    const group = this.GetEffectRootNode(assetPath);
    if (group) EffectManager.instance.loadPrefab(assetPath, group, placing(at, offset, scale), recycleSeconds);
  }

  addHitAnimation(...values: Parameters<BattleHud["addHitAnimation"]>): void {
    // The parameters are taken from the `BattleHud` interface, so a change there shows up here as
    // a type error. The default time applies only when the last value is undefined.
    const [at, assetPath, clipName, speed, offset, scale, recycleSeconds = EFFECT_SECONDS] = values;
    const group = this.GetEffectRootNode(assetPath);
    const place = placing(at, offset, scale);
    if (group) EffectManager.instance.loadAnimationPrefab(assetPath, group, clipName, speed, place, recycleSeconds);
  }

  addHitSpine(...values: Parameters<BattleHud["addHitSpine"]>): void {
    const [at, assetPath, animationName, timeScale, loop, offset, scale, recycleSeconds = EFFECT_SECONDS] = values;
    const group = this.GetEffectRootNode(assetPath);
    const place = placing(at, offset, scale);
    if (group)
      EffectManager.instance.loadSpine(assetPath, group, animationName, timeScale, loop, place, recycleSeconds);
  }

  /** They go back to their pools when their time is over, as ever. */
  HideBattleEffects(): void {
    const { live } = this;
    if (!live) return;
    // The children of these layers are the groups made by `groupOf`, and the effects and numbers
    // are one level deeper. The groups stay active, so whatever is added to them later can still
    // be seen.
    for (const group of [...live.layer_hud_effect.children, ...live.layer_hud_font.children]) {
      for (const child of group.children) child.active = false;
    }
  }

  GetFontRootNode(prefabPath: string): Node | undefined {
    // Undefined when there are no layers; the callers then skip the drawing.
    return groupOf(this.live?.layer_hud_font, prefabPath);
  }
  GetEffectRootNode(assetPath: string): Node | undefined {
    return groupOf(this.live?.layer_hud_effect, assetPath);
  }

  private bars(prefab: string, doubled?: string): DecorationTable<HpBarComp> {
    return new DecorationTable({
      prefab,
      parent: () => this.live?.layer_hud_hp,
      component: () => HpBarComp,
      doubled,
      waitsForBody: true,
    });
  }
}

function attachBar(bar: HpBarComp, unit: BaseSolider, alwaysFollow: boolean): void {
  bar.setup(alwaysFollow);
  bar.bind(unit);
}

/** The point is read now: its owner moves on while the effect loads. Hits are turned any way. */
function placing(at: Point, offset: Point, scale: number, angle = cosmeticRandom.getRandomInt(0, 359)) {
  // With the point at x 100 and an offset of 5 the effect stands at 105, wherever its owner is
  // when it appears.
  const x = at.x + offset.x;
  const y = at.y + offset.y;
  return (node: Node | null): void => {
    if (!node) return;
    node.setPosition(x, y, 0);
    node.setScale(scale);
    // Position, scale and angle are all written, as a reused node may still have those of its last
    // effect.
    node.angle = angle;
  };
}

/**
 * Weak keys let the groups of a layer go when the layer itself is no longer referenced. A new
 * battle with new layers starts without groups.
 */
const groups = new WeakMap<Node, Map<string, Node>>();

/** All of one asset share a parent, so that they are drawn together. */
function groupOf(layer: Node | undefined, path: string): Node | undefined {
  // Without a layer the answer is undefined; with an empty path it is the layer itself, so the
  // node hangs there directly.
  if (!layer || !path) return layer;
  let byPath = groups.get(layer);
  if (!byPath) groups.set(layer, (byPath = new Map()));
  let group = byPath.get(path);
  if (!group) {
    // The first call for `effect/role_die` creates `root_effect/role_die`, and later calls on the
    // same layer return that node.
    byPath.set(path, (group = new Node(`root_${path}`)));
    layer.addChild(group);
  }
  return group;
}
