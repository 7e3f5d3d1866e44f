/*
 * Shows one line of chat on the main screen. Events name a channel, `preview` takes the newest
 * message of that channel, and `write` turns the kept message into rich text. The message is kept
 * rather than its finished text, so each writing looks up names and emoji texts afresh.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { ChatChannel, ChatType } from "../../../config/openEnums.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { escapeRichText, RegexUtil } from "../../../framework/text/RegexUtil.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { say } from "../../../framework/text/say.ts";
import type { ChatMessageResult, ChatNotify } from "../../../net/messages/chat.ts";
import { mainModels } from "../mainModels.ts";
import { mainOpeners } from "../mainSlots.ts";
import { ScreenPart } from "./ScreenPart.ts";

/**
 * Counts the letters of the message alone; the sender's name isn't shortened.
 */
const MOST_LETTERS = 16;

/** The last thing that anybody has said, and the red packet at the line's end. */
export class ChatLine extends ScreenPart {
  _curChatChannelId: ChatChannel | undefined;
  private shown: ChatMessageResult | undefined;

  setUp(): void {
    const { screen } = this;
    this.view.chatBtn.node.active = mainOpeners.chatBtn !== undefined;
    screen.redMark("chat_redDot", RedDef.Red_Main_Chat);
    if (mainOpeners.redPacketBtn) screen.redMark("redPacketBtn", RedDef.Red_Red_Packet_Icon);
    screen.hear(GameEvent.ChatNotifyUpdate, (_event, notice: ChatNotify) => this.preview(notice.channelId ?? 0));
    screen.hear(GameEvent.ChatRecorded, (_event, channel: ChatChannel) => this.preview(channel));
    this.preview(ChatChannel.WORLD);
    this.follow(this.write);
  }

  /**
   * A channel without messages changes nothing, so the line goes on showing what came from another
   * one.
   */
  private preview(channel: ChatChannel): void {
    const notices = mainModels.ChatModel.ChatData.GetNotifyList_ChannelId(channel);
    if (!notices?.count) return;
    this._curChatChannelId = channel;
    const message = notices.Get(notices.count - 1)?.result;
    // A message that yields no words, such as one of a type not handled below, leaves the earlier
    // one standing.
    if (message && wordsOf(message)) this.shown = message;
    this.write();
  }

  private write(): void {
    const { shown } = this;
    if (!shown) return;
    // The name is a player's own text and is escaped, or its brackets would be read as markup.
    // Without a sender the system's name is used.
    const name = escapeRichText(shown.sender?.userName ?? say("系统"));
    this.view.chatLabel1.string = outlined(`<color=#ffa455>${say("%s：", name)}</color>${wordsOf(shown)}`);
  }
}

function wordsOf({ type = 0, content = "" }: ChatMessageResult): string {
  if (type === ChatType.TEXT)
    return shortened(RegexUtil.CleanColor(mainModels.ChatModel.getSystemTextContent(content)));
  // The content holds the emoji's number between hash signs: "#12#" becomes 12, which is looked up
  // in the table. An unknown number gives an empty string, as does any type other than text and
  // emoji.
  const emoji = type === ChatType.EMOJI && DataCache.tables.TbEmoji.get(Number(content.replaceAll("#", "")));
  return emoji ? `<color=#e57ddf>${shortened(texts.get(emoji.nameId))}</color>` : "";
}

/** Cut first and escaped then, so that neither a letter nor an escape is cut in two. */
const shortened = (text: string): string => escapeRichText(StringUtil.shorten(text, MOST_LETTERS, "....."));
