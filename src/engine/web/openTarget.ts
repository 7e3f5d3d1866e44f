import { output } from "../base/console.ts";
import { CanvasTarget } from "./CanvasTarget.ts";
import { GL_OPTIONS, GlTarget } from "./gl/GlTarget.ts";
import { MOST_MASKS, Program } from "./gl/Program.ts";
import type { ScreenTarget } from "./Sheets.ts";

/** WebGL that the processor plays: slower than Canvas 2D, and not every browser admits it when asked. */
const SOFTWARE = /swiftshader|llvmpipe|softpipe|software|basic render/i;

/** The back end for the host's canvas: WebGL where there is a fast one. A wish for "webgl" or "canvas" decides instead. */
export function openTarget(canvas: HTMLCanvasElement, wish?: string | null): ScreenTarget {
  const wanted = wish === "webgl" || (wish !== "canvas" && hasFastWebGl());
  const gl = wanted && canvas.getContext("webgl", GL_OPTIONS);
  return gl ? new GlTarget(canvas, gl) : new CanvasTarget(canvas);
}

/** Tried on another canvas: one that has had a context never gets one of another kind. */
function hasFastWebGl(): boolean {
  const gl = document
    .createElement("canvas")
    .getContext("webgl", { ...GL_OPTIONS, failIfMajorPerformanceCaveat: true });
  if (!gl) return false;
  try {
    const names = gl.getExtension("WEBGL_debug_renderer_info");
    if (SOFTWARE.test(gl.getParameter(names?.UNMASKED_RENDERER_WEBGL ?? gl.RENDERER))) return false;
    // The most demanding of our shaders.
    new Program(gl, MOST_MASKS);
    return true;
  } catch (error) {
    output.info(`WebGL is left aside: ${error}`);
    return false;
  } finally {
    gl.getExtension("WEBGL_lose_context")?.loseContext();
  }
}
