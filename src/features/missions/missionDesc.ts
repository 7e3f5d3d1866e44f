/*
 * Turns a mission's table row and its progress into the text and the numbers to show.
 * `describeMission` finds the row by type, splits its parameter at the colons and lets the goal's
 * wording pick which parts fill the text and which is the target.
 */
import { MissionLogicEnum as Goal } from "../../config/enums.ts";
import { DataCache, PlayerHelper, texts, vemo } from "../../game/kit.ts";

export enum MissionType {
  MainMission = 1,
  DailyMission = 2,
  TitleMission = 3,
  SprintOpActivityMission = 4,
}

export interface MissionDescInfo {
  readonly missionDesc: string;
  /** Never above the target. */
  readonly count: bigint;
  readonly targetCount: string;
}

/**
 * The type picks the table, so the same id under another type is another mission.
 */
const tables = {
  [MissionType.MainMission]: "TbMainMission",
  [MissionType.DailyMission]: "TbDailyMission",
  [MissionType.TitleMission]: "TbTitleMission",
  [MissionType.SprintOpActivityMission]: "TbSprintOpActivityMission",
} as const;

/** What fills a mission's text, and the number that it counts up to. One without a target is either done or not. */
interface Wording {
  readonly values: readonly string[];
  readonly target?: string;
}

/**
 * Without a text id the fallback is shown, so a row missing from its table gives an empty name and
 * no error.
 */
const nameOf = (textId: number | undefined, missing = ""): string =>
  textId === undefined ? missing : texts.get(textId);
const copyName = (type: string): string => nameOf(DataCache.tables.TbCopyType.get(Number(type))?.name);

/**
 * An unknown id is logged, and the name is still asked for with undefined.
 */
function tollgateName(id: string): string {
  const tollgate = DataCache.tables.TbTollgate.get(Number(id));
  if (!tollgate) vemo.log.logConfig2(id, "不存在关卡：");
  return PlayerHelper.getTollgateName(tollgate);
}

/**
 * The one part serves as both the text's value and the target: "5" fills the text with 5 and
 * counts up to 5.
 */
const counted = (count: string): Wording => ({ values: [count], target: count });

/** Each takes the parts of the row's parameter. Every other goal is `counted`. */
const wordings: { readonly [goal: number]: (...parts: string[]) => Wording } = {
  [Goal.EQUIP_QUALITY]: (quality, count) => ({
    values: [nameOf(DataCache.tables.TbQualityResource.get(Number(quality))?.nameId), count],
    target: count,
  }),
  [Goal.TOLLGATE]: (id) => ({ values: [tollgateName(id)] }),
  [Goal.RECEIVE_PREDICTION]: () => ({ values: [] }),
  [Goal.COPY]: (type, stage) => ({ values: [stage, copyName(type)] }),
  [Goal.COPY_TIMES]: (type, count) => ({ values: [copyName(type), count], target: count }),
  [Goal.CHOOSE_GENDER]: () => ({ values: [] }),
  // The parts swap places, so "2:10" fills the text with 10 and then 2. There is no target, so it
  // counts as 0 or 1 of 1.
  [Goal.HALIDOM_LV]: (first, second) => ({ values: [second, first] }),
  [Goal.MOUNT_UPGRADE]: (first, second) => ({ values: [first, second] }),
  [Goal.CONSUME_ITEM]: (itemId, count) => ({
    values: [nameOf(DataCache.tables.TbGeneralItem.get(Number(itemId))?.nameId, "?"), count],
    target: count,
  }),
  // Only the third part matters: "1:2:8" counts up to 8.
  [Goal.TITLE_LEVEL]: (_first, _second, level) => counted(level),
};

export function describeMission(
  missionId: number,
  type: MissionType,
  count: bigint | number,
  finished: boolean,
): MissionDescInfo {
  // A type outside the table map is treated like a missing row, and both give an empty
  // description.
  const row = type in tables ? DataCache.tables[tables[type]].get(missionId) : undefined;
  if (!row) return { missionDesc: "", count: 0n, targetCount: "" };
  // An empty parameter still splits into one empty part, so the wording gets at least one
  // argument.
  const { values, target } = (wordings[row.logicId] ?? counted)(...(row.logicParam.split(":") as [string]));
  const missionDesc = texts.fill(row.descId, ...values);
  // The passed count is ignored here; only `finished` turns the 0 into 1.
  if (target === undefined) return { missionDesc, count: finished ? 1n : 0n, targetCount: "1" };
  // Seven of a target of five gives 5n, while seven of nine stays 7n. A plain number must be
  // whole, as `BigInt` throws on a fraction.
  return { missionDesc, count: BigInt(count > Number(target) ? Number(target) : count), targetCount: target };
}
