import type { ActivityType } from "../../net/messages/enums.ts";
import { ActivityManager } from "./ActivityManager.ts";

/** The plan of the activity's present round; one that names none has the first. */
export const planOf = (id: number, type: ActivityType): number =>
  ActivityManager.instance.GetActivityInfo(id, type)?.plan || 1;

/** A mission's parameter is its target, or a kind and the target: "5", "12:30". */
export const targetOf = (logicParam: string): number =>
  Number.parseInt(logicParam.split(":")[1] ?? logicParam, 10) || 0;
