/*
 * Fills a panel with emoji cells and sends the tapped one through the chat model to the current
 * channel. Index and emoji id differ by one in both the picture and the message, and the two must
 * stay in step.
 */
import { ChatType } from "../../config/openEnums.ts";
import { at, DataCache, models, ResHelper, Sprite, UIController, VirtualList, viewOf } from "../../game/kit.ts";

const EMOJIS = 24;

/**
 * Undefined when the table has no such emoji, which leaves the cell without a path.
 */
export function emojiPath(id: number): string | undefined {
  const emoji = DataCache.tables.TbEmoji.get(id);
  return emoji && ResHelper.getChatEmojiPath(emoji.pathName);
}

export class ChatEmojiItem extends viewOf("ChatEmojiItem", { icon: Sprite }) {}

class ChatEmojiItemController extends UIController<ChatEmojiItem> {
  static override readonly View = ChatEmojiItem;
}

export class ChatEmojiView extends viewOf("ChatEmojiView", { listView: at("bg/ScrollView@listView", VirtualList) }) {}

/** A tap sends an emoji. The cells are no buttons, so the tap goes on to the chat's body, which closes the panel. */
export class ChatEmojiController extends UIController<ChatEmojiView> {
  static override readonly View = ChatEmojiView;
  static readonly ViewPath = "Chat/ChatEmojiView";

  /**
   * Cell 0 shows emoji 1 and sends "#1"; the last, cell 23, sends "#24". No target is passed, so
   * in the friend channel the message goes to the partner in `CurFrinedChatTargetId`.
   */
  UpdateView(): void {
    const chat = models.ChatModel;
    this.fillList(
      "listView",
      EMOJIS,
      ChatEmojiItemController,
      (cell, index) => cell.setPicture("icon", emojiPath(index + 1)),
      { onTap: (index) => chat.C2SMessage(`#${index + 1}`, chat.CurChannel, ChatType.EMOJI) },
    );
  }
}
