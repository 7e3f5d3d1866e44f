import { storedFields } from "../core/storedFields.ts";
import { UITransform } from "../core/UITransform.ts";
import { Renderer } from "../draw/Renderer.ts";
import type { Alignment } from "./place.ts";

/** What texts of one and of several styles have in common. Each change leads to `refresh`. */
export abstract class TextRenderer extends Renderer {
  static readonly requires = [UITransform];
  declare fontSize: number;
  /** 0: follows from the size of the letters. */
  declare lineHeight: number;
  /** A list of font families as CSS writes it; "" is the usual one. */
  declare font: string;
  declare horizontalAlign: Alignment["horizontal"];
  protected _string = "";
  protected _fontSize = 24;
  protected _lineHeight = 0;
  protected _font = "";
  protected _horizontalAlign: Alignment["horizontal"] = "center";

  get string(): string {
    return this._string;
  }
  set string(value: string) {
    const text = String(value ?? "");
    if (text === this._string) return;
    this._string = text;
    this.refresh();
  }

  override onFilled(): void {
    this._string = String(this._string ?? "");
    this.refresh();
  }
}

storedFields(TextRenderer, ["fontSize", "lineHeight", "font", "horizontalAlign"], (text) => text.refresh());
