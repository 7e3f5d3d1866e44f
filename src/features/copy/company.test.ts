/*
 * Plays the refit, the princess's guard and the world boss through the whole game, with a client
 * and a sandbox server side by side. A test usually enters by onPage, taps its way into a fight
 * and waits for the window that ends it, then compares the client's models and screen with the
 * player on the server. Some tests change the server's state or break its connection midway. The
 * last few check the rules about damage with little or no play.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { keyOf } from "../../../sandbox/features/copy/rows.ts";
import { setPassed, tollgatesOf } from "../../../sandbox/features/copy/server/progress.ts";
import { Damage } from "../../../sandbox/features/copy/server/worldBoss.ts";
import { HOUR, item, type Player, powerOf, rowOf, rowsOf, withdraw } from "../../../sandbox/server/index.ts";
import { powerAt, tollgateAt } from "../../../sandbox/tables/world/battle/curve.ts";
import { modes } from "../../../sandbox/tables/world/battle/fieldLevels.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { MailConfigEnum as Mail } from "../../config/enums.ts";
import { CopyTypeEnum as Copy } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { DataCache, GameEvent, models, vemo } from "../../game/kit.ts";
import { rankAmong } from "./boss/CopyBattleDamageRankItem.ts";
import { ProxyCopyMain } from "./screen/CopyMainWindow.ts";
import { finishWorldBoss } from "./worldBoss/CopyMultiHandler.ts";

/**
 * Opens a copy's page the way a jump inside the game does: the event leads to the list, and the
 * tap to the copy. The given options come after `battle: true` and can override it.
 */
async function onPage(type: Copy, options: StopOptions = {}) {
  const game = await wholeGame({ battle: true, ...options });
  vemo.message.dispatchEvent(GameEvent.JumpToUncharted, type);
  await game.wait(0.6);
  await game.tap(`CopyItem${type}`);
  await game.wait(0.4);
  const fightUntil = async (name: string): Promise<void> => {
    // A lost fight ends the wait early, so the test fails at once and not after 200 rounds. The
    // name is given as the message, to tell which window was missing.
    for (let second = 0; second < 200 && !shows(name) && !shows("BattleFailedView"); second++) await game.wait(1);
    expect(shows(name), name).toBe(true);
  };
  return { ...game, fightUntil };
}

/** Opens the hardest level that so many times the player's power wins. */
const atLimit = (type: Copy, members: number) => (player: Player) => {
  // With `members` at 1.5, tollgates that need up to one and a half times the player's power count
  // as winnable. If eight do, seven are set as passed and the eighth is the one to fight.
  const won = tollgatesOf(type).filter(({ needFightPower }) => needFightPower <= members * powerOf(player));
  setPassed(player, type, won.length - 1);
};

test("in the hardest refit that can be won, one passive is picked and the next skipped", async () => {
  const { tap, wait, fightUntil } = await onPage(Copy.REFIT_FACTORY, { player: atLimit(Copy.REFIT_FACTORY, 1) });
  await tap("challengeButton");
  // Both rounds expect the same result: the first choice adds the only passive, and the second one
  // leaves the window without adding another.
  for (const choice of ["CopySkillSelectView/clickBtn", "enterBtn"]) {
    await fightUntil("CopySkillSelectView");
    await wait(0.3);
    await tap(choice);
    await wait(0.3);
    expect([models.CopyBattleModel.currRefitIds.length, shows("PassiveSkillItem")]).toEqual([1, true]);
  }
  await fightUntil("RewardsView");
});

