import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models, RedDef } from "../../game/kit.ts";
import { hostedPages } from "../offers/limitTimeActivity/LimitTimeActivityModel.ts";
import { ScratchTicketPageController } from "./ScratchTicketPage.ts";
import "./ScratchTicketPageModel.ts";

activityOwners[FunctionOpenEnum.SCRATCH_TICKET] = {
  start: () => models.ScratchTicketPageModel.C2SScratchTicketInfo(),
  end: () => {
    models.ScratchTicketPageModel.CheckRed();
    models.LimitTimeActivityModel.CloseView();
  },
};
hostedPages[FunctionOpenEnum.SCRATCH_TICKET] = { ctrl: ScratchTicketPageController, dot: RedDef.Red_ScratchTicket_Tab };
