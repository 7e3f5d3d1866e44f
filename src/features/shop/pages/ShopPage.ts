import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Node, Sprite, showCurrencies, UIController } from "../../../game/kit.ts";

export const BANNER = "uiatlas/atlas_shop_ad/banner5";

export const pageFields = { topNode: Node, banner: Sprite, propNode: Node } as const;

/** A page with the banner, and the counters of the currencies that it takes. */
export abstract class ShopPage<V extends BaseView & BoundFields<typeof pageFields>> extends UIController<V> {
  protected abstract readonly currencies: readonly number[];

  override OnInit(): void {
    super.OnInit();
    showCurrencies(this, this.view.propNode, this.currencies);
  }

  /** Its tab has been chosen, for the first time or again. */
  UpdateView(): void {
    if (!this.view.banner.spriteFrame) this.setPicture(this.view.banner, BANNER);
  }

  override OnDispose(): void {
    super.OnDispose();
    this.view.banner.spriteFrame = null;
  }
}

/** The items two by two; the last may stand alone. */
export const inPairs = <T>(items: readonly T[]): (readonly [T, T | undefined])[] =>
  items.flatMap((item, index) => (index % 2 === 0 ? [[item, items[index + 1]] as const] : []));

/** The two halves of a row, by the numbers in the names of their fields. */
export const HALVES = [1, 2] as const;
export type Half = (typeof HALVES)[number];
