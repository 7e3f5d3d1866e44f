/*
 * A window without any data of its own: nothing is filled in when it opens, and the one thing it
 * handles is the touch on its background that closes it.
 */
import { Button, proxyOf, UIController, viewOf } from "../../../game/kit.ts";

export class FamilyMultiBossRewardView extends viewOf("FamilyMultiBossRewardView", { BlockBg: Button }) {}

/** What there is to win. Its prefab says it all. */
export class FamilyMultiBossRewardController extends UIController<FamilyMultiBossRewardView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
  }
}

export class ProxyFamilyMultiBossReward extends proxyOf({
  view: FamilyMultiBossRewardView,
  controller: FamilyMultiBossRewardController,
  prefab: "uiprefab/FamilyMultiBoss/FamilyMultiBossRewardView",
}) {}
