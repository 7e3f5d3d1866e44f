/*
 * Collects the steps of an outline as plain data, which draw commands then carry. Simple steps are
 * stored as they come, while circles and ellipses are put together from moves, arcs or curves and
 * a close. Nothing is drawn or measured here.
 */
import type { PathStep } from "./commands.ts";

/** How far a curve's control points lie from the ends of a quarter circle of radius 1. */
const QUARTER = 0.5523;

/** Records an outline; angles are radians, counter-clockwise from the right. */
export class Path {
  steps: PathStep[] = [];

  clear(): void {
    // A new array, so that a command that took the old one keeps its steps.
    this.steps = [];
  }
  moveTo(x: number, y: number): void {
    this.add({ step: "move", x, y });
  }
  lineTo(x: number, y: number): void {
    this.add({ step: "line", x, y });
  }
  bezierCurveTo(x1: number, y1: number, x2: number, y2: number, x: number, y: number): void {
    this.add({ step: "curve", x1, y1, x2, y2, x, y });
  }
  arc(x: number, y: number, radius: number, from: number, to: number, counterclockwise = true): void {
    this.add({ step: "arc", x, y, radius, from, to, clockwise: !counterclockwise });
  }
  circle(x: number, y: number, radius: number): void {
    // The arc begins at angle 0, the rightmost point, so the outline has to start there.
    this.moveTo(x + radius, y);
    this.arc(x, y, radius, 0, Math.PI * 2);
    this.close();
  }
  ellipse(x: number, y: number, radiusX: number, radiusY: number): void {
    // One curve for each quarter, from the right over y + radiusY; a radius of 100 puts the
    // control points 55.23 from the axes.
    const [kx, ky] = [radiusX * QUARTER, radiusY * QUARTER];
    this.moveTo(x + radiusX, y);
    this.bezierCurveTo(x + radiusX, y + ky, x + kx, y + radiusY, x, y + radiusY);
    this.bezierCurveTo(x - kx, y + radiusY, x - radiusX, y + ky, x - radiusX, y);
    this.bezierCurveTo(x - radiusX, y - ky, x - kx, y - radiusY, x, y - radiusY);
    this.bezierCurveTo(x + kx, y - radiusY, x + radiusX, y - ky, x + radiusX, y);
    this.close();
  }
  rect(x: number, y: number, width: number, height: number): void {
    this.roundRect(x, y, width, height, 0);
  }
  roundRect(x: number, y: number, width: number, height: number, radius: number): void {
    // A radius is at most half the shorter side: for 100 by 40, 30 becomes 20. Sizes may be
    // negative, hence the absolute values.
    const most = Math.min(Math.abs(width), Math.abs(height)) / 2;
    this.add({ step: "rect", x, y, width, height, radius: Math.max(0, Math.min(radius, most)) });
  }
  close(): void {
    this.add({ step: "close" });
  }

  protected add(step: PathStep): void {
    this.steps.push(step);
  }
}
