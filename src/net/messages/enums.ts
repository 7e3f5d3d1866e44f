/*
 * Lists the named states and kinds that messages send as numbers. A name's position is its number,
 * so MissionStatus "REWARD" is 3; inserting or moving a member renumbers those after it, and new
 * ones belong at the end. The types are unions of the names, not of the numbers.
 */
import { enumOf } from "../schema/field.ts";

// Members stand in the order of their numbers on the wire, which begin with 0.

export const ActivityType = enumOf("DAILY", "OPEN", "OPERATE", "SELF");
export type ActivityType = keyof typeof ActivityType;

export const ActivityStatus = enumOf("NEW", "READY", "OPEN", "END");
export type ActivityStatus = keyof typeof ActivityStatus;

export const MissionStatus = enumOf("NONE", "ACCEPT", "FINISH", "REWARD");
export type MissionStatus = keyof typeof MissionStatus;

/**
 * Zero means no result yet or none at all, so a check for a decided day has to compare with
 * "NONE", not test whether the name is truthy.
 */
export const CrossFamilyMeleeDayResultType = enumOf("NONE", "WIN", "LOSE", "DRAW");
export type CrossFamilyMeleeDayResultType = keyof typeof CrossFamilyMeleeDayResultType;

export const FamilyMemberLogEnumResult = enumOf("JOIN", "LEAVE", "JOB_TITLE");
export type FamilyMemberLogEnumResult = keyof typeof FamilyMemberLogEnumResult;

export const MailParamContentEnum = enumOf("REPLACE", "TO_LANGUAGE", "TO_TIME", "TO_NUMBER");
export type MailParamContentEnum = keyof typeof MailParamContentEnum;
