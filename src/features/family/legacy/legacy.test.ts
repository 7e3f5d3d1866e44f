/*
 * Plays the family fights of the older battle screen in the whole game against the sandbox server:
 * the single boss, the lobby and the multi boss. A test opens the screen, waits until the boss or
 * a node is there, brings about an ending and compares the screen with the server's state and the
 * spied calls. The endings are time, skip, death and lost membership. The helpers look things up
 * at each call, since the units exist only while a battle does.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { crowdInto, skipTo } from "../../../../sandbox/features/family/raidFixtures.ts";
import { familyOf, membersOf } from "../../../../sandbox/features/family/server/families.ts";
import { raidOf, rounds } from "../../../../sandbox/features/family/server/multiBoss.ts";
import { type Player, type Round, SECOND } from "../../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { openLegacyFamilyBoss, openLegacyFamilyRaid } from "../../../../sandbox/tour/legacyCopies.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { BattleTimer } from "../../../battle/manager/BattleTimer.ts";
import { BMapMgr } from "../../../battle/world/BMapMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { DamageActionType, CopyTagEnum as Tag } from "../../../config/openEnums.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { models, NumberHelper, RichText } from "../../../game/kit.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { ProxyCopyBattle } from "../../copy/legacy/CopyBattleWindow.ts";
import { FamilyMultiBossStatus as Status } from "../multiBoss/FamilyMultiBossData.ts";
import { endFamily } from "../wayOut.ts";

const allow = [/位助手/, /已无下一关|被禁止扣血死亡/];
const units = () => BattleManager.instance.soliderMgr!;
/**
 * Gives undefined until a monster stands, which lets until(boss) wait for the fight to begin.
 */
const boss = () => BattleManager.instance.soliderMgr?.monsters.elements[0];
const killHero = () => units().SelfHero!.InjureHp(-1e15, DamageActionType.NONE);
const isIdle = (): boolean => BMapMgr.instance.IsMap(MapEnum.HANGUP) && !shows("CopyBattleView");
const timeText = () => nodeNamed("TimeLimitText")?.getComponent(RichText)?.string;

// Takes the spies of the test before off the shared models and services, so that each test counts
// only its own calls.
beforeEach(() => void vi.restoreAllMocks());

/** The player has entered, with ten others, when so many seconds of that phase were left. */
async function raid(tag: Tag, status: Round["status"], secondsLeft: number) {
  const game = await wholeGame({
    allow,
    battle: true,
    player(player, server) {
      skipTo(status, player, server);
      // The phase must be reached first, because the skip is measured from the end of the current
      // round: with 100 s to go and 15 wanted, the clock moves on by 85 s.
      server.skip(rounds.roundOf(player)!.endTime - player.clock.date() - secondsLeft * SECOND);
      crowdInto(player, 10);
    },
  });
  openLegacyFamilyRaid(tag);
  return game;
}

test("the single boss rises as one unit, the assistant fights on alone, and both are paid for", async () => {
  // With a best of zero, the damage of this fight becomes the best, and the reward window's figure
  // can be compared with it at the end.
  const prepare = ({ hunt }: Player): void => void (hunt.best = 0n);
  const { wait, until, player, stage } = await wholeGame({ allow, battle: true, player: prepare });
  const report = vi.spyOn(models.FamilySingleBossModel, "C2SFamilySingleBossChallengeFinish");
  // Someone who hasn't assisted yet, so that exactly one assist is expected after the fight.
  const helper = membersOf(player.town, familyOf(player)).find((one) => one.isTownsman && one.hunt.assistsGiven === 0)!;
  openLegacyFamilyBoss(BigInt(helper.id));
  await until(boss);
  // Kept for a comparison by identity: a boss replaced at each level would be another object, even
  // if it looked the same.
  const first = boss();
  await wait(5);
  const level = Number(text("CopyBattleView/levelLabel")!.slice("LV.".length));
  // parseInt stops at the percent sign, so "63% " gives 63. A missing row gives NaN, which fails
  // the sum of 100 below.
  const shares = ["progressLabel", "progressLabel[1]"].map((row) => Number.parseInt(text(row) ?? "", 10));
  expect([level > 2, boss() === first, shows("biaotiNode")]).toEqual([true, true, false]);
  expect([shares[0]! + shares[1]!, Math.min(...shares) > 0]).toEqual([100, true]);

  killHero();
  await wait(3);
  // The hero is dead but the assistant fights on, so nothing may have been reported yet.
  expect([units().SelfHero?.isAlive ?? false, report.mock.calls]).toEqual([false, []]);
  // What he has won doesn't wait for the lobby's figures.
  stage.server.faults.next("26-29", { silent: true });
  // Cuts the battle's countdown short, so that the time limit ends the fight without a long wait.
  BattleTimer.instance.GetCd("BATTLE_TIMELIMITCDNAME")!.remainTime = 0.1;
  await until("CopyFamilySingleBossRewardView", 3);
  await until(isIdle);
  expect(report).toHaveBeenCalledOnce();
  // The level was read while the hero lived, and the assistant may have raised it since. Hence "at
  // least" and not "equal".
  expect(report.mock.calls[0]![0].endLv).toBeGreaterThanOrEqual(level);
  expect([text("curValueLabel"), helper.hunt.assistsGiven]).toEqual([NumberHelper.getNumFormat(player.hunt.best), 1]);
});

