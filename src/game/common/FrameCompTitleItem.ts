/*
 * Grows a light behind a heading and then keeps it turning while the heading is shown. Showing
 * starts the motion, hiding and disposal stop it, and each start stops the last one first, so
 * repeated shows don't pile up tweens. The heading's picture is set separately, through
 * `iconName`.
 */
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";

const GROW_SECONDS = 0.4;
const TURN_SECONDS = 3;

export class FrameCompTitleItem extends viewOf("FrameCompTitleItem", {
  frame_reward_light: Node,
  frame_reward_redBg: Node,
  frame_reward_titleBg: Node,
  titleSprite: Sprite,
}) {}

/** The heading of a panel of rewards, before a light that turns. Prefabs hold it, and it starts by itself. */
export class FrameCompTitleItemController extends UIController<FrameCompTitleItem> {
  static override readonly View = FrameCompTitleItem;
  set iconName(name: string) {
    LocalizationManager.instance.setSpriteFrame(this.view.titleSprite, ResHelper.getNoviceGiftIconPath(name));
  }

  override OnStartShow(): void {
    // The tween methods read the light from the view, so the view has to be set up before they
    // run.
    if (!this.view) this.Setup();
    this.PlayFrameTween();
  }
  override OnStartHide(): void {
    this.CloseFrameTween();
  }
  override OnDispose(): void {
    super.OnDispose();
    this.CloseFrameTween();
  }

  PlayFrameTween(): void {
    this.CloseFrameTween();
    const light = this.view.frame_reward_light;
    // A relative turn, so each round goes on from the angle reached: 360 degrees in 3 seconds, or
    // 120 a second. It is a tween of its own on the same light, which is why one stop by target
    // ends both growing and turning.
    const turn = (): void => void tween(light).by(TURN_SECONDS, { angle: -360 }).repeatForever().start();
    tween(light)
      .to(GROW_SECONDS, { scale: { x: 1, y: 1, z: 1 } })
      .call(turn)
      .start();
  }
  CloseFrameTween(): void {
    stopAllByTarget(this.view.frame_reward_light);
  }
}

registerComponents(FrameCompTitleItemController);
