/*
 * Plays the power-saving screen inside the whole game: opened by hand or by idling, left by the
 * slider or by a logout. `state` gathers what the screen changes, and comparing it with `awake`
 * shows that all was put back. The last test calls the result window's two calculations directly,
 * with amounts of its own.
 */
import { expect, test, vi } from "vitest";
import { held } from "../../../sandbox/testkit/framework.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { BattleOptimize } from "../../battle/manager/BattleOptimize.ts";
import { endGame } from "../../boot/endGame.ts";
import { DataCache } from "../../config/DataCache.ts";
import { assetManager } from "../../engine/assets/AssetManager.ts";
import { Color } from "../../engine/base/Color.ts";
import { clock } from "../../engine/base/clock.ts";
import { touches } from "../../engine/input/touches.ts";
import { Label } from "../../engine/text/Label.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { BASEINFOSETTINGTYPE as Setting } from "../common/card/BaseInfoPanelModel.ts";
import { incomeRate, rewardsBetween } from "./PowerSavingResultWindow.ts";

const fromMenu = { way: ["featureBtn", "PowerSavingBtn"] };

/**
 * One value for everything the screen takes over, so that a single comparison finds whatever was
 * left behind. Timers are counted by the prefix of their names, which new ones must share to be
 * noticed.
 */
const state = () => ({
  sounds: vemo.audio.switchEffect,
  layers: vemo.gui.notify.active && vemo.gui.guide.active,
  level: BattleOptimize.instance.OptimizeLevel,
  timers: held().filter((line) => line.includes("PowerSaving.")).length,
});
const awake = { sounds: true, layers: true, level: 0, timers: 0 };
/**
 * A missing node counts as no monsters.
 */
const monsters = (): number => nodeNamed("Monster")?.children.length ?? 0;

test("the screen shows battery, clock and monsters; the slider springs back, or leads back without a report", async () => {
  const { tap, drag, wait, stage } = await wholeGame();
  // A share of one, chosen with a fraction so that the expected "57%" also proves the rounding
  // down.
  stage.host.batteryLevel = 0.578;
  await tap("featureBtn");
  await tap("PowerSavingBtn");
  await wait(10);
  expect([text("BatteryLevel"), text("Time"), state()]).toEqual([
    "57%",
    "12:00",
    { sounds: false, layers: false, level: 10, timers: 4 },
  ]);
  expect(monsters()).toBeOneOf([3, 4, 5]);

  const { x, y } = nodeNamed("BirdNode")!.worldPosition;
  touches.start(0, x, y);
  touches.move(0, x + 100, y);
  // Nothing is awaited after the move, so the swap must happen within the touch itself. Holding
  // the slider stops the stream and its timer, which leaves the screen's own three.
  expect([shows("Handle"), shows("BirdNode"), state().timers]).toEqual([true, false, 3]);
  touches.end(0, x + 100, y);
  await wait(0.2);
  expect([shows("Handle"), shows("BirdNode"), monsters()]).toEqual([false, true, 4]);

  // Far enough to close the screen. The stay was well under a minute, so no result may follow.
  await drag("BirdNode", 520, 0);
  await wait(0.5);
  expect([shows("PowerSavingView"), shows("PowerSavingResultView"), state()]).toEqual([false, false, awake]);
});

test("it opens by itself, and after more than a minute reports the stages that were passed", async () => {
  const { drag, wait, until, player } = await wholeGame({
    battle: true,
    player: ({ idle }) => idle.standAt(101),
  });
  // Five seconds of idling are now enough, which fits the limit of six below. The limit is lowered
  // before the setting is switched on.
  Object.assign(DataCache.tables.TbGlobalParam.get(0)!, { POWERSAVINGUSERACTIVE: 5 });
  models.BaseInfoPanelModel.changeSetting(Setting.POWERSAVING, true);
  await until("PowerSavingView", 6);
  const first = text("RoundName");
  // Just past the minute from which a stay is reported.
  await wait(61);
  // Waits for the model and the label alike, so that the name on the screen is known to have moved
  // on too.
  await until(() => player.idle.tollgateId > 101 && text("RoundName") !== first, 200);
  await drag("BirdNode", 520, 0);
  await until("listView_award/countLabel");
  expect([text("LastRoundName"), shows("tipsNode")]).toEqual([first, false]);
  // One digit before the word for minutes: the waits add up to 261 seconds at most, so the stay
  // remains below ten.
  expect(text("IncomeLabel")).toMatch(/^\d分钟$/);
  expect(nodeNamed("RoundName")!.getComponent(Label)!.color).toEqual(Color.hex("#ffed88"));
});

test("it doesn't come over a slow line to a player who is back, and then waits as long again", async () => {
  const { tap, wait, until } = await wholeGame();
  const source = assetManager.source!;
  // Taken before the spy is set; calling `source.load` from within the mock would only lead back
  // to the mock.
  const load = source.load.bind(source);
  vi.spyOn(source, "load").mockImplementation((...request) => {
    // Only this screen's prefab is slow. It is asked for after five seconds and arrives at about
    // seven, so the touch at six falls in between.
    if (request[1] === "uiprefab/PowerSavingView") clock.after(2000, () => load(...request));
    else load(...request);
  });
  Object.assign(DataCache.tables.TbGlobalParam.get(0)!, { POWERSAVINGUSERACTIVE: 5 });
  models.BaseInfoPanelModel.changeSetting(Setting.POWERSAVING, true);
  await wait(6);
  touches.start(0, 360, 400);
  touches.end(0, 360, 400);
  await wait(4);
  // Ten seconds in, but only four after the touch: the late prefab must not have opened the
  // screen, and the new wait of five isn't over.
  expect(shows("PowerSavingView")).toBe(false);
  await tap("featureBtn");
  await until("PowerSavingView", 8);
});

test("a logout that keeps the system's dialogs ends it too, and puts everything back", async () => {
  const { wait } = await wholeGame(fromMenu);
  // The menu opened the screen on the system layer, the very one kept here, so only the screen's
  // own logout hook can end it.
  endGame(LayerType.System);
  await wait(0.5);
  expect([shows("PowerSavingView"), shows("PowerSavingResultView"), state()]).toEqual([false, false, awake]);
});

test("rewards are summed up to the present stage, and rates multiply by their interval", async () => {
  await wholeGame();
  const [first, second, third] = DataCache.tables.TbTollgate.getDataList();
  const amounts = (...pairs: [number, number][]) => ({
    firstRd: pairs.map(([itemId, itemCount]) => ({ itemId, itemCount })),
  });
  // Item 1 appears in both stages, so its 5 and 6 must add up to 11. The third stage is the
  // present one and gives nothing yet. The sums are bigints, and their order is checked too.
  Object.assign(first!, amounts([1, 5], [2, 7]));
  Object.assign(second!, amounts([3, 1], [1, 6]));
  expect(rewardsBetween(first!, third!).map(({ itemId, itemCount }) => [itemId, itemCount])).toEqual([
    [2, 7n],
    [3, 1n],
    [1, 11n],
  ]);
  const [income] = first!.hookOnl;
  // The count is multiplied by the interval: 4 × 30 gives the 120 shown by "m", while 4 × 90 gives
  // 360, sixty times the 6 shown by "h".
  const rates = [90, 30].map((interval) =>
    incomeRate({ ...income!, interval, item: { ...income!.item, itemCount: 4 } }),
  );
  expect(rates).toEqual(["6/h", "120/m"]);
});
