/*
 * Builds one chat message as a row of pooled items. SetData empties the row, chooses the items by
 * message type and by whether the message is the player's own, and requests each into a slot.
 * Every arriving item is filled and counted off, and update measures the row once none is
 * outstanding. The height then goes to the list, to the row's own node and to the callback. Items
 * that change size later call measureAgain, which starts the measuring over.
 */
import { ChatType } from "../../../config/openEnums.ts";
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { Node, UIController, type VirtualList, viewOf } from "../../../game/kit.ts";
import type { ChatMessageResult } from "../../../net/messages/chat.ts";
import { isOwn } from "../ChatData.ts";
import {
  ChatContentItem_emojiLeftController as EmojiLeft,
  ChatContentItem_emojiRightController as EmojiRight,
  ChatContentItem_textController as Line,
  ChatContentItem_talkLeftController as TalkLeft,
  ChatContentItem_talkRightController as TalkRight,
  topReceiverOf,
} from "./bubbles.ts";
import {
  ChatContentItem_familyHelpController as FamilyHelp,
  ChatContentItem_redPacketController as Packet,
  ChatContentItem_supportController as Support,
} from "./cards.ts";
import {
  ChatContentItem_headLeftController as HeadLeft,
  ChatContentItem_headRightController as HeadRight,
  ChatContentItem_headSystemLeftController as HeadSystem,
} from "./heads.ts";
import type { Row, RowItem } from "./RowItem.ts";

export class ChatContentItem extends viewOf("ChatContentItem", {
  groupLeftNode: Node,
  headLeftNode: Node,
  contentLeftNode: Node,
  groupRightNode: Node,
  headRightNode: Node,
  contentRightNode: Node,
  groupCenterNode: Node,
  headCenterNode: Node,
  contentCenterNode: Node,
}) {
  static readonly VIEWPATH = "Chat/ChatContentItem";
}

type Item = CellClass<RowItem>;

/** All that a row may hold. */
export const rowItems: readonly Item[] = [
  ...[EmojiLeft, EmojiRight, FamilyHelp, HeadLeft, HeadRight, Packet],
  ...[HeadSystem, TalkLeft, TalkRight, Line, Support],
];

/** What stands beside a head, by the kind of message. */
const contents: Partial<Record<number, { readonly left: Item; readonly right: Item }>> = {
  [ChatType.TEXT]: { left: TalkLeft, right: TalkRight },
  [ChatType.EMOJI]: { left: EmojiLeft, right: EmojiRight },
  [ChatType.RED_PACKET]: { left: Packet, right: Packet },
  [ChatType.FAMILY_ASSIST]: { left: FamilyHelp, right: FamilyHelp },
  [ChatType.SUPPORT]: { left: Support, right: Support },
};

/**
 * This offset also counts towards the height: a content item 60 high reaches 100.15, which makes a
 * row of 101.
 */
const BELOW_NAME = -40.15;
const BELOW_PACKET = -115;
/**
 * Each slot with its resting x and y. SetData restores these for every message because a packet's
 * line moves the centre slot, and measure walks the same table.
 */
const SLOTS = [
  ["headLeftNode", 0, 0],
  ["headRightNode", 0, 0],
  ["headCenterNode", 0, 0],
  ["contentLeftNode", 94.874, BELOW_NAME],
  ["contentRightNode", -93.613, BELOW_NAME],
  ["contentCenterNode", 0, BELOW_NAME],
] as const;

/** One message in a list. It takes its items from the pools, and tells its height when all of them have come. */
export class ChatContentItemController extends UIController<ChatContentItem> implements Row {
  static override readonly View = ChatContentItem;
  isContentSizeUpdated = false;
  private message: ChatMessageResult = {};
  /**
   * Item classes already asked for by the present message, so each is added at most once.
   */
  private readonly requested = new Set<Item>();
  /**
   * Items requested but not yet filled; measuring waits until this is zero.
   */
  private loading = 0;
  private list: VirtualList | undefined;
  private onMeasured: ((index: number, height: number) => void) | undefined;

