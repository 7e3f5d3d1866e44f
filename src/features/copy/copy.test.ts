/*
 * Checks the copies that are fought alone, from their pages to their rewards, in a whole game with
 * a sandbox server. Most tests enter by onPage and play real fights; others hold the fights back
 * with heldFights and decide the result themselves, to reach moments such as a lost answer or a
 * second fight in the intro of the first. Keys are the common measure: they show whether a win, a
 * sweep or a defeat was charged correctly. The last tests cover the missions, the older window and
 * the plain rules for statuses.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { atTitle } from "../../../sandbox/features/classes/fixtures.ts";
import { keyOf } from "../../../sandbox/features/copy/rows.ts";
import { setPassed, tollgatesOf } from "../../../sandbox/features/copy/server/progress.ts";
import { grant, item, type Player, powerOf, withdraw } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import { CopyTypeEnum as Copy, RewardStatusType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { DataCache, GameEvent, GeneralItemId, isDotLit, models, vemo } from "../../game/kit.ts";
import { Copy_TollgateBegin_SubCMD, Copy_TollgateReward_SubCMD } from "../../net/commands/copies.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { challenge } from "./CopyEnterHelper.ts";
import { ProxyCopyPrepare } from "./entry/CopyPrepareWindow.ts";
import { CopyReadEnterStatus as Status, statusOf } from "./entry/tollgateRules.ts";
import { missionStates } from "./missionStates.ts";
import { BaseCopyHandler } from "./screen/BaseCopyHandler.ts";
import { ProxyCopyMain } from "./screen/CopyMainWindow.ts";

/**
 * Goes to the copy's page by the game's own jump and adds helpers that are bound to this copy. The
 * options can override `battle: true`, for tests that need no fight.
 */
async function onPage(type: Copy, options: StopOptions = {}) {
  const game = await wholeGame({ battle: true, ...options });
  vemo.message.dispatchEvent(GameEvent.JumpToUncharted, type);
  await game.wait(0.6);
  await game.tap(`CopyItem${type}`);
  await game.wait(0.4);
  // Counts on the server, so it tells what was really charged and not what the client shows.
  const keys = (): number => Number(game.player.backpack.count(keyOf(type)));
  const fightUntil = async (name: string): Promise<void> => {
    // Gives a fight 100 rounds of a second. It doesn't look for a defeat, so a lost fight fails
    // here at the end of them.
    for (let second = 0; second < 100 && !shows(name); second++) await game.wait(1);
    expect(shows(name)).toBe(true);
  };
  const takeRewards = async (): Promise<void> => {
    await fightUntil("RewardsView");
    // The window gets a moment before it is tapped, and the check below makes sure that the tap
    // did close it.
    await game.wait(0.8);
    await game.tap("RewardsView/blockBg");
    await game.wait(0.5);
    expect(shows("RewardsView")).toBe(false);
  };
  return { ...game, keys, fightUntil, takeRewards };
}

/**
 * The player is back when the idle map runs again and the fight's screen is gone; either alone
 * could be true halfway.
 */
const isIdle = (): boolean => BBattleMgr.instance.IsMap(MapEnum.HANGUP) && !shows("CopyMainView");

test("a thief tollgate is won and swept, and without keys both rows offer the ad", async () => {
  const { tap, wait, until, player, keys, takeRewards } = await onPage(Copy.CHASE_THIEF, {
    player: (player) => withdraw(player, [item(keyOf(Copy.CHASE_THIEF))]),
  });
  const level = player.copies.levelIn(Copy.CHASE_THIEF);
  await tap("challengeButton");
  await wait(0.3);
  // Two keys are still there after the start: a key is taken for the win, not for the attempt.
  expect([shows("VSBackground"), shows("TimeLimitProgress"), keys()]).toEqual([true, false, 2]);
  await until("TimeLimitProgress");
  expect(shows("VSBackground")).toBe(false);
  await takeRewards();
  expect([isIdle(), keys()]).toEqual([true, 1]);
  // The ids count from 1001 and the stored one is the next to fight. With 5 passed before, the
  // sixth is won now, and 1007 stands open while the mission counts 6.
  expect(models.CopyModel.getCopyElementResultById(Copy.CHASE_THIEF)?.maxTollgateId).toBe(1000 + level + 2);
  expect(models.CopyModel.copyMissionResultDic.get(Copy.CHASE_THIEF)?.logicNum?.values().next().value).toBe(level + 1);

  await tap("sweepButton");
  await takeRewards();
  // The sweep has used the last key, so both buttons and the dot go out together.
  expect([keys(), shows("sweepButton"), shows("challengeButton"), isDotLit("Red_Copy_Chase_Thief_Item")]).toEqual([
    0,
    false,
    false,
    false,
  ]);
  await tap("adButton");
  await takeRewards();
  // The ad gives a single key, and it brings both buttons back.
  expect([keys(), shows("sweepButton"), shows("challengeButton")]).toEqual([1, true, true]);
});

