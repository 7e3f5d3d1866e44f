/** Every device has eight texture units; the masks in force take theirs from the batch. */
export const UNITS = 8;
export const MOST_MASKS = 4;

/** In the order of a vertex's fields. */
const ATTRIBUTES = ["place", "point", "tint", "manner"];

const times = (count: number, line: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => line(index)).join("\n");

/** Places come in pixels. The manner holds the number of the texture unit, and 1 for grey. */
const vertexShader = (masks: number): string => `
attribute vec2 place, point, manner;
attribute vec4 tint;
uniform vec4 frame;
varying vec2 vPoint, vManner;
varying vec4 vTint;
${times(masks, (i) => `uniform mat3 toMask${i}; varying vec2 vMask${i};`)}
void main() {
  gl_Position = vec4(place * frame.xy + frame.zw, 0.0, 1.0);
  vPoint = point;
  vTint = tint;
  vManner = manner;
  ${times(masks, (i) => `vMask${i} = (toMask${i} * vec3(place, 1.0)).xy;`)}
}`;

/** All colours have their alpha multiplied in. A mask is a bitmap with a clear rim, which goes on for ever outside of it. */
const fragmentShader = (masks: number): string => `
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
varying vec2 vPoint, vManner;
varying vec4 vTint;
${times(UNITS, (i) => `uniform sampler2D unit${i};`)}
${times(masks, (i) => `uniform vec4 region${i}; uniform float inverted${i}; varying vec2 vMask${i};`)}
void main() {
  vec4 color;
  ${times(UNITS - masks - 1, (i) => `if (vManner.x < ${i}.5) color = texture2D(unit${i}, vPoint); else`)}
  color = texture2D(unit${UNITS - masks - 1}, vPoint);
  color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), vManner.y);
  ${times(masks, (i) => {
    const point = `region${i}.xy + clamp(vMask${i}, 0.0, 1.0) * region${i}.zw`;
    return `color *= abs(inverted${i} - texture2D(unit${UNITS - 1 - i}, ${point}).a);`;
  })}
  gl_FragColor = color * vTint;
}`;

type Uniform = WebGLUniformLocation | null;

/** The shaders for quads below so many masks. */
export class Program {
  readonly handle: WebGLProgram;
  readonly frame: Uniform;
  readonly masks: readonly { toMask: Uniform; region: Uniform; inverted: Uniform }[];

  constructor(gl: WebGLRenderingContext, masks: number) {
    const handle = (this.handle = gl.createProgram());
    const sources = [
      [gl.VERTEX_SHADER, vertexShader(masks)],
      [gl.FRAGMENT_SHADER, fragmentShader(masks)],
    ] as const;
    for (const [kind, source] of sources) {
      const shader = gl.createShader(kind);
      // A lost context makes none.
      if (!shader) continue;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      gl.attachShader(handle, shader);
    }
    for (const [index, name] of ATTRIBUTES.entries()) gl.bindAttribLocation(handle, index, name);
    gl.linkProgram(handle);
    if (!gl.getProgramParameter(handle, gl.LINK_STATUS) && !gl.isContextLost()) {
      throw new Error(`The shaders can't be linked: ${gl.getProgramInfoLog(handle)}`);
    }
    const uniform = (name: string): Uniform => gl.getUniformLocation(handle, name);
    gl.useProgram(handle);
    for (let unit = 0; unit < UNITS; unit++) gl.uniform1i(uniform(`unit${unit}`), unit);
    this.frame = uniform("frame");
    this.masks = Array.from({ length: masks }, (_, i) => ({
      toMask: uniform(`toMask${i}`),
      region: uniform(`region${i}`),
      inverted: uniform(`inverted${i}`),
    }));
  }
}
