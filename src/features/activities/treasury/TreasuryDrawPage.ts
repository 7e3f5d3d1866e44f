/*
 * Shows one edition's limited prizes with buttons for one, ten or fifty draws, and runs a light
 * over the prize list before a win's rewards pop up. A tap checks the player's orders, then the
 * model sends the request. The answer is held in the winnings until the light ends, or goes
 * straight to the pop-up when the page has gone meanwhile. The two controllers differ in their
 * model, their rules text and whether wins are announced. The light's own end, a tap on the cover,
 * hiding the page and disposing of it all finish through the same method.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { PropItemTreasureItemController } from "../../../game/common/PropItemTreasureItem.ts";
import type { RewardEntry } from "../../../game/common/RewardWindow.ts";
import {
  Button,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  PlayerHelper,
  ProxyRewards,
  proxyOf,
  RichText,
  say,
  showPrice,
  TipsManager,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { Winnings } from "../shared/prizes.ts";
import { RunningLight } from "../shared/RunningLight.ts";
import { marqueeFields, WinnerMarquee } from "../shared/WinnerMarquee.ts";
import type { TreasuryEdition } from "./TreasuryEdition.ts";

const ORDER = GeneralItemId.TREASURE_HUNT_ORDER;

/**
 * The names complete the view's field names: "Ten" leads to getTenButton and treasureTenCount. A
 * new row therefore needs both fields in the view as well.
 */
export const draws = [
  ["One", 1],
  ["Ten", 10],
  ["Fifty", 50],
] as const;

const drawPageFields = {
  ...marqueeFields,
  tipsBtn: Button,
  tipLabel: RichText,
  prizeListView: VirtualList,
  treasureOneCount: Label,
  getOneButton: Button,
  treasureTenCount: Label,
  getTenButton: Button,
  treasureFiftyCount: Label,
  getFiftyButton: Button,
  /** Covers the page while the light runs. */
  blockInputBtn: Button,
} as const;

function guaranteeLine({ hasPrizesLeft, drawsToGuarantee }: TreasuryEdition): string {
  const line = hasPrizesLeft
    ? say("再寻宝<color=#00ff00>%s</color>次，必获得<color=#ffff00><size=38>限量奖励</size></color>", drawsToGuarantee)
    : say("宝库大奖已抽空");
  return outlined(`<b><size=30>${line}</size></b>`);
}

