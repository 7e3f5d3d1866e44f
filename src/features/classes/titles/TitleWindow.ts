import {
  Button,
  GameEvent,
  Label,
  models,
  ProgressBar,
  proxyOf,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { FactionState, stepOf } from "../FactionState.ts";
import { takeStep } from "../takeStep.ts";
import { TitleTaskItemController } from "./TitleTaskItem.ts";
import { showTitleProgress } from "./titleProgress.ts";

export class TitleView extends viewOf("TitleView", {
  blockBg: Button,
  taskScrollView: VirtualList,
  factionProgressBar: ProgressBar,
  factionProgressLabel: Label,
  factionLabel: Label,
  evolutionBtn: Button,
  evolutionLabel: Label,
  closeBtn: Button,
}) {}

/** The missions of the title, and the step out of it. */
export class TitleController extends UIController<TitleView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("evolutionBtn", "onEvolutionBtnHandler");
    this.hear(GameEvent.TitleUpdate, this.onData);
    this.onData();
  }

  onData(): void {
    const { view } = this;
    const state = models.FactionModel.getFactionState();
    this.fillList("taskScrollView", models.TitleModel.missions, TitleTaskItemController, (row, info) =>
      row.onData(info),
    );
    showTitleProgress(view.factionProgressBar, view.factionProgressLabel);
    view.factionLabel.string = texts.get(stepOf(state).caption);
    view.evolutionLabel.string = models.FactionModel.getFactionStateBtnStr(true);
    this.setGray("evolutionBtn", state === FactionState.Mission, { deaf: true });
  }

  onEvolutionBtnHandler(): void {
    if (models.FactionModel.getFactionState() === FactionState.Mission) return;
    takeStep();
    this.Close();
  }
}

export class ProxyTitle extends proxyOf({
  view: TitleView,
  controller: TitleController,
  prefab: "uiprefab/TitleView",
}) {}
