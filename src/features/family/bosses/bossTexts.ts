import { DateHelper } from "../../../game/kit.ts";

export const dateText = (time: number): string => DateHelper.formatFromTimestamp(time, "M月d日 hh:mm");
