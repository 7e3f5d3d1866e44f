import { slot, slots } from "../framework/slots/slots.ts";
import type {
  Login_GameNoticeInfo,
  Login_GamePacketProtocolInfo,
  Login_UnvailNoticeInfo,
} from "./login/loginRecords.ts";
import type { BackpackDataPush, UserInfo, UserPropertyPush } from "./messages/index.ts";

/** What the shared tip dialog shows. */
export interface TipsData {
  readonly titleText: string;
  readonly contentText: string;
  readonly sureBtnText: string;
  readonly sureCallBack: () => void;
  readonly cancelBtnText?: string;
  readonly cancelCallBack?: () => void;
  readonly backgroundClose: boolean;
}

/** What the channel's SDK tells of the device; a key may be missing. */
export type DeviceInfo = Partial<
  Record<
    | "device_name"
    | "device_id"
    | "os"
    | "os_version"
    | "app_version"
    | "net_type"
    | "ios_idfa"
    | "android_imei"
    | "lib"
    | "lib_version"
    | "channel"
    | "scene",
    string
  >
>;

/** What the connection needs of modules that live above it. Each of them plugs itself in. */
export const netSlots = slots("netSlots", {
  /** Opens the shared tip dialog on the system layer; gives the function that closes it. */
  openTips: slot<(data: TipsData, onClosed?: () => void) => () => void>(),
  /** The facade over the platforms' SDKs. */
  sdk: slot<{
    onLogout(): void;
    restartGame(): void;
    getDeviceInfo(): DeviceInfo | undefined;
  }>(),
  /** The models that keep parts of the login service's reply. */
  notices: slot<{
    setGameNoticeList(list: readonly Login_GameNoticeInfo[]): void;
    setPacketProtocolList(list: readonly Login_GamePacketProtocolInfo[]): void;
    /** None when the chosen server isn't under maintenance. */
    setMaintenanceNotice(notice: Login_UnvailNoticeInfo | undefined): void;
  }>(),
  /** The player's model. */
  player: slot<{
    onUserInfo(user: UserInfo): void;
    onBackpackDataPush(push: BackpackDataPush): void;
    onPlayerLevel(level: number): void;
    onUserPropertyPush(push: UserPropertyPush): void;
  }>(),
});
