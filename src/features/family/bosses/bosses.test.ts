/*
 * Plays the two family bosses in the whole client against a server that the tests can reach
 * directly. They tap nodes by name, act for other members straight on the server, and jump the
 * round or the clock forward where waiting would take too long. visit opens one boss's window and
 * hands back the helpers; during builds on it to land in a chosen phase with a chosen time left.
 * Results are compared between the screen, the client's models and the server's own player, so a
 * figure that is shown but not booked fails. Changes made on the server need a little game time
 * before they can be checked on the screen.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { crowdInto, skipTo } from "../../../../sandbox/features/family/raidFixtures.ts";
import { membersOf } from "../../../../sandbox/features/family/server/families.ts";
import { dismiss, enrol } from "../../../../sandbox/features/family/server/membership.ts";
import { GRACE, raidOf, rounds } from "../../../../sandbox/features/family/server/multiBoss.ts";
import { Clan } from "../../../../sandbox/features/family/server/townsfolk.ts";
import { DAY, HOUR, perform, type Round, SECOND } from "../../../../sandbox/server/index.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../../sandbox/tour/stop.ts";
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import type { BaseMap } from "../../../battle/world/BaseMap.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { BMapMgr } from "../../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { SingleBossBoxType } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { DateHelper, GameEvent, models, NumberHelper, RedDef, RichText, TipsManager, vemo } from "../../../game/kit.ts";
import { familyCommands as commands } from "../../../net/commands/family.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { FamilyMultiBossStatus as Status } from "../multiBoss/FamilyMultiBossData.ts";

/**
 * Both halves matter: leaving a fight has to bring back the idle map and also close the fight's
 * window.
 */
const isIdle = (): boolean => BBattleMgr.instance.IsMap(MapEnum.HANGUP) && !shows("CopyMainView");
const hunt = () => models.FamilySingleBossModel.familyBossData;
const raid = () => models.FamilyMultiBossModel.familyBossData;
/**
 * Cuts the running fight's time limit to one second, so that it ends by its own clock and takes
 * the normal way to its report.
 */
const lastSecond = () => (BMapMgr.instance.CurBaseMap as BaseMap).TryStartTimeLimitCooldown(true, 1);
/**
 * May be called only while the lobby is on screen, since the node is taken for granted.
 */
const figures = () => nodeNamed("membersNode")!.children;

/** The veteran at one of the two bosses' buildings. A pause follows each tap, as the request gate wants. */
async function visit(building: "Funtion5" | "Funtion6", player?: StopOptions["player"]) {
  const game = await wholeGame({ battle: true, ...(player && { player }) });
  const press = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      await game.tap(name);
      await game.wait(0.6);
    }
  };
  // Looks once per game second and gives up after 60. The name is passed to expect as its message,
  // so a failure tells which node was missing.
  const waitFor = async (name: string): Promise<void> => {
    for (let second = 0; second < 60 && !shows(name); second++) await game.wait(1);
    expect(shows(name), name).toBe(true);
  };
  await press("menuBtnItemFamily", building);
  // Taken after the player function has run, so members dismissed there are no longer in it. Tests
  // address these people by their index.
  const kin = membersOf(game.player.town, game.player.kin.family!).filter(({ isTownsman }) => isTownsman);
  return { ...game, press, waitFor, kin, server: game.stage.server, toasts: vi.spyOn(TipsManager, "toastText") };
}

/** At the multi boss's window, with so many seconds of that phase left. */
const during = (status: Round["status"], secondsLeft: number) =>
  visit("Funtion5", (player, server) => {
    skipTo(status, player, server);
    // The round is read after skipTo, so endTime belongs to the phase just entered. With 300 s of
    // it to go and 24 wanted, the server skips 276 s.
    server.skip(rounds.roundOf(player)!.endTime - player.clock.date() - secondsLeft * SECOND);
  });

