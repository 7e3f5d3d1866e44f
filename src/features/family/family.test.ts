/*
 * Plays the family's features in the whole client: joining and leaving, the hall, posts, logs,
 * donations, the shop, help and the flag. play opens the family page and walks on by taps, while
 * other people act straight on the server through perform, enrol and dismiss. The checks compare
 * the screen, the client's family data and the server's player. Several tests cut, delay or
 * silence an answer to see the client recover. The last two need no game and feed the walking step
 * and the member orders with plain numbers.
 */
import { expect, test, vi } from "vitest";
import { post } from "../../../sandbox/features/chat/channels.ts";
import { grounds } from "../../../sandbox/features/family/grounds.ts";
import { neverJoined, servingAs } from "../../../sandbox/features/family/kinFixtures.ts";
import { chiefOf, membersOf } from "../../../sandbox/features/family/server/families.ts";
import { HELPER_PAUSE, TIME_PER_HELP } from "../../../sandbox/features/family/server/help.ts";
import { dismiss, enrol, THINKING } from "../../../sandbox/features/family/server/membership.ts";
import { Clan } from "../../../sandbox/features/family/server/townsfolk.ts";
import { perform } from "../../../sandbox/server/index.ts";
import { BareClient } from "../../../sandbox/testkit/BareClient.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed, openWindows, shownIn } from "../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";
import { ChatChannel, ChatType, JobTitle } from "../../config/openEnums.ts";
import { TouchType } from "../../engine/input/index.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";
import { DateHelper, globalParam, isDotLit, Label, models, RedDef, TipsManager, Toggle } from "../../game/kit.ts";
import { familyCommands } from "../../net/commands/family.ts";
import { ProxyInstitute } from "../institute/InstituteWindow.ts";
import { ProxyVisitPlayerDetail } from "../playerCard/VisitPlayerDetailWindow.ts";
import { FamilyShopGoodsStatus, GetShopGoodsStatus } from "../shop/goodsStatus.ts";
import { ProxyFamilyDetail } from "./FamilyDetailWindow.ts";
import { ProxyFamily } from "./FamilyWindow.ts";
import { ProxyFamilyFlag } from "./flag/FamilyFlagWindow.ts";
import { SortDefault, SortJobTitle, SortWeekActive } from "./manage/memberOrders.ts";
import { step } from "./walking/step.ts";
import "./index.ts";

/**
 * A function, so that each check reads the data as it is at that moment.
 */
const data = () => models.FamilyModel.familyData;

/** Plays as the veteran, and goes on by taps with a pause after each, as the request gate wants. */
async function play(player: StopOptions["player"], ...way: string[]) {
  const game = await wholeGame(player && { player });
  const press = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      await game.tap(name);
      await game.wait(0.6);
    }
  };
  await press("menuBtnItemFamily", ...way);
  // Spied on after the way has been walked, so messages raised on the way don't count.
  return { ...game, press, toasts: vi.spyOn(TipsManager, "toast").mockClear() };
}

/**
 * Pushes the stick from y 200 to y 400 while x stays at 360, so the hero goes straight up for the
 * given time. The half second after the release leaves time for his last position to be sent.
 */
async function walkUp(wait: (seconds: number) => Promise<void>, seconds: number): Promise<void> {
  const stick = nodeNamed("rockerParent")!;
  stick.emit(TouchType.start, { touch: { x: 360, y: 200 } });
  stick.emit(TouchType.move, { touch: { x: 360, y: 400 } });
  await wait(seconds);
  stick.emit(TouchType.end, {});
  await wait(0.5);
}

