/*
 * Keeps a number and writes it with its unit into the label's text whenever num is set or the
 * label has been filled: 12 and "%" give "12%".
 */
import { output } from "../../engine/base/console.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Label } from "../../engine/text/Label.ts";

/** A label that shows a number and its unit. */
export class LabelNumber extends Label {
  /**
   * A new unit shows only at the next updateLabel.
   */
  symbol = "";
  protected _num = 0;

  get num(): number {
    return this._num;
  }
  set num(value: number) {
    this._num = value;
    this.updateLabel();
  }

  override onFilled(): void {
    super.onFilled();
    this.updateLabel();
  }

  updateLabel(): void {
    if (typeof this._num !== "number" || Number.isNaN(this._num)) output.error("[LabelNumber] num不是一个合法数字");
    this.string = `${this._num}${this.symbol}`;
  }
}

registerComponents(LabelNumber);
