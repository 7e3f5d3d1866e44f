/*
 * Draws one activeness chest and decides what a tap on it does. onInitView takes the status from
 * the mission model and keeps it, so onClick goes by what was last drawn. FINISH sends the claim,
 * REWARD shows a notice if its text exists, and anything else shows the details of the reward.
 */
import type { DailyMissionActive } from "../../config/records/missions.ts";
import { Label, models, Node, PropItemController, TipsManager, texts, UIController, viewOf } from "../../game/kit.ts";
import type { MissionStatus } from "../../net/messages/enums.ts";

const CLAIMED = 900010013;
const DETAILS_OFFSET = { x: -50, y: 50 };

export class DailyActiveItem extends viewOf("DailyActiveItem", {
  propItem: Node,
  activeLabel: Label,
  receivedNode: Node,
}) {}

/** A chest that opens at so much activeness. */
export class DailyActiveItemController extends UIController<DailyActiveItem> {
  static override readonly View = DailyActiveItem;
  private chest: DailyMissionActive | undefined;
  private status: MissionStatus | undefined;

  private get cell(): PropItemController {
    return this.nested("propItem", PropItemController);
  }

  onInitView(chest?: DailyMissionActive): void {
    this.chest = chest;
    if (!chest) return;
    const { cell, view } = this;
    const [reward] = chest.rewardDatas;
    // The reward cell takes the tap for the whole chest, so a chest without a reward sets no
    // handler.
    if (reward) cell.onSetData(reward, () => this.onClick());
    // Undefined while the daily info or its entry is missing; such a chest is treated as not
    // reached yet.
    this.status = models.MissionModel.dailyMissionInfo?.activeMap.get(chest.id);
    view.activeLabel.string = `${chest.activeValue}`;
    view.receivedNode.active = this.status === "REWARD";
    cell.setGlow(this.status === "FINISH");
  }

  onClick(): void {
    if (!this.chest) return;
    if (this.status === "FINISH") models.MissionModel.onDailyRewardActiveReq(this.chest.id);
    else if (this.status !== "REWARD") this.cell.showItemDataDetails(DETAILS_OFFSET);
    else if (texts.get(CLAIMED)) TipsManager.toastText(CLAIMED);
  }
}
