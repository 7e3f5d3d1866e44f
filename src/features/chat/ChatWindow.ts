/*
 * Draws the chat window: a tab for each channel the model reports as open, one list for the
 * messages of the shown channel, and the input below. Selecting a tab leads to OnClickMenu, which
 * sets `shown` and the model's current channel together; news redraws the list only if it concerns
 * the shown channel. On the friends' tab a child page takes over, and ChatFriendTypeChanged
 * decides whether the input is visible. The static openers open the window first, then wait for
 * the row prefabs, then run the caller's callback and only after that choose the channel.
 */
import { ChatChannel } from "../../config/openEnums.ts";
import { instantiate } from "../../engine/assets/Prefab.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { ScrollView } from "../../engine/widgets/ScrollView.ts";
import { ToggleGroup } from "../../engine/widgets/Toggle.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { UIModuleEvent } from "../../framework/window/UIModuleManager.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  Label,
  type LayerType,
  models,
  Node,
  proxyOf,
  RedDef,
  Sprite,
  say,
  TipsManager,
  Toggle,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import type { BriefPlayerResult } from "../../net/messages/players.ts";
import { ProxyRedPacket } from "../redPacket/RedPacketWindow.ts";
import type { ChannelUnit } from "./ChatChannelData.ts";
import { ChatTalkEnum, FriendChannelTypeEnum } from "./ChatDefine.ts";
import { ChatEmojiController } from "./ChatEmoji.ts";
import { ChatFriendController } from "./ChatFriend.ts";
import { MessageList } from "./MessageList.ts";
import { rowItems } from "./rows/ChatContentItem.ts";

const TYPE_HERE = 900020125;
const IS_READ_ONLY = 900020128;
const MAKES_WAY_FOR = ["RoleView", "PartnerView", "CopyView", "ShopView"];

export class ChatView extends viewOf("ChatView", {
  bg_1: Sprite,
  closeBtn: Button,
  menuList: ScrollView,
  menuGroupLayout: ToggleGroup,
  menuItem: Toggle,
  menuName: Label,
  redDot: Node,
  contentGroup: VirtualList,
  friendParent: Node,
  redBag_btn: Button,
  redBag_redDot: Node,
  BottomGroup: Node,
  textGroup: Node,
  toVoiceBtn: Button,
  inputNode: EditBox,
  EmojiBtn: Button,
  sendBtn: Button,
  bottomTips: Label,
}) {}

