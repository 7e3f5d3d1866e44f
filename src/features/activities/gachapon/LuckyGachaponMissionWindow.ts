import type { LuckyGachaponMission } from "../../../config/records/lottery.ts";
import { targetOf } from "../../../game/activities/plans.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  PropItemController,
  proxyOf,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { MissionItemDto } from "../../../net/messages/common.ts";
import { showRemainTime } from "./remainTime.ts";

const weights = { NONE: 1000, ACCEPT: 1000, FINISH: 2000, REWARD: 0 } as const;

const stateOf = ({ id }: LuckyGachaponMission): MissionItemDto | undefined =>
  models.LuckyGachaponModel.getMissionInfoByMissionId(id);

function sortKeyOf(mission: LuckyGachaponMission): number {
  const state = stateOf(mission);
  return (state ? weights[state.status ?? "NONE"] : 0) - mission.id;
}

export class LuckyGachaponMissionItem extends viewOf("LuckyGachaponMissionItem", {
  icon: Node,
  missionDescLabel: Label,
  missionProgress: ProgressBar,
  progressLabel: Label,
  getBtn: Button,
  btnLabel: Label,
  redDot: Node,
  hasGet: Node,
}) {}

export class LuckyGachaponMissionItemController extends UIController<LuckyGachaponMissionItem> {
  static override readonly View = LuckyGachaponMissionItem;
  private mission: LuckyGachaponMission | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("getBtn", "onGetBtnHandler");
  }

  initData(mission: LuckyGachaponMission): void {
    const { view } = this;
    const { status, count = 0n } = stateOf(mission) ?? {};
    const target = targetOf(mission.logicParam);
    const isFinished = status === "FINISH";
    this.mission = mission;
    this.nested("icon", PropItemController).onSetData(mission.reward, null, true);
    view.missionDescLabel.string = texts.fill(mission.descId, target);
    view.missionProgress.progress = target > 0 ? Math.min(1, Number(count) / target) : 1;
    view.progressLabel.string = `${count}/${target}`;
    view.hasGet.active = status === "REWARD";
    view.getBtn.node.active = status !== "REWARD";
    view.btnLabel.string = isFinished ? say("领取") : say("未完成");
    view.redDot.active = isFinished;
    this.setGray("getBtn", !isFinished);
  }

  onGetBtnHandler(): void {
    const { mission } = this;
    if (mission && stateOf(mission)?.status === "FINISH") {
      models.LuckyGachaponModel.luckyGachaponMissionReceiveReq(mission.id);
    }
  }
}

export class LuckyGachaponMissionView extends viewOf("LuckyGachaponMissionView", {
  maskBg: Button,
  remainTime: Label,
  closeBtn: Button,
  missionList: VirtualList,
}) {}

export class LuckyGachaponMissionController extends UIController<LuckyGachaponMissionView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskBg", "Close");
    this.tap("closeBtn", "Close");
    this.hear(GameEvent.LuckyGachaponGetMissionSuccess, this.updateView);
    this.hear(GameEvent.LuckyGachaponMissionStatusUpdate, this.updateView);
    showRemainTime(this, this.view.remainTime);
    this.updateView();
  }

  private updateView(): void {
    const missions = [...models.LuckyGachaponModel.missionCfg].sort((a, b) => sortKeyOf(b) - sortKeyOf(a));
    this.fillList("missionList", missions, LuckyGachaponMissionItemController, (row, mission) => row.initData(mission));
  }
}

export class ProxyLuckyGachaponMission extends proxyOf({
  view: LuckyGachaponMissionView,
  controller: LuckyGachaponMissionController,
  prefab: "uiprefab/LuckyGachaponMissionView",
  close: "destroyRelease",
}) {}
