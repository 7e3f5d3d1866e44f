import { SilenceError } from "../assets/Patience.ts";
import { Pauses } from "../assets/repeats.ts";
import { output } from "../base/console.ts";
import type { TextStyle } from "../draw/commands.ts";
import type { TextMeasurer } from "../text/measurer.ts";
import { patience } from "./Downloads.ts";
import { renewLostFaces } from "./lostFaces.ts";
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
 * Measures with the browser's fonts. Faces come in parts, each when a text first needs it: until then the text is measured
 * as it is drawn meanwhile, and the new version afterwards makes the labels measure again.
 */
export class WebMeasurer implements TextMeasurer {
  version = 0;
  private readonly canvas = new TextCanvas();
  /** By character, the version with which a face came that it was waiting for. */
  private readonly arrivals = new Map<string, number>();
  /** By font, the characters whose faces are there. To ask the browser takes longer than to measure. */
  private readonly ready = new Map<string, Set<string>>();
  private pauses = new Pauses();
  /** Any number of texts may wait for the same. */
  private renewing: Promise<boolean> | undefined;
  /** Safari calls faces ready that are still on their way. */
  private saysYesTooEarly = false;

  versionOf(text: string): number {
    let latest = 0;
    for (const character of text) latest = Math.max(latest, this.arrivals.get(character) ?? 0);
    return latest;
  }

  measure(text: string, style: TextStyle): number {
    const font = fontOf(style, FONT_SIZE);
    if (!this.isReady(font, text)) void this.load(font, text);
    const context = this.canvas.next();
    prepareText(context);
    context.font = font;
    return context.measureText(text).width / FONT_SIZE;
  }

  private isReady(font: string, text: string): boolean {
    let ready = this.ready.get(font);
    if (!ready) this.ready.set(font, (ready = new Set()));
    let added = "";
    for (const character of text) if (!ready.has(character)) added += character;
    if (added === "") return true;
    const { fonts } = document;
    const isLoading = this.saysYesTooEarly && fonts.status === "loading";
    if (fonts.size === 0 || isLoading || !fonts.check(font, added)) return false;
    for (const character of added) ready.add(character);
    return true;
  }

  private async load(font: string, text: string): Promise<void> {
    for (;;) {
      try {
        const faces = await patience.wait(this.ask(font, text));
        if (faces.length === 0) return;
        this.pauses = new Pauses();
        this.version++;
        for (const character of text) {
          this.arrivals.set(character, this.version);
          this.ready.get(font)!.add(character);
        }
        return;
      } catch (error) {
        this.renewing ??= this.renew(error).finally(() => (this.renewing = undefined));
        if (!(await this.renewing)) return output.warn(`A face of ${font} can't be loaded: ${error}`);
      }
    }
  }

  /** False when enough tries have failed. The next text that needs a face begins anew. */
  private async renew(error: unknown): Promise<boolean> {
    // The browser would wait for minutes, and the page has only a few connections. What else is on them counts as lost, too.
    if (error instanceof SilenceError) stop();
    const goesOn = await this.pauses.next();
    if (goesOn) await renewLostFaces();
    else this.pauses = new Pauses();
    return goesOn;
  }

  private ask(font: string, text: string): Promise<FontFace[]> {
    const { fonts } = document;
    if (fonts.size === 0) throw new Error("the style sheet is missing");
    const answer = fonts.load(font, text);
    if (fonts.status === "loading" && fonts.check(font, text)) this.saysYesTooEarly = true;
    return answer;
  }
}
