/*
 * Shows the turntable: lays the reward rows out around the disc, switches the buttons by the
 * model's status and spins to the row that the server has chosen. The result is known before the
 * disc moves, so the reward is held back first and pops up when the spin ends or the window is
 * disposed of. The view is refreshed on the model's event, after a turn's answer and when the
 * countdown runs out. Slot angles are noted once at the start, and each spin looks its target up
 * there.
 */
import { AdProfitEnum } from "../../../config/enums.ts";
import { instantiate } from "../../../engine/assets/Prefab.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  PropItem2Controller,
  proxyOf,
  TipsManager,
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { LuckyTurnDto } from "../../../net/messages/activities.ts";
import { Winnings } from "../shared/prizes.ts";
import { LuckyTurnStatus } from "./LuckyTurnModel.ts";

const TURNS_LEFT = 900005202;
const COOLING_DOWN = 900005203;
/**
 * 1080 degrees are three whole turns, which by themselves bring the disc back to the same
 * position.
 */
const SPIN = { seconds: 5, degrees: 1080, sound: "audio/sound/sound_turntable" };

export class LuckyTurnView extends viewOf("LuckyTurnView", {
  blockBg: Node,
  turnBg: Node,
  turnNode: Node,
  rewardBtn: Button,
  cdBtn: Button,
  cdLabel: Label,
  adBtn: Node,
  RedNode: Node,
  remainLabel: Label,
  /** Copied for each slot: a spoke, whose only child is the item's cell. */
  propItem: Node,
}) {}

export class LuckyTurnController extends UIController<LuckyTurnView> {
  /** How far clockwise from the pointer each row's slot lies, while the disc is at 0. */
  private readonly angles = new Map<number, number>();
  private readonly winnings = new Winnings();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const model = models.LuckyTurnModel;
    const onTurned = (turn: LuckyTurnDto): void => this.OnStartTurn(turn);
    this.tap("blockBg", "Close");
    this.tap("cdBtn", () => TipsManager.toastText(COOLING_DOWN));
    this.tap("rewardBtn", () => model.C2SLuckyTurnStart(onTurned));
    this.nested("adBtn", AdBtnController).onInitView(AdProfitEnum.LUCKY_TURNTABLE, () => model.doRewardReq(onTurned));
    this.hear(GameEvent.LuckyTurnUpdate, this.UpdateView);
    // Closing the window in mid-spin shows the held reward at once instead of losing it.
    this.onDispose(() => this.winnings.reveal());
    this.InitRewards();
    this.UpdateView();
  }

  private InitRewards(): void {
    const rows = DataCache.tables.TbLuckyTurnReward.getDataList();
    rows.forEach(({ id, rewardData: { item } }, index) => {
      // With eight rows, the row at index 2 lies 90 degrees clockwise. Its spoke gets -90, because
      // positive angles turn against the clock.
      const angle = (index * 360) / rows.length;
      const spoke = instantiate(this.view.propItem);
      spoke.parent = this.view.turnNode;
      spoke.angle = -angle;
      spoke.active = true;
      this.angles.set(id, angle);
      const cell = this.nested(spoke.children[0]!, PropItem2Controller);
      cell.onSetData(item);
      cell.view.countLabel.string = `x${PlayerHelper.getNumFormat(item.itemCount)}`;
    });
  }

  private UpdateView(): void {
    const { view } = this;
    const model = models.LuckyTurnModel;
    // Without data there is nothing to choose by. The model's event calls this again once its info
    // has arrived.
    if (!model.turnData) return;
    const status = model.checkStatus();
    const isCooling = status === LuckyTurnStatus.CD;
    view.cdBtn.node.active = isCooling;
    view.rewardBtn.node.active = status === LuckyTurnStatus.TURN;
    // The ad button also stands in when nothing can be had, so one of the three buttons shows in
    // each status.
    view.adBtn.active = status === LuckyTurnStatus.AD || status === LuckyTurnStatus.None;
    view.remainLabel.string = texts.fill(TURNS_LEFT, model.turnData.times ?? 0);
    view.RedNode.active = !isCooling && model.hasAdRewardsLeft;
    this.showCountdown("cdLabel", isCooling && model.getRecoveryStamp(), {
      format: DateHelper.secondsFormatMinutes,
      onEnd: () => this.UpdateView(),
    });
  }

  private OnStartTurn({ rewardId = 0 }: LuckyTurnDto): void {
    const won = DataCache.tables.TbLuckyTurnReward.get(rewardId);
    // Held before the window's validity is checked, so that an answer which comes after closing
    // still has its reward to reveal.
    if (won) this.winnings.hold([won.rewardData.item]);
    if (!this.isValid) return this.winnings.reveal();
    const angle = this.angles.get(rewardId);
    if (angle !== undefined) this.spinTo(angle);
    this.UpdateView();
  }

  /** The disc turns against the clock, and so brings the slots under the pointer in their order. */
  private spinTo(slotAngle: number): void {
    const { turnBg, turnNode } = this.view;
    // Drops the part of a turn left from the last spin, then adds three turns and the slot. From
    // 1170 to a slot at 45 this gives 1170 - 90 + 1080 + 45 = 2205, which rests at 45. Without the
    // subtraction the old 90 would be added to the new slot.
    const angle = turnBg.angle - (turnBg.angle % 360) + SPIN.degrees + slotAngle;
    const spin = (node: Node) => this.animate(node).to(SPIN.seconds, { angle }, { easing: "expoOut" });
    vemo.audio.playOneShoot(SPIN.sound);
    spin(turnBg).start();
    // Both nodes turn to the same angle for the same time, but only this one carries the callback,
    // so the reward is revealed once.
    spin(turnNode)
      .call(() => this.winnings.reveal())
      .start();
  }
}

export class ProxyLuckyTurn extends proxyOf({
  view: LuckyTurnView,
  controller: LuckyTurnController,
  prefab: "uiprefab/LuckyTurnView",
  close: "destroyRelease",
}) {}