test("a single boss that is skipped reports a flight and opens nothing", async () => {
  const { tap, wait, until } = await wholeGame({ allow, battle: true });
  const report = vi.spyOn(models.FamilySingleBossModel, "C2SFamilySingleBossChallengeFinish");
  openLegacyFamilyBoss();
  await until(() => boss()?.totalInjureDamage);
  await wait(1);
  // Without an assistant all the damage is the player's own: one row at 100% and no second one.
  expect([text("progressLabel"), shows("progressLabel[1]")]).toEqual(["100% ", false]);
  await tap("skipButton");
  await wait(2);
  expect([report.mock.calls, isIdle(), shows("CopyFamilySingleBossRewardView")]).toEqual([
    [[{ ifRun: true }]],
    true,
    false,
  ]);
});

test("the lobby is walked, and runs out without a battle", async () => {
  // The waits below add up to 3 + 0.3 + 12 = 15.3 s, just past these 15. A shorter phase could end
  // before the drag, a longer one would outlast the test.
  const { drag, wait, until, player } = await raid(Tag.FAMILY_MUlTI_BOSS_READY, "READY", 15);
  await until("jiantouNode");
  await wait(3);
  expect([nodeNamed("membersNode")!.children.length, shows("CopyBattleView/skillContent")]).toEqual([4, false]);
  expect(timeText()).toMatch(/>剩余时间 00:\d\d</);
  const start = raidOf(player).inside.get(player.id)!;
  // Pulls against the sign of the starting x, back towards zero: from x = 120 the drag is -80.
  await drag("rockerNode", start.x > 0 ? -80 : 80, 0);
  await wait(0.3);
  expect(raidOf(player).inside.get(player.id)!.x).not.toBe(start.x);
  await wait(12);
  // The timer is kept by a shared instance under this name, so it would go on counting after the
  // screen if Dispose didn't cancel it.
  const isCounting = VTimer.instance.HasTimer("FamilyMultiBossReadyHandler.BattleTime");
  expect([isIdle(), shows("CopyMainView"), isCounting]).toEqual([true, false, false]);
});

test("who skips the lobby has left it", async () => {
  const { tap, wait, until, player } = await raid(Tag.FAMILY_MUlTI_BOSS_READY, "READY", 100);
  await until("jiantouNode");
  await wait(1);
  await tap("skipButton");
  await wait(0.5);
  expect([isIdle(), raidOf(player).inside.has(player.id)]).toEqual([true, false]);
});

// Both endings send the same report. What differs is the flag for a failed battle, which only the
// defeat sets and which shows in the status.
test.each([
  ["the own hero's death", Status.BATTING_FAIL],
  ["a skip", Status.BATTING_WAIT],
])("the multi boss ends with %s, and only the own damage is reported", async (_ending, status) => {
  const { tap, wait, until, player } = await raid(Tag.FAMILY_MUlTI_BOSS_BATTLE, "OPEN", 600);
  // The spies are in place before the first wait, since the request to begin goes out before the
  // boss appears.
  const [begun, reported] = [vi.spyOn(ProtoService, "C2S_26_41"), vi.spyOn(ProtoService, "C2S_26_42")];
  await until(boss);
  const [first, firstLevel] = [boss()!, text("CopyBattleView/levelLabel")];
  await wait(5);
  // The own hero and four of the ten others, because the handler cuts the list of registered
  // players.
  expect([units().sideA.heroes.elements.length, boss() === first]).toEqual([1 + 4, true]);
  expect(text("CopyBattleView/levelLabel")).not.toBe(firstLevel);
  expect(timeText()).toMatch(/>首领离开 \d\d:\d\d</);
  // The boss's total holds the hits of all the heroes, so the own share must be above zero and
  // below it.
  const everybodys = first.totalInjureDamage;
  if (status === Status.BATTING_FAIL) killHero();
  else await tap("skipButton");
  await until(isIdle);
  await wait(1);
  const damage = raidOf(player).damage.get(player.id)!;
  expect([begun.mock.calls.length, reported.mock.calls.length]).toEqual([1, 1]);
  expect([damage > 0n, damage < everybodys]).toEqual([true, true]);
  expect(models.FamilyMultiBossModel.familyBossData.GetBossTimeStatus()).toBe(status);
});

test("an answer that finds the screen closed starts no fight", async () => {
  const { wait, until } = await raid(Tag.FAMILY_MUlTI_BOSS_BATTLE, "OPEN", 600);
  // Swallows the request to begin but keeps its callback, so the test can choose when the answer
  // arrives.
  const begin = vi.spyOn(models.FamilyMultiBossModel, "C2SFamilyMultiBossBattle").mockImplementation(() => {});
  const played = vi.spyOn(BattleManager.instance, "PlayFamilyMultiBoss");
  await until(() => begin.mock.lastCall);
  ProxyCopyBattle.Close();
  // Delivers the answer by hand after the close. The handler must then return before it starts the
  // battle.
  begin.mock.lastCall![0]!();
  await wait(2);
  expect([played.mock.calls, isIdle()]).toEqual([[], true]);
});

test("the end of the membership ends the fight", async () => {
  const { until } = await wholeGame({ allow, battle: true });
  openLegacyFamilyBoss();
  await until(boss);
  // No skip and no result comes here; the lost membership alone has to close the screen.
  endFamily();
  await until(isIdle, 2);
});
