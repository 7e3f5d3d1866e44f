import type { Size, Vec2 } from "../base/math.ts";
import { ApplicationEvent, application } from "./application.ts";

/** How the design area fills the window: stretched along both axes, or as a whole in its own shape, in the middle. */
export type FitPolicy = "exactFit" | "showAll";

/**
 * The window that the host gives the game, and the area in design units that is shown in it. Sizes of the window count in
 * the host's points from its upper left corner, design units from the lower left one.
 */
export class View {
  policy: FitPolicy = "showAll";
  /** For the host's shell: the points at the window's upper edge that a notch or a status bar covers. */
  coveredTop = 0;
  private design: Size = { width: 720, height: 1280 };
  private window: Size = { width: 720, height: 1280 };

  get designSize(): Size {
    return { ...this.design };
  }
  /** Without a policy the one that is set stays. */
  setDesignSize(width: number, height: number, policy = this.policy): void {
    this.design = { width, height };
    this.policy = policy;
  }

  get windowSize(): Size {
    return { ...this.window };
  }
  /** For the host's shell: the window has another size now. */
  resize(width: number, height: number): void {
    if (width === this.window.width && height === this.window.height) return;
    this.window = { width, height };
    application.emit(ApplicationEvent.resize, width, height);
  }

  /** Points of the window per design unit. */
  get scaleX(): number {
    return this.scales().x;
  }
  get scaleY(): number {
    return this.scales().y;
  }

  /** The part of the window that shows the design area, in the window's points. */
  get viewport(): Vec2 & Size {
    const { x, y } = this.scales();
    const width = this.design.width * x;
    const height = this.design.height * y;
    return { x: (this.window.width - width) / 2, y: (this.window.height - height) / 2, width, height };
  }

  /** How much of the design area's upper edge is covered, in design units. */
  get safeTop(): number {
    return Math.max(0, this.coveredTop - this.viewport.y) / this.scaleY;
  }

  toDesign(x: number, y: number): Vec2 {
    const port = this.viewport;
    return { x: (x - port.x) / this.scaleX, y: this.design.height - (y - port.y) / this.scaleY };
  }

  toWindow(x: number, y: number): Vec2 {
    const port = this.viewport;
    return { x: port.x + x * this.scaleX, y: port.y + (this.design.height - y) * this.scaleY };
  }

  private scales(): Vec2 {
    const x = this.window.width / this.design.width;
    const y = this.window.height / this.design.height;
    return this.policy === "exactFit" ? { x, y } : { x: Math.min(x, y), y: Math.min(x, y) };
  }
}

export const view = new View();
