/*
 * Draws the general artifact's tab, where it is fed, put on and taken off. onInitView reads
 * everything anew from ArtifactModel and the upgrade table, once on opening and again on each
 * ArtifactChange. The step getter gives the base page the level, what is paid of it and its cost,
 * and pay sends the request. The answer comes back by way of the model, which stores the element
 * and announces it, and that event redraws the tab.
 */
import type { ArtifactUpGrade } from "../../../config/records/artifacts.ts";
import { putArtifact } from "../../../game/common/gear/putArtifact.ts";
import { EquipHelper } from "../../../game/common/properties/EquipHelper.ts";
import { DataCache, GameEvent, models, Node, RedDef, ResHelper, RichText, texts, viewOf } from "../../../game/kit.ts";
import { type Level, levelFields, levelLines, profileFields, showLevels } from "../shared/levelBlock.ts";
import { UpgradePage, type UpgradeStep, upgradeFields } from "../shared/UpgradePage.ts";
import { MAX_LEVEL, propertyName } from "../shared/wording.ts";
import { bob } from "./artifactStage.ts";

const AT_LEVEL = 900001207;
const LEVEL = 900001208;
const RAISES = 900001215;
const WORN_FROM = 900001216;

export class ArtifactUpgrade extends viewOf("ArtifactUpgrade", {
  ...upgradeFields,
  ...profileFields,
  ...levelFields,
  weapon: Node,
  unLockLabel: RichText,
}) {}

/** The next level that ends in 1. */
const milestoneAfter = (level: number): number => 10 * Math.floor((level - 1) / 10) + 11;

/**
 * A row's id is the level itself. The formula must read as a plain number, or Number makes it NaN.
 */
const levelOf = ({ id, propertyFormula }: ArtifactUpGrade): Level => ({
  title: texts.fill(LEVEL, id),
  properties: propertyFormula.map(({ type, formula }) => ({ t: type, v: Number(formula) })),
});

/**
 * Tells only the first bonus of the row, its value followed by its name; a row without one gives
 * an empty text.
 */
function milestoneText({ propertyFormulaHigh: [bonus] }: ArtifactUpGrade): string {
  if (!bonus) return "";
  const value = EquipHelper.getPropertyFormat(bonus.type, Number(bonus.formula));
  return texts.fill(RAISES, value) + propertyName(bonus.type);
}

/** Feeds the general artifact, and puts it on from its level. */
export class ArtifactUpgradeController extends UpgradePage<ArtifactUpgrade> {
  static override readonly View = ArtifactUpgrade;

  protected readonly redKey = RedDef.Red_Artifact_Strengthen;

  private get artifactId(): number {
    return models.ArtifactModel.generalArtifactCfg?.id ?? 0;
  }

  /**
   * Without an element the page counts as level 1 with nothing paid. The cost is undefined where
   * the level has no row or its row no itemData.
   */
  protected get step(): UpgradeStep {
    const { level = 1, levelExp = 0 } = models.ArtifactModel.generalElement ?? {};
    return { level, paid: levelExp, cost: DataCache.tables.TbArtifactUpGrade.get(level)?.itemData };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("wearButton", () => models.ArtifactModel.onWearReq(this.artifactId));
    this.tap("unWearButton", () => models.ArtifactModel.onUnWearReq(this.artifactId));
    this.hear(GameEvent.ArtifactChange, () => this.onInitView());
    bob(this, this.view.weapon);
    this.onInitView();
  }

  onInitView(): void {
    const { view } = this;
    const model = models.ArtifactModel;
    const { TbArtifactUpGrade: levels } = DataCache.tables;
    const artifact = model.generalArtifactCfg;
    const current = levels.get(this.step.level);
    // Without an artifact or a row for its level, what was drawn before stays.
    if (!artifact || !current) return;
    putArtifact(this, view.weapon, artifact);
    this.setPicture("iconSprite", ResHelper.getItemPath(artifact.icon));
    this.setPicture("frameSprite", ResHelper.getBorderPath(artifact.quality));
    view.nameLabel.string = view.currTagLabel.string = texts.get(artifact.nameId);
    this.showMilestone(current);
    const next = levels.get(current.id + 1);
    showLevels(view, levelLines(view), {
      current: levelOf(current),
      next: next && levelOf(next),
      keepsComparison: true,
    });
    this.showStep();

    // Owning the artifact isn't enough to wear it: its level must reach unlockCondition, which the
    // label names until then.
    const isUnlocked = model.checkUnlock(artifact.id);
    view.unLockLabel.node.active = !isUnlocked;
    view.unLockLabel.string = texts.fill(WORN_FROM, artifact.unlockCondition);
    this.showWearing({ isUnlocked, isWorn: model.getArtifactId() === artifact.id });
  }

  protected pay(itemId: number, count: number): void {
    models.ArtifactModel.onUpgradeReq(this.artifactId, itemId, count);
  }

  /**
   * Milestones lie at 11, 21, 31 and so on: from level 10 the next is 10 * 0 + 11 = 11, from level
   * 11 it is 10 * 1 + 11 = 21.
   */
  private showMilestone(current: ArtifactUpGrade): void {
    const { view } = this;
    const next = DataCache.tables.TbArtifactUpGrade.get(milestoneAfter(current.id));
    view.currDesLabel.string = milestoneText(current);
    view.nextTagLabel.string = next && current.itemData ? texts.fill(AT_LEVEL, next.id) : texts.get(MAX_LEVEL);
    // Differs from the tag above when levels remain but no milestone does: the tag says the top is
    // reached, while this repeats the bonus of the current level.
    view.nextDesLabel.string = current.itemData ? milestoneText(next ?? current) : texts.get(MAX_LEVEL);
  }
}
