import * as commands from "../../../net/commands/home.ts";
import { loggedAs, row, serviceOf } from "../../../net/services/service.ts";

export const HomeAltarService = serviceOf("HomeAltarService", {
  homeAltarInfo: row(commands.HomeAltar_Info_SubCMD, loggedAs("查询家园祭台信息")),
  homeAltarPray: row(commands.HomeAltar_Pray_SubCMD, loggedAs("家园祭台祈灵")),
  homeAltarUnlock: row(commands.HomeAltar_Unlock_SubCMD, loggedAs("请求解锁词条")),
  homeAltarLockItem: row(commands.HomeAltar_LockItem_SubCMD, loggedAs("修改项锁定状态")),
  homeAltarSwitchPlan: row(commands.HomeAltar_SwitchPlan_SubCMD, loggedAs("切换方案")),
  homeAltarChangePlanName: row(commands.HomeAltar_ChangePlanName_SubCMD, loggedAs("修改方案名")),
});
