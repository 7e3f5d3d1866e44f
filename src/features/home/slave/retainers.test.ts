/*
 * Plays the retainer feature through the whole game: names of buttons are tapped, a sandbox server
 * answers, and the checks compare what the windows show with the bonds the server holds. Most
 * tests start in the yard by way of inYard, steer the search by putting chosen ids into the
 * player's retinue, and then let a fight run to its result. The toasts are collected in one array
 * that is renewed before each test. Where a test changes bonds or sets a server fault between
 * taps, that moment is the point of the test, so the order of such lines matters.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { postLink } from "../../../../sandbox/features/chat/links.ts";
import { membersOf } from "../../../../sandbox/features/family/server/families.ts";
import {
  bind,
  bondOf,
  masterOf,
  objection,
  release,
  retainersOf,
} from "../../../../sandbox/features/home/server/retainers/bonds.ts";
import { weakened } from "../../../../sandbox/features/home/server/retainers/commands.ts";
import { tradersAround } from "../../../../sandbox/features/home/server/retainers/townsfolk.ts";
import { ErrorCode } from "../../../../sandbox/server/game/errorCodes.ts";
import { battleDataOf, HOUR, MINUTE, type Player, powerOf } from "../../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { ConvertBattlePlayerResult } from "../../../battle/manager/serverRecords.ts";
import { BattlePropertyType } from "../../../config/enums.ts";
import { ChatChannel, ChatSupportType } from "../../../config/openEnums.ts";
import { middleOf } from "../../../engine/testing.ts";
import { GeneralItemId as Id, models, RedDef, TipsManager, VirtualList } from "../../../game/kit.ts";
import { isDotLit } from "../../../game/redDots/dots.ts";
import { ProxyChat } from "../../chat/ChatWindow.ts";

let toasts: string[];
beforeEach(() => {
  toasts = [];
  // The mock reads the variable at each call, so it fills the array of the current test. It also
  // keeps the real toasts from being shown.
  vi.spyOn(TipsManager, "toast").mockImplementation((line) => void toasts.push(line));
});
// The models outlive a single test, so a spy left on one of them would carry its calls and its
// behaviour into the next.
afterEach(() => void vi.restoreAllMocks());

const model = () => models.HomeSlaveModel;
const isLit = (tab: "Online" | "Offline"): boolean => isDotLit(RedDef[`Home_Slave_Reward_${tab}Tab`]);

/** From the weakest up. */
const byPower = (players: Player[]): Player[] => players.toSorted((a, b) => Number(powerOf(a) - powerOf(b)));
/**
 * Those whom the player may capture without meeting an employer, the easiest to beat first. The
 * list is worked out at each call, so a bind or a release in between changes it; tests that need
 * the same person twice keep him in a constant.
 */
const freeFolk = (player: Player): Player[] =>
  byPower(tradersAround(player).filter((other) => !objection(player, other) && !masterOf(other)));

/**
 * Starts a game with the given options and walks to the yard. To the game's own helpers it adds
 * taps, which go one after the other because each may open what the next one needs, and outcome.
 */
async function inYard(options: Parameters<typeof wholeGame>[0] = {}) {
  const game = await wholeGame(options);
  const taps = async (...names: string[]): Promise<void> => {
    for (const name of names) await game.tap(name);
  };
  // A spy without an implementation lets the call through: the result window really opens, and
  // outcome can still read its arguments.
  const results = vi.spyOn(models.CommonBattleResultModel, "openCommonBattleResultView");
  /** Watches the fight to its end, and answers what its result window was told. */
  const outcome = async () => {
    await game.until("CommonBattleResultView", 110);
    await game.wait(1.5);
    // Without any call the fallback leaves win undefined and the id NaN, so an expectation fails
    // with a readable difference instead of a thrown error.
    const [win, opponent] = results.mock.lastCall ?? [];
    return { win, opponentId: Number(opponent?.id), toast: toasts.at(-1) };
  };
  await taps("menuBtnItemHome", "Funtion6");
  return { ...game, taps, outcome };
}

/**
 * The last tap takes the first row of the search. Tests that need a certain person there set
 * retinue.others to his id alone beforehand.
 */
