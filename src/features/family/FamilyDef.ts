/*
 * Holds the fixed values of the family feature: the states of a help request, the parts of a flag
 * with their defaults, and the text ids for rights and appointments.
 */
import { AppointPrivilege, FamilyPrivilege } from "../../config/openEnums.ts";

export enum FamilyHelpStatus {
  NONE,
  CAN_RECEIVE,
  EXPIRE_TIME = 3,
}

/**
 * The order must match FLAG_PARTS, which is indexed by these values: BADGEID is 2 and
 * FLAG_PARTS[2] is "badgeId". Moving an entry in only one of them would make the editor read
 * another part.
 */
export enum FamilyFlagIndex {
  FLAGID,
  FLAGDYE,
  BADGEID,
  BADGEDYE,
}

/** The fields of a flag by `FamilyFlagIndex`. */
export const FLAG_PARTS = ["flagId", "flagDye", "badgeId", "badgeDye"] as const;
export type FlagChoice = { [Part in (typeof FLAG_PARTS)[number]]?: number | undefined };
export const DEFAULT_FLAG = { flagId: 101, flagDye: 101, badgeId: 201, badgeDye: 201 } as const;

/** The texts of the rights that are entries of the manager menu. */
export const FamilyPrivilegeLanguage: Readonly<Record<number, number | undefined>> = {
  [FamilyPrivilege.MEMBER_APPLY]: 900002002,
  [FamilyPrivilege.FAMILY_LIST]: 900002003,
  [FamilyPrivilege.FAMILY_LOG]: 900002004,
  [FamilyPrivilege.FAMILY_EXIT]: 900002005,
  [FamilyPrivilege.FAMILY_DISBAND]: 900002006,
};

export const FamilyAppointLanguage: Readonly<Record<AppointPrivilege, number>> = {
  [AppointPrivilege.APPOINT_SHAIKH]: 900002007,
  [AppointPrivilege.APPOINT_ELDER]: 900002008,
  [AppointPrivilege.APPOINT_FAVOUR_MAN]: 900002009,
  [AppointPrivilege.APPOINT_MEMBER]: 900002010,
  [AppointPrivilege.EXIT_FAMILY]: 900002011,
};
