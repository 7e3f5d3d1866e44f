/*
 * Shows the two lists of packets under two tabs and leads on to opening or sending one. Choosing a
 * tab marks it as seen and draws what the data holds. Later changes arrive as `RedPacketUpdate`
 * and draw it again. A tap on a packet to open asks the server and then shows the outcome, while a
 * tap on an own one first opens the dialog for the number of shares.
 */
import {
  Button,
  DateHelper,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  Sprite,
  texts,
  UIController,
  VirtualList,
  VToggle,
  viewOf,
} from "../../game/kit.ts";
import type { RedPacketShortResult } from "../../net/messages/redPackets.ts";
import { Audience } from "./Audience.ts";
import { kindOf } from "./kindOf.ts";
import { ProxyRedPacketOpen } from "./RedPacketOpenWindow.ts";
import { ProxyRedPacketSend } from "./RedPacketSendWindow.ts";

const WORLD_PACKET = 900005305;
const FAMILY_PACKET = 900000709;

export class RedPacketItem extends viewOf("RedPacketItem", {
  typeOpen: Sprite,
  typeSend: Sprite,
  typeLabel: Label,
  nameLabel: Label,
  timeLabel: Label,
}) {}

class RedPacketItemController extends UIController<RedPacketItem> {
  static override readonly View = RedPacketItem;

  show({ configId, expireTime }: RedPacketShortResult, isMine: boolean): void {
    const { typeOpen, typeSend, typeLabel, nameLabel } = this.view;
    const kind = kindOf(configId);
    typeOpen.node.active = !isMine;
    typeSend.node.active = isMine;
    // A kind missing from the config also reads as a family packet, with an empty name.
    typeLabel.string = texts.get(kind?.type === Audience.WORLD ? WORLD_PACKET : FAMILY_PACKET);
    nameLabel.string = kind ? texts.get(kind.name) : "";
    const format = (seconds: number): string => DateHelper.secondsFormatDayHourMinuteText(seconds);
    // Rounding up keeps a started second on show: 59.2 seconds left count as 60.
    this.showCountdown("timeLabel", expireTime, { format, round: Math.ceil });
  }
}

export class RedPacketView extends viewOf("RedPacketView", {
  BlockBg: Button,
  closeBtn: Button,
  listToggle: VToggle,
  listToggle_RedDot: Node,
  myToggle: VToggle,
  myToggle_RedDot: Node,
  listViewNode: VirtualList,
  notHasRed: Node,
  openNode: Node,
  sendNode: Node,
  OneKeyOpen: Button,
  OneKeySend: Button,
}) {}

/** The packets that the player may open, and the own ones that wait to be sent. */
export class RedPacketController extends UIController<RedPacketView> {
  private readonly model = models.RedPacketModel;
  /**
   * Undefined until the first choice, so that this choice gets past the check in `choose`.
   */
  private tab: "toOpen" | "mine" | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model } = this;
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("OneKeyOpen", () => model.C2SRedPacketMultiOpen());
    this.tap("OneKeySend", () => model.C2SRedPacketMultiSend());
    this.redMark("listToggle_RedDot", RedDef.Red_Red_Packet_List_Tab);
    this.redMark("myToggle_RedDot", RedDef.Red_Red_Packet_My_Tab);
    this.hear(GameEvent.RedPacketUpdate, this.draw);
    this.addTab("listToggle", { onSelect: () => this.choose("toOpen") });
    this.addTab("myToggle", { onSelect: () => this.choose("mine") });
    // Comes after both `addTab` calls, because the choice made here needs their handlers.
    this.selectTab("listToggle");
  }

  private choose(tab: "toOpen" | "mine"): void {
    // Choosing the open tab again would only repeat the request and the drawing.
    if (tab === this.tab) return;
    this.tab = tab;
    const { model } = this;
    if (tab === "mine") model.redData.SetMyRedOpen();
    else {
      model.redData.SetRedListOpen();
      // The packets to open also depend on other players, so they are asked for anew. The answer
      // redraws the list through `RedPacketUpdate`.
      model.C2SRedPacketListInfo();
    }
    // Draws at once from what is already held, without waiting for the answer.
    this.draw();
  }

  private draw(): void {
    const { view, model } = this;
    const isMine = this.tab === "mine";
    const packets = isMine ? model.redData.GetMyRedPacket() : model.redData.GetRedPacketList();
    // The configured number itself is enough. Below it both buttons stay hidden, and above it the
    // tab decides which one shows.
    const areMany = packets.length >= globalParam().multiRedPacketOpenSend;
    view.OneKeyOpen.node.active = areMany && !isMine;
    view.OneKeySend.node.active = areMany && isMine;
    view.notHasRed.active = packets.length === 0;
    view.openNode.active = !isMine;
    view.sendNode.active = isMine;
    // Uses the `isMine` of this drawing, so a tap fits the list that its row was drawn from.
    const onTap = ({ id, configId = 0 }: RedPacketShortResult): void => {
      // Ids travel as decimal texts, as `RedPacketData` expects them, and a missing id becomes
      // "0".
      if (isMine) ProxyRedPacketSend.Open((dialog) => dialog.UpdateView(configId, String(id ?? 0n)));
      else model.C2SRedPacketOpen(String(id ?? 0n), configId, ProxyRedPacketOpen.Show);
    };
    this.fillList("listViewNode", packets, RedPacketItemController, (cell, one) => cell.show(one, isMine), { onTap });
  }
}

export class ProxyRedPacket extends proxyOf({
  view: RedPacketView,
  controller: RedPacketController,
  prefab: "uiprefab/redPacket/RedPacketView",
  close: "destroyRelease",
}) {}
