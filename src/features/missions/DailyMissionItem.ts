/*
 * Draws one daily mission and lets the player claim it or go where it can be done. onInitView
 * joins the configured mission with the status and count in the mission model. The status then
 * decides what is visible: the forward button for NONE, the claim button for FINISH, the received
 * mark for REWARD.
 */
import type { DailyMission } from "../../config/records/missions.ts";
import { output } from "../../engine/base/console.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";
import {
  Button,
  Label,
  models,
  Node,
  ProgressBar,
  PropItemController,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";
import { ProxyMissionAndHandbook } from "./MissionAndHandbookWindow.ts";
import { MissionType } from "./MissionModel.ts";

const ACTIVENESS_PLUS = 900001012;

export class DailyMissionItem extends viewOf("DailyMissionItem", {
  propItem: Node,
  missionDescLabel: Label,
  missionProgressBar: ProgressBar,
  missionProgressLabel: Label,
  activeLabel: Label,
  sureButton: Button,
  forwardButton: Button,
  receivedNode: Node,
}) {}

export class DailyMissionItemController extends UIController<DailyMissionItem> {
  static override readonly View = DailyMissionItem;
  private mission: DailyMission | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureButton", "onSureButtonHandler");
    this.tap("forwardButton", "onForwardButtonHandler");
  }

  onInitView(mission?: DailyMission): void {
    this.mission = mission;
    if (!mission) return;
    const { view } = this;
    const { MissionModel } = models;
    // A mission that the model has no entry for is drawn as NONE, and its undefined count is left
    // to getMissionInfo.
    const { status = "NONE", count } = MissionModel.dailyMissionInfo?.missionMap.get(mission.id) ?? {};
    const finished = status === "FINISH" || status === "REWARD";
    const info = MissionModel.getMissionInfo(mission.id, MissionType.DailyMission, count, finished);
    view.missionDescLabel.string = info.missionDesc;
    view.missionProgressLabel.string = `${info.count}/${info.targetCount}`;
    // The bar takes a share, so a count of 3 with a target of 4 gives 0.75.
    view.missionProgressBar.progress = Number(info.count) / Number(info.targetCount);
    view.activeLabel.string = `${texts.get(ACTIVENESS_PLUS)}${mission.activeReward}`;
    view.forwardButton.node.active = status === "NONE";
    view.sureButton.node.active = status === "FINISH";
    view.receivedNode.active = status === "REWARD";

    const cell = this.nested("propItem", PropItemController);
    const [reward] = mission.rewardDatas;
    if (reward) cell.onSetData(reward, null, true);
    cell.setGlow(status === "FINISH");
  }

  onSureButtonHandler(): void {
    // Nothing is redrawn here; the row shows the claim when onInitView runs again with the new
    // status.
    if (this.mission) models.MissionModel.onDailyRewardMissionReq(this.mission.id);
    else output.log("不存在任务");
  }

  onForwardButtonHandler(): void {
    // Taken before the window that holds this row closes. The window closes even if the mission
    // names no source, and then the player is led nowhere.
    const source = this.mission?.obtainSourceId;
    ProxyMissionAndHandbook.Close();
    if (source) GuideManager.instance.onGoto(source);
  }
}
