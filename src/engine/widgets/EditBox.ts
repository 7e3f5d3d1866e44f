import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { UITransform } from "../core/UITransform.ts";
import { type TouchEvent, TouchType } from "../input/TouchEvent.ts";
import type { Label } from "../text/Label.ts";
import { type EventHandler, emitEvents, WidgetEvent } from "./EventHandler.ts";

/** The host's own text field, which lies over the box while the player types. It tells the box by `type` and `submit`. */
export interface TextEditor {
  open(box: EditBox): void;
  setText(text: string): void;
  close(): void;
}

/** One line of text, or several, that the player can change. */
export class EditBox extends Component {
  static readonly requires = [UITransform];
  static editor: TextEditor | undefined;
  private static edited: EditBox | undefined;

  /** In 16-bit text units; 0 sets no limit. */
  maxLength = 0;
  inputMode: "text" | "number" | "password" | "multiline" = "text";
  textLabel: Label | null = null;
  placeholderLabel: Label | null = null;
  /** These get the text and the box. */
  textChangedEvents: EventHandler[] = [];
  editingDidEndedEvents: EventHandler[] = [];
  returnEvents: EventHandler[] = [];
  protected _string = "";
  /** Until one is given, the placeholder's label keeps its own text. */
  protected _placeholder: string | undefined;

  get string(): string {
    return this._string;
  }
  set string(value: string) {
    this._string = this.limited(String(value ?? ""));
    if (this.isEditing) EditBox.editor?.setText(this._string);
    this.show();
  }
  get placeholder(): string {
    return this._placeholder ?? "";
  }
  set placeholder(value: string) {
    this._placeholder = String(value ?? "");
    this.show();
  }
  get isEditing(): boolean {
    return EditBox.edited === this;
  }

  override onLoad(): void {
    this.show();
  }
  override onEnable(): void {
    this.node.on(TouchType.start, this.keep, this);
    this.node.on(TouchType.end, this.onTap, this);
  }
  override onDisable(): void {
    this.node.targetOff(this);
    this.blur();
  }

  focus(): void {
    if (this.isEditing) return;
    EditBox.edited?.blur();
    EditBox.edited = this;
    this.show();
    EditBox.editor?.open(this);
  }
  blur(): void {
    if (!this.isEditing) return;
    EditBox.edited = undefined;
    EditBox.editor?.close();
    this.show();
    this.tell(WidgetEvent.editingEnded, this.editingDidEndedEvents);
  }

  /** The player has changed the text to this one. */
  type(text: string): void {
    const next = this.limited(text);
    if (next === this._string) return;
    this._string = next;
    this.show();
    this.tell(WidgetEvent.textChanged, this.textChangedEvents);
  }
  /** The player has pressed return. */
  submit(): void {
    this.tell(WidgetEvent.editingReturn, this.returnEvents);
    this.blur();
  }

  private tell(event: string, handlers: readonly EventHandler[]): void {
    this.node.emit(event, this);
    emitEvents(handlers, this._string, this);
  }

  private limited(text: string): string {
    if (this.maxLength <= 0 || text.length <= this.maxLength) return text;
    // A sign of two units isn't cut in half.
    const cut = text.slice(0, this.maxLength);
    return /[\uD800-\uDBFF]$/.test(cut) ? cut.slice(0, -1) : cut;
  }

  /** While the host's field shows the text, the labels stay out of its way. */
  private show(): void {
    const covered = this.isEditing && EditBox.editor !== undefined;
    if (this.textLabel) {
      this.textLabel.string = this.inputMode === "password" ? "•".repeat(this._string.length) : this._string;
      this.textLabel.enabled = !covered;
    }
    if (this.placeholderLabel) {
      if (this._placeholder !== undefined) this.placeholderLabel.string = this._placeholder;
      this.placeholderLabel.enabled = !covered && this._string === "";
    }
  }

  private keep(event: TouchEvent): void {
    event.propagationStopped = true;
  }
  private onTap(event: TouchEvent): void {
    this.keep(event);
    this.focus();
  }
}

registerComponents(EditBox);
