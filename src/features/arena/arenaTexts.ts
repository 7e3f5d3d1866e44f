/*
 * Holds the text ids and the formats for names, numbers and countdowns that the arena's windows
 * share.
 */
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { serverTag } from "../../game/common/ranks/rankRows.ts";
import { DateHelper, texts } from "../../game/kit.ts";
import type { BriefPlayerResult } from "../../net/messages/players.ts";

const SETTLED_IN = 900020064;
export const ENDED = 900003607;
export const NOT_RANKED = 900020065;

/**
 * Both the player and the name may be missing; the name then adds nothing to the server's tag.
 */
export const taggedName = ({ serverId, userName = "" }: BriefPlayerResult = {}): string =>
  serverTag(serverId) + userName;

/**
 * Takes a bigint as well, which loses exactness above 2^53. A missing value counts as 0.
 */
export const shortNumber = (value: number | bigint = 0): string => StringUtil.numberToThousand(Number(value));

export const dayCountdown = (seconds: number): string =>
  texts.get(SETTLED_IN) + DateHelper.secondsFormatHoursOrMinutes(seconds);

export const weekCountdown = (seconds: number): string =>
  texts.get(SETTLED_IN) + DateHelper.secondsFormatDayHourMinuteTextByShowCount(seconds, 2);
