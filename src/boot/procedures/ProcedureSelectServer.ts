import { output } from "../../engine/base/console.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { type Login_PlayerInfo, loginType, NetConfig } from "../../net/login/NetConfig.ts";
import { loadAhead } from "../loadAhead.ts";
import { ProxyInitLoad } from "../loading/ProxyInitLoad.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { ProxyLogin } from "../windows/LoginWindow.ts";
import { newVersionText } from "../windows/UnavailPrompt.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { LoginRun } from "./LoginRun.ts";
import { ProcedureCreatePlayer } from "./ProcedureCreatePlayer.ts";
import { ProcedureLoginPlayer } from "./ProcedureLoginPlayer.ts";
import { ProcedureServerMaintenance } from "./ProcedureServerMaintenance.ts";
import { tellPlayer } from "./tellPlayer.ts";

/** Finds the server and the role to play: the player chooses, or the one that was played last goes on. */
export class ProcedureSelectServer extends BaseProcedure {
  readonly p_name = "[流程6]-ProcedureSelectServer";

  protected async play(): Promise<void> {
    const config = NetConfig.instance;
    const wanted = config.changeServerId ?? 0;
    if (wanted > 0) {
      config.changeServerId = 0;
      this.choose(wanted);
    } else if (config.login_type === loginType.PLV) await this.goOnPlaying();
    else await this.ask();
  }

  private async ask(): Promise<void> {
    const screen = await this.open(ProxyLogin);
    screen.onShowSelectServer();
    ProxyInitLoad.Close();
    void loadAhead(() => this.vaild);
    screen.selectServerCallBack = this.ifCurrent((serverId) => {
      LoginRun.current.isWanted = true;
      this.choose(serverId);
    });
  }

  private choose(serverId: number): void {
    const role = NetConfig.instance.getTargetPlayerInfoByServerId(serverId);
    if (role) this.enterGame(role);
    else this.createRoleOn(serverId);
  }

  private async goOnPlaying(): Promise<void> {
    const config = NetConfig.instance;
    const roleId = config.login_HttpBackData?.accountInfo?.playerId ?? 0;
    if (roleId === 0) {
      this.createRole();
      return;
    }
    const role = config.getTargetPlayerInfo(roleId);
    const serverId = role ? -1 : config.getGoodServerId();
    if (role) this.enterGame(role);
    // A new hero would stand before the old one, as if that were lost.
    else if (config.isLastServerTooNew && !config.getTargetPlayerInfoByServerId(serverId))
      this.change(new ProcedureServerMaintenance(), newVersionText());
    else if (serverId >= 0) this.choose(serverId);
    else {
      vemo.log.logNet(`Http登录[最近登录的角色Id错误][${roleId}]`);
      await this.wait(tellPlayer(say("服务器维护中，请稍后重试")));
      SdkManager.instance.exitGame();
    }
  }

  private createRole(): void {
    const serverId = NetConfig.instance.getGoodServerId();
    if (serverId >= 0) {
      output.log("前往创角");
      this.createRoleOn(serverId);
    } else {
      vemo.log.logNet("Http登录[没有可用的服务器]");
      this.fail(say("没有可用服务器"));
    }
  }

  private enterGame(role: Login_PlayerInfo): void {
    ModelManager.instance.LoginModel.newbie = false;
    this.change(new ProcedureLoginPlayer(), role);
  }

  private createRoleOn(serverId: number): void {
    ModelManager.instance.LoginModel.newbie = true;
    this.change(new ProcedureCreatePlayer(), serverId);
  }
}