const toFirstFound = ["slaveMgrBtn", "searchBtn", "goBtn"];

test("the arrows step through the retainers, who get a remark and can be teased, but not too often", async () => {
  const { taps, wait, visitor, player } = await inYard();
  const [first, second] = retainersOf(player);
  const shown = () => [text("slaveNameLabel"), shows("leftArrowBtn"), shows("rightArrowBtn")];
  // The player starts with two retainers. At the first of them there is nobody to the left, hence
  // only the right arrow.
  expect(shown()).toEqual([first!.role.name, false, true]);
  await taps("rightArrowBtn", "editBtn");
  await visitor.type("inputEditBox", "小跟班");
  await taps("enterBtn");
  expect(shown()).toEqual([second!.role.name, true, false]);
  // The remark has to arrive in the label and in the server's bond, and the button that confirms
  // it goes away again.
  expect([text("slaveRemarkLabel"), bondOf(second!)?.remark, shows("enterBtn")]).toEqual(["小跟班", "小跟班", false]);
  // The second tap follows at once and is refused with a toast, while the sprite of the first is
  // still up.
  await taps("throwBtn", "hitBtn");
  expect([toasts, shows("emoSprite")]).toEqual([["成功修改备注", "互动冷却中,请稍后再试"], true]);
  // The pause outlasts both the sprite and the cooldown. The toast count staying at 2 afterwards
  // shows that the tickle was accepted.
  await wait(2.5);
  expect(shows("emoSprite")).toBe(false);
  await taps("tickleBtn");
  await wait(1);
  expect([toasts.length, shows("emoSprite")]).toEqual([2, true]);
});

test("a released retainer is protected, and the other's time runs out", async () => {
  const { taps, wait, until, player, stage } = await inYard();
  const [first, second] = retainersOf(player);
  // The search is to show the very person who is about to be released, so that his protection can
  // be seen in his row.
  player.retinue.others = [second!.id];
  await taps("rightArrowBtn", "slaveMgrBtn", "tipsBtn");
  expect(text("contentLabel")).toBe("玩家攻击、防御和同伴伤害各下降20%");
  // The first sureButton closes the tips, the second confirms the release. The index counts from
  // 0, so releaseBtn[1] belongs to the second retainer.
  await taps("sureButton", "releaseBtn[1]", "sureButton");
  // The right arrow had moved the selection to index 1. With one retainer left that index no
  // longer exists, so it has to fall back to 0.
  expect([text("curSlaveCountLabel"), model().curSelectSlaveIndex, toasts]).toEqual([
    "随从数：1/4",
    0,
    ["成功释放随从"],
  ]);
  // A little less than 19 hours remain for the first retainer, which is why skipping 19 hours
  // further down ends his time.
  expect(text("releaseTimeLabel")).toMatch(/^18:59/);
  await taps("searchBtn");
  // An objection is a number above zero, and the lack of one is falsy, as freeFolk relies on.
  expect([shows("cdTimeNode"), objection(player, second!) > 0]).toEqual([true, true]);
  await taps("closeBtn");
  // Spied on only now, so that the requests made by the taps above don't count.
  const asked = vi.spyOn(model(), "homeSlaveInfoReq");
  stage.server.skip(19 * HOUR);
  await until("noSlaveBg", 40);
  await wait(3);
  await taps("closeBtn");
  // Once, for the new day: it renews the open list too, whose row then has no countdown left to end.
  expect([masterOf(first!), asked.mock.calls.length, text("slaveRemarkLabel"), shows("goArrestBtn")]).toEqual([
    undefined,
    1,
    "暂无随从",
    true,
  ]);
});

