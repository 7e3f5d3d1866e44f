import type { Color } from "../base/Color.ts";
import type { Rect } from "../base/math.ts";
import type { TextPiece, TextStyle } from "../draw/commands.ts";
import { measurer } from "../text/measurer.ts";
import type { BitmapPlan } from "./BitmapCache.ts";
import { FONT_SIZE, fontOf, prepareText, thickening } from "./fonts.ts";

interface Extent {
  box: Rect;
  outlined: boolean;
  /** A bitmap of it would be larger than what shows of it: it is drawn piece by piece. */
  long: boolean;
}

const MOST_UNITS = 400_000;

const extents = new WeakMap<readonly TextPiece[], Extent>();

export function extentOf(pieces: readonly TextPiece[]): Extent {
  let extent = extents.get(pieces);
  if (!extent) extents.set(pieces, (extent = measureExtent(pieces)));
  return extent;
}

/** A bitmap of a text's extent, with so many pixels for each unit. */
export function planText(pieces: readonly TextPiece[], sx: number, sy: number): BitmapPlan {
  const { box } = extentOf(pieces);
  // Relative to the box, so that equal texts share a bitmap wherever they stand in their nodes.
  const parts = pieces.map(({ text, x, y, style }) => `${text}|${x - box.x}|${y - box.y}|${keyOf(style)}`);
  const fonts = measurer.versionOf(pieces.map(({ text }) => text).join(""));
  return {
    key: `text ${fonts} ${sx} ${sy} ${parts.join("\n")}`,
    width: Math.ceil(box.width * sx),
    height: Math.ceil(box.height * sy),
    paint: (context) => {
      context.transform(sx, 0, 0, sy, -box.x * sx, (box.y + box.height) * sy);
      prepareText(context);
      paintText(context, pieces, 1);
    },
  };
}

/** The box that holds all ink: letters reach beyond their widths and lines, slanted ones most. */
function measureExtent(pieces: readonly TextPiece[]): Extent {
  let [left, right, bottom, top] = [Infinity, -Infinity, Infinity, -Infinity];
  let outlined = false;
  for (const { x, y, width, style } of pieces) {
    const room = style.outlineWidth + style.size * 0.1;
    left = Math.min(left, x - room);
    right = Math.max(right, x + width + room + (style.italic ? style.size * 0.2 : 0));
    bottom = Math.min(bottom, y - style.size * 0.25 - room);
    top = Math.max(top, y + style.size * 0.9 + room);
    outlined ||= style.outlineWidth > 0;
  }
  const box = { x: left, y: bottom, width: right - left, height: top - bottom };
  return { box, outlined, long: box.width * box.height > MOST_UNITS };
}

export const keyOf = ({ font, size, bold, italic, underline, color, outlineColor, outlineWidth }: TextStyle): string =>
  `${font}|${size}|${bold}|${italic}|${underline}|${color}${color.a}|${outlineColor}${outlineColor.a}|${outlineWidth}`;

/**
 * All outlines lie below all letters: a piece mustn't cut into the one before it. Letters are written in the size in which they are
 * measured, and the context is left scaled to it: browsers keep much for every size of a font that they have ever seen.
 */
export function paintText(context: CanvasRenderingContext2D, pieces: readonly TextPiece[], alpha: number): void {
  let font = "";
  let size = FONT_SIZE;
  /** Answers how many of the context's units are one of the text's. */
  const useStyle = (style: TextStyle, color: Color): number => {
    const next = fontOf(style, FONT_SIZE);
    if (next !== font) context.font = font = next;
    if (style.size !== size) context.scale(style.size / size, style.size / size);
    size = style.size;
    context.globalAlpha = (alpha * color.a) / 255;
    return FONT_SIZE / size;
  };
  for (const { text, x, y, style } of pieces) {
    if (style.outlineWidth <= 0) continue;
    const unit = useStyle(style, style.outlineColor);
    context.strokeStyle = style.outlineColor.toString();
    context.lineWidth = (style.outlineWidth * 2 + thickening(style)) * unit;
    context.strokeText(text, x * unit, -y * unit);
  }
  for (const { text, x, y, width, style } of pieces) {
    const unit = useStyle(style, style.color);
    const color = style.color.toString();
    context.fillStyle = color;
    const line = thickening(style);
    if (line > 0) {
      context.strokeStyle = color;
      context.lineWidth = line * unit;
      context.strokeText(text, x * unit, -y * unit);
    }
    context.fillText(text, x * unit, -y * unit);
    if (style.underline) {
      const thickness = Math.max(1, style.size * 0.06);
      context.fillRect(x * unit, (-y + style.size * 0.1) * unit, width * unit, thickness * unit);
    }
  }
}
