import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import { endGame } from "../endGame.ts";
import { openLoading, ProxyInitLoad } from "../loading/ProxyInitLoad.ts";
import { ProxyLogin } from "../windows/LoginWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { LoginRun } from "./LoginRun.ts";
import { ProcedureLaunch } from "./ProcedureLaunch.ts";
import { tellPlayer } from "./tellPlayer.ts";

const RESTART_PAUSE = 3000;

/** Every failure on the way into the game leads here, and from here back to the beginning. */
export class ProcedureError extends BaseProcedure {
  readonly p_name = "[流程Error]-ProcedureError";

  /** With news, the player reads them and begins anew himself. */
  constructor(private readonly news?: string) {
    super();
  }

  override enter(): void {
    LoginRun.begin();
    super.enter();
  }

  protected async play(): Promise<void> {
    // The dialogs of the system layer tell the player why.
    endGame(LayerType.System);
    void openLoading();
    await (this.news ? this.wait(tellPlayer(this.news)) : this.rest());
    ProxyInitLoad.Close();
    ProxyLogin.Close();
    TipsManager.netInstableClose();
    this.change(new ProcedureLaunch());
  }

  private rest(): Promise<void> {
    TipsManager.netInstableOpen(0);
    // Its window may not have come yet.
    if (!vemo.gui.has("Netinstable")) host.showTrouble(true);
    vemo.log.trace("已进入错误流程,3秒后将重启流程");
    return this.pause(RESTART_PAUSE);
  }
}

BaseProcedure.errorRoad = (news) => new ProcedureError(news);
