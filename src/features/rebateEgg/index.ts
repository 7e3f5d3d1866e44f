import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import "./RebateEggModel.ts";
import "./RebateEggPage.ts";

activityOwners[FunctionOpenEnum.REBATE_EGG] = { start: () => models.RebateEggModel.rebateEggInfoReq() };
