import { inversePoint } from "../base/math.ts";
import { registerComponents } from "../core/classes.ts";
import { storedFields } from "../core/storedFields.ts";
import { UITransform } from "../core/UITransform.ts";
import type { ClipCommand, DrawList } from "./commands.ts";
import { Path } from "./Path.ts";
import { Renderer } from "./Renderer.ts";

/**
 * Lets the node's children show only inside an outline. `updateGraphics` draws that outline whenever the box or the type
 * has changed; a subclass, or whoever assigns another routine, draws its own. Of the type "graphics" the outline is what
 * its owner draws into `graphics`.
 */
export class Mask extends Renderer {
  static readonly requires = [UITransform];
  declare type: "rect" | "ellipse" | "graphics";
  /** Rounds the corners of a "rect". */
  declare radius: number;
  inverted = false;
  readonly graphics = new Path();
  protected _type: Mask["type"] = "rect";
  protected _radius = 0;
  private stale = true;
  private readonly command: ClipCommand = { kind: "clip", matrix: undefined!, path: [], inverted: false };

  override onPlaced(): void {
    super.onPlaced();
    this.command.matrix = this.node.world;
  }

  updateGraphics(): void {
    const { left, bottom, width, height } = this.node.transform!;
    if (this._type === "graphics") return;
    this.graphics.clear();
    if (this._type === "rect") this.graphics.roundRect(left, bottom, width, height, this._radius);
    else this.graphics.ellipse(left + width / 2, bottom + height / 2, width / 2, height / 2);
  }

  override refresh(): void {
    this.stale = true;
  }

  override draw(list: DrawList): void {
    if (this.stale) {
      this.stale = false;
      this.updateGraphics();
    }
    this.command.path = this.graphics.steps;
    this.command.inverted = this.inverted;
    list.push(this.command);
  }

  override drawAfter(list: DrawList): void {
    list.push(UNCLIP);
  }

  /** Whether something that lies there in the world can show; drawn outlines count as their node's box. */
  contains(worldX: number, worldY: number): boolean {
    const transform = this.node.transform!;
    let inside = transform.contains(worldX, worldY);
    if (inside && this._type === "ellipse") {
      const { x, y } = inversePoint(this.node.worldMatrix, worldX, worldY);
      const { left, bottom, width, height } = transform;
      inside = ((x - left) / width - 0.5) ** 2 + ((y - bottom) / height - 0.5) ** 2 <= 0.25;
    }
    return inside !== this.inverted;
  }
}

const UNCLIP = { kind: "unclip" } as const;

storedFields(Mask, ["type", "radius"], (mask) => mask.refresh());
registerComponents(Mask);
