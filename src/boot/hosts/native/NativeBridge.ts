import { output } from "../../../engine/base/console.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { Login_Account, PayData, ReportData } from "../../../net/login/loginRecords.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import { host } from "../../../platform/Host.ts";
import type { SdkAnswer } from "../../sdk/SdkHost.ts";

type SwitchedAccount = Pick<Login_Account, "accountId" | "token" | "channelId">;

/**
 * The conversation with the phone app, which logs the player in and takes the money. Outside the app all requests are
 * dropped. An answer goes to the last who asked.
 */
export class NativeBridge {
  private static singleton?: NativeBridge;

  private registered = false;
  private privacyCallback?: () => void;
  private initCallback?: (answer: SdkAnswer) => void;
  private loginCallback?: (account: Login_Account) => void;

  static get instance(): NativeBridge {
    NativeBridge.singleton ??= new NativeBridge();
    return NativeBridge.singleton;
  }

  /** For a test that starts the client again. */
  static reset(): void {
    NativeBridge.singleton = undefined;
  }

  /** The client may be launched several times in one run, and must still hear everything once. */
  onNativeRegisterAllScriptEvent(): void {
    const { native } = host;
    if (!native || this.registered) return;
    this.registered = true;
    native.listen("privacySuccess", () => {
      const done = this.privacyCallback;
      this.privacyCallback = undefined;
      done?.();
    });
    native.listen("initSuccess", (text) => {
      const done = this.initCallback;
      this.initCallback = undefined;
      done?.(read<SdkAnswer>(text));
    });
    native.listen("loginSuccess", (text) => {
      const done = this.loginCallback;
      this.loginCallback = undefined;
      done?.(read<Login_Account>(text));
    });
    native.listen("logout", () => output.log("native - logout"));
    native.listen("logoutSuccess", () => this.logoutSuccess());
    native.listen("switchAccountSuccess", (text) => this.switchAccount(read<SwitchedAccount>(text)));
    native.listen("getChannelTypeSuccess", () => vemo.message.dispatchEvent(GameEvent.ChannelTypeUpdate));
  }

  privacy(done: () => void): void {
    this.privacyCallback = done;
    host.native?.send("privacy");
  }

  init(done: (answer: SdkAnswer) => void): void {
    this.initCallback = done;
    host.native?.send("init");
  }

  login(done: (account: Login_Account) => void): void {
    if (!host.native) return;
    this.loginCallback = done;
    host.native.send("login", JSON.stringify({ name: "" }));
  }

  logout(): void {
    host.native?.send("logout");
  }

  onReportRole(report: ReportData): void {
    host.native?.send("reportRole", JSON.stringify(report));
  }

  pay(payment: PayData): void {
    host.native?.send("pay", JSON.stringify(payment));
  }

  openUrl(url: string): void {
    host.native?.send("openUrl", url);
  }

  onNativeLog(text: string): void {
    host.native?.send("nativeLog", text);
  }

  getChannelType(): void {
    host.native?.send("getChannelType");
  }

  /** The next login asks the app again. */
  logoutSuccess(): void {
    NetConfig.instance.bChangeAccount = false;
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  }

  /** The player has picked another account in the app's own window; the next login takes it as it is. */
  private switchAccount({ accountId, token, channelId }: SwitchedAccount): void {
    Object.assign(NetConfig.instance, { bChangeAccount: true, accountId, token, login_channel: channelId });
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  }
}

const read = <T>(text = "{}"): T => JSON.parse(text) as T;
