import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { GameEvent, models, vemo } from "../../../game/kit.ts";
import { BossFightHandler } from "../../copy/boss/BossFightHandler.ts";

/** The multi boss's fight. It reports once, whichever comes first: its result, the activity's end, or giving up. */
export class CopyFamilyMBBattleHandler extends BossFightHandler {
  private readonly model = models.FamilyMultiBossModel;
  private isReported = false;

  override UpdateView(): void {
    super.UpdateView();
    vemo.message.on(GameEvent.FamilyMultiBossActivityOpenChanged, this.checkEnd, this);
    // It may have ended during the intro.
    this.checkEnd();
  }

  override onFamilyBattleResultEvent(): void {
    this.report();
    BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
    this.closeScreen();
  }

  override GiveUp(): void {
    this.report();
  }

  override Dispose(): void {
    super.Dispose();
    vemo.message.off(GameEvent.FamilyMultiBossActivityOpenChanged, this.checkEnd, this);
  }

  private checkEnd(): void {
    if (this.model.familyBossData.activity?.status === "END") this.onFamilyBattleResultEvent();
  }

  private report(): void {
    if (this.isReported) return;
    this.isReported = true;
    this.model.C2SFamilyMultiBossBattleFinish(this.boss.ownDamage, () => this.model.C2SFamilyMultiBossInfo());
  }
}
