import { Color } from "../../base/Color.ts";
import type { ClipCommand, PathStep, ShapeCommand } from "../../draw/commands.ts";
import type { Lens } from "../Lens.ts";
import { type Stamp, shapeDensity, stampShape } from "./Stamp.ts";

interface Known {
  readonly path: readonly PathStep[];
  readonly steps: number;
  readonly density: number;
  readonly stamp: Stamp;
}

/** The bitmaps of shapes and of the outlines of masks: Canvas 2D paints them, so their edges are as smooth as they are there. */
export class GlShapes {
  private readonly known = new WeakMap<ShapeCommand | ClipCommand, Known>();

  stampOf(command: ShapeCommand | ClipCommand, lens: Lens): Stamp {
    const { path, matrix } = command;
    const density = shapeDensity(lens, matrix);
    const known = this.known.get(command);
    if (known?.path === path && known.steps === path.length && known.density === density) return known.stamp;
    const stamp = stampShape(
      command.kind === "shape" ? command : { path, fillColor: Color.white, lineWidth: 0 },
      density,
    );
    this.known.set(command, { path, steps: path.length, density, stamp });
    return stamp;
  }
}
