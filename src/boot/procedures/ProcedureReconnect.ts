import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureCheckGame } from "./ProcedureCheckGame.ts";
import { verifyPlayer } from "./verifyPlayer.ts";

/** Verifies the player again on a connection that was lost and is back; the game has kept its state. */
export class ProcedureReconnect extends BaseProcedure {
  readonly p_name = "[流程]-ProcedureReconnect";

  protected play(): void {
    verifyPlayer(NetConfig.instance.login_CurrentLoginPlayerInfo, {
      isReconnect: true,
      onOk: this.ifCurrent((user) => {
        vemo.log.logNet2(user, "角色重登成功");
        TipsManager.netInstableClose();
        this.change(new ProcedureCheckGame());
      }),
      onErr: this.ifCurrent((text) => this.fail(text)),
    });
  }
}
