import type { TextStyle } from "../draw/commands.ts";

/** Says how wide texts are: the browser asks its fonts, tests count characters. */
export interface TextMeasurer {
  /** Rises when texts may measure differently than before, because a font has arrived. */
  readonly version: number;
  /** The last version that has changed anything for this text: what was made of it since then holds. */
  versionOf(text: string): number;
  /** Width on one line as a multiple of the font size, which therefore doesn't matter. */
  measure(text: string, style: TextStyle): number;
}

/** Every character of the Chinese, Japanese and Korean scripts as wide as the font is high, all others 0.55 of it. */
export class FixedWidths implements TextMeasurer {
  version = 0;

  versionOf(): number {
    return this.version;
  }

  measure(text: string): number {
    let width = 0;
    for (const character of text) width += character >= "\u2e80" ? 1 : 0.55;
    return width;
  }
}

export let measurer: TextMeasurer = new FixedWidths();

export function useMeasurer(next: TextMeasurer): void {
  measurer = next;
  version = next.version;
  widths.clear();
}

/** Enough for all words and characters of a long session's screens; counters would let it grow without end. */
const MOST_TEXTS = 4000;

/** Known widths by face, then by text. */
const widths = new Map<string, Map<string, number>>();
let version = 0;

/** Width of a text on one line. */
export function textWidth(text: string, style: TextStyle): number {
  if (version !== measurer.version) {
    for (const known of widths.values()) {
      for (const old of known.keys()) if (measurer.versionOf(old) > version) known.delete(old);
    }
    version = measurer.version;
  }
  const face = `${style.bold}${style.italic}${style.outlineWidth > 0}${style.font}`;
  let known = widths.get(face);
  if (!known) widths.set(face, (known = new Map()));
  let width = known.get(text);
  if (width === undefined) {
    width = measurer.measure(text, style);
    if (known.size >= MOST_TEXTS) known.clear();
    known.set(text, width);
  }
  return width * style.size;
}
