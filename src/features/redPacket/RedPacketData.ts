/*
 * Holds the state of red packets and tells the rest of the game when it changes. Changes to the
 * two lists end in `refresh`, which drops lapsed packets, sets the dots and sends
 * `RedPacketUpdate`. Packets announced in the chat take another path: their ids gather in a queue,
 * go out together through the `search` callback, and the answers come back by
 * `UpdateRedPacketSearch`. `GetSeachStatus` then joins announcement and answer into what a card
 * shows.
 */
import { ChatType } from "../../config/openEnums.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { type PacketNotice, readPacket } from "../../game/common/chatContent.ts";
import { DateHelper, FunctionManager, FunctionOpenEnum, GameEvent, RedDef, setDot, vemo } from "../../game/kit.ts";
import type { ChatNotify } from "../../net/messages/chat.ts";
import type {
  RedPacketShortResult as Packet,
  RedPacketDetailResult,
  RedPacketListResult,
  RedPacketSearchResult,
} from "../../net/messages/redPackets.ts";

export enum RedPacketSeachStatus {
  NONE,
  CAN_RECEIVE,
  RECEIVED,
  EXPIRE_TIME,
}

const LAPSE_TIMER = "RedPacketUITimerKey";
const SEARCH_TIMER = "RedPacketChatSearchTimerKey";
const SEARCH_DELAY = 0.3;
const STATUS_LAPSED = 1;

/**
 * A packet without an end time counts as ending at 0, and so as lapsed.
 */
const endOf = ({ expireTime = 0n }: Packet): number => Number(expireTime);
/**
 * At the very moment of its end a packet still counts as open, since the comparison is strict.
 */
export const hasLapsed = (packet: Packet): boolean => endOf(packet) < DateHelper.getTime();

/** The packets of one tab. Its dot is lit from a new one until the tab is looked at. */
class PacketList {
  packets: Packet[] = [];
  isViewed = false;

  constructor(readonly dot: string) {}

  get latestFirst(): Packet[] {
    // `sort` works in place, so it gets a copy and the stored order stays as it was.
    return [...this.packets].sort((a, b) => endOf(b) - endOf(a));
  }
  find(id: string): Packet | undefined {
    return this.packets.find((packet) => String(packet.id) === id);
  }
  add(packets: readonly Packet[]): void {
    // Entries without an id are left out, because nothing could find or remove them later.
    // Duplicates aren't looked for.
    this.packets.push(...packets.filter(({ id }) => id));
    this.isViewed = false;
  }
  /** What a break has brought is as new as a push. */
  catchUp(packets: readonly Packet[]): void {
    // This has to compare with the old packets, so it runs before they are replaced. Going from 5
    // and 6 to 5, 6 and 9 makes the tab unseen again; going from 5 and 6 to 5 alone changes
    // nothing.
    if (packets.some(({ id }) => !this.find(String(id)))) this.isViewed = false;
    this.packets = [...packets];
  }
  remove(id: string): void {
    this.packets = this.packets.filter((packet) => String(packet.id) !== id);
  }
}

/** The packets to open and to send, and the state of those that the chat announces. Ids are decimal texts here. */
export class RedPacketData {
  private readonly toOpen = new PacketList(RedDef.Red_Red_Packet_List_Tab);
  private readonly mine = new PacketList(RedDef.Red_Red_Packet_My_Tab);
  private readonly _searchInfoDic = new Map<string, RedPacketSearchResult>();
  private readonly ChatRedPackeNoticetDic = new Map<string, PacketNotice>();
  private readonly _chatRedPacketSearchQueue: bigint[] = [];

