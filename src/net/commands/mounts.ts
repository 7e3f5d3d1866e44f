/*
 * Describes the commands for mounts, magic nets and back ornaments, under main numbers 14, 19 and
 * 50. The first two tables follow one pattern of info, wearing, forging, unlocking and raising
 * stars, but their sub numbers drift apart, so a number can't be carried over from one to the
 * other. The named constants cover part of the rows; the others are reached through the table
 * itself.
 */
import { BoolValue, IntValue, IntValueList } from "../messages/envelope.ts";
import {
  BackInfoDto,
  BackItemDto,
  BackTreeItemDto,
  BackUpgradeDto,
  MagicNetInfoResult,
  MagicNetSeniorInfoResult,
  MagicNetUpgradeInfoResult,
  MountEmpowerResult,
  MountInfoResult,
  MountRefitItemResult,
  MountSeniorInfoResult,
  MountUpgradeInfoResult,
} from "../messages/mounts.ts";
import { UserPropertyPush } from "../messages/players.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * A single forging and the one-key forging share an answer type, and so do the two empowering
 * rows, so the answer alone doesn't tell which was asked. Pushes 50 and 51 both carry a bare
 * IntValue and are told apart by their sub number.
 */
export const mountCommands = commandsOf(14, {
  1: request("坐骑-信息", null, MountInfoResult),
  2: request("坐骑-骑乘", IntValue, BoolValue),
  3: request("坐骑-取消骑乘", IntValue, BoolValue),
  4: request("坐骑-锻造", null, MountUpgradeInfoResult),
  5: request("坐骑-一键锻造", null, MountUpgradeInfoResult),
  6: request("坐骑-高级坐骑解锁", IntValue, MountSeniorInfoResult),
  7: request("坐骑-高级坐骑升星", IntValue, MountSeniorInfoResult),
  8: request("坐骑-赋能", null, MountEmpowerResult),
  9: request("坐骑-一键赋能", null, MountEmpowerResult),
  10: request("坐骑-改装", IntValueList, MountRefitItemResult),
  11: request("坐骑-使用技能", IntValue, BoolValue),
  12: request("坐骑-取消使用技能", IntValue, BoolValue),
  50: push("坐骑功能开启时推送(当前骑乘坐骑id)", IntValue),
  51: push("下发首次穿戴使用技能-坐骑", IntValue),
});

export const Mount_Info_CMD = mountCommands[1];
export const Mount_Ride_CMD = mountCommands[2];
export const Mount_CancelRide_CMD = mountCommands[3];
export const Mount_Smith_CMD = mountCommands[4];
export const Mount_SmithOneKey_CMD = mountCommands[5];
export const Mount_SeniorUnlock_CMD = mountCommands[6];
export const Mount_SeniorUpgrade_CMD = mountCommands[7];
export const Mount_Empower_CMD = mountCommands[8];
export const Mount_EmpowerOneKey_CMD = mountCommands[9];
export const Mount_Refit_CMD = mountCommands[10];
export const Mount_FunctionUnlocked_CMD = mountCommands[50];

/**
 * There is no empowering or refitting here, so the skill rows move up: using a skill is 8, while
 * for mounts it is 11. The push for a skill's first wearing is likewise 50 here and 51 there.
 */
export const magicNetCommands = commandsOf(19, {
  1: request("魔网-信息", null, MagicNetInfoResult),
  2: request("魔网-穿戴", IntValue, BoolValue),
  3: request("魔网-取消穿戴", IntValue, BoolValue),
  4: request("魔网-锻造", null, MagicNetUpgradeInfoResult),
  5: request("魔网-一键锻造", null, MagicNetUpgradeInfoResult),
  6: request("魔网-魔球解锁", IntValue, MagicNetSeniorInfoResult),
  7: request("魔网-魔球升星", IntValue, MagicNetSeniorInfoResult),
  8: request("魔网-使用技能", IntValue, BoolValue),
  9: request("魔网-取消使用技能", IntValue, BoolValue),
  50: push("下发首次穿戴使用技能-魔网", IntValue),
});

export const MagicNet_Info_CMD = magicNetCommands[1];
export const MagicNet_Ride_CMD = magicNetCommands[2];
export const MagicNet_CancelRide_CMD = magicNetCommands[3];
export const MagicNet_Smith_CMD = magicNetCommands[4];
export const MagicNet_SmithOneKey_CMD = magicNetCommands[5];
export const MagicNet_SeniorUnlock_CMD = magicNetCommands[6];
export const MagicNet_SeniorUpgrade_CMD = magicNetCommands[7];

/**
 * Unlocking in row 7 answers with UserPropertyPush, the message that player push 6-52 also
 * carries, rather than with back data.
 */
export const backCommands = commandsOf(50, {
  1: request("背饰-信息", null, BackInfoDto),
  2: request("背饰-穿戴", IntValue, BoolValue),
  3: request("背饰-卸下", IntValue, BoolValue),
  4: request("背饰-强化", IntValueList, BackUpgradeDto),
  5: request("背饰-天赋树升级", IntValue, BackTreeItemDto),
  6: request("背饰-天赋树重置", null, BoolValue),
  7: request("背饰-解锁图鉴", IntValue, UserPropertyPush),
  8: request("背饰-高级背饰升星", IntValue, BackItemDto),
  9: request("背饰-预留9", null, BoolValue),
});
