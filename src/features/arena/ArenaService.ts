/*
 * Binds the arena's commands to their log texts and, for some, to what the model does with the
 * answer. ArenaModel builds its requests from these rows and hands them to ServerService. Where an
 * answer matters beyond its caller, apply takes it back to the model, which stores it or announces
 * it as an event.
 */
import { models } from "../../game/kit.ts";
import {
  Arena_Buy_CMD,
  Arena_Challenge_CMD,
  Arena_Complete_CMD,
  Arena_Info_CMD,
  Arena_Match_CMD,
  Arena_Record_CMD,
} from "../../net/commands/arena.ts";
import {
  Battle_BattleCompetition_SubCMD,
  Battle_BattlePkSelf_SubCMD,
  Battle_BattleVideo_SubCMD,
} from "../../net/commands/battle.ts";
import { Player_BattlePlayerById_SubCMD } from "../../net/commands/player.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up only when an answer is applied: ArenaModel imports this module, so it isn't registered
 * yet while the table below is built.
 */
const model = () => models.ArenaModel;
const logged = (name: string, end = "：") => ({ log: `竞技场-${name}${end}`, errorLog: `竞技场-${name}错误:` });
const trial = (log: string) => ({ log, errorLog: "竞技场-挑战-测试错误:" });
/**
 * Lets callers pass a bare id. Rows without it take the finished message, as buy does with its {
 * value: count }.
 */
const byId = (value: bigint) => ({ value });

export const ArenaService = serviceOf("ArenaService", {
  info: row(Arena_Info_CMD, { ...logged("信息"), apply: (info) => model().infoRet(info) }),
  buy: row(Arena_Buy_CMD, logged("购买挑战券")),
  match: row(Arena_Match_CMD, logged("匹配")),
  challenge: row(Arena_Challenge_CMD, { ...logged("挑战", "返回"), apply: (it) => model().challengeRet(it) }, byId),
  complete: row(Arena_Complete_CMD, { ...logged("结算", ""), apply: (result) => model().completeRet(result) }),
  record: row(Arena_Record_CMD, logged("挑战的记录列表")),
  battlePlayerById: row(
    Player_BattlePlayerById_SubCMD,
    { log: "竞技场-获取玩家信息：", errorLog: "竞技场-获取玩家信息:" },
    byId,
  ),
  PKSelf: row(Battle_BattlePkSelf_SubCMD, trial("竞技场-挑战自己成功返回:")),
  challengeTest: row(Battle_BattleCompetition_SubCMD, trial("竞技场-挑战成功返回:"), byId),
  battleVideo: row(Battle_BattleVideo_SubCMD, {
    ...trial("竞技场-挑战-测试"),
    apply: (video) => model().PlayPVP(video),
  }),
});
