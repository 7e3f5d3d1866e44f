/*
 * Plays the hero's walk between two places of the world map and then closes the window. The model
 * holds both ends: `targetRound` has to be set before the walk starts, as it is read once there.
 * Registering the events schedules the walk, which moves the map to the start, sets the figure's
 * node on it and lets an animation carry the node to the end. The proxy joins view, controller and
 * prefab, and the controller closes the window through it.
 */
import type { Vec2 } from "../../../engine/base/math.ts";
import { Node } from "../../../engine/core/Node.ts";
import { UITransform } from "../../../engine/core/UITransform.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import { putHero } from "../../view/figure/putHero.ts";
import "./WorldMapModel.ts";

export class WorldMapView extends viewOf("WorldMapView", {
  ScrollView: Node,
  content: Node,
  Round1: Node,
  Round2: Node,
  Round3: Node,
  Round4: Node,
  Round5: Node,
  Round6: Node,
  Round7: Node,
  Round8: Node,
  Round9: Node,
  Round10: Node,
  SpineNode: Node,
}) {}

const WALK_SECONDS = 3;
const FIRST_STEP_SECONDS = 0.05;
const HERO_SCALE = 0.4;
/** The map has three positions: its middle shows for points from `bottom` to just below `top`. */
const MIDDLE = { bottom: -205, top: 253.5 };
const FARTHEST_SHIFT = 570;

const heightOf = (node: Node): number => node.getComponent(UITransform)?.height ?? 0;

/** The hero walks from the round that he has finished to the next, and the window closes itself. */
export class WorldMapController extends UIController<WorldMapView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.scheduleOnce(() => this.walk());
  }

  /** It doesn't wait for the figure: the battle goes on only when the window has closed. */
  private walk(): void {
    const { SpineNode } = this.view;
    const [from, to] = [models.WorldMapModel.getCurPos(), models.WorldMapModel.getTargetPos()];
    // With `targetRound` 1 the walk leads from entry 0 to entry 1. The path has 11 entries, so 10
    // is the highest round with both ends; beyond it the window closes at once.
    if (!from || !to) return ProxyWorldMap.Close();
    this.bringIntoView(from);
    SpineNode.setPosition(from.x, from.y);
    // A negative x scale mirrors the figure for a walk to the left, as from x 229.5 to -165.5 for
    // round 3.
    SpineNode.setScale(to.x < from.x ? -HERO_SCALE : HERO_SCALE, HERO_SCALE);
    putHero(this, SpineNode, AppearanceHelper.getPlayerFigureInfo(), {
      onReady: (figure) =>
        this.scheduleOnce(() => figure.playRoleAnimationByName(SoliderAnimType.Move, 1, true), FIRST_STEP_SECONDS),
    });
    this.animate(SpineNode)
      .to(WALK_SECONDS, { x: to.x, y: to.y })
      .call(() => {
        // The map stands still during the walk and jumps here if the end lies in another position.
        this.bringIntoView(to);
        ProxyWorldMap.Close();
      })
      .start();
  }

  private bringIntoView({ y }: Readonly<Vec2>): void {
    const { content, ScrollView } = this.view;
    // Half of the height that doesn't fit, but at most 570: a content of 2000 in a view of 1200
    // gives 400, one of 2600 gives 570 and not 700.
    const shift = Math.min((heightOf(content) - heightOf(ScrollView)) / 2, FARTHEST_SHIFT);
    if (y < MIDDLE.bottom) content.setPosition(0, shift);
    else content.setPosition(0, y < MIDDLE.top ? 0 : -shift);
  }
}

export class ProxyWorldMap extends proxyOf({
  view: WorldMapView,
  controller: WorldMapController,
  prefab: "uiprefab/WorldMapView",
}) {}
