/*
 * Shows what an automatic dig has brought: the items found, and the depth before and after. The
 * caller passes the result to initData, which plays the sound and fills everything in one go; a
 * tap on the background closes the window.
 */
import {
  itemAmounts,
  Label,
  LayerType,
  Node,
  PropItemController,
  proxyOf,
  UIController,
  UITweenType,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { HomeMiningAutoResult } from "../../../net/messages/index.ts";

export class MiningAutoRewardsView extends viewOf("MiningAutoRewardsView", {
  lastDepth: Label,
  curDepth: Label,
  rewardsScrollView: VirtualList,
  blockBg: Node,
}) {}

export class MiningAutoRewardsController extends UIController<MiningAutoRewardsView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tapAtRest("blockBg", () => this.Close());
  }

  initData({ beforeEndRowDepth = 0, homeMiningResult, itemMap }: HomeMiningAutoResult): void {
    vemo.audio.playOneShoot("audio/sound/sound_reward");
    this.fillList("rewardsScrollView", itemAmounts(itemMap), PropItemController, (cell, found) =>
      cell.onSetData(found, null, true),
    );
    // Both depths are one less than the row in the result, so they can be compared: 31 before and
    // 46 after read "30m" and "45m".
    this.view.lastDepth.string = `${beforeEndRowDepth - 1}m`;
    this.view.curDepth.string = `${(homeMiningResult?.endRowDepth ?? 0) - 1}m`;
  }
}

export class ProxyMiningAutoRewards extends proxyOf({
  view: MiningAutoRewardsView,
  controller: MiningAutoRewardsController,
  prefab: "uiprefab/miningautorewards/MiningAutoRewardsView",
  layer: LayerType.PopUp,
  tween: UITweenType.animation,
}) {}
