/*
 * Feeds the governor frames by hand and reads back its level, the caps and switches, and the
 * director's frame rate. `Setup` before each test hooks up the settings and memory events but
 * leaves counting off; `savePower(false)` turns it on. Successive `play` calls carry on from the
 * same counters, so their order within a test matters.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { director } from "../../engine/core/Director.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { GameOptimize } from "../../framework/settings/Config.ts";
import { modelForTest } from "../../framework/slots/testing.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleOptimize } from "./BattleOptimize.ts";

let stage: Stage;
let governor: BattleOptimize;

beforeEach(() => {
  stage = startFramework();
  governor = BattleOptimize.instance;
  governor.Setup();
});

/** The frames are a hair too long, so that a second is full after exactly so many. */
function play(seconds: number, framesASecond: number): number {
  for (let i = 0; i < seconds * framesASecond; i++) governor.DoUpdate(1.000001 / framesASecond);
  return governor.OptimizeLevel;
}

test("it sleeps until power saving has ended; then slow frames raise the level at once and good ones lower it by steps", () => {
  expect(play(30, 10)).toBe(0);
  governor.savePower(true);
  expect([governor.OptimizeLevel, director.frameRate, BattleOptimize.DYN_UNDERBOXMAXSIZE]).toEqual([10, 30, 1]);
  governor.savePower(false);
  // After 9 seconds one starting sample of 999 is left: (9 × 10 + 999) / 10 = 108.9, so the level
  // stays 0. The tenth sample replaces it, and the check near 11.5 seconds jumps to 10.
  expect([governor.OptimizeLevel, director.frameRate, play(9, 10), play(3, 10)]).toEqual([0, 60, 0, 10]);
  // About half a second has passed since the jump, so 19 more fall short of the 20 that a step
  // takes.
  expect([play(19, 60), play(2, 60), play(20, 60), play(160, 60)]).toEqual([10, 9, 8, 0]);
  expect([BattleOptimize.DYN_PERFOR_DAMAGE_FLOATTEXT, GameOptimize.DYN_USE_UIEFFECT]).toEqual([true, true]);
});

test.each([
  [28, 0, 100, true, true],
  [27, 1, 80, true, true],
  [24, 4, 40, false, true],
  [23, 5, 30, false, false],
  [19, 9, 2, false, false],
  [18, 10, 2, false, false],
])("%i frames a second are level %i", (frames, ...expected) => {
  governor.savePower(false);
  // Twelve seconds replace all ten starting samples and still reach a check; 23 frames then give
  // 28 - 23 = 5.
  const level = play(12, frames);
  const { DYN_UNDERCOINMAXSIZE, DYN_SMALLMONSTER_HPBAR } = BattleOptimize;
  expect([level, DYN_UNDERCOINMAXSIZE, DYN_SMALLMONSTER_HPBAR, GameOptimize.DYN_USE_UIEFFECT]).toEqual(expected);
});

test("on a phone the player's switch chooses the frame rate", () => {
  const settingsMap = { highFrameModel: false };
  modelForTest("BaseInfoPanelModel", { settingsMap });
  stage.host.flags.mobile = true;
  governor.Setup();
  const rates = [director.frameRate];
  settingsMap.highFrameModel = true;
  // The switch is already on when "music" is announced, but only its own key makes the governor
  // read it again.
  for (const key of ["music", "highFrameModel"]) {
    vemo.message.dispatchEvent(GameEvent.BaseInfoPanelUpdateSettings, key);
    rates.push(director.frameRate);
  }
  expect(rates).toEqual([30, 30, 60]);
});

test("only the gravest memory warning collects garbage, once in two minutes", () => {
  const collect = vi.spyOn(VPoolManager.instance, "collectGarbage");
  const warn = (level: number): number => {
    vemo.message.dispatchEvent(GameEvent.GameMemoryWarning, level);
    return collect.mock.calls.length;
  };
  expect([warn(10), warn(15), warn(15)]).toEqual([0, 1, 1]);
  pass(stage, 121);
  expect(warn(15)).toBe(2);
});