test("an application is refused, and one to all is accepted later", async () => {
  const newcomer: StopOptions["player"] = (player, { faults }) => {
    neverJoined(player);
    faults.withoutZeros = true;
  };
  const { press, wait } = await play(newcomer, "searchOtherBtn", "joinBtn");
  expect([isDotLit(RedDef.Red_Family_First_Join), shows("firstJoinLabel"), text("joinLabel")]).toEqual([
    true,
    true,
    "已申请",
  ]);
  // THINKING is in milliseconds and wait takes seconds. When it has passed, the family has refused
  // and the button offers to apply again.
  await wait(THINKING / 1000);
  expect(text("joinLabel")).toBe("申 请");
  // The founding window is opened on purpose while the applications are pending, since being
  // accepted has to close it along with the application page.
  await press("joinAllBtn", "createBtn");
  expect(shows("FamilyCreateView")).toBe(true);
  await wait(THINKING / 1000 + 1);
  expect([data().myFamilyId, data().GetMyJob()]).toEqual([BigInt(Clan.PATIENT), JobTitle.MEMBER]);
  expect(isDotLit(RedDef.Red_Family_First_Join)).toBe(false);
  expect(["FamilyView", "FamilyApplyView", "FamilyCreateView"].map(shows)).toEqual([true, false, false]);
});

test("who finds an open family by its name, and joins it, stands at once in its hall", async () => {
  const { visitor, press, toasts } = await play(neverJoined);
  await visitor.type("input", "无人");
  await press("searchBtn");
  // A search without a hit gives a message and leaves the list as it was: a second row is still
  // there.
  expect([toasts.mock.lastCall, shows("joinBtn[1]")]).toEqual([["未搜索到家族"], true]);
  await visitor.type("input", "蘑菇");
  await press("searchBtn");
  // Part of the name is enough, and the list shrinks to the one family that matches.
  expect(shows("joinBtn[1]")).toBe(false);
  await press("joinBtn");
  expect([text("FamilyName"), data().myFamilyMemberDic.size]).toEqual(["蘑菇伞下", 6]);
});

test("the hall shows members up to its limit, while a card asked for meanwhile opens", async () => {
  const { wait, player } = await play(undefined);
  const last = membersOf(player.town, player.kin.family!).at(-2)!;
  openPlayerCard({ id: BigInt(last.id) });
  await wait(0.8);
  // With fewer than 12 figures loaded the hall is still filling, so the card did not have to wait
  // for it.
  expect([ProxyVisitPlayerDetail.IsOpened(), data().myFamilyMemberFigureDic.size < 12]).toEqual([true, true]);
  await wait(5);
  // More than 13 members are online but 12 figures appear, so it is the limit that stops the hall
  // and not a lack of people.
  expect(data().GetOnlineMemberIdList().length).toBeGreaterThan(13);
  expect(data().myFamilyMemberFigureDic.size).toBe(12);
});

test("the hero walks by the joystick until the pond, and two people see each other move", async () => {
  const { wait, player, stage } = await play(servingAs(JobTitle.MEMBER));
  // A second connection without a game of its own, which can send commands and keeps what it
  // hears.
  const ben = new BareClient(stage.server, "ben");
  enrol(ben.player, player.kin.family!);
  // The server alone knows of the new member until the client asks for its list again.
  models.FamilyModel.C2SFamilyMyMemberList();
  await wait(1);
  // Command 9 brings Ben into the hall and 10 moves him. The unusual position 33, -444 identifies
  // his figure, and exactly one node may stand there.
  ben.ask(familyCommands[9]);
  await wait(1);
  ben.ask(familyCommands[10], { values: [33, -444] });
  await wait(1);
  expect(nodeNamed("otherNode")!.children.filter(({ x, y }) => x === 33 && y === -444)).toHaveLength(1);

  const busySign = vi.spyOn(TipsManager, "netInstableOpen");
  const pond = grounds.pond;
  await walkUp(wait, 3);
  // A precision of -1 allows a difference of less than 5. If the pond's radius were 100, the hero
  // would have to stop between 125 and 135 below its centre.
  expect(pond.y - player.kin.member!.y).toBeCloseTo(pond.radius + 30, -1);
  const seen = ben.heard(familyCommands[81]).findLast(({ userId }) => userId === BigInt(player.id));
  // The last position Ben heard is the one the server keeps, and sending positions must not bring
  // up the busy sign.
  expect([seen?.y, busySign.mock.calls]).toEqual([player.kin.member!.y, []]);
  ben.leave();
});

