/*
 * Shows one building with its level, its properties now and after the next step, and what that
 * step costs. Taps send requests through the farm model, and its events bring the answer back to
 * draw, which sets the whole window anew from the model. On a visited farm the same window only
 * shows, since both the upgrade part and the running part need the own farm.
 */
import { AdProfitEnum } from "../../../config/enums.ts";
import { AssistSysEnum, HomeFarmBuildPropertyEnum } from "../../../config/openEnums.ts";
import type { HomeFarmBuildPropertyFormula } from "../../../config/records/farm.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { underFinger } from "../../../framework/window/underFinger.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import { offerSpeedUp, ticketSeconds } from "../../../game/common/offers/offerSpeedUp.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  GeneralItemId as Id,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  showPrice,
  TipsManager,
  texts,
  UIController,
  VButton,
  viewOf,
} from "../../../game/kit.ts";
import { buildingLevel, stepFrom } from "./Farms.ts";

const TIME_SAVED = 900000300;
/**
 * The id of the property is added to it: property 2 is named by text 900005702.
 */
const PROPERTY_NAMES = 900005700;
/** What a farm holds without its greenhouse. */
const SEEDS_HELD = 5;

const format = (seconds: number): string => DateHelper.secondsFixedFormatHours(seconds, true);

/**
 * The formula is worked out with LV as the level. A result of 3 reads "8" for seed recovery, which
 * adds the five seeds held anyway; for other properties it is in hundredths of a percent, so 250
 * reads "2.5%".
 */
function propertyText({ propertyId, formula }: HomeFarmBuildPropertyFormula, level: number): string {
  const value = EvalMathHelper.expressionCalc(formula, { LV: level });
  return propertyId === HomeFarmBuildPropertyEnum.SEED_RECOVER ? `${SEEDS_HELD + value}` : `${value / 100}%`;
}

export class HomeFarmBuildProperty extends viewOf("HomeFarmBuildProperty", {
  propertyNameLabel: Label,
  itemNotMaxBg: Node,
  curPropertyLabel: Label,
  nextPropertyLabel: Label,
  maxPropertyLabel: Label,
}) {}

class HomeFarmBuildPropertyController extends UIController<HomeFarmBuildProperty> {
  static override readonly View = HomeFarmBuildProperty;

  initData(property: HomeFarmBuildPropertyFormula, level: number): void {
    const { view } = this;
    view.propertyNameLabel.string = texts.get(PROPERTY_NAMES + property.propertyId);
    // Both labels get the same text because only one is seen: the first beside the next value, the
    // other alone at the top level.
    view.curPropertyLabel.string = view.maxPropertyLabel.string = propertyText(property, level);
    view.nextPropertyLabel.string = propertyText(property, level + 1);
    view.itemNotMaxBg.active = stepFrom(level) !== undefined;
    view.maxPropertyLabel.node.active = !view.itemNotMaxBg.active;
  }
}

export class HomeFarmBuildUpgradeView extends viewOf("HomeFarmBuildUpgradeView", {
  BlockBg: Node,
  closeBtn: Button,
  nameLabel: Label,
  tipLabel: Label,
  buildSprite: Sprite,
  buildingEffBg: Node,
  notMaxBg: Node,
  curLevelLabel: Label,
  nextLevelLabel: Label,
  levelMaxNode: Node,
  propertyLayout: Node,
  upgradeBg: Node,
  upgradeCostLabel: Label,
  upgradeCostIcon: Sprite,
  remainTimeLabel: Label,
  upgradeBtn: Button,
  maxNode: Node,
  upgradingBg: Node,
  leftTimeLabel: Label,
  familyHelpBtn: VButton,
  adBtn: Node,
  quickBtn: Button,
}) {}

