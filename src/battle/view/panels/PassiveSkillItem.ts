/*
 * Draws a passive skill's icon and border from its table row and decides what a tap does.
 * `onSetData` stores the skill, its level and the tap's action, which the handler registered once
 * then calls. The details window reads the stored id and level, so `onSetData` has to come before
 * it.
 */
import { DataCache } from "../../../config/DataCache.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { ProxyItemDataDetails } from "../../../game/common/ItemDataDetails.ts";

export class PassiveSkillItem extends viewOf("PassiveSkillItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  /** The owner's to write. */
  countLabel: Label,
}) {}

/** A passive skill in the border of its quality. A tap calls its owner, or explains the skill. */
export class PassiveSkillItemController extends UIController<PassiveSkillItem> {
  static override readonly View = PassiveSkillItem;

  private skillId = 0;
  private level = 1;
  private onTap: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => {
      vemo.log.logView("点击了技能");
      this.onTap?.();
    });
  }

  /**
   * The callback gets back the very object that was passed in, with its full type, though just the
   * `id` is needed here.
   */
  onSetData<Skill extends { readonly id: number }>(
    skill: Skill,
    callback?: ((skill: Skill) => void) | null,
    showDetails = false,
    level = 1,
  ): void {
    this.skillId = skill.id;
    this.level = level;
    // A callback wins over `showDetails`. With neither, a tap is logged and does nothing more.
    this.onTap = callback ? () => callback(skill) : showDetails ? () => this.showItemDataDetails() : undefined;
    const row = DataCache.tables.TbPassiveSkill.get(skill.id);
    this.setPicture("borderSprite", row && ResHelper.getBorderPath(row.quality));
    this.setPicture("iconSprite", row && ResHelper.getItemPath(row.icon));
  }

  /**
   * The owner may call this too, for instance from its own callback, which replaces the default
   * explanation. The text is made before the window opens, from the level last set.
   */
  showItemDataDetails(offset?: Vec2): void {
    const text = texts.getPassiveSkillDesc(this.skillId, this.level);
    const { worldPosition } = this.node;
    ProxyItemDataDetails.Open((details) => details.onSkillTipData(text, worldPosition, offset));
  }
}