// Both cases end with the same retainer and differ in the question asked and in the opponent: for
// a taken target the fight is against his employer.
test.each([
  ["a free player", false, "是否确认抓捕该玩家？"],
  ["a taken one, by beating his employer,", true, "需战胜该玩家的雇主才可抓捕，是否确认进行抓捕？"],
])("%s is captured and stands first", async (_, isTaken, question) => {
  const { taps, outcome, player } = await inYard();
  // Both come from the weak end of the list, so the player wins against either of them. The bond
  // between them is made before the search opens.
  const [target, employer] = freeFolk(player);
  if (isTaken) bind(employer!, target!);
  player.retinue.others = [target!.id];
  await taps(...toFirstFound, "arrestBtn");
  expect(text("contentLabel")).toBe(question);
  await taps("sureButton");
  expect(await outcome()).toEqual({ win: true, opponentId: (isTaken ? employer : target)!.id, toast: "抓捕成功" });
  // The yard shows the new retainer although two others were there before him, and the search
  // window has closed by itself.
  expect([text("slaveNameLabel"), masterOf(target!)?.id, shows("HomeSlaveSearchSlaveView")]).toEqual([
    target!.role.name,
    player.id,
    false,
  ]);
});

test("a capture that a slow server settles twice is told once", async () => {
  const { taps, wait, outcome, player, stage } = await inYard();
  const [target] = freeFolk(player);
  player.retinue.others = [target!.id];
  // The fault applies to the next 53-10 only and must be in place before the capture is confirmed.
  stage.server.faults.next("53-10", { delay: 12_000 });
  await taps(...toFirstFound, "arrestBtn", "sureButton");
  expect((await outcome()).win).toBe(true);
  await wait(3);
  // The filter keeps the toasts of success and of failure alike, so a second settlement that ended
  // as a defeat would show up here too.
  expect([toasts.filter((line) => line.startsWith("抓捕")), masterOf(target!)]).toEqual([["抓捕成功"], player]);
});

test("two retainers take a fifth off the attack of the hero and of each of his partners", async () => {
  const { player } = await wholeGame();
  const { LAST_ATK } = BattlePropertyType;
  const hero = ConvertBattlePlayerResult(weakened(player), SoliderTeamType.A);
  // Integer arithmetic, multiplied first so that little is lost: 1234 gives 9872 and then 987,
  // whereas dividing first would give 984.
  const left = (battleDataOf(player).basicProperty!.get(LAST_ATK)! * 8n) / 10n;
  // Without partners the comparison below would hold for the hero alone and prove nothing about
  // them.
  expect(hero.partners).not.toEqual([]);
  // The set shrinks to one value only if the hero and all partners have the same attack, and that
  // value must be the reduced one.
  expect(new Set([hero, ...hero.partners].map(({ propertyMap }) => propertyMap.get(LAST_ATK)))).toEqual(
    new Set([left]),
  );
});

test("a capture whose target has changed hands meanwhile shows a defeat", async () => {
  const { taps, outcome, player } = await inYard({ allow: [/1302|抓捕结算/] });
  const [target, rival] = freeFolk(player);
  player.retinue.others = [target!.id];
  await taps(...toFirstFound, "arrestBtn", "sureButton");
  // The fight is already confirmed at this point. The client still takes the target for free, and
  // the server finds him bound to the rival when the result is settled.
  bind(rival!, target!);
  expect(await outcome()).toMatchObject({ win: false, toast: "抓捕失败" });
  // The two retainers from the start are still there, and the lost target wasn't added on the
  // client.
  expect(model().getMySlavesCount()).toBe(2);
});

test("at the limit nobody is captured, and the list can't be refreshed twice in a minute", async () => {
  const { taps } = await inYard({
    player: (veteran) => {
      // Two more on top of the two from the start make four, which is the limit.
      for (const retainer of freeFolk(veteran).slice(0, 2)) bind(veteran, retainer);
    },
  });
  // The first refresh goes through without a toast, the second is refused. The capture is refused
  // as well, so no question appears that would need an answer.
  await taps("slaveMgrBtn", "searchBtn", "refreshBtn", "refreshBtn", "goBtn", "arrestBtn");
  // Only moments pass between the two refreshes, so of the minute 50 to 59 seconds are left.
  expect(toasts).toEqual([expect.stringMatching(/^刷新太频繁,请5\d秒后再刷新$/), "随从数量达到上限"]);
});

