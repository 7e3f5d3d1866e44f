import { HomeParkAdornEffectEnum as Effect } from "../../../config/openEnums.ts";
import { WidgetEvent } from "../../../engine/widgets/EventHandler.ts";
import { Slider } from "../../../engine/widgets/Slider.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { MySwitch } from "../../../framework/widgets/MySwitch.ts";
import {
  Button,
  Label,
  models,
  Node,
  ProgressBar,
  proxyOf,
  say,
  UIController,
  UITweenType,
  viewOf,
} from "../../../game/kit.ts";
import { asPercent } from "./parkRules.ts";

const RULES = 900005721;
const [LEAST, MOST] = [5, 20];
/** Who may park, by `cond`. */
const PLANS = [
  [0, "不限"],
  [1, "仅家族"],
  [2, "仅好友"],
  [3, "仅家族和好友"],
] as const;
const BONUSES = [
  [1, Effect.PARK_COIN],
  [2, Effect.PARK_REWARD_RATE],
  [3, Effect.PARK_REFIT_POINT],
  [4, Effect.BATTLE_ATK],
  [5, Effect.BATTLE_DEF],
  [6, Effect.BATTLE_HP],
] as const;

export class HomeParkManagementFeeSetView extends viewOf("HomeParkManagementFeeSetView", {
  maskBg: Button,
  tipsBtn: Button,
  SwitchManageFee: MySwitch,
  optionalPlanBtn: Button,
  curPlanLabel: Label,
  arrowNode: Node,
  selectBg: Node,
  selectItem0: Node,
  selectItem1: Node,
  selectItem2: Node,
  selectItem3: Node,
  selectLight0: Node,
  selectLight1: Node,
  selectLight2: Node,
  selectLight3: Node,
  sliderNode: Slider,
  sliderNode_ProgressBar: ProgressBar,
  countLabel: Label,
  propertyLabel1: Label,
  propertyLabel2: Label,
  propertyLabel3: Label,
  propertyLabel4: Label,
  propertyLabel5: Label,
  propertyLabel6: Label,
  sureBtn: Button,
}) {}

/** The fee of the own car park and who may park there. Nothing counts before it is confirmed. */
export class HomeParkManagementFeeSetController extends UIController<HomeParkManagementFeeSetView> {
  private manageFeeSelectIndex = 0;
  private manageFeePercent = LEAST;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const model = models.HomeParkModel;
    this.tap("maskBg", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(RULES));
    this.tap("optionalPlanBtn", () => this.dropDown(!view.selectBg.active));
    this.tap("sureBtn", () => {
      const setting = {
        open: view.SwitchManageFee.isOpen,
        cond: this.manageFeeSelectIndex,
        percent: this.manageFeePercent,
      };
      model.homeParkSetManagementReq(
        setting,
        this.ifOpen(() => this.Close()),
      );
    });
    for (const [cond] of PLANS) this.tap(`selectItem${cond}`, () => this.choosePlan(cond));
    const slider = view.sliderNode;
    const onSlide = (): void => this.showPercent(Math.floor(LEAST + slider.progress * (MOST - LEAST)));
    slider.node.on(WidgetEvent.slide, onSlide);
    this.onDispose(() => slider.node?.off(WidgetEvent.slide, onSlide));

    const { open = false, cond = 0, percent = 0 } = model.homeParkInfo?.management ?? {};
    const allowed = Math.max(LEAST, Math.min(MOST, percent));
    slider.progress = (allowed - LEAST) / (MOST - LEAST);
    this.showPercent(allowed);
    this.choosePlan(cond);
    // The switch turns itself off when it loads.
    this.scheduleOnce(() => (view.SwitchManageFee.isOpen = open), 0);
    const bonuses = model.getParkAddInfo();
    for (const [line, effect] of BONUSES) view[`propertyLabel${line}`].string = asPercent(bonuses.get(effect));
  }

  private showPercent(percent: number): void {
    this.manageFeePercent = percent;
    this.view.sliderNode_ProgressBar.progress = this.view.sliderNode.progress;
    this.view.countLabel.string = `${percent}`;
  }

  private choosePlan(chosen: number): void {
    this.manageFeeSelectIndex = chosen;
    this.view.curPlanLabel.string = say(PLANS[chosen]?.[1] ?? "");
    for (const [cond] of PLANS) this.view[`selectLight${cond}`].active = cond === chosen;
    this.dropDown(false);
  }

  private dropDown(isOpen: boolean): void {
    this.view.selectBg.active = isOpen;
    this.view.arrowNode.angle = isOpen ? 180 : 0;
  }
}

export class ProxyHomeParkManagementFeeSet extends proxyOf({
  view: HomeParkManagementFeeSetView,
  controller: HomeParkManagementFeeSetController,
  prefab: "uiprefab/HomeParkManagementFeeSetView",
  tween: UITweenType.scale,
  close: "destroyRelease",
}) {}
