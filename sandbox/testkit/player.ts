/*
 * Puts the client and a game server into one process and takes an account through the login
 * without screens. The server is built on the stage's own clock, so letting frames pass moves both
 * sides. Logging in is a chain of callbacks, from account to role to connection to verified user,
 * and it passes no time itself. The last function lets the frames go by and then looks up the
 * server's own record of the user.
 */
import { vemo } from "../../src/framework/vemo.ts";
import { GameNetManager } from "../../src/net/connection/GameNetManager.ts";
import { NetEvent } from "../../src/net/connection/NetEvent.ts";
import { NetNode } from "../../src/net/connection/NetNode.ts";
import { ServerService } from "../../src/net/connection/ServerService.ts";
import { LoginService } from "../../src/net/login/LoginService.ts";
import { loginSettings, loginType } from "../../src/net/login/loginSettings.ts";
import { type Login_PlayerInfo, NetConfig } from "../../src/net/login/NetConfig.ts";
import type { UserInfo } from "../../src/net/messages/login.ts";
import { NetRegisterManager } from "../../src/net/services/NetRegisterManager.ts";
import { useHost } from "../../src/platform/Host.ts";
import { GameServer } from "../server/game/GameServer.ts";
import type { Player } from "../server/game/Player.ts";
import { SandboxHost } from "../server/game/SandboxHost.ts";
import type { KeptTown } from "../server/town/Town.ts";
import { START } from "../server/town/time.ts";
import "./features.ts";
import { pass, type Stage, startFramework } from "./framework.ts";

export interface PlayedStage extends Stage {
  readonly host: SandboxHost;
  readonly server: GameServer;
}

/** The framework with a server in the same process, and nobody logged in. */
export function startServer(kept?: KeptTown): PlayedStage {
  const stage = startFramework(START);
  const server = new GameServer(stage.clock, { kept });
  const host = new SandboxHost(server);
  useHost(host);
  resetNetwork();
  // The order matters: `host` comes after the spread and so replaces the recording host that the
  // framework's stage brought along.
  return { ...stage, host, server };
}

export function resetNetwork(): void {
  loginSettings.type = loginType.TEST;
  GameNetManager.reset();
  NetRegisterManager.instance.registerCmd();
}

/** The way from an account to a verified player, without its screens. Failures come as they were told. */
export function logIn(account: string, done: (user: UserInfo) => void, failed: (reason: unknown) => void): void {
  const config = NetConfig.instance;
  const verify = (role: Login_PlayerInfo): void => {
    // Read here and not at the top, because `LoginAccount` must have succeeded before these can be
    // there.
    const { token, accountInfo } = config.login_HttpBackData!;
    const record = LoginService.loginVerify(token, accountInfo!.id, role.id, role.serverId, role.playerName, false);
    const onOk = (user: UserInfo): void => {
      NetNode.IS_LOGIN = true;
      done(user);
    };
    // A falsy answer is turned into a failure, so that the caller hears of it through the same
    // callback.
    if (!ServerService.reqUnique(record, onOk, failed, false, true)) failed("refused");
  };
  const create = (): void => {
    const address = config.getCreatePlayerHttp(config.getGoodServerId());
    vemo.http.get<Login_PlayerInfo>(
      address ?? "",
      (role) => {
        // Listens before connecting, so that even a connection announced at once is heard.
        vemo.message.once(NetEvent.GameServerConnected, () => verify(role));
        GameNetManager.instance.connect2(config.getServerById(role.serverId)!.serverHost);
      },
      failed,
    );
  };
  config.LoginAccount(account, "", create, failed);
}

/** The server's side of a player who has just logged in. */
export function enter(stage: PlayedStage, account = "tester"): Player {
  let player: Player | undefined;
  // Stays as it is when neither callback runs in time, and also when the server has no player
  // under the user's id.
  let reason: unknown = "nobody answered";
  logIn(
    account,
    (user) => (player = stage.server.players.get(Number(user.id))),
    (failure) => (reason = failure),
  );
  // 0.3 s makes 15 frames of 20 ms; the whole login has to fit into them.
  pass(stage, 0.3);
  if (!player) throw new Error(`The login failed: ${JSON.stringify(reason)}`);
  return player;
}
