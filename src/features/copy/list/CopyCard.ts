/*
 * Holds what the cards of the copy list have in common: the slide into place, the picture and
 * emblem, the rules dialog and the lock. `SlidingCard` does the movement for the placeholder and
 * for the full cards alike. `CopyCard` adds the content, which `initData` fills from a row of the
 * copy types, and leaves it to its subclasses what a tap does. A row has to be set before a card
 * is tapped, since both the tap and the rules read it.
 */
import type { CopyType } from "../../../config/records/copies.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import {
  Button,
  FunctionManager,
  Label,
  Node,
  ProxyTips,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";

const frameFields = { Frame: Node, Frame_UIOpacity: UIOpacity, bannerSprite: Sprite } as const;
export const cardFields = {
  ...frameFields,
  borderSprite: Sprite,
  iconSprite: Sprite,
  nameLabel: Label,
  tipsBtn: Button,
  lock: Node,
  unLockLabel: Label,
} as const;

/**
 * The x at which a card starts, to the left of its resting place at 0.
 */
const SLIDE_FROM = -600;

/**
 * The dialog is for reading only, so confirming it does nothing further.
 */
export const showRules = ({ desc }: CopyType): void =>
  ProxyTips.Open((dialog) => dialog.onSetData({ contentText: texts.get(desc), sureCallBack: () => {} }));

/** The emblem of a copy type in its border. */
export function showTag(
  owner: { view: { borderSprite: Sprite; iconSprite: Sprite }; setPicture(sprite: Sprite, path: string): void },
  row: CopyType,
): void {
  owner.setPicture(owner.view.borderSprite, ResHelper.getCopyAtlasIconPath(row.tagBorder));
  owner.setPicture(owner.view.iconSprite, ResHelper.getItemPath(row.tagIcon));
}

class SlidingCard<V extends BaseView & BoundFields<typeof frameFields>> extends UIController<V> {
  /**
   * Sets the start values before animating, so a card can be played again from any state. With the
   * default it moves from x -600 to 0 and fades from 0 to 255 in the same 0.2 seconds.
   */
  playTween(seconds = 0.2): void {
    const { Frame, Frame_UIOpacity } = this.view;
    Frame.setPosition(SLIDE_FROM, 0);
    Frame_UIOpacity.opacity = 0;
    this.animate(Frame).to(seconds, { x: 0 }).start();
    this.animate(Frame_UIOpacity).to(seconds, { opacity: 255 }).start();
  }
}

export class CopyItemExpect extends viewOf("CopyItemExpect", frameFields) {}

/** Announces further copies. */
export class CopyItemExpectController extends SlidingCard<CopyItemExpect> {
  static override readonly View = CopyItemExpect;
}

/** What the cards of all copy types share: the picture, the head with its rules, and the lock. */
export abstract class CopyCard<V extends BaseView & BoundFields<typeof cardFields>> extends SlidingCard<V> {
  /**
   * Unset until `initData` has run, despite the `!`.
   */
  protected row!: CopyType;

  protected abstract onTap(): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => this.onTap());
    this.tap(this.view.tipsBtn, () => showRules(this.row));
  }

  /**
   * Drops the references to the three pictures, so that a disposed card does not hold on to them.
   */
  override OnDispose(): void {
    super.OnDispose();
    const { bannerSprite, borderSprite, iconSprite } = this.view;
    bannerSprite.spriteFrame = borderSprite.spriteFrame = iconSprite.spriteFrame = null;
  }

  /**
   * The row is stored first because `isUnlocked` reads it. The condition for opening is looked up
   * only for a locked card.
   */
  initData(row: CopyType): void {
    this.row = row;
    const { nameLabel, bannerSprite, lock, unLockLabel } = this.view;
    nameLabel.string = texts.get(row.name);
    this.setPicture(bannerSprite, ResHelper.getCopyIconPath(row.banner));
    showTag(this, row);
    lock.active = !this.isUnlocked();
    if (lock.active) unLockLabel.string = FunctionManager.instance.getFunctionOpenConditionDesc(row.functionOpenId);
  }

  /**
   * A subclass can override this where the function's id alone does not decide, and `initData`
   * then follows its answer.
   */
  protected isUnlocked(): boolean {
    return FunctionManager.instance.checkFunctionOpen(this.row.functionOpenId);
  }
}
