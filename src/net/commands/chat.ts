/*
 * Declares the commands for chat and red packets under main commands 35 and 38. In both tables the
 * requests are numbered from 1 and the pushes from 50. No constants are drawn from them here, so a
 * row is read by index, such as chatCommands[12].
 */
import {
  ChatFriendListResult,
  ChatFriendResult,
  ChatListResult,
  ChatNotify,
  ChatSendParam,
  ChatSendResult,
  ChatSendSupportParam,
  ChatSupportItemListDto,
} from "../messages/chat.ts";
import { BoolValue, LongValue, StringValueList } from "../messages/envelope.ts";
import {
  RedPacketDetailResult,
  RedPacketListResult,
  RedPacketOpenParam,
  RedPacketSearchListResult,
  RedPacketSearchParam,
  RedPacketSendParam,
  RedPacketShortResult,
} from "../messages/redPackets.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * For the first four channels, the sub command for speaking is that of the history plus 10: world
 * history is 2 and world speech 12. Friend history returns ChatFriendListResult where the other
 * histories return ChatListResult. Pushed private messages likewise have their own type,
 * ChatFriendResult in row 51.
 */
export const chatCommands = commandsOf(35, {
  1: request("聊天-跨服记录", null, ChatListResult),
  2: request("聊天-世界记录", null, ChatListResult),
  3: request("聊天-好友记录", null, ChatFriendListResult),
  4: request("聊天-家族记录", null, ChatListResult),
  5: request("聊天-消息记录", null, ChatListResult),
  6: request("聊天-活动记录", null, ChatListResult),
  11: request("聊天-跨服发言", ChatSendParam, ChatSendResult),
  12: request("聊天-世界发言", ChatSendParam, ChatSendResult),
  13: request("聊天-好友私聊", ChatSendParam, ChatSendResult),
  14: request("聊天-家族发言", ChatSendParam, ChatSendResult),
  15: request("聊天-私聊已读", LongValue, BoolValue),
  16: request("聊天-发送支援", ChatSendSupportParam, BoolValue),
  17: request("聊天-支援信息", StringValueList, ChatSupportItemListDto),
  18: request("聊天-预留18", null, BoolValue),
  50: push("聊天下发消息", ChatNotify),
  51: push("私聊下发", ChatFriendResult),
  52: push("聊天-战斗支援移除下发", StringValueList),
});

/**
 * RedPacketListResult serves requests 1 and 2 and push 50, so a receiver must use the id to know
 * which list it holds.
 */
export const redPacketCommands = commandsOf(38, {
  1: request("红包-可领取列表", null, RedPacketListResult),
  2: request("红包-我的红包", null, RedPacketListResult),
  3: request("红包-打开", RedPacketOpenParam, RedPacketDetailResult),
  4: request("红包-发送", RedPacketSendParam, BoolValue),
  5: request("红包-查询", RedPacketSearchParam, RedPacketSearchListResult),
  6: request("红包-一键打开", null, BoolValue),
  7: request("红包-一键发送", null, BoolValue),
  50: push("获得红包推送", RedPacketListResult),
  51: push("有可领取的红包", RedPacketShortResult),
  52: push("红包领取完推送", LongValue),
});
