/*
 * Plays the whole game against the sandbox server and checks the car park by what the screen
 * shows, what the client's model holds and what the server has stored. atThePark starts a game,
 * walks to the screen and returns the helpers that the tests share. A test prepares the player
 * before the start through `options`, and later changes the town directly to act for other people.
 * Long waits are skipped by moving the server's clock.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { postLink } from "../../../../sandbox/features/chat/links.ts";
import { startUpgrade } from "../../../../sandbox/features/home/server/buildings.ts";
import { collect, linkTo, park } from "../../../../sandbox/features/home/server/park/parking.ts";
import { HOUR, MINUTE, type Player, perform, powerOf } from "../../../../sandbox/server/index.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../../sandbox/tour/stop.ts";
import { ChatChannel, ChatSupportKey, ChatSupportType, HomeParkAdornEnum } from "../../../config/openEnums.ts";
import { middleOf } from "../../../engine/testing.ts";
import { ownedMounts } from "../../../game/common/gear/mountChoice.ts";
import {
  DataCache,
  DateHelper,
  GeneralItemId as Id,
  models,
  PlayerHelper,
  RedDef,
  Sprite,
  TipsManager,
} from "../../../game/kit.ts";
import { parkCommands } from "../../../net/commands/home.ts";
import { ProxyChat } from "../../chat/ChatWindow.ts";
import { ProxyHomePark } from "./HomeParkWindow.ts";

// Takes the spies off again, so no test reads a toast that another one caused.
beforeEach(() => void vi.restoreAllMocks());

/**
 * A function, so that the model is looked up when a test asks and not when the module loads,
 * before any game has started.
 */
const model = () => models.HomeParkModel;
/**
 * Converted to a plain number so that differences can be compared with labels and literals.
 */
const owned = (itemId: number): number => Number(PlayerHelper.getBackItemById(itemId));

/** The veteran on the own car park. */
async function atThePark(options: StopOptions = {}) {
  const game = await wholeGame(options);
  // The spy lets the toast through. said() reads the latest one, so it keeps returning an old
  // message until a new toast comes.
  const toast = vi.spyOn(TipsManager, "toast");
  const taps = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      await game.tap(name);
      await game.wait(0.3);
    }
  };
  // Moves the server's clock, then waits until the client's clock has followed. A check made right
  // after the jump could still see the old time.
  const skip = async (milliseconds: number): Promise<void> => {
    // Fixed before the jump; worked out afterwards, it might count the skipped time twice.
    const then = DateHelper.getTime() + milliseconds;
    game.stage.server.skip(milliseconds);
    await game.until(() => DateHelper.getTime() >= then, 30);
    await game.wait(1);
  };
  await taps("menuBtnItemHome");
  // Has to be read between the two taps, because opening the car park puts the dot out.
  const wasCalled = shows("RedNode_Park");
  await taps("Funtion5");
  return { ...game, wasCalled, taps, skip, said: () => toast.mock.lastCall?.[0] };
}

/**
 * Takes away the player's mounts wherever they stand and the guests on his car park, which leaves
 * all four spaces free. Earlier parkings are forgotten too, or their wait could block a new one.
 */
function withoutMounts(player: Player): void {
  player.town.parked.spots = player.town.parked.spots.filter(
    ({ parkerId, parkId }) => parkerId !== player.id && parkId !== player.id,
  );
  player.park.lastParked.clear();
}

