/*
 * Lists the missions of one copy type with their progress and lets the player claim rewards.
 * UpdateView sorts the missions by the place that the model gives them and fills a row for each.
 * Rows keep just the mission and take its status and count from the model, both when drawn and
 * when tapped. After a claim the window waits for CopyMissionChange, which runs UpdateView again
 * and so renews both the order and the rows.
 */
import { type CopyTypeEnum, RewardStatusType as Status } from "../../../config/openEnums.ts";
import type { CopyMission } from "../../../config/records/copies.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  PropItem2Controller,
  proxyOf,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { missionsOf } from "../missionStates.ts";

const NOT_DONE = 900003333;

export class CopyTollgateMissionItem extends viewOf("CopyTollgateMissionItem", {
  propItem: Node,
  descLabel: Label,
  progressBar: ProgressBar,
  progressLabel: Label,
  rewardButton: Button,
  redNode: Node,
  noButton: Button,
  receivedNode: Node,
}) {}

class CopyTollgateMissionItemController extends UIController<CopyTollgateMissionItem> {
  static override readonly View = CopyTollgateMissionItem;
  private mission: CopyMission | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Both buttons lead to the same method, which decides by status, so the one for an unfinished
    // mission can explain itself.
    this.tap("rewardButton", "claim");
    this.tap("noButton", "claim");
  }

  UpdateItem(mission: CopyMission): void {
    this.mission = mission;
    const { view } = this;
    const { id, type, descId, logicId, logicParamLimit: target, rewardDatas } = mission;
    const status = models.CopyModel.GetCopyMissionStatus(type, id);
    // A type without results, or a counter not yet reported, counts as 0.
    const counted = models.CopyModel.copyMissionResultDic.get(type)?.logicNum?.get(logicId) ?? 0;
    // Once the target is reached the target itself is shown, not the count. With a target of 10,
    // an unfinished count of 4 gives "4/10" and a bar of 0.4, while a count of 13 on a claimable
    // mission gives "10/10" and a full bar.
    const current = status === Status.NO_RECEIVE ? counted : target;
    view.descLabel.string = texts.fill(descId, target);
    view.progressBar.progress = current / target;
    view.progressLabel.string = `${current}/${target}`;
    view.redNode.active = status === Status.CAN_RECEIVE;
    view.noButton.node.active = current < target;
    // A claimed mission keeps its button, which does nothing.
    view.rewardButton.node.active = current >= target;
    this.setGray("rewardButton", status === Status.RECEIVED);
    view.receivedNode.active = status === Status.RECEIVED;
    const cell = this.nested("propItem", PropItem2Controller);
    // Only the first reward has a cell; with an empty list the cell gets no data.
    if (rewardDatas[0]) cell.onSetData(rewardDatas[0]);
    cell.setGlow(status === Status.CAN_RECEIVE);
  }

  claim(): void {
    if (!this.mission) return;
    const { type, id } = this.mission;
    // Read anew at the tap, since the status may have changed since the row was drawn. A received
    // mission matches neither branch below, so nothing is sent twice.
    const status = models.CopyModel.GetCopyMissionStatus(type, id);
    if (status === Status.NO_RECEIVE) TipsManager.toastText(NOT_DONE);
    else if (status === Status.CAN_RECEIVE) models.CopyModel.C2SCopyMissionReward(type);
  }
}

export class CopyTollgateMissionView extends viewOf("CopyTollgateMissionView", {
  BtnMask: Button,
  closeBtn: Button,
  listView: VirtualList,
}) {}

/** The missions of one type of copy. A tap on one that is reached claims all that are. */
export class CopyTollgateMissionController extends UIController<CopyTollgateMissionView> {
  private copyType: CopyTypeEnum | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.hear(GameEvent.CopyMissionChange, () => this.copyType && this.UpdateView(this.copyType));
  }

  UpdateView(copyType: CopyTypeEnum): void {
    this.copyType = copyType;
    const place = ({ id }: CopyMission): number => models.CopyModel.GetCopyMissionSortId(copyType, id);
    // Sorting works in place, so the list is copied first to leave the array from missionsOf in
    // its order. Lower places come first, and equal ones keep their order.
    const missions = [...missionsOf(copyType)].sort((a, b) => place(a) - place(b));
    this.fillList("listView", missions, CopyTollgateMissionItemController, (row, mission) => row.UpdateItem(mission));
  }
}

export class ProxyCopyTollgateMission extends proxyOf({
  view: CopyTollgateMissionView,
  controller: CopyTollgateMissionController,
  prefab: "uiprefab/CopyTollgateMissionView",
  close: "destroyRelease",
}) {}