/** An edition's prizes and the buttons that draw. The light only runs for a draw that has won one of them. */
abstract class TreasuryDrawPage extends UIController<BaseView & BoundFields<typeof drawPageFields>> {
  protected abstract readonly model: TreasuryEdition;
  protected abstract readonly rulesTextId: number;
  /** Each prize that the player wins sends a line up at once. */
  protected abstract readonly announcesWins: boolean;
  private readonly light = new RunningLight(this, (slot) => this.lightUp(slot));
  private readonly winnings = new Winnings();
  private marquee: WinnerMarquee | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const [name, count] of draws) {
      this.tap(`get${name}Button`, () => this.draw(count));
      showPrice(this, `treasure${name}Count`, { itemId: ORDER, itemCount: count });
    }
    this.tap("blockInputBtn", () => this.endSpins());
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(this.rulesTextId));
    this.view.prizeListView.virtual = false;
    this.hear(GameEvent.CaughtUp, this.UpdateView);
    this.marquee = new WinnerMarquee(this, () => this.model.getNewMarquee());
    this.onDispose(() => this.endSpins());
  }

  /** Behind another tab nobody would see where the light stops. */
  override OnStartHide(): void {
    super.OnStartHide();
    // The cover's active flag doubles as the sign that a light is running, so hiding an idle page
    // does nothing more.
    if (this.view?.blockInputBtn.node.active) this.endSpins();
  }

  UpdateView(): void {
    this.view.tipLabel.string = guaranteeLine(this.model);
    this.fillList("prizeListView", this.model.prizes, PropItemTreasureItemController, (cell, prize) =>
      cell.onSetData(prize.item, prize.limitCount, prize.times),
    );
  }

  private draw(count: number): void {
    if (!PlayerHelper.checkEnough(ORDER, count)) return TipsManager.toast(say("寻宝令不足"));
    // Noted at the tap and compared when the answer arrives. If the page is no longer valid or its
    // life has changed by then, the rewards skip the light and go directly to the pop-up, so a
    // late answer is still shown.
    const { life } = this.belongings;
    this.model.drawReq(count, (rewards) => {
      if (this.isValid && this.belongings.life === life) this.playDraw(rewards);
      else ProxyRewards.Show(rewards);
    });
  }

  private playDraw(rewards: readonly RewardEntry[]): void {
    // One number for each reward, 0 for a consolation. Ten draws with a single win on the third
    // prize give nine zeros and a 3.
    const places = rewards.map((reward) => this.model.placeOf(reward));
    const wins = places.filter((place) => place > 0);
    // Held before the first way out, because both the early return and endSpins only reveal what
    // is already here.
    this.winnings.hold(rewards);
    // The model has stored the answer before this callback runs, so the remaining counts and the
    // guarantee line are already the new ones.
    this.UpdateView();
    // An inactive page has had its OnStartHide already, so a light started now would not be ended
    // by it. The rewards are shown at once instead, as they are when nothing was won.
    if (wins.length === 0 || !this.node.activeInHierarchy) return this.winnings.reveal();
    if (this.announcesWins) for (const _win of wins) this.marquee?.showLine();
    const slotCount = this.model.prizes.length;
    this.view.blockInputBtn.node.active = true;
    // A consolation has no slot: its spin ends on the last.
    this.light.start({ slotCount, targets: places.map((place) => place || slotCount), onEnd: () => this.endSpins() });
  }

  /**
   * Also runs on disposal, when there may be no light at all. The cover has to go down here, or
   * the page would stay blocked after the light.
   */
  private endSpins(): void {
    this.light.stop();
    this.lightUp(undefined);
    this.view.blockInputBtn.node.active = false;
    this.winnings.reveal();
  }

  /**
   * Slots count from 0 here, as the list does. With undefined no slot matches, so every cell goes
   * dark.
   */
  private lightUp(lit: number | undefined): void {
    const list = this.view.prizeListView;
    for (let slot = 0; slot < list.numItems; slot++) {
      const cell = list.itemAt(slot)?.getComponent(PropItemTreasureItemController);
      cell?.setLightActive(slot === lit);
    }
  }
}

export class AncientTreasureEpicView extends viewOf("AncientTreasureEpicView", drawPageFields) {}
export class AncientTreasureSupremeView extends viewOf("AncientTreasureSupremeView", drawPageFields) {}

export class AncientTreasureEpicController extends TreasuryDrawPage {
  static override readonly View = AncientTreasureEpicView;
  protected readonly model = models.AncientTreasureEpicModel;
  protected readonly rulesTextId = 900025601;
  protected readonly announcesWins = false;
}

export class AncientTreasureSupremeController extends TreasuryDrawPage {
  static override readonly View = AncientTreasureSupremeView;
  protected readonly model = models.AncientTreasureSupremeModel;
  protected readonly rulesTextId = 900025602;
  protected readonly announcesWins = true;
}

export class ProxyAncientTreasureEpic extends proxyOf({
  view: AncientTreasureEpicView,
  controller: AncientTreasureEpicController,
  prefab: "uiprefab/AncientTreasureEpicView",
  close: "destroyRelease",
}) {}

export class ProxyAncientTreasureSupreme extends proxyOf({
  view: AncientTreasureSupremeView,
  controller: AncientTreasureSupremeController,
  prefab: "uiprefab/AncientTreasureSupremeView",
  close: "destroyRelease",
}) {}
