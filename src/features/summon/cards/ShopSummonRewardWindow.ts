import { stopAllByTarget } from "../../../engine/tween/index.ts";
import { Layout } from "../../../engine/widgets/Layout.ts";
import { ScrollView } from "../../../engine/widgets/ScrollView.ts";
import {
  Button,
  DataCache,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  TipsManager,
  UITweenType,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { SummonKind } from "../summonKinds.ts";
import { ProxyShopSummonReminder } from "./ShopSummonReminderWindow.ts";
import { ShopSummonRewardItem, ShopSummonRewardItemController } from "./ShopSummonRewardItem.ts";
import { SummonButtons, summonButtonFields } from "./SummonButtons.ts";
import { LACKS_DIAMONDS } from "./summonCost.ts";

const FIRST_PAUSE = 0.1;
const CELL_PAUSE = 0.015;
/** Before a highlight, and after it. */
const HIGHLIGHT_PAUSE = 0.3;
/** So many are seen without scrolling. */
const FULL_GRID = 36;
export const FRAME_Y = -64;

export class ShopSummonRewardView extends viewOf("ShopSummonRewardView", {
  ...summonButtonFields,
  Frame: Node,
  frame_reward_light: Node,
  frame_reward_redBg: Node,
  frame_reward_titleBg: Node,
  titleSprite: Sprite,
  rewardScrollView: ScrollView,
  RewardContentNode: Node,
  Btns: Node,
  CloseBtn: Button,
}) {}

/**
 * Reveals the last summon, one result after another. The reveal is a chain: each link is a timer or a cell on its way, and
 * only when that has come is the next one made. So cancelling the timers and giving back the cells cuts it anywhere.
 */
export class ShopSummonRewardController extends SummonButtons<ShopSummonRewardView> {
  protected get kind(): SummonKind {
    return models.ShopSummonRewardModel.summonType;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("CloseBtn", () => this.isFreeze || this.Close());
    this.onDispose(() => {
      this.unscheduleAllCallbacks();
      stopAllByTarget(this.view.Frame);
    });
  }

  updateView(): void {
    this.unscheduleAllCallbacks();
    this.DisposeAllCacheChildUI();
    this.view.rewardScrollView.scrollToTop();
    this.showButtons();
    vemo.audio.playOneShoot("audio/sound/sound_lottery");
    this.scheduleOnce(() => this.announce(models.SummonModel.summonResult?.propList ?? [], 0), FIRST_PAUSE);
  }

  protected whenSummoned(): () => void {
    return this.ifOpen(() => this.updateView());
  }

  protected openReminder(): void {
    ProxyShopSummonReminder.Open();
  }

  protected tellShortage(): void {
    TipsManager.toast(say(LACKS_DIAMONDS));
  }

  private announce(results: readonly number[], index: number): void {
    const id = results[index];
    if (id === undefined || results !== models.SummonModel.summonResult?.propList) return;
    const quality = DataCache.tables.TbGeneralItem.get(id)?.quality ?? 0;
    const threshold = models.SummonModel.progressOf(this.kind).row?.qualityTip ?? 0;
    const isHighlight = threshold !== 0 && quality >= threshold;

    const reveal = (): void => {
      if (isHighlight) this.shake();
      this.AddCacheChildUI(
        ShopSummonRewardItemController,
        ShopSummonRewardItem.NAME,
        this.view.RewardContentNode,
        (cell) => {
          cell.updateView(this.kind, id, quality);
          cell.node.name = String(index);
          cell.playTween();
          if (index >= FULL_GRID) this.followNewest();
          this.scheduleOnce(() => this.announce(results, index + 1), CELL_PAUSE + (isHighlight ? HIGHLIGHT_PAUSE : 0));
        },
      );
    };
    if (!isHighlight) return reveal();
    vemo.log.logBusiness(`抽到id: ${id}, 品质：${quality}, 高于等于${threshold}`);
    this.scheduleOnce(reveal, HIGHLIGHT_PAUSE);
  }

  /** The grid has to have its new height first. */
  private followNewest(): void {
    const { RewardContentNode: grid, rewardScrollView } = this.view;
    for (const node of [grid, grid.parent]) node?.getComponent(Layout)?.updateLayout();
    rewardScrollView.scrollToBottom();
  }

  private shake(): void {
    if (!vemo.audio.switch_shake) return;
    const { Frame } = this.view;
    stopAllByTarget(Frame);
    const onComplete = (): void => Frame.setPosition(0, FRAME_Y);
    Frame.qtShakePosition(50, 0.2, { vibrato: 20, randomness: 30, onComplete }).start();
    vemo.audio.vibrateLong();
  }
}

export class ProxyShopSummonReward extends proxyOf({
  view: ShopSummonRewardView,
  controller: ShopSummonRewardController,
  prefab: "uiprefab/shopSummonReward/ShopSummonRewardView",
  tween: UITweenType.animation,
  isOutcome: true,
}) {
  /** The last summon, which was of this kind. A window that is open begins anew: two thumbs may have asked for two. */
  static Show(kind: SummonKind): void {
    models.ShopSummonRewardModel.summonType = kind;
    ProxyShopSummonReward.Open((window) => window.updateView());
  }
}
