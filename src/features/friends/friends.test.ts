/*
 * Plays the friends feature through the real screens against the sandbox server. Taps and typing
 * stand for the player, while Ben, a bare client without screens, or the town's own folk act as
 * the other side. The checks compare three places: what the screen shows, what the server's player
 * holds, and what the other client has heard. The waits between steps let answers and pushes reach
 * the screen.
 */
import { expect, test, vi } from "vitest";
import { befriend, COINS_A_GIFT, FriendError } from "../../../sandbox/features/friends/server.ts";
import { ErrorCode, perform } from "../../../sandbox/server/index.ts";
import { BareClient } from "../../../sandbox/testkit/BareClient.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed, shownIn } from "../../../sandbox/tour/screen.ts";
import { ChatType } from "../../config/openEnums.ts";
import { middleOf } from "../../engine/testing.ts";
import { GeneralItemId, Label, models, RedDef, TipsManager, VirtualList } from "../../game/kit.ts";
import { chatCommands } from "../../net/commands/chat.ts";
import * as commands from "../../net/commands/friends.ts";

/**
 * Opens the friends window for a player with no ties and lets Ben apply to her. The application
 * comes with the window already open, so it has to arrive as a push.
 */
async function annAndBen() {
  const game = await wholeGame({
    player: ({ friends, talks }) => {
      // With chats and lists empty, the counts start from nothing, and a bare node name finds
      // Ben's row in the lists of friends and applicants.
      talks.byPartner.clear();
      for (const list of [friends.bonds, friends.applicants, friends.blackList, friends.givenToday]) list.clear();
    },
  });
  const ben = new BareClient(game.stage.server, "ben");
  const ann = { value: BigInt(game.player.id) };
  const taps = async (...names: string[]) => {
    // The taps go one after another, since a later name may exist only on the screen that an
    // earlier one opened.
    for (const name of names) {
      await game.tap(name);
      await game.wait(0.6);
    }
  };
  await taps("featureBtn", "FriendBtn");
  ben.ask(commands.Friend_AddApply_SubCMD, ann);
  await game.wait(0.3);
  return { ...game, ben, ann, taps, benId: BigInt(ben.player.id) };
}

test("an application is refused, made again and accepted; coins go both ways once a day", async () => {
  const { ben, ann, taps, wait, player } = await annAndBen();
  expect(dotCount(RedDef.Red_Friend_Apply)).toBe(1);
  await taps("ToggleApply", "BtnRefuse");
  // Boolean makes a missing agree count as a refusal, just like false.
  expect(ben.heard(commands.Friend_FriendApplyResultPush_SubCMD).map(({ agree }) => Boolean(agree))).toEqual([false]);
  expect([dotCount(RedDef.Red_Friend_Apply), shows("BtnAgree")]).toEqual([0, false]);

  ben.ask(commands.Friend_AddApply_SubCMD, ann);
  await wait(0.3);
  await taps("BtnAgree", "ToggleList", "BtnSendCoin");
  // The gift raises the favour to 1 and takes the send button away. Ben has given nothing yet, so
  // the grey coin button stands in its place.
  expect([text("UserOnlineState"), text("UserFavor"), shows("BtnSendCoin")]).toEqual(["在线", "1", false]);

  ben.ask(commands.Friend_GiveCoin_SubCMD, ann);
  // The second gift of the day is turned down, so one gift is all there is to collect below.
  expect(ben.ask(commands.Friend_GiveCoin_SubCMD, ann)).toBe(FriendError.givenToday);
  await wait(0.3);
  expect(dotCount(RedDef.Red_Friend_Coin)).toBe(1);
  const coins = player.backpack.count(GeneralItemId.COIN);
  await taps("BtnOneKey");
  // The backpack counts in bigints while COINS_A_GIFT is a number, hence the conversion.
  expect([Number(player.backpack.count(GeneralItemId.COIN) - coins), dotCount(RedDef.Red_Friend_Coin)]).toEqual([
    COINS_A_GIFT,
    0,
  ]);
});

test("in the open list a friend's coins can be taken as soon as they come, and no gift moves a row", async () => {
  const { tap, drag, wait, visitor, player } = await wholeGame({
    player: (me) => {
      for (const list of [me.friends.bonds, me.friends.givenToday]) list.clear();
      const neighbours = me.town.folk.filter(({ role }) => role.serverId === me.role.serverId);
      // Up to fourteen friends make the list long enough to scroll, which the comparison of places
      // needs.
      for (const friend of neighbours.slice(0, 14)) befriend(me, friend);
    },
  });
  for (const name of ["featureBtn", "FriendBtn"]) await tap(name);
  await drag("FriendView/ListView", 0, 300);
  await wait(1);
  const list = nodeNamed("FriendView/ListView")!.getComponent(VirtualList)!;
  // Looks inside the eighth row alone, because the other rows have parts of the same names.
  const part = (name: string) => shownIn(list.itemAt(7)!).find((node) => node.name.endsWith(`@${name}`));
  // Scroll offset and name together: a list that jumped or was sorted anew would change one of
  // them.
  const place = () => [list.scrollOffset.y, part("UserName")?.getComponent(Label)?.string];
  const before = place();
  // The rows follow the server's order, so index 7 there is the friend in the row at index 7.
  const giver = player.town.players.get(player.friends.ids()[7]!)!;
  player.town.change(() => perform(giver, commands.Friend_GiveCoin_SubCMD, { value: BigInt(player.id) }));
  await wait(0.3);
  const coins = player.backpack.count(GeneralItemId.COIN);
  await visitor.tapAt(middleOf(part("BtnCoin")!));
  // The rewards view has to go before the row beneath can be tapped again.
  await tap("RewardsView");
  await wait(0.3);
  // The part is looked up again, since taking the coins has swapped the row's buttons.
  await visitor.tapAt(middleOf(part("BtnSendCoin")!));
  await wait(0.6);
  expect(place()).toEqual(before);
  // Guards the check before it: had the drag done nothing, the place would have stayed the same
  // anyway.
  expect(list.scrollOffset.y).toBeGreaterThan(100);
  expect([player.backpack.count(GeneralItemId.COIN) - coins, ...player.friends.givenToday]).toEqual([
    BigInt(COINS_A_GIFT),
    giver.id,
  ]);
});

