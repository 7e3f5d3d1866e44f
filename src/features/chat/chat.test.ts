/*
 * Plays the whole game against a sandbox server and checks the chat from several sides: what the
 * screen shows, what ChatData holds and what the server has stored. Each test starts a game of its
 * own, acts through taps, model calls or lines posted on the server's side, and waits before it
 * looks. `faults.next` delays one answer to open a gap in which something else can happen, and
 * `cutOff` runs its callback while the connection is down. In `menuItem[n]`, 1 is the world, 2 the
 * friends, 3 the family and 4 the news.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { broadcast, post, systemText, whisper } from "../../../sandbox/features/chat/channels.ts";
import { withdrawLinks } from "../../../sandbox/features/chat/links.ts";
import { RACE_NEWS } from "../../../sandbox/features/chat/rows.ts";
import { FLOOD } from "../../../sandbox/features/chat/server.ts";
import { askForHelp } from "../../../sandbox/features/family/server/help.ts";
import { BareClient } from "../../../sandbox/testkit/BareClient.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { nodeNamed, shownIn } from "../../../sandbox/tour/screen.ts";
import { AssistSysEnum, ChatChannel, ChatSupportKey, ChatSupportType, ChatType } from "../../config/openEnums.ts";
import { middleOf } from "../../engine/testing.ts";
import { FixedWidths, useMeasurer } from "../../engine/text/measurer.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import {
  FunctionManager,
  FunctionOpenEnum,
  Label,
  models,
  RedDef,
  RichText,
  VirtualList,
  vemo,
} from "../../game/kit.ts";
import { chatCommands } from "../../net/commands/chat.ts";
import "../marquee/index.ts";
import { ProxyMarquee } from "../marquee/MarqueeWindow.ts";
import { ProxyChat } from "./ChatWindow.ts";

const { WORLD, NEWS } = ChatChannel;

test("a full channel of mixed heights ends at the newest, without overlap, also after one more", async () => {
  const { tap, wait, player } = await wholeGame({
    player: (me) => {
      for (let index = 0; index < 100; index++)
        post(me, WORLD, ChatType.TEXT, `${index} ${"wide".repeat((index * 7) % 40)}`);
    },
  });
  await tap("chatBtn");
  await tap("menuItem[1]");
  // The first round looks at the list as opened, the second after "last" has been posted at the
  // end of the first.
  for (const newest of ["99 ", "last"]) {
    await wait(0.5);
    const list = nodeNamed("contentGroup")!.getComponent(VirtualList)!;
    const rows = [97, 98, 99].map((index) => list.itemAt(index)!);
    const boxes = rows.map((row) => row.transform!.worldBounds);
    // The count stays at 100 after one more message, so the oldest has made room. No row exists at
    // index 0, which shows that only the visible part is drawn, and the offset equals its maximum,
    // the very end.
    expect([list.numItems, list.itemAt(0), list.scrollOffset.y]).toEqual([100, undefined, list.maxScrollOffset.y]);
    expect(rows[2]!.getComponentsInChildren(Label).some(({ string }) => string.startsWith(newest))).toBe(true);
    for (const above of [0, 1]) {
      // World y grows upwards and a box's y is its lower edge, so the lower row's top is its y
      // plus its height. What remains up to the row above must be the list's spacing.
      expect(boxes[above]!.y - boxes[above + 1]!.y - boxes[above + 1]!.height).toBeCloseTo(list.spacingY);
    }
    post(player, WORLD, ChatType.TEXT, "last");
  }
  // The news can't be written to, so the tip stands in place of the input.
  await tap("menuItem[4]");
  expect([shows("inputNode"), shows("bottomTips")]).toEqual([false, true]);
});

test("a bubble grows and wraps when the right face arrives for its text", async () => {
  const { tap, wait } = await wholeGame({ player: (me) => post(me, WORLD, ChatType.TEXT, "short and sweet") });
  await tap("chatBtn");
  await tap("menuItem[1]");
  const size = () => {
    const { width, height } = nodeNamed("ChatContentItem_talkRight")!.transform!;
    return [Math.round(width), Math.round(height)];
  };
  // The size with the first measurer; the one below makes the same text three times as wide.
  expect(size()).toEqual([246, 55]);
  const wide = new FixedWidths();
  wide.version = 1;
  wide.measure = (text) => 3 * FixedWidths.prototype.measure(text);
  useMeasurer(wide);
  // The measurer is shared beyond this test, so it is put back even if an expectation fails.
  onTestFinished(() => useMeasurer(new FixedWidths()));
  await wait(0.2);
  // The width grows from 246 to 395, far less than threefold, because the text wraps; the height
  // goes from 55 to 83 instead.
  expect(size()).toEqual([395, 83]);
});

test("a conversation opens over a slow line, and reading puts out the dot", async () => {
  const { wait, tap, until, player, stage } = await wholeGame();
  await until("chat_redDot");
  const friend = player.town.players.get(player.friends.ids()[0]!)!;
  // The answer is held back for 1.5 seconds, while the partner's name and the input must already
  // be there. The wait of 2 seconds further down outlasts it.
  stage.server.faults.next("35-15", { delay: 1500 });
  ProxyChat.OpenPrivate({ id: BigInt(friend.id), userName: friend.role.name });
  await until("targetName");
  expect([text("targetName"), shows("inputNode")]).toEqual([friend.role.name, true]);
  await wait(2);
  // Counts unread lines on both sides, the client's new notices and the server's lines not marked
  // as read. Looking at one alone would miss a mark that never reached the other.
  const unread = () => [
    models.ChatModel.ChatData.ChatFriendNewNoticeDic.size,
    player.talks.byPartner.get(friend.id)!.filter(({ read }) => !read).length,
  ];
  expect(unread()).toEqual([0, 0]);
  // The gate refuses the second one's mark at first.
  for (const line of ["Are you there?", "I can see you."]) {
    // The second line comes 0.1 seconds after the first, soon enough for its mark to be refused;
    // the half second that follows leaves time for it to go through after all.
    whisper(friend, player, ChatType.TEXT, line);
    await wait(0.1);
  }
  await wait(0.5);
  expect(unread()).toEqual([0, 0]);
  // Going back leaves the conversation, so the input goes, and no dot may remain for the lines
  // read in it.
  await tap("backBtn");
  expect([shows("inputNode"), shows("ChatView/redDot")]).toEqual([false, false]);
  await tap("friendSwitchBtn");
  expect(text("Name")).toBe(friend.role.name);
});

// With the earlier talks cleared, the two strangers are the only partners who can appear in the
// recent list, so positions 0 and 1 are known.
test("words with a stranger light the dot and stand under the recent ones at once, whoever begins", async () => {
  const { tap, wait, player } = await wholeGame({ player: ({ talks }) => talks.byPartner.clear() });
  const [first, second] = player.town.folk.filter(({ id }) => !player.friends.has(id));
  for (const step of ["chatBtn", "menuItem[2]"]) await tap(step);
  player.town.change(() => whisper(first!, player, ChatType.TEXT, "Lost your snail?"));
  await wait(0.5);
  // Read before the tap, since the tap opens the very list the last dot points to.
  const dots = [shows("MainView/chat_redDot"), shows("ChatView/redDot"), shows("friendSwitchBtn_redDot")];
  await tap("friendSwitchBtn");
  const listed = () => [text("Name"), text("content")];
  expect([dots, listed()]).toEqual([Array(3).fill(true), [first!.role.name, "Lost your snail?"]]);
  // The player's answer replaces the preview of the first talk but not its name: the list shows
  // the partner, whoever spoke last.
  player.town.change(() => whisper(player, first!, ChatType.TEXT, "Not mine."));
  // Here the player begins, through the model rather than on the server. The new talk is expected
  // second, below the first stranger.
  models.ChatModel.C2SMessage("Yours?", ChatChannel.FRIEND, ChatType.TEXT, BigInt(second!.id));
  await wait(0.5);
  expect([...listed(), text("Name[1]"), text("content[1]")]).toEqual([
    first!.role.name,
    "Not mine.",
    second!.role.name,
    "Yours?",
  ]);
});

test("a stranger's first words leave an open conversation where the player reads it; after a break it follows", async () => {
  const { drag, wait, until, player, cutOff } = await wholeGame();
  const friend = player.town.players.get(player.friends.ids()[0]!)!;
  // Neither a friend nor someone with an earlier talk, so his whisper has to add a new partner.
  const stranger = player.town.folk.find(({ id }) => !player.friends.has(id) && !player.talks.byPartner.has(id))!;
  player.town.change(() => {
    // Thirty lines make the conversation longer than its view; otherwise there would be nothing to
    // drag through.
    for (let line = 0; line < 30; line++) whisper(friend, player, ChatType.TEXT, `Line ${line}`);
  });
  ProxyChat.OpenPrivate({ id: BigInt(friend.id), userName: friend.role.name });
  await until("targetName");
  await wait(1);
  const list = nodeNamed("friendContentListView")!.getComponent(VirtualList)!;
  await drag("friendContentListView", 0, -400);
  await wait(1);
  const { y } = list.scrollOffset;
  // Makes sure that the drag has really left the end by more than 100, or the unchanged offset
  // below would prove nothing.
  expect(y).toBeLessThan(list.maxScrollOffset.y - 100);
  player.town.change(() => whisper(stranger, player, ChatType.TEXT, "Lost your snail?"));
  await wait(1);
  // The stranger has to be known by now, which shows that his line was handled, while the offset
  // is still exactly the one from before.
  expect([models.ChatModel.ChatData.FriendPlayerDic.has(BigInt(stranger.id)), list.scrollOffset.y]).toEqual([true, y]);
  const { numItems } = list;
  // The player's line is stored while the connection is down. Afterwards the open list has one
  // more item and stands at its end, although it had been scrolled away.
  await cutOff(() => whisper(player, friend, ChatType.TEXT, "I'm still here."));
  expect([list.numItems - numItems, list.scrollOffset.y]).toEqual([1, list.maxScrollOffset.y]);
});

test("a stranger's first words leave the other talks whole and read, also those of which the server keeps less", async () => {
  const { wait, player } = await wholeGame();
  const [friendId = 0] = player.friends.ids();
  const stranger = player.town.folk.find(({ id }) => !player.friends.has(id) && !player.talks.byPartner.has(id))!;
  const { ChatData } = models.ChatModel;
  const lines = () => ChatData.ChatFriendDic.get(BigInt(friendId))!.elements.map(({ chatResult }) => chatResult);
  const before = lines();
  // The talk is marked as read first, so that only the stranger can be left among the unread
  // partners.
  models.ChatModel.C2SReadFriendRecord(BigInt(friendId));
  // Takes as many lines from the server as the client knows, less two: with 10 known, the oldest 8
  // go. The client must still hold all of its lines after the stranger's whisper.
  player.talks.byPartner.get(friendId)!.splice(0, before.length - 2);
  player.town.change(() => whisper(stranger, player, ChatType.TEXT, "Lost your snail?"));
  await wait(1);
  expect([lines(), ChatData.unreadPartners]).toEqual([before, [BigInt(stranger.id)]]);
});

// Round one leaves the sent "Hello" in the input, so the answer clears it. Round two has other
// words there when the answer comes, and these must stay.
test("a late answer takes only the sent text from the input", async () => {
  const { tap, wait, stage } = await wholeGame();
  await tap("chatBtn");
  await tap("menuItem[1]");
  const input = nodeNamed("inputNode")!.getComponent(EditBox)!;
  for (const [typedMeanwhile, left] of [
    ["Hello", ""],
    ["Who's there?", "Who's there?"],
  ] as const) {
    // Half a second of delay leaves time to type before the answer, and the wait of one second
    // outlasts it.
    stage.server.faults.next("35-12", { delay: 500 });
    input.type("Hello");
    await tap("sendBtn");
    input.type(typedMeanwhile);
    await wait(1);
    expect(input.string).toBe(left);
  }
});

test("what is said before a history comes stands once, in its place", async () => {
  const { wait, player, stage } = await wholeGame();
  const { ChatData } = models.ChatModel;
  const friend = player.town.players.get(player.friends.ids()[0]!)!;
  // The contents of the world channel and of the talk with the friend, in order, so that a
  // doubled, lost or misplaced line shows up.
  const told = () => [
    ChatData.GetNotifyList_ChannelId(WORLD)!.elements.map(({ result }) => result!.content),
    ChatData.ChatFriendDic.get(BigInt(friend.id))!.elements.map(({ chatResult }) => chatResult!.content),
  ];
  const before = told();
  for (const sub of ["35-2", "35-3"]) stage.server.faults.next(sub, { delay: 500 });
  for (const channel of [WORLD, ChatChannel.FRIEND]) models.ChatModel.InfoReqType(channel);
  // After 0.2 seconds both histories are still on their way, as they are held for 0.5. The new
  // lines therefore arrive before them.
  await wait(0.2);
  post(friend, WORLD, ChatType.TEXT, "Morning!");
  whisper(friend, player, ChatType.TEXT, "Morning!");
  await wait(1);
  // Both lists end with one "Morning!" after the old lines: it is neither wiped out by the history
  // nor added a second time.
  expect(told()).toEqual(before.map((lines) => [...lines, "Morning!"]));
});

test("chat, mail and friends that open in play have their past and their dots at once", async () => {
  const { wait } = await wholeGame();
  const { ChatData } = models.ChatModel;
  // Two dot counts for mail and friend requests, then whether the world's messages and the
  // friends' talks are present.
  const look = () => [
    ...[RedDef.Red_Mail_New, RedDef.Red_Friend_Apply].map(dotCount),
    ...[ChatData.ChatNotifyDic.has(WORLD), ChatData.ChatFriendDic.size > 0],
  ];
  const { MAIL_SYS, FRIEND, CHAT_WORLD, CHAT_FRIEND } = FunctionOpenEnum;
  // Forgetting the chat and forbidding the four functions brings back the state before they
  // opened, which the first expectation confirms. CheckChange then opens them as if during play.
  ChatData.forget();
  for (const id of [MAIL_SYS, FRIEND, CHAT_WORLD, CHAT_FRIEND]) FunctionManager.instance.SetForBid(id);
  expect(look()).toEqual([0, 0, false, false]);
  FunctionManager.instance.CheckChange();
  await wait(0.5);
  expect(look()).toEqual([1, 1, true, true]);
});

test("a channel that opens in play keeps no touch away, however slow its past comes", async () => {
  const { wait, visitor, stage } = await wholeGame();
  const gate = FunctionManager.instance;
  // The answer takes 3 seconds, but the tap comes after half a second and is judged another half
  // second later, so the history can't have arrived by then.
  stage.server.faults.next("35-2", { delay: 3000 });
  gate.SetForBid(FunctionOpenEnum.CHAT_WORLD);
  gate.CheckChange();
  await wait(0.5);
  await visitor.tapAt(middleOf(nodeNamed("menuBtnItemRole")!), true);
  await wait(0.5);
  expect(shows("RoleView")).toBe(true);
});

test("what is said while the connection breaks is heard when that is back", async () => {
  const { player, cutOff } = await wholeGame();
  const { ChatData } = models.ChatModel;
  const friend = player.town.players.get(player.friends.ids()[0]!)!;
  // Both lines are spoken while the connection is down, so the client can only learn of them once
  // it is back. Each must then be the last of its list.
  await cutOff(() => {
    post(friend, WORLD, ChatType.TEXT, "Anybody there?");
    whisper(friend, player, ChatType.TEXT, "Are you there?");
  });
  expect([
    ChatData.GetLastNotify_ChannelId(WORLD)?.result?.content,
    ChatData.ChatFriendDic.get(BigInt(friend.id))?.elements.at(-1)?.chatResult?.content,
  ]).toEqual(["Anybody there?", "Are you there?"]);
});

test("whoever is blocked isn't heard any more, nor is what he has said before once the history comes", async () => {
  const { player, wait, cutOff } = await wholeGame();
  const [friendId = 0] = player.friends.ids();
  const friend = player.town.players.get(friendId)!;
  // Picks the friend's lines out of the world channel by sender, so that what others say there
  // doesn't matter.
  const heard = () =>
    models.ChatModel.ChatData.GetNotifyList_ChannelId(WORLD)!
      .elements.filter(({ result }) => result?.sender?.id === BigInt(friendId))
      .map(({ result }) => result?.content);
  const say = async (content: string) => {
    player.town.change(() => post(friend, WORLD, ChatType.TEXT, content));
    await wait(0.5);
  };
  await say("Hello!");
  models.FriendModel.addBlackReq(BigInt(friendId));
  await wait(0.5);
  await say("Hello?");
  // Blocking stops the later "Hello?" but leaves "Hello!", which had been heard before, in the
  // list.
  expect(heard()).toEqual(["Hello!"]);
  // Nothing happens during this break; it serves to have the history fetched anew, and that comes
  // without the blocked sender.
  await cutOff(() => {});
  expect(heard()).toEqual([]);
});

test("a help link is posted, looked up and withdrawn; its phrase alone sends nothing", async () => {
  const { tap, wait, player } = await wholeGame();
  const chat = models.ChatModel;
  // Only prepares the link: its phrase waits in `chat.content` until the send button posts it.
  chat.SendSupportLink(WORLD, ChatSupportType.HOME_FARM, new Map([[ChatSupportKey.FARM_LAND, "3"]]));
  await wait(0.5);
  const phrase = chat.content;
  await tap("sendBtn");
  await wait(1);
  const last = chat.ChatData.GetLastNotify_ChannelId(WORLD);
  // The message carries JSON with the link's id. The details, such as land "3", are kept under
  // that id in chatSupportInfoDic.
  const { id } = JSON.parse(last!.result!.content!);
  expect(chat.ChatData.chatSupportInfoDic.get(id)?.paramMap?.get(ChatSupportKey.FARM_LAND)).toBe("3");
  expect(nodeNamed("inputNode")?.getComponent(EditBox)?.string).toBe("");
  // The link is spent by now, so a line with its phrase must not be sent, as a link or as plain
  // text. The last notice below is therefore still the one from before.
  chat.C2SMessage(`so ${phrase}`, WORLD);
  withdrawLinks(player.town, () => true);
  await wait(0.5);
  // One look covers both: no new message has come, and the withdrawn link is gone from the
  // client's details.
  expect([chat.ChatData.GetLastNotify_ChannelId(WORLD), chat.ChatData.chatSupportInfoDic.size]).toEqual([last, 0]);
});

test("a friend who was called for help is listed with the card's title", async () => {
  const { tap, wait, player } = await wholeGame();
  const [friendId = 0] = player.friends.ids();
  // To a friend the link goes out at once; unlike in a channel, no tap on the send button follows.
  models.ChatModel.SendSupportLink(ChatChannel.FRIEND, ChatSupportType.HOME_FARM, null, BigInt(friendId));
  await wait(0.5);
  for (const step of ["chatBtn", "menuItem[2]", "friendSwitchBtn"]) await tap(step);
  expect(text("listView_friend/content")).toBe("农场求助");
});

test("the server takes only plain lines, from who sent them, and bans a flood", async () => {
  const { stage } = await wholeGame();
  const ann = new BareClient(stage.server, "ann");
  // Claims to be player 1 in each request. The senders heard at the end must be ann's own id, so
  // the claim counts for nothing.
  const say = (content: string, type = ChatType.TEXT) => ann.ask(chatCommands[12], { playerId: 1n, type, content });
  // A line break, 201 characters, a type that players may not post themselves, and an emoji that
  // isn't accepted. Each refusal comes back as a number instead of an object.
  const refused = [say("a\nb"), say("x".repeat(201)), say("{}", ChatType.RED_PACKET), say("#99", ChatType.EMOJI)];
  expect(refused.map((answer) => typeof answer)).toEqual(Array(4).fill("number"));
  for (let count = 0; count < FLOOD.messages; count++) say("hi");
  // The ban meets the first line beyond FLOOD.messages, so the four refused ones haven't counted
  // towards the flood. The answer names its end by the player's clock.
  expect(say("hi")).toEqual({ chatBanEndTime: BigInt(ann.player.clock.date() + FLOOD.ban) });
  const senders = ann.heard(chatCommands[50]).map(({ result }) => result?.sender?.id);
  // Exactly the accepted lines were passed on: neither the refused ones nor the one that brought
  // the ban.
  expect(senders).toEqual(Array(FLOOD.messages).fill(BigInt(ann.player.id)));
});

test("the news show a coloured broadcast without its tags, and a player's words as he typed them", async () => {
  const { tap, player } = await wholeGame();
  // The same tags are sent twice, once in a broadcast and once in a player's words. Only the
  // broadcast may lose them.
  player.town.change(() => broadcast(player.town, "[ff0000]Rain[ff0000] at five"));
  post(player.town.folk[0]!, WORLD, ChatType.TEXT, "[ff0000]Rain[ff0000]?");
  await tap("chatBtn");
  for (const [tab, words] of [
    [4, "Rain at five"],
    [1, "[ff0000]Rain[ff0000]?"],
  ] as const) {
    await tap(`menuItem[${tab}]`);
    const list = nodeNamed("contentGroup")!.getComponent(VirtualList)!;
    const newest = list.itemAt(list.numItems - 1)!;
    expect(newest.getComponentsInChildren(Label).map(({ string }) => string)).toContain(words);
  }
});

test("broadcasts run as A, C, B, stand in the news, and survive a closed strip", async () => {
  const { until, wait, player } = await wholeGame();
  // A set keeps the order of first appearance and ignores repeats, so frequent looks still give
  // each text once and in sequence.
  const run = new Set<string>();
  const look = (): void => {
    for (const name of ["marqueeText1", "marqueeText2"]) run.add(nodeNamed(name)?.getComponent(RichText)?.string ?? "");
  };
  for (const line of "ABC") broadcast(player.town, line);
  await until(() => ProxyMarquee.IsOpened());
  // Looks at the strip on each poll and then returns only the second element, whether it has
  // closed.
  await until(() => [look(), !ProxyMarquee.IsOpened()][1], 20);
  // The empty string stands for a text node that is missing or blank, so it is dropped. The strip
  // runs C before B, while the news below keeps the order of sending.
  expect([...run].filter(Boolean)).toEqual(["<b>A</b>", "<b>C</b>", "<b>B</b>"]);
  const news = models.ChatModel.ChatData.GetNotifyList_ChannelId(NEWS)!.elements.slice(-3);
  expect(news.map(({ result }) => result?.content)).toEqual(["A", "B", "C"]);

  broadcast(player.town, "cut short");
  await wait(0.5);
  // Closed in the middle of a broadcast, the strip must still open for the next one.
  ProxyMarquee.Close();
  broadcast(player.town, systemText(RACE_NEWS, { PLAYER_NAME: ["[f]<b>[f]"], RANK: [1] }), "[f00]!![f00]");
  await wait(0.5);
  look();
  // The prefix between the colour tags turns into coloured text, while the player's name stays as
  // it is: its brackets remain and its `<b>` is escaped, so a name can't format the strip.
  expect([...run].at(-1)).toBe("<b><color=#f00>!!</color>蜗牛竞速赛：[f]&lt;b&gt;[f] 暂列第 1 名</b>");
});

test("a broadcast whose strip is lost on the line holds up no later one", async () => {
  const { wait, player } = await wholeGame();
  // Only the first load fails, by passing an error to the callback in the last argument; later
  // loads run as usual.
  const load = vi.spyOn(vemo.res, "load").mockImplementationOnce((...request: unknown[]) => {
    (request.at(-1) as (error: Error) => void)(new Error("The line is down"));
  });
  const hasCome = [];
  for (const line of ["lost", "heard"]) {
    broadcast(player.town, line);
    await wait(0.5);
    hasCome.push(ProxyMarquee.IsOpened());
  }
  // The first part makes sure that it was the strip's prefab that failed, not some other load. The
  // strip then stays away for "lost" and opens for "heard".
  expect([load.mock.calls[0]![1], hasCome]).toEqual(["uiprefab/MarqueeView", [false, true]]);
});

test("a member's call for help is answered from its card, once", async () => {
  const { tap, until, wait, visitor, player } = await wholeGame();
  const { town } = player;
  const member = town.folk.find(({ kin }) => kin.familyId === player.kin.familyId)!;
  const id = town.change(() => {
    // Older calls are removed, so the new one is the family's only call for help.
    town.familyHelp.byId.clear();
    return askForHelp(member, AssistSysEnum.BOX_LEVEL);
  });
  for (const step of ["chatBtn", "menuItem[3]"]) await tap(step);
  await wait(0.5);
  const list = nodeNamed("contentGroup")!.getComponent(VirtualList)!;
  const row = list.itemAt(list.numItems - 1)!;
  // Of the nodes shown in the row, keeps the names ending in helpNode or expireNode, which tell
  // whether the card can still be answered.
  const marks = () => [...shownIn(row)].map(({ name }) => name).filter((name) => /(help|expire)Node$/.test(name));
  expect(marks()).toEqual([expect.stringContaining("helpNode")]);
  await visitor.tapAt(middleOf([...shownIn(row)].find(({ name }) => name.endsWith("contentBg"))!));
  await until("RewardsView");
  // The player stands exactly once among the helpers, and the card has changed from its help mark
  // to its expired one.
  expect([town.familyHelp.byId.get(id)?.helpers, marks()]).toEqual([
    [player.id],
    [expect.stringContaining("expireNode")],
  ]);
});
