/*
 * Hooks the road into the game: the main screen's button opens its window, and the activity's
 * start requests its data while its end closes its views.
 */
import { activityOwners } from "../../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../../game/kit.ts";
import { functionEntries } from "../../../game/main/mainSlots.ts";
import "./GrownRoadModel.ts";
import { ProxyGrownRoad } from "./GrownRoadWindow.ts";

functionEntries.BtnFunctionGrownRoad = { open: () => ProxyGrownRoad.Open() };
activityOwners[FunctionOpenEnum.GROWN_ROAD] = {
  start: () => models.GrownRoadModel.C2SGrownRoadInfo(),
  end: () => models.GrownRoadModel.CloseView(),
};