test("the own car park is named, gets a fee, and takes one mount", async () => {
  const { player, taps, visitor, drag, said, skip, wasCalled } = await atThePark({
    player(veteran) {
      withoutMounts(veteran);
      // Nor has he an adorn to raise, which would light the dot too.
      veteran.park.stars.set(5202, 10);
    },
  });
  // With nothing parked the list stays folded, as updateParkedList opens it only for a list that
  // isn't empty.
  expect([wasCalled, dotCount(RedDef.Home_Park), shows("myCarListBg")]).toEqual([true, 0, false]);
  await taps("tipsBtn");
  expect(text("contentLabel")).toBe(DataCache.tables.TbLanguage.get(900005720)!.cn);
  await taps("sureButton", "gateSprite");
  await visitor.type("inputEditBox", "慢慢来");
  await taps("enterBtn", "managementBtn", "optionalPlanBtn", "selectItem2");
  await drag("sliderNode", 200, 0);
  await taps("sureBtn");
  // Condition 2 comes from selectItem2 and the 20 percent from the slider. The server's record is
  // checked first, then the labels drawn from it.
  expect(player.park.management).toEqual({ open: true, cond: 2, percent: 20 });
  expect([text("parkNameLabel"), text("selfManageFeeLabel")]).toEqual(["慢慢来", "20%"]);

  await taps("parkingSpotBg3");
  // Index 0 is the first mount, so there is nothing to the left of it.
  expect([model().manageParkCurSelectIndex, shows("leftArrowBtn")]).toEqual([0, false]);
  await taps("borderSprite[3]", "rightArrowBtn");
  expect([text("coinSpeedLabel"), text("coinAddLabel"), shows("rightArrowBtn")]).toEqual(["2/min", "+5.5%", false]);
  await taps("startParkBtn", "parkingSpotBg4");
  // The second attempt is refused because a player's car park takes one mount of the same owner;
  // the first mount stays on space 3.
  expect([said(), player.town.parked.at(player.id, 3)?.mountId]).toEqual(["一个车场不能停多辆车！", 1]);

  await taps("parkingSpotBg3");
  // The mount's 2 a minute raised by 5.5% is 2 × 1.055 = 2.11.
  expect([text("coinSpeedLabel"), text("coinAccumLabel"), shows("protectBuffBtn")]).toEqual(["2.11/m", "0", true]);
  await skip(2 * MINUTE);
  // Two minutes at 2.11 make 4.22, of which the label shows the whole coins.
  expect(text("coinAccumLabel")).toBe("4");
  await taps("receiveBtn");
  await taps("RewardsView/blockBg");
  await taps("parkingSpotBg3");
  // The wait counts from the parking and not from the collecting: of ten minutes a little over two
  // have passed, so the label starts with 07.
  expect([shows("startParkBtn"), text("cdTimeLabel")]).toEqual([false, expect.stringMatching(/^07:/)]);
  // Two minutes and eight more complete the ten, and the button works again.
  await skip(8 * MINUTE);
  await taps("startParkBtn", "exitBtn");

  // Long enough to reach the limit on income, which is what lights the dot of a parked mount.
  await skip(24 * HOUR);
  await visitor.closePopUps();
  expect(dotCount("Home_Park_MyParked_Item0")).toBe(1);
  await taps("Funtion5");
  expect([text("listView/timeLabel"), shows("listView/redDotNode")]).toEqual(["24:00:00", true]);
});

// The first mount in the list has been parked for a full day and the second has not, so the dots
// read 1 and 0.
test("a full mount lights its dots, pays, and is warned of halved income", async () => {
  const { taps, said, player } = await atThePark();
  expect([0, 1].map((index) => dotCount(`Home_Park_MyParked_Item${index}`))).toEqual([1, 0]);
  await taps("listView/bgBtn");
  expect([text("timeLabel"), shows("receiveBtnRedDot")]).toEqual(["24:00:00", true]);
  // Read before collecting, which changes both. The label promises 720 minutes × 2.11 = 1519.2
  // plus 720 × 1.055 = 759.6, together 2278.8, shown as 2278.
  const [before, earned] = [owned(Id.BIRD_COIN), Number(text("coinAccumLabel"))];
  // The counts expected in the bag after collecting, for items other than coins: refit points from
  // the label, finds from the server. Built before the tap so that the old amounts go in.
  const due = [
    [Id.MOUNT_REFIT_POINT, Number(text("refitAccumLabel"))] as const,
    ...player.town.parked.at(player.id, 1)!.finds,
  ]
    .filter(([id, count]) => count > 0 && id !== Id.BIRD_COIN)
    .map(([id, count]) => [id, owned(id) + count] as const);
  await taps("receiveBtn");
  // The length is checked too, since comparing two empty lists would prove nothing.
  expect([due.length > 1, due.map(([id]) => [id, owned(id)])]).toEqual([true, due]);
  // Twelve hours at 2.11 a minute, and twelve at half of that.
  expect([earned, owned(Id.BIRD_COIN) - before, dotCount("Home_Park_MyParked_Item0")]).toEqual([2278, 2278, 0]);
  await taps("RewardsView/blockBg");
  // The fourth mount on offer is parked elsewhere already, so the choice is refused until the
  // arrow moves on to another.
  await taps("parkingSpotBg1", "borderSprite[3]", "startParkBtn");
  expect(said()).toBe("车辆已经停靠");
  await taps("rightArrowBtn", "startParkBtn");
  expect([text("parkTime"), shows("sureButton")]).toEqual(["1440分钟", true]);
  // The warning has to be confirmed before the mount is parked.
  await taps("sureButton");
  expect(player.town.parked.at(player.id, 1)?.mountId).toBe(1);

  await taps("mountRefitBtn");
  // Picks the mount by its id, as its place in the list of owned mounts isn't fixed.
  models.MountRefitModel.curSelectIndex = ownedMounts(models.MountModel).findIndex(({ id }) => id === 1);
  expect(text("MountRefitView/parkTime")).toBe("已停车1440分钟");
});

