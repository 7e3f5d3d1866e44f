/*
 * Runs in the browser page and measures how long the main thread takes to play one draw list on
 * four targets. The engine gets its clock, fonts and assets, the scene is built, and then each
 * frame is stepped once and played by every target in turn. The results leave the page through a
 * promise on the global object.
 */
import "../../../src/engine/index.ts";
import { assetManager } from "../../../src/engine/assets/AssetManager.ts";
import { useClock } from "../../../src/engine/base/clock.ts";
import { type DrawTarget, director } from "../../../src/engine/core/Director.ts";
import { view } from "../../../src/engine/core/view.ts";
import { useMeasurer } from "../../../src/engine/text/measurer.ts";
import { CanvasTarget } from "../../../src/engine/web/CanvasTarget.ts";
import { Faces } from "../../../src/engine/web/Faces.ts";
import { WebMeasurer } from "../../../src/engine/web/fonts.ts";
import { GlTarget } from "../../../src/engine/web/gl/GlTarget.ts";
import { HttpSource } from "../../../src/engine/web/HttpSource.ts";
import { openTarget } from "../../../src/engine/web/openTarget.ts";
import { fitCanvas } from "../../../src/engine/web/Sheets.ts";
import { WebClock } from "../../../src/engine/web/WebClock.ts";
import { PixiTarget } from "./PixiTarget.ts";
import { buildScene, title } from "./scene.ts";

const PHONE = { width: 360, height: 640 };
const DENSITY = 3;
/**
 * The first 20 frames are played but not timed, which leaves 30 times for each player.
 */
const [WARM_UP, FRAMES] = [20, 30];

interface Player {
  name: string;
  target: DrawTarget;
  /** Returns when the frame's pixels are there. */
  finish(): void;
  /** A canvas without a graphics chip paints on the main thread, but only when it must. */
  finishCounts?: boolean;
}

function newCanvas(): HTMLCanvasElement {
  const canvas = document.body.appendChild(document.createElement("canvas"));
  canvas.style.width = `${PHONE.width}px`;
  // The canvas has 1080 × 1920 pixels of its own and is shown 360 CSS pixels wide.
  return Object.assign(canvas, { width: PHONE.width * DENSITY, height: PHONE.height * DENSITY });
}

/**
 * Reading back a single pixel makes WebGL complete all the drawing issued before it.
 */
const finishing = (gl: WebGLRenderingContext) => (): void =>
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));

async function players(): Promise<Player[]> {
  const ours = openTarget(newCanvas(), "webgl");
  // openTarget can answer with another kind of target, and its figures would then pass for those
  // of WebGL.
  if (!(ours instanceof GlTarget)) throw new Error("This browser has no WebGL");
  const all: Player[] = [{ name: "ours", target: ours, finish: finishing(ours.canvas.getContext("webgl")!) }];
  for (const kind of ["BitmapText", "Text"] as const) {
    const target = await new PixiTarget(kind).open(newCanvas());
    all.push({ name: `pixi.js, ${kind}`, target, finish: finishing(target.renderer.gl) });
  }
  const plain = new CanvasTarget(newCanvas());
  fitCanvas(plain, PHONE, DENSITY);
  // Reading a pixel forces the canvas to carry out the painting it has put off.
  const finish = (): void => void plain.canvas.getContext("2d")!.getImageData(0, 0, 1, 1);
  return [...all, { name: "ours on Canvas 2D", target: plain, finish, finishCounts: true }];
}

/**
 * Sorts the given array in place. Of 30 values it takes index 15, the upper of the two in the
 * middle.
 */
const median = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1]!;

/** All play the very same frames, one after the other; the middle one of each counts. */
async function run(): Promise<{ title: string; times: [name: string, milliseconds: number][] }> {
  useClock(new WebClock());
  const faces = new Faces("fonts/fonts.css");
  useMeasurer(new WebMeasurer(faces));
  assetManager.source = new HttpSource("assets", () => Promise.reject(new Error("no sound here")));
  view.resize(PHONE.width, PHONE.height);
  // The measurer, the asset source and the view's size have to be set by now, because the scene
  // loads its assets and fonts at once.
  const step = await buildScene(faces);
  const all = (await players()).map((player) => ({ ...player, times: [] as number[] }));
  for (let frame = 0; frame < WARM_UP + FRAMES; frame++) {
    step();
    for (const { target, finish, finishCounts, times } of all) {
      // For WebGL the clock stops when play() returns, so the graphics work isn't counted. The
      // finish() after it still has to run, or that work would spill into the next player's time.
      // For Canvas 2D the painting is part of the figure, so finish() comes before the clock is
      // read.
      const start = performance.now();
      target.play(director.commands);
      if (finishCounts) finish();
      if (frame >= WARM_UP) times.push(performance.now() - start);
      finish();
    }
    // Lets the browser present the frame before the next one starts.
    await new Promise(requestAnimationFrame);
  }
  return {
    title: `Main thread for a draw list of ${director.commands.length} commands: ${title}, device scale ${DENSITY}`,
    times: all.map(({ name, times }) => [name, median(times)]),
  };
}

// The promise is stored, not its result, so a failure in run() reaches whoever awaits it.
Object.assign(globalThis, { measured: run() });
