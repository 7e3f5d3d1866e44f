/*
 * Shows a list of opponents with the ticket count and the player's fight power, and sells more
 * tickets. Opening the window, a refresh by the player, a change of tickets, a finished fight and
 * a reconnect all lead to draw, which fills the labels from the models and asks the server for
 * opponents. The wait between refreshes is kept in ArenaMatchModel, so closing the window doesn't
 * reset it.
 */
import { ProxyUseProp2 } from "../../../game/common/pickers/UseProp2Window.ts";
import {
  Button,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  proxyOf,
  say,
  TipsManager,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import type { ArenaMatchInfoResult } from "../../../net/messages/index.ts";
import { shortNumber } from "../arenaTexts.ts";
import { ArenaMatchItemController } from "./ArenaMatchItem.ts";

const { CHALLENGE, DIAMOND } = GeneralItemId;

export class ArenaMatchView extends viewOf("ArenaMatchView", {
  BlockBg: Button,
  closeBtn: Button,
  itemContent: Node,
  propertyBtn: Button,
  currencyLabel: Label,
  fightPowerLabel: Label,
  sureButton: Button,
  sureButtonLabel: Label,
}) {}

/** The opponents to choose from, and the tickets that it takes. */
export class ArenaMatchController extends UIController<ArenaMatchView> {
  private readonly model = models.ArenaModel;
  private readonly cooldown = models.ArenaMatchModel;
  private rounds = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("sureButton", "onRefreshHandler");
    this.tap("propertyBtn", "onPropertyBtnHandler");
    this.hear(GameEvent.ArenaMatchCD, this.showCooldown);
    this.hear(GameEvent.BackpackDataUpdate, (_event, change) => {
      // News without details redraws, to be on the unsuspecting side of a stale count. With
      // details, a change that doesn't hold the ticket item is skipped, since draw would also send
      // a request.
      if (!change || change.newData?.has(CHALLENGE)) this.draw();
    });
    // The spent ticket has brought a new list before the fight was settled. A break may have taken the answer to that along.
    for (const event of [GameEvent.ArenaComplete, NetEvent.GameServerReconnected]) this.hear(event, this.draw);
    // The wait may be running from an earlier opening. Without this the button would keep its
    // initial look until the next tick.
    if (this.cooldown.currCD > 0) this.showCooldown();
    this.draw();
  }

  onRefreshHandler(): void {
    if (this.cooldown.currCD > 0) return;
    this.cooldown.startTimer();
    this.draw();
  }

  onPropertyBtnHandler(): void {
    const { model } = this;
    // The server's limit is met here before the picker opens, because nMax would otherwise be 0.
    if (model.residueBuyCount === 0) return TipsManager.toast(say("购买次数已达上限"));
    ProxyUseProp2.Open((picker) =>
      picker.onData({
        itemId: CHALLENGE,
        money: DIAMOND,
        nMax: model.residueBuyCount,
        // Runs when the chosen count changes, so the price shown comes from the same priceOf that
        // buyTickets checks against.
        changeCountCallBack: (count, price) => (price.string = String(model.priceOf(count))),
        suerCallBack: buyTickets,
      }),
    );
  }

  private draw(): void {
    const { view, model } = this;
    view.currencyLabel.string = `${model.currChallengePropertyCount}/${model.ticketCeiling}`;
    view.fightPowerLabel.string = shortNumber(models.LoginModel.fightPower);
    const show = this.ifOpen(({ matchList }: ArenaMatchInfoResult) => {
      // An answer without a list leaves the present cards standing; an empty list clears them.
      if (matchList)
        this.fillChildren("itemContent", matchList, ArenaMatchItemController, (card, it) => card.setData(it));
    });
    // Asked again after an error, an earlier round would change the opponents under the player's finger.
    const round = ++this.rounds;
    // The closure keeps its own round. After a second draw rounds is 2, so the first closure,
    // holding 1, yields false and sends nothing.
    this.askUntilAnswered(() => round === this.rounds && model.matchReq(show));
  }

  private showCooldown(): void {
    const seconds = this.cooldown.currCD;
    this.view.sureButtonLabel.string = seconds > 0 ? String(seconds) : say("刷新");
    this.setGray("sureButton", seconds > 0);
  }
}

function buyTickets(count: number): void {
  const model = models.ArenaModel;
  // Compares the price of the whole count with the diamonds held, so a purchase that can't be paid
  // ends in a toast and no request.
  if (model.priceOf(count) > models.LoginModel.getBackItemById(DIAMOND)) return TipsManager.toast(say("钻石不足"));
  model.buyReq(count, () => {
    vemo.log.logView("购买成功");
    // Runs on the answer, so the count of bought tickets doesn't move when the request fails.
    model.changeData_buyCount(count);
  });
}

export class ProxyArenaMatch extends proxyOf({
  view: ArenaMatchView,
  controller: ArenaMatchController,
  prefab: "uiprefab/ArenaMatchView",
  close: "destroyRelease",
}) {}