test("a car park is found, marked and parked on for a fee; each mount leads to its own", async () => {
  const { taps, said, player, wait } = await atThePark({ player: withoutMounts });
  // The car park screen has a searchToggle of its own, so the view's name goes in front to reach
  // the inner one.
  const search = "HomeParkSearchParkView/searchToggle";
  // The second refresh follows at once and is refused, with more than fifty seconds still to wait.
  await taps("searchToggle", search, "refreshBtn", "refreshBtn");
  expect(said()).toMatch(/^刷新太频繁,请5\d秒后再刷新$/);
  // The plain goBtn leads to the first entry of the list, which is the first of idleIds.
  const host = player.town.players.get(player.park.idleIds[0]!)!;
  const [spaceId] = player.town.parked.freeSpaces(host.id);
  // Set on the server before the visit, so that the visitor is told of the fee when he arrives.
  host.park.management = { open: true, cond: 0, percent: 15 };
  await taps("goBtn", "markToggle");
  expect([said(), text("manageFeeLabel"), shows("emptyListView")]).toEqual(["已收藏该车位", "15%", false]);
  await taps("adornToggleBlockInput");
  expect(said()).toBe("无法在他人车位使用装扮");
  await taps(`parkingSpotBg${spaceId}`, "startParkBtn", "payYesToggle", "protectYesToggle", "sureButton");
  // Both choices end up in the server's record: the fee of 15 and the host as defender.
  expect(player.town.parked.at(host.id, spaceId!)).toMatchObject({ parkerId: player.id, fee: 15, defenderId: host.id });

  await taps("searchToggle", search);
  expect([text("markListView/nameLabel"), shows("markListView/myMountTab"), shows("markListView/cdTimeNode")]).toEqual([
    host.role.name,
    true,
    true,
  ]);
  // A mount goes to space 8 of a public car park; space 9 is then refused, because all public car
  // parks together take one.
  await taps("commonToggle", "goBtn", "parkingSpotBg8", "rightArrowBtn", "startParkBtn", "parkingSpotBg9");
  expect([said(), shows("mainScrollView"), shows("parkingSpotBg10")]).toEqual(["一个车场不能停多辆车！", false, true]);

  await taps("backBtn", "showCardListBtn");
  // Rows of the list follow parkedList, so the index of an entry is also the index of its button.
  for (const [index, { playerId, publicId }] of model().parkedList.entries()) {
    await taps(`listView/bgBtn[${index}]`, "goBtn");
    // For a mount on a public car park playerId is 0n, and `||` moves on to the public id.
    expect(model().viewedId).toBe(playerId || BigInt(publicId!));
  }

  // The answer to a refresh doesn't take the player back to where he was.
  model().updateParkInfo();
  // Done while the request is still out: its answer must refresh the data without setting
  // `visited` again.
  model().visited = undefined;
  await wait(0.5);
  expect([model().visited, shows("exitBtn")]).toEqual([undefined, true]);
});

