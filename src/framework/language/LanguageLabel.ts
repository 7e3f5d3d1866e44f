/*
 * Fills a label from a text id and a list of named values. Setters and the language change only
 * mark the component as stale; the next `update` builds the text and writes it, so several changes
 * within a frame cost one write.
 */
import { output } from "../../engine/base/console.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { LanguageData } from "./LanguageData.ts";

/** A value that takes the place of "%{key}" in a text. */
export interface LangLabelParamsItem {
  key: string;
  value: string;
}

/** Writes a text of the language pack into the label on its node, one frame after something has changed. */
export class LanguageLabel extends Component {
  /**
   * The label's font size as it stood after the last write.
   */
  initFontSize = 0;
  protected _dataID = "";
  protected _params: LangLabelParamsItem[] = [];
  private stale = false;

  get dataID(): string {
    return this._dataID;
  }
  set dataID(value: string) {
    this._dataID = value;
    this.stale = true;
  }
  get params(): LangLabelParamsItem[] {
    return this._params;
  }
  set params(value: LangLabelParamsItem[]) {
    this._params = value;
    this.stale = true;
  }

  /**
   * Changes the value of a known key in place and appends an unknown one. Setting "n" twice
   * therefore leaves one entry with the later value, which matters because each entry fills one
   * place.
   */
  setVars(key: string, value: string): void {
    const known = this._params.filter((item) => item.key === key);
    for (const item of known) item.value = value;
    if (known.length === 0) this._params.push({ key, value });
    this.stale = true;
  }

  get string(): string {
    const text = LanguageData.getLangByID(this._dataID);
    // An id without a text comes back as itself, so this is reached when the id is empty or the
    // table's column for the language holds an empty text.
    if (!text) {
      output.warn("[LanguageLabel] 未找到语言标识，使用dataID替换");
      return this._dataID;
    }
    // Each entry replaces the first remaining "%{key}" only. The value is given through a function
    // because `replace` would otherwise interpret patterns such as "$&" in it.
    return this._params.reduce((filled, { key, value }) => filled.replace(`%{${key}}`, () => value), text);
  }

  /** The language has changed. */
  language(): void {
    this.stale = true;
  }

  override onLoad(): void {
    this.stale = true;
  }

  override update(): void {
    if (!this.stale) return;
    // Cleared before the label is looked up, so a node without one warns once per change and not
    // in every frame.
    this.stale = false;
    const label = this.node.getComponent(Label) ?? this.node.getComponent(RichText);
    if (!label) {
      output.warn(`[LanguageLabel] ${this.node.name} has neither a label nor a rich text`);
      return;
    }
    label.string = this.string;
    this.initFontSize = label.fontSize;
  }
}

registerComponents(LanguageLabel);
