/*
 * Shows a set of rewards with a title and one button whose text and greyness depend on whether
 * they can be claimed. The opener fills the window through `updateView` and may add a callback
 * with `setGetCallBack`. A tap on the button runs that callback and closes the window, while a tap
 * on the background just closes it.
 */
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { UINodeHelper } from "../../framework/nodes/UINodeHelper.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { type RewardEntry, RewardWindow } from "./RewardWindow.ts";

const MOST_IN_A_ROW = 4;
/**
 * These three are text ids, which LocalizationManager turns into the button's label.
 */
const SURE = 900010001;
const CLAIM = 900010012;
const NOT_YET = 900003605;

export class CommonRewardView extends viewOf("CommonRewardView", {
  blockBg: Node,
  titleLabel: Label,
  rewardsListView: VirtualList,
  rewardsGridView: VirtualList,
  sureButton: Button,
  sureButtonLabel: Label,
}) {}

/** What is to be had, before or instead of claiming it. */
export class CommonRewardController extends RewardWindow<CommonRewardView> {
  getCallBack: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Handlers are given by method name, so renaming one means changing its string too.
    this.tap("blockBg", "onBlockBgHandler");
    this.tap("sureButton", "onSureButtonHandler");
  }

  /** `canGet` is left out where there is nothing to claim. */
  updateView(rewards: readonly RewardEntry[], title = "", canGet?: boolean): void {
    // Has to be set before `showItems`, which isn't handed the rewards.
    this.rewardDatas = rewards;
    this.showItems(this.view.rewardsListView, this.view.rewardsGridView, MOST_IN_A_ROW);
    const { sureButton, sureButtonLabel, titleLabel } = this.view;
    const text = canGet === undefined ? SURE : canGet ? CLAIM : NOT_YET;
    sureButtonLabel.string = LocalizationManager.instance.get(text);
    // Compares with `false`, because a missing `canGet` must leave the button in colour.
    UINodeHelper.setGray(sureButton.node, canGet === false);
    titleLabel.string = title;
  }

  /** The button runs it and closes the window, also when it is grey. */
  setGetCallBack(callback: () => void): void {
    this.getCallBack = callback;
  }
  hideBtn(): void {
    this.view.sureButton.node.active = false;
  }

  onSureButtonHandler(): void {
    // Runs before the close, so an error thrown by the callback leaves the window open.
    this.getCallBack?.();
    ProxyCommonReward.Close();
  }
  onBlockBgHandler(): void {
    ProxyCommonReward.Close();
  }
}

export class ProxyCommonReward extends proxyOf({
  view: CommonRewardView,
  controller: CommonRewardController,
  prefab: "uiprefab/CommonRewardView",
}) {}
