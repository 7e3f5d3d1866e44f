/*
 * Ties the mount commands to the MountModel methods that take their answers. The single and
 * one-key forms share a method, and so do unlocking and upgrading a senior mount. The rows for
 * ride and cancelRide apply nothing to the model.
 */
import { models } from "../../../game/kit.ts";
import * as cmd from "../../../net/commands/mounts.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up on each call, because MountModel imports this module and is registered only after it
 * has loaded.
 */
const model = () => models.MountModel;

export const MountService = serviceOf("MountService", {
  info: row(cmd.Mount_Info_CMD, { apply: (info) => model().infoRet(info) }),
  ride: row(cmd.Mount_Ride_CMD),
  cancelRide: row(cmd.Mount_CancelRide_CMD),
  smith: row(cmd.Mount_Smith_CMD, { apply: (upgrade) => model().smithRet(upgrade) }),
  smithOneKey: row(cmd.Mount_SmithOneKey_CMD, { apply: (upgrade) => model().smithRet(upgrade) }),
  seniorUnlock: row(cmd.Mount_SeniorUnlock_CMD, { apply: (entry) => model().seniorRet(entry) }),
  seniorUpgrade: row(cmd.Mount_SeniorUpgrade_CMD, { apply: (entry) => model().seniorRet(entry) }),
  empower: row(cmd.Mount_Empower_CMD, { apply: (result) => model().empowerRet(result) }),
  empowerOneKey: row(cmd.Mount_EmpowerOneKey_CMD, { apply: (result) => model().empowerRet(result) }),
  refit: row(cmd.Mount_Refit_CMD, { apply: (item) => model().refitRet(item) }),
  functionUnlock: row(cmd.Mount_FunctionUnlocked_CMD, { apply: () => model().functionUnlock() }),
});