test("whom a taller screen has let walk further down stands at the edge, and can walk on", async () => {
  const { wait } = await play((player) => {
    servingAs(JobTitle.MEMBER)(player);
    // Lower than this screen lets anybody stand; the hero has to be put at its edge, above -640.
    player.kin.member!.y = -728;
  });
  const { y } = nodeNamed("hero")!;
  expect(y).toBeGreaterThan(-640);
  await walkUp(wait, 1);
  // Proves that the correction leaves him free to move: a second of walking takes him more than
  // 100 up.
  expect(nodeNamed("hero")!.y).toBeGreaterThan(y + 100);
});

test("a chief answers applicants, appoints, removes and hands over", async () => {
  const { press, wait, player, stage } = await play(undefined, "Funtion1", "manageBtn", "privielgeLabel");
  const family = () => player.kin.family!;
  const size = family().members.size;
  expect([isDotLit(RedDef.Red_Family_Member_Apply), shows("RedNode_family")]).toEqual([true, true]);
  // One applicant is accepted and two are refused, which empties the list and puts the dot out.
  // The toggle then turns on automatic acceptance.
  await press("btn_agree", "btn_refuse", "btn_refuse", "toggle");
  expect([family().members.size, family().autoAgree, isDotLit(RedDef.Red_Family_Member_Apply)]).toEqual([
    size + 1,
    true,
    false,
  ]);
  // With automatic acceptance on, the next applicant becomes a member without waiting in the list:
  // size + 1 turns into size + 2.
  stage.server.routines.play("family application");
  await wait(0.5);
  expect([data().myFamilyMemberDic.size, family().applicants.size]).toEqual([size + 2, 0]);

  await press("closeBtn", "memberBtn", "positionBtn", "managerBtn[3]", "label_green[1]", "sureButton");
  expect(data().GetMyFamilyJobCount(JobTitle.ELDER)).toBe(2);
  // The same taps once more bring no question. label_red then removes a member, which takes size +
  // 2 down to size + 1.
  await press("managerBtn[3]", "label_green[1]");
  expect(shows("TipsView")).toBe(false);
  await press("label_red");
  expect(data().myFamilyMemberDic.size).toBe(size + 1);
  // Handing over makes the chief a plain member, and the buttons of his office must vanish from
  // windows that are already open.
  await press("managerBtn", "label_green", "sureButton");
  expect([data().GetMyJob(), shows("managerBtn"), shows("changeNameBtn")]).toEqual([JobTitle.MEMBER, false, false]);
});

test("what others do in the family shows in its open windows", async () => {
  const { press, wait, player } = await play(servingAs(JobTitle.ELDER), "Funtion1", "manageBtn", "privielgeLabel");
  const { town } = player;
  const family = player.kin.family!;
  const chief = chiefOf(town, family)!;
  const applicant = town.folk.find(({ kin }) => !kin.familyId)!;
  const userId = BigInt(applicant.id);
  const size = family.members.size;
  // parseInt stops at the first character that isn't a digit, so the label may go on after the
  // number, as in "25/30".
  const headcount = () => Number.parseInt(text("familyNum")!, 10);
  // Otherwise the applicant would be taken in at once and never show up in the list.
  family.autoAgree = false;
  perform(applicant, familyCommands[4], { value: BigInt(family.id) });
  await wait(1);
  expect([shows("btn_agree"), headcount()]).toEqual([true, size]);
  perform(chief, familyCommands[8], { userId, agree: true });
  await wait(1);
  expect([shows("btn_agree"), headcount()]).toEqual([false, size + 1]);

  await press("closeBtn", "memberBtn", "positionBtn");
  // Reads a column from top to bottom; size + 1 rows, because the applicant has joined by now.
  const column = (name: string) => Array.from({ length: size + 1 }, (_, row) => text(`memberList/${name}[${row}]`));
  const before = { jobs: column("playerPosition"), names: column("playerName") };
  const appoint = (job: JobTitle) => perform(chief, familyCommands[17], { values: [BigInt(player.id), BigInt(job)] });
  // The list is sorted by post, so this would move the elder to another row. His post has to
  // change on screen while the order of names stays.
  appoint(JobTitle.MEMBER);
  await wait(1);
  expect(column("playerPosition")).not.toEqual(before.jobs);
  expect(column("playerName"), "nobody moves away under the finger").toEqual(before.names);

  // The menu's entries depend on the post, so a promotion while it is open must not close it.
  await press("closeBtn", "manageBtn");
  appoint(JobTitle.ELDER);
  await wait(1);
  expect(shows("privielgeLabel")).toBe(true);
});