/** A building of the shown farm; on the own one it is upgraded here, and its upgrade hurried. */
export class HomeFarmBuildUpgradeController extends UIController<HomeFarmBuildUpgradeView> {
  private readonly model = models.HomeFarmModel;
  private buildId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("upgradeBtn", "onUpgrade");
    this.tapToSpend("quickBtn", () => this.onSpeedUp());
    this.tap("familyHelpBtn", "onFamilyHelp");
    this.nested("adBtn", AdBtnController).onInitView(AdProfitEnum.HOME_BUILDING_UPGRADE);
    // The answers to an upgrade and to a speed-up, and a reload of the farm, can each change
    // level, cost or time left, so all three draw everything again.
    for (const event of [
      GameEvent.HomeFarmInfoReqBack,
      GameEvent.HomeFarmBuildUpgradeReqBack,
      GameEvent.HomeFarmBuildUpgradeSpeedUpBack,
    ])
      this.hear(event, this.draw);
    this.hear(GameEvent.HomeFarmBuildUpgradeReqBack, () => underFinger.change());
  }

  initData(buildId: number): void {
    this.buildId = buildId;
    this.draw();
  }

  /**
   * canUpgrade also says no while something is being built. That is asked first, so that the
   * player is not told of missing points when the real obstacle is another upgrade.
   */
  onUpgrade(): void {
    if (this.model.upgradingId) TipsManager.toast(say("当前有建筑正在升级"));
    else if (this.model.canUpgrade(this.buildId)) this.model.homeFarmBuildUpgradeReq(this.buildId);
    else TipsManager.toast(say("建筑点不足"));
  }

  onSpeedUp(): void {
    const { model } = this;
    // A ticket that is begun counts whole: 1500 seconds left at 600 a ticket make 2.5, so 3 are
    // needed. Once the end has passed, or with no upgrade at all, the number is not above zero and
    // nothing is offered.
    const needed = Math.ceil((model.upgradeEnd - DateHelper.getTime()) / 1000 / ticketSeconds());
    // The upgrade may end while the player is being asked.
    const pay = (itemId: number) => (count: number) =>
      model.upgradingId && model.homeFarmBuildSpeedUpProp(itemId, count);
    if (needed <= 0) return;
    offerSpeedUp({
      needed,
      savedText: texts.get(TIME_SAVED),
      lackingText: say("钻石不足"),
      byTickets: pay(Id.SPEED_UP_TICKET),
      byDiamonds: pay(Id.DIAMOND),
    });
  }

  /**
   * The answer may come after the window has closed, hence ifOpen around the drawing.
   */
  onFamilyHelp(): void {
    models.FamilyModel.C2SFamilyInviteAssist(
      AssistSysEnum.FARM_BUILD_LV,
      this.assistId,
      this.ifOpen(() => this.draw()),
    );
  }

  private get assistId(): string {
    return this.model.homeFarmInfo?.buildUpgradeInfo?.familyAssistId ?? "";
  }

  private draw(): void {
    const { view, model, buildId } = this;
    const building = DataCache.tables.TbHomeFarmBuild.get(buildId);
    // Until initData has named a building of the table there is nothing to draw, and an event that
    // comes earlier ends here.
    if (!building) return;
    // The level is that of the shown farm, so on a visit it is the owner's, while upgradingId
    // below is always the player's own. That is why the visit is ruled out before the two are
    // compared.
    const level = buildingLevel(model.shownFarm, buildId);
    const step = stepFrom(level);
    view.nameLabel.string = texts.get(building.nameId);
    view.tipLabel.string = texts.get(building.tipId);
    this.setPicture("buildSprite", ResHelper.getHomeFarmAtlasPath(`scene_HomeFarmland_Build${buildId}`));
    view.curLevelLabel.string = say("%s级", level);
    view.nextLevelLabel.string = say("%s级", level + 1);
    view.notMaxBg.active = !!step;
    view.levelMaxNode.active = view.maxNode.active = !step;
    // No more than three properties are shown, whatever the table holds.
    this.fillChildren(
      "propertyLayout",
      building.properties.slice(0, 3),
      HomeFarmBuildPropertyController,
      (row, property) => row.initData(property, level),
    );

    const canGrow = !!step && !model.visited;
    const runs = canGrow && model.upgradingId === buildId;
    // Stays visible while a different building is being upgraded; onUpgrade then tells the player
    // why it has to wait.
    view.upgradeBg.active = canGrow && !runs;
    // The table counts in minutes and the format wants seconds: 90 becomes 5400.
    view.remainTimeLabel.string = format((step?.timeConsume ?? 0) * 60);
    showPrice(this, "upgradeCostLabel", step && { itemId: Id.FARM_BUILD_POINT, itemCount: step.upgradeConsume }, {
      icon: "upgradeCostIcon",
    });
    view.upgradingBg.active = runs;
    // Grey without a family, and also once help has been asked for this upgrade, which then
    // carries an assist id.
    view.familyHelpBtn.isGray = !models.FamilyModel.familyData.myFamilyId || !!this.assistId;
    this.putEffect("buildingEffBg", runs && "effect/ui_eff_HomeFarm_09");
    // Gets false unless this very building is being upgraded, so the time of another one never
    // shows here.
    this.showCountdown("leftTimeLabel", runs && model.upgradeEnd, { format });
  }
}

export class ProxyHomeFarmBuildUpgrade extends proxyOf({
  view: HomeFarmBuildUpgradeView,
  controller: HomeFarmBuildUpgradeController,
  prefab: "uiprefab/HomeFarmBuildUpgradeView",
}) {}
