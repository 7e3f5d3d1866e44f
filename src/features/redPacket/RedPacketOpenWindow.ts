/*
 * Shows the outcome of opening a packet: its sender, the player's own share, the progress and
 * everyone who got a share. `Show` opens the window and hands the server's detail to `UpdateView`,
 * which fills it in one go. It asks the server for nothing, so the numbers stay as they were at
 * the opening.
 */
import { GameOptimize } from "../../framework/settings/Config.ts";
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import { Button, Label, models, Node, proxyOf, texts, UIController, VirtualList, viewOf } from "../../game/kit.ts";
import type { RedPacketDetailResult, RedPacketReceiveResult } from "../../net/messages/redPackets.ts";
import { kindOf } from "./kindOf.ts";

const TAKEN = 900005308;

export class RedPacketReceiver extends viewOf("RedPacketReceiver", {
  frame: Node,
  nameLabel: Label,
  countLabel: Label,
}) {}

class RedPacketReceiverController extends UIController<RedPacketReceiver> {
  static override readonly View = RedPacketReceiver;

  /**
   * A share without a receiver or amount still gets its row, with an empty name and 0.
   */
  show({ receiver, amount = 0 }: RedPacketReceiveResult): void {
    this.nested("frame", AvatarFrameController).onAvatarFrame(receiver?.avatarFrameId);
    this.view.nameLabel.string = receiver?.userName ?? "";
    this.view.countLabel.string = String(amount);
  }
}

export class RedPacketOpenView extends viewOf("RedPacketOpenView", {
  BlockBg: Button,
  effectNode: Node,
  frameTop: Node,
  playerNameLabel: Label,
  descLabel: Label,
  rewardNode: Node,
  rewardCountLabel: Label,
  textNode: Node,
  amountProgressLabel: Label,
  countProgressLabel: Label,
  listViewNode: VirtualList,
}) {}

/** An opened packet: the player's share, and who else got one. */
export class RedPacketOpenController extends UIController<RedPacketOpenView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
  }

  override OnStartShow(): void {
    // False instead of a path when the setting turns interface effects off.
    const glitter = GameOptimize.DYN_USE_UIEFFECT && "effect/ui_eff_wallet";
    this.putEffect("effectNode", glitter, { clip: "animation", loop: true });
  }

  UpdateView(detail: RedPacketDetailResult): void {
    const { sender, totalCount = 0, receiveCount = 0, receiveAmount = 0, receiveResultList: shares = [] } = detail;
    const kind = kindOf(detail.configId);
    // A kind that the config doesn't know leaves the window unfilled.
    if (!kind) return;
    const { view } = this;
    this.nested("frameTop", AvatarFrameController).onAvatarFrame(sender?.avatarFrameId);
    view.playerNameLabel.string = sender?.userName ?? "";
    view.descLabel.string = texts.get(kind.triggerDesc);

    const own = shares.find(({ receiver }) => receiver?.id === models.LoginModel.id);
    // The text replaces the reward only if all shares are listed and none is the player's. With 5
    // of 5 taken by others it shows; with 4 of 5 the reward stays and reads x0.
    view.textNode.active = !own && shares.length === totalCount;
    view.rewardNode.active = !view.textNode.active;
    view.rewardCountLabel.string = `x${own?.amount ?? 0}`;
    view.countProgressLabel.string = `${texts.get(TAKEN)}${receiveCount}/${totalCount}`;
    view.amountProgressLabel.string = `${receiveAmount}/${kind.amount}`;
    // Times are bigints, but `sort` wants a number, so the difference is converted. Shares without
    // a time go to the end, and the copy spares the detail's own list.
    const latestFirst = [...shares].sort((a, b) => Number((b.receiveTime ?? 0n) - (a.receiveTime ?? 0n)));
    this.fillList("listViewNode", latestFirst, RedPacketReceiverController, (cell, share) => cell.show(share));
  }
}

export class ProxyRedPacketOpen extends proxyOf({
  view: RedPacketOpenView,
  controller: RedPacketOpenController,
  prefab: "uiprefab/redPacket/RedPacketOpenView",
  close: "destroyRelease",
  isOutcome: true,
}) {
  /**
   * Names the class and not `this`, because `RedPacketController` passes `Show` on as a bare
   * callback.
   */
  static Show(detail: RedPacketDetailResult): void {
    ProxyRedPacketOpen.Open((window) => window.UpdateView(detail));
  }
}
