/*
 * Provides two concrete item cells, which leave showing and tapping to ItemCell and differ in
 * whether a tap explains the item by default. The first can also play an effect that suits the
 * item's quality, after a delay. A new record or disposal ends that effect, whether it is waiting
 * or running.
 */
import type { Vec2 } from "../../engine/base/math.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { ItemCell, type ItemTapped, itemCellFields } from "./ItemCell.ts";
import type { ItemAmount } from "./itemAmounts.ts";
import { endQualityEffect, playQualityEffect, qualityEffectOf } from "./qualityEffect.ts";

const EFFECT_DELAY = 0.5;

export class PropItem extends viewOf("PropItem", itemCellFields) {}
export class PropItem2 extends viewOf("PropItem2", itemCellFields) {}

/** The cell that can celebrate its item. A tap opens no details unless the owner says so. */
export class PropItemController extends ItemCell<PropItem> {
  static override readonly View = PropItem;
  _effect: Skeleton | null = null;

  override Setup(): void {
    // Found before the base's setup, so that `_effect` is filled by the time anything there runs.
    this._effect = qualityEffectOf(this.node);
    super.Setup();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.endEffect();
  }

  onSetData(record: ItemAmount, callBack?: ItemTapped, showDetails = false): void {
    // Comes before the new record, since a waiting effect reads the item only when it plays and
    // would celebrate the new one unasked.
    this.endEffect();
    this.showRecord(record, callBack, showDetails);
  }

  /**
   * Adds an offset for callers that want the bubble elsewhere; a tap passes none.
   */
  override showItemDataDetails(offset?: Vec2): void {
    this.openDetails(offset);
  }

  /** The quality's effect, in a moment. */
  showEffect(): void {
    this.scheduleOnce(this.playEffect, EFFECT_DELAY);
  }

  removeTracks(): void {
    endQualityEffect(this._effect);
  }

  hideCount(): void {
    this.view.countLabel.node.active = false;
  }
  showCount(): void {
    this.view.countLabel.node.active = true;
  }

  /**
   * A field, not a method, because `unschedule` must get the very function that was scheduled.
   * Without a known item the quality is -1.
   */
  private readonly playEffect = (): void => playQualityEffect(this._effect, this.item?.quality ?? -1);

  private endEffect(): void {
    this.unschedule(this.playEffect);
    this.removeTracks();
  }
}

/** The plain cell, whose item explains itself at a tap unless the owner says otherwise. */
export class PropItem2Controller extends ItemCell<PropItem2> {
  static override readonly View = PropItem2;
  onSetData(record: ItemAmount, callBack?: ItemTapped, showDetails = true): void {
    this.showRecord(record, callBack, showDetails);
  }
}

registerComponents(PropItemController, PropItem2Controller);