test("a resting and a busy member are refused, and the fight with a third is paid, logged and ranked", async () => {
  const { press, wait, waitFor, player, kin, toasts } = await visit("Funtion6", (veteran) => {
    // With no earlier record, this fight's damage is bound to become the best, and the reward
    // window must show the same figure twice.
    veteran.hunt.best = 0n;
    // Keeps the family down to its first four and the veteran, so the rows of the assistants' list
    // can be tapped by index.
    for (const member of membersOf(veteran.town, veteran.kin.family!).slice(4))
      if (member !== veteran) dismiss(member, veteran);
  });
  const [, busy, free, fighter] = kin;
  // Two people are unavailable for different reasons: the fighter has given his three assists, and
  // busy is hired by the fighter below.
  fighter!.hunt.assistsGiven = 3;
  const hire = () => perform(fighter!, commands[32], { values: [BigInt(busy!.id)] });
  hire();
  // Rows 1 and 2 are the two who refuse, each with a message of its own. Row 0 is the free member,
  // who is tapped further down.
  await press("addBtn", "contentNode[1]", "contentNode[2]");
  // The open list tells who is free again, and who isn't any more.
  const fighting = [shows("battleNode")];
  // Command 33 ends the fighter's fight without damage, which releases busy, and the second hire
  // takes him again. The list isn't reopened in between, so it has to follow the server by itself.
  for (const turn of [() => perform(fighter!, commands[33], { damage: 0n, startLv: 1, endLv: 1, ifRun: true }), hire]) {
    turn();
    await wait(0.2);
    fighting.push(shows("battleNode"));
  }
  expect(fighting).toEqual([true, false, true]);
  await press("contentNode");
  // The list of messages is compared as a whole, so accepting the free member must not have raised
  // a third one.
  expect([toasts.mock.calls.flat(), hunt().assistId]).toEqual([[900002432, 900002433], BigInt(free!.id)]);

  await press("challengeButton");
  // barLabel stands for a fight that is really running, with the intro behind it.
  await waitFor("barLabel");
  await wait(3);
  // The rows show what part of the damage each fighter did. parseInt drops what follows the
  // digits, so "63%" and "37%" give 63 and 37, which add up to 100; a missing row gives NaN and
  // fails.
  const shares = ["progressLabel", "progressLabel[1]"].map((row) =>
    Number.parseInt(text(`CopyMainView/${row}`) ?? "", 10),
  );
  expect([shares[0]! + shares[1]!, Math.min(...shares) > 0]).toEqual([100, true]);
  expect(text("CopyMainView/levelLabel")).not.toBe("LV.1");

  lastSecond();
  await waitFor("CopyFamilySingleBossRewardView");
  // Read once the reward window is open, because the server books the best damage when the fight
  // is reported.
  const damage = NumberHelper.getNumFormat(player.hunt.best);
  expect([text("curValueLabel"), text("historyValueLabel"), shows("PropItem2#")]).toEqual([damage, damage, true]);
  // The dot counts the tries left, two of three, and the assistant has one assist on his account.
  expect([dotCount(RedDef.Red_Family_SingleBoss_ChallengeCount), free!.hunt.assistsGiven]).toEqual([2, 1]);
  // The free member is released with the end of the fight. Busy was hired a second time above and
  // that fight was never ended, so he still counts as assisting.
  expect([hunt().CheckAssisting(BigInt(free!.id)), hunt().CheckAssisting(BigInt(busy!.id))]).toEqual([false, true]);
  await wait(1.5);
  // The idle map is back although the reward window is still open; the next tap is what closes it.
  expect(isIdle()).toBe(true);

  await press("CopyFamilySingleBossRewardView/blockBg", "Funtion6", "rankBtn");
  expect([text("MyRankPower"), shows("addBtn")]).toEqual([`伤害：${damage}`, true]);
  await press("closeBtn", "FamilySingleBossView/boxBtn");
  expect(nodeNamed("FamilySingleBossBoxView/label")?.getComponent(RichText)?.string).toContain(
    `${player.role.name}造成${damage}`,
  );
});

test("the best damage shows also when the answer is lost with the connection", async () => {
  const { press, wait, waitFor, player, server } = await visit("Funtion6");
  await press("challengeButton", "sureButton");
  await waitFor("barLabel");
  await wait(1);
  // Armed before the fight ends, because it strikes the next 26-33, the report of the fight. The
  // server books the damage but its answer gets lost, so the window must find the best value
  // without it.
  server.faults.next("26-33", { cut: true });
  lastSecond();
  await waitFor("CopyFamilySingleBossRewardView");
  expect(text("historyValueLabel")).toBe(NumberHelper.getNumFormat(player.hunt.best));
});