  constructor(private readonly search: (ids: bigint[]) => void) {}

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.RED_PACKET);
  }

  /**
   * Without this a pending timer could still refresh the lists or send a search after the model is
   * gone.
   */
  Dispose(): void {
    VTimer.instance.CancelTimer(LAPSE_TIMER);
    VTimer.instance.CancelCd(SEARCH_TIMER);
  }

  // The two lists

  GetRedPacketList(): Packet[] {
    return this.toOpen.latestFirst;
  }
  GetMyRedPacket(): Packet[] {
    return this.mine.latestFirst;
  }
  GetRedListDic(id: string): Packet | undefined {
    return this.toOpen.find(id);
  }
  GetMyRedDic(id: string): Packet | undefined {
    return this.mine.find(id);
  }

  /**
   * Leaves `isViewed` alone, unlike `catchUp`, so the answer to the player's own look at the tab
   * doesn't light its dot again.
   */
  UpdateRedListInfo(list: Packet[] = []): void {
    this.toOpen.packets = list;
    this.refresh();
  }
  UpdateMyRedInfo(list: Packet[] = []): void {
    this.mine.packets = list;
    this.refresh();
  }
  catchUp(kind: "toOpen" | "mine", list: Packet[] = []): void {
    this[kind].catchUp(list);
    this.refresh();
  }
  AddRedListInfo(packet: Packet): void {
    this.toOpen.add([packet]);
    this.refresh();
  }
  /** Others have taken all its shares. */
  RemoveRedListInfo(id: bigint): void {
    this.toOpen.remove(String(id));
    this.refresh();
  }
  AddMyRedInfo({ list = [] }: RedPacketListResult): void {
    this.mine.add(list);
    this.refresh();
  }
  UpdateRedPacketOpen({ id = 0n }: RedPacketDetailResult, success: boolean): void {
    // After a refusal the packet stays in the list, but its card is searched again in both cases.
    if (success) this.toOpen.remove(String(id));
    this.AddRedPacketSearchId(id);
    this.refresh();
  }
  UpdateRedPacketSend(id: string): void {
    this.mine.remove(id);
    this.refresh();
  }

  /**
   * Only the dots change here, so no `RedPacketUpdate` is sent and no list is redrawn.
   */
  SetRedListOpen(): void {
    this.toOpen.isViewed = true;
    this.CheckRed();
  }
  SetMyRedOpen(): void {
    this.mine.isViewed = true;
    this.CheckRed();
  }

  CheckRed(): void {
    for (const { dot, packets, isViewed } of [this.toOpen, this.mine]) {
      setDot(dot, packets.length > 0 && !isViewed && this.IsOpen());
    }
  }

  private refresh(): void {
    // Comes first, so that the dots and the listeners never see a packet that has already lapsed.
    this.UpdateTime();
    this.CheckRed();
    vemo.message.dispatchEvent(GameEvent.RedPacketUpdate);
  }

  /** Drops what has lapsed. One timer for both lists waits for the next lapse. */
  private UpdateTime(): void {
    const lists = [this.toOpen, this.mine];
    for (const list of lists) list.packets = list.packets.filter((packet) => !hasLapsed(packet));
    const ends = lists.flatMap(({ packets }) => packets.map(endOf));
    // The minimum of no ends would be Infinity, so empty lists stop the timer instead.
    if (ends.length === 0) return VTimer.instance.CancelTimer(LAPSE_TIMER);
    const next = Math.min(...ends);
    VTimer.instance.SetTimer(LAPSE_TIMER, () => {
      // `refresh` leads back here and sets the timer anew. With ends at 100 and 160, the first
      // packet is dropped once the time is past 100, and the wait then goes on for 160.
      if (next < DateHelper.getTime()) this.refresh();
    });
  }

  // The chat's cards

  AddRedPacketResult({ result }: ChatNotify): void {
    const notice = result?.type === ChatType.RED_PACKET && readPacket(result.content);
    if (!notice) return;
    // A lapsed packet needs no search, but its notice is still kept below, so that its card reads
    // as lapsed and not as unknown.
    if (notice.expireTime > DateHelper.getTime()) this.AddRedPacketSearchId(BigInt(notice.id));
    this.ChatRedPackeNoticetDic.set(notice.id, notice);
  }

  /** Messages come in bursts, and all their packets ride on one request. */
  AddRedPacketSearchId(id: bigint): void {
    const queue = this._chatRedPacketSearchQueue;
    queue.push(id);
    // Only the first id in an empty queue starts the delay, and later ones just join. `splice(0)`
    // hands over all ids and empties the queue in one step: 7, 8 and 9 within the delay become one
    // search, and the next id starts a new delay.
    if (queue.length === 1) VTimer.instance.SetCd(SEARCH_TIMER, SEARCH_DELAY, null, () => this.search(queue.splice(0)));
  }

  /** A break of the connection may have taken answers along, and while the function is closed none is asked for. */
  SearchUnanswered(): void {
    for (const { id, expireTime } of this.ChatRedPackeNoticetDic.values()) {
      if (!this.GetSeachInfo(id) && expireTime > DateHelper.getTime()) this.AddRedPacketSearchId(BigInt(id));
    }
  }

  UpdateRedPacketSearch(list: readonly RedPacketSearchResult[] = []): void {
    // A later answer replaces the earlier one for the same packet, which is how a card changes
    // after its packet was opened or emptied.
    for (const entry of list) this._searchInfoDic.set(String(entry.id), entry);
  }

  GetSeachInfo(id: string): RedPacketSearchResult | undefined {
    return this._searchInfoDic.get(id);
  }

  /** A packet reads as lapsed until its search has answered. */
  GetSeachStatus(id: string): RedPacketSeachStatus {
    const notice = this.ChatRedPackeNoticetDic.get(id);
    if (!notice) return RedPacketSeachStatus.NONE;
    const entry = this.GetSeachInfo(id);
    // The time is checked again at each call, so a packet that could be opened when its answer
    // came turns to lapsed without another search.
    if (!entry || entry.status === STATUS_LAPSED || notice.expireTime < DateHelper.getTime()) {
      return RedPacketSeachStatus.EXPIRE_TIME;
    }
    return entry.received ? RedPacketSeachStatus.RECEIVED : RedPacketSeachStatus.CAN_RECEIVE;
  }
}
