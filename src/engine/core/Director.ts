import { clock } from "../base/clock.ts";
import { Emitter } from "../base/Emitter.ts";
import { cameras } from "../draw/Camera.ts";
import type { DrawCommand } from "../draw/commands.ts";
import { collect, prepare } from "../draw/walk.ts";
import { activate, deactivate, updates } from "./lifecycle.ts";
import { LAYER_UI_2D, Node } from "./Node.ts";
import { scheduler } from "./Scheduler.ts";

/** The root of everything that runs and shows. */
export class Scene extends Node {}

/** What plays the draw list: the browser's canvas, or a test that only looks at it. */
export interface DrawTarget {
  /** For a back end whose painting takes long: while the player waits, it gets only one in so many frames. */
  readonly busyStride?: number;
  play(commands: readonly DrawCommand[]): void;
  /** Answers when it has all that it needs to play them. */
  prepare?(commands: readonly DrawCommand[]): Promise<void>;
}

export const DirectorEvent = { beforeDraw: "before-draw", afterDraw: "after-draw", reset: "reset" } as const;

/** A frame may come so much too early: a screen that is only a little faster than the frame rate keeps its own even pace. */
const SLACK_MS = 7;
/** One that comes so many times as late as it should is late. */
const LATE = 1.25;

/**
 * The frame loop. One frame runs, in this order: finished loads, scheduled calls, tweens, updates, late updates, the
 * layout, the event before drawing, the drawing, the event after it. The steps around the updates enter themselves by rank.
 */
export class Director {
  readonly events = new Emitter();
  scene = new Scene("Scene");
  target: DrawTarget | undefined;
  frameRate = 60;
  /** Frames since the start, and the game's own time in milliseconds. */
  frame = 0;
  time = 0;
  paused = false;
  /** The player waits for work that goes on between the frames: painting shall leave it the time. */
  busy = false;
  /** A whole game is being built up behind a window that covers it. What opens by itself waits in `onceBuilt`. */
  building = false;
  /** A window that the player has tapped for is on its way. Once it shows, the game stands still until that can be drawn. */
  opening = false;
  /** It shows only with all that it asks for, as at its first time. */
  opensWhole = false;
  /** The screen's commands of the last frame; each camera has its own. */
  readonly commands: DrawCommand[] = [];
  /** Seconds that a frame lasts, from its time stamp; the game may replace the rule. */
  frameDelta: (now: number) => number = this.elapsed;

  private readonly persistent = new Set<Node>();
  private readonly steps: { rank: FrameRank; run: (dt: number) => void }[] = [];
  private lastFrame = clock.now();
  /** Apart from `paused`, which says whether anybody looks. */
  private preparing = false;
  private hasStood = false;
  private waiting: (() => void)[] = [];
  private lastTick = Number.NEGATIVE_INFINITY;
  /** Milliseconds from one frame to the next, as they mostly are. */
  private pace = 0;

  constructor() {
    this.addStep(FrameRank.schedule, (dt) => scheduler.step(dt));
    this.addStep(FrameRank.update, (dt) => updates.run(dt));
  }

  addStep(rank: FrameRank, run: (dt: number) => void): void {
    this.steps.push({ rank, run });
    this.steps.sort((a, b) => a.rank - b.rank);
  }

  /** Runs one frame that lasts as long as the clock says, unless the screen asks for more than the frame rate allows. */
  tick(now = clock.now()): void {
    const passed = now - this.lastTick;
    if (this.paused || this.preparing || (passed >= 0 && passed < 1000 / this.frameRate - SLACK_MS)) return;
    this.lastTick = now;
    const dt = this.frameDelta(now);
    if (this.hasStood) {
      // As it was prepared: what has come meanwhile may lack something again.
      this.draw();
      this.hasStood = false;
      return;
    }
    const { opening } = this;
    const stride = (this.leavesTime(passed) && this.target?.busyStride) || 1;
    this.step(dt, this.frame % stride === 0);
    if (opening && !this.opening) void this.prepare();
  }

