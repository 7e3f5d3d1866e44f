import { claimFields, rewardOfMission, showClaim, showRewards } from "../../../game/common/offers/claims.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  PropItem2Controller,
  proxyOf,
  say,
  TipsManager,
  texts,
  UIController,
  VButton,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { PrimitiveMission } from "./CrazyPrimitiveModel.ts";

const SCHEDULE = 900025703;

const claim = ({ row }: PrimitiveMission): void =>
  models.CrazyPrimitiveModel.onGetRewardReq(row.id, () =>
    vemo.message.dispatchEvent(GameEvent.CrazyPrimitiveUpdateView),
  );

export class CrazyPrimitiveSupplyItem extends viewOf("CrazyPrimitiveSupplyItem", {
  ...claimFields,
  propItem: Node,
  progressBar: ProgressBar,
  progressLabel: Label,
  descLabel: Label,
}) {}

export class CrazyPrimitiveSupplyItemController extends UIController<CrazyPrimitiveSupplyItem> {
  static override readonly View = CrazyPrimitiveSupplyItem;
  private mission: PrimitiveMission | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.mission && claim(this.mission));
    this.tap("noButton", () => TipsManager.toast(say("任务还未完成")));
  }

  updateView(mission: PrimitiveMission): void {
    const { view } = this;
    const { row, status, count } = mission;
    // A parameter of several parts is either met or not.
    const target = /^\d+$/.test(row.logicParam.trim()) ? Number(row.logicParam) : 1;
    const [reward] = row.rewardDatas;
    this.mission = mission;
    view.descLabel.string = texts.fill(row.descId, ...row.logicParam.split(":"));
    view.progressLabel.string = `${count}/${target}`;
    view.progressBar.progress = count < target ? count / target : 1;
    showClaim(view, status === "NONE" ? undefined : rewardOfMission(status));
    view.propItem.active = reward !== undefined;
    if (reward) this.nested("propItem", PropItem2Controller).onSetData(reward);
  }
}

export class CrazyPrimitiveView extends viewOf("CrazyPrimitiveView", {
  BtnMask: Button,
  closeBtn: Button,
  missionList: VirtualList,
  prizeNode: Node,
  bigPrizesList: VirtualList,
  scheduleLabel: Label,
  bigPrizesBtn: VButton,
  receivedNode: Node,
}) {}

export class CrazyPrimitiveController extends UIController<CrazyPrimitiveView> {
  /** The big prize, while it can be claimed. */
  private duePrize: PrimitiveMission | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("bigPrizesBtn", () => this.duePrize && claim(this.duePrize));
    this.hear(GameEvent.CrazyPrimitiveUpdateView, this.updateAftercallback);
    this.updateAftercallback();
  }

  /** What is known shows at once, since the gate may refuse the request. */
  private updateAftercallback(): void {
    this.updateView();
    models.CrazyPrimitiveModel.onCrazyPrimitiveInfoReq(this.ifOpen(() => this.updateView()));
  }

  private updateView(): void {
    const { view } = this;
    const { missions } = models.CrazyPrimitiveModel;
    const prize = missions.find(({ row }) => row.bigPrize);
    const others = missions.filter((mission) => mission !== prize);
    const claimed = others.filter(({ status }) => status === "REWARD").length;
    const isEarned = claimed === others.length;
    const isTaken = prize?.status === "REWARD";
    this.duePrize = isEarned && !isTaken ? prize : undefined;
    view.prizeNode.active = prize !== undefined;
    view.receivedNode.active = isEarned && isTaken;
    view.bigPrizesBtn.node.active = !view.receivedNode.active;
    this.setGray("bigPrizesBtn", !this.duePrize);
    view.scheduleLabel.string = texts.fill(SCHEDULE, claimed, others.length);
    showRewards(this, "bigPrizesList", prize?.row.rewardDatas ?? [], this.duePrize !== undefined);
    this.fillList("missionList", others, CrazyPrimitiveSupplyItemController, (cell, mission) =>
      cell.updateView(mission),
    );
  }
}

export class ProxyCrazyPrimitive extends proxyOf({
  view: CrazyPrimitiveView,
  controller: CrazyPrimitiveController,
  prefab: "uiprefab/activity/CrazyPrimitiveView",
  close: "destroyRelease",
}) {}