test("the list of requests goes by the server, and a choice there holds while others join", async () => {
  // Called directly, because play has no way to pass on allow, and the refusals in this test bring
  // up error messages.
  const { tap, wait, player, stage } = await wholeGame({
    player(elder) {
      servingAs(JobTitle.ELDER)(elder);
      elder.kin.family!.autoAgree = false;
    },
    way: ["menuBtnItemFamily", "Funtion1", "manageBtn", "privielgeLabel"],
    allow: [/错误码/],
  });
  const { town } = player;
  const family = player.kin.family!;
  const [first, second] = town.folk.filter(({ kin }) => !kin.familyId);
  const apply = (applicant = first!) => perform(applicant, familyCommands[4], { value: BigInt(family.id) });
  const isChosen = () => nodeNamed("toggle")!.getComponent(Toggle)!.isChecked;
  apply();
  await wait(1);
  // There is no wait before the tap, so the elder accepts a request that the chief has just
  // refused on the server. The row must go, and the applicant must stay out.
  perform(chiefOf(town, family)!, familyCommands[8], { userId: BigInt(first!.id), agree: false });
  await tap("btn_agree");
  await wait(1);
  expect([shows("btn_agree"), family.members.has(first!.id)]).toEqual([false, false]);

  // The answer to the toggle is held back for two seconds. Meanwhile a second applicant makes the
  // list refresh, at a time when the server still has autoAgree at false; the elder's choice must
  // survive that.
  stage.server.faults.next("26-26", { delay: 2000 });
  await tap("toggle");
  await wait(0.2);
  apply(second);
  await wait(1.5);
  expect([shows("btn_agree"), family.autoAgree, isChosen()]).toEqual([true, false, true]);
  await wait(1);
  // Now the server refuses the change. The tap unticks the toggle, and the refusal has to tick it
  // again, in step with autoAgree.
  stage.server.faults.next("26-26", { status: 1001 });
  await tap("toggle");
  await wait(1.5);
  expect([isChosen(), family.autoAgree]).toEqual([true, true]);
});

test("another family opens from the list, and a member's card from there names it", async () => {
  await play(undefined, "Funtion1", "manageBtn", "privielgeLabel[1]", "checkBtn", "avatarFrame");
  // The card was opened last, so it is the last in the list of open windows.
  const card = openWindows().at(-1)!;
  expect(ProxyVisitPlayerDetail.IsOpened()).toBe(true);
  expect(shownIn(card).map((node) => node.getComponent(Label)?.string)).toContainEqual(
    expect.stringContaining("独角仙会"),
  );
});

test("a member whose status comes only after he has tapped the tab gets his hall", async () => {
  const { wait } = await play((player, { faults }) => {
    servingAs(JobTitle.MEMBER)(player);
    // The first 26-28 gets no answer, so the tab is tapped before the client knows of his family.
    faults.next("26-28", { silent: true });
  });
  await wait(5);
  expect(["FamilyApplyView", "FamilyView"].map(shows)).toEqual([false, true]);
});

test("the log lists the members' doings, and its event tab asks for nothing", async () => {
  const { press, wait } = await play(undefined, "Funtion1", "manageBtn", "privielgeLabel[2]");
  expect([text("logLabel"), shows("tipsLabel")]).toEqual([expect.stringContaining("离开家族"), false]);
  await press("eventToggle");
  expect([shows("logLabel"), shows("tipsLabel")]).toEqual([false, true]);

  // Fills the event log with something, or its emptying couldn't be seen. Both names now hold the
  // same array, so the request has to put a new list in place; clearing the old one would also
  // empty the members' log.
  data().familyEventLogList = data().familyMemberLogList;
  models.FamilyModel.C2SFamilyEventLog();
  await wait(0.3);
  expect([data().familyEventLogList.length, data().familyMemberLogList.length > 0]).toEqual([0, true]);
});

