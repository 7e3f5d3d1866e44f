/*
 * Shows one day of the sign-in calendar and turns a tap on it into the action that its state
 * allows. Filling the cell reads the day's status from the welfare model and sets the marks, and a
 * tap later chooses by them between signing, making up a missed day, the VIP reward and the item's
 * details. The cell doesn't change itself after a request: the answer goes into the model, whose
 * SignUpdate event makes the page fill its cells again. Making up a day and lacking the VIP level
 * each ask in a dialog first.
 */
import { StatusEnum } from "../../config/openEnums.ts";
import type { SignReward } from "../../config/records/signIn.ts";
import { skipToday } from "../../framework/dialogs/notAgainToday.ts";
import { ProxyTips3 } from "../../framework/dialogs/Tips3.ts";
import type { TipsDialogData } from "../../framework/dialogs/TipsDialogData.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";
import {
  DateHelper,
  FunctionOpenEnum,
  GeneralItemId,
  Label,
  LayerType,
  models,
  Node,
  PropItemController,
  ProxyTips,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";

import { isSigned } from "./WelfareModel.ts";

const Text = { day: 900006004, vip: 900006007, needsVip: 900006009, reSign: 900006014 } as const;
/**
 * The dialog's question and skipToday must name the same key, or the player's wish not to be asked
 * again is stored where the dialog doesn't look.
 */
const LOCAL_STORE_NO_PROMPT_KEY = "welfare_sign_noPrompt_key";

export class WelfareSignDailyItem extends viewOf("WelfareSignDailyItem", {
  dayLabel: Label,
  propItem: Node,
  vipNode: Node,
  vipLabel: Label,
  reSignNode: Node,
  vipRewardNode: Node,
  receivedNode: Node,
}) {}

/** A day of the calendar. Signing names no day: the server says which ones it has signed. */
export class WelfareSignDailyItemController extends UIController<WelfareSignDailyItem> {
  static override readonly View = WelfareSignDailyItem;
  private readonly model = models.WelfareModel;
  /**
   * Undefined until the cell is first filled; a tap before that does nothing.
   */
  private row: SignReward | undefined;
  /**
   * The status as of the last filling, so that a tap acts on what the player sees.
   */
  private status = StatusEnum.NO_SIGN;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => this.onTap());
  }

  onInitView(row: SignReward): void {
    const { view, item } = this;
    this.row = row;
    this.status = this.model.statusOf(row);
    view.dayLabel.string = texts.fill(Text.day, row.days);
    view.vipNode.active = row.viplevel > 0;
    view.vipLabel.string = texts.fill(Text.vip, row.viplevel);
    // The item gets the same handler as the cell, so a tap on either does the same.
    if (row.items[0]) item.onSetData(row.items[0], () => this.onTap());
    item.setGlow(this.status === StatusEnum.SIGN_LOGINED);
    // On the 10th, day 8 without a record offers to be made up and day 12 doesn't. The 10th itself
    // counts as well while it has no record.
    view.reSignNode.active = this.status === StatusEnum.NO_SIGN && row.days <= DateHelper.getDay();
    view.vipRewardNode.active = this.model.hasOpenVipReward(row);
    // Must follow the line above, whose result it reads: a signed day whose VIP reward is still
    // open shows that reward instead of the received mark.
    view.receivedNode.active = isSigned(this.status) && !view.vipRewardNode.active;
  }

  private get item(): PropItemController {
    return this.nested("propItem", PropItemController);
  }

  /**
   * The order matters: signing comes before all else, and the VIP level is compared only once an
   * open VIP reward is certain. A day with nothing to claim or make up shows its item.
   */
  private onTap(): void {
    const { model, row, view } = this;
    if (!row) return;
    if (this.status === StatusEnum.SIGN_LOGINED) model.onSignReq();
    // By what shows: just after midnight the new day has no record yet, but isn't missed.
    else if (view.reSignNode.active) this.offerReSign();
    else if (!model.hasOpenVipReward(row)) this.item.showItemDataDetails();
    else if (model.vipLevel < row.viplevel) offerVip(row.viplevel);
    else model.onVipRewardReq(row.id);
  }

  private offerReSign(): void {
    const { model } = this;
    const itemId = GeneralItemId.DIAMOND;
    // Only shown in the question; the request carries no price.
    const itemCount = model.reSignCost;
    const question: TipsDialogData = {
      itemId,
      itemCount,
      bTip: true,
      todayNoPromptKey: LOCAL_STORE_NO_PROMPT_KEY,
      contentText: texts.fill(Text.reSign, itemId, itemCount),
      // The wish not to be asked again is kept only when the player agrees; cancelling stores
      // nothing.
      sureCallBack: (notAgain) => {
        if (notAgain) skipToday(LOCAL_STORE_NO_PROMPT_KEY);
        model.onReSignReq();
      },
      cancelCallBack: () => {},
    };
    ProxyTips3.Open(question, (dialog) => dialog.onSetData(question), null, LayerType.PopUp);
  }
}

function offerVip(level: number): void {
  const question: TipsDialogData = {
    contentText: texts.fill(Text.needsVip, level),
    // The welfare window is closed only on agreement, and before the jump to the shop.
    sureCallBack: () => {
      // By its name, since the window imports its cells.
      UIModuleManager.close("WelfareView");
      GuideManager.instance.onJumpToShop(FunctionOpenEnum.VIP);
    },
    cancelCallBack: () => {},
  };
  ProxyTips.Open((dialog) => dialog.onSetData(question));
}