test.each(["is away", "breaks"])("a win is claimed also when the connection %s at that moment", async (state) => {
  const { tap, keys, takeRewards, stage } = await onPage(Copy.CHASE_THIEF);
  const before = keys();
  // Taken before the spy replaces it, so the real method can still be run from inside.
  const { ToWin } = models.CopyModel;
  const win = vi.spyOn(models.CopyModel, "ToWin").mockImplementation((progress) => {
    // The trouble is made just before the claim is sent: either the line is already down, or it
    // breaks on that very message.
    if (state === "is away") GameNetManager.instance.disconnect(false);
    else stage.server.faults.next(`17-${Copy_TollgateReward_SubCMD.sub}`, { drop: true });
    // Once taken off the model, the method has lost its `this` and must be given it again.
    ToWin.call(models.CopyModel, progress);
  });
  onTestFinished(() => win.mockRestore());
  await tap("challengeButton");
  await takeRewards();
  // One win and one key: the claim gets through, and repeating it over a new line doesn't charge
  // twice.
  expect([win.mock.calls.length, before - keys()]).toEqual([1, 1]);
});

test.each([Copy.CHASE_THIEF, Copy.MONSTER_INVADE])(
  "the hardest tollgate of type %i with a true verdict is won in time",
  async (type) => {
    const { tap, takeRewards } = await onPage(type, {
      player: (player) => {
        const winnable = tollgatesOf(type).filter(({ needFightPower }) => needFightPower <= powerOf(player));
        // If eight tollgates are within the player's power, seven are set as passed, and the
        // eighth is fought.
        setPassed(player, type, winnable.length - 1);
      },
    });
    await tap("challengeButton");
    await takeRewards();
  },
);

test("a trial is fought from its page to its reward and the promotion", async () => {
  const { tap, wait, player, fightUntil } = await onPage(Copy.FACTION_TRANSFER, {
    player(player) {
      atTitle(3, { complete: true })(player);
      setPassed(player, Copy.FACTION_TRANSFER, 0);
    },
  });
  await tap("challengeButton");
  await fightUntil("RewardsView");
  await wait(1.5);
  const passed = player.copies.levelIn(Copy.FACTION_TRANSFER);
  // One win lifts the count from 0 to 1 and the title from 3 to 4.
  expect([isIdle(), passed, models.TitleModel.getTitleId()]).toEqual([true, 1, 4]);
});

/** The handlers of all fights that begin. They stop before the fight itself. */
function heldFights(): BaseCopyHandler[] {
  const handlers: BaseCopyHandler[] = [];
  // A plain function and not an arrow, because the handler comes in as `this`.
  const played = vi.spyOn(BaseCopyHandler.prototype, "playCopy").mockImplementation(function (this: BaseCopyHandler) {
    handlers.push(this);
  });
  onTestFinished(() => played.mockRestore());
  return handlers;
}

test("a fight begins also when the line has lost the hero for its intro", async () => {
  const { wait } = await wholeGame({ battle: true });
  const handlers = heldFights();
  // The pool gives nothing, so the intro has no figure whose end could start the fight.
  const figures = vi.spyOn(VPoolManager.instance, "get").mockImplementation(() => {});
  onTestFinished(() => figures.mockRestore());
  challenge(1001);
  await wait(9);
  // Nothing has begun after 9 seconds, but one fight has after 12, so the start comes from a
  // fallback in between.
  expect(handlers).toHaveLength(0);
  await wait(3);
  expect(handlers).toHaveLength(1);
});

test("the screen closes also when the answer to the claim is lost", async () => {
  const { wait, until, stage } = await wholeGame({ battle: true });
  const handlers = heldFights();
  challenge(1001);
  await wait(1.8);
  // Set before the win, so it meets the claim that this win sends.
  stage.server.faults.next(`17-${Copy_TollgateReward_SubCMD.sub}`, { cut: true });
  handlers[0]!.win(1);
  await wait(1);
  // Still open after a second, since the screen waits for the answer first. It has to give up on
  // its own within the next 10.
  expect(ProxyCopyMain.IsOpened()).toBe(true);
  await until(() => !ProxyCopyMain.IsOpened(), 10);
});

test("a verdict that comes when the player has long gone on begins no fight", async () => {
  const { tap, wait, stage } = await onPage(Copy.CHASE_THIEF);
  // The answer comes after 13 seconds. The player leaves at 11 and the check is made at about 15,
  // so it has arrived by then and must have been ignored.
  stage.server.faults.next(`17-${Copy_TollgateBegin_SubCMD.sub}`, { delay: 13_000 });
  await tap("challengeButton");
  await wait(11);
  await tap("exitBtn");
  await wait(4);
  expect(isIdle()).toBe(true);
});

