/*
 * Shows one class with its texts, picture and skills, next to the player's level and experience.
 * The two halves are filled separately: the opener passes a class id to onInitView for the first,
 * while registering fills the second. The level half is redrawn whenever the backpack or the level
 * changes, as the experience is counted like an item.
 */
import { GenderType } from "../../../config/openEnums.ts";
import {
  DataCache,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PlayerHelper,
  ProgressBar,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  UITweenType,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { classSkillFields, rolePicture, showClassSkill, showPassives } from "../classParts.ts";
import { shareOf } from "../titles/titleProgress.ts";

export class FactionInfoView extends viewOf("FactionInfoView", {
  blockBg: Node,
  factionLabel: Label,
  weaponLabel: Label,
  orientLabel: Label,
  factionDescLabel: Label,
  showRole: Sprite,
  lvPb: ProgressBar,
  lvLabel: Label,
  expLabel: Label,
  ...classSkillFields,
  passiveList: VirtualList,
}) {}

/** All about one class, with its skills as they would be at the player's level. */
export class FactionInfoController extends UIController<FactionInfoView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.hear(GameEvent.BackpackDataUpdate, this.showLevel);
    this.hear(GameEvent.PlayerLvUpdate, this.showLevel);
    this.showLevel();
  }

  onInitView(factionId: number, gender = GenderType.NONE): void {
    const { view } = this;
    const faction = DataCache.tables.TbFaction.get(factionId);
    // An unknown id leaves the class half as the prefab has it; the level half doesn't depend on
    // it.
    if (!faction) return;
    view.factionLabel.string = texts.get(faction.nameId);
    view.orientLabel.string = texts.get(faction.orientId);
    view.weaponLabel.string = texts.get(faction.weaponId);
    view.factionDescLabel.string = texts.get(faction.descId);
    this.setPicture("showRole", rolePicture(faction, gender));
    showClassSkill(this, faction);
    showPassives(this, view.passiveList, faction);
  }

  private showLevel(): void {
    const { view } = this;
    const { playerLevel } = models.LoginModel;
    const { EXP } = GeneralItemId;
    // The row of the next level holds the experience needed to reach it: at level 9, row 10 is
    // read. No such row means that the top level is reached, so the label shows a fixed text
    // instead of an amount, and the bar is worked out with a need of 0.
    const next = DataCache.tables.TbGrade.get(playerLevel + 1);
    view.lvLabel.string = `${playerLevel}`;
    view.lvPb.progress = shareOf(PlayerHelper.countOf(EXP), Number(next?.needExp ?? 0));
    view.expLabel.string = next
      ? `${PlayerHelper.getBackItemByIdAndFormat(EXP)}/${PlayerHelper.getNumFormat(next.needExp)}`
      : say("满级");
  }
}

export class ProxyFactionInfo extends proxyOf({
  view: FactionInfoView,
  controller: FactionInfoController,
  prefab: "uiprefab/FactionInfoView",
  tween: UITweenType.scale,
}) {}
