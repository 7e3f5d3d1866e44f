/*
 * Fills the text bubbles, emoji bubbles and centre lines of a chat row. Text goes through write,
 * which wraps the label, lets the item resize itself and asks the row to measure again; update
 * repeats that when the label's box has changed since. Bubble pictures and colours follow the
 * sender's bubble id and are set through RowItem, which puts the prefab's values back afterwards.
 * The row also uses topReceiverOf, to decide whether a packet gets a line beneath it.
 */
import { ChatType } from "../../../config/openEnums.ts";
import { RegexUtil } from "../../../framework/text/RegexUtil.ts";
import { fillLiterally, type Markup, readPacket, systemText, tipText } from "../../../game/common/chatContent.ts";
import { Color, DataCache, Label, models, ResHelper, Sprite, texts, viewOf } from "../../../game/kit.ts";
import type { ChatMessageResult } from "../../../net/messages/chat.ts";
import { emojiPath } from "../ChatEmoji.ts";
import { type Row, RowItem } from "./RowItem.ts";

/**
 * Left and right prefabs share one shape, so a single base class can fill either.
 */
const talk = { contentBg: Sprite, contentLabel: Label };
const emoji = { contentBg: Sprite, contetnSp: Sprite };
export class ChatContentItem_talkLeft extends viewOf("ChatContentItem_talkLeft", talk) {}
export class ChatContentItem_talkRight extends viewOf("ChatContentItem_talkRight", talk) {}
export class ChatContentItem_emojiLeft extends viewOf("ChatContentItem_emojiLeft", emoji) {}
export class ChatContentItem_emojiRight extends viewOf("ChatContentItem_emojiRight", emoji) {}
export class ChatContentItem_text extends viewOf("ChatContentItem_text", { contentLabel: Label }) {}

const PLAIN_BUBBLE = 1;
const LUCKIEST = 900005309;
const WIDTH = { player: 330, system: 420, centre: 390 };
/**
 * A wrapped box lower than this holds a single line.
 */
const TWO_LINES = 37;
/**
 * Added to the text's size: words of 200 by 30 give a bubble of 265 by 56.
 */
const MARGIN = { x: 65, y: 26 };
/** Only the broadcasts' strip colours the server's words. What is put into them, such as a player's name, stays as it is. */
const WITHOUT_TAGS: Markup = { words: RegexUtil.CleanColor, value: (text) => text };

/** A text to whose size the item fits itself, also when a face that it needs comes only later. */
abstract class Words<V extends ChatContentItem_text> extends RowItem<V> {
  /**
   * Kept so that update can repeat the layout with the same text, width and resize; the next write
   * replaces it.
   */
  private layOut: (() => void) | undefined;
  private laidOut = 0;

  /** Wraps the text at that width; a single line is only as wide as it needs. */
  protected write(row: Row, text: string, most: number, resize: (width: number, height: number) => void): void {
    const label = this.view.contentLabel;
    const box = label.node.transform!;
    this.layOut = () => {
      // Wrapping comes first, as only the wrapped height shows whether one line is enough. With a
      // box 30 high the overflow becomes none and the width shrinks to the words; at 60 the full
      // width stays.
      label.overflow = "resizeHeight";
      box.width = most;
      label.string = text;
      label.refresh();
      if (box.height < TWO_LINES) label.overflow = "none";
      resize(box.width, box.height);
      // Recorded after the layout's own changes, so that update does not take them for new ones
      // and lay out again without end.
      this.laidOut = box.version;
      row.measureAgain();
    };
    this.layOut();
  }

  /**
   * Compares versions and not sizes, so the text is laid out again only after something else has
   * touched the box.
   */
  override update(): void {
    if (this.view.contentLabel.node.transform!.version !== this.laidOut) this.layOut?.();
  }
}

abstract class Talk extends Words<ChatContentItem_talkLeft> {
  protected abstract wordsOf(message: ChatMessageResult): string;

  updateData(message: ChatMessageResult, row: Row): void {
    const { contentBg, contentLabel } = this.view;
    // An id of 0 falls back to the plain bubble just as a missing one does, which ?? would not do.
    const bubble = DataCache.tables.TbChatBubble.get(message.sender?.chatBubbleId || PLAIN_BUBBLE);
    if (bubble) {
      this.change(contentLabel, "color", Color.hex(bubble.chatColor));
      this.changePicture(contentBg, ResHelper.getChatAtlasPath(bubble.chatIcon));
    }
    this.write(row, this.wordsOf(message), message.sender ? WIDTH.player : WIDTH.system, (width, height) => {
      // The item's own node needs the size too, because the row adds up the heights of the items'
      // nodes and not of their backgrounds.
      for (const { node } of [contentBg, this]) node.transform!.setSize(width + MARGIN.x, height + MARGIN.y);
    });
  }
}

export class ChatContentItem_talkLeftController extends Talk {
  static override readonly View = ChatContentItem_talkLeft;

  protected wordsOf({ type, content = "", sender }: ChatMessageResult): string {
    // Only text without a sender gets the tag-stripping markup; a player's text goes through
    // systemText with its default.
    return type === ChatType.TALK_TEXT_TIP ? tipText(content) : systemText(content, sender ? undefined : WITHOUT_TAGS);
  }
}

export class ChatContentItem_talkRightController extends Talk {
  static override readonly View = ChatContentItem_talkRight;

  protected wordsOf({ content = "" }: ChatMessageResult): string {
    // The player's own words are shown exactly as they are, without passing through systemText.
    return content;
  }
}

class Emoji extends RowItem<ChatContentItem_emojiLeft> {
  updateData({ sender, content = "" }: ChatMessageResult): void {
    const bubble = DataCache.tables.TbChatBubble.get(sender?.chatBubbleId ?? 0);
    // Without a matching bubble row the path is undefined and the prefab's background stays.
    this.changePicture(this.view.contentBg, bubble && ResHelper.getChatAtlasPath(bubble.chatIcon));
    // Every # is dropped before the conversion, so "#12#" becomes 12, and empty content becomes 0.
    this.changePicture(this.view.contetnSp, emojiPath(Number(content.replaceAll("#", ""))));
  }
}

export class ChatContentItem_emojiLeftController extends Emoji {
  static override readonly View = ChatContentItem_emojiLeft;
}
export class ChatContentItem_emojiRightController extends Emoji {
  static override readonly View = ChatContentItem_emojiRight;
}

/** Who got the most out of the packet that a message announces, once the server has said so. */
export function topReceiverOf({ content }: ChatMessageResult): string | undefined {
  const packet = readPacket(content);
  // Stays undefined for content that is no packet, and for a packet without search info.
  return packet && models.RedPacketModel.redData.GetSeachInfo(packet.id)?.topReceiverName;
}

/** A line in the middle: what the system says, or who was luckiest with a packet. */
export class ChatContentItem_textController extends Words<ChatContentItem_text> {
  static override readonly View = ChatContentItem_text;

  updateData(message: ChatMessageResult, row: Row): void {
    // The same item serves system text and packets, so the type decides first; any other message
    // skips the packet lookup.
    const luckiest = message.type === ChatType.RED_PACKET && topReceiverOf(message);
    const words = luckiest
      ? fillLiterally(texts.get(LUCKIEST), message.sender?.userName ?? "", luckiest)
      : systemText(message.content ?? "", WITHOUT_TAGS);
    // There is no background here, so the item takes the text's size without a margin.
    this.write(row, words, WIDTH.centre, (width, height) => this.node.transform!.setSize(width, height));
  }
}
