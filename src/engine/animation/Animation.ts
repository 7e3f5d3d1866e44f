import { output } from "../base/console.ts";
import { Emitter } from "../base/Emitter.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { AnimationClip } from "./AnimationClip.ts";
import { AnimationState } from "./AnimationState.ts";

/** A clip that does not loop has come to its end. The listener gets its state, or nothing when the clip was missing. */
export const FINISHED = "finished";

/** Plays clips on its node, one at a time. Each clip has a state by its name, made at the first use. */
export class Animation extends Component {
  clips: (AnimationClip | null)[] = [];
  defaultClip: AnimationClip | null = null;
  playOnLoad = false;
  private readonly states = new Map<string, AnimationState>();
  private readonly events = new Emitter();
  private current: AnimationState | undefined;

  override onLoad(): void {
    if (this.playOnLoad) this.play();
  }

  /** Makes a clip playable by its name, or by another one. */
  createState(clip: AnimationClip, name = clip.name): AnimationState {
    const state = new AnimationState(clip, this.node, name);
    this.states.set(name, state);
    return state;
  }

  getState(name: string): AnimationState | null {
    const state = this.states.get(name);
    if (state) return state;
    const clip = [...this.clips, this.defaultClip].find((known) => known?.name === name);
    return clip ? this.createState(clip) : null;
  }

  /** Plays from the beginning, the default clip when no name is given. */
  play(name = this.defaultClip?.name ?? ""): void {
    const state = this.getState(name);
    this.stop();
    if (!state) {
      if (name !== "") output.warn(`${this.node.name} has no clip "${name}"`);
      // Windows and toasts wait for the end: a clip that failed to load must not hold them for ever.
      this.scheduleOnce(() => this.events.emit(FINISHED));
      return;
    }
    this.current = state;
    state.restart();
  }

  pause(): void {
    if (this.current) this.current.isPlaying = false;
  }
  resume(): void {
    if (this.current) this.current.isPlaying = true;
  }
  /** Leaves everything as it is now, without a finished event. */
  stop(): void {
    this.pause();
    this.current = undefined;
  }

  on(event: string, callback: (...values: never[]) => void, target?: unknown): void {
    this.events.on(event, callback, target);
  }
  once(event: string, callback: (...values: never[]) => void, target?: unknown): void {
    this.events.once(event, callback, target);
  }
  off(event: string, callback?: (...values: never[]) => void, target?: unknown): void {
    this.events.off(event, callback, target);
  }

  override update(dt: number): void {
    const state = this.current;
    if (!state?.isPlaying) return;
    const { duration, loop } = state;
    const time = state.time + dt * state.speed;
    const over = time >= duration - 1e-9;
    state.time = over ? duration : time;
    if (over && loop && duration > 0) state.time = time % duration;
    state.sample();
    this.tellEvents(state, over ? duration : time);
    if (over && loop) {
      state.told = -1;
      this.tellEvents(state, state.time);
    } else if (over && state === this.current && state.isPlaying) {
      this.stop();
      this.events.emit(FINISHED, state);
    }
  }

  private tellEvents(state: AnimationState, until: number): void {
    const after = state.told;
    state.told = until;
    for (const [time, name, value] of state.clip.events) {
      if (time > after && time <= until && state === this.current) this.events.emit(name, value);
    }
  }
}

registerComponents(Animation);
