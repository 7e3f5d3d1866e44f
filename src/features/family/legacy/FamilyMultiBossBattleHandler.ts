/*
 * Runs the multi boss's fight on the older battle screen. Play asks for the battle data of the
 * other registered players, then asks to begin the fight, and only the second answer starts the
 * battle. A result and a skip both end in skip, which reports the own damage and then fetches the
 * raid's info anew.
 */
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { VideoResult } from "../../../battle/manager/battleKinds.ts";
import { DateHelper, globalParam, models } from "../../../game/kit.ts";
import type { BattlePlayerResult } from "../../../net/messages/battle.ts";
import { BossBattleHandler } from "../../copy/legacy/BossBattleHandler.ts";
import { CaptionedTimeBar } from "./CaptionedTimeBar.ts";

const Text = { timeLeft: 900005657 };

/** The multi boss under a director, with the registered members beside the player. */
export class FamilyMultiBossBattleHandler extends BossBattleHandler {
  private readonly model = models.FamilyMultiBossModel;
  private readonly timeBar = new CaptionedTimeBar(this.view, Text.timeLeft);

  /** An answer that finds the screen closed starts nothing. */
  override play(): void {
    const { LoginModel: login } = models;
    const registered = this.model.familyBossData.infoResult?.registerPlayer ?? [];
    // The player is taken out before the cut, so he uses up no place: five registered with him
    // among them and a limit of 4 still give four others.
    const others = registered.filter((id) => id !== login.id).slice(0, globalParam().familyMultiBossBattlePlayerCount);
    login.C2SBattlePlayerResults(others, ({ battlePlayerResults = [] }) => {
      if (!this.isDisposed) this.model.C2SFamilyMultiBossBattle(() => this.fightBeside(battlePlayerResults));
    });
  }

  override onBattleTimeLimitUpdate([left, total]: readonly [left: number, total: number]): void {
    this.timeBar.show(left, total);
  }

  override onFamilyBattleResultEvent({ result }: { readonly id: number; readonly result?: VideoResult }): void {
    // Only this result sets the flag; a skip by the button leaves it as it was.
    if (result === VideoResult.Bteam) this.model.familyBossData.familyBattleFail = true;
    this.skip();
  }

  /** Whoever leaves early keeps the damage that he has done. */
  override skip(): void {
    super.skip();
    this.model.C2SFamilyMultiBossBattleFinish(this.boss.ownDamage, () => this.model.C2SFamilyMultiBossInfo());
  }

  override Dispose(): void {
    super.Dispose();
    this.timeBar.dispose();
  }

  private fightBeside(members: readonly BattlePlayerResult[]): void {
    // The screen may also close between the two answers, so the check in play isn't enough.
    if (this.isDisposed) return;
    const [begin, end] = this.model.familyBossData.GetBossTime();
    // Milliseconds become seconds: a fight of 600 s with 240 s gone gives [0, 360, 600].
    const round = [0, (end - DateHelper.getTime()) / 1000, (end - begin) / 1000] as const;
    BattleManager.instance.PlayFamilyMultiBoss(this.UIData.id, round, members);
  }
}
