import { DataCache } from "../../config/DataCache.ts";
import { output } from "../../engine/base/console.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import { type Login_PlayerInfo, NetConfig, OPEN } from "../../net/login/NetConfig.ts";
import { NetRegisterManager } from "../../net/services/NetRegisterManager.ts";
import { fetchPack, fetchTables } from "../loadAhead.ts";
import { openLoading } from "../loading/ProxyInitLoad.ts";
import { ProxyLogin } from "../windows/LoginWindow.ts";
import { ProxyNoticeUnavail } from "../windows/NoticeUnavailWindow.ts";
import { ProxySelectServer } from "../windows/SelectServerWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { needFeatures } from "./needFeatures.ts";
import { ProcedureStartGame } from "./ProcedureStartGame.ts";
import { SIGN_AFTER } from "./tellPlayer.ts";
import { verifyPlayer } from "./verifyPlayer.ts";

/** Loads the tables, sets the models up, and enters the role's game server. */
export class ProcedureLoginPlayer extends BaseProcedure<Login_PlayerInfo> {
  readonly p_name = "[流程8]-ProcedureLoginPlayer";

  private isClosed = false;

  protected async play(role: Login_PlayerInfo): Promise<void> {
    TipsManager.netInstableOpen(SIGN_AFTER);
    await this.wait(openLoading());
    TipsManager.netInstableClose();
    // Only now, or the title would vanish for a moment.
    ProxyLogin.Close(true);
    ProxySelectServer.Close();
    vemo.message.dispatchEvent(GameEvent.LoadingShowAgeTips);
    vemo.log.logBusiness("完成-加载Loading");
    vemo.log.logBusiness("开始-加载配置表");
    await this.wait(Promise.all([needFeatures(), fetchTables(), fetchPack("screen")]));
    GameManager.instance.setup();
    NetRegisterManager.instance.registerCmd();
    const complete = await this.wait(DataCache.loadNecessary());
    vemo.log.logBusiness("完成-加载配置表");
    if (!complete || !DataCache.tables.TbGlobalParam.get(0)) return this.fail(say("登录角色失败"));
    ModelManager.instance.Setup();
    this.connect(role);
  }

  private connect(role: Login_PlayerInfo): void {
    const config = NetConfig.instance;
    const server = config.getServerById(role.serverId);
    if (!server) {
      vemo.log.logNet2(role, "Websocket登录角色2[错误]");
      this.fail(say("登录角色失败"));
      return;
    }
    config.login_CurrentLoginPlayerInfo = role;
    this.isClosed = server.status !== OPEN;
    this.listen(role);
    vemo.log.logNet2(server.serverHost, "Websocket发起连接游戏服务器");
    // The dialog that a failed login has left offers to connect, and an open connection would refuse this one.
    GameNetManager.instance.disconnect();
    if (!GameNetManager.instance.connect2(server.serverHost)) this.fail(say("登录角色失败"));
    else config.setTargetNoticeUnvailByServerId(server.id);
  }

  private listen(role: Login_PlayerInfo): void {
    // Also after a reconnect: the connection then is as new as the first one.
    this.on(NetEvent.GameServerConnected, () => this.verify(role));
    this.on(NetEvent.GameServerReconnecting, () => {
      vemo.log.logNet("登录角色时Websocket发生重连");
      this.stopForMaintenance();
    });
    this.on(NetEvent.GameServerError, (_event, reason) => {
      vemo.log.logNet2(reason, "登录角色时Websocket发生错误");
      this.stopForMaintenance();
    });
    this.on(NetEvent.GameServerClosed, () => {
      vemo.log.logNet("登录角色时Websocket关闭");
      this.fail();
    });
  }

  /** A server that isn't open is often off. The notice says so, and no further try would change that. */
  private stopForMaintenance(): boolean {
    if (!this.isClosed) return false;
    this.clear();
    GameNetManager.instance.disconnect();
    TipsManager.netInstableClose();
    ProxyNoticeUnavail.Open(null, null, LayerType.System);
    return true;
  }

  private verify(role: Login_PlayerInfo): void {
    output.log("准备连接角色登录游戏服务");
    verifyPlayer(role, {
      isReconnect: false,
      onOk: this.ifCurrent((user) => {
        vemo.log.logNet2(user, "角色登录游戏服务器成功");
        output.log("登录成功-开始游戏");
        this.change(new ProcedureStartGame(), user);
      }),
      onErr: this.ifCurrent((text) => void (this.stopForMaintenance() || this.giveUp(text))),
    });
  }
}
