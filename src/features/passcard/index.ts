import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import "./funds/PassCardFundWindow.ts";
import "./funds/PassCardModel.ts";
import "./funds/PassCardTollgateFundModel.ts";
import "./funds/PassCardTollgateFundWindow.ts";
import "./passes/PassCardDetailModel.ts";

const end = () => models.PassCardDetailModel.CloseView();
activityOwners[FunctionOpenEnum.ACTIVE_PASS_CARD] = {
  start: () => models.PassCardDetailModel.passCardActiveInfoReq(),
  end,
};
activityOwners[FunctionOpenEnum.FARM_PASS_CARD] = {
  start: () => models.PassCardDetailModel.passCardFarmInfoReq(),
  end,
};
