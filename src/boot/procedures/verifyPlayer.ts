import { DataCache } from "../../config/DataCache.ts";
import { output } from "../../engine/base/console.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { NetNode } from "../../net/connection/NetNode.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { LoginService } from "../../net/login/LoginService.ts";
import type { Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import type { UserInfo } from "../../net/messages/login.ts";

interface Verification {
  readonly isReconnect: boolean;
  readonly onOk: (user: UserInfo) => void;
  readonly onErr: (text: string) => void;
}

/** Tells a fresh connection who plays on it. From the answer on, requests may go out. */
export function verifyPlayer(role: Login_PlayerInfo | undefined, { isReconnect, onOk, onErr }: Verification): void {
  const reply = NetConfig.instance.login_HttpBackData;
  if (!role || !reply?.accountInfo) {
    onErr("Websocket建立连接后发生错误");
    return;
  }
  const sent = ServerService.reqUnique(
    LoginService.loginVerify(reply.token, reply.accountInfo.id, role.id, role.serverId, role.playerName, isReconnect),
    (user) => {
      NetNode.IS_LOGIN = true;
      onOk(user);
    },
    (code) => {
      const text = refusalText(code);
      output.error(text);
      onErr(text);
    },
    false,
    true,
  );
  // The next connection asks again; this one would stay without a player.
  if (!sent) GameNetManager.instance.disconnect(false);
}

function refusalText(code: number): string {
  const row = DataCache.tables.TbErrorCode?.get(code);
  return row ? `正常登录失败:${row.cn}` : `正常登录失败错误码:${code}`;
}
