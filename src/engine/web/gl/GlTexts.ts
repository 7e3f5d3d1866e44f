import type { TextCommand, TextPiece, TextStyle } from "../../draw/commands.ts";
import { measurer, textWidth } from "../../text/measurer.ts";
import { bitmapScale, type Lens } from "../Lens.ts";
import { extentOf, keyOf, planText } from "../textBitmaps.ts";
import type { Stamp } from "./Stamp.ts";

/** Damage, counters and clocks: ever new texts of the same few characters. */
const NUMBER = /^[\d +\-.,:/%×xKMBT]{1,16}$/;
/** A text that changes its colour or size by and by would add one for every step. */
const MOST_FACES = 256;

interface Known {
  readonly fonts: number;
  readonly scaleX: number;
  readonly scaleY: number;
  readonly faded: boolean;
  readonly stamps: readonly Stamp[];
}

interface Glyph {
  readonly advance: number;
  readonly outline: Stamp;
  readonly ink: Stamp;
  /** The outline without what the ink covers. */
  readonly rim: Stamp;
}

/** The bitmaps of texts: one for a text, but one for each character of a number, so that a new number needs no new bitmap. */
export class GlTexts {
  private readonly known = new WeakMap<readonly TextPiece[], Known>();
  private readonly faces = new Map<string, Map<string, Glyph>>();

  /** Bottom to top. */
  stampsOf({ pieces, matrix, alpha }: TextCommand, lens: Lens): readonly Stamp[] {
    const scale = bitmapScale(matrix);
    const scaleX = lens.scaleX * scale;
    const scaleY = lens.scaleY * scale;
    const faded = alpha < 1;
    const fonts = measurer.version;
    const known = this.known.get(pieces);
    if (known?.fonts === fonts && known.scaleX === scaleX && known.scaleY === scaleY && known.faded === faded) {
      return known.stamps;
    }
    let stamps: Stamp[];
    if (pieces.length === 1 && NUMBER.test(pieces[0]!.text)) stamps = this.spell(pieces[0]!, scaleX, scaleY, faded);
    else if (extentOf(pieces).long) stamps = pieces.map((piece) => stampText([piece], scaleX, scaleY));
    else stamps = [stampText(pieces, scaleX, scaleY)];
    this.known.set(pieces, { fonts, scaleX, scaleY, faded, stamps });
    return stamps;
  }

  /** All outlines lie below all ink. Faded ink would let the outline shine through, so there it is cut away. */
  private spell({ text, x, y, width, style }: TextPiece, scaleX: number, scaleY: number, faded: boolean): Stamp[] {
    const face = this.faceOf(`${measurer.version} ${scaleX} ${scaleY} ${keyOf(style)}`);
    const glyphs = Array.from(text, (character) => {
      let glyph = face.get(character);
      if (!glyph) face.set(character, (glyph = makeGlyph(character, style, scaleX, scaleY)));
      return glyph;
    });
    // Pairs may stand closer than their characters alone; the number is as wide as it was measured.
    const squeeze = width / glyphs.reduce((sum, { advance }) => sum + advance, 0);
    const stamps: Stamp[] = [];
    const write = (layer: "outline" | "ink" | "rim"): void => {
      let left = x;
      for (const glyph of glyphs) {
        const stamp = glyph[layer];
        stamps.push({ ...stamp, x: left + stamp.x, y: y + stamp.y });
        left += glyph.advance * squeeze;
      }
    };
    if (style.outlineWidth > 0) write(faded ? "rim" : "outline");
    write("ink");
    return stamps;
  }

  private faceOf(key: string): Map<string, Glyph> {
    let face = this.faces.get(key);
    if (face) return face;
    if (this.faces.size >= MOST_FACES) this.faces.clear();
    this.faces.set(key, (face = new Map()));
    return face;
  }
}

function makeGlyph(text: string, style: TextStyle, scaleX: number, scaleY: number): Glyph {
  const advance = textWidth(text, style);
  const stamp = (changes: Partial<TextStyle>): Stamp =>
    stampText([{ text, x: 0, y: 0, width: advance, style: { ...style, ...changes } }], scaleX, scaleY);
  const outline = stamp({ color: style.color.withAlpha(0) });
  const ink = stamp({ outlineColor: style.outlineColor.withAlpha(0) });
  const { plan } = outline.ticket;
  const paint = (context: CanvasRenderingContext2D): void => {
    context.save();
    plan.paint(context);
    context.restore();
    context.globalCompositeOperation = "destination-out";
    ink.ticket.plan.paint(context);
  };
  const ticket = { plan: { ...plan, key: `rim ${plan.key}`, paint }, entry: undefined };
  return { advance, outline, ink, rim: { ...outline, ticket } };
}

function stampText(pieces: readonly TextPiece[], scaleX: number, scaleY: number): Stamp {
  const { box } = extentOf(pieces);
  const plan = planText(pieces, scaleX, scaleY);
  const height = plan.height / scaleY;
  return {
    ticket: { plan, entry: undefined },
    x: box.x,
    y: box.y + box.height - height,
    width: plan.width / scaleX,
    height,
  };
}
