/*
 * Tests the battle's panels as a player meets them: the canvas panel, the defeat panel, the VS
 * banner, the tips for changes of power and the passive skill's icon. Most tests open a window,
 * advance the game's time with step, and then look at what is shown or which events were raised.
 * Managers and models are replaced by spies and plugs for single tests. Several checks gather
 * their values in one array, so a failure shows them side by side.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { Monster, Passive } from "../../../../sandbox/tables/world/battle/ids.ts";
import { Source } from "../../../../sandbox/tables/world/progress/sources.ts";
import {
  enterGame,
  expectComplaint,
  isShown,
  openWindow,
  step,
  tap,
  text,
} from "../../../../sandbox/testkit/windows.ts";
import { gameParts } from "../../../boot/gameParts.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import type { Sprite } from "../../../engine/draw/Sprite.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { tap as touch } from "../../../engine/testing.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { EventMessage, GameEvent } from "../../../framework/events/GameEvent.ts";
import { modelForTest, plugForTest } from "../../../framework/slots/testing.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { FunctionManager } from "../../../game/gate/FunctionManager.ts";
import { BBattleMgr } from "../../world/BBattleMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { MapEnum, MapEvent } from "../../world/mapKinds.ts";
import { ProxyBattleCanves } from "./BattleCanvesWindow.ts";
import { ProxyBattleFailed } from "./BattleFailedWindow.ts";
import { ProxyBattleVs } from "./BattleVsWindow.ts";
import "./index.ts";
import { PassiveSkillItemController } from "./PassiveSkillItem.ts";

/**
 * Ties a spy to the running test. Without the restore, a mocked singleton such as
 * FunctionManager.instance would go on answering falsely in later tests.
 */
function forThisTest<Spy extends { mockRestore(): void }>(spy: Spy): Spy {
  onTestFinished(() => spy.mockRestore());
  return spy;
}

/** How often the event has been raised from now on. */
function counting(event: string): () => number {
  // The spy has no implementation of its own, so events still reach their listeners while they are
  // counted.
  const { mock } = forThisTest(vi.spyOn(vemo.message, "dispatchEvent"));
  // The calls are filtered anew each time the returned function runs, so the count is a running
  // total and doesn't start again between two readings.
  return () => mock.calls.filter(([name]) => name === event).length;
}

describe("the canvas panel", () => {
  test("takes the cameras only while the idle battle's map is current", async () => {
    await openWindow(ProxyBattleCanves);
    const takings = counting(BattleEvent.Battle_Canvas_Changed);
    // Each map gets the same two events, and the total is read after each pair: still 0 after PVP,
    // then 2 after HANGUP. The order matters, since with HANGUP first the later reading would be 2
    // as well.
    const counts = [MapEnum.PVP, MapEnum.HANGUP].map((kind) => {
      BMapMgr.instance.CurMap = kind;
      vemo.message.dispatchEvent(MapEvent.OnLoaded, kind);
      vemo.message.dispatchEvent(EventMessage.GAME_RESIZE);
      return takings();
    });
    expect(counts).toEqual([0, 2]);
  });

  test("rises with the treasure-box panel, which a tap on the fight asks to close", async () => {
    await enterGame();
    let shown = true;
    // The closure reads the variable at every call, so setting shown to false below changes what
    // the model answers.
    modelForTest("EquipmentModel", { getMainBoxIsShow: () => shown, Dispose: () => {} });
    const { node } = await openWindow(ProxyBattleCanves);
    const requests = counting(GameEvent.MainBoxHide);
    tap("soliderCanvas");
    expect([node.y, requests()]).toEqual([200, 1]);
    shown = false;
    vemo.message.dispatchEvent(GameEvent.MainBoxShowState, false);
    // Half a second lets the panel come back down from 200 to 0 before its place is read.
    await step(0.5);
    tap("soliderCanvas");
    // The total stays at 1: with the box hidden, a tap on the fight asks for nothing.
    expect([node.y, requests()]).toEqual([0, 1]);
  });
});

describe("the defeat panel", () => {
  // Every function except the given one counts as open, whatever the player's progress.
  const close = (closed: FunctionOpenEnum) =>
    forThisTest(vi.spyOn(FunctionManager.instance, "checkFunctionOpen").mockImplementation((id) => id !== closed));

  test("lists the open ways in their order, and leads to one", async () => {
    await enterGame();
    const onGoto = vi.fn();
    plugForTest(gameParts, { GuideManager: { instance: { onGoto } as never } });
    // The function has to be closed before the window opens and lists its ways. Two names then
    // remain, and the third label isn't shown.
    close(FunctionOpenEnum.SKILL_CONFIG);
    await openWindow(ProxyBattleFailed);
    const names = [Source.TREASURE_BOX, Source.SUMMON].map((id) =>
      texts.get(DataCache.tables.TbObtainSource.get(id)!.nameId),
    );
    expect([text("nameLabel", 0), text("nameLabel", 1), isShown("nameLabel", 2)]).toEqual([...names, false]);
    // Index 1 is the second row, so the guide must be given SUMMON's id, and the window must close
    // itself.
    tap("gotoButton", 1);
    expect([onGoto.mock.calls, ProxyBattleFailed.IsOpened()]).toEqual([[[Source.SUMMON]], false]);
  });

  test("doesn't close at a tap beside it in its first half second", async () => {
    await enterGame();
    // Not awaited yet, so that time can pass while the window is opening.
    const opening = ProxyBattleFailed.OpenAsync();
    await step(0.1);
    const { Bg_Mask } = (await opening).view;
    for (const open of [true, false]) {
      // The handlers are called directly, from a copy, since closing may change the set. The first
      // round comes at about 0.1 seconds and must leave the window open; the second comes at about
      // 0.6 seconds and must close it.
      for (const handler of [...Bg_Mask.Tap]) handler(undefined as never);
      await step(0.5);
      expect(ProxyBattleFailed.IsOpened()).toBe(open);
    }
  });

  test("stays away until its function is open", async () => {
    await enterGame();
    close(FunctionOpenEnum.LOSER);
    ProxyBattleFailed.Open();
    // Gives the window time to appear, otherwise the check would pass merely because opening takes
    // a while.
    await step(0.5);
    expect(ProxyBattleFailed.IsOpened()).toBe(false);
  });
});

