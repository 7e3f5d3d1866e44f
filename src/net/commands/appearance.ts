/*
 * Declares the commands for titles, factions, garment plans and appearance settings, each with the
 * message sent and the message expected back. commandsOf copies every row and adds main, sub, id
 * and label, so the constants below hold numbered rows, not the bare results of request or push. A
 * null body means the request carries none.
 */
import {
  AppearanceItemResult,
  AppearanceResult,
  AppearanceUnlockPush,
  AppellationItemResult,
  ChangeModulePlanParam,
  FactionInfo,
  FashionItemResult,
  GarmentInfoResult,
  GarmentPlanInfoResult,
  GarmentPresetParam,
  RuneInfo,
  TitleInfo,
  TitlePushInfo,
} from "../messages/appearance.ts";
import { RenamePlanParam } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList, StringValue } from "../messages/envelope.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * The key is part of the number on the wire: row 50 gets id 7 * 0x10000 + 50 = 458802. Its label
 * has no 【】, because only requests get those brackets.
 */
export const titleCommands = commandsOf(7, {
  1: request("头衔-信息", null, TitleInfo),
  2: request("头衔-领取任务奖励", IntValue, BoolValue),
  3: request("头衔-晋升", null, TitleInfo),
  4: request("头衔-属性升级", IntValue, TitleInfo),
  50: push("头衔任务-有任务完成时下发", TitlePushInfo),
});

/**
 * Runes share main command 8 with factions. Row 6 answers BoolValue, while rows 4 and 5 answer
 * RuneInfo.
 */
export const factionCommands = commandsOf(8, {
  1: request("职业-信息", null, FactionInfo),
  2: request("职业-转职", IntValue, FactionInfo),
  3: request("职业-重置", null, FactionInfo),
  4: request("符文-解锁", null, RuneInfo),
  5: request("符文-升级", IntValueList, RuneInfo),
  6: request("符文-转换", IntValue, BoolValue),
});

export const Faction_Info_SubCMD = factionCommands[1];
export const Faction_Transfer_SubCMD = factionCommands[2];
export const Faction_Reset_SubCMD = factionCommands[3];
export const Faction_UnlockRune_SubCMD = factionCommands[4];
export const Faction_UpgradeRune_SubCMD = factionCommands[5];
export const Faction_RuneConvert_SubCMD = factionCommands[6];

/**
 * Switching a plan returns GarmentPlanInfoResult, not the GarmentInfoResult of row 1, so the two
 * answers can't share one handler.
 */
export const garmentCommands = commandsOf(16, {
  1: request("装扮方案-信息", null, GarmentInfoResult),
  2: request("装扮方案-切换", IntValue, GarmentPlanInfoResult),
  3: request("装扮方案-更换模块方案", ChangeModulePlanParam, BoolValue),
  4: request("装扮方案-改名", RenamePlanParam, BoolValue),
  5: request("装扮方案-预设", GarmentPresetParam, BoolValue),
});

/**
 * AppearanceItemResult travels both ways: it is the body of request 2 and the content of push 50.
 * Changing its fields affects both directions.
 */
export const appearanceCommands = commandsOf(20, {
  1: request("形象设置-信息", null, AppearanceResult),
  2: request("形象设置-穿戴", AppearanceItemResult, BoolValue),
  3: request("形象设置-解锁时装", IntValue, FashionItemResult),
  4: request("形象设置-解锁称号", IntValue, AppellationItemResult),
  5: request("形象设置-解锁头像框", IntValue, BoolValue),
  6: request("形象设置-解锁聊天气泡", IntValue, BoolValue),
  7: request("形象设置-保存头像地址", StringValue, BoolValue),
  8: request("形象设置-解锁头像", IntValue, BoolValue),
  9: request("形象设置-解锁底座", IntValue, BoolValue),
  50: push("形象设置穿戴变化下发", AppearanceItemResult),
  51: push("形象设置-解锁推送", AppearanceUnlockPush),
});

export const Appearance_Info_SubCMD = appearanceCommands[1];
export const Appearance_Wear_SubCMD = appearanceCommands[2];
export const Appearance_UnlockFashion_SubCMD = appearanceCommands[3];
export const Appearance_UnlockAppellation_SubCMD = appearanceCommands[4];
export const Appearance_UnlockAvatarFrame_SubCMD = appearanceCommands[5];
export const Appearance_UnlockChatBubble_SubCMD = appearanceCommands[6];
export const Appearance_StoreAvatarUrl_SubCMD = appearanceCommands[7];
export const Appearance_UnlockAvatar_SubCMD = appearanceCommands[8];
export const Appearance_UnlockFoundation_SubCMD = appearanceCommands[9];
/**
 * A push, unlike the constants above it, so it has no body field.
 */
export const Appearance_AppearanceItemResult_SubCMD = appearanceCommands[50];