test("the open shop unlocks what a level brings that others have donated for", async () => {
  const { wait, stage } = await play(undefined, "Funtion4");
  // Noted before the donations, which come from others while the shop stays open; the lock has to
  // go without reopening it.
  const locked = [shows("openLabel")];
  for (let donation = 0; donation < 5; donation++) stage.server.routines.play("family donation");
  await wait(0.3);
  expect([...locked, shows("openLabel")]).toEqual([true, false]);
});

test("donations raise the level, which opens a goods that is bought until it is sold out", async () => {
  const { press, player } = await play(undefined, "Funtion1", "donatedBtn");
  const jewels = 202_009;
  // The goods start out locked, so the purchase below shows that the new level is what opens them.
  expect(GetShopGoodsStatus(jewels)).toBe(FamilyShopGoodsStatus.NO_OPEN);
  // Each round donates and then taps the rewards away. The fifth brings the family to level 6.
  for (let donation = 0; donation < 5; donation++) await press("sureButton", "RewardsView");
  expect([shows("FamilyContributeView"), text("familyLevel")]).toEqual([false, "6级"]);

  const coins = player.backpack.count(Id.FAMILY_COIN);
  await press("closeBtn", "Funtion4", "buyBtn[8]", "RewardsView");
  // The price of 400 has been paid once, and this one purchase uses up the stock.
  expect([GetShopGoodsStatus(jewels), coins - player.backpack.count(Id.FAMILY_COIN)]).toEqual([
    FamilyShopGoodsStatus.SALES,
    400n,
  ]);
  expect(shows("salesNode")).toBe(true);
});

test("help is given to one, from the chat and to all, up to the day's cap", async () => {
  const { press, player } = await play(undefined);
  // Leaves exactly three helps for the day, one for each way of giving them.
  player.kin.helpsGiven = globalParam().familyAssistPeopleCount - 3;
  const left = () => [data().helpsLeft, data().familyAssistInfoDic.size];
  await press("Funtion1", "helpBtn", "helpButton", "RewardsView");
  // The first figure is the helps left, the second the requests still open: 3 and 4 become 2 and
  // 3.
  expect(left()).toEqual([2, 3]);
  await press("closeBtn", "closeBtn", "menuBtnItemFamily", "chatBtn", "menuItem[3]", "helpNode", "RewardsView");
  expect([...left(), isDotLit(RedDef.Red_Family_Help)]).toEqual([1, 2, true]);
  await press("closeBtn", "menuBtnItemFamily", "Funtion1", "helpBtn", "helpAllBtn", "RewardsView");
  // Helping all stops at the cap, so one request stays open. The dot goes out nevertheless,
  // because nothing more can be given today.
  expect([...left(), isDotLit(RedDef.Red_Family_Help)]).toEqual([0, 1, false]);
  const refusals = vi.spyOn(TipsManager, "toastText").mockClear();
  await press("helpButton");
  expect(refusals.mock.calls).toEqual([[900002034]]);
});

test("the family shortens the box's upgrade and a research, and is asked once for each", async () => {
  const { press, wait, player } = await play(
    ({ box }) => {
      // The box's upgrade can be started only when all its segments are filled.
      box.segments = box.row.count;
    },
    "menuBtnItemBox",
    "boxLvBtn",
    "startBtn",
  );
  // The model keeps the research as seconds remaining, so its end is worked out from the current
  // time. Rounding removes the fractions of a millisecond before the values are compared.
  const research = () => DateHelper.getTime() + 1000 * models.InstituteModel.downTimer.residualTime;
  const ends = () => [models.EquipmentModel.upgradeEnd, player.institute.endTime, Math.round(research())];
  const before = ends();
  const said = vi.spyOn(TipsManager, "toastText").mockClear();
  // The first tap sends the request for help and the second is told that it has been sent already,
  // hence the alternating messages.
  await press("familyHelpBtn", "familyHelpBtn");
  ProxyInstitute.Open();
  await wait(0.6);
  await press("familyHelpBtn", "familyHelpBtn");
  expect(said.mock.calls.flat()).toEqual([900002035, 900002036, 900002035, 900002036]);
  ProxyInstitute.Close();
  await wait(HELPER_PAUSE / 1000);
  // All three ends, the box's on the client and the research's on both sides, come forward by
  // exactly one help.
  expect(ends()).toEqual(before.map((end) => end - TIME_PER_HELP));
});

