import type { SprintOpActivityMission } from "../../../config/records/offers.ts";
import { targetOf } from "../../../game/activities/plans.ts";
import { rewardOfMission, showClaim, showRewards } from "../../../game/common/offers/claims.ts";
import { showRank } from "../../../game/common/ranks/RankItem.ts";
import {
  Button,
  type FunctionOpenEnum,
  type ItemAmount,
  Label,
  models,
  Node,
  ProgressBar,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";

export class LimitSprintMissionItem extends viewOf("LimitSprintMissionItem", {
  missionProgressBar: ProgressBar,
  missionDescLabel: Label,
  missionProgressLabel: Label,
  receivedNode: Node,
  rewardButton: Button,
  noFinishButton: Button,
  listView: VirtualList,
}) {}

export class LimitSprintMissionItemController extends UIController<LimitSprintMissionItem> {
  static override readonly View = LimitSprintMissionItem;
  private claim: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.claim?.());
  }

  onInitView(id: FunctionOpenEnum, row: SprintOpActivityMission): void {
    const { view } = this;
    const { count = 0n, status } = models.LimitSprintModel.missionOf(id, row.id) ?? {};
    const target = targetOf(row.logicParam);
    this.claim = () => models.LimitSprintModel.C2SLimitSprintRewardReq(id, row.id);
    view.missionDescLabel.string = texts.fill(row.descId, target);
    view.missionProgressLabel.string = `${count}/${target}`;
    view.missionProgressBar.progress = count < target ? Number(count) / target : 1;
    showClaim({ ...view, noButton: view.noFinishButton }, rewardOfMission(status));
    showRewards(this, "listView", row.rewardDatas);
  }
}

export interface Band {
  readonly min: number;
  readonly max: number;
}

/** Beyond this place a band is written as open-ended. */
const LAST_LISTED = 100;

export function bandText({ min, max }: Band): string {
  if (min >= max) return String(min);
  return min > LAST_LISTED ? `${min}+` : `${min}-${max}`;
}

export class LimitSprintRankRewardItem extends viewOf("LimitSprintRankRewardItem", {
  Rank: Label,
  IconRank: Sprite,
  listView: VirtualList,
}) {}

export class LimitSprintRankRewardItemController extends UIController<LimitSprintRankRewardItem> {
  static override readonly View = LimitSprintRankRewardItem;

  onInitView(band: Band, rewards: readonly ItemAmount[]): void {
    const { view } = this;
    showRank(this, view, band.min, bandText(band));
    showRewards(this, "listView", rewards);
  }
}
