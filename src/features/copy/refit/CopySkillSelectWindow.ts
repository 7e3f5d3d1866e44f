/*
 * Offers the player a choice of schemes between two waves of the refit and lets the fight go on
 * afterwards. `offerRefit` draws the schemes and either skips, picks by itself or opens the window
 * with a card for each. Every path ends in `CopySelectPassiveSkill`, raised by the model for a
 * pick and by `goOnWithout` for none. Closing the window does not raise it, so whoever closes it
 * has to do both.
 */
import type { CopyRefitFactory } from "../../../config/records/copies.ts";
import {
  Button,
  Color,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { passiveOf } from "./CopyBattleModel.ts";

/**
 * The passive id 0 stands for no pick.
 */
const goOnWithout = (): void => vemo.message.dispatchEvent(GameEvent.CopySelectPassiveSkill, 0);

/** Between two waves of the refit. The map waits until `CopySelectPassiveSkill` is raised. */
export function offerRefit(): void {
  // With nothing left to draw the event is raised at once, as the map would otherwise wait for a
  // window that never opens. The automatic choice takes the scheme of the highest quality, which
  // exists because the list is not empty at that point.
  const model = models.CopyBattleModel;
  const schemes = model.getRandomCopyRefitFactory();
  if (schemes.length === 0) goOnWithout();
  else if (!models.CopyModel.isRefitFactoryAutoCollect) ProxyCopySkillSelect.Open((window) => window.initData(schemes));
  else model.changeData_pushRefitId(model.getHighestQualitySkill(schemes)!.id);
}

export class CopySkillSelectItem extends viewOf("CopySkillSelectItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  desLabel: Label,
  clickBtn: Button,
}) {}

export class CopySkillSelectItemController extends UIController<CopySkillSelectItem> {
  static override readonly View = CopySkillSelectItem;

  /**
   * The pick to be reported on a tap; 0 until `initData` has run.
   */
  private schemeId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Recording the pick also raises the event that the map waits for, so nothing more than
    // closing is left to do.
    this.tap("clickBtn", () => {
      models.CopyBattleModel.changeData_pushRefitId(this.schemeId);
      ProxyCopySkillSelect.Close();
    });
  }

  initData(scheme: CopyRefitFactory): void {
    // Stored before the passive skill is looked up, so a scheme without one can still be picked,
    // though its card is not filled in.
    this.schemeId = scheme.id;
    const passive = passiveOf(scheme);
    if (!passive) return;
    const { color, border } = ResHelper.getQualityData(passive.quality);
    this.view.desLabel.string = texts.getPassiveSkillDesc(passive.id, 1);
    this.view.desLabel.color = Color.hex(color);
    this.setPicture("borderSprite", border);
    this.setPicture("iconSprite", ResHelper.getItemPath(passive.icon));
  }
}

export class CopySkillSelectView extends viewOf("CopySkillSelectView", {
  BtnMask: Button,
  itemContent: Node,
  enterBtn: Button,
}) {}

/** Only a pick or the skip closes it. */
export class CopySkillSelectController extends UIController<CopySkillSelectView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The skip: the event with 0 releases the map, and no scheme is recorded.
    this.tap("enterBtn", () => {
      goOnWithout();
      this.Close();
    });
  }

  initData(schemes: readonly CopyRefitFactory[]): void {
    this.fillChildren("itemContent", schemes, CopySkillSelectItemController, (card, scheme) => card.initData(scheme));
  }
}

export class ProxyCopySkillSelect extends proxyOf({
  view: CopySkillSelectView,
  controller: CopySkillSelectController,
  prefab: "uiprefab/CopySkillSelectView",
  isOutcome: true,
}) {}