test("a stranger's mount is robbed once, and a payer's not at all", async () => {
  const { taps, said, player, until, skip } = await atThePark({
    player(veteran) {
      const { parked, folk } = veteran.town;
      const giant = folk.at(-1)!;
      // Clears his mounts first, so that mount 1 is free to be parked here.
      parked.spots = parked.spots.filter(({ parkerId }) => parkerId !== giant.id);
      // After 58 minutes the mount is still protected, which gives the third refusal below. The
      // half hour skipped later takes it past that.
      park(giant, { mountId: 1, parkId: veteran.id, spaceId: 4, minutesAgo: 58 });
    },
  });
  // Space 3 holds a guest who has paid the fee, so both help and robbery are refused there; space
  // 4 is refused for its protection.
  for (const [space, button, refusal] of [
    [3, "helpBtn", "对方已缴纳管理费,无法摇人"],
    [3, "battleBtn", "对方已缴纳管理费,无法掠夺"],
    [4, "battleBtn", "停车保护中"],
  ] as const) {
    await taps(`parkingSpotBg${space}`, button, "maskBg");
    expect(said()).toBe(refusal);
  }

  const before = owned(Id.BIRD_COIN);
  await taps("parkingSpotBg2", "battleBtn");
  await until("HomeParkBattleSuccessView", 120);
  // The coins gained must equal the amount that the result screen shows.
  expect([said(), owned(Id.BIRD_COIN) - before]).toEqual(["掠夺成功", Number(text("countLabel[1]"))]);
  await taps("blockBg");
  expect([text("failTimeLabel"), shows("buffBtn"), shows("debuffBtn")]).toEqual([
    expect.stringMatching(/^29:/),
    true,
    true,
  ]);
  // The countdown that read 29 minutes is over by now, yet a target already robbed stays refused.
  await skip(30 * MINUTE);
  await taps("battleBtn", "maskBg");
  expect(said()).toBe("不可重复抢夺相同目标！");

  await taps("parkingSpotBg4", "battleBtn", "sureButton");
  await until("CommonBattleResultView", 120);
  // Each of the two fights has added a layer, the lost one included, and half an hour is too short
  // for one to wear off.
  expect([said(), model().homeParkInfo?.debuffLayer]).toEqual(["掠夺失败", 2]);
  expect(player.town.parked.at(player.id, 4)?.health).toBeLessThan(1);
});

test("an adorn's longer protection shows, for the owner and for a robber", async () => {
  const { taps, said } = await atThePark({
    player(veteran) {
      const { parked, folk } = veteran.town;
      withoutMounts(veteran);
      // Somebody who owns a mount and has none parked, so that parking it clashes with nothing.
      const guest = folk.find((one) => one.mounts.owned[0] && !parked.of(one).length)!;
      for (const one of [veteran, guest]) {
        one.park.inUse.set(HomeParkAdornEnum.GATE, 5203);
        const { id: mountId } = one.mounts.owned[0]!;
        // 65 minutes ago lies within the 90 that the label shows, so 25 minutes of protection are
        // left for both mounts.
        park(one, { mountId, parkId: veteran.id, spaceId: one === guest ? 2 : 1, minutesAgo: 65 });
      }
    },
  });
  await taps("parkingSpotBg1", "protectBuffBtn");
  expect(text("expTipsLabel")).toBe("90分钟");
  await taps("expTipsBg", "maskBg", "parkingSpotBg2", "battleBtn");
  expect(said()).toBe("停车保护中");
});

test("who has robbed twice stays weakened for as long as the last layer lasts", async () => {
  const { taps, skip } = await atThePark({
    player({ park: own, clock }) {
      // After 70 minutes one layer of 60 is gone and the other has run for 10, which leaves just
      // under 50.
      const beginTime = clock.date() - 70 * MINUTE;
      own.fatigue = { layers: 2, beginTime, lastRecovery: beginTime };
    },
  });
  // Of two layers of an hour each, the first has worn off.
  expect(text("buffTimeLabel")).toMatch(/^49:/);
  await taps("hideCardListBtn");
  // Goes past the end of the last layer. The countdown then asks the server, whose answer brings
  // the count to 0.
  await skip(51 * MINUTE);
  expect([shows("buffBtn"), model().homeParkInfo?.debuffLayer]).toEqual([false, 0]);
});

