/*
 * Declares the player shapes that other message modules build on, along with backpack, settings,
 * property and notice messages. BriefPlayerResult is the common core: the fuller player view, the
 * online state view and the list wrappers all embed it. Because it is reused so widely, a change
 * to it reaches farm, park, servant and login messages too.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { EquipElementResult } from "./equipment.ts";

/**
 * Gives amounts before and after, so a change is newData minus oldData: 8n - 5n is 3n. Default a
 * missing key to 0n first, since get returns undefined and subtracting that from a bigint throws a
 * TypeError.
 */
export const BackpackDataPush = message("BackpackDataPush", {
  oldData: map(1, int32, int64),
  newData: map(2, int32, int64),
  tip: bool(3),
  traceId: int32(4),
  itemRecoverMap: map(5, int32, int64),
});
export type BackpackDataPush = TypeOf<typeof BackpackDataPush>;

export const BackpackInfo = message("BackpackInfo", {
  itemMap: map(1, int32, int64),
  itemRecoverMap: map(2, int32, int64),
});
export type BackpackInfo = TypeOf<typeof BackpackInfo>;

export const PlayerSettingsInfo = message("PlayerSettingsInfo", {
  music: bool(1),
  soundEffects: bool(2),
  savingEnergy: bool(3),
  blockTalk: bool(4),
  shockScreen: bool(5),
  blockInvite: bool(6),
  highFrameModel: bool(7),
});
export type PlayerSettingsInfo = TypeOf<typeof PlayerSettingsInfo>;

/**
 * Property values are bigints, while both skill maps hold numbers.
 */
export const UserPropertyPush = message("UserPropertyPush", {
  fightPower: int64(1),
  basicProperty: map(2, int32, int64),
  activeSkill: map(3, int32, int32),
  passiveSkill: map(4, int32, int32),
});
export type UserPropertyPush = TypeOf<typeof UserPropertyPush>;

/**
 * Nests the brief record instead of copying its fields, so the name is at briefPlayer.userName.
 * factionId also appears inside figureInfo; the shape doesn't force the two to agree.
 */
export const SimplePlayerResult = message("SimplePlayerResult", {
  briefPlayer: one(1, () => BriefPlayerResult),
  equipList: list(2, () => EquipElementResult),
  figureInfo: one(3, () => PlayerFigureInfo),
  basicProperty: map(4, int32, int64),
  factionId: int32(5),
  familyId: int64(6),
  familyName: string(7),
  halidomId: int32(8),
});
export type SimplePlayerResult = TypeOf<typeof SimplePlayerResult>;

/**
 * id and fightPower are bigints. Sorting by fightPower needs a comparator that returns a number,
 * since sort throws on a bigint result such as b.fightPower - a.fightPower.
 */
export const BriefPlayerResult = message("BriefPlayerResult", {
  id: int64(1),
  userName: string(2),
  serverId: int32(3),
  playerLevel: int32(4),
  gender: int32(5),
  fightPower: int64(6),
  avatarUrl: string(7),
  avatarId: int32(8),
  avatarFrameId: int32(9),
  chatBubbleId: int32(10),
  appellationId: int32(11),
  familyJobTitle: int32(12),
  titleId: int32(13),
  vipLevel: int32(14),
});
export type BriefPlayerResult = TypeOf<typeof BriefPlayerResult>;

/**
 * A flat set of int32 ids with no player id, so it has to travel beside something that identifies
 * its owner, as in SimplePlayerResult.
 */
export const PlayerFigureInfo = message("PlayerFigureInfo", {
  fashionId: int32(1),
  factionId: int32(2),
  weaponId: int32(3),
  headId: int32(4),
  faceId: int32(5),
  mountId: int32(6),
  artifactId: int32(7),
  foundationId: int32(8),
  magicNetId: int32(9),
  soulId: int32(10),
  backId: int32(11),
});
export type PlayerFigureInfo = TypeOf<typeof PlayerFigureInfo>;

/**
 * Two independent lists: nothing in the shape stops an id from being in both.
 */
export const PredictionInfoDto = message("PredictionInfoDto", {
  canReceiveIds: list(1, int32),
  receivedIds: list(2, int32),
});
export type PredictionInfoDto = TypeOf<typeof PredictionInfoDto>;

export const HandbookInfoResult = message("HandbookInfoResult", {
  skillLvMap: map(1, int32, int32),
  partnerLvMap: map(2, int32, int32),
});
export type HandbookInfoResult = TypeOf<typeof HandbookInfoResult>;

export const AchievementInfoDto = provisional("AchievementInfoDto", {});
export type AchievementInfoDto = TypeOf<typeof AchievementInfoDto>;

export const BriefPlayerListResult = provisional("BriefPlayerListResult", {
  playerResults: list(1, () => BriefPlayerResult),
});
export type BriefPlayerListResult = TypeOf<typeof BriefPlayerListResult>;

export const BriefStatePlayerListResult = provisional("BriefStatePlayerListResult", {
  playerResults: list(1, () => BriefStatePlayerResult),
});
export type BriefStatePlayerListResult = TypeOf<typeof BriefStatePlayerListResult>;

/**
 * Wraps BriefPlayerResult with an online state, so code that takes a brief player has to be given
 * briefPlayer, not this object.
 */
export const BriefStatePlayerResult = provisional("BriefStatePlayerResult", {
  briefPlayer: one(1, () => BriefPlayerResult),
  onOffLineStateResult: one(2, () => OnOffLineStateResult),
});
export type BriefStatePlayerResult = TypeOf<typeof BriefStatePlayerResult>;

/**
 * logoutTime is a field of its own and can hold a value whatever online says, so read online
 * first.
 */
export const OnOffLineStateResult = provisional("OnOffLineStateResult", {
  online: bool(1),
  logoutTime: int64(2),
});
export type OnOffLineStateResult = TypeOf<typeof OnOffLineStateResult>;

export const MarqueePush = provisional("MarqueePush", {
  id: int64(1),
  title: string(2),
  content: string(3),
});
export type MarqueePush = TypeOf<typeof MarqueePush>;

export const ReportPlayerParam = provisional("ReportPlayerParam", {});
export type ReportPlayerParam = TypeOf<typeof ReportPlayerParam>;