test("who has gone meanwhile counts no more towards the limit, and leaves the yard", async () => {
  const { taps, player } = await inYard({
    player: (veteran) => {
      for (const retainer of freeFolk(veteran).slice(0, 2)) bind(veteran, retainer);
    },
  });
  // With four retainers the yard shows the first, who is the one to go; the second should then
  // take his place.
  const [gone, next] = retainersOf(player);
  player.town.change(() => release(gone!));
  player.retinue.others = [freeFolk(player)[0]!.id];
  await taps(...toFirstFound, "arrestBtn");
  // No toast and the usual question mean that the limit is no longer seen as reached, although
  // nobody has reopened the yard.
  expect([toasts, text("contentLabel"), text("slaveNameLabel")]).toEqual([[], "是否确认抓捕该玩家？", next!.role.name]);
});

test("the rank's pages are asked for once and in order, until one is empty", async () => {
  const { taps, wait } = await inYard();
  const pages: number[] = [];
  // Pages 1 and 2 hold 100 rows each and page 3 none. Ranks run on across pages: index 0 of page 2
  // is (2 - 1) * 100 + 0 + 1 = 101. The answer comes in a microtask, after the request has
  // returned, as a real one would come later.
  vi.spyOn(model(), "rankLabelReq").mockImplementation(({ pageNo = 0 }, done) => {
    pages.push(pageNo);
    const rows = Array.from({ length: pageNo < 3 ? 100 : 0 }, (_, index) => ({ rank: (pageNo - 1) * 100 + index + 1 }));
    model().rankList.push(...rows);
    queueMicrotask(done);
    return true;
  });
  await taps("slaveMgrBtn", "searchBtn", "rankToggle");
  const list = nodeNamed("listView")!.getComponent(VirtualList)!;
  const seen = [];
  // With 100 rows the next page is due from row 50 on. Index 30 doesn't bring that row into sight,
  // 48 does. With 200 rows the mark is row 150, which asks for page 3; as that is empty, neither 0
  // nor 190 asks again.
  for (const index of [30, 48, 40, 52, 150, 0, 190]) {
    list.scrollTo(index);
    await wait(0.3);
    seen.push(pages.length);
  }
  expect([pages, seen, list.numItems]).toEqual([[1, 2, 3], [1, 2, 2, 2, 3, 3, 3], 200]);
});

test("a page that scrolling brings after an error isn't asked for again", async () => {
  const { taps, wait, stage } = await inYard({ allow: [/错误码/] });
  // Taken before the spy replaces it, so that the mock can pass requests on to the real one. It is
  // detached here and therefore called with the model as its this.
  const { rankLabelReq } = model();
  const ask = vi.spyOn(model(), "rankLabelReq").mockImplementation((page, done, failed) => {
    const onPage = (): void => {
      // The town alone fills no page.
      if (page.pageNo === 1) model().rankList.push(...Array(60).fill({}));
      done();
    };
    return rankLabelReq.call(model(), page, onPage, failed);
  });
  await taps("slaveMgrBtn", "searchBtn", "rankToggle");
  const list = nodeNamed("listView")!.getComponent(VirtualList)!;
  // Set after the first page was asked for, so the failure is meant for page 2, which the scroll
  // to 80 requests.
  stage.server.faults.next("53-15", { status: ErrorCode.failed });
  // The first 80 asks for page 2 and fails, 0 takes those rows out of sight, and the second 80
  // asks once more.
  for (const index of [80, 0, 80]) {
    await wait(0.5);
    list.scrollTo(index);
  }
  // Leaves time for the repeated attempt that follows an error. It must find page 2 shown already
  // and send nothing, or a fourth call would appear.
  await wait(4);
  expect(ask.mock.calls.map(([{ pageNo }]) => pageNo)).toEqual([1, 2, 2]);
});

test("captured by somebody strong, the player fails to run away and asks the family", async () => {
  const { taps, outcome, player } = await inYard({
    // The last by power is the strongest of the town, so the attempt to run away is sure to be
    // lost.
    player: (veteran) => bind(byPower([...veteran.town.folk]).at(-1)!, veteran),
  });
  const master = masterOf(player)!;
  await taps("employBtn");
  // One's own employer can't be captured from his details, so that button is hidden.
  expect([text("playerNameLabel"), shows("arrestBtn")]).toEqual([master.role.name, false]);
  await taps("runawayBtn");
  expect(await outcome()).toEqual({ win: false, opponentId: master.id, toast: "叛逃失败" });
  // The path names the window, since other open windows have a blockBg too.
  await taps("CommonBattleResultView/blockBg", "battleRecordBtn");
  expect([text("enemyNameLabel"), player.retinue.records[0]?.win]).toEqual([master.role.name, false]);
  await taps("closeBtn", "employBtn", "helpBtn", "sendBtn");
  expect([...player.town.helpLinks.byId.values()].at(-1)).toMatchObject({
    senderId: player.id,
    type: ChatSupportType.HOME_SLAVE,
  });
});

