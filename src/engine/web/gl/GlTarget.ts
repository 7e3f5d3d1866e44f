import type { Size } from "../../base/math.ts";
import type { DrawCommand } from "../../draw/commands.ts";
import { hasAllPictures, preparePictures } from "../readyPictures.ts";
import { type ScreenTarget, Sheets } from "../Sheets.ts";
import { longestSideOf } from "./Atlas.ts";
import { GlPainter } from "./GlPainter.ts";
import { GlSheet } from "./GlSheet.ts";

/** Everything is a quad whose picture brings its own soft edges: more samples, depth and stencil would only cost. */
export const GL_OPTIONS: WebGLContextAttributes = { antialias: false, depth: false, stencil: false };

/** Plays the draw list with WebGL; where nothing is drawn, the page behind the canvas shows. */
export class GlTarget implements ScreenTarget {
  readonly mostDensity = 3;
  size: Size | undefined;
  /** All that lives on the graphics chip. It goes with a lost context, and is made anew from the next draw list. */
  private device: { painter: GlPainter; sheets: Sheets<GlSheet> } | undefined;

  constructor(
    readonly canvas: HTMLCanvasElement,
    private readonly gl: WebGLRenderingContext,
  ) {
    // A mini-game's canvas may have no events; there the loss is noticed by the next frame.
    canvas.addEventListener?.("webglcontextlost", (event) => {
      // Else the browser never gives it back.
      event.preventDefault();
      this.device = undefined;
    });
  }

  play(commands: readonly DrawCommand[]): void {
    if (this.gl.isContextLost()) {
      this.device = undefined;
      return;
    }
    const { sheets, painter } = (this.device ??= this.open());
    const size = this.size ?? this.canvas;
    const seen = sheets.inSight(commands, size);
    if (!hasAllPictures(seen, size)) return;
    sheets.play(seen, size);
    painter.sweep();
  }

  prepare(commands: readonly DrawCommand[]): Promise<void> {
    return preparePictures(commands, this.size ?? this.canvas);
  }

  invalidate(): void {
    this.device?.sheets.invalidate();
  }

  private open(): { painter: GlPainter; sheets: Sheets<GlSheet> } {
    const { gl } = this;
    const painter: GlPainter = new GlPainter(gl, (surface) => sheets.of(surface)?.region);
    const screen = new GlSheet(gl, painter, "screen");
    const sheets = new Sheets(screen, () => new GlSheet(gl, painter, "texture"), longestSideOf(gl));
    return { painter, sheets };
  }
}