/** One channel at a time, with the input below it. On the friends' tab the private chat takes the list's place. */
export class ChatController extends UIController<ChatView> {
  private readonly model = models.ChatModel;
  /**
   * Keeps the tabs in the order they were added, which `start` and PreShowChannelId rely on when
   * they fall back to the first one.
   */
  private readonly MenuItemDic = new Map<ChatChannel, Toggle>();
  private messages!: MessageList;
  /**
   * Undefined until a tab has been drawn. OnClickMenu returns early when it already holds the
   * selected channel.
   */
  private shown: ChatChannel | undefined;
  /**
   * The text of the latest send, kept so that the answer clears the input only if nothing else
   * stands there by then.
   */
  private sentText = "";
  /** The opener is about to name a channel, so the first one isn't drawn in vain. */
  awaitsChannel = false;
  /** With whom the private chat begins, as soon as it is there. */
  awaitedPartner: BriefPlayerResult | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model, view } = this;
    this.messages = new MessageList(this, view.contentGroup);
    // Only this button also cleans the model's temporary support data; the close on
    // UIModuleEvent.OpenUI leaves it alone.
    this.tap("closeBtn", () => {
      this.Close();
      model.CleanSupportTempData();
    });
    this.tap(view.bg_1.node, () => this.closeEmojiView());
    this.tap("EmojiBtn", () => this.putChild(view.bg_1.node, ChatEmojiController, (panel) => panel.UpdateView()));
    this.tap("sendBtn", () => {
      this.sentText = view.inputNode.string;
      model.C2SMessage(this.sentText, model.CurChannel);
    });
    this.tap("toVoiceBtn", () => TipsManager.toast(say("语音功能暂未开启")));
    this.tap("redBag_btn", () => ProxyRedPacket.Open());
    this.redMark("redBag_redDot", RedDef.Red_Red_Packet_Icon);

    this.hear(UIModuleEvent.OpenUI, (_event, id: string) => {
      if (MAKES_WAY_FOR.includes(id)) this.Close();
    });
    // Both events may concern a channel that isn't on screen; onNews drops those.
    this.hear(GameEvent.ChatNotifyUpdate, (_event, { channelId }) => this.onNews(channelId));
    this.hear(GameEvent.ChatRecorded, (_event, channel: ChatChannel) => this.onNews(channel));
    // What has been typed since then, or before an emoji was picked, is still to be sent.
    this.hear(GameEvent.ChatSendSuccess, () => view.inputNode.string === this.sentText && this.clearInput());
    // On the friends' tab the input belongs to the one-to-one page alone. Entering that page
    // empties it, and leaving it takes the emoji panel away as well.
    this.hear(GameEvent.ChatFriendTypeChanged, (_event, page) => {
      view.BottomGroup.active = page === FriendChannelTypeEnum.CHATONE;
      if (view.BottomGroup.active) this.clearInput();
      else this.closeEmojiView();
    });

    // No tab is selected while they are being added, so the group has to permit that. OnClickMenu
    // withdraws the permission once a channel is drawn.
    view.menuGroupLayout.allowSwitchOff = true;
    for (const unit of model.ChatChannelData.GetChannelList_IsOpen()) this.addChannel(unit);
  }

  override OnStartShow(): void {
    this.view.redBag_btn.node.active = FunctionManager.instance.IsOpen(FunctionOpenEnum.RED_PACKET);
  }

  override start(): void {
    // Without a named channel the first tab is selected. If no channel is open there is no tab,
    // and nothing happens.
    if (!this.awaitsChannel && !this.shown) [...this.MenuItemDic.values()][0]?.select();
  }

  /** The world stands in for a channel that has no tab. */
  PreShowChannelId(channel: ChatChannel): void {
    const tabs = this.MenuItemDic;
    // Forgotten first, or OnClickMenu would return early when the requested channel is the one
    // already shown.
    this.shown = undefined;
    (tabs.get(channel) ?? tabs.get(ChatChannel.WORLD) ?? [...tabs.values()][0])?.select();
  }

  closeEmojiView(): void {
    this.putChild(this.view.bg_1.node, null);
  }

  private addChannel(unit: ChannelUnit): void {
    const node = instantiate(this.view.menuItem.node);
    node.active = true;
    node.getComponentInChildren(Label)!.string = unit.channelName;
    this.view.menuGroupLayout.node.addChild(node);
    // Of the tabs built here, only the friends' one has its dot bound to a red mark.
    if (unit.channelId === ChatChannel.FRIEND) {
      this.redMark(node.getChildByName("Node@redDot")!, RedDef.Red_Chat_Channel_Chatone);
    }
    const toggle = node.getComponent(Toggle)!;
    this.MenuItemDic.set(unit.channelId, toggle);
    this.addTab(toggle, { onSelect: () => this.OnClickMenu(unit) });
  }

  private OnClickMenu({ channelId, channelName, talkEnumId }: ChannelUnit): void {
    // Selecting the shown channel again changes nothing, so text being typed isn't overwritten by
    // `model.content` further down.
    if (channelId === this.shown) return;
    const { model, view } = this;
    // Set together, because the send button posts to `model.CurChannel` while news is compared
    // with `shown`.
    this.shown = model.CurChannel = channelId;
    view.menuGroupLayout.allowSwitchOff = false;
    const isPrivate = channelId === ChatChannel.FRIEND;
    const isReadOnly = talkEnumId === ChatTalkEnum.NONE;
    // Switches both back on after a visit to the friends' tab. For that tab itself they are left
    // as they are here: `fill` hides the input, and the list goes in the last callback below.
    if (!isPrivate) view.BottomGroup.active = view.contentGroup.node.active = true;
    view.friendParent.active = isPrivate;
    view.textGroup.active = !isReadOnly;
    view.bottomTips.node.active = isReadOnly;
    view.bottomTips.string = channelName + texts.get(IS_READ_ONLY);
    // The input takes over the model's text on each change of channel, so a phrase the model has
    // prepared appears here ready to send.
    view.inputNode.string = model.content;
    view.inputNode.placeholder = model.ChatHelper.GetChatPlaceholder(channelId);
    if (isPrivate || isReadOnly) this.closeEmojiView();
    if (!isPrivate) this.showMessages(channelId, { evenIfFlung: true });
    // The input is hidden before ToShow, so that a page change reported from then on has the last
    // word. The awaited partner is announced after ToShow and then forgotten, or a later visit to
    // the tab would start the same conversation again.
    const fill = (panel: ChatFriendController): void => {
      view.BottomGroup.active = false;
      panel.ToShow();
      if (this.awaitedPartner) vemo.message.dispatchEvent(GameEvent.ChatGoPrivate, this.awaitedPartner);
      this.awaitedPartner = undefined;
    };
    this.putPage("friendParent", isPrivate && ChatFriendController, fill, () => {
      view.contentGroup.node.active = false;
    });
  }

  private onNews(channel: ChatChannel | undefined): void {
    // The first check matters before a tab is drawn: an event without a channel would otherwise
    // equal the undefined `shown`.
    if (channel && channel === this.shown) this.showMessages(channel, { evenIfFlung: false });
  }

  private showMessages(channel: ChatChannel, scrolling: { evenIfFlung: boolean }): void {
    // A channel without a list yet is drawn empty, and entries without a result are left out, so
    // row numbers can differ from positions in the model's list.
    const notices = this.model.ChatData.GetNotifyList_ChannelId(channel)?.elements ?? [];
    const messages = notices.flatMap(({ result }) => result ?? []);
    this.messages.show(messages, scrolling);
  }

  private clearInput(): void {
    this.view.inputNode.string = "";
    this.view.inputNode.placeholder = texts.get(TYPE_HERE);
  }
}

