import type { FundRewardConfig } from "../../../config/records/shop.ts";
import { ClaimState } from "../../../game/common/tracks/ClaimState.ts";
import { PassCardFundPropItemController, rewardTap } from "../../../game/common/tracks/PassCardFundPropItem.ts";
import { playerProgress } from "../../../game/gate/openConditions.ts";
import {
  DataCache,
  type ItemAmount,
  Label,
  models,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { offerTrack } from "../tracks.ts";
import { showReached, stepFields } from "./PassCardFundRewardItem.ts";

export class PassCardTollgateFundItem extends viewOf("PassCardTollgateFundItem", {
  ...stepFields,
  baseList: VirtualList,
  nameLabel: Label,
}) {}

/** A step of the tollgate fund. It is reached when its tollgate lies behind the hero. */
export class PassCardTollgateFundItemController extends UIController<PassCardTollgateFundItem> {
  static override readonly View = PassCardTollgateFundItem;

  initData({ id, grade, baseReward, extraReward }: FundRewardConfig): void {
    const reached = playerProgress.getHookTollgateId() > grade;
    const tollgate = DataCache.tables.TbTollgate.get(grade);
    showReached(this.view, reached);
    this.view.levelLabel.string = `${tollgate?.num ?? ""}`;
    // The numbers begin anew in every chapter.
    this.view.nameLabel.string = tollgate ? texts.fill(tollgate.name, tollgate.num) : "";
    this.showTrack(baseReward, id, true, reached);
    this.showTrack(extraReward, id, false, reached);
  }

  private showTrack(rewards: readonly ItemAmount[], stepId: number, isBase: boolean, reached: boolean): void {
    const model = models.PassCardTollgateFundModel;
    const state = model.getRewardStatus(stepId, isBase);
    const locked = !isBase && !model.getCurSelectIsBuy();
    const waits = state === ClaimState.NOT_YET && reached;
    const onTap = rewardTap(
      () => (isBase ? model.tollgateFundReceiveBaseRewardReq(stepId) : model.tollgateFundReceiveExtraRewardReq(stepId)),
      () => offerTrack(model.getActivateRewardsList(), model.getCurSelectGoodsId()),
    );
    this.fillList(isBase ? "baseList" : "extraList", rewards, PassCardFundPropItemController, (cell, item) => {
      cell.onInitView(item, waits && locked ? ClaimState.ON_OFFER : state, onTap);
      cell.mark(locked, waits || state === ClaimState.CLAIMABLE);
    });
  }
}
