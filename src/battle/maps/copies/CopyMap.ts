import { immuneType } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import { BattlePosType, type battleType, SoliderTeamType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { battleParts } from "../../manager/battleParts.ts";
import type { PlayerData } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import type { SoliderExtra } from "../../units/SoliderExtra.ts";
import { ProxyBattleFailed } from "../../view/panels/BattleFailedWindow.ts";
import { BaseMap } from "../../world/BaseMap.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BBattleMgr } from "../../world/BBattleMgr.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum, MapEvent } from "../../world/mapKinds.ts";
import type { CopyData } from "./CopyData.ts";
import { WHOLE_PROGRESS } from "./copyEvents.ts";
import type { Aiming } from "./targets.ts";

/** How a map differs from the others, as far as that can be said without code. */
export interface CopyRules {
  readonly kind: MapEnum;
  readonly battleKind: battleType;
  /** The server has decided beforehand: who is to win can't die, and a win on the screen counts only with its verdict. */
  readonly byVerdict?: boolean;
  /** The fight is lost when the last hero has gone; otherwise when the player's own falls. */
  readonly lastsWithTeam?: boolean;
  /** The countdown of the second between result and idle battle. Without one the map is left at once. */
  readonly exitTimer?: string;
  /** The copy screen stays for that second. */
  readonly closesLate?: boolean;
  /** The monsters' health is on the copy screen, not above them. */
  readonly hidesMonsterBars?: boolean;
  /** Who was asked to assist is forgotten once the team has been made. */
  readonly dropsAssistant?: boolean;
  /** The monsters stay at their places, so a knock-up must not push them out of the hero's reach or out of the picture. */
  readonly standsFast?: boolean;
  readonly timeoutLog?: string;
  readonly aiming?: Aiming;
}

const EXIT_SECONDS = 1;
/** Of a bar or a shadow. */
const ALWAYS_FOLLOWS = true;

/**
 * What all fights of copies and bosses have alike. At the entry the units come and stand; the copy screen starts the fight;
 * the first frame with both switches everybody on; the result is given once, and the idle battle comes back.
 *
 * Events are synchronous, and whoever hears one may leave the map: what follows a raise asks `survives`.
 */
export abstract class CopyMap<Data extends CopyData = CopyData> extends BaseMap {
  protected _isStarted = false;
  protected _finisedHero = false;
  protected _startAuto = false;
  protected _isCopyFinish = false;
  /** The player's switch. He may flip it while the intro shows, or before his hero has come. */
  private castsByItself = true;
  private run: Data | undefined;

  constructor(private readonly rules: CopyRules) {
    super(rules.kind);
  }

  /** Between two runs it is a blank one, which nobody keeps. */
  get data(): Data {
    return this.run ?? this.createData();
  }

  get isOver(): boolean {
    return this._isCopyFinish;
  }

  /** Not the base's: only the idle battle's time limit is cancelled from outside. */
  override Init(): void {
    this.run = this.createData();
    this._TimeLimitTimeOver = false;
    this.castsByItself = true;
    const { events } = this;
    events.on(BattleEvent.COPY_BattleStarted, this.ToStartBattle, this);
    events.on(BattleEvent.SoliderAutoSkillEvent3, (_event, [on]) => this.OnSoliderAutoSkillEventHandler(on));
    events.on(MapEvent.MoveMapSprLoadFinish, () => vemo.message.dispatchEvent(MapEvent.OnLoaded, this.type));
    this.listen();
    resetView();
    this.UpdateCameraInfo(this.run.MapId);
    // Summons find their places by it, and it starts the music.
    BMapMgr.instance.CurMapId = this.run.MapId;
    this.CreateUnits();
  }

  override Update(): void {
    if (!this._isStarted || !this._finisedHero || this._isCopyFinish) return;
    if (!this._startAuto) {
      this._startAuto = true;
      this.ToStartAuto();
    }
    this.OnFrame();
  }

