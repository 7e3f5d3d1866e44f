import { BattlePosType, SoliderTeamType } from "../../battle/manager/battleKinds.ts";
import type { PlayerData } from "../../battle/manager/records.ts";
import { SoliderBehaviourFsmStateName } from "../../battle/units/ISolider.ts";
import { BaseMap } from "../../battle/world/BaseMap.ts";
import { BBattleHelper } from "../../battle/world/BBattleHelper.ts";
import { BCameraMgr } from "../../battle/world/BCameraMgr.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { faceToFace } from "../../battle/world/faceToFace.ts";
import { type DuelMap, type IdleMap, mapClasses } from "../../battle/world/mapClasses.ts";
import { MapEnum, MapEvent } from "../../battle/world/mapKinds.ts";
import { DataCache } from "../../config/DataCache.ts";
import type { MonsterGroup } from "../../config/records/units.ts";
import { vec3 } from "../../engine/base/math.ts";
import { borrow } from "../../framework/slots/slots.ts";
import { vemo } from "../../framework/vemo.ts";

export interface Trial {
  readonly sceneMapId: number;
  /** The heroes of both sides, made anew for each start. */
  heroes(): PlayerData[];
  /** Each wave is its groups. Without any wave the teams stay on the field. */
  readonly waves: readonly (readonly MonsterGroup[])[];
  /** The last wave is followed by the first, and a defeat by a new start. */
  readonly endless?: boolean;
}

const WALK = 360;
const WALK_SECONDS = 1.5;

/**
 * A small map to try the battle on, in the place of any kind: the teams take their places, and the waves follow each other.
 * Where the background scrolls, the party walks on between two waves.
 */
export class TrialMap extends BaseMap implements IdleMap, DuelMap {
  readonly HUData = { targetPos: 0 };
  readonly PVPData: DuelMap["PVPData"] = { ChallengeResult: undefined };
  isLadderArena = false;
  isHomeSlave = false;
  isHomePark = false;
  isHomeFarm = false;

  state: "away" | "loading" | "standing" | "fighting" | "walking" | "won" | "lost" = "away";
  /** How many monsters it has asked for since it was made. */
  asked = 0;
  private wave = 0;
  private walkLeft = 0;

  constructor(
    kind: MapEnum,
    private readonly trial: Trial,
  ) {
    super(kind);
  }

  override Init(): void {
    super.Init();
    this.isLadderArena = this.isHomeSlave = this.isHomePark = this.isHomeFarm = false;
    this.state = "loading";
    this.events.on(MapEvent.MoveMapSprLoadFinish, () => vemo.message.dispatchEvent(MapEvent.OnLoaded, this.type));
    this.UpdateCameraInfo(this.trial.sceneMapId);
    BMapMgr.instance.CurMapId = this.trial.sceneMapId;
    // The world starts the idle battle's kind when its background is ready.
    if (this.type !== MapEnum.HANGUP) this.StartBattle();
  }

  StartBattle(): void {
    const units = BSoliderMgr.instance;
    units.RemoveAll();
    this.goToStart();
    this.state = "loading";
    const heroes = this.trial.heroes();
    const side = (team: SoliderTeamType): PlayerData[] => heroes.filter((hero) => hero.team === team);
    units.AddTeam(SoliderTeamType.A, side(SoliderTeamType.A), true, () =>
      units.AddTeam(SoliderTeamType.B, side(SoliderTeamType.B), true, () => this.begin()),
    );
  }

  override Update(dt: number): void {
    if (this.state === "walking") this.walk(dt);
    if (this.state !== "fighting") return;
    const units = BSoliderMgr.instance;
    if (!units.HeroSolider) this.lose();
    else if (units.isWaveOver) this.goOn();
  }

  override Dispose(): void {
    this.state = "away";
    this.goToStart();
    super.Dispose();
  }

  override GetTargetPos(): number {
    return this.HUData.targetPos;
  }

  private goToStart(): void {
    this.wave = this.HUData.targetPos = 0;
    BCameraMgr.instance.ResetPos();
    BMapMgr.instance.MoveMapHelper.ResetPos();
  }

  private begin(): void {
    faceToFace(this.trial.sceneMapId, (unit) => unit.Letsgo());
    BBattleHelper.StartNormalCopyAuto();
    if (this.trial.waves.length > 0) this.startWave();
    else this.state = "standing";
  }

  private startWave(): void {
    const { sceneMapId, waves } = this.trial;
    const groups = waves[this.wave % waves.length]!;
    const heroX = this.GetTargetPos() + BMapMgr.instance.GetBattlePos(sceneMapId, 0, BattlePosType.Aplayer).x;
    for (const { mons } of groups) for (const { c } of mons) this.asked += c;
    this.state = "fighting";
    BSoliderMgr.instance.RefreshMonsterGroups(groups, {
      defaultSpawnConfig: DataCache.tables.TbSceneMap.get(sceneMapId)?.monsterSpawnPos_ref,
      spawnOptions: { showHpBar: true, showUnderCircle: true, showBossEff: true },
      onSpawned: (monster) => {
        monster.lookLeft();
        BBattleHelper.StartMonster(monster, heroX);
      },
    });
  }

  private lose(): void {
    this.state = "lost";
    BSoliderMgr.instance.RemoveAllEnemy();
    if (this.trial.endless) this.StartBattle();
  }

  private goOn(): void {
    if (++this.wave === this.trial.waves.length && !this.trial.endless) this.state = "won";
    else if (this.type === MapEnum.HANGUP) this.setOut();
    else this.startWave();
  }

  private setOut(): void {
    this.state = "walking";
    this.walkLeft = WALK;
    for (const unit of BSoliderMgr.instance.allSoliders.filter(({ isAlive }) => isAlive)) {
      const leg = { movementTargetPos: vec3(unit.node.x + WALK, unit.node.y), durTime: WALK_SECONDS };
      unit.setBehaviourFsmState(SoliderBehaviourFsmStateName.TweenMoveTo, [leg]);
    }
  }

  private walk(dt: number): void {
    const step = Math.min(this.walkLeft, (WALK * dt) / WALK_SECONDS);
    this.walkLeft -= step;
    this.HUData.targetPos += step;
    const cameras = BCameraMgr.instance.Root;
    // By the step, so that a shake goes on meanwhile.
    if (cameras) cameras.x += step;
    BMapMgr.instance.MoveMapHelper.leapFrog(this.HUData.targetPos);
    if (this.walkLeft <= 0) this.startWave();
  }
}

/** A trial takes the place of a kind of map, until the answered function is called. */
export function lendTrial(kind: MapEnum, trial: Trial): () => void {
  class LentMap extends TrialMap {
    constructor() {
      super(kind, trial);
    }
  }
  return borrow(mapClasses, { [MapEnum[kind]]: LentMap });
}
