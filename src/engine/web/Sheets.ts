import { identity, type Size } from "../base/math.ts";
import type { DrawTarget } from "../core/Director.ts";
import type { DrawCommand, PictureCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";
import { measurer } from "../text/measurer.ts";
import type { Lens } from "./Lens.ts";
import { Entry, type Film, Plate } from "./Plate.ts";
import { Tiles } from "./Tiles.ts";

/** A back end that paints on the host's canvas. */
export interface ScreenTarget extends DrawTarget {
  readonly canvas: HTMLCanvasElement;
  /** The pixels that the canvas has from the next painted frame on; without it, those that it has. */
  size: Size | undefined;
  /** The most pixels for each point of the window that are worth its time. */
  readonly mostDensity: number;
  /** The next frame is painted even if nothing has changed. */
  invalidate(): void;
}

/** Gives the canvas the pixels for a window of so many points: at once while it is empty, else with the next painted frame. */
export function fitCanvas(target: ScreenTarget, { width, height }: Size, density: number): void {
  const used = Math.min(density, target.mostDensity);
  const size = { width: Math.round(width * used), height: Math.round(height * used) };
  if (!target.size) resizeCanvas(target.canvas, size);
  target.size = size;
}

/** Setting a canvas's size clears it, so only what is painted next does that, and not when nothing changes. */
export function resizeCanvas(canvas: Size, { width, height }: Size): void {
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

/** What a back end paints a draw list on: the screen, or the texture of a camera. */
export abstract class Sheet<L extends Lens = Lens> {
  readonly plate: Plate<L>;
  protected readonly tiles = new Tiles();
  /** All of the sheet, as the clip around every list. */
  private readonly frame = new Entry({ kind: "clip", matrix: identity(), path: [], inverted: false });
  private fonts = measurer.version;

  constructor(readonly lens: L) {
    this.plate = new Plate(lens);
    this.frame.isBox = this.frame.isBoxed = true;
  }

  invalidate(): void {
    this.tiles.invalidate();
  }

  /** Paints what of the list the sheet doesn't show already, and answers whether there was any. */
  show(commands: readonly DrawCommand[], filmOf: (command: PictureCommand) => Film): boolean {
    const { lens, tiles, frame } = this;
    tiles.begin(lens.width, lens.height);
    if (lens.changed || this.fonts !== measurer.version) this.invalidate();
    this.fonts = measurer.version;
    frame.isChanged = lens.changed;
    frame.right = lens.width;
    frame.bottom = lens.height;
    this.plate.take(commands, tiles, frame, filmOf);
    if (!tiles.settle()) return false;
    this.paint();
    return true;
  }

  /** For a camera's list that is drawn on this sheet. */
  abstract newLens(): L;
  /** Gives its pixels back. */
  abstract release(): void;
  /** In the size that the lens has now. */
  protected abstract paint(): void;
}

/**
 * The sheets of a back end, and which of them a frame has to paint. A camera's picture that the screen shows as it is gets
 * drawn right there; for any other there is a texture. One that nobody shows costs nothing.
 */
export class Sheets<S extends Sheet> {
  private readonly textures = new Map<Surface, S>();
  private readonly plates = new WeakMap<PictureCommand, Plate>();
  /** The cameras whose textures this frame has painted or dropped. */
  private readonly painted = new Set<Surface>();

  constructor(
    readonly screen: S,
    private readonly makeTexture: () => S,
    private readonly longestSide: number,
  ) {}

  /** Absent until it is needed. */
  of(surface: Surface): S | undefined {
    return this.textures.get(surface);
  }

  /**
   * Of the screen's list, what a frame can show. Below a window that fills the screen lie the main screen and its battle, which
   * are neither looked at nor need their pixels.
   */
  inSight(commands: readonly DrawCommand[], canvas: Size): readonly DrawCommand[] {
    const { lens, plate } = this.screen;
    const ground = lens.showsWindow(canvas) ? plate.groundOf(commands) : 0;
    return ground > 0 ? commands.slice(ground) : commands;
  }

  play(commands: readonly DrawCommand[], canvas: Size): void {
    const { screen, textures, painted } = this;
    screen.lens.aimAtWindow(canvas);
    painted.clear();
    for (const surface of textures.keys()) if (surface.released) this.drop(surface);
    for (const command of commands) {
      if (command.kind !== "picture" || !(command.picture instanceof Surface)) continue;
      if (this.isInPlace(command)) this.drop(command.picture);
      else this.paintTexture(command.picture);
    }
    screen.show(commands, this.filmOf);
  }

  invalidate(): void {
    this.screen.invalidate();
    for (const sheet of this.textures.values()) sheet.invalidate();
  }

  private readonly filmOf = (command: PictureCommand): Film => {
    const surface = command.picture as Surface;
    if (!this.isInPlace(command)) return this.painted.has(surface);
    let plate = this.plates.get(command);
    if (!plate) this.plates.set(command, (plate = new Plate(this.screen.newLens())));
    plate.lens.aimThrough(command, this.screen.lens);
    return { plate, commands: surface.commands };
  };

  private isInPlace(command: PictureCommand): boolean {
    const { picture, alpha, color, gray } = command;
    const { live, released, width, height } = picture as Surface;
    if (!live || released || gray || alpha < 1 || color.r + color.g + color.b < WHITE) return false;
    const { lens } = this.screen;
    return lens.copies(command, { width: Math.round(width * lens.scaleX), height: Math.round(height * lens.scaleY) });
  }

  private drop(surface: Surface): void {
    const sheet = this.textures.get(surface);
    if (!sheet) return;
    sheet.release();
    this.textures.delete(surface);
    this.painted.add(surface);
  }

  private paintTexture(surface: Surface): void {
    const { commands, live } = surface;
    let sheet = this.textures.get(surface);
    // One whose camera rests keeps its last picture, which it may have had on the screen alone.
    if (!live && sheet) commands.length = 0;
    if (surface.released || (!live && commands.length === 0)) return;
    if (!sheet) this.textures.set(surface, (sheet = this.makeTexture()));
    sheet.lens.aimAtSurface(surface, this.screen.lens, this.longestSide);
    if (sheet.show(commands, noFilm)) this.painted.add(surface);
    if (!live) commands.length = 0;
  }
}

const WHITE = 3 * 255;
const noFilm = (): Film => false;
