/*
 * Draws a building of the shown farm with its level, an arrow when it can be upgraded, and the
 * effects of a running or finished upgrade. A tap opens the upgrade window. The level is never
 * raised here: when the countdown ends, the farm is asked for again, and the next initData finds
 * the new state.
 */
import {
  Button,
  Countdown,
  GameEvent,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { buildingLevel } from "./Farms.ts";
import { ProxyHomeFarmBuildUpgrade } from "./HomeFarmBuildUpgradeWindow.ts";

export class HomeFarmBuilding extends viewOf("HomeFarmBuilding", {
  buildBtn: Button,
  buildSprite: Sprite,
  buildLevelLabel: Label,
  buildArrow: Node,
  buildingEffBg: Node,
  buildCompleteEffBg: Node,
}) {}

/** A building as it stands on the shown farm. It sees its own upgrade to the end. */
export class HomeFarmBuildingController extends UIController<HomeFarmBuilding> {
  static override readonly View = HomeFarmBuilding;
  private readonly upgrade = new Countdown("HomeFarmController.buildTime");
  private buildId = 0;
  /**
   * What the last initData saw; only the change from true to false plays the effect of completion.
   */
  private wasUpgrading = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("buildBtn", () => ProxyHomeFarmBuildUpgrade.Open((window) => window.initData(this.buildId)));
    // A change in the backpack counts because the arrow depends on the building points. Before the
    // first initData the id is 0 and the events are passed over.
    for (const event of [
      GameEvent.HomeFarmBuildUpgradeReqBack,
      GameEvent.HomeFarmBuildUpgradeSpeedUpBack,
      GameEvent.BackpackDataUpdate,
    ])
      this.hear(event, () => this.buildId && this.initData(this.buildId));
    this.onDispose(() => this.upgrade.stop());
  }

  initData(buildId: number): void {
    const { view } = this;
    const model = models.HomeFarmModel;
    const isOwn = !model.visited;
    const upgrading = isOwn && model.upgradingId === buildId;
    if (this.buildId !== buildId)
      this.setPicture("buildSprite", ResHelper.getHomeFarmAtlasPath(`scene_HomeFarmland_Build${buildId}`));
    // Has to come before wasUpgrading is overwritten below. On a visit the flag turns false
    // without the effect, so coming home does not play it late.
    if (isOwn && this.wasUpgrading && !upgrading)
      this.putEffect("buildCompleteEffBg", "effect/ui_eff_HomeFarm_10", { loop: false });
    this.buildId = buildId;
    this.wasUpgrading = upgrading;
    view.buildLevelLabel.string = `Lv.${buildingLevel(model.shownFarm, buildId)}`;
    view.buildArrow.active = isOwn && model.canUpgrade(buildId);
    this.putEffect("buildingEffBg", upgrading && "effect/ui_eff_HomeFarm_09");
    // Started again on each drawing, because a speed-up moves the end.
    if (upgrading) this.upgrade.start(model.upgradeEnd, { onEnd: () => model.homeFarmInfoReq(), askAgainAfter: 1 });
    else this.upgrade.stop();
  }
}
