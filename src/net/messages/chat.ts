/*
 * Describes chat records: what a client sends, what it gets back, and what is pushed to it.
 * ChatMessageResult is the common core, held by the friend list, the plain list and the
 * notification alike, so a change to it shows in all three. Texts with parameters travel instead
 * as an id and a map from int32 to string, to be filled in by the receiver.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BriefPlayerResult, BriefStatePlayerResult } from "./players.ts";

export const ChatSendSupportParam = message("ChatSendSupportParam", {
  playerId: int64(1),
  channel: int32(2),
  supportType: int32(3),
  paramMap: map(4, int32, string),
});
export type ChatSendSupportParam = TypeOf<typeof ChatSendSupportParam>;

export const ChatTextData = message("ChatTextData", {
  languageId: int32(1),
  paramMap: map(2, int32, string),
});
export type ChatTextData = TypeOf<typeof ChatTextData>;

/**
 * The key list and the imported function list don't clash, since a property key creates no
 * binding. The two lists are independent fields; nothing in the table promises that they have
 * equal length or matching positions.
 */
export const ChatFriendListResult = provisional("ChatFriendListResult", {
  list: list(1, () => ChatFriendResult),
  playerResults: list(2, () => BriefStatePlayerResult),
});
export type ChatFriendListResult = TypeOf<typeof ChatFriendListResult>;

export const ChatFriendResult = provisional("ChatFriendResult", {
  playerId: int64(1),
  chatResult: one(2, () => ChatMessageResult),
});
export type ChatFriendResult = TypeOf<typeof ChatFriendResult>;

/**
 * Has neither an id nor a time of its own. Just the notification adds an identifier, notifyId,
 * beside the message.
 */
export const ChatMessageResult = provisional("ChatMessageResult", {
  type: int32(1),
  content: string(2),
  sender: one(3, () => BriefPlayerResult),
  read: bool(4),
});
export type ChatMessageResult = TypeOf<typeof ChatMessageResult>;

export const ChatListResult = provisional("ChatListResult", {
  list: list(1, () => ChatMessageResult),
});
export type ChatListResult = TypeOf<typeof ChatListResult>;

export const ChatNotify = provisional("ChatNotify", {
  channelId: int32(1),
  result: one(2, () => ChatMessageResult),
  notifyId: int64(3),
});
export type ChatNotify = TypeOf<typeof ChatNotify>;

/**
 * Names a playerId but no channel, unlike ChatSendSupportParam, where channel takes number 2 and
 * the type moves to 3.
 */
export const ChatSendParam = provisional("ChatSendParam", {
  playerId: int64(1),
  type: int32(2),
  content: string(3),
});
export type ChatSendParam = TypeOf<typeof ChatSendParam>;

/**
 * Doesn't return the message that was sent, so a sender can't take its text from this answer.
 */
export const ChatSendResult = provisional("ChatSendResult", {
  chatBanEndTime: int64(1),
});
export type ChatSendResult = TypeOf<typeof ChatSendResult>;

export const ChatSupportItemListDto = provisional("ChatSupportItemListDto", {
  list: list(1, () => ChatSupportItemDto),
});
export type ChatSupportItemListDto = TypeOf<typeof ChatSupportItemListDto>;

/**
 * The id is a string, though languageId in ChatTextData is int32. Both put paramMap at number 2,
 * while ChatSendSupportParam has it at 4.
 */
export const ChatSupportItemDto = message("ChatSupportItemDto", {
  id: string(1),
  paramMap: map(2, int32, string),
});
export type ChatSupportItemDto = TypeOf<typeof ChatSupportItemDto>;
