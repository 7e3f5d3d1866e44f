import { GuideManager } from "../../../game/guide/GuideManager.ts";
import {
  DataCache,
  Label,
  models,
  Node,
  ProgressBar,
  PropItemController,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { TitleMissionInfo } from "../../../net/messages/appearance.ts";
import { describeMission, MissionType } from "../../missions/missionDesc.ts";
import { shareOf } from "./titleProgress.ts";

export class TitleTaskItem extends viewOf("TitleTaskItem", {
  propItem: Node,
  taskProgressBar: ProgressBar,
  taskProgressLabel: Label,
  descLabel: Label,
  received: Node,
}) {}

/** A mission of the title. Finished, it is claimed with a tap anywhere; before that the row leads to where it is done. */
export class TitleTaskItemController extends UIController<TitleTaskItem> {
  static override readonly View = TitleTaskItem;
  private titleMissionInfo: TitleMissionInfo = {};

  private get missionId(): number {
    return this.titleMissionInfo.missionId ?? 0;
  }
  private get isClaimable(): boolean {
    return this.titleMissionInfo.canReceive === true && !this.titleMissionInfo.received;
  }
  private get propCtrl(): PropItemController {
    return this.nested("propItem", PropItemController);
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () =>
      this.isClaimable ? models.TitleModel.onTitleReceiveMissionReq(this.missionId) : this.showTheWay(),
    );
  }

  onData(info: TitleMissionInfo): void {
    const { view, propCtrl } = this;
    this.titleMissionInfo = info;
    const row = DataCache.tables.TbTitleMission.get(this.missionId);
    const reward = row?.rewardDatas[0];
    const { missionDesc, count, targetCount } = describeMission(
      this.missionId,
      MissionType.TitleMission,
      info.count ?? 0n,
      Boolean(info.canReceive || info.received),
    );
    view.received.active = info.received === true;
    view.descLabel.string = missionDesc;
    view.taskProgressBar.node.active = row !== undefined;
    view.taskProgressBar.progress = shareOf(Number(count), Number(targetCount));
    view.taskProgressLabel.string = `${count}/${targetCount}`;
    view.propItem.active = reward !== undefined;
    if (reward) propCtrl.onSetData(reward, () => this.onRewardTap());
    propCtrl.setGlow(info.canReceive);
  }

  private onRewardTap(): void {
    if (!this.isClaimable) return this.propCtrl.showItemDataDetails();
    models.TitleModel.onTitleReceiveMissionReq(this.missionId, () =>
      vemo.audio.playOneShoot("audio/sound/sound_reward"),
    );
  }

  private showTheWay(): void {
    const { TbTitleMission, TbGuide } = DataCache.tables;
    const guide = TbGuide.get(TbTitleMission.get(this.missionId)?.guideId ?? 0);
    if (!guide) return;
    if (guide.forceGuide || guide.dialogId > 0) GuideManager.instance.onShowGuide(guide.id);
    else GuideManager.instance.onJumpTo(guide.viewConfigId);
  }
}