export class ProxyChat extends proxyOf({
  view: ChatView,
  controller: ChatController,
  prefab: "uiprefab/Chat/ChatView",
}) {
  static readonly preLoadPrefabs = rowItems.map(({ View }) => View.NAME);

  /** Settles when the window is open; `onOpened` and the channel wait for the rows' prefabs. */
  static OpenAsync_ChannelId(
    channel = ChatChannel.CROSS,
    onOpened?: ((window: ChatController) => void) | null,
    onClosed?: (() => void) | null,
    layer?: LayerType,
  ): Promise<ChatController> {
    const prepare = (window: ChatController): void => {
      // Set before the prefabs are requested, so that `start` doesn't select the first tab while
      // they load.
      window.awaitsChannel = true;
      const show = window.ifOpen(() => {
        // The callback runs before the channel is chosen. OpenPrivate depends on this: it sets
        // `awaitedPartner` here, and `fill` reads it when the friends' page is put in.
        onOpened?.(window);
        window.PreShowChannelId(channel);
      });
      ProxyChat.PreLoadPrefabs(show);
    };
    return ProxyChat.OpenAsync(prepare, onClosed, layer);
  }

  /** Opens the conversation with a player, above whatever has opened since the chat did. */
  static OpenPrivate(partner: BriefPlayerResult): void {
    ProxyChat.Close();
    void ProxyChat.OpenAsync_ChannelId(ChatChannel.FRIEND, (window) => {
      window.awaitedPartner = partner;
    });
  }

  static PreLoadPrefabs(onAllReady: () => void): void {
    // Counts the prefabs still to come. They may finish in any order; with three names the count
    // goes 3, 2, 1, 0, and the one that reaches 0 calls back.
    let left = ProxyChat.preLoadPrefabs.length;
    for (const name of ProxyChat.preLoadPrefabs) {
      VPoolManager.instance.cache(`uiprefab/Chat/${name}`, 1, () => {
        if (--left === 0) onAllReady();
      });
    }
  }
}
