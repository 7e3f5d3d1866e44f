import { expect, test, vi } from "vitest";
import { atTitle } from "../../../../sandbox/features/classes/fixtures.ts";
import { setPassed } from "../../../../sandbox/features/copy/server/progress.ts";
import { shows, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { beginLegacy, openLegacyFloor, openLegacyWorldBoss } from "../../../../sandbox/tour/legacyCopies.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { BattleTimer } from "../../../battle/manager/BattleTimer.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { BMapMgr } from "../../../battle/world/BMapMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { CopyTypeEnum as Copy, DamageActionType } from "../../../config/openEnums.ts";
import { models, vemo } from "../../../game/kit.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import { ProxyCopyBattle } from "./CopyBattleWindow.ts";

const units = () => BattleManager.instance.soliderMgr;
const isIdle = (): boolean => BMapMgr.instance.IsMap(MapEnum.HANGUP) && !shows("CopyBattleView");

async function fight(open: () => void, options: StopOptions = {}) {
  const game = await wholeGame({ battle: true, ...options });
  open();
  await game.until(() => units()?.GetNowMonsterCount());
  const playOut = async (each: () => void = () => {}): Promise<void> => {
    for (let tick = 0; tick < 120 && !isIdle(); tick++) {
      each();
      await game.wait(0.5);
    }
    await game.wait(0.5);
    expect(isIdle()).toBe(true);
  };
  const win = () => playOut(() => units()?.TestInjure(SoliderTeamType.M));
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
  const { win, player } = await fight(() => beginLegacy(id), options);
  expect(player.copies.claimable).toBe(id);
  await win();
  expect([shows("RewardsView"), player.copies.claimable]).toEqual([true, 0]);
});

test("a class transfer that runs out of time ends in the failure window", async () => {
  const { loseByTime, player } = await fight(() => beginLegacy(8001), candidate);
  await loseByTime();
  expect([shows("BattleFailedView"), player.copies.claimable]).toEqual([true, 8001]);
});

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
  const hearts = () =>
    nodeNamed("heartList")!.children.map(
      ({ children }) => children.filter(({ name, active }) => active && name.startsWith("icon_heart")).length,
    );
  princess.ResetHp(5);
  expect(hearts()).toEqual([2, 2, 1, 0, 0, 0, 0, 0]);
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
  models.CopyModel.setRefitFactoryIsAutoCollect(true);
  await win();
  expect([shows("RewardsView"), models.CopyBattleModel.currRefitIds]).toEqual([true, []]);
});

test("the world boss's damage is reported when the time is up", async () => {
  const { until, loseByTime } = await fight(openLegacyWorldBoss, { allow: [/位助手/] });
  const report = vi.spyOn(models.CopyMultiBossModel, "C2SCopyMultiBossBattleDone");
  await until(() => units()?.monsters.elements[0]?.totalInjureDamage);
  await loseByTime();
  expect(report).toHaveBeenCalledOnce();
  expect(report.mock.calls[0]![0]).toBeGreaterThan(0);
  expect(shows("CopyMultiBossResultView")).toBe(true);
});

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
  await until("VSBackground");
  ProxyCopyBattle.Close();
  await wait(3);
  expect([isIdle(), player.copies.claimable]).toEqual([true, 2002]);
});
