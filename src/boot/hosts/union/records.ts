import type { SdkAnswer } from "../../sdk/SdkHost.ts";

export interface Reply<Data = Record<string, unknown>> extends SdkAnswer {
  readonly data?: Data;
}

export interface LoginAnswer extends SdkAnswer {
  readonly uid?: string;
  readonly authorize_code?: string;
  readonly unionid?: string;
  readonly wx_openid?: string;
}

export interface ChargeAnswer extends SdkAnswer {
  readonly sdkorderid?: string;
  readonly cp_order?: string;
}

export interface AdAnswer extends SdkAnswer {
  readonly wxmsg: object;
}

export interface UnionCharge {
  /** The game server's. */
  readonly orderId: string;
  readonly serverId: string;
  readonly roleId: string;
  readonly roleName: string;
  readonly careerId: string;
  readonly level: string;
  readonly mainMission: string;
  readonly power: string;
  /** What the player has paid so far, in yuan. */
  readonly paidSum: string;
  readonly productId: string;
  readonly productName: string;
  /** In fen. */
  readonly totalFee: number;
  readonly extension?: string;
  readonly notifyUrl?: string;
}

export interface UnionRoleReport {
  readonly roleId: string;
  readonly roleName: string;
  readonly level: string;
  /** In seconds, like the next. */
  readonly createTime: string;
  readonly serverId: string;
  readonly onlineSeconds: string;
  readonly careerId: string;
  /** 1 create, 2 login, 3 logout, 4 level up. */
  readonly kind: number;
}

export interface CustomReport {
  readonly event: string;
  readonly value: unknown;
  readonly clientIp: string;
  readonly role: unknown;
  readonly testMark?: string;
  readonly extra?: Readonly<Record<string, unknown>>;
}

export interface AdRequest {
  readonly adUnitId: string;
  /** What the player gets for it, in words. */
  readonly adScene: string;
  readonly rewardProductId: string;
  readonly rewardProductName: string;
}

/** What the service learns of the device with every request. Signatures cover its text, so the order of the fields stays. */
export interface DeviceRecord {
  gameChannelId: string;
  os_version: string;
  device_id: string;
  channel: string;
  device_model: string;
  lib_version: string;
  fromTag: string;
  os: string;
  scene: number | string;
  ios_idfa: string;
  android_imei: string;
  net_type: string;
  lib: string;
  device_name: string;
  app_version: string;
  role_career: string;
  Mission_stop: string;
  fighting_capacity: string;
  leichong: string;
  role_level?: string;
}

export const emptyDevice = (): DeviceRecord => ({
  gameChannelId: "",
  os_version: "",
  device_id: "",
  channel: "",
  device_model: "",
  lib_version: "",
  fromTag: "",
  os: "",
  scene: "",
  ios_idfa: "",
  android_imei: "",
  net_type: "",
  lib: "",
  device_name: "",
  app_version: "",
  role_career: "",
  Mission_stop: "",
  fighting_capacity: "",
  leichong: "",
});
