/*
 * Shows the previews as a list and lets the player claim their rewards. Tapping a claimable reward
 * sends a request through the model, and the model's answer comes back as an event. `onClaimed`
 * then sorts the entries, has the list redrawn through a second event and hands the rewards to
 * their own window. Rows keep no state; each is filled from its entry.
 */
import { DataCache } from "../../config/DataCache.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { PropItemController } from "../common/PropItem.ts";
import { ProxyRewards } from "../common/Rewards.ts";
import { type FunctionPreviewInfo, FUNCTIONPREVIEW_REWARD_STATE as State } from "./FunctionPreviewModel.ts";

/**
 * Ids of the texts that explain why a tap claimed nothing.
 */
const CLAIMED_ALREADY = 900020300;
const NOT_REACHED = 900020301;

export class FunctionPreviewItem extends viewOf("FunctionPreviewItem", {
  IconSprite: Sprite,
  Ttitle: Label,
  Condition: Label,
  BtnPropItem: Node,
  received: Node,
  Unavail: Node,
}) {}

export class FunctionPreviewItemController extends UIController<FunctionPreviewItem> {
  static override readonly View = FunctionPreviewItem;

  setData(entry: FunctionPreviewInfo): void {
    const { Ttitle, Condition, received, Unavail } = this.view;
    Ttitle.string = texts.get(entry.name);
    // `false` asks for the full description, as a row has room for it.
    Condition.string = models.FunctionPreviewModel.checkCondition(entry.cond, entry.condParam, false, entry);
    this.setPicture("IconSprite", ResHelper.getFunctionPreviewIconPath(entry.icon));
    received.active = Unavail.active = entry.state === State.RECEIVED;
    const cell = this.nested("BtnPropItem", PropItemController);
    // The entry is passed on whole, so its state is read at the tap and not when the row was
    // drawn.
    cell.onSetData(entry.reward, () => onRewardTapped(entry));
    cell.setGlow(entry.state === State.CANRECEIVE);
  }
}

/** One tap claims all that can be claimed. */
function onRewardTapped({ state }: FunctionPreviewInfo): void {
  // No callback is needed: the model's event reaches the open list.
  if (state === State.CANRECEIVE) models.FunctionPreviewModel.onReceiveAllReq();
  else TipsManager.toastText(state === State.RECEIVED ? CLAIMED_ALREADY : NOT_REACHED);
}

export class FunctionPreviewView extends viewOf("FunctionPreviewView", {
  BtnMask: Button,
  TableView: VirtualList,
  BtnClose: Button,
}) {}

/** The list of what is to come. */
export class FunctionPreviewController extends UIController<FunctionPreviewView> {
  private readonly model = models.FunctionPreviewModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("BtnClose", "Close");
    this.hear(GameEvent.FunctionReceiveReward, this.onClaimed);
    this.hear(GameEvent.FunctionPreviewUpdate, this.showEntries);
    // The events only report later changes, so the first filling has to be done here.
    this.showEntries();
  }

  private showEntries(): void {
    this.fillList("TableView", this.model.result, FunctionPreviewItemController, (row, entry) => row.setData(entry));
  }

  /**
   * The order matters. Sorting comes before the event, because `showEntries` draws the list as it
   * stands. The rewards are collected before the ids are cleared, and the ids are cleared so that
   * no later event shows the same rewards again.
   */
  private onClaimed(): void {
    const { model } = this;
    model.sortData();
    vemo.message.dispatchEvent(GameEvent.FunctionPreviewUpdate, model.isAllReceived);
    // One entry may bring several rewards, which are joined into one flat list. An id without a
    // row adds nothing.
    const rewards = model.rewardIds.flatMap((id) => DataCache.tables.TbPrediction.get(id)?.reward ?? []);
    model.onClearRewardIds();
    ProxyRewards.Show(rewards);
  }
}

export class ProxyFunctionPreview extends proxyOf({
  view: FunctionPreviewView,
  controller: FunctionPreviewController,
  prefab: "uiprefab/FunctionPreviewView",
  tween: UITweenType.scale,
}) {}
