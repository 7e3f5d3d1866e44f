// The two states of a fight: the party and the wave take the field, and it is fought until one side has won.
import { director } from "../../../engine/core/Director.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { ServerService } from "../../../net/connection/ServerService.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import { battleType, HangUpState, SoliderTeamType } from "../../manager/battleKinds.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { HookService } from "../HookService.ts";
import { HangUpEventBase } from "./HangUpEventBase.ts";
import { holdBackSkills, prepareHero, preparePartners, refillHero } from "./party.ts";

/** The percentage of a won wave that was killed. */
const ALL_KILLED = 100;

export class HUCreateRoleEvent extends HangUpEventBase {
  private heroIsReady = false;

  override OnEnter(): void {
    super.OnEnter();
    BBattleHelper.PauseHUAuto();
    const units = BSoliderMgr.instance;
    const record = BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP);
    if (units.HeroSolider) {
      units.HeroSolider.baseProp = record;
      return this.prepare();
    }
    const lasts = this.thisEntry();
    units.AddTeam(SoliderTeamType.A, [record], true, () => {
      if (lasts()) this.prepare();
      // The boss was forced while they were on their way.
      else preparePartners(this.progress, { fighting: true });
    });
  }

  override OnUpdate(dt: number): void {
    super.OnUpdate(dt);
    // The player shall see all of it, and the way in has no time to draw monsters and skills.
    if (!this.heroIsReady || director.building) return;
    this.spawnWave();
    this.goTo(HangUpState.Battle);
  }

  override OnExit(): void {
    super.OnExit();
    this.heroIsReady = false;
  }

  private prepare(): void {
    prepareHero(this.progress);
    preparePartners(this.progress, { fighting: false });
    this.map.partyStands();
    this.heroIsReady = true;
  }

  private spawnWave(): void {
    const { tollgate, IsBoss, WaveInd, heroPlace } = this.progress;
    const waves = tollgate && (IsBoss ? [tollgate.boss] : tollgate.mons);
    if (!waves?.length) return vemo.log.logBattleError("创建怪物数据为null, 注意检查");
    BSoliderMgr.instance.LoadFactory_SpawnWaveMonsterByIndex(waves, IsBoss ? 0 : WaveInd - 1, {
      defaultSpawnConfig: this.progress.GetMapInfo()?.monsterSpawnPos_ref,
      spawnOptions: { showHpBar: true, showUnderCircle: false, showBossEff: true },
      onSpawned: (monster) => {
        monster.lookLeft();
        BBattleHelper.StartMonster(monster, heroPlace.x);
      },
    });
  }
}

export class HUBattleEvent extends HangUpEventBase {
  /** A fallen boss leaves the battle in this state until the server has answered the claim. */
  private decided = false;

  override OnEnter(): void {
    super.OnEnter();
    this.decided = false;
    vemo.log.logBattle("开启自动战斗");
    const { IsBoss, WaveInd } = this.progress;
    if (IsBoss) refillHero();
    if (IsBoss || WaveInd === 1) holdBackSkills();
    BBattleHelper.StartHUAuto();
    this.map.ResetTollgateLimitTime();
  }

  override OnUpdate(dt: number): void {
    super.OnUpdate(dt);
    if (this.decided) return;
    const won = this.map.IsSuccess();
    if (!won && !this.map.IsFail()) return;
    this.decided = true;
    vemo.message.dispatchEvent(BattleEvent.BattleTimeLimitCancel);
    if (won) this.win();
    else this.lose();
  }

  private win(): void {
    const { TollgateId, WaveInd, IsBoss } = this.progress;
    // The fight goes on by itself all the time, so its reports bring no busy sign, which keeps touches away.
    ServerService.reqQuietly(HookService.tollgateWaveReward(TollgateId, WaveInd - 1, ALL_KILLED));
    if (IsBoss) vemo.message.dispatchEvent(BattleEvent.HU_OnKillBoss);
    else this.goTo(HangUpState.Success);
  }

  private lose(): void {
    vemo.log.logBattleError("已失败");
    this.goTo(HangUpState.Fail);
  }
}
