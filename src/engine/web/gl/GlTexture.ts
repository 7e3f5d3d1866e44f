/** Pixels on the graphics chip, the top row first. */
export class GlTexture {
  readonly handle: WebGLTexture;
  /** The batch's own: its unit in the batch of that number. */
  unit = 0;
  batch = -1;

  constructor(
    private readonly gl: WebGLRenderingContext,
    readonly width: number,
    readonly height: number,
  ) {
    this.handle = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, this.handle);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, null);
  }

  write(x: number, y: number, canvas: HTMLCanvasElement): void {
    const { gl } = this;
    gl.bindTexture(gl.TEXTURE_2D, this.handle);
    gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
  }

  release(): void {
    this.gl.deleteTexture(this.handle);
  }
}

/** A part of a texture, in shares of it from its upper left corner. */
export interface Region {
  readonly texture: GlTexture;
  readonly u: number;
  readonly v: number;
  readonly width: number;
  readonly height: number;
}
