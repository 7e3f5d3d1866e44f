/*
 * Shows one of three pages in a single view: friends, recent partners or a conversation. Taps and
 * `ChatGoPrivate` go through `turnTo`, which sets the page, announces it and redraws even a list
 * that was flung. Incoming news calls `draw` directly and leaves a flung list where it is. The
 * lists and messages are read from the models at each drawing; only the page, the partner and the
 * messages last shown are kept here.
 */
import { ChatChannel } from "../../config/openEnums.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  RedDef,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import type { ChatMessageResult } from "../../net/messages/chat.ts";
import type { BriefStatePlayerResult } from "../../net/messages/players.ts";
import { isSame } from "./ChatData.ts";
import { FriendChannelTypeEnum as Page } from "./ChatDefine.ts";
import { ChatFrendListItemController } from "./ChatFrendListItem.ts";
import { MessageList } from "./MessageList.ts";

const RECENT = 900020132;
const MY_FRIENDS = 900020133;

export class ChatFriendView extends viewOf("ChatFriendView", {
  list_friend: Node,
  friend_top: Node,
  friendSwitchBtn: Button,
  friendSwitchBtn_redDot: Node,
  friendTopTitle: Label,
  listView_friend: VirtualList,
  list_content_friend: Node,
  content_top: Node,
  backBtn: Button,
  targetName: Label,
  friendContentListView: VirtualList,
}) {}

/** The private chat: friends, recent partners, and the conversation with one of them. */
export class ChatFriendController extends UIController<ChatFriendView> {
  static override readonly View = ChatFriendView;
  static readonly ViewPath = "Chat/ChatFriendView";
  private readonly model = models.ChatModel;
  private page = Page.FRIEND;
  private partnerId = 0n;
  private messages!: MessageList;
  /**
   * What the last drawing of a conversation showed, against which `hasNews` compares.
   */
  private shownMessages: readonly ChatMessageResult[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.page = Page.FRIEND;
    // Needs the view, so it is made here; no conversation can be drawn before this has run.
    this.messages = new MessageList(this, this.view.friendContentListView);
    this.tap("friendSwitchBtn", () => this.turnTo(this.page === Page.FRIEND ? Page.RECORD : Page.FRIEND));
    this.tap("backBtn", () => this.turnTo(Page.FRIEND));
    // Partner and name are set before the turn, because `turnTo` draws at once and reads the
    // partner.
    this.hear(GameEvent.ChatGoPrivate, (_event, { id = 0n, userName = "" }) => {
      this.partnerId = id;
      this.view.targetName.string = userName;
      this.turnTo(Page.CHATONE);
    });
    // News move no list that the player has flung.
    const follow = (): void => this.draw({ evenIfFlung: false });
    // The people lists are redrawn after any private history, since it may bring new partners or
    // last messages. An open conversation is redrawn only when it has news.
    this.hear(GameEvent.ChatFriendRecorded, (_event, channel: ChatChannel) => {
      if (channel === ChatChannel.FRIEND && (this.page !== Page.CHATONE || this.hasNews)) follow();
    });
    // In a list anybody's message can change a row; in a conversation only its own partner's
    // counts.
    this.hear(GameEvent.ChatFriendNotifyUpdate, (_event, partnerId) => {
      if (this.page !== Page.CHATONE || partnerId === this.partnerId) follow();
    });
    this.hear(GameEvent.FriendChange, () => this.page === Page.FRIEND && follow());
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key: string) => {
      if (key === RedDef.Red_Chat_Channel_Chatone) this.markSwitch();
    });
  }

  ToShow(): void {
    this.draw({ evenIfFlung: true });
  }

  private draw(scrolling: { evenIfFlung: boolean }): void {
    const { page, view } = this;
    view.list_friend.active = page !== Page.CHATONE;
    view.list_content_friend.active = page === Page.CHATONE;
    if (page === Page.CHATONE) this.showConversation(scrolling);
    else if (page === Page.RECORD) this.showPeople(RECENT, [...this.model.ChatData.FriendPlayerDic.values()]);
    else this.showPeople(MY_FRIENDS, models.FriendModel.GetBriefStatePlayerResultList() ?? []);
  }

  /**
   * The page is set before the event goes out, so listeners and the drawing both find the new one.
   */
  private turnTo(page: Page): void {
    this.page = page;
    vemo.message.dispatchEvent(GameEvent.ChatFriendTypeChanged, page);
    this.ToShow();
  }

  private showPeople(title: number, people: readonly BriefStatePlayerResult[]): void {
    this.view.friendTopTitle.string = texts.get(title);
    this.markSwitch();
    this.fillList("listView_friend", people, ChatFrendListItemController, (row, one) => row.SetData(this.page, one));
  }

  /** Somebody has written who is on the other page only. */
  private markSwitch(): void {
    // If friend 7 and recent partner 9, who is no friend, are both unread, the dot shows because
    // of 9; with 7 alone it stays dark. On the recent page it is always dark.
    const { unreadPartners } = this.model.ChatData;
    this.view.friendSwitchBtn_redDot.active =
      this.page === Page.FRIEND && unreadPartners.some((id) => !models.FriendModel.isFriendById(id));
  }

  /**
   * Each drawing also reports the talk as read, which is how a message that arrives while it is
   * open loses its notice. The target must be set here, since `C2SMessage` sends to it when no
   * other is given.
   */
  private showConversation(scrolling: { evenIfFlung: boolean }): void {
    const { model, partnerId, conversation } = this;
    model.C2SReadFriendRecord(partnerId);
    model.CurFrinedChatTargetId = partnerId;
    this.shownMessages = conversation;
    this.messages.show(conversation, scrolling);
  }

  /**
   * Entries without a `chatResult` drop out, as `flatMap` flattens the empty array to nothing. The
   * result is a new array each time, so compare it by content and not by identity.
   */
  private get conversation(): ChatMessageResult[] {
    const entries = this.model.ChatData.ChatFriendDic.get(this.partnerId)?.elements ?? [];
    return entries.flatMap(({ chatResult }) => chatResult ?? []);
  }

  /** A history that was asked for on somebody else's account brings none, and moves no conversation in which the player reads back. */
  private get hasNews(): boolean {
    // Length alone wouldn't do: a talk is capped at 100 entries, so a full one drops its oldest
    // for each new message and stays at 100. Comparing place by place notices the shift.
    const { conversation, shownMessages } = this;
    const isShown = (message: ChatMessageResult, index: number): boolean => isSame(message, shownMessages[index]);
    const isWhole = conversation.length === shownMessages.length && conversation.every(isShown);
    // A notice that is still set counts as news even if the messages are the same, so the redraw
    // asks again to mark them read.
    return !isWhole || this.model.ChatData.ChatFriendNewNoticeDic.has(this.partnerId);
  }
}
