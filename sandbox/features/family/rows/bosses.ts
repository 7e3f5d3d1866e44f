/*
 * Enters the family raid among the daily activities, once for each hour. RAID counts in minutes
 * and the row in seconds, so 3 becomes 180 and 25 becomes 1500; endMinutes goes into no field
 * here.
 */
import { FunctionOpenEnum } from "../../../../src/config/enums.ts";
import { DailyActivityIdEnum } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../../tables/rows.ts";

/** The family gathers at twenty past every hour. */
export const RAID = {
  times: Array.from({ length: 24 }, (_, hour) => `${hour}:20` as const),
  readyMinutes: 3,
  openMinutes: 25,
  endMinutes: 2,
};

const name = text("集体首领", "集體首領", "Family raid");
rows("DailyActivity", [
  {
    id: DailyActivityIdEnum.FAMILY_MULTI_BOSS,
    nameId: name,
    descId: 900005636,
    readyTime: RAID.times,
    readyDuration: 60 * RAID.readyMinutes,
    startDuration: 60 * RAID.openMinutes,
    functionOpen: FunctionOpenEnum.FAMILY_MULTI_BOSS,
  },
]);
