/*
 * Lists the world boss's rewards by rank: above, the player's own rank and what its band brings,
 * below, every band of the config table. The rank comes from the model's last ranking answer and
 * is read once when the window registers its events, so a ranking that arrives later shows only
 * after reopening.
 */
import type { CopyMultiBossRank } from "../../../config/records/copies.ts";
import { showRank } from "../../../game/common/ranks/RankItem.ts";
import {
  Button,
  DataCache,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";

const Text = { rank: 900002410, noReward: 900002418, notRanked: 900002422, forYourRank: 900005614 };

/** "Rank 3", or that there is none. */
export const rankText = (rank = 0): string => (rank > 0 ? texts.fill(Text.rank, rank) : texts.get(Text.notRanked));

export class RankBandItem extends viewOf("RankBandItem", { medal: Sprite, rankLabel: Label, itemList: Node }) {}

export class RankBandItemController extends UIController<RankBandItem> {
  /**
   * Lets the list create the cells itself, as it is handed only this controller class.
   */
  static override readonly View = RankBandItem;

  setData({ interval: { low, high }, rewards }: Pick<CopyMultiBossRank, "interval" | "rewards">): void {
    const { view } = this;
    // A band from 4 to 10 passes on its low end, 4, and the text "4-10".
    showRank(this, { Rank: view.rankLabel, IconRank: view.medal }, low, `${low}-${high}`);
    this.fillChildren("itemList", rewards, PropItem2Controller, (cell, reward) => cell.onSetData(reward));
  }
}

export class CopyMultiBossRewardView extends viewOf("CopyMultiBossRewardView", {
  BlockBg: Button,
  closeBtn: Button,
  currRankLabel: Label,
  descLabel: Label,
  listView: VirtualList,
  dayListView: VirtualList,
}) {}

/** What each band of ranks gets at the day's end. */
export class CopyMultiBossRewardController extends UIController<CopyMultiBossRewardView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    // No answer yet and no place in the ranking both come out as 0, which rankText words as not
    // ranked.
    const rank = models.CopyMultiBossModel.bossData.bossRankDto?.selfRank?.rank ?? 0;
    const bands = DataCache.tables.TbCopyMultiBossRank.getDataList();
    // Both ends belong to the band: rank 10 falls into 4 to 10, not into 11 to 20.
    const own = bands.find(({ interval }) => interval.low <= rank && rank <= interval.high);
    this.view.currRankLabel.string = rankText(rank);
    // A ranked player below the last band sees the rank, but with the text for no reward and an
    // empty list.
    this.view.descLabel.string = texts.get(own ? Text.forYourRank : Text.noReward);
    this.fillList("listView", own?.rewards ?? [], PropItem2Controller, (cell, reward) => cell.onSetData(reward));
    this.fillList("dayListView", bands, RankBandItemController, (cell, band) => cell.setData(band));
  }
}

export class ProxyCopyMultiBossReward extends proxyOf({
  view: CopyMultiBossRewardView,
  controller: CopyMultiBossRewardController,
  prefab: "uiprefab/copyMultiBoss/CopyMultiBossRewardView",
}) {}
