/*
 * Shows the week's gifts in a window that closes from either of two buttons. The controller fills
 * the cells once on registering and then follows the model's update event.
 */
import { fillWeek, weekFields } from "../../game/common/loginDays/DayCell.ts";
import { Button, GameEvent, models, proxyOf, UIController, viewOf } from "../../game/kit.ts";
import { SevenDayLoginItem1Controller, SevenDayLoginItem2Controller } from "./SevenDayLoginItems.ts";

export class SevenDayLoginView extends viewOf("SevenDayLoginView", {
  ...weekFields,
  BtnMask: Button,
  closeBtn: Button,
}) {}

/** The seven gifts. It closes itself with the last claim. */
export class SevenDayLoginController extends UIController<SevenDayLoginView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    // The model dispatches this after a query as well as after a claim, so an answer that lists
    // all days as claimed closes the window too.
    this.hear(GameEvent.OnSevenLoginUpdate, () => {
      if (models.SevenDayLoginModel.checkAllRewardDone()) this.Close();
    });
    fillWeek(this, "SevenDayLoginItem", SevenDayLoginItem1Controller, SevenDayLoginItem2Controller);
  }
}

export class ProxySevenDayLogin extends proxyOf({
  view: SevenDayLoginView,
  controller: SevenDayLoginController,
  prefab: "uiprefab/SevenDayLoginView",
}) {}
