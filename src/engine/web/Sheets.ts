import type { Size } from "../base/math.ts";
import type { DrawTarget } from "../core/Director.ts";
import type { DrawCommand } from "../draw/commands.ts";
import type { Surface } from "../draw/Surface.ts";
import { measurer } from "../text/measurer.ts";
import { FrameMemory } from "./FrameMemory.ts";
import type { Lens } from "./Lens.ts";

/** A back end that paints on the host's canvas. */
export interface ScreenTarget extends DrawTarget {
  readonly canvas: HTMLCanvasElement;
  /** The most pixels for each point of the window that are worth its time. */
  readonly mostDensity: number;
  /** The next frame is painted even if nothing has changed. */
  invalidate(): void;
}

/** Gives the canvas the pixels for a window of so many points. */
export function fitCanvas({ canvas, mostDensity }: ScreenTarget, { width, height }: Size, density: number): void {
  const used = Math.min(density, mostDensity);
  const [pixelWidth, pixelHeight] = [Math.round(width * used), Math.round(height * used)];
  // Setting a canvas's size clears it, so that is left alone when nothing changes.
  if (canvas.width !== pixelWidth) canvas.width = pixelWidth;
  if (canvas.height !== pixelHeight) canvas.height = pixelHeight;
}

/** A change is painted twice: only the second time is it known to rest, and is put on whole pixels. */
const PAINTINGS = 2;

/** What a back end paints a draw list on: the screen, or the texture of a camera. */
export abstract class Sheet {
  abstract readonly lens: Lens;
  readonly memory = new FrameMemory();
  private due = PAINTINGS;
  private fonts = measurer.version;

  invalidate(): void {
    this.due = PAINTINGS;
  }

  /** Paints the list unless the sheet shows it already, and answers whether it did. */
  show(commands: readonly DrawCommand[], changed: boolean): boolean {
    if (changed || this.lens.changed || this.fonts !== measurer.version) this.invalidate();
    if (this.due === 0) return false;
    this.due--;
    this.fonts = measurer.version;
    this.paint(commands);
    return true;
  }

  /** Gives its pixels back. */
  abstract release(): void;
  /** In the size that the lens has now. */
  protected abstract paint(commands: readonly DrawCommand[]): void;
}

/** The sheets of a back end, and which of them a frame has to paint. A camera whose picture nobody shows costs nothing. */
export class Sheets<S extends Sheet> {
  private readonly textures = new Map<Surface, S>();

  constructor(
    readonly screen: S,
    private readonly makeTexture: () => S,
    private readonly longestSide: number,
  ) {}

  /** Absent until its camera has drawn. */
  of(surface: Surface): S | undefined {
    return this.textures.get(surface);
  }

  play(commands: readonly DrawCommand[], canvas: Size): void {
    const { screen, textures } = this;
    screen.lens.aimAtWindow(canvas);
    let changed = screen.memory.take(commands);
    for (const surface of textures.keys()) {
      if (!surface.released) continue;
      textures.get(surface)?.release();
      textures.delete(surface);
      changed = true;
    }
    for (const surface of screen.memory.surfaces) {
      if (!surface.live || surface.released) continue;
      let sheet = textures.get(surface);
      if (!sheet) textures.set(surface, (sheet = this.makeTexture()));
      sheet.lens.aimAtSurface(surface, screen.lens, this.longestSide);
      if (sheet.show(surface.commands, sheet.memory.take(surface.commands))) changed = true;
    }
    screen.show(commands, changed);
  }

  invalidate(): void {
    this.screen.invalidate();
    for (const sheet of this.textures.values()) sheet.invalidate();
  }
}
