import { DataCache } from "../../config/DataCache.ts";
import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { NetNode, NetNodeState } from "../../net/connection/NetNode.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { LoginService } from "../../net/login/LoginService.ts";
import type { Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import type { UserInfo } from "../../net/messages/login.ts";

/** Milliseconds for the answer. */
const PATIENCE = 15_000;
let patience: ClockTimer | undefined;
/** On so many connections in a row the server may stay silent. */
const MOST_SILENCES = 3;
let silences = 0;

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
  patience?.cancel();
  patience = clock.after(PATIENCE, () => {
    // Without a connection, the next one is on its way.
    if (GameNetManager.instance.gameNet?.state !== NetNodeState.Working) return;
    if (++silences < MOST_SILENCES) return askOnNext();
    silences = 0;
    onErr(say("网络连接超时"));
  });
  const answered = (): void => {
    patience?.cancel();
    silences = 0;
  };
  const sent = ServerService.reqUnique(
    LoginService.loginVerify(reply.token, reply.accountInfo.id, role.id, role.serverId, role.playerName, isReconnect),
    (user) => {
      answered();
      NetNode.IS_LOGIN = true;
      onOk(user);
    },
    (code) => {
      answered();
      const known = DataCache.tables.TbErrorCode?.get(code);
      output.error(known ? `正常登录失败:${known.cn}` : `正常登录失败错误码:${code}`);
      onErr(
        known
          ? say("正常登录失败:%s", LocalizationManager.instance.getError(code))
          : say("正常登录失败错误码:%s", code),
      );
    },
    false,
    true,
  );
  if (!sent) askOnNext();
}

/** The next connection asks again; this one would stay without a player. */
const askOnNext = (): void => GameNetManager.instance.disconnect(false);
