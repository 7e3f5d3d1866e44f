/*
 * Remains the current procedure while the game is played, as it never moves on by itself. It waits
 * for the first battle to release zipped table data, and its update watches for the end of the
 * login.
 */
import { DataCache } from "../../config/DataCache.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { NetNode } from "../../net/connection/NetNode.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { LoginRun } from "./LoginRun.ts";

/** The running game. */
export class ProcedureCheckGame extends BaseProcedure {
  readonly p_name = "[流程N]-ProcedureCheckGame";
  protected override readonly dash = " ";

  protected play(): void {
    // By then the battle has read its tables.
    this.on(BattleEvent.HU_BattleStarted, () => {
      // Once is enough: later battles no longer trigger the release.
      this.off(BattleEvent.HU_BattleStarted);
      DataCache.TryReleaseZip();
    });
  }

  override update(): void {
    // Having no connection object also counts as awaiting nothing, so `IS_LOGIN` has to hold as
    // well.
    if (NetNode.IS_LOGIN && !GameNetManager.instance.gameNet?.awaitsAnswers) LoginRun.current.isComplete = true;
  }
}
