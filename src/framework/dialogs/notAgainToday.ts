import { clock } from "../../engine/base/clock.ts";
import { StringUtil } from "../text/StringUtil.ts";
import { vemo } from "../vemo.ts";

const today = (): string => StringUtil.format(new Date(clock.date()), "yyyy-MM-dd");

/** Whether the player has asked not to be asked this again today, by the device's calendar. */
export const isSkippedToday = (key: string): boolean => vemo.storage.get(key) === today();

export const skipToday = (key: string): void => vemo.storage.set(key, today());