test("the first flag is free and the next is paid; a reset takes a random one back", async () => {
  const { press, player } = await play(undefined, "Funtion1", "changeFlagBtn");
  const diamonds = player.backpack.count(Id.DIAMOND);
  const state = () => [
    player.kin.family?.flag,
    diamonds - player.backpack.count(Id.DIAMOND),
    ProxyFamilyFlag.IsOpened(),
  ];
  // The reset has to undo the random choice completely; only the flag tapped after it may differ
  // from 101, 201, 101 and 201.
  await press("randomBtn", "resetBtn", "flagSprite[2]", "applyBtn", "sureButton");
  const picked = { flagId: data().getFlagValueByIndex(0), badgeId: 201, flagDye: 101, badgeDye: 201 };
  expect(picked.flagId).not.toBe(101);
  // The first change takes no diamonds, and applying it closes the window.
  expect(state()).toEqual([picked, 0n, false]);

  await press("changeFlagBtn");
  // A draw of 0.99 falls at the top end of each range, which makes the random flag predictable:
  // 106 for the flag and 206 for the badge.
  const dice = vi.spyOn(Math, "random").mockReturnValue(0.99);
  await press("randomBtn");
  // Restored before applying, so the rest of the game draws real random numbers again.
  dice.mockRestore();
  await press("applyBtn", "sureButton");
  expect(state()).toEqual([{ flagId: 106, badgeId: 206, flagDye: 106, badgeDye: 206 }, 100n, false]);
});

test("the flag's price is named when another officer has used up the free change", async () => {
  const { press, player } = await play(undefined, "Funtion1");
  // Changed on the server behind the client's back; the question must name the price of 100 all
  // the same.
  player.kin.family!.isFlagFree = false;
  await press("changeFlagBtn", "applyBtn");
  expect(text("TipsView/contentLabel")).toContain("100");
});

test("who leaves by the menu has to wait before he applies again", async () => {
  const { press, player, toasts } = await play(
    servingAs(JobTitle.MEMBER),
    "Funtion1",
    "manageBtn",
    "privielgeLabel[2]",
    "sureButton",
  );
  // Leaving closes both the family's page and the detail window from which the menu was opened.
  expect([player.kin.familyId, ProxyFamily.IsOpened(), ProxyFamilyDetail.IsOpened()]).toEqual([0, false, false]);
  await press("menuBtnItemFamily", "joinBtn[1]");
  // The message ends with a remaining time before he may join, and the server has kept him without
  // a family.
  expect([player.kin.familyId, toasts.mock.lastCall]).toEqual([0, [expect.stringMatching(/后才能加入$/)]]);
});

test("a removal leaves no window and no dot, and the cooldown begins", async () => {
  const { player, wait, press } = await play(servingAs(JobTitle.ELDER), "Funtion1", "changeFlagBtn");
  perform(chiefOf(player.town, player.kin.family!)!, familyCommands[18], { value: BigInt(player.id) });
  await wait(1);
  expect([ProxyFamily, ProxyFamilyDetail, ProxyFamilyFlag].filter((proxy) => proxy.IsOpened())).toEqual([]);
  expect([isDotLit(RedDef.Red_Main_Family), data().myFamilyMemberDic.size]).toEqual([false, 0]);
  // Founding a family is barred during the cooldown as well, so the tap opens nothing.
  await press("menuBtnItemFamily", "createBtn");
  expect(shows("FamilyCreateView")).toBe(false);
});

test("a removal empties the family's channel in the open chat", async () => {
  const { player, wait, tap } = await wholeGame({ player: servingAs(JobTitle.ELDER) });
  const chief = chiefOf(player.town, player.kin.family!)!;
  for (const step of ["chatBtn", "menuItem[3]"]) await tap(step);
  const seen = [];
  // The first act shows that the chief's message does appear, which gives its absence after the
  // removal a meaning.
  for (const act of [
    () => post(chief, ChatChannel.FAMILY, ChatType.TEXT, "Tea at five"),
    () => perform(chief, familyCommands[18], { value: BigInt(player.id) }),
  ]) {
    act();
    await wait(1);
    seen.push(shows("headLeftNode"));
  }
  expect(seen).toEqual([true, false]);
});

