import { expect, test } from "vitest";
import { earnPacket, sendPacket, takeShare } from "../../../sandbox/features/redPacket/packets.ts";
import { Packet } from "../../../sandbox/features/redPacket/rows.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { FunctionManager, FunctionOpenEnum, isDotLit, models, RedDef } from "../../game/kit.ts";
import { RedPacketSeachStatus } from "./RedPacketData.ts";

test("four are sent and all are opened with one key; one lapses in the open list, and one is emptied", async () => {
  const { tap, until, wait, player } = await wholeGame();
  const { redData } = models.RedPacketModel;
  for (const step of ["redPacketBtn", "myToggle", "OneKeySend", "listToggle"]) await tap(step);
  expect([redData.GetMyRedPacket().map(({ configId }) => configId), redData.GetRedPacketList().length]).toEqual([
    [],
    7,
  ]);
  await wait(0.3);
  await tap("OneKeyOpen");
  await tap("RewardsView");
  await until("notHasRed");

  const brief = earnPacket(player, Packet.LEVEL);
  sendPacket(player, brief, 3);
  brief.expireTime = player.clock.date() + 3_000;
  await tap("myToggle");
  await tap("listToggle");
  expect(shows("typeOpen")).toBe(true);
  await wait(4.5);
  expect(shows("typeOpen")).toBe(false);

  const wanted = earnPacket(player, Packet.LEVEL);
  sendPacket(player, wanted, 3);
  await wait(0.3);
  expect(shows("typeOpen")).toBe(true);
  for (const taker of player.town.folk.slice(0, 3)) player.town.change(() => takeShare(taker, wanted));
  await wait(0.3);
  expect(shows("typeOpen")).toBe(false);
});

test("a search that the gate refuses is sent again", async () => {
  const { wait, player, stage } = await wholeGame();
  stage.server.faults.next("38-5", { delay: 1500 });
  const statuses = [];
  for (const pause of [0.6, 2]) {
    const packet = earnPacket(player, Packet.LEVEL);
    sendPacket(player, packet, 3);
    await wait(pause);
    statuses.push(models.RedPacketModel.redData.GetSeachStatus(String(packet.id)));
  }
  expect(statuses).toEqual([RedPacketSeachStatus.EXPIRE_TIME, RedPacketSeachStatus.CAN_RECEIVE]);
});

test("what came while the connection was down is there after it, and so is an answer that was lost", async () => {
  const { wait, player, stage } = await wholeGame();
  const { redData } = models.RedPacketModel;
  const sent = earnPacket(player, Packet.LEVEL);
  stage.server.faults.next("38-5", { drop: true });
  sendPacket(player, sent, 3);
  await wait(1);
  redData.SetMyRedOpen();
  const earned = earnPacket(player, Packet.LEVEL);
  await wait(5);
  expect(isDotLit(RedDef.Red_Red_Packet_My_Tab)).toBe(true);
  expect([redData.GetMyRedDic(String(earned.id))?.id, redData.GetSeachStatus(String(sent.id))]).toEqual([
    BigInt(earned.id),
    RedPacketSeachStatus.CAN_RECEIVE,
  ]);
});

test("a packet that the chat has announced before the function opens can be taken when it does", async () => {
  const { wait, player } = await wholeGame();
  const gate = FunctionManager.instance;
  gate.SetForBid(FunctionOpenEnum.RED_PACKET);
  const packet = earnPacket(player, Packet.LEVEL);
  sendPacket(player, packet, 3);
  await wait(1);
  gate.CheckChange();
  await wait(1);
  const status = models.RedPacketModel.redData.GetSeachStatus(String(packet.id));
  expect(status).toBe(RedPacketSeachStatus.CAN_RECEIVE);
});