test("the card black-lists a friend on both sides, and undoes that", async () => {
  const { ben, ann, benId, taps } = await annAndBen();
  // Leaves one unread message, whose dot is followed through the test.
  ben.ask(chatCommands[13], { playerId: ann.value, type: ChatType.TEXT, content: "Hello!" });
  const unread = () => dotCount(RedDef.Red_Chat_Channel_Chatone);
  await taps("ToggleApply");
  const dots = [unread()];
  await taps("BtnAgree", "ToggleList", "avatarFrameNode");
  dots.push(unread());
  // The card writes the id in hexadecimal, so 255 would read ff.
  expect(text("uidLabel")).toBe(`UID：${benId.toString(16)}`);
  await taps("blackBtn", "sureButton");
  // Unread before the friendship and just after it, then gone with the black-listing: 1, 1, 0.
  expect([...dots, unread()]).toEqual([1, 1, 0]);
  // Ben is told that the friendship ended, with the player's id as the value.
  expect(ben.heard(commands.Friend_FriendRemovePush_SubCMD)).toEqual([ann]);
  expect(models.FriendModel.marksOf(benId)).toMatchObject({ isFriend: false, isBlack: true });
  expect(ben.ask(commands.Friend_AddApply_SubCMD, ann)).toBe(ErrorCode.blocked);

  await taps("ToggleBlackList", "avatarFrameNode");
  expect(shows("addFriendBtn")).toBe(false);
  // The same button now lifts the ban, this time without a sureButton to confirm.
  await taps("blackBtn");
  expect([shows("blackBtn"), text("TipLabel")]).toEqual([false, "黑名单为空~~~"]);
});

test("a townsman agrees after some seconds, and an absent friend shows how long he has been away", async () => {
  const { tap, wait, player } = await wholeGame();
  const before = player.friends.ids().length;
  const [first] = player.friends.ids();
  // Three and a half hours back, 12,600,000 milliseconds, so the text should begin with a 3 and
  // not round up to 4.
  player.town.players.get(first!)!.role.logoutTime = player.clock.date() - 3.5 * 3_600_000;
  const stranger = player.town.folk.find(({ role }) => role.serverId === player.role.serverId)!;
  // Goes straight to the model with no window open; the marks must come right without a screen.
  models.FriendModel.onAddApplyReq(BigInt(stranger.id));
  await wait(9);
  expect(models.FriendModel.marksOf(BigInt(stranger.id))).toMatchObject({ isFriend: true, isApplying: false });
  expect(player.friends.ids()).toHaveLength(before + 1);
  await tap("featureBtn");
  await tap("FriendBtn");
  await wait(0.6);
  // The non-digit after the 3 rules out numbers such as 30.
  expect(text("UserOnlineState")).toMatch(/^3\D/);
  // Hurrying on before the first list has come.
  await tap("ToggleApply");
  await tap("ToggleBlackList");
  await wait(0.6);
  expect(shows("BtnRemoveBlack")).toBe(true);
});

test("a stranger is found by name, refuses, agrees, and is removed from his card", async () => {
  const { ben, ann, benId, taps, wait, visitor } = await annAndBen();
  // The spy records the calls and still lets the toasts through.
  const toast = vi.spyOn(TipsManager, "toast");
  const search = async (name: string) => {
    await visitor.type("SearchInput", name);
    await taps("BtnSearch");
  };
  // Ben's own application is refused first, or his row would read as an applicant's instead of
  // offering to add him.
  await taps("ToggleApply", "BtnRefuse", "ToggleAdd");
  const recommended = text("UserName");
  await search("nobody's name");
  // A search without a result only raises a toast; the recommended players stay on screen.
  expect([toast.mock.lastCall, text("UserName")]).toEqual([["没有搜索到相关玩家"], recommended]);
  // The refusal comes first, so the second round shows that a refused player can be applied to
  // again.
  for (const agree of [false, true]) {
    // The spaces around the name must not keep it from being found.
    await search(` ${ben.player.role.name} `);
    expect([text("UserName"), text("BtnAddState")]).toEqual([ben.player.role.name, "加好友"]);
    await taps("BtnAdd");
    // One push is expected in each round, so the application of the first round must not turn up
    // again in the second.
    expect(ben.heard(commands.Friend_FriendApplyPush_SubCMD)).toEqual([ann]);
    ben.ask(commands.Friend_HandleApply_SubCMD, { playerId: ann.value, agree });
    await wait(0.3);
    // The label changes in the open list without another search.
    expect(text("BtnAddState")).toBe(agree ? "已是好友" : "加好友");
  }
  await taps("BtnClear");
  // Clearing the search brings the recommended players back, while the friendship made during it
  // stays.
  expect([text("UserName"), models.FriendModel.friendIds]).toEqual([recommended, [benId]]);

  // On a friend's card addFriendBtn removes him, after a confirmation.
  await taps("ToggleList", "avatarFrameNode", "addFriendBtn", "sureButton");
  // The friendship is gone on both sides: the player's list shows its empty text and Ben's ids are
  // empty.
  expect([text("TipLabel"), ben.player.friends.ids()]).toEqual(["暂未添加好友~~~", []]);
});
