import type { FunctionOpenEnum } from "../../config/enums.ts";

/** What a feature does when its activity starts, or its function opens, and when it ends. */
export interface ActivityOwner {
  /** Asks the server for the activity's state, if the feature's own test finds it open. */
  start(functionId: FunctionOpenEnum): void;
  /** Closes the activity's window. */
  end?(functionId: FunctionOpenEnum): void;
}

/**
 * The features behind the activities, by function. Each enters itself when it is loaded:
 * `activityOwners.set(FunctionOpenEnum.REBATE_EGG, { start: () => models.RebateEggModel.rebateEggInfoReq() })`.
 */
export const activityOwners = new Map<FunctionOpenEnum, ActivityOwner>();
