/*
 * Plays two flows with two clients on one server, where what one player does has to show on the
 * other's page. The tests also reach straight into the server's objects, both to set the scene and
 * to check what was stored. The clients take turns on the shared stepped clock, so a step on one
 * page often needs a wait on the other before its result can be read.
 */
import { expect } from "vitest";
import { earnPacket, takenOf } from "../sandbox/features/redPacket/packets.ts";
import { Packet } from "../sandbox/features/redPacket/rows.ts";
import type { Player } from "../sandbox/server/index.ts";
import { ChatType } from "../src/config/openEnums.ts";
import { flow } from "./driver/flow.ts";
import type { Game } from "./driver/Game.ts";

flow("two players talk, and share a red packet", async (world) => {
  const [ann, bob] = [await world.enter("ann"), await world.enter("bob")];
  const sender = world.server.prepare("ann");
  // Emptied first, because the whole history is compared below.
  sender.town.chat.histories.clear();
  for (const step of ["chatBtn", "menuItem[0]"]) await ann.tap(step);
  await ann.type("inputNode", "Hello <b>");
  await ann.tap("sendBtn");
  await bob.wait(0.5);
  expect(await bob.text("chatLabel1")).toContain("Hello");
  for (const step of ["menuItem[1]", "EmojiBtn", "icon[3]"]) await ann.tap(step);
  // The tags are stored as typed, and the icon with index 3 is sent as "#4", since the content
  // counts from 1.
  expect([...sender.town.chat.histories.values()].flat()).toEqual([
    { senderId: sender.id, type: ChatType.TEXT, content: "Hello <b>" },
    { senderId: sender.id, type: ChatType.EMOJI, content: "#4" },
  ]);

  // The packet is given on the server, so nobody has to play up to it; the same object is read
  // again after the sharing.
  const packet = earnPacket(sender, Packet.LEVEL);
  for (const step of ["redBag_btn", "myToggle", "typeSend"]) await ann.tap(step);
  await ann.drag("Handle", -200, 0);
  await ann.tap("sendBtn");
  await bob.tap("chatBtn");
  await bob.tap("ChatContentItem_redPacket");
  await bob.until("RedPacketOpenView");
  // Bob opens the packet first, so his amount is the first share's.
  expect(await bob.text("rewardCountLabel")).toBe(`x${packet.shares[0]?.amount}`);
  await bob.wait(18);
  await bob.until("ChatContentItem_text");
  expect([packet.totalCount, takenOf(packet)]).toEqual([3, 60]);
});

flow("two players become friends, and a new login brings their talk back", async (world) => {
  // This change runs on the server before the login, so the client starts with a player of level
  // 30.
  const grown = { player: ({ role }: Player) => void Object.assign(role, { level: 30 }) };
  const ann = await world.enter("ann", grown);
  const { role, town, friends } = world.server.prepare("ann");
  const say = async (game: Game, line: string): Promise<void> => {
    await game.type("inputNode", line);
    await game.tap("sendBtn");
  };
  town.chat.histories.clear();
  for (const step of ["chatBtn", "menuItem[1]"]) await ann.tap(step);
  await say(ann, "Anybody there?");
  for (const step of ["closeBtn", "featureBtn", "FriendBtn"]) await ann.tap(step);

  // Tapping the head beside Ann's line is Bob's way to her, so her line must be in the history
  // before he comes.
  const annsHead = "ChatContentItem_headLeft/headNode";
  const bob = await world.enter("bob", grown);
  for (const step of ["chatBtn", "menuItem[1]", annsHead, "attrBtn", "AttributeCompareView/closeBtn", "addFriendBtn"])
    await bob.tap(step);
  // Ann has been waiting in the friends window; the request shows there as a red dot, and she
  // agrees to it before the server's list is checked.
  await ann.until("apply_redDot");
  for (const step of ["ToggleApply", "BtnAgree", "ToggleList", "avatarFrameNode", "talkBtn"]) await ann.tap(step);
  expect(friends.ids()).toEqual([world.server.prepare("bob").id]);
  await say(ann, "Psst");
  await bob.until("ChatView/redDot");

  // A second client for the same account has seen none of the talk, so both lines below must come
  // from the server.
  const again = await world.enter("bob");
  await again.until("chat_redDot");
  for (const step of ["chatBtn", "menuItem[1]"]) await again.tap(step);
  expect(await again.text("ChatContentItem_talkLeft/contentLabel")).toBe("Anybody there?");
  for (const step of ["menuItem[2]", "friendSwitchBtn"]) await again.tap(step);
  expect(await again.text("Name")).toBe(role.name);
  await again.tap("Name");
  expect(await again.text("ChatFriendView/contentLabel")).toBe("Psst");
});
