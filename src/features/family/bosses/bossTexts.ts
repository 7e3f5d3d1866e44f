/*
 * Formats a timestamp as month, day, hours and minutes for display.
 */
import { DateHelper, say } from "../../../game/kit.ts";

export const dateText = (time: number): string => DateHelper.formatFromTimestamp(time, say("M月d日 hh:mm"));
