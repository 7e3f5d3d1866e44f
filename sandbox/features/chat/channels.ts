/** What is said in the town, and how it reaches those who may hear it. Other features post through this file. */
import { ChatChannel, ChatType, TextFormatEnum } from "../../../src/config/openEnums.ts";
import { chatCommands } from "../../../src/net/commands/chat.ts";
import { playerCommands } from "../../../src/net/commands/player.ts";
import type { ChatMessageResult } from "../../../src/net/messages/chat.ts";
import {
  briefOf,
  ErrorCode,
  type Player,
  PlayerPart,
  playerPart,
  push,
  refuse,
  SharedPart,
  sharedPart,
  type Town,
} from "../../server/index.ts";

declare module "../../server/town/Town.ts" {
  interface Town {
    readonly chat: Rooms;
  }
}
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly talks: Talks;
  }
}

export interface Said {
  /** None when the system speaks. */
  readonly senderId?: number;
  readonly type: ChatType;
  readonly content: string;
  read?: boolean;
}

const KEPT = 100;

class Rooms extends SharedPart {
  readonly histories = new Map<string, Said[]>();
  broadcasts = 0n;
}
sharedPart("chat", Rooms);

class Talks extends PlayerPart {
  readonly byPartner = new Map<number, Said[]>();
  /** When the last few messages were sent. */
  sentAt: number[] = [];
  bannedUntil = 0;
}
playerPart("talks", Talks);

/** The families say who belongs to which; 0 is none. */
export const chatFamilies = { idOf: (_player: Player): number | bigint => 0 };

/** Those who have the same room in a channel hear each other. Without a family, that channel has none. */
export function roomOf(player: Player, channel: ChatChannel): string | undefined {
  if (channel === ChatChannel.WORLD) return `WORLD ${player.role.serverId}`;
  if (channel !== ChatChannel.FAMILY) return ChatChannel[channel];
  const family = chatFamilies.idOf(player);
  return family ? `FAMILY ${family}` : undefined;
}

/** Whom a player blocks he doesn't hear. */
export const hears = (listener: Player, { senderId = 0 }: Said): boolean => !listener.friends.blocks(senderId);

/** A message shows its sender as he is now. Heads in the chat name no server. */
export function messageOf(town: Town, { senderId, ...said }: Said): ChatMessageResult {
  const sender = senderId === undefined ? undefined : town.players.get(senderId);
  return { ...said, sender: sender && { ...briefOf(sender), serverId: undefined } };
}

function keep<Key>(histories: Map<Key, Said[]>, key: Key, said: Said): void {
  histories.set(key, [...(histories.get(key) ?? []), said].slice(-KEPT));
}

function say(from: Player, channelId: ChatChannel, said: Said): void {
  const { town } = from;
  const room = roomOf(from, channelId) ?? refuse(ErrorCode.familyNone);
  keep(town.chat.histories, room, said);
  for (const listener of town.connected) {
    if (roomOf(listener, channelId) !== room || !hears(listener, said)) continue;
    push(listener, chatCommands[50], { channelId, result: messageOf(town, said) });
  }
}

export const post = (sender: Player, channel: ChatChannel, type: ChatType, content: string): void =>
  say(sender, channel, { senderId: sender.id, type, content });

/** The system speaks in this player's room: a line in the middle, unless another type is given. */
export const announce = (among: Player, channel: ChatChannel, content: string, type = ChatType.SYSTEM_TEXT): void =>
  say(among, channel, { type, content });

/** Both get it, each under the other's id. */
export function whisper(from: Player, to: Player, type: ChatType, content: string): void {
  for (const [owner, partner] of [[from, to] as const, [to, from] as const]) {
    const said = { senderId: from.id, type, content, read: owner === from };
    keep(owner.talks.byPartner, partner.id, said);
    if (!owner.client) continue;
    push(owner, chatCommands[51], { playerId: BigInt(partner.id), chatResult: messageOf(owner.town, said) });
  }
}

/** Runs over everybody's screen. Those who play copy it into their news themselves; the others find it there later. */
export function broadcast(town: Town, content: string, title = ""): void {
  const id = ++town.chat.broadcasts;
  keep(town.chat.histories, ChatChannel[ChatChannel.NEWS], { type: ChatType.TEXT, content });
  for (const player of town.connected) push(player, playerCommands[55], { id, title, content });
}

type Values = { readonly [Place in keyof typeof TextFormatEnum]?: readonly (string | number)[] };

/** A text of the tables, which each client shows in its language, with the values for its "##PLACES##". */
export function systemText(languageId: number, values: Values = {}): string {
  const places = Object.entries(values).map(([place, list]) => [
    TextFormatEnum[place as keyof Values],
    JSON.stringify(list),
  ]);
  return JSON.stringify({ languageId, paramMap: Object.fromEntries(places) });
}
