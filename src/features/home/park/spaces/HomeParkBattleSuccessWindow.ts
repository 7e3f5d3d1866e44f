/*
 * Shows the result of a park fight: both avatar frames, the opponent's name and the loot as a list
 * of item cells. The player's own frame is attached once while events are registered, because it
 * takes nothing from the answer; `setData` then supplies the rest.
 */
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  itemAmounts,
  Label,
  Node,
  PropItemController,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../../game/kit.ts";
import type { BriefPlayerResult, HomeParkBattleDoneResult } from "../../../../net/messages/index.ts";

export class HomeParkBattleSuccessView extends viewOf("HomeParkBattleSuccessView", {
  blockBg: Button,
  mineAvatarFrame: Node,
  targetAvatarFrame: Node,
  targetNameLabel: Label,
  rewardsScrollView: VirtualList,
}) {}

/** The loot of a rob. */
export class HomeParkBattleSuccessController extends UIController<HomeParkBattleSuccessView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.nested("mineAvatarFrame", AvatarFrameController);
  }

  /**
   * Either argument may be undefined. Without an opponent the name is blanked rather than left as
   * it was, and the frame controller receives an undefined id, so `onAvatarFrame` has to accept
   * that.
   */
  setData(answer: HomeParkBattleDoneResult | undefined, opponent: BriefPlayerResult | undefined): void {
    this.nested("targetAvatarFrame", AvatarFrameController).onAvatarFrame(opponent?.avatarFrameId);
    this.view.targetNameLabel.string = opponent?.userName ?? "";
    this.fillList("rewardsScrollView", itemAmounts(answer?.robReward), PropItemController, (cell, loot) =>
      cell.onSetData(loot, undefined, true),
    );
  }
}

export class ProxyHomeParkBattleSuccess extends proxyOf({
  view: HomeParkBattleSuccessView,
  controller: HomeParkBattleSuccessController,
  prefab: "uiprefab/HomeParkBattleSuccessView",
  close: "destroyRelease",
  isOutcome: true,
}) {}
