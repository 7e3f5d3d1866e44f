import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";
import { ProxyBattleVs } from "../../../battle/view/panels/BattleVsWindow.ts";
import { BaseMap } from "../../../battle/world/BaseMap.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { BSoliderMgr } from "../../../battle/world/BSoliderMgr.ts";
import { faceToFace } from "../../../battle/world/faceToFace.ts";
import type { DuelMap } from "../../../battle/world/mapClasses.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { GameEvent, globalParam, models, say, TipsManager, vemo } from "../../../game/kit.ts";
import { openChallengeEnd } from "../results/ChallengeResultWindow.ts";
import { PVPData } from "./PVPData.ts";
import { ProxyPvp } from "./PvpWindow.ts";
import { closeVersus, openVersus } from "./versus.ts";

const { A, B } = SoliderTeamType;
const FINISH = { name: "pvpCdToFinish", seconds: 1.5 };
const VIDEO_WAIT = { name: "pvpWaitForVideo", seconds: 10 };

/**
 * Shows a fight between players, which the server has fought already. The versus panel, the HUD, the video and the units
 * become ready in any order. However the show ends, the outcome is the video's, and without a video that of the challenge.
 */
export class PVPMap extends BaseMap implements DuelMap {
  PVPData = new PVPData();
  /** With none of these, it is a fight of the arena. */
  isLadderArena = false;
  isHomeSlave = false;
  isHomePark = false;
  isHomeFarm = false;

  private isLoaded = false;
  private canCountDown = false;
  private canStart = false;
  private isFinished = false;

  constructor() {
    super(MapEnum.PVP);
  }

  override Init(): void {
    // A boss's panel would end with the same event as this fight's.
    ProxyBattleVs.Close();
    const { events } = this;
    events.on(BattleEvent.OnRecivePvpResult, this.ShowUI, this);
    events.on(GameEvent.StarBattleVideo, this.ToStarBattleVideo, this);
    events.on(QZBattleEvent.OnUIBattleVSShowFinish, this.OnUIBattleVSShowFinish, this);
    events.on(BattleEvent.PVP_BattleStarted, this.ToStartBattle, this);
    events.on(QZBattleEvent.OnSoliderRemoveFromMgr, this.OnSoliderRemoveFromMgr, this);
    events.on(BattleEvent.PVP_BattleBreak, this.ToCheckBattleResult, this);
    this.UpdateCameraInfo(globalParam().PVPSCENEMAPID);
    this.isLadderArena = this.isHomeSlave = this.isHomePark = this.isHomeFarm = false;
  }

  override Dispose(): void {
    this.isLoaded = this.canCountDown = this.canStart = this.isFinished = false;
    super.Dispose();
    for (const { name } of [FINISH, VIDEO_WAIT]) VTimer.instance.CancelCd(name);
    this.PVPData.Dispose();
    this.PVPData = new PVPData();
    BBattleMgr.instance.ClearBattleVide();
    ProxyPvp.Close();
    closeVersus();
  }

  // Before the fight

  ShowUI(): void {
    const data = this.PVPData;
    const gender = data.ChallengeResult?.battlePlayerResult?.briefPlayer?.gender;
    // By the map's own copy: a further challenge drops the manager's, also when it is then refused.
    openVersus({ other: data.OtherFigureInfo ?? {}, gender }, () => data.GetVideo() !== undefined);
    ProxyPvp.Open((hud) => this.canCountDown && hud.ForceToBattleCdStart());
    if (data.GetVideo()) return;
    // It may have overtaken the answer. Older ones were dropped with the request.
    if (BBattleMgr.instance.GetBattleVideo) this.ToStarBattleVideo();
    else VTimer.instance.SetCd(VIDEO_WAIT.name, VIDEO_WAIT.seconds, undefined, () => this.giveUp());
  }

  private giveUp(): void {
    TipsManager.toast(say("战斗数据获取失败，请稍后再试"));
    this.ToColoseUI(this.PVPData.ChallengeResult?.win ?? false);
  }

