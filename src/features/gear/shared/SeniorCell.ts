import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, DataCache, Node, ResHelper, Sprite, UIController } from "../../../game/kit.ts";
import { redMarksOf, type SeniorKind } from "./SeniorKind.ts";
import type { Piece } from "./StarRules.ts";

export const cellFields = {
  content: Node,
  qualityBorderSprite: Sprite,
  iconSprite: Sprite,
  select: Node,
  clickBtn: Button,
  lock: Node,
} as const;

/** The marks go by other names from kind to kind. One node may be both dots. */
export interface CellMarks {
  readonly worn: Node;
  readonly unlockDot: Node;
  readonly starDot: Node;
}

/** A piece in the list of a senior page. The page hears the taps and the changes, and draws its cells again. */
export abstract class SeniorCell<V extends BaseView & BoundFields<typeof cellFields>> extends UIController<V> {
  protected abstract get marks(): CellMarks;

  setData<Row extends Piece>(row: Row, kind: SeniorKind<Row>, isSelected: boolean): void {
    const { view, marks } = this;
    const stars = kind.stars();
    const fragment = kind.listsFragments ? DataCache.tables.TbGeneralItem.get(stars.costOf(row).itemId) : undefined;
    this.setPicture(view.qualityBorderSprite, ResHelper.getBorderPath((fragment ?? row).quality));
    this.setPicture(view.iconSprite, fragment?.icon ?? ResHelper.getItemPath(row.icon));
    view.select.active = isSelected;
    view.lock.active = !stars.isOwned(row.id);
    this.setGray(view.content, view.lock.active);
    marks.worn.active = kind.wornId() === row.id;
    const red = redMarksOf(kind, row);
    marks.unlockDot.active = red.unlock;
    marks.starDot.active = red.star || (marks.starDot === marks.unlockDot && red.unlock);
  }
}
