/*
 * Turns a property formula into text for a given level and draws it as one line, with the next
 * level's value beside it if wanted. The formula is evaluated with the level as its variable LV,
 * then formatted by the property's type. The soul card shares the same value text.
 */
import type { BattlePropertyFormula } from "../../../config/records/beans.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { getPropertyFormat } from "../../../game/common/properties/propertyTexts.ts";
import { propertyName } from "../../../game/common/properties/wording.ts";
import { Label, Node, texts, UIController, viewOf } from "../../../game/kit.ts";

export const MAX_LEVEL = 900010016;

export const valueText = ({ type, formula }: BattlePropertyFormula, LV: number): string =>
  getPropertyFormat(type, EvalMathHelper.expressionCalc(formula, { LV }));

/** A present value stands beside the next one, or in the middle of both columns. */
export const presentX = (alone: boolean): number => (alone ? 60 : -50);

export class SoulAttrItem extends viewOf("SoulAttrItem", {
  attrNameLabel: Label,
  currAttrLabel: Label,
  nextAttrLabel: Label,
  arrow: Node,
}) {}

/** A base property at a level, and at the next. */
export class SoulAttrItemController extends UIController<SoulAttrItem> {
  static override readonly View = SoulAttrItem;

  onInitView(formula: BattlePropertyFormula, level: number, { isMax = false, currentOnly = false } = {}): void {
    const { view } = this;
    view.attrNameLabel.string = propertyName(formula.type);
    view.currAttrLabel.string = valueText(formula, level);
    // Without a neighbour the value moves from -50 to 60.
    view.currAttrLabel.node.x = presentX(currentOnly);
    // At the top level a fixed text replaces the value, so the formula is not evaluated for a
    // level beyond it. With currentOnly this text is still set, but hidden.
    view.nextAttrLabel.string = isMax ? texts.get(MAX_LEVEL) : valueText(formula, level + 1);
    view.nextAttrLabel.node.active = view.arrow.active = !currentOnly;
  }
}
