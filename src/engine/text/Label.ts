import { Color } from "../base/Color.ts";
import { registerComponents } from "../core/classes.ts";
import { storedFields } from "../core/storedFields.ts";
import type { UITransform } from "../core/UITransform.ts";
import type { DrawList, TextCommand, TextPiece, TextStyle } from "../draw/commands.ts";
import { LabelOutline } from "./LabelOutline.ts";
import { breakLines, cutLine, type Run } from "./lines.ts";
import { measurer } from "./measurer.ts";
import { type Alignment, measureLines, placeLines } from "./place.ts";
import { TextRenderer } from "./TextRenderer.ts";

/** The smallest size to which a label shrinks, as a part of its own. */
const LEAST_SHARE = 0.3;

/**
 * Text in one style. It is laid out once for each change; where the node's size follows the text, this happens inside the
 * very assignment, so that whoever reads the size next finds it right.
 */
export class Label extends TextRenderer {
  declare bold: boolean;
  declare italic: boolean;
  declare underline: boolean;
  declare verticalAlign: Alignment["vertical"];
  /**
   * What happens to a text that doesn't fit its box: "none" gives the node the size of the text, "clamp" leaves out what is
   * too much, "shrink" makes the letters smaller, "resizeHeight" wraps and makes the node as high as needed.
   */
  declare overflow: "none" | "clamp" | "shrink" | "resizeHeight";
  declare wrap: boolean;
  /** Takes the hue from the letters and their outline. */
  declare grayscale: boolean;
  protected _bold = false;
  protected _italic = false;
  protected _underline = false;
  protected _verticalAlign: Label["verticalAlign"] = "center";
  protected _overflow: Label["overflow"] = "none";
  protected _wrap = false;
  protected _grayscale = false;
  private stale = true;
  private sizing = false;
  private measured = 0;
  private drawnColor = Color.white;
  private command: TextCommand | undefined;

  override refresh(): void {
    if (this.sizing) return;
    this.stale = true;
    // Code that builds a label sets its fields one by one: before there is a text, the box is left as it was given.
    if (this._string === "" && !this.command) return;
    if (this._overflow === "none" || this._overflow === "resizeHeight") this.updateRenderData();
  }

  /** Lays the text out now if that is still to be done. */
  updateRenderData(): void {
    if (!this.stale && this.measured === measurer.version) return;
    this.stale = false;
    this.measured = measurer.version;
    this.drawnColor = this.color;
    this.command = this.node?.transform && this.layOut(this.node.transform);
  }

  override draw(list: DrawList, alpha: number): void {
    this.updateRenderData();
    const command = this.command;
    if (!command || command.pieces.length === 0) return;
    if (this.drawnColor !== this.color) this.recolor(command);
    command.alpha = alpha;
    list.push(command);
  }

  /** Another colour needs no new layout. */
  private recolor(command: TextCommand): void {
    this.drawnColor = this.color;
    const { style } = command.pieces[0]!;
    const { r, g, b } = this.inkOf(this.color);
    if (style.color.r === r && style.color.g === g && style.color.b === b) return;
    const recolored = { ...style, color: new Color(r, g, b) };
    command.pieces = command.pieces.map((piece) => ({ ...piece, style: recolored }));
  }

  private layOut(transform: UITransform): TextCommand {
    const style = this.styleOf(this._fontSize, transform);
    const most = this.wraps ? transform.width : Number.POSITIVE_INFINITY;
    const { lines, width, height } = this.measure(style, most);
    if (this._overflow === "none" || this._overflow === "resizeHeight") {
      this.sizing = true;
      transform.setSize(this._overflow === "none" ? width : transform.width, height);
      this.sizing = false;
    }
    if (this._overflow === "clamp") {
      lines.length = Math.min(lines.length, Math.max(1, Math.floor(transform.height / lines[0]!.height + 0.01)));
      for (const { line } of lines) cutLine(line, transform.width);
    }
    const box = { x: transform.left, y: transform.bottom, width: transform.width, height: transform.height };
    const pieces: TextPiece[] = [];
    placeLines(lines, box, this.alignment, (segment, x, y) => {
      if (segment.text.trim() === "") return;
      pieces.push({ text: segment.text, x, y, width: segment.width, style: segment.run.style });
    });
    return { kind: "text", matrix: this.node.world, alpha: 1, pieces };
  }

  private measure(style: TextStyle, most: number): ReturnType<typeof measureLines<Run>> {
    const lineHeight = (this._lineHeight * style.size) / this._fontSize;
    return measureLines(breakLines([{ text: this._string, style }], most), lineHeight, style.size);
  }

  private inkOf(color: Color): Color {
    return this._grayscale ? color.gray : color;
  }

  private get wraps(): boolean {
    return this._overflow === "resizeHeight" || (this._wrap && this._overflow !== "none");
  }

  private get alignment(): Alignment {
    return { horizontal: this._horizontalAlign, vertical: this._verticalAlign };
  }

  /** The style in its full size, or as small as the box demands. */
  private styleOf(size: number, transform: UITransform): TextStyle {
    const outline = this.node.getComponent(LabelOutline);
    const { r, g, b } = this.inkOf(this.color);
    const style: TextStyle = {
      font: this._font,
      size,
      bold: this._bold,
      italic: this._italic,
      underline: this._underline,
      color: new Color(r, g, b),
      outlineColor: this.inkOf(outline?.color ?? Color.black),
      outlineWidth: outline?.enabled ? outline.width : 0,
    };
    if (this._overflow !== "shrink") return style;
    const fits = (share: number): boolean => {
      const most = this.wraps ? transform.width : Number.POSITIVE_INFINITY;
      const { width, height } = this.measure({ ...style, size: size * share }, most);
      return width <= transform.width + 0.01 && height <= transform.height + 0.01;
    };
    if (fits(1)) return style;
    let least = LEAST_SHARE;
    let most = 1;
    while ((most - least) * size > 0.25) {
      const middle = (least + most) / 2;
      if (fits(middle)) least = middle;
      else most = middle;
    }
    return { ...style, size: size * least };
  }
}

storedFields(Label, ["bold", "italic", "underline", "verticalAlign", "overflow", "wrap", "grayscale"], (label) =>
  label.refresh(),
);
registerComponents(Label);