test("alone there is one row; giving up costs a try and opens nothing, and the question is skipped for the day", async () => {
  const { press, wait, waitFor, player } = await visit("Funtion6");
  // Kept from before the fight, to show that giving up leaves the record as it was.
  const { best } = player.hunt;
  // noPrompt has to be ticked before sureButton closes the question, for the last taps of this
  // test rely on it.
  await press("challengeButton", "noPrompt", "sureButton");
  await waitFor("progressLabel");
  expect(shows("CopyMainView/progressLabel[1]")).toBe(false);
  await press("giveUpBtn");
  await wait(1);
  expect([isIdle(), shows("CopyFamilySingleBossRewardView"), player.hunt.tries, player.hunt.best]).toEqual([
    true,
    false,
    2,
    best,
  ]);
  // No sureButton this time: the fight must start straight from challengeButton.
  await press("Funtion6", "challengeButton");
  expect(shows("CopyMainView")).toBe(true);
});

test.each([0, 1])("a try comes back for one request, also to a client whose clock is %d s ahead", async (ahead) => {
  // The real function is taken out before the spy replaces it. Calling DateHelper.getTime inside
  // the mock would call the mock again without end.
  const { getTime } = DateHelper;
  const date = vi.spyOn(DateHelper, "getTime").mockImplementation(() => getTime() + ahead * SECOND);
  // Without this the shifted clock would outlive the test, and the second case would put its own
  // shift on top.
  onTestFinished(() => date.mockRestore());
  // A try takes two hours to come back. This recovery began 1 h 59 min 45 s ago, so the next try
  // is due in 15 s.
  const { press, wait, toasts } = await visit("Funtion6", ({ hunt, clock }) =>
    Object.assign(hunt, { tries: 0, startRecover: clock.date() - 2 * HOUR + 15 * SECOND }),
  );
  // Counting begins after the window is open, which leaves out the requests made on the way there.
  const asked = vi.spyOn(ProtoService, "C2S_26_28").mockClear();
  await press("challengeButton");
  expect([toasts.mock.lastCall, text("recoverLabel")]).toEqual([[900002431], expect.stringMatching(/00:\d\d/)]);
  // Seventeen seconds cover the 15 that are left and a client that is one second ahead. Its
  // countdown reaches zero before the server's does, and still a single request has to bring the
  // try. The label then starts over from two hours.
  await wait(17);
  expect([text("challengeRedLabel"), text("recoverLabel"), asked.mock.calls.length]).toEqual([
    "1",
    expect.stringMatching(/01:59:/),
    1,
  ]);
});

test("boxes are taken up to the cap, which puts their dot out; the next day begins without any", async () => {
  // Three of four ADVANCE boxes are taken, and the dot count of 1 below shows that GENERAL has
  // nothing left at 9. One tap therefore reaches the cap.
  const { press, wait, until, toasts, server } = await visit("Funtion6", ({ hunt }) =>
    hunt.boxesTaken.set(SingleBossBoxType.ADVANCE, 3).set(SingleBossBoxType.GENERAL, 9),
  );
  expect(dotCount(RedDef.Red_Family_SingleBoss_Box)).toBe(1);
  await press("FamilySingleBossView/boxBtn", "receivedButton");
  await until("RewardsView");
  await wait(0.8);
  await press("RewardsView/blockBg", "limitButton");
  expect([shows("receivedButton"), text("receivedLabel"), toasts.mock.lastCall]).toEqual([
    false,
    "还可领取：0/4",
    [900002429],
  ]);
  expect(dotCount(RedDef.Red_Family_SingleBoss_Box)).toBe(0);
  server.skip(DAY);
  await wait(2);
  // The count of taken boxes is back at 0, yet the dot stays out, since the new day has no boxes
  // to offer yet.
  expect([hunt().boxesOf(SingleBossBoxType.ADVANCE).taken, dotCount(RedDef.Red_Family_SingleBoss_Box)]).toEqual([0, 0]);
});

