import { SpriteFrame } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import type { Vec2 } from "../base/math.ts";
import { registerComponents } from "../core/classes.ts";
import { storedFields } from "../core/storedFields.ts";
import { UITransform } from "../core/UITransform.ts";
import type { DrawList, Fill, PictureCommand, ShapeCommand, Slice } from "./commands.ts";
import { pictureCommand } from "./pictureCommand.ts";
import { Renderer } from "./Renderer.ts";

const HEAT = Color.hex("#FF5A1E");
const HEAT_ALPHA = 0.14;

/** Shows a picture in the node's box. */
export class Sprite extends Renderer {
  static readonly requires = [UITransform];
  declare spriteFrame: SpriteFrame | null;
  declare type: "simple" | "sliced" | "tiled" | "filled";
  /** Left, top, right and bottom borders that keep their size in a "sliced" sprite. */
  declare slice: Slice;
  declare grayscale: boolean;
  declare fillType: Fill["kind"];
  /** See `Fill`: where a "filled" sprite begins to show, and how much of it does. */
  declare fillStart: number;
  declare fillRange: number;
  declare fillCenter: Vec2;
  /** "original": the node takes the size of each frame that it is given. */
  declare sizeMode: "custom" | "original";
  /**
   * What `time` does. "roll": the picture moves to the left and comes round again, once for each 1 of `time` × `timeRate`.
   * "flash": it comes and goes once for each 1.
   */
  timeEffect: "roll" | "flash" = "roll";
  time = 0;
  timeRate = 1;
  /** Draws its box flat and faint in place of the picture: the more often a pixel is painted, the hotter it looks. */
  showsOverdraw = false;
  protected _spriteFrame: SpriteFrame | null = null;
  protected _type: Sprite["type"] = "simple";
  protected _slice: Slice = [0, 0, 0, 0];
  protected _grayscale = false;
  protected _fillType: Fill["kind"] = "horizontal";
  protected _fillStart = 0;
  protected _fillRange = 1;
  protected _fillCenter: Vec2 = { x: 0.5, y: 0.5 };
  protected _sizeMode: Sprite["sizeMode"] = "custom";
  private stale = true;
  private command: PictureCommand | undefined;

  override onFilled(): void {
    this.changed();
  }

  override refresh(): void {
    this.stale = true;
  }

  override draw(list: DrawList, alpha: number): void {
    if (this.stale) this.command = this.describe();
    const command = this.command;
    if (!command) return;
    if (this.showsOverdraw) return list.push(heatOf(command));
    const turns = this.time * this.timeRate;
    const phase = turns - Math.floor(turns);
    if (this.timeEffect === "flash") command.alpha = alpha * Math.sin(phase * Math.PI);
    else {
      command.alpha = alpha;
      command.shift = phase;
    }
    command.color = this.color;
    list.push(command);
  }

  changed(): void {
    this.stale = true;
    if (this._sizeMode !== "original" || !this._spriteFrame) return;
    const { width, height } = this._spriteFrame.originalSize;
    this.node.transform?.setSize(width, height);
  }

  private describe(): PictureCommand | undefined {
    this.stale = false;
    const frame = this._spriteFrame;
    const transform = this.node.transform;
    // Something else than a frame may lie where a table's path points.
    if (!(frame instanceof SpriteFrame) || !transform) return undefined;
    const { left: x, bottom: y, width, height } = transform;
    const command = pictureCommand(this.node.world, frame, { x, y, width, height });
    command.gray = this._grayscale;
    if (this._type === "sliced") command.slice = this._slice;
    if (this._type === "simple" && isPulled(frame, width, height)) command.slice = frame.texture.picture.slice;
    if (this._type === "tiled") command.tiled = true;
    if (this._type === "filled") {
      const { x: centerX, y: centerY } = this._fillCenter;
      command.fill = { kind: this._fillType, start: this._fillStart, range: this._fillRange, centerX, centerY };
    }
    return command;
  }
}

const heatOf = ({ matrix, box }: PictureCommand): ShapeCommand => ({
  kind: "shape",
  matrix,
  alpha: HEAT_ALPHA,
  path: [{ step: "rect", ...box, radius: 0 }],
  fillColor: HEAT,
  lineWidth: 0,
});

/** Whether the box has another shape than the picture, and not just another size. */
function isPulled({ rect }: SpriteFrame, width: number, height: number): boolean {
  const [across, up] = [width / rect.width, height / rect.height];
  return Math.max(across, up) > 1.15 * Math.min(across, up);
}

storedFields(
  Sprite,
  ["spriteFrame", "type", "slice", "grayscale", "fillType", "fillStart", "fillRange", "fillCenter", "sizeMode"],
  (sprite) => sprite.changed(),
);
registerComponents(Sprite);