test("who is removed and taken in while his connection is down finds the right page at the tab", async () => {
  // The tab opens and closes the page by turns. play has opened it, and this tap closes it before
  // the connection goes down.
  const { press, player, cutOff } = await play(undefined, "menuBtnItemFamily");
  // The change happens while the client is offline, so no message about it can arrive; the tab has
  // to find out after the reconnection.
  await cutOff(() => dismiss(player, player));
  await press("menuBtnItemFamily");
  expect(shows("FamilyApplyView")).toBe(true);
  await press("menuBtnItemFamily");
  await cutOff(() => enrol(player, player.town.families.byId.get(Clan.OPEN)!));
  await press("menuBtnItemFamily");
  expect([text("FamilyName"), shows("FamilyApplyView")]).toEqual(["蘑菇伞下", false]);
});

test("a family is founded, renamed, given a notice and disbanded", async () => {
  const { visitor, press, player } = await play(neverJoined, "createBtn");
  await visitor.type("input", "新家");
  await press("sureButton");
  expect(text("FamilyName")).toBe("新家");
  await press("RewardsView", "Funtion1", "changeNameBtn");
  await visitor.type("input", "老家");
  await press("sureButton");
  expect([text("familyName"), membersOf(player.town, player.kin.family!).length]).toEqual(["老家", 1]);
  await press("changeNotifyBtn");
  // The text looks like markup on purpose: it must be stored and shown just as typed.
  await visitor.type("input", "<b>欢迎");
  await press("sureButton");
  expect([text("Notify"), player.kin.family?.notice]).toEqual(["<b>欢迎", "<b>欢迎"]);
  await press("manageBtn", "privielgeLabel[3]");
  // The family is disbanded only after these words have been typed as a confirmation.
  await visitor.type("input", "解散家族");
  await press("sureButton");
  expect([player.kin.familyId, ProxyFamily.IsOpened()]).toEqual([0, false]);
});

/**
 * A step is 2.5 long. From y -191 it would lead to -188.5, which is outside the radius of 160 but
 * inside the clearance of 30 that people keep, so it is refused. From -100, inside the building, a
 * step outwards to -102.5 is allowed, or nobody could get out again. From x 359 the step adds 1.5
 * and passes 360, so it is dropped as a whole and y stays at 300 too.
 */
const ground = { left: -360, right: 360, bottom: -590, top: 540, obstacles: [{ x: 0, y: 0, radius: 160 }] };
test.each([
  ["into a building", [0, -191], [0, 1], [0, -191]],
  ["out of one", [0, -100], [0, -1], [0, -102.5]],
  ["past a margin", [359, 300], [0.6, 0.8], [359, 300]],
] as const)("a step %s", (_name, [x, y], stick, end) => {
  expect(step({ x, y }, { x: stick[0], y: stick[1] }, ground)).toEqual({ x: end[0], y: end[1] });
});

test.each([
  [SortDefault, [1n, 3n, 2n, 5n, 4n]],
  [SortWeekActive, [3n, 4n, 2n, 5n, 1n]],
  [SortJobTitle, [5n, 3n, 2n, 1n, 4n]],
])("the members' order %#", (order, expected) => {
  // The columns are id, weekly activity, offline time and post; an offline time of 0 means online.
  // The default order puts member 1 first although he is offline, because his id is the one passed
  // to the comparison, and then 3 before 2 with 50 against 20. By activity, 3 and 4 tie at 50 and
  // the one online leads. By post, member 5 comes first with title 1, in spite of being offline.
  const members = [
    [1, 0, 10, 4],
    [2, 20, 0, 4],
    [3, 50, 0, 4],
    [4, 50, 20, 4],
    [5, 10, 30, 1],
  ].map(([id = 0, weekActive, gone = 0, jobTitleId]) => ({
    userId: BigInt(id),
    weekActive,
    offlineTime: BigInt(gone),
    jobTitleId,
  }));
  expect(members.sort((a, b) => order(a, b, 1n)).map(({ userId }) => userId)).toEqual(expected);
});
