/*
 * Draws one skill cell and answers a tap on it. onInitView fills the cell for an active or passive
 * skill and stores what a tap will show: a description if the skill was found, otherwise a hint
 * about the stage that brings it. onInitActiveSkill runs onInitView first and then adjusts shade,
 * picture and hint, so that order must stay. The tap handler is registered once and reads the
 * stored fields, which makes refilling a cell enough to change its answer.
 */
import type { ActiveSkills } from "../../config/records/classes.ts";
import type { ActiveSkill } from "../../config/records/skills.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { ProxyItemDataDetails } from "../../game/common/ItemDataDetails.ts";
import {
  Color,
  DataCache,
  Label,
  models,
  ResHelper,
  Sprite,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";
import { AWAKENED_STAGE, steps } from "./FactionState.ts";

const OPENS_WITH_TRANSFER = 900000917;
const TRANSFER_NUMBER = 900000918;
const OPENS_WITH_AWAKENING = 900000919;

const shades = { none: Color.hex("#00000000"), otherStage: Color.hex("#00000050"), locked: Color.hex("#00000090") };

/** A class skill is as strong as the player's level. */
export function describeClassSkill({ descId, effectFactor }: ActiveSkill): string {
  // The formula may use LV and yields a fraction. A result of 1.5 is handed on as 150 for the
  // text.
  const factor = EvalMathHelper.expressionCalc(effectFactor, { LV: models.LoginModel.playerLevel });
  return texts.fill(descId, StringUtil.resultToThousand(factor * 100, 2));
}

export class FactionSkillItem extends viewOf("FactionSkillItem", {
  broderSprite: Sprite,
  iconSprite: Sprite,
  lockNode: Sprite,
  openLabel: Label,
}) {}

/** A skill of a class, or the place of one that a later stage brings. */
export class FactionSkillItemController extends UIController<FactionSkillItem> {
  static override readonly View = FactionSkillItem;
  private skillDesc: string | undefined;
  private tipStr: string | undefined;
  private bCanClick = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => this.explain());
  }

  /** `index` is a passive's place among the five. */
  onInitView(skillId: number, passive = false, clickable = false, index = 0): void {
    const { TbActiveSkill, TbPassiveSkill } = DataCache.tables;
    const active = passive ? undefined : TbActiveSkill.get(skillId);
    const skill = passive ? TbPassiveSkill.get(skillId) : active;
    this.bCanClick = clickable;
    // A refilled cell may still hold the hint of a locked place, so it is cleared before anything
    // else can set it.
    this.tipStr = undefined;
    // Stays undefined if no row was found for the id; onInitActiveSkill relies on that to
    // recognise a place without a skill.
    this.skillDesc = active
      ? describeClassSkill(active)
      : skill && texts.getPassiveSkillDesc(skillId, models.LoginModel.playerLevel);
    this.setPicture("broderSprite", ResHelper.getSkillBorderPath(skill?.quality ?? 0));
    this.setPicture("iconSprite", skill && ResHelper.getSkillItemPath(skill.icon));
    this.view.iconSprite.node.active = skill !== undefined;
    this.view.lockNode.color = skill ? shades.none : shades.locked;
    this.view.openLabel.string = "";
    if (passive && !skill) this.showLockedPassive(index);
  }

  /** One of the skills of the class's stages; all but the one in use are dimmed. */
  onInitActiveSkill({ skillId, awakenId: stage }: ActiveSkills): void {
    const { view } = this;
    this.onInitView(skillId, false, true);
    if (this.skillDesc !== undefined) {
      // onInitView has just cleared the shade, so the skill in use needs no branch of its own.
      if (skillId !== models.FactionModel.getPlayerFactionSkillId()) view.lockNode.color = shades.otherStage;
      return;
    }
    const isAwakened = stage === AWAKENED_STAGE;
    // Without a skill, onInitView hid the icon and set the dark shade. The icon comes back with
    // the default picture, while the shade stays.
    view.iconSprite.node.active = true;
    this.setPicture("iconSprite", ResHelper.getDefaultSkillPath());
    view.openLabel.string = isAwakened ? texts.get(steps.awakening.name) : texts.fill(TRANSFER_NUMBER, stage);
    this.tipStr = isAwakened ? texts.get(OPENS_WITH_AWAKENING) : texts.fill(OPENS_WITH_TRANSFER, stage);
  }

  private showLockedPassive(index: number): void {
    // For index 2 this finds the first class with at least three passives and names its stage. The
    // hint is right as long as the table lists lower stages first.
    const first = DataCache.tables.TbFaction.getDataList().find(({ passiveSkills }) => passiveSkills.length > index);
    const stage = first?.awakenId ?? 0;
    this.view.openLabel.string = texts.fill(TRANSFER_NUMBER, stage);
    this.tipStr = first?.awakenSign ? texts.get(OPENS_WITH_AWAKENING) : texts.fill(OPENS_WITH_TRANSFER, stage);
  }

  private explain(): void {
    const { skillDesc, tipStr } = this;
    const { worldPosition } = this.node;
    // Cells shown just for display are filled with clickable false and stay silent here, though
    // the tap is registered for them too.
    if (!this.bCanClick) return;
    if (skillDesc) ProxyItemDataDetails.Open((details) => details.onSkillTipData(skillDesc, worldPosition));
    else if (tipStr) TipsManager.toast(tipStr);
  }
}
