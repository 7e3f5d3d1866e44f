import { output, unseen } from "../../engine/base/console.ts";
import { AudioManager } from "../../framework/audio/AudioManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import type { Login_Account, Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { loginType } from "../../net/login/loginSettings.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { type DeviceInfo, netSlots } from "../../net/slots.ts";
import { host } from "../../platform/Host.ts";
import { NativeBridge } from "../hosts/native/NativeBridge.ts";
import { WeChatServices } from "../hosts/wechat/WeChatServices.ts";
import { type ReportKind, SDK_SUCCESS, type SdkAnswer, type SdkHost } from "./SdkHost.ts";
import { branchOf, type SdkBranch, sdkHosts } from "./sdkHosts.ts";

/**
 * The one object through which the client talks to whatever hosts it. Nobody else asks where the client runs: accounts,
 * money and ads go to the host of the branch, links and restarts to the platform.
 */
export class SdkManager extends WeChatServices {
  private static singleton?: SdkManager;

  /** Each is made once: what it hears of the platform it hears for the whole run. */
  private readonly hosts = new Map<SdkBranch, SdkHost>();
  private sdkInitSuccess = false;
  private served = false;

  static get instance(): SdkManager {
    SdkManager.singleton ??= new SdkManager();
    return SdkManager.singleton;
  }

  /** For a test that starts the client again. */
  static reset(): void {
    SdkManager.singleton = undefined;
  }

  private get sdk(): SdkHost {
    const branch = branchOf(NetConfig.instance.login_type, host.flags);
    const known = this.hosts.get(branch);
    if (known) return known;
    const made = new sdkHosts[branch]();
    this.hosts.set(branch, made);
    return made;
  }

  /** From now on the client hears the phone app. */
  onNativeRegister(): void {
    NativeBridge.instance.onNativeRegisterAllScriptEvent();
  }

  onPrivacy(done: () => void): void {
    done();
  }

  /** Raises `GameSdkInitFinish` when the host has answered; whether it succeeded, `getSdkInitSuccess` tells. */
  onInit(): void {
    const { sdk } = this;
    if (!sdk.init) this.sdkInitSuccess = true;
    else if (!this.sdkInitSuccess) sdk.init((answer) => this.initialised(answer));
    this.showShareMenu();
    this.onCloseLog();
    this.servePlatform();
  }

  getSdkInitSuccess(): boolean {
    return this.sdkInitSuccess;
  }

  onLogin(done: (account: Login_Account) => void): void {
    this.sdk.login(done);
  }

  onLogout(): void {
    if (this.sdk.logout) this.sdk.logout();
    else this.onLogoutSuccess();
  }

  onLogoutSuccess(): void {
    if (this.sdk.logoutSuccess) this.sdk.logoutSuccess();
    else vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  }

  onReportRole(kind: ReportKind, createdRole?: Login_PlayerInfo): void {
    this.sdk.reportRole?.(kind, createdRole);
  }

  /** The goods come with a push of the game server, whatever the host answers. */
  onCharge(orderId: string, goodsId: string, goodsName: string, price: number): void {
    this.sdk.charge?.({ orderId, goodsId, goodsName, price });
  }

  onAdReward(descTextId: number, done: (watched: boolean) => void): void {
    if (this.sdk.adReward) this.sdk.adReward(descTextId, done);
    else done(true);
  }

  getDeviceInfo(): DeviceInfo | undefined {
    return this.sdk.getDeviceInfo?.();
  }

  openUrl(url: string): void {
    if (host.flags.native) NativeBridge.instance.openUrl(url);
    else host.openLink(url);
  }

  /** A line that the phone app's own log gets too. */
  onNativeLog(text: string): void {
    output.log(text);
    NativeBridge.instance.onNativeLog(text);
  }

  /** Whether the client's code can be replaced between two starts. */
  getHotUpdate(): boolean {
    return host.flags.native;
  }

  restartGame(): void {
    if (host.flags.native) vemo.message.dispatchEvent(GameEvent.ExitGame);
    else host.restart();
  }

  exitGame(): void {
    this.sdk.exit?.();
    host.exit();
  }

  /** Players' consoles show errors only. */
  onCloseLog(): void {
    if (NetConfig.instance.login_type === loginType.TEST) return;
    output.log = output.warn = unseen;
  }

  /** A client that starts over must not hear the platform twice. */
  private servePlatform(): void {
    if (this.served) return;
    this.served = true;
    AudioManager.vibration = {
      short: (strength) => this.onVibrateShort(strength),
      long: () => this.onVibrateLong(),
    };
    VPoolManager.instance.collectGarbage = () => this.onTriggerGC();
    this.onMemoryWarning();
    this.onShowListener();
    this.onKeepScreenOn();
    this.onWxUpdateManager();
  }

  private initialised({ code, msg }: SdkAnswer): void {
    this.sdkInitSuccess = code === SDK_SUCCESS;
    vemo.message.dispatchEvent(GameEvent.GameSdkInitFinish);
    if (this.sdkInitSuccess) return;
    netSlots.openTips?.({
      titleText: say("提示"),
      contentText: say(msg),
      sureBtnText: say("重启游戏"),
      sureCallBack: () => this.restartGame(),
      backgroundClose: false,
    });
  }
}

netSlots.sdk = {
  onLogout: () => SdkManager.instance.onLogout(),
  restartGame: () => SdkManager.instance.restartGame(),
  getDeviceInfo: () => SdkManager.instance.getDeviceInfo(),
};
