/*
 * Shows the player's past fights as rows in a list, the player on one side and the opponent on the
 * other. The window asks the model for the records and draws when the answer has come; it keeps no
 * copy of them itself. Drawing hands each record to a row controller, which fills its labels from
 * the record and from the login model.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  DateHelper,
  Label,
  models,
  Node,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { HomeSlaveRecordDto } from "../../../net/messages/index.ts";
import { showNameAndPower } from "./playerEntry.ts";

export class HomeSlaveRecordItem extends viewOf("HomeSlaveRecordItem", {
  selfWin: Node,
  enemyWin: Node,
  selfBg: Node,
  enemyBg: Node,
  timeLabel: Label,
  selfNameLabel: Label,
  selfFigthPowerLabel: Label,
  enemyNameLabel: Label,
  enemyFigthPowerLabel: Label,
}) {}

class HomeSlaveRecordItemController extends UIController<HomeSlaveRecordItem> {
  static override readonly View = HomeSlaveRecordItem;

  /**
   * A record without the win flag counts as lost, so exactly one of the two win marks is shown.
   */
  initData({ briefPlayer, win = false, recordTime }: HomeSlaveRecordDto): void {
    const { view } = this;
    view.selfWin.active = win;
    view.enemyWin.active = !win;
    // The time is a bigint and has to become a number first; a missing one is formatted as
    // timestamp 0.
    view.timeLabel.string = DateHelper.formatFromTimestamp(Number(recordTime ?? 0n), "yyyy/MM/dd   hh:mm:ss");
    this.nested("selfBg", AvatarFrameController).onAvatarFrame();
    this.nested("enemyBg", AvatarFrameController).onAvatarFrame(briefPlayer?.avatarFrameId);
    // The login model stands in as the player here, since the helper needs no more than a name and
    // a fight power.
    showNameAndPower(view.selfNameLabel, view.selfFigthPowerLabel, models.LoginModel);
    showNameAndPower(view.enemyNameLabel, view.enemyFigthPowerLabel, briefPlayer);
  }
}

export class HomeSlaveRecordView extends viewOf("HomeSlaveRecordView", { closeBtn: Button, listView: VirtualList }) {}

export class HomeSlaveRecordController extends UIController<HomeSlaveRecordView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    // The answer may come after the window was closed, hence the redraw through ifOpen.
    this.askUntilAnswered(() => models.HomeSlaveModel.recordLabelReq(this.ifOpen(() => this.draw())));
  }

  private draw(): void {
    // Without an answer in the model the list is filled with no rows.
    const records = models.HomeSlaveModel.battleRecordLabelInfo?.recordList ?? [];
    this.fillList("listView", records, HomeSlaveRecordItemController, (row, record) => row.initData(record));
  }
}

export class ProxyHomeSlaveRecord extends proxyOf({
  view: HomeSlaveRecordView,
  controller: HomeSlaveRecordController,
  prefab: "uiprefab/HomeSlaveRecordView",
}) {}
