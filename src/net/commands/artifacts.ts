/*
 * Declares main command 15, which covers artifacts, the stones set in them and the artifact copy
 * in one table. Rows 1 to 8 deal with the artifacts, 9 to 14 with stones, 15 to 24 with the copy,
 * and 50 is a push. Because the ranges share one main command, a new row needs a sub number free
 * in the whole table.
 */
import {
  ArtifactCopyBuffElementResult,
  ArtifactCopyInfoResult,
  ArtifactCopyReplaceBuffParam,
  ArtifactElementResult,
  ArtifactEmbedInfoResult,
  ArtifactInfoResult,
  ArtifactStoneLockParam,
  ArtifactStoneUpParam,
  ArtifactStoneUpResult,
  ArtifactUpLevelParam,
} from "../messages/artifacts.ts";
import { PropListResult } from "../messages/common.ts";
import { BoolValue, IntValue, IntValueList, LongValueList } from "../messages/envelope.ts";
import { commandsOf, push, request } from "./command.ts";

/**
 * Rows 15, 17, 20, 22 and 23 all answer with ArtifactCopyInfoResult, so a change to that message
 * reaches five commands. Setting stones takes a LongValueList, but removing one takes an IntValue,
 * so the two bodies aren't interchangeable. Row 24 gets id 15 * 0x10000 + 24 = 983064.
 */
export const artifactCommands = commandsOf(15, {
  1: request("神器-信息", null, ArtifactInfoResult),
  2: request("神器-穿戴", IntValue, IntValue),
  3: request("神器-卸下", IntValue, BoolValue),
  4: request("神器-升级", ArtifactUpLevelParam, ArtifactElementResult),
  5: request("神器-升星", IntValue, BoolValue),
  6: request("神器-解锁", IntValue, ArtifactElementResult),
  7: request("神器-使用技能", IntValue, BoolValue),
  8: request("神器-取消使用技能", IntValue, BoolValue),
  9: request("神器宝石-信息", null, ArtifactEmbedInfoResult),
  10: request("神器宝石-镶嵌", LongValueList, BoolValue),
  11: request("神器宝石-卸下", IntValue, BoolValue),
  12: request("神器宝石-升级", ArtifactStoneUpParam, ArtifactStoneUpResult),
  13: request("神器宝石-锁定", ArtifactStoneLockParam, BoolValue),
  14: request("神器宝石-分解", LongValueList, PropListResult),
  15: request("神器副本-信息", null, ArtifactCopyInfoResult),
  16: request("神器副本-开始挑战", IntValue, BoolValue),
  17: request("神器副本-挑战完成", IntValue, ArtifactCopyInfoResult),
  18: request("神器副本-选择增益", IntValue, ArtifactCopyBuffElementResult),
  19: request("神器副本-替换增益", ArtifactCopyReplaceBuffParam, BoolValue),
  20: request("神器副本-刷新增益", null, ArtifactCopyInfoResult),
  21: request("神器副本-预设增益", IntValueList, BoolValue),
  22: request("神器副本-快速战斗", null, ArtifactCopyInfoResult),
  23: request("神器副本-重置", null, ArtifactCopyInfoResult),
  24: request("神器副本-选择职业", IntValue, BoolValue),
  50: push("下发首次穿戴使用技能-神器", IntValue),
});

/**
 * Constants exist for rows 1 to 6; stone and copy rows are read by index, such as
 * artifactCommands[10].
 */
export const Artifact_Info_SubCMD = artifactCommands[1];
export const Artifact_Wear_SubCMD = artifactCommands[2];
export const Artifact_UnWear_SubCMD = artifactCommands[3];
export const Artifact_Upgrade_SubCMD = artifactCommands[4];
export const Artifact_UpStar_SubCMD = artifactCommands[5];
export const Artifact_UnLock_SubCMD = artifactCommands[6];
