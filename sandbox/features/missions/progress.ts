import { Deed, type Player } from "../../server/index.ts";

interface Goal {
  readonly logicId: number;
  readonly logicParam: string;
}

/** A parameter is a target, or the kind of deed and the target: "5", "3:5". */
export const targetOf = ({ logicParam }: Goal): number => Number(logicParam.split(":").at(-1)) || 1;

/** How far the player has ever come towards a mission's goal. */
export function progressOf({ role, deeds }: Player, { logicId, logicParam }: Goal): number {
  if (logicId === Deed.GRADE) return role.level;
  const parts = logicParam.split(":");
  return deeds.total(logicId, parts.length === 2 ? Number(parts[0]) : undefined);
}
