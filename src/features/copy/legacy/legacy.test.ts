/*
 * Plays the fights of the older copy screen in a whole game and checks how they end: in rewards,
 * in failure, by skipping, or by a lost connection. `fight` starts a copy, waits for monsters and
 * hands back the game together with helpers that force an ending. Those helpers play on until the
 * idle map is back, and the tests then look at the windows and the player's progress. The last
 * tests force the server's verdict on the open screen and measure the slide of the top panel.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { atTitle } from "../../../../sandbox/features/classes/fixtures.ts";
import { setPassed } from "../../../../sandbox/features/copy/server/progress.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { beginLegacy, openLegacyFloor, openLegacyWorldBoss } from "../../../../sandbox/tour/legacyCopies.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { BattleTimer } from "../../../battle/manager/BattleTimer.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { BMapMgr } from "../../../battle/world/BMapMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { CopyTypeEnum as Copy, DamageActionType } from "../../../config/openEnums.ts";
import { view } from "../../../engine/core/view.ts";
import { models, vemo } from "../../../game/kit.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import { ProxyCopyBattle } from "./CopyBattleWindow.ts";

const units = () => BattleManager.instance.soliderMgr;
/**
 * Both must hold, since the map and the screen are separate: the idle map is back and the copy
 * screen no longer shows.
 */
const isIdle = (): boolean => BMapMgr.instance.IsMap(MapEnum.HANGUP) && !shows("CopyBattleView");

/**
 * Returns once there are monsters, because the endings below act on units and on a timer of a
 * running fight. The options come after `battle: true` in the spread, so they win over it.
 */
async function fight(open: () => void, options: StopOptions = {}) {
  const game = await wholeGame({ battle: true, ...options });
  open();
  await game.until(() => units()?.GetNowMonsterCount());
  // Up to 120 steps of 0.5 are played, which gives a fight 60 seconds to end. `each` runs before
  // every wait, so a wave that arrives later is met as well.
  const playOut = async (each: () => void = () => {}): Promise<void> => {
    for (let tick = 0; tick < 120 && !isIdle(); tick++) {
      each();
      await game.wait(0.5);
    }
    // One step more, after which the game must still be idle. A fight that ran out of steps fails
    // here.
    await game.wait(0.5);
    expect(isIdle()).toBe(true);
  };
  // Strikes the M team on every step, as one strike would not reach the waves that are still to
  // come.
  const win = () => playOut(() => units()?.TestInjure(SoliderTeamType.M));
  // The units are stopped first, so that the clock decides and not a last blow. The 0.1 seconds
  // that are left then run out within the first wait of 0.5.
  const loseByTime = (): Promise<void> => {
    units()?.stopAllSolider(true);
    BattleTimer.instance.GetCd("BATTLE_TIMELIMITCDNAME")!.remainTime = 0.1;
    return playOut();
  };
  return { ...game, playOut, win, loseByTime };
}

const candidate: StopOptions = {
  account: "beginner",
  player: (player) => {
    player.role.level = 20;
    atTitle(3, { complete: true })(player);
  },
};

test.each<[string, number, StopOptions]>([
  ["the invasion", 2002, {}],
  ["the cave", 3001, { player: (player) => setPassed(player, Copy.MAGIC_NET, 0) }],
  ["the class transfer", 8001, candidate],
])("%s plays to its claim", async (_name, id, options) => {
  // The claim is already there while the fight runs. Winning settles it, which sets `claimable`
  // back to 0.
  const { win, player } = await fight(() => beginLegacy(id), options);
  expect(player.copies.claimable).toBe(id);
  await win();
  expect([shows("RewardsView"), player.copies.claimable]).toEqual([true, 0]);
});

// A lost fight leaves the claim as it was: `claimable` stays 8001, where a win would have made it
// 0.
test("a class transfer that runs out of time ends in the failure window", async () => {
  const { loseByTime, player } = await fight(() => beginLegacy(8001), candidate);
  await loseByTime();
  expect([shows("BattleFailedView"), player.copies.claimable]).toEqual([true, 8001]);
});

// The first column is also the key of the helper to call, so `as const` is needed for its type.
// From floor 9 a win leads to 10 and a loss stays at 9, and neither shows the failure window.
test.each([
  ["win", 10],
  ["loseByTime", 9],
] as const)("a tower floor: %s", async (ending, floor) => {
  const game = await fight(() => openLegacyFloor(10), { player: ({ souls }) => void (souls.floor = 9) });
  await game[ending]();
  expect([game.player.souls.floor, shows("BattleFailedView")]).toEqual([floor, false]);
});

test("the guard's hearts follow the princess, and the fight is lost with her", async () => {
  const { playOut } = await fight(() => beginLegacy(4002));
  const princess = units()!.sideA.npcs.elements[0]!;
  // Counts the active heart icons under each child of the list, so an icon that is present but
  // switched off does not count.
  const hearts = () =>
    nodeNamed("heartList")!.children.map(
      ({ children }) => children.filter(({ name, active }) => active && name.startsWith("icon_heart")).length,
    );
  // A place holds up to two hearts, filled from the front: 5 hp give 2 + 2 + 1, and the other five
  // places stay empty.
  princess.ResetHp(5);
  expect(hearts()).toEqual([2, 2, 1, 0, 0, 0, 0, 0]);
  // Takes the 5 hp that are left, so the fight is lost through her and not through the clock.
  princess.InjureHp(-5, DamageActionType.NONE);
  await playOut();
  expect(shows("BattleFailedView")).toBe(true);
});