test("a new fight takes over the intro, and the claim of the old one doesn't close its screen", async () => {
  const { wait, until } = await wholeGame({ battle: true });
  const handlers = heldFights();
  challenge(1001);
  await wait(1.8);
  handlers[0]!.win(1);
  // The tower is entered while the claim for the first win is still open, so the old fight's
  // rewards come up over the new intro.
  BBattleMgr.instance.CopyEnterHelper?.ToSoulTower(1);
  await until("RewardsView");
  BBattleMgr.instance.CopyEnterHelper?.ToSoulTower(2);
  await wait(2);
  // Floor 1 is missing from the handlers, because floor 2 took over its intro before it could
  // play. The screen belongs to the new fight and stays open.
  expect([handlers.map(({ UIData }) => UIData.id), ProxyCopyMain.IsOpened()]).toEqual([[1001, 2], true]);
});

test("an invasion that is too strong counts its waves, is lost, and costs no key", async () => {
  const { tap, wait, keys, fightUntil } = await onPage(Copy.MONSTER_INVADE, {
    // Opens the twentieth tollgate, far beyond what this player can win.
    player: (player) => setPassed(player, Copy.MONSTER_INVADE, 19),
  });
  await tap("challengeButton");
  await wait(2);
  expect(text("waveLabel")).toBe("1 / 3");
  await fightUntil("BattleFailedView");
  await wait(1.2);
  // All three keys are still there after the defeat.
  expect([isIdle(), keys()]).toEqual([true, 3]);
});

test("giving up in the intro starts no fight, and the refit's switch outlasts a sweep and is stored by the start", async () => {
  const { tap, wait, keys, takeRewards } = await onPage(Copy.REFIT_FACTORY);
  let starts = 0;
  // Kept in a constant, because `off` has to be given the same function as `on`.
  const count = (): void => void starts++;
  vemo.message.on(BattleEvent.COPY_BattleStarted, count, null);
  await tap("toggle");
  await tap("sweepButton");
  await takeRewards();
  // The sweep leaves the stored switch alone; the toggle on the page holds the change until a
  // fight is started.
  expect(models.CopyModel.isRefitFactoryAutoCollect).toBe(false);
  await tap("challengeButton");
  await wait(0.2);
  await tap("giveUpBtn");
  // Waits longer than an intro usually takes, so a fight that wasn't cancelled would have been
  // counted.
  await wait(2.5);
  vemo.message.off(BattleEvent.COPY_BattleStarted, count, null);
  // Of three keys only the sweep has cost one. The start stored the switch even though the fight
  // was given up.
  expect([starts, isIdle(), keys(), models.CopyModel.isRefitFactoryAutoCollect]).toEqual([0, true, 2, true]);
});

test("after a lost connection copies, missions, world boss and ladder are known anew, but the guard's party stays", async () => {
  const { tap, until, wait, cutOff, player } = await onPage(Copy.GUARD_PRINCESS, { battle: false });
  const type = Copy.CHASE_THIEF;
  // Reads four values from four areas of the client, so one comparison tells which of them was
  // renewed.
  const known = () => [
    models.CopyModel.getCopyElementResultById(type)?.maxTollgateId,
    [...models.CopyModel.copyMissionResultDic.get(type)!.logicNum!.values()][0],
    models.CopyMultiBossModel.bossData.bossInfoDto?.battleCount,
    models.LadderArenaModel.ladderArenaData.infoResult?.score,
  ];
  models.CopyMultiBossModel.C2SCopyMultiBossInfo();
  const level = player.copies.levelIn(type) + 1;
  // Changes the server while the client is cut off, so the new values can only reach it by being
  // asked for again.
  const pass = () => {
    setPassed(player, type, level);
    Object.assign(player.worldBoss, { tries: 2 });
    Object.assign(player.ladder, { score: 777 });
  };
  await tap("challengeButton");
  await tap("addMatchBtn");
  await until(() => models.CopyModel.matchList.length === 2);
  const [passed] = known();
  await cutOff(pass);
  // With the lobby open the copy's tollgate is still the old one, while missions, boss and ladder
  // are already new. The party keeps its two mates on the server.
  expect([known(), player.copies.mates.length]).toEqual([[passed, level, 2, 777], 2]);
  await tap("CopyMatchView/closeBtn");
  await wait(1);
  // Only after the lobby is closed does the tollgate follow: with 6 passed, 1007 is the next.
  expect(known()[0]).toBe(1000 + level + 1);
});

test("the missions of all copies that a leap in level opens are known", async () => {
  const { wait, player } = await wholeGame({ account: "beginner", player: ({ role }) => void (role.level = 14) });
  // So much experience at once skips many levels, and the copies that open on the way must all be
  // asked for.
  grant(player, [item(GeneralItemId.EXP, 1_000_000)]);
  await wait(3);
  expect(models.CopyModel.copyMissionStatusDic.size).toBe(6);
});

