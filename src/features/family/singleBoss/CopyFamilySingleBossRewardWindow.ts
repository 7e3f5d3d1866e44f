/*
 * Shows the outcome of a single boss fight: the items won, this fight's damage and the highest
 * damage. Whoever opens the window fills it with one call of UpdateView, and a tap on blockBg
 * closes it.
 */
import {
  type ItemAmount,
  Label,
  Node,
  NumberHelper,
  PropItem2Controller,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";

export class CopyFamilySingleBossRewardView extends viewOf("CopyFamilySingleBossRewardView", {
  blockBg: Node,
  curValueLabel: Label,
  historyValueLabel: Label,
  rewardsScrollView: VirtualList,
}) {}

export class CopyFamilySingleBossRewardController extends UIController<CopyFamilySingleBossRewardView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  UpdateView(rewards: readonly ItemAmount[], damage: bigint, highestDamage: bigint): void {
    this.fillList("rewardsScrollView", rewards, PropItem2Controller, (cell, reward) => cell.onSetData(reward, null));
    // Both damages are bigint and pass through the same formatter, so the two figures can be
    // compared at a glance.
    this.view.curValueLabel.string = NumberHelper.getNumFormat(damage);
    this.view.historyValueLabel.string = NumberHelper.getNumFormat(highestDamage);
  }
}

export class ProxyCopyFamilySingleBossReward extends proxyOf({
  view: CopyFamilySingleBossRewardView,
  controller: CopyFamilySingleBossRewardController,
  prefab: "uiprefab/CopyFamilySingleBossRewardView",
  isOutcome: true,
}) {}
