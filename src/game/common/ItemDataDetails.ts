/*
 * Fills an explaining bubble and places it beside a point on the screen. Items come in through
 * `onSetData` and bare texts through `onSkillTipData`, and both end in `place`, which hides the
 * bubble, waits for its layout, then positions and reveals it. The two windows share fields and
 * base, and differ in the side they prefer, their usual offset and the settings of their proxies.
 */
import { DataCache } from "../../config/DataCache.ts";
import type { GeneralItem } from "../../config/records/items.ts";
import { Color } from "../../engine/base/Color.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Node } from "../../engine/core/Node.ts";
import { view as screen } from "../../engine/core/view.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { Label } from "../../engine/text/Label.ts";
import { tween } from "../../engine/tween/index.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { type BaseView, type BoundFields, viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import type { ItemAmount } from "./itemAmounts.ts";

const fields = {
  blockBg: Button,
  content: Node,
  content_UIOpacity: UIOpacity,
  topArrow: Node,
  titleLayout: Node,
  titleGround: Sprite,
  iconSprite: Sprite,
  titleLabel: Label,
  contentLabel: Label,
  bottomArrow: Node,
} as const;

export class ItemDataDetailsView extends viewOf("ItemDataDetailsView", fields) {}
export class ItemDataDetails2View extends viewOf("ItemDataDetails2View", fields) {}

/** The bubble's own layout needs a moment before it may be seen. */
const APPEAR_SECONDS = 0.06;
const GROW_SECONDS = 0.14;
const BOTTOM_ARROW_Y = -6;

/** Explains the thing that was tapped, in a bubble whose arrow points at it. A tap anywhere closes it. */
abstract class DetailsBubble<V extends BaseView & BoundFields<typeof fields>> extends UIController<V> {
  /** 1: above what was tapped, unless the bubble would leave the screen there; -1: below it. */
  protected abstract readonly direction: 1 | -1;
  protected abstract readonly usualOffset: Vec2;

  /**
   * Left to the subclasses because each closes through its own proxy, which the base doesn't know.
   */
  abstract onBlockBgHandler(): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.blockBg, "onBlockBgHandler");
  }

  override OnDispose(): void {
    super.OnDispose();
    // A reveal still waiting would otherwise work on a bubble that is gone.
    this.unscheduleAllCallbacks();
  }

  /** A text without an item, such as what a skill does. */
  onSkillTipData(text: string, worldPosition: Vec2, offset?: Vec2): void {
    this.view.contentLabel.string = text;
    this.view.titleLayout.active = false;
    this.place(worldPosition, offset);
  }

  protected showItem(item: GeneralItem | undefined, worldPosition: Vec2, offset?: Vec2): void {
    // For an unknown item nothing is filled or placed.
    if (!item) return;
    const { iconSprite, titleLabel, contentLabel, titleLayout, titleGround } = this.view;
    const texts = LocalizationManager.instance;
    // Needed after `onSkillTipData`, which hides the title.
    titleLayout.active = true;
    titleGround.color = Color.hex(ResHelper.getQualityData(item.quality).color);
    texts.setSpriteFrame(iconSprite, item.icon);
    titleLabel.string = texts.get(item.nameId);
    contentLabel.string = texts.get(item.descId);
    this.place(worldPosition, offset);
  }

  private place(point: Vec2, offset = this.usualOffset): void {
    const { content, content_UIOpacity: opacity, topArrow, bottomArrow } = this.view;
    opacity.opacity = 0;
    // The transform is kept rather than its height: the new text may change the height, which is
    // read only in the scheduled step.
    const frame = content.transform!;
    const half = frame.width / 2;
    // Keeps the bubble within the screen's width. With a screen of 750 and a bubble of 400, x
    // stays between 200 and 550: a point at 100 with an offset of -50 gives 50, raised to 200, and
    // the arrow moves to -100 to stay under the point. A bubble wider than the screen gets half
    // its width as x.
    const x = Math.max(half, Math.min(screen.designSize.width - half, point.x + offset.x));
    bottomArrow.setPosition(point.x - x, BOTTOM_ARROW_Y);
    topArrow.x = point.x - x;
    // Only the latest call may reveal the bubble; an earlier one still waiting would put it at the
    // old point.
    this.unscheduleAllCallbacks();
    this.scheduleOnce(() => {
      // Both values are the bubble's lower edge. With a point at 1000, an offset of 65 and a
      // height of 200, they are 1065 and 735.
      const [above, below] = [point.y + offset.y, point.y - offset.y - frame.height];
      // On a screen 1200 high, that upper place would reach 1265, so the bubble goes below. With
      // direction -1 it goes above only if it fits there and the lower place would fall under 0.
      // When neither side fits, below wins.
      const isAbove = above + frame.height <= screen.designSize.height && (this.direction > 0 || below < 0);
      const edge = isAbove ? above : below;
      // Turns the lower edge into the position of the anchor: an edge of 735, a height of 200 and
      // an anchor of 0.5 give 835.
      content.worldPosition = { x, y: edge + frame.height * frame.anchorY };
      opacity.opacity = 255;
      content.setScale(0.7, 0.7);
      tween(content)
        .to(GROW_SECONDS, { scale: { x: 1, y: 1 } }, { easing: "backOut" })
        .start();
      // The arrow shows on the side that faces the tapped thing, so a bubble below it has its
      // arrow on top.
      topArrow.active = !isAbove;
      bottomArrow.active = isAbove;
    }, APPEAR_SECONDS);
  }
}

export class ItemDataDetailsController extends DetailsBubble<ItemDataDetailsView> {
  protected readonly direction = 1;
  protected readonly usualOffset = { x: -50, y: 65 };

  onSetData({ itemId }: ItemAmount, worldPosition: Vec2, offset?: Vec2): void {
    this.showItem(DataCache.tables.TbGeneralItem.get(itemId), worldPosition, offset);
  }
  onBlockBgHandler(): void {
    ProxyItemDataDetails.Close();
  }
}

export class ItemDataDetails2Controller extends DetailsBubble<ItemDataDetails2View> {
  protected readonly direction = -1;
  protected readonly usualOffset = { x: 0, y: 35 };

  onSetData(item: GeneralItem, worldPosition: Vec2, offset?: Vec2): void {
    this.showItem(item, worldPosition, offset);
  }
  onBlockBgHandler(): void {
    ProxyItemDataDetails2.Close();
  }
}

/**
 * Has to stand after the view and controller, which are read as the module loads. The controllers
 * name their proxies only inside a tap handler, so the circle does no harm.
 */
export class ProxyItemDataDetails extends proxyOf({
  view: ItemDataDetailsView,
  controller: ItemDataDetailsController,
  prefab: "uiprefab/ItemDataDetailsView",
  layer: LayerType.PopUp,
}) {}

export class ProxyItemDataDetails2 extends proxyOf({
  view: ItemDataDetails2View,
  controller: ItemDataDetails2Controller,
  prefab: "uiprefab/ItemDataDetails2View",
  close: "destroyRelease",
}) {}
