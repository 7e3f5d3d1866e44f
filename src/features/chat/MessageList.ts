import type { UIController, VirtualList } from "../../game/kit.ts";
import type { ChatMessageResult } from "../../net/messages/chat.ts";
import { ChatContentItemController } from "./rows/ChatContentItem.ts";

type Owner = Pick<UIController, "scheduleOnce" | "fillList">;

/**
 * Messages in a list whose rows know their heights only once they are drawn. Messages that are new to it are all drawn
 * once, to be measured; from then on only the visible ones exist. Heights are kept by message, since in a full channel
 * each arrival shifts every index: so one more message costs a screenful of rows, not a hundred.
 */
export class MessageList {
  private readonly heights = new WeakMap<ChatMessageResult, number>();
  private readonly rows = new Set<ChatContentItemController>();
  private wantsEnd = false;
  private isLayoutDue = false;

  constructor(
    private readonly owner: Owner,
    private readonly list: VirtualList,
  ) {}

  /** Ends at the newest message, unless the player has flung the list and `evenIfFlung` isn't set. */
  show(messages: readonly ChatMessageResult[], { evenIfFlung = true } = {}): void {
    const { list, heights } = this;
    this.wantsEnd = evenIfFlung || !list.isFlung;
    for (const [index, message] of messages.entries()) {
      const height = heights.get(message);
      if (height !== undefined) list.updateItemCustomSize(index, height);
    }
    // The last one is measured when it comes into view.
    list.virtual = messages.slice(0, -1).every((message) => heights.has(message));
    this.owner.fillList(list, messages, ChatContentItemController, (row, message) => {
      this.rows.add(row);
      row.SetListView(list);
      row.SetCallBack((_index, height) => this.onMeasured(message, height));
      row.SetData(message);
    });
    if (this.wantsEnd) list.scrollToBottom();
  }

  private onMeasured(message: ChatMessageResult, height: number): void {
    const { list } = this;
    const before = this.heights.get(message);
    this.heights.set(message, height);
    // A row that grows later mustn't push the newest message out of sight.
    if (before !== height && !list.isScrolling) this.wantsEnd ||= list.scrollOffset.y >= list.maxScrollOffset.y - 1;
    if (this.isLayoutDue) return;
    this.isLayoutDue = true;
    this.owner.scheduleOnce(() => this.layOut());
  }

  private layOut(): void {
    const { list } = this;
    this.isLayoutDue = false;
    // Spare cells stand at no index, and nobody waits for them.
    for (const row of this.rows) if (!row.isContentSizeUpdated && list.indexOf(row.node) >= 0) return;
    if (list.isStale()) list.arrange();
    if (this.wantsEnd && !list.isFlung) list.scrollToBottom();
    this.wantsEnd = false;
    if (list.virtual) return;
    list.virtual = true;
    list.arrange();
  }
}
