/*
 * Ties the eggs to the activity system: the activity's start requests their info, and the window
 * of limited-time activities gets the page's controller and its tab's dot.
 */
import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models, RedDef } from "../../game/kit.ts";
import { hostedPages } from "../offers/limitTimeActivity/LimitTimeActivityModel.ts";
import { RebateEggController } from "./RebateEggPage.ts";
import "./RebateEggModel.ts";

activityOwners[FunctionOpenEnum.REBATE_EGG] = { start: () => models.RebateEggModel.rebateEggInfoReq() };
hostedPages[FunctionOpenEnum.REBATE_EGG] = { ctrl: RebateEggController, dot: RedDef.Red_RebateEgg_Tab };
