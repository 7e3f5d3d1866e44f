/*
 * Describes the commands for relics and soul rings, under main numbers 13 and 18. Both tables hold
 * requests and no pushes, so what these commands bring arrives as the answer to something the
 * client asked. The constants below each table name its rows, apart from the reserved row 14 of
 * the souls.
 */
import { PropListResult, PropParam, RenamePlanParam } from "../messages/common.ts";
import { BoolValue, IntValue, LongValue, LongValueList } from "../messages/envelope.ts";
import { HalidomElementResult, HalidomInfoResult, HalidomPutOnParam, HalidomUpLevelParam } from "../messages/relics.ts";
import {
  SoulComposeAckParam,
  SoulComposeParam,
  SoulComposeResult,
  SoulDrawResult,
  SoulElementResult,
  SoulInfoResult,
  SoulPutOnParam,
} from "../messages/souls.ts";
import { commandsOf, request } from "./command.ts";

/**
 * Finding relics in row 4 answers with the same HalidomInfoResult as row 1, so it can be taken in
 * like a fresh info answer. Upgrading in row 6 brings just a HalidomElementResult.
 */
export const relicCommands = commandsOf(13, {
  1: request("圣物-信息", null, HalidomInfoResult),
  2: request("圣物-切换方案", IntValue, BoolValue),
  3: request("圣物-方案改名", RenamePlanParam, BoolValue),
  4: request("圣物-寻找", PropParam, HalidomInfoResult),
  5: request("圣物-装备", HalidomPutOnParam, BoolValue),
  6: request("圣物-升级", HalidomUpLevelParam, HalidomElementResult),
});

export const Halidom_Info_SubCMD = relicCommands[1];
export const Halidom_ChangePlan_SubCMD = relicCommands[2];
export const Halidom_RenamePlan_SubCMD = relicCommands[3];
export const Halidom_FindHalidom_SubCMD = relicCommands[4];
export const Halidom_PutOnHalidom_SubCMD = relicCommands[5];
export const Halidom_UpHalidom_SubCMD = relicCommands[6];

/**
 * Composing has two requests: row 6 answers with a SoulComposeResult, and row 12 then confirms
 * that result and gets a SoulElementResult. Rows 9 and 13 belong to the soul tower, the start and
 * the end of a challenge, though they stand among the ring commands.
 */
export const soulCommands = commandsOf(18, {
  1: request("魂环-信息", null, SoulInfoResult),
  2: request("魂环-抽取", IntValue, SoulDrawResult),
  3: request("魂环-升级", LongValue, IntValue),
  4: request("魂环-装备", SoulPutOnParam, LongValue),
  5: request("魂环-卸下", IntValue, LongValue),
  6: request("魂环-合成", SoulComposeParam, SoulComposeResult),
  7: request("魂环-分解", LongValueList, PropListResult),
  8: request("魂环-领取每日奖励", null, PropListResult),
  9: request("魂塔-开始挑战", IntValue, BoolValue),
  10: request("魂环-展示", LongValue, BoolValue),
  11: request("魂环-取消展示", null, BoolValue),
  12: request("魂环-确认合成结果", SoulComposeAckParam, SoulElementResult),
  13: request("魂塔-挑战完成", IntValue, IntValue),
  14: request("魂环-预留14", null, BoolValue),
});

export const Soul_Info_SubCMD = soulCommands[1];
export const Soul_Draw_SubCMD = soulCommands[2];
export const Soul_UpLevel_SubCMD = soulCommands[3];
export const Soul_PutOn_SubCMD = soulCommands[4];
/**
 * Sends an IntValue, whereas putting on needs a SoulPutOnParam; both answer with a LongValue.
 */
export const Soul_Off_SubCMD = soulCommands[5];
export const Soul_Compose_SubCMD = soulCommands[6];
export const Soul_Decompose_SubCMD = soulCommands[7];
export const Soul_DailyReward_SubCMD = soulCommands[8];
export const Soul_Challenge_SubCMD = soulCommands[9];
export const Soul_SoulShow_SubCMD = soulCommands[10];
export const Soul_SoulUnShow_SubCMD = soulCommands[11];
export const Soul_ComposeAck_SubCMD = soulCommands[12];
export const Soul_ChallengeFinish_SubCMD = soulCommands[13];
