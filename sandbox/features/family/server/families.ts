/** The town's families, and what others read of them. Whatever belongs to a family builds on this file. */
import { type FamilyPrivilege, JobTitle } from "../../../../src/config/openEnums.ts";
import type {
  FamilyBriefResult,
  FamilyMemberInfo,
  FamilyMemberLogResult,
  FamilyUserInfoResult,
  GameFamilyResult,
} from "../../../../src/net/messages/family.ts";
import {
  briefOf,
  ErrorCode,
  type Player,
  PlayerPart,
  playerPart,
  refuse,
  rowOf,
  SharedPart,
  sharedPart,
  type Town,
} from "../../../server/index.ts";

/**
 * Only tells the compiler of the field; the part itself comes from the sharedPart call below,
 * whose name has to be the same.
 */
declare module "../../../server/town/Town.ts" {
  interface Town {
    readonly families: Families;
  }
}
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly kin: Kin;
  }
}

/**
 * tellMembers sends everything here except `job` under its own name, so a field added here goes
 * out to the clients as well.
 */
export interface Member {
  job: JobTitle;
  weekActive: number;
  allActive: number;
  x: number;
  y: number;
}

/**
 * Spread as a whole into the messages, so these names are also the names there.
 */
export interface Flag {
  flagId: number;
  badgeId: number;
  flagDye: number;
  badgeDye: number;
}

export interface Family {
  readonly id: number;
  readonly serverId: number;
  readonly createTime: number;
  name: string;
  notice: string;
  level: number;
  exp: number;
  dailyExp: number;
  flag: Flag;
  isFlagFree: boolean;
  autoAgree: boolean;
  applyLevel: number;
  /** Its chief, while that is a townsman, turns everybody down. */
  isPicky: boolean;
  /**
   * By player id, in the order of joining. A member's job is found here and not with the player.
   */
  readonly members: Map<number, Member>;
  /**
   * Ids of players; Kin.applied is the same matter seen from the player's side.
   */
  readonly applicants: Set<number>;
  log: FamilyMemberLogResult[];
}

class Families extends SharedPart {
  readonly byId = new Map<number, Family>();
  /**
   * Raised before use, so the first family is 7001 and none gets 0, which stands for no family in
   * Kin.
   */
  private lastId = 7000;

  /**
   * A new array each time, so families can be added or removed while a caller walks through it.
   */
  get all(): Family[] {
    return [...this.byId.values()];
  }

  /** It has no members yet. */
  add(name: string, serverId: number, more: Partial<Family> = {}): Family {
    // `more` comes last and wins over the defaults. Flag, members, applicants and log are made
    // anew at each call, so families don't share them.
    const family: Family = {
      ...{ id: ++this.lastId, serverId, createTime: this.town.clock.date(), name, notice: "" },
      ...{ level: 1, exp: 0, dailyExp: 0, autoAgree: false, applyLevel: 0, isPicky: false, isFlagFree: true },
      flag: { flagId: 101, badgeId: 201, flagDye: 101, badgeDye: 201 },
      members: new Map(),
      applicants: new Set(),
      log: [],
      ...more,
    };
    this.byId.set(family.id, family);
    return family;
  }
}
sharedPart("families", Families);

/** A player's own side of it, which outlasts his families. */
class Kin extends PlayerPart {
  familyId = 0;
  /** Dates; 0 is never. */
  joinTime = 0;
  leaveTime = 0;
  logReadTime = 0;
  /** The families that haven't answered. */
  readonly applied = new Set<number>();
  /** Today's. */
  donations = 0;
  helpsAsked = 0;
  helpsGiven = 0;
  isInHall = false;
  /** Where the next batch of the list begins. */
  listedUpTo = 0;

  /**
   * Looked up at each reading: once a family is gone from byId this is undefined, even if familyId
   * still names it.
   */
  get family(): Family | undefined {
    return this.familyId ? this.player.town.families.byId.get(this.familyId) : undefined;
  }
  get member(): Member | undefined {
    return this.family?.members.get(this.player.id);
  }
}
playerPart("kin", Kin);