test("the multi boss, from the registration through lobby and fight to the result and the board", async () => {
  // The 24 seconds have to last for the countdown, the walk and the crowd; after them the round
  // opens by itself and the fight follows without a tap.
  const { press, tap, drag, wait, waitFor, player, server, toasts } = await during("READY", 24);
  expect(dotCount(RedDef.Red_Family_MultiBoss_Register)).toBe(1);
  // A plain tap, because press would let 0.6 s go by before the first caption is read.
  await tap("enterButton");
  const captions = new Set<string | undefined>();
  // Reads the caption every 0.45 s, at least twice in each second, so no number can slip through
  // in the 4.5 s. The set drops repeats and keeps the order of appearance: 5, 4, 3, 2, 1.
  for (let step = 0; step < 10; step++) {
    await wait(0.45);
    captions.add(text("enterLabel"));
  }
  expect([...captions]).toEqual([5, 4, 3, 2, 1].map((left) => `参战（${left}）`));
  await waitFor("jiantouNode");
  await waitFor("membersNode");
  expect([dotCount(RedDef.Red_Family_MultiBoss_Register), shows("skillContent2")]).toEqual([0, false]);

  // The comparison below needs this entry to stay as it is, so a move on the server must not
  // change it in place.
  const start = raidOf(player).inside.get(player.id)!;
  await drag("rockerNode", -80, 0);
  await wait(0.3);
  expect(raidOf(player).inside.get(player.id)!.x).toBeLessThan(start.x);

  const [first] = crowdInto(player, 10);
  await wait(3);
  // Ten people have come in, but the lobby shows no more than four figures.
  expect(figures()).toHaveLength(4);
  // Command 39 moves a person and 40 takes him out. The odd position 11, -22 makes his figure
  // recognisable among the others.
  perform(first!, commands[39], { values: [11, -22] });
  await wait(0.6);
  const isThere = () => figures().some(({ x, y }) => x === 11 && y === -22);
  expect(isThere()).toBe(true);
  perform(first!, commands[40]);
  await wait(0.6);
  // The figure has gone and there are still four, so somebody not shown before has taken the
  // place.
  expect([isThere(), figures().length]).toEqual([false, 4]);

  await waitFor("barLabel");
  expect([shows("membersNode"), shows("skillContent2")]).toEqual([false, true]);
  await wait(3);
  lastSecond();
  await wait(2);
  expect(isIdle()).toBe(true);
  // A second entry in the same round is refused with a message instead of starting another
  // countdown.
  await press("Funtion5", "enterButton");
  expect([text("enterLabel"), toasts.mock.lastCall]).toEqual(["已参战", [900005663]]);
  // Set by hand, to check that a lost fight comes first in the status while the round is still
  // open.
  raid().familyBattleFail = true;
  expect(raid().GetBossTimeStatus()).toBe(Status.BATTING_FAIL);

  const damage = raidOf(player).damage.get(player.id)!;
  skipTo("END", player, server);
  // Payment waits until GRACE has passed after the end of the round.
  server.skip(GRACE);
  await waitFor("FamilyMultiBossResultView");
  // Each reason for a reward is named: registering, taking part, first place in damage, and the
  // boss's defeat.
  expect(text("rewardLabel")).toBe("报名奖励、参战奖励、伤害第1名、击败首领");
  await press("FamilyMultiBossResultView/blockBg", "rankBtn");
  expect([text("MyRank"), text("MyRankPower")]).toEqual(["1", `伤害：${NumberHelper.getNumFormat(damage)}`]);

  await press("closeBtn");
  skipTo("NEW", player, server);
  await wait(1);
  expect([shows("registerButton"), dotCount(RedDef.Red_Family_MultiBoss_Register)]).toEqual([true, 1]);
});

test("who gives up in the lobby fights later, also through a lost connection, and the activity's end reports it once", async () => {
  const { press, wait, waitFor, player, server } = await during("READY", 100);
  await press("enterButton");
  await waitFor("membersNode");
  await press("giveUpBtn");
  // Leaving the lobby takes the player out of the raid, but it doesn't use up his fight.
  expect([isIdle(), raidOf(player).inside.size]).toEqual([true, 0]);

  skipTo("OPEN", player, server);
  await press("Funtion5", "enterButton");
  await waitFor("barLabel");
  // Counts the answers to a battle request that is sent while the fight is on. The lost connection
  // afterwards must not bring the callback a second call.
  const begun = vi.fn();
  models.FamilyMultiBossModel.C2SFamilyMultiBossBattle(begun);
  await wait(1);
  server.drop();
  await wait(4);
  // Spied on just before the end, so that only reports caused by the end are counted.
  const reported = vi.spyOn(ProtoService, "C2S_26_42");
  skipTo("END", player, server);
  await wait(0.5);
  // Both events are sent again by hand after the fight is over, and neither may lead to another
  // report.
  vemo.message.dispatchEvent(BattleEvent.Family_BattleResultEvent, { id: 1 });
  vemo.message.dispatchEvent(GameEvent.FamilyMultiBossActivityOpenChanged);
  expect([isIdle(), reported.mock.calls.length, begun.mock.calls.length]).toEqual([true, 1, 1]);
  expect(raidOf(player).damage.get(player.id)).toBeGreaterThan(0n);
  await waitFor("FamilyMultiBossResultView");
});

