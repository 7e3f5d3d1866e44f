import { BattleTimer } from "../../src/battle/manager/BattleTimer.ts";
import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import { MemorySource } from "../../src/engine/assets/MemorySource.ts";
import { ManualClock, useClock } from "../../src/engine/base/clock.ts";
import { director } from "../../src/engine/core/Director.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { UITransform } from "../../src/engine/core/UITransform.ts";
import { tweens } from "../../src/engine/tween/tweens.ts";
import { LayerManager } from "../../src/framework/layers/LayerManager.ts";
import { VPoolManager } from "../../src/framework/pools/VPoolManager.ts";
import { VTimer } from "../../src/framework/timers/VTimer.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { UIModuleManager } from "../../src/framework/window/UIModuleManager.ts";
import { useHost } from "../../src/platform/Host.ts";
import { RecordingHost } from "../../src/platform/RecordingHost.ts";
import "./bareHero.ts";

export interface Stage {
  clock: ManualClock;
  host: RecordingHost;
  assets: MemorySource;
}

/** The framework with its layers, without a screen, a network or a player. Each call starts afresh. */
export function startFramework(date?: number): Stage {
  const stage = { clock: new ManualClock(date), host: new RecordingHost(), assets: new MemorySource() };
  useClock(stage.clock);
  useHost(stage.host);
  director.reset();
  assetManager.reset();
  assetManager.source = stage.assets;
  VPoolManager.reset();
  const { LoadingUiDic, OpenedUIDataDic, OpenCtrlDic } = UIModuleManager;
  for (const dictionary of [LoadingUiDic, OpenedUIDataDic, OpenCtrlDic]) dictionary.Clear();
  const gui = new Node("gui");
  gui.addComponent(UITransform).setSize(720, 1280);
  director.scene.addChild(gui);
  vemo.gui = new LayerManager(gui);
  assetManager.loadBundle("resources", undefined, () => {});
  pass(stage);
  return stage;
}

/** Lets time go by, frame by frame, host timers included. */
export function pass({ clock }: Pick<Stage, "clock">, seconds = 0.02): void {
  const frames = Math.max(1, Math.round(seconds * 50));
  for (let i = 0; i < frames; i++) {
    clock.advance((seconds * 1000) / frames);
    director.step(seconds / frames);
  }
}

/** Lets time go by, frame by frame; what was promised by then comes true in between. */
export async function live({ clock }: Pick<Stage, "clock">, seconds: number): Promise<void> {
  for (let left = Math.round(seconds * 50); left > 0; left--) {
    clock.advance(20);
    director.step(0.02);
    await new Promise(setImmediate);
  }
}

/** All listeners, timers, tweens and pooled nodes in use, one line each: windows must give theirs back when they close. */
export function held(): string[] {
  const listeners = [...vemo.message.events.values()].flat();
  return [
    ...listeners.map(({ event, object }) => `listener: ${nameOf(object)} hears ${event}`),
    ...VTimer.instance.taskNames.map((name) => `timer: ${name}`),
    ...BattleTimer.instance.taskNames.map((name) => `battle timer: ${name}`),
    ...tweens.targets.map((target) => `tween: moves ${nameOf(target)}`),
    ...VPoolManager.instance.handedOut.map((path) => `pooled: ${path}`),
  ].sort();
}

/** What is held now and wasn't then. */
export const leftSince = (before: readonly string[]): string[] => without(held(), before);

export const raise = (counts: Map<string, number>, key: string): void =>
  void counts.set(key, (counts.get(key) ?? 0) + 1);

export function countsOf(lines: readonly string[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const line of lines) raise(counts, line);
  return counts;
}

/** Each of the others takes one equal line away. */
export function without(lines: readonly string[], others: readonly string[]): string[] {
  const counts = countsOf(others);
  return lines.filter((line) => {
    const left = counts.get(line) ?? 0;
    counts.set(line, left - 1);
    return left <= 0;
  });
}

const nameOf = (owner: unknown): string =>
  owner instanceof Node ? owner.name : (owner?.constructor.name ?? "somebody");