  SetListView(list: VirtualList): void {
    this.list = list;
  }
  SetCallBack(onMeasured: (index: number, height: number) => void): void {
    this.onMeasured = onMeasured;
  }

  SetData(message: ChatMessageResult): void {
    // This also calls off what is still on its way for the last message.
    this.DisposeAllCacheChildUI();
    // Without this, request would refuse an item class that the previous message had used as well.
    this.requested.clear();
    // Requests that were called off never count themselves down, so a leftover count would keep
    // the new message from being measured.
    this.loading = 0;
    this.message = message;
    this.measureAgain();
    const { view } = this;
    for (const [slot, x, y] of SLOTS) view[slot].setPosition(x, y);

    const { type = 0, sender } = message;
    // A type outside the table leaves the row without items unless a branch below handles it. Such
    // a row still measures 41, from the content slots' offset of 40.15.
    const content = contents[type];
    // The order matters: text without a sender must be caught before the general branches, which
    // would give it a player's head.
    if (type === ChatType.SYSTEM_TEXT) this.request(Line, view.headCenterNode);
    else if (type === ChatType.TALK_TEXT_TIP || (type === ChatType.TEXT && !sender)) {
      this.request(HeadSystem, view.headLeftNode);
      this.request(TalkLeft, view.contentLeftNode);
    } else if (content && isOwn(message)) {
      this.request(HeadRight, view.headRightNode);
      this.request(content.right, view.contentRightNode);
    } else if (content) {
      this.request(HeadLeft, view.headLeftNode);
      this.request(content.left, view.contentLeftNode);
    }
    // The luckiest may be known already when the row is filled; otherwise the packet card calls
    // this again after a search update.
    if (type === ChatType.RED_PACKET) this.ShowContentRedPacketTop();
  }

  /** Names the luckiest under an empty packet. A row that has told its height already tells it again. */
  ShowContentRedPacketTop(): void {
    if (!topReceiverOf(this.message)) return;
    this.view.contentCenterNode.setPosition(0, BELOW_PACKET);
    this.request(Line, this.view.contentCenterNode);
  }

  measureAgain(): void {
    this.isContentSizeUpdated = false;
  }

  override update(): void {
    if (!this.isContentSizeUpdated && this.loading === 0) this.measure();
  }

  private request(item: Item, slot: Node): void {
    if (this.requested.has(item)) return;
    this.requested.add(item);
    // Counted before the item is requested, so a callback that runs at once brings the count back
    // to zero and not below it.
    this.loading++;
    this.measureAgain();
    this.AddCacheChildUI(item, `Chat/${item.View.NAME}`, slot, (child) => {
      child.node.setPosition(0, 0);
      // The item is filled before it is counted off, so the row is not measured with the size of
      // an unfilled item.
      child.updateData(this.message, this);
      this.loading--;
    });
  }

  private measure(): void {
    this.isContentSizeUpdated = true;
    const index = this.list?.indexOf(this.node) ?? -1;
    // A row that has no list, or is not in it, reports no height.
    if (index < 0) return;
    let height = 0;
    for (const [name] of SLOTS) {
      const slot = this.view[name];
      const items = this._cacheChildUi.filter(({ node }) => node.parent === slot);
      // Heights of items in one slot are added to the slot's distance from the top. A bubble 56
      // high at -40.15 reaches 96.15, rounded up to 97, and the slot that reaches furthest sets
      // the row's height.
      const reach = items.reduce((sum, { node }) => sum + node.transform!.height, Math.abs(slot.y));
      height = Math.max(height, Math.ceil(reach));
    }
    this.list?.updateItemCustomSize(index, height);
    this.node.transform!.height = height;
    this.onMeasured?.(index, height);
  }
}
