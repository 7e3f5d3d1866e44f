/*
 * Pairs each net command with its log texts and with the model method that takes in the reply.
 * Both ways of smithing end in smithRet, and both senior commands in seniorRet. The ride commands
 * have no apply, so their replies change nothing from here.
 */
import { models } from "../../../game/kit.ts";
import * as cmd from "../../../net/commands/mounts.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * The model is looked up only when a reply comes. MagicNetModel imports this module, so it isn't
 * registered yet while the table is built.
 */
const model = () => models.MagicNetModel;
const logged = (what: string) => ({ log: `【${what}返回】`, errorLog: `【${what}返回错误】:` });

export const MagicNetService = serviceOf("MagicNetService", {
  info: row(cmd.MagicNet_Info_CMD, { ...logged("魔网-信息"), apply: (info) => model().infoRet(info) }),
  ride: row(cmd.MagicNet_Ride_CMD, logged("魔网-装配")),
  cancelRide: row(cmd.MagicNet_CancelRide_CMD, logged("魔网-取消装配")),
  smith: row(cmd.MagicNet_Smith_CMD, { ...logged("魔网-锻造"), apply: (upgrade) => model().smithRet(upgrade) }),
  smithOneKey: row(cmd.MagicNet_SmithOneKey_CMD, {
    ...logged("魔网-一键锻造"),
    apply: (upgrade) => model().smithRet(upgrade),
  }),
  seniorUnlock: row(cmd.MagicNet_SeniorUnlock_CMD, {
    ...logged("高级魔网-解锁"),
    apply: (entry) => model().seniorRet(entry),
  }),
  seniorUpgrade: row(cmd.MagicNet_SeniorUpgrade_CMD, {
    ...logged("高级魔网-升星"),
    apply: (entry) => model().seniorRet(entry),
  }),
});