  override Dispose(): void {
    const { exitTimer } = this.rules;
    this.run = undefined;
    this._isStarted = this._finisedHero = this._startAuto = this._isCopyFinish = false;
    if (exitTimer) VTimer.instance.CancelCd(exitTimer);
    resetView();
    super.Dispose();
  }

  override GetTargetPos(): number {
    return this.run?.targetPos ?? 0;
  }

  override GetNormalAttackTarget(unit: BaseSolider): BaseSolider | null {
    const { aiming } = this.rules;
    return aiming?.target ? aiming.target(unit) : super.GetNormalAttackTarget(unit);
  }

  override GetSkillTargets(unit: BaseSolider, skillId: number): BaseSolider[] | null {
    const usual = super.GetSkillTargets(unit, skillId);
    const { aiming } = this.rules;
    return usual && aiming ? usual.filter((candidate) => aiming.skillReaches(unit, candidate)) : usual;
  }

  protected abstract createData(): Data;

  /** What a map hears besides, through `events`. */
  protected listen(): void {}

  /** Does it, and tells whether the same run is still on. */
  protected survives(action: () => void): boolean {
    const { run } = this;
    action();
    return run !== undefined && this.run === run;
  }

  // The units. They may come after the start, or never when the map has been left.

  protected CreateUnits(): void {
    this.CrateMonsterFactory();
    this.CreateHero();
  }

  /** The player's own hero first; the others follow in the order of their lanes, unless their records name them. */
  protected team(): PlayerData[] {
    return [BattleConvert.GetMyPlayerSoliderData(this.rules.battleKind)];
  }

  private CreateHero(): void {
    const team = this.team().map((record, index) => ({ ...record, counterIndex: record.counterIndex ?? index }));
    // Not when the map is left: by then, the assistant of the next fight may have been named.
    if (this.rules.dropsAssistant) battleModels.CopyModel.AssisData = null;
    BSoliderMgr.instance.AddTeam(SoliderTeamType.A, team, true, () => {
      this.InitStateTeamA();
      this._finisedHero = true;
    });
  }

  private InitStateTeamA(): void {
    const { ATeamSoliderHeroDic, ATeamSoliderPartnerDic } = BSoliderMgr.instance;
    for (const hero of ATeamSoliderHeroDic.elements) {
      this.stand(hero, hero.baseProp.counterIndex ?? 0, BattlePosType.Aplayer);
      hero.AutoSkill = hero.allowSkill = false;
      hero.CantDieInCopy = this.rules.byVerdict === true && battleModels.CopyModel.GetWinServer();
      this.prepareHero(hero);
    }
    for (const partner of ATeamSoliderPartnerDic.elements)
      this.stand(partner, partner.baseProp.fieldIndex, BattlePosType.Apartner);
  }

  private stand(unit: SoliderExtra, index: number, type: BattlePosType): void {
    unit.setPosition(BMapMgr.instance.GetBattlePos(this.data.MapId, index, type, unit.belong2Solider));
    unit.setUnderCircle();
    unit.setShadow(ALWAYS_FOLLOWS);
    unit.startAnimatorFsm();
    unit.lookRight();
    unit.isAutoAttack = false;
  }

  protected prepareHero(hero: HeroSolider): void {
    hero.setHpbar(ALWAYS_FOLLOWS);
  }

  /** Brings the present wave. */
  protected CrateMonsterFactory(): void {
    const { data } = this;
    if (data.MaxWave === 0)
      return vemo.log.logBattleError2(data.TollgateId, "tollgateId配置的 创建怪物数据为null, 注意检查");
    BSoliderMgr.instance.LoadFactory_SpawnWaveMonsterByIndex(data.stage.monsterDatas, data.CurWave - 1, {
      defaultSpawnConfig: data.GetMapInfo()?.monsterSpawnPos_ref,
      spawnOptions: { showHpBar: !this.rules.hidesMonsterBars, showUnderCircle: false, showBossEff: true },
      onSpawned: (monster) => {
        monster.AutoSkill = monster.allowSkill = monster.isAutoAttack = monster.isAllowAttack = false;
        if (this.rules.standsFast) monster.addImmuneState(immuneType.HIT_FLY);
        this.prepareMonster(monster);
        if (this._startAuto) this.startMonster(monster);
      },
    });
  }

