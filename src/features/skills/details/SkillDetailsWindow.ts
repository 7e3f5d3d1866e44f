/*
 * Shows one skill card with its description, cooldown and bonus, either with buttons or only to be
 * read. Both ways of opening end in updateView, which settles the card and the mode and then
 * refreshes. OpenFor passes the card through the small model declared here, while Show hands it
 * over directly.
 */
import { Logger } from "../../../framework/log/Logger.ts";
import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  Label,
  LayerType,
  models,
  NumberHelper,
  proxyOf,
  RichText,
  registerModel,
  texts,
  UITweenType,
  viewOf,
} from "../../../game/kit.ts";
import { levelText } from "../collection/faces.ts";
import type { SkillItemData } from "../SkillModel.ts";
import { DetailsController, detailsFields } from "./DetailsController.ts";

const SKILL = 900002915;

export class SkillDetailsModel extends BaseModel {
  /** The card that the pop-up shows when its opener names none. */
  cfgId = 0;
}
registerModel(SkillDetailsModel);

/**
 * Adds the model to the type of models, so that models.SkillDetailsModel compiles.
 */
declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    SkillDetailsModel: SkillDetailsModel;
  }
}

export class SkillDetailsView extends viewOf("SkillDetailsView", {
  ...detailsFields,
  descLabel: RichText,
  cdLabel: Label,
}) {}

/** A skill card in full. */
export class SkillDetailsController extends DetailsController<SkillDetailsView, SkillItemData> {
  protected readonly model = models.SkillModel;
  isShowBtn = false;
  private cfgId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The flag is false until updateView has run, so an early event can't reach refresh, which
    // would find no item and close the window.
    this.hear(GameEvent.BackpackDataUpdate, () => this.isShowBtn && this.refresh());
  }

  updateView(showBtn = true, cfgId = 0): void {
    this.isShowBtn = showBtn;
    // 0 stands for "none named" and falls back to the model's id.
    this.cfgId = cfgId || models.SkillDetailsModel.cfgId;
    this.refresh();
  }

  protected get item(): SkillItemData | undefined {
    return this.model.byCfgId(this.cfgId);
  }

  protected leadsToSummon(): boolean {
    return FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.SUMMON_SKILL);
  }

  protected refresh(): void {
    const { item, view } = this;
    if (!item) {
      Logger.logView(`技能详情-找不到itemData, cfg: ${this.cfgId}`);
      return this.Close();
    }
    this.showHead(item);
    this.showButtons(item, this.isShowBtn);
    view.levelLabel.string = levelText(item);
    // A card without an addition leaves the bonus label untouched.
    if (item.addition !== undefined) this.showBonus(item.addition, texts.get(SKILL));
    const skill = item.cfg.skillEffectId_ref;
    if (!skill) return;
    // The value is a fraction: 0.25 is formatted as 25 and replaces each %s in the text.
    view.descLabel.string = texts.get(skill.descId).replaceAll("%s", NumberHelper.toFixed(100 * item.effectValue));
    // Thousandths become units: 2500 reads 2.5.
    view.cdLabel.string = String(Number(skill.playCdTime) / 1000);
  }
}

export class ProxySkillDetails extends proxyOf({
  view: SkillDetailsView,
  controller: SkillDetailsController,
  prefab: "uiprefab/skillDetails/SkillDetailsView",
  layer: LayerType.PopUp,
  tween: UITweenType.animation,
}) {
  /** With its buttons. */
  static OpenFor(cfgId: number): void {
    // Set before opening, because updateView without arguments reads it.
    models.SkillDetailsModel.cfgId = cfgId;
    ProxySkillDetails.Open((window) => window.updateView());
  }

  /** Only to be read. */
  static Show(cfgId: number): void {
    ProxySkillDetails.Open((window) => window.updateView(false, cfgId));
  }
}
