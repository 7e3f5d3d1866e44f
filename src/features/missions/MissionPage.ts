/*
 * Draws the daily missions page from what `MissionModel` holds. The page sends no request itself:
 * each `DailyMissionUpdate` runs the same full refill as the opening does, so both lists and the
 * bar stay in step with the model.
 */
import type { DailyMission } from "../../config/records/missions.ts";
import { GameEvent, Label, models, ProgressBar, proxyOf, UIController, VirtualList, viewOf } from "../../game/kit.ts";
import { DailyActiveItemController } from "./DailyActiveItem.ts";
import { DailyMissionItemController } from "./DailyMissionItem.ts";

const FULL_ACTIVENESS = 100;

export class MissionView extends viewOf("MissionView", {
  activeLabel: Label,
  activePbar: ProgressBar,
  activeScrollView: VirtualList,
  missionScrollView: VirtualList,
}) {}

/** Today's activeness with its chests, and the missions that earn it. */
export class MissionController extends UIController<MissionView> {
  static override readonly View = MissionView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // A claim or a push changes the model first and then sends this event, so the refill reads the
    // new state.
    this.hear(GameEvent.DailyMissionUpdate, this.onInitView);
    this.onInitView();
  }

  onInitView(): void {
    const { dailyMissionInfo, dailyMissionCfgList, dailyMissionActiveCfgList: chests } = models.MissionModel;
    const activeness = dailyMissionInfo?.activeValue ?? 0;
    this.view.activeLabel.string = `${activeness}`;
    this.view.activePbar.progress = activeness / FULL_ACTIVENESS;
    // The configured list is copied because `sort` works in place and the table's own order must
    // stay.
    const missions = [...dailyMissionCfgList].sort((one, other) => placeOf(one) - placeOf(other));
    this.fillList("missionScrollView", missions, DailyMissionItemController, (cell, row) => cell.onInitView(row));
    this.fillList("activeScrollView", chests, DailyActiveItemController, (cell, row) => cell.onInitView(row));
  }
}

/** Claimable missions come first, and among them the highest id; claimed ones last. */
function placeOf({ id }: DailyMission): number {
  // With ids 3 and 7 claimable, 5 unfinished and 2 claimed, the places are -3000, -7000, 5 and
  // 2000, so the order is 7, 3, 5, 2. Before the first answer all go by id.
  const status = models.MissionModel.dailyMissionInfo?.missionMap.get(id)?.status;
  if (status === "FINISH") return -1000 * id;
  return status === "REWARD" ? 1000 * id : id;
}

/** The game shows the page only inside the mission window. */
export class ProxyMission extends proxyOf({
  view: MissionView,
  controller: MissionController,
  prefab: "uiprefab/MissionView",
}) {}
