import type { FundRewardConfig } from "../../../config/records/shop.ts";
import { buyersState } from "../../../game/common/tracks/ClaimState.ts";
import { PassCardFundPropItemController, rewardTap } from "../../../game/common/tracks/PassCardFundPropItem.ts";
import { Label, models, Node, ProgressBar, say, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import { offerTrack, tellOfferTaken } from "../tracks.ts";
import { type FundKind, funds, goodsIdOf } from "./funds.ts";

/** What the rows of all funds have. */
export const stepFields = {
  extraList: VirtualList,
  lockNode: Node,
  levelProgress: ProgressBar,
  levelLightNode: Node,
  levelLabel: Label,
} as const;

export function showReached(view: Omit<PassCardFundRewardItem, "baseItem">, reached: boolean): void {
  view.lockNode.active = !reached;
  view.levelLightNode.active = reached;
  view.levelProgress.progress = reached ? 1 : 0;
}

export class PassCardFundRewardItem extends viewOf("PassCardFundRewardItem", { ...stepFields, baseItem: Node }) {}

/** A step of the grade fund or the box fund. */
export class PassCardFundRewardItemController extends UIController<PassCardFundRewardItem> {
  static override readonly View = PassCardFundRewardItem;

  updateItem({ id, grade, baseReward: [base], extraReward }: FundRewardConfig, bought: boolean, kind: FundKind): void {
    const model = models.PassCardModel;
    const status = model.getRewardStatusById(id, kind);
    const reached = funds[kind].progress() >= grade;
    showReached(this.view, reached);
    this.view.levelLabel.string = say("%s级", grade);
    this.view.baseItem.active = base !== undefined;
    const onBaseTap = rewardTap(() => model.passCardFundGetBaseReq(id, true));
    if (base) this.nested("baseItem", PassCardFundPropItemController).onInitView(base, status?.baseStatus, onBaseTap);

    const onTap = rewardTap(
      () => model.passCardFundGetBaseReq(id, false),
      () => offerTrack(model.getActivateRewardsListByConfId(kind), goodsIdOf(funds[kind]), tellOfferTaken),
    );
    const state = buyersState(status?.extraStatus, bought, reached);
    this.fillList("extraList", extraReward, PassCardFundPropItemController, (cell, item) =>
      cell.onInitView(item, state, onTap),
    );
  }
}
