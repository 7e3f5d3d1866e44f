/** A red packet's life: earned, sent into a room of the chat, and shared out there. */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { ChatChannel, ChatType } from "../../../src/config/openEnums.ts";
import { Audience } from "../../../src/features/redPacket/Audience.ts";
import { redPacketCommands } from "../../../src/net/commands/chat.ts";
import {
  ErrorCode,
  item,
  type Player,
  push,
  refuse,
  rowOf,
  SECOND,
  SharedPart,
  sharedPart,
  type Town,
} from "../../server/index.ts";
import { post, roomOf } from "../chat/channels.ts";
import type { Packet } from "./rows.ts";

/**
 * Gives `town.packets` its type; the name has to match the one passed to `sharedPart`.
 */
declare module "../../server/town/Town.ts" {
  interface Town {
    readonly packets: Packets;
  }
}

interface Share {
  readonly playerId: number;
  readonly amount: number;
  readonly time: number;
}

export interface RedPacket {
  readonly id: bigint;
  readonly configId: Packet;
  readonly ownerId: number;
  /**
   * Serves two deadlines in turn: first for sending, then, once `sendPacket` has set it anew, for
   * opening.
   */
  expireTime: number;
  /** Where it was sent; none while it waits. */
  room?: string;
  /**
   * Zero until the packet is sent, so `isEmpty` also holds for one that still waits.
   */
  totalCount: number;
  readonly shares: Share[];
}

class Packets extends SharedPart {
  /**
   * Lapsed packets stay here until the next `earnPacket` drops them, so `findPacket` can return
   * one. Whoever looks a packet up by id has to check the deadline where it matters.
   */
  all: RedPacket[] = [];
  /** Of nineteen digits, which no number holds exactly. */
  lastId = 7_000_000_000_000_000_000n;
}
sharedPart("packets", Packets);

const kindOf = ({ configId }: Pick<RedPacket, "configId">) => rowOf("RedPacketConfig", configId);
const channelOf = (packet: RedPacket): ChatChannel =>
  kindOf(packet).type === Audience.FAMILY ? ChatChannel.FAMILY : ChatChannel.WORLD;

export const shortOf = ({ id, configId, expireTime }: RedPacket) => ({ id, configId, expireTime: BigInt(expireTime) });
export const findPacket = (town: Town, id: bigint) => town.packets.all.find((packet) => packet.id === id);
export const isEmpty = ({ shares, totalCount }: RedPacket): boolean => shares.length >= totalCount;
export const takenOf = ({ shares }: RedPacket): number => shares.reduce((sum, { amount }) => sum + amount, 0);
export const hasShare = (player: Player, { shares }: RedPacket): boolean =>
  shares.some(({ playerId }) => playerId === player.id);
export const canSend = (player: Player, packet: RedPacket): boolean => roomOf(player, channelOf(packet)) !== undefined;
/**
 * The first test matters: a waiting packet has no room, and a player without a family has none
 * either, so the two would compare as equal.
 */
export const reaches = (player: Player, packet: RedPacket): boolean =>
  packet.room !== undefined && packet.room === roomOf(player, channelOf(packet));

const current = (town: Town): RedPacket[] => town.packets.all.filter((one) => one.expireTime >= town.clock.date());
export const waitingOf = ({ town, id }: Player): RedPacket[] =>
  current(town).filter(({ ownerId, room }) => ownerId === id && !room);
export const openTo = (player: Player): RedPacket[] =>
  current(player.town).filter((packet) => reaches(player, packet) && !isEmpty(packet) && !hasShare(player, packet));

export function earnPacket(player: Player, configId: Packet): RedPacket {
  const { town } = player;
  const expireTime = town.clock.date() + kindOf({ configId }).usePeriod * SECOND;
  const packet = { id: ++town.packets.lastId, configId, ownerId: player.id, expireTime, totalCount: 0, shares: [] };
  town.packets.all = [...current(town), packet];
  push(player, redPacketCommands[50], { list: [shortOf(packet)] });
  return packet;
}

/**
 * Both refusals come before the packet is changed, so one that can't be sent goes on waiting.
 * Setting `room` is what takes it off the owner's waiting list.
 */
export function sendPacket(player: Player, packet: RedPacket, count: number): void {
  const { minCount, maxCount, receivePeriod } = kindOf(packet);
  if (count < minCount || count > maxCount) refuse(ErrorCode.failed);
  packet.room = roomOf(player, channelOf(packet)) ?? refuse(ErrorCode.familyNone);
  packet.totalCount = count;
  packet.expireTime = player.clock.date() + receivePeriod * SECOND;
  // Read after the new deadline is set, or the chat would carry the old one.
  const { id, configId, expireTime } = packet;
  // Put together by hand, because `JSON.stringify` throws on a bigint. The id stands as bare
  // digits, which a reader that parses them as a plain number would round.
  const content = `{"id":${id},"configId":${configId},"expireTime":${expireTime}}`;
  post(player, channelOf(packet), ChatType.RED_PACKET, content);
  // `listenersOf` relies on `room`, so this has to follow its assignment.
  for (const listener of listenersOf(player.town, packet)) push(listener, redPacketCommands[51], shortOf(packet));
}

/** Up to twice the mean of what is left, and at least 1 for everybody; the last gets the rest. Answers the items. */
export function takeShare(player: Player, packet: RedPacket) {
  // The caller makes sure that a seat is free and that the player has no share yet, and grants the
  // item that comes back.
  const { town } = player;
  const left = kindOf(packet).amount - takenOf(packet);
  const seats = packet.totalCount - packet.shares.length;
  // With 100 left for 5 seats the limit is the lower of 96 and 40. Should 40 be drawn, 60 remain
  // for 4, and the limit falls to 30. The term `left - seats + 1` keeps 1 back for each of the
  // other seats, and the last seat takes the remainder, so the shares add up to the packet's
  // amount.
  const amount = seats === 1 ? left : town.dice.int(1, Math.min(left - seats + 1, Math.floor((2 * left) / seats)));
  packet.shares.push({ playerId: player.id, amount, time: town.clock.date() });
  // Tested after the share is added, so that the taker of the last seat sets off the message.
  if (isEmpty(packet))
    for (const one of listenersOf(town, packet)) push(one, redPacketCommands[52], { value: packet.id });
  return item(Id.DIAMOND, amount);
}

const listenersOf = (town: Town, packet: RedPacket): Player[] =>
  town.connected.filter((player) => reaches(player, packet));
