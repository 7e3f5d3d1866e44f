import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import "../offers/limitTimeActivity/LimitTimeActivityModel.ts";
import "./ScratchTicketPage.ts";
import "./ScratchTicketPageModel.ts";

activityOwners[FunctionOpenEnum.SCRATCH_TICKET] = {
  start: () => models.ScratchTicketPageModel.C2SScratchTicketInfo(),
  end: () => models.LimitTimeActivityModel.CloseView(),
};