/** Refuses one who has none, or whose job lacks that right. */
export function familyOf({ kin }: Player, right?: FamilyPrivilege): Family {
  // Both are checked, because a familyId may be left over when the family or the membership is
  // gone. The code counts on `refuse` not coming back; otherwise someone without the right would
  // still get the family.
  const { family, member } = kin;
  if (!family || !member) return refuse(ErrorCode.familyNone);
  // Compared with undefined, so that a right whose number is 0 would be checked too.
  if (right !== undefined && !holds(member, right)) refuse(ErrorCode.familyRightless);
  return family;
}

export const holds = ({ job }: Member, right: FamilyPrivilege): boolean =>
  rowOf("FamilyJobTitle", job).familyPrivilege.includes(right);

/**
 * Ids without a player in the town are left out, so this can be shorter than `members`.
 */
export const membersOf = (town: Town, { members }: Family): Player[] =>
  [...members.keys()].flatMap((id) => town.players.get(id) ?? []);

/** The members whom a push reaches. */
export const listenersOf = (town: Town, { members }: Family, except?: Player): Player[] =>
  town.connected.filter((player) => player !== except && members.has(player.id));

export const chiefOf = (town: Town, family: Family): Player | undefined =>
  membersOf(town, family).find(({ id }) => family.members.get(id)?.job === JobTitle.SHAIKH);

/**
 * With 6 people allowed at level 1, the sixth member makes the family full.
 */
export const isFull = ({ members, level }: Family): boolean => members.size >= rowOf("FamilyUpGrade", level).people;

interface Additions {
  readonly userInfo?: (player: Player) => FamilyUserInfoResult;
  readonly member?: (player: Player) => FamilyMemberInfo;
}
/**
 * Filled by familyShows and read at each message, so an addition counts from the moment it's made.
 */
const additions: Additions[] = [];
/** Adds fields to a player's own status, or to his record among the members. */
export const familyShows = (more: Additions): void => void additions.push(more);
/**
 * An entry without that kind gives undefined, which Object.assign skips. Where two give the same
 * field, the later one wins.
 */
const addedTo = (kind: keyof Additions, player: Player): object =>
  Object.assign({}, ...additions.map((more) => more[kind]?.(player)));

export function tellStatus(player: Player): FamilyUserInfoResult {
  const { kin } = player;
  return {
    familyId: BigInt(kin.familyId),
    applyList: [...kin.applied].map(BigInt),
    leaveFamilyTime: BigInt(kin.leaveTime),
    joinFamilyTime: BigInt(kin.joinTime),
    contributeCount: kin.donations,
    launchAssistCount: kin.helpsAsked,
    assistCount: kin.helpsGiven,
    ...addedTo("userInfo", player),
  };
}

export const tellMembers = (town: Town, family: Family): FamilyMemberInfo[] =>
  membersOf(town, family).map((player) => {
    const { id: userId, userName, playerLevel, fightPower, avatarFrameId } = briefOf(player);
    // The member is surely there, as membersOf walks the keys of the same map.
    const { job: jobTitleId, ...standing } = family.members.get(player.id)!;
    // 0 means online. One who has never logged out counts from the creation of his role.
    const offlineTime = BigInt(player.online ? 0 : (player.role.logoutTime ?? player.role.createTime));
    const who = { userId, userName, playerLevel, fightPower, avatarFrameId };
    return { ...who, ...standing, jobTitleId, offlineTime, ...addedTo("member", player) };
  });

export const tellBrief = ({ id, serverId, name, level, flag }: Family): FamilyBriefResult => ({
  id: BigInt(id),
  serverId,
  name,
  familyLevel: level,
  ...flag,
});

/**
 * The family as its own page needs it: unlike tellBrief it carries the notice, the experience and
 * the whole list of members.
 */
export function tellFamily(town: Town, family: Family): GameFamilyResult {
  const { id, serverId, name, createTime, level, notice, exp, dailyExp, flag, applyLevel } = family;
  return {
    ...{ id: BigInt(id), serverId, name, createTime: BigInt(createTime), familyLevel: level, notice },
    baseInfo: {
      ...{ exp, dailyExp, applyLevel, ...flag },
      autoAgreeApply: family.autoAgree,
      flagFirstConsume: family.isFlagFree,
      memberInfoList: tellMembers(town, family),
    },
  };
}