test("a call for help leads to its space", async () => {
  const { taps, said, player, wait, until } = await atThePark();
  await taps("parkingSpotBg2", "helpBtn", "sendBtn");
  // Waits for the call to be answered, which shows on the server as a first layer on the guest's
  // mount.
  await until(() => player.town.parked.at(player.id, 2)!.fatigue.layers, 25);

  const spot = player.town.parked.at(2, 1)!;
  // Posts a link in the world channel as somebody from the player's own server, then opens it from
  // the chat as a player would.
  const follow = async (params: ReadonlyMap<number, string>): Promise<void> => {
    const link = postLink(
      player.town.folk.find(({ role }) => role.serverId === player.role.serverId)!,
      ChatChannel.WORLD,
      ChatSupportType.HOME_PARK,
      params,
    );
    // The link must have reached the client before its message can be tapped.
    await until(() => models.ChatModel.ChatData.chatSupportInfoDic.has(link.id));
    if (!ProxyChat.IsOpened()) void ProxyChat.OpenAsync_ChannelId(ChatChannel.WORLD);
    await wait(2);
    let newest = 0;
    // Counts up to the last support message on the screen, since the one just posted is the
    // newest.
    while (shows(`ChatContentItem_support[${newest + 1}]`)) newest++;
    await taps(`ChatContentItem_support[${newest}]`);
  };
  const toastText = vi.spyOn(TipsManager, "toastText");
  // BigInt would read "0x10" as 16, yet such an id has to be refused with this text.
  await follow(linkTo(spot).set(ChatSupportKey.PARK_PLAYER, "0x10"));
  expect(toastText).toHaveBeenCalledWith(900005909);
  // The longest ids have nineteen digits.
  await follow(linkTo(spot).set(ChatSupportKey.PARK_PLAYER, "1712345678901234567"));
  // The long id did open a view. A plain number is exact only up to 2^53, which has sixteen
  // digits, so the id must not pass through one.
  await taps("HomeParkOtherRewardView/maskBg");
  // The mount stands on space 1 and the link names 10, so the toast tells of the lost space while
  // the car park is shown all the same.
  await follow(linkTo({ ...spot, spaceId: 10 }));
  expect([said(), shows("exitBtn"), shows("HomeParkCommonParkView")]).toEqual(["原车位已被他人抢夺", false, true]);

  // Runs once over an open car park screen and once with it closed, since a link has to work from
  // both.
  for (const isOpen of [true, false]) {
    if (!isOpen) ProxyHomePark.Close();
    await follow(linkTo(spot));
    expect(shows("helpBtn")).toBe(false);
    await taps("goBtn");
    await until("HomeParkCommonParkView");
    expect([text("HomeParkCommonParkView/nameLabel"), ProxyChat.IsOpened()]).toEqual(["齿轮集市", false]);
    // The chat has made way.
    await taps("backBtn");
  }
});

test("the choice of a mount ends when somebody else takes the space", async () => {
  const { player, taps, wait } = await atThePark({ player: withoutMounts });
  await taps("parkingSpotBg3");
  // Read before the guest arrives, to prove that the choice was open and has been closed by him.
  const isChoosing = [shows("HomeParkManageParkView")];
  const guest = player.town.folk.find((one) => one.mounts.owned[0] && !player.town.parked.of(one).length)!;
  const { id: mountId } = guest.mounts.owned[0]!;
  // Goes through town.change, and the screen is expected to follow without any tap.
  player.town.change(() => park(guest, { mountId, parkId: player.id, spaceId: 3 }));
  await wait(0.6);
  expect([...isChoosing, shows("HomeParkManageParkView")]).toEqual([true, false]);
});

test("a visitor learns which spaces have been taken when he is refused one, and when he comes back", async () => {
  const { player, taps, wait } = await atThePark({ player: withoutMounts, allow: [/1303/] });
  const { parked, folk, players } = player.town;
  await taps("searchToggle", "HomeParkSearchParkView/searchToggle", "refreshBtn");
  // Two free spaces are needed: one is taken during the visit, the other while the screen is
  // closed.
  const host = players.get(player.park.idleIds.find((id) => parked.freeSpaces(id).length > 1)!)!;
  const [first, second] = parked.freeSpaces(host.id);
  const takes = (spaceId: number): void => {
    const guest = folk.find((one) => one !== host && one.mounts.owned[0] && !parked.of(one).length)!;
    player.town.change(() => park(guest, { mountId: guest.mounts.owned[0]!.id, parkId: host.id, spaceId }));
  };
  await taps(`goBtn[${player.park.idleIds.indexOf(host.id)}]`);
  // Happens after the visitor has loaded the car park, so his next attempt meets a space that he
  // still sees as free.
  takes(first!);
  await taps(`parkingSpotBg${first}`, "startParkBtn");
  await wait(0.5);
  expect([shows("HomeParkManageParkView"), shows(`parkingSpotBg${first}/timeBg`)]).toEqual([false, true]);

  // `visited` outlives the screen, so opening it again shows the same host, whose spaces are then
  // loaded anew.
  ProxyHomePark.Close();
  takes(second!);
  await taps("Funtion5");
  await wait(0.5);
  expect(shows(`parkingSpotBg${second}/timeBg`)).toBe(true);
});

