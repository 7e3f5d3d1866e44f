import { beforeEach, expect, test, vi } from "vitest";
import { SilenceError } from "../../engine/base/within.ts";
import { ProxyTips, type TipsController } from "../../framework/dialogs/Tips.ts";
import type { TipsDialogData } from "../../framework/dialogs/TipsDialogData.ts";
import { useHost } from "../../platform/Host.ts";
import { RecordingHost } from "../../platform/RecordingHost.ts";
import { features } from "../features.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { needFeatures } from "./needFeatures.ts";

/** The player reads what the dialog says, and taps its button. */
const tell = vi.spyOn(ProxyTips, "Open").mockImplementation((onOpened) => {
  onOpened?.({ onSetData: ({ sureCallBack }: TipsDialogData) => sureCallBack?.() } as TipsController);
});

const host = new RecordingHost();
useHost(host);
const { load } = features;

beforeEach(() => {
  tell.mockClear();
  return () => {
    features.load = load;
  };
});

test.each([
  ["comes at once", [[]], 0, 0],
  ["is lost once, and asked for again", [["lost"]], 0, 0],
  ["is gone, and comes with a new start", [["lost", "lost"], []], 0, 1],
  ["gets no answer, and comes with a new start", [["silent"], []], 0, 1],
  ["has more time after each start, as on a slow line", [["silent"], ["silent", "silent"], ["silent", "silent"]], 3, 2],
  ["is asked for as long as the line is dead", [["dead", "dead", "dead", "dead"]], 2, 0],
])("the features' code %s", async (_name, failures, told, restarts) => {
  host.storage.clear();
  let left: string[] = [];
  let isDead = false;
  features.load = () => {
    const failure = left.shift();
    isDead = failure === "dead";
    if (!failure) return Promise.resolve();
    return Promise.reject(failure === "silent" ? new SilenceError() : new Error(failure));
  };
  vi.spyOn(host, "request").mockImplementation((_request, answer) => {
    if (isDead) answer.onError();
    else answer.onLoad(200, "");
    return { abort() {} };
  });
  const restart = vi.spyOn(SdkManager.instance, "restartGame").mockImplementation(() => {});
  restart.mockClear();
  for (const start of failures) {
    left = [...start];
    await needFeatures();
  }
  expect([tell.mock.calls.length, restart.mock.calls.length]).toEqual([told, restarts]);
  expect(left).toEqual([]);
});
