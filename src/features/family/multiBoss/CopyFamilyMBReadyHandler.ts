import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { FamilyMultiBossState } from "../../../battle/world/mapKinds.ts";
import { CopyTagEnum } from "../../../config/openEnums.ts";
import { DateHelper, models } from "../../../game/kit.ts";
import { BaseCopyHandler } from "../../copy/screen/BaseCopyHandler.ts";
import { FamilyMultiBossStatus } from "./FamilyMultiBossData.ts";
import { Lobby, leaveLobby } from "./Lobby.ts";

/** The multi boss's lobby, in which the members walk about until the gathering is over. */
export class CopyFamilyMBReadyHandler extends BaseCopyHandler {
  private lobby: Lobby | undefined;

  /** Less than a second isn't worth a countdown, and after the gathering the map would count to the fight's end. */
  override play(): void {
    const data = models.FamilyMultiBossModel.familyBossData;
    const [, end] = data.GetBossTime();
    const isGathering = data.GetBossTimeStatus() === FamilyMultiBossStatus.WAIT_BATTLE;
    if (isGathering && end - DateHelper.getTime() >= 1000) this.startFight();
    else this.toBattle();
  }

  override UpdateView(): void {
    this.showSkills(false);
    this.lobby = new Lobby(this.ctrl, this.view.playerParent);
  }

  override update(): void {
    this.lobby?.update();
  }

  override onWaveIndexStart(): void {}

  override onBattleTimeOut(): void {
    super.onBattleTimeOut();
    this.toBattle();
  }

  override GiveUp(): void {
    leaveLobby();
  }

  override Dispose(): void {
    super.Dispose();
    this.lobby?.dispose();
    this.showSkills(true);
  }

  private showSkills(shown: boolean): void {
    this.view.skillContent.active = this.view.skillContent2.active = shown;
  }

  /** The map stays; only its phase changes. */
  private toBattle(): void {
    this.closeScreen();
    BBattleMgr.instance.CopyEnterHelper?.ToFamilyMB(FamilyMultiBossState.Battle, CopyTagEnum.FAMILY_MUlTI_BOSS_BATTLE);
  }
}
