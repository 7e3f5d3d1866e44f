/*
 * Animates one drop from the box: onTween resets the node, lets it jump to the target, then raises
 * currencyItem from 10 to 20 and fades the whole item out. Each step starts the next on
 * completion. The chain ends in rest, which also runs at init and disposal and leaves the item
 * hidden at its origin.
 */
import type { Vec2 } from "../../engine/base/math.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { Label, Node, Sprite, UIController, viewOf } from "../../game/kit.ts";
import { maySpeedUp } from "./AutoOpening.ts";

const ARC = 100;

export class BoxDropItem extends viewOf("BoxDropItem", {
  dropSprite: Sprite,
  currencyItem: Node,
  itemNumLabel: Label,
}) {}

/** A coin or a bit of experience that hops out of the box, says its worth and fades. */
export class BoxDropItemController extends UIController<BoxDropItem> {
  static override readonly View = BoxDropItem;

  override OnInit(): void {
    super.OnInit();
    this.rest();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.rest();
  }

  onTween(count: string, { x, y }: Vec2): void {
    const { currencyItem, itemNumLabel } = this.view;
    // The privilege alone counts here, not its switch.
    const seconds = maySpeedUp() ? 0.3 : 0.5;
    // Has to come before the node is activated, since rest hides it. It also cuts off a run still
    // under way, so one item can be used again.
    this.rest();
    itemNumLabel.string = `+${count}`;
    this.node.active = true;
    const fade = (): void =>
      void tween(this.fading)
        .to(0.2, { opacity: 1 })
        .call(() => this.rest())
        .start();
    const onComplete = (): void => {
      currencyItem.active = true;
      currencyItem.setPosition(0, 10);
      currencyItem.qtPosition({ x: 0, y: 20, z: 0 }, seconds, { onComplete: fade }).start();
    };
    this.node.qtJumpPosition({ x, y, z: 0 }, ARC, 2, seconds, { onComplete }).start();
  }

  private get fading(): UIOpacity {
    return this.node.getComponent(UIOpacity)!;
  }

  private rest(): void {
    // Tweens stop first; one still running could overwrite the position and opacity that are reset
    // below.
    for (const target of [this.node, this.fading, this.view.currencyItem]) stopAllByTarget(target);
    this.node.active = this.view.currencyItem.active = false;
    this.node.setPosition(0, 0);
    this.fading.opacity = 255;
  }
}