describe("the VS panel", () => {
  const modelOf = (id: Monster): number => DataCache.tables.TbMonster.get(id)!.characterId_ref!.modelId;

  test.each([Monster.PARASOL_KING, Monster.GENERAL_TEAPOT])(
    "shows boss %i for its time, and then tells once",
    async (id) => {
      const panel = await openWindow(ProxyBattleVs);
      const finishes = counting(QZBattleEvent.OnUIBattleVSShowFinish);
      // showVersus asks the map manager which banner to use, so the map must be current before
      // SetData. HANGUP takes the full banner, which is why VSBackground is expected to be
      // inactive.
      BMapMgr.instance.CurMap = MapEnum.HANGUP;
      panel.SetData(MapEnum.HANGUP, { modelId: modelOf(id) }, 1.5);
      await step(1.4);
      const { VSBackground, VS_A_Solider_Full: own, VS_B_Solider_Full: boss } = panel.view;
      // A figure is either a picture on the sprite itself or a skeleton with data somewhere below
      // its node, depending on the model's kind.
      const shows = ({ node, spriteFrame }: Sprite) =>
        Boolean(spriteFrame ?? node.getComponentsInChildren(Skeleton).find(({ skeletonData }) => skeletonData));
      expect([VSBackground.active, shows(own), shows(boss), finishes()]).toEqual([false, true, true, 0]);
      // 1.4 and 0.2 make 1.6 seconds, just past the 1.5 that were asked for. The Close that
      // follows must not raise the event a second time.
      await step(0.2);
      ProxyBattleVs.Close();
      expect([ProxyBattleVs.IsOpened(), finishes()]).toEqual([false, 1]);
    },
  );

  test("waits for the video of a fight between players", async () => {
    const panel = await openWindow(ProxyBattleVs);
    // The battle starts without a video. The test adds one to this same object later, and the
    // window sees it because the mocked getter returns the object each time.
    const world: { GetBattleVideo?: object } = {};
    forThisTest(vi.spyOn(BBattleMgr, "instance", "get").mockReturnValue(world as BBattleMgr));
    panel.SetData(MapEnum.PVP, { other: { factionId: 2 } });
    // Four seconds without a video must not close the window.
    await step(4);
    expect([isShown("VSBackground"), isShown("VSBackgroun_Full")]).toEqual([true, false]);
    world.GetBattleVideo = {};
    await step(0.6);
    expect(ProxyBattleVs.IsOpened()).toBe(false);
  });

  test("closed early, it tells so, and nothing of it closes the next one", async () => {
    const panel = await openWindow(ProxyBattleVs);
    const finishes = counting(QZBattleEvent.OnUIBattleVSShowFinish);
    expectComplaint(/model表没有对应的id/);
    // No model has the id -1, so showBoss logs the complaint announced above and draws no boss.
    panel.SetData(MapEnum.HANGUP, { modelId: -1 }, 1.5);
    ProxyBattleVs.Close();
    await openWindow(ProxyBattleVs);
    // Two seconds outlast the 1.5 of the closed banner. If its countdown were still running, it
    // would close the new window or raise the event again.
    await step(2);
    expect([ProxyBattleVs.IsOpened(), finishes()]).toEqual([true, 1]);
  });
});

test("each change of power has its own tip for two seconds", async () => {
  await enterGame();
  ProxyTips.OpenFightTip((tip) => tip.onInitView(1n, 12_345n));
  await step(1);
  ProxyTips.OpenFightTip((tip) => tip.onInitView(1n, -1500n));
  // The first tip is now 1.4 seconds old and the second 0.4, so both are up. Index 1 addresses the
  // second tip, which shows its down part and hides its up part.
  await step(0.4);
  expect([text("upLabel"), text("downLabel", 1), isShown("fightUp"), isShown("fightUp", 1)]).toEqual([
    "+12.3K",
    "-1500",
    true,
    false,
  ]);
  // At 2.2 seconds the first tip is gone, while the second is at 1.2 and goes during the next
  // step.
  await step(0.8);
  expect([isShown("fightUp"), isShown("fightDown")]).toEqual([false, true]);
  await step(1);
  expect(isShown("fightDown")).toBe(false);
});

test("a passive skill's icon calls its owner, or else explains itself", async () => {
  const owner = await openWindow(ProxyBattleVs);
  owner.putChild(owner.node, PassiveSkillItemController);
  await step();
  const icon = owner.node.getComponentInChildren(PassiveSkillItemController)!;
  const skill = { id: Passive.STUBBORN };
  const callback = vi.fn();
  // The callback's turn comes first: a description opened by the null handler could still be on
  // screen when the other case is checked.
  for (const handler of [callback, null]) {
    icon.onSetData(skill, handler, true, 3);
    touch(icon.node);
    await step(0.3);
    expect(isShown("contentLabel")).toBe(!handler);
  }
  // A single call proves that the first handler was dropped when null replaced it.
  expect([callback.mock.calls, text("contentLabel")]).toEqual([[[skill]], texts.getPassiveSkillDesc(skill.id, 3)]);
});