test("the auto switch picks without a window, and a scheme with `repeat` isn't offered again", async () => {
  const { tap, fightUntil } = await onPage(Copy.REFIT_FACTORY);
  await tap("CopyReadyEnterView/toggle");
  await tap("challengeButton");
  await fightUntil("RewardsView");
  const model = models.CopyBattleModel;
  expect(model.currRefitIds).toHaveLength(2);
  // Replaces both picks in the same array by two chosen schemes, so the next draw doesn't depend
  // on chance.
  model.currRefitIds.splice(0, 2, 1, 12);
  // Asking for 99 is more than there are, so the answer holds all that can still be offered: 1 is
  // among them, 12 is not.
  const left = model.getRandomCopyRefitFactory(99).map(({ id }) => id);
  expect([left.length, left.includes(1), left.includes(12)]).toEqual([11, true, false]);
});

test("a fight that is left while its pick still loads takes that along", async () => {
  const { tap, wait } = await onPage(Copy.REFIT_FACTORY);
  await tap("challengeButton");
  await wait(0.3);
  // The end of a wave asks for the pick. The screen is closed right after it, without a wait, so
  // the window has no time to finish loading.
  vemo.message.dispatchEvent(BattleEvent.COPY_WaveIndexEnd, 1);
  ProxyCopyMain.Close();
  await wait(0.5);
  expect(shows("CopySkillSelectView")).toBe(false);
});

test("a passive that is picked again isn't added again, and with no scheme left the next wave starts", async () => {
  const { tap, wait, fightUntil } = await onPage(Copy.REFIT_FACTORY);
  const [scheme] = DataCache.tables.TbCopyRefitFactory.getDataList();
  // Each draw offers the same scheme, which forces the second pick to repeat the first.
  const draw = vi.spyOn(models.CopyBattleModel, "getRandomCopyRefitFactory").mockReturnValue([scheme!]);
  // Registered before the fight, so the model gets its own method back even if an expectation
  // fails.
  onTestFinished(() => draw.mockRestore());
  await tap("CopyReadyEnterView/toggle");
  await tap("challengeButton");
  await fightUntil("RewardsView");
  // The id is still noted twice, once for each pick.
  expect(models.CopyBattleModel.currRefitIds).toEqual([scheme!.id, scheme!.id]);

  await wait(0.8);
  await tap("RewardsView/blockBg");
  await wait(0.5);
  // From here on a draw finds nothing, and reaching the rewards shows that the waves went on
  // without a choice.
  draw.mockReturnValue([]);
  await tap("challengeButton");
  await fightUntil("RewardsView");
  // Two draws in each fight make four, and the empty ones have added no ids.
  expect([draw.mock.calls.length, models.CopyBattleModel.currRefitIds.length]).toEqual([4, 2]);
});

test("the lobby offers the ad when the keys are gone, and its key brings the ready button back", async () => {
  const { tap, wait, player, fightUntil } = await onPage(Copy.GUARD_PRINCESS);
  const key = keyOf(Copy.GUARD_PRINCESS);
  await tap("challengeButton");
  // Takes away the whole stack while the lobby is already open, so the lobby itself has to notice
  // the change.
  player.town.change(() => withdraw(player, [item(key, Number(player.backpack.count(key)))]));
  await wait(0.3);
  expect([shows("readlyBtn"), text("currKeyLabel")]).toEqual([false, "0"]);
  await tap("CopyMatchView/adBtn");
  await fightUntil("RewardsView");
  // The ad is worth one key, and that is enough to swap the two buttons back.
  expect([shows("readlyBtn"), shows("CopyMatchView/adBtn"), text("currKeyLabel")]).toEqual([true, false, "1"]);
});

