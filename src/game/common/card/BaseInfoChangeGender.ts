/*
 * Lets the player change gender for a price. The paying is left to `PaidChangePanel`, which is
 * told here where the cost is configured and how many changes were made so far.
 */
import { GenderType } from "../../../config/openEnums.ts";
import { Toggle } from "../../../engine/widgets/Toggle.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { PaidChangePanel, paidFields } from "./CardPanel.ts";

export class BaseInfoChangeGender extends viewOf("BaseInfoChangeGender", {
  ...paidFields,
  FemaleToggle: Toggle,
  MaleToggle: Toggle,
}) {}

export class BaseInfoChangeGenderController extends PaidChangePanel<BaseInfoChangeGender> {
  static override readonly View = BaseInfoChangeGender;
  protected override readonly costField = "playerChangedGenderConsume";

  protected override get changesSoFar(): number {
    return models.BaseInfoPanelModel.changeGenderCount;
  }

  override initView(): void {
    super.initView();
    // Anything but `WOMAN` selects the male toggle, also a gender that isn't set.
    this.selectTab(models.LoginModel.gender === GenderType.WOMAN ? "FemaleToggle" : "MaleToggle");
  }

  protected override onBtnOKHandler(): void {
    const chosen = this.view.FemaleToggle.isChecked ? GenderType.WOMAN : GenderType.MAN;
    // Confirming the present gender just hides the panel: no request is sent and nothing is paid.
    if (chosen === models.LoginModel.gender) this.hide();
    else this.change((onOk) => models.BaseInfoPanelModel.onChangeGenderReq(chosen, onOk));
  }
}
