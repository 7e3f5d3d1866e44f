import type { Color } from "../../base/Color.ts";
import { identity, type Matrix } from "../../base/math.ts";
import type { Edges, Lens } from "../Lens.ts";
import { GlTexture, type Region } from "./GlTexture.ts";
import { Program, UNITS } from "./Program.ts";

const MOST_QUADS = 4096;
/** A vertex: x, y, u and v as floats, then tint and manner as four bytes each. */
const WORDS = 6;
const GRAY = 1 << 8;

export interface MaskInForce {
  readonly region: Region;
  /** From pixels to shares of the region, as the columns of a 3 × 3 matrix. */
  readonly toMask: number[];
  readonly inverted: boolean;
}

/** Gathers quads, and draws them in one call when the textures, the room or the clip run out. */
export class Batch {
  /** From the coordinates of the command at hand to pixels. */
  readonly matrix: Matrix = identity();
  private readonly floats = new Float32Array(MOST_QUADS * 4 * WORDS);
  private readonly words = new Uint32Array(this.floats.buffer);
  private used = 0;
  private number = 0;
  private readonly textures: GlTexture[] = [];
  /** For units without a task: none may keep the texture that is being drawn into. */
  readonly blank: GlTexture;
  private readonly programs: Program[];
  private masks: readonly MaskInForce[] = [];
  private tint = 0;
  private manner = 0;
  private width = 0;
  private height = 0;
  private onScreen = true;

  constructor(private readonly gl: WebGLRenderingContext) {
    this.programs = [new Program(gl, 0)];
    this.blank = new GlTexture(gl, 1, 1);
    const corners = [0, 1, 2, 0, 2, 3];
    const indices = Uint16Array.from({ length: MOST_QUADS * 6 }, (_, i) => Math.floor(i / 6) * 4 + corners[i % 6]!);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, indices, gl.STATIC_DRAW);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.vertexAttribPointer(0, 2, gl.FLOAT, false, WORDS * 4, 0);
    gl.vertexAttribPointer(1, 2, gl.FLOAT, false, WORDS * 4, 8);
    gl.vertexAttribPointer(2, 4, gl.UNSIGNED_BYTE, true, WORDS * 4, 16);
    gl.vertexAttribPointer(3, 2, gl.UNSIGNED_BYTE, false, WORDS * 4, 20);
    for (let attribute = 0; attribute < 4; attribute++) gl.enableVertexAttribArray(attribute);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
    gl.enable(gl.BLEND);
    gl.enable(gl.SCISSOR_TEST);
  }

  /** Clears a frame buffer, or without one the screen, and draws there from now on. */
  begin(buffer: WebGLFramebuffer | null, { width, height }: Lens): void {
    const { gl } = this;
    this.width = width;
    this.height = height;
    this.onScreen = buffer === null;
    this.masks = [];
    gl.bindFramebuffer(gl.FRAMEBUFFER, buffer);
    gl.viewport(0, 0, width, height);
    gl.scissor(0, 0, width, height);
    gl.clear(gl.COLOR_BUFFER_BIT);
  }

  clip({ left, top, right, bottom }: Edges, masks: readonly MaskInForce[]): void {
    this.flush();
    this.masks = masks;
    const y = this.onScreen ? this.height - bottom : top;
    this.gl.scissor(left, y, Math.max(0, right - left), Math.max(0, bottom - top));
  }

  /** The next quads lie in the coordinates of this command. */
  enter({ scaleX, scaleY, left, base }: Lens, m: Matrix): void {
    const { matrix } = this;
    matrix.a = scaleX * m.a;
    matrix.b = -scaleY * m.b;
    matrix.c = scaleX * m.c;
    matrix.d = -scaleY * m.d;
    matrix.tx = left + scaleX * m.tx;
    matrix.ty = base - scaleY * m.ty;
  }

  /** Moves what follows by less than a pixel, so that this point of an upright command lies on a whole one. */
  snap(x: number, y: number): void {
    const { matrix } = this;
    matrix.tx = Math.round(matrix.a * x + matrix.tx) - matrix.a * x;
    matrix.ty = Math.round(matrix.d * y + matrix.ty) - matrix.d * y;
  }

  tone({ r, g, b }: Color, alpha: number, gray: boolean): void {
    this.tint = (r * alpha + 0.5) | ((g * alpha + 0.5) << 8) | ((b * alpha + 0.5) << 16) | ((255 * alpha + 0.5) << 24);
    this.manner = gray ? GRAY : 0;
  }

  /** Makes room for one quad of this texture; four calls of `corner` follow, around it. */
  open(texture: GlTexture): void {
    const known = texture.batch === this.number;
    if (this.used === this.floats.length || (!known && this.textures.length === UNITS - this.masks.length))
      this.flush();
    if (texture.batch !== this.number) {
      texture.batch = this.number;
      texture.unit = this.textures.push(texture) - 1;
    }
    this.manner = (this.manner & GRAY) | texture.unit;
  }

  corner(x: number, y: number, u: number, v: number): void {
    const { floats, words, matrix, used } = this;
    floats[used] = matrix.a * x + matrix.c * y + matrix.tx;
    floats[used + 1] = matrix.b * x + matrix.d * y + matrix.ty;
    floats[used + 2] = u;
    floats[used + 3] = v;
    words[used + 4] = this.tint;
    words[used + 5] = this.manner;
    this.used = used + WORDS;
  }

  /** A region in a box, of which `top` is the upper edge. */
  quad(region: Region, left: number, top: number, width: number, height: number): void {
    const { u, v } = region;
    this.open(region.texture);
    this.corner(left, top, u, v);
    this.corner(left + width, top, u + region.width, v);
    this.corner(left + width, top - height, u + region.width, v + region.height);
    this.corner(left, top - height, u, v + region.height);
  }

  flush(): void {
    if (this.used === 0) return;
    const { gl, masks, textures } = this;
    const program = (this.programs[masks.length] ??= new Program(gl, masks.length));
    gl.useProgram(program.handle);
    // The screen's first row is its lowest; a texture's is to be its top one, like that of any picture.
    const down = this.onScreen ? -1 : 1;
    gl.uniform4f(program.frame, 2 / this.width, (2 * down) / this.height, -1, -down);
    for (const [i, { region, toMask, inverted }] of masks.entries()) {
      const uniforms = program.masks[i]!;
      gl.uniformMatrix3fv(uniforms.toMask, false, toMask);
      gl.uniform4f(uniforms.region, region.u, region.v, region.width, region.height);
      gl.uniform1f(uniforms.inverted, inverted ? 1 : 0);
    }
    for (let unit = 0; unit < UNITS; unit++) {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, (textures[unit] ?? masks[UNITS - 1 - unit]?.region.texture ?? this.blank).handle);
    }
    gl.bufferData(gl.ARRAY_BUFFER, this.floats.subarray(0, this.used), gl.STREAM_DRAW);
    gl.drawElements(gl.TRIANGLES, (this.used / (4 * WORDS)) * 6, gl.UNSIGNED_SHORT, 0);
    this.used = 0;
    this.number++;
    textures.length = 0;
  }
}
