// Collections of skills and partners. Raising one costs nothing: its members have to be good enough.
import { Handbook_EnhancePartner_SubCMD, Handbook_EnhanceSkill_SubCMD } from "../../../src/net/commands/player.ts";
import {
  byRows,
  ErrorCode,
  findRow,
  inform,
  PlayerPart,
  playerPart,
  propertySource,
  refuse,
  rowOf,
  serve,
  veteranShare,
} from "../../server/index.ts";

/**
 * Tells the compiler that a player has this part. The name has to match the one given to
 * playerPart below, which supplies the object.
 */
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly handbook: Handbook;
  }
}

/**
 * Collection id to level. A collection that was not raised yet has no entry and counts as level 0.
 */
class Handbook extends PlayerPart {
  skillLvMap = new Map<number, number>();
  partnerLvMap = new Map<number, number>();
}
playerPart("handbook", Handbook);

/**
 * Takes a collection up one level and returns the new level. The map is written after all checks,
 * so a refusal leaves it unchanged; this relies on refuse not returning. At level 2 the grade row
 * asks for 5, so members at 5, 7 and 5 lead to level 3.
 */
function raise(levels: Map<number, number>, id: number, members: readonly (number | undefined)[]): { value: number } {
  const level = levels.get(id) ?? 0;
  // A level exists if it has a grade row. The rows run from 0 to 10, so level 9 can still be
  // raised and level 10 cannot.
  if (!findRow("HandBookGrade", level + 1)) refuse(ErrorCode.levelMax);
  const { skillGrade } = rowOf("HandBookGrade", level);
  for (const member of members) if ((member ?? refuse(ErrorCode.notOwned)) < skillGrade) refuse(ErrorCode.levelTooLow);
  levels.set(id, level + 1);
  return { value: level + 1 };
}

serve(Handbook_EnhanceSkill_SubCMD, ({ handbook, skills }, { value: id }) =>
  raise(
    handbook.skillLvMap,
    id,
    rowOf("HandBookSkill", id).skillId.map((member) => skills.levels.get(member)),
  ),
);
serve(Handbook_EnhancePartner_SubCMD, ({ handbook, partners }, { value: id }) =>
  raise(
    handbook.partnerLvMap,
    id,
    rowOf("HandBookPartner", id).partnerId.map((member) => partners.levels.get(member)),
  ),
);

inform(({ handbook: { skillLvMap, partnerLvMap } }) => ({ handbookInfoResult: { skillLvMap, partnerLvMap } }));

// Pairs the row of each raised collection with its level, the LV of its formulas. Collections
// without an entry contribute nothing.
propertySource(({ handbook: { skillLvMap, partnerLvMap } }) =>
  byRows([
    ...[...skillLvMap].map(([id, level]) => [rowOf("HandBookSkill", id), level] as const),
    ...[...partnerLvMap].map(([id, level]) => [rowOf("HandBookPartner", id), level] as const),
  ]),
);

// Writes levels directly, without the checks in raise. The ids are list positions: skills 2 and 6
// are Afternoon tea and Hot and cold.
veteranShare("collections", ({ handbook }) => {
  handbook.skillLvMap.set(2, 2).set(6, 1);
  handbook.partnerLvMap.set(2, 1).set(5, 2);
});
