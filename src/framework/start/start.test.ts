/*
 * Drives the start-up and the frame clock on a simulated stage, where pass() moves the time on by
 * seconds. A subclass of Root notes its hooks in a shared list, which shows both their order and
 * that they ran once. beforeEach renews list and stage and clears Root's static flag, without
 * which only the first test would start anything.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settings } from "../../../sandbox/settings.ts";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { output } from "../../engine/base/console.ts";
import { ApplicationEvent, application } from "../../engine/core/application.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { EventMessage } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";
import { GameTimeManager } from "./GameTimeManager.ts";
import { Root } from "./Root.ts";

vi.spyOn(output, "log").mockImplementation(() => {});
/**
 * Kept in a variable because the first test checks that the missing settings were reported.
 */
const error = vi.spyOn(output, "error").mockImplementation(() => {});

let calls: string[];
let stage: Stage;

/**
 * Reading the layer count inside the hook proves that vemo.gui is complete by then: "gui 12".
 */
class Entry extends Root {
  protected override initGui(): void {
    calls.push(`gui ${vemo.gui.layerUIs.size}`);
  }
  protected override initEcsSystem(): void {
    calls.push("systems");
  }
  protected override run(): void {
    calls.push("run");
  }
}
registerComponents(Entry);

function enter(): void {
  const node = new Node("Root");
  const entry = node.addComponent(Entry);
  // Both nodes are assigned before the entry joins the scene, since init() uses them unchecked.
  entry.game = new Node("game");
  entry.gui = new Node("gui");
  entry.gui.addComponent(UITransform);
  node.addChild(entry.gui);
  director.scene.addChild(node);
}

const config = { ...settings.config, frameRate: 30, httpServer: "http://login/", httpTimeout: 8000 };
/**
 * The default replaces only undefined, so an explicit null reaches the client as null.
 */
const giveSettings = (json: unknown = { ...settings, config }): void =>
  void stage.assets.entries.set("resources/config", { kind: "json", json });

beforeEach(() => {
  calls = [];
  stage = startFramework();
  Root.reset();
});

test("the framework comes up once, as soon as it has its settings; the host says why that takes long", () => {
  enter();
  pass(stage);
  expect([calls, error.mock.calls.length > 0]).toEqual([[], true]);
  // 4.8 seconds stay below the five of SILENCE, and the next 0.3 go beyond them.
  pass(stage, 4.8);
  expect(stage.host.hasTrouble).toBe(false);
  pass(stage, 0.3);
  expect(stage.host.hasTrouble).toBe(true);
  const withIv = (localDataIv: unknown) => ({ ...settings, config: { ...config, localDataIv } });
  // Each wait of 3.1 seconds outlasts the three of RETRY, so every variant is asked for. The
  // vectors fail in different ways: an odd number of digits, no hex digits, and no text at all.
  for (const incomplete of [{}, null, { config }, withIv("012"), withIv("no digits"), withIv(12)]) {
    giveSettings(incomplete);
    pass(stage, 3.1);
  }
  // Only a mini-game needs all of them.
  stage.host.flags.wechat = true;
  giveSettings({ ...settings, config, plvHotConfig: undefined });
  pass(stage, 3.1);
  expect([calls, stage.host.hasTrouble]).toEqual([[], true]);
  // The settings stay the same; only the flag changes, and the next retry accepts them.
  stage.host.flags.wechat = false;
  pass(stage, 3.1);
  // A second entry adds nothing to the calls, because the first has set the static flag.
  enter();
  pass(stage, 0.1);
  expect([calls, stage.host.hasTrouble]).toEqual([["gui 12", "systems", "run"], false]);
  expect([vemo.http.server, vemo.http.timeout, director.frameRate]).toEqual(["http://login/", 8000, 30]);
});

test.each([
  [false, [EventMessage.GAME_EXIT, EventMessage.GAME_ENTER, EventMessage.GAME_RESIZE]],
  [true, [EventMessage.GAME_EXIT, EventMessage.GAME_ENTER]],
])("it follows the application's events; on a phone (%s) its size stays", (mobile, expected) => {
  stage.host.flags.mobile = mobile;
  giveSettings();
  enter();
  pass(stage, 0.1);
  const heard: string[] = [];
  const { GAME_ENTER, GAME_EXIT, GAME_RESIZE } = EventMessage;
  // The array is both the record and the listeners' target.
  for (const event of [GAME_ENTER, GAME_EXIT, GAME_RESIZE]) vemo.message.on(event, () => heard.push(event), heard);
  application.emit(ApplicationEvent.hide);
  expect(director.paused).toBe(true);
  application.emit(ApplicationEvent.show);
  application.emit(ApplicationEvent.resize);
  expect([heard, director.paused]).toEqual([expected, false]);
  // Removed so that these listeners don't hear the events of the next run.
  for (const event of [GAME_ENTER, GAME_EXIT, GAME_RESIZE]) vemo.message.events.delete(event);
});

test("a frame lasts as long as the clock says, unless a debugger stopped it", () => {
  director.frameRate = 50;
  const start = stage.clock.now();
  // The constructor installs itself as director.frameDelta, so the object needn't be kept.
  new GameTimeManager(new Node());
  // The steps are 20, 1000, 1001, -21 and 10 ms. Exactly one second still counts in full; 1001 ms
  // is replaced by 1/50 = 0.02, and a clock that runs backwards gives 0. The last step is measured
  // from 2000, not from the higher 2021.
  const frames = [20, 1020, 2021, 2000, 2010].map((time) => director.frameDelta(start + time));
  expect(frames).toEqual([0.02, 1, 0.02, 0, 0.01]);
  GameTimeManager.setTimeScale(2);
  // 100 ms since the last frame, doubled by the scale.
  expect(director.frameDelta(start + 2110)).toBe(0.2);
  // The scale is static and would otherwise carry over into later tests.
  GameTimeManager.setTimeScale(1);
});