test("a guard's party is matched, cancelled, invited and matched again through a lost connection, and wins", async () => {
  const { tap, wait, player, stage, fightUntil } = await onPage(Copy.GUARD_PRINCESS, {
    player: (player) => {
      atLimit(Copy.GUARD_PRINCESS, 1.5)(player);
      // So that the mate who is found is a stranger.
      for (const id of player.friends.ids().slice(1)) player.friends.bonds.delete(id);
      player.friends.applicants.clear();
      player.friends.blackList.clear();
    },
  });
  await tap("challengeButton");
  await tap("partnerBtn");
  await tap("SelectPartnerView/sureButton");
  await wait(0.3);
  // The chosen partner has to be known on both sides: first the server's value is checked, then
  // the client's against it.
  expect(player.copies.guardPartnerId).not.toBe(0n);
  expect(models.CopyModel.guardPartnerId).toBe(player.copies.guardPartnerId);

  await tap("addMatchBtn");
  await wait(2.5);
  // The clock has been running for 2.5 seconds and shows whole ones. Nobody can be invited during
  // a search.
  expect([text("downTimeLabel"), shows("inviteFriendBtn")]).toEqual(["2s", false]);
  await tap("cancelMatchBtn");
  await wait(0.3);
  expect(shows("inviteFriendBtn")).toBe(true);
  // Just one friend was left to the player, so the first id is the one who gets invited below.
  const friend = BigInt(player.friends.ids()[0]!);
  for (const step of ["inviteFriendBtn", "SimpleFriendView/sureButton", "SimpleFriendView/BtnClose"]) await tap(step);
  await tap("addMatchBtn");
  // The line is cut straight after the search was asked for. The friend must still turn up in the
  // first place of the party.
  stage.server.drop();
  await wait(5);
  expect(models.CopyModel.matchList[0]?.battlePlayer?.briefPlayer?.id).toBe(friend);

  await tap("readlyBtn");
  await fightUntil("Copy4RewardView");
  await wait(1.5);
  await tap("Copy4RewardView/sureButton");
  await wait(0.3);
  // Read before the window is closed; the second place belongs to the mate who isn't a friend, and
  // the sure button has just sent that player a request.
  const stranger = models.CopyModel.matchList[1]?.battlePlayer?.briefPlayer?.id;
  expect([text("progressLabel"), models.FriendModel.applyingData.has(stranger!)]).toEqual(["100%", true]);
  await tap("Copy4RewardView/blockBg");
  await tap("readlyBtn");
  await fightUntil("CopyMainView");
  // Giving up the second fight must leave neither the lobby nor a party behind.
  await tap("giveUpBtn");
  await wait(0.3);
  expect([shows("CopyMatchView"), models.CopyModel.matchList]).toEqual([false, []]);
});

test("the world boss's last try is fought, ranked and rewarded", async () => {
  const { tap, wait, player, stage, fightUntil } = await onPage(Copy.MULTI_BOSS, {
    // Two tries are used, so one is left. A best of 0 makes sure that this fight sets a new one,
    // which `upNode` shows below.
    player: ({ worldBoss }) => void Object.assign(worldBoss, { tries: 2, best: 0, total: 0 }),
  });
  const { bossData } = models.CopyMultiBossModel;
  const hasMail = (id: Mail): boolean => player.mails.list.some(({ configId }) => configId === id);
  expect(bossData.getBossActivityTimeStr()).toBe("进行中：08:20-15:50");
  await tap("challengeButton");
  await fightUntil("CopyMultiBossResultView");
  await wait(6);
  const { val, rank } = bossData.bossRankDto?.selfRank ?? {};
  // The client's own rank must carry the same damage that the server has stored as the best.
  expect([val, text("rankValueLabel"), shows("upNode")]).toEqual([BigInt(player.worldBoss.best), `${rank}`, true]);
  expect(hasMail(Mail.COPY_MULTI_BOSS_PROGRESS)).toBe(true);
  expect(val, "an honest fight stays below the cap").toBeLessThan(bossData.bossBeginDto!.damage!);

  await tap("CopyMultiBossResultView/blockBg");
  await wait(0.5);
  await tap(`CopyItem${Copy.MULTI_BOSS}`);
  await wait(0.3);
  // With no tries left, the button mustn't open a fight, and its dot is out.
  await tap("challengeButton");
  await wait(0.5);
  expect([shows("challenge_redDot"), shows("CopyMainView")]).toEqual([false, false]);
  // The first jump in time only ends the activity. The second one goes on until the ranking's mail
  // is sent and three new tries are there.
  stage.server.skip(3.9 * HOUR);
  await wait(0.5);
  expect(bossData.bossInfoDto?.activityStatus).toBe("END");
  stage.server.skip(9 * HOUR);
  await wait(3);
  expect([hasMail(Mail.COPY_MULTI_BOSS_RANK), text("challengeRedLabel")]).toEqual([true, "3"]);
});

