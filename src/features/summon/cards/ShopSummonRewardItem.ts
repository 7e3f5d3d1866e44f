/*
 * Draws one summoned item with its frame, icon and quality effect, and opens the matching details
 * on a tap. The owner calls updateView with the item, then playTween; the tap later uses the kind
 * and item id stored there.
 */
import { tween } from "../../../engine/tween/index.ts";
import { endQualityEffect, playQualityEffect, qualityEffectOf } from "../../../game/common/qualityEffect.ts";
import { Button, DataCache, Sprite, UIController, viewOf } from "../../../game/kit.ts";
import { ProxyPartnerDetails } from "../../skills/details/PartnerDetailsWindow.ts";
import { ProxySkillDetails } from "../../skills/details/SkillDetailsWindow.ts";
import { SummonCardType, type SummonKind, summonKinds } from "../summonKinds.ts";

const POP_SECONDS = 0.15;

export class ShopSummonRewardItem extends viewOf("ShopSummonRewardItem", {
  frameSprite: Sprite,
  iconSprite: Sprite,
  clickBtn: Button,
}) {}

/** One thing that was summoned. */
export class ShopSummonRewardItemController extends UIController<ShopSummonRewardItem> {
  static override readonly View = ShopSummonRewardItem;
  private kind: SummonKind = SummonCardType.Skill;
  private itemId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("clickBtn", () => this.openDetails());
    this.setPicture("iconSprite", null);
    // The effect is looked up from the node and ended with the cell, so it doesn't play on after
    // it.
    this.onDispose(() => endQualityEffect(qualityEffectOf(this.node)));
  }

  updateView(kind: SummonKind, itemId: number, quality: number): void {
    this.kind = kind;
    this.itemId = itemId;
    playQualityEffect(qualityEffectOf(this.node), quality);
    // The quality number is the end of the picture's path, so each quality needs its own frame
    // picture.
    this.setPicture("frameSprite", summonKinds[kind].framePath + quality);
    this.setPicture("iconSprite", DataCache.tables.TbGeneralItem.get(itemId)?.icon);
  }

  playTween(): void {
    // The cell starts at nothing; backOut carries it a little beyond full size before it settles
    // at 1.
    this.node.setScale(0, 0);
    tween(this.node)
      .to(POP_SECONDS, { scale: { x: 1, y: 1 } }, { easing: "backOut" })
      .start();
  }

  private openDetails(): void {
    const { TbGenralSkill, TbPartner } = DataCache.tables;
    if (this.kind === SummonCardType.Skill) {
      // The stored id is that of an item, not of a skill, so the skill is sought by its upgrade
      // item. If none matches, the tap does nothing.
      const skill = TbGenralSkill.getDataList().find(({ upgradeItem }) => upgradeItem === this.itemId);
      if (skill) ProxySkillDetails.Show(skill.id);
    } else {
      const partner = TbPartner.getDataList().find(({ upgradeItemId }) => upgradeItemId === this.itemId);
      if (partner) ProxyPartnerDetails.Show(partner.id);
    }
  }
}