  /** Painting shall leave the time to other work: for a window only where frames take long, and only while it is at work. */
  private leavesTime(passed: number): boolean {
    const most = (LATE * 1000) / this.frameRate;
    if (this.opening) return this.busy || (this.pace > most && passed > most);
    if (passed > 0 && passed < 1000) this.pace += (passed - this.pace) / 10;
    return this.busy;
  }

  /** The player waits for a window, or for this very frame, its first. */
  get isAwaited(): boolean {
    return this.opening || this.hasStood;
  }

  /** What loads gets no pixels yet: together it takes less time, and only what shows in the end shall take it. */
  get drawsLater(): boolean {
    return this.building || (this.opening && this.opensWhole);
  }

  /** Runs one frame of so many seconds. */
  step(dt: number, paints = true): void {
    this.frame++;
    this.time += dt * 1000;
    for (const step of this.steps) step.run(dt);
    this.draw(paints);
    if (this.waiting.length > 0 && !this.building && paints) this.release();
  }

  draw(paints = true): void {
    this.events.emit(DirectorEvent.beforeDraw);
    prepare(this.scene);
    if (paints) {
      this.collect();
      this.target?.play(this.commands);
    }
    this.events.emit(DirectorEvent.afterDraw);
  }

  /**
   * Answers when all that the scene shows by now could be drawn, also below a window that covers it. Until then the game stands
   * still, which leaves all the time to the work, and goes on from there.
   */
  async prepare(): Promise<void> {
    this.preparing = true;
    try {
      await this.drawAhead();
    } finally {
      this.preparing = false;
      this.hasStood = true;
    }
  }

  /** The same for what the scene shows already, while the game goes on. */
  async drawAhead(): Promise<void> {
    this.collect();
    await this.target?.prepare?.(this.commands);
  }

  /** Runs it now, or, if the game is being built up, as soon as that has been drawn: never before what waits already. */
  onceBuilt(run: () => void): void {
    if (this.building || this.waiting.length > 0) this.waiting.push(run);
    else run();
  }

  /** After this frame: it shall be seen before. */
  private release(): void {
    const waiting = this.waiting;
    this.waiting = [];
    for (const run of waiting) clock.after(0, run);
  }

  private collect(): void {
    for (const camera of cameras) camera.draw(this.scene);
    collect(this.scene, LAYER_UI_2D, this.commands);
  }

  pause(): void {
    this.paused = true;
  }
  /** The time that passed meanwhile counts as none. */
  resume(): void {
    if (this.paused) this.lastFrame = clock.now();
    this.paused = false;
  }

  /** Keeps a top-level node through changes of the scene. */
  addPersistRootNode(node: Node): void {
    this.persistent.add(node);
    this.scene.addChild(node);
  }

  /** Shows another scene; the old one is destroyed. */
  runScene(scene: Scene): void {
    const old = this.scene;
    if (old === scene) return;
    this.scene = scene;
    for (const node of this.persistent) if (node.isValid) scene.addChild(node);
    old.destroy();
    activate(scene);
  }

  /** An empty scene and no waiting steps, for a test that starts afresh. */
  reset(): void {
    // What is destroyed may ask for a singleton on its way out, and so put it into the next scene.
    do {
      deactivate(this.scene);
      this.persistent.clear();
      this.runScene(new Scene("Scene"));
    } while (this.scene.children.length > 0);
    updates.clear();
    this.paused = this.busy = this.building = this.opening = false;
    this.waiting = [];
    this.target = undefined;
    this.events.emit(DirectorEvent.reset);
    scheduler.clear();
  }

  private elapsed(now: number): number {
    const dt = Math.max(0, now - this.lastFrame) / 1000;
    this.lastFrame = now;
    return dt > 1 ? 1 / this.frameRate : dt;
  }
}

/** The places of a frame's steps. */
export enum FrameRank {
  loads,
  schedule,
  tweens,
  update,
  /** Boxes that depend on others find their place, right before the drawing. */
  layout,
}

export const director = new Director();
activate(director.scene);
