import type { TextStyle } from "../draw/commands.ts";
import type { TextMeasurer } from "../text/measurer.ts";
import type { Faces } from "./Faces.ts";
import { TextCanvas } from "./TextCanvas.ts";

/** The usual faces: digits and Latin letters of strong and outlined texts have one of their own. */
const STRONG = '"Lilita One","Noto Sans SC",sans-serif';
const RUNNING = '"Noto Sans SC",sans-serif';
/** A face so thin that it is drawn with a line in its own colour around it, this wide compared to the font size. */
const THIN = { family: "KuaiLe", line: 0.02 };
/** Texts are measured and painted in this size and scaled. */
export const FONT_SIZE = 100;

export const thickening = (style: TextStyle): number => (style.font.includes(THIN.family) ? style.size * THIN.line : 0);

/** The style as a canvas wants it. */
export function fontOf(style: TextStyle, size = style.size): string {
  const strong = style.bold || style.outlineWidth > 0;
  let weight = style.bold ? (style.outlineWidth > 0 ? 900 : 700) : 500;
  if (style.font.includes(THIN.family)) weight = 400;
  return `${style.italic ? "italic " : ""}${weight} ${size}px ${style.font || (strong ? STRONG : RUNNING)}`;
}

/** A context whose texts keep their proportions in every size, as the layout expects. */
export function prepareText(context: CanvasRenderingContext2D): void {
  context.textBaseline = "alphabetic";
  context.lineJoin = "round";
  // Old browsers lack it; they hint the letters' widths a little.
  if ("textRendering" in context) context.textRendering = "geometricPrecision";
}

/**
 * Measures with the browser's fonts. Until a text has the faces that it needs, it is measured as it is drawn meanwhile, and the
 * new version afterwards makes the labels measure again.
 */
export class WebMeasurer implements TextMeasurer {
  version = 0;
  private readonly canvas = new TextCanvas();
  /** By character, the version with which a face came that it was waiting for. */
  private readonly arrivals = new Map<string, number>();
  /** By font, the characters whose faces are there or on their way. */
  private readonly asked = new Map<string, Set<string>>();

  /** Without any, the host's own are always there. */
  constructor(private readonly faces?: Faces) {}

  versionOf(text: string): number {
    let latest = 0;
    for (const character of text) latest = Math.max(latest, this.arrivals.get(character) ?? 0);
    return latest;
  }

  measure(text: string, style: TextStyle): number {
    const font = fontOf(style, FONT_SIZE);
    if (this.faces) this.ask(this.faces, font, text);
    const context = this.canvas.next();
    prepareText(context);
    context.font = font;
    return context.measureText(text).width / FONT_SIZE;
  }

  private ask(faces: Faces, font: string, text: string): void {
    let asked = this.asked.get(font);
    if (!asked) this.asked.set(font, (asked = new Set()));
    for (const character of text) {
      if (asked.has(character)) continue;
      asked.add(character);
      const tell = (): void => void this.arrivals.set(character, ++this.version);
      // The next text with it asks again.
      faces.bring(font, character, tell).catch(() => asked.delete(character));
    }
  }
}
