import { beforeEach, expect, test, vi } from "vitest";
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
  ["is lost, and comes with a new start", [["lost"], []], 0, 1],
  ["is lost again: now the player asks for it", [["lost"], ["lost"]], 1, 1],
  [
    "doesn't come in time on a slow line, and has more of it each time",
    [["lost"], ["lost", "lost"], ["lost", "lost"]],
    3,
    2,
  ],
  ["is asked for as long as the line is dead", [["dead", "dead", "dead"]], 3, 0],
])("the features' code %s", async (_name, failures, told, restarts) => {
  host.storage.clear();
  let left: string[] = [];
  let isDead = false;
  features.load = () => {
    const failure = left.shift();
    isDead = failure === "dead";
    return failure ? Promise.reject(new Error(failure)) : Promise.resolve();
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
