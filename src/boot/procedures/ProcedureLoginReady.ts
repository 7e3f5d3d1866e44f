import { output } from "../../engine/base/console.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import type { Login_Account } from "../../net/login/loginRecords.ts";
import { loginType, NetConfig } from "../../net/login/NetConfig.ts";
import { loadAhead, loadBearersOfBadNews } from "../loadAhead.ts";
import { ProxyInitLoad } from "../loading/ProxyInitLoad.ts";
import { SDK_SUCCESS } from "../sdk/SdkHost.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { ProxyHotUpdate } from "../updates/HotUpdateWindow.ts";
import { ProxyLogin } from "../windows/LoginWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { LoginRun } from "./LoginRun.ts";
import { ProcedureLoginAccount } from "./ProcedureLoginAccount.ts";
import { tellPlayer } from "./tellPlayer.ts";

const RETRY_PAUSE = 2000;

/** Finds out who plays, and asks until somebody does. */
export class ProcedureLoginReady extends BaseProcedure {
  readonly p_name = "[流程4]-ProcedureLoginReady";

  protected async play(): Promise<void> {
    const accountId = await this.account();
    if (accountId) {
      TipsManager.netInstableClose();
      this.change(new ProcedureLoginAccount(), accountId);
      return;
    }
    vemo.log.trace(`获取账号失败,${this.p_name}`);
    vemo.gui.toast(say("登录失败"));
    TipsManager.netInstableOpen(0);
    await this.pause(RETRY_PAUSE);
    this.change(new ProcedureLoginReady());
  }

  private async account(): Promise<string | undefined> {
    const config = NetConfig.instance;
    if ((config.changeServerId ?? 0) > 0) return config.accountId;
    if (config.bChangeAccount) {
      config.bChangeAccount = false;
      return config.accountId;
    }
    return config.login_type === loginType.TEST ? this.typedAccount() : this.sdkAccount();
  }

  private async typedAccount(): Promise<string> {
    ProxyLogin.Close();
    const screen = await this.open(ProxyLogin);
    ProxyInitLoad.Close();
    ProxyHotUpdate.Close();
    void loadAhead(() => this.vaild);
    const accountId = await this.wait(
      new Promise<string>((resolve) => {
        screen.LoginCallback = resolve;
      }),
    );
    LoginRun.current.isWanted = true;
    NetConfig.instance.accountId = accountId;
    return accountId;
  }

  private async sdkAccount(): Promise<string | undefined> {
    void loadBearersOfBadNews().catch(() => {});
    const answer = await this.wait(new Promise<Login_Account>((done) => SdkManager.instance.onLogin(done)));
    const { code, accountId, token, msg, channelId } = answer;
    output.log("sdk - 登录返回1：", { code, accountId, msg, channelId });
    if (code === SDK_SUCCESS) {
      Object.assign(NetConfig.instance, { accountId, token, login_channel: channelId });
      output.log("sdk - 登录成功:", accountId);
      return accountId;
    }
    output.log("sdk - 登录失败:", msg, code);
    // The host may give no reason, as when the player closes its own window.
    await this.wait(tellPlayer(`${say(msg || "登录失败")}${code || ""}`));
    return undefined;
  }
}
