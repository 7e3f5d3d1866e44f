/*
 * Plays our draw commands through pixi.js, so that both renderers can be timed on the same list.
 * open() must have finished before the first play(). Each play() finds or makes the display object
 * of every command, puts it at the command's index on the stage and renders once. Our coordinates
 * run upwards from the bottom and those of pixi.js downwards from the top, so place() mirrors each
 * matrix and the stage is moved down by its height.
 */
import { BitmapText, Container, Matrix, Sprite, Text, Texture, WebGLRenderer } from "pixi.js";
import type { DrawTarget } from "../../../src/engine/core/Director.ts";
import { view } from "../../../src/engine/core/view.ts";
import type { DrawCommand, PictureCommand, TextCommand } from "../../../src/engine/draw/commands.ts";
import type { WebPicture } from "../../../src/engine/web/WebPicture.ts";

/** Feeds pictures and one-line texts to pixi.js. Each keeps its display object, and only what has changed is written. */
export class PixiTarget implements DrawTarget {
  readonly renderer = new WebGLRenderer();
  private readonly stage = new Container();
  private readonly sprites = new Map<PictureCommand, Sprite>();
  /** By their matrices: a label has a new command with each text. */
  private readonly labels = new Map<object, Text | BitmapText>();
  /**
   * Scratch space for place(). setFromMatrix takes the matrix apart into position, scale and
   * rotation, so it can be overwritten for the next object.
   */
  private readonly matrix = new Matrix();

  constructor(private readonly textKind: "Text" | "BitmapText") {}

  async open(canvas: HTMLCanvasElement): Promise<this> {
    const { width, height } = view.designSize;
    // The stage is laid out in design units, and the resolution scales it to the canvas's real
    // pixels.
    await this.renderer.init({ canvas, width, height, resolution: canvas.width / width, backgroundAlpha: 0 });
    this.stage.y = height;
    return this;
  }

  play(commands: readonly DrawCommand[]): void {
    const { stage } = this;
    for (let i = 0; i < commands.length; i++) {
      const command = commands[i]!;
      if (command.kind !== "picture" && command.kind !== "text") throw new Error(`No ${command.kind} is expected`);
      const shown = command.kind === "picture" ? this.sprite(command) : this.label(command);
      shown.alpha = command.alpha;
      // The order of children is the order of drawing. While the list keeps its order, nothing is
      // moved.
      if (stage.children[i] !== shown) stage.addChildAt(shown, i);
    }
    // What is left behind the last command belongs to an earlier, longer list. It leaves the stage
    // but stays in its map for later use.
    if (stage.children.length > commands.length) stage.removeChildren(commands.length);
    this.renderer.render(stage);
  }

  private sprite(command: PictureCommand): Sprite {
    // Found by the command object itself, so the texture is the one that the command had when it
    // was first played.
    let sprite = this.sprites.get(command);
    if (!sprite) {
      sprite = new Sprite(Texture.from((command.picture as WebPicture).pixels.image as HTMLCanvasElement));
      this.sprites.set(command, sprite);
    }
    const { box } = command;
    const { width, height } = sprite.texture;
    // pixi.js hangs a sprite from its top left corner, which is y + height where y points up. A
    // box 32 wide over a texture 64 wide gives a scale of 0.5.
    this.place(sprite, command, box.x, box.y + box.height, box.width / width, box.height / height);
    return sprite;
  }

  private label(command: TextCommand): Text | BitmapText {
    const { text, x, y, style } = command.pieces[0]!;
    let label = this.labels.get(command.matrix);
    if (!label) {
      // A stroke is centred on the glyph's edge and only half of it shows outside, hence twice the
      // width.
      const stroke = { color: `${style.outlineColor}`, width: style.outlineWidth * 2, join: "round" } as const;
      const look = { fontFamily: "Lilita One", fontSize: style.size, fill: `${style.color}`, stroke };
      // One style for all, or each bitmap text would get a font of its own.
      const options = { style: this.labels.values().next().value?.style ?? look };
      label = this.textKind === "Text" ? new Text(options) : new BitmapText(options);
      this.labels.set(command.matrix, label);
    }
    label.text = text;
    this.place(label, command, x, y + style.size, 1, 1);
    return label;
  }

  private place(
    shown: Container,
    { matrix: m }: PictureCommand | TextCommand,
    x: number,
    y: number,
    sx: number,
    sy: number,
  ): void {
    // The corner goes through the command's matrix first, then y is mirrored. With an identity
    // matrix, a 32 × 32 box at (10, 20) and a 64 × 64 texture, x and y are 10 and 52, and the
    // matrix becomes (0.5, 0, 0, 0.5, 10, -52).
    const [tx, ty] = [m.a * x + m.c * y + m.tx, m.b * x + m.d * y + m.ty];
    shown.setFromMatrix(this.matrix.set(m.a * sx, -m.b * sx, -m.c * sy, m.d * sy, tx, -ty));
  }
}
