import { DataCache } from "../../../config/DataCache.ts";
import type { SceneMap, Tollgate } from "../../../config/records/stages.ts";
import { type Vec3, vec3 } from "../../../engine/base/math.ts";
import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import type { WaveState } from "../../../game/common/waves/WaveBox.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { KillReport } from "../KillReport.ts";
import { refreshProperties } from "./heroChanges.ts";
import { placeParty, refillHero } from "./party.ts";
import { TollgateClaim } from "./TollgateClaim.ts";

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The tollgate's title. */
    [BattleEvent.Long_BattleTollgateUIUpdate]: string;
    [BattleEvent.Long_TollgateStartedTips]: string;
    [BattleEvent.QZ_HU_WaveUpdate]: WaveState;
    [QZBattleEvent.OnHULoopChange]: boolean;
  }
}

/**
 * How far the idle battle has come, for one stay on its map: tollgate, wave, loop and the way travelled. Every change is
 * announced and copied into `HookModel`; the server only hears of won waves, claims and kills.
 */
export class HUData {
  /** How far the present wave's place lies to the right of the tollgate's start. */
  targetPos = 0;

  private _tollgateId = 0;
  private _waveInd = 1;
  private _isBoss = false;
  private _maxWave = 0;
  private _isLoop = false;
  private readonly kills = new KillReport("HU_COLLKILL_TIMER", () => this._tollgateId);
  private claim: TollgateClaim | undefined;
  private readonly events = new MessageEventData();

  /** `onVerdict` hears whether the server has granted the tollgate of a fallen boss. */
  constructor(private readonly onVerdict: (granted: boolean) => void) {}

  /** None before `Init`, and when that had no idle progress to restore. */
  get tollgate(): Tollgate | undefined {
    return DataCache.tables.TbTollgate.get(this._tollgateId);
  }

  get TollgateId(): number {
    return this._tollgateId;
  }
  set TollgateId(id: number) {
    if (id === this._tollgateId) return;
    this._tollgateId = id;
    vemo.message.dispatchEvent(BattleEvent.Long_BattleTollgateUIUpdate, PlayerHelper.getTollgateName(this.tollgate));
    BMapMgr.instance.CurMapId = this.GetMapId();
  }

  /** Counted from 1. Beyond the last comes the boss, which counts as the last once more; in the loop, the first. */
  get WaveInd(): number {
    return this._waveInd;
  }
  set WaveInd(wave: number) {
    const beyond = wave > this._maxWave;
    this._isBoss = beyond && !this._isLoop;
    if (beyond) this._waveInd = this._isLoop ? 1 : this._maxWave;
    else this._waveInd = wave;
    const info = models.HookModel.hookInfoResult;
    if (info) info.waveInd = this._waveInd;
    vemo.message.dispatchEvent(BattleEvent.QZ_HU_WaveUpdate, this.waveState);
  }

  get IsLoop(): boolean {
    return this._isLoop;
  }
  set IsLoop(loops: boolean) {
    this._isLoop = loops;
    const info = models.HookModel.hookInfoResult;
    if (info) info.repeatIt = loops;
    vemo.log.logModel("更新 hookInfoResult 循环标记");
    vemo.message.dispatchEvent(QZBattleEvent.OnHULoopChange, loops);
  }

  get IsBoss(): boolean {
    return this._isBoss;
  }
  get MaxWave(): number {
    return this._maxWave;
  }
  get waveState(): WaveState {
    return { cur: this._waveInd, max: this._maxWave, isBoss: this._isBoss, isShow: !this._isLoop };
  }

  /** Where the hero fights the present wave. */
  get heroPlace(): Vec3 {
    const place = this.GetMapInfo()?.aPlayerPosition[0];
    return vec3(this.targetPos + (place?.x ?? 0), place?.y ?? 0);
  }

  GetMapId(): number {
    return this.tollgate?.map ?? 0;
  }
  GetMapInfo(): SceneMap | undefined {
    return DataCache.tables.TbSceneMap.get(this.GetMapId());
  }

  /** The id of the boss's model, for the banner. */
  GetBossMonsterId(tollgateId: number): number {
    const { TbTollgate, TbMonster } = DataCache.tables;
    const boss = TbTollgate.get(tollgateId)?.boss;
    const first = boss && DataCache.getMonsterGroup(boss.spliceNum, boss.group[0] ?? 0)?.mons[0];
    return TbMonster.get(first?.m ?? 0)?.characterId_ref?.modelId ?? 0;
  }

  /** Takes up the idle progress, but never at the boss: a stored last wave starts again at the first. */
  Init(): void {
    const info = models.HookModel.hookInfoResult;
    if (!info) return vemo.log.logBattleError("没有关卡信息 hookInfoResult 为null");
    const { tollgateId = 0, waveInd = 0, repeatIt = false } = info;
    const { TbTollgate } = DataCache.tables;
    const stored = TbTollgate.get(tollgateId);
    if (!stored) vemo.log.logBattleError(`挂机关卡Id错误[${tollgateId}],将切换至配置表第一关`);
    this.TollgateId = (stored ?? TbTollgate.getDataList()[0])?.id ?? 0;
    this.countWaves();
    const resumes = waveInd >= 1 && waveInd < this._maxWave;
    if (!resumes) vemo.log.logBattleError2(waveInd, "挂机波次索引不正确");
    this.WaveInd = resumes ? waveInd : 1;
    this.IsLoop = repeatIt;

    // Every unit that leaves counts as a kill, whoever it was and however it went.
    this.events.on(QZBattleEvent.OnSoliderRemoveFromMgr, () => this.kills._waitSendKilledMonsterCount++);
    this.events.on(BattleEvent.HU_OnKillBoss, this.claimTollgate, this);
    this.events.on(GameEvent.UserPropertyUpdate, refreshHeroProperties);
    this.kills.start();
  }

  End(): void {
    if (!this.tollgate) return;
    this.IsLoop = false;
    this.WaveInd = 1;
    this.ResetResPos();
  }

  Dispose(): void {
    this.events.clear();
    this.claim?.abandon();
    this.kills.cancel();
  }

  /** The last tollgate follows itself. */
  SetNextToggleId(): void {
    this.TollgateId = this.tollgate?.next || this._tollgateId;
    vemo.message.dispatchEvent(BattleEvent.Long_TollgateStartedTips, texts.get(this.tollgate?.name ?? 0));
  }

  ReSetToOrigin(): void {
    this.countWaves();
    this.WaveInd = 1;
    this.ResetResPos();
  }

  /** The background's report asks the map for a start, so the state that calls this may have been left when it returns. */
  ResetResPos(): void {
    const background = BMapMgr.instance.MoveMapHelper;
    this.targetPos = 0;
    BCameraMgr.instance.ResetPos();
    background.ResetPos();
    refillHero();
    placeParty(this);
    background.ChangMap_secneMapId(this.GetMapId());
  }

  private countWaves(): void {
    this._maxWave = this.tollgate?.mons.length ?? 0;
  }

  private claimTollgate(): void {
    this.claim?.abandon();
    this.claim = this.tollgate && new TollgateClaim(this.tollgate, this.onVerdict);
    this.claim?.start();
  }
}

function refreshHeroProperties(): void {
  const hero = BSoliderMgr.instance.HeroSolider;
  if (hero?.isAlive) refreshProperties(hero);
}
