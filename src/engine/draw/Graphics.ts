/*
 * Records outlines step by step and turns each `fill` or `stroke` into a draw command that is kept
 * until `clear`. The drawing methods all reach the current path through `outline`, which decides
 * whether to go on with it or begin another. `draw` then hands the kept commands to the list each
 * time, without building them again.
 */
import { Color } from "../base/Color.ts";
import { registerComponents } from "../core/classes.ts";
import { UITransform } from "../core/UITransform.ts";
import type { DrawList, ShapeCommand } from "./commands.ts";
import { Path } from "./Path.ts";
import { Renderer } from "./Renderer.ts";

/**
 * Shapes drawn by code. An outline can be filled and stroked; the next step after that begins another one.
 * The colours in force at the call of `fill` or `stroke` count.
 */
export class Graphics extends Renderer {
  static readonly requires = [UITransform];
  lineWidth = 1;
  strokeColor = Color.black;
  fillColor = Color.white;
  private path = new Path();
  /**
   * Set by painting, and reset by the next step rather than at once, so that `fill` and `stroke`
   * in a row share one outline.
   */
  private painted = false;
  private shapes: ShapeCommand[] = [];

  clear(): void {
    this.shapes = [];
    this.path = new Path();
    this.painted = false;
  }
  moveTo(x: number, y: number): void {
    this.outline().moveTo(x, y);
  }
  lineTo(x: number, y: number): void {
    this.outline().lineTo(x, y);
  }
  bezierCurveTo(x1: number, y1: number, x2: number, y2: number, x: number, y: number): void {
    this.outline().bezierCurveTo(x1, y1, x2, y2, x, y);
  }
  arc(x: number, y: number, radius: number, from: number, to: number, counterclockwise = true): void {
    this.outline().arc(x, y, radius, from, to, counterclockwise);
  }
  circle(x: number, y: number, radius: number): void {
    this.outline().circle(x, y, radius);
  }
  ellipse(x: number, y: number, radiusX: number, radiusY: number): void {
    this.outline().ellipse(x, y, radiusX, radiusY);
  }
  rect(x: number, y: number, width: number, height: number): void {
    this.outline().rect(x, y, width, height);
  }
  roundRect(x: number, y: number, width: number, height: number, radius: number): void {
    this.outline().roundRect(x, y, width, height, radius);
  }
  /**
   * This counts as a step too: after a `fill` it would begin a new outline, so it belongs before
   * the painting.
   */
  close(): void {
    this.outline().close();
  }

  fill(): void {
    this.paint({ fillColor: this.fillColor, lineWidth: 0 });
  }
  stroke(): void {
    this.paint({ strokeColor: this.strokeColor, lineWidth: this.lineWidth });
  }

  override draw(list: DrawList, alpha: number): void {
    for (const shape of this.shapes) {
      // The same command objects are pushed each time; only their opacity is brought up to date.
      shape.alpha = alpha;
      list.push(shape);
    }
  }

  private outline(): Path {
    // A new path, not a cleared or extended one, because painted commands still hold the steps of
    // the old.
    if (this.painted) this.path = new Path();
    this.painted = false;
    return this.path;
  }

  private paint(paint: Pick<ShapeCommand, "fillColor" | "strokeColor" | "lineWidth">): void {
    this.painted = true;
    if (this.path.steps.length === 0) return;
    // The steps are shared, not copied. The alpha of 1 only holds until `draw` overwrites it.
    this.shapes.push({ kind: "shape", matrix: this.node.world, alpha: 1, path: this.path.steps, ...paint });
  }
}

registerComponents(Graphics);