test("a fight that the activity's end cuts short counts, also when the line is away at that moment", async () => {
  const { press, wait, until, waitFor, player, server } = await during("OPEN", 30);
  await press("enterButton");
  await waitFor("barLabel");
  const { endTime } = rounds.roundOf(player)!;
  // Waits until less than a second of the round is left, so that its end falls into the time
  // without a connection.
  await until(() => endTime - player.clock.date() < SECOND, 30);
  server.drop();
  await wait(4);
  expect(isIdle()).toBe(true);
  await waitFor("FamilyMultiBossResultView");
  expect(text("rewardLabel")).toContain("参战奖励");
});

test("a countdown that outlasts the round neither enters nor registers for the next", async () => {
  const { press, wait, player, server } = await during("OPEN", 60);
  await press("enterButton");
  // The countdown runs for five seconds and has just begun. It expires within the next six, when
  // the round it was meant for is gone.
  skipTo("END", player, server);
  await wait(6);
  expect(["registerButton", "CopyMainView"].map(shows)).toEqual([true, false]);
});

test("the lobby counts by the server's clock, also at double speed", async () => {
  const { press, wait, waitFor, player } = await during("READY", 24);
  await press("enterButton");
  await waitFor("membersNode");
  BattleConst.BATTLE_SPEED = 2;
  // Stops one second short of the phase's end: with 18 s left it waits 17. A lobby that counted at
  // double speed would have closed long before.
  await wait((rounds.roundOf(player)!.endTime - player.clock.date()) / SECOND - 1);
  expect(shows("membersNode")).toBe(true);
  await wait(2);
  expect([shows("membersNode"), shows("CopyMainView")]).toEqual([false, true]);
});

test("a gathering that ends during the intro leads to the battle at once", async () => {
  const { press, wait, waitFor, player, server } = await during("READY", 100);
  await press("enterButton");
  // Small steps catch the fight's window as soon as it opens, so the change of phase falls into
  // the intro.
  while (!shows("CopyMainView")) await wait(0.2);
  skipTo("OPEN", player, server);
  await waitFor("barLabel");
  expect([shows("membersNode"), BSoliderMgr.instance.HeroSolider?.isAlive]).toEqual([false, true]);
});

test("a removal ends the fight and the dots, and both bosses work in the next family", async () => {
  const { press, wait, waitFor, player, kin, toasts } = await visit("Funtion6");
  await press("challengeButton", "sureButton");
  await waitFor("barLabel");
  dismiss(player, kin[0]!);
  await wait(0.6);
  // The fight, the dots and the box log go together, because nothing of the old family may be
  // carried into the next.
  expect([isIdle(), dotCount(RedDef.Red_Main_Family), hunt().boxLogs]).toEqual([true, 0, []]);

  enrol(player, player.town.families.byId.get(Clan.OPEN)!);
  // The enrolment was made on the server, so the client asks again which family it has.
  models.FamilyModel.C2SFamilyPersonInfo(null, true);
  await wait(0.6);
  await press("menuBtnItemFamily", "Funtion5", "registerButton");
  perform(membersOf(player.town, player.kin.family!)[0]!, commands[37]);
  await wait(0.3);
  // The other member's registration has to reach the open window: the player's own and his make
  // two.
  expect([shows("registeredButton"), raid().infoResult?.registerPlayer?.length]).toEqual([true, 2]);
  await wait(1.2);
  expect(text("countLabel")).toContain("（结束后必得）");
  await press("closeBtn", "Funtion6", "challengeButton");
  // The same message as with no tries left: whoever has just joined has none.
  expect(toasts.mock.lastCall).toEqual([900002431]);

  // With the joining moved back by a day, reopening the window shows the full three tries.
  player.kin.joinTime -= DAY;
  await press("closeBtn", "Funtion6");
  expect(text("challengeRedLabel")).toBe("3");
});
