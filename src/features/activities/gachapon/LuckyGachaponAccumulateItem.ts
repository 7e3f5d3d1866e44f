import type { LuckyGachaponCountReward } from "../../../config/records/lottery.ts";
import { Color, Label, models, Node, PropItemController, UIController, viewOf } from "../../../game/kit.ts";

const REACHED = Color.hex("#9FE35E");
const AHEAD = Color.hex("#FF8A6C");

export class LuckyGachaponAccumulateItem extends viewOf("LuckyGachaponAccumulateItem", {
  propItem: Node,
  progerssBg: Node,
  curCountLabel: Label,
  totalCountLabel: Label,
  hasGetLabel: Label,
}) {}

/** What so many draws bring on top. */
export class LuckyGachaponAccumulateItemController extends UIController<LuckyGachaponAccumulateItem> {
  static override readonly View = LuckyGachaponAccumulateItem;

  initData({ id, count, reward }: LuckyGachaponCountReward): void {
    const { view } = this;
    const model = models.LuckyGachaponModel;
    const isClaimed = model.getAccumulateRewardHasReceived(id);
    const isReached = model.accumulateCount >= count;
    const canClaim = isReached && !isClaimed;
    const cell = this.nested("propItem", PropItemController);
    cell.onSetData(reward, canClaim ? () => model.luckyGachaponCountReceiveReq(id) : null, !isReached && !isClaimed);
    cell.setGlow(canClaim);
    view.progerssBg.active = !isClaimed;
    view.hasGetLabel.node.active = isClaimed;
    view.curCountLabel.string = `${model.accumulateCount}`;
    view.curCountLabel.color = isReached ? REACHED : AHEAD;
    view.totalCountLabel.string = `/${count}`;
  }
}