test("the player breaks free, also when the server leaves out zeros, of which the winning side is one", async () => {
  const { taps, outcome, player, stage } = await inYard();
  // A field that is missing from a message has to be read as 0. If it were taken for unknown, a
  // won fight would be shown as something else.
  stage.server.faults.withoutZeros = true;
  await taps("employBtn", "runawayBtn");
  expect(await outcome()).toMatchObject({ win: true, toast: "叛逃成功" });
  expect([text("employerNameLabel"), masterOf(player)]).toEqual(["无雇主", undefined]);
});

test("the yard follows when the employer lets the player go during a fight that ends as lost", async () => {
  const { taps, wait, outcome, player } = await inYard({ allow: [/1302/] });
  await taps("employBtn", "runawayBtn");
  // The bond is gone before the fight is settled. The result is a defeat, yet the yard must show
  // that there is no employer any more.
  player.town.change(() => release(player));
  expect((await outcome()).win).toBe(false);
  await wait(1);
  expect(text("employerNameLabel")).toBe("无雇主");
});

test.each([
  ["tries to run away", ["runawayBtn"]],
  ["looks at the employer again", ["closeBtn", "employBtn"]],
])("who has been freed by others sees it when he %s", async (_what, way) => {
  const { taps, wait, player } = await inYard({ allow: [/1302/] });
  await taps("employBtn");
  // The details window is open and still offers to run away, while the server has already let the
  // player go. Either way of going on has to bring the client up to date.
  player.town.change(() => release(player));
  await taps(...way);
  await wait(1);
  expect([shows("runawayBtn"), text("employerNameLabel")]).toEqual([false, "无雇主"]);
});

test.each([
  ["connection that breaks before the report", { drop: true }],
  ["connection that breaks after it", { cut: true }],
  ["server that stays silent", { silent: true }],
])("a %s changes no outcome", async (_what, fault) => {
  const { taps, outcome, player, stage } = await inYard();
  // The fault waits for the next 53-13. Whether or not the server got the first report, the player
  // must end up free and see a victory.
  stage.server.faults.next("53-13", fault);
  await taps("employBtn", "runawayBtn");
  expect((await outcome()).win).toBe(true);
  expect([text("employerNameLabel"), masterOf(player)]).toEqual(["无雇主", undefined]);
});

test("a member's help card frees that member alone, and is over then", async () => {
  const { taps, wait, outcome, player } = await inYard();
  const [employer] = freeFolk(player);
  // The member must be neither the player nor one of the two employers, or the bond made below
  // would tangle with the player's own.
  const member = membersOf(player.town, player.kin.family!).find(
    (other) => other !== player && other !== employer && other !== masterOf(player),
  )!;
  // The bond comes first, so the card is posted by somebody who has an employer to be freed from.
  player.town.change(() => {
    bind(employer!, member);
    postLink(member, ChatChannel.FAMILY, ChatSupportType.HOME_SLAVE);
  });
  void ProxyChat.OpenAsync_ChannelId(ChatChannel.FAMILY);
  await wait(2);
  await taps("ChatContentItem_support");
  expect(await outcome()).toEqual({ win: true, opponentId: employer!.id, toast: "战斗胜利，成功助其脱离魔爪" });
  // The player's own employer stays: helping a member doesn't free the helper. The used card
  // leaves the town's list.
  expect([masterOf(member), !!model().homeSlaveInfo?.masterId, player.town.helpLinks.byId.size]).toEqual([
    undefined,
    true,
    0,
  ]);
});

