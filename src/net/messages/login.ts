/*
 * Declares the messages around signing in: the verification request, the basic user record, the
 * large player snapshot, and small notices and commands. The snapshot extends the user record by
 * copying its fields, then nests one message for each of many game areas, imported from their own
 * modules. Those nested kinds are given as arrow functions and resolved later, but the copied
 * fields are read while this module loads.
 */
import { bool, int32, int64, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { AdProfitInfoDto, LuckyTurnDto, SevenDayDto } from "./activities.ts";
import { AppearanceResult, FactionInfo } from "./appearance.ts";
import { ArtifactInfoResult } from "./artifacts.ts";
import { CopyResult } from "./copies.ts";
import { BoxInfoDto, EquipBoxResult } from "./equipment.ts";
import { PrivilegeCardInfoDto } from "./funds.ts";
import { HookInfoResult } from "./hangUp.ts";
import { HomeInstituteResult } from "./home.ts";
import { MainMissionInfo } from "./missions.ts";
import { BackInfoDto, MagicNetInfoResult, MountInfoResult } from "./mounts.ts";
import { PartnerInfoResult } from "./partners.ts";
import {
  BackpackInfo,
  BriefPlayerResult,
  HandbookInfoResult,
  PlayerSettingsInfo,
  PredictionInfoDto,
  UserPropertyPush,
} from "./players.ts";
import { HalidomInfoResult } from "./relics.ts";
import { SkillInfoResult } from "./skills.ts";
import { SoulInfoResult } from "./souls.ts";

/**
 * Holds the login token together with account and device identifiers, so logging or serialising a
 * whole instance exposes them. userId is a bigint, which JSON.stringify refuses with a TypeError.
 */
export const LoginVerify = message("LoginVerify", {
  loginBizCode: int32(1),
  token: string(2),
  accountId: string(3),
  userId: int64(4),
  serverId: int32(5),
  userName: string(6),
  deviceName: string(7),
  deviceId: string(8),
  os: string(9),
  osVersion: string(10),
  appVersion: string(11),
  netType: string(12),
  iosIdfa: string(13),
  androidImei: string(14),
  lib: string(15),
  libVersion: string(16),
  channel: string(17),
  scene: string(18),
});
export type LoginVerify = TypeOf<typeof LoginVerify>;

/**
 * Must stay above PlayerInfoResult, which reads UserInfo.fields as soon as it is declared; moving
 * this below it would throw a ReferenceError at load. Its numbers 1 to 9 are also taken in that
 * message.
 */
export const UserInfo = message("UserInfo", {
  id: int64(1),
  userName: string(2),
  serverId: int32(3),
  accountId: string(4),
  playerLevel: int32(5),
  gender: int32(6),
  serverOpenTime: int64(7),
  channelId: int32(8),
  createTime: int64(9),
});
export type UserInfo = TypeOf<typeof UserInfo>;

/**
 * The spread brings in numbers 1 to 9, so the fields added here start at 10. Giving UserInfo a new
 * field numbered 10 would collide with backpackInfo, which the duplicate number test detects.
 * Reusing a UserInfo name here is different: the later key replaces the copied field, and the
 * numbers can stay unique, so that test would still pass.
 */
export const PlayerInfoResult = message("PlayerInfoResult", {
  ...UserInfo.fields,
  backpackInfo: one(10, () => BackpackInfo),
  factionInfo: one(11, () => FactionInfo),
  skillInfo: one(12, () => SkillInfoResult),
  partnerInfoResult: one(13, () => PartnerInfoResult),
  equipBoxResult: one(14, () => EquipBoxResult),
  halidomInfoResult: one(15, () => HalidomInfoResult),
  mainMissionInfo: one(16, () => MainMissionInfo),
  hookInfoResult: one(17, () => HookInfoResult),
  userPropertyPush: one(18, () => UserPropertyPush),
  mountInfo: one(19, () => MountInfoResult),
  artifactInfoResult: one(20, () => ArtifactInfoResult),
  copy: one(21, () => CopyResult),
  magicNet: one(22, () => MagicNetInfoResult),
  appearance: one(23, () => AppearanceResult),
  handbookInfoResult: one(24, () => HandbookInfoResult),
  homeInstituteResult: one(25, () => HomeInstituteResult),
  playerSettingsInfo: one(26, () => PlayerSettingsInfo),
  predictionInfo: one(27, () => PredictionInfoDto),
  adProfitInfoDto: one(28, () => AdProfitInfoDto),
  privilegeCardInfoDto: one(29, () => PrivilegeCardInfoDto),
  soulInfoResult: one(30, () => SoulInfoResult),
  luckyTurnDto: one(31, () => LuckyTurnDto),
  sevenDayDto: one(32, () => SevenDayDto),
  payMoneySum: int64(33),
  loginTimeSum: int64(34),
  warCarTime: int64(35),
  warCarDayState: int64(36),
  gmOpen: bool(37),
  boxInfoDto: one(38, () => BoxInfoDto),
  receivePromptGift: bool(39),
  chatRechargeLimit: int32(40),
  maxDirectPurchasingId: int32(41),
  backInfoDto: one(42, () => BackInfoDto),
});
export type PlayerInfoResult = TypeOf<typeof PlayerInfoResult>;

/**
 * Has no fields, so the arrival of the message is all it tells the receiver.
 */
export const BanUserNotify = provisional("BanUserNotify", {});
export type BanUserNotify = TypeOf<typeof BanUserNotify>;

/**
 * param is one string whatever the command, so several arguments have to be packed into it by the
 * sender.
 */
export const GmExecuteParam = provisional("GmExecuteParam", {
  gmCommandId: int32(1),
  param: string(2),
});
export type GmExecuteParam = TypeOf<typeof GmExecuteParam>;

export const GmExecutePushResult = provisional("GmExecutePushResult", {
  value: string(1),
});
export type GmExecutePushResult = TypeOf<typeof GmExecutePushResult>;

export const LoginBroadcastResult = provisional("LoginBroadcastResult", {
  arenaRankTop1: bool(1),
  levelRankTop1: bool(2),
  maxBuyPrivilege: int32(3),
  briefPlayerResult: one(4, () => BriefPlayerResult),
});
export type LoginBroadcastResult = TypeOf<typeof LoginBroadcastResult>;

export const PlayerInfoReq = provisional("PlayerInfoReq", {
  userId: int64(1),
  serverId: int32(2),
});
export type PlayerInfoReq = TypeOf<typeof PlayerInfoReq>;
