import { expect } from "vitest";
import { earnPacket, takenOf } from "../sandbox/features/redPacket/packets.ts";
import { Packet } from "../sandbox/features/redPacket/rows.ts";
import { ChatType } from "../src/config/openEnums.ts";
import { flow } from "./driver/flow.ts";

flow("two players talk, and share a red packet", async (world) => {
  const [ann, bob] = [await world.enter("ann"), await world.enter("bob")];
  const sender = world.server.prepare("ann");
  sender.town.chat.histories.clear();
  for (const step of ["chatBtn", "menuItem[0]"]) await ann.tap(step);
  await ann.type("inputNode", "Hello <b>");
  await ann.tap("sendBtn");
  await bob.wait(0.5);
  expect(await bob.text("chatLabel1")).toContain("Hello");
  for (const step of ["menuItem[1]", "EmojiBtn", "icon[3]"]) await ann.tap(step);
  expect([...sender.town.chat.histories.values()].flat()).toEqual([
    { senderId: sender.id, type: ChatType.TEXT, content: "Hello <b>" },
    { senderId: sender.id, type: ChatType.EMOJI, content: "#4" },
  ]);

  const packet = earnPacket(sender, Packet.LEVEL);
  for (const step of ["redBag_btn", "myToggle", "typeSend"]) await ann.tap(step);
  await ann.drag("Handle", -200, 0);
  await ann.tap("sendBtn");
  await bob.tap("chatBtn");
  await bob.tap("ChatContentItem_redPacket");
  await bob.until("RedPacketOpenView");
  expect(await bob.text("rewardCountLabel")).toBe(`x${packet.shares[0]?.amount}`);
  await bob.wait(18);
  await bob.until("ChatContentItem_text");
  expect([packet.totalCount, takenOf(packet)]).toEqual([3, 60]);
});
