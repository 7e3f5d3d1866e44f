/*
 * Sends one request for a new role and chooses the way on from its result. A role is added to the
 * stored login reply, reported to the host and handed to the player login. An empty answer or a
 * refusal goes through `giveUp`, which may wait for the player, while other failures go through
 * `fail` and start over by themselves.
 */
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { isRefusal } from "../../net/http/HttpRequest.ts";
import { maskAddress } from "../../net/http/maskAddress.ts";
import { type Login_PlayerInfo, NetConfig } from "../../net/login/NetConfig.ts";
import { openLoading } from "../loading/ProxyInitLoad.ts";
import { ReportKind } from "../sdk/SdkHost.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { needFeatures } from "./needFeatures.ts";
import { ProcedureLoginPlayer } from "./ProcedureLoginPlayer.ts";
import { SIGN_AFTER } from "./tellPlayer.ts";

/** Has the login service make a role on a server where the account has none. */
export class ProcedureCreatePlayer extends BaseProcedure<number> {
  readonly p_name = "[流程7]-ProcedureCreatePlayer";

  protected play(serverId: number): void {
    // Id 0 stands for no server here, so it fails before any request is made.
    if (serverId === 0) {
      this.fail(say("创建角色失败,服务器不存在"));
      return;
    }
    vemo.log.logNet(`创建角色在服务器id:${serverId}`);
    const address = NetConfig.instance.getCreatePlayerHttp(serverId) ?? "";
    // The log lines below use this masked form instead of the address itself.
    const shown = maskAddress(address);
    // A request that an earlier login run has left would keep this one from going out.
    vemo.http.abort(address);
    TipsManager.netInstableOpen(SIGN_AFTER);
    vemo.http.get<Login_PlayerInfo | null>(
      address,
      this.ifCurrent((role) => {
        TipsManager.netInstableClose();
        vemo.log.logNet2(role, `Http创建角色[返回][${shown}]`);
        // The promise has to be returned: `ifCurrent` attaches its `catch` to it, and so a failure
        // in `created` also reaches the error road.
        if (role) return this.created(role, shown);
        vemo.log.logNet(`Http创建角色[错误2][${shown}]`);
        this.refused(serverId);
      }),
      this.ifCurrent((reason) => {
        TipsManager.netInstableClose();
        vemo.log.logNet(`Http创建角色[错误][${shown}]`);
        if (isRefusal(reason)) this.refused(serverId);
        else this.fail(say("创建角色失败"));
      }),
    );
  }

  private refused(serverId: number): void {
    // A server that isn't in the list gives undefined, which differs from 1, and so is also
    // reported as full.
    const isFull = NetConfig.instance.getServerById(serverId)?.isRegister !== 1;
    this.giveUp(isFull ? say("服务器已满，请稍后再来") : say("创建角色失败"));
  }

  private async created(role: Login_PlayerInfo, shown: string): Promise<void> {
    // The account login must have stored its reply by now. The role goes into that same object, so
    // those who read the reply later find it there.
    const reply = NetConfig.instance.login_HttpBackData!;
    reply.playerInfoList ??= [];
    // Compared by id, so that a role already known isn't listed twice; the login goes on with it
    // all the same.
    if (reply.playerInfoList.some(({ id }) => id === role.id))
      vemo.log.logNet2(reply.playerInfoList, `Http创建角色[角色重复？][${shown}]`);
    else reply.playerInfoList.push(role);
    // Not awaited: the loading window may open while the features are being fetched.
    void openLoading();
    // The host wants to hear what their models know of the role.
    await this.wait(needFeatures());
    SdkManager.instance.onReportRole(ReportKind.create, role);
    this.change(new ProcedureLoginPlayer(), role);
  }
}
