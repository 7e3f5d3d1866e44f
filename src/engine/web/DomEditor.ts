import { Color } from "../base/Color.ts";
import { DirectorEvent, director } from "../core/Director.ts";
import { boundsOf } from "../core/UITransform.ts";
import { view } from "../core/view.ts";
import { measurer } from "../text/measurer.ts";
import type { EditBox, TextEditor } from "../widgets/EditBox.ts";
import { fontOf } from "./fonts.ts";

const TAKEN_BY_INPUT_METHOD = 229;

type Field = HTMLInputElement | HTMLTextAreaElement;

/**
 * The browser's own text field, laid over an edit box while the player types: only it knows input methods, the phone's
 * keyboard, selection and the clipboard. It follows the box from frame to frame.
 */
export class DomEditor implements TextEditor {
  private field: Field | undefined;
  private box: EditBox | undefined;
  /** The style and the text that `follow` has seen last. */
  private placed = "";

  constructor(
    private readonly frame: HTMLElement,
    private readonly canvas: HTMLCanvasElement,
  ) {}

  open(box: EditBox): void {
    const field = document.createElement(box.inputMode === "multiline" ? "textarea" : "input");
    if (field instanceof HTMLInputElement) field.type = box.inputMode === "password" ? "password" : "text";
    if (box.inputMode === "number") field.inputMode = "decimal";
    field.value = box.string;
    field.placeholder = box.placeholder;
    field.autocomplete = "off";
    field.spellcheck = false;
    field.enterKeyHint = box.inputMode === "multiline" ? "enter" : "done";
    this.box = box;
    this.field = field;
    this.placed = "";
    this.listen(field, box);
    this.dress(field, box);
    this.follow();
    this.frame.append(field);
    director.events.on(DirectorEvent.afterDraw, this.follow, this);
    field.focus({ preventScroll: true });
    field.setSelectionRange(field.value.length, field.value.length);
  }

  setText(text: string): void {
    if (this.field && this.field.value !== text) this.field.value = text;
  }

  close(): void {
    const { field } = this;
    this.field = undefined;
    this.box = undefined;
    director.events.off(DirectorEvent.afterDraw, this.follow, this);
    field?.remove();
  }

  private listen(field: Field, box: EditBox): void {
    const take = (): void => {
      box.type(field.value);
      this.setText(box.string);
    };
    // While an input method is composing, the text isn't the player's yet, and a change would break it off.
    field.addEventListener("input", (event) => {
      if (!(event as InputEvent).isComposing) take();
    });
    field.addEventListener("compositionend", take);
    field.addEventListener("blur", () => {
      if (this.field !== field) return;
      take();
      box.blur();
    });
    field.addEventListener("keydown", (event) => {
      const { key, isComposing, keyCode } = event as KeyboardEvent;
      event.stopPropagation();
      // Safari tells of the Enter that ends a word only after the composition, and then by its code alone.
      if (isComposing || keyCode === TAKEN_BY_INPUT_METHOD) return;
      if (key === "Escape") box.blur();
      else if (key === "Enter" && box.inputMode !== "multiline") box.submit();
    });
  }

  private dress(field: Field, { textLabel }: EditBox): void {
    Object.assign(field.style, {
      position: "absolute",
      boxSizing: "border-box",
      margin: "0",
      padding: "0",
      border: "0",
      outline: "0",
      resize: "none",
      background: "transparent",
      color: textLabel?.color.toString() ?? "#000",
      textAlign: textLabel?.horizontalAlign ?? "left",
    });
  }

  /** Puts the field where the text is drawn, in the size in which it is drawn. */
  private follow(): void {
    const { field, box } = this;
    if (!field || !box) return;
    const label = box.textLabel;
    const { node } = box;
    const place = label?.node.transform ?? node.transform!;
    // A label as wide as its text says nothing about the room there is: the box does.
    const around = label?.overflow === "none" ? node.transform! : place;
    const { left: x, bottom: y, width, height } = around;
    const bounds = boundsOf(around.node.worldMatrix, { x, y, width, height });
    const corner = view.toWindow(bounds.x, bounds.y + bounds.height);
    // The frame's points and the window's are the same, unless a style scales the canvas.
    const scale = this.canvas.clientWidth / view.windowSize.width;
    const size = (label?.fontSize ?? 24) * place.node.worldScale.y * view.scaleY * scale;
    const { font = "", bold = false, italic = false } = label ?? {};
    const black = Color.black;
    const look = { font, size, bold, italic, underline: false, color: black, outlineColor: black, outlineWidth: 0 };
    const style = {
      left: `${corner.x * scale}px`,
      top: `${corner.y * scale}px`,
      width: `${bounds.width * view.scaleX * scale}px`,
      height: `${bounds.height * view.scaleY * scale}px`,
      font: fontOf(look),
    };
    const text = field.value || field.placeholder;
    const placed = Object.values(style).join() + text;
    if (placed === this.placed) return;
    this.placed = placed;
    // Gets the faces of what is being typed: no label shows it meanwhile.
    measurer.measure(text, look);
    Object.assign(field.style, style);
  }
}
