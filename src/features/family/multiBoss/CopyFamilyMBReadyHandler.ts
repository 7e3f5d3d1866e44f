import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { FamilyMultiBossState } from "../../../battle/world/mapKinds.ts";
import { CopyTagEnum } from "../../../config/openEnums.ts";
import { DateHelper, GameEvent, models, vemo } from "../../../game/kit.ts";
import { BaseCopyHandler } from "../../copy/screen/BaseCopyHandler.ts";
import { familyParams } from "../FamilyData.ts";
import { MemberFigures } from "../walking/MemberFigures.ts";
import { Walker } from "../walking/Walker.ts";
import { FamilyMultiBossStatus } from "./FamilyMultiBossData.ts";
import {
  type CopyBattlePlayerItem,
  CopyBattlePlayerItemController,
  type CopyBattleRockerItem,
  CopyBattleRockerItemController,
} from "./lobbyWidgets.ts";

const MARGIN = { top: 220, bottom: 150 };

/** The multi boss's lobby, in which the members walk about until the gathering is over. */
export class CopyFamilyMBReadyHandler extends BaseCopyHandler {
  private readonly model = models.FamilyMultiBossModel;
  private walker: Walker | undefined;
  private members: MemberFigures | undefined;

  /** The map starts no countdown of less than a second, and after the gathering it would count to the fight's end. */
  override play(): void {
    const data = this.model.familyBossData;
    const [, end] = data.GetBossTime();
    const isGathering = data.GetBossTimeStatus() === FamilyMultiBossStatus.WAIT_BATTLE;
    if (isGathering && end - DateHelper.getTime() >= 1000) this.startFight();
    else this.toBattle();
  }

  override UpdateView(): void {
    const { ctrl, view } = this;
    const [Rocker, Ground] = [CopyBattleRockerItemController, CopyBattlePlayerItemController];
    this.showSkills(false);
    ctrl.AddCacheChildUI(Ground, Ground.ViewPath, view.playerParent, (ground) =>
      ctrl.AddCacheChildUI(Rocker, Rocker.ViewPath, view.playerParent, (rocker) => {
        // Places in the lobby count from the screen's middle.
        for (const { node } of [ground, rocker]) node.worldPosition = ctrl.node.worldPosition;
        this.populate(ground.view, rocker.view);
      }),
    );
  }

  override update(): void {
    this.walker?.update();
  }

  override onWaveIndexStart(): void {}

  override onBattleTimeOut(): void {
    super.onBattleTimeOut();
    this.toBattle();
  }

  override GiveUp(): void {
    this.model.C2SFamilyMultiBossLeave();
    vemo.message.dispatchEvent(GameEvent.FamilyMultiBossInfoUpdate);
  }

  override Dispose(): void {
    super.Dispose();
    vemo.message.off(GameEvent.FamilyMultiBossMemberUpdate, this.showMembers, this);
    vemo.message.off(GameEvent.FamilyMultiBossPositionUpdate, this.moveMember, this);
    this.walker?.dispose();
    this.members?.dispose();
    this.walker = this.members = undefined;
    this.ctrl.DisposeCacheChildUIUnder(this.view.playerParent);
    this.showSkills(true);
  }

  private populate(
    { membersNode, playerNode, jiantouNode }: CopyBattlePlayerItem,
    { rockerNode }: CopyBattleRockerItem,
  ): void {
    const { width, height } = this.ctrl.node.transform!;
    const placeOf = (id: bigint) => this.model.familyBossData.familyViewDic.get(id);
    const { id } = models.LoginModel;
    const { x = 0, y = 0 } = placeOf(id) ?? models.FamilyModel.familyData.myFamilyMemberDic.get(id) ?? {};
    const ground = {
      left: -width / 2,
      right: width / 2,
      bottom: -height / 2 + MARGIN.bottom,
      top: height / 2 - MARGIN.top,
    };
    // From beyond a margin no step would be allowed.
    playerNode.setPosition(x, Math.min(Math.max(y, ground.bottom + 1), ground.top - 1));
    const report = (toX: number, toY: number): void => this.model.C2SFamilyMultiBossMove(toX, toY);
    this.walker = new Walker({ hero: playerNode, marker: jiantouNode, rocker: rockerNode, ground, report });
    this.members = new MemberFigures(membersNode, { limit: familyParams().familyMultiBossBattlePlayerCount, placeOf });
    vemo.message.on(GameEvent.FamilyMultiBossMemberUpdate, this.showMembers, this);
    vemo.message.on(GameEvent.FamilyMultiBossPositionUpdate, this.moveMember, this);
    this.showMembers();
  }

  private showMembers(): void {
    this.members?.rebuild([...this.model.familyBossData.familyViewDic.keys()]);
  }

  private moveMember(_event: string, playerId: bigint): void {
    this.members?.move(playerId);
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
