/*
 * Tries out the window helpers on a small window made here: a button asks the server for the
 * player's level, and a label shows the answer. The first test plays it as a window's own test
 * would. Those after it provoke what the helpers have to catch, such as leftovers of a closed
 * window, complaints and a command that nothing serves. Each test that opens the window starts a
 * game of its own, which the afterEach of windows.ts ends again.
 */
import { expect, test } from "vitest";
import { Animation } from "../../src/engine/animation/Animation.ts";
import { output } from "../../src/engine/base/console.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { tween } from "../../src/engine/tween/index.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { ModelManager } from "../../src/framework/models/ModelManager.ts";
import { UIController } from "../../src/framework/mvc/UIController.ts";
import { viewOf } from "../../src/framework/mvc/viewOf.ts";
import { VPoolManager } from "../../src/framework/pools/VPoolManager.ts";
import { LocalizationManager } from "../../src/framework/text/LocalizationManager.ts";
import { VTimer } from "../../src/framework/timers/VTimer.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { proxyOf } from "../../src/framework/window/proxyOf.ts";
import { Player_PlayerInfo_SubCMD } from "../../src/net/commands/player.ts";
import { prefab, row } from "../prefabs/vocabulary/index.ts";
import { serve, served } from "../server/game/serve.ts";
import { complaints } from "./noComplaints.ts";
import { closeWindows, expectComplaint, openWindow, sent, step, tap, text } from "./windows.ts";

class LevelView extends viewOf("LevelView", { askBtn: Button, levelLabel: Label }) {}

class LevelController extends UIController<LevelView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("askBtn", "onAskHandler");
  }

  onAskHandler(): void {
    ModelManager.instance.LoginModel.onPlayerInfoReq(({ playerLevel }) => {
      this.view.levelLabel.string = `${playerLevel}`;
    });
  }
}

class ProxyLevel extends proxyOf({ view: LevelView, controller: LevelController, prefab: "uiprefab/LevelView" }) {}

// Stands under the same path that ProxyLevel names. The question mark stays until the answer
// replaces it, so the first test can tell before from after.
prefab("uiprefab/LevelView", LevelView, (v) => row({ w: 600, h: 90 }, [v.askBtn.gold("Ask"), v.levelLabel.text("?")]));

test("a window is opened, read and played", async () => {
  await openWindow(ProxyLevel, { player: { role: { level: 12 } } });
  expect(text("levelLabel")).toBe("?");
  tap("askBtn");
  // Only the tap's command is listed, since enterGame has already looked past those it sent
  // itself. The level 12 given to the server's player comes back in the answer and is shown as
  // "12".
  expect([sent(), text("levelLabel")]).toEqual([[Player_PlayerInfo_SubCMD.label], "12"]);
});

test("whatever a closed window leaves behind is found", async () => {
  const { node } = await openWindow(ProxyLevel);
  const stray = new Node("Stray");
  const hear = (): void => {};
  vemo.message.on(GameEvent.GameNewDay, hear, stray);
  VTimer.instance.SetTimer("forgotten", hear);
  // Nine seconds, because closeWindows waits one for what ends by itself: a tween shorter than
  // that would be over before it looks.
  const moving = tween(stray).by(9, { angle: 1 }).start();
  VPoolManager.instance.get("uiprefab/LevelView", node, () => {});
  expect(await closeWindows()).toEqual([
    `listener: Stray hears ${GameEvent.GameNewDay}`,
    "pooled: uiprefab/LevelView",
    "timer: forgotten",
    "tween: moves Stray",
  ]);
  // The afterEach closes the windows once more and throws on whatever is still left, so all four
  // leftovers have to be undone here.
  vemo.message.off(GameEvent.GameNewDay, hear, stray);
  VTimer.instance.CancelTimer("forgotten");
  moving.stop();
  VPoolManager.reset();
});

test.each<[string, (window: Node) => void, RegExp]>([
  ["a warning", () => output.warn("Careful"), /^Careful$/],
  ["a red line", () => vemo.log.logBattleError("No hero"), /No hero/],
  ["a misspelt picture", () => vemo.res.load("icon/emoji/carrrot", () => {}), /No picture is drawn/],
  ["an effect that isn't there", () => vemo.res.load("prefab/nothing", () => {}), /can't be loaded/],
  ["a missing clip", (window) => window.addComponent(Animation).play("wave"), /has no clip "wave"/],
  ["a text without a row", () => LocalizationManager.instance.get(7), /无法找到该数据7/],
])("%s is a complaint", async (_name, cause, complaint) => {
  cause((await openWindow(ProxyLevel)).node);
  await step();
  // Exactly one complaint may have come. Taking it out also keeps it from failing the test
  // afterwards.
  expect(complaints.take()).toEqual([expect.stringMatching(complaint)]);
});

test("a command is served exactly once", async () => {
  expect(() => serve(Player_PlayerInfo_SubCMD, () => {})).toThrow("is served already");
  await openWindow(ProxyLevel);
  const serving = served.get(Player_PlayerInfo_SubCMD.id)!;
  // Taken away only once the window is open: entering the game sends this same request and needs
  // its answer.
  served.delete(Player_PlayerInfo_SubCMD.id);
  expectComplaint(/Nothing serves/);
  tap("askBtn");
  served.set(Player_PlayerInfo_SubCMD.id, serving);
});

test.fails("a complaint fails its test", () => output.error("Unforeseen"));
test.fails("so does one that was announced and never comes", () => expectComplaint(/Foreseen/));
