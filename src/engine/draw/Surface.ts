import { Texture } from "../assets/Asset.ts";
import type { DrawCommand, Picture } from "./commands.ts";

/** A picture that a camera draws. It carries its own draw list, which a back end paints before the list that shows it. */
export class Surface implements Picture {
  /** In coordinates of the world. A back end that has drawn the last picture of a camera that rests empties it. */
  readonly commands: DrawCommand[] = [];
  /** The point of the world in the middle of the picture, and the picture's units for each unit of the world. */
  centerX = 0;
  centerY = 0;
  zoom = 1;
  /** While no camera draws it, it keeps its last picture. */
  live = false;
  /** Tells the back end to give its pixels back. */
  released = false;

  constructor(
    readonly width: number,
    readonly height: number,
  ) {}
}

/** What a camera draws into and a sprite frame shows. Its size counts in design units; its pixels are as fine as the screen's. */
export class RenderTexture extends Texture {
  declare readonly picture: Surface;

  constructor(width: number, height: number) {
    super("", new Surface(Math.max(1, width), Math.max(1, height)));
  }

  override destroy(): void {
    super.destroy();
    this.picture.released = true;
    this.picture.commands.length = 0;
  }
}
