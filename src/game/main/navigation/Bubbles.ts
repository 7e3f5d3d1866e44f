/*
 * Keeps the small bubbles over the navigation bar's tabs up to date. `setUp` subscribes to
 * equipment and red dot events and then draws the present state once, since no event tells of what
 * was already there. A bubble shows only while its tab isn't selected. Nothing here listens for a
 * change of tab, so whoever changes it has to call `onEquipInfo` and `showFamily` again.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { Color } from "../../../engine/base/Color.ts";
import { stopAllByTarget } from "../../../engine/tween/index.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { EquipHelper } from "../../common/properties/EquipHelper.ts";
import { isDotLit } from "../../redDots/dots.ts";
import { mainModels } from "../mainModels.ts";
import type { NavigationView } from "./NavigationView.ts";
import "../../../framework/motion/quickTweens.ts";

/**
 * Pairs a view field with the dot that lights it. `as const` keeps the field names literal, so
 * that `view[bubble]` type-checks.
 */
const familyBubbles = [
  ["familyJoin", RedDef.Red_Family_First_Join],
  ["familyHelp", RedDef.Red_Family_Help],
] as const;

/** What waits behind a tab that isn't selected: a new piece in the box, the family's welcome gift, calls for help. */
export class Bubbles {
  constructor(private readonly bar: UIController<NavigationView>) {}

  setUp(): void {
    const { bar } = this;
    bar.hear(GameEvent.EquipOpenSuccess, () => this.popEquipment());
    bar.hear(GameEvent.EquipMeetCondition, () => this.onEquipInfo());
    bar.hear(GameEvent.EquipSellSuccess, () => this.onEquipInfo());
    bar.hear(GameEvent.EquipPutOnSuccess, () => this.onEquipInfo());
    bar.hear(GameEvent.OnRedDotNumUpdate, (_event, changed: string) => {
      if (familyBubbles.some(([, key]) => key === changed)) this.showFamily();
    });
    // Keeps the pop from running on after the bar is gone.
    bar.onDispose(() => stopAllByTarget(bar.view.equipOpen_Node));
    this.onEquipInfo();
    this.onFirstFamilyJoinInfo();
    this.showFamily();
  }

  onEquipInfo(): void {
    const { menuBtnItemBox, equipOpen, equipBg } = this.bar.view;
    const [piece] = mainModels.EquipmentModel.tempEquipList;
    // Only the first waiting piece counts. The bubble is hidden by opacity, so its node stays
    // active.
    equipOpen.opacity = piece && !menuBtnItemBox.isChecked ? 255 : 0;
    if (!piece) return this.bar.setPicture("equipSprite", null);
    const look = EquipHelper.getEquipConfig(piece.equipHandbookId ?? 0);
    if (!look) return;
    equipBg.color = Color.hex(ResHelper.getQualityData(look.quality).color);
    this.bar.setPicture("equipSprite", ResHelper.getItemPath(look.icon));
  }

  /**
   * Reads both dots afresh, so it can be called at any time and in any order.
   */
  showFamily(): void {
    const { view } = this.bar;
    for (const [bubble, key] of familyBubbles) {
      view[bubble].opacity = isDotLit(key) && !view.menuBtnItemFamily.isChecked ? 255 : 0;
    }
  }

  private popEquipment(): void {
    const { menuBtnItemBox, equipOpen_Node: bubble } = this.bar.view;
    // With the box tab selected the bubble is hidden, so there is nothing to pop.
    if (menuBtnItemBox.isChecked) return;
    this.onEquipInfo();
    // Pieces can come in quick succession. A tween still running would pull at the scale together
    // with the new one.
    stopAllByTarget(bubble);
    bubble.setScale(0.8);
    bubble.qtScale(1, 1.1, { easing: "elasticOut" }).start();
  }

  /**
   * Runs once, as the gift comes from the config tables. Without a gift the label and the picture
   * stay as the layout has them.
   */
  private onFirstFamilyJoinInfo(): void {
    const { TbGlobalParam, TbGeneralItem } = DataCache.tables;
    const gift = TbGlobalParam.get(0)?.familyFirstJoinReward[0];
    if (!gift) return;
    this.bar.setPicture("familyJoinItem", TbGeneralItem.get(gift.itemId)?.icon);
    this.bar.view.familyJoinLabel.string = String(gift.itemCount);
  }
}