test("both rewards are claimed, and the online one is due again after an hour", async () => {
  const { taps, wait, player, stage } = await inYard();
  const coins = () => player.backpack.count(Id.COIN);
  expect([isLit("Online"), isLit("Offline")]).toEqual([true, true]);
  await taps("rewardBtn", "offlineToggle");
  expect(text("timeLabel")).toBe("12:00:00(已达上限)");
  // Read before the claim, which sets the label to 0. BigInt accepts whole numbers only, so the
  // label must show the plain amount.
  const due = coins() + BigInt(text("coinAccumLabel")!);
  await taps("receiveBtn", "RewardsView/blockBg");
  expect([coins(), text("coinAccumLabel"), isLit("Online"), isLit("Offline")]).toEqual([due, "0", true, false]);
  // The first tap finds the offline side already emptied and must open nothing that would cover
  // the toggle.
  await taps("receiveBtn", "onlineToggle", "receiveBtn", "RewardsView/blockBg");
  const rate = Number.parseFloat(text("coinSpeedLabel")!);
  // Half a minute of waiting is added to the 58 skipped, so the amount divided by the rate per
  // minute rounds down to 58 and the dot is still dark. Two more minutes take it past the hour.
  stage.server.skip(58 * MINUTE);
  await wait(30);
  expect([isLit("Online"), Math.floor(Number(text("coinAccumLabel")) / rate)]).toEqual([false, 58]);
  await taps("maskBg");
  stage.server.skip(2 * MINUTE);
  await wait(30);
  expect(shows("rewardRedDot")).toBe(true);
});

test("the first retainer's reward calls after an hour", async () => {
  const { taps, wait, outcome, player, stage } = await inYard({
    player(veteran) {
      // Without retainers and with the online reward taken, whatever lights the dot later must
      // come from the new capture.
      for (const retainer of retainersOf(veteran)) release(retainer);
      veteran.retinue.take("online");
    },
  });
  player.retinue.others = [freeFolk(player)[0]!.id];
  // The empty yard has its own button to the search, so the way there is shorter than
  // toFirstFound.
  await taps("goArrestBtn", "goBtn", "arrestBtn", "sureButton");
  await outcome();
  stage.server.skip(HOUR);
  await wait(30);
  expect(isLit("Online")).toBe(true);
});

test("the request of each new minute keeps no touch away from the rewards", async () => {
  const { taps, wait, until, visitor, stage } = await inYard();
  await taps("rewardBtn");
  // The minute turns two seconds later. The limit of 61 covers a whole round of the clock,
  // wherever it stands at first.
  await until(() => text("timeLabel")?.endsWith(":58"), 61);
  stage.server.faults.next("53-7", { delay: 3000 });
  // One second past the turn of the minute the request is under way and, delayed by three seconds,
  // still unanswered. The tap falls into that gap.
  await wait(3);
  await visitor.tapAt(middleOf(nodeNamed("offlineToggle")!), true);
  expect(text("timeDescLabel")).toBe("离线时间：");
});

test("a rate shows without the tail of its 32 bits", async () => {
  const { taps, wait } = await inYard();
  await taps("rewardBtn");
  // Until the window hears taps, its answer may come.
  await wait(0.3);
  // In 32 bits 0.1 becomes 0.10000000149 and 0.7 becomes 0.69999998808. The second is shown per
  // hour, so 41.9999993 has to appear as 42.
  const rates = new Map([
    [Id.COIN, Math.fround(0.1)],
    [Id.RADISH, Math.fround(0.7)],
  ]);
  model().rewardLabelInfo = { offlineReward: { intervalCountMap: rates } };
  await taps("offlineToggle");
  expect([text("coinSpeedLabel"), text("boxSpeedLabel")]).toEqual(["0.1/m", "42/h"]);
});

test("townsfolk capture a free player sooner or later", async () => {
  const { player, stage } = await wholeGame();
  player.town.change(() => release(player));
  // Forty rounds give chance enough room. Right after the release none of them may take the
  // player, who is protected; two hours later one of them should.
  const tries = () => {
    for (let round = 0; round < 40; round++) stage.server.routines.play("retainers: capture");
    return masterOf(player)?.isTownsman;
  };
  expect(tries()).toBeUndefined();
  stage.server.skip(2 * HOUR);
  expect(tries()).toBe(true);
});
