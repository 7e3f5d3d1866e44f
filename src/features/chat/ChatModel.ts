import { ChatChannel, type ChatSupportKey, type ChatSupportType, ChatType } from "../../config/openEnums.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { UIModuleEvent } from "../../framework/window/UIModuleManager.ts";
import { systemText } from "../../game/common/chatContent.ts";
import {
  BaseModel,
  DateHelper,
  FunctionManager,
  GameEvent,
  globalParam,
  registerModel,
  ServerService,
  say,
  TipsManager,
  texts,
  vemo,
  whenTrue,
} from "../../game/kit.ts";
import { chatCommands } from "../../net/commands/chat.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type {
  ChatFriendListResult,
  ChatFriendResult,
  ChatListResult,
  ChatNotify,
  ChatSendResult,
  ChatSendSupportParam,
  ChatSupportItemListDto,
} from "../../net/messages/chat.ts";
import type { BriefPlayerResult } from "../../net/messages/players.ts";
import { row } from "../../net/services/service.ts";
import { ChatChannelData } from "./ChatChannelData.ts";
import { ChatData } from "./ChatData.ts";
import { ChatTalkEnum, type FriendChannelTypeEnum } from "./ChatDefine.ts";
import { ChatHelper } from "./ChatHelper.ts";
import { ProxyChatSilence } from "./ChatSilenceWindow.ts";
import { ProxyChat } from "./ChatWindow.ts";

/** The sub command that asks for each channel's history. */
const HISTORIES = {
  [ChatChannel.CROSS]: 1,
  [ChatChannel.WORLD]: 2,
  [ChatChannel.FRIEND]: 3,
  [ChatChannel.FAMILY]: 4,
  [ChatChannel.NEWS]: 5,
  [ChatChannel.ACTIVITY]: 6,
} as const;

/** What stands in the input for a call for help, from the first type on. */
const HELP_PHRASES = [900005900, 900005903, 900005906];
const LINK_TIMER = "C2SSendSupportInfoDelay.time";
const LINK_DELAY = 0.4;
const READ_AGAIN_AFTER = 0.25;
/** Seconds, so that a burst of messages brings one request. */
const AT_ONCE = 0.1;
const markRead = row(chatCommands[15]).build;
const linkDetails = row(chatCommands[17]).build;

/** Hears and sends all that is said. The client adds no message itself: the server pushes one to its sender too. */
export class ChatModel extends BaseModel {
  readonly ChatData = new ChatData();
  readonly ChatChannelData = new ChatChannelData();
  readonly ChatHelper = ChatHelper;
  /** What a player must have paid before speaking; 0 sets no limit. */
  chatRechargeLimit = 0;
  isInfoRefAll = false;
  /** The partner of the conversation that was opened last. */
  CurFrinedChatTargetId = 0n;
  private channel = ChatChannel.WORLD;
  /** The call for help that waits for the player to send it. */
  private pendingHelp: Required<ChatSendSupportParam> | undefined;

  get CurChannel(): ChatChannel {
    return this.channel;
  }
  set CurChannel(channel: ChatChannel) {
    if (channel === this.channel) return;
    this.channel = channel;
    vemo.message.dispatchEvent(GameEvent.ChatChannelChanged);
  }

  /** What the input begins with: the phrase of a waiting call for help, where that may be posted. */
  get content(): string {
    const type = this.pendingHelp?.supportType ?? 0;
    const phrase = HELP_PHRASES[type - 1];
    const allowed = globalParam().chatSupportChannels?.some(
      ({ supportType, channels }) => supportType === type && channels.includes(this.channel),
    );
    return phrase && allowed ? texts.get(phrase) : "";
  }

  getChatRechargeLimit(): number {
    return this.chatRechargeLimit;
  }
  setChatRechargeLimit(limit: number | bigint | undefined): void {
    this.chatRechargeLimit = Number(limit ?? 0);
  }

