import { FunctionOpenEnum } from "../../config/enums.ts";
import { slot, slotTable } from "../../framework/slots/slots.ts";

/** What a feature does when its activity starts, or its function opens, and when it ends. */
export interface ActivityOwner {
  /** Asks the server for the activity's state, if the feature's own test finds it open. */
  start(functionId: FunctionOpenEnum): void;
  /** Closes the activity's window. */
  end?(functionId: FunctionOpenEnum): void;
}

/**
 * The features behind the activities, by function. Each enters itself when it is loaded:
 * `activityOwners[FunctionOpenEnum.REBATE_EGG] = { start: () => models.RebateEggModel.rebateEggInfoReq() }`.
 */
export const activityOwners = slotTable(
  "activityOwners",
  slot<ActivityOwner>(),
  [
    FunctionOpenEnum.PASS_TOLLGATE_GIFT,
    FunctionOpenEnum.GROWN_ROAD,
    FunctionOpenEnum.LIMIT_CHARGE,
    FunctionOpenEnum.LIMIT_CHARGE_DAILY,
    FunctionOpenEnum.ACTIVITY_SPRINT_MAIN,
    FunctionOpenEnum.FAMILY_WISH_SPRINT,
    FunctionOpenEnum.WISH_SPRINT,
    FunctionOpenEnum.TECHNOLOGY_SPRINT,
    FunctionOpenEnum.HALIDOM_SPRINT,
    FunctionOpenEnum.PARTNER_SPRINT,
    FunctionOpenEnum.SKILL_SPRINT,
    FunctionOpenEnum.SOUL_SPRINT,
    FunctionOpenEnum.MOUNT_SPRINT,
    FunctionOpenEnum.TOLLGATE_SPRINT,
    FunctionOpenEnum.ACTIVE_PASS_CARD,
    FunctionOpenEnum.FARM_PASS_CARD,
    FunctionOpenEnum.LUCKY_GACHAPON,
    FunctionOpenEnum.FUND_ARENA_CROSS,
    FunctionOpenEnum.SCRATCH_TICKET,
    FunctionOpenEnum.OPERATE_SIGN,
    FunctionOpenEnum.REBATE_EGG,
  ],
  { names: FunctionOpenEnum },
);