test("a guard that is won shows its own rewards", async () => {
  const { win } = await fight(() => beginLegacy(4002));
  await win();
  expect(shows("Copy4RewardView")).toBe(true);
});

test("the refit's picks are listed until the screen closes", async () => {
  const { tap, wait, until, win } = await fight(() => beginLegacy(5002));
  // A single strike may come too early or leave someone standing, so it is repeated until the wave
  // is over and the pick is offered.
  await until(() => {
    units()?.TestInjure(SoliderTeamType.M);
    return shows("CopySkillSelectView");
  });
  await wait(0.5);
  await tap("clickBtn");
  await wait(0.5);
  await tap("showSkillBtn");
  await wait(0.3);
  expect(nodeNamed("CopyCurrSkillView/itemContent")?.children).toHaveLength(1);
  await tap("CopyCurrSkillView/enterBtn");
  // Later waves offer a pick too. With the automatic choice no window has to be answered, and
  // `win` can play through to the end.
  models.CopyModel.setRefitFactoryIsAutoCollect(true);
  await win();
  expect([shows("RewardsView"), models.CopyBattleModel.currRefitIds]).toEqual([true, []]);
});

test("the world boss's bar follows his levels, and the damage is reported when the time is up", async () => {
  // The spy still calls the real method, so the report goes out and the result window can follow.
  const { until, loseByTime } = await fight(openLegacyWorldBoss, { allow: [/位助手/] });
  const report = vi.spyOn(models.CopyMultiBossModel, "C2SCopyMultiBossBattleDone");
  const boss = units()!.monsters.elements[0]!;
  // Cuts the prefix off, so "LV.3" gives 3. Without a label the result is NaN, which is greater
  // than nothing, and the wait below goes on.
  const level = (): number => Number(text("bossHpParent/levelLabel")?.slice("LV.".length));
  await until(() => boss.totalInjureDamage);
  // Each blow takes exactly the hp that he has at that moment. He is not replaced by another unit,
  // but goes on at a higher level, which the identity check after the loop confirms.
  for (let rises = 0; rises < 2; rises++) {
    const before = level();
    boss.InjureHp(-boss.hp, DamageActionType.NONE);
    await until(() => level() > before, 1);
  }
  expect([units()!.monsters.elements[0] === boss, shows("biaotiNode")]).toEqual([true, false]);
  expect(nodeNamed("damageParent")?.children).toHaveLength(1);
  await loseByTime();
  expect(report).toHaveBeenCalledOnce();
  expect(report.mock.calls[0]![0]).toBeGreaterThan(0);
  expect(shows("CopyMultiBossResultView")).toBe(true);
});

// The three cases share one game, so each must be idle again before the next begins.
test("skip and a reconnection end the fight, and a screen that is closed in its intro starts none", async () => {
  const { tap, wait, until, player } = await fight(() => beginLegacy(2002));
  await wait(1);
  await tap("skipButton");
  await until(isIdle);
  beginLegacy(2002);
  await until(() => units()?.GetNowMonsterCount());
  vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
  await until(isIdle);
  beginLegacy(2002);
  // Closes the screen while the intro is still showing. The wait of 3 seconds gives a fight that
  // started all the same the time to be noticed.
  await until("VSBackground");
  ProxyCopyBattle.Close();
  await wait(3);
  expect([isIdle(), player.copies.claimable]).toEqual([true, 2002]);
});

// The verdict is set by hand on the handler and the button is switched on, so the outcome does not
// depend on the fight. A win needs a verdict of true, while the fail button loses even with one.
test.each([
  ["winButton", true, "RewardsView"],
  ["winButton", false, "BattleFailedView"],
  ["failButton", true, "BattleFailedView"],
  ["waveEndButton", true, "CopySkillSelectView"],
] as const)("%s, where it shows, with the server's verdict %s leads to %s", async (button, verdict, window) => {
  const { tap, until } = await fight(() => beginLegacy(5002));
  const screen = await ProxyCopyBattle.OpenAsync();
  Object.assign(screen.handler!, { severWin: verdict });
  screen.view[button].node.active = true;
  await tap(button);
  await until(window, 1);
  // The end of a wave keeps the screen, because the fight goes on after the pick. The other
  // buttons close it.
  expect(ProxyCopyBattle.IsOpened()).toBe(button === "waveEndButton");
});

test("the top panel slides in undisturbed, and then keeps clear of a notch", async () => {
  const { until, wait } = await wholeGame({ battle: true });
  // `view` is shared, so the covered height is reset even when an expectation fails.
  onTestFinished(() => void (view.coveredTop = 0));
  beginLegacy(2002);
  await until("CopyBattleView/top");
  const top = nodeNamed("CopyBattleView/top")!;
  const belowEdge = (): number => Math.round(view.designSize.height - top.worldMatrix.ty);
  // Changes the notch during the slide. The 60 are design units, turned into screen units by
  // `scaleY`.
  view.coveredTop = view.viewport.y + 60 * view.scaleY;
  await wait(0.1);
  // A negative distance lies above the upper edge: the panel is still more than 250 units out, so
  // the change has not pulled it into place.
  expect(belowEdge()).toBeLessThan(-250);
  await wait(1);
  expect(belowEdge()).toBe(60);
});