test("one tap claims all missions, gifts are bought in three ways, and the dots follow", async () => {
  const { tap, wait, keys, takeRewards } = await onPage(Copy.CHASE_THIEF, { battle: false });
  const dots = () => ["Red_Copy_Chase_Thief_Mission", "Red_Copy_Chase_Thief_Gift"].map(isDotLit);
  expect([...dots(), isDotLit("Menum_Uncharted")]).toEqual([true, true, true]);
  await tap("targetBtn");
  await tap("CopyTollgateMissionView/rewardButton");
  await takeRewards();
  await tap("closeBtn");
  await tap("giftBtn");
  // The same button is tapped for each gift, since a bought one makes way for the next. Only some
  // purchases ask for confirmation.
  for (let gift = 0; gift < 3; gift++) {
    await tap("CopyTollgateGiftView/rewardButton");
    await wait(0.5);
    if (shows("sureBtn")) await tap("sureBtn");
    await takeRewards();
  }
  // Three keys were there at the start; the missions and gifts have added four.
  expect([...dots(), keys()]).toEqual([false, false, 3 + 1 + 3]);
});

test("the older window sweeps the tollgate before the shown one, and closes when its fight opens", async () => {
  const { tap, wait, until, player } = await wholeGame({ battle: true });
  ProxyCopyPrepare.Open((window) => window.initData(Copy.CHASE_THIEF));
  await wait(0.5);
  await tap("leftBtn");
  // After one step back the window shows the last tollgate that was passed, whose number equals
  // the count of passed ones.
  expect(text("currLevel")).toBe(String(player.copies.levelIn(Copy.CHASE_THIEF)));
  await tap("raidButton");
  await until("RewardsView");
  await wait(0.8);
  await tap("RewardsView/blockBg");
  await wait(0.5);
  // The sweep has taken one of the three keys, and the open window shows it without being opened
  // again.
  expect(text("CopyPrepareView/currencyLabel")).toBe("2/3");
  await tap("enterButton");
  await wait(0.6);
  expect([shows("CopyMainView"), ProxyCopyPrepare.IsOpened()]).toEqual([true, false]);
});

test("row statuses, mission states, and a party that is matched one by one", async () => {
  const { wait, player } = await wholeGame();
  const { TbCopyTollgate, TbCopyType } = DataCache.tables;
  // Builds one word for each of the first four tollgates. `maxTollgateId` is the one that is open:
  // the one before it can be swept, older ones are just passed, and later ones are locked.
  const statuses = (maxTollgateId: number, tollgatePassed: boolean): string =>
    [1001, 1002, 1003, 1004]
      .map((id) => Status[statusOf(TbCopyTollgate.get(id)!, TbCopyType.get(1)!, { maxTollgateId, tollgatePassed })])
      .join(" ");
  expect(statuses(1001, false)).toBe("CHALLENGE LOCK LOCK LOCK");
  expect(statuses(1003, false)).toBe("PASSED SWEEP CHALLENGE LOCK");
  // Once the open tollgate itself is passed, the sweep moves on to it, and nothing is left to
  // challenge.
  expect(statuses(1003, true)).toBe("PASSED PASSED SWEEP LOCK");
  expect(statuses(0, false)).toBe("LOCK LOCK LOCK LOCK");

  // Levels and runs take turns in the chain; the walk back from 103 passes over 102.
  const runs = DataCache.tables.TbCopyMission.get(102)!.logicId;
  // Three runs are enough for 102, which hasn't been claimed. 101 and 103 count as received
  // through the claim of 103.
  const states = missionStates({ type: 1, logicNum: new Map([[runs, 3]]), receiveMIdMap: new Map([[0, 103]]) });
  expect([101, 102, 103, 104].map((id) => RewardStatusType[states.get(id)!])).toEqual([
    "RECEIVED",
    "CAN_RECEIVE",
    "RECEIVED",
    "NO_RECEIVE",
  ]);

  // Compares the party on the client with the one on the server, so a mate known to one side only
  // is noticed.
  const party = (of: Player) => [models.CopyModel.matchList.length, of.copies.mates.length];
  models.CopyModel.addMatchReq();
  await wait(2.5);
  expect(party(player)).toEqual([1, 1]);
  // The client's list is cleared in the callback, once the cancelling has been answered.
  models.CopyModel.cancelMatchReq(() => models.CopyModel.changeData_clearMatchList());
  // Waits longer than the first mate took to arrive, so one who was still on the way would show up
  // here.
  await wait(3);
  expect(party(player)).toEqual([0, 0]);
  models.CopyModel.addMatchReq();
  await wait(7);
  expect(party(player)).toEqual([2, 2]);
});
