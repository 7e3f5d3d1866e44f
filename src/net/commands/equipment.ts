/*
 * Declares main command 2, shared by equipment and the boxes it comes from. Both kinds of row are
 * mixed through one number range, so only the description and message types separate them.
 */
import { PropParam } from "../messages/common.ts";
import { BoolValue, LongValue, LongValueList } from "../messages/envelope.ts";
import {
  EquipBoxInfoResult,
  EquipBoxResult,
  EquipHandbookResult,
  EquipListWrap,
  EquipOpenBoxParam,
  EquipPutOnParam,
  EquipSellResult,
  EquipStaticPush,
} from "../messages/equipment.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Rows 5 to 8 and push 50 all deliver EquipBoxInfoResult, so box state can be taken the same way
 * from each. Row 4 returns the different EquipBoxResult. Push 50 gets id 2 * 0x10000 + 50 =
 * 131122.
 */
export const equipmentCommands = commandsOf(2, {
  1: request("宝箱-开箱", EquipOpenBoxParam, EquipListWrap),
  2: request("装备-穿戴、替换", EquipPutOnParam, LongValue),
  3: request("装备-出售临时装备", LongValueList, EquipSellResult),
  4: request("装备、宝箱-界面信息", null, EquipBoxResult),
  5: request("宝箱-购买经验", null, EquipBoxInfoResult),
  6: request("宝箱-升级", null, EquipBoxInfoResult),
  7: request("宝箱-消耗加速券", PropParam, EquipBoxInfoResult),
  8: request("宝箱-信息", null, EquipBoxInfoResult),
  9: request("装备-图鉴信息", null, EquipHandbookResult),
  10: request("装备-预留10", null, BoolValue),
  12: request("装备-预留12", null, BoolValue),
  50: push("广告宝箱升级加速下发", EquipBoxInfoResult),
  51: push("固定装备获得推送", EquipStaticPush),
});

export const Equip_OpenBox_SubCMD = equipmentCommands[1];
export const Equip_PutOn_SubCMD = equipmentCommands[2];
export const Equip_Sell_SubCMD = equipmentCommands[3];
/**
 * Easy to confuse with Equip_GetBoxInfo_SubCMD: this is row 4 with EquipBoxResult, that one row 8
 * with EquipBoxInfoResult.
 */
export const Equip_EquipBox_SubCMD = equipmentCommands[4];
export const Equip_BuyBoxExp_SubCMD = equipmentCommands[5];
export const Equip_UpBoxLevel_SubCMD = equipmentCommands[6];
export const Equip_SpeedUpTime_SubCMD = equipmentCommands[7];
export const Equip_GetBoxInfo_SubCMD = equipmentCommands[8];
export const Equip_Handbook_SubCMD = equipmentCommands[9];
/**
 * Named after its message, but it holds the numbered push row 50, not the message type.
 */
export const Equip_EquipBoxInfoResult_SubCMD = equipmentCommands[50];
export const Equip_EquipStaticPush_SubCMD = equipmentCommands[51];
