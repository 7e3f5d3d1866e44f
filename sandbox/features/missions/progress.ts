// How far a player is with a mission of any table, read from the deeds that the features report.
import { Deed, errorCodes, type Player } from "../../server/index.ts";

export const MissionError = errorCodes({
  missionNotDone: ["任务还没有完成", "任務還沒有完成", "The mission isn't done yet"],
});

export interface Goal {
  readonly logicId: number;
  readonly logicParam: string;
}

/** Goals that ask where the player stands. All others ask how often something was done. */
const states: ReadonlySet<Deed> = new Set([
  ...[Deed.GRADE, Deed.FIGHT_POWER, Deed.TOLLGATE, Deed.BOX_GRADE, Deed.EQUIP_QUALITY, Deed.RECEIVE_PREDICTION],
  ...[Deed.SKILL_ON, Deed.PARTNER_ON, Deed.SOUL_ON, Deed.COPY, Deed.TITLE_LEVEL, Deed.CHOOSE_GENDER],
  ...[Deed.FACTION_AWAKEN, Deed.FACTION_TRANSFER, Deed.FACTION_TRANSFER_STAGE],
  ...[Deed.MOUNT_UPGRADE, Deed.HALIDOM_LV, Deed.ARTIFACT_LV, Deed.MAGIC_NET_LV],
  ...[Deed.HOME_MINING_DEPTH, Deed.HOME_FARM_LV, Deed.HOME_ALTAR_LV],
  // Between two seasons the ladder has no fights.
  Deed.JOIN_ADVERSARIAL,
  // Doubles can't be had at will: who has used his up early would be stuck.
  ...[Deed.STRENGTHEN_SKILL, Deed.STRENGTHEN_PARTNER],
]);

/** Goals that count another goal's deed, from the role's first day on. */
const totals: Partial<Record<number, Deed>> = {
  [Deed.DRAW_SKILL_TOTAL]: Deed.DRAW_SKILL,
  [Deed.DRAW_PARTNER_TOTAL]: Deed.DRAW_PARTNER,
  [Deed.COPY_TIMES_TOTAL]: Deed.COPY_TIMES,
};

const startsAfresh = ({ logicId }: Goal): boolean => !states.has(logicId) && !(logicId in totals);

/** A parameter is a target, or the kind of deed and the target: "5", "3:5". */
export const targetOf = ({ logicParam }: Goal): number => Number(logicParam.split(":").at(-1)) || 1;

function kindOf({ logicParam }: Goal): number | undefined {
  const parts = logicParam.split(":");
  return parts.length === 2 ? Number(parts[0]) : undefined;
}

/** Where the player stands, or how often he has ever done it. */
export function progressOf({ role, deeds }: Player, goal: Goal): number {
  if (goal.logicId === Deed.GRADE) return role.level;
  return deeds.value(totals[goal.logicId] ?? goal.logicId, kindOf(goal));
}

/** To be kept when a mission begins: what the player has done so far, and what won't count for it. */
export const doneBefore = (player: Player, goal: Goal): number => (startsAfresh(goal) ? progressOf(player, goal) : 0);

/** The count of a mission that began with so much `doneBefore`. It stops at the target. */
export const countOf = (player: Player, goal: Goal, before = 0): number =>
  Math.min(progressOf(player, goal) - before, targetOf(goal));

/** The count of a mission that begins anew at every midnight. */
export function countToday(player: Player, goal: Goal): number {
  if (!startsAfresh(goal)) return countOf(player, goal);
  return Math.min(player.deeds.today(goal.logicId, kindOf(goal)), targetOf(goal));
}
