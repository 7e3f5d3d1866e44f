import { clock } from "../engine/base/clock.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { ModelManager } from "../framework/models/ModelManager.ts";
import { vemo } from "../framework/vemo.ts";
import { GameNetManager } from "../net/connection/GameNetManager.ts";
import { NetEvent } from "../net/connection/NetEvent.ts";
import { NetConfig } from "../net/login/NetConfig.ts";
import { host } from "../platform/Host.ts";
import { endGame } from "./endGame.ts";
import { openLoading } from "./loading/ProxyInitLoad.ts";
import { LoginRun } from "./procedures/LoginRun.ts";
import { ProcedureLaunch } from "./procedures/ProcedureLaunch.ts";
import { ProcedureLoading } from "./procedures/ProcedureLoading.ts";
import { ProcedureLoginPlayer } from "./procedures/ProcedureLoginPlayer.ts";
import { ProcedureLoginReady } from "./procedures/ProcedureLoginReady.ts";
import { ProcedureManager } from "./procedures/ProcedureManager.ts";
import { ProcedureReconnect } from "./procedures/ProcedureReconnect.ts";

const LOGOUT_PAUSE = 2000;

/** Moves the procedures when the connection is back, after a logout and at the end, as long as the client runs. */
export class GameStateManager {
  private static singleton?: GameStateManager;

  static get instance(): GameStateManager {
    GameStateManager.singleton ??= new GameStateManager();
    return GameStateManager.singleton;
  }

  Setup(): void {
    vemo.message.on(NetEvent.GameServerReconnected, this.onReconnected, this);
    vemo.message.on(NetEvent.DisconnectAndReConnet, this.onReconnectWanted, this);
    vemo.message.on(NetEvent.ShutOut, this.onShutOut, this);
    vemo.message.on(GameEvent.LogoutSuccess, this.onLogout, this);
    vemo.message.on(GameEvent.ExitGame, this.onExit, this);
  }

  Dispose(): void {
    vemo.message.off(NetEvent.GameServerReconnected, this.onReconnected, this);
    vemo.message.off(NetEvent.DisconnectAndReConnet, this.onReconnectWanted, this);
    vemo.message.off(NetEvent.ShutOut, this.onShutOut, this);
    vemo.message.off(GameEvent.LogoutSuccess, this.onLogout, this);
    vemo.message.off(GameEvent.ExitGame, this.onExit, this);
  }

  private onReconnected(): void {
    // The first verification hasn't succeeded yet. Its procedure sends it again, and the game start follows.
    if (ProcedureManager.instance.last_IProcedure instanceof ProcedureLoginPlayer) return;
    // A dialog that a failed login has left still offers to connect, but nobody is in the game any more.
    if (ModelManager.instance.LoginModel.id === 0n) GameNetManager.instance.disconnect();
    else if (LoginRun.current.isComplete) ProcedureManager.instance.change(new ProcedureReconnect());
    else void this.startOver(enterAgain);
  }

  private onReconnectWanted(): void {
    vemo.log.logNet("ProcedureCheckGame 收到通知调用断开并重连");
    GameNetManager.instance.disconnect(false);
  }

  /** No login goes on behind the dialog that tells why. */
  private onShutOut(): void {
    ProcedureManager.instance.change(null);
  }

  private onLogout(): void {
    // Nobody is in the game, so the host changes the account. The next one hasn't chosen the server that this one was on its way to.
    if (ModelManager.instance.LoginModel.id === 0n) NetConfig.instance.changeServerId = 0;
    // A host may switch the account before the client has loaded what a login needs.
    void this.startOver(() =>
      ProcedureManager.instance.change(ProcedureLoading.done ? new ProcedureLoginReady() : new ProcedureLaunch()),
    );
  }

  private async startOver(goOn: () => void): Promise<void> {
    LoginRun.begin();
    const run = LoginRun.current;
    ProcedureManager.instance.change(null);
    endGame();
    await openLoading();
    clock.after(LOGOUT_PAUSE, () => {
      if (!run.over) goOn();
    });
  }

  private onExit(): void {
    LoginRun.begin();
    ProcedureManager.instance.change(null);
    endGame();
    host.restart();
  }
}

/** Part of what the game start asked for was lost with the connection, and nobody would ask for it again. */
function enterAgain(): void {
  ProcedureManager.instance.change(new ProcedureLoginPlayer(), NetConfig.instance.login_CurrentLoginPlayerInfo!);
}
