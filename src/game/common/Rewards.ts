import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { tween } from "../../engine/tween/index.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { at, viewOf } from "../../framework/mvc/viewOf.ts";
import { slot, slotTable } from "../../framework/slots/slots.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { ItemTraceEnum } from "./itemTrace.ts";
import type { PropItemController } from "./PropItem.ts";
import { type RewardEntry, RewardWindow } from "./RewardWindow.ts";

const SOUND = "audio/sound/sound_reward";
const MOST_IN_A_ROW = 5;
const SHAKE_DELAY = 0.5;

/**
 * Which rewards of a draw are worth a celebration, by the reason that the first one of the list bears. The draws enter
 * themselves when they are loaded.
 */
export const bigPrizes = slotTable(
  "bigPrizes",
  slot<(reward: RewardEntry) => boolean>(),
  [ItemTraceEnum.LUCKY_GACHAPON_DRAW, ItemTraceEnum.ANCIENT_TREASURY_GAIN],
  { names: ItemTraceEnum },
);

export class RewardsView extends viewOf("RewardsView", {
  blockBg: Node,
  rewardsNode: at("RewardsNode", Node),
  rewardsScrollView: VirtualList,
  rewardsGridView: VirtualList,
  desLabel: Label,
}) {}

/** What the player has just gained. While it is open a further list is dropped, so that no gain is told twice. */
export class RewardsController extends RewardWindow<RewardsView> {
  _effectIndex = -1;
  private arriving = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "onBlockBgHandler");
  }

  onRewards(rewards: readonly RewardEntry[], description = ""): void {
    vemo.audio.playOneShoot(SOUND);
    this.rewardDatas = rewards;
    this.findBigPrize();
    this.arriving = true;
    this.showItems(this.view.rewardsScrollView, this.view.rewardsGridView, MOST_IN_A_ROW);
    this.arriving = false;
    this.view.desLabel.string = description;
  }

  onBlockBgHandler(): void {
    if (!this.isFreeze) ProxyRewards.Close();
  }

  protected override onCell(cell: PropItemController, index: number): void {
    if (index === this._effectIndex) cell.showEffect();
    if (this.arriving) popUp(cell.node, index);
  }

  private findBigPrize(): void {
    const isBig = bigPrizes[this.rewardDatas[0]?.traceId ?? 0];
    this._effectIndex = isBig ? this.rewardDatas.findIndex(isBig) : -1;
    if (this._effectIndex >= 0) this.scheduleOnce(this.shake, SHAKE_DELAY);
  }

  private readonly shake = (): void => {
    if (!vemo.audio.switch_shake) return;
    const { rewardsNode } = this.view;
    const onComplete = (): void => rewardsNode.setPosition(0, 0);
    rewardsNode.qtShakePosition(50, 0.2, { vibrato: 20, randomness: 30, onComplete }).start();
    vemo.audio.vibrateLong();
  };
}

/** The slots of the list arrive one after another. The list itself places the cells, so only what they hold is scaled. */
function popUp(cell: Node, index: number): void {
  for (const part of cell.children) {
    part.setScale(0, 0);
    tween(part)
      .delay(0.2 + index * 0.05)
      .to(0.24, { scale: { x: 1, y: 1 } }, { easing: "backOut" })
      .start();
  }
}

export class ProxyRewards extends proxyOf({
  view: RewardsView,
  controller: RewardsController,
  prefab: "uiprefab/rewards/RewardsView",
  layer: LayerType.PopUp,
  tween: UITweenType.animation,
  isOutcome: true,
}) {
  /** Tells the player what was gained, if anything was. */
  static Show(rewards: readonly RewardEntry[], description?: string): void {
    if (rewards.length > 0) ProxyRewards.Open((window) => window.onRewards(rewards, description));
  }
}
