/*
 * Draws one look as a cell: its picture, border and marks. The kind of look passed in answers what
 * is unlocked, worn or marked, so one cell serves them all.
 */
import { Node, ResHelper, Sprite, UIController, viewOf } from "../../game/kit.ts";
import { isWorn, type Look, type LookKind } from "./lookKinds.ts";

export class AppearanceItem extends viewOf("AppearanceItem", {
  content: Node,
  qualityBorderSprite: Sprite,
  iconSprite: Sprite,
  equipped: Node,
  select: Node,
  lock: Node,
  redDot: Node,
}) {}

export class AppearanceItemController extends UIController<AppearanceItem> {
  static override readonly View = AppearanceItem;

  onInitView({ id, quality, picture }: Look, kind: LookKind, isSelected: boolean): void {
    const { view } = this;
    // Picks the function itself, which is then called without ResHelper as its this.
    const border = kind.hasSpecialBorder ? ResHelper.getSpecialBorderPath : ResHelper.getBorderPath;
    this.setPicture("qualityBorderSprite", border(quality));
    this.setPicture("iconSprite", picture);
    view.lock.active = !kind.isUnlocked(id);
    // Follows the lock set just above, so the order matters.
    this.setGray("content", view.lock.active);
    view.equipped.active = isWorn(kind, id);
    view.select.active = isSelected;
    // A kind without hasRedDot gives false, which also puts out a dot that was lit.
    view.redDot.active = kind.hasRedDot?.(id) ?? false;
  }
}
