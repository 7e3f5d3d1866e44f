import { DataCache } from "../../config/DataCache.ts";
import { view } from "../../engine/core/view.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { vemo } from "../../framework/vemo.ts";
import { SkillTargetType, SoliderTeamType, SoliderType } from "../manager/battleKinds.ts";
import { battleParts } from "../manager/battleParts.ts";
import { TimeLimited } from "../manager/TimeLimited.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { CAMERA_SCREEN_HEIGHT, CameraEnum, USUAL_CAMERA_HEIGHT } from "./BaseCamera.ts";
import { BBattleHelper } from "./BBattleHelper.ts";
import { BCameraMgr } from "./BCameraMgr.ts";
import { BMapMgr } from "./BMapMgr.ts";
import { BSoliderMgr } from "./BSoliderMgr.ts";
import type { MapEnum } from "./mapKinds.ts";

/** A map knows how its fight starts, runs, aims and ends. */
export interface MapBase {
  readonly type: MapEnum;
  /** Its result was given. It stays only until that has been seen, so who begins another fight of its kind enters it anew. */
  readonly isOver?: boolean;
  /** At every entry, the first or a later one. */
  Init(): void;
  /** Every frame from the map's creation on, also while another one is current. */
  Update(dt: number): void;
  /** Once for each entry, when the map is left. */
  Dispose(): void;
  GetNormalAttackTarget(unit: BaseSolider): BaseSolider | null;
  /** The candidates for a skill; dead ones may be among them. */
  GetSkillTargets(unit: BaseSolider, skillId: number): BaseSolider[] | null;
  /** How far the battle has travelled to the right. */
  GetTargetPos(): number;
}

const IDLE_BACKGROUND_SIZE = 1024;

/** What all maps share: a time limit, background and cameras from the table, the usual targets, and the tidying up. */
export class BaseMap extends TimeLimited implements MapBase {
  /** One name for all maps: at most one time limit runs. */
  protected readonly _TimeLimitCdTaskName = "QZ_BATTLE_TIMELIMITCDNAME";
  /** What a map hears through this, it stops hearing when it is left. */
  protected readonly events = new MessageEventData();

  constructor(readonly type: MapEnum) {
    super();
  }

  /** Only a map whose time limit may be cancelled from outside calls this. */
  Init(): void {
    this.events.on(BattleEvent.BattleTimeLimitCancel, this.OnTimeLimitCancel, this);
  }

  Update(_dt: number): void {}

  /** An override ends with this. */
  Dispose(): void {
    this.events.clear();
    this.CancelTimeLimitCooldown();
    battleParts.shots?.ClearAllItems();
    BSoliderMgr.instance.RemoveAll();
    battleParts.shots?.releaseAssets();
    vemo.audio.releaseAll();
    battleParts.releaseSequenceFrames?.();
    BMapMgr.instance.SetBackGroundPosition(0, 0);
    BMapMgr.instance.SetBackGroundSize(IDLE_BACKGROUND_SIZE, IDLE_BACKGROUND_SIZE);
    BCameraMgr.instance.SetorthoHeightAll(USUAL_CAMERA_HEIGHT);
  }

  GetTargetPos(): number {
    return 0;
  }

  GetNormalAttackTarget(unit: BaseSolider): BaseSolider | null {
    const { SoliderMonsterDic, ATeamSoliderSummonerDic, HeroSolider: hero } = BSoliderMgr.instance;
    switch (unit.baseProp.type) {
      case SoliderType.Player:
      case SoliderType.Summoner:
        return BBattleHelper._getMinDisSolider(unit, SoliderMonsterDic);
      case SoliderType.Partner: {
        const owner = unit.belong2Solider;
        return owner?.inBattle ? BBattleHelper._getMinDisSolider(owner, SoliderMonsterDic) : null;
      }
      case SoliderType.Monster: {
        if (!hero || !unit.inBattle) return null;
        // The hero is reached from any lane.
        const reachesHero = Math.abs(unit.node.x - hero.node.x) <= unit.atkRange;
        return BBattleHelper._getMinDisSolider(unit, ATeamSoliderSummonerDic) ?? (reachesHero ? hero : null);
      }
      default:
        return null;
    }
  }

  GetSkillTargets(unit: BaseSolider, skillId: number): BaseSolider[] | null {
    const skill = DataCache.tables.TbActiveSkill.get(skillId);
    if (!skill || !unit.inBattle) {
      vemo.log.logBattleError(skill ? "技能释放着已销毁" : `activiSkill表未找到${skillId}技能`);
      return null;
    }
    const units = BSoliderMgr.instance;
    const { team } = unit.baseProp;
    switch (skill.targetType) {
      case SkillTargetType.Enemy:
        if (team !== SoliderTeamType.A) return [...units.ATeamSoliderHeroDic.elements];
        return [...units.SoliderMonsterDic.elements, ...units.BTeamSoliderHeroDic.elements];
      case SkillTargetType.OneSelf:
        return [unit];
      case SkillTargetType.Summons:
        if (team === SoliderTeamType.M) return [];
        return [
          ...(team === SoliderTeamType.A ? units.ATeamSoliderSummonerDic : units.BTeamSoliderSummonerDic).elements,
        ];
      default:
        return [];
    }
  }

  UpdateCameraInfo(sceneMapId: number): void {
    const sceneMap = DataCache.tables.TbSceneMap.get(sceneMapId);
    if (!sceneMap) return vemo.log.logBattleError2(sceneMapId, "sceneMap表中没有此地图");
    const maps = BMapMgr.instance;
    const [unitHeight = USUAL_CAMERA_HEIGHT, mapHeight = USUAL_CAMERA_HEIGHT] = sceneMap.cameraOrthoheight;
    BCameraMgr.instance.SetorthoHeight(unitHeight, CameraEnum.Solider);
    // The cameras scale every height with the screen; the map's must stay as the table says.
    BCameraMgr.instance.SetorthoHeight((mapHeight / view.designSize.height) * CAMERA_SCREEN_HEIGHT, CameraEnum.Map);
    if (sceneMap.isMoveMap === 1) return maps.MoveMapHelper.ChangMap_secneMapId(sceneMapId);
    maps.ChangeMapBackGround(sceneMapId);
    const [size, position] = sceneMap.backGroundInfo;
    if (size) maps.SetBackGroundSize(size.x, size.y);
    if (position) maps.SetBackGroundPosition(position.x, position.y);
  }

  /** Seconds of battle time; without any, a running limit is cancelled. Unless forced, a running one is left alone. */
  TryStartTimeLimitCooldown(force = true, seconds = 0): void {
    if (!force && this.isTimeLimitRunning) return;
    this._TimeLimitTimeOver = false;
    if (!seconds) return this.CancelTimeLimitCooldown();
    this.startTimeLimit(seconds);
    vemo.log.logBattle(`开始指定倒计时:${seconds}`);
  }

  private OnTimeLimitCancel(): void {
    this.CancelTimeLimitCooldown();
    this._TimeLimitTimeOver = false;
  }
}
