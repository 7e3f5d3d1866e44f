/*
 * Loads the feature's windows and models, and ties each battle pass to its activity: the start
 * asks for the pass's record, the end closes the windows, drops the record and puts out its dots.
 */
import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import "./funds/PassCardFundWindow.ts";
import "./funds/PassCardModel.ts";
import "./funds/PassCardTollgateFundModel.ts";
import "./funds/PassCardTollgateFundWindow.ts";
import { PassCardEnum } from "./PassCardEnum.ts";
import "./passes/PassCardDetailModel.ts";

activityOwners[FunctionOpenEnum.ACTIVE_PASS_CARD] = {
  start: () => models.PassCardDetailModel.passCardActiveInfoReq(),
  end: () => models.PassCardDetailModel.endRound(PassCardEnum.PASS_CARD_ACTIVE),
};
activityOwners[FunctionOpenEnum.FARM_PASS_CARD] = {
  start: () => models.PassCardDetailModel.passCardFarmInfoReq(),
  end: () => models.PassCardDetailModel.endRound(PassCardEnum.PASS_CARD_FARM),
};
