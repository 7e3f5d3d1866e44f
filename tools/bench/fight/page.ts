/*
 * Plays a crowded battle in the page and leaves the promise of its timings as the global
 * `measured`, for the script that opened the page to await. `run` steps the director itself, first
 * until the hero is ready, then through a warm-up with the crowd. `measure` then times the same
 * running fight twice, without pixels and with them.
 */
import "../../../sandbox/testkit/bareHero.ts";
import { BSoliderMgr } from "../../../src/battle/world/BSoliderMgr.ts";
import { openBrowser } from "../../../src/browser.ts";
import { showScene } from "../../../src/debug/sample/index.ts";
import { assetManager } from "../../../src/engine/assets/AssetManager.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { drawCounts } from "../../../src/engine/draw/drawCounts.ts";
import "../../../src/framework/components.ts";
import { Logger } from "../../../src/framework/log/Logger.ts";
import { addCrowd } from "./crowd.ts";

declare function threadTime(): Promise<number>;

const MONSTERS = 200;
const FRAME = 1 / 60;
const [WARM_UP, FRAMES, PAINTED_FRAMES] = [600, 240, 40];

const pause = (): Promise<unknown> => new Promise((resolve) => setTimeout(resolve));

/** `frame` answers its time by the clock. */
async function measure(gl: WebGLRenderingContext, count: number, frame: () => number) {
  const times: number[] = [];
  const work: number[] = [];
  for (let i = 0; i < count; i++) {
    const before = await threadTime();
    times.push(frame());
    work.push((await threadTime()) - before);
    // Waits for the pixels, so that no frame pays for the one before.
    gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
    await new Promise(requestAnimationFrame);
  }
  return { times, work };
}

async function run() {
  const gl = openBrowser().getContext("webgl");
  if (!gl) throw new Error("This browser has no WebGL");
  Logger.tags = 0;
  const units = BSoliderMgr.instance;
  // The hero is healed before the clock starts, so `times` leaves that out, while `work` includes
  // it.
  const frame = (): number => {
    units.HeroSolider?.ResetHp();
    const start = performance.now();
    director.step(FRAME);
    return performance.now() - start;
  };

  // Every call is made, but for no triangle: an emulated chip paints with the cores and caches that the main thread needs.
  const drawElements = gl.drawElements.bind(gl);
  // Set before the scene opens, so loading and warm-up paint no triangles either.
  gl.drawElements = (mode, _count, type, offset) => drawElements(mode, 0, type, offset);
  showScene("battle");
  // The timeout between steps lets loading go on; a missing hero counts as not ready.
  while (!units.HeroSolider?.isReadyGo) await pause().then(frame);
  addCrowd(MONSTERS);
  // At least 600 frames, or 10 seconds of the game, and more while assets still load.
  for (let i = 0; i < WARM_UP || assetManager.loading; i++) await pause().then(frame);

  const unpainted = await measure(gl, FRAMES, frame);
  gl.drawElements = drawElements;
  const painted = await measure(gl, PAINTED_FRAMES, frame);
  const load = `${units.allSoliders.length} units with bars, numbers, shots and skills: ${drawCounts().commands} commands`;
  return { load, unpainted, painted };
}

Object.assign(globalThis, { measured: run() });
