/*
 * Declares the bodies exchanged about red packets: sending, opening, searching, and the short and
 * detailed views of them. The detailed view nests one record for each receipt, and the two list
 * results only wrap a repeated record. Packet ids are int64 throughout, which the codec handles as
 * bigint; a plain number given for an id would throw when written.
 */
import { bool, int32, int64, list, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BriefPlayerResult } from "./players.ts";

export const RedPacketDetailResult = message("RedPacketDetailResult", {
  id: int64(1),
  configId: int32(2),
  expireTime: int64(3),
  sender: one(4, () => BriefPlayerResult),
  totalCount: int32(5),
  receiveCount: int32(6),
  receiveAmount: int32(7),
  topReceiverId: int64(8),
  receiveResultList: list(9, () => RedPacketReceiveResult),
  errorCode: int32(10),
});
export type RedPacketDetailResult = TypeOf<typeof RedPacketDetailResult>;

export const RedPacketReceiveResult = provisional("RedPacketReceiveResult", {
  receiver: one(1, () => BriefPlayerResult),
  amount: int32(2),
  receiveTime: int64(3),
});
export type RedPacketReceiveResult = TypeOf<typeof RedPacketReceiveResult>;

/**
 * The property name list does not hide the imported helper, because a key of an object literal
 * creates no variable.
 */
export const RedPacketListResult = provisional("RedPacketListResult", {
  list: list(1, () => RedPacketShortResult),
});
export type RedPacketListResult = TypeOf<typeof RedPacketListResult>;

export const RedPacketShortResult = provisional("RedPacketShortResult", {
  id: int64(1),
  configId: int32(2),
  expireTime: int64(3),
});
export type RedPacketShortResult = TypeOf<typeof RedPacketShortResult>;

export const RedPacketOpenParam = provisional("RedPacketOpenParam", {
  id: int64(1),
});
export type RedPacketOpenParam = TypeOf<typeof RedPacketOpenParam>;

export const RedPacketSearchListResult = provisional("RedPacketSearchListResult", {
  list: list(1, () => RedPacketSearchResult),
});
export type RedPacketSearchListResult = TypeOf<typeof RedPacketSearchListResult>;

export const RedPacketSearchResult = provisional("RedPacketSearchResult", {
  id: int64(1),
  status: int32(2),
  received: bool(3),
  topReceiverName: string(4),
});
export type RedPacketSearchResult = TypeOf<typeof RedPacketSearchResult>;

/**
 * The ids travel packed in one part: 1n and 300n become 10, 3, 1, 172, 2, that is the tag, the
 * length and the two varints. An empty list still writes its tag and a length of 0.
 */
export const RedPacketSearchParam = provisional("RedPacketSearchParam", {
  ids: list(1, int64),
});
export type RedPacketSearchParam = TypeOf<typeof RedPacketSearchParam>;

export const RedPacketSendParam = provisional("RedPacketSendParam", {
  id: int64(1),
  count: int32(2),
});
export type RedPacketSendParam = TypeOf<typeof RedPacketSendParam>;
