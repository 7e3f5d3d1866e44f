import type { Color } from "../base/Color.ts";
import type { Rect } from "../base/math.ts";
import type { TextCommand, TextPiece, TextStyle } from "../draw/commands.ts";
import { measurer } from "../text/measurer.ts";
import type { BitmapCache, BitmapPlan } from "./BitmapCache.ts";
import { fontOf, prepareText, thickening } from "./fonts.ts";
import { bitmapScale, type Projection } from "./Projection.ts";

/** Longer texts are drawn piece by piece: a bitmap of them would be larger than what shows of it. */
const MOST_UNITS = 400_000;

interface Extent {
  box: Rect;
  outlined: boolean;
}

/** Draws texts. Outlines are slow in every frame, so an outlined text that stays is kept as a bitmap. */
export class TextPainter {
  private readonly extents = new WeakMap<readonly TextPiece[], Extent>();

  constructor(
    private readonly context: CanvasRenderingContext2D,
    private readonly projection: Projection,
    private readonly bitmaps: BitmapCache,
  ) {}

  boxOf(command: TextCommand): Rect {
    return this.extentOf(command.pieces).box;
  }

  draw(command: TextCommand): void {
    const { matrix, pieces, alpha } = command;
    const { box, outlined } = this.extentOf(pieces);
    const scale = bitmapScale(matrix);
    if (outlined && box.width * box.height <= MOST_UNITS) {
      const bitmap = this.bitmaps.getLasting(pieces, measurer.version, scale, () => this.plan(pieces, box, scale));
      if (bitmap) {
        this.context.globalAlpha = alpha;
        this.projection.stamp(bitmap.canvas, matrix, box.x, box.y + box.height, scale);
        return;
      }
    }
    this.projection.enter(matrix);
    paintText(this.context, pieces, alpha);
    this.context.globalAlpha = alpha;
  }

  private plan(pieces: readonly TextPiece[], box: Rect, scale: number): BitmapPlan {
    const [sx, sy] = [this.projection.scaleX * scale, this.projection.scaleY * scale];
    // Relative to the box, so that equal texts share a bitmap wherever they stand in their nodes.
    const parts = pieces.map(({ text, x, y, style }) => `${text}|${x - box.x}|${y - box.y}|${keyOf(style)}`);
    return {
      key: `text ${measurer.version} ${scale} ${parts.join("\n")}`,
      width: Math.ceil(box.width * sx),
      height: Math.ceil(box.height * sy),
      paint: (context) => {
        context.setTransform(sx, 0, 0, sy, -box.x * sx, (box.y + box.height) * sy);
        prepareText(context);
        paintText(context, pieces, 1);
      },
    };
  }

  private extentOf(pieces: readonly TextPiece[]): Extent {
    let extent = this.extents.get(pieces);
    if (!extent) this.extents.set(pieces, (extent = measureExtent(pieces)));
    return extent;
  }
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
  return { box: { x: left, y: bottom, width: right - left, height: top - bottom }, outlined };
}

const keyOf = ({ font, size, bold, italic, underline, color, outlineColor, outlineWidth }: TextStyle): string =>
  `${font}|${size}|${bold}|${italic}|${underline}|${color}${color.a}|${outlineColor}${outlineColor.a}|${outlineWidth}`;

/** All outlines lie below all letters: a piece mustn't cut into the one before it. */
function paintText(context: CanvasRenderingContext2D, pieces: readonly TextPiece[], alpha: number): void {
  let font = "";
  const useStyle = (style: TextStyle, color: Color): void => {
    const next = fontOf(style);
    if (next !== font) context.font = font = next;
    context.globalAlpha = (alpha * color.a) / 255;
  };
  for (const { text, x, y, style } of pieces) {
    if (style.outlineWidth <= 0) continue;
    useStyle(style, style.outlineColor);
    context.strokeStyle = style.outlineColor.toString();
    context.lineWidth = style.outlineWidth * 2 + thickening(style);
    context.strokeText(text, x, -y);
  }
  for (const { text, x, y, width, style } of pieces) {
    useStyle(style, style.color);
    const color = style.color.toString();
    context.fillStyle = color;
    const line = thickening(style);
    if (line > 0) {
      context.strokeStyle = color;
      context.lineWidth = line;
      context.strokeText(text, x, -y);
    }
    context.fillText(text, x, -y);
    if (style.underline) context.fillRect(x, -y + style.size * 0.1, width, Math.max(1, style.size * 0.06));
  }
}
