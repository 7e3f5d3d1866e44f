/*
 * Binds the shared collection screen to skills, with VButton for the shared buttons, and adds one
 * button of its own that opens the settings of the current plan.
 */
import { Button, LayerType, proxyOf, VButton, viewOf } from "../../../game/kit.ts";
import { ProxySkillSetting } from "../delays/SkillSettingWindow.ts";
import { SkillPlanTitleItemController } from "../plans/PlanTitleItem.ts";
import { SkillItemController } from "./CollectionItem.ts";
import { CollectionScreen, screenFields } from "./CollectionScreen.ts";
import { skillSide } from "./sides.ts";

export class SkillView extends viewOf("SkillView", { ...screenFields(VButton), settingBtn: Button }) {}

/** The skill tab of the character frame. */
export class SkillController extends CollectionScreen<SkillView> {
  protected readonly side = skillSide;
  protected readonly ListCell = SkillItemController;
  protected readonly SlotCell = SkillPlanTitleItemController;

  override OnRegisterEvent(): void {
    // The base class registers the taps and events of the whole shared page, so leaving out this
    // call would leave just the settings button working.
    super.OnRegisterEvent();
    // currPlan is read at the tap, so after a switch the settings open for the new plan.
    this.tap("settingBtn", () => ProxySkillSetting.OpenFor(this.side.model.currPlan));
  }
}

export class ProxySkill extends proxyOf({
  view: SkillView,
  controller: SkillController,
  prefab: "uiprefab/SkillView",
  layer: LayerType.UIMiddle,
  close: "destroy",
}) {}
