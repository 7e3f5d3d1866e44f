/*
 * Gives the painter a place to draw: the canvas, or a texture whose region other sheets can then
 * show as a picture. Before each paint the place is fitted to the lens, and the texture is kept as
 * long as its size stays the same.
 */
import { Lens } from "../Lens.ts";
import { resizeCanvas, Sheet } from "../Sheets.ts";
import type { GlPainter } from "./GlPainter.ts";
import { GlTexture, type Region } from "./GlTexture.ts";

/** The screen, or a texture with the frame buffer that draws into it. */
export class GlSheet extends Sheet {
  /** All of its texture. */
  region: Region | undefined;
  /**
   * Stays null for the screen, which the batch takes as the sign to draw on the canvas.
   */
  private buffer: WebGLFramebuffer | null = null;

  constructor(
    private readonly gl: WebGLRenderingContext,
    private readonly painter: GlPainter,
    private readonly kind: "screen" | "texture",
  ) {
    super(new Lens());
  }

  override newLens(): Lens {
    return new Lens();
  }

  override release(): void {
    this.gl.deleteFramebuffer(this.buffer);
    this.region?.texture.release();
    this.buffer = null;
    this.region = undefined;
  }

  /** The chip keeps nothing of the last frame. */
  protected override paint(): void {
    // Comes before the painting, since a new size replaces the buffer that is passed on below.
    if (this.kind === "texture") this.fitTexture();
    else resizeCanvas(this.gl.canvas, this.lens);
    this.tiles.take();
    this.painter.paint(this.plate, this.tiles, this.buffer);
  }

  private fitTexture(): void {
    const { gl } = this;
    const { width, height } = this.lens;
    // Without a region the width compared is undefined, so the first paint goes on to make one.
    if (this.region?.texture.width === width && this.region.texture.height === height) return;
    this.release();
    const texture = new GlTexture(gl, width, height);
    this.region = { texture, u: 0, v: 0, width: 1, height: 1 };
    this.buffer = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.buffer);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture.handle, 0);
  }
}
