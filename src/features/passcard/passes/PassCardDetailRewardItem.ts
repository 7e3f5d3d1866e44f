/*
 * Draws one grade of a pass as a row of the reward list. The caller hands in the config row, the
 * claim state and the record; the row sets its lock, bar and level from them, then fills the
 * reward cells of both tracks, which share one tap handler.
 */
import { buyersState } from "../../../game/common/tracks/ClaimState.ts";
import { PassCardFundPropItemController, rewardTap } from "../../../game/common/tracks/PassCardFundPropItem.ts";
import { Label, models, Node, ProgressBar, UIController, VirtualList, viewOf } from "../../../game/kit.ts";
import type { PassCardGradeDto, PassCardResult } from "../../../net/messages/funds.ts";
import { offerTrack, tellOfferTaken } from "../tracks.ts";
import type { GradeRow } from "./Pass.ts";
import type { PassKind } from "./passes.ts";

export class PassCardDetailRewardItem extends viewOf("PassCardDetailRewardItem", {
  listView: VirtualList,
  LockNode: Node,
  PropItem: Node,
  LevelProgress: ProgressBar,
  LevelProgressNew: ProgressBar,
  LevelLightNode: Node,
  LevelLabel: Label,
}) {}

/** A grade of a pass, with what it pays on both tracks. */
export class PassCardDetailRewardItemController extends UIController<PassCardDetailRewardItem> {
  static override readonly View = PassCardDetailRewardItem;

  updateItem(
    { grade, reward: [normal], specificReward }: GradeRow,
    bought: boolean,
    state: PassCardGradeDto | undefined,
    kind: PassKind,
    record: PassCardResult | undefined,
    topGrade: number,
  ): void {
    const { view } = this;
    // Without a record the player counts as grade 0, so rows from grade 1 up are locked.
    const reached = (record?.grade ?? 0) >= grade;
    // With a top grade of 30, rows 1 and 30 show `LevelProgressNew` and rows 2 to 29 the other
    // bar. Either is full or empty.
    const isEnd = grade === 1 || grade === topGrade;
    view.LevelProgress.node.active = !isEnd;
    view.LevelProgressNew.node.active = isEnd;
    view[isEnd ? "LevelProgressNew" : "LevelProgress"].progress = reached ? 1 : 0;
    view.LockNode.active = !reached;
    view.LevelLightNode.active = reached;
    view.LevelLabel.string = `${grade}`;

    const pass = models.PassCardDetailModel.passOf(kind);
    const onTap = rewardTap(
      () => pass.claimRewards(),
      () => offerTrack(pass.specialRewards, pass.goods?.id ?? 0, tellOfferTaken),
    );
    // Set both ways, since the same row may be filled again with another grade.
    view.PropItem.active = normal !== undefined;
    if (normal) this.nested("PropItem", PassCardFundPropItemController).onInitView(normal, state?.rewardState, onTap);
    // Worked out once, as the special rewards of a grade share one state.
    const special = buyersState(state?.rewardSpecificState, bought, reached);
    this.fillList("listView", specificReward, PassCardFundPropItemController, (cell, item) =>
      cell.onInitView(item, special, onTap),
    );
  }
}
