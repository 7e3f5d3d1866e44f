/*
 * Answers the commands for red packets and decides when a player earns one. Purchases and levels
 * lead to `earnPacket`, after which the packet waits until its owner sends it. `send` puts it into
 * its room and starts a chain of timers in which townsfolk take shares next to the players. The
 * rules of the packet itself are in `packets.ts`; here shares are turned into granted items and
 * packets into answers.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { redPacketCommands } from "../../../src/net/commands/chat.ts";
import type { RedPacketDetailResult } from "../../../src/net/messages/redPackets.ts";
import {
  briefOf,
  Deed,
  ErrorCode,
  grant,
  item,
  MINUTE,
  onDeed,
  other,
  type Player,
  Reason,
  refuse,
  routine,
  rowOf,
  SECOND,
  serve,
  type Town,
  veteranShare,
} from "../../server/index.ts";
import { onSold } from "../shop/server/sale.ts";
import {
  canSend,
  earnPacket,
  findPacket,
  hasShare,
  isEmpty,
  openTo,
  type RedPacket,
  reaches,
  sendPacket,
  shortOf,
  takenOf,
  takeShare,
  waitingOf,
} from "./packets.ts";
import { Packet } from "./rows.ts";

const LEVELS_A_PACKET = 10;
/** In fen. */
const FEAST_FROM = 9_800;
/** People get this long before the townsfolk notice a packet. */
const HEAD_START = 15 * SECOND;
/**
 * The `status` for a packet that is gone or out of the player's reach.
 */
const LAPSED = 1;

/** Known once the packet is empty. */
const luckiestOf = (packet: RedPacket): number | undefined =>
  isEmpty(packet) ? packet.shares.toSorted((a, b) => b.amount - a.amount)[0]?.playerId : undefined;

/**
 * `topReceiverId` is 0 while seats are free. Of equal shares the earlier one wins, since sorting
 * keeps their order.
 */
const detailOf = (viewer: Player, packet: RedPacket): RedPacketDetailResult => ({
  ...shortOf(packet),
  sender: briefOf(other(viewer, packet.ownerId)),
  totalCount: packet.totalCount,
  receiveCount: packet.shares.length,
  receiveAmount: takenOf(packet),
  topReceiverId: BigInt(luckiestOf(packet) ?? 0),
  receiveResultList: packet.shares.map(({ playerId, amount, time }) => ({
    receiver: briefOf(other(viewer, playerId)),
    amount,
    receiveTime: BigInt(time),
  })),
});

/** One after the other, they take what is left. */
function callTownsfolk(town: Town, id: bigint, after = HEAD_START): void {
  // The timer holds the id and looks the packet up again, as it may be gone or empty by then. One
  // taker is served per turn, and the next turn follows a second later. The chain ends when the
  // packet is missing or empty or no townsman is left to take a share.
  town.later(after, () => {
    const packet = findPacket(town, id);
    if (!packet || isEmpty(packet)) return;
    const takers = town.folk.filter((townsman) => reaches(townsman, packet) && !hasShare(townsman, packet));
    if (takers.length === 0) return;
    const taker = town.dice.pick(takers);
    grant(taker, [takeShare(taker, packet)]);
    callTownsfolk(town, id, SECOND);
  });
}

function send(player: Player, packet: RedPacket, count = rowOf("RedPacketConfig", packet.configId).maxCount): void {
  sendPacket(player, packet, count);
  callTownsfolk(player.town, packet.id);
}

serve(redPacketCommands[1], (player) => ({ list: openTo(player).map(shortOf) }));
serve(redPacketCommands[2], (player) => ({ list: waitingOf(player).map(shortOf) }));

