/*
 * Draws one collection of the handbook as a row, with a cell for each member, and sends the
 * request to raise it. A row is given a finished Standing and works out only texts and visibility
 * from it. It keeps that Standing for its button, so a tap is judged by what was last drawn. A
 * successful raise changes the model, whose event makes the window draw the rows anew.
 */
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { showFace } from "../../game/common/showFace.ts";
import {
  Button,
  Color,
  DataCache,
  Label,
  models,
  Node,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import type { Standing } from "./HandbookModel.ts";
import type { Collection, Kind, Member } from "./kinds.ts";

const MEMBERS_TOO_LOW = 900001024;
const LEVEL_COLOUR = { tooLow: Color.hex("#ea2e28"), enough: Color.hex("#FFFFFF") };

/** The bonus at that level under its properties' names; with a next level, what that adds. */
export function getPropertyAddition(formulas: Collection["propertyFormula"], level: number, nextLevel = 0): string {
  if (formulas.length === 0) return "";
  // A formula whose property isn't in the table is dropped here, from the names and from the sum
  // alike.
  const known = formulas.flatMap(({ type, formula }) => {
    const property = DataCache.tables.TbBattlePower.get(Number(type));
    return property ? [{ name: texts.get(property.nameId), formula }] : [];
  });
  const sumAt = (LV: number): number =>
    known.reduce((sum, { formula }) => sum + EvalMathHelper.expressionCalc(formula, { LV }), 0);
  // Formula values are hundredths of a percent: 100 becomes 1%.
  const percent = (value: number): string => `${StringUtil.resultToThousand(value / 100, 2)}%`;
  // Only the difference is shown: with 0 at level 0 and 100 at level 1 the text is "+1%".
  if (nextLevel > 0) return `+${percent(sumAt(nextLevel) - sumAt(level))}`;
  // Names are joined without a separator and share one summed figure.
  return say("%s+%s", known.map(({ name }) => name).join(""), percent(sumAt(level)));
}

export class HandbookSkillItem extends viewOf("HandbookSkillItem", {
  broderSprite: Sprite,
  iconSprite: Sprite,
  lvLabel: Label,
}) {}

/** A member of a collection, skill or partner. */
export class HandbookSkillItemController extends UIController<HandbookSkillItem> {
  static override readonly View = HandbookSkillItem;

  /**
   * A missing member counts as level 0.
   */
  onInitView(kind: Kind, member: Member | undefined, { required, isMax }: Standing): void {
    const { broderSprite, iconSprite, lvLabel } = this.view;
    const level = member?.level ?? 0;
    showFace(this, kind.twin, [broderSprite, iconSprite], member);
    // At the collection's top nothing more is required, so the member's own level stands on both
    // sides, as in "Lv.55/55". Below it, level 2 of a required 3 reads "Lv.2/3" in the tooLow
    // colour.
    lvLabel.string = `Lv.${level}/${isMax ? level : required}`;
    lvLabel.color = level < required ? LEVEL_COLOUR.tooLow : LEVEL_COLOUR.enough;
  }
}

export class HandbookItem extends viewOf("HandbookItem", {
  itemScrollView: VirtualList,
  arrowUp: Node,
  enhanceButton: Button,
  redNode: Node,
  descLabel: Label,
  numLabel: Label,
  nameLabel: Label,
  maskNode: Node,
  maxLv: Node,
}) {}

export class HandbookItemController extends UIController<HandbookItem> {
  static override readonly View = HandbookItem;

  /**
   * Replaced by each onInitView, so the button, wired only once, acts on the collection drawn
   * last.
   */
  private shown: { readonly kind: Kind; readonly standing: Standing } | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("enhanceButton", () => this.onEnhanceButtonHandler());
  }

  onInitView(kind: Kind, standing: Standing): void {
    const { view } = this;
    const { row, level, members, isMax, allOwned, canRaise } = standing;
    this.shown = { kind, standing };
    view.nameLabel.string = `${texts.get(row.nameId)} ${say("LV.%s", level)}`;
    // A level without a grade row leaves the description blank.
    const hasGrade = !!DataCache.tables.TbHandBookGrade.get(level);
    view.descLabel.string = hasGrade ? getPropertyAddition(row.propertyFormula, level) : "";
    view.numLabel.string = isMax ? "" : getPropertyAddition(row.propertyFormula, level, level + 1);
    view.maxLv.active = isMax;
    view.maskNode.active = !allOwned;
    view.arrowUp.active = view.redNode.active = canRaise;
    view.enhanceButton.node.active = !isMax;
    // Grey is only a look here: the handler still runs and explains the refusal with a toast.
    this.setGray("enhanceButton", !canRaise);
    this.fillList("itemScrollView", members, HandbookSkillItemController, (cell, member) =>
      cell.onInitView(kind, member, standing),
    );
  }

  onEnhanceButtonHandler(): void {
    if (!this.shown) return;
    const { kind, standing } = this.shown;
    // Reached when a member is missing as well as when one is too low; no request is sent.
    if (!standing.canRaise) return TipsManager.toastText(MEMBERS_TOO_LOW);
    // The sound waits for the answer, by which time the model has stored the new level and told
    // its listeners.
    models.HandbookModel.enhanceReq(kind, standing.row.id, () => vemo.audio.playOneShoot("audio/sound/sound_lvup"));
  }
}
