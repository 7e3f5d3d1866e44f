import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { DateHelper, models } from "../../../game/kit.ts";
import { BossFightHandler } from "../../copy/boss/BossFightHandler.ts";
import { isBetweenRounds } from "./FamilyMultiBossData.ts";

/** The multi boss's fight. It reports once, whichever comes first: its result, the activity's end, or giving up. */
export class CopyFamilyMBBattleHandler extends BossFightHandler {
  private readonly model = models.FamilyMultiBossModel;
  private isReported = false;

  override update(): void {
    if (this.isRoundOver) this.onFamilyBattleResultEvent();
  }

  override onFamilyBattleResultEvent(): void {
    this.report();
    BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
    this.closeScreen();
  }

  override GiveUp(): void {
    this.report();
  }

  /** By the clock too: with the line away, the server's word would come too late for the report to count. */
  private get isRoundOver(): boolean {
    const { familyBossData: data } = this.model;
    const hasRunOut = data.activity?.status === "OPEN" && DateHelper.getTime() >= data.GetBossTime()[1];
    return hasRunOut || isBetweenRounds(data.GetBossTimeStatus());
  }

  private report(): void {
    if (this.isReported) return;
    this.isReported = true;
    this.model.C2SFamilyMultiBossBattleFinish(this.boss.ownDamage, () => this.model.C2SFamilyMultiBossInfo());
  }
}