serve(redPacketCommands[3], (player, { id }) => {
  const packet = findPacket(player.town, id);
  // The deadline is checked here because `findPacket` also returns lapsed packets that haven't
  // been dropped yet.
  if (!packet || !reaches(player, packet) || packet.expireTime < player.clock.date()) refuse(ErrorCode.notClaimable);
  // Who has a share only looks at it again.
  if (hasShare(player, packet)) return detailOf(player, packet);
  if (isEmpty(packet)) return { ...detailOf(player, packet), errorCode: ErrorCode.packetEmpty };
  // Without a reason there is no pop-up: the opened packet shows the share.
  grant(player, [takeShare(player, packet)]);
  // Built after the share is taken, so that it includes the player's own and, if that was the
  // last, the luckiest.
  return detailOf(player, packet);
});

serve(redPacketCommands[4], (player, { id, count }) => {
  // Searching among the waiting packets rules out those of others, lapsed ones and ones already
  // sent. Without a count, `send` uses the kind's `maxCount`.
  send(player, waitingOf(player).find((packet) => packet.id === id) ?? refuse(ErrorCode.notOwned), count);
  return { value: true };
});

serve(redPacketCommands[5], (player, { ids }) => ({
  list: ids.map((id) => {
    const packet = findPacket(player.town, id);
    if (!packet || !reaches(player, packet)) return { id, status: LAPSED };
    const luckiest = luckiestOf(packet);
    const topReceiverName = luckiest === undefined ? "" : other(player, luckiest).role.name;
    return { id, received: hasShare(player, packet), topReceiverName };
  }),
}));

serve(redPacketCommands[6], (player) => {
  // `openTo` has left out the empty packets and those the player has a share of, as `takeShare`
  // requires. The shares are summed up, so that one grant covers them all.
  const sum = openTo(player).reduce((total, packet) => total + takeShare(player, packet).itemCount, 0);
  if (sum > 0) grant(player, [item(Id.DIAMOND, sum)], Reason.RED_PACKET_MULTI_OPEN_GAIN);
  return { value: true };
});

serve(redPacketCommands[7], (player) => {
  // A family packet of a player without a family is skipped, since `sendPacket` would refuse it
  // and cut the loop short.
  for (const packet of waitingOf(player)) if (canSend(player, packet)) send(player, packet);
  return { value: true };
});

onSold((player, { paid }) => {
  if (paid <= 0) return;
  earnPacket(player, Packet.PAYMENT);
  // A purchase of 9800 fen earns three packets, a smaller one just the first.
  if (paid >= FEAST_FROM) for (const kind of [Packet.FEAST, Packet.FAMILY]) earnPacket(player, kind);
});

onDeed((player, { deed, value, count }) => {
  // A login reports the level that a hero has had all along, in one leap.
  if (deed !== Deed.GRADE || !player.client || count === value) return;
  // True when the last `count` levels include a multiple of ten. From 18 to 21 it compares 1 with
  // 3 and earns a packet; from 20 to 21 it compares 1 with 1 and doesn't. A leap over several tens
  // earns one.
  if (value % LEVELS_A_PACKET < count) earnPacket(player, Packet.LEVEL);
});

routine("redPacket", 6 * MINUTE, (townsman) => send(townsman, earnPacket(townsman, Packet.LEVEL)));

veteranShare("redPacket", (veteran) => {
  const kinds = [Packet.LEVEL, Packet.PAYMENT, Packet.FEAST];
  const neighbours = veteran.town.folk.filter(({ role }) => role.serverId === veteran.role.serverId);
  for (const [index, kind] of kinds.entries()) {
    // Takes the neighbours in groups of four: one sends, and up to three have already taken a
    // share.
    const [sender, ...early] = neighbours.slice(index * 4, index * 4 + 4);
    if (!sender) continue;
    const packet = earnPacket(sender, kind);
    // Eight shares lie within the limits of all three kinds. `sendPacket` is called directly, so
    // no townsfolk are set on the packet and the other seats stay free for the veteran.
    sendPacket(sender, packet, 8);
    for (const taker of early) takeShare(taker, packet);
  }
  for (const kind of [...kinds, Packet.FAMILY]) earnPacket(veteran, kind);
});