  ToStarBattleVideo(): void {
    VTimer.instance.CancelCd(VIDEO_WAIT.name);
    this.PVPData.InitVideData();
    this.CreateUnits();
  }

  private CreateUnits(): void {
    const video = this.PVPData.GetClientVideo();
    this.isLoaded = false;
    let missing = 2;
    const onLoaded = (): void => {
      if (--missing === 0) this.InitAllStates();
    };
    BSoliderMgr.instance.AddTeam(A, video?.aTeamUnits, true, onLoaded);
    BSoliderMgr.instance.AddTeam(B, video?.bTeamUnits, true, onLoaded);
  }

  private InitAllStates(): void {
    const units = BSoliderMgr.instance;
    faceToFace(globalParam().PVPSCENEMAPID);
    for (const hero of [...units.ATeamSoliderHeroDic.elements, ...units.BTeamSoliderHeroDic.elements]) {
      // A mount may arrive after its rider, and lifts his head.
      hero.setHpbar(true);
      hero.CantDie = hero.baseProp.team === this.PVPData.GetClientVideo()?.winTeam;
    }
    for (const unit of units.allSoliders) {
      unit.setShadow();
      unit.startAnimatorFsm();
    }
    this.isLoaded = true;
  }

  OnUIBattleVSShowFinish(): void {
    if (this.canCountDown) return;
    this.canCountDown = true;
    vemo.message.dispatchEvent(BattleEvent.ToBattleCdStart);
  }

  // The fight

  ToStartBattle(): void {
    this.TryStartTimeLimitCooldown(true, BattleConst.PVP_BATTLE_TIMELIMIT);
    this.canStart = true;
  }

  override Update(dt: number): void {
    if (!this.isLoaded || !this.canStart || this.isFinished) return;
    this.PVPData.UpdateSkillActions(dt);
    if (this.PVPData.IsActionFinish()) this.cdToFinish();
  }

  protected override OnTimeUpdate(remaining: number, total: number): void {
    vemo.message.dispatchEvent(BattleEvent.PVP_BattleTimeLimitUpdate, [remaining, total]);
  }

  // Its end

  protected override OnTimeout(): void {
    vemo.log.logBattle("pvp战斗超时");
    vemo.message.dispatchEvent(BattleEvent.PVP_BattleTimeOut);
    this.ToCheckBattleResult();
  }

  OnSoliderRemoveFromMgr(): void {
    const units = BSoliderMgr.instance;
    if (this.isLoaded && (!units.HeroSolider || units.BTeamSoliderHeroDic.elements.length === 0)) this.cdToFinish();
  }

  ToCheckBattleResult(): void {
    this.cdToFinish();
  }

  cdToFinish(): void {
    if (this.isFinished) return;
    this.isFinished = true;
    // The converted record: in the server's, side A's victory may be left out as a 0.
    const end = (): void => this.ToColoseUI(this.PVPData.GetClientVideo()?.winTeam === A);
    VTimer.instance.SetCd(FINISH.name, FINISH.seconds, undefined, end);
  }

  ToColoseUI(winA: boolean): void {
    ProxyPvp.Close();
    closeVersus();
    if (this.isLadderArena) this.endLadderFight();
    else if (this.isHomeSlave) models.HomeSlaveModel.openChallengeEnd(winA);
    else if (this.isHomePark) models.HomeParkModel.openChallengeEnd(winA);
    else if (this.isHomeFarm) models.HomeFarmModel.openChallengeEnd(winA);
    else {
      models.ArenaModel.completeReq(this.PVPData.GetTartgetId(), winA, 0n, (result) =>
        openChallengeEnd(result, globalParam().arenaBattleReward),
      );
    }
    BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
  }

  /** The ladder has settled with its answer to the challenge. */
  private endLadderFight(): void {
    const answer = models.LadderArenaModel.ladderArenaData.challengeInfoResult;
    if (!answer) return;
    const { battlePlayerResult, ...scores } = answer;
    openChallengeEnd({ ...scores, player: battlePlayerResult?.briefPlayer }, globalParam().ladderArenaBattleReward);
  }
}
