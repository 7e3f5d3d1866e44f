/*
 * Shows a short-lived tip with the main mission's text and first reward. Registering fills the
 * view and starts one tween that lifts the content, holds it, then removes the tip's node.
 */
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { DataCache, Label, models, Node, PropItem2Controller, UIController, vemo, viewOf } from "../../game/kit.ts";

/**
 * The content climbs 150 from wherever the prefab puts it. Rise and stay add up to one second on
 * screen.
 */
const RISE = 150;
const RISE_SECONDS = 0.4;
const STAY_SECONDS = 0.6;

export class MissionFinishTips extends viewOf("MissionFinishTips", {
  contentNode: Node,
  propItem: Node,
  missionDescLabel: Label,
}) {}

/** Rises when the main mission is complete, and goes by itself. Several may show at once. */
export class MissionFinishTipsController extends UIController<MissionFinishTips> {
  static override readonly View = MissionFinishTips;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.onInitView();
  }

  onInitView(): void {
    const { MissionModel } = models;
    const { contentNode, missionDescLabel } = this.view;
    // An unknown mission or an empty reward list leaves `reward` undefined, and the prop cell is
    // then not filled.
    const [reward] =
      DataCache.tables.TbMainMission.get(MissionModel.mainMissionInfo.curMissionId ?? 0)?.rewardDatas ?? [];
    if (reward) this.nested("propItem", PropItem2Controller).onSetData(reward, null, false);
    missionDescLabel.string = MissionModel.getMainMissionDesc(undefined, false);
    tween(contentNode)
      .to(RISE_SECONDS, { y: contentNode.y + RISE }, { easing: "quadOut" })
      .delay(STAY_SECONDS)
      .call(() => vemo.gui.removeByNode(this.node, true))
      .start();
    // Without this, a tip closed early would leave its tween running on a node that is gone.
    this.onDispose(() => stopAllByTarget(contentNode));
  }
}