test("neither a new minute of income nor a guest who leaves keeps a touch away", async () => {
  const { player, stage, visitor, wait, taps, until } = await atThePark();
  // Taps the spot where the node is at this moment, without going through game.tap.
  const tapHastily = (name: string): Promise<void> => visitor.tapAt(middleOf(nodeNamed(name)!), true);
  await taps("listView/bgBtn[1]");
  // Stops two seconds before the minute turns, so that the change falls into the wait below.
  await until(() => text("timeLabel")?.endsWith(":58"), 61);
  // The delayed answer is still on its way when the tap comes; it has to get through nevertheless.
  stage.server.faults.next("34-17", { delay: 3000 });
  await wait(3);
  await tapHastily("goBtn");
  expect(shows("HomeParkSelfRewardView")).toBe(false);

  await wait(4);
  const guest = player.town.parked.at(player.id, 3)!;
  // The same check for a guest who leaves: the tap comes 0.2 seconds after, while this answer
  // takes three.
  stage.server.faults.next("34-1", { delay: 3000 });
  player.town.change(() => collect(player.town.players.get(guest.parkerId)!, guest.mountId));
  await wait(0.2);
  await tapHastily("hideCardListBtn");
  expect(shows("myCarListBg")).toBe(false);
});

test("the screen and the log follow what townsfolk do", async () => {
  const { taps, player, wait } = await atThePark();
  const { parked, players } = player.town;
  const guest = parked.at(player.id, 3)!;
  const [payer, before] = [players.get(guest.parkerId)!, owned(Id.BIRD_COIN)];
  // Collecting ends the parking, so the space empties, the log gets its dot and the owner receives
  // his share.
  player.town.change(() => collect(payer, guest.mountId));
  await wait(0.6);
  expect([shows("parkingSpotBg3/timeBg"), shows("logRedDot"), owned(Id.BIRD_COIN) > before]).toEqual([
    false,
    true,
    true,
  ]);

  const newcomer = player.town.folk.find((one) => one.mounts.owned[0] && !parked.of(one).length)!;
  const { id: mountId } = newcomer.mounts.owned[0]!;
  player.town.change(() => park(newcomer, { mountId, parkId: player.id, spaceId: 3 }));
  await wait(0.6);
  expect(shows("parkingSpotBg3/timeBg")).toBe(true);

  await taps("logToggle");
  const robber = player.town.folk.at(-1)!;
  // Performed as the robber directly on the server, one after the other against the same space, so
  // the player's screen learns of it only through the news.
  for (const step of [4, 5] as const)
    perform(robber, parkCommands[step], { parkPlayerId: BigInt(player.id), spaceId: 1 });
  await wait(0.6);
  // The dot stays out because the log is open while the entry arrives.
  expect([shows("logRedDot"), text("descLabel")]).toEqual([
    false,
    expect.stringMatching(/^掠夺了你的坐骑，拿走\d+鸟币。$/),
  ]);
  await taps("rewardBtn");
  expect(text("titleLabel")).toBe("奇遇奖励");
  await taps("sureButton", "goBtn");
  // Following the entry leads to the robber's car park, and arriving there closes the log tab.
  expect([model().viewedId, shows("HomeParkLogView")]).toEqual([BigInt(robber.id), false]);

  // Without his record the line has no name, and still leads there.
  vi.spyOn(model(), "getTargetPlayerInfoInLog").mockReturnValue(undefined);
  await taps("backBtn", "logToggle");
  expect(text("HomeParkLogView/nameLabel")).toBe("");
  await taps("goBtn");

  const heard = vi.fn();
  // The answer goes to the callback alone; asking about another car park must not change the one
  // that is viewed.
  model().homeParkGetSpaceInfoReq({ playerId: 0n, publicId: 2 }, heard);
  await wait(0.3);
  expect([heard.mock.lastCall?.[0].spaceMap.size, model().viewedId]).toEqual([parked.on(2).length, BigInt(robber.id)]);
});