  protected prepareMonster(monster: MonsterSolider): void {
    monster.lookLeft();
  }

  /** For who comes when the others are fighting already. */
  protected startMonster(monster: MonsterSolider): void {
    BBattleHelper.StartMonster(monster);
  }

  // The fight

  protected ToStartBattle(): void {
    if (this._isCopyFinish) return;
    this._isStarted = true;
    this.TryStartTimeLimitCooldown(true, this.data.timeLimit);
  }

  protected ToStartAuto(): void {
    // Their passives of the battle's start, and those that go by the clock, begin here and not while they wait.
    for (const hero of [...BSoliderMgr.instance.ATeamSoliderHeroDic.elements]) hero.Letsgo();
    this.startFighting();
    this.OnSoliderAutoSkillEventHandler(this.castsByItself);
  }

  /** Switches on all who stand on the field. */
  protected startFighting(): void {
    BBattleHelper.StartNormalCopyAuto();
  }

  /** Each frame of the fight. */
  protected OnFrame(): void {
    this.CheckVictory();
  }

  private OnSoliderAutoSkillEventHandler(on: boolean): void {
    this.castsByItself = on;
    const hero = BSoliderMgr.instance.HeroSolider;
    if (!this._isCopyFinish && hero?.isAlive) hero.AutoSkill = on;
  }

  protected override OnTimeUpdate(remaining: number, total: number): void {
    vemo.message.dispatchEvent(BattleEvent.COPY_BattleTimeLimitUpdate, [remaining, total]);
  }

  protected override OnTimeout(): void {
    if (this.rules.timeoutLog) vemo.log.logBattle(this.rules.timeoutLog);
    vemo.message.dispatchEvent(BattleEvent.COPY_BattleTimeOut);
  }

  // The result

  protected IsSuccess(): boolean {
    return BSoliderMgr.instance.isWaveOver;
  }

  /** The clock loses a fight even against a winning verdict. */
  protected IsFail(): boolean {
    const { HeroSolider: hero, ATeamSoliderHeroDic } = BSoliderMgr.instance;
    if (this._TimeLimitTimeOver) return true;
    return this.rules.lastsWithTeam ? ATeamSoliderHeroDic.size === 0 : !hero?.isAlive || hero.hp <= 0;
  }

  protected CheckVictory(): void {
    if (this.IsFail()) this.DoFail();
    else if (this.IsSuccess()) this.DoSuccess();
  }

  protected DoSuccess(): void {
    this.finish(true);
  }

  protected DoFail(): void {
    this.finish(false);
  }

  /** Tells how the fight has ended on the screen. By default the map itself claims what the verdict grants. */
  protected report(won: boolean): void {
    const { CopyModel } = battleModels;
    if (won && CopyModel.GetWinServer()) CopyModel.ToWin(WHOLE_PROGRESS);
    else ProxyBattleFailed.Open();
  }

  private finish(won: boolean): void {
    if (!this.run || this._isCopyFinish) return;
    const { exitTimer, closesLate } = this.rules;
    this._isCopyFinish = true;
    this.CancelTimeLimitCooldown();
    const stays = this.survives(() => {
      this.report(won);
      if (!closesLate) closeScreen();
    });
    if (!stays) return;
    if (!exitTimer) return backToIdle();
    VTimer.instance.SetCd(exitTimer, EXIT_SECONDS, null, () => {
      if (closesLate) closeScreen();
      backToIdle();
    });
  }
}

const closeScreen = (): void => battleParts.ProxyCopyMain?.Close();
const backToIdle = (): void => BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP);

function resetView(): void {
  BCameraMgr.instance.ResetPos();
  BMapMgr.instance.MoveMapHelper.ResetPos();
}