test("what a fight of the world boss leaves to be asked keeps no touches away", async () => {
  const { wait, visitor, stage } = await onPage(Copy.MULTI_BOSS);
  // The button's place is found beforehand, so that the tap itself needs no search while the
  // request is open.
  const rules = await visitor.reach("tipsBtn");
  stage.server.faults.next("17-21", { delay: 1000 });
  // The request leaves after 0.1 seconds and its answer is held for another second. The tap at 0.3
  // and the check at 0.6 therefore both fall into the time of waiting.
  models.CopyMultiBossModel.DelayC2SCopyMultiBossInfo(0.1);
  await wait(0.3);
  await visitor.tapAt(rules, true);
  await wait(0.3);
  expect(shows("TipsView")).toBe(true);
});

test("an emptied ranking takes its leader away", async () => {
  const { tap, wait } = await onPage(Copy.MULTI_BOSS);
  await tap("rankBtn");
  await wait(0.5);
  // Looks the node up again at each call, so it counts the children that are there now.
  const figures = () => nodeNamed("CopyMultiBossRankView/PlayerSpineNode")?.children.length;
  expect(figures()).toBe(1);
  models.CopyMultiBossModel.bossData.UpdateCopyMultiBossRank({});
  // The event follows the data, so whatever redraws on it finds the ranking already empty.
  vemo.message.dispatchEvent(GameEvent.CopyMultiBossStatusChange);
  expect(figures()).toBe(0);
});

// Compares tables only, without starting a game. The damage of all tries at the power of the
// tollgate that opens the boss must exceed the first gift's price, worked out for day 1000 to
// stand for an old server.
test("whoever has just been let in to the world boss can earn a gift, on any day of the server", () => {
  const [first] = rowsOf("CopyMultiBossProgress");
  const damage =
    rowOf("CopyType", Copy.MULTI_BOSS).recoverLimit * Damage.usual * powerAt(tollgateAt(modes.worldBoss.opensAt));
  expect(EvalMathHelper.expressionCalc(first!.damage, { DAY: 1000 })).toBeLessThan(damage);
});

test("damage above the cap is cut by the client, and by the server if it is sent all the same", async () => {
  const { wait, player } = await wholeGame({ player: ({ worldBoss }) => void (worldBoss.total = 0) });
  const model = models.CopyMultiBossModel;
  // The spy only listens; the real method still runs and sends the damage.
  const report = vi.spyOn(model, "C2SCopyMultiBossBattleDone");
  model.C2SCopyMultiBossBattleBegin();
  await wait(0.3);
  const { cap } = player.worldBoss;
  // Goes round the client's own limit by calling the request directly, so only the server can have
  // cut the total to the cap.
  model.C2SCopyMultiBossBattleDone(2 * cap);
  await wait(0.3);
  expect(player.worldBoss.total).toBe(cap);
  // A second fight is begun before the next report, which this time takes the client's usual way
  // through finishWorldBoss.
  model.C2SCopyMultiBossBattleBegin();
  await wait(0.3);
  finishWorldBoss(2 * cap);
  await wait(0.3);
  expect(report.mock.lastCall?.[0]).toBe(cap);
});

// The row with 500 is the tie: equal damage doesn't pass the second place. A damage of 50 passes
// nobody and comes after all three, as fourth.
test.each([
  [950, 1],
  [600, 2],
  [500, 3],
  [50, 4],
])("a damage of %i takes rank %i", (damage, rank) => {
  expect(
    rankAmong(
      [900n, 500n, 100n].map((val, index) => ({ val, rank: index + 1 })),
      damage,
    ),
  ).toBe(rank);
});
