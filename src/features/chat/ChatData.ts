import { type ChatChannel, ChatType } from "../../config/openEnums.ts";
import { List } from "../../framework/collections/List.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { readLink } from "../../game/common/chatContent.ts";
import { models, RedDef, setDot } from "../../game/kit.ts";
import type { ChatFriendResult, ChatMessageResult, ChatNotify, ChatSupportItemDto } from "../../net/messages/chat.ts";
import type { BriefStatePlayerResult } from "../../net/messages/players.ts";

const MOST_ENTRIES = 100;

export const isSame = (a: ChatMessageResult = {}, b: ChatMessageResult = {}): boolean =>
  a.content === b.content && a.type === b.type && a.sender?.id === b.sender?.id;

export const isOwn = ({ sender }: ChatMessageResult): boolean => sender?.id === GameManager.playerUid;

/** What has been said in each channel and with each partner, the oldest first. */
export class ChatData {
  readonly ChatNotifyDic = new Map<ChatChannel, List<ChatNotify>>();
  readonly ChatFriendDic = new Map<bigint, List<ChatFriendResult>>();
  /** The partners of whom something is unread. */
  readonly ChatFriendNewNoticeDic = new Set<bigint>();
  /** The recent partners, as the history named them. */
  readonly FriendPlayerDic = new Map<bigint, BriefStatePlayerResult>();
  /** The help links that were seen, as far as the server hasn't disowned them. */
  chatSupportIds: string[] = [];
  readonly chatSupportInfoDic = new Map<string, ChatSupportItemDto>();

  AddNotify(notify: ChatNotify): void {
    this.AddChatNotify(notify);
  }
  /** In place of an earlier one with the same `notifyId`. */
  AddUniqueNotify(notify: ChatNotify): void {
    this.AddChatNotify(notify, true);
  }
  AddNotify_chatResult(channelId: ChatChannel, result: ChatMessageResult): void {
    this.AddNotify({ channelId, result });
  }

  /**
   * Most of what was heard before its history came stands in that too, in its place. What doesn't is new, or by somebody
   * blocked.
   */
  AddHistory(channel: ChatChannel, history: readonly ChatMessageResult[]): void {
    const heard = this.ChatNotifyDic.get(channel)?.elements ?? [];
    this.ClearChannel(channel);
    for (const result of history) this.AddNotify_chatResult(channel, result);
    const isNew = ({ result }: ChatNotify): boolean =>
      !history.some((said) => isSame(said, result)) && !models.FriendModel.isBlackById(result?.sender?.id ?? 0n);
    for (const notify of heard.filter(isNew)) this.AddNotify(notify);
  }

  AddChatNotify(notify: ChatNotify, unique = false): void {
    const { channelId = 0, result, notifyId } = notify;
    this.AddSupportIds(result?.type, result?.content);
    const list = listAt(this.ChatNotifyDic, channelId);
    const earlier = unique && notifyId ? list.FindIndex((other) => other.notifyId === notifyId) : -1;
    if (earlier >= 0) list.RemoveAt(earlier);
    append(list, notify);
    models.RedPacketModel.redData.AddRedPacketResult(notify);
  }

  /** For a channel whose history is about to be another one, as when the player changes families. */
  ClearChannel(channel: ChatChannel): void {
    this.ChatNotifyDic.delete(channel);
  }

  /** The same for all channels and partners. */
  forget(): void {
    this.ChatNotifyDic.clear();
    this.ChatFriendDic.clear();
  }

  /** With a count, only the first so many. */
  GetNotifyList_ChannelId(channel: ChatChannel, count = 0): List<ChatNotify> | undefined {
    const list = this.ChatNotifyDic.get(channel);
    if (!list || count < 1 || count >= list.count) return list;
    const first = new List<ChatNotify>(false);
    first.elements.push(...list.elements.slice(0, count));
    return first;
  }
  GetLastNotify_ChannelId(channel: ChatChannel): ChatNotify | undefined {
    return this.ChatNotifyDic.get(channel)?.elements.at(-1);
  }

  /** The server may keep less of a talk than was heard here: one of which it tells nothing new stays as it is. */
  AddPrivateHistory(history: readonly ChatFriendResult[]): void {
    const isNewTo = (known: readonly ChatFriendResult[]) => (entry: ChatFriendResult) =>
      !known.some(({ chatResult }) => isSame(chatResult, entry.chatResult));
    for (const partnerId of new Set(history.map(({ playerId = 0n }) => playerId))) {
      const told = history.filter(({ playerId = 0n }) => playerId === partnerId);
      const heard = this.ChatFriendDic.get(partnerId)?.elements ?? [];
      if (!told.some(isNewTo(heard))) continue;
      this.ChatFriendDic.delete(partnerId);
      for (const entry of [...told, ...heard.filter(isNewTo(told))]) this.AddFriendResult(entry);
    }
  }
  AddFriendResult(entry: ChatFriendResult): void {
    append(listAt(this.ChatFriendDic, entry.playerId ?? 0n), entry);
    this.AddSupportIds(entry.chatResult?.type, entry.chatResult?.content);
    this.AddFriendNewNotice(entry);
  }
  AddFriendNewNotice({ playerId = 0n, chatResult }: ChatFriendResult): void {
    if (!chatResult || chatResult.read || isOwn(chatResult) || this.ChatFriendNewNoticeDic.has(playerId)) return;
    this.ChatFriendNewNoticeDic.add(playerId);
    this.CheckRed();
  }
  RemoveFriendNewNotice(partnerId: bigint): void {
    this.ChatFriendNewNoticeDic.delete(partnerId);
    this.CheckRed();
  }
  AddFriendPlayer(partner: BriefStatePlayerResult): void {
    const id = partner.briefPlayer?.id ?? 0n;
    this.FriendPlayerDic.delete(id);
    this.FriendPlayerDic.set(id, partner);
  }

  AddSupportIds(type: ChatType | undefined, content: string | undefined): void {
    const link = type === ChatType.SUPPORT && readLink(content);
    if (link) this.noteLink(link.id);
  }
  AddSupportInfo(detail: ChatSupportItemDto): void {
    this.noteLink(detail.id ?? "");
    this.chatSupportInfoDic.set(detail.id ?? "", detail);
  }
  RemoveSupportInfo(id: string): void {
    this.chatSupportInfoDic.delete(id);
  }

  /** Whoever is blocked is unread for good. */
  isUnread(partnerId: bigint): boolean {
    return this.ChatFriendNewNoticeDic.has(partnerId) && !models.FriendModel.isBlackById(partnerId);
  }

  /** Of the partners that are listed, as friends or as recent ones. */
  get unreadPartners(): bigint[] {
    const isListed = (id: bigint): boolean => models.FriendModel.isFriendById(id) || this.FriendPlayerDic.has(id);
    return [...this.ChatFriendNewNoticeDic].filter((id) => isListed(id) && this.isUnread(id));
  }

  /** It goes out first, since the rows' own dots are drawn when it is set. */
  CheckRed(): void {
    setDot(RedDef.Red_Chat_Channel_Chatone, false);
    if (this.unreadPartners.length > 0) setDot(RedDef.Red_Chat_Channel_Chatone, true);
  }

  private noteLink(id: string): void {
    if (!this.chatSupportIds.includes(id)) this.chatSupportIds.push(id);
  }
}

function listAt<K, T>(lists: Map<K, List<T>>, key: K): List<T> {
  const list = lists.get(key) ?? new List<T>(false);
  lists.set(key, list);
  return list;
}

function append<T>(list: List<T>, entry: T): void {
  if (list.count >= MOST_ENTRIES) list.Shift();
  list.Push(entry);
}
