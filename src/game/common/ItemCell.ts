/*
 * Shows an item's border, picture and amount, and answers taps on them. Subclasses pass a record
 * to `showRecord`; the item's config is looked up from that record whenever it is needed, so the
 * two can't drift apart. A tap goes to the owner's callback first and then, if wanted, to the
 * opener for the item's use or else to the details bubble. The glow loads on its own, and
 * `effNode` is set only once it has appeared.
 */
import { DataCache } from "../../config/DataCache.ts";
import { GeneralQuality } from "../../config/openEnums.ts";
import type { GeneralItem } from "../../config/records/items.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { Label } from "../../engine/text/Label.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProxyItemDataDetails } from "./ItemDataDetails.ts";
import type { ItemAmount } from "./itemAmounts.ts";
import { itemOpeners } from "./itemOpeners.ts";
import { PlayerHelper } from "./PlayerHelper.ts";

export type ItemTapped = ((record: ItemAmount) => void) | null | undefined;

/** A prefab may leave out what it doesn't want to show. */
export const itemCellFields = { borderSprite: Sprite, iconSprite: Sprite, countLabel: Label } as const;
type ItemCellView = BaseView & BoundFields<typeof itemCellFields>;

const GLOW = "effect/ui_eff_reward";
const GLOW_CLIP = "ui_eff_reward01_1";

/** An amount of an item. A tap tells the owner, and then opens what explains the item, where the owner wants that. */
export abstract class ItemCell<V extends ItemCellView = ItemCellView> extends UIController<V> {
  propData: ItemAmount | undefined;
  callBack: ItemTapped;
  bShowDetails = false;
  /** Marks a reward that can be claimed. */
  effNode: Node | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, "onClick");
  }

  override OnDispose(): void {
    super.OnDispose();
    this.removeEff();
  }

  protected showRecord(record: ItemAmount, callBack: ItemTapped, showDetails: boolean): void {
    this.propData = record;
    this.callBack = callBack;
    this.bShowDetails = showDetails;
    // A glow that has already appeared outlives the change of record, so an owner that reuses the
    // cell must say with `setGlow` whether the new item glows. Without one, `putEffect` is still
    // told that none is wanted.
    if (!this.effNode) this.removeEff();
    const { borderSprite, iconSprite, countLabel } = this.view;
    const item = this.item;
    // An unknown item is logged, not thrown: the cell takes the default border, hides the picture
    // and still shows the amount.
    if (!item) vemo.log.logView(`道具表无法找到该数据${record.itemId}`);
    const border = item ? ResHelper.getBorderPath(item.quality) : ResHelper.getDefaultBorderPath();
    if (borderSprite) LocalizationManager.instance.setSpriteFrame(borderSprite, border);
    if (iconSprite) {
      // Hidden, since the picture of the cell's last item may still be on its way.
      iconSprite.node.active = item !== undefined;
      if (item) LocalizationManager.instance.setSpriteFrame(iconSprite, item.icon);
    }
    if (countLabel) countLabel.string = PlayerHelper.getNumFormat(record.itemCount);
  }

  onClick(): void {
    vemo.log.logView("点击了道具");
    if (!this.propData) return;
    // The callback runs before the details, which read `propData` again, so a record it replaces
    // is the one explained.
    this.callBack?.(this.propData);
    if (this.bShowDetails) this.showItemDataDetails();
  }

  showItemDataDetails(): void {
    this.openDetails();
  }

  /** The offset counts for items without any use. */
  protected openDetails(offset?: Vec2): void {
    const { propData: record, item } = this;
    if (!record || !item) return;
    const { useLogic } = item;
    const open = useLogic && itemOpeners[useLogic.logic];
    // An item whose use has an opener goes there, with its parameter turned into a number. A use
    // without an opener falls through to the bubble.
    if (open) return open(Number(useLogic.param), item);
    // Read before the window is opened, so the bubble points at where the cell was when tapped.
    const place = this.node.worldPosition;
    // The caller's offset is passed on only for an item without `useLogic`; otherwise the bubble
    // falls back on its usual one.
    ProxyItemDataDetails.Open((details) => details.onSetData(record, place, useLogic ? undefined : offset));
  }

  setGlow(glows: boolean | undefined): void {
    if (glows) this.addEff();
    else this.removeEff();
  }

  /** It glows if its item is of red quality or better. */
  glowIfPrecious(): void {
    // Also takes the glow away when the quality is lower. A missing item counts as quality 0.
    this.setGlow((this.item?.quality ?? 0) >= GeneralQuality.RED);
  }

  addEff(): void {
    if (!this.propData) return;
    // A glow that is already there starts its clip again, so no second effect is loaded. Until
    // `onShown` has run, a repeated call asks for the effect anew.
    if (this.effNode) {
      const skeleton = this.effNode.getComponentInChildren(Skeleton);
      if (skeleton?.skeletonData) skeleton.playAnimation(0, GLOW_CLIP, true);
      return;
    }
    const onShown = (node: Node): void => {
      this.effNode = node;
    };
    this.putEffect(this.node, GLOW, { clip: GLOW_CLIP, onShown });
  }

  removeEff(): void {
    this.putEffect(this.node, null);
    this.effNode = undefined;
  }

  /**
   * Undefined both without a record and for an id the table lacks, so every user has to handle its
   * absence.
   */
  protected get item(): GeneralItem | undefined {
    return this.propData && DataCache.tables.TbGeneralItem.get(this.propData.itemId);
  }
}
