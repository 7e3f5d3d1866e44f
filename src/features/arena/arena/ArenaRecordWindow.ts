/*
 * Lists the player's past fights with the other player's look and name, the change of score and
 * the time passed since. The opener hands the server's answer to setData of the window, which
 * gives one fight to each row; nothing is requested here.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { Button, DateHelper, Label, Node, proxyOf, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import type { ArenaRecordInfo, ArenaRecordInfoResult } from "../../../net/messages/arena.ts";

export class ArenaRecordItem extends viewOf("ArenaRecordItem", {
  head: Node,
  nameLabel: Label,
  scoreLabel: Label,
  timeLabel: Label,
  shareBtn: Button,
  playBack: Button,
}) {}

/** One fight. The server keeps no videos, so its two buttons have nothing to do. */
export class ArenaRecordItemController extends UIController<ArenaRecordItem> {
  static override readonly View = ArenaRecordItem;

  /**
   * Fields that the message leaves out count as 0, and a missing player gives an empty name and no
   * frame id.
   */
  setData({ player, changeScore = 0, createTime = 0n }: ArenaRecordInfo): void {
    const { view } = this;
    // createTime is a bigint in milliseconds and must become a number before the subtraction, as
    // the two kinds can't be mixed. 1500 ms round up to 2 seconds.
    const seconds = Math.ceil((DateHelper.getTime() - Number(createTime)) / 1000);
    this.nested("head", AvatarFrameController).onInitView(undefined, player?.avatarFrameId);
    view.nameLabel.string = player?.userName ?? "";
    // A gain of 12 shows as "+12". A loss brings its own sign, and 0 shows as "0".
    view.scoreLabel.string = changeScore > 0 ? `+${changeScore}` : String(changeScore);
    // A fight stamped slightly ahead of the local clock gives negative seconds; abs turns -2 into
    // 2.
    view.timeLabel.string = DateHelper.secondsFormatDayHourMinuteBefore(Math.abs(seconds));
  }
}

export class ArenaRecordView extends viewOf("ArenaRecordView", {
  BlockBg: Button,
  closeBtn: Button,
  listView: VirtualList,
}) {}

/** The player's last fights, attacks and defences alike. */
export class ArenaRecordController extends UIController<ArenaRecordView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
  }

  setData({ infoList = [] }: ArenaRecordInfoResult = {}): void {
    this.fillList("listView", infoList, ArenaRecordItemController, (row, fight) => row.setData(fight));
  }
}

export class ProxyArenaRecord extends proxyOf({
  view: ArenaRecordView,
  controller: ArenaRecordController,
  prefab: "uiprefab/ArenaRecordView",
  close: "destroyRelease",
}) {}