  getSystemTextContent(content: string): string {
    return systemText(content);
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(UIModuleEvent.OpenUI, (_event, id: string) => {
      if (id !== "MainView" || this.isInfoRefAll) return;
      this.isInfoRefAll = true;
      this.InfoRefAll();
    });
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id, isInit }) => {
      const opened = this.ChatChannelData.ChannelList.find(({ functionOpenId }) => functionOpenId === id);
      if (isInit && opened) this.askSoon(`Channel ${id}`, () => this.InfoReqType(opened.channelId), AT_ONCE);
    });
    // The histories are heard anew: what is said during a break of the connection reaches nobody who is cut off.
    const hearAnew = (): void => {
      this.ChatData.forget();
      this.InfoRefAll();
    };
    this.catchUpBy(hearAnew, { daily: false });
    // Or the dot would stay lit for somebody who is no longer listed.
    this.RegisterMessageListener(GameEvent.FriendChange, () => this.ChatData.CheckRed());
  }

  override AddNetListener(): void {
    for (const { channelId, talkEnumId } of this.ChatChannelData.ChannelList) {
      if (talkEnumId !== ChatTalkEnum.NONE) this.RegisterNetListener(ProtoCmdData[`CMD_35_${talkEnumId}`], this.onSent);
      if (channelId === ChatChannel.FRIEND) continue;
      this.RegisterNetListener(ProtoCmdData[`CMD_35_${HISTORIES[channelId]}`], (all) => this.onHistory(channelId, all));
    }
    this.RegisterNetListener(ProtoCmdData.CMD_35_3, this.onPrivateHistory);
    this.RegisterNetListener(ProtoCmdData.CMD_35_15);
    this.RegisterNetListener(ProtoCmdData.CMD_35_16);
    this.RegisterNetListener(ProtoCmdData.CMD_35_17);
    this.RegisterNetListener(ProtoCmdData.CMD_35_50, this.onMessage);
    this.RegisterNetListener(ProtoCmdData.CMD_35_51, this.onPrivateMessage);
    this.RegisterNetListener(ProtoCmdData.CMD_35_52, ({ values = [] }) => {
      for (const id of values) this.ChatData.RemoveSupportInfo(id);
    });
  }

  // Hearing

  InfoRefAll(): void {
    for (const { channelId } of this.ChatChannelData.ChannelList) this.InfoReqType(channelId);
  }

  InfoReqType(channel: ChatChannel): void {
    const unit = this.ChatChannelData.GetChannelData_channelId(channel);
    if (!unit || !FunctionManager.instance.checkFunctionOpen(unit.functionOpenId)) return;
    ProtoService[`C2S_35_${HISTORIES[channel]}`]();
  }

  /** For a message that the client has made itself, such as the copy of a broadcast. */
  OnReportUniqueNotity(notify: ChatNotify): void {
    this.ChatData.AddUniqueNotify(notify);
    vemo.message.dispatchEvent(GameEvent.ChatNotifyUpdate, notify);
  }

  C2SReadFriendRecord(partnerId: bigint): void {
    const marked = whenTrue(() => this.ChatData.RemoveFriendNewNotice(partnerId));
    const hasLeft = ServerService.reqQuietly(markRead({ value: partnerId }), marked);
    // Messages may follow one another faster than the gate lets requests out.
    const again = (): void => this.C2SReadFriendRecord(partnerId);
    if (!hasLeft) VTimer.instance.SetCd(`C2SReadFriendRecord ${partnerId}`, READ_AGAIN_AFTER, null, again);
  }

  private onHistory(channel: ChatChannel, { list = [] }: ChatListResult): void {
    this.ChatData.AddHistory(channel, list);
    this.C2SSendSupportInfoDelay();
    vemo.message.dispatchEvent(GameEvent.ChatRecorded, channel);
  }

  private onPrivateHistory({ list = [], playerResults = [] }: ChatFriendListResult): void {
    this.ChatData.AddPrivateHistory(list);
    for (const partner of playerResults) this.ChatData.AddFriendPlayer(partner);
    this.ChatData.CheckRed();
    this.C2SSendSupportInfoDelay();
    vemo.message.dispatchEvent(GameEvent.ChatFriendRecorded, ChatChannel.FRIEND);
  }

  private onMessage(notify: ChatNotify): void {
    this.ChatData.AddNotify(notify);
    if (notify.result?.type === ChatType.SUPPORT) this.C2SSendSupportInfoDelay();
    vemo.message.dispatchEvent(GameEvent.ChatNotifyUpdate, notify);
  }

  private onPrivateMessage(entry: ChatFriendResult): void {
    const { playerId: partnerId = 0n, chatResult } = entry;
    this.ChatData.AddFriendResult(entry);
    if (chatResult?.type === ChatType.SUPPORT) this.C2SSendSupportInfoDelay();
    // Who a new partner is says only the list of the recent ones.
    if (!this.ChatData.FriendPlayerDic.has(partnerId))
      this.askSoon("Partners", () => this.InfoReqType(ChatChannel.FRIEND), AT_ONCE);
    vemo.message.dispatchEvent(GameEvent.ChatFriendNotifyUpdate, partnerId);
  }

  // Speaking

  /** A text that holds a help phrase is never sent as text: it posts the waiting call, or nothing. */
  C2SMessage(content: string, channel: ChatChannel, type = ChatType.TEXT, targetId?: bigint): void {
    if (!ChatHelper.CheckIsOpen(channel, true)) return;
    if (!content) return TipsManager.toast(say("请输入聊天内容"));
    const unit = this.ChatChannelData.GetChannelData_channelId(channel);
    if (!unit) return;
    if (!FunctionManager.instance.checkFunctionOpen(unit.functionOpenId))
      return TipsManager.toast(say("该频道暂未开放"));
    if (this.GetSupportType(content) > 0) return this.C2SSendSupportLink(channel);
    const talk = unit.talkEnumId;
    if (talk === ChatTalkEnum.NONE) return TipsManager.toast(say("此频道无法说话"));
    const playerId = talk === ChatTalkEnum.FRIEND ? (targetId ?? this.CurFrinedChatTargetId) : GameManager.playerUid;
    ProtoService[`C2S_35_${talk}`]({ playerId, type, content });
  }

  private onSent({ chatBanEndTime = 0n }: ChatSendResult): void {
    const banEnd = Number(chatBanEndTime);
    if (banEnd > DateHelper.getTime()) void ProxyChatSilence.OpenAsync((notice) => notice.SetData(banEnd));
    vemo.message.dispatchEvent(GameEvent.ChatSendSuccess);
  }

  // Calls for help

  /** To one player it goes at once. For a channel the chat opens with the phrase, and the player sends it. */
  SendSupportLink(
    channel: ChatChannel,
    supportType: ChatSupportType,
    paramMap?: ReadonlyMap<ChatSupportKey, string> | null,
    playerId?: bigint | null,
  ): void {
    this.pendingHelp = { playerId: playerId ?? 0n, channel, supportType, paramMap: new Map(paramMap) };
    if (playerId) this.C2SSendSupportLink(ChatChannel.FRIEND);
    else void ProxyChat.OpenAsync_ChannelId(channel);
  }

  CleanSupportTempData(): void {
    this.pendingHelp = undefined;
  }

  /** The type whose phrase the text holds, or 0. */
  GetSupportType(text: string): number {
    return HELP_PHRASES.findIndex((phrase) => text.includes(texts.get(phrase))) + 1;
  }

  C2SSendSupportLink(channel: ChatChannel): void {
    const call = this.pendingHelp;
    if (!call) return;
    ProtoService.C2S_35_16({ ...call, channel }, ({ value }) => {
      if (!value) return;
      if (call.playerId > 0n) this.ChatData.RemoveFriendNewNotice(call.playerId);
      if (this.pendingHelp === call) this.CleanSupportTempData();
      vemo.message.dispatchEvent(GameEvent.ChatSendSuccess);
    });
  }

  /** A burst of links gives one request. */
  C2SSendSupportInfoDelay(): void {
    VTimer.instance.SetCd(LINK_TIMER, LINK_DELAY, null, () => this.C2SSendSupportInfo());
  }

  C2SSendSupportInfo(): void {
    const data = this.ChatData;
    const asked = new Set(data.chatSupportIds.filter((id) => !data.chatSupportInfoDic.has(id)));
    if (asked.size === 0) return;
    const answered = ({ list = [] }: ChatSupportItemListDto): void => {
      data.chatSupportIds = data.chatSupportIds.filter((id) => !asked.has(id));
      for (const detail of list) data.AddSupportInfo(detail);
    };
    const hasLeft = ServerService.reqQuietly(linkDetails({ values: [...asked] }), answered);
    // An earlier request is still under way.
    if (!hasLeft) this.C2SSendSupportInfoDelay();
  }
}

registerModel(ChatModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    ChatModel: ChatModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.ChatNotifyUpdate]: ChatNotify;
    [GameEvent.ChatFriendNotifyUpdate]: bigint;
    [GameEvent.ChatGoPrivate]: BriefPlayerResult;
    [GameEvent.ChatFriendTypeChanged]: FriendChannelTypeEnum;
  }
}