test("the shop's goods keep their rules", async () => {
  const { taps, said, player, visitor } = await atThePark({
    player(veteran) {
      // Starts an upgrade of the box and one of a building, so that the speed-up has more than the
      // institute to shorten.
      veteran.box.segments = veteran.box.row.count;
      veteran.box.startUpgrade();
      startUpgrade(veteran, 2);
    },
  });
  const buy = async (row: number): Promise<void> => {
    await taps(`buyBtn[${row}]`);
    // Goods of which several may be bought ask how many.
    if (shows("sureButton")) await taps("sureButton");
    if (shows("RewardsView")) await taps("RewardsView/blockBg");
  };
  await taps("shopToggle");
  expect([text("limitLabel"), shows("limitLabel[4]"), shows("descTipsNode")]).toEqual(["每日限购：1/1", false, false]);
  await buy(0);
  // The second purchase exceeds the daily limit of one and is refused.
  await buy(0);
  expect([text("limitLabel"), shows("sellOutBg"), said()]).toEqual(["每日限购：0/1", true, "该商品已达购买上限"]);

  await taps("toggle2");
  const end = player.institute.endTime;
  await buy(0);
  expect(said()).toBe("所有升级进程加速成功");
  // One purchase shortens all three running upgrades by half an hour: the institute by its end
  // time, the others by the time credited to them.
  expect(
    [
      end - player.institute.endTime,
      models.EquipmentModel.equipBoxInfo?.speedTime,
      models.HomeFarmModel.homeFarmInfo?.buildUpgradeInfo?.skipTime,
    ].map(Number),
  ).toEqual([30 * MINUTE, 30 * MINUTE, 30 * MINUTE]);
  // The second purchase in a row comes while the effect of the first still lasts, and is refused.
  for (const [row, place] of [
    [1, models.MiningModel],
    [2, models.HomeFarmModel],
  ] as const) {
    await buy(row);
    await buy(row);
    expect([said(), place.getBuffRemainCount() > 0]).toEqual(["状态生效中,请稍后购买", true]);
  }
  await taps("exitBtn");
  for (const house of ["Funtion1", "Funtion4"]) {
    await taps(house);
    expect(shows("buffBg")).toBe(true);
    await visitor.closePopUps();
  }
});

test("the speed-up isn't sold while nothing runs", async () => {
  const { taps, said, skip } = await atThePark();
  // Long enough for the running upgrades to end, so nothing is left to speed up.
  await skip(11 * HOUR);
  await taps("shopToggle", "toggle2", "buyBtn");
  expect(said()).toBe("当前无升级进程，无法购买使用");
});

test("an adorn is bought, unlocked, used and taken off, and another is raised", async () => {
  const { taps, said, player } = await atThePark();
  const scenery = (): string | undefined => nodeNamed("contentSprite")?.getComponent(Sprite)?.spriteFrame?.name;
  // Kept from before the change, as the values to which the picture and the power are compared
  // later.
  const [lawn, power] = [scenery(), powerOf(player)];
  await taps("shopToggle", "toggle3", "buyBtn");
  await taps("sureButton", "RewardsView/blockBg", "adornToggle", "toggle2");
  // The new adorn can be unlocked, which lights the dot of its own kind and not that of kind 3.
  expect([shows("redDot1"), shows("redDot3"), text("HomeParkAdornView/nameLabel")]).toEqual([true, false, "落叶庭院"]);
  await taps("HomeParkAdornView/bgBtn");
  expect([text("upgradeBtnLabel"), text("currAttrLabel1"), shows("useBtn")]).toEqual(["解锁", "0%", false]);
  // The first tap unlocks, the second fails for lack of items and leaves its toast, and the third
  // puts the adorn up.
  await taps("upgradeBtn", "upgradeBtn", "useBtn");
  expect([said(), text("currAttrLabel1"), text("useBtnLabel"), shows("redDot1")]).toEqual([
    "物品数量不足",
    "0.5%",
    "取消使用",
    false,
  ]);
  expect([scenery() === lawn, model().getParkAddInfo().get(1), powerOf(player) > power]).toEqual([
    false,
    550 + 1000 + 50,
    true,
  ]);
  // Taking the adorn off brings the default scene back; trying the same on the default is refused.
  await taps("useBtn", "closeBtn", "HomeParkAdornView/bgBtn", "useBtn");
  expect([scenery(), said()]).toEqual([lawn, "默认装扮无法取消"]);

  await taps("closeBtn", "toggle1", "HomeParkAdornView/bgBtn", "upgradeBtn");
  // With the star raised to 3 nothing else can be afforded, so the dot on the tab goes out.
  expect([text("currAttrLabel1"), model().getAdornLevel(5202), shows("adornRedDot")]).toEqual(["1.5%", 3, false]);
});
