/*
 * Shows the outcome of a world boss fight, with its damage, the rank reached and a mark for an
 * improved result, and closes on a tap on the background.
 */
import { Label, Node, NumberHelper, proxyOf, UIController, viewOf } from "../../../game/kit.ts";

export class CopyMultiBossResultView extends viewOf("CopyMultiBossResultView", {
  blockBg: Node,
  curValueLabel: Label,
  upNode: Node,
  rankValueLabel: Label,
}) {}

export class CopyMultiBossResultController extends UIController<CopyMultiBossResultView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  UpdateView(rank: number, damage: number, previousValue: number): void {
    this.view.curValueLabel.string = NumberHelper.getNumFormat(damage);
    this.view.rankValueLabel.string = String(rank);
    // Only a strictly higher damage counts: after 500, another 500 leaves the mark hidden and 501
    // shows it.
    this.view.upNode.active = previousValue < damage;
  }
}

export class ProxyCopyMultiBossResult extends proxyOf({
  view: CopyMultiBossResultView,
  controller: CopyMultiBossResultController,
  prefab: "uiprefab/copyMultiBoss/CopyMultiBossResultView",
  isOutcome: true,
}) {}
