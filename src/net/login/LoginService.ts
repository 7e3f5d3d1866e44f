/*
 * Ties login and player commands to what happens when their messages arrive. What comes in is
 * handed to the player slot, or dropped while that slot is empty, and a verified login is also
 * announced as an event. The login request itself is built from the caller's arguments and, for
 * one login type, from what the SDK says of the device.
 */
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { NumberHelper } from "../../framework/text/NumberHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { Login_Logout_SubCMD, Login_Verify_SubCMD } from "../commands/login.ts";
import {
  Player_BackpackDataPush_SubCMD,
  Player_OptionalGiftUse_SubCMD,
  Player_PlayerInfo_SubCMD,
  Player_PlayerLevelPush_SubCMD,
  Player_UserPropertyPush_SubCMD,
} from "../commands/player.ts";
import type { LoginVerify } from "../messages/login.ts";
import { row, serviceOf } from "../services/service.ts";
import { netSlots } from "../slots.ts";
import { loginType } from "./loginSettings.ts";
import { NetConfig } from "./NetConfig.ts";

/** Verifies the player on a fresh connection, and hears what the server tells of the player. */
export const LoginService = serviceOf("LoginService", {
  loginVerify: row(
    Login_Verify_SubCMD,
    {
      apply: (user) => netSlots.player?.onUserInfo(user),
      answered: (user) => vemo.message.dispatchEvent(GameEvent.LoginPlayerSuccess, user),
      errorLog: "登录验证错误：",
    },
    verification,
  ),
  logout: row(Login_Logout_SubCMD),
  backpackDataPush: row(Player_BackpackDataPush_SubCMD, {
    apply: (push) => netSlots.player?.onBackpackDataPush(push),
  }),
  playerInfo: row(Player_PlayerInfo_SubCMD),
  playerLevelPush: row(Player_PlayerLevelPush_SubCMD, {
    // A push that leaves out its value counts as level 0, so the player slot is never handed
    // undefined.
    apply: ({ value = 0 }) => netSlots.player?.onPlayerLevel(value),
    log: "玩家等级推送：",
  }),
  userPropertyPush: row(Player_UserPropertyPush_SubCMD, {
    apply: (push) => netSlots.player?.onUserPropertyPush(push),
    log: "玩家战力及属性推送：",
  }),
  optionalGiftUse: row(Player_OptionalGiftUse_SubCMD, { log: "使用自选礼包：", errorLog: "使用自选礼包错误：" }),
});

/**
 * Builds the login message; `loginBizCode` is 0 for a reconnect and 1 for a first login. With
 * another login type, or no SDK in its slot, `device` is undefined and all fields from
 * `deviceName` to `scene` go out as empty texts. The same fallback fills a single field that the
 * SDK leaves out, so none of them is ever null or undefined.
 */
function verification(
  token: string,
  accountId: string,
  userId: number,
  serverId: number,
  userName: string,
  isReconnect: boolean,
): LoginVerify {
  // Only the union's SDK tells about the device.
  const device = NetConfig.instance.login_type === loginType.PLV ? netSlots.sdk?.getDeviceInfo() : undefined;
  if (device) Logger.logNet2(device, "sdk - 设备信息：");
  return {
    loginBizCode: isReconnect ? 0 : 1,
    token,
    // A login service may tell it as a number, which would travel as no text at all.
    accountId: String(accountId),
    userId: NumberHelper.getLong(userId),
    serverId,
    userName,
    deviceName: device?.device_name ?? "",
    deviceId: device?.device_id ?? "",
    os: device?.os ?? "",
    osVersion: device?.os_version ?? "",
    appVersion: device?.app_version ?? "",
    netType: device?.net_type ?? "",
    iosIdfa: device?.ios_idfa ?? "",
    androidImei: device?.android_imei ?? "",
    lib: device?.lib ?? "",
    libVersion: device?.lib_version ?? "",
    channel: device?.channel ?? "",
    scene: device?.scene ?? "",
  };
}
